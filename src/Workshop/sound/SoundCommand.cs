using SkiaSharp;

namespace Workshop;

/// <summary>Shows a sound to people who want to judge it without the game: as a WAV file, or as levels and a spectrogram.</summary>
internal sealed class SoundCommand : ICommand
{
    public string Name => "sound";

    public string Help => "sound PATH out.wav|out.png: writes a sound, or draws it; sound levels: lists all";

    public int Run(string[] arguments)
    {
        var sheets = SoundSheet.ReadAll();
        if (arguments is ["levels"])
        {
            foreach (var line in sheets.AsParallel().AsOrdered().Select(sheet => $"{SoundLevels.Of(SoundMaker.Render(sheet))}  {sheet.Path}"))
            {
                Console.WriteLine(line);
            }

            return 0;
        }

        if (arguments is not [var path, var file] || sheets.Find(sheet => sheet.Path.Equals(path, StringComparison.OrdinalIgnoreCase)) is not { } chosen)
        {
            Console.Error.WriteLine(Help);
            return 1;
        }

        var track = SoundMaker.Render(chosen);
        Console.WriteLine(SoundLevels.Of(track));
        if (Path.GetExtension(file) == ".png")
        {
            using var picture = Spectrogram.Draw(track);
            using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
            File.WriteAllBytes(file, data.ToArray());
        }
        else
        {
            File.WriteAllBytes(file, WaveFile.Write(track));
        }

        return 0;
    }
}
