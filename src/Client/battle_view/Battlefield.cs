using Engine;

namespace Client;

/// <summary>The battlefield scene.</summary>
public class Battlefield : Component
{
    public UIBattlefield? m_kUIBattlefield { get; set; }

    public EBattleResult GetBattleResult() => EBattleResult.BR_None;
}
