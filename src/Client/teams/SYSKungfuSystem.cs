namespace Client;

/// <summary>The kungfu mode.</summary>
public class SYSKungfuSystem : Singleton<SYSKungfuSystem>
{
    public void Init()
    {
    }

    public bool HasNotice() => false;
    public void ShowBuduiUI(int nParam1) => Unfinished.Request();
    public bool GetOpenFlag() => false;
    public int GeCurTheme() => 0;
    public bool GetCanChallFlag() => false;
    public string GetLevelName(int id) => "";
}
