using SkiaSharp;

namespace Workshop;

/// <summary>
/// Shows a sound to people who want to judge it without the game:
/// as a WAV file, or as levels and a spectrogram.
/// </summary>
internal sealed class SoundCommand : ICommand
{
    public string Name => "sound";

    public string Help => "PATH out.wav: writes a sound | PREFIX out.png: draws all with that prefix | levels: measures all | words: what sheets may say";

    public int Run(string[] arguments)
    {
        var sheets = SoundSheet.ReadAll();
        if (arguments is ["levels"])
        {
            foreach (var line in sheets.AsParallel().AsOrdered().Select(sheet =>
                $"{SoundLevels.Of(SoundMaker.Render(sheet))}  {sheet.Path}"))
            {
                Console.WriteLine(line);
            }

            return 0;
        }

        if (arguments is ["words"])
        {
            PrintWords(sheets);
            return 0;
        }

        if (arguments is not [var path, var file] || sheets.FindAll(sheet =>
            sheet.Path.StartsWith(path, StringComparison.OrdinalIgnoreCase)) is not [var first, ..] chosen)
        {
            Console.Error.WriteLine(Help);
            return 1;
        }

        File.WriteAllBytes(file, Path.GetExtension(file) == ".png" ? Draw(chosen) : WaveFile.Write(SoundMaker.Render(first)));
        return 0;
    }

    /// <summary>Each word with the settings that our sheets give it; all instruments take the same.</summary>
    private static void PrintWords(List<SoundSheet> sheets)
    {
        string instruments = string.Join(", ", Instruments.Names);
        foreach (var word in sheets.SelectMany(static sheet => sheet.Lines.Prepend(sheet.Settings))
            .GroupBy(line => Instruments.Names.Contains(line.Words[0]) ? instruments : line.Words[0]))
        {
            var settings = word.SelectMany(static line => line.Settings).DistinctBy(static setting => setting.Split('=')[0]);
            Console.WriteLine($"{word.Key}\n    {string.Join(' ', settings)}");
        }
    }

    private static byte[] Draw(List<SoundSheet> sheets)
    {
        const int Width = 1200;
        var columns = (int)Math.Ceiling(Math.Sqrt(sheets.Count / 2.0));
        var cell = new SKSizeI(Width / columns, Width / columns / 2);
        using var surface = SKSurface.Create(new SKImageInfo(Width, cell.Height * (((sheets.Count - 1) / columns) + 1)));
        foreach (var (index, picture) in sheets.AsParallel().AsOrdered().Select(sheet =>
            Spectrogram.Draw(SoundMaker.Render(sheet))).Index())
        {
            var box = SKRect.Create(index % columns * cell.Width, index / columns * cell.Height, cell.Width - 2, cell.Height - 2);
            surface.Canvas.DrawImage(picture, box, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            Workshop.Draw.Text(surface.Canvas, Path.GetFileName(sheets[index].Path), box.Left + 2, box.Top + 10, 10,
                Fonts.Body, Pal.Paper);
            picture.Dispose();
        }

        using var all = surface.Snapshot();
        using var data = all.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
