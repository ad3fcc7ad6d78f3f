namespace Shared;

/// <summary>Single settings by name.</summary>
[Table]
public sealed partial class CSVMiscConfig
{
    public sealed partial class Item
    {
        /// <summary>Signed FNV-1a hash of strKey.</summary>
        public int id;
        public string strKey;
        public string strConfig;
        /// <summary>Note for designers.</summary>
        public string strNotes;
    }
}
