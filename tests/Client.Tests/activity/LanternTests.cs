using System.Numerics;
using Client.Tests.city;
using Engine;
using Shared;
using Xunit;

namespace Client.Tests.activity;

/// <summary>The lights of a holiday night, which nobody can reach.</summary>
public sealed class LanternTests : CityTest
{
    [Fact]
    public void ALotusLampStartsOverAtTheEndOfItsPath()
    {
        var lamp = new SceneObject("lamp").Add<LianHuaDengMoving>();
        (lamp.speed, lamp.posID) = (2, 6);
        lamp.SetData([.. Enumerable.Range(0, 8).Select(static point => new Vector3(point, 0, 0))]);
        Assert.Equal((7, 6f), (lamp.posID, lamp.Transform.Position.X));
        Assert.True(Within(5, () => lamp.posID == 1));
        Assert.InRange(lamp.Transform.Position.X, 0, 0.2f);
        Assert.Equal(Vector3.UnitX, lamp.direct);
    }

    [Fact]
    public void ASkyLanternRisesFromOneOfItsPlacesAndBeginsAnew()
    {
        Enter(ELevel.LVL_Town);
        var lantern = new SceneObject("lantern").Add<KMMoving>();
        (lantern.speed, lantern.targetHigth) = (4, 20);
        lantern.initPos();
        List<Vector3> starts =
            [.. CSVLKMPath.Instance().m_kItems.Values.Where(static row => row.nScence == CityHelper.CurrentMap())
                .Select(static row => UILianHuaDeng.strToVector(row.strPosition))];
        Assert.Equal(starts, lantern.posList);
        var before = lantern.Transform.Position.Y;
        Assert.True(Within(10, () => lantern.Transform.Position.Y < before));
        Assert.Contains(starts, start => Vector3.Distance(start, lantern.Transform.Position) < 1);
    }
}
