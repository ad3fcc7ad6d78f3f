using System.Reflection;
using Engine;

namespace Workshop;

/// <summary>The component classes that scenes may name: the engine's, the widgets' and the game's.</summary>
public static class SceneParts
{
    static readonly Lazy<HashSet<string>> Names = new(() =>
    {
        var known = new[] { "Engine", "Widgets", "Client" }.Select(Assembly.Load);
        return [.. known.SelectMany(assembly => assembly.GetTypes())
            .Where(type => type is { IsAbstract: false } && type.IsAssignableTo(typeof(Component))).Select(type => type.Name)];
    });

    public static bool Exists(string name) => Names.Value.Contains(name);
}

/// <summary>Names the components that scenes ask for and the game doesn't have, and things that nobody knows.</summary>
public sealed class SceneCheck : IContentCheck
{
    public IEnumerable<string> Problems()
    {
        var places = SceneText.All().SelectMany(text => text.Lines).Select(line => (line, line.What is "light" or "object"));
        var lands = SceneText.All(LandMaker.Folder).SelectMany(text => text.Lines)
            .Select(line => (line, LandMaker.Commands.Contains(line.What) || LandThings.Knows(line.What)));

        // A town that names an unknown thing stops the build by itself.
        var towns = SceneText.All(Town.Folder).SelectMany(text => text.Lines).Select(line => (line, true));
        foreach (var (line, isKnown) in places.Concat(lands).Concat(towns))
        {
            if (!isKnown)
            {
                yield return $"{line.Where}: there is no thing \"{line.What}\"";
            }

            foreach (var part in line.Words.Option("parts").Split(',', StringSplitOptions.RemoveEmptyEntries)
                .Where(part => !SceneParts.Exists(part)))
            {
                yield return $"{line.Where}: there is no component {part}";
            }
        }
    }
}
