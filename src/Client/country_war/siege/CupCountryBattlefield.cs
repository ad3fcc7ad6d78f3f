/*
 * Starts a siege from the battle data, drives it once a frame and clears up the shared objects at
 * its end. The first frame registers the field in CupCountryInstance and starts a coroutine, which
 * fills the imposter pool, waits for the warriors, sets up the camera and only then raises
 * _isInitialized. Until that flag is up, the work of each frame is skipped. Afterwards the state
 * machine runs the battle and calls back here to add troops, reset their actions and read the quit
 * flag.
 */
using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using TVG;
using static Client.CupCountryConfig;

namespace Client;

/// <summary>The field of a siege: sets both sides up, drives them once a frame, and opens the gates.</summary>
public partial class CupCountryBattlefield : Component
{
    private const int CountedTroops = 10;
    private const int LargestCrowd = 3000;
    private const int MostShadows = 1000;
    private const int SpareRiders = 200;
    private const int SpareArchers = 400;
    private const float BlueShadows = 60;
    private const float DoorStaysOpen = 8;

    /// <summary>On the gate, in each state of the wall.</summary>
    public const string Gatehouse = "Gatehouse";

    [Layout] public ValueCurve m_groundCurve = null!;
    [Layout] public ValueCurve m_groundToWallCurve = null!;
    [Layout] public ValueCurve m_wallToGroundCurve = null!;
    [Layout] public ValueCurve m_archerCurve = null!;
    [Layout] public float m_archerDuration;
    [Layout] public float m_archerRandom;
    [Layout] public SceneObject m_redTrees;
    [Layout] public SceneObject m_blueTrees;

    public CupCountryStateManager? m_stateMgr;
    public CupCountryWarriors? m_kWarriors;
    public ImposterSystem? m_imposterSystem;
    public BattlefieldArrowPool? m_arrowPool;
    public CameraManager? m_cameraCtrl;
    public SoundSource? m_audio;
    /// <summary>
    /// Set by FinishBattle and cleared when _Initialize begins. The states read it through
    /// CupCountryStateManager.HasQuit and then stop showing rounds.
    /// </summary>
    public bool m_bruteForceFinishBattle;

    private bool _isInitialized;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    public bool IsInitialized => _isInitialized;

    public CupCountryWarriors? GetWarriors() => m_kWarriors;

    public CupCountryBattleWarrior? GetWarriorByIndex(ESide side, int index) => m_kWarriors?.GetWarriorByIndex(side, index);

    public List<Vector3> GetWarriorPositions(ESide side) => m_kWarriors?.GetWarriorPositions(side) ?? [];

    public bool IsWarriorDead(int playerID) => m_kWarriors?.FindWarrior(playerID)?.IsDead() ?? false;

    public int GetChengfang(out int maxChengfang)
    {
        // The call below is skipped while there are no warriors, and its out argument with it, so
        // -1 has to be in place beforehand. Callers then get -1 for both values.
        maxChengfang = -1;
        return m_kWarriors?.GetChengfang(out maxChengfang) ?? -1;
    }

    public BattlefieldArrowPool? GetArrowPool() => m_arrowPool.OrNull();

    public CupCountryBattleWarrior? AddWarrior(
        ESide side, int playerID, int bingli, int maxBingli, CCMiliType miliType, Vector3 spawnPos) =>
            Enter(list => list.AddWarrior(Describe(side, playerID, bingli, maxBingli, miliType, spawnPos)));

    public CupCountryBattleWarrior? ReplaceWarrior(
        ESide side, int playerID, int bingli, int maxBingli, CCMiliType miliType, Vector3 spawnPos, int prevIndex) =>
            Enter(list => list.ReplaceWarrior(Describe(side, playerID, bingli, maxBingli, miliType, spawnPos), prevIndex));

    public void ResetWarriorActions(bool setAll) => m_kWarriors?.ResetActions(setAll);

    /// <summary>The player doesn't want to see the rest.</summary>
    public void FinishBattle() => m_bruteForceFinishBattle = true;

