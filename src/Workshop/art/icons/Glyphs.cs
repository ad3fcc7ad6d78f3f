using System.Collections.Concurrent;
using System.Text.Json;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Workshop;

/// <summary>One-colour outlines by name, whole or split into the pieces that get their own material.</summary>
public static partial class Glyphs
{
    static readonly ConcurrentDictionary<string, SKPath> Whole = new();
    static readonly ConcurrentDictionary<string, SKPath[]> Split = new();
    static readonly Lazy<JsonElement> Package = new(() =>
        JsonDocument.Parse(File.ReadAllBytes(ArtPackages.File("@iconify-json/game-icons/icons.json"))).RootElement
            .GetProperty("icons")
    );

    /// <summary>A glyph's outline; Western pictures are swapped for ours here, so callers need not know.</summary>
    public static SKPath Get(string name) => Whole.GetOrAdd(OwnGlyphs.Instead.GetValueOrDefault(name, name), Load);

    static SKPath Load(string name)
    {
        if (OwnGlyphs.Find(name) is { } own)
        {
            return own.Settled();
        }
        if (!Package.Value.TryGetProperty(name, out var icon))
        {
            throw new ArgumentException($"There is no glyph '{name}'.");
        }
        var path = new SKPath();
        foreach (Match data in PathData().Matches(icon.GetProperty("body").GetString()!))
        {
            using var piece = SKPath.ParseSvgPathData(data.Groups[1].Value);
            path.AddPath(piece);
        }
        return path.Settled();
    }

    [GeneratedRegex(" d=\"([^\"]+)\"")]
    private static partial Regex PathData();

    /// <summary>The pieces of a glyph, each an outer contour with its holes, largest first.</summary>
    public static SKPath[] Parts(string name) => Split.GetOrAdd(name, SplitUp);

    static SKPath[] SplitUp(string name)
    {
        var contours = Contours(Get(name)).OrderByDescending(contour => MathF.Abs(contour.Area)).ToArray();
        var pieces = new List<(SKPath Path, float Area, SKPath Outline)>();
        foreach (var contour in contours)
        {
            // A hole runs the other way round and lies inside the smallest piece that holds it.
            int host = pieces.FindLastIndex(piece =>
                MathF.Sign(piece.Area) != MathF.Sign(contour.Area) && piece.Outline.Contains(contour.Start.X, contour.Start.Y));
            if (host >= 0)
            {
                pieces[host].Path.AddPath(contour.Path);
            }
            else
            {
                pieces.Add((new SKPath(contour.Path), contour.Area, contour.Path));
            }
        }
        return [.. pieces.Select(piece => piece.Path.Settled())];
    }

    /// <summary>The outer contour without its holes.</summary>
    public static SKPath Silhouette(SKPath part) => Contours(part).First().Path;

    static IEnumerable<(SKPath Path, float Area, SKPoint Start)> Contours(SKPath source)
    {
        using var steps = source.CreateRawIterator();
        var points = new SKPoint[4];
        var path = new SKPath();
        float area = 0;
        SKPoint start = default,
            last = default;
        void Along(int count)
        {
            for (int i = 1; i <= count; i++)
            {
                area += last.X * points[i].Y - points[i].X * last.Y;
                last = points[i];
            }
        }
        while (true)
        {
            var verb = steps.Next(points);
            if (verb is SKPathVerb.Move or SKPathVerb.Done && !path.IsEmpty)
            {
                area += last.X * start.Y - start.X * last.Y;
                path.Close();
                yield return (path, area / 2, start);
                path = new SKPath();
            }
            switch (verb)
            {
                case SKPathVerb.Done:
                    yield break;
                case SKPathVerb.Move:
                    path.MoveTo(points[0]);
                    start = last = points[0];
                    area = 0;
                    break;
                case SKPathVerb.Line:
                    path.LineTo(points[1]);
                    Along(1);
                    break;
                case SKPathVerb.Quad:
                    path.QuadTo(points[1], points[2]);
                    Along(2);
                    break;
                case SKPathVerb.Conic:
                    path.ConicTo(points[1], points[2], steps.ConicWeight());
                    Along(2);
                    break;
                case SKPathVerb.Cubic:
                    path.CubicTo(points[1], points[2], points[3]);
                    Along(3);
                    break;
            }
        }
    }
}
