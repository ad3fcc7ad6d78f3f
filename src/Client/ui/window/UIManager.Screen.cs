using Engine;
using Widgets;

namespace Client;

/// <summary>Which windows there are, and what stands behind them: the 3D camera and the black frame.</summary>
public partial class UIManager
{
    private const int WidestDefaultScreen = 1137;
    private const float DefaultRatio = 1.775f;

    /// <summary>Of a window that covers the scene: it is read, and little moves in it.</summary>
    private const float CalmSeconds = 1 / 30f;

    private readonly Dictionary<FULLSCREENUI, string> m_strPrefabName = [];
    private readonly bool[] FULLSCREEN_UI_FROM_MAIN = new bool[_windowSlots];
    private readonly bool[] FULLSCREEN_UI_NOT_IN_LAST_LIST = new bool[_windowSlots];
    private readonly bool[] FULLSCREEN_UI_NEED_MAINCAMERA = new bool[_windowSlots];
    private readonly bool[] FULLSCREEN_UI_CANCEL_MASK = new bool[_windowSlots];
    private HashSet<string>? _coming;
    private bool m_bInit;

    /// <summary>Checked each time, as the player can resize the window.</summary>
    private static bool m_bIsDefaultScreen =>
        View.Width < WidestDefaultScreen || (View.Height > 0 && (float)View.Width / View.Height <= DefaultRatio);

    /// <summary>The names of the windows that have no layout yet, written by the content build.</summary>
    public const string ComingWindows = "Lists/ComingWindows";

    /// <summary>Whether a window has more than its name. Nothing that the player sees leads to one that hasn't.</summary>
    public bool Stands(FULLSCREENUI window) =>
        !(_coming ??= [.. TVG.ResourceMgr.SyncLoadText(ComingWindows).Split('\n')]).Contains(window.ToString());

    /// <summary>Once the game has started; no window can be made before.</summary>
    public void Init()
    {
        if (m_bInit)
        {
            return;
        }

        foreach (var (window, path) in WindowTable.Layouts())
        {
            m_strPrefabName[window] = path;
        }

        m_bInit = true;
    }

    public void InitFULLSCREENUIConfig()
    {
        Set(FULLSCREEN_UI_FROM_MAIN, WindowTable.FromMain);
        Set(FULLSCREEN_UI_NOT_IN_LAST_LIST, WindowTable.NotReopened);
        Set(FULLSCREEN_UI_NEED_MAINCAMERA, WindowTable.NeedMainCamera);
        Set(FULLSCREEN_UI_CANCEL_MASK, WindowTable.WithoutBlackFrame);

        static void Set(bool[] flags, FULLSCREENUI[] windows) => Array.ForEach(windows, window => flags[(int)window] = true);
    }

    /// <summary>Changes a flag of a window while the game runs; it counts from the next opening or closing on.</summary>
    public void SetFullScreenUIConfig(int eType, bool bFlag, int nIndex)
    {
        DebugEx.LogError($"SetFULLSCREENUIConfig:{eType}|{bFlag}|{nIndex}");
        bool[][] flags =
            [FULLSCREEN_UI_FROM_MAIN, FULLSCREEN_UI_NOT_IN_LAST_LIST, FULLSCREEN_UI_NEED_MAINCAMERA, FULLSCREEN_UI_CANCEL_MASK];
        if (nIndex >= 1 && nIndex <= flags.Length && !IsNoneFULLSCREENUI(eType))
        {
            flags[nIndex - 1][eType] = bFlag;
        }
    }

    /// <summary>No window takes its title from here.</summary>
    public string GetUITitleText(FULLSCREENUI eType) => "";

    /// <summary>Switches the 3D scene off under windows that cover it.</summary>
    public void ControlMainCamera()
    {
        var top = GetStackTopUIType();
        if (FindMainCamera() is not { } camera || !IsWindow(top))
        {
            return;
        }

        // A dialog that has hidden the pages below it would stand before nothing.
        var isAlone = _covering.Contains(top) && GetStackTopUIObj()?.Transform.FindChild(Veil) is not null;
        if (isAlone || IsSceneSeen())
        {
            camera.Enabled = true;
        }
        else if (Has(FULLSCREEN_UI_FROM_MAIN, top))
        {
            camera.Enabled = false;
        }

        GameLoop.CalmSeconds = camera.Enabled ? 0 : CalmSeconds;
    }

    /// <summary>
    /// A battlefield has loaded, or its result comes. What has been opened meanwhile would hide it: a window by a late answer,
    /// or the team's chat by the player, with its lists and the tips of its lines.
    /// </summary>
    public void UncoverField()
    {
        while (GetStackTopUIType() is not FULLSCREENUI.UI_NONE and var open)
        {
            CloseUI(open);
        }

        Scenes.Destroy(m_bIsSelectCardOpen);
        Scenes.Destroy(m_bIsSelectWeaponOpen);
        Component[] small =
            [.. Scenes.All<UIFaceSelect>(), .. Scenes.All<UITip>(), .. Scenes.All<UICardTip>(), .. Scenes.All<UIRuneTip>()];
        Array.ForEach(small, static popup => Scenes.Destroy(popup.Owner));
        FindMainCamera()?.Enabled = true;
        GameLoop.CalmSeconds = 0;
    }

    /// <summary>On a screen of the design's shape; on others the scene decides.</summary>
    public void ControlFullScreenBlackFrame()
    {
        if (m_bIsDefaultScreen)
        {
            var hidden = FindMainCamera() is { Enabled: true } || Has(FULLSCREEN_UI_CANCEL_MASK, GetStackTopUIType());
            Game.Instance().OrNull()?.ShowFullScreenBlackFrame(!hidden);
        }
    }

    /// <summary>Also below popups, which may have come back together from under a page.</summary>
    private bool IsSceneSeen()
    {
        var page = m_fullScreenUIStack.FindLastIndex(window =>
            Has(FULLSCREEN_UI_NEED_MAINCAMERA, window) || Has(FULLSCREEN_UI_FROM_MAIN, window) || _covering.Contains(window));
        return page >= 0 && Has(FULLSCREEN_UI_NEED_MAINCAMERA, m_fullScreenUIStack[page]);
    }

    /// <summary>A window renders through the camera of the UI, never through one of its own.</summary>
    private static void SwitchOffOwnCameras(SceneObject window)
    {
        if (window.GetBelow<Camera>() is { } camera)
        {
            camera.Enabled = false;
        }

        if (window.GetBelow<UITouchCamera>() is { } touches)
        {
            touches.Enabled = false;
        }
    }

    private Camera? FindMainCamera()
    {
        if (Scenes.FindTagged("MainCamera") is not { } holder)
        {
            return null;
        }

        _mainCamera = holder.Get<Camera>();
        return _mainCamera.OrNull();
    }
}
