using System.Numerics;

namespace Engine;

/// <summary>Draws a mesh where the object stands, each part with the material of its number.</summary>
public sealed class MeshDrawable : Drawable
{
    private (Bounds Own, int Version) _stood = (default, -1);
    private Bounds _bounds;

    /// <summary>The mesh itself, which others may draw too.</summary>
    [Layout(Optional = true)]
    public Mesh? Mesh { get; set; }

    /// <summary>Most things never move, and every camera asks for all of them in every frame.</summary>
    public override Bounds WorldBounds
    {
        get
        {
            if (Mesh == null)
            {
                return new Bounds(Transform.Position, Vector3.Zero);
            }

            var stands = (Mesh.Bounds, Transform.Version);
            if (_stood != stands)
            {
                (_stood, _bounds) = (stands, Mesh.Bounds.Moved(Transform.ToWorld));
            }

            return _bounds;
        }
    }

    protected internal override void Collect(CameraView view, DrawList list) => AddMesh(view, list, DrawKind.Mesh, Mesh, null);
}
