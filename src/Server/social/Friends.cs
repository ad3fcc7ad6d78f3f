using Shared;
using velmorprotocol;

namespace Server;

/// <summary>A player's friends, and who asks to become one.</summary>
internal static class Friends
{
    private const int MostFriends = 50;
    private const int MostRequests = 50;
    private const int OrdersPerGift = 5;
    private const int PointsPerGift = 10;

    // Seconds.
    private const int SoonestReturn = 20, LatestReturn = 180;

    private const string BotAccepts = "friend.accept";

    // Rows of CSVMail.
    private const int Accepted = 461, Ended = 462, GaveGifts = 463;

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_FRIEND_REQ_PLAYERID, Ask);
        routes.On<GameEvent>(ProtocolType.CS_FRIEND_CONFIRM, (turn, request) => Accept(turn, request.Number(0)), SendAsking);
        routes.On<GameEvent>(ProtocolType.CS_REQ_REFUSE_FRIEND,
            (turn, request) => Of(turn.Player).asking!.Remove(request.Number(0)), SendAsking);
        routes.On<GameEvent>(ProtocolType.CS_FRIEND_REMOVE, Remove);
        routes.On<GameEvent>(ProtocolType.CS_FRIEND_ADD_JUNLIN, Give);
        routes.On(ProtocolType.CS_FRIEND_REQ_INFO, SendFriends);
        routes.AtLogin(LoginStep.Company, SendAll);
        routes.TellsEachDay(SendFriends);
        routes.Shows(ERewardType.RT_FriendValue, SendFriends);
        routes.OnTimer(BotAccepts, (turn, asker) => Accept(turn, asker[0]));
    }

    public static void SendAll(Turn turn)
    {
        SendFriends(turn);
        SendAsking(turn);
        Allies.Offer(turn);
    }

    /// <summary>Makes two players friends, without telling them.</summary>
    public static void Join(Player one, Player other)
    {
        Of(one).friends = [.. Of(one).friends!.Union([other.Id])];
        Of(other).friends = [.. Of(other).friends!.Union([one.Id])];

        // Both may have asked.
        Of(one).asking!.Remove(other.Id);
        Of(other).asking!.Remove(one.Id);
    }

    /// <summary>Leaves a request for friendship, without telling anybody.</summary>
    public static void Knock(Player asker, Player other) => Of(other).asking!.Add(asker.Id);

    public static bool AreFriends(Player player, Player other) => player.Look<Circle>().friends?.Contains(other.Id) == true;

    private static Circle Of(Player player) => player.Part(() => new Circle { friends = [], asking = [] });

    private static void Ask(Turn turn, GameEvent request)
    {
        if (turn.World.Players.Find(request.Number(0)) is not { HasCharacter: true } other || other == turn.Player)
        {
            throw new Refusal(Refusal.NoSuchPlayer);
        }

        var (own, theirs) = (Of(turn.Player), Of(other));
        var answer = own.friends!.Contains(other.Id) ? EFriendRequest.AlreadyFriends
            : own.friends.Count >= MostFriends ? EFriendRequest.OwnListFull
            : theirs.friends!.Count >= MostFriends || theirs.asking!.Count >= MostRequests ? EFriendRequest.OtherListFull
            : EFriendRequest.Sent;
        if (answer == EFriendRequest.Sent && !theirs.asking!.Contains(turn.Player.Id))
        {
            Knock(turn.Player, other);
            var told = turn.For(other);
            SendAsking(told);
            told.Event(EGameEvent.GE_FriendReq, [turn.Player.Id], [turn.Player.Face.playername!]);
            if (other.IsBot)
            {
                told.Later(turn.Random.Next(3, 11), BotAccepts, turn.Player.Id);
            }
        }
        else if (answer == EFriendRequest.Sent && other.IsBot)
        {
            // Asked again: in the first worlds a stop could lose a bot's answer for good.
            Accept(turn.For(other), turn.Player.Id);
        }

        // The game has already said that the request was sent.
        if (answer != EFriendRequest.Sent)
        {
            turn.Event(EGameEvent.GE_FRIEND_REQ_WITH_RESP, (int)answer);
        }
    }

    private static void Accept(Turn turn, int asker)
    {
        var own = Of(turn.Player);
        if (!own.asking!.Contains(asker))
        {
            return;
        }

        if (turn.World.Players.Find(asker) is not { } other || own.friends!.Contains(asker))
        {
            own.asking.Remove(asker);
            return;
        }

        // By their numbers: joined, the other's list is full, the player's own list is full. A request that finds no room stays.
        var result = Of(other).friends!.Count >= MostFriends ? 2 : own.friends.Count >= MostFriends ? 3 : 0;
        if (result == 0)
        {
            Join(turn.Player, other);
            var told = turn.For(other);
            SendFriends(told);
            SendAsking(told);
            told.Event(EGameEvent.GE_FriendAdd, [result], [turn.Player.Face.playername!]);
            Mails.SendIfAway(told, Accepted, turn.Player.Face.playername!);
        }
        else if (result == 2 && turn.Player.IsBot)
        {
            // The player asked several at once, and has no place left for this one.
            turn.For(other).Event(EGameEvent.GE_FriendAdd, [3], [turn.Player.Face.playername!]);
        }

        SendFriends(turn);
        turn.Event(EGameEvent.GE_FriendAdd, [result], [other.Face.playername!]);
    }

    private static void Remove(Turn turn, GameEvent request)
    {
        if (turn.World.Players.Find(request.Number(0)) is not { } other || !Of(turn.Player).friends!.Remove(other.Id))
        {
            throw new Refusal("Chat_NotFriend");
        }

        Of(other).friends!.Remove(turn.Player.Id);
        SendFriends(turn.For(other));
        Mails.SendIfAway(turn.For(other), Ended, turn.Player.Face.playername!);
        SendFriends(turn);
        turn.Event(EGameEvent.GE_FriendRemove);
    }

    private static void Give(Turn turn, GameEvent request)
    {
        var id = request.Number(0);
        if (turn.World.Players.Find(id) is not { } other || !Of(turn.Player).friends!.Contains(id))
        {
            turn.Event(EGameEvent.GE_FriendSendGift, (int)EFriendGift.NotAFriend, 0, id, 0);
            return;
        }

        var (own, theirs) = (Today(turn, turn.Player), Today(turn, other));
        if (own.sent >= FriendRules.GiftsSent || theirs.received >= FriendRules.GiftsReceived)
        {
            turn.Event(EGameEvent.GE_FriendSendGift,
                (int)(own.sent >= FriendRules.GiftsSent ? EFriendGift.AllSent : EFriendGift.AllReceived), 0, id,
                theirs.received);
            return;
        }

        turn.Did(DeedKind.Gave, id);
        own.sent++;
        theirs.received++;
        Chat.ExpectWordsWithAGift(turn, id);
        turn.Event(EGameEvent.GE_FriendSendGift, (int)EFriendGift.Given, 0, id, theirs.received);
        Thank(turn, other, PointsPerGift);
        Receive(turn.For(other), turn.Player);
        if (other.IsBot && turn.Random.Next(2) == 0)
        {
            turn.World.After(TimeSpan.FromSeconds(turn.Random.Next(SoonestReturn, LatestReturn)), later => GiveBack(later.For(turn.Player), other));
        }
    }

    private static void Receive(Turn turn, Player giver)
    {
        Assets.Add(turn.Player, ERewardType.RT_Junling, OrdersPerGift);
        Assets.Send(turn);
        SendFriends(turn);
        turn.Event(EGameEvent.GE_FriendReciveGift, [OrdersPerGift], [giver.Face.playername!]);
        if (turn.Player is { Session: null, IsBot: false })
        {
            Mails.SendLines(turn, GaveGifts, [giver.Face.playername!]);
        }
    }

    // Every other gift to a bot is returned, while the player is still here and can get one.
    private static void GiveBack(Turn turn, Player bot)
    {
        var today = Today(turn, turn.Player);
        if (turn.Player.Session is not null && AreFriends(turn.Player, bot) && today.received < FriendRules.GiftsReceived)
        {
            today.received++;
            Receive(turn, bot);
        }
    }

    /// <summary>Friendship for a favour that the player has done another one.</summary>
    public static void Thank(Turn turn, Player other, int points)
    {
        Assets.Add(turn.Player, ERewardType.RT_FriendValue, points);
        Assets.Send(turn);
        SendFriends(turn);
        turn.Event(EGameEvent.GE_FriendAddValue, [points], [other.Face.playername!]);
    }

    public static void SendFriends(Turn turn)
    {
        var today = Today(turn, turn.Player);
        turn.Send(ProtocolType.SC_FRIEND_ASSET, new FriendAesst
        {
            kFriendAesst = [.. All(turn)],
            iFriendLimit = MostFriends,
            iFriendValue = Assets.InGroup(turn.Player, ERewardType.RT_FriendValue),
            iFriendValue_KK = Assets.InGroup(turn.Player, ERewardType.RT_FriendValue_KK),
            iSendGiftCount = today.sent,
            iReciveGiftCount = today.received,
        });
    }

    private static void SendAsking(Turn turn) => turn.Send(ProtocolType.SC_FRIEND_REQ_LIST,
        new FriendReqList { kFriendReqList = [.. Describe(turn, Enumerable.Reverse(Of(turn.Player).asking!))] });

    /// <summary>The friends of the turn's player, the newest first: he looks for them.</summary>
    public static IEnumerable<FriendData> All(Turn turn) => Describe(turn, Enumerable.Reverse(Of(turn.Player).friends!));

    public static IEnumerable<FriendData> Describe(Turn turn, IEnumerable<int> ids) =>
        ids.Select(turn.World.Players.Find).OfType<Player>().Select(player => Describe(turn, player));

    private static FriendData Describe(Turn turn, Player player)
    {
        var general = Cards.Shown(player);
        return new FriendData
        {
            iPlayerID = player.Id,
            strName = player.Face.playername,
            iCardID = general?.cardID ?? 0,
            iSkill = general?.Row()?.FriendSkillAt(general.cardAdvLevel) ?? 0,
            iZhanli = Power.Of(player),
            iReciveGiftCount = Today(turn, player).received,
            iCharType = player.Face.avatarmodel,
            bOnLine = player.IsBot || player.Session is not null ? 1 : 0,
            iLastOnlineTime = player.IsBot
                ? (int)turn.Now
                : (int)Reserved.Of(player).Int64Data![(int)EReservedData64Type.RDT64_EnterGame_Time],
            nCanCallReturn = Returns.Awaits(turn.World, player),
            iRankType = (int)ERankType.ERT_Zhanli,
            iRankNum = Power.Place(turn.World, player),
            guildName = Guilds.NameFor(turn.World, player),
            avatarInfo = player.Face.avatarInfo,
            iServerID = turn.World.Options.ServerId,
        };
    }

    private static Gifts Today(Turn turn, Player player)
    {
        // A friend may not have been here since the clock was set back.
        var gifts = player.Part<Gifts>();
        new SavedTimes(turn.World).Day(ref gifts.day);
        if (ServerClock.Day(turn.World) is var today && gifts.day < today)
        {
            (gifts.day, gifts.sent, gifts.received) = (today, 0, 0);
        }

        return gifts;
    }

    private sealed class Circle
    {
        public List<int>? friends;

        /// <summary>Players who want to become friends.</summary>
        public List<int>? asking;
    }

    private sealed class Gifts
    {
        public int day;
        public int sent;
        public int received;
    }
}
