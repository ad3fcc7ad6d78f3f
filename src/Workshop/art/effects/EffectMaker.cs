using System.Reflection;
using Engine;
using SkiaSharp;

namespace Workshop;

/// <summary>
/// Makes what content/art/effects.tsv lists: a path and its pieces from back to front, divided by " + ". The words of
/// <see cref="EffectTraits"/> among them are about the whole. A piece with "in=A/B" lies in that child, and <c>mark in=A
/// at=x,y,z</c> is only such a child, for the game to find.
/// </summary>
public sealed class EffectMaker : IAssetMaker
{
    internal const string Table = "content/art/effects.tsv";

    const string Chinese = "zh_CN",
        Circle = "circle",
        Mark = "mark";

    /// <summary>
    /// Effects inside windows are drawn in units of the screen.
    /// Of the two effects for a weather, the main one is in the scene.
    /// </summary>
    static readonly string[] OnScreen = [
        "Fx/UI/", "Fx/Battle/", "Fx/TrainingBook/", "Effect/Card/", "ForceBuildIn/", "Fx/Ghz/Fx_UI_",
        "Fx/Ghz/Fx_yudi", "Fx/Ghz/Fx_GongHui_Icon_", "Fx/Guozhan/Fx_UI_", "Battlefield/Ui", "Battlefield/UI_",
    ];

    /// <summary>What the game lays on meshes of its own.</summary>
    static readonly (string Path, string Texture)[] Materials =
        [
            ("Misc/fx_m_round_battle01", "circle_E8452E"),
            ("Misc/fx_m_round_battle02", "circle_4CC46A"), ("Misc/fx_m_round_battle03", "circle_3E93DE"),
        ];

    const float ScreenUnits = 70;

    public IEnumerable<MemberInfo> PicksFrom => Recipes.Book;

    public IEnumerable<Asset> Assets()
    {
        var lines = PictureBook.Lines(Table).SelectMany(row => PathPattern.Expand(row.Cells[0], row.Cells[1])).ToList();
        var parts = lines.SelectMany(line => Pieces(line.Layers).Where(piece => piece.Name != Mark).Select(piece =>
            (Folder: FolderOf(line.Path), Texture: LookOf(piece), EffectPieces.All[piece.Name].Light)));
        return
        [
            .. lines.SelectMany(Effect),
            .. FieldPictures.All.Select(picture => new Asset(picture.Key + ".png", picture.Value)),
            Asset.Of(FieldPictures.BurningArrows + ".mat", () => MaterialOf(FieldPictures.BurningArrows, false)),
            .. Materials.SelectMany(look => Look(look.Path, look.Texture, false)),
            .. parts.Where(part => part.Texture != "word").Distinct()
                .SelectMany(part => Look(NameOf(part.Folder, part.Texture, part.Light), part.Texture, part.Light)),
            .. parts.Where(part => part.Texture.StartsWith(Circle, StringComparison.Ordinal)).Select(part => part.Folder)
                .Distinct().Select(folder => Asset.Of(folder + "fx_sheet.mesh", Sheet)),
        ];
    }

    static string FolderOf(string path) => path[..(path.LastIndexOf('/') + 1)];

    static string NameOf(string folder, string texture, bool light) => $"{folder}fx_{texture}{(light ? "_light" : "")}";

    static string LookOf(Words piece) => piece.Of(EffectPieces.All).Picture(piece.Option("tint"));

    static IEnumerable<Words> Pieces(string recipe) =>
        recipe.Split(" + ").Select(piece => new Words(piece)).Where(piece => !EffectTraits.All.ContainsKey(piece.Name));

    /// <summary>Words are pictures of their own in each language, and so is the effect that shows them.</summary>
    static IEnumerable<Asset> Effect((string Path, string Layers) line)
    {
        var text = Pieces(line.Layers).FirstOrDefault(piece => piece.Name == "word");
        foreach (var language in text is null ? new string?[] { null } : [null, Chinese])
        {
            yield return Asset.Of(line.Path + ".effect", () => TemplateOf(line.Path, line.Layers)) with
            {
                Recipe = line.Layers,
                Language = language,
            };
            if (text is not null)
            {
                var name = $"{line.Path}_word";
                var layers = $"{text.Option("style", "splash")} \"{text.Option("text").Replace('_', ' ')}\" box=8,80,240,96";
                var picture = new PictureLine(name, 256, 256, layers, Table);
                yield return new Asset(name + ".png", () => picture.ToFile(language is not null))
                {
                    Recipe = picture.Recipe + language,
                    Language = language,
                };
                yield return Asset.Of(name + ".mat", () => MaterialOf(name, false)) with { Recipe = name, Language = language };
            }
        }
    }

    static Template TemplateOf(string path, string recipe)
    {
        var root = new TemplateNode(path[(path.LastIndexOf('/') + 1)..]);
        bool isOnScreen = OnScreen.Any(start => path.StartsWith(start, StringComparison.Ordinal))
            && !path.EndsWith("Main_Prefab", StringComparison.Ordinal);
        float unit = isOnScreen ? ScreenUnits : 1;
        foreach (var (order, words) in Pieces(recipe).Index())
        {
            var holder = words.Option("in").Split('/', StringSplitOptions.RemoveEmptyEntries)
                .Aggregate(root,
                    (above, name) => above.Children.Find(child => child.Name == name) ?? above.Add(new TemplateNode(name)));
            if (words.Numbers("at") is [_, _, _] at)
            {
                holder.Position = new(at);
            }

            if (words.Name == Mark)
            {
                continue;
            }

            var piece = EffectPieces.All[words.Name];

            // A window gives its layer only to the root of what it adds; the scene's camera would draw the rest into the street.
            var node = holder.Add(new TemplateNode(words.Name) { Layer = isOnScreen ? Widgets.Layers.NewUI : 0 });
            piece.Fill(node, words, unit);
            var material = piece.Texture == "word" ? path + "_word" : NameOf(FolderOf(path), LookOf(words), piece.Light);
            if (words.Name == Circle)
            {
                node.Parts[0].Set(nameof(MeshDrawable.Mesh), new AssetName(FolderOf(path) + "fx_sheet"));
            }

            node.Parts[0].Set(nameof(Emitter.SharedMaterials), new[] { new AssetName(material) })
                .Set(nameof(Emitter.CastsShadow), false).Set(nameof(Emitter.SortOrder), order);
        }

        foreach (var words in recipe.Split(" + ").Select(piece => new Words(piece)))
        {
            EffectTraits.All.GetValueOrDefault(words.Name)?.Invoke(root, words);
        }

        return new Template(root);
    }

    static IEnumerable<Asset> Look(string name, string texture, bool light)
    {
        yield return new Asset(name + ".png", () => Particles.ToPng(texture)) { Recipe = texture };
        yield return Asset.Of(name + ".mat", () => MaterialOf(name, light)) with { Recipe = $"{light}" };
    }

    static Material MaterialOf(string name, bool light) =>
        new(light ? "Particles/Additive" : "Particles/Alpha")
        {
            Name = name[(name.LastIndexOf('/') + 1)..],
            MainTexture = new Texture(1, 1) { Name = name },
        };

    /// <summary>Two metres square, looking up.</summary>
    static Mesh Sheet()
    {
        var sheet = new Mesh
        {
            Points = [new(-1, 0, -1), new(-1, 0, 1), new(1, 0, 1), new(1, 0, -1)],
            Normals = [.. Enumerable.Repeat(System.Numerics.Vector3.UnitY, 4)],
            Uv = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
            Triangles = [0, 1, 2, 0, 2, 3],
        };
        sheet.RecalcBounds();
        return sheet;
    }
}
