namespace Shared;

[Table]
public sealed partial class CSVCalendar
{
    public sealed partial class Item
    {
        public int id;
        public string sname;
        public int bisMajorAct;
        public float ntime;
        public string sshowday;
        public string sloopStart;
        public int nloopNum;
    }
}
