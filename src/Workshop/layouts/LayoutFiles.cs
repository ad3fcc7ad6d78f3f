using Engine;
using Widgets;

namespace Workshop;

/// <summary>The layout files. A file's place below the folder is the path of its template.</summary>
public static class LayoutFiles
{
    public const string Folder = "content/layouts";
    public const string SharedFolder = Folder + "/shared";
    public const string Extension = ".ui.xml";

    public static IEnumerable<string> All =>
        Checkout.Files(Folder, "*" + Extension).Where(file => !file.StartsWith(SharedFolder + "/", StringComparison.Ordinal));

    /// <summary>"Prefab/UI_Mail_Prefab"</summary>
    public static string PathOf(string file) => file[(Folder.Length + 1)..^Extension.Length];

    public static LayoutShared ReadShared() => LayoutShared.Read(Checkout.Files(SharedFolder, "*" + Extension)
        .Select(file => (file, File.ReadAllText(Checkout.File(file)))));

    /// <summary>The file that is meant by its path, its template's path or just its name.</summary>
    public static string? Find(string name)
    {
        var plain = name.EndsWith(Extension, StringComparison.Ordinal) ? name[..^Extension.Length] : name;
        plain = plain.StartsWith(Folder + "/", StringComparison.Ordinal) ? plain[(Folder.Length + 1)..] : plain;
        return All.FirstOrDefault(file => PathOf(file) == plain) ?? All.FirstOrDefault(file =>
            Path.GetFileName(PathOf(file)).Equals(Path.GetFileName(plain), StringComparison.OrdinalIgnoreCase));
    }

    /// <param name="name">Of the template; the file's own unless given.</param>
    public static CompiledLayout Compile(
        string file, LayoutShared shared, ILayoutSources sources, LayoutOptions options, string? name = null)
    {
        var problems = new List<LayoutProblem>();
        if (LayoutReader.Read(file, File.ReadAllText(Checkout.File(file)), shared, sources, problems) is not { } root)
        {
            return new CompiledLayout(file, null, null, problems);
        }

        var made = LayoutCompiler.Compile(name ?? Path.GetFileName(PathOf(file)), root, shared, sources, options, problems);
        return new CompiledLayout(file, root, made, problems);
    }
}

/// <summary>A layout file with what it became and what is wrong with it.</summary>
public sealed record CompiledLayout(string File, LayoutNode? Root, TemplateNode? Made, List<LayoutProblem> Problems);
