namespace Shared;

/// <summary>Errands for which generals leave the army.</summary>
[Table]
public sealed partial class CSVResProductTask
{
    /// <summary>The conditions of an errand.</summary>
    public IReadOnlyList<int> ConditionsOf(int task) => GetItem(task) is not { } row ? [] :
    [
        .. new[]
        {
            row.nCond1, row.nCond2, row.nCond3, row.nCond4, row.nCond5, row.nCond6, row.nCond7, row.nCond8, row.nCond9,
            row.nCond10, row.nCond11, row.nCond12, row.nCond13, row.nCond14, row.nCond15, row.nCond16, row.nCond17, row.nCond18,
            row.nCond19, row.nCond20,
        }.Where(condition => condition != 0),
    ];

    public sealed partial class Item
    {
        public int id;
        public string strTitle;
        /// <summary>1 to 5; 5 is rare.</summary>
        public int nQuality;
        public int nLowPower;
        public int nHighPower;
        /// <summary>Minutes.</summary>
        public int nLastTime;
        public int nCond1;
        public int nCond2;
        public int nCond3;
        public int nCond4;
        public int nCond5;
        public int nCond6;
        public int nCond7;
        public int nCond8;
        public int nCond9;
        public int nCond10;
        public int nCond11;
        public int nCond12;
        public int nCond13;
        public int nCond14;
        public int nCond15;
        public int nCond16;
        public int nCond17;
        public int nCond18;
        public int nCond19;
        public int nCond20;
        public string strDesc;
    }
}
