using Engine;

namespace Client;

/// <summary>The result of a siege.</summary>
public class UICupCountryBattleFinish : Component
{
    public void setDate() => Unfinished.Request();
}
