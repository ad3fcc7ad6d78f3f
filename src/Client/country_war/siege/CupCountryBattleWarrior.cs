using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using TVG;
using static Client.CCMiliType;
using static Client.CCTroopStateType;
using static Client.CupCountryConfig;

namespace Client;

/// <summary>A troop of a siege: a crowd, an engine, or the wall. It shows what the battle library makes it do.</summary>
public partial class CupCountryBattleWarrior : FSMControl
{
    private const float Hundredths = 100;
    private const string Wall = "chengmen";

    /// <summary>Up to thirty troops sound at once, over the siege's music.</summary>
    private const float Loudness = .2f;

    private static readonly Dictionary<CCMiliType, string> _names = new()
    {
        [CC_DllMT_QiangBing] = "qiangbing",
        [CC_DllMT_GongBing] = "gongbing",
        [CC_DllMT_QiBing] = "qibing",
        [CC_DLLMT_Yunti] = "yunti_prefab",
        [CC_DLLMT_Toushi] = "toushiche_prefab",
        [CC_DLLMT_Chongche] = "chongche_prefab",
        [CC_DllMT_Wall] = "chengqiang",
    };

    public CCWarriorData m_warriorData = new();
    public CupCountryWarriorList m_military;
    public CCTroopStateType m_currentAction;
    public EffectStateMachine? m_effectMachine;
    public int m_index;
    public int m_actionParam1;
    public int m_actionParam2;
    public int m_actionParam3;
    public int m_actionParam4;
    public CupCountryBattleWarrior? m_enemy;
    public SceneObject? m_root;
    public string m_name = "";
    public bool m_useImposters;
    public ImposterUnitGroup? m_imposterUnits;
    public Dictionary<string, float>? m_simpleAnimInfos;

    /// <summary>Told when the catapult's stone lands.</summary>
    public int m_lastDamage;

    /// <summary>What it has lost since it entered, as a share.</summary>
    public float m_deathRatio;
    public float m_lastRatio;
    public string m_lastDamageAnim = "";
    public Vector3 m_targetPos;
    public Vector3 m_vel;
    public Quaternion m_rot = Quaternion.Identity;
    public ClipState? m_toushiAttackState;
    public ClipState? m_chongcheAttackState;
    public bool m_toushiAudioPlayed;
    public SoundSource? m_audio;

    public CupCountryBattleWarrior(CCWarriorDesc warriorDesc, CupCountryWarriorList military, int index)
    {
        (m_military, m_index) = (military, index);
        Game.Instance()!.RunRoutine(SetUp(warriorDesc));
    }

    public bool IsInitialized { get; private set; }

    internal bool IsMine =>
        m_warriorData.m_playerId > 0 && m_warriorData.m_playerId == SYSCupCountrySystem.Instance().getMyselfPlayerID();

    private bool IsOnWall => GetWarriorPosition().Y > OnWall;

    public int GetIndex() => m_index;

    public CCWarriorData GetWarriorData() => m_warriorData;

    public CCMiliType GetWarriorMiliType() => m_warriorData.m_eMiliType;

    public ImposterUnitGroup? GetUnitGroup() => m_imposterUnits;

    public CCTroopStateType GetCurrentAction() => m_currentAction;

    public Vector3 GetWarriorPosition() =>
        m_imposterUnits?.m_location ?? m_root.OrNull()?.Transform.Position ?? m_warriorData.m_kSpawnPoint;

    /// <summary>Where its name hangs; far away for the fallen.</summary>
    public Vector3 GetUIPosition() => m_imposterUnits is not { } crowd ? GetWarriorPosition()
        : m_currentAction == CC_ACT_MOVE ? crowd.m_location
        : IsDead() ? new Vector3(-1000)
        : crowd.m_bounds.Centre;

    public Bounds GetWorldBound() =>
        m_imposterUnits is { } crowd && !IsDead() ? crowd.m_bounds : new Bounds(Vector3.Zero, Vector3.One);

    public void SetForceLOD0(bool isLOD0)
    {
        if (m_imposterUnits is { } crowd)
        {
            crowd.m_forceLOD0 = isLOD0;
        }
    }

