namespace Shared;

/// <summary>Jumps to windows that scripts ask for by number.</summary>
[Table]
public sealed partial class CSVUiSwitch
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>The window, opened with nParam1 and nParam2.</summary>
        public int nUiType;
        public int nParam1;
        public int nParam2;
        /// <summary>Power needed.</summary>
        public int nzhanli;
        /// <summary>Note for designers.</summary>
        public string strNotes;
    }
}
