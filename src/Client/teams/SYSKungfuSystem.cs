namespace Client;

/// <summary>The kungfu mode.</summary>
public class SYSKungfuSystem : Singleton<SYSKungfuSystem>
{
    public void Init()
    {
    }

    public bool HasNotice() => false;
    public void ShowBuduiUI(int nParam1) => Unfinished.Request();
}