    public bool IsBattleFinished() => m_bruteForceFinishBattle;

    public void OnBattleFinish()
    {
        if (m_audio != null)
        {
            SiegeSound.Play(m_audio, "Settlement");
            m_kWarriors?.StopAudio();
        }
    }

    /// <summary>
    /// The door is chosen by z alone. With the limit of 24, z = 30 opens the right door, z = -30
    /// the left one, and z = 24 still the centre one because the comparison is strict.
    /// </summary>
    public void OpenDoor(Vector3 pos, bool autoShut)
    {
        var leaves = Door(pos.Z, S_WALL_Z_CENTER_MAX);
        Array.ForEach(leaves, static leaf => leaf.Play("open"));
        if (autoShut && leaves.Length > 0)
        {
            Game.Instance()!.RunRoutine(Shut(leaves));
        }
    }

    public void CloseDoor(Vector3 pos)
    {
        const float Middle = 10;
        Array.ForEach(Door(pos.Z, Middle), static leaf => leaf.Play("close"));
        m_cameraCtrl?.ActivateNormal(false);
    }

    protected override void OnFirstFrame()
    {
        // A look at the empty field.
        if (War.GetBattleData() is null)
        {
            DebugEx.Log("Battle data is empty");
            return;
        }

        // Lowered before the coroutine starts, because OnEveryFrame uses m_stateMgr without a null
        // check and _Initialize creates it near its end.
        _isInitialized = false;
        CupCountryInstance.Instance().BattleField = this;
        RunRoutine(_Initialize());
    }

    protected override void OnEveryFrame()
    {
        if (!_isInitialized)
        {
            return;
        }

        // While _UpdateFuryState answers true the state machine stands still, so no new round is
        // polled and the clocks of the states don't run. Troops, imposters and camera below go on
        // moving.
        if (!_UpdateFuryState(FrameTime.Delta))
        {
            m_stateMgr!.Update(FrameTime.Delta);
        }

        m_kWarriors?.UpdateFSM(FrameTime.Delta);
        m_imposterSystem?.Update(FrameTime.Delta);
        m_cameraCtrl?.Update();
    }

    protected override void OnDestroyed()
    {
        ImposterSystem.ReleaseInstance();
        Game.Instance()?.SetCupCountryBattlefield(null);
        MaterialCache.ReleaseInstance();
        // OnFinish needs the warriors, so it comes before the fields are cleared.
        m_kWarriors?.OnFinish();
        (m_stateMgr, m_kWarriors, m_arrowPool, m_furyWarriors, m_audio) = (null, null, null, null, null);
        CupCountryInstance.Instance().BattleField = null;
        CupCountryInstance.Release();
    }

    private static ClipPlayer[] Door(float z, float middle) =>
        Scenes.Find(z > middle ? "doors/right_door" : z < -middle ? "doors/left_door" : "doors/center_door")
            ?.GetAllBelow<ClipPlayer>() ?? [];

    private static IEnumerator Shut(ClipPlayer[] leaves)
    {
        yield return new WaitSeconds(DoorStaysOpen);
        // Eight seconds on, a leaf may have been destroyed or be playing another clip. Both are
        // left alone, so a running clip isn't cut short.
        foreach (var leaf in leaves.Where(static leaf => leaf != null && !leaf.IsPlaying()))
        {
            leaf.Play("close");
        }
    }

    private static CCWarriorDesc Describe(ESide side, int player, int strength, int most, CCMiliType type, Vector3 place) =>
        new(player, type, side, strength, most, War.GetCreatureZhanli((int)side, player), place);

    /// <summary>
    /// Runs the given entry on the blue side's list and returns null, without a message, when there
    /// is no such list. The broadcast comes after the entry, so listeners already find the troop in
    /// place.
    /// </summary>
    private CupCountryBattleWarrior? Enter(Func<CupCountryWarriorList, CupCountryBattleWarrior> enter)
    {
        if (m_kWarriors?.GetMilitary(ESide.SIDE_Blue) is not { } defenders)
        {
            return null;
        }

        var troop = enter(defenders);
        MessageHelper.Broadcast(MessageName.MN_CC_WARRIOR_CHANGED);
        return troop;
    }

