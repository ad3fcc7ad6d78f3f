namespace Shared;

/// <summary>The kungfu themes, each with its own bonuses.</summary>
[Table]
public sealed partial class CSVKungfuTheme
{
    public sealed partial class Item
    {
        public int id;
        public int iPool;
        public string strIcon;
        public string strTitle;
        public string strContent;
        [Last(2)] public int[] iBonusType;
        public int iWeatherPool;
        public float fInitMorale;
        public float fCostMoraleCoef;
        public float fCostMoraleConst;
    }
}
