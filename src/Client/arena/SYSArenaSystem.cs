namespace Client;

/// <summary>The arena.</summary>
public class SYSArenaSystem : Singleton<SYSArenaSystem>
{
    private int Max_Arena_Count;

    public void Init() => Max_Arena_Count = UT_IniConfigSystem.Instance().GetIntValue("Arena", "MaxArenaCount", 10);

    public string GetArenaLevelName(int nLevel) => Shared.CSVArenaLevel.Instance().GetItem(nLevel)?.strName ?? ConstString.Lan("UI_RankTitle07");
    public int Get_Max_Arena_Count() => Max_Arena_Count;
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
