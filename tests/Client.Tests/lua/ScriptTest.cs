using Client.Tests.resources;
using Lua;

namespace Client.Tests.lua;

/// <summary>The game's own scripts, running, with a few more files beside them.</summary>
public abstract class ScriptTest : ClientTest
{
    private readonly ResourceFolder _folder;

    protected ScriptTest(params (string Name, string Text)[] more)
    {
        _folder = ScriptFolder.Make(more); // after the game object, which brings its own cipher
        Scripts.Init("bootstrap");
        Logs.Clear();
    }

    protected static ScriptMgr Scripts => ScriptMgr.Instance();

    public override void Dispose()
    {
        Scripts.ReleaseLuaState();
        ScriptMgr.Release();
        _folder.Dispose();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Runs a piece of script; what it is given stands in its "...".</summary>
    protected static object?[] Run(string text, params object?[] arguments) =>
        ((LuaFunction)Scripts.CallScript("loadstring", text)![0]!).Call(arguments)!;

    protected static object? Global(string name) => Run($"return ({name})")[0];
}
