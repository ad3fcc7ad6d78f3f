using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// One named value for a shader. A texture or a matrix stands in <paramref name="Object"/>,
/// anything else in <paramref name="Vector"/>.
/// </summary>
public readonly record struct ShaderValue(string Property, Vector4 Vector, object? Object);

/// <summary>The values that a shader reads by name. There are few, so they stand in a plain list that the device walks.</summary>
public sealed class ShaderValues
{
    private readonly List<ShaderValue> _all = [];

    /// <summary>Grows with each change.</summary>
    public int Version { get; private set; }

    public ReadOnlySpan<ShaderValue> All => CollectionsMarshal.AsSpan(_all);

    public bool Has(string property) => Find(property) >= 0;

    public void Set(string property, float value) => Put(property, new Vector4(value, 0, 0, 0), null);

    public void Set(string property, Vector4 value) => Put(property, value, null);

    public void Set(string property, Color value) => Put(property, value, null);

    public void Set(string property, Texture? value) => Put(property, default, value);

    public void Set(string property, Matrix4x4 value)
    {
        var i = Find(property);
        if (i < 0 || _all[i].Object is not Matrix4x4 old || old != value)
        {
            Put(property, default, value);
        }
    }

    public Vector4 Vector(string property) => Find(property) is >= 0 and var i ? _all[i].Vector : default;

    public Matrix4x4 Matrix(string property) =>
        Find(property) is >= 0 and var i && _all[i].Object is Matrix4x4 m ? m : Matrix4x4.Identity;

    public Texture? Texture(string property) => Find(property) is >= 0 and var i ? (_all[i].Object as Texture).OrNull() : null;

    public void CopyFrom(ShaderValues other)
    {
        _all.Clear();
        _all.AddRange(other._all);
        Version++;
    }

    private int Find(string property)
    {
        for (var i = 0; i < _all.Count; i++)
        {
            if (_all[i].Property == property)
            {
                return i;
            }
        }
        return -1;
    }

    private void Put(string property, Vector4 vector, object? o)
    {
        var value = new ShaderValue(property, vector, o);
        var i = Find(property);
        if (i < 0)
        {
            _all.Add(value);
        }
        else if (_all[i].Vector == vector && ReferenceEquals(_all[i].Object, o))
        {
            return;
        }
        else
        {
            _all[i] = value;
        }
        Version++;
    }
}
