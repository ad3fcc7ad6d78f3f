using Engine;

namespace Client;

/// <summary>One pooled timer of the timer manager.</summary>
public sealed class Timer
{
    public float m_fDurationTime;
    public string m_sKey = "";
    public Action? m_kAction;
    public bool m_bIsOnce;
    public bool m_bIsActive;
    public float time;
    public SceneObject? mGo;
    private int _starts;

    public void SetData(SceneObject? go, string key, float duration, Action func, bool isOnce)
    {
        mGo = go;
        m_sKey = key;
        m_fDurationTime = duration;
        m_kAction = func;
        m_bIsOnce = isOnce;
        m_bIsActive = true;
        time = 0;
        _starts++;
    }

    public void SetTime(float timing) => time = timing;

    public bool CheckActive() => m_bIsActive;

    public bool CheckStage(string key) => m_bIsActive && m_sKey == key;

    public void Stop()
    {
        m_bIsActive = false;
        mGo = null;
    }

    public void Timing(float deltaTime)
    {
        if (mGo == null)
        {
            Stop();
            return;
        }

        time += deltaTime;
        if (time < m_fDurationTime)
        {
            return;
        }

        int starts = _starts;
        m_kAction?.Invoke();
        if (starts != _starts)
        {
            // The callback has removed this timer, and a new one took its place in the pool.
            return;
        }

        time = 0;
        if (m_bIsOnce)
        {
            Stop();
        }
    }
}
