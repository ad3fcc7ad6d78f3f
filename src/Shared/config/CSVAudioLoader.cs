namespace Shared;

[Table]
public sealed partial class CSVAudioLoader
{
    public sealed partial class Item
    {
        public int id;
        public string strPath;
        public string strDesc;
    }
}
