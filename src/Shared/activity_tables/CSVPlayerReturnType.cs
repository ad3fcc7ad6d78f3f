namespace Shared;

/// <summary>Kinds of return, by days away.</summary>
[Table]
public sealed partial class CSVPlayerReturnType
{
    public sealed partial class Item
    {
        public int id;
        public int nAFKDays;
        public int nRechargeCount;
        public int nMaxZhanli;
        /// <summary>Diamonds spent that reward the friend who called.</summary>
        public int nRechargeStep;
        public int nCallerRechargeMail;
        public int nSelfReturnMail;
        public int nSelfBindRewardMail;
        public int nCallerBindRewardMail;
        /// <summary>One for each day.</summary>
        [Last(9)] public int[] nCallerLoginRewardMail;
    }
}
