using System.Numerics;
using Engine;
using Xunit;

namespace Workshop.Tests.art;

public class ModelTests
{
    [Fact]
    public void FacesAreClockwiseSeenFromOutside()
    {
        var solid = new Solid();
        solid.Box(0, 0, 0, 1, 2, 3, Vector3.One);
        solid.Cyl(new(4, 0, 0), new(4, 2, 1), .5f, .2f, 7, Vector3.One);
        solid.Ball(8, 0, 0, 1, 1, 1, Vector3.One);
        Vector3[] middles = [new(0, 1, 0), new(-4, 1, .5f), new(-8, 0, 0)];

        var mesh = FaceMesh.Of(solid);
        for (int i = 0; i < mesh.Triangles.Length; i += 3)
        {
            var (a, b, c) =
                (mesh.Points[mesh.Triangles[i]], mesh.Points[mesh.Triangles[i + 1]], mesh.Points[mesh.Triangles[i + 2]]);
            var middle = middles.MinBy(at => Vector3.Distance(at, a));
            Assert.True(Vector3.Dot(Vector3.Cross(b - a, c - a), a - middle) >= 0, $"face {i / 3} looks inwards");
        }
    }

    [Fact]
    public void AClipIsBakedInItsOwnLengthThoughAnotherShowsTheSameMotion()
    {
        var model = ModelMaker.Bake("Soldier/gongbing_1_Prefab");
        Assert.Equal(1.2f, model.Clips[model.Clip("attack2")].Length(model.PosesPerSecond), .5f / model.PosesPerSecond);
    }

    [Fact]
    public void ASoldierKeepsHisFacesInEveryPoseAndTakesTheColourOfHisSide()
    {
        var soldier = FigureBaker.Bake(Figures.Foot(Soldier.Archer, 1));
        Assert.Equal(0, soldier.Poses.Length % soldier.Mesh.Points.Length);
        Assert.All(soldier.Clips, clip => Assert.InRange(clip.FirstPose + clip.Poses, 1, soldier.PoseCount));
        Assert.All(["idle", "run", "attack1", "attack2", "hit", "die"], name => Assert.True(soldier.Clip(name) >= 0, name));
        Assert.Contains(soldier.Mesh.Uv, uv => uv.X > .25f);
        Assert.Contains(soldier.Mesh.Uv, uv => uv.X < .25f);
    }
}
