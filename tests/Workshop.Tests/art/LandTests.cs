using System.Numerics;
using System.Runtime.CompilerServices;
using Client;
using Engine;
using Xunit;

namespace Workshop.Tests.art;

/// <summary>Checks the lands against what the rules of their wars take for granted.</summary>
public sealed class LandTests : IDisposable
{
    private readonly List<string> _errors = [];

    public LandTests()
    {
        // A program lists its components when it is first used, and templates name them by text alone.
        RuntimeHelpers.RunModuleConstructor(typeof(Widgets.UIPicture).Module.ModuleHandle);
        RuntimeHelpers.RunModuleConstructor(typeof(Game).Module.ModuleHandle);
        GameLoop.Reset();
        EngineLog.Logged += Keep;
    }

    public void Dispose()
    {
        EngineLog.Logged -= Keep;
        GameLoop.Reset();
    }

    [Theory]
    [InlineData("08battlefield_new", -84, -40, 60, 44, 0)]
    [InlineData("07battlefield_new_3v3", -84, -150, 60, 154, 0)]
    [InlineData("14Battlefield_cc", 12, -105, 200, 105, 0)]
    [InlineData("14Battlefield_cc", 450, 60, 680, 240, 2)]
    public void TroopsFindTheirFieldLevelAndEmpty(string scene, int left, int near, int right, int far, float height)
    {
        var stage = StageOf(scene);
        Assert.All(stage.Land.ToMesh().Points.Where(IsOnField), point => Assert.Equal(height, point.Y, 2));
        Assert.DoesNotContain(stage.Group("Things").Children,
            thing => thing.Name != "tuft" && thing.Scale.X > 2 && IsOnField(thing.Position));

        bool IsOnField(Vector3 place) => place.X > left && place.X < right && place.Z > near && place.Z < far;
    }

    [Fact]
    public void BesiegersMarchBetweenTheirWorks()
    {
        const int Lane = 20;
        var works = StageOf("14Battlefield_cc").Group("Things").Children.Where(thing =>
            thing.Position is { X: > 12 and < 125, Z: > -100 and < 100 } && LandThings.ReachOf(thing.Name) > 0).ToList();
        Assert.NotEmpty(works);
        Assert.All(works, thing => Assert.Equal(0, thing.Position.Z % Lane, 1f));
    }

    [Fact]
    public void TheGuildWarHasTheRoadsThatWarriorsMayMarch()
    {
        var stage = StageOf("12battle_guild");
        var level = Open(stage).GetBelow<GuildBattleLevel>()!;
        Assert.All([level.m_tGuilds, level.m_kArrorws, level.m_kSelectPos, level.m_kChangePos, level.m_kFirePos],
            marks => Assert.Equal(12, marks.Length));
        Assert.Equal(Enumerable.Range(1, 12).Select(id => id <= 6),
            level.m_tGuilds.Select(building => building.Transform.Position.Z > level.m_tSeparator.Position.Z));

        var points = GuildWarMap.PathPoints(stage).Node!.Children;
        var roads = points.Where(point => point.Name.Contains('-')).GroupBy(point => point.Name[..point.Name.LastIndexOf('-')])
            .Select(road => (Ends: road.Key.Split('-').Select(int.Parse).ToArray(), Points: road.ToList())).ToList();
        Assert.Equal("1-2 1-3 1-6 2-4 3-5 4-6 4-8 5-6 5-9 6-7 7-8 7-9 7-12 8-10 9-11 10-12 11-12".Split(' ').Order(),
            roads.Select(road => string.Join('-', road.Ends.Order())).Order());
        Assert.Equal(12, roads.DistinctBy(road => road.Ends[0]).Count());
        Assert.All(roads, road =>
        {
            Assert.InRange(road.Points.Count, 2, 10);
            Assert.Equal(road.Ends.Select(id => level.m_tGuilds[id - 1].Transform.Position),
                [road.Points[0].Position, road.Points[^1].Position]);
        });
    }

