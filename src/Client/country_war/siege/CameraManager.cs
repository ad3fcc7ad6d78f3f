using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>
/// The camera of a siege: follows the player's side, closes in on furies,
/// and lets itself be dragged in between.
/// </summary>
public class CameraManager
{
    public enum State : byte { INVALID, OPENING_SHOW, BIRDS_EYE_VIEW, NORMAL, FOCUS_ON_TARGET, FOCUS_ON_TARGET2, FIXED }

    private const float NORMAL_ACCELERATION = 4;
    private const float BIRDS_EYE_TO_NORMAL_DURATION = 4;
    private const float MOVING_RATIO_FROM_SCREEN_TO_WORLD = 1.414f;
    private const float MOVING_START_TOLERANT_SQR = 100;

    // Seconds after which a camera that was dragged follows its side again.
    private const float CHANGING_TIMEOUT = 10_000;

    private const float SecondsWithoutClip = 3.5f;
    private const float FOCUS_HEIGHT = 21.599998f;
    private const float FOV_MIN = 40;
    private const float FOV_NORMAL = 60;
    private const float FOV_MAX = 60;
    private const float IDLE_ROTATE_ANGLE = 1;
    private const byte MovedByPlayer = 1;
    private const int LooksToFindTheSide = 4;

    public float ROT_ANGLE;
    public float DISTANCE = 60;
    public float HEIGHT = 25;
    public float MOVING_X_MAX_IN_WORLD = 280;
    public float MOVING_X_MIN_IN_WORLD = 45;
    public float MOVING_Z_MAX_IN_WORLD = 90;
    public float MOVING_Z_MIN_IN_WORLD = -90;

    private readonly float MOVING_RATIO_X_IN_SCREEN;
    private readonly float MOVING_RATIO_Y_IN_SCREEN;
    private readonly bool _looksOut;
    private State _lastState;
    private State _currentState;
    private float _currentRot;
    private float _currentDist;
    private float _currentOffset;
    private Vector3 _lastLookAtPos;
    private Vector3 _targetLookAtPos;
    private float _targetHeight;
    private float _targetFov;
    private float _targetDistanceMultipler;
    private bool _setToDstPos;
    private float _startTime;
    private Vector3 _startPos;
    private Quaternion _startRot = Quaternion.Identity;
    private float _startFov;
    private byte _normalModeMask;
    private bool _startMovingCamera;
    private Vector2 _startPosInScreen;
    private Vector3 _lookAtPosWhenStartMoving;
    private float _stopChangingCameraTime;
    private bool _canMoveCamera = true;

    public CameraManager()
    {
        _looksOut = CupCountryConfig.S_SIDE == ESide.SIDE_Blue && CupCountryConfig.S_IS_CITYWALL;
        if (_looksOut)
        {
            (ROT_ANGLE, DISTANCE, HEIGHT) = (180, 30, 40);
        }

        (_currentRot, _currentDist) = (ROT_ANGLE, DISTANCE);
        MOVING_RATIO_X_IN_SCREEN = (MOVING_Z_MAX_IN_WORLD - MOVING_Z_MIN_IN_WORLD) / (2 * Math.Max(1, View.Width));
        MOVING_RATIO_Y_IN_SCREEN = (MOVING_X_MAX_IN_WORLD - MOVING_X_MIN_IN_WORLD) / (2 * Math.Max(1, View.Height));
    }

    public State Current => _currentState;

    public Vector3 LookAt => _targetLookAtPos;

    private bool IsMovedByPlayer => (_normalModeMask & MovedByPlayer) != 0;

    /// <summary>Plays one of the camera's flights, and answers how long it takes.</summary>
    public float ActivateOpeningShow()
    {
        Switch(State.OPENING_SHOW, false);
        var player = Camera.Main.OrNull()?.Owner.Get<ClipPlayer>();
        if (player?.States.ToArray() is not { Length: > 0 } clips)
        {
            return SecondsWithoutClip;
        }

        var clip = clips[Chance.Range(0, clips.Length)];
        player.Play(clip.Name);
        return clip.Length;
    }

    public void ActivateBirdsEyeView()
    {
        Switch(State.BIRDS_EYE_VIEW, false);
        Aim(Vector3.Zero, HEIGHT, FOV_MAX, 1.2f, DISTANCE);
    }

