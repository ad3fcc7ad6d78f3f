using Engine;
using TVG;

namespace Client;

/// <summary>
/// The window manager. It opens the full-screen windows by id, keeps the open ones in a stack with at most one object each,
/// and decides which of them is active, whether the 3D camera renders and whether the black frame shows.
/// </summary>
public partial class UIManager : Singleton<UIManager>
{
    private static readonly int _windowSlots = (int)Enum.GetValues<FULLSCREENUI>().Max() + 1;

    public FULLSCREENUI m_kLastShowUI;
    public int m_nLasUIParam1;

    /// <summary>Windows that the main screen has opened by itself in this run.</summary>
    public Dictionary<FULLSCREENUI, bool> m_kAutoOpenUIState = [];

    /// <summary>For developers: names of resources carry their numbers.</summary>
    public bool isShowItemID;

    /// <summary>Popups that take the back key while one of them is open, first come first served.</summary>
    private static readonly string[] m_strSpecialUI =
    [
        "UI_NOTICE_Prefab(Clone)",
        "UI_MessageBox_Prefab(Clone)",
        "UI_MessageBox_Confirm_Prefab(Clone)",
        "UI_MessageBox_Loss_Prefab(Clone)",
        "UI_CARD_SELECT_LIST_Prefab(Clone)",
        "UIWeaponListPrefab(Clone)",
    ];

    /// <summary>Open ones of these don't count as a screen that covers the city.</summary>
    private static readonly FULLSCREENUI[] _besideTheCity =
    [
        FULLSCREENUI.UI_MAIN, FULLSCREENUI.UI_Dialog, FULLSCREENUI.UI_CONVERSATION, FULLSCREENUI.UI_CHAR_INFO,
        FULLSCREENUI.UI_ADVENTURE, FULLSCREENUI.UI_CHAT, FULLSCREENUI.UI_Event,
    ];

    private readonly List<FULLSCREENUI> m_fullScreenUIStack = [];

    /// <summary>The parameter with which each window wants to be reopened after a battle.</summary>
    private readonly Dictionary<FULLSCREENUI, int> _parameters = [];

    private readonly SceneObject?[] m_kUIObjPool = new SceneObject?[_windowSlots];
    private Camera? _mainCamera;

    public UIManager() => InitFULLSCREENUIConfig();

    /// <summary>Opens a window in front of the others, or brings it there when it is open; null when that fails.</summary>
    public SceneObject? ShowUI(
        FULLSCREENUI uiType, bool bHideFrontUI, int nParam1, int nParam2, string? strParam1, string? strParam2)
    {
        try
        {
            return Open(uiType, bHideFrontUI, nParam1, nParam2, strParam1, strParam2);
        }
        catch (Exception e)
        {
            DebugEx.LogError($"Show ui error: {e.Message}\n{e.StackTrace}");
            return null;
        }
    }

    public SceneObject? ShowUI(FULLSCREENUI uiType, int nParam1, int nParam2) =>
        ShowUI(uiType, true, nParam1, nParam2, null, null);

    /// <summary>The window goes one above the parent.</summary>
    public SceneObject? ShowUI(FULLSCREENUI uiType, bool bHideFrontUI, SceneObject? kParent, int nParam1, int nParam2)
    {
        var window = ShowUI(uiType, bHideFrontUI, nParam1, nParam2, null, null);
        if (kParent != null && window != null)
        {
            AddDepth(kParent, window);
        }

        return window;
    }

    public void CloseUI(FULLSCREENUI uiType) => CloseUI(uiType, true);

