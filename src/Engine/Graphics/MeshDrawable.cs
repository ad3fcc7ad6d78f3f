using System.Numerics;

namespace Engine;

/// <summary>Draws a mesh where the object stands, each part with the material of its number.</summary>
public sealed class MeshDrawable : Drawable
{
    /// <summary>The mesh itself, which others may draw too.</summary>
    [Layout(Optional = true)]
    public Mesh? Mesh { get; set; }

    public override Bounds WorldBounds => Mesh == null ? new Bounds(Transform.Position, Vector3.Zero) : Mesh.Bounds.Moved(Transform.ToWorld);

    protected internal override void Collect(CameraView view, DrawList list)
    {
        if (Mesh == null)
        {
            return;
        }
        var matrix = Transform.ToWorld;
        var distance = Vector3.Distance(view.Position, WorldBounds.Centre);
        for (var part = 0; part < Mesh.PartStarts.Length; part++)
        {
            if (PartMaterial(part) is { } material)
            {
                ref var item = ref list.Add(material, SortOrder, distance);
                item.Kind = DrawKind.Mesh;
                item.Mesh = Mesh;
                item.Part = part;
                item.Matrix = matrix;
            }
        }
    }
}
