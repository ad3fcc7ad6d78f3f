using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Shared.EChatMsgType;

namespace Client;

/// <summary>A line of the chat window: who, when, and a bubble that opens what it brings along.</summary>
public partial class UIChatContentItem : Component
{
    private const int WidestBubble = 370;
    private const int BubbleMargins = 40, BubbleLining = 50;
    private const int AboveBubble = 70;
    private const int RankedPlaces = 10;
    private const int Countries = 4;

    [Layout] public UIChat m_kPanelChat;
    [Layout] public UILabel m_kLabContent;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabTime;
    [Layout] public UISprite m_kSpriteBg;
    [Layout] public SceneObject m_kHeadRoot;
    [Layout] public UIPicture m_kTexFaceIcon;
    [Layout] public BoxCollider m_kCollider;
    [Layout] public UIPicture m_kTexPlayerRank;
    [Layout] public UIPicture m_kTexLiked;
    [Layout] public SceneObject m_kBtnLike;

    private UIPlayerAvatarIcon? m_kHeadIcon;
    private ChatMsg m_kMsg = new();

    public ChatMessage? Message { get; private set; }

    /// <summary>The row's share of the list.</summary>
    public int Height => m_kSpriteBg.height + AboveBubble;

    private static SYSChat Chat => SYSChat.Instance();

    /// <summary>To a duel: its first number says who invites, its second where.</summary>
    private bool IsInvitation =>
        Channel == CMT_Global_World && m_kMsg is { iParams: [_, _, ..], iSrcID: (int)EBroadcastType.EB_DATE_SEND_LINK };

    private bool IsOwn =>
        (IsInvitation ? m_kMsg.iParams![0] : m_kMsg.iSrcID) == unchecked((int)PlayerData.Instance().GetPlayerID());

    private EChatMsgType Channel => (EChatMsgType)m_kMsg.iChatType;

    public void SetData(ChatMessage message)
    {
        (Message, m_kMsg) = (message, message.m_extraInfo);
        Owner.SetActive(true);
        m_kLabTime.text = $"[FFCC33]{UT_TimeSystem.FormatTime((ulong)m_kMsg.iChatTime, "MM/dd  HH:mm:ss")}[-]"
            + (SYSServerSystem.Instance().BeConnectLan ? $" ID:{m_kMsg.iSrcID}" : "");
        m_kLabName.text = SetNameTitle(m_kMsg);
        var isOfStaff = Channel is CMT_System or CMT_Kungfu_System
            || (Channel == CMT_Country && m_kMsg.iParams is [1, ..] && SYSChat.IsOfWar(m_kMsg));
        ShowPlayerAvatarIcon(isOfStaff ? UT_IniConfigSystem.Instance().GetText("GM", "HeadPath") : "");
        ShowText();
        SetPlayerRankState();
    }

    public void ShowPlayerAvatarIcon(string path)
    {
        m_kHeadIcon = PlayerHeads.Show(m_kHeadIcon, m_kHeadRoot, m_kMsg.avatarInfo, m_kMsg.iHeadCardID);
        if (path.Length > 0)
        {
            m_kHeadIcon.OrNull()?.SetFakeAvatatIcon(path, "", "");
        }
    }

    public void SetPlayerRankState()
    {
        var isNewcomers = Channel == CMT_NewPlayer;
        m_kBtnLike.SetActive(isNewcomers && !IsOwn);
        m_kTexPlayerRank.Owner.SetActive(isNewcomers && m_kMsg.iPlayerType > 0);
        if (isNewcomers)
        {
            RenderUtility.LoadUITextureColored(m_kTexPlayerRank, $"UI/Chat/rank_{m_kMsg.iPlayerType}_Tex", true);
            RenderUtility.LoadUITextureColored(m_kTexLiked,
                $"UI/Chat/like_{(Chat.CheckTargetPlayerHasLike(m_kMsg.iSrcID) ? 1 : 0)}_Tex", true);
        }
    }

    protected void OnLike()
    {
        if (Chat.CheckTargetPlayerHasLike(m_kMsg.iSrcID))
        {
            SYSInfoSystem.ToastKey("UI_Chat_Like_Same_Person");
        }
        else
        {
            Chat.RequestGiveALike(m_kMsg.iSrcID, m_kMsg.iServerID);
        }
    }

    protected void OnCharInfo()
    {
        if (!IsOwn && Channel is CMT_World or CMT_Group or >= CMT_TeamFight)
        {
            m_kPanelChat.OnReqRemotePlayerInfo((uint)m_kMsg.iSrcID, 0);
        }
    }

