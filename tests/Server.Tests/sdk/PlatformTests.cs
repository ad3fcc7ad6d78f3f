using System.Net;
using System.Text.Json;
using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.sdk;

public sealed class PlatformTests : IDisposable
{
    private const int Kakao = 1000, Line = Channels.Line;

    private readonly Host _host = TestHost.Start(options => options with { Bots = 60 });
    private readonly HttpClient _web = new();
    private readonly GameClient _demo;
    private string _account = "demo";

    public PlatformTests()
    {
        _demo = GameClient.Enter(_host, "demo", Kakao);
        _demo.CatchUp();
    }

    public void Dispose()
    {
        _web.Dispose();
        _host.Dispose();
    }

    [Fact]
    public async Task AGiftIsPaidByTheGameOnceAndOnlyToItsPlayer()
    {
        var gifts = Data(await Ask(Kakao, "OvKakaoGetGiftActions")).GetProperty("data").EnumerateArray().ToList();
        Assert.Equal(5, gifts.Count);
        var gift = gifts[0].GetProperty("item_id").GetString()!;

        Assert.Equal(-1, Code(await Ask(Kakao, "OvKakaoDoGiftResponseAction", gift, "31")));
        Assert.Equal(0, Code(await Ask(Kakao, "OvKakaoDoGiftResponseAction", gift, $"{_demo.PlayerId}")));
        Assert.Equal(-1, Code(await Ask(Kakao, "OvKakaoDoGiftResponseAction", gift, $"{_demo.PlayerId}")));

        var orders = Held(ERewardType.RT_Junling);
        _demo.Send(ProtocolType.CS_OUTREWARD_REQ);
        _demo.Send(ProtocolType.CS_OUTREWARD_REQ);
        Assert.Equal(ERewardType.RT_Junling, _demo.WaitForReward());
        Assert.Equal(orders + 5, Held(ERewardType.RT_Junling));
    }

    [Fact]
    public async Task GuestsEarnTheLadderStepByStep()
    {
        var friends = Data(await Ask(Kakao, "OvKakaoGetFriends"));
        var strangers = friends.GetProperty("friends").EnumerateArray()
            .Where(one => one.GetProperty("supported_device").GetBoolean())
            .Select(one => one.GetProperty("user_id").GetString()!).ToList();
        Assert.Equal(-1, Code(await Ask(Kakao, "OvKakaoDoGiftResponseAction", "invited1", $"{_demo.PlayerId}")));

        Assert.Equal(0, Code(await Ask(Kakao, "OvKakaoInviteFriend", strangers[0])));
        Assert.Equal(-14, Code(await Ask(Kakao, "OvKakaoInviteFriend", strangers[0])));

        Assert.Equal(0, Code(await Ask(Kakao, "OvKakaoDoGiftResponseAction", "invited1", $"{_demo.PlayerId}")));
        Assert.Equal(-1, Code(await Ask(Kakao, "OvKakaoDoGiftResponseAction", "invited2", $"{_demo.PlayerId}")));
        var after = Data(await Ask(Kakao, "OvKakaoGetFriends"));
        Assert.Equal(1, after.GetProperty("activityInfo").GetProperty("success_invite_num").GetInt32());
        Assert.Equal([2, 1, 1, 1, 1],
            after.GetProperty("giftRankInfo").EnumerateArray().Select(stage => stage.GetProperty("state").GetInt32()));
    }

    [Fact]
    public async Task FriendsAreFoundByTheirNumbersAndCanBeFought()
    {
        var ids = Data(await Ask(Kakao, "OvKakaoGetFriends")).GetProperty("appfriends").EnumerateArray()
            .Select(one => one.GetProperty("user_id").GetString()!).ToList();
        var rows = JsonDocument.Parse(await Post("/friends", new()
        {
            ["m"] = "GETFRIENDLIST_KK",
            ["kkids"] = string.Join('|', ids.Concat(ids).Append("b999999").Append("nobody")),
        })).RootElement;
        Assert.Equal(ids, rows.EnumerateArray().Select(row => row[4].GetString()!));

        var here = rows.EnumerateArray().First(row => row[3].GetInt32() == 1);
        _demo.Send(ProtocolType.CS_CHALL_FRIEND_KK, new GameEvent { intparam = [here[2].GetInt32()] });
        var battle = _demo.Wait<BattleInfo>(ProtocolType.SC_PRO_BATTLE_INFO).battledata!;
        Assert.Equal(((int)EBattleType.EBT_Kakao, here[2].GetUInt32()), (battle.type, battle.defence!.pid));

        // Somebody who is nobody's friend, and an edition without friends.
        _demo.Send(ProtocolType.CS_CHALL_FRIEND_KK, new GameEvent { intparam = [_demo.PlayerId] });
        Assert.NotEmpty(_demo.Refusal());
        using var other = GameClient.Enter(_host, "early");
        other.Send(ProtocolType.CS_CHALL_FRIEND_KK, new GameEvent { intparam = [here[2].GetInt32()] });
        Assert.NotEmpty(other.Refusal());
    }

