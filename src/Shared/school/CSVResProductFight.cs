namespace Shared;

/// <summary>How the price of a plunder grows with the successes of the day: the fourth is hardly worth it any more.</summary>
[Table]
public sealed partial class CSVResProductFight
{
    /// <summary>The factor after that many successes; the last one stays.</summary>
    public float FactorOf(int successes) => (GetItem(successes) ?? GetItem(m_kItems.Count - 1))?.fParam ?? 1;

    public sealed partial class Item
    {
        public int id;
        /// <summary>Factor on the souls that it costs.</summary>
        public float fParam;
    }
}
