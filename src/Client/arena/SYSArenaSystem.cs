namespace Client;

/// <summary>The arena.</summary>
public class SYSArenaSystem : Singleton<SYSArenaSystem>
{
    public void Init()
    {
    }

    public string GetArenaLevelName(int nLevel) => Shared.CSVArenaLevel.Instance().GetItem(nLevel)?.strName ?? ConstString.Lan("UI_RankTitle07");
    public int Get_Max_Arena_Count() => 0;
    public bool HasNotice() => false;

    public void OnArenaAesstUpdate()
    {
    }

    public void OnArenaBattleInfoUpdate()
    {
    }

    public void OnArenaTotalRankUpdate()
    {
    }
}
