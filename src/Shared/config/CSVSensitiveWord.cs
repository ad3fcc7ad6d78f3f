namespace Shared;

/// <summary>Words that chat and names may not hold.</summary>
[Table]
public sealed partial class CSVSensitiveWord
{
    private WordFilter? _filter;

    public WordFilter Filter => _filter ??= new WordFilter(m_kItems.Values.Select(row => row.strTitle));

    public sealed partial class Item
    {
        public int id;
        public string strTitle;
    }
}
