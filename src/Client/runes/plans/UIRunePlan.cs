using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The rune plans: a list, one of them in full, and its editing with the runes of the screen around.</summary>
public partial class UIRunePlan : UIScriptBase
{
    private const int m_nWordCountMin = 1;
    private const int m_nWordCountMax = RuneRules.LongestPlanName;
    private const int TroopView = (int)UIRuneMain.ERuneRightViewType.Troop;

    [Layout] public UIGridBox m_kPlanGrid;
    [Layout] public UIRunePlanItem m_kPlanItem;
    [Layout] public SceneObject m_kPlanList;
    [Layout] public SceneObject m_kBtnNewly;
    [Layout] public SceneObject m_kBtnSave;
    [Layout] public SceneObject m_kBtnAlter;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kBtnNewlySave;
    [Layout] public UITextInput m_kInputName;
    [Layout] public UILabel m_kPlanLabelName;
    [Layout] public SceneObject m_kInfoPanel;
    [Layout] public UILabel m_kLabSuits;
    [Layout] public UILabel[] m_kLabAttrs = [];
    [Layout] public SceneObject m_kObjNoPlans;
    [Layout] public int labSuitsNum = 3;

    private readonly List<UIRunePlanItem> m_lShowRuneList = [];
    private List<RunePlanData> m_lRuneDataList = [];
    private ShowState m_eState;
    private Action? returnCall;
    private UIRuneMain? m_kParent;
    private SceneObject? m_kLeftRoot;
    private SceneObject? m_kRightRoot;
    private RunePlanData? m_kCurrentPlan;
    private UIRuneSuits? m_kUIRuneSuits;
    private RunePlanData m_kEditData = new();
    private bool m_bIsApplied;
    private int m_nCurrentTroopId = -1;
    private bool m_bNewlyFlag;
    private bool _isChanged;

    // A surplus row is on its way out.
    private bool m_bDestoryLock;

    public enum ShowState
    {
        Init = 0,
        ClickItem = 1,

        /// <summary>The player chooses where the runes of the troop plan are saved.</summary>
        NewlySave = 2,
        Edit = 3,
    }

    private static SYSRunePlan PlanManager => SYSRunePlan.Instance();

    private static SYSRuneSystem Runes => SYSRuneSystem.Instance();

    public void Show(UIRuneMain parent, SceneObject leftRoot, SceneObject rightRoot, Action onReturn)
    {
        (m_kParent, m_kLeftRoot, m_kRightRoot, returnCall) = (parent, leftRoot, rightRoot, onReturn);
        m_nCurrentTroopId = SYSBuduiSystem.Instance().GetUsingPlan();
        RefreshList();
        m_bIsApplied = PlanManager.CheckRunePlanAppliedInTroop(m_nCurrentTroopId);
        Enter(ShowState.Init);
        Owner.SetActive(true);
    }

    protected override void OnCreated()
    {
        m_kPlanItem.Owner.SetActive(false);
        UIEventListener.Get(m_kBtnNewly).onClick = OnNewly;
        UIEventListener.Get(m_kBtnSave).onClick = OnSave;
        UIEventListener.Get(m_kBtnAlter).onClick = OnAlter;
        UIEventListener.Get(m_kBtnClose).onClick = OnClose;
        UIEventListener.Get(m_kBtnNewlySave).onClick = OnNewlySave;
        this.Listen<int, int>(MessageName.MN_RunePlanEdit, OnPlanEdit);
        this.Listen(MessageName.MN_RunePlanRefresh, ReturnToList);
    }

