using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// A number that changes with whatever flat cameras would draw.
/// What a scene's camera sees moves all the time, and so has none.
/// </summary>
public struct PictureMark()
{
    private const ulong Spread = 0x9E3779B97F4A7C15;

    private ulong _sum = Spread;

    /// <summary>Something moves by itself, so two equal marks don't mean equal pictures.</summary>
    public bool Moves { get; private set; }

    public readonly ulong Sum => _sum;

    public void Take(CameraView view)
    {
        Moves |= !view.Flat || view.Blur > 0;
        if (Moves)
        {
            return;
        }
        TakeWhole(view.ViewProjection);
        TakeWhole(view.Back);
        Take((int)view.Clear, view.Width, view.Height, Number(view.Target));
        for (var i = 0; i < view.Items.Count && !Moves; i++)
        {
            Take(in view.Items[i]);
        }
    }

    public void Take(params ReadOnlySpan<int> numbers) => Take(MemoryMarshal.AsBytes(numbers));

    /// <summary>For types that consist of numbers of one size. Others, and tuples, have padding with random contents.</summary>
    public void TakeWhole<T>(in T value) where T : unmanaged => Take(MemoryMarshal.AsBytes(new ReadOnlySpan<T>(in value)));

    public void Take(in DrawItem item)
    {
        var material = item.Material;
        Moves |= material.Shader.Moves;
        Take((int)item.Kind, item.Part, item.Queue, item.Order);
        Take(Number(material), Number(material.Shader), material.Values.Version);
        TakeWhole(in item.Matrix);
        TakeWhole(in item.Clip);
        TakeWhole(in item.ClipSoft);
        Take(item.Texture);
        foreach (ref readonly var value in material.Values.All)
        {
            Take(value.Object as Texture);
        }
        if (item.Mesh is { } mesh)
        {
            Take(Number(mesh), mesh.Version);
            Take(MemoryMarshal.AsBytes<Matrix4x4>(item.Bones));
        }
        if (item.Crowd is { } crowd)
        {
            Take(Number(crowd.Model));
            Take(MemoryMarshal.AsBytes(crowd.Near));
            Take(MemoryMarshal.AsBytes(crowd.Far));
        }
        if (item.Quads is { } quads)
        {
            Take(quads.GlyphAtlas);
            Take(MemoryMarshal.AsBytes(quads.Vertices.Slice(item.First * 4, item.Count * 4)));
        }
    }

    private void Take(Texture? texture) => Take(Number(texture), texture?.Version ?? 0);

    private void Take(ReadOnlySpan<byte> bytes)
    {
        var words = MemoryMarshal.Cast<byte, ulong>(bytes);
        var sum = _sum;
        foreach (var word in words)
        {
            sum = BitOperations.RotateLeft(sum ^ word, 23) * Spread;
        }
        foreach (var rest in bytes[(words.Length * sizeof(ulong))..])
        {
            sum = BitOperations.RotateLeft(sum ^ rest, 23) * Spread;
        }
        _sum = sum;
    }

    private static int Number(object? thing) => RuntimeHelpers.GetHashCode(thing);
}
