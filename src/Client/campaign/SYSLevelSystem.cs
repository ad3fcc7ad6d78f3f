namespace Client;

/// <summary>The campaign levels.</summary>
public class SYSLevelSystem : Singleton<SYSLevelSystem>
{
    public void Init()
    {
    }

    public void Update()
    {
    }

    public void Exit()
    {
    }

    public int GetMaxLevelIndexByType(int nType) => -1;
    public int GetLastTuiTuType() => -1;
    public int GetLevelNPCZhanli(int iLevel) => 0;
    public List<int> GetLevelWarriors(int iLevel) => [];
}
