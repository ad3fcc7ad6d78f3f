using System.Numerics;
using Engine;
using Shared;
using TVG;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>
/// The screen over the map while the war is on. From here all others open; over the map it keeps the marks of cities
/// and camps, teams, raids and rides, and tells of what happens.
/// </summary>
public partial class UICupCountry : Component
{
    private const string Messenger = "Character/Npc/npc1";
    private const float Shown = 0.9f;
    private const float HideWhileRaised = 10;
    private const float LongestTap = 1;
    private const float FarthestTap = 50;

    [Layout] public Transform m_kTopRightAnchor = null!;
    [Layout] public Transform m_kRightAnchor = null!;
    [Layout] public Transform m_kLeftAnchor = null!;
    [Layout] public SceneObject m_kMyInfoPanel;
    [Layout] public SceneObject m_kResourcesPanel;
    [Layout] public SceneObject m_kMiniMapPanel;

    /// <summary>What is loaded when it is first needed goes in here.</summary>
    [Layout] public SceneObject m_kObjMain;

    [Layout] public SceneObject m_kMainRoot;
    [Layout] public SceneObject m_kOfficerBtnRoot;
    [Layout] public SceneObject m_kHelpPanel;
    [Layout] public SceneObject m_kTipPanel;
    [Layout] public SceneObject m_kCloseBtn;
    [Layout] public SceneObject m_kBtnTop;
    [Layout] public SceneObject m_kBtnRecord;
    [Layout] public SceneObject m_kBtnFocusEvent;
    [Layout] public SceneObject m_kHelp;
    [Layout] public SceneObject m_kHelpClose;
    [Layout] public SceneObject m_kBtnAttackTag;
    [Layout] public SceneObject m_kBtnWithdrawAttackTag;
    [Layout] public SceneObject m_kBtnDefendTag;
    [Layout] public SceneObject m_kBtnWithdrawDefendTag;
    [Layout] public SceneObject m_kBtnKingWill;
    [Layout] public SceneObject m_kBtnJoinShanZei;
    [Layout] public SceneObject m_kBtnCloseProTip;
    [Layout] public UICupCountryRobberFight m_kRobberFightScript;
    [Layout] public UICupCountryRobberRewards m_kRobberRewardsScript;
    [Layout] public UICupCountryTime m_kPanelSetTime;
    [Layout] public UICupCountryZhuJun m_kPanelZhujun;
    [Layout] public UICupCountryBuffItemMrg m_kPanelBuffMrg;
    [Layout] public UICupCountryNotice m_kPanelCityFlags;

    public CSVCupCountryConf.Item? kCSVCupCountryConfItem;
    public UIScreenRoot? m_kRoot;
    public bool initFlag;
    public bool m_hideFlag;
    public float m_showTime;
    public bool m_hideAllFlag;
    public float m_CPZoomInOutScale = 1;
    public ECCOfficerTagType m_eCCTagType;
    public bool m_bDeadFlag;
    public CCPlayer? m_myInfo;

    private float? _tapBegan;
    private Vector2 m_clickPoint;
    private UICupCountryRecord? m_kRecordPanel;
    private UICupCountryTeamList? m_kFightPanel;
    private UICupCountryMemberList? m_kMemberPanel;

    /// <summary>What stands on the land. It isn't below this screen, where it would have the scale of windows.</summary>
    private SceneObject? _things;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    private static UIManager Windows => UIManager.Instance();

    public bool GetDeadFlag() => m_bDeadFlag;

    public void Init()
    {
        initMiniCityPos();
        RenderUtility.LoadUITextureColored(m_kMyIcon,
            SYSInfoSystem.Instance().GetHeadSprite(PlayerData.Instance().GetCharAvatarID()), true);
        if (War.getCityBuildingList() is null)
        {
            return;
        }

        InitMarkers();
        ShowFlags();
        myMarkIconControl(false);
        RefreshMisc();
        foreach (var team in War.getAllMoveTeam().Values)
        {
            addInMoveTeamDict(team);
        }

        // It has no place before the camera rests.
        m_kMyMarkIcon.SetActive(false);
        refreshQiXieBuff(true);
        refreshFlagColor(-1);
        InitHarassingTeam();
    }

