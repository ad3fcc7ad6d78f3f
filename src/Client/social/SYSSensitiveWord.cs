namespace Client;

/// <summary>The filter of words that players may not use.</summary>
public class SYSSensitiveWord : Singleton<SYSSensitiveWord>
{
    public void Init()
    {
    }

    public void Exit()
    {
    }

    public bool CheckSensitiveWord(string text) => false;

    public void FilterSensitiveWord(ref string text)
    {
    }
}