    public void CloseUI(FULLSCREENUI uiType, bool bShowFrontUI)
    {
        UIPlayerNameBarMgr.Instance.OrNull()?.ShowAll(true);
        Forget(uiType);
        DestroyObj(uiType);
        if (m_fullScreenUIStack.Count > 0 && bShowFrontUI)
        {
            // The window that comes back may open a popup at once, which keeps the camera as it finds it.
            ControlMainCamera();
            Uncover();
            MessageHelper.Broadcast(MessageName.MN_CurrentFullscreenUIChanged, GetStackTopUIType());
            ScriptMgr.Instance().CallScript("on_full_screen_ui_closed", (int)uiType);
        }

        ControlMainCamera();
        ControlFullScreenBlackFrame();
        var fromMain = Has(FULLSCREEN_UI_FROM_MAIN, uiType);
        if (fromMain)
        {
            ResourceMgr.ClearCachedLoadedAsset();
        }

        ScriptMgr.Instance().CallLua("close_ui", (int)uiType);
        if (fromMain)
        {
            Memory.DropUnusedSoon();
        }
    }

    public SceneObject? CreateObj(FULLSCREENUI uiType)
    {
        if (!IsWindow(uiType))
        {
            return null;
        }

        ref var slot = ref m_kUIObjPool[(int)uiType];
        if (slot != null)
        {
            DebugEx.LogError($"Obj pool is contain: {uiType} can not create again");
            return null;
        }

        return slot = Load(m_strPrefabName[uiType]);
    }

    public void DestroyObj(FULLSCREENUI uiType)
    {
        if (!IsWindow(uiType))
        {
            return;
        }

        ref var slot = ref m_kUIObjPool[(int)uiType];
        if (slot == null)
        {
            DebugEx.LogWarning($"UI: {uiType} is null, can not destroy");
            return;
        }

        _ending.RemoveAll(static window => window == null);
        _ending.Add(slot);
        Scenes.Destroy(slot);
        slot = null;
    }

    public void SetObjActive(FULLSCREENUI uiType, bool bActive) => GetUIObject(uiType)?.SetActive(bActive);

    /// <summary>Closes every window before a scene change; nobody is told.</summary>
    public void ClearUI()
    {
        for (var i = m_fullScreenUIStack.Count - 1; i >= 0; i--)
        {
            var window = m_fullScreenUIStack[i];
            Forget(window);
            DestroyObj(window);
        }

        GameLoop.CalmSeconds = 0;
        MessageDispatcher.Instance().FireOnClearUI();
        Memory.DropUnusedSoon();
    }

    /// <summary>
    /// Notes the window to open again after the battle that begins:
    /// the uppermost that was opened from the main screen.
    /// </summary>
    public void SetLastShowUI()
    {
        if (m_fullScreenUIStack.Count < 2 || m_fullScreenUIStack[0] != FULLSCREENUI.UI_MAIN)
        {
            return;
        }

        var last = m_fullScreenUIStack.FindLastIndex(window =>
            Has(FULLSCREEN_UI_FROM_MAIN, window) && !Has(FULLSCREEN_UI_NOT_IN_LAST_LIST, window));
        if (last > 0)
        {
            m_kLastShowUI = m_fullScreenUIStack[last];
            m_nLasUIParam1 = _parameters.GetValueOrDefault(m_kLastShowUI);
        }
    }

    /// <summary>The next player doesn't come back to a window of the last one.</summary>
    public void ForgetLastShowUI()
    {
        (m_kLastShowUI, m_nLasUIParam1) = (FULLSCREENUI.UI_MAIN, 0);
        _parameters.Clear();
    }

    /// <summary>Notes the parameter with which the window in front is to be reopened after a battle.</summary>
    public void SetLastUIParams(int nParam) => SetLastUIParams(GetStackTopUIType(), nParam);

    /// <summary>For a window that a talk may cover from its first frame on.</summary>
    public void SetLastUIParams(FULLSCREENUI window, int nParam) => m_nLasUIParam1 = _parameters[window] = nParam;

    public FULLSCREENUI GetStackTopUIType() => m_fullScreenUIStack.Count > 0 ? m_fullScreenUIStack[^1] : FULLSCREENUI.UI_NONE;

    public SceneObject? GetStackTopUIObj() => GetUIObject(GetStackTopUIType());

    public SceneObject? GetUIObject(FULLSCREENUI uiType) => IsWindow(uiType) ? m_kUIObjPool[(int)uiType].OrNull() : null;

    public bool IsUIOpen(FULLSCREENUI uiType, bool checkActive) =>
        GetUIObject(uiType) is { } window && (!checkActive || window.Active);