    public void playOpenAniOfShowAllPanel()
    {
        Play(m_kMyInfoPanel, "guozhan_ShowAll_myInfo");
        Play(m_kCloseBtn, "guozhan_ShowAll_quit");
        Play(m_kResourcesPanel, "guozhan_ShowAll_res");
        Play(m_kMiniMapPanel, "guozhan_ShowAll_MiniMap");
        initFlag = true;
    }

    public void hideAllPanel() => Play(m_kMyInfoPanel, "guozhan_myInfoShrinkAll");

    public void SetUIScaleWhenElevateCamera(float zoom)
    {
        if (zoom < Shown)
        {
            OnHideAllCityPanle(HideWhileRaised);
            SetPanels(false);
            m_hideAllFlag = true;
        }
        else if (m_kResourcesPanel.Active)
        {
            m_CPZoomInOutScale = zoom;
        }
        else
        {
            OnHideAllCityPanle(0);
            SetPanels(true);
            m_hideAllFlag = false;
        }
    }

    /// <summary>Hides what stands over the map for some seconds, while the camera flies.</summary>
    public void OnHideAllCityPanle(float hideTime)
    {
        m_showTime = FrameTime.Now + hideTime;
        HideMarkers();
        m_kMyMarkIcon.SetActive(false);
        (m_hideFlag, initFlag) = (true, false);
    }

    public void ShowTeamList(int cityId)
    {
        InitFightPanel();
        m_kFightPanel.OrNull()?.SetData(cityId);
    }

    public void OnShowSetFlagTime(int cityId) => m_kPanelSetTime.SetData(cityId);

    /// <summary>The guilds that gather at a city.</summary>
    public void OnShowCityFlagDetail(int cityId)
    {
        m_kPanelCityFlags.m_nCityID = cityId;
        m_kPanelCityFlags.Owner.SetActive(true);
        m_kPanelCityFlags.RefreshUI(War.FlagsOn(cityId));
    }

    public void OnCloseCC(SceneObject go)
    {
        if (m_eCCTagType != ECCOfficerTagType.ECCTT_NONE)
        {
            SetTagType(ECCOfficerTagType.ECCTT_NONE);
            m_kMainRoot.SetActive(true);
            return;
        }

        WarUI.Ask(ConstString.Lan("UI_CupCountry_LogoutDialog"), OnTitleReturn);
    }

    public void OnTitleReturn()
    {
        War.ReqCloseUI();
        Game.Instance()?.LoadLastCityScene();
    }

    /// <summary>Loads something that stands on the land, and goes with this screen.</summary>
    internal SceneObject? LoadThing(string path)
    {
        var thing = ResourceMgr.SyncLoadResource(path, true, false);
        thing?.Transform.SetParent((_things = _things.OrNull() ?? new SceneObject("war")).Transform);
        return thing;
    }

    protected override void OnCreated()
    {
        kCSVCupCountryConfItem = War.GetCupCountryConf();
        m_MoveTeamSoldiersCount = m_moveTeamSoldiersOffset.Length;
        m_kRoot = Owner.GetAbove<UIScreenRoot>();
        BindButtons();
        ListenToWar();
        var isNormal = War.GetMyFactionState() == ECCMyFactionState.E_CC_MFS_NORMAL;
        m_kOfficerBtnRoot.SetActive(false);
        m_kBtnKingWill.SetActive(isNormal);
        m_kBtnJoinShanZei.SetActive(!isNormal && War.GetMyFactionState() != ECCMyFactionState.E_CC_MFS_BESZ);
        m_kTipPanel.SetActive(false);
        SetIcons();
    }

    protected override void OnFirstFrame()
    {
        War.m_kCannotMoveOrFight = false;
        if (LoadThing(ResourcePaths.ModelPath.GUILD_GUIDELINE) is { } dots)
        {
            dots.Transform.Position = Vector3.Zero;
        }

        m_kBeAttacked.SetActive(false);
        War.ReqOpenFocusEvent();
        War.InitPathFinder();
        War.SendCountryInfoQuery();
        m_myInfo = War.getMyselfInfo();
        m_kRecordPanel = LoadPanel<UICupCountryRecord>("Prefab/UI_CupCountry_Report_Prefab", 2);
    }

