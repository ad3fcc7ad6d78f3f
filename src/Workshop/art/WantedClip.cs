using System.Globalization;

namespace Workshop;

/// <summary>A clip that the game plays by name.</summary>
/// <param name="Owner">The model or scene that must have it; empty for a clip that is an asset of its own.</param>
/// <param name="Seconds">The length that the game counts on, if it does.</param>
public sealed record WantedClip(string Name, string Owner, float? Seconds, string Where)
{
    /// <summary>A baked clip lasts a whole number of poses.</summary>
    const float Leeway = .5f / FigureBaker.PosesPerSecond;

    public static IEnumerable<WantedClip> Listed() =>
        from row in WantedAssets.Rows("clips")
        from name in WantedAssets.Expand(row.Cells[0])
        from owner in (row.Cells.ElementAtOrDefault(2) ?? "").Split(' ').SelectMany(WantedAssets.Expand)
        select new WantedClip(name, owner,
            row.Cells.Length > 3 ? float.Parse(row.Cells[3], CultureInfo.InvariantCulture) : null, row.Where);

    /// <param name="made">The paths of all assets.</param>
    /// <param name="figures">The motions of the models, by path.</param>
    public string? Fault(IReadOnlySet<string> made, IReadOnlyDictionary<string, FigureMotion[]> figures)
    {
        if (!figures.TryGetValue(Owner, out var motions))
        {
            var path = Owner.Length > 0 ? $"{Owner}/{Name}" : Name;
            return made.Contains(path) ? null : $"{Where}: nothing makes the clip {path}";
        }

        return Array.Find(motions, motion => motion.Name == Name) is not { } found ? $"{Where}: {Owner} has no clip {Name}"
            : Seconds is { } seconds && MathF.Abs(found.Seconds - seconds) > Leeway
                ? $"{Where}: {Name} of {Owner} lasts {found.Seconds} s instead of {seconds} s"
            : null;
    }
}
