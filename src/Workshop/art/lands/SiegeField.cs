using System.Numerics;
using Client;
using Engine;
using Widgets;
using static Workshop.CityWall;

namespace Workshop;

/// <summary>
/// The wall with its harms, its three gates, the places of the camera and the flight of arrows.
/// The wall runs along z; the besiegers come from high x.
/// </summary>
public static class SiegeField
{
    const float Facing = 90;

    /// <summary>Seen from the wall: the city burns the more, the more of the wall is gone.</summary>
    static readonly Vector3[] Fires =
        [new(58, 10, -34), new(-30, 9, -40), new(34, 12, -60), new(-66, 10, -44), new(14, 9, -30), new(-96, 8, -34)];

    static readonly Vector2 Middle = new(-Thick / 2, 0);

    /// <summary>Behind the roofs and on the horizon something large burns.</summary>
    static readonly Vector3[] Plumes = [new(-120, 6, -66), new(-136, 6, 88), new(-180, 4, -160), new(-180, 4, 180)];

    public static void Lay(Stage stage, TemplateNode camera)
    {
        Wall(stage);
        Door(stage, "center_door", GateFront - 2, 0);
        foreach (var (name, side) in new[] { ("left_door", -1), ("right_door", 1) })
        {
            stage.Put(stage.Group("Things"), "postern", "postern",
                Stage.At(Middle with { Y = side * (End + PosternHalf) }, Facing));
            Door(stage, name, Thick / 2, side * (End + PosternHalf));
        }

        stage.Group("soldiers");
        stage.Group("Cameras").Children.AddRange(
        [
            Stage.Looking("camera_gcz", camera.Position, new(70, 0, 0)),
            Stage.Looking("camera_gcz_blue", new(-30, 52, 0), new(30, 0, 0)),
            Stage.Looking("camera_pyz", new(643, 34, 150), new(565, 2, 150)),
        ]);

        foreach (var side in new[] { -1, 1 })
        {
            Opener(stage, side);
        }

        foreach (var plume in Plumes)
        {
            Burn(stage.Group("Smoke"), plume, "Fx/Guozhan/Fx_Plume_001");
        }

        foreach (var burnt in stage.Lines("burnt"))
        {
            Burn(stage.Group("Smoke"), new(burnt.Value(0), 0, burnt.Value(1)), "Fx/Ghz/FX_CityFire_Small_01");
        }

        // The curves are an arrow's speed upwards over its flight.
        stage.Group("Battlefield").Add(nameof(CupCountryBattlefield))
            .Set(nameof(CupCountryBattlefield.m_groundCurve), ValueCurve.Line(0, 22, 1, -25))
            .Set(nameof(CupCountryBattlefield.m_groundToWallCurve), ValueCurve.Line(0, 40, 1, -14))
            .Set(nameof(CupCountryBattlefield.m_wallToGroundCurve), ValueCurve.Line(0, 8, 1, -39))
            .Set(nameof(CupCountryBattlefield.m_archerCurve), ValueCurve.Line(0, 22, 1, -25))
            .Set(nameof(CupCountryBattlefield.m_archerDuration), 1.5f)
            .Set(nameof(CupCountryBattlefield.m_archerRandom), .02f)
            .Set(nameof(CupCountryBattlefield.m_redTrees), stage.Group("RedTrees"))
            .Set(nameof(CupCountryBattlefield.m_blueTrees), stage.Group("BlueTrees"));
    }

    static void Burn(TemplateNode parent, Vector3 place, string fire) =>
        parent.Add(new TemplateNode("Fire") { Position = place }).Add(nameof(UITemplateSpot))
            .Set(nameof(UITemplateSpot.template), new AssetName(fire));

    /// <summary>A catapult of the camp that opens the siege, with a shot at the wall.</summary>
    static void Opener(Stage stage, int side)
    {
        var target = stage.Group("Openers").Add(new TemplateNode("Target") { Position = new(.5f, High - 4, side * 62) });
        var catapult = stage.Group("Openers").Add(SceneTemplate.Placed(new TemplateNode("Catapult"),
            Stage.At(new(140, side * 34), -Facing)));
        catapult.Add(nameof(UITemplateSpot)).Set(nameof(UITemplateSpot.template), new AssetName("Guozhan/toushiche_prefab"));
        catapult.Add(nameof(FireBallShooter)).Set(nameof(FireBallShooter.m_dst), target)
            .Set(nameof(FireBallShooter.m_delayedTime), 2.5f + (.3f * side));
    }

