using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>What stands on the screen now.</summary>
public static class Sight
{
    public static IEnumerable<UILabel> Labels() => Scenes.All<UILabel>().Where(label =>
        label.text.Length > 0 && label.IsShown && label.Owner.Layer != Layers.Hiden && IsOnScreen(Place(label.Owner)));

    /// <summary>What can be tapped and what can be read, with its place in a picture.</summary>
    public static string Describe()
    {
        var taps = Scenes.All<BoxCollider>().Select(area => area.Owner).Where(go => UIFinger.WhyNot(go) is null);
        return string.Join('\n', [
            .. taps.Select(go => $"tap  {go.Name} {Place(go)}"),
            .. Labels().Select(label => $"read {label.text.ReplaceLineEndings(" ")} {Place(label.Owner)}")]);
    }

    /// <summary>The pixel of a widget's point, from the bottom left.</summary>
    internal static Vector2 OnScreen(Transform widget, Vector3 point) =>
        UITouchCamera.main.OrNull()?.camera.WorldToScreen(widget.PointToWorld(point)).AsVector2() ?? default;

    private static bool IsOnScreen((int X, int Y) at) => at.X >= 0 && at.Y >= 0 && at.X <= View.Width && at.Y <= View.Height;

    private static (int X, int Y) Place(SceneObject go)
    {
        var at = OnScreen(go.Transform, Vector3.Zero);
        return ((int)at.X, (int)(View.Height - at.Y));
    }
}
