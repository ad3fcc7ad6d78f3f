using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>
/// The troop window: the five troops of the plan in use, and the selected one's commander,
/// followers and weapon.
/// </summary>
public partial class UIBudui : UIScriptBase
{
    public const int Max_Budui_Count = SYSBuduiSystem.ms_troopcount;

    private const int None = -1;
    private const float PortraitScale = 0.75f;
    private const float SelectedPortraitScale = 0.85f;
    private const float BigCardScale = 0.9f;
    private const int PickerDepthInGuide = 9;
    private const int LongestNameOfLetters = 10;
    private const int LongestNameOfCharacters = 5;

    private static readonly Vector3 _bigCardPlace = new(-242, -10, 0);
    private static readonly Vector3 _selectionPlace = new(12, -5, 0);
    private static readonly Vector3 _detailPlace = new(250, 66.6f, 0);
    private static readonly Vector4 _detailClip = new(-7, -131.2f, 465, 539.2f);

    [Layout] public SceneObject m_kAnchor;
    [Layout] public List<SceneObject> m_kBtnWarriorSelectList = [];

    /// <summary>By slot: shown while it has no commander.</summary>
    [Layout] public List<UISprite> m_kWarriorSpriteList = [];
    [Layout] public SceneObject m_kSelectBg;
    [Layout] public SceneObject m_kBtnChangeTroop;
    [Layout] public UILabel m_kLabTroopName;

    /// <summary>All that is about the selected troop, and what stands in for it in a plan without commanders.</summary>
    [Layout] public SceneObject m_kPanelTroop;
    [Layout] public SceneObject m_kObjNoTroop;
    [Layout] public SceneObject m_kObjDetail;
    [Layout] public UIBuduiSuicong m_kPanelSuiCong;
    [Layout] public UIPicture m_kAttriBt;
    [Layout] public UILabel m_kAttriBtLab;
    [Layout] public UIPicture m_kSuiCongBt;
    [Layout] public UILabel m_kSuiCongBtLab;

    private readonly List<UIPortraitByGuid> m_kCardPortraitList = [];
    private UIPlayerCard? m_kBigCard;
    private UICardDetail? m_kPanelDetail;
    private List<int> m_nGuidList = [];
    private int m_nGuid;
    private int m_nCurSelectIndex = None;
    private bool m_bGuideBuduiSelectFlag;

    private static SYSBuduiSystem Army => SYSBuduiSystem.Instance();

    private static UIManager Windows => UIManager.Instance();

    private SCDataTroops.OneTroop? Selected => m_nGuid == 0 ? null : Army.GetOneTroop(m_nGuid);

    /// <summary>Back to the attributes, of the slot that the window was opened with.</summary>
    public void Init()
    {
        m_kBtnChangeTroop.SetActive(!SYSBuzhen.Instance().IsArrangingTopArenaDefence);
        m_nCurSelectIndex = m_nParam1 is > 0 and < Max_Budui_Count ? m_nParam1 : m_nCurSelectIndex;
        OnClickDetailBtn();
    }

    /// <summary>Shows the attributes of that slot's commander.</summary>
    public void Select(int slot)
    {
        m_nCurSelectIndex = slot;
        OnClickDetailBtn();
    }

    public void RrefreshUI()
    {
        if (Army.GetTroopData(Army.GetUsingPlan()) is null)
        {
            if (SYSServerSystem.Instance().BeConnectLan)
            {
                SYSInfoSystem.Toast("Troop Data == Null");
            }

            return;
        }

        m_nGuidList = Army.GetBuduiCommanderGuids(Army.GetUsingPlan());
        m_nCurSelectIndex = m_nGuidList.ElementAtOrDefault(m_nCurSelectIndex) != 0 ? m_nCurSelectIndex : GetNextIndex(1);
        m_nGuid = m_nGuidList.ElementAtOrDefault(m_nCurSelectIndex);
        m_kLabTroopName.text = Army.GetTroopPlanName(Army.GetUsingPlan(), EBattleType.EBT_None);
        ShowSlots();
        m_kSelectBg.SetActive(m_nGuid != 0);
        m_kPanelTroop.SetActive(m_nGuid != 0);
        m_kObjNoTroop.SetActive(m_nGuid == 0);
        if (Selected is { } troop)
        {
            ShowCommander(troop);
            ShowWeapon(troop);
            ShowTab(m_kAttriBt, m_kObjDetail);
            ShowTab(m_kSuiCongBt, m_kPanelSuiCong.Owner);
            ShowTab(m_kEquipBt, m_kPanelWeapon);
        }
    }

