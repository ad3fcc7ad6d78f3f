using System.Collections;
using Engine;
using TVG;

namespace Client;

/// <summary>The map of a war. What is kept for each building is found by its number minus one.</summary>
public partial class GuildBattleLevel : Component
{
    public const int GUILD_COUNT = WarSystem.m_siCityCount;

    private const float CheckEvery = .5f;

    [Layout] public SceneObject[] m_tGuilds = [];
    [Layout] public GuildChangableMat[] m_tChangableMat = [];
    [Layout] public SceneObject[] m_kArrorws = [];
    [Layout] public SceneObject[] m_kSelectPos = [];
    [Layout] public SceneObject[] m_kChangePos = [];
    [Layout] public SceneObject[] m_kFirePos = [];
    [Layout] public Transform[] m_kPos = [];
    [Layout] public Transform m_tNormalView = null!;
    [Layout] public Transform m_tSeparator = null!;
    [Layout] public Transform m_tBlueViewBegin = null!;
    [Layout] public Transform m_tBlueViewEnd = null!;
    [Layout] public Transform m_tRedViewBegin = null!;
    [Layout] public Transform m_tRedViewEnd = null!;

    /// <summary>Above it are the clouds.</summary>
    [Layout(Optional = true)] public Transform? m_tFxRoot;

    public EViewType m_eCurrentView;
    public bool m_bInit;

    /// <summary>The player's side.</summary>
    public bool m_bBlueSide = true;

    public UIGuildWar? cpUI;
    public UIGuildWarPlayerNameManage? cpPlayerName;

    /// <summary>The map that is open.</summary>
    public static GuildBattleLevel? m_kLevelGo { get; private set; }

    private static SYSGuildAndGlobleInterface War => SYSGuildAndGlobleInterface.Instance();

    /// <summary>The place and the name over a warrior.</summary>
    public void SetWarrorNameInfo(uint iID, bool bShow, System.Numerics.Vector3 vPos)
    {
        if (cpPlayerName.OrNull() is not { } names)
        {
            return;
        }

        names.Owner.SetActive(!UIManager.Instance().IsUIOpened(FULLSCREENUI.UI_Buzhen_New));
        if (War.GetWarriorData((int)iID) is { } warrior)
        {
            names.SetNameInfo(iID, bShow, vPos,
                warrior.m_iBuffId != 0 ? War.FormatNameByBuff(warrior.m_iBuffId, warrior.m_strName) : "null");
        }
    }

    protected override void OnCreated()
    {
        MakeMarkers();
        ColourBuildings();
        m_kLevelGo = this;
        War.SetInBattleFlag(true);
        AudioPlayer.Stop(AUDIO_TYPE.AT_SCENE_BGM);
        AudioPlayer.Play(AUDIO_TYPE.AT_GuildWar, "Audio/UIAudio/GuildWar04", false, 1, null);
    }

    protected override void OnFirstFrame()
    {
        Widgets.UITouchCamera.Catcher = Owner;
        RunRoutine(SetUp());
    }

    protected override void OnEveryFrame()
    {
        ColourBuildings();
        if (!m_bInit)
        {
            return;
        }

        RefreshWarriors();
        UpdateWarriors();
        FollowView();
        m_kGuideLines.OrNull()?.Draw(m_vLineStrip);
        LightFires();
        PointAtBuildings();
        UpdateFocus();
    }

    protected override void OnDestroyed()
    {
        Widgets.UITouchCamera.Catcher = Widgets.UITouchCamera.Catcher == Owner ? null : Widgets.UITouchCamera.Catcher;
        AudioPlayer.Stop(AUDIO_TYPE.AT_GuildWar_Fire);
        Scenes.Destroy(m_motionBlur);
        War.SetInBattleFlag(false);
        m_kLevelGo = null;
    }

    private static SceneObject? Load(string effect) => ResourceMgr.SyncLoadResource(effect, true, false);

    /// <summary>An effect of the map that is not seen yet.</summary>
    private static SceneObject? Hidden(string effect)
    {
        var made = Load(effect);
        made?.SetActive(false);
        return made;
    }

    private static void Show(SceneObject? thing, bool on) => thing.OrNull()?.SetActive(on);

    /// <summary>Counts the time of something that is looked at twice a second.</summary>
    private static bool IsDue(ref float since)
    {
        since += FrameTime.Delta;
        if (since <= CheckEvery)
        {
            return false;
        }

        since = 0;
        return true;
    }

    private IEnumerator SetUp()
    {
        War.ClearNotice();
        m_kStayFX = Hidden("Fx/Ghz/Fx_zhucheng_001");
        War.SetMoveFlag(true);
        m_bBlueSide = War.GetMySide() == EGuildType.EGT_BLUE;
        Array.ForEach(m_kArrorws, static arrow => Show(arrow, false));
        cpUI = UIManager.Instance().ShowUI(FULLSCREENUI.UI_Guild_War_Battle, 0, 0).OrNull()?.Get<UIGuildWar>();
        cpUI.OrNull()?.SetNamePos(false, true);
        cpPlayerName = Load("Prefab/UI_GuildWar_PlayerName_Bar_Prefab")?.Get<UIGuildWarPlayerNameManage>();
        cpPlayerName.OrNull()?.ShowAll(false);
        LoadCameraClips();
        LoadEffects();
        m_kGuideLines = Load(ResourcePaths.ModelPath.GUILD_GUIDELINE)?.Get<GuideLines>();

        yield return new WaitSeconds(PlayOpening());
        cpUI.OrNull()?.ShowNormalView(true);
        ShowNames(true, true);
        Game.Instance()?.GetShadowPool()?.m_eMtlType = ShadowPool.ShadowMaterial.SM_TEXTURE;
        (m_eCurrentView, War.m_eCurrentView) = (EViewType.EVT_Normal, EViewType.EVT_Normal);
        War.SetMoveFlag(false);
        m_bInit = true;
        War.ShowMeetingOfEntry();
    }

    private void LoadEffects()
    {
        m_tFxRoot = m_tFxRoot.OrNull()
            ?? Scenes.Find(nameof(SceneQuality))?.Get<SceneQuality>()?._midQualityRoot.OrNull()?.Transform;
        m_kStartFx = Hidden(m_bBlueSide ? "Fx/Ghz/fx_cloud_03" : "Fx/Ghz/fx_cloud_01");
        m_kGlobalViewFx = Hidden("Fx/Ghz/fx_cloud_02");
        m_kStartFx.OrNull()?.Transform.SetParent(m_tFxRoot, false);
        m_kGlobalViewFx.OrNull()?.Transform.SetParent(m_tFxRoot, false);
        m_kSoldierDustFx = ResourceMgr.SyncLoadResource("Fx/Ghz/Fx_RunSmoke_001", false, false);
        Duel = ResourceMgr.SyncLoadResource("Fx/Ghz/Fx_duel", false, false);
        m_kSoldierBuffFx = ResourceMgr.SyncLoadResource("Fx/Ghz/SkillFxStrengthenState_Prefab", false, false);
    }

    /// <summary>The names of buildings and warriors.</summary>
    private void ShowNames(bool on, bool near)
    {
        cpUI.OrNull()?.SetNamePos(on, near);
        if (on)
        {
            cpPlayerName.OrNull()?.UpdatePos();
        }

        cpPlayerName.OrNull()?.ShowAll(on);
    }
}

/// <summary>A material of the buildings in the colours of both sides.</summary>
[LayoutData]
public class GuildChangableMat
{
    [Layout] public Material m_redMat = null!;
    [Layout] public Material m_blueMat = null!;
}
