using System.Numerics;
using System.Reflection;
using Engine;

namespace Workshop;

/// <summary>
/// Builds the scenes of content/lands: open country that armies cross, in the measures that their rules have. Things, objects and
/// the camera are written as in content/scenes;
/// <see cref="Landscape"/> and <see cref="LandPicture"/> tell the lines for the ground.
/// </summary>
public sealed class LandMaker : IAssetMaker
{
    public const string Folder = "content/lands";

    /// <summary>What a "war" line adds, given the camera: all that the component of that scene looks for.</summary>
    static readonly Dictionary<string, Action<Stage, TemplateNode>> Wars = new()
    {
        ["guilds"] = GuildWarMap.Lay,
        ["countries"] = CountryMap.Lay,
        ["siege"] = SiegeField.Lay,
    };

    public static readonly HashSet<string> Commands =
    [
        "land", "light", "camera", "object", "war", "rise", "level", "patch", "fields",
        "slabs", "ripples", "road", "river", "scatter", "post", "march", "caravan",
    ];

    /// <summary>Options of a scatter that its things take over.</summary>
    static readonly string[] Looked = ["tint", "far"];

    public IEnumerable<MemberInfo> PicksFrom => Recipes.Book;

    public IEnumerable<Asset> Assets() =>
        SceneText.All(Folder).SelectMany(text => text.Variants).AsParallel().AsOrdered().SelectMany(Of);

    public static Stage Build(SceneVariant scene)
    {
        var stage = new Stage(scene);
        var air = stage.Root.Add(new TemplateNode("Light")).Add(nameof(SceneSettings));
        var light = stage.Line("light");
        SceneLights.All[light[0]].Fill(air);
        air.Set(nameof(SceneSettings.FogStart), light.Numbers("fog")[0])
            .Set(nameof(SceneSettings.FogEnd), light.Numbers("fog")[1])
            .Set(nameof(SceneSettings.Exposure), light.Number("exposure", .66f))
            .Set(nameof(SceneSettings.SunDirection), -Vector3.Normalize(stage.TowardsSun));
        Ground(stage);
        var camera = Eye(stage);
        SceneTemplate.Objects(stage.Root, [.. scene.Lines]);
        foreach (var war in stage.Lines("war"))
        {
            Wars[war[0]](stage, camera);
        }

        foreach (var words in scene.Lines.Where(line => LandThings.Knows(line.What)).Select(line => line.Words))
        {
            var spot = Spot.Of(words);
            spot = spot with { Y = spot.Y + stage.Land.HeightAt(new(spot.X, spot.Z)) };
            if (words.Option("rear") == "yes")
            {
                Rear(stage, words, spot);
            }
            else
            {
                stage.Put(stage.Group("Things"), words.Name, KindOf(words), spot);
            }
        }

        Bridges(stage);
        var taken = stage.Group("Things").Children
            .Select(thing => (new Vector2(thing.Position.X, thing.Position.Z), thing.Scale.X * 3)).ToList();
        foreach (var scatter in stage.Lines("scatter"))
        {
            Scatter(stage, scatter, taken);
        }

        if (stage.Fades)
        {
            stage.Group("Terrain").Add(nameof(Client.FadeBlackCtrl));
            stage.Group("Things").Add(nameof(Client.FadeBlackCtrl));
        }

        return stage;
    }

    /// <summary><c>rear=yes</c>: close behind where troops form up, while they do. It moves back when they need the room.</summary>
    static void Rear(Stage stage, Words words, Spot spot)
    {
        var things = stage.Group("Things");
        var rear = things.Children.Find(child => child.Name == Client.BuzhenGridTest.Rear)
            ?? things.Add(new TemplateNode(Client.BuzhenGridTest.Rear) { Active = false });
        var thing = rear.Add(SceneTemplate.Placed(new TemplateNode(words.Name), spot));
        stage.Show(thing, KindOf(words), true);
        if (words.Name == "campfire")
        {
            thing.Add(new TemplateNode("Flames")).Add(nameof(Widgets.UITemplateSpot))
                .Set(nameof(Widgets.UITemplateSpot.template), new AssetName("Fx/Land/Campfire"));
        }
    }

