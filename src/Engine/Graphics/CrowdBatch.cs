using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>One figure of a crowd, as the device gets it.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct CrowdInstance
{
    public Vector3 Position;

    /// <summary>About y, in radians; 0 looks along z.</summary>
    public float Yaw;

    /// <summary>Two poses of the model and how far it is from the first to the second.</summary>
    public float Pose0;
    public float Pose1;
    public float Blend;
    public float Scale;
    public Color32 Colour;

    /// <summary>What the lamps around it add to its light.</summary>
    public Vector3 Lamps;
    public bool CastsShadow;
}

/// <summary>Copies of one baked model. The far ones are small enough for flat pictures of it.</summary>
public sealed class CrowdBatch(BakedModel model)
{
    private CrowdInstance[] _near = [];
    private CrowdInstance[] _far = [];
    private int _nearCount;
    private int _farCount;

    public BakedModel Model { get; } = model;

    public ReadOnlySpan<CrowdInstance> Near => _near.AsSpan(0, _nearCount);

    public ReadOnlySpan<CrowdInstance> Far => _far.AsSpan(0, _farCount);

    internal void Clear() => _nearCount = _farCount = 0;

    internal void Reserve(int more)
    {
        Grow(ref _near, _nearCount + more);
        Grow(ref _far, _farCount + more);
    }

    /// <summary>Room for it must have been reserved.</summary>
    internal ref CrowdInstance Add(bool far) => ref far ? ref _far[_farCount++] : ref _near[_nearCount++];

    private static void Grow(ref CrowdInstance[] array, int length)
    {
        if (array.Length < length)
        {
            Array.Resize(ref array, Math.Max(length, array.Length * 2));
        }
    }
}
