using System.Collections;
using Engine;
using Lua;
using Widgets;

namespace Client;

/// <summary>Gives a window, or a part of one, its behaviour from a script.</summary>
public class UIScript : UIScriptBase
{
    /// <summary>A field of the script's table that the layout fills.</summary>
    [LayoutData]
    public class UIInjection
    {
        public string? desc;
        public string name = "";
        public int goCount = 1;
        public SceneObject? go;
        public SceneObject?[]? gos;
        public string com = "";
    }

    [Layout(Optional = true)] public string? m_kUiScriptFile;
    [Layout(Optional = true)] public UIInjection[] injections = [];

    // What scripts hand over for the next Refresh.
    public object? param1;
    public object? param2;
    public object? param3;

    private readonly Dictionary<int, Routine> mapCoroutine = [];
    private readonly List<int> rmsCoroutine = [];
    private ScriptAdapter? m_scriptAdapter;
    private LuaFunction? m_awakeFunc;
    private LuaFunction? m_startFunc;
    private LuaFunction? m_updateFunc;
    private LuaFunction? m_fixedUpdateFunc;
    private LuaFunction? m_lateUpdateFunc;
    private LuaFunction? m_destroyFunc;
    private LuaFunction? m_returnFunc;
    private LuaFunction? m_titleReturnFunc;
    private LuaFunction? m_titleReturnRFunc;
    private LuaFunction? m_onEnableFunc;
    private LuaFunction? m_onDisableFunc;
    private LuaFunction? m_onTriggerEnterFunc;
    private LuaFunction? m_onTriggerExitFunc;
    private LuaFunction? m_onAnimationEvent;
    private LuaFunction? m_onToggle;
    private LuaFunction? m_onRefresh;
    private LuaFunction? m_onUpdateParams;
    private int coroutineIndex;
    private bool m_bInitialized;
    private bool m_bDestroyed;

    private bool IsRunning => m_bInitialized && !m_bDestroyed;

    /// <summary>Runs the script once for this component and takes its table.</summary>
    public void Init()
    {
        if (m_bInitialized || string.IsNullOrEmpty(m_kUiScriptFile)
            || ScriptMgr.Instance().SafeLoadLuaScript(m_kUiScriptFile) is not { } results)
        {
            return;
        }

        if (results is not [LuaTable table, ..])
        {
            DebugEx.LogError("null script adapter, forget to set the singleton mode?:" + m_kUiScriptFile);
            return;
        }

        m_scriptAdapter = new ScriptAdapter(table);
        m_bInitialized = true;
        foreach (var injection in injections)
        {
            Inject(table, injection);
        }

        m_awakeFunc = m_scriptAdapter.GetMethod("Awake");
        m_startFunc = m_scriptAdapter.GetMethod("Start");
        m_updateFunc = m_scriptAdapter.GetMethod("Update");
        m_fixedUpdateFunc = m_scriptAdapter.GetMethod("FixedUpdate");
        m_lateUpdateFunc = m_scriptAdapter.GetMethod("LateUpdate");
        m_destroyFunc = m_scriptAdapter.GetMethod("OnDestroy");
        m_titleReturnFunc = m_scriptAdapter.GetMethod("OnTitleReturn");
        m_titleReturnRFunc = m_scriptAdapter.GetMethod("OnTitleReturnR");
        m_returnFunc = m_scriptAdapter.GetMethod("OnReturn");
        m_onEnableFunc = m_scriptAdapter.GetMethod("OnEnable");
        m_onDisableFunc = m_scriptAdapter.GetMethod("OnDisable");
        m_onTriggerEnterFunc = m_scriptAdapter.GetMethod("OnTriggerEnter");
        m_onTriggerExitFunc = m_scriptAdapter.GetMethod("OnTriggerExit");
        m_onAnimationEvent = m_scriptAdapter.GetMethod("OnAnimationEvent");
        m_onToggle = m_scriptAdapter.GetMethod("OnToggle");
        m_onRefresh = m_scriptAdapter.GetMethod("OnRefresh");
        m_onUpdateParams = m_scriptAdapter.GetMethod("OnUpdateParams");
    }

    public LuaTable? GetScript()
    {
        Init();
        return m_scriptAdapter?.GetLuaTable();
    }

    public object?[]? CallMethod(string methodName, params object?[] args)
    {
        Init();
        if (m_scriptAdapter is null)
        {
            return null;
        }

        if (m_scriptAdapter.GetMethod(methodName) is { } method)
        {
            return method.Call(args);
        }

        DebugEx.LogError($"Method {methodName} is Missing from {m_kUiScriptFile}");
        return null;
    }

    public void UpdateParams() => m_onUpdateParams?.Call(m_nParam1, m_nParam2, m_strParam1, m_strParam2);

    public void Refresh() => m_onRefresh?.Call(param1, param2, param3);

    public void OnReturn() => m_returnFunc?.Call(Owner);

    public void OnTitleReturn() => m_titleReturnFunc?.Call(Owner);

    public void OnTitleReturnR() => m_titleReturnRFunc?.Call(Owner);

    public void OnAnimationEvent(string text) => m_onAnimationEvent?.Call(text);

