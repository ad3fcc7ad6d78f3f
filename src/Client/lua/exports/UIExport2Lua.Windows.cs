using Client;
using Engine;
using Lua;
using Shared;

namespace Script;

public static partial class UIExport2Lua
{
    private delegate void PromptBinder(SceneObject? go, bool show, bool placed, float x, float y, float scale);

    /// <summary>Gives the window, and the component through which a script drives it.</summary>
    public static int ShowScriptUi(in LuaArguments a)
    {
        var window = UIManager.Instance().ShowUI(Window(a), a.Bool(2, true), a.Int(3, 0), a.Int(4, 0), a.Text(5) ?? "", null);
        return window?.Get<UIScript>() is { } script ? a.ReturnAll(window, script) : a.Return(window);
    }

    public static int IsScriptUIOpen(in LuaArguments a) => a.Return(UIManager.Instance().IsUIOpen(Window(a), a.Bool(2, false)));

    public static void HideUI(in LuaArguments a) => UIManager.Instance().CloseUI(Window(a), a.Bool(2, true));

    public static int GetUIObject(in LuaArguments a) => a.Return(UIManager.Instance().GetUIObject(Window(a)));

    public static int IsTopUIOpen(in LuaArguments a) => a.Return(UIManager.Instance().GetStackTopUIType() == Window(a));

    public static int GetTopUI(in LuaArguments a) => a.Return(UIManager.Instance().GetTopUI());

    public static int GetStackTopUIType(in LuaArguments a) => a.Return((int)UIManager.Instance().GetStackTopUIType());

    /// <summary>The system for which a window still waits; nothing when the player may open it.</summary>
    public static int ClosedSystemOf(in LuaArguments a) =>
        SystemWindows.ClosedSystemOf((FULLSCREENUI)a.Int(1)) is { } closed ? a.Return((int)closed) : 0;

    public static void JumpToNewUI(in LuaArguments a) => UIManager.Instance().JumpToNewUI(a.Int(1));

    public static void ShowUIByActivity(in LuaArguments a) => UIManager.Instance().ShowUIByActivity(a.Int(1));

    public static void SetFullScreenUIConfig(in LuaArguments a) =>
        UIManager.Instance().SetFullScreenUIConfig(a.Int(1), a.Bool(2), a.Int(3));

    public static void SetUIScriptParam(in LuaArguments a)
    {
        if (a.Find<SceneObject>(1) is not null)
        {
            var script = Need<UIScript>(a);
            (script.param1, script.param2, script.param3) = (a.Any(2), a.Any(3), a.Any(4));
        }
    }

    public static void PauseTilte(in LuaArguments a) => Scenes.All<UITitle>().FirstOrDefault()?.Pause(a.Bool(1));

    public static int AddTitleToPanel(in LuaArguments a)
    {
        var title = UIManager.Instance().AddTitleToPanel(a.Find<SceneObject>(1), ERewardType.RT_Money, ERewardType.RT_Junling,
            ERewardType.RT_CardSoul, false);
        title?.SetTitleType((ERewardType)a.Int(2), (ERewardType)a.Int(3), (ERewardType)a.Int(4), a.Int(5), a.Bool(6), a.Bool(7),
            a.Int(8), a.Int(9), a.Int(10), a.Bool(11));
        title?.SetTitleName(a.String(12));
        return a.Return(title);
    }

    public static int AddAnchorButtomToPanel(in LuaArguments a) =>
        a.Return(UIManager.Instance().AddAnchorButtomToPanel(a.Find<SceneObject>(1), (UIHelp.HelpItem)a.Int(2, 0)));

    public static int AddAnchorLeftToPanel(in LuaArguments a)
    {
        var bar = UIManager.Instance().AddAnchorLeftToPanel(a.Find<SceneObject>(1));
        if (a.Count > 3)
        {
            var function = a.Function(2);
            bar?.SetLeftTabDataForLua(a.Any(3) as List<string> ?? [], index => function?.Call(index), a.Int(4), "");
        }

        return a.Return(bar);
    }

    public static int AddCommonWindow1ToPanel(in LuaArguments a)
    {
        var (click, close) = (a.Function(4), a.Function(5));
        var window = UIManager.Instance().AddCommonWindow1ToPanel(
            a.Find<SceneObject>(1), a.String(2), a.Count > 3 ? id => click?.Call(id) : null,
            a.Count > 4 ? () => close?.Call() : null, (ECommonWindowSize)a.Int(3));
        window?.SetCommonDataForLua(a.Any(6) as List<string> ?? [], a.Any(7) as List<string>, a.Any(8) as List<string>,
            a.Any(9) as List<string>, a.Any(10) as List<bool>);
        return a.Return(window);
    }

    public static void CommonWindow1ToPanelRefreshPrompt(in LuaArguments a) =>
        a.Get<UICommoneWindow1>(1).RefreshPrompt(a.Any(2) as List<bool> ?? []);

    public static int AddCommonWindow2ToPanel(in LuaArguments a)
    {
        var (close, help) = (a.Function(4), a.Function(5));
        return a.Return(UIManager.Instance().AddCommonWindow2ToPanel(
            a.Find<SceneObject>(1), a.String(2), a.Count > 3 ? () => close?.Call() : null,
            a.Count > 4 ? () => help?.Call() : null, (ECommonWindowSize)a.Int(3)));
    }

    public static void BindPrompt(in LuaArguments a) => BindPrompt(a, UIPromptManager.BindPrompt);

    public static void BindPromptForAsk(in LuaArguments a) => BindPrompt(a, UIPromptManager.BindPromptForAsk);

    public static void BindPromptForButton(in LuaArguments a) =>
        UIPromptManager.BindPromptForButton(a.Find<SceneObject>(1), a.Bool(2), a.Bool(3, false));

    public static int GetSceneType(in LuaArguments a) =>
        a.Return((int)SYSSceneHelp.Instance().GetPlayerSceneType((ELevel)a.Int(1)));

    public static int GetUIGuildType(in LuaArguments a) => a.Return(Game.Instance()!.GetGuide().GetUIGuildType());

    public static void SetMainTaskNpc(in LuaArguments a) => MainScreen()?.SetCoverTaskNpc(a.Int(1), a.String(2), a.String(3));

    public static void ReSetMainTaskNpc(in LuaArguments a) => MainScreen()?.ResetTaskNpc();

    public static void PlayMovie(in LuaArguments a) => UIManager.Instance().ShowMovie(a.String(1), a.Function(2), a.Any(3));

    private static UIMain? MainScreen() => UIManager.Instance().GetUIObject(FULLSCREENUI.UI_MAIN)?.Get<UIMain>();

    private static FULLSCREENUI Window(in LuaArguments a) => (FULLSCREENUI)a.Int(1);

    /// <summary>Unless place and scale are all given, the prompt sits where it usually does.</summary>
    private static void BindPrompt(in LuaArguments a, PromptBinder bind)
    {
        var placed = a.Count >= 5;
        bind(a.Find<SceneObject>(1), a.Bool(2), placed, placed ? a.Float(3) : 0, placed ? a.Float(4) : 0,
            placed ? a.Float(5) : 1);
    }
}
