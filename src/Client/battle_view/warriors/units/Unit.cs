using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>One model of a troop, with states of its own. Tuji is a charge, Yingji the spears that meet one.</summary>
public partial class Unit : FSMControl
{
    private const float ArrivedWithin = .2f;

    /// <summary>How far an arrow may miss, along the field and across it.</summary>
    private const float ScatterX = 2, ScatterZ = 2.5f;

    public readonly FadeBlackCtrl? m_kFadeBlackCtrl;
    public readonly EMiliType m_eMilitype;
    public bool m_bDeath;

    /// <summary>Blows that wait for a state to take them.</summary>
    protected bool m_bSufferTuji, m_bSufferTrap, m_bSufferYingji;
    protected readonly Transform m_kTransform;
    protected Vector3 m_kVel;
    protected Vector3 m_kTargetPos;

    private readonly SceneObject m_kSceneObject;
    private readonly Warrior m_kWarrior;
    private readonly int m_nIndex;
    private readonly GongAnimEvent? m_kAE;
    private readonly TurretAnim? m_kTurretAnim;
    private readonly FakeShadow? m_kFakeShadow;
    private Vector3 m_kTargetDir;
    private Vector3 m_kBeTujiDir, m_kBeTrapDir;
    private Vector3 m_kKickBackPos;
    private bool m_bTargetTower;
    private bool m_bPaused;

    /// <summary>Is being thrown back, and so faces away from where it goes.</summary>
    private bool rebelState;

    public Unit(SceneObject kGo, Warrior kGroup, int nIndex, EMiliType miliType)
    {
        (m_kSceneObject, m_kTransform, m_kWarrior, m_nIndex, m_eMilitype) = (kGo, kGo.Transform, kGroup, nIndex, miliType);
        m_kAnimation = kGo.GetBelow<ClipPlayer>();
        m_fNormalAnimSpeed = m_kAnimation.OrNull()?.States.FirstOrDefault()?.Speed ?? 1;
        (m_kAE, m_kTurretAnim) = (kGo.GetBelow<GongAnimEvent>(), kGo.GetBelow<TurretAnim>());
        (m_kFadeBlackCtrl, m_kFakeShadow) = (kGo.Get<FadeBlackCtrl>(), kGo.Get<FakeShadow>());
        m_kFakeShadow.OrNull()?.SetMiliType(miliType);
    }

    public SceneObject GetSceneObject() => m_kSceneObject;
    public Transform GetTransform() => m_kTransform;
    public Warrior GetWarrior() => m_kWarrior;
    public StateID GetCurrentStateID() => m_kMachine.GetCurrentStateID();
    public Vector3 GetPos() => m_kTransform.Position;
    public Vector3 GetDir() => m_kTransform.Forward;
    public Vector3 GetVel() => m_kVel;
    public Vector3 GetTargetPos() => m_kTargetPos;
    public bool GetDeath() => m_bDeath;
    public Vector3 GetTargetDir() => m_kTargetDir;
    public bool GetTargetTower() => m_bTargetTower;
    public Vector3 GetKickBackTArget() => m_kKickBackPos;
    public bool GetSufferTuji() => m_bSufferTuji;
    public Vector3 GetSufferTujiDir() => m_kBeTujiDir;
    public bool GetSufferTrap() => m_bSufferTrap;
    public Vector3 GetSufferTrapDir() => m_kBeTrapDir;
    public bool GetSufferYingji() => m_bSufferYingji;
    public bool ArriveTarget() => Vector3.Distance(GetPos(), m_kTargetPos) < ArrivedWithin;
    public bool IsHand2HandAttacking() => m_kWarrior.GetAction() == Warrior.eGroupAction.GA_HAND2HAND_ATTACK;
    public bool IsShotting() => m_kWarrior.GetAction() == Warrior.eGroupAction.GA_GONGBING_SHEJI;
    public bool GetEnemyPos(out Vector3 kPos) => m_kWarrior.GetAttackTargetMgr().GetUnitAttackTarget(m_nIndex, out kPos);

    public void SetDeath() => m_bDeath = true;
    public void SetTargetPos(Vector3 kPos) => m_kTargetPos = kPos;
    public void SetTargetDir(Vector3 kDir) => m_kTargetDir = kDir;
    public void SetTargetTower(bool bTower) => m_bTargetTower = bTower;
    public void SetKickBackTarget(Vector3 kPos) => m_kKickBackPos = kPos;
    public void SetSufferTuji(bool bSuffer) => m_bSufferTuji = bSuffer;
    public void SetSufferTujiDir(Vector3 kDir) => m_kBeTujiDir = kDir;
    public void SetSufferTrap(bool bSuffer) => m_bSufferTrap = bSuffer;
    public void SetSufferTrapDir(Vector3 kDir) => m_kBeTrapDir = kDir;
    public void SetSufferYingji(bool bSuffer) => m_bSufferYingji = bSuffer;
    public void SetRepelState(bool state) => rebelState = state;
    public virtual void SetVel(float fVert, float fHori) => m_kVel = new Vector3(fHori, 0, fVert);
    public virtual void SetVel(Vector3 kVel) => m_kVel = kVel;

    public bool GetDistToAttackTarget(out float fDist)
    {
        var has = GetEnemyPos(out var enemy);
        fDist = has ? Vector3.Distance(GetPos(), enemy) : 0;
        return has;
    }

    public virtual void Update(float fDelta)
    {
        if (m_bPaused || !m_kSceneObject.Active)
        {
            return;
        }

        var before = GetPos();
        m_kMachine.UpdateMachine(fDelta);
        UpdateMove(fDelta);
        UpdateRotation(fDelta);
        if (m_nIndex == 0)
        {
            m_kWarrior.UpdateFormationPosition();
        }

        EndRest(hasMoved: GetPos() != before);
        UpdateReomteAttack(fDelta);
    }

    public virtual void UpdateMove(float fDelta)
    {
        if (!m_bPlayingDieAnim)
        {
            m_kTransform.Position += m_kVel with { Y = 0 } * fDelta;
        }
    }

    public virtual void UpdateRotation(float fDelta)
    {
        if (!m_bPlayingDieAnim && Ways.Unit(m_kVel with { Y = 0 }) is var way && way != default)
        {
            m_kTransform.Rotation = Geo.Facing(rebelState ? -way : way);
        }
    }

    public void LongDistanceAttack(Vector3 pos)
    {
        var aim = pos + new Vector3(Chance.Range(-ScatterX, ScatterX), 0, Chance.Range(-ScatterZ, ScatterZ));
        m_kAE.OrNull()?.SetTarget(aim);
        m_kTurretAnim.OrNull()?.SetTarget(aim);
    }

    public void SetArrow(BattlefieldArrowPool.eArrowColor color, float height)
    {
        if (m_kAE != null)
        {
            (m_kAE.m_eClr, m_kAE.ArrowHeigth) = (color, height);
        }
    }

    public void Hide()
    {
        m_kSceneObject.SetActive(false);
        m_kFakeShadow.OrNull()?.HideShadow();
    }

    protected void StepTowards(Vector3 goal, float fDelta)
    {
        if (GetPos() is var place && place != goal)
        {
            m_kTransform.Position = Ways.Towards(place, goal, m_kVel.Length() * fDelta);
        }
    }
}