    /// <summary>The nearest slot with a commander in that direction, round the ends; -1 for none.</summary>
    public int GetNextIndex(int nOffset) => Enumerable.Range(0, m_nGuidList.Count)
        .Select(step =>
            (m_nCurSelectIndex + nOffset + (nOffset < 0 ? -step : step) + (2 * m_nGuidList.Count)) % m_nGuidList.Count)
        .FirstOrDefault(slot => m_nGuidList[slot] != 0, None);

    public bool CheckSuiCongIsEmpty() => m_nGuidList.Exists(guid => guid != 0 && Army.IsSuicongEmpty(Army.GetOneTroop(guid)));

    public void GuideBuduiSelect(int step)
    {
        if (step == 1)
        {
            m_bGuideBuduiSelectFlag = true;
            ShowCardSelectUI(m_kBtnWarriorSelectList[1]);
        }
    }

    public void ShowCardSelectUI(SceneObject button)
    {
        var slot = m_kBtnWarriorSelectList.IndexOf(button);
        if (slot >= SYSBuduiSystem.OpenTroops)
        {
            SYSInfoSystem.Toast(
                ConstString.LanFormat("UI_TroopAreanNotice", slot + 1, ConstString.Lan($"UI_TroopNotice{slot + 1}")));
        }
        else if (slot == m_nCurSelectIndex || m_nGuidList.ElementAtOrDefault(slot) == 0)
        {
            ShowSelectUI(slot);
        }
        else
        {
            m_nCurSelectIndex = slot;
            RrefreshUI();
        }
    }

    public void OnClickDetailBtn() => ShowPanel(m_kObjDetail);

    public void OnClickSuicong() => ShowPanel(m_kPanelSuiCong.Owner);

    public void OnTitleReturn()
    {
        Windows.CloseUI(FULLSCREENUI.UI_BUDUI);
        SYSMagicWeapon.Instance().ClearWeaponZhanLiMap();
    }

    /// <summary>Also fills the first slot of a plan without commanders.</summary>
    protected void OnChangeCard() => ShowSelectUI(Math.Max(0, m_nCurSelectIndex));

    protected void OnChangeTroop() =>
        (Windows.ShowUI(FULLSCREENUI.UI_ChangeTroop, false, 0, 0, null, null)?.Get<UIBuduiPlan>()).PlaceUnder(m_kAnchor);

    protected void OnChangeTroopName()
    {
        var longest = Game.Instance()?.Data?.GetCurrentLanguage(true) is ELanguage.en or ELanguage.th or ELanguage.vi
            ? LongestNameOfLetters
            : LongestNameOfCharacters;
        Windows.ShowInputUI(
            Owner, ConstString.Lan("UI_SystemNotice01"), m_kLabTroopName.text, null, Army.OnReqChangePlanName, null, 1, longest,
            ERewardType.RT_None, -1, null, false);
    }

    protected void OnShowBuzhen()
    {
        if (SYSSceneHelp.Instance().IsInBattleScene(Game.Instance()!.GetCurScene()))
        {
            Windows.CloseUI(FULLSCREENUI.UI_BUDUI);
        }
        else if (!m_nGuidList.Exists(guid => guid != 0))
        {
            SYSInfoSystem.ToastKey("UI_No_Warrior");
        }
        else if (!SYSBuzhen.Instance().AsksBeforeOther(OnShowBuzhen))
        {
            SYSBuzhen.Instance().EnterBuzhenScene((EBattleType)m_nParam1, m_nParam2, bAuto: false, bExit: false,
                bEditor: true, 0);
        }
    }

    /// <summary>The card window gets all commanders, from the selected one on.</summary>
    protected void OnClickOperationBtn()
    {
        var first = Math.Max(0, m_nCurSelectIndex);
        List<int> commanders = [.. m_nGuidList.Skip(first).Concat(m_nGuidList.Take(first)).Where(guid => guid != 0)];
        Windows.ShowUI(FULLSCREENUI.UI_Card_Operation, 0, 0)?.Get<UICardOperation>()?.SetData(commanders, true);
    }

    /// <summary>The selected troop chooses first.</summary>
    protected void OnClickOnekeySuiCong()
    {
        List<int> given = [], commanders = [.. m_nGuidList.Where(static guid => guid != 0).OrderBy(guid => guid != m_nGuid)];
        if (!CheckSuiCongIsEmpty())
        {
            var closed = commanders.Select(static guid => TroopRoles.Followers.Count(role => Army.GetOpen(guid, role)))
                .FirstOrDefault(static open => open < TroopRoles.Followers.Count, TroopRoles.Followers.Count);
            SYSInfoSystem.ToastKey(
                closed < TroopRoles.Followers.Count ? $"TroopRoleLimit{closed + 1}" : "BuduiUI_OneKey_Retinue_All");
            return;
        }

        foreach (var commander in commanders)
        {
            m_kPanelSuiCong.OneKeyChangeRetinue(commander, given);
        }

        if (given.Count == 0)
        {
            SYSInfoSystem.ToastKey("BuduiUI_OneKey_Retinue_None");
        }
    }

