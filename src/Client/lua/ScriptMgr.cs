using Engine;
using Lua;
using TVG;
using TVG.Game;

namespace Client;

/// <summary>Runs the game's scripts: one state, made new at every boot, with the entry table of the bootstrap script.</summary>
public class ScriptMgr : Singleton<ScriptMgr>
{
    public const string LUA_BUNDLE = "lua.uab";

    private readonly Dictionary<string, LuaFunction> mapLuaFunction = [];
    private readonly List<int> m_unregisterKeys = [];
    private LuaState? m_scriptState;
    private string scriptBootstrap = "";
    private LuaTable? m_scriptEntry;
    private LuaFunction? m_enterFunction;
    private LuaFunction? m_callFunction;
    private LuaFunction? m_pollFunc;
    private LuaFunction? m_updateFunc;
    private LuaFunction? m_traceFunc;
    private LuaFunction? m_uiEventFunc;
    private LuaFunction? m_uiUnregisterFunc;
    private LuaFunction? m_processBattleServerFunc;
    private int m_luaKey = 1;

    public bool initialized { get; set; }

    /// <exception cref="LuaException">The scripts can't start; the boot must not go on.</exception>
    public bool Init(string scriptName)
    {
        initialized = false;
        scriptBootstrap = scriptName;
        ReleaseLuaState();

        m_scriptState = new LuaState();
        LuaStatic.customerfileLoader = LuaFileLoader;
        LuaStatic.customerFailAction = LuaErrorHandler;
        LuaStatic.Prepare(m_scriptState);
        Script.LogicExport2Lua.Reg(m_scriptState);
        Bootstrap();
        return true;
    }

    public void ReleaseLuaState()
    {
        if (m_scriptState is null)
        {
            return;
        }

        // The timers of windows ended with their scene, but a script's timer may belong to an object that stays.
        TimerManager.RemoveAllTimer();
        m_scriptState.Dispose();
        m_scriptState = null;
        m_scriptEntry = null;
        mapLuaFunction.Clear();
        m_enterFunction = m_callFunction = m_processBattleServerFunc = null;
        m_traceFunc = m_updateFunc = m_pollFunc = m_uiEventFunc = m_uiUnregisterFunc = null;
    }

    public byte[]? LuaFileLoader(string name) => ResourceMgr.SyncLoadAssetFromTextBundle(LUA_BUNDLE, name + ".lua");

    /// <exception cref="LuaException">The script doesn't compile, or ends in an error.</exception>
    public object?[] LoadLuaScript(string name)
    {
        if (m_scriptState is not { } state)
        {
            throw new LuaException($"{name}: the scripts aren't running");
        }

        var source = LuaStatic.LoadFile(name) ?? throw new LuaException($"{name}: there is no such script");
        return state.Invoke(state.Compile(source, name));
    }

    public object?[]? SafeLoadLuaScript(string name)
    {
        try
        {
            return LoadLuaScript(name);
        }
#pragma warning disable CA1031 // a broken bundle fails in its own ways
        catch (Exception failure)
        {
            DebugEx.LogError(failure.ToString());
            LuaErrorHandler(CLIENT_INIT_ERROR_STATE.LuaLoaderError, failure.Message);
            return null;
        }
#pragma warning restore CA1031
    }

    public LuaTable? NewLuaTable() => m_scriptState?.NewTable();

    /// <summary>Called once, when the player has entered the game.</summary>
    public void Enter() => m_enterFunction?.Call();

    public void Update(int frame, float time, float realTime, float deltaTime)
    {
        if (m_scriptState is null)
        {
            return;
        }

        m_updateFunc?.Tick(frame, time, realTime, deltaTime);
        m_scriptState?.ReleaseDropped();
        if (m_unregisterKeys.Count == 0 || m_uiUnregisterFunc is null)
        {
            return;
        }

        // The script may drop further listeners meanwhile.
        for (var i = 0; i < m_unregisterKeys.Count; i++)
        {
            m_uiUnregisterFunc.Call(m_unregisterKeys[i]);
        }

        m_unregisterKeys.Clear();
    }

    /// <summary>Calls a global function; a dotted name reaches into tables.</summary>
    public object?[]? CallScript(string functionName, params object?[] pArgs)
    {
        object? found = m_scriptState?.GlobalTable();
        foreach (var name in functionName.Split('.'))
        {
            using var holder = found as LuaReference;
            found = (holder as LuaTable)?[name];
        }

