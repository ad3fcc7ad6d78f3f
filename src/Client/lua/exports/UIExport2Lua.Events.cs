using Client;
using Engine;
using Lua;
using Widgets;

namespace Script;

/// <summary>
/// Windows and widgets for scripts: their events here;
/// their looks, windows and lists in the other files.
/// </summary>
public static partial class UIExport2Lua
{
    public static void AddClick(in LuaArguments a) => Listener(a)?.onClick += WithExtras(a);

    public static void SetClick(in LuaArguments a)
    {
        var function = a.Function(2);
        UIEventListener.Get(a.Get<SceneObject>(1)).onClick = go => function.CallLive(null, go);
    }

    /// <summary>Called on press and on release.</summary>
    public static void AddPrees(in LuaArguments a)
    {
        var (function, extras) = (a.Function(2), a.popArgs(3));
        Listener(a)?.onPress += (go, pressed) => function.CallLive((object?)extras ?? go, pressed);
    }

    public static void AddLongPress(in LuaArguments a) => Listener(a)?.onLongPress += WithExtras(a);

    public static void CallOnClick(in LuaArguments a) => UITouchCamera.Deliver(a.Get<SceneObject>(1), "OnClick");

    public static void EnableClick(in LuaArguments a)
    {
        var on = a.Bool(2);
        foreach (var area in a.Get<SceneObject>(1).GetAll<BoxCollider>())
        {
            area.Enabled = on;
        }
    }

    public static void AddFaceSelectEvent(in LuaArguments a)
    {
        var (function, extras) = (a.Function(2), a.popArgs(3));
        Need<UIFaceSelect>(a).m_eventOnFaceSelect += faces => function?.Call([.. extras ?? [faces]]);
    }

    public static void AddChange(in LuaArguments a) => Need<UISlider>(a).changed.Add(Extras(a));

    public static void AddOnCenterCallback(in LuaArguments a)
    {
        var function = a.Function(2);
        Need<CentreOnChild>(a).CentredChanged += centred => function?.Call(centred);
    }

    public static void AddUIInputDelegate(in LuaArguments a) => Need<UITextInput>(a).changed.Add(Extras(a));

    public static void AddUIInputSubmitDelegate(in LuaArguments a) => Need<UITextInput>(a).Submitted.Add(Extras(a));

    public static void SetUIInputSelect(in LuaArguments a) => a.Get<SceneObject>(1).Get<UITextInput>()?.Focused = a.Bool(2);

    public static void SetUIInputSelectAllTextOnFocus(in LuaArguments a) =>
        a.Get<SceneObject>(1).Get<UITextInput>()?.SelectsAllOnFocus = a.Bool(2);

    public static void SetInputNumberParam(in LuaArguments a)
    {
        var function = a.Function(6);
        a.Get<UIInputNumber>(1).SetParam(a.Int(2), a.Int(3), a.Text(4) ?? "", a.Text(5) ?? "",
            function is null ? null : value => function.Call(value));
    }

    public static int GetInputNumberValue(in LuaArguments a) => a.Return(a.Get<UIInputNumber>(1).GetValue());

    public static void DoAction(in LuaArguments a) => a.Find<Action>(1)?.Invoke();

    private static UIEventListener? Listener(in LuaArguments a) =>
        a.Find<SceneObject>(1) is { } go ? UIEventListener.Get(go) : null;

    /// <summary>The object's component of a kind, which has to be there.</summary>
    private static T Need<T>(in LuaArguments a) where T : Component =>
        a.Get<SceneObject>(1).Get<T>() ?? throw new ArgumentException($"{a.Get<SceneObject>(1).Name} has no {typeof(T).Name}");

    /// <summary>Calls a script's function with the values that the script gave after it, or else with the object.</summary>
    private static UIEventListener.VoidDelegate WithExtras(in LuaArguments a)
    {
        var (function, extras) = (a.Function(2), a.popArgs(3));
        return go => function.CallLive([.. extras ?? [go]]);
    }

    private static Action Extras(in LuaArguments a)
    {
        var (function, extras) = (a.Function(2), a.popArgs(3));
        return () => function.CallLive([.. extras ?? []]);
    }
}
