using System.Numerics;

namespace Engine;

public sealed partial class Transform
{
    private Vector3 _position;
    private Quaternion _rotation = Quaternion.Identity;
    private Vector3 _scale = Vector3.One;
    private Matrix4x4 _toWorld = Matrix4x4.Identity;
    private Matrix4x4 _toLocal = Matrix4x4.Identity;
    private int _version;
    private bool _worldStale;
    private bool _localStale;

    /// <summary>Grows whenever this or an ancestor moves, so that users know when to renew what they derived.</summary>
    public int Version
    {
        get
        {
            // Brings the matrix up to date: Moved() does nothing for a branch that has gone unread since its last move.
            _ = ToWorld;
            return _version;
        }
    }

    public Vector3 LocalPosition
    {
        get => _position;
        set
        {
            if (_position != value)
            {
                _position = value;
                Moved();
            }
        }
    }

    public Quaternion LocalRotation
    {
        get => _rotation;
        set
        {
            if (_rotation != value)
            {
                _rotation = value;
                Moved();
            }
        }
    }

    public Vector3 LocalScale
    {
        get => _scale;
        set
        {
            if (_scale != value)
            {
                _scale = value;
                Moved();
            }
        }
    }

    public Vector3 LocalEuler
    {
        get => Geo.ToEuler(_rotation);
        set => LocalRotation = Geo.FromEuler(value);
    }

    public Vector3 Position
    {
        get => Parent is null ? _position : ToWorld.Translation;
        set => LocalPosition = Parent is null ? value : Parent.PointToLocal(value);
    }

    public Quaternion Rotation
    {
        get => Parent is null ? _rotation : Quaternion.Normalize(Parent.Rotation * _rotation);
        set => LocalRotation = Parent is null ? value : Quaternion.Normalize(Quaternion.Inverse(Parent.Rotation) * value);
    }

    public Vector3 Euler
    {
        get => Geo.ToEuler(Rotation);
        set => Rotation = Geo.FromEuler(value);
    }

    /// <summary>
    /// The product of all scales on the way up; exact as long as no turned object stands in an unevenly scaled one.
    /// </summary>
    public Vector3 WorldScale => Parent is null ? _scale : Parent.WorldScale * _scale;

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Matrix4x4 ToWorld
    {
        get
        {
            if (_worldStale)
            {
                _worldStale = false;
                _toWorld = Geo.Place(_position, _rotation, _scale);
                if (Parent is not null)
                {
                    _toWorld *= Parent.ToWorld;
                }
            }
            return _toWorld;
        }
    }

    public Matrix4x4 ToLocal
    {
        get
        {
            if (_localStale)
            {
                _localStale = false;
                if (!Matrix4x4.Invert(ToWorld, out _toLocal))
                {
                    _toLocal = default; // scaled to nothing: every point falls on the origin
                }
            }
            return _toLocal;
        }
    }

    public Vector3 PointToWorld(Vector3 point) => Vector3.Transform(point, ToWorld);

    public Vector3 PointToLocal(Vector3 point) => Vector3.Transform(point, ToLocal);

    /// <summary>Turns a direction; its length stays.</summary>
    public Vector3 DirectionToWorld(Vector3 direction) => Vector3.Transform(direction, Rotation);

    public void LookAt(Vector3 point)
    {
        var way = point - Position;
        if (way.LengthSquared() > 1e-12f)
        {
            Rotation = Geo.Facing(way);
        }
    }

    /// <summary>Turns about the object's own axes.</summary>
    public void Turn(Vector3 euler) => LocalRotation = Quaternion.Normalize(_rotation * Geo.FromEuler(euler));

    public void ResetLocal()
    {
        LocalPosition = Vector3.Zero;
        LocalRotation = Quaternion.Identity;
        LocalScale = Vector3.One;
    }

    internal void TakePlace(Transform other)
    {
        LocalPosition = other._position;
        LocalRotation = other._rotation;
        LocalScale = other._scale;
    }

    private void Moved()
    {
        if (_worldStale)
        {
            return;
        }
        _version++;
        _worldStale = _localStale = true;
        foreach (var child in _children)
        {
            child.Moved();
        }
    }
}