        // Screens ask in every frame, and handles that wait for the collector would pile up.
        using var held = found as LuaReference;
        return (held as LuaFunction)?.Call(pArgs);
    }

    /// <summary>Calls a function of the entry table.</summary>
    public object?[]? CallLua(string functionName, params object?[] pArgs)
    {
        if (!mapLuaFunction.TryGetValue(functionName, out var function))
        {
            function = m_scriptEntry?[functionName] as LuaFunction;
            if (function is null)
            {
                return null;
            }

            mapLuaFunction[functionName] = function;
        }

        return NullWhenEmpty(function.Call(pArgs));
    }

    /// <summary>Calls a function of a script module.</summary>
    public object?[]? CallLuaFunction(string sysName, string funcName, params object?[] pArgs) =>
        NullWhenEmpty(m_callFunction?.Call([sysName, funcName, .. pArgs]));

    /// <summary>Calls a method of the script that drives an object.</summary>
    public object?[]? CallUIScript(SceneObject? go, string methodName, params object?[] pArgs) =>
        go.OrNull()?.Get<UIScript>()?.CallMethod(methodName, pArgs);

    public void PollSCMessage(int id, byte[] message) => m_pollFunc?.Call(id, message);

    public void ProcessMsg_BattleServer(int id, byte[] message) => m_processBattleServerFunc?.Call(id, message);

    public void OnUiEvent(params object?[] pArgs) => m_uiEventFunc?.Call(pArgs);

    public void AddUnregisterItem(int key) => m_unregisterKeys.Add(key);

    public void RegisterGlobalValue(string key, object? value)
    {
        if (m_scriptState is not null)
        {
            LuaStatic.NewTable(m_scriptState, "Globals")[key] = value;
        }
    }

    public object? GlobalValue(string key) => m_scriptState is null ? null : LuaStatic.NewTable(m_scriptState, "Globals")[key];

    public int GetFreeKey() => m_luaKey++;

    public string? LuaTraceback() => m_traceFunc is null ? "" : m_traceFunc.Call() is [string trace, ..] ? trace : null;

    public void ClearErrorHandler() => LuaStatic.customerFailAction = null;

    public void GC()
    {
        System.GC.Collect();
        m_scriptState?.CollectGarbage();
    }

    public int LuaGCCount() => m_scriptState?.HeapKilobytes ?? 0;

    public void Exit()
    {
        DebugEx.Log("ScriptMgr exit");
        m_scriptState?.ReleaseDropped();
    }

    /// <summary>Stops the boot with the script's error; once the game runs, an error is only logged.</summary>
    public void LuaErrorHandler(CLIENT_INIT_ERROR_STATE type, string reason)
    {
        if (Game.Instance()?.GetInitializer() is { } initializer && initializer.State != CLIENT_INIT_STATE.CIS_Init_Finish)
        {
            initializer.SetScriptError((int)type, reason);
        }
    }

    private static object?[]? NullWhenEmpty(object?[]? results) => results is [] ? null : results;

    private void Bootstrap()
    {
        m_scriptEntry = SafeLoadLuaScript(scriptBootstrap) is [LuaTable entry, ..]
            ? entry
            : throw new LuaException($"{scriptBootstrap}: no entry table");
        var init = m_scriptEntry["init"] as LuaFunction
            ?? throw new LuaException($"{scriptBootstrap}: the entry table has no function init");
        init.Call();

        m_enterFunction = m_scriptEntry["enter"] as LuaFunction;
        m_callFunction = m_scriptEntry["call_function"] as LuaFunction;
        m_pollFunc = m_scriptEntry["pollMessage"] as LuaFunction;
        m_updateFunc = m_scriptEntry["update"] as LuaFunction;
        m_traceFunc = m_scriptEntry["stackTrace"] as LuaFunction;
        m_uiEventFunc = m_scriptEntry["on_ui_event_listener"] as LuaFunction;
        m_uiUnregisterFunc = m_scriptEntry["unreg_event_listener"] as LuaFunction;
        m_processBattleServerFunc = m_scriptEntry["processMsg_BattleServer"] as LuaFunction;
    }
}
