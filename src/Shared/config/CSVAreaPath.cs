namespace Shared;

/// <summary>Points that link the city maps. Ids run from 1 without gaps, 99 at most.</summary>
[Table]
public sealed partial class CSVAreaPath
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public int nCurMapID;
        public float fX;
        public float fY;
        public float fZ;
        /// <summary>The map that the point leads to.</summary>
        public int nTargetMapID;
    }
}
