using Widgets;

namespace Workshop;

/// <summary>
/// Checks all layouts against the client's classes, the sprites, pictures and texts,
/// and the rules of the screen.
/// </summary>
internal sealed class LayoutCheck : IContentCheck
{
    public IEnumerable<string> Problems() => Problems(LayoutFiles.All).Select(problem => problem.ToString());

    public static List<LayoutProblem> Problems(IEnumerable<string> files)
    {
        // Texts are measured with the game's own label, which asks here for its fonts.
        if (WidgetAssets.Source is not PreviewAssets)
        {
            WidgetAssets.Source = new PreviewAssets();
        }

        var shared = LayoutFiles.ReadShared();
        var sources = new LayoutSources();
        var problems = new List<LayoutProblem>(shared.Problems);
        foreach (var file in files)
        {
            var layout = LayoutFiles.Compile(file, shared, sources, new LayoutOptions());
            problems.AddRange(layout.Problems);
            if (layout.Root is not null)
            {
                problems.AddRange(LayoutRules.Check(layout.Root, shared, sources));
                problems.AddRange(WantedLayouts.Listed.Check(LayoutFiles.PathOf(file), layout.Root));
                problems.AddRange(ScriptCheck.Check(layout.Root));
            }
        }

        // A fault of a shared piece shows at each of its uses.
        return [.. problems.Distinct()];
    }
}
