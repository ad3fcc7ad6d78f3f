namespace Client;

/// <summary>A state machine over ids of any type; a state is entered before it counts as current.</summary>
public abstract class StateMachineBase<TStateID>
{
    protected List<StateMachineStateBase<TStateID>> _states = [];
    protected StateMachineStateBase<TStateID>? _defaultState;
    protected StateMachineStateBase<TStateID>? _currentState;

    public void AddState(StateMachineStateBase<TStateID> state, bool asDefault)
    {
        _states.Add(state);
        if (asDefault)
        {
            _defaultState = state;
        }
    }

    public StateMachineStateBase<TStateID>? GetCurrentState() => _currentState;

    public void GoToState(TStateID targetStateId)
    {
        if (_currentState is null || !Same(_currentState.ID, targetStateId))
        {
            _GoToState(_GetStateById(targetStateId));
        }
    }

    public void Update()
    {
        if (_states.Count == 0)
        {
            return;
        }

        if (_currentState is null)
        {
            _GoToState(_defaultState);
        }

        if (_currentState is not null)
        {
            GoToState(_currentState.Update());
        }
    }

    protected StateMachineStateBase<TStateID>? _GetStateById(TStateID id) => _states.Find(state => Same(state.ID, id));

    protected void _GoToState(StateMachineStateBase<TStateID>? targetState)
    {
        if (targetState is null)
        {
            return;
        }

        _currentState?.Exit();
        targetState.Enter();
        _currentState = targetState;
    }

    private static bool Same(TStateID a, TStateID b) => EqualityComparer<TStateID>.Default.Equals(a, b);
}
