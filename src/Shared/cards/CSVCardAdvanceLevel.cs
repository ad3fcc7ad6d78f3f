namespace Shared;

[Table]
public sealed partial class CSVCardAdvanceLevel
{
    public sealed partial class Item
    {
        public int id;
        public int nQuality;
        public int nCardLevel;
        public int nStage;
        public int nFinalLevel;
        public int nFinalAdvLevel;
        public int nJade;
        public int nCardSoul;
    }
}
