/*
 * Builds the label of a text node, taking its look from the node or from a shared style. AddText
 * settles font, fit and spacing through Styled, lets AddWidget set what all widgets have, and then
 * lets AddLook add outline, shadow and gradient. The string depends on the Examples option:
 * previews look up the example or the key, while otherwise the literal goes in and the key is
 * handed to a component that AddText adds.
 */
using System.Numerics;
using Engine;

namespace Widgets;

public sealed partial class LayoutCompiler
{
    /// <summary>
    /// The order is the node's value for the language, the node's plain value, then the style,
    /// which is "text" unless the node names one. Only null falls through, so an empty attribute on
    /// the node still hides the style's value.
    /// </summary>
    private string? Styled(LayoutNode node, string attribute)
    {
        var forLanguage = _options.Language is { } language ? node[$"{attribute}.{language}"] : null;
        return forLanguage ?? node[attribute] ?? _shared.Styled(node["style"] ?? "text", attribute);
    }

    private void AddText(LayoutNode node, TemplateNode made)
    {
        // Only a style that the node names is checked; the implied "text" style is not.
        if (node["style"] is { } style && !_shared.HasStyle(style))
        {
            Report(node, $"no style '{style}'");
        }

        if (Styled(node, "font") is { } font && !_sources.HasFont(font))
        {
            Report(node, $"no font '{font}'");
        }

        // Without a known word the size decides: a label with no size grows around its text, a
        // sized one shrinks the text to fit.
        var fit = Styled(node, "fit") switch
        {
            "shrink" => UILabel.Fit.ShrinkToBox,
            "clip" => UILabel.Fit.ClipToBox,
            "height" => UILabel.Fit.GrowHeight,
            "grow" => UILabel.Fit.GrowBoth,
            _ => node.Size == default ? UILabel.Fit.GrowBoth : UILabel.Fit.ShrinkToBox,
        };
        var gap = Styled(node, "gap") is { } g && LayoutText.TryPair(g, out var spacing) ? spacing : default;
        // The point size goes through Number even for the default "16", and halves round to even,
        // so 8.5 becomes 8. The node's width counts as lineWidth only when the label grows both
        // ways; otherwise it is 0.
        var part = AddWidget(node, made, nameof(UILabel))
            .Set("text", TextOf(node) ?? "")
            .Set("face", Styled(node, "font") ?? "")
            .Set("fontSize", (int)MathF.Round(Number(node, "pt", Styled(node, "pt") ?? "16")))
            .Set("fitting", fit)
            .Set("alignment", Styled(node, "align") switch
            {
                "center" => UILabel.Align.Center,
                "right" => UILabel.Align.Right,
                _ => UILabel.Align.Start,
            })
            .Set("lineWidth", fit == UILabel.Fit.GrowBoth ? (int)node.Size.X : 0)
            .Set("letterGap", (int)gap.X).Set("lineGap", (int)gap.Y)
            .Set("maxLines", Styled(node, "lines") is { } lines ? (int)Number(node, "lines", lines) : 0);
        // AddWidget has already set "color" from "tint" and "alpha". A text colour replaces that
        // value only where there is no tint, and so "alpha" has to be applied a second time.
        if (node["tint"] is null && Styled(node, "color") is { } color)
        {
            var colour = Colour(node, "color", color);
            part.Set("color", node["alpha"] is { } alpha ? colour with { A = Number(node, "alpha", alpha) } : colour);
        }

        AddLook(node, part);
        if (node["key"] is { } key)
        {
            // The key is checked in either mode, against English when no language is asked for, so
            // a missing text is reported even where the label won't show it.
            if (_sources.FindText(key, _options.Language ?? "en") is null)
            {
                Report(node, $"no text with the key '{key}'");
            }

            // Code that knows the language fills the label when the layout is opened.
            if (!_options.Examples)
            {
                Foreign(node, made, "LabelLocalizeMgr").Set("nameInCSV", key);
            }
        }
    }

    /// <summary>What stands in the label: the literal, in previews also the text of the key and the example.</summary>
    private string? TextOf(LayoutNode node) =>
        (_options.Examples ? node["eg"]
            ?? (node["key"] is { } key ? _sources.FindText(key, _options.Language ?? "en") : null) : null) ?? node["t"];

    /// <summary>Outline, shadow and colours from top to bottom.</summary>
    private void AddLook(LayoutNode node, TemplatePart part)
    {
        var outline = Effect(node, "outline");
        var shadow = Effect(node, "shadow");
        // Each pattern matches only when the value isn't null. Both effects together go into the
        // separate outline and shadow fields; one alone uses the shared effect fields below.
        if (outline is var (edge, width) && shadow is var (shade, offset))
        {
            part.Set("mOutlineStyle", UILabel.Outline.Complex).Set("mOutlineColor", edge).Set("mOutlineDistance", width)
                .Set("mShadowStyle", UILabel.Shadow.Simple).Set("mShadowColor", shade).Set("mShadowDistance", offset);
        }
        else if ((outline ?? shadow) is var (colour, distance))
        {
            // A lone shadow has its y turned round, so "1,-1" is stored as (1, 1). The branch for
            // both effects stores the distance as written.
            part.Set("effectStyle", outline is null ? UILabel.Effect.Shadow : UILabel.Effect.Outline).Set("effectColor", colour)
                .Set("effectOffset", outline is null ? new Vector2(distance.X, -distance.Y) : distance);
        }

        if (Styled(node, "fade") is { } fade)
        {
            var colours = fade.Split(' ');
            part.Set("hasGradient", true).Set("topColor", Colour(node, "fade", colours[0]))
                .Set("bottomColor", Colour(node, "fade", colours[^1]));
            // The second of three colours becomes the middle. With two, only top and bottom are
            // set.
            if (colours.Length > 2)
            {
                part.Set("mGradientType", UILabel.GradientType.Three).Set("mGradientMiddle", Colour(node, "fade", colours[1]));
            }
        }
    }

    /// <summary>"5a2a08 1,1": colour and distance. A shadow falls to the right and down with "1,-1".</summary>
    private (Color Colour, Vector2 Distance)? Effect(LayoutNode node, string attribute)
    {
        // An empty value or "none" on the node switches off an effect that the style would bring.
        if (Styled(node, attribute) is not { Length: > 0 } text || text == "none")
        {
            return null;
        }

        var parts = text.Split(' ');
        // These distances hold only when the text has no second part, because TryPair overwrites
        // the variable.
        var distance = attribute == "outline" ? Vector2.One : new Vector2(1, -1);
        if (parts.Length > 1 && !LayoutText.TryPair(parts[1], out distance))
        {
            Report(node, $"{attribute}=\"{text}\" should be a colour and a distance, as in \"5a2a08 1,1\"");
        }

        return (Colour(node, attribute, parts[0]), distance);
    }
}