    public bool IsFighting() => m_currentAction == CC_ACT_ATTACK && m_actionParam4 > 0;

    public void DecreaseFightingRound() => m_actionParam4--;

    public bool IsClimbingUp() => m_currentAction == CC_ACT_CLIMB_UP && m_actionParam3 > 0;

    public void DecreaseClimbingRound() => m_actionParam3--;

    public bool IsDead() => m_currentAction == CC_ACT_DEAD;

    public void SetCurrentAction(CCTroopStateType action, int index, int param1, int param2, int param3, int param4)
    {
        var isNew = action != m_currentAction || (action == CC_ACT_ATTACK && param1 != m_actionParam1);
        (m_currentAction, m_index) = (action, index);
        (m_actionParam1, m_actionParam2, m_actionParam3, m_actionParam4) = (param1, param2, param3, param4);
        if (isNew)
        {
            BeginFight();
        }

        _OnActionUpdated();
    }

    public void Update(float dTime)
    {
        if (m_root == null)
        {
            return;
        }

        m_kMachine.UpdateMachine(dTime);
        if (m_imposterUnits is { } crowd)
        {
            crowd.Update(dTime);
            crowd.m_enemy = m_enemy?.m_imposterUnits;
        }
        else
        {
            m_root.Transform.Position += m_vel with { Y = 0 } * dTime;
        }

        if (m_effectMachine is { } effects)
        {
            if (m_toushiAttackState is { } thrown)
            {
                Throw(effects, thrown.NormalizedTime);
            }

            effects.Update(dTime);
        }

        if (m_chongcheAttackState is { NormalizedTime: var swing } && swing - MathF.Floor(swing) is > 0.5f and < 0.6f
            && m_audio.OrNull() is { IsPlaying: false })
        {
            SiegeSound.Play(m_audio, "SiegeVehiclesInField");
        }
    }

    /// <param name="hideAll">Also what belongs to the troop, which pauses meanwhile; otherwise only its soldiers.</param>
    public void Hide(bool hideState, bool hideAll)
    {
        if (GetWarriorMiliType() == CC_DllMT_Wall || m_root == null)
        {
            return;
        }

        if (hideAll && hideState)
        {
            m_effectMachine?.Finish();
        }
        else if (hideAll)
        {
            m_effectMachine?.Start();
        }

        m_root.SetActive(!hideState);
        if (hideAll && m_currentAction == CC_ACT_ATTACK)
        {
            MotorTools.PauseAnimation(m_root, "attack1", hideState);
        }

        if (m_imposterUnits is { } crowd && hideAll)
        {
            crowd.m_hidingAll = hideState;
        }
        else if (m_imposterUnits is { } soldiers)
        {
            Array.ForEach(soldiers.m_units, unit => unit.m_isDead = hideState);
        }
    }

    public void StopAudio() => m_audio.OrNull()?.Stop();

    public void OnFinish()
    {
        if (m_audio != null)
        {
            m_audio.Clip = null;
        }

        m_audio = null;
    }

    /// <summary>What a troop that takes this one's place leaves behind: nothing.</summary>
    internal void Dismiss()
    {
        StopAudio();
        m_effectMachine?.Fini();
        m_imposterUnits?.Fini();
        if (m_imposterUnits is null && GetWarriorMiliType() != CC_DllMT_Wall)
        {
            Scenes.Destroy(m_root);
        }
    }

