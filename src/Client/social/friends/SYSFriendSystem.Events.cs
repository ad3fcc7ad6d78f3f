using Shared;
using velmorprotocol;
using static Shared.EGameEvent;

namespace Client;

/// <summary>What the server tells about friends, most of it as a notice.</summary>
public partial class SYSFriendSystem
{
    // By the numbers of their events. Events without a text here aren't shown.
    private static readonly Dictionary<int, string> _becameFriend = new()
    {
        [1] = "UI_Friend_IsFriend",
        [2] = "UI_Friend_TargetFriendFull",
        [3] = "UI_FRIEND_MyFriendFull",
    };

    private static readonly Dictionary<int, string> _askedForFriendship = new()
    {
        [(int)EFriendRequest.Sent] = "SendFriendReq",
        [(int)EFriendRequest.OwnListFull] = "UI_Guild_MemberMsg08",
        [(int)EFriendRequest.OtherListFull] = "UI_Guild_MemberMsg09",
        [(int)EFriendRequest.AlreadyFriends] = "UI_Guild_MemberMsg07",
        [4] = "UI_KAKAOERROR_3",
        [5] = "SendFriendReq",
    };

    private static readonly Dictionary<int, string> _giftFailed = new()
    {
        [(int)EFriendGift.Failed] = "FriendGiftSendFail",
        [(int)EFriendGift.NotOnline] = "UI_Friend_NotOnLine",
        [(int)EFriendGift.NotAFriend] = "UI_Friend_NotFriend",
        [(int)EFriendGift.AllSent] = "UI_Friend_NoFriendValue",
        [(int)EFriendGift.AllReceived] = "Friend_HasGifts",
    };

    public void Init()
    {
        (EGameEvent Event, MessageDispatcher.GameEventFunc Hear)[] events =
        [
            (GE_FriendReq, OnEventFriendReq),
            (GE_FriendAdd, OnEventFriendAdd),
            (GE_FriendRemove, OnEventFriendRemove),
            (GE_FriendSendGift, OnEventSendGift),
            (GE_FriendReciveGift, OnEventReciveGift),
            (GE_FriendAddValue, OnEventFriendAddValue),
            (GE_FRIEND_REQ_WITH_RESP, OnRecAddFriend),
        ];
        Array.ForEach(events, static pair => MessageDispatcher.Instance().RegeditEventFunc((int)pair.Event, pair.Hear));
    }

    private void OnEventFriendReq()
    {
        if (Data.GetGameEvent() is { intparam: [var asker, ..], strparam: [var name, ..] })
        {
            m_kReqNoticeList.Add(new ReqFriendNoticData { m_iPlayerID = asker, m_strName = name });

            // A question that went away unanswered is asked again.
            m_bShowNotice = false;
        }
    }

    private void OnEventFriendAdd()
    {
        var heard = Data.GetGameEvent();
        if (heard?.intparam is not [var result, ..])
        {
            DebugEx.LogError("AddFriend GameEvent int param not enough. server error");
        }
        else if (result != 0)
        {
            TellIfKnown(_becameFriend, result);
        }
        else if (heard.strparam is [var name, ..])
        {
            SYSInfoSystem.Toast(ConstString.LanFormat("FriendAddSuccess", name));
        }
        else
        {
            DebugEx.LogError("AddFriend GameEvent string param not enough. server error");
        }
    }

    private void OnEventFriendRemove() => SYSInfoSystem.ToastKey("FriendDelete");

    private void OnEventSendGift()
    {
        if (Data.GetGameEvent()?.intparam is not [var result, _, var id, var received, ..])
        {
            return;
        }

        if (result != (int)EFriendGift.Given)
        {
            TellIfKnown(_giftFailed, result);
            return;
        }

        Asset?.iSendGiftCount += 1;
        var friend = GetFriend(id);
        friend?.iReciveGiftCount = received;
        FirendGiftDirtyFlag = Data.IncreaseDirtyFlag(DataTypeIndex.DTI_FriendAsset);
        SYSInfoSystem.ToastKey("FriendGiftSendSuccess");
        OSSLog.Friends.DonateEnergy();
        if (friend is not null)
        {
            SYSChat.Instance().SendMsg(
                (int)EChatMsgType.CMT_Friend, friend.strName ?? "", id, ConstString.Lan("UI_FriendNotice05"), friend.iServerID,
                [], "", null, 0, null);
        }
    }

    private void OnEventReciveGift()
    {
        if (Data.GetGameEvent() is { intparam: [var points, ..], strparam: [var giver, ..] })
        {
            SYSInfoSystem.Instance().AddUIMessageNotice(ConstString.LanFormat("FriendReciveGift", giver, points), true,
                MessageBoxType.Normal);
            OSSLog.Friends.GetFriendshipPoint(points);
        }
    }

    private void OnEventFriendAddValue()
    {
        if (Asset is not null && Data.GetGameEvent() is { intparam: [var value, ..], strparam: [var name, ..] })
        {
            SYSInfoSystem.Toast(name.Length > 0
                ? ConstString.LanFormat("FriendAddValue", name, value)
                : ConstString.LanFormat("UI_GetFriendValue", value));
        }
    }

    private void OnRecAddFriend()
    {
        if (Data.GetGameEvent() is { eventtype: (int)GE_FRIEND_REQ_WITH_RESP, intparam: [var reason, ..] })
        {
            TellIfKnown(_askedForFriendship, reason);
        }
    }

    private static void TellIfKnown(Dictionary<int, string> texts, int number)
    {
        if (texts.TryGetValue(number, out var key))
        {
            SYSInfoSystem.ToastKey(key);
        }
    }
}
