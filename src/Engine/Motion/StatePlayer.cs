namespace Engine;

/// <summary>Plays the states of a machine on its object. There is one layer; every layer number means that one.</summary>
public sealed class StatePlayer : Component, IMover, IPoser
{
    private readonly Dictionary<PoseClip, BoundClip> _bound = [];
    private MachineState? _state;
    private ClipState? _clip;
    private bool _show;

    [Layout(Optional = true)]
    public StateMachine? Machine { get; set; }

    public float Speed { get; set; } = 1;

    public string Current => _state?.Name ?? "";

    /// <summary>Starts a state at a part of its clip; an unknown one is logged.</summary>
    public void Play(string state, int layer = 0, float at = 0)
    {
        if (Machine == null || Array.Find(Machine.States, s => s.Name == state) is not { } found)
        {
            EngineLog.Warning($"\"{this}\" has no state \"{state}\" on layer {layer}.");
            return;
        }
        Enter(found, at);
    }

    /// <summary>Takes the way that this trigger opens from the present state, if there is one.</summary>
    public void Trigger(string name)
    {
        Start();
        Follow(name);
    }

    /// <summary>Moves on at once, and the pose shows at once.</summary>
    public void Advance(float seconds)
    {
        Start();
        Move(seconds);
        Show();
    }

    public float NormalizedTime(int layer) => layer > 0 ? 0 : _clip?.NormalizedTime ?? 0;

    void IMover.Advance()
    {
        Start();
        if (_clip is { Enabled: true } || _show)
        {
            Move(FrameTime.Delta);
            Show();
        }
    }

    void IPoser.ShowFresh()
    {
        if (_show && !IsDestroyed)
        {
            Show();
        }
    }

    private protected override void EngineSwitchedOn() => Start();

    /// <summary>A switched-off player starts again from its first state.</summary>
    private protected override void EngineSwitchedOff()
    {
        if (!Owner.ActiveInScene)
        {
            _state = null;
            _clip = null;
        }
    }

    private void Start()
    {
        if (_state is null && Machine is { States.Length: > 0 })
        {
            Enter(Machine.States[0], 0);
        }
    }

    private void Enter(MachineState state, float at)
    {
        _state = state;
        _clip = state.Clip == null
            ? null
            : new ClipState(state.Name, state.Clip) { Enabled = true, Speed = state.Speed, NormalizedTime = at };
        _show = true;
        FreshPoses.Add(this);
    }

    private void Move(float seconds)
    {
        _clip?.Advance(seconds * Speed, Owner);
        if (_clip is { Finished: true })
        {
            Follow("");
        }
    }

    private void Follow(string trigger)
    {
        foreach (var way in Machine.OrNull()?.Ways ?? [])
        {
            if (way.Trigger == trigger && (way.From.Length == 0 || way.From == _state?.Name))
            {
                Play(way.To);
                return;
            }
        }
    }

    private void Show()
    {
        _show = false;
        if (_clip is not null)
        {
            BoundClip.Of(_clip.Clip, Owner, _bound).Apply(_clip.Wrapped(), 1);
        }
    }
}
