/*
 * Plays the attack clip once after a delay and sends a BulletEffect from the weapon's joint to
 * m_dst. OnFirstFrame makes the stone; OnEveryFrame counts up to m_delayedTime, calls Throw once
 * and from then on drives the stone. The clip's progress, not a timer, decides when the stone
 * leaves the arm.
 */
using Engine;

namespace Client;

/// <summary>Throws one stone at a fixed target, as the scene has it.</summary>
public class FireBallShooter : Component
{
    private const string Arm = "root/bone00/ds_weapon_l";

    [Layout(Optional = true)] public Transform? m_dst;
    [Layout(Optional = true)] public bool m_cameraFollow;
    [Layout(Optional = true)] public float m_delayedTime;

    public BulletEffect? m_bullet;
    public float m_tickedTime;
    public bool m_triggered;
    public ClipState? m_attackState;

    protected override void OnFirstFrame()
    {
        m_bullet = new BulletEffect("Fx/Guozhan/Fx_TouShi_Trail_01", 0.7f, false)
        {
            m_cameraFollow = m_cameraFollow,
            m_showAlways = false,
        };
        m_attackState = Owner.GetBelow<ClipPlayer>()?["attack1"];
    }

    protected override void OnEveryFrame()
    {
        m_tickedTime += FrameTime.Delta;
        if (m_bullet is not { } stone || m_tickedTime <= m_delayedTime)
        {
            return;
        }

        if (!m_triggered)
        {
            m_triggered = true;
            Throw(stone);
        }

        stone.Update(FrameTime.Delta);
        // Released between 10% and 30% of the clip. Update has already run in this frame, so the
        // stone sets off in the next one.
        if (m_attackState?.NormalizedTime is > 0.1f and < 0.3f)
        {
            stone.TriggerStart();
        }
    }

    protected override void OnDestroyed() => m_bullet?.Fini();

    private void Throw(BulletEffect stone)
    {
        Owner.GetBelow<ClipPlayer>()?.Play("attack1");
        // Init comes first, since AttachTo and SetSrcDst lay the path on the controller that Init
        // fetches.
        stone.Init();
        if ((Transform.FindChild(Arm) ?? CupCountryBattleWarrior.Joint(Owner, Arm)) is { } arm && m_dst != null)
        {
            stone.AttachTo(arm);
            stone.SetSrcDst(arm, m_dst.Position, default);
            (stone.m_wallDecal, stone.m_decalX) =
                (EffectStateMachine.Hidden("Fx/Guozhan/Fx_TouShi_Hit_002_01"), m_dst.Position.X + 2);
        }

        stone.Start();
    }
}
