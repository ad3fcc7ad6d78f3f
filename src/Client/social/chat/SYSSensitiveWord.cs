using Shared;

namespace Client;

/// <summary>The filter of words that players may not use.</summary>
public class SYSSensitiveWord : Singleton<SYSSensitiveWord>
{
    /// <summary>The text last tested, in lower case.</summary>
    public string strName = "";

    private WordFilter _filter = new([]);

    public IReadOnlyList<string> listSensitiveWord => _filter.Words;

    public void Init() => _filter = CSVSensitiveWord.Instance().Filter;

    public void Exit()
    {
    }

    public bool CheckSensitiveWord(string text) => _filter.Finds(strName = text.ToLowerInvariant());

    /// <summary>The text is in lower case afterwards. Words that the list has behind the text of GeneralName stay.</summary>
    public void FilterSensitiveWord(ref string text) =>
        text = _filter.Mask(text.ToLowerInvariant(), ConstString.Lan("GeneralName"));
}
