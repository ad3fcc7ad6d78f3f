using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Widgets;

/// <summary>
/// Reads a layout file into nodes: puts in shared pieces and other layouts,
/// and checks elements and attributes.
/// </summary>
public sealed partial class LayoutReader
{
    private const int Deepest = 20;

    private readonly LayoutShared _shared;
    private readonly ILayoutSources _sources;
    private int _depth;

    private LayoutReader(LayoutShared shared, ILayoutSources sources) => (_shared, _sources) = (shared, sources);

    /// <summary>One use of a piece.</summary>
    /// <param name="Values">Its parameters.</param>
    /// <param name="Parts">Attributes for its root (under "") and for its named parts.</param>
    /// <param name="Slot">The element of the use; what it holds goes where the piece has its slot.</param>
    /// <param name="SlotUse">The use of the piece in which this use stands, if any.</param>
    /// <param name="Place">Messages name the line of the use, not that of the piece.</param>
    private sealed record Use(Dictionary<string, string> Values, List<(string Part, string Attribute, string Value)> Parts,
        XElement? Slot, Use? SlotUse, LayoutPlace? Place);

    public List<LayoutProblem> Problems { get; } = [];

    /// <summary>Null when the file isn't XML at all.</summary>
    public static LayoutNode? Read(
        string file, string xml, LayoutShared shared, ILayoutSources sources, List<LayoutProblem> problems)
    {
        var reader = new LayoutReader(shared, sources);
        try
        {
            var root = XDocument.Parse(xml, LoadOptions.SetLineInfo).Root!;
            if (!LayoutGrammar.Roots.Contains(root.Name.LocalName))
            {
                reader.Report(new LayoutPlace(file, LineOf(root)),
                    $"<{root.Name.LocalName}> can't be the root: {string.Join(", ", LayoutGrammar.Roots)}");
            }

            return reader.Node(root, null, file, new Use([], [], null, null, null), false);
        }
        catch (XmlException e)
        {
            reader.Report(new LayoutPlace(file, e.LineNumber), e.Message);
            return null;
        }
        finally
        {
            problems.AddRange(reader.Problems);
        }
    }

    private LayoutNode Node(XElement element, LayoutNode? parent, string file, Use use, bool isExample)
    {
        var tag = element.Name.LocalName;
        var place = use.Place ?? new LayoutPlace(file, LineOf(element));
        if (++_depth > Deepest * 3)
        {
            Report(place, $"<{tag}> holds itself");
            _depth = 0;
            return new LayoutNode("box", parent, place);
        }

        try
        {
            return parent is not null && _shared.Piece(tag) is { } piece
                ? FromPiece(element, piece, parent, use, place, isExample)
                : Plain(element, tag, parent, file, use, place, isExample);
        }
        finally
        {
            _depth--;
        }
    }

    /// <summary>An element that names a shared piece becomes the piece's root.</summary>
    private LayoutNode FromPiece(XElement element, (XElement Element, LayoutPlace Place) piece, LayoutNode parent, Use outer,
        LayoutPlace place, bool isExample)
    {
        var values = LayoutShared.Parameters(piece.Element).ToDictionary(p => p.Name, p => p.Default);
        var parts = new List<(string, string, string)>();
        foreach (var attribute in element.Attributes())
        {
            var name = attribute.Name.LocalName;
            var value = Fill(attribute.Value, outer);
            if (values.ContainsKey(name))
            {
                values[name] = value;
            }
            else
            {
                var dot = name.IndexOf('.', StringComparison.Ordinal);
                var isLanguage = dot > 0 && LayoutGrammar.Languages.Contains(name[(dot + 1)..]);
                parts.Add(dot < 0 || isLanguage ? ("", name, value) : (name[..dot], name[(dot + 1)..], value));
            }
        }

        // What was given to the piece around this one goes on to it, if it is that piece's root or the part that was meant.
        var isRoot = outer.Slot is not null && element.Parent?.Name.LocalName == "piece";
        foreach (var (part, attribute, value) in outer.Parts)
        {
            if (isRoot)
            {
                parts.Add((part, attribute, value));
            }
            else if (part.Length > 0 && part == element.Attribute("part")?.Value)
            {
                parts.Add(("", attribute, value));
            }
        }

        if (element.HasElements && !HasSlot(piece.Element))
        {
            Report(place, $"<{element.Name.LocalName}> has no slot for what stands in it");
        }

        if (outer.Slot is null)
        {
            var known = PartsOf(piece.Element);
            foreach (var (part, _, _) in parts)
            {
                if (part.Length > 0 && !known.Contains(part))
                {
                    Report(place, $"<{element.Name.LocalName}> has no part '{part}'");
                }
            }
        }

        return Node(piece.Element.Elements().First(), parent, piece.Place.File,
            new Use(values, parts, element, outer, place), isExample);
    }

