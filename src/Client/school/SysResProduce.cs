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
}
