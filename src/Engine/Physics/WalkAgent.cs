using System.Numerics;

namespace Engine;

/// <summary>
/// Walks its object to a destination on <see cref="WalkAgents.Map"/>, or straight there where there is no map.
/// Switched off, the object can be placed freely.
/// </summary>
public sealed class WalkAgent : Component
{
    private const float CornerCut = 0.6f;

    /// <summary>
    /// For passing another agent: metres between the middles of the two, how fast one steps aside,
    /// and how many metres or seconds it looks ahead.
    /// </summary>
    private const float PassingRoom = 0.9f;
    private const float SideSpeed = 2.5f;
    private const float LooksAhead = 2.5f;
    private const float SecondsAhead = 0.6f;

    private readonly List<Vector2> _way = [];
    private Vector3? _destination;
    private Vector3 _stood;
    private Vector2 _aside;
    private float _speed;
    private int _next;
    private bool _search;

    /// <summary>Reads back what was set; until then, the agent's own position.</summary>
    public Vector3 Destination
    {
        get => _destination ?? Transform.Position;
        set
        {
            // Asking for the same again and again costs nothing while it is on its way.
            _search |= _destination != value || !Walking;
            _destination = value;
            IsCutOff &= !_search;
        }
    }

    public bool Stopped { get; set; }

    /// <summary>Looks for the way again when the object was placed elsewhere.</summary>
    [Layout(Optional = true)]
    public bool AutoRepath { get; set; } = true;

    [Layout(Optional = true)]
    public float Speed { get; set; } = 3.5f;

    [Layout(Optional = true)]
    public float Acceleration { get; set; } = 8;

    /// <summary>In degrees a second.</summary>
    [Layout(Optional = true)]
    public float TurnSpeed { get; set; } = 360;

    [Layout(Optional = true)]
    public float Radius { get; set; } = 0.5f;

    /// <summary>How far the object's origin stands above the ground.</summary>
    [Layout(Optional = true)]
    public float BaseOffset { get; set; }

    /// <summary>
    /// Steps aside to pass others at arm's length, and then returns to its way.
    /// It never looks for another way because of them.
    /// </summary>
    [Layout(Optional = true)]
    public bool StepsAside { get; set; }

    /// <summary>It is on its way.</summary>
    public bool Walking => !Stopped && _next < _way.Count;

    /// <summary>No way leads to the destination.</summary>
    public bool IsCutOff { get; private set; }

    public Vector3 Velocity { get; private set; }

    internal void Move(float seconds, WalkMap? map)
    {
        Velocity = default;
        if (_destination is not { } destination || seconds <= 0)
        {
            return;
        }
        var place = Transform.Position;
        if (_search || (AutoRepath && Walking && place != _stood))
        {
            _search = false;
            _next = 0;
            _aside = default;
            FindWay(new Vector2(place.X, place.Z), new Vector2(destination.X, destination.Z), map);
        }
        if (!Walking)
        {
            _speed = 0;
            _stood = place;
            return;
        }
        Step(place, seconds, map, destination.Y);
    }

    private protected override void EngineSwitchedOn() => WalkAgents.Live.Join(this);

    private void FindWay(Vector2 from, Vector2 to, WalkMap? map)
    {
        if (map is null)
        {
            _way.Clear();
            _way.Add(to);
        }
        else if (!map.FindWay(from, to, _way))
        {
            _way.Add(from);
            IsCutOff = true;
        }
        RoundCorners(from);
    }

    /// <summary>Cuts each corner a little, within the distance that the map keeps from the walls.</summary>
    private void RoundCorners(Vector2 from)
    {
        if (_way.Count < 2)
        {
            return;
        }
        var corners = _way.ToArray();
        _way.Clear();
        for (var i = 0; i < corners.Length - 1; i++)
        {
            var corner = corners[i];
            var before = Towards(corner, i == 0 ? from : corners[i - 1]);
            var after = Towards(corner, corners[i + 1]);
            for (var t = 0f; t <= 1; t += 0.25f)
            {
                _way.Add(Vector2.Lerp(Vector2.Lerp(before, corner, t), Vector2.Lerp(corner, after, t), t));
            }
        }
        _way.Add(corners[^1]);
    }

