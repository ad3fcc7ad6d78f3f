using Engine;

namespace Client;

/// <summary>Shows a model for a while, or again and again, at a joint of its troop.</summary>
public class ModelEffect : EffectBase
{
    public float m_duration;
    public SceneObject? m_model;
    public Transform? m_joint;
    public bool m_loop;

    public ModelEffect(string res, float duration, bool isLoop)
    {
        m_model = EffectStateMachine.Hidden(res);
        if (m_model == null)
        {
            DebugEx.LogError("Load ModelEffect Failed! " + res);
            return;
        }

        (m_duration, m_loop) = (duration, isLoop);
    }

    public override bool Init() => m_inited = true;

    public override void AttachTo(Transform? trm)
    {
        m_joint = trm;
        Follow();
    }

    public override void Start()
    {
        base.Start();
        m_model.OrNull()?.SetActive(true);
    }

    public override void Finish()
    {
        base.Finish();
        m_model.OrNull()?.SetActive(false);
    }

    public override void Fini() => Scenes.Destroy(m_model);

    public override bool Update(float dTime)
    {
        if (!base.Update(dTime))
        {
            return false;
        }

        if (m_tickedTime > m_duration && m_loop)
        {
            m_tickedTime = 0;
            m_model.OrNull()?.SetActive(false);
            m_model.OrNull()?.SetActive(true);
        }
        else if (m_tickedTime > m_duration)
        {
            Finish();
        }

        Follow();
        return true;
    }

    private void Follow()
    {
        if (m_model != null && m_joint != null)
        {
            m_model.Transform.Position = m_joint.Position;
        }
    }
}
