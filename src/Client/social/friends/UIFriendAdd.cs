using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The ways to new friends: those met in the city, those who ask, and anybody by his number.</summary>
public class UIFriendAdd : Component
{
    [Layout] public UITextInput m_kLabAddFriendInput;
    [Layout] public SceneObject m_kBtnChangeServer;
    [Layout] public UILabel m_kLabServerName;
    [Layout] public SceneObject m_kButtonRoot;
    [Layout] public SceneObject m_kObjRemoteNotice;
    [Layout] public SceneObject m_kObjReqNotice;
    [Layout] public UIFriendServerList m_kPanelServerList;

    public UIFriendListNew? m_kPanelRemoteList;
    public UIFriendListNew? m_kPanelFriendReqList;
    public UICommonButton? m_kBtnAllConfrim;
    public UICommonButton? m_kBtnAddFriend;
    public int m_nServerID;

    private static SYSFriendSystem Friends => SYSFriendSystem.Instance();

    public void SetData()
    {
        m_kBtnAllConfrim = Button(m_kBtnAllConfrim, new Vector3(270, -220, 0), "UI_FriendNotice04", OnConfirmAll);
        m_kBtnAddFriend = Button(m_kBtnAddFriend, new Vector3(380, 212, 0), "OK", OnReqAddFriendById);
        RefreshUI();
        Owner.SetActive(true);
    }

    public void RefreshUI()
    {
        RefreshRemoteList();
        RefreshReqFriendList();
    }

    public void RefreshRemoteList()
    {
        if (m_kPanelRemoteList == null && (m_kPanelRemoteList = NewList(new Vector3(-95, -65, 0))) is { } made)
        {
            made.SetSize(380, 105, 3, 1, 60);
            made.OnRegisterButtonFunc(OnReqAddFriend, null, null, Friends.strBtnAddFriend, "", "");
        }

        m_kPanelRemoteList.OrNull()?.SetData(EFriendListType.EFLT_RemotePlayer, Owner, true);
        m_kObjRemoteNotice.SetActive(Friends.GetRemotePlayerList().Count == 0);
    }

    public void RefreshReqFriendList()
    {
        if (m_kPanelFriendReqList == null && (m_kPanelFriendReqList = NewList(new Vector3(270, -35, 0))) is { } made)
        {
            made.SetSize(335, 105, 3, 1);
            made.OnRegisterButtonFunc(OnAcceptReq, OnRefuseReq, null, Friends.strBtnConfrim, Friends.strBtnRefuse, "");
        }

        m_kPanelFriendReqList.OrNull()?.SetData(EFriendListType.EFLT_ReqFriend, Owner, false);
        var isAsked = Friends.GetReqFriendList() is [_, ..];
        m_kBtnAllConfrim.OrNull()?.Owner.SetActive(isAsked);
        UIPromptManager.BindPromptForButton(m_kBtnAllConfrim.OrNull()?.Owner, true, false);
        m_kObjReqNotice.SetActive(!isAsked);
    }

    /// <summary>Where the player with the typed number lives.</summary>
    public void SetServerData(int nServerID, string strServerName) =>
        (m_nServerID, m_kLabServerName.text) = (nServerID, strServerName);

    public void OnConfirmAll() => Friends.GetReqFriendList()?.ForEach(OnAcceptReq);

    public void OnAcceptReq(FriendData data)
    {
        if (data.iPlayerID > 0)
        {
            Friends.ReqConfirmAddFriend(data.iPlayerID, data.iServerID);
        }
    }

    public void OnRefuseReq(FriendData data)
    {
        if (data.iPlayerID > 0)
        {
            Friends.ReqRefuseFriend(data.iPlayerID);
        }
    }

    public void OnReqAddFriend(FriendData data)
    {
        if (Friends.IsFriend(data.iPlayerID))
        {
            SYSInfoSystem.ToastKey("UI_FriendNotice07");
        }
        else
        {
            Friends.ReqAddByFriendID(data.iPlayerID, data.iServerID);
        }
    }

    public void OnReqAddFriendById()
    {
        var typed = m_kLabAddFriendInput.value;
        if (typed.Length == 0)
        {
            SYSInfoSystem.ToastKey("UI_FriendNotice10");
        }
        else if (!int.TryParse(typed, NumberStyles.Integer, CultureInfo.InvariantCulture, out var id) || id <= 0)
        {
            SYSInfoSystem.ToastKey("UI_FriendNotice10");
            EmptyInput();
        }
        else if (Friends.IsFriend(id))
        {
            SYSInfoSystem.ToastKey("UI_FriendNotice07");
            EmptyInput();
        }
        else if (Friends.AskForFriendship(id, m_nServerID))
        {
            EmptyInput();
        }
    }

    protected void OnChangeServer() => m_kPanelServerList.Owner.SetActive(true);

    protected override void OnCreated() => this.WhenChanged(() => PlayerData.Changes(DataTypeIndex.DTI_FriendReqList), RefreshUI);

    protected override void OnSwitchedOn() => m_kPanelServerList.Owner.SetActive(false);

    protected override void OnFirstFrame()
    {
        var servers = SYSServerSystem.Instance();
        SetServerData(servers.GetRealServerID(), servers.GetServerNameByID(servers.GetRealServerID()));
        m_kLabAddFriendInput.Submitted.Add(OnReqAddFriendById);
    }

    private UIFriendListNew? NewList(Vector3 place) => UIManager.Instance().GetCommonFriendList().PlaceUnder(Owner, place);

    private UICommonButton? Button(UICommonButton? made, Vector3 place, string key, UICommonButton.OnClickButton click)
    {
        if (made == null && UIManager.Instance().GetCommonButton(m_kButtonRoot, place) is { } button)
        {
            button.SetStaticData(EButtonBgType.EBBT_NormalYellow, click, ConstString.Lan(key), "", "", false, false);
            return button;
        }

        return made;
    }

    private void EmptyInput() => (m_kLabAddFriendInput.value, m_kLabAddFriendInput.Focused) = ("", false);
}
