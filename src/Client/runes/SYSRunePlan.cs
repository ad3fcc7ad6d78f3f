namespace Client;

/// <summary>The saved sets of runes.</summary>
public class SYSRunePlan : Singleton<SYSRunePlan>
{
    public void Init()
    {
    }

    public void OnSyncSuits(List<velmorprotocol.RuneSuit>? suits) => Unfinished.Request();
}
