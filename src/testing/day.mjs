// The logic is tested on the morning of 24 December 2026, whatever the machine's clock says: a test
// means the same on any day. The time runs on from there.
const MachineDate = Date
const ahead = new MachineDate('2026-12-24T09:00').getTime() - MachineDate.now()

globalThis.Date = class Date extends MachineDate {
  constructor(...values) {
    super(...(values.length ? values : [Date.now()]))
  }

  static now() {
    return MachineDate.now() + ahead
  }
}
