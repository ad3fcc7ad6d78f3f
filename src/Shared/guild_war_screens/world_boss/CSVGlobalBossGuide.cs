namespace Shared;

/// <summary>Steps of the world boss's tutorial.</summary>
[Table]
public sealed partial class CSVGlobalBossGuide
{
    public sealed partial class Item
    {
        public int id;
        public string group;
        [Last(1)] public int[] limitParmas;
        public int limitGuide;
        public string skip;
    }
}
