/*
 * Holds the vocabulary of layouts as plain tables, with no logic of its own. An element may carry
 * what Common lists plus its own entry in Elements, and Words narrows the values of some
 * attributes. Words is keyed by attribute name alone, so "dir" takes the same words in a grid, a
 * list and a stack. The keys of Elements are tags, so "fill" and "key" occur both as a tag and as
 * an attribute. LayoutCompiler spells these names out as literals, so a new tag or attribute has
 * to be added there as well as here.
 */
namespace Widgets;

/// <summary>The elements of layout files and what each may carry. The schema for editors is made from this too.</summary>
public static class LayoutGrammar
{
    /// <summary>Attributes of every element.</summary>
    public static readonly string[] Common =
    [
        "id", "name", "is", "script", "at", "dock", "size", "pivot", "edge", "inset", "span", "margin", "scale", "turn", "tint",
        "alpha", "grey", "hidden", "depth", "tap", "on", "press", "sound", "alt", "eg", "part", "layer", "allow", "as",
    ];

    /// <summary>Attributes that may have a value for one language, as in "at.en".</summary>
    public static readonly string[] PerLanguage = ["at", "size", "pt"];

    /// <summary>
    /// These are the endings after the dot in a name such as "at.en". The compiler builds that name
    /// from the Language option and looks it up in a dictionary that heeds case, so the spelling
    /// here must match the option exactly: "In" and "in" are different languages to it.
    /// </summary>
    public static readonly string[] Languages = ["zh_CN", "zh_TW", "en", "th", "ja", "ko", "vi", "In", "ar"];

    /// <summary>Words that an attribute takes, where it doesn't take just anything.</summary>
    public static readonly Dictionary<string, string[]> Words = new()
    {
        ["draw"] = ["plain", "sliced", "tiled", "filled"],
        ["fill"] = ["left", "right", "up", "down", "turn", "turn90", "turn180"],
        ["flip"] = ["sideways", "upsidedown", "both"],
        ["align"] = ["start", "center", "right"],
        ["fit"] = ["shrink", "clip", "grow", "height"],
        ["dir"] = ["right", "down"],
        ["edge"] = Points,
        ["span"] = ["width", "height", "screen"],
        ["press"] = ["zoom"],
        ["hidden"] = ["yes", "no"],
        ["grey"] = ["yes", "no"],
        ["drag"] = ["yes", "no"],
        ["play"] = ["yes", "no"],
        ["cover"] = ["yes", "no"],
        ["fades"] = ["yes", "no"],
        ["on-screen"] = ["yes", "no"],
        ["still"] = ["yes", "no"],
        ["kind"] = ["move", "scale", "fade", "turn"],
        ["curve"] = ["line", "out", "in", "back"],
        ["loop"] = ["once", "repeat", "pingpong"],
        ["dock"] = Points,
        ["pivot"] = Points,
    };

    /// <summary>
    /// A property and not a field, because static fields are set in the order they are written:
    /// Words stands above and would read null from a field here. Each read makes a new array, so
    /// the entries of "edge", "dock" and "pivot" don't share one.
    /// </summary>
    private static string[] Points =>
        ["center", "left", "right", "top", "bottom", "topleft", "topright", "bottomleft", "bottomright"];

    /// <summary>Own attributes of each element.</summary>
    public static readonly Dictionary<string, string[]> Elements = new()
    {
        ["window"] = ["cover", "fades"],
        ["popup"] = ["cover", "veil"],
        ["piece"] = ["on-screen"],
        ["world"] = [],
        ["box"] = [],
        ["sprite"] = ["s", "draw", "fill", "amount", "flip", "fade"],
        ["pic"] = ["src", "fill", "amount", "uv", "flip"],
        ["fill"] = [],
        ["text"] = ["key", "t", "style", "font", "pt", "color", "align", "fit", "gap", "lines", "outline", "shadow", "fade"],
        ["bar"] = ["value", "drag", "dir"],
        ["input"] = ["max", "secret", "lines"],
        ["check"] = ["value", "group"],
        ["fx"] = ["src"],
        ["panel"] = ["clip", "soft"],
        ["grid"] = ["cell", "dir", "per"],
        ["table"] = ["columns", "pad"],
        ["scroll"] = ["dir", "soft", "still"],
        ["list"] = ["cell", "cols", "rows", "dir", "extra", "peek"],
        ["item"] = [],
        ["stack"] = ["dir", "gap"],
        ["use"] = ["path"],
        ["com"] = [],
        ["tween"] = ["kind", "from", "to", "time", "delay", "curve", "loop"],
        ["anim"] = ["clip", "time", "play", "delay", "each", "first"],
        ["key"] = ["move", "curve"],
        ["eg"] = [],
        ["slot"] = [],
    };

    /// <summary>
    /// The tag of the root matters to the compiler: "window" and "popup" get a screen root and the
    /// design size, "world" starts on another layer, and "piece" has the design size only with
    /// on-screen="yes".
    /// </summary>
    public static readonly string[] Roots = ["window", "popup", "piece", "world"];

    /// <summary>What a text may take from its style.</summary>
    public static readonly string[] Styled = ["font", "pt", "color", "align", "fit", "gap", "lines", "outline", "shadow", "fade"];
}
