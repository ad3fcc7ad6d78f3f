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
    ];

    public static void Reg(LuaState state)
    {
        var exports = LuaStatic.NewTable(state, "cs");
        foreach (var function in _families.SelectMany(Functions))
        {
            state.Register(exports, function.Method.Name, function);
        }
    }

    /// <summary>Every public function of a family that takes a script's arguments is exported under its own name.</summary>
    internal static IEnumerable<HostFunction> Functions(Type family) =>
        from method in family.GetMethods(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly)
        where method.GetParameters() is [var only] && only.ParameterType == typeof(LuaArguments).MakeByRefType()
        select method.CreateDelegate<HostFunction>();
}
