using System.Numerics;

namespace Engine;

public enum DrawKind
{
    /// <summary>One part of a mesh.</summary>
    Mesh,

    /// <summary>One part of a mesh that bones move.</summary>
    Skinned,

    /// <summary>Many copies of a baked model.</summary>
    Crowd,

    /// <summary>A range of free quads: widgets, texts, particles, ribbons.</summary>
    Quads,
}

/// <summary>One thing for the device to draw.</summary>
public struct DrawItem
{
    public DrawKind Kind;
    public Material Material;

    /// <summary>From the item's own space to the world.</summary>
    public Matrix4x4 Matrix;

    /// <summary>Of <see cref="DrawKind.Mesh"/> and <see cref="DrawKind.Skinned"/>.</summary>
    public Mesh? Mesh;

    public int Part;

    /// <summary>Number of the drawable that a mesh belongs to, by which the device recognises it in the next frame.</summary>
    public int Source;

    /// <summary>For each bone, the matrix from the mesh in its bind pose to the world.</summary>
    public Matrix4x4[]? Bones;

    public CrowdBatch? Crowd;

    public QuadBatch? Quads;

    /// <summary>The first quad and the number of quads.</summary>
    public int First;
    public int Count;

    /// <summary>
    /// Takes the place of the material's main texture, so that widgets with different pictures can share a material.
    /// </summary>
    public Texture? Texture;

    /// <summary>Quads are seen only inside: centre and half size in the space of the item. All 0 clips nothing.</summary>
    public Vector4 Clip;

    /// <summary>Width of the soft edges inside the clip: left, bottom, right, top.</summary>
    public Vector4 ClipSoft;

    /// <summary>
    /// Low numbers are drawn first. From 2500 on, equal ones are drawn from far to near,
    /// below from near to far.
    /// </summary>
    public int Queue;

    /// <summary>Decides between equal queues.</summary>
    public int Order;
}
