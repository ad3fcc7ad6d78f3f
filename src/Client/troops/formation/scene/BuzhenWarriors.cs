using Engine;

namespace Client;

/// <summary>The generals on the formation field.</summary>
public class BuzhenWarriors : Component
{
    public void UpdateFSM(float fDelta) => Unfinished.Request();
}
