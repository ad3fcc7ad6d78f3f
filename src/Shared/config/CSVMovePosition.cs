namespace Shared;

/// <summary>Points among which the people of a city stroll. Ids run from 1 without gaps.</summary>
[Table]
public sealed partial class CSVMovePosition
{
    public sealed partial class Item
    {
        public int id;
        public int iMapID;
        /// <summary>1000 marks a place beside the person whose id stands in fZ.</summary>
        public float fX;
        public float fZ;
        /// <summary>Longest stay in seconds.</summary>
        public float fMaxTime;
        public int nMaxPerson;
    }
}
