using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The player's friends, and on a second page those who could become some.</summary>
public partial class UIFriend : UIScriptBase
{
    private const int FriendPage = 0, AddPage = 1;
    private const int BarDepth = 7, ChatDepth = 4;

    [Layout] public SceneObject m_kAnchor;
    [Layout] public SceneObject m_kPanelMain;
    [Layout] public UIFriendAdd m_kPanelAddFriend;
    [Layout] public UILabel m_kLabSendGiftCount;
    [Layout] public UILabel m_kLabGetGiftCount;
    [Layout] public SceneObject m_kObjNoFriend;
    [Layout] public SceneObject m_kBtnOnekeyAdd;
    [Layout] public SceneObject m_kBtnOnekeyDel;

    /// <summary>The rankings from which friends are proposed.</summary>
    [Layout] public int[] topListType = [];

    public UIFriendListNew? m_kPanelFriendList;

    private UITitle? m_kAnchorPanelTitle;
    private UIAnchorLeft? m_kAnchorPanelLeft;
    private UIAnchorButtom? m_kAnchorPanelButtom;
    private Dictionary<int, TabData> m_kListTitleData = [];
    private int m_nDataDirtyflag;
    private int m_nUserFlag;
    private int m_nDetailFlag;
    private int iTmpDataDirtyflag;
    private int m_nDeleteID;

    private static SYSFriendSystem Friends => SYSFriendSystem.Instance();

    private static UIManager Windows => UIManager.Instance();

    private static FriendAesst? Asset => PlayerData.Instance().GetDataObject<FriendAesst>(DataTypeIndex.DTI_FriendAsset);

    public void OnChangeType(int nIndex)
    {
        m_kPanelMain.SetActive(nIndex == FriendPage);
        m_kPanelAddFriend.Owner.SetActive(nIndex == AddPage);
        if (nIndex == FriendPage)
        {
            RefreshFriendList();
            RefreshPanelCore();
        }
        else if (nIndex == AddPage)
        {
            m_kPanelAddFriend.SetData();
        }
    }

    public void RefreshUI()
    {
        RefreshLeftPanel();
        RefreshFriendList();
        RefreshPanelCore();
    }

    public void InitLeftPanel() => RefreshLeftPanel();

    /// <summary>The tabs are made once; later only the mark for waiting requests changes.</summary>
    public void RefreshLeftPanel()
    {
        var isAsked = Friends.GetReqFriendList() is [_, ..];
        if (m_kAnchorPanelLeft != null)
        {
            m_kAnchorPanelLeft.SetDot(AddPage, isAsked);
            return;
        }

        m_kListTitleData = new()
        {
            [FriendPage] = Windows.GetTabData(ConstString.Lan("FRIENDLIST"), false, true, FriendPage, null),
            [AddPage] = Windows.GetTabData(ConstString.Lan("UI_FRIEND_BTN_addfriend"), false, true, AddPage, null),
        };
        m_kAnchorPanelLeft = Windows.AddAnchorLeftToPanel(m_kAnchor);
        m_kAnchorPanelLeft.OrNull()?.SetLeftTabData(m_kListTitleData, OnChangeType, m_nParam1 == AddPage ? AddPage : FriendPage);
        m_kAnchorPanelLeft.OrNull()?.SetDot(AddPage, isAsked);
    }

    public void RefreshFriendList()
    {
        if (m_kPanelFriendList == null
            && (m_kPanelFriendList = Windows.GetCommonFriendList().PlaceUnder(m_kPanelMain, new Vector3(72, -83, 0))) is { } made)
        {
            made.SetSize(716, 105, 3, 2, 45);
            made.OnRegisterButtonFunc(OnSendGift, OnChat, OnBtnDelete, Friends.strBtnSendGift, Friends.strBtnChat,
                Friends.strBtnDelete);
        }

        m_kPanelFriendList.OrNull()?.SetData(EFriendListType.EFLT_AllFriend, Owner, true);
        var (asset, friends) = (Asset, Asset?.kFriendAesst);
        m_kLabSendGiftCount.text = ConstString.LanFormat("UI_FriendNotice03", friends is null ? 0 : asset!.iSendGiftCount,
            SYSFriendSystem.MAX_SEND_GIFT_COUNT);
        m_kLabGetGiftCount.text = ConstString.LanFormat("UI_FriendNotice03", friends is null ? 0 : asset!.iReciveGiftCount,
            SYSFriendSystem.Max_Get_Gift_Count);
        m_kObjNoFriend.SetActive(friends is not [_, ..]);
    }

    private void ShowCount() => m_kAnchorPanelButtom.OrNull()?.SetContent(Asset is not { kFriendAesst: { } friends } asset
        ? ConstString.Lan("UI_FriendNotice06")
        : SYSInfoSystem.Instance().SetColor(ConstString.LanFormat("FriendCount", friends.Count, asset.iFriendLimit),
            ETextColor.ETC_Yellow));

