using System.Reflection;
using System.Text;
using Shared;

namespace Workshop;

/// <summary>Makes the string table of each language that the client knows.</summary>
public sealed class StringTables : IAssetMaker
{
    private const string EndOfEarlyPart = "LOCAL_END";
    private const string Base = "en";

    // Languages without a column of their own read another one.
    private static readonly Dictionary<string, string> Readable = new()
    {
        ["zh_CN"] = "zh_CN",
        ["zh_TW"] = "zh_CN",
        ["en"] = Base,
        ["th"] = Base,
        ["ja"] = Base,
        ["ko"] = Base,
        ["vi"] = Base,
        ["In"] = Base,
        ["ar"] = Base,
    };

    public IEnumerable<string> Sources => [TextSources.Folder, TableSource.Folder, SettingsMaker.Settings];

    public IEnumerable<Assembly> Reflects => [typeof(ITableRow).Assembly];

    public IEnumerable<Asset> Assets() =>
        Readable.Keys.Select(language => new Asset($"ForceBuildIn/Lan/Strings_{language}.txt", () => Write(language)));

    private static byte[] Write(string language)
    {
        var lines = TextSources.Read();
        var lastEarly = lines.FindLastIndex(line => line.File == TextSources.EarlyFile);
        var table = new StringBuilder($"Texts\n{language}\nmarker,key,text\n");
        for (var i = 0; i < lines.Count; i++)
        {
            var texts = lines[i].Texts;
            var text = texts.TryGetValue(language, out var own) ? own : texts[Readable[language]];
            table.Append(i == lastEarly ? EndOfEarlyPart : "").Append(',').Append(lines[i].Key).Append(',').Append(Field(text))
                .Append('\n');
        }

        return Encoding.UTF8.GetBytes(table.ToString());
    }

    private static string Field(string text) => text.Contains(',') ? $"\"{text}\"" : text;
}
