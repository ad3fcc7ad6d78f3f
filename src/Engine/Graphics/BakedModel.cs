using System.Numerics;

namespace Engine;

/// <summary>A clip of a baked model: a run of its poses.</summary>
public readonly record struct BakedClip(string Name, int FirstPose, int Poses, bool Loop)
{
    public float Length(float posesPerSecond) => Poses / posesPerSecond;
}

/// <summary>A mesh of which every pose of every clip is stored, so that thousands of copies need no bones.</summary>
public sealed class BakedModel(Mesh mesh, Vector4[] poses, BakedClip[] clips) : Asset
{
    /// <summary>Triangles, texture coordinates and colours. A colour with alpha 0 stands for the colour of the side.</summary>
    public Mesh Mesh { get; } = mesh;

    /// <summary>For each pose all vertices: the place, and the normal packed by <see cref="PackNormal"/> in w.</summary>
    public Vector4[] Poses { get; } = poses;

    public BakedClip[] Clips { get; } = clips;

    public float PosesPerSecond { get; init; } = 12;

    public int PoseCount => Poses.Length / Math.Max(1, Mesh.Points.Length);

    /// <summary>The number of that clip, or -1. Crowds ask for each figure in each frame.</summary>
    public int Clip(string name)
    {
        for (var i = 0; i < Clips.Length; i++)
        {
            if (Clips[i].Name == name)
            {
                return i;
            }
        }

        return -1;
    }

    /// <summary>Three times 7 bits, which a float holds exactly: (x, y, z) / 2 + 0.5 in 127ths.</summary>
    public static float PackNormal(Vector3 n)
    {
        static int Part(float a) => (int)MathF.Round((a / 2 + 0.5f) * 127);
        return Part(n.X) + Part(n.Y) * 128 + Part(n.Z) * 16384;
    }
}
