using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The tech window: the three arms with their techs, the battle array, and the battle formations.</summary>
public partial class UITechNew : UIScriptBase
{
    public enum MainPanelType
    {
        MPT_Tech = 0,
        MPT_BATTLE_ARRAY = 1,
        MPT_BATTLE_FORMATION = 2,
        MPT_COUNT = 3,
    }

    public const string fontColor = "[03A51b]";
    public const float TexScale = 0.8f;

    private const string Music = "Audio/UIAudio/BgAudio";
    private const int TabDepth = 4;
    private const int Arms = SoldierTechs.Arms;

    /// <summary>Where the pages are while each of the arms is in view.</summary>
    public static readonly Vector3[] kDragPanelPos = [default, new(-930, 0, 0), new(-1860, 0, 0)];

    private static readonly Color _pageInView = Color.White, _otherPage = new(0.3f, 0.3f, 0.3f);
    private static readonly Vector3 _firstCard = new(350, -45, 0);

    [Layout] public SceneObject m_kAnchor;
    [Layout] public SceneObject m_kTech;
    [Layout] public SceneObject m_kBattleArray;
    [Layout] public SceneObject m_kFormationPanel;
    [Layout] public SceneObject m_kOverviewPanel;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UITechOverviewItem m_kOverviewItem;
    [Layout] public UITechDetailPanel m_kDetailPanel;
    [Layout] public SceneObject m_kWindowRoot;
    [Layout] public SceneObject m_kAddTechPower;
    [Layout] public SceneObject m_kCleanTechPowerMoney;
    [Layout] public SceneObject m_kCleanTechPowerCardSoul;
    [Layout] public UILabel[] m_kCurStar = [];
    [Layout] public UIWidget[] m_kBottomIcon = [];
    [Layout] public UIDrawPanel m_kDragPanel;
    [Layout] public SpringPanel m_kSpring;

    public readonly List<UITechOverviewItem> m_kListTechOverviewItem = [];

    private readonly Dictionary<int, TabData> m_kListTitleData = [];
    private MainPanelType m_kMainPanelType;
    private UITitle? m_kTitle;
    private UIAnchorButtom? m_kAnchorButtom;
    private UIAnchorLeft? m_kAnchorLeft;
    private UIGuideManager? _awaitedGuide;

    // The title bar's wall and the shade on it, which the formations go without.
    private SceneObject? texGo;
    private SceneObject? objGo;

    private static PlayerData Data => PlayerData.Instance();

    public static int getSdrIndexByEnum(EMiliType eType) => (int)eType is >= 0 and < Arms ? (int)eType : -1;

    public void OnChangeType(int nIndex)
    {
        m_kMainPanelType = (MainPanelType)nIndex;
        RefreshUI();
        m_kSpring.target = m_kSpring.target with { X = 0 };
        m_kSpring.Enabled = true;
    }

    public void RefreshUI()
    {
        ShowBackground(true);
        switch (m_kMainPanelType)
        {
            case MainPanelType.MPT_Tech:
                ShowTech();
                break;
            case MainPanelType.MPT_BATTLE_ARRAY:
                ShowBattleArray();
                break;
            case MainPanelType.MPT_BATTLE_FORMATION:
                ShowFormations();
                break;
        }
    }

    public void OnEnterDetail(EMiliType eType)
    {
        m_kOverviewPanel.SetActive(false);
        m_kWindowRoot.SetActive(false);
        m_kDetailPanel.Owner.SetActive(true);
        m_kDetailPanel.OnEnter(eType);
    }

    public void OnLeaveDetail()
    {
        m_kDetailPanel.Owner.SetActive(false);
        m_kOverviewPanel.SetActive(true);
        m_kWindowRoot.SetActive(true);
    }

    public void OnTitleReturn()
    {
        // An arm's page may also have been left open behind another tab.
        if (m_kDetailPanel.Owner.ActiveInScene)
        {
            OnLeaveDetail();
        }
        else
        {
            onMainReturn();
        }
    }

    public void OnTitleReturnL() => OnLeaveDetail();

