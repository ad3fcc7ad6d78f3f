using Engine;

namespace Client;

/// <summary>Effects on warriors.</summary>
public class FXPool : Component
{
    public void AddWarriorFx(int warriorid, string fxName, bool bMute, bool bUpdatePos, int lifeRound) => Unfinished.Request();
    public void ShowFx() => Unfinished.Request();
}
