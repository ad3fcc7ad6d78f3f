using System.Numerics;
using Engine;

namespace Client;

/// <summary>Reads drags, pinches and the wheel for a camera. Its owner updates it once a frame.</summary>
public class CameraManipulator
{
    private const float NoPinch = -1;

    private float _zoomDist = NoPinch;
    private bool _startMovingCamera;
    private Vector2 _startPosInScreen;

    public event Action? OnSingleTouchBegin;
    public event Action? OnSingleTouchEnd;
    public event Action? OnTouchEnd;

    /// <summary>The distance since the last event, in pixels.</summary>
    public event Action<Vector3>? OnSingleTouchMove;

    /// <summary>Positive when the fingers close.</summary>
    public event Action<float>? OnMultiTouchMove;

    public void Reset() => (_startMovingCamera, _startPosInScreen, _zoomDist) = (false, default, NoPinch);

    public void Update()
    {
        switch (Pointer.Touches)
        {
            case [{ Phase: TouchPhase.Began } finger]:
                (_startMovingCamera, _startPosInScreen, _zoomDist) = (true, finger.Position, NoPinch);
                OnSingleTouchBegin?.Invoke();
                break;
            case [{ Phase: TouchPhase.Moved } finger] when _startMovingCamera:
                OnSingleTouchMove?.Invoke(new Vector3(finger.Position - _startPosInScreen, 0));
                _startPosInScreen = finger.Position;
                break;
            case [{ Phase: TouchPhase.Ended }] when _startMovingCamera:
                OnSingleTouchEnd?.Invoke();
                break;
            case [{ Phase: TouchPhase.Moved } one, { Phase: TouchPhase.Moved } other]:
                Pinch(Vector2.Distance(one.Position, other.Position));
                break;
            case [] when Pointer.Wheel != 0:
                OnMultiTouchMove?.Invoke(Pointer.Wheel);
                break;
            case [] or { Count: > 2 }:
                (_startMovingCamera, _zoomDist) = (false, NoPinch);
                OnTouchEnd?.Invoke();
                break;
        }
    }

    private void Pinch(float distance)
    {
        if (_zoomDist >= 0)
        {
            OnMultiTouchMove?.Invoke(_zoomDist - distance);
        }

        _zoomDist = distance;
    }
}
