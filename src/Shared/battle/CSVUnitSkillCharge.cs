namespace Shared;

/// <summary>Pictures of the charge of a unit skill.</summary>
[Table]
public sealed partial class CSVUnitSkillCharge
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Shares of the full charge at which the picture changes.</summary>
        [Last(3)] public float[] fCharge;
        public string strBg;
        public string strFx;
    }
}
