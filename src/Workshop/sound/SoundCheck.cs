namespace Workshop;

/// <summary>Checks the sounds that the game plays against those that are written.</summary>
public sealed class SoundCheck : IContentCheck
{
    private const string List = "content/lists/sounds.tsv";

    public IEnumerable<string> Problems()
    {
        var written = SoundSheet.ReadAll().Where(sheet => sheet.After is null).ToDictionary(sheet => sheet.Path, sheet => sheet.Settings.Has("loop"),
            StringComparer.OrdinalIgnoreCase);
        return from line in File.ReadLines(Checkout.File(List)).Skip(1)
               let cells = line.Split('\t')
               from path in SoundSheet.Expand(cells[0]).Select(found => found.Path)
               let fault = !written.TryGetValue(path, out var isLoop) ? "nothing makes the sound"
                   : cells[2] == "yes" && !isLoop ? "the game loops what isn't written as a loop:"
                   : null
               where fault is not null
               select $"{List}: {fault} {path}";
    }
}
