using System.Globalization;
using System.Text.Json.Nodes;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The platform with gifts, invitations and friendly battles.</summary>
internal static class KakaoFriends
{
    private const int CoolDown = ServerClock.SecondsADay;
    private const int InviteCoolDown = 7 * ServerClock.SecondsADay;
    private const int DaysPerRound = 14;
    private const int GiftsADay = 5;

    // As many as the friends that everybody has can give. Accounts cost nothing, so gifts from others bring no more.
    private const int GiftsThatCountADay = 20;
    private const int PointsPerGift = 10;

    // What a friend adds to the game's own words, and from how many friends one letter tells.
    private const int LongestMessage = 40;
    private const int MostLines = 20;
    private const int GiftAward = 100;
    private const int OldPhoneEvery = 7;
    private const string ForGuests = "invited";
    private const int AsksForGift = 454, HasWon = 455, ShowsGeneral = 456;

    // How many guests earn which row of CSVOutsideAward.
    private static readonly (int Award, int Guests)[] _ladder = [(1, 1), (2, 3), (3, 5), (4, 10), (5, 20)];

    // By the platform's templates: one of the channels has its own.
    private static readonly Dictionary<string, int> _letters = new()
    {
        ["2418"] = AsksForGift,
        ["2939"] = AsksForGift,
        ["2445"] = HasWon,
        ["2940"] = HasWon,
        ["2446"] = ShowsGeneral,
        ["2941"] = ShowsGeneral,
    };

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_CHALL_FRIEND_KK, Challenge);
        routes.On(ProtocolType.CS_OUTREWARD_REQ, OutsideRewards.Pay);
        routes.Settles(EBattleType.EBT_Kakao, (_, _) => { });
        routes.Shows(ERewardType.RT_FriendValue_KK, SendValue);
    }

    public static IEnumerable<Callback> Answer(PlatformCall call, string method)
    {
        if (method == "CheckUserState")
        {
            return [new("OnSdkCheckUserStateResult", [],
                Member.Look(call.World, call.Channel, call.User).isClosed ? EPlatformResult.AccountClosed : EPlatformResult.Done)];
        }

        if (method is "OvKakaoUnRegister" or "OvKakaoRecoveryUserInfo")
        {
            call.Member.isClosed = method == "OvKakaoUnRegister";
            return call.Member.isClosed
                ? [new("OnSdkUnRegister", []), new("OnSdkCheckUserStateResult", []), new("OnSdkLogout", [])]
                : [new("OnSdkRecoveryUserInfo", []), new("OnSdkCheckUserStateResult", [])];
        }

        if (call.Player is not { } player)
        {
            return [];
        }

        PlatformAddress.Introduce(call, player);
        Begin(call);
        return method switch
        {
            "OvKakaoGetFriends" => [Friends(call)],
            "OvKakaoGetUserInfo" => [UserInfo(call)],
            "OvKakaoGetGiftActions" => [Gifts(call)],
            "OvKakaoDoGiftRequestAction" => Give(call, player, call.Word(0), (EPlatformGift)CellNumbers.Read(call.Word(1))),
            "OvKakaoDoGiftResponseAction" => [Take(call, player, call.Word(0), call.Word(1))],
            // The news of gifts lets the game look at the ladder again.
            "OvKakaoInviteFriend" => [Invite(call, call.Word(0)), Gifts(call)],
            "OvKakaoSendMessage" => [Write(call, player, call.Word(0), call.Word(2), call.Word(5))],
            "OvKakaoUpdateUserInfo" => Update(call),
            _ => [],
        };
    }

    public static void SendValue(Turn turn) =>
        turn.Event(EGameEvent.GE_GET_UPT_FRIEND_VAL_KK, Assets.InGroup(turn.Player, ERewardType.RT_FriendValue_KK));

    private static bool Knows(PlatformCall call, string id) => Circle(call).Contains(id);

    // The bots, and whoever else plays this edition on this machine.
    private static IEnumerable<string> Circle(PlatformCall call)
    {
        var own = Person.IdOf(Account.Of(call.World, call.Channel, call.User));
        return call.Member.friends!.Concat(Person.Known(call.World).Where(id => id != own));
    }

    /// <summary>Each day some friends send a gift, and each round of invitations starts over.</summary>
    private static void Begin(PlatformCall call)
    {
        var (member, today) = (call.Member, ServerClock.Day(call.World));
        if (member.giftsEver == 0 || member.day < today)
        {
            // One of them is more generous than the others.
            var senders = member.friends!.Take(member.takesNoGifts ? 0 : GiftsADay - 2).ToList();
            senders.AddRange(senders.Take(1).Concat(senders.Take(1)));
            senders.ForEach(member.Receive);
            member.taken = member.day < today ? 0 : member.taken;
            member.day = today;
        }

        if (member.round != Round(call))
        {
            if (call.Player is { } player)
            {
                // What was earned and not taken isn't lost with its round.
                OutsideRewards.Mail(call.Turn.For(player), _ladder.Where(stage =>
                    member.guests >= stage.Guests && member.rewarded?.Contains(stage.Award) != true)
                    .Select(static stage => stage.Award));
            }

            (member.round, member.guests, member.rewarded) = (Round(call), 0, []);
        }
    }

    // Counted from 1, so that a new member has none yet.
    private static int Round(PlatformCall call) => 1 + (ServerClock.Day(call.World) / DaysPerRound);

    private static Callback Friends(PlatformCall call)
    {
        var member = call.Member;
        var end = ServerClock.Days(call.World).StartOf(Round(call) * DaysPerRound);
        var ladder = _ladder.Select(stage => (JsonNode)new JsonObject
        {
            ["obj_id"] = Text(stage.Award),
            ["valid_time"] = Text(call.OnDevice(end)),
            ["target_value"] = stage.Guests,
            ["gift_action_item_id"] = ForGuests + stage.Award,
            ["state"] = member.rewarded!.Contains(stage.Award) ? 2 : 1,
        });
        return new("OnSdkGetFriends", new JsonObject
        {
            ["appfriends"] = new JsonArray([.. PlatformAddress.People(call, Circle(call)).Select(friend =>
            {
                var about = Describe(call, friend);
                about["send_cooldown"] = Until(call, member.sent, friend);
                about["ask_cooldown"] = Until(call, member.asked, friend);
                return about;
            })]),
            ["friends"] = new JsonArray([.. PlatformAddress.People(call, member.strangers).Select(stranger =>
            {
                var about = Describe(call, stranger);
                about["supported_device"] = !HasOldPhone(stranger.Player);
                about["invite_cooldown"] = Until(call, member.invited, stranger);
                return about;
            })]),
            ["giftRankInfo"] = new JsonArray([.. ladder]),
            ["activityInfo"] = new JsonObject { ["success_invite_num"] = member.guests },
        });
    }

    // The game inverts "blocked".
    private static JsonObject Describe(PlatformCall call, Person person) => new()
    {
        ["user_id"] = person.Id,
        ["nickname"] = person.Nickname,
        ["profile_image_url"] = person.Picture(call.Address),
        ["message_blocked"] = true,
    };

    private static bool HasOldPhone(Player player) => player.Id % OldPhoneEvery == 0;

    private static string Until(PlatformCall call, Dictionary<string, long> times, Person person) =>
        call.OnDevice(times.GetValueOrDefault(person.Id)) is > 0 and var end ? Text(end) : "";

    private static Callback UserInfo(PlatformCall call) => new("OnSdkGetUserInfo", new JsonObject
    {
        ["data"] = new JsonObject
        {
            ["kkuid"] = Person.IdOf(Account.Of(call.World, call.Channel, call.User)),
            ["nickname"] = call.User,
            ["profile_img"] = "",
            ["message_blocked"] = true,
            ["can_be_sent"] = !call.Member.takesNoGifts,
            ["can_be_asked"] = !call.Member.takesNoGifts,
            ["invite_cool_down_duration"] = InviteCoolDown,
            ["ask_cool_down_duration"] = CoolDown,
            ["send_cool_down_duration"] = CoolDown,
        },
    });

    private static Callback Gifts(PlatformCall call) => new("OnSdkGetGiftActions", new JsonObject
    {
        ["data"] = new JsonArray([.. call.Member.gifts.Select(gift =>
            (JsonNode)new JsonObject { ["item_id"] = gift.Key, ["send_person_id"] = gift.Value })]),
    });

    /// <summary>Sends a friend a gift, or asks him for one, which a bot sends at once.</summary>
    private static IEnumerable<Callback> Give(PlatformCall call, Player player, string friend, EPlatformGift action)
    {
        var times = action == EPlatformGift.Sends ? call.Member.sent : call.Member.asked;
        var person = Person.MemberOf(call.World, friend);
        var done = Knows(call, friend) && times.GetValueOrDefault(friend) <= call.Turn.Now
            && person is not { takesNoGifts: true }
            && (action == EPlatformGift.Sends ? person : call.Member) is not { HasRoom: false };
        yield return new("OnSdkDoGiftRequestAction", new JsonObject { ["friendId"] = friend, ["actionTypeCode"] = (int)action },
            done ? EPlatformResult.Done : EPlatformResult.Refused);
        if (!done)
        {
            yield break;
        }

        times[friend] = call.Turn.Now + CoolDown;
        if (action == EPlatformGift.Sends)
        {
            person?.Receive(Person.IdOf(Account.Of(call.World, call.Channel, call.User)));
            if (times.Values.Count(end => end > call.Turn.Now) <= GiftsThatCountADay)
            {
                Rewards.Give(call.Turn.For(player), [new Reward(ERewardType.RT_FriendValue_KK, 0, PointsPerGift)]);
            }
        }
        else if (Person.Find(call.World, friend) is { Player.IsBot: true })
        {
            call.Member.Receive(friend);
            yield return Gifts(call);
        }
    }

    /// <summary>Takes a friend's gift or a reward for invitations: the game then asks its own server for it.</summary>
    private static Callback Take(PlatformCall call, Player player, string item, string playerId)
    {
        var member = call.Member;
        var stage = _ladder.FirstOrDefault(stage => item == ForGuests + stage.Award);
        var award = playerId != Text(player.Id) ? 0
            : member.gifts.ContainsKey(item) ? member.taken < GiftsThatCountADay ? GiftAward : 0
            : stage.Award > 0 && member.guests >= stage.Guests && !member.rewarded!.Contains(stage.Award) ? stage.Award
            : 0;
        if (award > 0)
        {
            OutsideRewards.Leave(player, award);
            if (award == GiftAward)
            {
                member.gifts.Remove(item);
                member.taken++;
            }
            else
            {
                member.rewarded!.Add(award);
            }
        }

        return new("OnSdkDoGiftResponseAction", new JsonObject { ["itemId"] = item, ["playerId"] = playerId },
            award > 0 ? EPlatformResult.Done : EPlatformResult.Refused);
    }

    /// <summary>A message comes as a letter of the game, to whoever reads any.</summary>
    /// <param name="about">The general that the message shows.</param>
    private static Callback Write(PlatformCall call, Player player, string friend, string template, string about)
    {
        var knows = Knows(call, friend);
        if (knows && Person.Find(call.World, friend) is { } person && _letters.TryGetValue(template, out var letter))
        {
            // Line breaks and the signs of colours would let it look like the game's own words.
            var text = Chat.Clean(string.Concat(about.Where(static sign => sign is not ('[' or ']') && !char.IsSurrogate(sign)).Take(LongestMessage)));
            Mails.SendLines(call.Turn.For(person.Player), letter,
                [text.Length > 0 ? $"{player.Face.playername}: {text}" : player.Face.playername ?? ""], MostLines);
        }

        return new("OnSdkSendMessage", [], knows ? EPlatformResult.Done : EPlatformResult.Refused);
    }

    private static Callback Invite(PlatformCall call, string stranger)
    {
        var member = call.Member;
        var comes = member.strangers!.Contains(stranger) && member.invited.GetValueOrDefault(stranger) <= call.Turn.Now
            && Person.Find(call.World, stranger) is { } person && !HasOldPhone(person.Player);
        if (comes)
        {
            member.invited[stranger] = call.Turn.Now + InviteCoolDown;
            member.guests++;
        }

        return new("OnSdkInviteFriend", new JsonObject { ["friendId"] = stranger }, comes ? EPlatformResult.Done : EPlatformResult.CannotBeInvited);
    }

    private static IEnumerable<Callback> Update(PlatformCall call)
    {
        call.Member.takesNoGifts = !bool.TryParse(call.Word(0), out var takes) || !takes;
        return [];
    }

    /// <summary>A friendly battle against somebody of the player's circle.</summary>
    private static void Challenge(Turn turn, GameEvent request)
    {
        Refusal.Unless(Channels.IsKakao(turn.Session.Channel), Refusal.NotAllowed);
        var call = new PlatformCall(turn, turn.Session.Channel, turn.Session.User, "", _ => "");
        PlatformAddress.Introduce(call, turn.Player);
        var friend = PlatformAddress.People(call, Circle(call)).FirstOrDefault(friend => friend.Player.Id == request.Number(0));
        Refusal.Unless(friend is not null && friend.ServerId(turn.World) == turn.World.Options.ServerId, Refusal.NoSuchPlayer);
        Refusal.Unless(Duels.Begins(turn), Duels.TooSoon);
        var own = Armies.Of(turn.World, turn.Player, EBattleType.EBT_Kakao);
        var battle = Fights.Set(turn, EBattleType.EBT_Kakao, own, Armies.Of(turn.World, friend.Player, EBattleType.EBT_Kakao));
        battle.runmode = (int)EDllRunMode.RM_MANUAL;
        Fights.Begin(turn, battle, friend.Player.Id);
    }

    private static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);
}
