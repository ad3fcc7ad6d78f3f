using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>One model of a troop on the formation field. It has no states: it stands where it is put.</summary>
public abstract class UnitInBuzhen
{
    private const float SlowestToTurn = 0.01f;

    public Vector3 m_kVel;

    private readonly SceneObject m_kSceneObject;
    private readonly GongAnimEvent? m_kAE;
    private Vector3 m_kTargetPos;
    private bool m_bPlayingDieAnim;

    protected UnitInBuzhen(SceneObject kGo, EMiliType miliType)
    {
        (m_kSceneObject, m_kAE) = (kGo, kGo.GetBelow<GongAnimEvent>());
        kGo.Get<FakeShadow>()?.SetMiliType(miliType);
    }

    public SceneObject GetSceneObject() => m_kSceneObject;

    public Transform GetTransform() => m_kSceneObject.Transform;

    public Vector3 GetPos() => GetTransform().Position;

    public Vector3 GetDir() => GetTransform().Forward;

    public Vector3 GetVel() => m_kVel;

    public Vector3 GetTargetPos() => m_kTargetPos;

    public void SetTargetPos(Vector3 kPos) => m_kTargetPos = kPos;

    /// <summary>It is then also where it wants to be.</summary>
    public void SetPos(Vector3 kPos) => GetTransform().Position = m_kTargetPos = kPos;

    public void Update(float fDelta)
    {
        UpdateMove(fDelta);
        UpdateRotation(fDelta);
    }

    /// <summary>A step toward the target, never past it.</summary>
    public virtual void UpdateMove(float fDelta)
    {
        if (GetPos() != m_kTargetPos)
        {
            GetTransform().Position = Ways.Towards(GetPos(), m_kTargetPos, m_kVel.Length() * fDelta);
        }
    }

    public void UpdateRotation(float fDelta)
    {
        if (!m_bPlayingDieAnim && m_kSceneObject.Active && m_kVel with { Y = 0 } is var way && way.Length() > SlowestToTurn)
        {
            GetTransform().Rotation = Geo.Facing(way);
        }
    }

    public void PlayAnim(string strAnim, bool bDie)
    {
        if (strAnim.Contains("die", StringComparison.Ordinal))
        {
            GetTransform().Turn(new Vector3(0, Chance.Range(1f, 360f), 0));
            m_bPlayingDieAnim = bDie;
        }

        if (m_kSceneObject.GetBelow<ClipPlayer>() is { } player)
        {
            player.CrossFade(strAnim);
        }
        else
        {
            DebugEx.LogError($"{m_kSceneObject.Name}'s has no animation component when playing animation({strAnim})!");
        }
    }

    public void Idle()
    {
        m_kVel = default;
        MotorTools.CrossfadeAnimation(m_kSceneObject, "idle", true);
        m_kAE.OrNull()?.Pause();
    }

    public void SetArrow(BattlefieldArrowPool.eArrowColor color, float height)
    {
        if (m_kAE != null)
        {
            (m_kAE.m_eClr, m_kAE.ArrowHeigth) = (color, height);
        }
    }
}

/// <summary>The commander, who faces the way he goes.</summary>
public class BOSSInBuzhen(SceneObject kGo, EMiliType miliType) : UnitInBuzhen(kGo, miliType);

/// <summary>A soldier, who faces the middle of the field.</summary>
public class NPCInBuzhen(SceneObject kGo, EMiliType miliType) : UnitInBuzhen(kGo, miliType)
{
    public override void UpdateMove(float fDelta)
    {
        var ahead = GetPos().X < 0 ? Vector3.UnitX : -Vector3.UnitX;
        if (Vector3.Dot(GetDir(), ahead) < 0.999f)
        {
            GetTransform().Rotation = Geo.Facing(ahead);
        }

        base.UpdateMove(fDelta);
    }
}
