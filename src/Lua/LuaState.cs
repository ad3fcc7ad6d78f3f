using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static Lua.Native;

namespace Lua;

/// <summary>
/// One Lua 5.1 state with its standard libraries, as far as they stay inside it: scripts may come from a stranger's server.
/// It belongs to the thread that made it. No Lua error ever passes through
/// a .NET frame: host functions report their failures and return nothing, script functions run protected.
/// </summary>
public sealed unsafe partial class LuaState : IDisposable
{
    // Scripts and host calling each other use native stack on every level; Lua itself stops at 200.
    private const int DeepestCall = 180;

    private const int LUA_GCCOLLECT = 2;
    private const int LUA_GCCOUNT = 3;

    // The io library isn't opened: what is taken away afterwards can be found again.
    private static readonly string[] _standardLibraries =
    [
        "luaopen_base", "luaopen_package", "luaopen_table", "luaopen_string", "luaopen_math", "luaopen_os", "luaopen_debug",
    ];

    private static readonly Stack<int> _freeExports = new();
    private static Export[] _exports = new Export[1024];
    private static int _exportCount;

    private readonly int _thread = Environment.CurrentManagedThreadId;
    private readonly ConcurrentQueue<int> _released = new();
    private readonly List<int> _ownExports = [];
    private readonly LuaFunction cs_errorReport;
    private readonly LuaFunction _readField;
    private readonly LuaFunction _writeField;
    private readonly LuaFunction _traceback;
    private nint _main;
    private nint _current; // the coroutine that called into the host, else the main thread
    private int _depth;

    public LuaState()
    {
        _main = _current = luaL_newstate();
        if (_main == 0)
        {
            throw new InvalidOperationException("Lua has no memory for a new state");
        }

        _ = lua_atpanic(_main, &panic);
        OpenHostObjects();
        foreach (var library in _standardLibraries)
        {
            OpenLibrary(LuaLibrary.Find(library), library["luaopen_".Length..]);
        }

        OpenLibrary(LuaLibrary.FindBitLibrary(), "bit");

        // Whatever may raise an error happens inside these, never in the host.
        var helpers = RunUnhandled("""
            local tostring, type, getmetatable, trace = tostring, type, getmetatable, debug.traceback
            local function handler(e)
              if type(e) ~= 'string' then
                local m = getmetatable(e)
                if type(m) == 'table' and m.__tostring then e = tostring(e) else e = '(error object is a ' .. type(e) .. ' value)' end
              end
              return trace(e, 2)
            end
            return handler, function(t, k) return t[k] end, function(t, k, v) t[k] = v end, trace
            """u8, "=host");
        cs_errorReport = (LuaFunction)helpers[0]!;
        _readField = (LuaFunction)helpers[1]!;
        _writeField = (LuaFunction)helpers[2]!;
        _traceback = (LuaFunction)helpers[3]!;
        CloseWaysOut();
    }

    /// <summary>Takes the texts of all failures.</summary>
    public Action<string> LogError { get; set; } = Console.Error.WriteLine;

    /// <summary>Told of every script function that ended in an error, after it was logged.</summary>
    public Action<string>? CallFailed { get; set; }

    public bool IsOpen => _main != 0;

    /// <summary>Handles dropped since the last release.</summary>
    public int PendingReleases => _released.Count;

    public int HeapKilobytes => IsOpen ? lua_gc(_main, LUA_GCCOUNT, 0) : 0;

    /// <summary>Values left on the stack between calls; anything but 0 is a leak.</summary>
    public int StackTop => lua_gettop(_main);

    /// <summary>Stores a host function in a table. The name also heads the reports of its failures.</summary>
    public void Register(LuaTable table, string name, HostFunction function)
    {
        var id = _freeExports.Count > 0 ? _freeExports.Pop() : _exportCount++;
        if (id == _exports.Length)
        {
            Array.Resize(ref _exports, id * 2);
        }

        _exports[id] = new Export(this, name, function);
        _ownExports.Add(id);

        var top = Enter(4);
        PushHeld(table);
        PushText(_current, name);
        lua_pushnumber(_current, id);
        lua_pushcclosure(_current, (nint)(delegate* unmanaged[Cdecl]<nint, int>)&Dispatch, 1);
        lua_rawset(_current, -3);
        lua_settop(_current, top);
    }

    public void CollectGarbage()
    {
        _ = Enter(0);
        _ = lua_gc(_current, LUA_GCCOLLECT, 0);
    }

    /// <summary>Lets go of the values whose handles were dropped; once per frame is enough.</summary>
    public void ReleaseDropped()
    {
        while (_released.TryDequeue(out var reference))
        {
            luaL_unref(_main, Registry, reference);
        }
    }