    protected override void OnEveryFrame()
    {
        _updateTeamModels();
        _updateWaitingTime();
        _updateFire();
        _updateMiniMapFire();
        _updateAutoZhuJun();
        UpdateSystemTime();
        UpdateProtectTime();
        if (!m_hideAllFlag && initFlag)
        {
            UpdateLive();
        }

        if (!m_hideAllFlag && m_hideFlag)
        {
            UpdateHidden();
        }

        m_kCloseBtn.SetActive(m_kRecordPanel.OrNull() is not { Owner.Active: true });
    }

    protected override void OnDestroyed()
    {
        initFlag = false;

        // They stand by themselves, and must not stay when the war has ended.
        Scenes.Destroy(m_kUICupCountryDieOut.OrNull()?.Owner);
        Scenes.Destroy(_things.OrNull());
    }

    /// <summary>The back key.</summary>
    protected void OnReturn() => OnCloseCC(Owner);

    private void ShowFlags()
    {
        foreach (var city in m_CityCloneDic.Values)
        {
            city.ShowFlags();
        }

        if (m_kPanelCityFlags.Owner.Active)
        {
            m_kPanelCityFlags.RefreshUI(War.FlagsOn(m_kPanelCityFlags.m_nCityID));
        }
    }

    private static void Play(SceneObject part, string clip) => part.Get<ClipPlayer>()?.Play(clip);

    private void SetPanels(bool isShown)
    {
        m_kMyInfoPanel.SetActive(isShown);
        m_kMiniMapPanel.SetActive(isShown);
        m_kResourcesPanel.SetActive(isShown);
        m_kPanelBuffMrg.Owner.SetActive(isShown);
    }

    private void UpdateLive()
    {
        InitHarassingEvent();
        SetCityPos(true);
        _updateMiniMapArea();
        myMarkIconControl(true);
        _updateAddInTeamModels();
        UpdateAddHarassingTeam();
        controlGoSelfCityModel();
        _updateOtherGoSelfCityModel(true);
        UpdateFocusTime();
        if (m_kRecordPanel.OrNull() is not { Owner.Active: true })
        {
            ReadTap();
        }
    }

    private void UpdateHidden()
    {
        _updateMiniMapArea();
        if (FrameTime.Now >= m_showTime)
        {
            (m_hideFlag, initFlag) = (false, true);
            SetCityPos(true);
            _updateOtherGoSelfCityModel(true);
            m_kMyMarkIcon.SetActive(true);
            myMarkIconControl(true);
        }
    }

    /// <summary>A tap that no window takes picks the city or the camp under it.</summary>
    private void ReadTap()
    {
        if (Pointer.Pressed)
        {
            (_tapBegan, m_clickPoint) = (FrameTime.RealNow, Pointer.Position);
        }

        if (!Pointer.Released || _tapBegan is not { } began)
        {
            return;
        }

        _tapBegan = null;
        if (Vector2.Distance(Pointer.Position, m_clickPoint) < FarthestTap && FrameTime.RealNow - began < LongestTap
            && !Windows.AnyNotFullUIIsOpen() && UITouchCamera.current?.pressed == UITouchCamera.Catcher
            && Camera.Main.OrNull() is { } camera && Casts.First(camera.ScreenRay(new Vector3(m_clickPoint, 0)), out var hit))
        {
            Pick(hit.Collider.Owner.Name);
        }
    }

    private void Pick(string name)
    {
        foreach (var city in m_CityCloneDic.Keys)
        {
            if (name == $"city{city}")
            {
                OnCitySelect(m_CityCloneDic[city].Owner);
                return;
            }

            if (name == $"robber{city}")
            {
                OnRobberSelect(city);
            }
        }
    }

    private T? LoadPanel<T>(string layout, int above) where T : Component
    {
        if (Windows.AddChild(m_kObjMain, ResourceMgr.SyncLoadResource(layout, true, false)) is not { } made)
        {
            return null;
        }

        made.SetLayerBelow(m_kObjMain.Layer);
        Windows.SetDepth(made, Windows.GetDepth(Owner) + above);
        made.SetActive(false);
        return made.Get<T>();
    }
}
