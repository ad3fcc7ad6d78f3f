/*
 * Parses the server's announcement text into objects and keeps those meant for one channel. Read
 * works lazily, block by block, and skips malformed blocks instead of failing. It leaves nKey at
 * 0; UIAnn numbers the entries.
 */
using System.Globalization;

namespace Client;

/// <summary>One announcement.</summary>
public class AnnData
{
    private const int EveryChannel = -1;

    public int nKey;
    public int nType;

    /// <summary>Larger ones come first.</summary>
    public int nSort;

    public string strTitle = "";
    public string strContent = "";

    /// <summary>
    /// The announcements of a text that a channel may see.
    /// Each reads "[Content]type|sort|channel[Title]title[/Title]text[/Content]"; the channel may be left out.
    /// </summary>
    public static IEnumerable<AnnData> Read(string? text, int channel)
    {
        foreach (var block in (text ?? "").Split(["[Content]", "[/Content]"], StringSplitOptions.RemoveEmptyEntries))
        {
            // Empty parts are kept here, so a block with an empty title still has three. Line
            // breaks between blocks yield one part and are skipped.
            if (block.Split(["[Title]", "[/Title]"], StringSplitOptions.None) is not [var header, var title, var content, ..]
                || header.Split('|') is not [var type, var sort, .. var rest])
            {
                continue;
            }

            // A header "1|5|3" is for channel 3 alone; "1|5", or a channel that isn't a number, is
            // for everyone.
            var audience = Number(rest.FirstOrDefault()) ?? EveryChannel;
            if (audience == EveryChannel || audience == channel)
            {
                yield return new AnnData
                {
                    nType = Number(type) ?? 0,
                    nSort = Number(sort) ?? 0,
                    strTitle = title,
                    strContent = content,
                };
            }
        }
    }

    /// <summary>
    /// Null for missing, non-numeric or overflowing text, which lets each caller choose its own
    /// default.
    /// </summary>
    private static int? Number(string? text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;
}
