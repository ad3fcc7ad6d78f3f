using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Whose lines the player has liked today. The server keeps the count.</summary>
public partial class SYSChat
{
    public int maxLikeCount = ChatRules.LikesADay;

    private List<int> galikePlayerList = [];
    private int playerTotalBeLikedCount;

    public bool CheckTargetPlayerHasLike(int playerID) => galikePlayerList.Contains(playerID);

    public int GetPlayerSelfBeLikedCount() => playerTotalBeLikedCount;

    public void RequestGiveALike(int targetPlayerID, int targetServerID)
    {
        if (galikePlayerList.Count >= maxLikeCount || CheckTargetPlayerHasLike(targetPlayerID))
        {
            SYSInfoSystem.ToastKey(galikePlayerList.Count >= maxLikeCount ? "UI_Chat_Like_Limit" : "UI_Chat_Like_Same_Person");
            return;
        }

        Send(new ChatMsg
        {
            iChatType = (int)EChatMsgType.CMT_THUMBS_UP,
            iTargetID = targetPlayerID,
            iTargetServer = targetServerID,
        }, ProtocolType.CHAT_MSG);
    }

    /// <summary>Type 0 is the whole list, 1 adds to it.</summary>
    public void ReceiveLikeData(ThumbsUp likes)
    {
        var told = (likes.kPlayerList ?? []).ConvertAll(static id => unchecked((int)id));
        galikePlayerList = (ELikes)likes.iType switch
        {
            ELikes.All => told,
            ELikes.Added => [.. galikePlayerList.Union(told)],
            _ => galikePlayerList,
        };
        playerTotalBeLikedCount = likes.iTotalThumbsUp > 0 ? likes.iTotalThumbsUp : playerTotalBeLikedCount;
        Touch(DataTypeIndex.DTI_GiveChatLike);
    }
}
