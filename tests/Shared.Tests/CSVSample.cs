using Shared;

namespace Shared.Tests;

[Table(Preloaded = false)]
public sealed partial class CSVSample
{
    public sealed partial class Item
    {
        public int id;
        public string name;
        [Last(1)] public int[] nCosts;
        [Getter("GetnSpeaker")] public int nSpeaker;
        public double fRate;
        public bool bShown;
    }
}
