using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using TVG;
using Widgets;

namespace Client;

/// <summary>The root of a battle: builds all that shows it over a few frames, hands it out, and drives it once a frame.</summary>
public partial class Battlefield : Component
{
    public const string SoldierRootName = "0-soldriesRoot";
    public const string PathArrowTemplate = "Prefab/PathArrow_Prefab";

    /// <summary>Lets the folding screen start to close before the field changes.</summary>
    private const float SecondsToCover = .1f;

    private readonly ArrowPools _arrows = new();
    private BattleWarriors? m_kWarriors;
    private BattleStateManager? m_kStateMgr;
    private SkillFXPool? m_kSkillFxPool;
    private FXPool? m_kFxPool;
    private EquipmentManager? m_kEquipment;
    private SkillBuffFxManager? m_kBuffFxManager;
    private BattleWeatherManager? m_kBattleWeatherManager;
    private PassiveSkillFxPool? m_kPassiveSkillFxManager;
    private UIHPBarMgr? m_kUIPHBarMgr;
    private UIEquipmentTriggerInfo? m_kEquipTriggerInfo;
    private UIEquipmentTriggerInfo? m_kSkillTriggerInfo;
    private PathArrow? m_kPathArrowScript;
    private BattlefieldAudioLogic? m_kAudioLogic;
    private EBattleResult m_eBattleResult = EBattleResult.BR_None;
    private bool _isInitialized;

    /// <summary>The field in use; none outside a battle.</summary>
    public static Battlefield? Current => Game.Instance()?.GetBattlefield();

    public bool IsInitialized => _isInitialized;
    public BattleStateManager? Flow => m_kStateMgr;
    public BattleEffectController? BattleEffectCtlr { get; private set; }
    public WeatherManager? WeatherMgr { get; set; }
    public UIBattlefield? m_kUIBattlefield { get; set; }
    public SkillTargetsUpdater? m_kSkillTargetsUpdater { get; set; }
    public SceneObject? m_kSoldrieRoot { get; set; }
    public SceneObject? m_kAudioRoot { get; private set; }
    public bool m_bFightingIsPausing { get; set; }

    /// <summary>The warrior of that global id on the field in use.</summary>
    public static Warrior? Find(int gid) => Current.OrNull()?.m_kWarriors?.GetWarriorByGlobalID(gid);

    /// <summary>A new object of a template that the game can't do without.</summary>
    public static SceneObject Load(string template) =>
        ResourceMgr.SyncLoadResource(template, true, false)
        ?? throw new InvalidOperationException($"The template '{template}' is missing.");

    public BattleWarriors? GetWarriors() => m_kWarriors;
    public FXPool? GetFxPool() => m_kFxPool;
    public SkillFXPool? GetSkillFxPoll() => m_kSkillFxPool;
    public SkillBuffFxManager? GetSkillBuffFxManager() => m_kBuffFxManager;
    public PassiveSkillFxPool? GetPassiveSkillFxManager() => m_kPassiveSkillFxManager;
    public EquipmentManager? GetEquipmentManager() => m_kEquipment;
    public UIEquipmentTriggerInfo? GetEquipmentTriggerInfo() => m_kEquipTriggerInfo.OrNull();
    public UIEquipmentTriggerInfo? GetSkillTriggerInfo() => m_kSkillTriggerInfo.OrNull();
    public PathArrow? GetPathArrow() => m_kPathArrowScript;
    public UIHPBarMgr? GetUIHPMgr() => m_kUIPHBarMgr;
    public BattlefieldAudioLogic? GetAudioLogic() => m_kAudioLogic;
    public BattlefieldArrowPool? GetArrowPoolScript() => _arrows.Plain;
    public BattlefieldAniArrowPool? GetAniArrowPoolScript() => _arrows.Burning;
    public EBattleResult GetBattleResult() => m_eBattleResult;
    public void SetBattleResult(EBattleResult eR) => m_eBattleResult = eR;
    public bool IsEffectFinished() => BattleEffectCtlr?.IsIdleState() ?? true;
    public string GetWarrirorsBuffStateDebug(int nId) => m_kBuffFxManager.OrNull()?.GetWarrirorsBuffStateDebug(nId) ?? "";

    protected override void OnFirstFrame() => RunRoutine(Initialize());

    protected override void OnEveryFrame()
    {
        if (_isInitialized)
        {
            m_kStateMgr!.Update(FrameTime.Delta);
            m_kWarriors?.UpdateFSM(FrameTime.Delta);
            BattleEffectCtlr?.Update();
        }
    }

