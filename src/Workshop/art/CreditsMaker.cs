using System.Text;

namespace Workshop;

/// <summary>
/// The thanks that the game owes: content/credits.tsv as a text to show, followed by the licences themselves,
/// which must go wherever the typefaces and instruments go.
/// </summary>
public sealed class CreditsMaker : IAssetMaker
{
    const string Table = "content/credits.tsv";

    public IEnumerable<string> Sources => [Table];

    public IEnumerable<Asset> Assets() => [new("builtin/Credits.txt", Write)];

    static byte[] Write()
    {
        var rows = PictureBook.Lines(Table).Select(row => row.Cells).ToList();
        var text = new StringBuilder();
        foreach (var row in rows)
        {
            text.AppendJoin('\n', row[0], row[1], $"{row[2]}, {row[3]}", "", "");
        }

        foreach (var row in rows.Where(row => row[4].Length > 0))
        {
            text.AppendJoin('\n', $"---- {row[0]} ----", "", File.ReadAllText(ArtPackages.File(row[4])).Trim(), "", "");
        }

        return Encoding.UTF8.GetBytes(text.ToString());
    }
}
