using System.Numerics;
using Client.Tests.ui;
using Engine;
using Shared;
using Xunit;

namespace Client.Tests.battle_view;

public sealed class RanksTests : WindowTest
{
    private static readonly Vector3[] _slots = [default, new(-4, 0, 0), new(3, 0, 0)];

    [Fact]
    public void SquadsComeForTheBattleKeepTheirPlacesAndFallWithTheirUnit()
    {
        var (man, general) = (Model(), Model());
        var units = Array.ConvertAll(_slots, _ => Unit(man, general));
        Ranks.Muster(units, null, ESide.SIDE_Red);
        Tick();
        var men = units[0].GetAllBelow<Crowd>().Single(crowd => crowd.Model == man);
        Assert.Equal((0, general), (men.Count, units[0].GetBelow<BakedDrawable>()!.Model));

        Ranks.Muster(units, _slots, ESide.SIDE_Red);
        units[1].Transform.Position = new Vector3(0, 0, 30);
        Tick(40);
        Assert.Equal([(-2, 0), (5, 0)],
            men.Units.Take(men.Count).Select(one => ((int)MathF.Round(one.Position.X), (int)MathF.Round(one.Position.Z))));

        units[2].GetBelow<BakedDrawable>()!.Play("die");
        units[0].Transform.Position = new Vector3(0, 0, 10);
        Tick(20);
        Assert.Equal([("idle", 10), ("die", 0)],
            men.Units.Take(men.Count).Select(one => (man.Clips[one.Clip].Name, (int)MathF.Round(one.Position.Z))));

        units[2].SetActive(false);
        Tick();
        Assert.Equal([false, true], men.Units.Take(men.Count).Select(one => one.Hidden));
    }

    private static BakedModel Model() => new(new Mesh { Points = new Vector3[3], Triangles = [0, 1, 2] }, new Vector4[6],
        [new("idle", 0, 1, true), new("die", 1, 1, false)]);

    private static SceneObject Unit(BakedModel man, BakedModel general)
    {
        var look = new SceneObject("unit").Add<TroopFigure>();
        (look.General, look.Standard, look.Across, look.Deep, look.Gap) = (general, general, 2, 1, new Vector2(2));
        new SceneObject("Figure", look.Transform).Add<BakedDrawable>().Model = man;
        return look.Owner;
    }
}
