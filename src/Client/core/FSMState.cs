namespace Client;

/// <summary>A state of a unit, a camera or a flow.</summary>
public class FSMState(StateID eID, FSMControl kControl)
{
    protected FSMControl m_kControl = kControl;
    protected StateID m_eID = eID;

    public StateID GetID() => m_eID;

    /// <summary>The state to be in now; its own id to stay.</summary>
    public virtual StateID CheckTransitions() => m_eID;

    public virtual void Update(float fDelta)
    {
    }

    public virtual void Enter()
    {
    }

    public virtual void Exit()
    {
    }
}
