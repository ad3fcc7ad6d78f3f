using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>
/// Calls a method of another component by name when its object is tapped;
/// on a check box, when that has changed.
/// </summary>
public sealed class UITapCall : Component
{
    [Layout] public Component? target;
    [Layout] public string method = "";

    protected override void OnCreated() => Owner.Get<UICheckBox>()?.changed.Add(Call);

    internal void OnClick()
    {
        if (Owner.Get<UICheckBox>() is null)
        {
            Call();
        }
    }

    private void Call()
    {
        if (target.OrNull() is { } to)
        {
            Messages.Deliver(to, method, Owner);
        }
    }
}

/// <summary>Plays a sound when its object is tapped.</summary>
public sealed class UITapSound : Component
{
    [Layout] public string path = "";

    internal void OnClick() => WidgetAssets.Source.PlaySound(path);
}

/// <summary>Makes its object a little smaller while it is pressed, and gives its sprite the pressed face.</summary>
public sealed class UIPressZoom : Component
{
    private const float DownTime = 0.08f;
    private const float BackTime = 0.12f;

    [Layout] public float scale = 0.95f;

    private Vector3 _own;
    private float _part;
    private bool _pressed;

    internal void OnPress(bool pressed)
    {
        if (pressed && _part == 0)
        {
            _own = Transform.LocalScale;
        }

        _pressed = pressed;
        Owner.Get<UISprite>()?.Pressed = pressed;
    }

    protected override void OnEveryFrame()
    {
        if (_part == 0 && !_pressed)
        {
            return;
        }

        _part = Math.Clamp(_part + FrameTime.RealDelta / (_pressed ? DownTime : -BackTime), 0, 1);
        Transform.LocalScale = _own * float.Lerp(1, scale, Easing.OutCubic(_part));
    }

    protected override void OnSwitchedOff()
    {
        if (_part > 0)
        {
            Transform.LocalScale = _own;
        }

        _part = 0;
        OnPress(false);
    }
}
