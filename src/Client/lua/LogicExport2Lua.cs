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

    /// <summary>All names in cs.</summary>
    public static IEnumerable<string> Names => _families.SelectMany(Exports).Select(static method => method.Name);

    public static void Reg(LuaState state)
    {
        using var exports = LuaStatic.NewTable(state, "cs");
        foreach (var method in _families.SelectMany(Exports))
        {
            addMember(state, exports, method);
        }
    }

    /// <summary>Every public function of a family that takes a script's arguments.</summary>
    private static IEnumerable<MethodInfo> Exports(Type family) =>
        family.GetMethods(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly)
            .Where(method => method.GetParameters() is [var only] && only.ParameterType == typeof(LuaArguments).MakeByRefType());

    /// <summary>
    /// Stores a function under its own name. It gives the number of its results;
    /// one that never has any gives nothing.
    /// </summary>
    private static void addMember(LuaState state, LuaTable table, MethodInfo method) =>
        state.Register(table, method.Name, method.ReturnType == typeof(void)
            ? WithoutResults(method.CreateDelegate<Request>())
            : method.CreateDelegate<HostFunction>());

    private static HostFunction WithoutResults(Request request) => (in arguments) =>
    {
        request(arguments);
        return 0;
    };
}
