using System.Numerics;
using Engine;
using SkiaSharp;
using Xunit;

namespace Desktop.Tests;

public class QuadTests : ScreenTest
{
    private static readonly Color32 _red = new(255, 0, 0);
    private static readonly Color32 _blue = new(0, 0, 255);

    /// <summary>Left half red, right half blue; the lower row half transparent.</summary>
    private static readonly Texture _picture =
        new(2, 2, [_red, _blue, _red with { A = 128 }, _blue with { A = 128 }]) { Smooth = false };

    private sealed class Board : Drawable
    {
        private readonly QuadBatch _batch = new();

        public QuadMode Mode { set => Modes = [value]; }

        /// <summary>Of quads side by side.</summary>
        public QuadMode[] Modes { get; set; } = [QuadMode.Picture];

        public Vector4 Clip { get; set; }

        public Vector4 Soft { get; set; }

        public override Bounds WorldBounds => new(Vector3.Zero, new Vector3(1e5f));

        protected override void Collect(CameraView view, DrawList list)
        {
            _batch.Clear();
            _batch.GlyphAtlas = _picture;
            var corners = _batch.Add(Modes.Length);
            Vector2[] places = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];
            for (int i = 0; i < corners.Length; i++)
            {
                corners[i] = new QuadVertex
                {
                    Position = new Vector3((places[i % 4] + new Vector2(i / 4, 0)) * 100, 0),
                    Uv = places[i % 4],
                    Colour = Color32.White,
                    Outline = new Color32(0, 255, 0),
                    Mode = (float)Modes[i / 4],
                };
            }

