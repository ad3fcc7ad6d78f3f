namespace Shared;

/// <summary>Where the five warriors of a level begin, and by which tactic they fight.</summary>
[Table]
public sealed partial class CSVStrategy
{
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
