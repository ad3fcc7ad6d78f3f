using Shared;

namespace Client;

/// <summary>The generals on the formation field.</summary>
public class BuzhenWarriors
{
    public bool IsInitialized => true;

    public BuzhenWarriorList? GetMilitary(ESide eSide) => null;
    public void UpdateFSM(float fDelta) => Unfinished.Request();
    public void RelaseResource() => Unfinished.Request();
}

public class BuzhenWarriorList
{
    public Dictionary<int, WarriorInBuzhen> m_Warriors = [];
}
