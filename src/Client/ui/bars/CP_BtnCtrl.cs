using System.Numerics;
using Engine;
using Lua;
using Widgets;

namespace Client;

/// <summary>A button that scripts listen to. It grows while pressed, clicks, and is locked for a moment after each tap.</summary>
public class CP_BtnCtrl : Component
{
    private const string Sound = "ForceBuildIn/ButtonClick";

    /// <summary>Seconds that a tap locks it; 0 for no lock.</summary>
    [Layout] public float duration = 0.1f;

    [Layout] public float pressedScale = 1.05f;
    [Layout] public float tweenTime = 0.1f;
    [Layout] public bool isActive = true;

    public LuaFunction? pressInFunction, pressOutFunction, clickFunction;

    private Collider? btnCollider;
    private Vector3 origScale = Vector3.One;
    private float startTime;
    private bool isStarted;
    private bool timeFlag = true;

    public void SetActive(bool active)
    {
        isActive = active;
        SwitchCollider(active);
    }

    /// <summary>False locks it until it is set again or the time has passed.</summary>
    public void SetStatus(bool enabled)
    {
        timeFlag = enabled;
        SwitchCollider(enabled);
    }

    /// <summary>True lets the lock end when its time has passed; false keeps things as they are.</summary>
    public void SetEnabled(bool enabled) => timeFlag = !enabled;

    internal void OnPress(bool pressed)
    {
        if (!isActive)
        {
            return;
        }

        TweenScale.Begin(Owner, tweenTime, pressed ? origScale * pressedScale : origScale);
        if (pressed)
        {
            AudioPlayer.Play(AUDIO_TYPE.AT_Use_Once, Sound, false, 1, "");
        }

        (pressed ? pressInFunction : pressOutFunction)?.Call(Owner);
    }

    internal void OnClick()
    {
        if (!isActive)
        {
            return;
        }

        if (duration > 0)
        {
            startTime = FrameTime.Now;
            timeFlag = false;
            SwitchCollider(false);
        }

        clickFunction?.Call(Owner);
    }

    protected override void OnCreated()
    {
        origScale = Transform.LocalScale;
        btnCollider = Owner.Get<Collider>();
        startTime = FrameTime.Now;
    }

    protected override void OnSwitchedOn()
    {
        if (isStarted)
        {
            SwitchCollider(isActive);
            Transform.LocalScale = origScale;
        }
    }

    protected override void OnFirstFrame()
    {
        SwitchCollider(isActive);
        isStarted = true;
    }

    protected override void OnEveryFrame()
    {
        if (duration <= 0 || timeFlag || FrameTime.Now <= startTime + duration)
        {
            return;
        }

        if (isActive)
        {
            SwitchCollider(true);
        }

        timeFlag = true;
        startTime = FrameTime.Now;
    }

    protected override void OnSwitchedOff()
    {
        if (Owner.Get<TweenScale>() is { } tween)
        {
            tween.Enabled = false;
        }

        Transform.LocalScale = origScale;
    }

    protected override void OnDestroyed() => (pressInFunction, pressOutFunction, clickFunction) = (null, null, null);

    private void SwitchCollider(bool on)
    {
        if (btnCollider.OrNull() is { } area)
        {
            area.Enabled = on;
        }
    }
}
