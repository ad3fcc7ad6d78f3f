using System.Numerics;

namespace Engine;

public sealed partial class Emitter
{
    private readonly QuadBatch _quads = new();
    private Particle[] _particles = [];
    private Bounds _bounds;
    private float _age;
    private float _owed;
    private bool _begun;
    private int _round;
    private Vector3 _lastPlace;

    private struct Particle
    {
        public Vector3 Position;
        public Vector3 Velocity;
        public float Age;
        public float Life;
        public float Size;
        public float Angle;
        public float Spin;
    }

    /// <summary>Length of one unit of the settings in the space that the particles move in.</summary>
    private float OwnScale => Local ? 1 : Transform.WorldScale.Y;

    void IMover.Advance()
    {
        var delta = FrameTime.Delta;
        Move(delta);
        if (Emitting)
        {
            Emit(delta);
        }
        Measure();
    }

    protected internal override void Collect(CameraView view, DrawList list)
    {
        if (Count == 0 || PartMaterial(0) is not { } material || ReferenceEquals(list, view.Casters))
        {
            return;
        }
        _quads.Clear();
        var corners = _quads.Add(Count);
        var scale = Transform.WorldScale.Y;
        for (var i = 0; i < Count; i++)
        {
            Fill(corners.Slice(i * 4, 4), _particles[i], view, scale);
        }
        ref var item = ref list.Add(material, SortOrder, Vector3.Distance(view.Position, WorldBounds.Centre));
        item.Kind = DrawKind.Quads;
        item.Quads = _quads;
        item.Count = Count;
    }

    private void Emit(float delta)
    {
        _age += delta;
        if (_age < 0)
        {
            return;
        }
        if (!_begun)
        {
            _begun = true;
            Throw(Burst, 0);
            Throw(Warm ? (int)(Rate * Life.Y) : 0, Life.Y);
        }
        _owed += Rate * delta;
        if (PerMetre > 0)
        {
            // A jump to another place counts as one step.
            _owed += PerMetre * MathF.Min(1, Vector3.Distance(Transform.Position, _lastPlace));
            _lastPlace = Transform.Position;
        }
        Throw((int)_owed, delta);
        _owed -= (int)_owed;
        if (Duration > 0 && _age >= Duration)
        {
            Emitting = Loop && _round++ != Rounds;
            _age = 0;
            Throw(Emitting ? Burst : 0, 0);
        }
    }

    /// <summary>As if they had been thrown one after the other over the last seconds.</summary>
    private void Throw(int count, float seconds)
    {
        count = Math.Min(count, Limit - Count);
        if (_particles.Length < Count + count)
        {
            Array.Resize(ref _particles, Math.Min(Limit, Math.Max(Count + count, _particles.Length * 2)));
        }
        for (var i = 0; i < count; i++)
        {
            var (place, way) = Start();
            var velocity = way * Chance.Range(Speed.X, Speed.Y) + Drift;
            if (!Local)
            {
                place = Transform.PointToWorld(place);
                velocity = Transform.DirectionToWorld(velocity) * Transform.WorldScale.Y;
            }
            var age = seconds * i / count;
            _particles[Count] = new Particle
            {
                Position = place + velocity * age,
                Velocity = velocity,
                Age = age,
                Life = MathF.Max(0.01f, Chance.Range(Life.X, Life.Y)),
                Size = Chance.Range(Size.X, Size.Y),
                Angle = Spin == default ? 0 : Chance.Range(0, MathF.Tau),
                Spin = Chance.Range(Spin.X, Spin.Y) * MathF.PI / 180,
            };
            Count += age < _particles[Count].Life ? 1 : 0;
        }
    }

    private (Vector3 Place, Vector3 Way) Start()
    {
        switch (Shape)
        {
            case EmitterShape.Ball:
                var inside = Chance.InSphere;
                return (inside * ShapeSize.X, inside == default ? Vector3.UnitY : Vector3.Normalize(inside));
            case EmitterShape.Box:
                return (new Vector3(Chance.Range(-1f, 1), Chance.Range(-1f, 1), Chance.Range(-1f, 1)) * ShapeSize, Vector3.UnitY);
            case EmitterShape.Point:
                return (default, Vector3.UnitY);
        }
        var on = Chance.InCircle;
        var place = new Vector3(on.X, 0, on.Y) * ShapeSize.X;
        if (Shape == EmitterShape.Disc)
        {
            return (place, Vector3.UnitY);
        }
        var lean = Chance.InCircle * MathF.Tan(Math.Clamp(Spread, 0, 89) * MathF.PI / 180);
        return (place, Vector3.Normalize(new Vector3(lean.X, 1, lean.Y)));
    }

