using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// The panel in which the player orders his commanders' skills. It keeps the edited order until the formation screen
/// saves it.
/// </summary>
public partial class UISkillConfig : Component
{
    private const int HelpPage = 18;

    [Layout] public SceneObject m_kBtnRecommend;
    [Layout] public List<UISkillConfigHead> m_kSkillHeads = [];

    private EBattleType m_eBattleType;
    private int m_nPlanIndex;
    private List<int> m_oldConfigFlag = [];
    private List<int> m_curConfigFlag = [];
    private int m_troopLimit;
    private int? m_UsingPlan;

    private static SYSBuduiSystem Army => SYSBuduiSystem.Instance();

    private bool IsSpecial => Army.IsSpecialBattle(m_eBattleType);

    public void Init(EBattleType eBattleType, int nPlanIndex) => (m_eBattleType, m_nPlanIndex) = (eBattleType, nPlanIndex);

    public bool IsOpen() => Owner.Active;

    public void close() => Owner.SetActive(false);

    /// <summary>What was edited for another plan doesn't count.</summary>
    public bool IsChanged() => m_UsingPlan == Army.GetUsingPlan()
        && (m_oldConfigFlag.Zip(m_curConfigFlag).Any(flags => flags.First != flags.Second)
            || GetJianghunCard() != Army.GetJianghunCard(EBattleType.EBT_None, 0));

    public void SaveConfig()
    {
        if (IsChanged())
        {
            m_oldConfigFlag = [.. m_curConfigFlag];
        }
    }

    /// <summary>For each troop the slots that it holds, as edited.</summary>
    public List<int> GetConfigFlags(EBattleType eBattleType, int nPlanIndex) => m_curConfigFlag;

    /// <summary>Back to the order that was saved last.</summary>
    public void Reset()
    {
        SetHeads(m_oldConfigFlag);
        m_curConfigFlag = [.. m_oldConfigFlag];
    }

    /// <summary>Of two troops that claim a slot, the later one gets it.</summary>
    public void SetHeads(List<int> kFlags)
    {
        for (var slot = 0; slot < m_kSkillHeads.Count; slot++)
        {
            SetHeadTroopIndex(slot, kFlags.FindLastIndex(flags => ((flags >> slot) & 1) != 0));
        }
    }

    public void SetHeadTroopIndex(int nSlot, int nTroop) => m_kSkillHeads[nSlot].SetIndex(nTroop);

    public List<int> GetHeads() =>
        [.. Enumerable.Range(0, m_troopLimit)
            .Select(troop =>
                m_kSkillHeads.Index().Where(head => head.Item.GetTroopIndex() == troop).Sum(head => 1 << head.Index))];

    /// <summary>What the other two slots of its group leave to a slot.</summary>
    public float GetLeftMorale(int nSlot) => SkillOrder.GroupMorale - m_kSkillHeads
        .Where((_, slot) => slot != nSlot && slot / SkillOrder.SlotsInGroup == nSlot / SkillOrder.SlotsInGroup)
        .Sum(head => head.GetMorale());

    protected void OnRecommend()
    {
        // A drill's troops get no order: the button only empties it.
        SetHeads(m_eBattleType == EBattleType.EBT_Kungfu ? []
            : SkillOrder.Recommended([.. Enumerable.Range(0, m_troopLimit).Select(Army.GetTroopGuid)
                .Select(static guid => guid == 0 ? 0 : Army.GetWarriorAbility(guid, ECardAbility.CA_Zhanli))]));
        m_curConfigFlag = GetHeads();
    }

    protected void OnHelp() => UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, HelpPage, 0, null, null);

    protected override void OnFirstFrame()
    {
        m_troopLimit = m_eBattleType == EBattleType.EBT_Kungfu ? SYSBuduiSystem.ms_troopcount : SYSBuduiSystem.OpenTroops;
        m_kBtnRecommend.SetActive(!IsSpecial);
        foreach (var (slot, head) in m_kSkillHeads.Index())
        {
            head.Init(m_eBattleType, m_nPlanIndex);
            UIEventListener.Get(head.Owner).onClick += _ => ChooseFor(slot);
        }

        this.Watch(() => IsSpecial ? 0 : Army.GetDirty(), ReadStored);
    }

    private void ReadStored()
    {
        m_UsingPlan = Army.GetUsingPlan();
        m_oldConfigFlag = Army.GetTroopPriority(m_eBattleType, m_nPlanIndex);

        // The default order of the player's window gives slots away twice, and the server wouldn't take that back.
        SetHeads(m_oldConfigFlag);
        m_oldConfigFlag = GetHeads();
        Reset();
        RefreshJiangHun(Army.GetJianghunCard(m_eBattleType, m_nPlanIndex));
    }

    private void ChooseFor(int slot)
    {
        var affordable = new CardDefenceTroopFilter();
        affordable.SetMorale(GetLeftMorale(slot));
        TroopPicker.Open(
            TroopPicker.Cards([affordable]), IsSpecial ? Purpose(BuduiFilterType.E_MORAL, GetLeftMorale(slot)) : null, card =>
        {
            var troop = card == 0 ? UISkillConfigHead.Empty
                : Enumerable.Range(0, m_troopLimit).FirstOrDefault(
                    index => Army.GetChiefGUID(index, m_eBattleType, m_nPlanIndex) == card, m_kSkillHeads[slot].GetTroopIndex());

            // The picker checks the cost of a general's own skill, but that of a rebel fate may be higher.
            if (!SkillOrder.Fits(Army.GetTroopWarriorMoral(troop, m_eBattleType, m_nPlanIndex),
                MathF.Max(0, GetLeftMorale(slot))))
            {
                SYSInfoSystem.ToastKey("Troops_TooLittleMorale");
                return;
            }

            SetHeadTroopIndex(slot, troop);
            m_curConfigFlag = GetHeads();
        });
    }

    // Makes the picker list the warriors of the battle troop instead of the player's cards.
    private UICardSelect.UICardData Purpose(BuduiFilterType filter, float value) =>
        new() { eBattleType = m_eBattleType, nTroopGroup = m_nPlanIndex, nFilterType = filter, nFilterValue = value };
}
