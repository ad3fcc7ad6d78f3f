using Engine;

namespace Client;

/// <summary>Plays all clips of its object one after the other, and starts over when their time is up.</summary>
public class LoopAnimControl : Component
{
    private readonly List<ClipState> m_states = [];
    private float m_totalLength;
    private float m_elapsedTime;

    protected override void OnFirstFrame()
    {
        if (Owner.Get<ClipPlayer>() is { } clips)
        {
            m_states.AddRange(clips.States);
            m_totalLength = m_states.Sum(static clip => clip.Length);
            Begin();
        }
    }

    protected override void OnEveryFrame()
    {
        m_elapsedTime += FrameTime.Delta;
        if (m_totalLength <= m_elapsedTime)
        {
            Begin();
        }
    }

    private void Begin()
    {
        m_elapsedTime = 0;
        if (m_states.Count == 0 || Owner.Get<ClipPlayer>() is not { } clips)
        {
            return;
        }

        clips.Stop();
        clips.Play(m_states[0].Name);
        foreach (var next in m_states.Skip(1))
        {
            clips.Queue(next.Name);
        }
    }
}
