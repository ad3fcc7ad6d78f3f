namespace Engine;

/// <summary>A named state that plays a clip.</summary>
public sealed record MachineState(string Name, PoseClip? Clip, float Speed = 1);

/// <summary>
/// Leads from a state, or from any ("") to another:
/// at a trigger, or at the end of the clip when none is named.
/// </summary>
public sealed record MachineWay(string From, string To, string Trigger = "");

/// <summary>States of a <see cref="StatePlayer"/>; the first one is where it starts.</summary>
public sealed class StateMachine(MachineState[] states, params MachineWay[] ways) : Asset
{
    public MachineState[] States { get; } = states;

    public MachineWay[] Ways { get; } = ways;
}
