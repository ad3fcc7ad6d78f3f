using System.Text;
using Lua;
using TVG.Game;

namespace Client;

/// <summary>What the scripts' environment needs of the client: loading by name, the log and the error hook.</summary>
public static class LuaStatic
{
    // luanet is empty: scripts use the members of the objects that cs hands them.
    public const string init_luanet = """
        luanet = {}
        function traceback(message) return debug.traceback(message, 1) end
        """;

    /// <summary>Gives the text of a script by its name.</summary>
    public static Func<string, byte[]?>? customerfileLoader { get; set; }

    /// <summary>Told of script errors while the boot runs.</summary>
    public static Action<CLIENT_INIT_ERROR_STATE, string>? customerFailAction { get; set; }

    public static byte[]? LoadFile(string fileName) => customerfileLoader?.Invoke(fileName);

    public static void handleLuaError(CLIENT_INIT_ERROR_STATE state, string reason) => customerFailAction?.Invoke(state, reason);

    /// <summary>The table at a dotted path from the globals; missing levels are made.</summary>
    public static LuaTable NewTable(LuaState state, string path)
    {
        var table = state.GlobalTable();
        foreach (var name in path.Split('.'))
        {
            if (table[name] is not LuaTable next)
            {
                next = state.NewTable();
                table[name] = next;
            }

            table = next;
        }

        return table;
    }

    /// <summary>A class by its full name, from the client first.</summary>
    public static Type? GetType(string className) =>
        typeof(LuaStatic).Assembly.GetType(className)
        ?? AppDomain.CurrentDomain.GetAssemblies().Select(assembly => assembly.GetType(className))
            .FirstOrDefault(type => type is not null);

    /// <summary>Gives a fresh state its log, its loaders and the globals that every script expects.</summary>
    internal static void Prepare(LuaState state)
    {
        state.LogError = DebugEx.LogError;
        ScriptObjects.Open(state);
        state.CallFailed = reason => handleLuaError(CLIENT_INIT_ERROR_STATE.LuaDoCallError, reason);

        var globals = state.GlobalTable();
        state.Register(globals, "print", print);
        state.Register(globals, "dofile", dofile);
        state.Register(globals, "loadfile", loader);
        state.Invoke(state.Compile(Encoding.UTF8.GetBytes(init_luanet), "=luanet"));

        // Values become texts inside Lua, which knows them all. The game's script loader comes right after package.preload.
        state.Invoke(state.Compile("""
            local log = print
            function print(...)
              local texts = {}
              for i = 1, select('#', ...) do texts[i] = tostring((select(i, ...))) end
              log(table.concat(texts, '|'))
            end
            table.insert(package.loaders, 2, loadfile)
            """u8, "=environment"));
    }

    private static int print(in LuaArguments arguments)
    {
        if (arguments.String(1) is { Length: > 0 } line)
        {
            DebugEx.Log("LUA: " + line);
        }

        return 0;
    }

    private static int loader(in LuaArguments arguments)
    {
        var name = arguments.String(1);
        if (LoadFile(name) is not { } source)
        {
            return 0;
        }

        try
        {
            return arguments.Return(arguments.State.Compile(source, name));
        }
        catch (LuaException failure)
        {
            DebugEx.LogError("Loader:" + failure.Message);
            handleLuaError(CLIENT_INIT_ERROR_STATE.LuaLoaderError, failure.Message);
            return arguments.ReturnAll(false, failure.Message);
        }
    }

    private static int dofile(in LuaArguments arguments)
    {
        var name = arguments.String(1);
        if (LoadFile(name) is not { Length: > 0 } source)
        {
            return 0;
        }

        LuaFunction chunk;
        try
        {
            chunk = arguments.State.Compile(source, name);
        }
        catch (LuaException failure)
        {
            return arguments.Return(failure.Message);
        }

        if (chunk.Call() is { } results)
        {
            return arguments.ReturnAll(results);
        }

        handleLuaError(CLIENT_INIT_ERROR_STATE.LuaDofileError, "");
        return 0;
    }
}
