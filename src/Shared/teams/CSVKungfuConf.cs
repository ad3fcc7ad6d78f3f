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
        public int iLookCardTime;
        public int iSetTroopTime;
        /// <summary>Wins that end a run.</summary>
        public int iMaxWin;
        public int iMaxFail;
        public int iNormalChoose;
        public int iVipChoose;
        public int iNormalLook;
        public int iVipLook;
        public string strResetTime;
        public int iWinRange;
        public int iSearchTime;
        public string strStartTime;
        public string strEndTime;
        public int intBroadcastTime;
        public int iRewardMail;
    }
}
