using System.Reflection;
using Client;
using Lua;

namespace Script;

/// <summary>Fills the table cs, through which scripts reach the client.</summary>
public static class LogicExport2Lua
{
    // A later family's function replaces an earlier one of the same name.
    private static readonly Type[] _families =
    [
        typeof(ComponentExport2Lua), typeof(GameLogicExport2Lua), typeof(QualitySettingExport2Lua), typeof(UIExport2Lua),
        typeof(SoundExport2Lua), typeof(AnimationExport2Lua), typeof(SDKExport2Lua), typeof(WebRequestExport2Lua),
    ];

    private delegate void Request(in LuaArguments arguments);

    public static void Reg(LuaState state)
    {
        var exports = LuaStatic.NewTable(state, "cs");
        foreach (var name in GameLogicExport2Lua.Later)
        {
            state.Register(exports, name, WithoutResults((in _) => Unfinished.Request(name, "cs")));
        }

        foreach (var (name, function) in _families.SelectMany(Functions))
        {
            state.Register(exports, name, function);
        }
    }

    /// <summary>
    /// Every public function of a family that takes a script's arguments is exported under its own name. It gives the number of
    /// its results; one that never has any gives nothing.
    /// </summary>
    internal static IEnumerable<(string Name, HostFunction Function)> Functions(Type family) =>
        from method in family.GetMethods(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly)
        where method.GetParameters() is [var only] && only.ParameterType == typeof(LuaArguments).MakeByRefType()
        select (method.Name, method.ReturnType == typeof(void) ? WithoutResults(method.CreateDelegate<Request>()) : method.CreateDelegate<HostFunction>());

    private static HostFunction WithoutResults(Request request) => (in arguments) =>
    {
        request(arguments);
        return 0;
    };
}
