using System.Collections;
using System.Reflection;
using Client;
using Engine;
using Lua;
using Shared;
using TVG;
using Game = Client.Game;

namespace Script;

/// <summary>
/// The game itself for scripts: classes, lists, files, scenes and the running build here,
/// the rest by theme in the other files.
/// </summary>
public static partial class GameLogicExport2Lua
{
    private const BindingFlags Fields = BindingFlags.Public | BindingFlags.Instance | BindingFlags.Static;

    /// <summary>Of a singleton, gives the shared instance instead of a new one.</summary>
    public static int CreateInstance(in LuaArguments a)
    {
        var name = a.String(1);
        if (MotorTools.GetType(name) is not { } type || !ScriptObjects.IsOpen(type))
        {
            EngineLog.Error("Fail to get type: " + name);
            return 0;
        }

        return a.Return(Instance(type) is { } shared ? shared.Invoke(null, null) : Activator.CreateInstance(type));
    }

    /// <summary>The members as objects, in a global table with the enumeration's name.</summary>
    public static void Enumeration(in LuaArguments a)
    {
        var type = Class(a.String(1));
        using var table = LuaStatic.NewTable(a.State, type.Name);
        foreach (var name in Enum.GetNames(type))
        {
            table[name] = new AsObject(Enum.Parse(type, name));
        }
    }

    public static void EnumerationAsInt(in LuaArguments a)
    {
        var name = a.String(1);
        if (MotorTools.GetType(name) is not { IsEnum: true } type)
        {
            EngineLog.Error("Fail to find enum:" + name);
            return;
        }

        using var table = a.State.NewTable();
        foreach (var member in Enum.GetNames(type))
        {
            table[member] = Enum.Parse(type, member);
        }

        using var globals = a.State.GlobalTable();
        globals[type.Name] = table;
    }

    public static int CreateList(in LuaArguments a) =>
        a.Return(Activator.CreateInstance(typeof(List<>).MakeGenericType(Class(a.String(1)))));

    public static void AddToList(in LuaArguments a)
    {
        var list = a.Get<IList>(1);
        var value = list is List<byte[]> ? a.Bytes(2) : a.Any(2);
        Logged(() => list.Add(Item(list, value)));
    }

    /// <summary>The place counts from 0 and is converted to the items' class, so this only works for lists of numbers.</summary>
    public static void RemoveToList(in LuaArguments a)
    {
        var (list, place) = (a.Get<IList>(1), a.Any(2));
        Logged(() => list.RemoveAt((int)Item(list, place)!));
    }

    public static int ContainsToList(in LuaArguments a)
    {
        var (list, value) = (a.Get<IList>(1), a.Any(2));
        bool? found = null;
        Logged(() => found = list.Contains(Item(list, value)));
        return a.ReturnFound(found);
    }

    public static int GetField(in LuaArguments a)
    {
        var from = a.Get<object>(1);
        return from.GetType().GetField(a.String(2), Fields) is { } field ? a.Return(field.GetValue(from)) : 0;
    }

    public static void SetField(in LuaArguments a)
    {
        var to = a.Get<object>(1);
        if (to.GetType().GetField(a.String(2), Fields) is { } field)
        {
            field.SetValue(to, IsOfKind(a.Any(3), field.FieldType)
                ? a.As(3, field.FieldType)
                : throw new ArgumentException($"{field.Name} takes {field.FieldType.Name}"));
        }
    }

    public static int GetLuaScript(in LuaArguments a) => a.ReturnFound(a.Get<SceneObject>(1).Get<UIScript>()?.GetScript());

    /// <summary>Gives the text back when it was written.</summary>
    public static int SaveLocalFile(in LuaArguments a)
    {
        if (a.Text(1) is not { } path || a.Text(2) is not { Length: > 0 } text)
        {
            return 0;
        }

        File.WriteAllText(ScriptFiles.Find(path), text);
        return a.Return(text);
    }

    public static int LoadLocalFile(in LuaArguments a)
    {
        var path = ScriptFiles.Find(a.String(1));
        return File.Exists(path) ? a.Return(File.ReadAllText(path)) : 0;
    }

