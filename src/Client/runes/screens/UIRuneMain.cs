using System.Numerics;
using Engine;
using Shared;
using Widgets;
using static Client.ItemDataTypeIndex;

namespace Client;

/// <summary>
/// The rune window: the bag on the left, and on the right the troop's runes, decomposing,
/// or passing an attribute on.
/// </summary>
public partial class UIRuneMain : UIScriptBase
{
    public const int Max_Attr_Count = SYSRuneSystem.MAX_ATTR_COUNT;

    private const int None = -1;
    private const string BoardLayout = "Prefab/UI_Rune_Suits_Prefab";

    private static readonly Vector3 _boardPlace = new(564, -34.5f, 0), _smritiPlace = new(530, -50, 0);

    [Layout] public SceneObject m_kAnchor;
    [Layout] public SceneObject m_kLeftRoot;
    [Layout] public SceneObject m_kRightRoot;
    [Layout] public SceneObject m_kObjTroop;
    [Layout] public SceneObject m_kObjRecycle;
    [Layout] public SceneObject[] m_kRightBtns = [];
    [Layout] public UISprite[] m_kRightBtnBg = [];
    [Layout] public SceneObject m_kBtnRuneLevel;
    [Layout] public SceneObject m_kBtnChangeTroop;
    [Layout] public SceneObject m_kBtnHelp;
    [Layout] public SceneObject m_kBtnPlan;
    [Layout] public SceneObject m_kObjTipClose;
    [Layout] public UIRunePlan m_kRunePlan;

    private UIRuneSmriti? m_kSmriti;
    private int m_nDecFlag = Runes.GetDataDirtyFlag(IDTI_RuneAsset);
    private int m_nPlanDrity = Army.GetDirty();

    public enum ERuneRightViewType
    {
        Troop = 0,
        Recycle = 1,
        Smriti = 2,
        Count = 3,
    }

    /// <summary>An <see cref="ERuneRightViewType"/>; -1 before the first.</summary>
    public int m_nRightViewIndex { get; private set; } = None;

    private static SYSRuneSystem Runes => SYSRuneSystem.Instance();

    private static SYSBuduiSystem Army => SYSBuduiSystem.Instance();

    private static UIManager Windows => UIManager.Instance();

    // While the defence of the top arena is set up, its plan is fixed.
    private static bool MayChangeTroop => SYSBuzhen.Instance().GetBuzhenBattleType() != EBattleType.EBT_TopArena
        || SYSTopArenaSystem.Instance().GetBuzhenMode() != ETopArenaBuzhenMode.EM_Defence;

    private bool IsShown(ERuneRightViewType view) => m_nRightViewIndex == (int)view;

    /// <summary>The board of six runes, which the troop and the plans show at the same place.</summary>
    public static UIRuneSuits? MakeBoard(SceneObject parent) =>
        TVG.ResourceMgr.SyncLoadResource(BoardLayout, true, false)?.Get<UIRuneSuits>().PlaceUnder(parent, _boardPlace);

    public bool CheckIsCanOperateInPlan() => IsShown(ERuneRightViewType.Troop);

    public void OnTitleReturn() => m_kRunePlan.LeaveFor(static () => Windows.CloseUI(FULLSCREENUI.UI_Rune_System));

    public void OnChooseView(int view)
    {
        m_kLeftRoot.SetActive(true);
        m_kBtnPlan.SetActive(true);
        m_kRunePlan.Owner.SetActive(false);
        LeavePlanEditor();
        m_kBtnChangeTroop.SetActive(MayChangeTroop);
        if (IsShown(ERuneRightViewType.Recycle))
        {
            ClearAllSelected();
            m_bFilterDirty = true;
        }

        HideRuneTip();
        foreach (var (tab, ground) in m_kRightBtnBg.Index())
        {
            ground.Sprite = tab == view ? UIRuneFilter.ChosenGround : UIRuneFilter.OtherGround;
        }

        m_nRightViewIndex = view;
        var isRecycle = IsShown(ERuneRightViewType.Recycle);
        m_kObjTroop.SetActive(IsShown(ERuneRightViewType.Troop));
        m_kObjRecycle.SetActive(isRecycle);
        m_kOneToFourToggle.Owner.SetActive(isRecycle);
        m_kCheckAllToggle.Owner.SetActive(isRecycle);
        m_kSmriti.OrNull()?.Owner.SetActive(IsShown(ERuneRightViewType.Smriti));
        ClearSmritiFilterList();
        switch ((ERuneRightViewType)view)
        {
            case ERuneRightViewType.Troop:
                RefreshTroop();
                break;
            case ERuneRightViewType.Recycle:
                ShowOutputs();
                break;
            case ERuneRightViewType.Smriti:
                ShowSmriti();
                break;
        }

        m_bFilterDirty = true;
        m_kUIDragPanel.SetSelectMode(isRecycle ? Math.Max(1, m_kUIDragPanel.mItemCount) : 1, m_kUIDragPanel.GetSelected());
    }

