using Widgets;

namespace Workshop;

/// <summary>
/// What the game's code expects of layouts: the templates it loads by path,
/// and the objects it searches in them by name.
/// </summary>
public sealed class WantedLayouts(IEnumerable<WantedLayouts.Template> templates, IEnumerable<WantedLayouts.Child> children)
{
    /// <param name="Path">As the code spells it.</param>
    /// <param name="Class">The component that the code takes from it; empty when it takes none.</param>
    public sealed record Template(string Path, string Class);

    /// <param name="Class">The component that searches.</param>
    /// <param name="Field">The object in which it searches; empty for anywhere below the component.</param>
    /// <param name="Name">What it searches for.</param>
    public sealed record Child(string Class, string Field, string Name);

    public static WantedLayouts Listed { get; } = new([.. Rows("templates").Select(row => new Template(row[0], row[1]))],
        [.. Rows("children").Select(row => new Child(row[0], row[1], row[2]))]);

    /// <summary>Templates of features that are still to come.</summary>
    public IEnumerable<Template> WithoutFile =>
        templates.ExceptBy(LayoutFiles.All.Select(LayoutFiles.PathOf), template => template.Path);

    public IEnumerable<LayoutProblem> Check(string path, LayoutNode root) =>
        Listing(path, root).Concat(root.All.Where(node => !node.IsExample).SelectMany(Searched));

    private IEnumerable<LayoutProblem> Listing(string path, LayoutNode root)
    {
        foreach (var wanted in templates.Where(template => template.Path.Equals(path, StringComparison.OrdinalIgnoreCase)))
        {
            if (wanted.Path != path)
            {
                yield return new LayoutProblem(root.Place, $"the game spells this template {wanted.Path}");
            }

            if (Engine.ComponentTypes.Find(wanted.Class) is { } type
                && !root.All.Any(node => node.Made?.Parts.Exists(part =>
                    type.Type.IsAssignableFrom(Engine.ComponentTypes.Find(part.Type)?.Type)) == true))
            {
                yield return new LayoutProblem(root.Place, $"the game expects a {wanted.Class} in this template");
            }
        }
    }

    private IEnumerable<LayoutProblem> Searched(LayoutNode node)
    {
        var owner = node.Tag == "com" ? node.Parent! : node;
        return from child in children
               where child.Class == node["is"]
               from holder in child.Field.Length == 0
                   ? [owner]
                   : owner.All.Where(below => below["id"]?.Split('[')[0].Split('.')[^1] == child.Field)
               where !holder.All.Skip(1).Any(below => below.Made?.Name == child.Name)
               select new LayoutProblem(holder.Place, $"{child.Class} searches an object with name=\"{child.Name}\" in here");
    }

    private static IEnumerable<string[]> Rows(string list) => WantedAssets.Rows(list).Select(row => row.Cells);
}
