using System.Xml.Linq;
using Widgets;

namespace Workshop;

/// <summary>
/// Writes the schema that gives editors completion and red marks.
/// It is made from the same tables that the reader checks by.
/// </summary>
public static class LayoutSchema
{
    private static readonly XNamespace Xs = "http://www.w3.org/2001/XMLSchema";

    public static string Write(LayoutShared shared)
    {
        var elements = LayoutGrammar.Elements.Keys.Except(["slot"]).Concat(shared.Pieces).Order(StringComparer.Ordinal).ToArray();
        var content = new XElement(Xs + "group", new XAttribute("name", "nodes"),
            new XElement(Xs + "choice",
                elements.Except(LayoutGrammar.Roots).Select(name => new XElement(Xs + "element", new XAttribute("ref", name)))));
        var schema = new XElement(Xs + "schema", new XAttribute(XNamespace.Xmlns + "xs", Xs.NamespaceName), content);
        schema.Add(elements.Select(name => Element(name, shared)));
        return new XDocument(schema) + "\n";
    }

    private static XElement Element(string name, LayoutShared shared)
    {
        var own = LayoutGrammar.Elements.TryGetValue(name, out var listed)
            ? listed
            : [.. shared.ParametersOf(name).Select(p => p.Name)];
        var attributes = own.Concat(LayoutGrammar.Common).Distinct().SelectMany(attribute => Attribute(attribute, shared));
        return new XElement(Xs + "element", new XAttribute("name", name),
            new XElement(Xs + "complexType", new XAttribute("mixed", "false"),
                new XElement(Xs + "group", new XAttribute("ref", "nodes"), new XAttribute("minOccurs", "0"),
                    new XAttribute("maxOccurs", "unbounded")),
                attributes,
                // Parts of shared pieces ("label.id") and the fields of further components have names of their own.
                new XElement(Xs + "anyAttribute", new XAttribute("processContents", "skip"))));
    }

    private static IEnumerable<XElement> Attribute(string name, LayoutShared shared)
    {
        var words = name == "style" ? [.. shared.Styles] : LayoutGrammar.Words.GetValueOrDefault(name);
        var attribute = new XElement(Xs + "attribute", new XAttribute("name", name));
        if (words is null)
        {
            attribute.Add(new XAttribute("type", "xs:string"));
        }
        else
        {
            attribute.Add(new XElement(Xs + "simpleType", new XElement(Xs + "restriction", new XAttribute("base", "xs:string"),
                words.Select(word => new XElement(Xs + "enumeration", new XAttribute("value", word))))));
        }

        yield return attribute;
    }
}
