namespace Shared;

[Table]
public sealed partial class CSVKungfuConf
{
    public sealed partial class Item
    {
        public int id;
        public int iWarriorNum;
        public int iWeaponNum;
        public int iLookCardTime;
        public int iSetTroopTime;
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
