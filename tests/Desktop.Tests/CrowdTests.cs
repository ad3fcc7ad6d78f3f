using System.Numerics;
using Engine;
using Xunit;

namespace Desktop.Tests;

public class CrowdTests : ScreenTest
{
    private static readonly Color32 _red = new(200, 40, 30);

    /// <summary>A board of one metre that lies flat in its second pose. Its upper half has a colour of its own.</summary>
    private static BakedModel Board()
    {
        Vector3[] up =
        [
            new(-.5f, 0, 0), new(-.5f, .5f, 0), new(.5f, .5f, 0), new(.5f, 0, 0),
            new(-.5f, .5f, 0), new(-.5f, 1, 0), new(.5f, 1, 0), new(.5f, .5f, 0),
        ];
        var side = new Color(1, 1, 1, 0);
        var own = new Color(0, 0, 1);
        var mesh = new Mesh
        {
            Points = up,
            Triangles = [0, 1, 2, 0, 2, 3, 4, 5, 6, 4, 6, 7],
            Colours = [side, side, side, side, own, own, own, own],
        };
        mesh.RecalcBounds();
        float normal = BakedModel.PackNormal(-Vector3.UnitZ);
        var poses = up.Select(p => new Vector4(p, normal)).Concat(up.Select(p => new Vector4(p.X, 0, p.Y, normal)));
        return new BakedModel(mesh, [.. poses], [new BakedClip("stand", 0, 1, true), new BakedClip("lie", 1, 1, true)]);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void NearAndFarFiguresLookAlike(int level)
    {
        Quality.Level = level;
        Camera.Flat = false;
        Camera.FieldOfView = 20;
        Camera.Transform.Position = new Vector3(0, .5f, -30);
        var crowd = new SceneObject("crowd").Add<Crowd>();
        crowd.Model = Board();
        crowd.SharedMaterial = new Material("Lit/Texture");
        crowd.Add(new CrowdUnit { Position = new Vector3(-3, 0, 0), Scale = 2, Colour = _red });
        crowd.Add(new CrowdUnit { Position = new Vector3(3, 0, 0), Scale = 2, Clip = 1, Colour = _red });
        float usual = CrowdPlacing.FlatFrom;
        CrowdPlacing.FlatFrom = 1000;
        var near = Draw();
        CrowdPlacing.FlatFrom = 1;
        var far = Draw();
        CrowdPlacing.FlatFrom = usual;

        int scale = (int)(Height / 2 / MathF.Tan(MathF.PI / 18) / 30);
        int x = (Width / 2) - (3 * scale);
        int foot = (Height / 2) - (scale / 2);
        foreach (var frame in new[] { near, far })
        {
            var low = At(frame, x, foot + (scale / 2));
            Assert.True(low.R > 120 && low.B < 90, $"The side's colour is {low}.");
            var high = At(frame, x, foot + (scale * 3 / 2));
            Assert.True(high.B > 120 && high.R < 90, $"Its own colour is {high}.");
            Assert.Equal(new Color32(0, 0, 0), At(frame, x + (6 * scale), foot + scale));
        }
    }
}
