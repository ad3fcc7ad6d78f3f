namespace Shared;

/// <summary>People and places of the world boss.</summary>
[Table]
public sealed partial class CSVGlobalBossScene
{
    public sealed partial class Item
    {
        public int id;
        public string name;
        [Last(1)] public int[] mapId;
        public int type;
        public string selfId;
        public int cityId;
        public int actionCondition;
        /// <summary>0 hides the person while the boss is there.</summary>
        public int action;
        public string actionParmas;
        [Last(2)] public float[] resourcePos;
        public string npcTalking;
        public int duration;
    }
}
