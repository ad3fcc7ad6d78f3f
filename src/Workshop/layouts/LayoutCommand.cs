using System.Collections.Concurrent;
using System.Diagnostics;
using Engine;
using Widgets;

namespace Workshop;

/// <summary>Starts, checks and draws layouts.</summary>
internal sealed class LayoutCommand : ICommand
{
    private const string Usage = """
        layout new CLASS                   prints a first layout for a component class, with all its fields
        layout check [LAYOUT ...]          lists what is wrong, with file and line
        layout preview LAYOUT [options]    draws a layout as the game does
            --out FILE --size 2340x1080 --cut 80 --lang th --alt NAME --at SECONDS --taps
        layout watch [LAYOUT ...]          redraws and checks layouts as you save them
        layout words [ELEMENT]             lists elements and their attributes, those of content/layouts/shared too
        layout build                       compiles all layouts and writes the schema for editors
        """;

    public string Name => "layout";

    public string Help => "new | check | preview | watch | words | build: the layouts of windows";

    public int Run(string[] arguments)
    {
        var rest = arguments.Length > 1 ? arguments[1..] : [];
        switch (arguments.FirstOrDefault())
        {
            case "new" when rest.Length == 1:
                return LayoutScaffold.Print(rest[0], Console.Out);
            case "check":
                return Check(rest);
            case "preview" when rest.Length > 0:
                return Preview(rest);
            case "watch":
                return Watch(rest);
            case "words":
                PrintWords(rest);
                return 0;
            case "build":
                return Build();
            default:
                Console.WriteLine(Usage);
                return 1;
        }
    }

    private static void PrintWords(string[] elements)
    {
        var shared = LayoutFiles.ReadShared();
        static string Said(string attribute) =>
            LayoutGrammar.Words.TryGetValue(attribute, out var words) ? $"{attribute}={string.Join('|', words)}" : attribute;
        IEnumerable<string> Own(string element) => LayoutGrammar.Elements.TryGetValue(element, out var listed)
            ? listed.Select(Said)
            : shared.ParametersOf(element).Select(static parameter => $"{parameter.Name}=\"{parameter.Default}\"");
        foreach (string element in LayoutGrammar.Elements.Keys.Except(["slot"]).Concat(shared.Pieces)
            .Where(element => elements.Length == 0 || elements.Contains(element)))
        {
            Console.WriteLine($"{element,-24} {string.Join(' ', Own(element))}");
        }

        Console.WriteLine($"{"every element",-24} {string.Join(' ', LayoutGrammar.Common.Select(Said))}");
    }

    private static int Check(string[] names)
    {
        var watch = Stopwatch.StartNew();
        if (!Files(names, out var files))
        {
            return 1;
        }

        var problems = LayoutCheck.Problems(files);
        problems.ForEach(Console.WriteLine);
        Console.WriteLine($"{files.Count} layouts, {problems.Count} problems; {watch.Elapsed.TotalSeconds:0.0} s");
        return problems.Count == 0 ? 0 : 1;
    }

    private static bool Files(string[] names, out List<string> files)
    {
        files = names.Length == 0 ? [.. LayoutFiles.All] : [];
        foreach (var name in names)
        {
            if (LayoutFiles.Find(name) is { } file)
            {
                files.Add(file);
            }
            else
            {
                Console.WriteLine($"There is no layout {name} in {LayoutFiles.Folder}.");
                return false;
            }
        }

        return true;
    }

    private static int Preview(string[] arguments)
    {
        if (!PreviewOptions.TryRead(arguments, out var options) || !Files([options.Layout], out var files))
        {
            Console.WriteLine(Usage);
            return 1;
        }

        var drawn = options.Layout.Equals("gallery", StringComparison.OrdinalIgnoreCase)
            ? GalleryPicture.Draw(files[0], options)
            : Draw(files[0], options, new PreviewAssets(options.Language), Console.WriteLine);
        Console.WriteLine(drawn ? options.Out : "Nothing was drawn.");
        return drawn ? 0 : 1;
    }

    private static bool Draw(string file, PreviewOptions options, PreviewAssets assets, Action<LayoutProblem> report)
    {
        // The pieces' texts are measured while compiling, so the stage comes first.
        using var stage = new LayoutStage(assets, options.Width, options.Height, options.Language);
        PreviewGame.Use(assets, options.Language);
        UIAnchor.SafePart = new System.Numerics.Vector2(1 - 2 * options.Cut / UIScreenRoot.ScreenWidth, 1);
        Client.UISafeAreaControl.NCutOutHeight = options.Cut;
        var layout = LayoutFiles.Compile(file, LayoutFiles.ReadShared(), new LayoutSources(),
            new LayoutOptions(true, options.Language, options.Alternative));
        layout.Problems.ForEach(report);
        if (layout.Made is null)
        {
            return false;
        }

        var made = stage.Open(layout.Made);
        if (options.Taps)
        {
            LayoutStage.ShowTaps(made);
        }

        stage.Settle(options.At);
        File.WriteAllBytes(options.Out, stage.TakePicture());
        stage.Logs.ForEach(Console.WriteLine);
        return true;
    }