    private IEnumerator _Initialize()
    {
        m_bruteForceFinishBattle = false;
        // A 1 makes the player blue, any other value red. This must be settled before
        // _SetSideDependentConfig, which picks the camera and the trees by it.
        S_SIDE = War.GetMyselfSide() == 1 ? ESide.SIDE_Blue : ESide.SIDE_Red;
        (S_QIANGINFO, S_GONGINFO, S_QIINFO) = (false, false, false);
        S_ALLY_DIE_TIME = S_ENEMY_DIE_TIME = FrameTime.Now;
        LogicDllInterface.CC_Reset();
        _InitCSV();

        // Both statics are set before the prefab is loaded, so the pool can find its size and
        // resource from the moment it exists. There is one arrow for each place in the archers'
        // pool.
        BattlefieldArrowPool.ARROW_COUNT = _InitImposterPool();
        BattlefieldArrowPool.ARROW_RES = "Battlefield/t_arrow_01";
        m_arrowPool = Battlefield.Load("Battlefield/ArrowPoolPrefab").Get<BattlefieldArrowPool>();
        m_kWarriors = new CupCountryWarriors();
        // Loading may take several frames, and each turn gives one back. _isInitialized is still
        // down, so OnEveryFrame doesn't touch the warriors meanwhile.
        while (!m_kWarriors.IsInitialized)
        {
            yield return null;
        }

        _SetSideDependentConfig();
        m_audio = Owner.Add<SoundSource>();
        MessageHelper.Broadcast(MessageName.MN_LevelLoadedPercent, .8f);
        m_stateMgr = new CupCountryStateManager();
        // Warriors, imposters, camera and state machine all exist now. Raised earlier, the flag
        // would let OnEveryFrame meet a null m_stateMgr.
        _isInitialized = true;
        DebugEx.Log("80% loaded");
        MessageHelper.Broadcast(MessageName.MN_LevelLoadedPercent, 1f);
        DebugEx.Log("100% loaded");
        Game.Instance()!.SetCupCountryBattlefield(this);
        Battlefield.Load("Prefab/UI_CupCountry_HP_BAR_Prefab");
    }

    private static void _InitCSV()
    {
        if (War.GetBattleData() is { } siege && War.GetCupCountryConf() is { } rules)
        {
            SiegeSetup.SetRules(new SiegeLibrary(), siege, rules);
        }
    }

