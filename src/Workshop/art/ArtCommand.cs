using SkiaSharp;

namespace Workshop;

/// <summary>Draws pictures and sprites alone or on contact sheets, to be looked at.</summary>
public sealed class ArtCommand : ICommand
{
    public string Name => "art";

    public string Help => "draw PATH out.png | model PATH out.png | sheet PREFIX out.png | sprites ATLAS out.png";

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
            case "model":
                File.WriteAllBytes(file, ModelSheet.Draw(ModelMaker.Bake(path)));
                return 0;
            case "sheet":
                return Sheet(PictureBook.All.Values.Where(line => line.Path.StartsWith(path, StringComparison.OrdinalIgnoreCase)), file);
            case "sprites":
                return Sheet(SpriteBook.All.Values.Where(sprite => sprite.Atlas == path).Select(sprite => sprite.Picture), file);
            default:
                Console.Error.WriteLine(Help);
                return 1;
        }
    }

    static int Draw(string path, string file)
    {
        if ((PictureBook.All.GetValueOrDefault(path) ?? SpriteBook.All.GetValueOrDefault(path)?.Picture) is not { } line)
        {
            Console.Error.WriteLine($"Nothing in content/art draws {path}.");
            return 1;
        }

        File.WriteAllBytes(file, line.ToPng());
        return 0;
    }

    static int Sheet(IEnumerable<PictureLine> lines, string file)
    {
        try
        {
            File.WriteAllBytes(file, ContactSheet.Draw([.. lines]));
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
