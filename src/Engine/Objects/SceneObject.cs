namespace Engine;

/// <summary>A named place in the scene that carries components and children.</summary>
public sealed partial class SceneObject : EngineObject
{
    internal readonly List<Component> Parts = new(2);
    private string _name;

    /// <summary>What the components were last told of <see cref="ActiveInScene"/>.</summary>
    private bool _partsOn;

    /// <summary>A top-level object at the origin, active, in layer 0.</summary>
    public SceneObject(string name) : this(name, true)
    {
        ActiveInScene = _partsOn = true;
        Standing = true;
        Scenes.Roots.Add(this);
    }

    /// <summary>A child of another object, which it joins as the last one, at its origin and in its layer.</summary>
    public SceneObject(string name, Transform? parent) : this(name, true)
    {
        Layer = parent.OrNull()?.Owner.Layer ?? 0;
        Transform.Attach(parent.OrNull());
        RenewActive();
    }

    /// <summary>An object that stands nowhere yet: a branch is built silently and then attached.</summary>
    internal SceneObject(string name, bool active)
    {
        _name = name;
        Active = active;
        Transform = new Transform(this);
    }

    public string Name
    {
        get => _name;
        set => _name = value ?? "";
    }

    public string Tag { get; set; } = "Untagged";

    public int Layer { get; set; }

    public Transform Transform { get; }

    /// <summary>The object's own flag; see <see cref="ActiveInScene"/>.</summary>
    public bool Active { get; private set; }

    /// <summary>Active itself, and so are all ancestors.</summary>
    public bool ActiveInScene { get; private set; }

    /// <summary>Active, and its turn to be switched on has come.</summary>
    internal bool Awake => ActiveInScene && _partsOn;

    /// <summary>
    /// Part of the scene's top level. A branch that is being built, or a template's original, isn't,
    /// so nothing in it ever runs.
    /// </summary>
    internal bool Standing { get; set; }

    /// <summary>Survives scene changes, with its branch. Set by <see cref="Scenes.Keep"/>.</summary>
    internal bool Kept { get; set; }

    private protected override string ObjectName => _name;

    public void SetActive(bool on)
    {
        if (Active == on || IsDestroyed)
        {
            return;
        }
        Active = on;
        RenewActive();
    }

    public void SetLayerBelow(int layer)
    {
        Layer = layer;
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            Transform.Child(i).Owner.SetLayerBelow(layer);
        }
    }

    /// <summary>
    /// Brings <see cref="ActiveInScene"/> of the whole branch up to date, and only then switches the components:
    /// a hook finds all that is below it.
    /// </summary>
    internal void RenewActive()
    {
        MarkActive();
        SwitchParts();
    }

    internal void MarkActive()
    {
        var now = Active && (Transform.Parent is { } parent ? parent.Owner.ActiveInScene : Standing);
        if (now == ActiveInScene || IsDestroyed)
        {
            return;
        }
        ActiveInScene = now;
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            Transform.Child(i).Owner.MarkActive();
        }
    }

    private void SwitchParts()
    {
        var now = ActiveInScene;
        if (now == _partsOn || IsDestroyed)
        {
            return;
        }
        _partsOn = now;
        // A hook may switch this object back: what is left to do has then been done from within.
        for (var i = 0; i < Parts.Count && ActiveInScene == now; i++)
        {
            if (now)
            {
                Parts[i].SwitchOn();
            }
            else
            {
                Parts[i].StopAllRoutines();
                Parts[i].SwitchOff();
            }
        }
        for (var i = 0; i < Transform.ChildCount && ActiveInScene == now; i++)
        {
            var child = Transform.Child(i);
            child.Owner.SwitchParts();
            // A hook has moved children, so some may have slipped before this place.
            if (i >= Transform.ChildCount || !ReferenceEquals(child, Transform.Child(i)))
            {
                i = -1;
            }
        }
    }
}
