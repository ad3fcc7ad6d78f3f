using Shared;
using velmorprotocol;

namespace Server;

/// <summary>A player's friends, and strangers who lend a general.</summary>
internal static class Friends
{
    private const int Limit = 50;
    private const int Lenders = 5;

    public static void Register(Routes routes) => routes.On(ProtocolType.CS_STRANGER_SKILL, SendLenders);

    /// <summary>The ids of a player's friends.</summary>
    public static List<int> Of(Player player) => player.Part(() => new Circle { friends = [] }).friends!;

    public static void SendAll(Turn turn)
    {
        var friends = Of(turn.Player).Select(turn.World.Players.Find).OfType<Player>();
        turn.Send(ProtocolType.SC_FRIEND_ASSET, new FriendAesst { kFriendAesst = [.. friends.Select(friend => Describe(turn, friend))], iFriendLimit = Limit });
        turn.Send(ProtocolType.SC_FRIEND_REQ_LIST, new FriendReqList());
        SendLenders(turn);
        turn.Send(ProtocolType.SC_INVITE_ASSET_INFO, new InviteAesst { iInviteState = [.. CSVInviteConfig.Instance().m_kItems.Select(_ => 0)] });
    }

    private static void SendLenders(Turn turn)
    {
        var strangers = turn.World.Players.All.Where(player => player.IsBot && player.HasCharacter).ToArray();
        turn.Random.Shuffle(strangers);
        turn.Send(ProtocolType.SC_STRANGER_SKILL, new FriendReqList { kFriendReqList = [.. strangers.Take(Lenders).Select(stranger => Describe(turn, stranger))] });
    }

    private static FriendData Describe(Turn turn, Player player)
    {
        var leader = Cards.Commanders(player).FirstOrDefault();
        return new FriendData
        {
            iPlayerID = player.Id,
            strName = player.Face.playername,
            iCardID = leader?.cardID ?? 0,
            iSkill = leader is null ? 0 : CSVCard.Instance().GetItem(leader.cardID)?.nFriendNormalSkill ?? 0,
            iZhanli = Reserved.Power(player),
            iCharType = player.Face.avatarmodel,
            bOnLine = player.IsBot || player.Session is not null ? 1 : 0,
            iLastOnlineTime = player.IsBot ? (int)turn.Now : (int)Reserved.Of(player).Int64Data![(int)EReservedData64Type.RDT64_EnterGame_Time],
            avatarInfo = player.Face.avatarInfo,
            iServerID = turn.World.Options.ServerId,
        };
    }

    private sealed class Circle
    {
        public List<int>? friends;
    }
}
