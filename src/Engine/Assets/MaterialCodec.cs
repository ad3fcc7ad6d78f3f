using System.Numerics;

namespace Engine;

/// <summary>Shaders and materials as bytes.</summary>
internal static class MaterialCodec
{
    private enum Kind : byte { Vector, Matrix, Texture }

    public static void Write(BinaryWriter to, Material a)
    {
        to.Write(a.Shader.Name);
        to.Write(a.Queue == a.Shader.Queue ? -1 : a.Queue);
        AssetCodec.WriteEach(to, a.Keywords, static (to, word) => to.Write(word));
        AssetCodec.WriteEach(to, a.Values.All.ToArray(), WriteValue);
    }

    public static Material Read(BinaryReader from, Func<string, Type, Asset?> find)
    {
        var shader = from.ReadString();
        var material = new Material((Shader?)find(shader, typeof(Shader)) ?? Shader.BuiltIn(shader))
        {
            Queue = from.ReadInt32(),
            Keywords = AssetCodec.ReadEach(from, static from => from.ReadString()),
        };
        foreach (var (property, kind, vector, matrix, texture) in AssetCodec.ReadEach(from, ReadValue))
        {
            switch (kind)
            {
                case Kind.Texture: material.SetTexture(property, (Texture?)find(texture, typeof(Texture))); break;
                case Kind.Matrix: material.SetMatrix(property, matrix); break;
                default: material.SetVector(property, vector); break;
            }
        }
        return material;
    }

    public static void WriteShader(BinaryWriter to, Shader a)
    {
        to.Write((byte)a.Blend);
        to.Write(a.Lit);
        to.Write(a.TwoSided);
        to.Write(a.DepthTest);
        to.Write(a.DepthWrite);
        to.Write(a.Queue);
        to.Write(a.Detail);
    }

    public static Shader ReadShader(BinaryReader from) => new()
    {
        Blend = (BlendMode)from.ReadByte(),
        Lit = from.ReadBoolean(),
        TwoSided = from.ReadBoolean(),
        DepthTest = from.ReadBoolean(),
        DepthWrite = from.ReadBoolean(),
        Queue = from.ReadInt32(),
        Detail = from.ReadInt32(),
    };

    private static void WriteValue(BinaryWriter to, ShaderValue value)
    {
        to.Write(value.Property);
        switch (value.Object)
        {
            case Texture texture:
                to.Write((byte)Kind.Texture);
                to.Write(texture.Name);
                break;
            case Matrix4x4 matrix:
                to.Write((byte)Kind.Matrix);
                AssetCodec.WriteArray<Matrix4x4>(to, [matrix]);
                break;
            default:
                to.Write((byte)Kind.Vector);
                AssetCodec.WriteArray<Vector4>(to, [value.Vector]);
                break;
        }
    }

    private static (string Property, Kind Kind, Vector4 Vector, Matrix4x4 Matrix, string Texture) ReadValue(BinaryReader from)
    {
        var property = from.ReadString();
        var kind = (Kind)from.ReadByte();
        return kind switch
        {
            Kind.Texture => (property, kind, default, default, from.ReadString()),
            Kind.Matrix => (property, kind, default, AssetCodec.ReadArray<Matrix4x4>(from)[0], ""),
            _ => (property, kind, AssetCodec.ReadArray<Vector4>(from)[0], default, ""),
        };
    }
}
