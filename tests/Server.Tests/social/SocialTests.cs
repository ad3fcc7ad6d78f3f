using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.social;

public sealed class SocialTests
{
    [Fact]
    public void AnAttachmentIsTakenOnce()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");
        demo.Command("mail 85");
        demo.CatchUp();
        var souls = demo.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).cardsoul;
        var mail = demo.Received.Where(static message => message.Id == ProtocolType.SC_MAIL_BASE_INFO)
            .SelectMany(message => demo.Read<MailDataList>(message.Body).mail!).First(mail =>
            mail is { iGainFlag: 0, attachments: [{ iType: (int)ERewardType.RT_CardSoul }, ..] });

        demo.Send(ProtocolType.CS_MAIL_GET_AFFIX, (int)mail.iMailID, 0);
        Assert.Equal(souls + mail.attachments![0].iCount, demo.Wait<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).cardsoul);
        Assert.Equal([1], demo.Wait<GameEvent>(ProtocolType.SC_MAIL_GET_AFFIX).intparam!);

        demo.Send(ProtocolType.CS_MAIL_GET_AFFIX, (int)mail.iMailID, 0);
        demo.Wait(EGameEvent.GE_PopMessageBox);
    }

    [Fact]
    public void ABotAnswersAWhisperInTheServersLanguageAndBadWordsAreMasked()
    {
        var clock = new TurnedClock();
        using var host = TestHost.Start(options => options with { Bots = 6, Clock = clock, Language = "zh_CN" });
        using var demo = GameClient.Enter(host, "demo");
        var friend = demo.Last<FriendAesst>(ProtocolType.SC_FRIEND_ASSET).kFriendAesst![0].iPlayerID;
        demo.CatchUp();

        demo.Send(ProtocolType.CHAT_MSG, new ChatMsg { iChatType = 99, iTargetID = friend, strContent = "Oh SHIT" });
        Assert.Equal("Oh ****", demo.Wait<ChatMsg>(ProtocolType.CHAT_MSG).strContent);
        clock.Now += TimeSpan.FromSeconds(10);

        var answer = Enumerable.Range(0, 2).Select(_ => demo.Wait<ChatMsg>(ProtocolType.CHAT_MSG))
            .First(line => line.iChatType == 99);
        Assert.Equal(friend, answer.iSrcID);
        Assert.Contains(answer.strContent, new Texts("zh_CN").All("whisper"));
    }

    [Fact]
    public void WhoAsksAmongTheNewcomersIsAlwaysAdvised()
    {
        var clock = new TurnedClock();
        using var host = TestHost.Start(options => options with { Bots = 6, Clock = clock });
        using var player = GameClient.Enter(host, "early");
        Assert.All(Enumerable.Range(0, 4), _ =>
        {
            clock.Now += TimeSpan.FromMinutes(1);
            player.CatchUp();
            player.Received.Clear();
            player.Send(ProtocolType.CHAT_MSG,
                new ChatMsg { iChatType = (int)EChatMsgType.CMT_NewPlayer, strContent = "How do I grow stronger?" });
            player.CatchUp();
            clock.Now += TimeSpan.FromSeconds(10);
            player.CatchUp();
            Assert.Contains(player.Received.Where(static message => message.Id == ProtocolType.CHAT_MSG)
                .Select(message => player.Read<ChatMsg>(message.Body).strContent), new Texts("en").All("advice").Contains);
        });
    }

    [Fact]
    public void AFriendWhoHasLongBeenAwayCanBeCalledBack()
    {
        var clock = new TurnedClock();
        using var host = TestHost.Start(options => options with { Bots = 0, Clock = clock });
        using var demo = GameClient.Enter(host, "demo");
        using (var early = GameClient.Enter(host, "early"))
        {
            host.As(early, turn => Friends.Join(turn.Player, turn.World.Players.Find(demo.PlayerId)!));
            early.Send(ProtocolType.CS_LOGOUT);
        }

        Assert.False(CanBeCalledAfter(days: 1));
        Assert.True(CanBeCalledAfter(days: 40));

        bool CanBeCalledAfter(int days)
        {
            clock.Now += TimeSpan.FromDays(days);
            demo.CatchUp();
            demo.Send(ProtocolType.CS_FRIEND_REQ_INFO, demo.PlayerId);
            return demo.Wait<FriendAesst>(ProtocolType.SC_FRIEND_ASSET).kFriendAesst!.Single().nCanCallReturn;
        }
    }

    [Fact]
    public void TwoWhoAskEachOtherKeepNoRequest()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");
        using var early = GameClient.Enter(host, "early");
        demo.Send(ProtocolType.CS_FRIEND_REQ_PLAYERID, early.PlayerId, 1);
        early.Wait(EGameEvent.GE_FriendReq);
        early.Send(ProtocolType.CS_FRIEND_REQ_PLAYERID, demo.PlayerId, 1);
        demo.Wait(EGameEvent.GE_FriendReq);

        demo.Send(ProtocolType.CS_FRIEND_CONFIRM, early.PlayerId, 1);

        foreach (var friend in new[] { demo, early })
        {
            friend.Wait(EGameEvent.GE_FriendAdd);
            friend.CatchUp();
            Assert.Empty(friend.Last<FriendReqList>(ProtocolType.SC_FRIEND_REQ_LIST).kFriendReqList ?? []);
        }
    }

    [Fact]
    public void ARequestWaitsWhileThereIsNoRoomForAFriend()
    {
        using var host = TestHost.Start(options => options with { Bots = 60 });
        using var demo = GameClient.Enter(host, "demo");
        using var early = GameClient.Enter(host, "early");
        host.As(demo, turn =>
        {
            foreach (var bot in turn.World.Players.Bots.Take(50))
            {
                Friends.Join(turn.Player, bot);
            }

            Friends.Knock(turn.World.Players.Find(early.PlayerId)!, turn.Player);
        });
        demo.Send(ProtocolType.CS_FRIEND_CONFIRM, early.PlayerId, 1);
        Assert.Equal(3, demo.Wait(EGameEvent.GE_FriendAdd).intparam![0]);
        demo.CatchUp();
        Assert.Contains(demo.Last<FriendReqList>(ProtocolType.SC_FRIEND_REQ_LIST).kFriendReqList!,
            asker => asker.iPlayerID == early.PlayerId);
    }

    [Fact]
    public void WhoAsksMoreThanHisListTakesReadsThatItIsFull()
    {
        var clock = new TurnedClock();
        using var host = TestHost.Start(options => options with { Bots = 60, Clock = clock });
        using var demo = GameClient.Enter(host, "demo");
        List<int> asked = [];
        host.As(demo, turn =>
        {
            var strangers = turn.World.Players.Bots.Where(bot => !Friends.AreFriends(turn.Player, bot)).ToList();
            var missing = 49 - Friends.All(turn).Count();
            strangers.Take(missing).ToList().ForEach(bot => Friends.Join(turn.Player, bot));
            asked.AddRange(strangers.Skip(missing).Take(2).Select(static bot => bot.Id));
        });
        asked.ForEach(bot => demo.Send(ProtocolType.CS_FRIEND_REQ_PLAYERID, bot, 1));
        demo.CatchUp();
        clock.Now += TimeSpan.FromSeconds(11);
        Assert.Equal([0, 3], Enumerable.Range(0, 2).Select(_ => demo.Wait(EGameEvent.GE_FriendAdd).intparam![0]));
    }

    [Fact]
    public void WhoWasAwayReadsThatAFriendshipBeganGaveAndEnded()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");
        using var early = GameClient.Enter(host, "early");
        early.Send(ProtocolType.CS_FRIEND_REQ_PLAYERID, demo.PlayerId, 1);
        early.CatchUp();
        early.Vanish(host);
        demo.Send(ProtocolType.CS_FRIEND_CONFIRM, early.PlayerId, 1);
        demo.Send(ProtocolType.CS_FRIEND_ADD_JUNLIN, early.PlayerId, 1);
        demo.Send(ProtocolType.CS_FRIEND_ADD_JUNLIN, early.PlayerId, 1);
        demo.Send(ProtocolType.CS_FRIEND_REMOVE, early.PlayerId, 1);
        demo.CatchUp();

        using var back = GameClient.Enter(host, "early");
        Assert.Equal([461, 463, 462], back.Wait<MailDataList>(ProtocolType.SC_MAIL_BASE_INFO).mail!
            .Where(static mail => mail.strUltraParams is ["Demo"]).Select(static mail => mail.iFormIndex));
    }

    [Fact]
    public void ABotBecomesAFriendAfterAWhileAndTakesGifts()
    {
        var clock = new TurnedClock();
        using var host = TestHost.Start(options => options with { Clock = clock });
        using var early = GameClient.Enter(host, "early");
        using var demo = GameClient.Enter(host, "demo");
        var stranger = demo.Last<FriendReqList>(ProtocolType.SC_STRANGER_SKILL).kFriendReqList![0];

        early.Send(ProtocolType.CS_FRIEND_REQ_PLAYERID, stranger.iPlayerID, 1);
        early.CatchUp();
        clock.Now += TimeSpan.FromSeconds(11);
        Assert.Equal([stranger.strName!], early.Wait(EGameEvent.GE_FriendAdd).strparam!);

        foreach (var received in new[] { 1, 2, 3 })
        {
            early.Send(ProtocolType.CS_FRIEND_ADD_JUNLIN, stranger.iPlayerID, 1);
            Assert.Equal([1, 0, stranger.iPlayerID, received], early.Wait(EGameEvent.GE_FriendSendGift).intparam!);
        }

        early.Send(ProtocolType.CS_FRIEND_ADD_JUNLIN, stranger.iPlayerID, 1);
        Assert.Equal((int)EFriendGift.AllReceived, early.Wait(EGameEvent.GE_FriendSendGift).intparam![0]);
    }

    [Fact]
    public void TwoPlayersBecomeFriendsGiveOrdersAndFight()
    {
        using var host = TestHost.Start(options => options with { Bots = 0, Clock = new TurnedClock() });
        using var demo = GameClient.Enter(host, "demo");
        using var early = GameClient.Enter(host, "early");
        demo.Send(ProtocolType.CS_CASUAL_FIGHT, early.PlayerId, 0);
        Assert.Equal("ChallengeDenied", demo.Refusal());

        demo.Send(ProtocolType.CS_FRIEND_REQ_PLAYERID, early.PlayerId, 1);
        early.Wait(EGameEvent.GE_FriendReq);
        early.Send(ProtocolType.CS_FRIEND_CONFIRM, demo.PlayerId, 1);
        demo.Wait(EGameEvent.GE_FriendAdd);
        early.CatchUp();

        var orders = early.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).nMilitaryOrder;
        demo.Send(ProtocolType.CS_FRIEND_ADD_JUNLIN, early.PlayerId, 1);
        var gift = early.Wait(EGameEvent.GE_FriendReciveGift);
        Assert.Equal(orders + gift.intparam![0], early.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).nMilitaryOrder);
        Assert.Equal(["Demo"], gift.strparam!);

        // Friends also lend their generals.
        demo.Send(ProtocolType.CS_STRANGER_SKILL);
        Assert.Equal([early.PlayerId],
            demo.Wait<FriendReqList>(ProtocolType.SC_STRANGER_SKILL).kFriendReqList!.Select(lender => lender.iPlayerID));

        var deeds = new List<Deed>();
        host.World.Ask(turn => turn.World.Routes.Witnesses.Add((_, deed) => deeds.Add(deed)));
        demo.Send(ProtocolType.CS_CASUAL_FIGHT, early.PlayerId, 0);
        Assert.True(demo.Fight(host).bWin);
        var news = early.Wait(EGameEvent.GE_CASUALFIGHTRESULT);
        Assert.Equal((1, "Demo"), (news.intparam![0], news.strparam![0]));

        // Such fights have no limit, so they earn nothing, and the next one has to wait.
        demo.CatchUp();
        Assert.Empty(deeds);
        demo.Send(ProtocolType.CS_CASUAL_FIGHT, early.PlayerId, 0);
        Assert.Equal(Duels.TooSoon, demo.Refusal());
    }
}
