/** A stranger's name as everybody may read it: a mobile number, by which some go, hides its middle. */
export const shownName = (name?: string | number | null) =>
  String(name ?? '').replace(/^(1\d\d)\d{4}(\d{4})$/, '$1****$2')
