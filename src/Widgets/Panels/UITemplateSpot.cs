using Engine;

namespace Widgets;

/// <summary>Puts a copy of a template below its object when the layout is opened: effects and models inside a window.</summary>
public sealed class UITemplateSpot : Component
{
    [Layout(Optional = true)] public Template? template;

    public SceneObject? Made { get; private set; }

    protected override void OnCreated()
    {
        if (template.OrNull() is { } t)
        {
            Made = UITree.Copy(Owner, t);
        }
    }
}
