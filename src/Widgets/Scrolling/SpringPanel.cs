using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>
/// Scrolls a panel: moves its object towards a target and the clip region against it.
/// Runs in real time and switches itself off at the end.
/// </summary>
public sealed class SpringPanel : Component
{
    private const float Near = 0.01f;

    [Layout] public Vector3 target;
    [Layout] public float strength = 10;

    public Action? finished;

    private UIDrawPanel? _panel;

    /// <summary>Springs the panel's object to a local position; reuses the component.</summary>
    public static SpringPanel Start(SceneObject go, Vector3 pos, float strength)
    {
        var spring = go.GetOrAdd<SpringPanel>();
        spring.target = pos;
        spring.strength = strength;
        spring.Enabled = true;
        return spring;
    }

    protected override void OnCreated() => _panel = Owner.Get<UIDrawPanel>();

    protected override void OnEveryFrame()
    {
        var before = Transform.LocalPosition;
        var after = Vector3.Lerp(before, target, Springs.Part(strength, FrameTime.RealDelta));
        var isThere = (after - target).LengthSquared() < Near;
        if (isThere)
        {
            after = target;
            Enabled = false;
        }

        Transform.LocalPosition = after;
        if (_panel.OrNull() is { } panel)
        {
            panel.ClipShift -= new Vector2(after.X - before.X, after.Y - before.Y);
        }

        if (isThere)
        {
            finished?.Invoke();
        }
    }
}