    protected override void OnDestroyed()
    {
        // A battle that is left early still has listeners at the event hub, and its weather still sounds.
        m_kStateMgr?.Release();
        m_kWarriors?.RelaseResource();
        WeatherMgr?.Release();
        if (Game.Instance() is { } game)
        {
            UIManager.Instance().GetStackTopUIObj().OrNull()?.SetActive(true);
            game.SetBattlefield(null);
        }
    }

    private static void Progress(float share) => MessageHelper.Broadcast(MessageName.MN_LevelLoadedPercent, share);

    private IEnumerator Initialize()
    {
        (_isInitialized, m_bFightingIsPausing) = (false, false);
        var game = Game.Instance()!;
        game.SetBattlefield(this);
        MessageHelper.Broadcast(MessageName.MN_PlayScreenEffect, true);
        yield return new WaitSeconds(SecondsToCover);

        // The formation field leaves its troops and arrows standing.
        m_kSoldrieRoot = Scenes.Find(SoldierRootName) ?? new SceneObject(SoldierRootName);
        m_kAudioRoot = m_kAudioRoot.OrNull() ?? new SceneObject("AudioRoot");
        m_kPathArrowScript = (Scenes.Find("PathArrow_Prefab(Clone)") ?? Load(PathArrowTemplate)).Get<PathArrow>();
        Progress(.75f);
        yield return null;

        _arrows.Load();
        Progress(.8f);
        yield return null;

        m_kWarriors = new BattleWarriors();
        while (!m_kWarriors.IsInitialized)
        {
            yield return null;
        }

        Progress(.85f);
        yield return null;

        BuildPresentation();
        Progress(.9f);
        yield return null;

        UIManager.Instance().UncoverField();
        BuildScreen();
        WeatherMgr = new WeatherManager();
        Progress(.95f);
        yield return null;

        m_kEffectBattleStart = Load("Battlefield/UI_BEGIN_FIGHT_FX_Prefab");
        m_kEffectBattleStart.SetActive(false);
        m_kEffectBattleStart.Add<UIScreenRoot>();
        m_kEffectBattleStart.SetLayerBelow(Layers.NewUI);
        UIHPBarItem.DrawOverScreen(m_kEffectBattleStart);
        game.GetShadowPool()?.m_eMtlType = ShadowPool.ShadowMaterial.SM_ATLAS;
        m_kEquipment = Owner.Add<EquipmentManager>();
        yield return null;

        _isInitialized = true;
        MessageHelper.Broadcast(MessageName.MN_PlayScreenEffect, false);
        Progress(1);
    }

    private void BuildPresentation()
    {
        m_kSkillFxPool = Owner.Add<SkillFXPool>();
        m_kFxPool = Owner.Add<FXPool>();
        m_kBuffFxManager = Owner.Add<SkillBuffFxManager>();
        m_kBattleWeatherManager = Owner.Add<BattleWeatherManager>();
        m_kPassiveSkillFxManager = Owner.Add<PassiveSkillFxPool>();
        BattleEffectCtlr = new BattleEffectController();
        var (camera, army) =
            (BattleEffectCtlr.CameraCtlr, SYSBattleSystem.Instance().GetInitBattleWarrior(ESide.SIDE_Red, null) ?? []);
        camera.WaitBehind(Bounds.Around([.. army.Select(troop => new Vector3(troop.fStartPosX, 0, troop.fStartPosY))
            .Where(camera.IsInView)]).Centre);
        m_kStateMgr = new BattleStateManager();
        m_kSkillTargetsUpdater = new SkillTargetsUpdater();
        m_kAudioLogic = Owner.Add<BattlefieldAudioLogic>();
        m_kUIPHBarMgr = Load("Prefab/UI_HP_BAR_Prefab").Get<UIHPBarMgr>();
    }

    private void BuildScreen()
    {
        var screen = m_kUIBattlefield = Load("Prefab/UI_BATTLEFIELD_prefab").Get<UIBattlefield>()!;
        screen.ShowEncourageRoot(false, 1, false, UIBattlefield.EncourageType.Normal);
        (m_kEquipTriggerInfo, m_kSkillTriggerInfo) = (screen.m_kEquipTriggerInfo, screen.m_kSkillTriggerInfo);
        m_kSkillTriggerInfo.OrNull()?.SetTeamSkillMode(true);
    }
}
