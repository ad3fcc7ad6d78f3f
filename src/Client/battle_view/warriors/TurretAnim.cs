using System.Numerics;
using Engine;

namespace Client;

/// <summary>The shot of a catapult: it rests in the arm while that swings, flies along a curve, and bursts.</summary>
public class TurretAnim : Component
{
    /// <summary>It doesn't turn for nearer targets.</summary>
    private const float TurnsFrom = 25;

    /// <summary>Seconds of the attack clip that the shot stays in the arm.</summary>
    public float m_kEscapeTime = .5f;

    private SceneObject? m_kHit;
    private ClipPlayer? m_kAnimation;
    private CurveAnimAffector? m_kCurveAnim;
    private Transform m_kSpoon = null!;
    private bool _loosed;

    /// <summary>Called before each shot.</summary>
    public void SetTarget(Vector3 pos)
    {
        if (m_kCurveAnim == null)
        {
            return;
        }

        // The arm may still swing back from the last shot.
        if (_loosed)
        {
            m_kAnimation.OrNull()?["attack"]?.Time = 0;
        }

        if (Vector3.Distance(pos, Transform.Position) > TurnsFrom)
        {
            Transform.LookAt(pos);
        }

        m_kCurveAnim.SetDest(pos);
    }

    public void Pause()
    {
        if (m_kAnimation != null && !m_kAnimation.IsPlaying("die"))
        {
            m_kAnimation.Stop();
        }
    }

    public void OnHit()
    {
        m_kHit!.Transform.Position = m_kCurveAnim!.m_dst;
        m_kHit.SetActive(false);
        m_kHit.SetActive(true);
        Sounds.Start(m_kHit);
        MotorTools.StopParticleEmitters(m_kCurveAnim.Owner);
    }

    protected override void OnFirstFrame()
    {
        m_kHit = Battlefield.Load("Fx/Zzgf/Fx_toushiche_Hit");
        m_kHit.SetActive(false);
        m_kCurveAnim = Battlefield.Load("Fx/Zzgf/Fx_toushi_Trail").Get<CurveAnimAffector>()!;
        m_kCurveAnim.m_kOnArrived = OnHit;
        m_kCurveAnim.Owner.SetActive(false);
        m_kSpoon = CSVUtility.FindInChildren(Transform, "ds_weapon_l") ?? Transform;
        m_kAnimation = CSVUtility.FindInChildren(Transform, "Zzgf_dj003a")?.Owner.Get<ClipPlayer>();
    }

    protected override void OnEveryFrame()
    {
        var swung = m_kAnimation.OrNull()?["attack"] is { Enabled: true } swing && swing.Time >= m_kEscapeTime;
        if (swung && !_loosed)
        {
            var shot = m_kCurveAnim!.Owner;
            shot.SetActive(false);
            shot.Transform.Position = m_kCurveAnim.m_start = m_kSpoon.Position;
            shot.SetActive(true);
            Sounds.Start(shot);
        }

        _loosed = swung;
    }

    protected override void OnSwitchedOff() => m_kCurveAnim.OrNull()?.Owner.SetActive(false);

    protected override void OnDestroyed()
    {
        Scenes.Destroy(m_kHit);
        Scenes.Destroy(m_kCurveAnim.OrNull()?.Owner);
    }
}
