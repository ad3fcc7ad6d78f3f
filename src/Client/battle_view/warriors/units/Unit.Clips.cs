using System.Numerics;
using Engine;

namespace Client;

/// <summary>The motions of a unit, and the moment in them at which an arrow leaves.</summary>
public partial class Unit
{
    public const float m_fRemoteAttackCastingTime = .95f;

    private const float SlowestAfterPause = .75f;

    private readonly ClipPlayer? m_kAnimation;
    private readonly float m_fNormalAnimSpeed;
    private ClipState? m_kNowAnimState;
    private bool m_bPlayingDieAnim;
    private bool m_bRemoteAttacking;
    private float m_fRemoteAttackElapse;

    /// <summary>Was told to stand still, whatever its state had it play.</summary>
    private bool _resting;

    /// <summary>What its states asked for last.</summary>
    public string Clip => m_kNowAnimState?.Name ?? "";

    public static void SetAnimSpeed(SceneObject? kGo, float fSpeed) =>
        MotorTools.SetAnimSpeedRange(kGo, fSpeed * SlowestAfterPause, fSpeed);

    public void PlayAnim(string strAnim, bool bDie = false, bool bRemoteAttack = false)
    {
        if (m_kWarrior.m_bCreature)
        {
            MotorTools.CrossfadeAnimation(m_kSceneObject, strAnim, true);
            return;
        }

        if (strAnim.Contains("die", StringComparison.Ordinal))
        {
            m_kTransform.Turn(new Vector3(0, Chance.Range(1f, 360f), 0));
            m_bPlayingDieAnim = bDie;
        }

        if (m_kAnimation == null)
        {
            DebugEx.LogError($"{m_kSceneObject.Name}'s has no animation component when playing animation({strAnim})!");
            return;
        }

        m_kNowAnimState = m_kAnimation[strAnim];
        m_kAnimation.CrossFade(strAnim);
        (m_bRemoteAttacking, m_fRemoteAttackElapse, _resting) = (bRemoteAttack, m_kNowAnimState?.Time ?? 0, false);
    }

    /// <summary>The fallen don't get up for it.</summary>
    public void Idle()
    {
        if (!m_bDeath)
        {
            (m_kVel, _resting) = (default, true);
            m_kAnimation.OrNull()?.CrossFade("idle");
            m_kAE.OrNull()?.Pause();
        }
    }

    public void Pause()
    {
        m_bPaused = true;
        m_kAE.OrNull()?.Pause();
        m_kTurretAnim.OrNull()?.Pause();
        if (TroopOutfit.HasSoldiers(m_eMilitype))
        {
            SetAnimSpeed(m_kAnimation.OrNull()?.Owner, 0);
        }

        m_kNowAnimState?.Speed = 0;
    }

    public void Resume()
    {
        m_bPaused = false;
        SetAnimSpeed(m_kAnimation.OrNull()?.Owner, 1);
        m_kNowAnimState?.Speed = m_fNormalAnimSpeed;
    }

    public void UpdateReomteAttack(float fDelta)
    {
        if (!m_bRemoteAttacking || _resting || m_kNowAnimState is not { } clip)
        {
            return;
        }

        var before = m_fRemoteAttackElapse;
        m_fRemoteAttackElapse += clip.Speed * fDelta;
        if (before < m_fRemoteAttackCastingTime && m_fRemoteAttackElapse >= m_fRemoteAttackCastingTime)
        {
            m_kAE.OrNull()?.Callback(0);
        }

        // The remainder is kept, or the arrow would leave later in the draw with every shot.
        m_fRemoteAttackElapse %= clip.Length;
    }

    /// <summary>A state that goes on after a halt isn't entered again, so its clip has to be taken up here.</summary>
    private void EndRest(bool hasMoved)
    {
        if (_resting && m_kNowAnimState is not null && (hasMoved || IsHand2HandAttacking() || IsShotting()))
        {
            _resting = false;
            m_kAnimation!.CrossFade(Clip);
            m_fRemoteAttackElapse = m_kNowAnimState.Time % m_kNowAnimState.Length;
        }
    }
}
