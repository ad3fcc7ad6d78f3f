using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>
/// Lets closed windows fade away. The window itself is gone at once, so nothing waits for it and nothing in it can be tapped;
/// what shrinks and fades is its last picture.
/// </summary>
public sealed class Afterimages : Drawable
{
    private const float Time = 0.14f;
    private const float LastScale = 0.96f;

    /// <summary>Over all live panels.</summary>
    private const int Ahead = 900;

    private readonly List<Image> _images = [];

    private sealed record Image(QuadVertex[] Vertices, QuadBatch Quads, DrawItem[] Items, float Since);

    public override Bounds WorldBounds => new(default, new Vector3(1e6f));

    /// <summary>Takes over what a panel drew last.</summary>
    internal void Keep(QuadBatch quads, IEnumerable<DrawItem> items)
    {
        _images.RemoveAll(IsOver);
        _images.Add(new Image(quads.Vertices.ToArray(), new QuadBatch { GlyphAtlas = quads.GlyphAtlas }, [.. items],
            FrameTime.RealNow));
    }

    protected override void Collect(CameraView view, DrawList list)
    {
        _images.RemoveAll(IsOver);
        foreach (var image in _images)
        {
            var gone = Easing.InQuad((FrameTime.RealNow - image.Since) / Time);
            Fade(image, 1 - gone);
            var shrunk = Matrix4x4.CreateScale(float.Lerp(1, LastScale, gone), Transform.Position);
            foreach (var last in image.Items)
            {
                // Pictures may have been unloaded with their window.
                if (last.Texture is not { IsDestroyed: true })
                {
                    ref var item = ref list.Add(last.Material, last.Queue + Ahead, 0, 0);
                    item = last with { Queue = item.Queue, Quads = image.Quads, Matrix = last.Matrix * shrunk };
                }
            }
        }
    }

    private static bool IsOver(Image image) => FrameTime.RealNow - image.Since >= Time;

    private static void Fade(Image image, float alpha)
    {
        image.Quads.Clear();
        var faded = image.Quads.Add(image.Vertices.Length / 4);
        image.Vertices.CopyTo(faded);
        foreach (ref var vertex in faded)
        {
            vertex.Colour.A = (byte)(vertex.Colour.A * alpha);
            vertex.Outline.A = (byte)(vertex.Outline.A * alpha);
        }

        image.Quads.MarkChanged();
    }
}
