namespace Client;

/// <summary>The battle arrays of the troops.</summary>
public class SYSBattleArraySystem : Singleton<SYSBattleArraySystem>
{
    public void Init()
    {
    }
}
