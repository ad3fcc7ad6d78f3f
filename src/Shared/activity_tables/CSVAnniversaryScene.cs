namespace Shared;

/// <summary>People of the anniversary scene.</summary>
[Table(Preloaded = false)]
public sealed partial class CSVAnniversaryScene
{
    public sealed partial class Item
    {
        public int id;
        public string name;
        public int type;
        public string selfId;
        public int mapId;
        public int npcAction;
        public int level;
        public string npcTalking;
        public int talkingDuration;
    }
}
