using System.Numerics;

namespace Engine;

/// <summary>Meshes and baked models as bytes.</summary>
internal static class MeshCodec
{
    public static void Write(BinaryWriter to, Mesh a)
    {
        AssetCodec.WriteArray<Vector3>(to, a.Points);
        AssetCodec.WriteArray<Vector3>(to, a.Normals);
        AssetCodec.WriteArray<Vector2>(to, a.Uv);
        AssetCodec.WriteArray<Color>(to, a.Colours);
        AssetCodec.WriteArray<int>(to, a.Triangles);
        AssetCodec.WriteArray<int>(to, a.PartStarts);
        AssetCodec.WriteArray<BoneWeight>(to, a.Weights);
        AssetCodec.WriteArray<Matrix4x4>(to, a.BindPoses);
        AssetCodec.WriteArray<Bounds>(to, [a.Bounds]);
    }

    public static Mesh Read(BinaryReader from)
    {
        var mesh = new Mesh
        {
            Points = AssetCodec.ReadArray<Vector3>(from),
            Normals = AssetCodec.ReadArray<Vector3>(from),
            Uv = AssetCodec.ReadArray<Vector2>(from),
            Colours = AssetCodec.ReadArray<Color>(from),
            Triangles = AssetCodec.ReadArray<int>(from),
            PartStarts = AssetCodec.ReadArray<int>(from),
            Weights = AssetCodec.ReadArray<BoneWeight>(from),
            BindPoses = AssetCodec.ReadArray<Matrix4x4>(from),
            Bounds = AssetCodec.ReadArray<Bounds>(from)[0],
        };
        // The device takes the indices as they are, so a wrong one must not get that far.
        if (Array.Exists(mesh.Triangles, i => i < 0 || i >= mesh.Points.Length))
        {
            throw new InvalidDataException("a triangle names a missing point");
        }
        return mesh;
    }

    public static void WriteBaked(BinaryWriter to, BakedModel a)
    {
        Write(to, a.Mesh);
        to.Write(a.PosesPerSecond);
        AssetCodec.WriteArray<Vector4>(to, a.Poses);
        AssetCodec.WriteEach(to, a.Clips, static (to, clip) =>
        {
            to.Write(clip.Name);
            to.Write(clip.FirstPose);
            to.Write(clip.Poses);
            to.Write(clip.Loop);
        });
    }

    public static BakedModel ReadBaked(BinaryReader from)
    {
        var mesh = Read(from);
        var rate = from.ReadSingle();
        var poses = AssetCodec.ReadArray<Vector4>(from);
        var clips = AssetCodec.ReadEach(from,
            static from => new BakedClip(from.ReadString(), from.ReadInt32(), from.ReadInt32(), from.ReadBoolean()));
        return new BakedModel(mesh, poses, clips) { PosesPerSecond = rate };
    }
}
