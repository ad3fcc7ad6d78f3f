using System.Numerics;
using Client;
using Engine;

namespace Workshop;

/// <summary>
/// The twelve buildings of a guild war, <c>post KIND x z</c> in the order of their numbers, and the roads between them,
/// <c>march FROM TO x,z</c> with the place that each passes. Blue begins at low z, red at high z.
/// </summary>
public static class GuildWarMap
{
    const int BuildingLayer = 16,
        SpotsOnARoad = 3;

    const float Size = 1.7f,
        Reach = 13,
        RoadWidth = 5,
        BlueFrom = -10,
        BlueTo = 250,
        BothViews = 42;

    public static void Lay(Stage stage, TemplateNode camera)
    {
        AssetName Paint(string name, Vector3 tint) => stage.Add(name + ".mat", $"{tint}",
            () => new Material("Lit/Texture") { Name = name, Color = FaceMesh.Colour(tint * 1.25f, 0) });
        var (red, blue) = (Paint("side_red", Army.Red), Paint("side_blue", Army.Blue));
        var flags = Both(side => WarFlag.Cloth(stage, $"flag_{side}", $"Battlefield/flag_{side}"));
        var coats = Both(side => stage.Add($"guard_{side}.mat", side,
            () => new Material("Lit/Texture")
            {
                Name = $"guard_{side}",
                MainTexture = new Texture(1, 1) { Name = $"Soldier/soldiers_{side}_1" },
            }));
        var posts = stage.Lines("post").ToList();
        float middle = posts.Average(post => post.Value(2));
        stage.Land.Roads.AddRange(Marches(stage).Select(march => march.Road));
        foreach (var (post, id) in posts.Select((post, index) => (post, index + 1)))
        {
            var place = Landscape.PointOf(post, 1);
            var spot = Stage.At(place, place.Y > middle ? 180 : 0, Size);
            var building = stage.Put(stage.Group("Buildings"), $"city_building_{id}", post[0], spot);
            building.Layer = BuildingLayer;
            Stage.Box(building, Reach * 2 / Size, 9);
            var isRed = place.Y > middle;
            stage.Dye(building, post[0], isRed ? red : blue);
            Fly(stage, building, id, isRed ? flags.Red : flags.Blue);
            Guard(building, isRed ? coats.Red : coats.Blue);
            stage.Land.Level(place, Reach);
            stage.Yards.Add((place, Reach * 1.5f));
            Marks(stage, id, spot);
        }

        var columns = stage.Group(nameof(WarColumns));
        columns.Add(nameof(WarColumns)).Set(nameof(WarColumns.Men), new AssetName("Soldier/qiangbing_1_Prefab"))
            .Set(nameof(WarColumns.Standard), new AssetName("Soldier/standard_horse"))
            .Set(nameof(WarColumns.Coats), new[] { coats.Red, coats.Blue });
        TemplateNode[] All(string group) => [.. stage.Group(group).Children];
        TemplateNode View(string name, float z) => stage.Group("Views")
            .Add(new TemplateNode(name) { Position = camera.Position with { Z = z }, Rotation = camera.Rotation });
        stage.Group(nameof(SceneQuality)).Add(nameof(SceneQuality))
            .Set("midQualityRoot", stage.Group(nameof(SceneQuality)).Add(new TemplateNode("Clouds")));
        camera.Add(nameof(MotionBlur)).Enabled = false;
        stage.Group(nameof(GuildBattleLevel)).Add(nameof(GuildBattleLevel))
            .Set(nameof(GuildBattleLevel.m_motionBlur), camera)
            .Set(nameof(GuildBattleLevel.m_tGuilds), All("Buildings"))
            .Set(nameof(GuildBattleLevel.m_tChangableMat), new[] { (red, blue), flags, coats }
                .Select(pair => new TemplateData([new(nameof(GuildChangableMat.m_redMat), pair.Item1),
                    new(nameof(GuildChangableMat.m_blueMat), pair.Item2)])).ToArray())
            .Set(nameof(GuildBattleLevel.m_kArrorws), All("Arrows"))
            .Set(nameof(GuildBattleLevel.m_kSelectPos), All("Selections"))
            .Set(nameof(GuildBattleLevel.m_kChangePos), All("Captures"))
            .Set(nameof(GuildBattleLevel.m_kFirePos), All("Fires"))
            .Set(nameof(GuildBattleLevel.m_kPos), All("CloseViews"))
            .Set(nameof(GuildBattleLevel.Columns), columns)
            .Set(nameof(GuildBattleLevel.m_tNormalView), View("Normal", camera.Position.Z))
            .Set(nameof(GuildBattleLevel.m_tSeparator), View("Separator", middle))
            .Set(nameof(GuildBattleLevel.m_tBlueViewBegin), View("BlueBegin", BlueFrom))
            .Set(nameof(GuildBattleLevel.m_tBlueViewEnd), View("BlueEnd", BlueTo))
            .Set(nameof(GuildBattleLevel.m_tRedViewBegin), View("RedBegin", 2 * middle - BlueFrom))
            .Set(nameof(GuildBattleLevel.m_tRedViewEnd), View("RedEnd", 2 * middle - BlueTo));
    }

