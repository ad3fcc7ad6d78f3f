using System.Numerics;

namespace Engine;

/// <summary>Draws a mesh that follows the transforms of its bones.</summary>
public sealed class SkinnedDrawable : Drawable
{
    private Matrix4x4[] _pose = [];

    [Layout(Optional = true)]
    public Mesh? Mesh { get; set; }

    /// <summary>In the order of the mesh's bind poses.</summary>
    [Layout(Optional = true)]
    public Transform[] Bones { get; set; } = [];

    /// <summary>Holds the mesh in every pose, in the object's own space.</summary>
    [Layout(Optional = true)]
    public Bounds LocalBounds { get; set; }

    /// <summary>The bounds follow the bones wherever they go, in place of <see cref="LocalBounds"/>.</summary>
    [Layout(Optional = true)]
    public bool UpdateOffScreen { get; set; }

    public override Bounds WorldBounds
    {
        get
        {
            if (!UpdateOffScreen || Mesh == null || Mesh.BindPoses.Length == 0)
            {
                return (LocalBounds == default && Mesh != null ? Mesh.Bounds : LocalBounds).Moved(Transform.ToWorld);
            }
            Pose();
            var bounds = Mesh.Bounds.Moved(_pose[0]);
            foreach (var bone in _pose)
            {
                bounds = bounds.With(Mesh.Bounds.Moved(bone));
            }
            return bounds;
        }
    }

    /// <summary>A plain mesh in the present pose, in the object's own space.</summary>
    public Mesh Bake()
    {
        var baked = new Mesh();
        if (Mesh == null)
        {
            return baked;
        }
        Pose();
        var back = Transform.ToLocal;
        var points = new Vector3[Mesh.Points.Length];
        var normals = new Vector3[Mesh.Normals.Length];
        for (var i = 0; i < points.Length; i++)
        {
            var m = Blend(i) * back;
            points[i] = Vector3.Transform(Mesh.Points[i], m);
            if (i < normals.Length)
            {
                normals[i] = Vector3.Normalize(Vector3.TransformNormal(Mesh.Normals[i], m));
            }
        }
        baked.Points = points;
        baked.Normals = normals;
        baked.Uv = Mesh.Uv;
        baked.Colours = Mesh.Colours;
        baked.Triangles = Mesh.Triangles;
        baked.PartStarts = Mesh.PartStarts;
        baked.RecalcBounds();
        return baked;
    }

    protected internal override void Collect(CameraView view, DrawList list)
    {
        if (Mesh != null)
        {
            Pose();
            AddMesh(view, list, DrawKind.Skinned, Mesh, _pose);
        }
    }

    private void Pose()
    {
        var binds = Mesh!.BindPoses;
        if (_pose.Length != binds.Length)
        {
            _pose = new Matrix4x4[binds.Length];
        }
        for (var i = 0; i < binds.Length; i++)
        {
            var bone = i < Bones.Length ? Bones[i].OrNull() : null;
            _pose[i] = binds[i] * (bone ?? Transform).ToWorld;
        }
    }

    private Matrix4x4 Blend(int vertex)
    {
        if (vertex >= Mesh!.Weights.Length || _pose.Length == 0)
        {
            return Transform.ToWorld;
        }
        var w = Mesh.Weights[vertex];
        return _pose[w.Bone0] * w.Weights.X + _pose[w.Bone1] * w.Weights.Y + _pose[w.Bone2] * w.Weights.Z
            + _pose[w.Bone3] * w.Weights.W;
    }
}
