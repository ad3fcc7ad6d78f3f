/*
 * Plays a fury: four crowds of archers or four catapults, each of which shoots once.
 * CupCountryFuryWarriors loads the places, creates a warrior at each and starts the camera's clip.
 * Each warrior waits in a coroutine of its own, then aims and triggers its EffectStateMachine,
 * which Update moves on frame by frame. Fini takes models and effects away and may come before a
 * shot, so the coroutine checks again after its wait.
 */
using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using TVG;

namespace Client;

/// <summary>The four crowds or catapults of a fury.</summary>
public class CupCountryFuryWarriors
{
    private const int Count = 4;
    private const float CameraWaits = 1.5f;

    public CupCountryFuryWarrior[]? m_redWarriors;
    public CupCountryFuryWarrior[]? m_blueWarriors;
    public SceneObject? m_furyObject;

    /// <param name="damage">Shown at each stone.</param>
    public void Initialize(int type, int damage)
    {
        var isRain = type == FuryAction.ArrowRain;
        // Any other type loads nothing and leaves the arrays null. Update then has nobody to call,
        // and GetPosition gives zero.
        if (!isRain && type != FuryAction.Volley)
        {
            return;
        }

        m_furyObject = ResourceMgr.SyncLoadResource(
            isRain ? "Guozhan/gong_fury_prefab" : "Guozhan/toushi_fury_prefab", true, false);
        if (m_furyObject == null)
        {
            return;
        }

        m_redWarriors = new CupCountryFuryWarrior[Count];
        for (var i = 0; i < Count; i++)
        {
            var place = m_furyObject.Transform.Child(i).Position;
            m_redWarriors[i] = new CupCountryFuryWarrior();
            if (isRain)
            {
                m_redWarriors[i].Initialize("gongbing", ESide.SIDE_Red, CCMiliType.CC_DllMT_GongBing, place, true, 2, false, 0);
            }
            else
            {
                // The catapults shoot in turn, after 3.5, 4, 4.5 and 5 seconds, and the camera
                // follows the stone of the last one (i = 3). The crowds of a rain all shoot after
                // 2 seconds.
                m_redWarriors[i].Initialize("toushiche_prefab", ESide.SIDE_Red, CCMiliType.CC_DLLMT_Toushi, place, false,
                    3.5f + (0.5f * i), i == Count - 1, damage);
            }
        }

        CupCountryInstance.Instance().BattleField.OrNull()?.m_cameraCtrl?.ActivateFixed();
        Game.Instance()!.RunRoutine(Film(isRain ? "cam_open_show_3" : "GZ_BF_001"));
    }

    public void Update(float deltaTime) => Each(warrior => warrior.Update(deltaTime));

    public void Fini()
    {
        // With the arrays cleared afterwards, a later Update finds no warriors to move.
        Each(static warrior => warrior.Fini());
        (m_redWarriors, m_blueWarriors) = (null, null);
        Scenes.Destroy(m_furyObject);
    }

    /// <summary>
    /// The mean of the spawn points: z = 0, 10, 20 and 30 give 15. No warriors give zero, which
    /// also avoids dividing by zero.
    /// </summary>
    public Vector3 GetPosition() => m_redWarriors is not { Length: > 0 } warriors ? Vector3.Zero
        : warriors.Aggregate(Vector3.Zero, static (sum, warrior) => sum + warrior.GetPosition()) / warriors.Length;

    private static IEnumerator Film(string clip)
    {
        yield return new WaitSeconds(CameraWaits);
        Camera.Main.OrNull()?.Owner.Get<ClipPlayer>()?.Play(clip);
    }

    private void Each(Action<CupCountryFuryWarrior> act)
    {
        foreach (var warrior in (m_redWarriors ?? []).Concat(m_blueWarriors ?? []))
        {
            act(warrior);
        }
    }
}

/// <summary>A crowd of archers or a catapult that shoots once.</summary>
public class CupCountryFuryWarrior
{
    private const int Power = 100_000;
    private const float HeightOfStones = 4;
    private const float WallFace = 0.5f;

    private static readonly Vector3 _area = new(20, 1, 20);
    private static readonly Vector3 _shot = new(-80, 10, 0);

    public CCWarriorData? m_warriorData;
    public EffectStateMachine? m_effectMachine;
    public ImposterUnitGroup? m_imposterUnits;
    public ClipState? m_toushiAttackState;
    public SceneObject? m_root;
    public SoundSource? m_audio;
    public int m_damage;

