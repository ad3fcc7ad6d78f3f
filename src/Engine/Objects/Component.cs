namespace Engine;

/// <summary>
/// Behaviour of a scene object. Override the hooks that are needed; a hook that throws is logged and the frame goes on.
/// It has few members, because the game's classes bring many names of their own.
/// </summary>
public abstract partial class Component : EngineObject
{
    private bool _enabled = true;

    public SceneObject Owner { get; internal set; } = null!;

    public Transform Transform => Owner.Transform;

    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value)
            {
                return;
            }
            _enabled = value;
            if (!value)
            {
                SwitchOff();
            }
            else if (Owner is { Awake: true })
            {
                SwitchOn();
            }
        }
    }

    private protected override string ObjectName => Owner.Name;

    /// <summary>Once, when the object is first active in the scene, inside the call that made or activated it.</summary>
    protected virtual void OnCreated() { }

    protected virtual void OnSwitchedOn() { }

    /// <summary>
    /// Once, before the first <see cref="OnEveryFrame"/>, and never inside the call that made the component:
    /// so it sees what the maker sets afterwards.
    /// </summary>
    protected virtual void OnFirstFrame() { }

    /// <summary>Every 0.02 s of game time.</summary>
    protected virtual void OnFixedStep() { }

    protected virtual void OnEveryFrame() { }

    /// <summary>After everything has moved, before drawing.</summary>
    protected virtual void OnAfterFrame() { }

    /// <summary>After the cameras have drawn; <see cref="Overlay"/> works in here.</summary>
    protected virtual void OnDrawOverlay() { }

    protected virtual void OnSwitchedOff() { }

    protected virtual void OnDestroyed() { }

    protected virtual void OnVisitorEntered(Collider visitor) { }

    protected virtual void OnVisitorInside(Collider visitor) { }

    protected virtual void OnVisitorLeft(Collider visitor) { }

    /// <summary>A playing clip of this object has passed a mark.</summary>
    protected virtual void OnClipMark(string text) { }
}