    [Fact]
    public async Task ANumberIsOnlyNotedForItsOwnAccount()
    {
        using var early = GameClient.Enter(_host, "early", Kakao);
        var number = Data(await Ask(Kakao, "OvKakaoGetUserInfo")).GetProperty("data").GetProperty("kkuid").GetString()!;
        await Post("/friends", new() { ["m"] = "MAP_ID_KK", ["plat_id"] = number, ["account_id"] = $"{Kakao}:early" });
        Assert.Equal("[]", await Post("/friends", new() { ["m"] = "GETFRIENDLIST_KK", ["kkids"] = number }));

        await Post("/friends", new() { ["m"] = "MAP_ID_KK", ["plat_id"] = number, ["account_id"] = $"{Kakao}:demo" });
        var found =
            JsonDocument.Parse(await Post("/friends", new() { ["m"] = "GETFRIENDLIST_KK", ["kkids"] = number })).RootElement[0];
        Assert.Equal(_demo.PlayerId, found[2].GetInt32());
    }

    [Fact]
    public async Task AGiftForAnotherAccountReachesIt()
    {
        using var early = GameClient.Enter(_host, "early", Kakao);
        var (sender, receiver) = (await Introduce("demo"), await Introduce("early"));
        _account = "demo";
        Assert.Equal(0, Code(await Ask(Kakao, "OvKakaoDoGiftRequestAction", receiver, "1")));
        Assert.Equal(-1, Code(await Ask(Kakao, "OvKakaoDoGiftRequestAction", receiver, "1")));
        _account = "early";
        var gifts = Data(await Ask(Kakao, "OvKakaoGetGiftActions")).GetProperty("data").EnumerateArray();
        Assert.Single(gifts, gift => gift.GetProperty("send_person_id").GetString() == sender);

        // A friend who is asked for a gift gets one of the game's own letters about it.
        _account = "demo";
        early.CatchUp();
        await Ask(Kakao, "OvKakaoSendMessage", receiver, "", "2418");
        Assert.Equal(454, early.Wait<MailDataList>(ProtocolType.SC_MAIL_BASE_INFO).mail!.Last().iFormIndex);

        // A player who accepts no gifts isn't sent any.
        _account = "demo";
        await Ask(Kakao, "OvKakaoUpdateUserInfo", "False", "False");
        _account = "early";
        Assert.Equal(-1, Code(await Ask(Kakao, "OvKakaoDoGiftRequestAction", sender, "1")));
    }

    [Fact]
    public async Task NoMessageOfAFriendClosesAMailbox()
    {
        var early = GameClient.Enter(_host, "early", Kakao);
        var receiver = await Introduce("early");

        // One that lies there from before there was a limit.
        const int Old = 50, Shows = 456;
        _host.As(early, static turn => Mails.Send(turn, Old, [], new string('字', 300_000)));
        early.Dispose();

        _account = "demo";
        for (var line = 0; line < 30; line++)
        {
            await Ask(Kakao, "OvKakaoSendMessage", receiver, "", "2446", "", "",
                $"{line}\nSystem: [ff0000]{new string('x', 2000)}");
        }

        using var again = GameClient.Enter(_host, "early", Kakao);
        again.CatchUp();
        var letters = again.Received.Where(static message => message.Id == ProtocolType.SC_MAIL_BASE_INFO)
            .SelectMany(message => again.Read<MailDataList>(message.Body).mail ?? []).ToList();
        Assert.Contains(letters, static letter => letter.iFormIndex == Old);
        var lines = letters.Single(static letter => letter.iFormIndex == Shows).strUltraParams!.Single().Split('\n');
        Assert.Equal((20, true), (lines.Length, lines[^1].StartsWith("Demo: 29System: ff0000x", StringComparison.Ordinal)));
        Assert.All(lines, static line => Assert.InRange(line.Length, 1, 60));
    }