    protected void OnBubble()
    {
        if (m_kMsg.iRecordID != 0)
        {
            UIManager.Instance().ShowUI(FULLSCREENUI.UI_BattleRecordDetail, (int)m_kMsg.iRecordID, 0);
            return;
        }

        if (IsInvitation && !IsOwn)
        {
            // Another line may stand in this row when he answers.
            var invitation = m_kMsg;
            UIManager.Instance().ShowConfirmAskUI(ConstString.LanFormat("UI_Inherit_Notice11", invitation.strSrcName ?? ""),
                ConstString.Lan("UI_Date_Notice11"), () => Fight(invitation), () => Watch(invitation),
                ConstString.Lan("UI_Date_Notice05"), null);
        }

        ChatAttachment.Open(m_kMsg, UIManager.Instance().GetDepth(m_kPanelChat.Owner) + 1);
    }

    protected override void OnFirstFrame() =>
        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_GiveChatLike), SetPlayerRankState);

    private void ShowText()
    {
        var text = m_kMsg.strContent ?? "";
        var face = Chat.GetFaceNameInMsg(text);
        m_kTexFaceIcon.Owner.SetActive(face.Length > 0);
        if (face.Length > 0)
        {
            Chat.GetFacePosByLabel(text, m_kLabContent, out var place, out text);
            m_kTexFaceIcon.Transform.LocalPosition = m_kLabContent.Transform.LocalPosition + new Vector3(place.X, 2 - place.Y, 0);
            RenderUtility.LoadUITextureColored(m_kTexFaceIcon, Chat.GetFacePath(face), true);
        }

        m_kLabContent.text = ChatAttachment.Coloured(m_kMsg, text, true);
        m_kLabContent.UpdateWKitText();
        m_kSpriteBg.width = Math.Min((int)m_kLabContent.Measure(m_kLabContent.text).X + BubbleMargins, WidestBubble);

        // A short Arabic line would keep to the far side of the label, outside its bubble.
        m_kLabContent.alignment = m_kSpriteBg.width < WidestBubble ? UILabel.Align.Auto : UILabel.Align.Start;
        m_kSpriteBg.height = m_kLabContent.height + BubbleLining;
        m_kSpriteBg.Sprite = IsOwn ? "chat_bg_2" : "chat_bg_1";
        m_kCollider.Size = new Vector3(m_kSpriteBg.width, m_kSpriteBg.height, 0);
        m_kCollider.Centre = m_kSpriteBg.Transform.LocalPosition
            + new Vector3(m_kSpriteBg.width / 2, -(m_kSpriteBg.height / 2), 0);
    }

    private static void Fight(ChatMsg invitation)
    {
        var player = SYSInfoSystem.Instance();
        if (!IsOpenToMe(invitation))
        {
            return;
        }

        if (CSVDateConf.Instance().GetItem(UT_IniConfigSystem.Instance().GetIntValue("Misc", "RegionID", 0)) is null)
        {
            player.ShowDebugInfo("CSVDateConf error");
        }
        else if (!DuelRules.AreMatched(invitation.iZhanliLevel, PlayerData.Instance().GetReservedInt32Value(0)))
        {
            SYSInfoSystem.ToastKey("UI_Inherit_Notice10");
        }
        else
        {
            SYSDate.Instance().OnReqRoom(EDateOP.ED_ENTER_ROOM, invitation.iParams![1], 2);
        }
    }

    private static void Watch(ChatMsg invitation)
    {
        if (IsOpenToMe(invitation))
        {
            SYSDate.Instance().OnReqRoom(EDateOP.ED_ENTER_ROOM, invitation.iParams![1], 1);
        }
    }

    /// <summary>Says so when somebody else's room can't be entered from here.</summary>
    private static bool IsOpenToMe(ChatMsg invitation)
    {
        if (invitation.iParams is not { Count: > 0 })
        {
            SYSInfoSystem.Instance().ShowDebugInfo("m_kMsg is null or m_kMsg.iParams is empty");
            return false;
        }

        var isInCity = SYSSceneHelp.Instance().IsInCityScene(Game.Instance()!.GetCurScene());
        if (!isInCity)
        {
            UIManager.Instance().ShowMessageUI(ConstString.Lan("UI_OnlyEnterBattleInMainCity"), MessageBoxType.Normal);
        }

        return isInCity;
    }
}
