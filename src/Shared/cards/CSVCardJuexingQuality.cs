namespace Shared;

/// <summary>Experience that a card gives when it is fed to an awakening, by quality.</summary>
[Table]
public sealed partial class CSVCardJuexingQuality
{
    public sealed partial class Item
    {
        /// <summary>Card quality.</summary>
        public int id;
        public int nAddExp;
        public float nDoubleRate;
    }
}
