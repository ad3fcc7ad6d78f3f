using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using SkiaSharp;

namespace Workshop;

/// <summary>All layers that picture data can name, and the options that every layer takes.</summary>
public static class Recipes
{
    static readonly Dictionary<string, Action<Layer>> All = new[]
    {
        KitLayers.All, IconLayers.All, IconLayers.Lights, WordLayers.All, EffectLayers.All, PeopleLayers.All, PlaceLayers.All,
        KeyArtLayers.All, BattleLayers.All, ChartLayers.All,
    }.SelectMany(group => group).ToDictionary();

    /// <summary>
    /// For <see cref="IAssetMaker.PicksFrom"/> of a maker that puts <see cref="PictureLine.Recipe"/> into its assets.
    /// </summary>
    public static MemberInfo[] Book =>
        [CodeDigest.Field(typeof(Recipes), nameof(All)), typeof(Recipes).GetMethod(nameof(DigestOf))!];

    static readonly ConcurrentDictionary<string, string> Code = new();

    /// <summary>Sums up the code of just these layers, and the things and people that they name.</summary>
    public static string DigestOf(string layers) => string.Join(' ', Split(layers).Where(layer => layer.Count > 0).Select(layer =>
    {
        var (name, words) = (layer[0].Text, layer.Skip(1).Select(token => token.Text));
        var named = IconLayers.All.ContainsKey(name) ? words.Select(word => Crafts.TextOf(word) + OwnGlyphs.TextOf(word))
            : PeopleLayers.All.ContainsKey(name) || KeyArtLayers.All.ContainsKey(name) ? words.Select(GeneralCast.RowOf)
            : ChartLayers.All.ContainsKey(name) ? words.Select(ChartBook.TextOf)
            : [];
        return Code.GetOrAdd(name, CodeOf) + string.Concat(named);
    }));

    static string CodeOf(string name) =>
        All.TryGetValue(name, out var paint)
            ? CodeDigest.Of([paint.Method], IconLayers.All.ContainsKey(name) ? OwnGlyphs.Tables : [])
            : "";

    public static void Paint(SKCanvas canvas, SKRect box, string layers, bool chinese) =>
        Paint(canvas, box, layers, chinese, All);

    /// <summary>For a layer that uses others: with all of them at hand it would be drawn again whenever any changes.</summary>
    public static void Paint(SKCanvas canvas, SKRect box, string layers, bool chinese, Dictionary<string, Action<Layer>> known)
    {
        foreach (var layer in Split(layers))
        {
            var words = layer.Where(token => !token.IsOption).Select(token => token.Text).ToArray();
            var options = layer.Where(token => token.IsOption).Select(token => token.Text.Split('=', 2))
                .ToDictionary(pair => pair[0], pair => pair[1]);
            if (!known.TryGetValue(words[0], out var paint))
            {
                throw new ArgumentException($"There is no layer '{words[0]}'.");
            }

            Place(canvas, box, options, inside => paint(new Layer(canvas, inside, words[1..], options, chinese)));
        }
    }

    /// <summary>box=x,y,w,h or pad=n (pad=x,y) say where; turn, mirror, grey and alpha how.</summary>
    static void Place(SKCanvas canvas, SKRect box, Dictionary<string, string> options, Action<SKRect> paint)
    {
        float[] Numbers(string name) => options.TryGetValue(name, out var text)
            ? [.. text.Split(',').Select(part => float.Parse(part, CultureInfo.InvariantCulture))]
            : [];

        if (Numbers("box") is [var x, var y, var w, var h])
        {
            box = SKRect.Create(box.Left + x, box.Top + y, w, h);
        }

        if (Numbers("pad") is { Length: > 0 } pad)
        {
            box.Inflate(-pad[0], -pad[^1]);
        }

        int level = canvas.Save();
        if (Numbers("turn") is [var turn])
        {
            canvas.RotateDegrees(turn, box.MidX, box.MidY);
        }

        if (options.ContainsKey("mirror"))
        {
            canvas.Scale(-1, 1, box.MidX, box.MidY);
        }

        bool grey = options.GetValueOrDefault("grey") == "yes";
        if (grey || options.ContainsKey("alpha"))
        {
            using var paper = new SKPaint
            {
                Color = SKColors.White.Fade(Numbers("alpha") is [var alpha] ? alpha : 1),
                ColorFilter = grey ? Grey : null,
            };
            canvas.SaveLayer(paper);
        }

        paint(box);
        canvas.RestoreToCount(level);
    }

    /// <summary>Nearly colourless and a little darker: what is closed, lost or not reached.</summary>
    static readonly SKColorFilter Grey = SKColorFilter.CreateColorMatrix([.33f, .38f, .1f, 0, -.02f, .28f, .42f, .1f, 0, -.02f,
        .27f, .38f, .17f, 0, -.01f, 0, 0, 0, 1, 0]);

    readonly record struct Token(string Text, bool IsOption);

    static List<List<Token>> Split(string layers)
    {
        var all = new List<List<Token>> { new() };
        int at = 0;
        while (at < layers.Length)
        {
            if (layers[at] == ' ')
            {
                at++;
                continue;
            }

            bool quoted = layers[at] == '"';
            int end = quoted ? layers.IndexOf('"', at + 1) : layers.IndexOf(' ', at);
            end = end < 0 ? layers.Length : end;
            var text = layers[(quoted ? at + 1 : at)..end];
            at = end + 1;
            if (text == "+" && !quoted)
            {
                all.Add([]);
            }
            else
            {
                all[^1].Add(new Token(text, !quoted && text.Contains('=', StringComparison.Ordinal)));
            }
        }

        return all;
    }
}
