using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>Moves the object in the space of its parent.</summary>
public sealed class TweenMove : UITween
{
    [Layout] public Vector3 from, to;

    /// <summary>From the present position; reuses the component, which is returned.</summary>
    public static TweenMove Begin(SceneObject go, float duration, Vector3 position)
    {
        var tween = Begin<TweenMove>(go, duration);
        (tween.from, tween.to) = (go.Transform.LocalPosition, position);
        return tween;
    }

    protected override void Apply(float part) => Transform.LocalPosition = Vector3.Lerp(from, to, part);
}

/// <summary>Changes the object's own scale.</summary>
public sealed class TweenScale : UITween
{
    [Layout] public Vector3 from = Vector3.One, to = Vector3.One;

    public static TweenScale Begin(SceneObject go, float duration, Vector3 scale)
    {
        var tween = Begin<TweenScale>(go, duration);
        (tween.from, tween.to) = (go.Transform.LocalScale, scale);
        return tween;
    }

    protected override void Apply(float part) => Transform.LocalScale = Vector3.Lerp(from, to, part);
}

/// <summary>Turns the object, by angles in degrees.</summary>
public sealed class TweenTurn : UITween
{
    [Layout] public Vector3 from, to;

    public static TweenTurn Begin(SceneObject go, float duration, Vector3 euler)
    {
        var tween = Begin<TweenTurn>(go, duration);
        (tween.from, tween.to) = (go.Transform.LocalEuler, euler);
        return tween;
    }

    protected override void Apply(float part) => Transform.LocalEuler = Vector3.Lerp(from, to, part);
}

/// <summary>
/// Fades the panel or the widget on its object, with all below;
/// an object without either fades the widgets directly below.
/// </summary>
public sealed class TweenFade : UITween
{
    [Layout] public float from = 1, to = 1;

    public static TweenFade Begin(SceneObject go, float duration, float alpha)
    {
        var tween = Begin<TweenFade>(go, duration);
        (tween.from, tween.to) = (tween.Alpha, alpha);
        return tween;
    }

    // A makeshift one that is on its way out is switched off, and shows nothing any more.
    private UIDrawPanel? Panel => Owner.Get<UIDrawPanel>() is { Enabled: true } panel ? panel : null;

    private float Alpha
    {
        get => Panel?.Alpha ?? (Owner.Get<UIWidget>() ?? Owner.GetBelow<UIWidget>())?.Alpha ?? 1;
        set
        {
            if (Panel is { } panel)
            {
                panel.Alpha = value;
                return;
            }

            FadeNearest(Transform, value);
        }
    }

    protected override void Apply(float part) => Alpha = Math.Clamp(float.Lerp(from, to, part), 0, 1);

    /// <summary>Alpha goes on from a widget to those below, so each branch is faded once.</summary>
    public static void FadeNearest(Transform t, float alpha)
    {
        if (t.Owner.Get<UIWidget>() is { } widget)
        {
            widget.Alpha = alpha;
            return;
        }

        foreach (var child in t)
        {
            FadeNearest(child, alpha);
        }
    }
}