    private IEnumerator SetUp(CCWarriorDesc desc)
    {
        m_warriorData = new CCWarriorData
        {
            m_playerId = desc.m_playerID,
            m_eMiliType = desc.m_eMiliType,
            m_kSpawnPoint = desc.m_kSpawnPoint,
            m_nMaxBingli = desc.m_nMaxBingli,
            m_nBingli = desc.m_nBingli,
            m_nBornBingli = desc.m_nBingli,
            m_eSide = desc.m_eSide,
            m_nZhanli = desc.m_nZhanli,
        };
        if (IsMine)
        {
            var (arm, isBlue) = (desc.m_eMiliType, desc.m_eSide == ESide.SIDE_Blue);
            (S_MILITYPE, S_INDEX) = (arm, m_index);
            (S_QIANGINFO, S_GONGINFO, S_QIINFO) =
                (isBlue || arm == CC_DllMT_QiangBing, isBlue || arm == CC_DllMT_GongBing, isBlue || arm == CC_DllMT_QiBing);
        }

        Locate();
        if (!CreateModel(desc))
        {
            yield break;
        }

        m_targetPos = desc.m_kSpawnPoint;
        m_audio = m_root!.Add<SoundSource>();
        m_audio.Volume = Loudness;
        m_effectMachine = new EffectStateMachine();
        m_effectMachine.Init(m_warriorData, this, null);
        if (m_imposterUnits is { } crowd)
        {
            crowd.m_stateMachine = m_effectMachine;
        }

        AddStates();
        IsInitialized = true;
    }

    private void Locate()
    {
        m_name = _names.GetValueOrDefault(GetWarriorMiliType(), "");
        m_useImposters = GetWarriorMiliType() <= CC_DllMT_QiBing;
        if (m_useImposters)
        {
            m_simpleAnimInfos = ImposterSystem.getInstance().FindAnimInfo(m_name);
            if (m_simpleAnimInfos is null)
            {
                DebugEx.LogError("can't find animations for " + m_name);
            }
        }
    }

    private bool CreateModel(CCWarriorDesc desc)
    {
        if (m_useImposters)
        {
            m_imposterUnits = new ImposterUnitGroup(m_name, desc.m_eSide, desc.m_eMiliType, desc.m_kSpawnPoint, desc.m_nZhanli)
            {
                m_animInfo = m_simpleAnimInfos,
            };
            m_root = m_imposterUnits.m_root;
            return m_root != null;
        }

        if (desc.m_eMiliType == CC_DllMT_Wall)
        {
            m_root = Scenes.Find(Wall);
            if (m_root == null)
            {
                DebugEx.LogError("Can't find chengmen");
            }

            return m_root != null;
        }

        m_root = MakeEngine(m_name, desc.m_eMiliType, desc.m_eSide, desc.m_kSpawnPoint);
        PlayAnimation("idle2");
        return m_root != null;
    }

    /// <summary>An engine below the field's soldiers.</summary>
    internal static SceneObject? MakeEngine(string name, CCMiliType type, ESide side, Vector3 place)
    {
        var model = ResourceMgr.SyncLoadResource("Guozhan/" + name, true, false);
        if (model == null)
        {
            DebugEx.LogError("Load Model Failed! " + name);
            return null;
        }

        var root = MotorTools.AddChild(Scenes.Find("soldiers") ?? new SceneObject("soldiers"));
        root.Name = $"{type}_{side}";
        model.Transform.SetParent(root.Transform, false);
        root.Transform.Position = place;
        root.Transform.Rotation = Facing(side);
        return root;
    }

    private static Quaternion Facing(ESide side) => Geo.Facing(side == ESide.SIDE_Red ? -Vector3.UnitX : Vector3.UnitX);

    private void AddStates()
    {
        var idle = new CCFSMStateIdle(StateID.CC_SID_IDLE, this);
        m_kMachine.AddState(idle);
        m_kMachine.AddState(new CCFSMStateAttack(StateID.CC_SID_ATTACK, this));
        m_kMachine.AddState(new CCFSMStateMove(StateID.CC_SID_MOVE, this));
        m_kMachine.AddState(new CCFSMStateDie(StateID.CC_SID_DIE, this));
        m_kMachine.AddState(new CCFSMStateClimbDown(StateID.CC_SID_CLIMBDOWN, this));
        m_kMachine.AddState(new CCFSMStateBorn(StateID.CC_SID_BORN, this));
        if (GetWarriorMiliType() is CC_DllMT_QiangBing or CC_DLLMT_Yunti)
        {
            m_kMachine.AddState(new CCFSMStateClimbUp(StateID.CC_SID_CLIMBUP, this));
        }

        m_kMachine.SetDefaultState(idle);
    }
}