    /// <summary>
    /// Where warriors march and fight, told by the names and places of objects.
    /// A fight's attacker stands at its object's scale.
    /// </summary>
    public static Template PathPoints(Stage stage)
    {
        static Vector3 OnGround(Vector2 place) => new(place.X, 0, place.Y);
        var root = new TemplateNode("Path_Points_Prefab");
        root.Children.AddRange(stage.Lines("post")
            .Select((post, index) => new TemplateNode($"City{index + 1}") { Position = OnGround(Landscape.PointOf(post, 1)) }));
        var marches = Marches(stage).ToList();
        root.Children.AddRange(marches.SelectMany(march => march.Road.Points.Select((point, i) =>
            new TemplateNode($"{march.From}-{march.To}-{i}") { Position = OnGround(point) })));

        // After the roads: one that a fight names first would count as running forwards.
        foreach (var (at, from, points) in marches.SelectMany(march => new[]
        {
            (march.From, march.To, march.Road.Points), (march.To, march.From, Enumerable.Reverse(march.Road.Points).ToArray()),
        }))
        {
            var way = Vector2.Normalize(points[2] - points[0]);
            for (int i = 0; i < SpotsOnARoad; i++)
            {
                var defender = points[0] + way * (Reach + 2) + new Vector2(way.Y, -way.X) * ((i + 1) % SpotsOnARoad - 1) * 3.5f;
                root.Add(new TemplateNode($"Battle_{at}_{from}")
                {
                    Position = OnGround(defender),
                    Scale = OnGround(defender + way * 4),
                });
            }
        }

        return new Template(root);
    }

    static (AssetName Red, AssetName Blue) Both(Func<string, AssetName> make) => (make("red"), make("blue"));

    /// <summary>
    /// The wind freshens and falls again, so that no two flags keep time for long.
    /// It blows across both the near view and that of the whole map.
    /// </summary>
    static void Fly(Stage stage, TemplateNode building, int id, AssetName cloth)
    {
        var flag = WarFlag.Raise(stage, building, id, new Spot(6.8f, 0, -5, BothViews, .42f), cloth);
        PoseClip[] winds = [WarFlag.Wave("breeze", 2.6f, 14, false), WarFlag.Wave("gust", 1.3f, 30, false), WarFlag.Wave("lull",
            3.4f, 8, false)];
        flag.Add(nameof(ClipPlayer)).Set(nameof(ClipPlayer.Clips),
            winds.Select((_, i) => stage.Add(winds[(i + id) % winds.Length])).ToArray());
        flag.Add(nameof(LoopAnimControl));
    }

    /// <summary>Two men at the gate, who are out of the way when somebody rides through.</summary>
    static void Guard(TemplateNode building, AssetName coat)
    {
        foreach (int side in new[] { -1, 1 })
        {
            var guard = building.Add(new TemplateNode("Guard") { Position = new(side * 1.7f, 0, 9.4f) });
            guard.Add(nameof(ClipPlayer)).Set(nameof(ClipPlayer.AutoPlay), true);
            guard.Add(nameof(BakedDrawable)).Set(nameof(BakedDrawable.Model), new AssetName("Soldier/qiangbing_1_Prefab"))
                .Set(nameof(BakedDrawable.SharedMaterials), new[] { coat });
            Stage.Box(guard, 1.6f, 2);
            guard.Parts[^1].Set(nameof(BoxCollider.IsTrigger), true);
            guard.Add(nameof(GuildCharTrigger));
        }
    }

    static IEnumerable<(int From, int To, Course Road)> Marches(Stage stage)
    {
        var places = stage.Lines("post").Select(post => Landscape.PointOf(post, 1)).ToList();
        return from march in stage.Lines("march")
               let first = (int)march.Value(0)
               let last = (int)march.Value(1)
               select (first, last, new Course(RoadWidth, [places[first - 1], Course.PointOf(march[2]), places[last - 1]]));
    }

    static void Marks(Stage stage, int id, Spot spot)
    {
        var foot = new Vector3(spot.X, 0, spot.Z);
        TemplateNode Mark(string group, float y) =>
            stage.Group(group).Add(new TemplateNode($"{id}") { Position = foot with { Y = y } });

        // The game puts its rings four units above their mark.
        Mark("Selections", -3.7f);
        Mark("Captures", 5);
        Mark("Fires", 6).Children.AddRange([new("Small"), new("Mid"), new("Big")]);

        var arrow = Mark("Arrows", 1);
        var pointer = arrow.Add(new TemplateNode("Pointer") { Scale = new(5) });
        arrow.Active = false;
        stage.Show(pointer, "pointer");
        var bob = new PoseClip("bob", 1)
        {
            Loop = true,
            Tracks = [new("", "position",
                [new(0, new(0, 30, 0, 0)), new(.5f, new(0, 33, 0, 0)), new(1, new(0, 30, 0, 0))], KeyStyle.Ease)],
        };
        pointer.Add(nameof(ClipPlayer)).Set(nameof(ClipPlayer.Default), stage.Add(bob)).Set(nameof(ClipPlayer.AutoPlay), true);

        float front = spot.Facing == 0 ? 1 : -1;

        // The panel of the building takes the left.
        const float Aside = 10;
        stage.Group("CloseViews").Add(Stage.Looking($"{id}", foot + new Vector3(front * Aside, 22, front * 36),
            foot + new Vector3(front * Aside, 4, 0)));
    }
}
