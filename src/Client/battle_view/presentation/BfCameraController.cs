using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>
/// The battle's camera. It keeps one bearing on the middle of the living, on a caster,
/// or on where the player drags it.
/// </summary>
public class BfCameraController
{
    public enum State : byte { INVALID, OPENING_SHOW, BIRDS_EYE_VIEW, NORMAL, FOCUS_ON_TARGET }

    /// <summary>The rate per second at which it closes in on where it wants to be.</summary>
    public const float NORMAL_ACCELERATION = 4;
    public const float ROT_ANGLE = 45, IDLE_ROTATE_ANGLE = 1;
    public const float DISTANCE = 35, DISTANCE_TEAM = 50;
    public const float HEIGHT = 24, HEIGHT_TEAM = 35;
    public const float FOCUS_HEIGHT = 21.6f, FOCUS_HEIGHT_TEAM = 31.5f;
    public const float FOV_MIN = 40, FOV_NORMAL = 60;
    public const float BIRDS_EYE_TO_NORMAL_DURATION = 4;
    public const float MOVING_X_MAX_IN_WORLD = 80, MOVING_Z_MAX_IN_WORLD = 50, MOVING_TEAM_Z_MAX_IN_WORLD = 150;
    public const float MOVING_RATIO_FROM_SCREEN_TO_WORLD = 1.414f;
    public const float MOVING_START_TOLERANT_SQR = 100;

    /// <summary>Seconds after a drag until it follows the fight again.</summary>
    public const float CHANGING_TIMEOUT = 10;

    private const float UsualOpening = 3.5f, BirdsEyeDistance = 1.2f, SecondsBeforeSwing = .1f;

    /// <summary>From here the whole field is in front, so the middle of the armies can be measured on the screen.</summary>
    private static readonly Vector3 _lookout = new(-100, 50, -100);

    private static readonly Vector3 _overTheShoulder = new(-36, 21, -21), _ahead = new(16, 0, 3);

    private readonly bool _isTeam = SYSBattleSystem.Instance().IsTeamBattleType(-1);

    /// <summary>Across the field: where the player's own team fights, and half of what lies between two seats.</summary>
    private readonly float _seat = FormationField.SeatOffset(SYSBuzhen.Instance().GetGeneralTeamMyPos());
    private readonly float _halfSeat = (FormationField.SeatOffset(0) - FormationField.SeatOffset(1)) / 2;
    private State _lastState;
    private State _currentState;
    private Vector3 _lastLookAtPos;
    private float _targetHeight, _targetFov, _targetDistanceMultipler;
    private float _startTime;
    private Pose _start;

    /// <summary>The player has dragged the aim.</summary>
    private bool _customized;
    private (Vector2 Finger, Vector3 Aim)? _drag;
    private float _stopChangingCameraTime;

    public Vector3 Aim { get; private set; }

    /// <summary>Plays one of the camera's flights and answers its length.</summary>
    public float ActivateOpeningShow()
    {
        (_lastState, _currentState) = (_currentState, State.OPENING_SHOW);
        if (Camera.Main.OrNull()?.Owner.Get<ClipPlayer>() is not { Clips: { Length: > 0 } flights } player)
        {
            return UsualOpening;
        }

        var flight = flights[Chance.Range(0, flights.Length)];
        player.Play(flight.Name);
        return flight.Length;
    }

    public void ActivateBirdsEyeView()
    {
        Aim = default;
        Activate(State.BIRDS_EYE_VIEW, _isTeam ? HEIGHT_TEAM : HEIGHT, FOV_NORMAL, BirdsEyeDistance);
    }

    /// <summary>The fights of a team's three seats lie so far apart that their common middle is an empty meadow.</summary>
    public bool IsInView(Vector3 place) => !_isTeam || MathF.Abs(place.Z - _seat) < _halfSeat;

    /// <summary>Waits behind the red army, looking over it at the enemy, until the fight begins.</summary>
    public void WaitBehind(Vector3 army)
    {
        if (Camera.Main.OrNull() is { } camera)
        {
            (camera.Transform.Position, camera.FieldOfView) = (army + _overTheShoulder, FOV_NORMAL);
            camera.Transform.LookAt(army + _ahead);
        }
    }

    public void ActivateNormal()
    {
        Activate(State.NORMAL, _isTeam ? HEIGHT_TEAM : HEIGHT, FOV_NORMAL, 1);
        (_startTime, _drag, Aim) = (FrameTime.Now + SecondsBeforeSwing, null, _customized ? _lastLookAtPos : Aim);
        _start = Camera.Main.OrNull() is { } camera ? Pose.Of(camera) : default;
    }

