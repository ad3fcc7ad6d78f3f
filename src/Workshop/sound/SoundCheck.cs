namespace Workshop;

/// <summary>Holds the sounds that the game plays against those that are written.</summary>
public sealed class SoundCheck : IContentCheck
{
    private const string List = "content/lists/sounds.tsv";

    public IEnumerable<string> Problems()
    {
        var written = SoundSheet.ReadAll().Select(sheet => sheet.Path).ToHashSet(StringComparer.OrdinalIgnoreCase);
        return from line in File.ReadLines(Checkout.File(List)).Skip(1)
               let pattern = line.Split('\t')[0]
               from path in SoundSheet.Expand(pattern)
               where !written.Contains(path.Path)
               select $"{List}: nobody makes the sound {path.Path}";
    }
}
