namespace Client;

/// <summary>Leads a battle from its opening dialog to its exit.</summary>
public class BattleStateManager : FSMControl
{
    public void Update(float fDelta) => Unfinished.Request();
    public void Release() => Unfinished.Request();
}