    public void onMainReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_TECH);

    protected override void OnCreated()
    {
        m_kTitle = UIManager.Instance().AddTitleToPanel(
            m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Junling, ERewardType.RT_CardSoul, false);
        (texGo, objGo) = (m_kTitle.OrNull()?.m_kTexBg.Owner, m_kTitle.OrNull()?.m_kObjBgIcon);
        SetCounters(ERewardType.RT_TechPower);
        m_kTitle.OrNull()?.SetTitleName("UI/_Word/icon_Title_Technology_Tex");
        m_kAnchorButtom = UIManager.Instance().AddAnchorButtomToPanel(m_kAnchor, UIHelp.HelpItem.HI_Tech);
        m_kAnchorLeft = UIManager.Instance().AddAnchorLeftToPanel(m_kAnchor);
        m_kListTitleData[0] = UIManager.Instance().GetTabData(ConstString.Lan("AssetAddTitle4"), false, true, 0, null);
        m_kListTitleData[1] = UIManager.Instance().GetTabData(ConstString.Lan("UI_BattleArray_Text01"), false, true, 1, null);
        m_kListTitleData[2] =
            UIManager.Instance().GetTabData(ConstString.Lan("UI_Battle_Formation_Tag"), $"{(int)ERedPoint.Formations}",
                false, true, 2, null);
        UIManager.Instance().SetDepth(m_kAnchorLeft.OrNull()?.Owner, TabDepth);
        m_kWindowRoot.Transform.LocalPosition = default;
        m_kWindowRoot.Transform.FindChild("Outline")?.Owner.Get<BoxCollider>()?.Enabled = false;
        ScriptMgr.Instance().CallLuaFunction("system_red_point", "set_point_active_state", ERedPoint.Tech, false);
    }

    protected override void OnFirstFrame()
    {
        m_kTech.SetActive(true);
        m_kBattleArray.SetActive(false);
        InitLeftPanel(m_nParam1 > 0 ? m_nParam1 : 0);
        this.Watch(() => Data.GetDataDirtyFlag(DataTypeIndex.DTI_Tech), RefreshUpgradePanels);
        this.Watch(
            () => Data.GetDataDirtyFlag(DataTypeIndex.DTI_Base_Assets),
            () => Array.ForEach(m_kCurStar, static label => label.text = $"{SYSInfoSystem.Instance().GetTechPower():N0}"));

        // The guide explains the first page, so it waits when the player comes to another one.
        if (m_nParam1 > 0 || Data.IsGuideFinish(GUIDE_TYPE.GT_TECH) || Game.Instance()?.GetGuide() is not { } guide)
        {
            UIListen();
            return;
        }

        // What the guide explains can't be pressed before its end.
        _awaitedGuide = guide;
        guide.m_kFinishGuide += OnGuideFinished;
        guide.Show(GUIDE_TYPE.GT_TECH, Owner);
    }

    protected override void OnSwitchedOn()
    {
        AudioPlayer.Stop(AUDIO_TYPE.AT_SCENE_BGM);
        AudioPlayer.Play(AUDIO_TYPE.AT_UI_BGM, Music, true, 1, null);
    }

    protected override void OnSwitchedOff()
    {
        AudioPlayer.Stop(AUDIO_TYPE.AT_UI_BGM);
        AudioPlayer.Resume(AUDIO_TYPE.AT_SCENE_BGM);
    }

    protected override void OnDestroyed()
    {
        ForgetGuide();
        AudioPlayer.Release(Music);
    }

    protected override void OnAfterFrame()
    {
        var place = m_kDragPanel.Transform.LocalPosition;
        var nearest = kDragPanelPos.Index().MinBy(page => Vector3.DistanceSquared(page.Item, place)).Index;
        foreach (var (page, icon) in m_kBottomIcon.Index())
        {
            icon.color = page == nearest ? _pageInView : _otherPage;
        }
    }

    /// <summary>Filling the tabs selects one, as by a tap.</summary>
    private void InitLeftPanel(int selected) => m_kAnchorLeft.OrNull()?.SetLeftTabData(m_kListTitleData, OnChangeType, selected);

    private void SetCounters(ERewardType third) =>
        m_kTitle.OrNull()?.SetTitleType(ERewardType.RT_Money, ERewardType.RT_CardSoul, third, 0, false, true, 0, 0, 0, false);

    private void ShowBackground(bool isShown)
    {
        texGo.OrNull()?.SetActive(isShown);
        objGo.OrNull()?.SetActive(isShown);
    }

    private void ShowOnly(SceneObject shown)
    {
        foreach (var content in (SceneObject[])[m_kTech, m_kBattleArray, m_kFormationPanel])
        {
            content.SetActive(content == shown);
        }

        UIMotion.TurnPage(shown);
    }

    private void Explain(string key, UIHelp.HelpItem help)
    {
        m_kAnchorButtom.OrNull()?.SetContent(ConstString.Lan(key));
        m_kAnchorButtom.OrNull()?.SetData(help);
    }

    private void ShowTech()
    {
        SetCounters(ERewardType.RT_TechPower);
        ShowOnly(m_kTech);
        Explain("UI_BattleArray_Text02", UIHelp.HelpItem.HI_Tech);
        m_kGrid.Transform.LocalPosition = _firstCard;
        UIRows.Fill(m_kListTechOverviewItem, m_kOverviewItem, m_kGrid.Owner, Arms,
            static (card, arm) => card.SetMiliType((EMiliType)arm));
        m_kGrid.Reposition();
    }

    private void ShowBattleArray()
    {
        SetCounters(ERewardType.RT_Zhangong);
        if (!ELimitIndex.LI_BattleArray.IsOpen())
        {
            SYSInfoSystem.ToastClosed("UI_BattleArray_Text04", ELimitIndex.LI_BattleArray);
            InitLeftPanel(0);
            return;
        }

        SYSBattleArraySystem.Instance().SendBattleArrayQuery();
        ShowOnly(m_kBattleArray);
        Explain("UI_BattleArray_Text03", UIHelp.HelpItem.HI_BattleArray);
    }

    private void ShowFormations()
    {
        if (!ELimitIndex.LI_BattleFormation.IsOpen())
        {
            SYSInfoSystem.ToastClosed("UI_Formation_Open_Condition", ELimitIndex.LI_BattleFormation);
            InitLeftPanel(0);
            return;
        }

        Explain("Tech_FormationsAbout", UIHelp.HelpItem.HT_BattleFormation);
        ShowOnly(m_kFormationPanel);
        ShowBackground(false);
    }

    private void OnGuideFinished()
    {
        ForgetGuide();
        UIListen();
    }

    private void ForgetGuide()
    {
        if (_awaitedGuide.OrNull() is { } guide)
        {
            guide.m_kFinishGuide -= OnGuideFinished;
        }

        _awaitedGuide = null;
    }
}