    public static void ClearScene(in LuaArguments a)
    {
        using (var things = a.Table(1))
        {
            foreach (var (_, thing) in things.Pairs())
            {
                EngineLog.Error($"{thing}");
                Scenes.Destroy(thing as EngineObject);
            }
        }

        GC(a);
    }

    public static void GC(in LuaArguments a)
    {
        Memory.DropUnused();
        Memory.Collect();
    }

    public static void UnLoadUnusedAssets(in LuaArguments a) => Running().UnloadUnusedResources();

    public static void ClearCachedAsset(in LuaArguments a) => ResourceMgr.ClearCachedLoadedAsset();

    public static void PrintError(in LuaArguments a)
    {
        if (a.Text(1) is { } text)
        {
            DebugEx.LogError("Lua:" + text);
        }
    }

    public static int IsMotorEditor(in LuaArguments a) => a.Return(Device.InEditor);

    public static int IsTestMode(in LuaArguments a) => a.Return(SYSServerSystem.Instance().BeConnectLan);

    public static void SetTimeScale(in LuaArguments a) => FrameTime.Scale = a.Int(1);

    public static void OpenUrl(in LuaArguments a) => OpenUrl(a.String(1));

    public static void OpenUrl(string url) => Device.OpenUrl(url);

    public static int GetSDKType(in LuaArguments a) => a.Return(Sdk().Data.ChannelType);

    public static int GetChannelType(in LuaArguments a) => GetSDKType(a);

    public static int GetGameId(in LuaArguments a) => a.Return(Sdk().GetGameId());

    public static void LoadScene(in LuaArguments a) => Running().LoadScene((ELevel)a.Int(1), false, false, 0);

    public static int IsSceneCharCreate(in LuaArguments a) => a.ReturnTrue(Running().GetCurScene() == ELevel.LVL_CharCreate);

    public static int IsCurrentScene(in LuaArguments a) => a.ReturnTrue(Running().GetCurScene() == (ELevel)a.Int(1));

    public static int GetCurScene(in LuaArguments a) => a.Return((int)Running().GetCurScene());

    public static int GetCurDaySceneID(in LuaArguments a) =>
        a.Return((int)SYSSceneHelp.Instance().GetCurDaySceneID(Running().GetCurScene()));

    public static int IsLoadingScene(in LuaArguments a) => a.ReturnTrue(Running().IsLoadingScene());

    public static int IsInCityScene(in LuaArguments a) => a.Return(SYSSceneHelp.Instance().IsInCityScene((ELevel)a.Int(1)));

    private static Game Running() => Game.Instance() ?? throw new InvalidOperationException("the game isn't running");

    private static SdkInterface Sdk() => Running().GetSdk() ?? throw new InvalidOperationException("the platform isn't up");

    private static Type Class(string name) =>
        MotorTools.GetType(name) is { } type && (type.IsPrimitive || type == typeof(string) || ScriptObjects.IsOpen(type))
            ? type
            : throw new ArgumentException($"there is no class {name} for scripts");

    private static MethodInfo? Instance(Type type) =>
        type.GetMethod("Instance", BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy, []);

    private static object? Item(IList list, object? value) => ScriptValues.To(value, list.GetType().GetGenericArguments()[0]);

    /// <summary>A conversion would turn true into 1 and nothing into 0.</summary>
    private static bool IsOfKind(object? value, Type type) => value switch
    {
        null => !type.IsValueType || Nullable.GetUnderlyingType(type) is not null,
        double => type.IsEnum || (type.IsPrimitive && type != typeof(bool)),
        string => type == typeof(string) || type == typeof(byte[]),
        _ => type.IsInstanceOfType(value),
    };

    /// <summary>Mistakes with lists are only logged, without the script's stack.</summary>
    private static void Logged(Action change)
    {
        try
        {
            change();
        }
#pragma warning disable CA1031
        catch (Exception failure)
        {
            EngineLog.Error(failure.ToString());
        }
#pragma warning restore CA1031
    }
}
