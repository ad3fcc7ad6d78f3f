using System.Numerics;

namespace Engine;

/// <summary>Draws a mesh where the object stands, each part with the material of its number.</summary>
public sealed class MeshDrawable : Drawable
{
    /// <summary>The mesh itself, which others may draw too.</summary>
    [Layout(Optional = true)]
    public Mesh? Mesh { get; set; }

    public override Bounds WorldBounds => Mesh == null ? new Bounds(Transform.Position, Vector3.Zero) : Mesh.Bounds.Moved(Transform.ToWorld);

    protected internal override void Collect(CameraView view, DrawList list) => AddMesh(view, list, DrawKind.Mesh, Mesh, null);
}