    /// <summary>A saved shared piece redraws the layouts that were named or saved before.</summary>
    private static int Watch(string[] names)
    {
        List<string> watched = [];
        if (names.Length > 0 && !Files(names, out watched))
        {
            return 1;
        }

        var assets = new PreviewAssets();
        using var saved = new BlockingCollection<string>();
        using var watcher = new FileSystemWatcher(Checkout.File(LayoutFiles.Folder), "*" + LayoutFiles.Extension)
        {
            IncludeSubdirectories = true,
        };
        watcher.Changed += Note;
        watcher.Created += Note;
        watcher.Renamed += Note;
        watcher.EnableRaisingEvents = true;
        Console.WriteLine($"Watching {LayoutFiles.Folder}; pictures go to artifacts/layouts. Ctrl+C ends it.");
        watched.ForEach(file => Redraw(file, assets));
        while (true)
        {
            // One saving is reported several times while the editor writes.
            HashSet<string> changed = [saved.Take()];
            while (saved.TryTake(out var more, 50))
            {
                changed.Add(more);
            }

            var isShared =
                changed.RemoveWhere(static file => file.StartsWith(LayoutFiles.SharedFolder + "/", StringComparison.Ordinal)) > 0;
            watched = [.. watched.Union(changed).Intersect(LayoutFiles.All)];
            foreach (var file in watched.Where(file => isShared || changed.Contains(file)))
            {
                Redraw(file, assets);
            }
        }

        void Note(object sender, FileSystemEventArgs change) =>
            saved.Add(Path.GetRelativePath(Checkout.File("."), change.FullPath).Replace('\\', '/'));
    }

    private static void Redraw(string file, PreviewAssets assets)
    {
        var picture = Checkout.File($"artifacts/layouts/{Path.GetFileName(LayoutFiles.PathOf(file))}.png");
        Directory.CreateDirectory(Path.GetDirectoryName(picture)!);
        var watch = Stopwatch.StartNew();
        List<LayoutProblem> problems = [];
        var drawn = Draw(file, new PreviewOptions { Layout = file, Out = picture }, assets, problems.Add);
        problems.Union(LayoutCheck.Problems([file])).ToList().ForEach(Console.WriteLine);
        Console.WriteLine(drawn ? $"{picture}  {watch.ElapsedMilliseconds} ms" : "Nothing was drawn.");
    }

    private static int Build()
    {
        var schema = Checkout.File(LayoutFiles.Folder + "/ui.xsd");
        File.WriteAllText(schema, LayoutSchema.Write(LayoutFiles.ReadShared()));
        var target = Checkout.File("artifacts/layouts");
        Directory.CreateDirectory(target);
        var failed = 0;
        foreach (var asset in new LayoutMaker().Assets())
        {
            try
            {
                var file = Path.Combine(target, asset.Path);
                Directory.CreateDirectory(Path.GetDirectoryName(file)!);
                File.WriteAllBytes(file, asset.Make());
            }
            catch (InvalidDataException e)
            {
                Console.WriteLine(e.Message);
                failed++;
            }
        }

        Console.WriteLine($"{schema}, {target}; {failed} layouts with faults");
        return failed == 0 ? 0 : 1;
    }
}

/// <summary>How a preview is drawn.</summary>
internal sealed record PreviewOptions
{
    public string Layout { get; init; } = "";
    public string Out { get; init; } = "preview.png";
    public int Width { get; init; } = UIScreenRoot.DesignWidth;
    public int Height { get; init; } = UIScreenRoot.DesignHeight;

    /// <summary>Design pixels that the display's cut-out takes at each side.</summary>
    public int Cut { get; init; }

    public string Language { get; init; } = "en";
    public string? Alternative { get; init; }

    /// <summary>Seconds after the opening.</summary>
    public float At { get; init; } = 1;

    public bool Taps { get; init; }

    public static bool TryRead(string[] arguments, out PreviewOptions options)
    {
        options = new PreviewOptions();
        for (var i = 0; i < arguments.Length; i++)
        {
            var value = i + 1 < arguments.Length ? arguments[i + 1] : "";
            var hasValue = true;
            switch (arguments[i])
            {
                case "--out": options = options with { Out = value }; break;
                case "--size" when value.Split('x') is [var w, var h] && int.TryParse(w, out var width)
                    && int.TryParse(h, out var height):
                    options = options with { Width = width, Height = height };
                    break;
                case "--cut" when int.TryParse(value, out var cut): options = options with { Cut = cut }; break;
                case "--lang": options = options with { Language = value }; break;
                case "--alt": options = options with { Alternative = value }; break;
                case "--at" when LayoutText.TryNumber(value, out var at): options = options with { At = at }; break;
                case "--taps": (options, hasValue) = (options with { Taps = true }, false); break;
                case var name when !name.StartsWith("--", StringComparison.Ordinal):
                    (options, hasValue) = (options with { Layout = name }, false);
                    break;
                default: return false;
            }

            i += hasValue ? 1 : 0;
        }

        return options.Layout.Length > 0;
    }
}
