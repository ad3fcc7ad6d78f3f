using Engine;

namespace Client;

/// <summary>The effects of a siege's troop: each state has its own.</summary>
public class EffectStateMachine
{
    public EffectStateID m_curState;

    public void OnTriggerState(EffectStateID state) => m_curState = state;
    public void AttachTo(Transform? node) => Unfinished.Request();
}
