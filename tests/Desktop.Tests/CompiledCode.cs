using System.Reflection;
using System.Text.RegularExpressions;
using Shared;
using Workshop;

namespace Desktop.Tests;

/// <summary>What the programs are made of, for tests that look who uses what.</summary>
internal static partial class CompiledCode
{
    private const BindingFlags Own =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public static IEnumerable<MethodBase> Methods() =>
        Programs().SelectMany(static program => program.GetTypes())
            .SelectMany(static type => (IEnumerable<MethodBase>)[.. type.GetMethods(Own), .. type.GetConstructors(Own)]);

    public static IEnumerable<string> Words(string text) => Word().Matches(text).Select(static word => word.Value);

    /// <summary>The game and the tools, with all that they are made of.</summary>
    private static HashSet<Assembly> Programs()
    {
        var found = new HashSet<Assembly>();
        var open = new Stack<Assembly>([typeof(GameRun).Assembly, typeof(Checkout).Assembly]);
        while (open.TryPop(out var program))
        {
            if (found.Add(program))
            {
                foreach (var name in program.GetReferencedAssemblies())
                {
                    if (Directory.Exists(Path.Combine(PlayFolder.Checkout, "src", name.Name!)))
                    {
                        open.Push(Assembly.Load(name));
                    }
                }
            }
        }

        return found;
    }

    [GeneratedRegex(@"\w+")]
    private static partial Regex Word();
}