    private static bool HasSlot(XElement piece) => piece.Descendants("slot").Any();

    private HashSet<string> PartsOf(XElement piece)
    {
        var parts = piece.Descendants().Select(d => d.Attribute("part")?.Value).OfType<string>().ToHashSet();
        if (_shared.Piece(piece.Elements().First().Name.LocalName) is { } root && !ReferenceEquals(root.Element, piece))
        {
            parts.UnionWith(PartsOf(root.Element));
        }

        return parts;
    }

    private LayoutNode Plain(
        XElement element, string tag, LayoutNode? parent, string file, Use use, LayoutPlace place, bool isExample)
    {
        var node = new LayoutNode(tag, parent, place) { IsExample = isExample || tag == "eg" };
        foreach (var attribute in element.Attributes())
        {
            if (Fill(attribute.Value, use) is { Length: > 0 } value)
            {
                node.Attributes[attribute.Name.LocalName] = value;
            }
        }

        var isRootOfPiece = use.Slot is not null && element.Parent?.Name.LocalName == "piece";
        foreach (var (part, attribute, value) in use.Parts)
        {
            if (part.Length == 0 ? isRootOfPiece : part == node["part"])
            {
                node.Attributes[attribute] = value;
            }
        }

        Check(node);
        if (tag == "use")
        {
            Include(node);
        }

        foreach (var child in element.Elements())
        {
            if (child.Name.LocalName == "slot")
            {
                foreach (var held in use.Slot?.Elements() ?? [])
                {
                    // What the use holds was written in its own file, with the values that hold there.
                    node.Children.Add(Node(held, node, use.Place?.File ?? file, use.SlotUse ?? new Use([], [], null, null, null),
                        node.IsExample));
                }
            }
            else
            {
                node.Children.Add(Node(child, node, file, use, node.IsExample));
            }
        }

        return node;
    }

    /// <summary>Puts another layout inside.</summary>
    private void Include(LayoutNode node)
    {
        if (node["path"] is not { } path || _sources.FindLayout(path) is not { } found)
        {
            Report(node.Place, $"no layout '{node["path"]}'");
            return;
        }

        var root = XDocument.Parse(File.ReadAllText(found), LoadOptions.SetLineInfo).Root!;
        var use = new Use([], [], null, null, null);
        node.Children.Add(Node(new XElement("box", root.Attributes().Where(a => a.Name != "cover"), root.Elements()), node, found,
            use with { Place = node.Place }, node.IsExample));
    }

    private void Check(LayoutNode node)
    {
        if (!LayoutGrammar.Elements.TryGetValue(node.Tag, out var own))
        {
            Report(node.Place, $"unknown element <{node.Tag}>");
            return;
        }

        foreach (var (name, value) in node.Attributes)
        {
            var dot = name.IndexOf('.', StringComparison.Ordinal);
            var plain = dot < 0 ? name : name[..dot];
            var isKnown = dot < 0
                ? own.Contains(name) || LayoutGrammar.Common.Contains(name) || node.Tag == "com"
                : LayoutGrammar.PerLanguage.Contains(plain) && LayoutGrammar.Languages.Contains(name[(dot + 1)..]);
            if (!isKnown)
            {
                Report(node.Place, $"<{node.Tag}> has no attribute '{name}'");
            }
            else if (node.Tag != "com" && LayoutGrammar.Words.TryGetValue(plain, out var words) && !words.Contains(value))
            {
                Report(node.Place, $"{name}=\"{value}\": only {string.Join(", ", words)}");
            }
        }
    }

    private void Report(LayoutPlace place, string text) => Problems.Add(new LayoutProblem(place, text));

    private static int LineOf(XElement element) => ((IXmlLineInfo)element).LineNumber;

    private static string Fill(string text, Use use) =>
        text.Contains('{') ? Parameter().Replace(text,
            match => use.Values.TryGetValue(match.Groups[1].Value, out var value) ? value : match.Value) : text;

    [GeneratedRegex(@"\{(\w+)\}")]
    private static partial Regex Parameter();
}