    public void ActivateFocusOnTarget(Vector3 lookAtPos)
    {
        Aim = lookAtPos;
        Activate(State.FOCUS_ON_TARGET, _isTeam ? FOCUS_HEIGHT_TEAM : FOCUS_HEIGHT, FOV_MIN, 1);
    }

    public void Update()
    {
        if (Camera.Main.OrNull() is not { } camera || _currentState is State.INVALID or State.OPENING_SHOW)
        {
            return;
        }

        var swings = _currentState == State.NORMAL && _lastState == State.BIRDS_EYE_VIEW;
        if (_currentState == State.NORMAL)
        {
            if (!swings)
            {
                ReadDrag(camera);
            }

            _lastLookAtPos = Aim = _customized ? Aim : MiddleOfTheLiving(camera);
        }

        var swung = (FrameTime.Now - _startTime) / BIRDS_EYE_TO_NORMAL_DURATION;
        if (swings && swung > 1)
        {
            ActivateNormal();
        }
        else
        {
            Place(camera, swings ? _start : Pose.Of(camera),
                Math.Clamp(swings ? swung : NORMAL_ACCELERATION * FrameTime.Delta, 0, 1));
        }

        Battlefield.Current.OrNull()?.m_kUIBattlefield.OrNull()?.ShiftPicture(camera);
    }

    private void Activate(State state, float height, float fov, float distance)
    {
        (_lastState, _currentState) = (_currentState, state);
        (_targetHeight, _targetFov, _targetDistanceMultipler) = (height, fov, distance);
    }

    private void Place(Camera camera, Pose from, float share)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians((IDLE_ROTATE_ANGLE * MathF.Sin(FrameTime.Now)) - ROT_ANGLE));
        var distance = (_isTeam ? DISTANCE_TEAM : DISTANCE) * _targetDistanceMultipler;
        var goal = new Vector3(Aim.X - (distance * cos), _targetHeight * _targetDistanceMultipler, Aim.Z + (distance * sin));
        var place = Vector3.Lerp(from.Place, goal, share);
        var turn = Quaternion.Slerp(from.Turn, Geo.Facing(Aim - place), share);
        camera.Transform.Position = FxShakeCamera.IsShaking ? place + FxShakeCamera.ShakeLocalPosotion : place;
        camera.Transform.Rotation = FxShakeCamera.IsShaking ? FxShakeCamera.ShakeLocalRotation * turn : turn;
        camera.FieldOfView = float.Lerp(from.Fov, _targetFov, share);
    }

    /// <summary>When nobody lives it stays where it is.</summary>
    private Vector3 MiddleOfTheLiving(Camera camera)
    {
        if (Battlefield.Current.OrNull()?.GetWarriors()?.GetLiveWarriorPositions() is not { Count: > 0 } living)
        {
            return Aim;
        }

        living = living.Exists(IsInView) ? living.FindAll(IsInView) : living;
        var place = camera.Transform.Position;
        camera.Transform.Position = _lookout;
        var sight = camera.ViewRay(Bounds.Around([.. living.Select(camera.WorldToView)]).Centre);
        camera.Transform.Position = place;
        if (sight.MeetsPlane(default, Vector3.UnitY, out var distance))
        {
            return sight.At(distance);
        }

        DebugEx.LogWarning("The camera's direction and XZ plane are NOT intersecting!");
        return default;
    }

    /// <summary>A mouse with its button down is a finger too.</summary>
    private void ReadDrag(Camera camera)
    {
        if (Pointer.Touches is not [var finger])
        {
            _drag = null;
        }
        else if (finger.Phase == TouchPhase.Began)
        {
            _drag = (finger.Position, Aim);
        }
        else if (finger.Phase == TouchPhase.Moved && _drag is var (start, aim)
            && (_customized || Vector2.DistanceSquared(finger.Position, start) > MOVING_START_TOLERANT_SQR))
        {
            var limit = new Vector3(MOVING_X_MAX_IN_WORLD, 0, _isTeam ? MOVING_TEAM_Z_MAX_IN_WORLD : MOVING_Z_MAX_IN_WORLD);
            var way = (finger.Position - start) * new Vector2(limit.Z / camera.PixelWidth, limit.X / camera.PixelHeight)
                * MOVING_RATIO_FROM_SCREEN_TO_WORLD;
            (_customized, _stopChangingCameraTime) = (true, 0);
            Aim = Vector3.Clamp(aim + new Vector3(-way.Y - way.X, 0, way.X - way.Y), -limit, limit);
            return;
        }

        _stopChangingCameraTime += FrameTime.Delta;
        _customized &= _stopChangingCameraTime <= CHANGING_TIMEOUT;
    }

    private readonly record struct Pose(Vector3 Place, Quaternion Turn, float Fov)
    {
        public static Pose Of(Camera camera) => new(camera.Transform.Position, camera.Transform.Rotation, camera.FieldOfView);
    }
}
