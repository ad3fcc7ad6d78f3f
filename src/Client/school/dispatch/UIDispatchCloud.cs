using System.Collections;
using Engine;
using Widgets;

namespace Client;

/// <summary>A cloud that gathers over a map which isn't open yet.</summary>
public class UIDispatchCloud : Component
{
    private const float LongestWait = 1.5f;
    private const float Step = 0.01f;

    [Layout] public UIWidget m_kTex;

    private readonly float m_kWaitTime = Chance.Range(0, LongestWait);

    public void InitStart()
    {
        StopRoutines(nameof(StartShow));
        RunRoutine(nameof(StartShow));
    }

    public void InitEnd()
    {
        m_kTex.Alpha = 0;
        StopRoutines(nameof(StartShow));
    }

    public IEnumerator StartShow()
    {
        m_kTex.Alpha = 0;
        yield return new WaitSeconds(m_kWaitTime);
        while (m_kTex.Alpha < 1)
        {
            m_kTex.Alpha += Step;
            yield return null;
        }
    }

    protected override void OnCreated() => m_kTex.Alpha = 0;
}
