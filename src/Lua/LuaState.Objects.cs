using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static Lua.Native;

namespace Lua;

/// <summary>Host objects in scripts. One object is one script value, so scripts can compare them and use them as keys.</summary>
public sealed unsafe partial class LuaState
{
    private static readonly List<LuaState?> states = [];

    private readonly Dictionary<object, int> objectIds = new(ReferenceEqualityComparer.Instance);
    private readonly List<object?> objects = [null];
    private readonly Stack<int> freeObjects = new();
    private int stateId;
    private int objectMetatable;
    private int objectValues; // id to script value, weak

    /// <summary>Host objects that scripts still hold.</summary>
    public int LiveObjects => objectIds.Count;

    private void OpenHostObjects()
    {
        var free = states.IndexOf(null);
        stateId = free >= 0 ? free : states.Count;
        if (free >= 0)
        {
            states[free] = this;
        }
        else
        {
            states.Add(this);
        }

        lua_createtable(main, 0, 2);
        PushText(main, "__gc");
        lua_pushcclosure(main, (nint)(delegate* unmanaged[Cdecl]<nint, int>)&Collect, 0);
        lua_rawset(main, -3);
        PushText(main, "__metatable"); // keeps scripts away from __gc
        PushText(main, "host");
        lua_rawset(main, -3);
        objectMetatable = luaL_ref(main, Registry);

        lua_createtable(main, 0, 0);
        lua_createtable(main, 0, 1);
        PushText(main, "__mode");
        PushText(main, "v");
        lua_rawset(main, -3);
        _ = lua_setmetatable(main, -2);
        objectValues = luaL_ref(main, Registry);
    }

    private void CloseHostObjects()
    {
        states[stateId] = null;
        objects.Clear();
        objectIds.Clear();
    }

    private void PushHostObject(nint thread, object value)
    {
        lua_rawgeti(thread, Registry, objectValues);
        if (objectIds.TryGetValue(value, out var id))
        {
            lua_rawgeti(thread, -1, id);
            if (lua_type(thread, -1) == LuaType.Userdata)
            {
                lua_remove(thread, -2);
                return;
            }

            lua_settop(thread, -2);
        }

        // A dead script value that waits for its collection keeps its own id, so the object gets a new one.
        if (!freeObjects.TryPop(out id))
        {
            id = objects.Count;
            objects.Add(null);
        }

        objects[id] = value;
        objectIds[value] = id;
        *(HostObject*)lua_newuserdata(thread, (nuint)sizeof(HostObject)) = new HostObject(stateId, id);
        lua_rawgeti(thread, Registry, objectMetatable);
        _ = lua_setmetatable(thread, -2);
        lua_pushvalue(thread, -1);
        lua_rawseti(thread, -3, id);
        lua_remove(thread, -2);
    }

    private object? ReadHostObject(nint thread, int index)
    {
        // Files of the io library are userdata too.
        if (lua_getmetatable(thread, index) == 0)
        {
            return null;
        }

        lua_rawgeti(thread, Registry, objectMetatable);
        var own = lua_rawequal(thread, -1, -2) != 0;
        lua_settop(thread, -3);
        return own ? objects[((HostObject*)lua_touserdata(thread, index))->Id] : null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Collect(nint thread)
    {
        var held = *(HostObject*)lua_touserdata(thread, 1);
        var state = states[held.State]!;
        var value = state.objects[held.Id]!;
        if (state.objectIds.TryGetValue(value, out var newest) && newest == held.Id)
        {
            _ = state.objectIds.Remove(value);
        }

        state.objects[held.Id] = null;
        state.freeObjects.Push(held.Id);
        return 0;
    }

    private readonly record struct HostObject(int State, int Id);
}
