using SkiaSharp;

namespace Workshop;

/// <summary>Draws pictures and sprites alone or on contact sheets, to be looked at.</summary>
public sealed class ArtCommand : ICommand
{
    public string Name => "art";

    public string Help =>
        "draw PATH out.png | model PATH out.png | sheet PREFIX out.png | chinese PREFIX out.png | sprites ATLAS out.png";

    public int Run(string[] arguments)
    {
        if (arguments is not [var what, var path, var file])
        {
            Console.Error.WriteLine(Help);
            return 1;
        }

        switch (what)
        {
            case "draw":
                return Draw(path, file);
            case "model" when !ModelMaker.Motions().ContainsKey(path):
                return Unknown(path);
            case "model":
                File.WriteAllBytes(file, ModelSheet.Draw(ModelMaker.Bake(path)));
                return 0;
            case "sheet":
                return Sheet(path, Pictures(path), file);
            case "chinese":
                return Sheet(path, Pictures(path).Where(line => line.HasWords), file, chinese: true);
            case "sprites":
                var sprites = SpriteBook.All.Values.Where(sprite => sprite.Atlas == path);
                return Sheet(path, sprites.Select(sprite => sprite.Picture), file);
            default:
                Console.Error.WriteLine(Help);
                return 1;
        }
    }

    static IEnumerable<PictureLine> Pictures(string prefix) =>
        PictureBook.All.Values.Where(line => line.Path.StartsWith(prefix, StringComparison.OrdinalIgnoreCase));

    static int Draw(string path, string file)
    {
        if ((PictureBook.All.GetValueOrDefault(path) ?? SpriteBook.All.GetValueOrDefault(path)?.Picture) is not { } line)
        {
            return Unknown(path);
        }

        File.WriteAllBytes(file, line.ToPng());
        return 0;
    }

    static int Unknown(string path)
    {
        Console.Error.WriteLine($"Nothing in content/art draws {path}.");
        return 1;
    }

    static int Sheet(string path, IEnumerable<PictureLine> lines, string file, bool chinese = false)
    {
        if (!lines.Any())
        {
            return Unknown(path);
        }

        try
        {
            File.WriteAllBytes(file, ContactSheet.Draw([.. lines], chinese));
            return 0;
        }
        catch (AggregateException failures)
        {
            foreach (var failure in failures.Flatten().InnerExceptions)
            {
                Console.Error.WriteLine(failure.Message);
            }

            return 1;
        }
    }
}
