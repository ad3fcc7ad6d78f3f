using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>Looks after the camera that draws the windows: reports other screen sizes, and shakes it in the editor.</summary>
public class UISingleCamera : Component
{
    [Layout(Optional = true)] public Camera? m_kCam;
    [Layout(Optional = true)] public UILabel? m_kInfo;
    [Layout] public float m_fWidthParam = 1136;
    [Layout] public float m_fHeightParam = 640;

    private bool _cameraShaked;
    private Vector3 _cameraPositionBeforeShaking;
    private Quaternion _cameraRotationBeforeShaking;

    /// <summary>The screen size seen last.</summary>
    public float m_fCurScreenWidth { get; private set; }

    public float m_fCurScreenHeight { get; private set; }

    /// <summary>Tells everybody when the screen has another size. The flag plays no part.</summary>
    public void UpdateSize(bool bSpecailUI)
    {
        _ = bSpecailUI;
        if (m_fCurScreenWidth != View.Width || m_fCurScreenHeight != View.Height)
        {
            (m_fCurScreenWidth, m_fCurScreenHeight) = (View.Width, View.Height);
            MessageDispatcher.Instance().FireScreenChange();
        }
    }

    public void UpdateInfo()
    {
        if (m_kInfo.OrNull() is { } info)
        {
            info.text = $"Screen.width: {View.Width}\nScreen.height: {View.Height}\nCamera size: {m_kCam.OrNull()?.FlatSize}\n";
        }
    }

    protected override void OnFirstFrame()
    {
        if (Owner.Get<UIDrawPanel>() is { } panel)
        {
            panel.Enabled = false;
        }

        UpdateSize(false);
        Enabled = Device.InEditor;
        _cameraShaked = false;
    }

    protected override void OnEveryFrame()
    {
        if (m_kCam.OrNull()?.Transform is not { } place)
        {
            return;
        }

        UpdateSize(false);
        if (FxShakeUiCamera.IsShaking)
        {
            if (!_cameraShaked)
            {
                _cameraShaked = true;
                (_cameraPositionBeforeShaking, _cameraRotationBeforeShaking) = (place.LocalPosition, place.LocalRotation);
            }

            place.LocalPosition = FxShakeUiCamera.ShakeLocalPosotion + _cameraPositionBeforeShaking;
            place.LocalRotation = FxShakeUiCamera.ShakeLocalRotation * _cameraRotationBeforeShaking;
        }
        else if (_cameraShaked)
        {
            _cameraShaked = false;
            (place.LocalPosition, place.LocalRotation) = (_cameraPositionBeforeShaking, _cameraRotationBeforeShaking);
        }
    }
}
