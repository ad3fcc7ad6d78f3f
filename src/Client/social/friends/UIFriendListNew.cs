using System.Numerics;
using Engine;
using velmorprotocol;
using Widgets;
using static Client.EFriendListType;

namespace Client;

/// <summary>
/// A list of players inside a window, with up to three buttons in each row.
/// Its owner gives its size and says what the buttons do.
/// </summary>
public class UIFriendListNew : Component
{
    public delegate void OnClickButton(FriendData kData);

    private const int DepthOfPlayer = 4;

    [Layout] public UT_UIScrollView m_kUIDragPanel;
    [Layout] public SceneObject m_kScrollItem;

    public OnClickButton? m_eventOnButton01;
    public OnClickButton? m_eventOnButton02;
    public OnClickButton? m_eventOnButton03;

    // A button without a picture is hidden.
    public string strButtonBg01 = "";
    public string strButtonBg02 = "";
    public string strButtonBg03 = "";

    public EFriendListType m_eType = EFLT_AllFriend;
    public SceneObject? m_kParent;
    public List<FriendData> m_kData = [];

    /// <summary>Whom the player has asked for friendship since the list was filled.</summary>
    public List<int> m_kListAddFriend = [];

    /// <summary>A redraw scrolls back to the start.</summary>
    public bool m_bResetPosition = true;

    private static SYSFriendSystem Friends => SYSFriendSystem.Instance();

    /// <param name="width">Of a row; its height, the rows in view and the lines beyond them follow.
    /// What is left out stays as the layout has it.</param>
    public void SetSize(float width, float height, int rows, int extraLines, float? extraClipSpace = null)
    {
        (m_kUIDragPanel.mItemWidth, m_kUIDragPanel.mItemHeight, m_kUIDragPanel.mRow, m_kUIDragPanel.mExtraLines) =
            (width, height, rows, extraLines);
        m_kUIDragPanel.mExtraClipSpace = extraClipSpace ?? m_kUIDragPanel.mExtraClipSpace;
    }

    public void SetData(EFriendListType eType, SceneObject? kParent, bool bShowDetial)
    {
        m_kListAddFriend.Clear();
        (m_eType, m_kParent) = (eType, kParent);
        m_kData = eType switch
        {
            EFLT_AllFriend => Friends.GetMyFriendList(true),
            EFLT_OnLineFriend => Friends.GetMyFriendList(false),
            EFLT_RemotePlayer => Friends.GetRemotePlayerList(),
            EFLT_ReqFriend => Friends.GetReqFriendList(),
            EFLT_AllyPlayer => Friends.GetStrangerList(),
            _ => null,
        } ?? [];
        if (eType != EFLT_OnLineFriend)
        {
            m_kUIDragPanel.clip = Vector2.Zero;
        }

        RefreshUI();
        Owner.SetActive(true);
    }

    public void OnRegisterButtonFunc(
        OnClickButton? func1, OnClickButton? func2, OnClickButton? func3, string bg1, string bg2, string bg3)
    {
        (m_eventOnButton01, m_eventOnButton02, m_eventOnButton03) = (func1, func2, func3);
        (strButtonBg01, strButtonBg02, strButtonBg03) = (bg1, bg2, bg3);
    }

    public void RefreshUI()
    {
        m_kUIDragPanel.ShowData(m_kScrollItem, m_kData);
        if (m_bResetPosition)
        {
            m_kUIDragPanel.ResetItemsData(true);
        }
    }

    public void OnClickButton01(FriendData kData) => m_eventOnButton01?.Invoke(kData);

    public void OnClickButton02(FriendData kData) => m_eventOnButton02?.Invoke(kData);

    public void OnClickButton03(FriendData kData) => m_eventOnButton03?.Invoke(kData);

    public void AddFriendList(int nPlayerId) => m_kListAddFriend.Add(nPlayerId);

    public List<int> GetAddFriendList() => m_kListAddFriend;

    protected override void OnFirstFrame()
    {
        this.Listen(MessageName.MN_RefreshFriendList, RefreshUI);
        this.Listen<uint>(MessageName.MN_Rec_RemotePlayerInfo, OnShowRemoteInfo);
    }

    private void OnShowRemoteInfo(uint id)
    {
        var windows = UIManager.Instance();
        if (id != 0 && !windows.IsUIOpen(FULLSCREENUI.UI_CHAR_INFO, true))
        {
            // The chat may lie over the list.
            var depth = Math.Max(DepthOfPlayer, 1 + windows.GetDepth(windows.GetStackTopUIObj()));
            windows.SetDepth(windows.ShowUI(FULLSCREENUI.UI_CHAR_INFO, false, m_kParent, (int)id, 0), depth);
        }
    }
}
