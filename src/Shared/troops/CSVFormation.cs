namespace Shared;

/// <summary>Where the soldiers of a troop stand around their commander.</summary>
[Table]
public sealed partial class CSVFormation
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>0 cavalry, 1 spearmen, 2 archers.</summary>
        public int nMiliType;
        /// <summary>Place in battle, with fZ.</summary>
        public float fX;
        public float fZ;
        /// <summary>Place in the formation scene, with fExZ.</summary>
        public float fExX;
        public float fExZ;
    }
}