    protected override void OnCreated()
    {
        Windows.AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Junling, ERewardType.RT_CardSoul, false)
            ?.SetTitleText(ConstString.Lan("Rune_System"));
        m_kAnchor.GetBelow<UITitle>(true)
            ?.SetTitleType(ERewardType.RT_Money, ERewardType.RT_Blood, ERewardType.RT_CardSoul, 0, false, false, 0, 0, 0, false);
        PrepareList();
        foreach (var (view, tab) in m_kRightBtns.Index())
        {
            UIEventListener.Get(tab).onClick = _ => m_kRunePlan.LeaveFor(() => OnChooseView(view));
        }

        UIEventListener.Get(m_kBtnRuneLevel).onClick = _ =>
            SYSRuneLevel.Instance().ShowRuneLevel((int)FULLSCREENUI.UI_Rune_System);
        UIEventListener.Get(m_kBtnChangeTroop).onClick = OnChangeTroop;
        UIEventListener.Get(m_kBtnHelp).onClick = OnHelp;
        UIEventListener.Get(m_kBtnPlan).onClick = OnPlan;
        UIEventListener.Get(m_kObjTipClose).onClick = static _ => MessageHelper.Broadcast(MessageName.MN_Rune_HideTip);
        PrepareRecycle();
        this.Listen<int, bool>(MessageName.MN_Rune_ShowTip, ShowRuneTip);
        this.Listen(MessageName.MN_Rune_HideTip, HideRuneTip);
        this.Listen<int>(MessageName.MN_RuneAttrFilter, OnAttrFilter);
        this.Listen(MessageName.MN_RunePlanRefresh, ShowPlanName);
        this.Listen<bool>(MessageName.MN_RuneTypeFilter, isOpen => m_kBtnAttrFilter.SetActive(!isOpen));
    }

    protected override void OnFirstFrame()
    {
        Begin();
        this.Watch(() => m_nParam1, ShowWanted);
        this.Watch(SYSRuneLevel.Instance().HasNotice, () =>
            UIPromptManager.BindPrompt(m_kBtnRuneLevel, SYSRuneLevel.Instance().HasNotice(), true, 30, 35, 0.7f));
    }

    protected override void OnEveryFrame()
    {
        var troops = Army.GetDirty();
        if (troops != m_nPlanDrity)
        {
            m_nPlanDrity = troops;
            m_bFilterDirty = true;
            RefreshTroop();
        }

        if (m_bFilterDirty)
        {
            m_bFilterDirty = false;
            RefreshUI(true);
        }

        var runes = Runes.GetDataDirtyFlag(IDTI_RuneAsset);
        if (runes != m_nDecFlag)
        {
            m_nDecFlag = runes;
            RefreshUI(false);
            if (IsShown(ERuneRightViewType.Recycle))
            {
                ShowOutputs();
            }
            else if (IsShown(ERuneRightViewType.Troop))
            {
                RefreshTroop();
            }
        }
    }

    // A player who runs short of dust while he improves a rune is led to the spare ones in the window underneath.
    private void ShowWanted()
    {
        if (m_nParam1 == (int)ERuneRightViewType.Recycle)
        {
            m_nParam1 = 0;
            if (Windows.IsUIStackIn(FULLSCREENUI.UI_RuneOperation))
            {
                Windows.CloseUI(FULLSCREENUI.UI_RuneOperation);
            }

            m_kRunePlan.LeaveFor(() => OnChooseView((int)ERuneRightViewType.Recycle));
        }
    }

    // Also when the player comes back from the plans.
    private void Begin()
    {
        LeavePlanEditor();
        OnChooseView((int)ERuneRightViewType.Troop);
        RenderUtility.LoadUITextureColored(
            m_kBtnRuneLevel.Transform.FindChild("Background3")?.Owner.Get<UIPicture>(), "UI/Main/Icon_RuneLevel_Tex", true);
        m_bFilterDirty = false;
        RefreshUI(true);
    }

    private void ShowSmriti()
    {
        if (m_kSmriti == null)
        {
            m_kSmriti = Windows.GetRuneSmritiPanel(m_kRightRoot);
            m_kSmriti.OrNull()?.SetMainPanel(this);
            m_kSmriti.OrNull()?.Transform.LocalPosition = _smritiPlace;
        }

        m_kSmriti.OrNull()?.Owner.SetActive(true);
        m_kSmriti.OrNull()?.SetRune(SYSRuneSystem.INVALID_GUID, UIRuneSmriti.ERuneSelectType.ERST_Target);
    }

    private void OnChangeTroop(SceneObject? go)
    {
        HideRuneTip();
        Windows.ShowUI(FULLSCREENUI.UI_ChangeTroop, false, Owner, 0, 0);
    }

    private void OnHelp(SceneObject? go)
    {
        HideRuneTip();
        Windows.SetDepth(Windows.ShowUI(FULLSCREENUI.UI_HELP, false, 64, 0, null, null), 9);
    }

    private void OnPlan(SceneObject? go)
    {
        HideRuneTip();
        m_kBtnChangeTroop.SetActive(false);
        m_kBtnPlan.SetActive(false);
        m_kSuits.OrNull()?.OnPlanEdit(true);
        m_kRunePlan.Show(this, m_kLeftRoot, m_kObjTroop, () =>
        {
            m_kBtnChangeTroop.SetActive(true);
            m_kBtnPlan.SetActive(true);
            Begin();
            m_kSuits.OrNull()?.OnPlanEdit(false);
        });
    }
}
