namespace Shared;

/// <summary>Settings of the kungfu rooms. Row 1 counts.</summary>
[Table]
public sealed partial class CSVKungfuConf
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Generals to pick.</summary>
        public int iWarriorNum;
        /// <summary>Weapons to pick.</summary>
        public int iWeaponNum;
        /// <summary>Seconds in which two opponents look at each other's generals.</summary>
        public int iLookCardTime;
        /// <summary>Seconds in which they form up.</summary>
        public int iSetTroopTime;
        /// <summary>A run ends with one fight more.</summary>
        public int iMaxWin;
        public int iMaxFail;
        /// <summary>Generals or weapons of which one is picked.</summary>
        public int iNormalChoose;
        public int iVipChoose;
        /// <summary>Generals of an opponent that are shown before the fight.</summary>
        public int iNormalLook;
        public int iVipLook;
        public string strResetTime;
        /// <summary>How many wins apart two players may be who meet.</summary>
        public int iWinRange;
        /// <summary>Seconds after which a bot comes when no player does.</summary>
        public int iSearchTime;
        public string strStartTime;
        public string strEndTime;
        /// <summary>Seconds between the news in the lobby.</summary>
        public int intBroadcastTime;
        public int iRewardMail;
    }
}
