using Shared;
using velmorprotocol;

namespace Client;

/// <summary>What the record of a friend means to the player.</summary>
public static class FriendQueries
{
    extension(FriendData friend)
    {
        /// <summary>Whether the friend is here, or for how long he hasn't been; empty when that isn't known.</summary>
        public string LastSeen => friend.bOnLine >= 1 ? SYSInfoSystem.Instance().SetColor(
            ConstString.Lan("UI_Friend_LastLogin01"), ETextColor.ETC_Green)
            : friend.iLastOnlineTime == 0 ? ""
            : UTF8String.GetTimeDes(UT_TimeSystem.Instance().GetServerTimeSpan((ulong)friend.iLastOnlineTime))
                + (friend.nCanCallReturn ? ConstString.Lan("UI_PLAYRE_RETURN_CAN_CALLBACK") : "");
    }
}