    private static Vector2 Towards(Vector2 corner, Vector2 to)
    {
        var length = Vector2.Distance(corner, to);
        return length < 1e-4f ? corner : Vector2.Lerp(corner, to, MathF.Min(CornerCut / length, 0.5f));
    }

    private void Step(Vector3 place, float seconds, WalkMap? map, float height)
    {
        var at = new Vector2(place.X, place.Z) - _aside;
        var left = 0f;
        for (var i = _next; i < _way.Count; i++)
        {
            left += Vector2.Distance(i == _next ? at : _way[i - 1], _way[i]);
        }
        // Slow enough to stop at the end, and no faster than its acceleration has allowed so far.
        _speed = MathF.Min(MathF.Min(Speed, _speed + Acceleration * seconds), MathF.Sqrt(2 * Acceleration * left) + 0.05f);
        var start = at;
        for (var step = _speed * seconds; step > 0 && _next < _way.Count;)
        {
            var to = _way[_next] - at;
            var length = to.Length();
            if (length <= step)
            {
                at = _way[_next++];
                step -= length;
            }
            else
            {
                at += to / length * step;
                step = 0;
            }
        }
        if (StepsAside)
        {
            StepAside(at, at - start, MathF.Max(0, left - _speed * seconds), seconds, map);
        }
        at += _aside;
        var ground = map is null ? MoveTowards(place.Y - BaseOffset, height, _speed * seconds) : map.Height(at);
        Transform.Position = new Vector3(at.X, ground + BaseOffset, at.Y);
        _stood = Transform.Position;
        Velocity = (_stood - place) / seconds;
        Face(at - new Vector2(place.X, place.Z), seconds);
    }

    /// <param name="at">On the way itself.</param>
    /// <param name="left">The distance to the end, where nothing is left of the step aside.</param>
    private void StepAside(Vector2 at, Vector2 way, float left, float seconds, WalkMap? map)
    {
        var wanted = way.LengthSquared() > 1e-10f ? RoomFrom(at, Vector2.Normalize(way)) : default;
        var aside = AtMost(_aside + AtMost(wanted - _aside, SideSpeed * seconds), left / 2);
        _aside = map is null || map.IsOpen(at + aside)
            ? aside
            : AtMost(_aside, MathF.Min(left / 2, MathF.Max(0, _aside.Length() - SideSpeed * seconds)));
    }

    private static Vector2 AtMost(Vector2 way, float length) => way * MathF.Min(1, length / MathF.Max(way.Length(), 1e-6f));

    /// <summary>The step aside that the nearest one ahead asks for.</summary>
    private Vector2 RoomFrom(Vector2 at, Vector2 forward)
    {
        var right = new Vector2(forward.Y, -forward.X);
        var (nearest, aside) = (MathF.Max(LooksAhead, _speed * SecondsAhead), 0f);
        foreach (var other in WalkAgents.Live.Read())
        {
            var place = other.Transform.Position;
            var apart = new Vector2(place.X, place.Z) - at;
            var (ahead, beside) = (Vector2.Dot(apart, forward), Vector2.Dot(apart, right));
            if (other != this && ahead > -PassingRoom / 2 && ahead < nearest && MathF.Abs(beside) < PassingRoom)
            {
                (nearest, aside) = (ahead, beside > 0 ? beside - PassingRoom : beside + PassingRoom);
            }
        }
        return right * aside;
    }

    private void Face(Vector2 way, float seconds)
    {
        if (way.LengthSquared() < 1e-10f)
        {
            return;
        }
        var wanted = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(way.X, way.Y), 0, 0);
        var now = Transform.Rotation;
        var angle = 2 * MathF.Acos(MathF.Min(1, MathF.Abs(Quaternion.Dot(now, wanted)))) * 180 / MathF.PI;
        Transform.Rotation = angle < 0.1f ? wanted : Quaternion.Slerp(now, wanted, MathF.Min(1, TurnSpeed * seconds / angle));
    }

    private static float MoveTowards(float from, float to, float step) =>
        MathF.Abs(to - from) <= step ? to : from + MathF.CopySign(step, to - from);
}