    public void Dispose()
    {
        if (_main == 0)
        {
            return;
        }

        if (_depth > 0)
        {
            throw new InvalidOperationException("the Lua state can't be closed from a function that a script called");
        }

        ReleaseDropped();
        lua_close(_main);
        _main = _current = 0;
        CloseHostObjects();
        foreach (var id in _ownExports)
        {
            _exports[id] = default;
            _freeExports.Push(id);
        }

        _released.Clear();
    }

    internal void QueueRelease(int reference)
    {
        if (_main != 0)
        {
            _released.Enqueue(reference);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int panic(nint thread)
    {
        Environment.FailFast($"unprotected error in call to Lua API ({ReadString(thread, -1)})");
        return 0;
    }

    /// <summary>The one way from a script into the host.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Dispatch(nint thread)
    {
        ref var export = ref _exports[(int)lua_tonumber(thread, Upvalue(1))];
        var state = export.Owner;
        var before = state._current;
        state._current = thread;
        state._depth++;
        try
        {
            if (state._depth > DeepestCall || !RuntimeHelpers.TryEnsureSufficientExecutionStack())
            {
                throw new InsufficientExecutionStackException("scripts and host call each other too deeply");
            }

            return export.Function(new LuaArguments(state, thread));
        }
#pragma warning disable CA1031 // the script runs on whatever a host function does
        catch (Exception failure)
        {
            return state.reportException(thread, export.Name, failure);
        }
#pragma warning restore CA1031
        finally
        {
            state._current = before;
            state._depth--;
        }
    }

    private int reportException(nint thread, string name, Exception failure)
    {
        try
        {
            LogError($"{name}: {failure}");
            LogError(Trace(thread));
        }
#pragma warning disable CA1031 // a failing logger must not unwind into Lua
        catch
        {
        }
#pragma warning restore CA1031

        return 0;
    }

    private string Trace(nint thread)
    {
        if (lua_checkstack(thread, 8) == 0)
        {
            return "";
        }

        var top = lua_gettop(thread);
        lua_rawgeti(thread, Registry, _traceback.Reference);
        PushText(thread, "lua");
        lua_pushnumber(thread, 2);
        var trace = lua_pcall(thread, 2, 1, 0) == 0 ? ReadString(thread, -1) : "";
        lua_settop(thread, top);
        return trace;
    }

    /// <summary>
    /// Leaves nothing that reaches files, processes or native code. The libraries' own tables are emptied, since not only globals
    /// refer to them; and only texts are compiled, since a prepared binary chunk can break out of Lua.
    /// </summary>
    private void CloseWaysOut() => _ = RunUnhandled("""
        local function keep(library, ...)
          local kept = {}
          for _, name in ipairs { ... } do kept[name] = true end
          for name in pairs(library) do
            if not kept[name] then library[name] = nil end
          end
        end
        keep(os, 'clock', 'date', 'difftime', 'time')
        keep(debug, 'traceback')
        package.loadlib, package.path, package.cpath = nil, '', ''
        for i = #package.loaders, 2, -1 do package.loaders[i] = nil end
        dofile, loadfile = nil, nil

        local compile, type, byte, concat = loadstring, type, string.byte, table.concat
        function loadstring(text, name)
          if type(text) == 'string' and byte(text) == 27 then return nil, 'precompiled chunks are refused' end
          return compile(text, name)
        end
        local check = loadstring
        function load(read, name)
          local parts, count = {}, 0
          while true do
            local part = read()
            if part == nil or part == '' then break end
            if type(part) ~= 'string' then return nil, 'reader function must return a string' end
            count = count + 1
            parts[count] = part
          end
          return check(concat(parts), name or '=(load)')
        end
        """u8, "=host");

    private void OpenLibrary(nint opener, string name)
    {
        lua_pushcclosure(_main, opener, 0);
        PushText(_main, name == "base" ? "" : name);
        var status = lua_pcall(_main, 1, 0, 0);
        if (status != 0)
        {
            throw new InvalidOperationException($"The Lua library {name} doesn't open: {ReadString(_main, -1)}");
        }
    }

    /// <summary>Lua's raw operations crash on anything but what they expect, so a handle that holds nothing stops here.</summary>
    private void PushHeld(LuaReference held)
    {
        ObjectDisposedException.ThrowIf(!held.IsAlive || held.Owner != this, held);
        lua_rawgeti(_current, Registry, held.Reference);
    }

    private int Enter(int extra)
    {
        ObjectDisposedException.ThrowIf(_main == 0, this);
        if (Environment.CurrentManagedThreadId != _thread)
        {
            throw new InvalidOperationException("a Lua state belongs to the thread that made it");
        }

        var top = lua_gettop(_current);
        return lua_checkstack(_current, extra + 10) != 0 ? top : throw new InvalidOperationException("Lua stack overflow");
    }

    private readonly record struct Export(LuaState Owner, string Name, HostFunction Function);
}
