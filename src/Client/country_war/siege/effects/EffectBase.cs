using System.Numerics;
using Engine;

namespace Client;

/// <summary>One thing to be seen in a state of a siege's troop.</summary>
public class EffectBase
{
    /// <summary>Seconds since it was last finished.</summary>
    public float m_tickedTime;
    public float m_delayedTime;
    public bool m_playing;
    public bool m_inited;
    public bool m_started;

    /// <summary>A shot clears it and waits for its release.</summary>
    public bool m_isTriggered = true;

    public float Delay() => m_delayedTime;

    public virtual void TriggerStart() => m_isTriggered = true;

    public virtual bool Init() => m_inited;

    public virtual void OnStarted() => m_started = true;

    public virtual void Fini()
    {
    }

    public virtual void Hide(bool hideState)
    {
    }

    public virtual void AttachTo(Transform? trm)
    {
    }

    public virtual void Pause() => m_playing = false;

    public virtual void SetSrcDst(Transform? src, Vector3 dst, Bounds bound)
    {
    }

    public virtual void Start() => m_playing = true;

    public virtual void Finish() => (m_playing, m_tickedTime, m_started) = (false, 0, false);

    /// <summary>Answers whether there is anything to show now.</summary>
    public virtual bool Update(float dTime) => m_isTriggered && GoOn(dTime);

    /// <summary>Starts it when its delay is over. Answers whether it has started.</summary>
    protected bool GoOn(float dTime)
    {
        if (!m_inited || !m_playing)
        {
            return false;
        }

        m_tickedTime += dTime;
        if (m_tickedTime <= m_delayedTime)
        {
            return false;
        }

        if (!m_started)
        {
            OnStarted();
        }

        return true;
    }
}

/// <summary>Bends an effect while it plays.</summary>
public class EffectAffectorBase
{
    public virtual void Init()
    {
    }

    public virtual void Affect(Transform trm, float time)
    {
    }
}

/// <summary>How the shots of a fury differ.</summary>
public class EffectParam
{
    public float _curveScale = 1;
    public bool _bulletFollowCamera;
}

/// <summary>The effects of one state.</summary>
public class EffectState
{
    public List<EffectBase> m_effects = [];

    public void AttachTo(Transform? trm) => m_effects.ForEach(effect => effect.AttachTo(trm));

    public void Init() => m_effects.ForEach(static effect => effect.Init());

    public void Fini() => m_effects.ForEach(static effect => effect.Fini());

    public void TriggerStart() => m_effects.ForEach(static effect => effect.TriggerStart());

    public void Start() => m_effects.ForEach(static effect => effect.Start());

    public void Finish() => m_effects.ForEach(static effect => effect.Finish());

    public void Update(float dTime) => m_effects.ForEach(effect => effect.Update(dTime));

    public void SetSrcDst(Transform? src, Vector3 dst, Bounds bound) =>
        m_effects.ForEach(effect => effect.SetSrcDst(src, dst, bound));

    public void Pause() => m_effects.ForEach(static effect => effect.Pause());

    public void Hide(bool hideState) => m_effects.ForEach(effect => effect.Hide(hideState));
}