    /// <summary>Leaves the camera to others.</summary>
    public void ActivateFixed() => Switch(State.FIXED, false);

    /// <param name="restart">With the wide view that follows the one from above.</param>
    public void ActivateNormal(bool restart)
    {
        Switch(State.NORMAL, false);
        Aim(IsMovedByPlayer ? _lastLookAtPos : _targetLookAtPos, HEIGHT, FOV_NORMAL, 1.3f, DISTANCE);
        if (restart)
        {
            (_currentRot, _currentDist, _targetHeight, _currentOffset) = (0, DISTANCE * 1.5f, HEIGHT * 0.5f, HEIGHT * 0.5f);
        }

        _startTime = FrameTime.Now + 0.1f;
        if (Camera.Main.OrNull() is { } camera)
        {
            (_startPos, _startRot, _startFov) = Pose.Of(camera);
        }

        (_startMovingCamera, _canMoveCamera) = (false, true);
    }

    public void ActivateFocusOnTarget(Vector3 lookAtPos)
    {
        Switch(State.FOCUS_ON_TARGET, false);
        Aim(lookAtPos, FOCUS_HEIGHT, FOV_MIN, 1, DISTANCE);
        _canMoveCamera = true;
    }

    public void ActivateFocusOnTarget2(Vector3 lookAtPos, float focusHeight)
    {
        Switch(State.FOCUS_ON_TARGET2, true);
        Aim(lookAtPos, focusHeight, FOV_MIN, 1, DISTANCE / 1.5f);
        _canMoveCamera = false;
    }

    public void Update()
    {
        if (Camera.Main.OrNull() is not { } camera)
        {
            return;
        }

        var blend = Math.Clamp(FrameTime.Delta * NORMAL_ACCELERATION, 0, 1);
        switch (_currentState)
        {
            case State.BIRDS_EYE_VIEW or State.FOCUS_ON_TARGET or State.FOCUS_ON_TARGET2:
                if (_canMoveCamera)
                {
                    Drag();
                }

                Move(camera, Pose.Of(camera), _setToDstPos ? 1 : blend, true);
                break;
            case State.NORMAL:
                Follow(camera, blend);
                break;
        }
    }

    private void Follow(Camera camera, float blend)
    {
        if (_lastState != State.BIRDS_EYE_VIEW)
        {
            Drag();
        }

        if (IsMovedByPlayer)
        {
            _lastLookAtPos = _targetLookAtPos;
        }
        else
        {
            LookAtOwnSide(camera);
        }

        if (_lastState is State.FOCUS_ON_TARGET2 or State.FIXED)
        {
            // Where the side stands is only seen well from its own place.
            for (var look = 0; look < LooksToFindTheSide; look++)
            {
                Move(camera, Pose.Of(camera), 1, false);
                if (!IsMovedByPlayer)
                {
                    LookAtOwnSide(camera);
                }
            }

            Move(camera, Pose.Of(camera), 1, false);
            _lastState = State.NORMAL;
        }
        else if (_lastState != State.BIRDS_EYE_VIEW)
        {
            Move(camera, Pose.Of(camera), blend, true);
        }
        else if (FrameTime.Now - _startTime is > BIRDS_EYE_TO_NORMAL_DURATION)
        {
            ActivateNormal(true);
        }
        else
        {
            Move(camera, new Pose(_startPos, _startRot, _startFov),
                Math.Max(0, (FrameTime.Now - _startTime) / BIRDS_EYE_TO_NORMAL_DURATION), true);
        }
    }

    private void Switch(State state, bool jumps)
    {
        if (_currentState == State.FIXED)
        {
            Camera.Main.OrNull()?.Owner.Get<ClipPlayer>()?.Stop();
        }

        (_lastState, _currentState, _setToDstPos) = (_currentState, state, jumps);
    }

    private void Aim(Vector3 lookAt, float height, float fov, float multiplier, float distance)
    {
        (_targetLookAtPos, _targetHeight, _targetFov, _targetDistanceMultipler) = (lookAt, height, fov, multiplier);
        (_currentRot, _currentDist, _currentOffset) = (ROT_ANGLE, distance, 0);
    }

