using System.Collections;
using System.Numerics;

namespace Engine;

/// <summary>
/// Template data as bytes. References are written as the number of the object or component,
/// counted depth first.
/// </summary>
internal sealed class TemplateCodec
{
    private readonly Dictionary<object, int> _numbers = new(ReferenceEqualityComparer.Instance);
    private readonly List<object> _made = [];

    private enum Kind : byte
    {
        Null,
        False,
        True,
        Int,
        Long,
        Float,
        Double,
        Text,
        Vector2,
        Vector3,
        Vector4,
        Quaternion,
        Color,
        Curve,
        Reference,
        Asset,
        List,
        Data,
    }

    public static void Write(BinaryWriter to, TemplateNode root)
    {
        var codec = new TemplateCodec();
        codec.Number(root);
        codec.WriteNode(to, root);
        codec.WriteFields(to, root);
    }

    public static TemplateNode Read(BinaryReader from)
    {
        var codec = new TemplateCodec();
        var root = codec.ReadNode(from);
        codec.ReadFields(from, root);
        return root;
    }

    private void Number(TemplateNode node)
    {
        _numbers.Add(node, _numbers.Count);
        foreach (var part in node.Parts)
        {
            _numbers.Add(part, _numbers.Count);
        }
        foreach (var child in node.Children)
        {
            Number(child);
        }
    }

    private void WriteNode(BinaryWriter to, TemplateNode node)
    {
        to.Write(node.Name);
        to.Write(node.Tag);
        to.Write((byte)node.Layer);
        to.Write(node.Active);
        WriteNumbers(to, node.Position.X, node.Position.Y, node.Position.Z);
        WriteNumbers(to, node.Rotation.X, node.Rotation.Y, node.Rotation.Z, node.Rotation.W);
        WriteNumbers(to, node.Scale.X, node.Scale.Y, node.Scale.Z);
        AssetCodec.WriteEach(to, node.Parts, static (to, part) =>
        {
            to.Write(part.Type);
            to.Write(part.Enabled);
        });
        AssetCodec.WriteEach(to, node.Children, WriteNode);
    }

    private TemplateNode ReadNode(BinaryReader from)
    {
        var node = new TemplateNode(from.ReadString())
        {
            Tag = from.ReadString(),
            Layer = from.ReadByte(),
            Active = from.ReadBoolean(),
            Position = ReadVector3(from),
            Rotation = ReadQuaternion(from),
            Scale = ReadVector3(from),
        };
        _made.Add(node);
        node.Parts.AddRange(AssetCodec.ReadEach(from,
            static from => new TemplatePart(from.ReadString()) { Enabled = from.ReadBoolean() }));
        _made.AddRange(node.Parts);
        node.Children.AddRange(AssetCodec.ReadEach(from, ReadNode));
        return node;
    }

    private void WriteFields(BinaryWriter to, TemplateNode node)
    {
        foreach (var part in node.Parts)
        {
            AssetCodec.WriteEach(to, part.Fields, WriteField);
        }
        foreach (var child in node.Children)
        {
            WriteFields(to, child);
        }
    }

    private void ReadFields(BinaryReader from, TemplateNode node)
    {
        foreach (var part in node.Parts)
        {
            part.Fields.AddRange(AssetCodec.ReadEach(from, ReadField));
        }
        foreach (var child in node.Children)
        {
            ReadFields(from, child);
        }
    }

    private void WriteField(BinaryWriter to, TemplateField field)
    {
        to.Write(field.Name);
        WriteValue(to, field.Value);
    }

    private TemplateField ReadField(BinaryReader from) => new(from.ReadString(), ReadValue(from));

