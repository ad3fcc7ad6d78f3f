namespace Client;

/// <summary>Resource production.</summary>
public class SysResProduce : Singleton<SysResProduce>
{
    public void Init()
    {
    }

    public void Exit()
    {
    }

    public bool HasNotice() => false;
    public List<int> GetCurTaskCard() => [];

    public void OnRecTaskListUpdate()
    {
    }

    public void OnRecFindTargetMsg()
    {
    }

    public void OnRecEnemyAssetUpdate()
    {
    }

    public int GetFightPayRes() => 0;
}
