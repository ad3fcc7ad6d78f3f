/*
 * Describes each reminder in one row of plain columns; sOpenTime and sCloseTime are text, so code
 * that compares them with a clock has to parse them first.
 */
namespace Shared;

/// <summary>Reminders of running events.</summary>
[Table]
public sealed partial class CSVHotReminder
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nSortID;
        public int nSubType;
        public string sOpenTime;
        public string sCloseTime;
        public string sName;
        public string sTimeTip;
        public int nFuli;
        public string sDetail;
        public int nParam;
        public int nSysLimit;
        public int njumpId;
        public int nFuncId;
    }
}
