using System.Numerics;
using Engine;

namespace Client;

/// <summary>Decides what a guide shows and when it ends.</summary>
public class UIGuideBase : Component
{
    public SceneObject? m_kParent;

    public virtual void Show(SceneObject? kParent) => DebugEx.LogWarning("It should not call the function in base ");

    /// <summary>Moves the finger of a hint, and with it the hint's tap area, over a button of the screen below.</summary>
    internal static void PointAt(SceneObject hint, SceneObject? target)
    {
        if (target != null && hint.Transform.FindChild("Finger") is { } finger)
        {
            finger.LocalPosition = hint.Transform.PointToLocal(target.Transform.Position) with { Z = 0 };
            hint.Get<BoxCollider>()?.Centre = finger.LocalPosition;
        }
    }

    /// <summary>Puts a mark that is its own tap area over a button of the screen below.</summary>
    internal static void PutOver(SceneObject mark, SceneObject? target)
    {
        if (target != null)
        {
            mark.Transform.Position = new Vector3(target.Transform.Position.AsVector2(), mark.Transform.Position.Z);
        }
    }

    internal static void ShowOnly(IEnumerable<SceneObject> hints, int shown)
    {
        foreach (var (place, hint) in hints.Index())
        {
            hint.SetActive(place == shown);
        }
    }

    internal static T? Find<T>() where T : class => Scenes.All<T>().FirstOrDefault();

    protected void Begin(SceneObject? kParent)
    {
        m_kParent = kParent;
        Owner.SetActive(true);
    }
}
