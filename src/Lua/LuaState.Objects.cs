using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static Lua.Native;

namespace Lua;

/// <summary>Hands over as an object what would become a number: a member of an enumeration.</summary>
public readonly record struct AsObject(object Value);

/// <summary>Host objects in scripts. One object is one script value, so scripts can compare them and use them as keys.</summary>
public sealed unsafe partial class LuaState
{
    private static readonly List<LuaState?> _states = [];

    private readonly Dictionary<object, int> _objectIds = new(ReferenceEqualityComparer.Instance);
    private readonly List<object?> _objects = [null];
    private readonly Stack<int> _freeObjects = new();
    private int _stateId;
    private int _objectMetatable;
    private int _objectValues; // id to script value, weak

    /// <summary>Host objects that scripts still hold.</summary>
    public int LiveObjects => _objectIds.Count;

    /// <summary>Tells which host objects have ended: scripts get nil in their place.</summary>
    public Func<object, bool> HasEnded { get; set; } = static _ => false;

    /// <summary>
    /// What scripts can do with host objects, by the name of a metamethod:
    /// read a member, count items, compare.
    /// </summary>
    public void RegisterObjectOperation(string name, HostFunction function)
    {
        _ = Enter(2);
        lua_rawgeti(_current, Registry, _objectMetatable);
        using var operations = new LuaTable(this, luaL_ref(_current, Registry));
        Register(operations, name, function);
    }

    private void OpenHostObjects()
    {
        var free = _states.IndexOf(null);
        _stateId = free >= 0 ? free : _states.Count;
        if (free >= 0)
        {
            _states[free] = this;
        }
        else
        {
            _states.Add(this);
        }

        lua_createtable(_main, 0, 2);
        PushText(_main, "__gc");
        lua_pushcclosure(_main, (nint)(delegate* unmanaged[Cdecl]<nint, int>)&Collect, 0);
        lua_rawset(_main, -3);
        PushText(_main, "__metatable"); // keeps scripts away from __gc
        PushText(_main, "host");
        lua_rawset(_main, -3);
        _objectMetatable = luaL_ref(_main, Registry);

        lua_createtable(_main, 0, 0);
        lua_createtable(_main, 0, 1);
        PushText(_main, "__mode");
        PushText(_main, "v");
        lua_rawset(_main, -3);
        _ = lua_setmetatable(_main, -2);
        _objectValues = luaL_ref(_main, Registry);
    }

    private void CloseHostObjects()
    {
        _states[_stateId] = null;
        _objects.Clear();
        _objectIds.Clear();
    }

    private void PushHostObject(nint thread, object value)
    {
        lua_rawgeti(thread, Registry, _objectValues);
        if (_objectIds.TryGetValue(value, out var id))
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
        if (!_freeObjects.TryPop(out id))
        {
            id = _objects.Count;
            _objects.Add(null);
        }

        _objects[id] = value;
        _objectIds[value] = id;
        *(HostObject*)lua_newuserdata(thread, (nuint)sizeof(HostObject)) = new HostObject(_stateId, id);
        lua_rawgeti(thread, Registry, _objectMetatable);
        _ = lua_setmetatable(thread, -2);
        lua_pushvalue(thread, -1);
        lua_rawseti(thread, -3, id);
        lua_remove(thread, -2);
    }

    private object? ReadHostObject(nint thread, int index)
    {
        // Scripts can make userdata of their own.
        if (lua_getmetatable(thread, index) == 0)
        {
            return null;
        }

        lua_rawgeti(thread, Registry, _objectMetatable);
        var own = lua_rawequal(thread, -1, -2) != 0;
        lua_settop(thread, -3);
        return own && _objects[((HostObject*)lua_touserdata(thread, index))->Id] is { } value && !HasEnded(value) ? value : null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Collect(nint thread)
    {
        var held = *(HostObject*)lua_touserdata(thread, 1);
        var state = _states[held.State]!;
        var value = state._objects[held.Id]!;
        if (state._objectIds.TryGetValue(value, out var newest) && newest == held.Id)
        {
            _ = state._objectIds.Remove(value);
        }

        state._objects[held.Id] = null;
        state._freeObjects.Push(held.Id);
        return 0;
    }

    private readonly record struct HostObject(int State, int Id);
}
