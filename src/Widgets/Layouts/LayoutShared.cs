using System.Xml;
using System.Xml.Linq;

namespace Widgets;

/// <summary>The styles, pieces and clips that all layouts may use.</summary>
public sealed class LayoutShared
{
    private readonly Dictionary<string, (XElement Element, LayoutPlace Place)> _styles = [];
    private readonly Dictionary<string, (XElement Element, LayoutPlace Place)> _pieces = [];
    private readonly Dictionary<string, (XElement Element, LayoutPlace Place)> _clips = [];

    public List<LayoutProblem> Problems { get; } = [];

    public IEnumerable<string> Pieces => _pieces.Keys;

    public IEnumerable<string> Styles => _styles.Keys;

    /// <summary>The parameters of a piece with their defaults.</summary>
    public IEnumerable<(string Name, string Default)> ParametersOf(string piece) =>
        _pieces.TryGetValue(piece, out var found) ? Parameters(found.Element) : [];

    /// <param name="files">Name for messages and text of each shared file.</param>
    public static LayoutShared Read(IEnumerable<(string File, string Xml)> files)
    {
        var shared = new LayoutShared();
        foreach (var (file, xml) in files)
        {
            try
            {
                foreach (var element in XDocument.Parse(xml, LoadOptions.SetLineInfo).Root!.Elements())
                {
                    shared.Add(element, new LayoutPlace(file, ((IXmlLineInfo)element).LineNumber));
                }
            }
            catch (XmlException e)
            {
                shared.Problems.Add(new LayoutProblem(new LayoutPlace(file, e.LineNumber), e.Message));
            }
        }

        shared.Check();
        return shared;
    }

    /// <summary>An attribute of a style, or of one that it is like.</summary>
    public string? Styled(string? style, string attribute)
    {
        for (var depth = 0; style is not null && depth < 10 && _styles.TryGetValue(style, out var found); depth++)
        {
            if (found.Element.Attribute(attribute)?.Value is { } value)
            {
                return value;
            }

            style = found.Element.Attribute("like")?.Value;
        }

        return null;
    }

    public bool HasStyle(string style) => _styles.ContainsKey(style);

    internal (XElement Element, LayoutPlace Place)? Piece(string tag) => _pieces.TryGetValue(tag, out var found) ? found : null;

    internal XElement? Clip(string name) => _clips.TryGetValue(name, out var found) ? found.Element : null;

    internal static IEnumerable<(string Name, string Default)> Parameters(XElement piece)
    {
        // A value with blanks stands in its own attribute: with="title=" and title="Two words".
        foreach (var word in (piece.Attribute("with")?.Value ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = word.Split('=', 2);
            yield return (parts[0], parts.Length > 1 ? parts[1] : "");
        }
    }

    // Pieces are checked where they are used. Styles and clips are only asked for what they should have,
    // so a misspelt word would get lost.
    private void Check()
    {
        foreach (var (style, place) in _styles.Values)
        {
            CheckAttributes(style, place, ["name", "like", .. LayoutGrammar.Styled]);
            if (style.Attribute("like")?.Value is { } like && !HasStyle(like))
            {
                Problems.Add(new LayoutProblem(place, $"no style '{like}'"));
            }
        }

        foreach (var (clip, place) in _clips.Values)
        {
            CheckAttributes(clip, place, ["name", .. LayoutGrammar.Elements["anim"]]);
            foreach (var key in clip.Elements())
            {
                CheckAttributes(key, place, ["at", "scale", "alpha", "turn", .. LayoutGrammar.Elements["key"]]);
            }
        }
    }

    private void CheckAttributes(XElement element, LayoutPlace place, string[] known)
    {
        foreach (var attribute in element.Attributes())
        {
            var name = attribute.Name.LocalName;
            if (!known.Contains(name))
            {
                Problems.Add(new LayoutProblem(place, $"<{element.Name.LocalName}> has no attribute '{name}'"));
            }
            else if (LayoutGrammar.Words.TryGetValue(name, out var words) && !words.Contains(attribute.Value))
            {
                Problems.Add(new LayoutProblem(place, $"{name}=\"{attribute.Value}\": only {string.Join(", ", words)}"));
            }
        }
    }

    private void Add(XElement element, LayoutPlace place)
    {
        var (all, name) = element.Name.LocalName switch
        {
            "style" => (_styles, element.Attribute("name")?.Value),
            "piece" => (_pieces, element.Attribute("tag")?.Value),
            "anim" => (_clips, element.Attribute("name")?.Value),
            _ => (null, null),
        };
        if (all is null || name is null)
        {
            Problems.Add(new LayoutProblem(place, $"<{element.Name.LocalName}> is no style, piece or anim with a name"));
        }
        else if (!all.TryAdd(name, (element, place)))
        {
            Problems.Add(new LayoutProblem(place, $"'{name}' is defined already, in {all[name].Place}"));
        }
        else if (all == _pieces && element.Elements().Count() != 1)
        {
            Problems.Add(new LayoutProblem(place, $"the piece '{name}' needs exactly one root element"));
        }
    }
}
