using Engine;

namespace Client;

/// <summary>Switches the battle scene between formation and fight.</summary>
public class BattleManage : Component
{
    [Layout] public Battlefield m_kBattleField = null!;
    [Layout] public BattleBuzhen m_kBattleBuzhen = null!;

    protected override void OnFirstFrame() => Unfinished.Request();
}
