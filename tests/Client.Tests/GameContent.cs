using System.Text;
using Server;
using Shared;

namespace Client.Tests;

/// <summary>The game's own tables and English texts, as the checkout has them.</summary>
internal static class GameContent
{
    public static void Load()
    {
        TableList.Preload((_, file) => ServerTables.Read(file), static () => { });
        StringBuilder texts = new("\n\n\n");
        foreach (string file in Directory.GetFiles(Path.Combine(PlayFolder.Checkout, "content", "texts"), "*.tsv"))
        {
            foreach (string line in File.ReadLines(file).Skip(1))
            {
                string[] cells = line.Split('\t');
                texts.Append(',').Append(cells[0]).Append(",\"").Append(cells[1]).Append("\"\n");
            }
        }

        ConstString.Initialise(texts.ToString(), false);
    }
}
