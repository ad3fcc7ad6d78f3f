using System.Numerics;
using System.Reflection;
using Engine;

namespace Workshop;

/// <summary>
/// Makes what content/art/models.tsv lists: a path and what stands there.
/// Everything that moves is one template with a baked model of the same name beside it.
/// </summary>
public sealed class ModelMaker : IAssetMaker
{
    const string Table = "content/art/models.tsv",
        Material = "figure",
        Soldiers = "Soldier/",
        RedSide = "Soldier/soldiers_red_1",
        BlueSide = "Soldier/soldiers_blue_1";

    const int PeopleLayer = 12;

    static readonly Dictionary<string, Func<Words, FigureMotion[]>> Kinds = new()
    {
        ["foot"] = words =>
            Figures.Foot(Enum.Parse<Soldier>(words[0]), words.Number("size", 1), CorpsOf(words), IsAtSiege(words)),
        ["rider"] = words =>
            Figures.Horse(words.Hex("coat", 0x7A4A2C), words.Number("size", 1), CorpsOf(words), IsAtSiege(words)),
        ["general"] = words => Figures.Commander(Enum.Parse<Soldier>(words[0])),
        ["standard"] = words => Figures.Standard(Enum.Parse<Soldier>(words[0])),
        ["person"] = words => Figures.Citizen(Dressed(GeneralCast.WithId((int)words.Value(0)), words), words.Number("size", 1),
            words.Option("also")),
        ["engine"] = words => Figures.Engine(Engines.All[words[0]], 1.2f, words.Number("size", 1)),
        ["prop"] = words => Figures.Engine((_, _) => Props.All[words[0]](), 0, words.Number("size", 1)),
    };

    public IEnumerable<MemberInfo> PicksFrom => Recipes.Book;

    public IEnumerable<Asset> Assets()
    {
        var lines = Lines().ToList();
        return lines.SelectMany(line => Of(line.Path, line.Layers))
            .Concat(lines.Select(line => FolderOf(line.Path)).Distinct().SelectMany(LooksOf)).Concat(Heads());
    }

    /// <summary>One model by its path.</summary>
    public static BakedModel Bake(string path) =>
        Lines().Where(line => line.Path == path).Select(line => new Words(line.Layers)).Select(Bake).First();

    /// <summary>The motions of every model by its path; none is baked for it.</summary>
    public static Dictionary<string, FigureMotion[]> Motions() =>
        Lines().Select(line => (line.Path, Words: new Words(line.Layers)))
            .ToDictionary(line => line.Path, line => line.Words.Of(Kinds)(line.Words));

    /// <summary>For everybody who can lead a troop, under the number of his card's picture.</summary>
    static IEnumerable<Asset> Heads() => GeneralCast.Everyone.Select(who =>
        Asset.Of($"{Client.Rider.Heads}{who.Id}.mesh", () => HeadOf(who)) with { Recipe = GeneralCast.RowOf($"{who.Id}") });

    static Mesh HeadOf(General who)
    {
        var head = FaceMesh.Of(Figures.Head(who));
        head.PartStarts = [0];
        return head;
    }

    static bool IsAtSiege(Words words) => words.Option("clips") == "siege";

    static BakedModel Bake(Words words) =>
        FigureBaker.Bake(words.Of(Kinds)(words), round: words.Name is "person" or "foot" or "rider" or "general");

    static Corps CorpsOf(Words words) => Enum.Parse<Corps>(words.Option("corps", nameof(Corps.Line)));

    static General Dressed(General who, Words words) => who with
    {
        ArmorColor = words.Hex("cloth", who.ArmorColor),
        Headgear = Enum.Parse<Headgear>(words.Option("hat", $"{who.Headgear}")),
        Weapon = Enum.Parse<Weapon>(words.Option("holds", $"{who.Weapon}")),
    };

    static IEnumerable<(string Path, string Layers)> Lines() =>
        PictureBook.Lines(Table).SelectMany(row => PathPattern.Expand(row.Cells[0], row.Cells[1]));

    static string FolderOf(string path) => path[..(path.LastIndexOf('/') + 1)];

    static IEnumerable<Asset> Of(string path, string recipe)
    {
        var words = new Words(recipe);
        recipe += words.Name == "person" ? GeneralCast.RowOf(words[0]) : "";
        yield return Asset.Of(path + ".crowd", () => Bake(words)) with { Recipe = recipe };
        yield return Asset.Of(path + ".model", () => TemplateOf(path, words)) with { Recipe = recipe };
    }

    static Template TemplateOf(string path, Words words)
    {
        var root = new TemplateNode(path[(path.LastIndexOf('/') + 1)..]);
        if (path.StartsWith("npc/", StringComparison.Ordinal))
        {
            // The game finds the people of a city by their tag.
            (root.Tag, root.Layer) = ("NPC", PeopleLayer);
        }

        // The wars look for the motions of a troop on its first child.
        var figure = words.Name == "person" || root.Layer == PeopleLayer
            ? root
            : root.Add(new TemplateNode(words.Option("figure", "Figure")));
        if (words.Option("part") is { Length: > 0 } part)
        {
            root.Add(part);
        }

        if (words.Numbers("squad") is [var across, var deep])
        {
            root.Add(nameof(Client.TroopFigure))
                .Set(nameof(Client.TroopFigure.General), new AssetName($"{FolderOf(path)}general_{words.Option("arm")}"))
                .Set(nameof(Client.TroopFigure.Standard), new AssetName($"{FolderOf(path)}standard_{words.Option("arm")}"))
                .Set(nameof(Client.TroopFigure.Across), (int)across)
                .Set(nameof(Client.TroopFigure.Deep), (int)deep)
                .Set(nameof(Client.TroopFigure.Gap), new Vector2(words.Numbers("gap")));
        }

        if (words.Numbers("box") is [var wide])
        {
            root.Add(nameof(BoxCollider)).Set(nameof(BoxCollider.Size), new Vector3(wide));
        }

        if (words.Option("node") is { Length: > 0 } node)
        {
            node.Split('/').Aggregate(root, (above, name) => above.Add(new TemplateNode(name))).Position =
                new(words.Numbers("at"));
        }

        figure.Add(nameof(ClipPlayer)).Set(nameof(ClipPlayer.AutoPlay), true);
        figure.Add(nameof(BakedDrawable)).Set(nameof(BakedDrawable.Model), new AssetName(path))
            .Set(nameof(BakedDrawable.SharedMaterials), new[] { new AssetName(FolderOf(path) + Material) });
        return new Template(root);
    }

    /// <summary>
    /// The colours of a side come from the texture; the game lays another one in for the other side. On the map of the country war
    /// only the soldiers of the player's country get one: there the models' own look is the enemy's.
    /// </summary>
    static IEnumerable<Asset> LooksOf(string folder)
    {
        // What fights goes dark while a skill is shown.
        var side = PictureBook.All[folder == Soldiers ? BlueSide : RedSide];
        var shader = folder is Soldiers or "Equipment/" ? Client.FadeBlackCtrl.FadingShader : "Lit/Texture";
        yield return Asset.Of($"{folder}{Material}.mat",
            () => new Material(shader) { Name = Material, MainTexture = new Texture(1, 1) { Name = folder + Material } });
        yield return new Asset($"{folder}{Material}.png", () => side.ToFile(false))
        {
            Recipe = side.Recipe,
        };
    }
}