    /// <summary>Bound to a check box, whose new value it passes on.</summary>
    public void OnToggle()
    {
        if (UICheckBox.Reporting.OrNull() is { } box)
        {
            m_onToggle?.Call(box.Owner, box.value);
        }
    }

    /// <summary>Calls back after some game time; gives the key with which it can be stopped.</summary>
    public int WaitForLua(float sec, LuaFunction? cb) => cb is null ? -1 : Start(Wait(sec, cb));

    /// <summary>Calls back after some frames.</summary>
    public int StepForLua(int n, LuaFunction? cb) => cb is null ? -1 : Start(Step(n, cb));

    public void StopCoroutineForLua(int index)
    {
        if (mapCoroutine.Remove(index, out var routine))
        {
            StopRoutine(routine);
        }
    }

    public void ForceDispose()
    {
        m_scriptAdapter?.Dispose();
        m_scriptAdapter = null;
        m_awakeFunc = m_startFunc = m_updateFunc = m_fixedUpdateFunc = m_lateUpdateFunc = m_destroyFunc = null;
        m_returnFunc = m_titleReturnFunc = m_titleReturnRFunc = m_onEnableFunc = m_onDisableFunc = null;
        m_onTriggerEnterFunc = m_onTriggerExitFunc = m_onAnimationEvent = m_onToggle = m_onRefresh = m_onUpdateParams = null;
    }

    protected override void OnCreated()
    {
        Init();
        m_awakeFunc?.Call(Owner);
    }

    protected override void OnSwitchedOn() => m_onEnableFunc?.Call(Owner);

    protected override void OnFirstFrame() => m_startFunc?.Call(Owner, m_nParam1, m_nParam2, m_strParam1, m_strParam2);

    protected override void OnEveryFrame()
    {
        if (IsRunning)
        {
            m_updateFunc?.Call(Owner, FrameTime.Delta, FrameTime.FrameCount);
        }

        foreach (var (key, routine) in mapCoroutine)
        {
            if (routine.Ended)
            {
                rmsCoroutine.Add(key);
            }
        }

        foreach (var key in rmsCoroutine)
        {
            mapCoroutine.Remove(key);
        }

        rmsCoroutine.Clear();
    }

    protected override void OnFixedStep()
    {
        if (IsRunning)
        {
            m_fixedUpdateFunc?.Call();
        }
    }

    protected override void OnAfterFrame()
    {
        if (IsRunning)
        {
            m_lateUpdateFunc?.Call(Owner, FrameTime.Delta, FrameTime.FrameCount);
        }
    }

    protected override void OnSwitchedOff() => m_onDisableFunc?.Call(Owner);

    protected override void OnDestroyed()
    {
        m_bDestroyed = true;
        m_destroyFunc?.Call(Owner);
        ForceDispose();
    }

    protected override void OnClipMark(string text) => OnAnimationEvent(text);

    protected override void OnVisitorEntered(Collider visitor)
    {
        if (visitor.Owner.Get<Body>() != null)
        {
            m_onTriggerEnterFunc?.Call(visitor);
        }
    }

    protected override void OnVisitorLeft(Collider visitor)
    {
        if (visitor.Owner.Get<Body>() != null)
        {
            m_onTriggerExitFunc?.Call(visitor);
        }
    }

    private static IEnumerator Wait(float seconds, LuaFunction callback)
    {
        yield return new WaitSeconds(seconds);
        callback.Call();
    }

    private static IEnumerator Step(int frames, LuaFunction callback)
    {
        for (; frames > 0; frames--)
        {
            yield return null;
        }

        callback.Call();
    }

    private int Start(IEnumerator body)
    {
        var routine = RunRoutine(body);
        coroutineIndex++;
        if (routine is not null)
        {
            mapCoroutine[coroutineIndex] = routine;
        }

        return coroutineIndex;
    }

    private void Inject(LuaTable table, UIInjection injection)
    {
        if (injection.name.Length == 0)
        {
            return;
        }

        var objects = injection.goCount <= 1 ? [injection.go]
            : injection.gos is { } many && many.Length >= injection.goCount ? many[..injection.goCount]
            : [null];
        if (Array.Exists(objects, item => item == null))
        {
            DebugEx.LogError($"Null injection go: {Owner.Name} {injection.name}");
            return;
        }

        if (injection.goCount <= 1)
        {
            if (Injected(objects[0]!, injection, Owner) is { } value)
            {
                table[injection.name] = value;
            }

            return;
        }

        if (ScriptMgr.Instance().NewLuaTable() is not { } list)
        {
            DebugEx.LogError("cant init a luatable");
            return;
        }

        var next = 1;
        foreach (var item in objects)
        {
            if (Injected(item!, injection, item!) is { } value)
            {
                list[next++] = value;
            }
        }

        table[injection.name] = list;
    }

    private static object? Injected(SceneObject item, UIInjection injection, SceneObject blamed)
    {
        if (injection.com.Length == 0)
        {
            return item;
        }

        var component = item.Part(injection.com);
        if (component == null)
        {
            DebugEx.LogError($"Null injection com: {blamed.Name} {injection.name} {injection.com}");
            return null;
        }

        return component;
    }
}