    private void Enter(ShowState state)
    {
        m_eState = state;
        var (list, chosen, saving, editing) =
            (state == ShowState.Init, state == ShowState.ClickItem, state == ShowState.NewlySave, state == ShowState.Edit);
        m_kPlanList.SetActive(!editing);
        m_kObjNoPlans.SetActive(!editing && m_lRuneDataList.Count == 0);
        m_kBtnNewly.SetActive(list || chosen);
        m_kBtnSave.SetActive(editing || (!chosen && !m_bIsApplied));
        m_kLeftRoot.OrNull()?.SetActive(editing);
        m_kRightRoot.OrNull()?.SetActive(list || saving);
        m_kInputName.Owner.SetActive(editing);
        m_kPlanLabelName.Owner.SetActive(!editing);
        m_kPlanLabelName.text = chosen ? m_kPlanLabelName.text : "";
        m_kBtnAlter.SetActive(chosen);
        m_kInfoPanel.SetActive(chosen || editing);
        m_kBtnNewlySave.SetActive(saving);
    }

    private void RefreshList()
    {
        m_bNewlyFlag = false;
        m_lRuneDataList = PlanManager.GetAllRunePlan();
        while (m_lShowRuneList.Count < m_lRuneDataList.Count)
        {
            m_lShowRuneList.Add(UITree.Copy(m_kPlanGrid.Owner, m_kPlanItem.Owner).Get<UIRunePlanItem>()!);
        }

        BindRows();
        if (m_lShowRuneList.Count > m_lRuneDataList.Count)
        {
            m_bDestoryLock = true;
            UIManager.Instance().DestroySceneObject(m_lShowRuneList[0].Owner, () =>
            {
                if (Owner == null)
                {
                    return;
                }

                m_bDestoryLock = false;
                m_lShowRuneList.RemoveAt(0);
                RefreshList();
            });
            return;
        }

        m_kEditData = new RunePlanData();
        foreach (var (place, row) in m_lShowRuneList.Index())
        {
            row.ShowData(m_lRuneDataList[place]);
        }

        m_kPlanGrid.Reposition();
    }

    private void BindRows()
    {
        foreach (var (place, row) in m_lShowRuneList.Index())
        {
            UIEventListener.Get(row.Owner).onClick = _ => OnItemClick(place);
        }
    }

    private void OnItemClick(int place)
    {
        if (m_bDestoryLock)
        {
            return;
        }

        m_kCurrentPlan = m_lRuneDataList[place];
        if (m_eState == ShowState.NewlySave)
        {
            SaveTroopRunes(m_kCurrentPlan.ID, "UI_Rune_Plan_Notice4", m_kCurrentPlan.planName);
            return;
        }

        Enter(ShowState.ClickItem);
        ShowPlan(m_kCurrentPlan);
    }

    private void ShowPlan(RunePlanData plan)
    {
        m_kPlanLabelName.text = plan.planName;
        Runes.ShowSums(m_kLabAttrs, plan.runeInfo);

        m_kLabSuits.text = SetTexts(plan.runeInfo, labSuitsNum).TrimEnd();
        if (m_kUIRuneSuits == null)
        {
            m_kUIRuneSuits = UIRuneMain.MakeBoard(m_kInfoPanel);
        }

        m_kUIRuneSuits.OrNull()?.SetData([.. plan.runeInfo.RuneList], true, true);
    }

    /// <summary>A line for each set; lines that are left over stay empty.</summary>
    internal static string SetTexts(RuneTroopInfo runes, int lines)
    {
        var effects = runes.GetSuits();
        var text = string.Concat(Enumerable.Range(0, lines).Select(line =>
            (effects.ElementAtOrDefault(line) is not SYSRuneSystem.INVALID_SETID and var effect
                ? Runes.GetRuneSetEffectDescByPSkill(effect) + Idle(effect, runes.TroopIndex)
                : "") + "\n"));
        return text.Length == 0 ? ConstString.Lan("UI_Rune_SetTip07") : text;
    }

    // The sets of a rune plan aren't worn by anybody.
    private static string Idle(int effect, int troop)
    {
        var idle = troop < 0 ? 0 : SYSBuduiSystem.Instance().GetBuduiCommanderGuids(troop)
            .Count(guid => guid != 0 && SYSCardSystem.Instance().KnowsAlready(guid, effect));
        return idle == 0 ? "" : CardLook.Faded(ConstString.LanFormat("UI_Rune_SetIdle", idle));
    }
}