    // Answers how many archers there are at most.
    private int _InitImposterPool()
    {
        m_imposterSystem ??= ImposterSystem.getInstance();
        var sums = new int[3];
        var siege = War.GetBattleData();
        // Counts the first ten creatures of either side, a missing list being taken as empty. Type
        // 0 adds to the spears, 1 to the archers and 2 to the riders; other types are skipped,
        // which also keeps the index inside sums.
        foreach (var man in (siege?.fromCreatures ?? []).Take(CountedTroops)
            .Concat((siege?.tarCreatures ?? []).Take(CountedTroops)))
        {
            if (man.miliType is >= 0 and < 3)
            {
                sums[man.miliType] += ImposterFormation.FormationCount((CCMiliType)man.miliType,
                    new Vector3(30, 0, 30), man.zhanli);
            }
        }

        // Archers and riders get spare places on top of what the creatures need, and the cap comes
        // last: 900 archers make 1300 places, while 2800 would make 3200 and are held at 3000.
        // Without creatures there are still 400 archers and 200 riders.
        var (spears, archers, riders) = (Math.Min(LargestCrowd, sums[0]), Math.Min(LargestCrowd, sums[1] + SpareArchers),
            Math.Min(LargestCrowd, sums[2] + SpareRiders));
        DebugEx.Log($"gongbing Pool Size {archers}");
        DebugEx.Log($"qibing Pool Size {riders}");
        DebugEx.Log($"qiangbing Pool Size {spears}");
        m_imposterSystem.m_imposterPool =
        [
            Crowd("qiangbing", "spear", 30, 5, spears, new()
            {
                ["idle2"] = 8.067f,
                ["attack1"] = 1.033f,
                ["run"] = .667f,
                ["die"] = 2.967f,
                ["climbup"] = 1.067f,
                ["attack2"] = 2.167f,
            }),
            Crowd("qibing", "horse", 20, 20, riders, new()
            {
                ["idle2"] = 3.967f,
                ["attack1"] = 1.333f,
                ["run"] = 1,
                ["die"] = 3.333f,
                ["climbup"] = 1.067f,
                ["attack2"] = 2.167f,
            }),
            Crowd("gongbing", "bow", 30, 5, archers, new() { ["idle2"] = 5, ["attack1"] = .933f, ["run"] = .667f, ["die"] = 3.333f, ["attack2"] = 1.2f }),
        ];
        // Half the spears plus all the archers, at most 1000; riders don't count. With 600 spears
        // and 500 archers this gives (600 + 1000) / 2 = 800.
        m_imposterSystem.Init(Math.Min(MostShadows, (spears + (2 * archers)) / 2));
        return archers;

        static ImposterPoolItem Crowd(
            string name, string standard, float lod, int near, int size, Dictionary<string, float> clips) => new()
            {
                m_name = name,
                m_lodDistance = lod,
                m_lod0PoolSize = near,
                m_lod1PoolSize = 5,
                m_lod2PoolSize = size,
                m_lod0Prefab = ResourceMgr.SyncLoadResource($"Guozhan/{name}_lod0", false, false),
                m_animStates = clips,
                Standard = ResourceMgr.SyncLoadResource("Soldier/standard_" + standard, false, false),
            };
    }

    private void _SetSideDependentConfig()
    {
        // On the plain this is false for a blue player too, so he gets the same trees and camera
        // as a red one.
        var isBlue = S_IS_CITYWALL && S_SIDE == ESide.SIDE_Blue;
        m_cameraCtrl = new CameraManager();
        (m_cameraCtrl.MOVING_X_MIN_IN_WORLD, m_cameraCtrl.MOVING_X_MAX_IN_WORLD, m_cameraCtrl.MOVING_Z_MIN_IN_WORLD,
            m_cameraCtrl.MOVING_Z_MAX_IN_WORLD) = S_IS_CITYWALL
                ? (isBlue ? S_MOVING_X_MIN_CITY_BLUE : S_MOVING_X_MIN_CITY_RED, S_MOVING_X_MAX_CITY, S_MOVING_Z_MIN_CITY,
                    S_MOVING_Z_MAX_CITY)
                : (S_MOVING_X_MIN_PLAIN, S_MOVING_X_MAX_PLAIN, S_MOVING_Z_MIN_PLAIN, S_MOVING_Z_MAX_PLAIN);
        if (isBlue)
        {
            m_imposterSystem!.SetShadowAngle(BlueShadows);
        }

        // Its roof would hide the fight from those who look out.
        if (Scenes.Find("chengmen") is { } wall)
        {
            foreach (var harm in wall.Transform)
            {
                harm.FindChild(Gatehouse)?.Owner.SetActive(!isBlue);
            }
        }

        m_redTrees.OrNull()?.SetActive(!isBlue);
        m_blueTrees.OrNull()?.SetActive(isBlue);
        var place = Scenes.Find(!S_IS_CITYWALL ? "Cameras/camera_pyz"
            : isBlue ? "Cameras/camera_gcz_blue"
            : "Cameras/camera_gcz");
        if (place == null)
        {
            // Without the marker the main camera keeps its present place, and the siege goes on.
            DebugEx.LogError("Can't find Cameras/camera_gcz or Cameras/camera_pyz");
        }
        else if (Camera.Main.OrNull() is { } camera)
        {
            (camera.Transform.Position, camera.Transform.Rotation) = (place.Transform.Position, place.Transform.Rotation);
        }
    }
}
