using System.Numerics;
using Engine;

namespace Benchmarks;

/// <summary>Many sprites and glyphs, filled in again for each frame, as moving widgets are.</summary>
internal sealed class Hud : Drawable
{
    public const int Layer = 8;

    private const int SheetSize = 512;
    private const int Columns = 16;
    private readonly QuadBatch _batch = new() { GlyphAtlas = Sheet() };
    private readonly Texture _sprites = Sheet();

    public int Sprites { get; set; }

    public int Glyphs { get; set; }

    /// <summary>As many as there are clips and pictures that end a batch.</summary>
    public int Panels { get; set; } = 1;

    public override Bounds WorldBounds => new(Vector3.Zero, new Vector3(1e6f));

    /// <summary>Before a flat camera whose units are pixels.</summary>
    public static Hud Make(int sprites, int glyphs, int panels)
    {
        var camera = new SceneObject("ui camera").Add<Camera>();
        camera.Flat = true;
        camera.FlatSize = View.Height / 2f;
        camera.Clear = ClearKind.Depth;
        camera.Depth = 1;
        camera.LayerMask = 1 << Layer;
        camera.Transform.Position = new Vector3(View.Width / 2f, View.Height / 2f, -10);
        var hud = new SceneObject("hud") { Layer = Layer }.Add<Hud>();
        hud.SharedMaterial = new Material("Unlit/Transparent Colored");
        (hud.Sprites, hud.Glyphs, hud.Panels) = (sprites, glyphs, panels);
        return hud;
    }

    protected override void Collect(CameraView view, DrawList list)
    {
        _batch.Clear();
        int all = Sprites + Glyphs;
        var corners = _batch.Add(all);
        for (int i = 0; i < all; i++)
        {
            bool glyph = i >= Sprites;
            var size = glyph ? new Vector2(12, 14) : new Vector2(22, 16);
            var place = new Vector2(i % 50 * 22.5f, i / 50 % 40 * 16);
            var uv = new Vector2(i % Columns, i / Columns % Columns) / Columns;
            for (int c = 0; c < 4; c++)
            {
                var corner = new Vector2(c / 2, c is 1 or 2 ? 1 : 0);
                corners[(i * 4) + c] = new QuadVertex
                {
                    Position = new Vector3(place + (corner * size), 0),
                    Uv = uv + (corner / Columns),
                    Colour = Color32.White,
                    Outline = new Color32(42, 27, 23),
                    Mode = (float)(glyph ? QuadMode.Glyph : QuadMode.Picture),
                };
            }
        }

        int part = (all + Panels - 1) / Panels;
        for (int i = 0; i < Panels; i++)
        {
            ref var item = ref list.Add(SharedMaterial!, i);
            item.Kind = DrawKind.Quads;
            item.Quads = _batch;
            item.Texture = _sprites;
            item.First = i * part;
            item.Count = Math.Min(part, all - item.First);
        }
    }

    /// <summary>Round spots with soft edges.</summary>
    private static Texture Sheet()
    {
        const int cell = SheetSize / Columns;
        var pixels = new Color32[SheetSize * SheetSize];
        for (int i = 0; i < pixels.Length; i++)
        {
            var off = new Vector2(i % cell, i / SheetSize % cell) - new Vector2(cell / 2);
            byte ink = (byte)(Math.Clamp((cell / 2) - off.Length(), 0, 1) * 255);
            pixels[i] = new Color32(ink, ink, 120, ink);
        }

        return new Texture(SheetSize, SheetSize, pixels);
    }
}