    public void Initialize(string name, ESide side, CCMiliType miliType, Vector3 spawnPoint, bool isImposter, float waitTime,
        bool cameraFollow, int damage)
    {
        m_warriorData = new CCWarriorData { m_eMiliType = miliType, m_kSpawnPoint = spawnPoint, m_eSide = side };
        if (isImposter)
        {
            // Without clips the warrior gets no effect machine and no Shoot is started, so it
            // never attacks. The null checks in Update and Fini allow for that.
            if (ImposterSystem.getInstance().FindAnimInfo(name) is not { } clips)
            {
                DebugEx.LogError("can't find animations for FuryWarrior" + name);
                return;
            }

            m_imposterUnits = new ImposterUnitGroup(name, side, miliType, spawnPoint, Power)
            {
                m_animInfo = clips,
                m_rot = Geo.Facing(-Vector3.UnitX),
            };
            m_root = m_imposterUnits.m_root;
        }
        else
        {
            m_damage = damage;
            m_root = CupCountryBattleWarrior.MakeEngine(name, miliType, side, spawnPoint);
            m_audio = m_root.OrNull()?.Add<SoundSource>();
            Play("idle2");
        }

        m_effectMachine = new EffectStateMachine();
        m_effectMachine.Init(m_warriorData, this,
            new EffectParam { _curveScale = HeightOfStones, _bulletFollowCamera = cameraFollow });
        if (m_imposterUnits is { } crowd)
        {
            crowd.m_stateMachine = m_effectMachine;
        }

        Game.Instance()!.RunRoutine(Shoot(waitTime));
    }

    public void Update(float deltaTime)
    {
        m_imposterUnits?.Update(deltaTime);
        // Only a catapult has this clip state, so a crowd gets no trigger from here. The window
        // runs from 5 to 20 percent of the attack clip, which in a clip of 2 seconds is 0.1 to 0.4
        // seconds, and TriggerStart is called in each frame within it.
        if (m_toushiAttackState?.NormalizedTime is > 0.05f and < 0.2f)
        {
            m_effectMachine?.TriggerStart();
        }

        m_effectMachine?.Update(deltaTime);
    }

    public void Fini()
    {
        m_effectMachine?.Fini();
        m_imposterUnits?.Fini();
        Scenes.Destroy(m_root);
    }

    public ImposterUnitGroup? GetUnitGroup() => m_imposterUnits;

    public Vector3 GetPosition() => m_warriorData?.m_kSpawnPoint ?? Vector3.Zero;

    public void OnBulletHit(Vector3 pos)
    {
        // A crowd leaves m_damage at 0. Each stone carries the whole damage given to Initialize,
        // not a quarter of it.
        MessageHelper.Broadcast(MessageName.MN_CC_BulletHit, CupCountryBattleWarrior.WallSide(pos), m_damage, pos);
        SiegeSound.Play(m_audio, "CatapultInField");
    }

    // The fury may be over before the shot.
    private IEnumerator Shoot(float wait)
    {
        yield return new WaitSeconds(wait);
        if (m_root == null || m_effectMachine is null)
        {
            yield break;
        }

        var place = GetPosition();
        if (m_imposterUnits is { } crowd)
        {
            // Eighty units towards -x and ten up: a crowd at (100, 0, 20) aims at (20, 10, 20).
            // The target is set before the state is triggered, so the attack starts with its aim
            // known.
            crowd.m_target = place + _shot;
            m_effectMachine.SetSrcDst(m_root.Transform, crowd.m_target, new Bounds(crowd.m_target, _area));
            crowd.m_state = ImposterGroupStateID.ISG_State_Attack;
            m_effectMachine.OnTriggerState(EffectStateID.ES_Long_Dist_Attack);
            yield break;
        }

        Play("attack1");
        // Keeps the catapult's own z, so each one shoots straight ahead at the wall and not at a
        // common point.
        var target = new Vector3(WallFace, 10, place.Z);
        m_effectMachine.SetSrcDst(m_root.Transform, target, new Bounds(target, _area));
        m_effectMachine.OnTriggerState(EffectStateID.ES_Long_Dist_Attack);
        m_effectMachine.AttachTo(CupCountryBattleWarrior.Joint(m_root, "root/bone00/ds_weapon_l"));
    }

    private void Play(string clip)
    {
        foreach (var player in m_root.OrNull()?.GetAllBelow<ClipPlayer>() ?? [])
        {
            // A clip that is already running isn't started again, and the remembered state stays
            // as it is. Starting any clip but attack1 clears that state, which shuts the window in
            // Update.
            if (player[clip] is { } state && !player.IsPlaying(clip))
            {
                player.Play(clip);
                m_toushiAttackState = clip == "attack1" ? state : null;
            }
        }
    }
}
