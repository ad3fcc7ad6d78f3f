using Engine;

namespace Client;

/// <summary>Runs the game's scripts.</summary>
public class ScriptMgr : Singleton<ScriptMgr>
{
    public bool initialized { get; set; }

    public void Init(string bootstrap) => Unfinished.Request();

    public void Update(int frame, float time, float realTime, float deltaTime)
    {
    }

    public void Enter()
    {
    }

    public void GC()
    {
    }

    public object?[]? CallScript(string functionName, params object?[] pArgs) => null;
    public object?[]? CallLua(string functionName, params object?[] pArgs) => null;
    public object?[]? CallLuaFunction(string sysName, string funcName, params object?[] pArgs) => null;
    public object?[]? CallUIScript(SceneObject? go, string methodName, params object?[] pArgs) => null;
    public object?[]? LoadLuaScript(string name) => null;
    public LuaTable? NewLuaTable() => null;
    public void RegisterGlobalValue(string key, object? value) => Unfinished.Request();
    public void LuaErrorHandler(TVG.Game.CLIENT_INIT_ERROR_STATE type, string reason) => Unfinished.Request();
}
