namespace Shared;

/// <summary>Portraits and portrait frames that a player can collect and wear.</summary>
[Table]
public sealed partial class CSVAvatar
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public string strOpenDesc;
        /// <summary>Number within its kind, also the place of its bit in the player's collection.</summary>
        public int nIndex;
        /// <summary>1 portrait, 2 frame, 3 portrait of a card skin.</summary>
        public int nType;
        /// <summary>Kind in the player's avatar record: 1 own portrait, 3 collected, 4 card skin.</summary>
        public int nSubType;
        /// <summary>What taking the avatar apart gives.</summary>
        public string strDecomposeReward;
        /// <summary>Above 0 the avatar expires; the server sends when.</summary>
        public int nDurationTime;
        public string strAvatar;
        /// <summary>Animated layer drawn with the portrait.</summary>
        public string strEffect;
    }
}
