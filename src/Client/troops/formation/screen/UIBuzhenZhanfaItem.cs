using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// A button of the bottom bar: one tactic of the selected troop, or the way to take selected equipment off the field.
/// </summary>
public class UIBuzhenZhanfaItem : Component
{
    private const int OwnSoldierLevel = -1;

    private static readonly Color _chosen = new(1, 232 / 255f, 103 / 255f, 1);
    private static readonly Color _unlit = new(0.66f, 0.62f, 0.56f, 1);

    [Layout] public UILabel m_kLabName;
    [Layout] public UIPicture m_kTexZhanfaIcon;
    [Layout] public UIPicture m_kTexBtnBg;
    [Layout] public SceneObject m_kObjDelete;

    public int m_nIndex;

    public void SetData(int nTechId, int nIndex, int nTroopIndex, EBattleType eBattleType, int nPlanIndex)
    {
        m_nIndex = nIndex;
        var tactic = TechSystem.GetZhanfaID(nTechId, nIndex);
        var offered = nIndex < CSVSoldireTech.Instance().GetItem(nTechId)?.Tactics.Length
            && TechSystem.IsOperationOpen(
                nTechId, tactic, eBattleType == EBattleType.EBT_Kungfu ? SYSBuzhen.KungfuSoldierLevel : OwnSoldierLevel);
        Owner.SetActive(offered);
        if (!offered || CSVZhanfa.Instance().GetItem(tactic) is not { } row)
        {
            return;
        }

        RenderUtility.LoadUITextureColored(m_kTexZhanfaIcon, row.strTexName, true);
        Show(row.strOpName, removes: false, tactic == Chosen(nTroopIndex, eBattleType, nPlanIndex));
    }

    /// <summary>The tactic that a troop has now.</summary>
    public static int? Chosen(int troop, EBattleType type, int plan)
    {
        var army = SYSBuduiSystem.Instance();
        return army.IsSpecialBattle(type)
            ? army.GetTroopWarriorZhanfa(troop, type, plan)
            : army.Troops.ElementAtOrDefault(troop)?.zhanfa;
    }

    public void SetEquipData(EquipmentManager.Equip kData, EBattleType eBattleType, int nPlanIndex)
    {
        m_nIndex = 0;
        Owner.SetActive(true);
        Show(ConstString.Lan("UI_Buzhen_Notice02"), removes: true, chosen: false);
    }

    public void SetSelected(int nIndex) => Light(nIndex == m_nIndex);

    protected override void OnCreated() => this.Listen<int>(MessageName.MN_ZhanfaSelect, SetSelected);

    private void Show(string name, bool removes, bool chosen)
    {
        m_kLabName.text = name;
        m_kTexZhanfaIcon.Owner.SetActive(!removes);
        m_kObjDelete.SetActive(removes);
        Light(chosen);
    }

    private void Light(bool chosen)
    {
        (m_kLabName.color, m_kTexZhanfaIcon.color) = chosen ? (_chosen, _chosen) : (Color.White, _unlit);
        RenderUtility.LoadUITextureColored(m_kTexBtnBg, chosen ? "UI/Buzhen/bg_battle04_tex" : "UI/Buzhen/bg_battle03_tex", true);
    }
}