            ref var item = ref list.Add(SharedMaterial!);
            item.Kind = DrawKind.Quads;
            item.Quads = _batch;
            item.Count = Modes.Length;
            item.Matrix = Transform.ToWorld;
            item.Clip = Clip;
            item.ClipSoft = Soft;
        }
    }

    private static Board Add(int x, int y)
    {
        var board = new SceneObject("board").Add<Board>();
        board.Transform.Position = new Vector3(x, y, 0);
        board.SharedMaterial = new Material("Unlit/Transparent Colored") { MainTexture = _picture };
        return board;
    }

    [Fact]
    public void APictureStandsUprightAndBlends()
    {
        Add(100, 100);
        var frame = Draw();
        Assert.Equal(_red, At(frame, 125, 175));
        Assert.Equal(_blue, At(frame, 175, 175));
        Assert.Equal(new Color32(128, 0, 0), At(frame, 125, 125));
        Assert.Equal(new Color32(0, 0, 0), At(frame, 90, 150));
    }

    /// <summary>A processor that draws copies what lies still from the last picture.</summary>
    [Fact]
    public void WhatLiesStillUnderSomethingThatMovesIsSeenWhole()
    {
        var (still, moving) = (Add(100, 100), Add(100, 100));
        for (int x = 100; x <= 400; x += 100)
        {
            moving.Transform.Position = new Vector3(x, 100, -1);
            var frame = Draw();
            Assert.Equal((_red, _blue), (At(frame, 125, 175), At(frame, 175, 175)));
            Assert.Equal(_red, At(frame, x + 25, 175));
            Assert.Equal(new Color32(0, 0, 0), At(frame, x == 300 ? 225 : 325, 175));
        }

        still.Transform.Position = new Vector3(100, 200, 0);
        var after = Draw();
        Assert.Equal((_red, new Color32(0, 0, 0)), (At(after, 125, 275), At(after, 125, 175)));
    }

    [Fact]
    public void APictureThatNobodyHasSeenForLongIsGivenUpAndComesBack()
    {
        var board = Add(100, 100);
        Draw();
        board.Owner.SetActive(false);
        for (int i = 0; i < 400; i++)
        {
            Camera.DrawAnew();
            GameLoop.Tick(0);
        }

        Memory.DropUnused();
        GameLoop.Tick(0);
        Assert.Null(_picture.DeviceCopy);
        board.Owner.SetActive(true);
        Assert.Equal(_red, At(Draw(), 125, 175));
    }

    [Fact]
    public void ModesAndClipsChangeWhatIsSeen()
    {
        Add(0, 0).Mode = QuadMode.Grey;
        Add(100, 0).Mode = QuadMode.Plain;
        Add(200, 0).Mode = QuadMode.Glyph;
        var clipped = Add(300, 0);
        clipped.Mode = QuadMode.Plain;
        clipped.Clip = new Vector4(50, 50, 40, 20);
        clipped.Soft = new Vector4(20, 0, 0, 0);
        var frame = Draw();
        Assert.Equal(new Color32(76, 76, 76), At(frame, 25, 75));
        Assert.Equal(Color32.White, At(frame, 150, 25));
        Assert.Equal(Color32.White, At(frame, 225, 75));
        Assert.Equal(new Color32(0, 0, 0), At(frame, 350, 80));
        Assert.Equal(Color32.White, At(frame, 385, 50));
        Assert.InRange(At(frame, 320, 50).R, 120, 136);
    }

    [Fact]
    public void QuadsOfOneItemAreEachDrawnInTheirOwnWay()
    {
        Add(0, 0).Modes = [QuadMode.Picture, QuadMode.Plain, QuadMode.Grey, QuadMode.Picture, QuadMode.Picture, QuadMode.Glyph];
        var frame = Draw();
        Assert.Equal([_red, Color32.White, new Color32(76, 76, 76), _red, _red, Color32.White],
            Enumerable.Range(0, 6).Select(place => At(frame, (place * 100) + 25, 75)));
    }

    [Fact]
    public void ATargetIsReadAndDrawnTheSameWayUp()
    {
        var target = new RenderTarget(100, 100);
        var second = new SceneObject("second").Add<Camera>();
        second.Flat = true;
        second.FlatSize = 50;
        second.Clear = ClearKind.Color;
        second.Back = Color.Clear;
        second.Target = target;
        second.Depth = -1;
        second.LayerMask = 1 << 5;
        second.Transform.Position = new Vector3(50, 50, -10);
        var seen = Add(0, 0);
        seen.Owner.Layer = 5;
        Camera.LayerMask = 1;
        Add(200, 100).SharedMaterial = new Material("Unlit/Transparent Colored") { MainTexture = target };
        var frame = Draw();
        Assert.Equal(_red, At(frame, 225, 175));
        Assert.Equal(new Color32(0, 0, 128), At(frame, 275, 125));

        var read = target.Read(new PixelRect(0, 50, 100, 50));
        Assert.Equal(_red with { A = 128 }, read.Pixels[10]);
    }

    [Fact]
    public void ChangedPixelsReachTheScreen()
    {
        var picture = new Texture(4, 4, [.. Enumerable.Repeat(_red, 16)]);
        Add(0, 0).SharedMaterial!.MainTexture = picture;
        Draw();
        picture.SetPixels(new PixelRect(0, 0, 2, 2), [_blue, _blue, _blue, _blue]);
        var frame = Draw();
        Assert.Equal(_blue, At(frame, 10, 90));
        Assert.Equal(_red, At(frame, 10, 10));
    }

    [Fact]
    public void OnlyALargeWindowTakesAllOfAFinePicture()
    {
        using var stripes = new SKBitmap(200, 200);
        stripes.Pixels = [.. Enumerable.Range(0, 200 * 200).Select(static i => i % 2 == 0 ? SKColors.White : SKColors.Black)];
        using var file = stripes.Encode(SKEncodedImageFormat.Webp, 100);
        var picture = Texture.FromFile(file.ToArray());
        picture.Density = 2;
        Add(0, 0).SharedMaterial!.MainTexture = picture;
        var target = new RenderTarget(200, 200);
        Camera.Target = target;
        Camera.FlatSize = 50;
        Camera.Transform.Position = new Vector3(50, 50, -10);
        int White()
        {
            GameLoop.Tick(0);
            return target.Read(new PixelRect(0, 0, 200, 200)).Pixels.Count(static pixel => pixel.G > 200);
        }

        Assert.Equal(0, White());
        View.SetSize(2272, 1280);
        Assert.Equal(200 * 200 / 2, White());
    }
}
