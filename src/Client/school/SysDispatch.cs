namespace Client;

/// <summary>Cards sent out to events.</summary>
public class SysDispatch : Singleton<SysDispatch>
{
    public void Init()
    {
    }

    public int GetRenown() => 0;
    public bool[] HasAskOrNotice() => [false, false];
}
