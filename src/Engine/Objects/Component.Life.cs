namespace Engine;

public abstract partial class Component
{
    private bool _created;
    private int _offPass;
    private Action? _farewells;

    /// <summary>Place in every pass: the order of first switching on.</summary>
    internal int Sequence;
    internal bool Running;
    internal bool Started;

    /// <summary>The pass in which this was switched on, which therefore leaves it out.</summary>
    internal int OnPass;

    /// <summary>The passes whose lists hold this component.</summary>
    internal Hooks Listed;

    /// <summary>
    /// For cancelling a subscription. Unlike <see cref="OnDestroyed"/> it also runs if the object was never active.
    /// </summary>
    public void WhenDestroyed(Action farewell) => _farewells += farewell;

    internal void PresetEnabled(bool on) => _enabled = on;

    /// <summary>The object has become active, or the component was added to an active one.</summary>
    internal void SwitchOn()
    {
        if (IsDestroyed)
        {
            return;
        }
        if (!_created)
        {
            _created = true;
            Safely.Run(OnCreated);
        }
        if (!_enabled || Running || IsDestroyed || !Owner.ActiveInScene)
        {
            return;
        }
        Running = true;
        if (Sequence == 0)
        {
            Sequence = Passes.NextSequence();
        }
        if (_offPass != Passes.Current)
        {
            OnPass = Passes.Current;
        }
        Passes.Join(this);
        EngineSwitchedOn();
        Safely.Run(OnSwitchedOn);
    }

    internal void SwitchOff()
    {
        if (!Running)
        {
            return;
        }
        Running = false;
        _offPass = Passes.Current;
        Safely.Run(OnSwitchedOff);
        EngineSwitchedOff();
    }

    internal void End()
    {
        if (IsDestroyed)
        {
            return;
        }
        StopAllRoutines();
        SwitchOff();
        CancelCalls();
        if (_created)
        {
            Safely.Run(OnDestroyed);
        }
        if (_farewells is not null)
        {
            Safely.Run(_farewells);
            _farewells = null;
        }
        EngineEnded();
        IsDestroyed = true;
    }

    /// <summary>
    /// The engine's own components keep their lists here, so that a game class can't break them by forgetting a base call.
    /// </summary>
    private protected virtual void EngineSwitchedOn() { }

    private protected virtual void EngineSwitchedOff() { }

    private protected virtual void EngineEnded() { }

    internal void RunFirstFrame() => Safely.Run(OnFirstFrame);

    internal void RunFixedStep() => OnFixedStep();

    internal void RunEveryFrame() => OnEveryFrame();

    internal void RunAfterFrame() => OnAfterFrame();

    internal void RunDrawOverlay() => OnDrawOverlay();

    internal void Visit(Collider visitor, VisitChange change)
    {
        // No delegate here, which would be allocated at every step while a visitor stays.
        try
        {
            switch (change)
            {
                case VisitChange.Entered: OnVisitorEntered(visitor); break;
                case VisitChange.Left: OnVisitorLeft(visitor); break;
                default: OnVisitorInside(visitor); break;
            }
        }
        catch (Exception e)
        {
            EngineLog.Exception(e);
        }
    }

    internal void PassMark(string text) => Safely.Run(OnClipMark, text);
}

internal enum VisitChange { Entered, Inside, Left }
