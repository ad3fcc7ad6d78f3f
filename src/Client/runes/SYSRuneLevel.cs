namespace Client;

/// <summary>The rune dungeon.</summary>
public class SYSRuneLevel : Singleton<SYSRuneLevel>
{
    public void Init()
    {
    }

    public void Exit()
    {
    }

    public bool HasNotice() => false;
    public void ShowRuneLevel(int nType) => Unfinished.Request();
    public void OnReqRuneFight() => Unfinished.Request();
    public int GetCurLevelId() => 0;
}
