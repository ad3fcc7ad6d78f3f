using System.Text;
using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.social;

public sealed class ChatTests
{
    private const int World = (int)EChatMsgType.CMT_World, Guild = (int)EChatMsgType.CMT_Group,
        Private = (int)EChatMsgType.CMT_Friend;

    [Fact]
    public void WhatIsSaidComesFromWhoSaysItAndNotTooOften()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");
        using var early = GameClient.Enter(host, "early");

        Say(demo, new ChatMsg { iChatType = World, iSrcID = early.PlayerId, strSrcName = "Early", strContent = "Good morning." });
        var heard = early.Wait<ChatMsg>(ProtocolType.CHAT_MSG);
        Assert.Equal((demo.PlayerId, "Demo", "Good morning."), (heard.iSrcID, heard.strSrcName, heard.strContent));

        Say(demo, new ChatMsg { iChatType = World, strContent = "And again." });
        Assert.Equal([1], demo.Wait(EGameEvent.GE_WorldChatBanned).intparam!);
    }

    [Fact]
    public void NobodyIsFloodedWithPrivateLines()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");
        using var early = GameClient.Enter(host, "early");
        for (var line = 0; line < 40; line++)
        {
            Say(demo, new ChatMsg { iChatType = Private, iTargetID = early.PlayerId, strContent = "Buy!" });
        }

        Assert.Equal([1], demo.Wait(EGameEvent.GE_WorldChatBanned).intparam!);
        early.CatchUp();
        Assert.InRange(Heard(early, "Buy!"), 1, 30);
    }

    [Fact]
    public void APrivateLineIsKeptUntilItWasRead()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");
        int id;
        using (var early = GameClient.Enter(host, "early"))
        {
            id = early.PlayerId;
            early.Send(ProtocolType.CS_MOVE, new CSMove { mapid = Streets.Capital });
            early.Send(ProtocolType.CS_LOGOUT);
            demo.Wait(ProtocolType.SC_PLAYERVIEW_REMOVE);
        }

        Say(demo, new ChatMsg { iChatType = Private, iTargetID = id, strContent = "Gone already?" });
        demo.Wait(ProtocolType.CHAT_MSG);

        // What only goes with a gift needs no reading, and takes nobody's place.
        for (var gift = 0; gift < 3; gift++)
        {
            host.As(demo, turn => Chat.ExpectWordsWithAGift(turn, id));
            Say(demo, new ChatMsg { iChatType = Private, iTargetID = id, strContent = "For you" });
            demo.Wait(ProtocolType.CHAT_MSG);
        }

        Assert.Equal([1, 1, 0], Enumerable.Range(1, 3).Select(visit =>
        {
            using var back = GameClient.Enter(host, "early");
            back.CatchUp();
            if (visit == 2)
            {
                back.Send(ProtocolType.CS_CHAT_EVENT, demo.PlayerId);
                back.CatchUp();
            }

            Assert.Equal(0, Heard(back, "For you"));
            return Heard(back, "Gone already?");
        }));
    }

    [Fact]
    public void ALineThatCameWhileOneWasThereIsKeptToo()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");
        using (var early = GameClient.Enter(host, "early"))
        {
            Say(demo, new ChatMsg { iChatType = Private, iTargetID = early.PlayerId, strContent = "Meet me at the ferry" });
            early.Wait(ProtocolType.CHAT_MSG);
            early.Vanish(host);
        }

        using var back = GameClient.Enter(host, "early");
        back.CatchUp();
        Assert.Equal(1, Heard(back, "Meet me at the ferry"));
    }

    [Fact]
    public void TheOperatorsSayWhoMaySpeakToAllAndWhatItCosts()
    {
        using var host = TestHost.Start(options => options with
        {
            Bots = 0,
            Settings = Encoding.UTF8.GetBytes("[Chat]\nZhanliLimit=1000\nGlobalCost=2\n"),
        });
        using var early = GameClient.Enter(host, "early");
        host.As(early, static turn => Assets.Add(turn.Player, ERewardType.RG_NORMAL, 3, ChatRules.Flyer));
        Say(early, new ChatMsg { iChatType = (int)EChatMsgType.CMT_Global_World, strContent = "Hello, everybody" });
        early.Wait(ProtocolType.CHAT_MSG);
        host.As(early, static turn => Assert.Equal(1, Assets.Held(turn.Player, ERewardType.RG_NORMAL, ChatRules.Flyer)));
    }

    [Fact]
    public void OnlyMembersHearTheGuildAndOnlyOwnThingsAreShown()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");
        using var early = GameClient.Enter(host, "early");

        Say(early, new ChatMsg { iChatType = Guild, strContent = "Let me in." });
        Assert.Equal("UI_Guild_NotJoin", early.Refusal());
        Say(demo, new ChatMsg { iChatType = Guild, strContent = "Who was that?" });
        demo.Wait(ProtocolType.CHAT_MSG);
        early.CatchUp();
        Assert.Equal(0, Heard(early, "Who was that?"));

        Say(early, new ChatMsg { iChatType = World, strContent = "My sword", items = [Thing(new OneMagicWeapon { guid = 1 })] });
        early.Wait(EGameEvent.GE_PopMessageBox);
    }

    /// <summary>A general comes with what his speaker says of him, and thirty such lines wait for a player who is away.</summary>
    [Fact]
    public void AGeneralInALineIsNoLargerThanGeneralsAre()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");
        using var early = GameClient.Enter(host, "early");
        SingleCard shown = new();
        host.As(demo, turn =>
        {
            var card = Cards.Of(turn.Player).cards![0];
            (shown.cardID, shown.caredLevel, shown.cardAdvLevel) = (card.cardID, card.caredLevel, card.cardAdvLevel);
        });
        foreach (var (spirits, isShown) in new[] { (3, true), (2000, false) })
        {
            shown.iWeapon = new OneMagicWeapon { nSpiritID = [.. Enumerable.Range(1, spirits)] };
            var thing = new ChatItem
            {
                iType = (int)EChatItemType.ECIT_Card,
                item = new velmorSerializer().Serialize(shown).ToArray(),
            };
            Say(demo,
                new ChatMsg { iChatType = Private, iTargetID = early.PlayerId, strContent = $"{spirits}", items = [thing] });
            demo.CatchUp();
            early.CatchUp();
            Assert.Equal(isShown ? 1 : 0, Heard(early, $"{spirits}"));
        }
    }

    [Fact]
    public void ANewcomerIsLikedOnceADayByEach()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");
        using var early = GameClient.Enter(host, "early");
        early.CatchUp();

        // Another one after it would take back what he has liked today.
        Assert.Single(early.Received, static message => message.Id == ProtocolType.SC_THUMBS_UP);

        Say(demo, new ChatMsg { iChatType = (int)EChatMsgType.CMT_THUMBS_UP, iTargetID = early.PlayerId });
        Assert.Equal(1, early.Wait<ThumbsUp>(ProtocolType.SC_THUMBS_UP).iTotalThumbsUp);
        Say(demo, new ChatMsg { iChatType = (int)EChatMsgType.CMT_THUMBS_UP, iTargetID = early.PlayerId });
        demo.Wait(EGameEvent.GE_PopMessageBox);
    }

    private static int Heard(GameClient hearer, string text) =>
        hearer.Received.Count(message =>
            message.Id == ProtocolType.CHAT_MSG && hearer.Read<ChatMsg>(message.Body).strContent == text);

    private static void Say(GameClient speaker, ChatMsg line) => speaker.Send(ProtocolType.CHAT_MSG, line);

    private static ChatItem Thing(OneMagicWeapon weapon) =>
        new() { iType = (int)EChatItemType.ECIT_Weapon, item = new velmorSerializer().Serialize(weapon).ToArray() };
}