    [Fact]
    public void EveryCityOfTheMapHasAFlagAndItsRoadsEndAtIt()
    {
        var level = Open(StageOf("13CupCountry")).GetBelow<CupCountryLevel>()!;
        var cities = level.m_kCityBuildingList.ToDictionary(city => city.Name, city => city.Transform.Position);
        Assert.Equal(cities.Keys.Select(name => name.Replace("city", "flag")),
            level.m_kFlagTransform.GetAllBelow<SkinnedDrawable>(true).Select(flag => flag.Owner.Name));
        Assert.Equal(level.m_kCamels.Length, level.m_kCamelPaths.Length);

        // The camera cannot be dragged to anything else.
        Assert.All(cities.Values,
            place => Assert.True(place.X + 23 is >= 71 and <= 1105 && place.Z - 180 is >= -148 and <= 600, $"{place}"));
        Assert.All(new TableSource(CountryMap.Tables[1]).Rows.Select(row => row.Cells), road =>
            Assert.Equal(road[1..3].Select(id => cities["city" + id]).Select(place => $"{place.X}|0|{place.Z}"),
                [road[3], road.Last(cell => cell != "NULL")]));
    }

    [Fact]
    public void AGateOpensAndTheWallShowsItsHarm()
    {
        var siege = Open(StageOf("14Battlefield_cc"));
        Assert.All(["camera_gcz", "camera_gcz_blue", "camera_pyz"],
            name => Assert.NotNull(siege.Transform.FindChild("Cameras/" + name)));
        var gate = siege.Transform.FindChild("doors/right_door")!;
        Assert.True(gate.Position.Z > 110);

        var leaf = gate.Child(0);
        var shut = leaf.Forward;
        Play(gate, "open");
        Assert.InRange(Vector3.Dot(shut, leaf.Forward), -.2f, .2f);
        Play(gate, "close");
        Assert.InRange(Vector3.Dot(shut, leaf.Forward), .99f, 1.01f);

        var wall = siege.Transform.FindChild("chengmen")!;
        foreach (var (clip, shown) in new[]
        {
            ("hit1", "harm1"), ("idle2", "harm1"), ("hit3", "harm3"), ("die", "harm4"), ("idle1", "harm0"),
        })
        {
            Play(wall, clip);
            Assert.Equal(shown, Assert.Single(wall.Owner.GetAllBelow<MeshDrawable>(false),
                static part => part.Owner.Name.StartsWith("harm", StringComparison.Ordinal)).Owner.Name);
        }
    }

    [Fact]
    public void TheSmallMapHasAPictureForTheLandOfEveryCity()
    {
        var assets = new MiniMapMaker().Assets().ToList();
        var map = ((Template)AssetCodec.Read(AssetKind.Template, assets[0].Make(), (_, _) => null)).Make();
        Assert.Empty(_errors);
        Assert.All(CountryMap.Cities(), city =>
        {
            var loader = map.Transform.FindChild($"CityArea{city.Id}")!.Child(0).Owner.Get<UITextureLoadResource>()!;
            Assert.NotNull(loader.mTexture);
            Assert.Contains(assets, asset => asset.Path == loader.loadRes + ".png");
        });
    }

    private static Stage StageOf(string scene) => LandMaker.Build(SceneText.All(LandMaker.Folder)
        .SelectMany(text => text.Variants).Single(variant => variant.Name == scene));

    private static void Play(Transform owner, string clip)
    {
        Assert.True(owner.Owner.Get<ClipPlayer>()!.Play(clip), clip);
        for (int i = 0; i < 20; i++)
        {
            GameLoop.Tick(.1f);
        }
    }

    /// <summary>With its clips, but without the meshes, which take long.</summary>
    private SceneObject Open(Stage stage)
    {
        var clips = stage.Parts.Where(part => part.Path.EndsWith(".clip", StringComparison.Ordinal))
            .ToDictionary(part => part.Path[..^".clip".Length]);
        Engine.Asset? Find(string path, Type type) =>
            clips.TryGetValue(path, out var clip) ? AssetCodec.Read(AssetKind.PoseClip, clip.Make(), Find)
            : type == typeof(PoseClip) ? new PoseClip(path, 1)
            : null;
        var scene = new Template(stage.Root, Find).Make();
        Assert.Empty(_errors);
        return scene;
    }

    private void Keep(string text, string stack, LogKind kind)
    {
        // A land is opened without the game's other content, for which some of its components ask at once.
        if (kind is LogKind.Error or LogKind.Exception && !text.StartsWith("SyncLoadResource failed", StringComparison.Ordinal))
        {
            _errors.Add(text);
        }
    }
}
