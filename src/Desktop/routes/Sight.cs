using System.Numerics;
using Engine;
using Widgets;

namespace Desktop;

/// <summary>What stands on the screen now.</summary>
public static class Sight
{
    public static IEnumerable<UILabel> Labels() => Scenes.All<UILabel>().Where(label => label.text.Length > 0 && label.isVisible && IsOnScreen(Place(label.Owner)));

    /// <summary>What can be tapped and what can be read, with its place in a picture.</summary>
    public static string Describe()
    {
        var taps = Scenes.All<BoxCollider>().Select(area => area.Owner).Where(go => UIFinger.WhyNot(go) is null);
        return string.Join('\n', [
            .. taps.Select(go => $"tap  {go.Name} {Place(go)}"),
            .. Labels().Select(label => $"read {label.text.ReplaceLineEndings(" ")} {Place(label.Owner)}")]);
    }

    private static bool IsOnScreen((int X, int Y) at) => at.X >= 0 && at.Y >= 0 && at.X <= View.Width && at.Y <= View.Height;

    private static (int X, int Y) Place(SceneObject go)
    {
        var at = UITouchCamera.main.OrNull()?.camera.WorldToScreen(go.Transform.PointToWorld(Vector3.Zero)) ?? default;
        return ((int)at.X, (int)(View.Height - at.Y));
    }
}
