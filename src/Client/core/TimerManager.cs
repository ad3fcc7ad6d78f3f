using Engine;

namespace Client;

/// <summary>Named timers, each of which runs while its owner exists.</summary>
public static class TimerManager
{
    private static readonly HashSet<string> timerSearchDic = [];
    private static readonly List<Timer> timerActionPool = [];
    private static int m_nPoolCount;

    public static void AddTimer(SceneObject? go, string timerKey, float durationTime, Action func, bool isOnce)
    {
        if (timerSearchDic.Contains(timerKey))
        {
            DebugEx.LogError("当前key已在运行中：" + timerKey);
            return;
        }

        Timer? timer = timerActionPool.Find(t => !t.m_bIsActive);
        if (timer is null)
        {
            timer = new Timer();
            timerActionPool.Add(timer);
        }
        else
        {
            ForgetStoppedKey(timer.m_sKey);
        }

        timerSearchDic.Add(timerKey);
        timer.SetData(go, timerKey, durationTime, func, isOnce);
    }

    public static void RemoveTimer(string timerKey)
    {
        if (!timerSearchDic.Remove(timerKey))
        {
            return;
        }

        foreach (Timer timer in timerActionPool)
        {
            if (timer.m_sKey == timerKey)
            {
                timer.Stop();
            }
        }
    }

    public static void RemoveAllTimer()
    {
        foreach (Timer timer in timerActionPool)
        {
            timer.Stop();
        }

        timerSearchDic.Clear();
    }

    public static Timer? GetTimerByKey(string key) => timerActionPool.Find(t => t.m_sKey == key);

    /// <summary>One step of all timers; those that a callback adds wait for the next step.</summary>
    public static void Update()
    {
        m_nPoolCount = timerActionPool.Count;
        for (int i = 0; i < m_nPoolCount; i++)
        {
            Timer timer = timerActionPool[i];
            if (timer.m_bIsActive)
            {
                timer.Timing(FrameTime.Delta);
            }
            else
            {
                ForgetStoppedKey(timer.m_sKey);
            }
        }
    }

    private static void ForgetStoppedKey(string key)
    {
        // Looked up first: the pool is only searched in the step after a timer has stopped.
        if (timerSearchDic.Contains(key) && !timerActionPool.Exists(t => t.CheckStage(key)))
        {
            timerSearchDic.Remove(key);
        }
    }
}
