using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>Moves an object to a local position by a spring, in real time, and switches itself off there.</summary>
public sealed class SpringPosition : Component
{
    [Layout] public Vector3 target;
    [Layout] public float strength = 10;

    public Action? finished;

    public static SpringPosition Begin(SceneObject go, Vector3 pos, float strength)
    {
        var spring = go.GetOrAdd<SpringPosition>();
        spring.target = pos;
        spring.strength = strength;
        spring.Enabled = true;
        return spring;
    }

    protected override void OnEveryFrame()
    {
        var next = Vector3.Lerp(Transform.LocalPosition, target, Springs.Part(strength, FrameTime.RealDelta));
        var isThere = (next - target).LengthSquared() < 0.01f;
        Transform.LocalPosition = isThere ? target : next;
        if (isThere)
        {
            Enabled = false;
            finished?.Invoke();
        }
    }
}
