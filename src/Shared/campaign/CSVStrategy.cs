namespace Shared;

/// <summary>Where the five warriors of a level begin, and by which tactic they fight.</summary>
[Table]
public sealed partial class CSVStrategy
{
    /// <summary>Where the warriors of a level begin, and their tactics; empty entries are left out.</summary>
    public IReadOnlyList<(float X, float Z, int Tactic)> PlacesOf(int strategy) => GetItem(strategy) is not { } row ? [] :
    [
        .. new[]
        {
            (row.fx0, row.fz0, row.nOperation0), (row.fx1, row.fz1, row.nOperation1), (row.fx2, row.fz2, row.nOperation2),
            (row.fx3, row.fz3, row.nOperation3), (row.fx4, row.fz4, row.nOperation4),
        }.Where(place => place != default),
    ];

    public sealed partial class Item
    {
        public int id;
        public float fx0;
        public float fz0;
        public int nOperation0;
        public float fx1;
        public float fz1;
        public int nOperation1;
        public float fx2;
        public float fz2;
        public int nOperation2;
        public float fx3;
        public float fz3;
        public int nOperation3;
        public float fx4;
        public float fz4;
        public int nOperation4;
    }
}