    [Fact]
    public async Task GiftsTakenCountByTheDay()
    {
        const int Others = 60, ADay = 20;
        await Ask(Kakao, "OvKakaoGetGiftActions");
        _host.World.Ask(static turn =>
        {
            foreach (var other in Enumerable.Range(0, Others))
            {
                Member.Of(turn.World, DemoAccounts.Channel, "demo").Receive($"a{other}");
            }
        });

        Assert.Equal((ADay, 0), (await TakeAll(), await TakeAll()));
        _host.World.Ask(static turn => turn.World.Clock.Skip(ServerClock.SecondsADay));
        Assert.Equal(ADay, await TakeAll());

        async Task<int> TakeAll()
        {
            var taken = 0;
            foreach (var gift in Data(await Ask(Kakao, "OvKakaoGetGiftActions")).GetProperty("data").EnumerateArray())
            {
                var item = gift.GetProperty("item_id").GetString()!;
                taken += Code(await Ask(Kakao, "OvKakaoDoGiftResponseAction", item, $"{_demo.PlayerId}")) == 0 ? 1 : 0;
            }

            return taken;
        }
    }

    [Fact]
    public async Task FriendshipIsSpentInAMarketOfItsOwn()
    {
        const int Exchange = 4, Price = 20;
        var before = Held(ERewardType.RT_FriendValue_KK);
        List<string> friends = [.. Data(await Ask(Kakao, "OvKakaoGetFriends")).GetProperty("appfriends").EnumerateArray()
            .Select(static friend => friend.GetProperty("user_id").GetString()!)];
        await Ask(Kakao, "OvKakaoDoGiftRequestAction", friends[0], "1");
        await Ask(Kakao, "OvKakaoDoGiftRequestAction", friends[1], "1");
        Assert.Equal(before + Price, Held(ERewardType.RT_FriendValue_KK));

        // Accounts cost nothing: whoever gives to a crowd of his own earns no more by it.
        _host.World.Ask(static turn =>
        {
            var sent = Member.Of(turn.World, DemoAccounts.Channel, "demo").sent;
            Enumerable.Range(0, 18).ToList().ForEach(other => sent[$"a{other}"] = turn.Now + ServerClock.SecondsADay);
        });
        Assert.Equal(0, Code(await Ask(Kakao, "OvKakaoDoGiftRequestAction", friends[2], "1")));
        Assert.Equal(before + Price, Held(ERewardType.RT_FriendValue_KK));
        _demo.Send(ProtocolType.CS_SMARKET_INFO, Exchange);
        Assert.Contains(Exchange, _demo.Wait<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO).iOpenSmarketIds!);
        _demo.Send(ProtocolType.CS_SMARKET_BUY, Exchange, 0);
        _demo.Wait(ProtocolType.SC_SMARKET_BUY);
        Assert.Equal(before, Held(ERewardType.RT_FriendValue_KK));

