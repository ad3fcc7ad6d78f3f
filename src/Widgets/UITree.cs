using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>Puts pieces of windows together.</summary>
public static class UITree
{
    /// <summary>
    /// A copy as the last child: at the parent's origin, unturned, at scale 1 and in the parent's layer;
    /// active as the template is.
    /// </summary>
    public static SceneObject Copy(SceneObject parent, SceneObject template)
    {
        var copy = Scenes.Copy(template, parent.Transform);
        Settle(copy, parent);
        return copy;
    }

    /// <summary>The same from a template asset.</summary>
    public static SceneObject Copy(SceneObject parent, Template template)
    {
        var copy = template.Make(parent.Transform);
        Settle(copy, parent);
        return copy;
    }

    /// <summary>An empty child in the parent's layer.</summary>
    public static SceneObject Add(SceneObject parent, string name)
    {
        var made = new SceneObject(name) { Layer = parent.Layer };
        made.Transform.SetParent(parent.Transform, false);
        return made;
    }

    private static void Settle(SceneObject copy, SceneObject parent)
    {
        copy.Transform.LocalPosition = Vector3.Zero;
        copy.Transform.LocalRotation = Quaternion.Identity;
        copy.Transform.LocalScale = Vector3.One;
        copy.SetLayerBelow(parent.Layer);
    }
}
