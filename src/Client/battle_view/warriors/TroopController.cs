using Engine;

namespace Client;

/// <summary>Marches the models below it a fixed way, and then has them shoot.</summary>
public class TroopController : Component
{
    [Layout(Optional = true)] public float m_moveDist = -15;
    [Layout(Optional = true)] public float m_moveTime = 4.5f;

    private float m_tickedTime;
    private bool m_shoot;

    public void PlayAnimation(string anim) => Array.ForEach(Owner.GetAllBelow<ClipPlayer>(), player => player.Play(anim));

    protected override void OnFirstFrame() => PlayAnimation("run");

    protected override void OnEveryFrame()
    {
        m_tickedTime += FrameTime.Delta;
        if (m_tickedTime < m_moveTime)
        {
            Transform.Position += Transform.Forward * m_moveDist / m_moveTime * FrameTime.Delta;
        }
        else if (!m_shoot)
        {
            m_shoot = true;
            PlayAnimation("attack2");
        }
    }
}
