namespace Shared;

/// <summary>What the weekly calendar lists.</summary>
[Table]
public sealed partial class CSVCalendar
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Text in the day's cell.</summary>
        public string sname;
        /// <summary>1 also puts the name into the line of the week's main events.</summary>
        public int bisMajorAct;
        /// <summary>Hour, with the minutes as hundredths (20.3 is half past eight in the evening); -1 all day.</summary>
        public float ntime;
        /// <summary>Seven flags, Monday first.</summary>
        public string sshowday;
        /// <summary>First day of the rotation, "yyyy|M|d|H|m|s"; counts only when nloopNum isn't 1.</summary>
        public string sloopStart;
        /// <summary>Weeks from one return to the next.</summary>
        public int nloopNum;
    }
}