    /// <summary>Each clip shows the wall of one degree of harm and hides the others; a hit shakes it.</summary>
    static void Wall(Stage stage)
    {
        var wall = stage.Root.Add(SceneTemplate.Placed(new TemplateNode("chengmen"), Stage.At(Middle, Facing)));
        var degrees = Enumerable.Range(0, WorstHarm + 1).ToList();
        foreach (int harm in degrees)
        {
            var mesh = stage.Show(wall.Add(new TemplateNode($"harm{harm}") { Active = harm == 0 }), $"citywall harm={harm}", true);
            if (harm < WorstHarm)
            {
                stage.Show(wall.Children[^1].Add(new TemplateNode("Watch")), "gatewatch");
                var house = stage.Show(wall.Children[^1].Add(new TemplateNode(CupCountryBattlefield.Gatehouse)),
                    $"gatehouse harm={harm}", true);
                if (harm == 0)
                {
                    stage.Shade(mesh, Stage.At(Middle, Facing));
                    stage.Shade(house, Stage.At(Middle, Facing));
                }
            }

            foreach (var fire in Fires.Take((harm - 1) * 2))
            {
                Burn(wall.Children[^1], fire, "Fx/Ghz/FX_CityFire_Mid_01");
            }
        }

        PoseClip Clip(string name, int shown, float shake) => new(name, 1)
        {
            Tracks =
            [
                .. degrees.Select(harm => new PoseTrack($"harm{harm}", "active", [new(0, new(harm == shown ? 1 : 0))])),
                new($"harm{shown}", "position", [.. Enumerable.Range(0, 11)
                    .Select(i => new PoseKey(i / 10f, new(0, 0, (i % 2 * 2 - 1) * shake * (1 - i / 10f), 0)))]),
            ],
        };
        PoseClip[] clips =
        [
            .. degrees[..^1].Select(harm => Clip($"idle{harm + 1}", harm, 0)),
            .. degrees[1..^1].Select(harm => Clip($"hit{harm}", harm, .35f)), Clip("die", WorstHarm, .7f),
        ];
        wall.Add(nameof(ClipPlayer)).Set(nameof(ClipPlayer.Clips), clips.Select(stage.Add).ToArray());
    }

    static void Door(Stage stage, string name, float front, float z)
    {
        var door = stage.Group("doors").Add(SceneTemplate.Placed(new TemplateNode(name),
            Stage.At(new(Middle.X + front, z), Facing)));
        (string Name, float X, float Shut, float Open)[] leaves = [("Left", DoorHalf, 0, -85), ("Right", -DoorHalf, 180, 265)];
        foreach (var leaf in leaves)
        {
            stage.Show(door.Add(SceneTemplate.Placed(new TemplateNode(leaf.Name), Stage.At(new(leaf.X, 0), leaf.Shut))), "leaf");
        }

        AssetName Swing(string clip, float shutAt, float openAt) => stage.Add(new PoseClip(clip, 1.2f)
        {
            Tracks = [.. leaves.Select(leaf => new PoseTrack(
                leaf.Name, "euler",
                [.. new PoseKey[] { new(shutAt, new(0, leaf.Shut, 0, 0)), new(openAt, new(0, leaf.Open, 0, 0)) }.OrderBy(key => key.Time)],
                KeyStyle.Ease))],
        });
        stage.Show(door.Add(new TemplateNode("Burst") { Active = false }), "burstdoors");

        // They give way inwards, and burst on the ground.
        const float Bursts = .4f;
        AssetName Fall() => stage.Add(new PoseClip("fall", .9f)
        {
            Tracks =
            [
                .. leaves.Select(leaf => new PoseTrack(leaf.Name, "euler",
                    [new(0, new(0, leaf.Shut, 0, 0)), new(Bursts, new(leaf.Shut == 0 ? -70 : 70, leaf.Shut, 0, 0))])),
                .. leaves.Select(leaf =>
                    new PoseTrack(leaf.Name, "active", [new(0, new(1)), new(Bursts, new(0))], KeyStyle.Step)),
                new PoseTrack("Burst", "active", [new(0, new(0)), new(Bursts, new(1))], KeyStyle.Step),
            ],
        });
        door.Add(nameof(ClipPlayer)).Set(nameof(ClipPlayer.Clips),
            new[] { Swing("open", 0, 1.2f), Swing("close", 1.2f, 0), Fall() });
    }
}
