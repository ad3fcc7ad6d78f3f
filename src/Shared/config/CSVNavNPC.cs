namespace Shared;

/// <summary>The people that the main screen's navigation lists, ids 1 to 20.</summary>
[Table]
public sealed partial class CSVNavNPC
{
    public sealed partial class Item
    {
        public int id;
        public int iMapID;
        public int iNPCID;
        public string strFunction1;
        public string strFunction2;
        public string strNote1;
        public string strNote2;
    }
}
