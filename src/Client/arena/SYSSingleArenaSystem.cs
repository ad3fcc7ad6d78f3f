namespace Client;

/// <summary>The single arena.</summary>
public class SYSSingleArenaSystem : Singleton<SYSSingleArenaSystem>
{
    public void Init()
    {
    }

    public void Exit()
    {
    }
}
