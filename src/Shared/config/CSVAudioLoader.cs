namespace Shared;

/// <summary>Sounds that objects of a scene name by number.</summary>
[Table]
public sealed partial class CSVAudioLoader
{
    public sealed partial class Item
    {
        public int id;
        public string strPath;
        /// <summary>Note for designers.</summary>
        public string strDesc;
    }
}
