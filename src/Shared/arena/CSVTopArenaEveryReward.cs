namespace Shared;

/// <summary>Reward of every top arena battle.</summary>
[Table]
public sealed partial class CSVTopArenaEveryReward
{
    public sealed partial class Item
    {
        public int id;
        public string strIfWin;
        [Last(4)] public int[] iRewardId;
    }
}
