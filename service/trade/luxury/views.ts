/** The photos that an appraisal asks for, by category, with what they show; the first ones are needed. */
export const luxuryViews: Record<string, { needed: number; views: string[] }> = {
  1002: { needed: 3, views: ['正面', '背面', '品牌标识', '内里', '底部四角', '瑕疵处'] },
  1001: { needed: 3, views: ['表盘', '表背', '表扣', '侧面表冠', '保卡证书', '瑕疵处'] },
  1003: { needed: 2, views: ['整体', '刻印标识', '细节', '证书吊牌', '包装', '瑕疵处'] },
}
