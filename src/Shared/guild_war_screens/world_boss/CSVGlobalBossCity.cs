namespace Shared;

/// <summary>The cities that must fall before the boss.</summary>
[Table]
public sealed partial class CSVGlobalBossCity
{
    public const int Small = 1, Town = 2, Altar = 4;

    /// <summary>The camp of the boss's own city.</summary>
    public const int BossCamp = 5;

    /// <summary>States of a city.</summary>
    public const int Locked = 0, Open = 1, Held = 2;

    public Item? Boss => m_kItems.Values.FirstOrDefault(static city => city.nCamp == BossCamp);

    /// <summary>The city that is fought for in a level.</summary>
    public Item? OfLevel(int level) => m_kItems.Values.FirstOrDefault(city => city.nLevel == level);

    /// <summary>The city that lends the boss the strength of a camp.</summary>
    public Item? AltarOf(int camp) => m_kItems.Values.FirstOrDefault(city => city.nCityType == Altar && city.nCamp == camp);

    public sealed partial class Item
    {
        public int id;
        public string strCityName;
        /// <summary>1 small, 2 a town, 3 the boss's city, 4 an altar.</summary>
        public int nCityType;
        /// <summary>Hit points.</summary>
        public double dCityHP;
        public int nLimitTime;
        /// <summary>Kinds of passive skill that holding it gives, with nPassiveSkillValue.</summary>
        [Last(5)] public int[] nPassiveSkillType;
        [Last(5)] public int[] nPassiveSkillValue;
        /// <summary>The cities that open when it falls.</summary>
        public string sUnlockCity;
        [Last(1)] public float[] fPosition;
        /// <summary>1 to 4, 5 the boss.</summary>
        public int nCamp;
        public string strName;
        public string strPicture;
        /// <summary>Battle orders.</summary>
        public int nCost;
        public int nFirstCity;
        public string sCityBuffDesc;
        /// <summary>Sprite of the frame; with "blood" behind it the filling.</summary>
        public string sCityBorder;
        public string sCityBlood;
        public float nCityNameOffset;
        public float nCitySmallBgOffset;
        public float nCitySmallBgScale;
        public float nCityFlagOffset;
        public int nLevel;

        /// <summary>It counts among the held cities.</summary>
        public bool Counts => nCityType > Small;

        public bool HasBuff => Array.Exists(nPassiveSkillValue, static value => value != 0);

        /// <summary>The cities to which its roads lead.</summary>
        public IEnumerable<int> Roads => CellNumbers.All(sUnlockCity).Where(static id => id != 0);
    }
}