    private void Move(float delta)
    {
        if (Count == 0)
        {
            return;
        }
        var keep = MathF.Max(0, 1 - Drag * delta);
        var push = delta * OwnScale;
        var living = 0;
        for (var i = 0; i < Count; i++)
        {
            var p = _particles[i];
            p.Age += delta;
            if (p.Age >= p.Life)
            {
                continue;
            }
            p.Velocity = (p.Velocity + Pull * push) * keep;
            if (Turbulence > 0)
            {
                p.Velocity += Chance.InSphere * (Turbulence * push);
            }
            p.Position += p.Velocity * delta;
            p.Angle += p.Spin * delta;
            // They keep their order, or those that overlap would flicker.
            _particles[living++] = p;
        }
        Count = living;
    }

    private void Measure()
    {
        if (Count == 0)
        {
            return;
        }
        Vector3 min = _particles[0].Position, max = min;
        foreach (ref readonly var p in _particles.AsSpan(0, Count))
        {
            min = Vector3.Min(min, p.Position);
            max = Vector3.Max(max, p.Position);
        }
        var reach = new Vector3((MathF.Max(Size.X, Size.Y) + Stretch * (Speed.Y + Drift.Length())) * OwnScale);
        _bounds = Bounds.Between(min - reach, max + reach);
    }

    private void Fill(Span<QuadVertex> corners, in Particle p, CameraView view, float scale)
    {
        var life = p.Age / p.Life;
        var half = p.Size * scale * (SizeOverLife?.Evaluate(life) ?? 1) / 2;
        var centre = Local ? Transform.PointToWorld(p.Position) : p.Position;
        if (!view.Flat && !Lying && Stretch == 0)
        {
            // Nearer and smaller looks the same, but the ground doesn't cut it off.
            var nearer = MathF.Min(0.5f, half / Vector3.Distance(centre, view.Position));
            (centre, half) = (Vector3.Lerp(centre, view.Position, nearer), half * (1 - nearer));
        }
        var (sin, cos) = MathF.SinCos(p.Angle);
        var (across, upright) = Lying ? (Vector3.UnitX, Vector3.UnitZ) : (view.Right, view.Up);
        var right = (across * cos + upright * sin) * half;
        var up = (upright * cos - across * sin) * half;
        if (Stretch > 0 && p.Velocity.LengthSquared() > 1e-6f)
        {
            var way = Local ? Transform.DirectionToWorld(p.Velocity) * scale : p.Velocity;
            var side = Vector3.Cross(way, view.Flat ? view.Forward : centre - view.Position);
            right = side.LengthSquared() > 0 ? Vector3.Normalize(side) * half : right;
            up = Vector3.Normalize(way) * half + way * (Stretch / 2);
        }
        var colour = (Color32)ColourAt(life);
        var frames = (int)(Frames.X * Frames.Y);
        var frame = Math.Clamp((int)(life * frames), 0, Math.Max(0, frames - 1));
        var size = Vector2.One / Frames;
        var low = new Vector2(frame % (int)Frames.X, (int)Frames.Y - 1 - frame / (int)Frames.X) * size;
        corners[0] = new QuadVertex { Position = centre - right - up, Uv = low, Colour = colour };
        corners[1] = new QuadVertex { Position = centre - right + up, Uv = low + size * Vector2.UnitY, Colour = colour };
        corners[2] = new QuadVertex { Position = centre + right + up, Uv = low + size, Colour = colour };
        corners[3] = new QuadVertex { Position = centre + right - up, Uv = low + size * Vector2.UnitX, Colour = colour };
    }

    private Color ColourAt(float life)
    {
        if (Colours.Length < 2)
        {
            return Colours.Length == 0 ? Color.White : Colours[0];
        }
        var at = life * (Colours.Length - 1);
        var first = Math.Min((int)at, Colours.Length - 2);
        return Color.Lerp(Colours[first], Colours[first + 1], at - first);
    }
}