    static IEnumerable<Asset> Of(SceneVariant scene)
    {
        var stage = Build(scene);
        var blend = new PictureLine("blend", 4, 4, "nothing", Folder);
        Asset[] whole =
        [
            Asset.Of($"Scenes/{scene.Name}.scene", () => new Template(stage.Root)),
            Asset.Of(stage.Folder + "land.mesh", stage.Land.ToMesh),
            new(stage.Folder + "painted.webp", () => new LandPicture(stage).ToFile()),
            new(stage.Folder + "blend.png", blend.ToPng) { Recipe = blend.Recipe },
            .. stage.Lines("march").Take(1)
                .Select(_ => Asset.Of("Prefab/Path_Points_Prefab.model", () => GuildWarMap.PathPoints(stage))),
        ];
        string[] inputs = stage.Lines("war").Any()
            ? [scene.Text.File, .. CountryMap.Tables]
            : [scene.Text.File, .. scene.Text.Borrowed];
        return [.. stage.Parts, .. whole.Select(asset => asset with { Inputs = inputs })];
    }

    /// <summary>Things that differ only in place and size share a mesh.</summary>
    static string KindOf(Words words) => string.Join(' ', words.Options
        .Where(option => option.Key is not ("size" or "y" or "rear"))
        .Select(option => $"{option.Key}={option.Value}").Prepend(words.Name));

    /// <summary>Shaders that blend four grounds get the picture as the one that fills what the others leave.</summary>
    static void Ground(Stage stage)
    {
        var shader = stage.Line("land").Option("shader", "TV/TV_terrain").Replace('_', ' ');
        Stage.Draw(stage.Group("Terrain"), new AssetName(stage.Folder + "land"), stage.Add("ground.mat", shader, () =>
        {
            var material = new Material(shader) { Name = "ground", MainTexture = new Texture(1, 1) { Name = "painted" } };
            material.SetTexture("_Splat3", material.MainTexture);
            material.SetTexture("_Control", new Texture(1, 1) { Name = "blend" });
            material.SetVector("_Tiling", Vector4.One);
            return material;
        }));
    }

    /// <summary>"clips=" names the flights of content/art/clips.tsv that the camera brings along.</summary>
    static TemplateNode Eye(Stage stage)
    {
        var words = stage.Line("camera");
        var camera = stage.Root.Add(SceneTemplate.CameraOf(words));
        camera.Parts.Find(part => part.Type == nameof(Camera))!.Set(nameof(Camera.Near), 2f).Set(nameof(Camera.Far), 2000f);
        camera.Add(nameof(ClipPlayer)).Set(nameof(ClipPlayer.Clips), words.Option("clips")
            .Split(',', StringSplitOptions.RemoveEmptyEntries).Select(clip => new AssetName("Clips/" + clip)).ToArray());
        return camera;
    }

    static void Bridges(Stage stage)
    {
        foreach (var (road, river) in stage.Land.Roads.SelectMany(road => stage.Land.Rivers.Select(river => (road, river))))
        {
            foreach (var (place, way) in road.Crossings(river))
            {
                float size = road.Width / 2;
                stage.Put(stage.Group("Things"), "bridge", $"planks length={(int)(river.Width * 1.5f / size) + 1}",
                    Stage.At(place, Stage.FacingOf(way), size));
            }
        }
    }

    /// <summary>
    /// <c>scatter pine,rock x z wide deep count size=2 group=Name far=yes</c>:
    /// as many as find room within that oval.
    /// </summary>
    static void Scatter(Stage stage, Words words, List<(Vector2 Place, float Reach)> taken)
    {
        const int Looks = 2;
        var kinds = words[0].Split(',');
        var (middle, reach) = (Landscape.PointOf(words, 1), Landscape.PointOf(words, 3));
        var random = new Random((int)(middle.X * 7 + middle.Y * 13 + words.Value(5)));
        var look = string.Concat(Looked.Where(option => words.Option(option) != "")
            .Select(option => $" {option}={words.Option(option)}"));
        var group = stage.Group(words.Option("group", "Things"));
        for (int i = 0; i < words.Value(5); i++)
        {
            float angle = random.NextSingle() * MathF.Tau,
                size = words.Number("size", 1) * (.75f + .5f * random.NextSingle());
            var place = middle + reach * new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * MathF.Sqrt(random.NextSingle());
            var kind = kinds[random.Next(kinds.Length)];
            float room = size * LandThings.ReachOf(kind);
            if (room == 0 ? stage.Land.WayGap(place, size) >= size : stage.Land.IsFree(place, room)
                && taken.TrueForAll(other => Vector2.Distance(other.Place, place) > (other.Reach + room) * .6f))
            {
                taken.Add((place, room));
                stage.Put(group, kind, $"{kind} seed={1 + random.Next(Looks)}{look}",
                    Stage.At(place, random.Next(360), size, stage.Land.HeightAt(place) - size * .08f));
            }
        }
    }
}