        using var other = GameClient.Enter(_host, "early");
        other.Send(ProtocolType.CS_SMARKET_INFO, Exchange);
        Assert.DoesNotContain(Exchange, other.Wait<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO).iOpenSmarketIds!);
    }

    [Fact]
    public async Task LineFriendsGiveOneGiftADayByLetter()
    {
        var friend = Data(await Ask(Line, "OvLineGetAppFriends")).GetProperty("app_friends")[0].GetProperty("line_id")
            .GetString()!;

        var taken = await Ask(Line, "OvLineReceiveGift", friend, $"{_demo.PlayerId}", "1");
        Assert.Equal((0, 1), (Code(taken), Data(taken).GetProperty("day_received_num").GetInt32()));
        Assert.Equal(451, _demo.Wait<MailDataList>(ProtocolType.SC_MAIL_BASE_INFO).mail!.Last().iFormIndex);
        Assert.Equal(-1, Code(await Ask(Line, "OvLineReceiveGift", friend, $"{_demo.PlayerId}", "1")));

        Assert.Equal(0, Code(await Ask(Line, "OvLineSendGift", friend)));
        Assert.Equal(-1, Code(await Ask(Line, "OvLineSendGift", friend)));
        var stranger = Data(await Ask(Line, "OvLineGetInvitableFriends"))
            .GetProperty("invitable_friends")[0].GetProperty("line_id").GetString()!;
        Assert.True(Data(await Ask(Line, "OvLineGetInviteFriend", stranger)).GetProperty("invite_cooldown").GetInt32() > 0);
    }

    [Fact]
    public async Task WhoKnowsNoSecretHasNoFriends()
    {
        using var host = TestHost.Start(options => options with { Bots = 0, LoginSecret = "lantern" });
        using var form = new FormUrlEncodedContent(new Dictionary<string, string>
        {
            ["m"] = "OvKakaoGetFriends",
            ["channel"] = "1000",
            ["account"] = "demo",
            ["session"] = "guess",
        });
        using var reply = await _web.PostAsync(new Uri($"http://127.0.0.1:{host.WebPort}/platform"), form,
            TestContext.Current.CancellationToken);
        Assert.Equal(HttpStatusCode.Forbidden, reply.StatusCode);
    }

    [Theory]
    [InlineData(ProtocolType.CS_SHARE_GAME, 452, 0)]
    [InlineData(ProtocolType.CS_INVITE_FRIEND, 453, 1)]
    public void ThanksComeOnce(ProtocolType request, int letter, int kind)
    {
        _demo.Send(request, new GameEvent { intparam = [0] });
        Assert.Equal(letter, _demo.Wait<MailDataList>(ProtocolType.SC_MAIL_BASE_INFO).mail!.Last().iFormIndex);
        List<int>[] told = [_demo.Wait(EGameEvent.GE_InviteFriend).intparam!, _demo.Wait(EGameEvent.GE_InviteFriend).intparam!];
        Assert.Equal([kind, 1, letter], told[kind]);

        _demo.Send(request, new GameEvent { intparam = [0] });
        Assert.Equal(Refusal.AlreadyDone, _demo.Refusal());
    }

    [Fact]
    public void WhoHasRatedTheGameStaysKnown()
    {
        _demo.Send(ProtocolType.CS_EVALUATE, new GameEvent { intparam = [2] });
        Assert.Equal(2, _demo.Wait<ReservedDataAsset>(
            ProtocolType.SC_RESERVED_ASSET).Int32Data![(int)EReservedData32Type.RDT32_Evalute_Flag]);
    }

    private int Held(ERewardType kind)
    {
        var held = 0;
        _host.As(_demo, turn => held = Assets.Held(turn.Player, kind));
        return held;
    }

    private static int Code(JsonElement answers) => answers[0].GetProperty("code").GetInt32();

    private static JsonElement Data(JsonElement answers) => answers[0].GetProperty("data");

    /// <summary>Has an account tell its number on the platform, as each game does.</summary>
    private async Task<string> Introduce(string account)
    {
        _account = account;
        var number = Data(await Ask(Kakao, "OvKakaoGetUserInfo")).GetProperty("data").GetProperty("kkuid").GetString()!;
        await Post("/friends", new() { ["m"] = "MAP_ID_KK", ["plat_id"] = number, ["account_id"] = $"{Kakao}:{account}" });
        return number;
    }

    private async Task<JsonElement> Ask(int channel, string method, params string[] words)
    {
        var form = new Dictionary<string, string>
        {
            ["m"] = method,
            ["channel"] = $"{channel}",
            ["account"] = _account,
            ["session"] = "",
        };
        foreach (var (place, word) in words.Index())
        {
            form[$"a{place}"] = word;
        }

        return JsonDocument.Parse(await Post("/platform", form)).RootElement;
    }

    private async Task<string> Post(string path, Dictionary<string, string> fields)
    {
        using var form = new FormUrlEncodedContent(fields);
        using var reply = await _web.PostAsync(new Uri($"http://127.0.0.1:{_host.WebPort}{path}"), form,
            TestContext.Current.CancellationToken);
        return await reply.Content.ReadAsStringAsync(TestContext.Current.CancellationToken);
    }
}
