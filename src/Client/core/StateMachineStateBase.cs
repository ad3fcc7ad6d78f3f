namespace Client;

/// <summary>A state whose update tells the state to be in next.</summary>
public abstract class StateMachineStateBase<TStateID>(TStateID id)
{
    public TStateID ID { get; } = id;

    public abstract void Enter();

    public abstract void Exit();

    public abstract TStateID Update();
}
