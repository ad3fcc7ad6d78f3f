using Engine;
using Shared;

namespace Client;

/// <summary>The life bars over the warriors.</summary>
public class UIHPBarMgr : Component
{
    public void AddWarrior(int gid, ESide side, velmorprotocol.WarriorDesc? wdesc, bool bWarrior) => Unfinished.Request();
    public void PlayFx(int gid, string fx) => Unfinished.Request();
}