    private void Move(Camera camera, Pose from, float t, bool shakes)
    {
        var yaw = (IDLE_ROTATE_ANGLE * MathF.Sin(FrameTime.Now)) - _currentRot;
        var away = Vector3.Transform(Vector3.UnitX * (_currentDist * _targetDistanceMultipler),
            Geo.FromEuler(new Vector3(0, yaw, 0)));
        var aimed = (_targetLookAtPos + away) with { Y = _targetHeight * _targetDistanceMultipler };
        var place = Vector3.Lerp(from.Place, aimed, t);
        var view = _targetLookAtPos + new Vector3(0, _currentOffset, 0) - place;
        var turn = view.LengthSquared() > 0.0001f ? Quaternion.Slerp(from.Turn, Geo.Facing(view), t) : from.Turn;
        camera.FieldOfView = float.Lerp(from.Fov, _targetFov, t);
        var isShaking = shakes && FxShakeCamera.IsShaking;
        camera.Transform.Position = isShaking ? place + FxShakeCamera.ShakeLocalPosotion : place;
        camera.Transform.Rotation = isShaking ? FxShakeCamera.ShakeLocalRotation * turn : turn;
    }

    // Measured from twice as far, so that the whole side is before the camera.
    private void LookAtOwnSide(Camera camera)
    {
        var place = camera.Transform.Position;
        camera.Transform.Position = place * 2;
        var (min, max, depth) = (Vector2.Zero, Vector2.Zero, 0f);
        foreach (var (index, troop) in (CupCountryInstance.Instance().BattleField.OrNull()
            ?.GetWarriorPositions(CupCountryConfig.S_SIDE) ?? []).Index())
        {
            var seen = camera.WorldToView(troop);
            var spot = new Vector2(seen.X, seen.Y);
            (min, max, depth) = index == 0 ? (spot, spot, seen.Z) : (Vector2.Min(min, spot), Vector2.Max(max, spot), depth);
        }

        var middle = (min + max) / 2;
        var ray = camera.ViewRay(new Vector3(middle, depth));
        if (ray.MeetsPlane(Vector3.Zero, Vector3.UnitY, out var distance))
        {
            _targetLookAtPos = ray.At(distance);
        }
        else
        {
            DebugEx.LogWarning("The camera's direction and XZ plane are NOT intersecting!");
        }

        camera.Transform.Position = place;
    }

    private void Drag()
    {
        if (Pointer.Pressed)
        {
            (_startMovingCamera, _startPosInScreen, _lookAtPosWhenStartMoving) = (true, Pointer.Position, _targetLookAtPos);
        }
        else if (!Pointer.Held || Pointer.Touches.Count > 1)
        {
            _startMovingCamera = false;
        }
        else if (_startMovingCamera)
        {
            DragBy(Pointer.Position - _startPosInScreen);
            return;
        }

        if (IsMovedByPlayer)
        {
            _stopChangingCameraTime += FrameTime.Delta;
            if (_stopChangingCameraTime > CHANGING_TIMEOUT)
            {
                _normalModeMask = 0;
            }
        }
    }

    private void DragBy(Vector2 way)
    {
        if (!IsMovedByPlayer && way.LengthSquared() <= MOVING_START_TOLERANT_SQR)
        {
            return;
        }

        _stopChangingCameraTime = 0;
        _normalModeMask |= MovedByPlayer;
        var step = way * new Vector2(MOVING_RATIO_X_IN_SCREEN, MOVING_RATIO_Y_IN_SCREEN)
            * (_looksOut ? MOVING_RATIO_FROM_SCREEN_TO_WORLD : -MOVING_RATIO_FROM_SCREEN_TO_WORLD);
        var place = _lookAtPosWhenStartMoving + new Vector3(-step.Y, 0, step.X);
        _targetLookAtPos = new Vector3(
            Math.Clamp(place.X, MOVING_X_MIN_IN_WORLD, MOVING_X_MAX_IN_WORLD), place.Y,
            Math.Clamp(place.Z, MOVING_Z_MIN_IN_WORLD, MOVING_Z_MAX_IN_WORLD));
    }

    private readonly record struct Pose(Vector3 Place, Quaternion Turn, float Fov)
    {
        public static Pose Of(Camera camera) => new(camera.Transform.Position, camera.Transform.Rotation, camera.FieldOfView);
    }
}
