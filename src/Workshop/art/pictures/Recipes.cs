using System.Globalization;
using SkiaSharp;

namespace Workshop;

/// <summary>All layers that picture data can name, and the options that every layer takes.</summary>
public static class Recipes
{
    const string Art = "src/Workshop/art/";

    /// <summary>Layers with the code and tables that only they depend on.</summary>
    static readonly (Dictionary<string, Action<Layer>> Layers, string[] Inputs)[] Groups =
    [
        (KitLayers.All, []),
        (IconLayers.All, [Crafts.File]),
        (WordLayers.All, []),
        (EffectLayers.All, []),
        (BattleLayers.All, []),
        (PeopleLayers.All, [Art + "generals", GeneralCast.File]),
        (PlaceLayers.All, [Art + "scenery", Art + "world"]),
        (KeyArtLayers.All, [Art + "scenery", Art + "generals", GeneralCast.File]),
    ];

    static readonly Dictionary<string, Action<Layer>> All = Groups.SelectMany(group => group.Layers).ToDictionary();

    /// <summary>What every layer depends on.</summary>
    public static IEnumerable<string> Sources => [Art + "drawing", Art + "icons", Art + "kit", Art + "pictures"];

    public static string[] InputsOf(string layers)
    {
        var names = Split(layers).Select(layer => layer[0].Text).ToHashSet();
        return [.. Groups.Where(group => group.Layers.Keys.Any(names.Contains)).SelectMany(group => group.Inputs).Distinct()];
    }

    public static void Paint(SKCanvas canvas, SKRect box, string layers, bool chinese)
    {
        foreach (var layer in Split(layers))
        {
            var words = layer.Where(token => !token.IsOption).Select(token => token.Text).ToArray();
            var options = layer.Where(token => token.IsOption).Select(token => token.Text.Split('=', 2)).ToDictionary(pair => pair[0], pair => pair[1]);
            if (!All.TryGetValue(words[0], out var paint))
            {
                throw new ArgumentException($"There is no layer '{words[0]}'.");
            }

            Place(canvas, box, options, inside => paint(new Layer(canvas, inside, words[1..], options, chinese)));
        }
    }

    /// <summary>box=x,y,w,h or pad=n (pad=x,y) say where; turn, mirror, grey and alpha how.</summary>
    static void Place(SKCanvas canvas, SKRect box, Dictionary<string, string> options, Action<SKRect> paint)
    {
        float[] Numbers(string name) => options.TryGetValue(name, out var text) ? [.. text.Split(',').Select(part => float.Parse(part, CultureInfo.InvariantCulture))] : [];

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
            using var paper = new SKPaint { Color = SKColors.White.Fade(Numbers("alpha") is [var alpha] ? alpha : 1), ColorFilter = grey ? Grey : null };
            canvas.SaveLayer(paper);
        }

        paint(box);
        canvas.RestoreToCount(level);
    }

    /// <summary>Nearly colourless and a little darker: what is closed, lost or not reached.</summary>
    static readonly SKColorFilter Grey = SKColorFilter.CreateColorMatrix([.33f, .38f, .1f, 0, -.02f, .28f, .42f, .1f, 0, -.02f, .27f, .38f, .17f, 0, -.01f, 0, 0, 0, 1, 0]);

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
