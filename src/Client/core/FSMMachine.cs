namespace Client;

/// <summary>Asks its current state for a change before each update.</summary>
public class FSMMachine
{
    protected List<FSMState> m_lsStates = [];
    protected FSMState? m_kCurrentState;
    protected FSMState? m_kDefaultState;
    protected FSMState? m_kGoalState;
    protected StateID m_eGoalID;

    public virtual void AddState(FSMState kState) => m_lsStates.Add(kState);

    public virtual void SetDefaultState(FSMState kState) => m_kDefaultState = kState;

    public virtual FSMState? GetState(StateID eID) => m_lsStates.Find(state => state.GetID() == eID);

    public FSMState? GetCurrentState() => m_kCurrentState;

    public StateID GetCurrentStateID() => m_kCurrentState?.GetID() ?? StateID.UNIT_SID_NULL;

    public virtual void UpdateMachine(float fDelta)
    {
        if (m_lsStates.Count == 0)
        {
            return;
        }

        if (m_kCurrentState is null)
        {
            if (m_kDefaultState is null)
            {
                return;
            }

            m_kCurrentState = m_kDefaultState;
            m_kCurrentState.Enter();
        }

        m_eGoalID = m_kCurrentState.CheckTransitions();
        if (m_eGoalID != m_kCurrentState.GetID())
        {
            m_kGoalState = GetState(m_eGoalID);
            if (m_kGoalState is not null)
            {
                m_kCurrentState.Exit();
                m_kCurrentState = m_kGoalState;
                m_kCurrentState.Enter();
            }
        }

        m_kCurrentState.Update(fDelta);
    }
}