    public bool IsUIOpened(FULLSCREENUI uiType) => IsUIOpen(uiType, false);

    public bool IsUIStackIn(FULLSCREENUI uiType) => IsUIOpen(uiType, false);

    public bool AnyFullSceenUIOpen() =>
        m_fullScreenUIStack.Exists(window => window != FULLSCREENUI.UI_MAIN && IsUIOpen(window, true));

    public bool AnyNotInListScreenOpen() =>
        m_fullScreenUIStack.Exists(window => !_besideTheCity.Contains(window) || !IsUIOpen(window, true));

    public bool AnyNotFullUIIsOpen() => m_bIsSelectCardOpen != null || IsConfirmAskUIOpen();

    /// <summary>Who gets the back key.</summary>
    public SceneObject? GetTopUI()
    {
        if (m_bIsSelectCardOpen != null || m_bIsMessageOpen || IsConfirmAskUIOpen())
        {
            // The notice bar and a message without a button close by themselves: the key is meant for what lies below them.
            var popup = m_strSpecialUI.Select(Scenes.Find).FirstOrDefault(static popup =>
                popup is not null && popup.Get<UINotice>() is null
                && popup.Get<UIMessageBox>() is not { m_kMsgObj.Active: false });
            if (popup is not null || m_bIsSelectCardOpen != null || IsConfirmAskUIOpen())
            {
                return popup?.Get<UIMessageBoxConfirm>() is null ? popup : _questions.LastOrDefault();
            }
        }

        return GetStackTopUIType() is FULLSCREENUI.UI_NONE or FULLSCREENUI.UI_MAIN ? null : GetStackTopUIObj();
    }

    public bool IsNoneFULLSCREENUI(int nParam) => !IsWindow((FULLSCREENUI)nParam);

    private static bool IsWindow(FULLSCREENUI uiType) =>
        (uint)uiType < _windowSlots && uiType is not (FULLSCREENUI.UI_Count or FULLSCREENUI.UI_NONE);

    private static bool Has(bool[] flags, FULLSCREENUI uiType) => IsWindow(uiType) && flags[(int)uiType];

    private SceneObject? Open(
        FULLSCREENUI uiType, bool bHideFrontUI, int nParam1, int nParam2, string? strParam1, string? strParam2)
    {
        if (uiType != FULLSCREENUI.UI_MAIN && UIPlayerNameBarMgr.Instance.OrNull() is { } nameBars)
        {
            nameBars.ShowAll(false);
            MessageHelper.Broadcast(MessageName.MN_Stop_PlayerMove);
        }

        var frontDepth = GetDepth(GetStackTopUIObj());
        if (bHideFrontUI)
        {
            Cover();
        }

        Forget(uiType);
        m_fullScreenUIStack.Add(uiType);
        if (bHideFrontUI)
        {
            _covering.Add(uiType);
        }

        MessageHelper.Broadcast(MessageName.MN_CurrentFullscreenUIChanged, uiType);
        if (uiType != FULLSCREENUI.UI_MAIN && uiType == m_kLastShowUI)
        {
            (m_kLastShowUI, m_nLasUIParam1) = (FULLSCREENUI.UI_MAIN, 0);
        }

        var window = GetUIObject(uiType);
        if (window is not null)
        {
            window.SetActive(true);
        }
        else
        {
            window = CreateObj(uiType) ?? throw new InvalidOperationException($"{uiType} has no layout");
            if (!bHideFrontUI)
            {
                SetDepth(window, frontDepth + 1);
            }
        }

        if (uiType != FULLSCREENUI.UI_MAIN)
        {
            RaiseOverPages(window);
        }

        if (window.Get<UIScriptBase>() is { } parameters)
        {
            parameters.SetParamData(nParam1, nParam2);
            parameters.SetStrParamData(strParam1, strParam2);
        }

        SwitchOffOwnCameras(window);
        ControlMainCamera();
        ControlFullScreenBlackFrame();
        ScriptMgr.Instance().CallScript("on_full_screen_ui_showed", (int)uiType);
        return window;
    }
}
