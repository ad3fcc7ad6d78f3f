using Client.Tests.resources;
using Workshop;

namespace Client.Tests.lua;

/// <summary>The game's own scripts in a bundle, with a few more files beside them.</summary>
internal static class ScriptFolder
{
    private static string[] Files =>
        Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "scripts"), "*.lua", SearchOption.AllDirectories);

    public static ResourceFolder Make(params (string Name, string Text)[] more)
    {
        var folder = new ResourceFolder();
        folder.AddTexts("lua.uab",
        [
            .. Files.Select(static file => (Path.GetFileName(file), File.ReadAllText(file))),
            ("enums.lua", ScriptEnums.Text()),
            .. more,
        ]);
        folder.Init();
        return folder;
    }

    /// <summary>A script without the bundle.</summary>
    public static byte[]? Read(string name) =>
        Array.Find(Files, file => Path.GetFileNameWithoutExtension(file) == name) is { } file ? File.ReadAllBytes(file) : null;
}