    private void WriteValue(BinaryWriter to, object? value)
    {
        void Start(Kind kind) => to.Write((byte)kind);
        switch (value)
        {
            case null: Start(Kind.Null); break;
            case bool b: Start(b ? Kind.True : Kind.False); break;
            case int i: Start(Kind.Int); to.Write(i); break;
            case long l: Start(Kind.Long); to.Write(l); break;
            case float f: Start(Kind.Float); to.Write(f); break;
            case double d: Start(Kind.Double); to.Write(d); break;
            case string s: Start(Kind.Text); to.Write(s); break;
            case Enum e: Start(Kind.Text); to.Write(e.ToString()); break;
            case Vector2 v: Start(Kind.Vector2); WriteNumbers(to, v.X, v.Y); break;
            case Vector3 v: Start(Kind.Vector3); WriteNumbers(to, v.X, v.Y, v.Z); break;
            case Vector4 v: Start(Kind.Vector4); WriteNumbers(to, v.X, v.Y, v.Z, v.W); break;
            case Quaternion q: Start(Kind.Quaternion); WriteNumbers(to, q.X, q.Y, q.Z, q.W); break;
            case Color c: Start(Kind.Color); WriteNumbers(to, c.R, c.G, c.B, c.A); break;
            case Color32 c: WriteValue(to, (Color)c); break;
            case ValueCurve curve:
                Start(Kind.Curve);
                to.Write((byte)curve.Ends);
                AssetCodec.WriteArray<CurveKey>(to, curve.Keys.ToArray());
                break;
            case TemplateNode or TemplatePart: Start(Kind.Reference); to.Write(NumberOf(value)); break;
            case AssetName name: Start(Kind.Asset); to.Write(name.Path); break;
            case TemplateData data: Start(Kind.Data); AssetCodec.WriteEach(to, data.Fields, WriteField); break;
            case IEnumerable list: Start(Kind.List); AssetCodec.WriteEach(to, list.Cast<object?>().ToArray(), WriteValue); break;
            default: throw new ArgumentException($"A template can't hold a {value.GetType().Name}.");
        }
    }

    private object? ReadValue(BinaryReader from) => (Kind)from.ReadByte() switch
    {
        Kind.Null => null,
        Kind.False => false,
        Kind.True => true,
        Kind.Int => from.ReadInt32(),
        Kind.Long => from.ReadInt64(),
        Kind.Float => from.ReadSingle(),
        Kind.Double => from.ReadDouble(),
        Kind.Text => from.ReadString(),
        Kind.Vector2 => new Vector2(from.ReadSingle(), from.ReadSingle()),
        Kind.Vector3 => ReadVector3(from),
        Kind.Vector4 => new Vector4(ReadVector3(from), from.ReadSingle()),
        Kind.Quaternion => ReadQuaternion(from),
        Kind.Color => new Color(from.ReadSingle(), from.ReadSingle(), from.ReadSingle(), from.ReadSingle()),
        Kind.Curve => ReadCurve(from),
        Kind.Reference => _made[from.ReadInt32()],
        Kind.Asset => new AssetName(from.ReadString()),
        Kind.Data => new TemplateData(AssetCodec.ReadEach(from, ReadField)),
        Kind.List => AssetCodec.ReadEach(from, ReadValue),
        var kind => throw new InvalidDataException($"it holds a value of an unknown kind {kind}"),
    };

    private int NumberOf(object target) => _numbers.TryGetValue(target, out var number)
        ? number
        : throw new ArgumentException(
            $"A field refers to \"{(target as TemplateNode)?.Name ?? (target as TemplatePart)?.Type}\" outside its template.");

    private static ValueCurve ReadCurve(BinaryReader from)
    {
        var ends = (CurveEnd)from.ReadByte();
        return new ValueCurve(AssetCodec.ReadArray<CurveKey>(from)) { Ends = ends };
    }

    private static Vector3 ReadVector3(BinaryReader from) => new(from.ReadSingle(), from.ReadSingle(), from.ReadSingle());

    private static Quaternion ReadQuaternion(BinaryReader from) =>
        new(from.ReadSingle(), from.ReadSingle(), from.ReadSingle(), from.ReadSingle());

    private static void WriteNumbers(BinaryWriter to, params ReadOnlySpan<float> numbers)
    {
        foreach (var number in numbers)
        {
            to.Write(number);
        }
    }
}
