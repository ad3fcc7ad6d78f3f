using Engine;

namespace Client;

/// <summary>The battlefield scene.</summary>
public class Battlefield : Component
{
    public UIBattlefield? m_kUIBattlefield { get; set; }

    public EBattleResult GetBattleResult() => EBattleResult.BR_None;

    public BattleWarriors? GetWarriors() => null;
    public EquipmentManager? GetEquipmentManager() => null;
    public void ShowBattleResultUI(bool bWin, int nStars, int nTroopScore, int nMiliScore, int nExtraStar, int nDamage) => Unfinished.Request();
    public void ShowUIEffectKaizhan() => Unfinished.Request();
    public void ShowBattleLotteryUI() => Unfinished.Request();
    public void CloseBattleLotteryUI() => Unfinished.Request();
    public void SetBattleResult(EBattleResult eResult) => Unfinished.Request();
}
