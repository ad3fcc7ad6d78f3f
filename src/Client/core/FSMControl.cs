namespace Client;

/// <summary>Base of everything that a state machine drives.</summary>
public class FSMControl
{
    public FSMMachine m_kMachine = new();
}