    protected override void OnFirstFrame()
    {
        Windows.AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Junling, ERewardType.RT_CardSoul, false)
            ?.SetTitleText(
                ConstString.Lan("Formation_Troops"));
        m_kBtnWarriorSelectList.ForEach(button => UIEventListener.Get(button).onClick += ShowCardSelectUI);
        Init();
        this.WhenChanged(() => (Army.GetDirty(), PlayerData.Changes(DataTypeIndex.DTI_MagicWeapon),
            SYSCardSystem.Instance().GetDirtyFlag()), RrefreshUI);
    }

    private static void ShowTab(UIPicture tab, SceneObject panel) =>
        RenderUtility.LoadUITextureColored(tab, panel.Active ? "UI/Bg/bg_bar08_Tex" : "UI/Bg/bg_bar09_Tex", true);

    private void ShowPanel(SceneObject shown)
    {
        Array.ForEach([m_kObjDetail, m_kPanelSuiCong.Owner, m_kPanelWeapon], panel => panel.SetActive(panel == shown));
        RrefreshUI();
    }

    private void ShowSlots()
    {
        foreach (var (slot, button) in m_kBtnWarriorSelectList.Index())
        {
            if (m_kCardPortraitList.Count == slot)
            {
                m_kCardPortraitList.Add(UICardFactory.OwnPortraitIn(button));
            }

            var (guid, portrait, sprite) =
                (m_nGuidList.ElementAtOrDefault(slot), m_kCardPortraitList[slot], m_kWarriorSpriteList[slot]);
            sprite.Owner.SetActive(guid == 0);
            sprite.Sprite = slot < SYSBuduiSystem.OpenTroops ? "add" : "none";
            portrait.Owner.SetActive(guid != 0);
            portrait.SetGuid(guid);
            portrait.Transform.LocalScale = new Vector3(slot == m_nCurSelectIndex ? SelectedPortraitScale : PortraitScale);
            var troop = guid == 0 ? null : Army.GetOneTroop(guid);
            UIPromptManager.BindPromptForButton(button, Army.IsSuicongEmpty(troop) || Army.IsWeaponEmpty(troop), false);
        }
    }

    private void ShowCommander(SCDataTroops.OneTroop troop)
    {
        m_kSelectBg.Transform.LocalPosition = m_kBtnWarriorSelectList[m_nCurSelectIndex].Transform.LocalPosition
            + _selectionPlace;
        m_kBigCard = m_kBigCard.OrNull()
            ?? UICardFactory.GetUIPlayerCard().PlaceUnder(m_kPanelTroop, _bigCardPlace, BigCardScale);
        m_kBigCard.OrNull()?.SetCardGuid(m_nGuid, null, EBigCardDisplayType.DT_Big);
        UIPromptManager.BindPromptForButton(m_kSuiCongBt.Owner, Army.IsSuicongEmpty(troop), false);
        if (m_kPanelSuiCong.Owner.Active)
        {
            m_kPanelSuiCong.SetGuid(m_nGuid);
        }

        if (m_kObjDetail.Active)
        {
            (m_kPanelDetail = m_kPanelDetail.OrNull() ?? AddDetail())?.SetCardData(
                SYSCardSystem.Instance().FindOneCard(m_nGuid), m_nGuid, null, true);
        }
    }

    private UICardDetail? AddDetail()
    {
        var detail = Windows.ShowCardDetail().PlaceUnder(m_kObjDetail, _detailPlace);
        detail?.SetDraggabelPanel(_detailClip);
        detail?.SetDragRange(new Vector3(_detailClip.X, _detailClip.Y, 0), new Vector3(_detailClip.Z, _detailClip.W, 0));
        return detail;
    }

    private void ShowSelectUI(int slot)
    {
        var others = Army.Troops.Where((_, index) => index != slot).Select(troop => troop.commandercardguid);
        var picker = TroopPicker.Open(TroopPicker.Commanders(others, TroopPicker.Available()), null, guid =>
        {
            if (guid != 0 || Army.GetTroopGuid(slot) != 0)
            {
                m_nCurSelectIndex = guid == 0 ? None : slot;
                Army.SaveAndSend_TroopsRoleChanged(slot, ETroopRoles.TR_Chief, guid);
            }
        });
        if (m_bGuideBuduiSelectFlag)
        {
            Windows.SetDepth(picker?.Owner, PickerDepthInGuide);
        }
    }
}
