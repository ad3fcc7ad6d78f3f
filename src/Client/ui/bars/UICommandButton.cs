using Engine;
using Widgets;

namespace Client;

/// <summary>Hands a command to the scripts.</summary>
public class UICommandButton : Component
{
    [Layout] public int CommandID;
    [Layout] public string StrCommandParams = "";

    protected override void OnCreated() => UIEventListener.Get(Owner).onClick += Send;

    protected override void OnDestroyed()
    {
        if (Owner.Get<UIEventListener>() is { } taps)
        {
            taps.onClick -= Send;
        }
    }

    private void Send(SceneObject go)
    {
        if (string.IsNullOrEmpty(StrCommandParams))
        {
            DebugEx.LogError($"no params,cmd id={CommandID}");
            return;
        }

        ScriptMgr.Instance().CallLuaFunction("system_command", "call_func", CommandID, StrCommandParams);
    }
}