    public void OnSendGift(FriendData kData)
    {
        if (IsChosen(kData) && Asset is { } asset)
        {
            if (asset.iSendGiftCount < Friends.GetSendGiftCount())
            {
                Friends.ReqGiveJunLin(kData.iPlayerID, kData.iServerID);
            }
            else
            {
                SYSInfoSystem.ToastKey("UI_Friend_NoFriendValue");
            }
        }
    }

    public void OnChat(FriendData kData)
    {
        if (IsChosen(kData) && Asset?.kFriendAesst is not null
            && Windows.ShowUI(FULLSCREENUI.UI_CHAT, false, 0, 0, null, null) is { } window)
        {
            Windows.SetDepth(window, ChatDepth);
            window.Transform.LocalPosition = Transform.LocalPosition;
            window.Get<UIChat>()!.AddChannel(SYSChat.ConversationWith(kData), false);
        }
    }

    public void OnBtnDelete(FriendData kData)
    {
        m_nDeleteID = kData.iPlayerID;
        Windows.AskBeforeLoss(ConstString.LanFormat("UI_Friend_DelFriend", kData.strName ?? ""), OnConfirmDelete, OnCloseAskUI);
    }

    public void OnConfirmDelete() => Friends.ReqDeleteFriend(m_nDeleteID, SYSServerSystem.Instance().GetRealServerID());

    public void OnCloseAskUI() => Windows.OnCloseConfirmAskUI();

    public void OnTitleReturn() => Windows.CloseUI(FULLSCREENUI.UI_FRIEND);

    protected void ClickOneKeyAdd() => OpenBatch(EFriendBatch.Add);

    protected void ClickOneKeyDel() => OpenBatch(EFriendBatch.Delete);

    protected override void OnCreated()
    {
        var data = PlayerData.Instance();
        m_nDataDirtyflag = data.GetDataDirtyFlag(DataTypeIndex.DTI_FriendAsset);
        m_nUserFlag = data.GetDataDirtyFlag(DataTypeIndex.DTI_User);
    }

    /// <summary>Details that came before must not open anybody's window now.</summary>
    protected override void OnSwitchedOn() => m_nDetailFlag = PlayerData.Changes(DataTypeIndex.DTI_RemotePlayerDetailedInfo);

    protected override void OnFirstFrame()
    {
        m_kAnchorPanelTitle = Windows.AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Junling,
            ERewardType.RT_CardSoul, false);
        m_kAnchorPanelTitle.OrNull()?.SetTitleType(
            ERewardType.RT_Money, ERewardType.RT_Junling, ERewardType.RG_NORMAL, 0, true, true,
            0, 0, (int)ENormalRewardType.RNT_FRIENDSHIP, false);
        m_kAnchorPanelTitle.OrNull()?.SetTitleName("UI/_Word/icon_Title_Friend_Tex");
        m_kAnchorPanelButtom = Windows.AddAnchorButtomToPanel(m_kAnchor, UIHelp.HelpItem.HI_Friend);
        Windows.SetDepth(m_kAnchorPanelButtom.OrNull()?.Owner, BarDepth);
        Array.ForEach(topListType, SYSRankingSystem.Instance().RequestUpdate);

        // The first tab that is marked shows its page.
        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_FriendReqList), RefreshLeftPanel);
        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_FriendAsset), ShowCount);
    }

    protected override void OnEveryFrame()
    {
        var data = PlayerData.Instance();
        var user = data.GetDataDirtyFlag(DataTypeIndex.DTI_User);
        m_kPanelFriendList.OrNull()?.m_bResetPosition = iTmpDataDirtyflag == Friends.FirendGiftDirtyFlag;
        iTmpDataDirtyflag = data.GetDataDirtyFlag(DataTypeIndex.DTI_FriendAsset);
        if (m_kPanelMain.Active && (m_nDataDirtyflag != iTmpDataDirtyflag || m_nUserFlag != user))
        {
            (m_nDataDirtyflag, m_nUserFlag) = (iTmpDataDirtyflag, user);
            RefreshUI();
        }

        if (data.GetDataDirtyFlag(DataTypeIndex.DTI_RemotePlayerDetailedInfo) is var detail && detail != m_nDetailFlag)
        {
            m_nDetailFlag = detail;
            if (!Windows.IsUIOpen(FULLSCREENUI.UI_CHAR_INFO, true))
            {
                Windows.ShowUI(FULLSCREENUI.UI_CHAR_INFO, true, Owner, SYSRemotePlayerSystem.Instance().GetSelectPlayerID(), 0);
            }
        }
    }

    private static bool IsChosen(FriendData friend)
    {
        if (friend.iPlayerID < 1)
        {
            SYSInfoSystem.ToastKey("UI_Friend_SelectOneFriend");
        }

        return friend.iPlayerID >= 1;
    }

    private static void OpenBatch(EFriendBatch kind) =>
        Windows.ShowUI(FULLSCREENUI.UI_Friend_Batch_Panel, false, 0, 0, null, null).OrNull()
            ?.Get<UIScript>()?.CallMethod("set_type", kind);
}
