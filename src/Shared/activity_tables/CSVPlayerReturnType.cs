namespace Shared;

[Table]
public sealed partial class CSVPlayerReturnType
{
    public sealed partial class Item
    {
        public int id;
        public int nAFKDays;
        public int nRechargeCount;
        public int nMaxZhanli;
        public int nRechargeStep;
        public int nCallerRechargeMail;
        public int nSelfReturnMail;
        public int nSelfBindRewardMail;
        public int nCallerBindRewardMail;
        [Last(9)] public int[] nCallerLoginRewardMail;
    }
}
