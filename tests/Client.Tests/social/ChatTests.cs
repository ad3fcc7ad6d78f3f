using System.Net;
using Client.Tests.city;
using Client.Tests.net;
using Engine;
using Shared;
using velmorprotocol;
using Xunit;

namespace Client.Tests.social;

public sealed class ChatTests : MainScreenTest
{
    private static UIChat Chat => Window<UIChat>(FULLSCREENUI.UI_CHAT);

    private static UIChatContentItem Newest => Chat.m_kChatContentPanel.m_kContentList.Where(static row => row.Owner.Active)
        .MaxBy(static row => row.Transform.LocalPosition.Y)!;

    private static string Said => Newest.m_kLabContent.text;

    [Fact]
    public void ALineIsShownAsItWasWrittenAndStartsThePause()
    {
        Open("demo");
        Write("Is [ff0000]red[-] {0} 漢字 ok? #cat#");
        Assert.Equal("Is ［ff0000]red［-] {0} 漢字 ok? ", Said.Replace('\u00A0', ' ').TrimEnd() + " ");
        Assert.True(Newest.m_kTexFaceIcon.Owner.Active);
        Assert.Contains("Demo", Newest.m_kLabName.text);
        Assert.Equal(("chat_bg_2", ""), (Newest.m_kSpriteBg.Sprite, Chat.m_kWordInput.value));

        // Nothing is lost by being too fast, whichever end says so.
        Write("Again");
        Assert.Equal("Again", Chat.m_kWordInput.value);
        SYSChat.Instance().SetLastWorldChatTime(0);
        Write("And again");
        Assert.Equal("And again", Chat.m_kWordInput.value);

        // The crowd at a match speaks in another field.
        var shouted = "";
        MessageHelper.AddListener<string>(MessageName.MN_GetNewDateMsg, Hear);
        Receive(ProtocolType.CHAT_MSG, new ChatMsg
        {
            iChatType = (int)EChatMsgType.CMT_SingleArena,
            iSrcID = 7,
            strSrcName = "Ke",
            strParams = ["[ff0000]Boo"],
        });
        MessageHelper.RemoveListener<string>(MessageName.MN_GetNewDateMsg, Hear);
        Assert.Equal("［ff0000]Boo", shouted);

        void Hear(string text) => shouted = text;
    }

    /// <summary>Where the law wants it, a service looks at each line first, and takes its time.</summary>
    [Fact]
    public void ALineForTheGuildIsNotSaidToAllWhoeverTurnsThereMeanwhile()
    {
        Open("demo");
        UT_IniConfigSystem.Instance().Set("Chat", "IsOpenYunDun", "1");
        UT_IniConfigSystem.Instance().Set("Url", "YUNDunUrl", "http://service.example/");
        var platform = NativeBridge.Current;
        NativeBridge.Current = new ModerationTests.Platform();
        using WebAnswers service = new();
        WebCall.Handler = service.Add(HttpStatusCode.OK, """{"code":200,"msg":"ok"}""");
        WebCall.Lag = 2;
        try
        {
            Chat.SelectChannel((int)EChatMsgType.CMT_Group, 0);
            Settle();
            Write("The key is under the kettle");
            Chat.SelectChannel((int)EChatMsgType.CMT_World, 0);
            Tick(60, 0.05f);
            Assert.Equal((1, "The key is under the kettle"), (service.Asked.Count, Chat.m_kWordInput.value));
        }
        finally
        {
            WebCall.Lag = 0;
            WebCall.Handler = null;
            NativeBridge.Current = platform;
        }
    }

    [Fact]
    public void WhoHasFlyersForOneLineIsOfferedThoseForTheNext()
    {
        Open("early");
        Command($"give {(int)ERewardType.RG_NORMAL} {ChatRules.Flyer} 10");
        Settle();
        Chat.OnBuyFlyer();
        Assert.Equal(2, Window<UIBuyPluralGoods>(FULLSCREENUI.UI_BuyPluralGoods).m_nBuyCount);
    }

    [Fact]
    public void TheBestAreNamedWithTheirPlace()
    {
        Open("demo");
        foreach (int place in new[] { 11, 3 })
        {
            Receive(ProtocolType.CHAT_MSG, new ChatMsg
            {
                iChatType = (int)EChatMsgType.CMT_World,
                iSrcID = 7,
                strSrcName = "Ke",
                strContent = "Tea?",
                iChatTime = place,
                iRankType = (int)ERankType.ERT_Zhanli,
                iRankNum = place,
            });
            Settle();
            Assert.Equal($"[fedc6f]Ke[-] [Soldier I]{(place == 3 ? " [Power: rank 3]" : "")}", Newest.m_kLabName.text);
        }

        // The server sends what wasn't read again, which is no news.
        var whisper = new ChatMsg
        {
            iChatType = (int)EChatMsgType.CMT_Friend,
            iSrcID = 7,
            strSrcName = "Ke",
            strContent = "Hush",
            iChatTime = 1,
        };
        Receive(ProtocolType.CHAT_MSG, whisper);
        Receive(ProtocolType.CHAT_MSG, whisper);
        Assert.Single(SYSChat.Instance().GetMainChatMsg(), static line => line.m_extraInfo.strContent == "Hush");
    }

    [Fact]
    public void AWhisperMarksItsTabUntilItIsRead()
    {
        const int Ke = 7;
        Open("demo");
        Chat.m_kWordInput.value = "Who sells";
        var tabs = Tabs();
        Whisper("Psst");

        Assert.Equal([.. tabs[..^1], "Ke", tabs[^1]], Tabs());
        Assert.Equal(((int)EChatMsgType.CMT_World, "Who sells"), (Chat.m_nSelectChannleType, Chat.m_kWordInput.value));
        Assert.Equal((1, false), (Marked(), SYSChat.Instance().GetMsgState()));

        Chat.SelectChannel((int)EChatMsgType.CMT_Friend, Ke);
        Assert.Equal((0, true), (Marked(), SYSChat.Instance().GetMsgState()));
        Whisper("Over here");
        Assert.Equal((0, true), (Marked(), SYSChat.Instance().GetMsgState()));

        Chat.OnTitleReturn();
        Settle();
        Tap(nameof(UIMainChatPanel.m_kClickPanel));
        Settle();
        Assert.Equal([.. tabs[..^1], "Ke", tabs[^1]], Tabs());

        static int Marked() => Chat.m_kChannelList.Count(static tab => tab.Owner.Active && tab.m_kTextureNew.Active);

        static string[] Tabs() => [.. Chat.m_kChannelList.Where(static tab => tab.Owner.Active)
            .OrderByDescending(static tab => tab.Transform.LocalPosition.Y).Select(static tab => tab.m_kNameLabel.text)];

        static void Whisper(string text)
        {
            Receive(ProtocolType.CHAT_MSG,
                new ChatMsg { iChatType = (int)EChatMsgType.CMT_Friend, iSrcID = Ke, strSrcName = "Ke", strContent = text });
            Settle();
        }
    }

    [Fact]
    public void ANewTalkTakesThePlaceOfTheQuietestThatWasRead()
    {
        const int First = 100, Many = 30;
        Open("demo");
        var chat = SYSChat.Instance();
        foreach (var person in Enumerable.Range(First, Many))
        {
            Whisper(person);
        }

        // While all are unread there is room for nobody else.
        var before = Talks();
        Assert.Equal((chat.channelMax, First), (chat.listChatRecords.Count, before[0]));
        chat.listChatRecords.ForEach(static talk => talk.beRead = true);
        chat.Open = chat.GetChatRecords([EChatMsgType.CMT_Friend], First).Single();
        Assert.NotEqual("", chat.AddChatRecords(SYSChat.ConversationWith(new FriendData { iPlayerID = 7, strName = "Ke" })));
        Whisper(7);
        Assert.Equal([First, .. before.Skip(2), 7], Talks());

        static void Whisper(int person) => Receive(ProtocolType.CHAT_MSG, new ChatMsg
        {
            iChatType = (int)EChatMsgType.CMT_Friend,
            iSrcID = person,
            strSrcName = $"P{person}",
            strContent = "Psst",
            iChatTime = person,
        });

        static int[] Talks() =>
            [.. SYSChat.Instance().listChatRecords.Where(static talk => talk.channelID != 0).Select(static talk => talk.channelID)];
    }

    [Fact]
    public void ANewTalkOpensUnlessThePlayerWritesAndIsNamedWhileItsTabIsOutOfSight()
    {
        Open("demo");
        Whisper(7, "Ke");
        Assert.Equal(((int)EChatMsgType.CMT_Friend, 7), (Chat.m_nSelectChannleType, Chat.m_nSelectChannelId));
        Assert.True(IsTabInSight());

        Chat.SelectChannel((int)EChatMsgType.CMT_World, 0);
        Chat.m_kTabArea.ResetPosition();
        Chat.m_kWordInput.value = "Who sells";
        Whisper(8, "Lin");
        Whisper(9, "Bao");
        Assert.Equal((int)EChatMsgType.CMT_World, Chat.m_nSelectChannleType);
        var named = Chat.m_kLabUnseen.text;
        Assert.Contains(named, (string[])["Lin", "Bao"]);
        Tap(nameof(UIChat.m_kUnseen));
        Settle();
        Assert.Equal((named, true), (Chat.m_kLabChannel.text, IsTabInSight()));

        // The next talk moves up, and would be closed with all that was said.
        DoubleClick(nameof(UIChatChannelItem.m_kBtnItemClose));
        Assert.Equal(2, SYSChat.Instance().listChatRecords.Count(static talk => talk.channelType == (int)EChatMsgType.CMT_Friend));

        static bool IsTabInSight() => Chat.m_kTabArea.panel.IsVisible(
            Chat.m_kChannelList.Single(static tab => tab.Owner.Active && tab.GetChannelID() == Chat.m_nSelectChannelId).Transform.Position);

        static void Whisper(int id, string name)
        {
            Receive(ProtocolType.CHAT_MSG,
                new ChatMsg { iChatType = (int)EChatMsgType.CMT_Friend, iSrcID = id, strSrcName = name, strContent = "Psst" });
            Settle();
        }
    }

    [Fact]
    public void AClosedChannelGivesWayToTheWorldAndOwnWordsAreRead()
    {
        Play("demo");
        SYSChat.Instance().ChangeGloblaBossChat(false);
        Manager.ShowUI(FULLSCREENUI.UI_CHAT, false, 0, 0, null, null)!.Get<UIChat>()!.SetDefaultChannel(
            EChatMsgType.CMT_GlobalBoss, null);
        Settle();
        Assert.Equal((int)EChatMsgType.CMT_World, Chat.m_nSelectChannleType);

        var own = (int)PlayerData.Instance().GetPlayerID();
        Receive(ProtocolType.CHAT_MSG, new ChatMsg
        {
            iChatType = (int)EChatMsgType.CMT_Friend,
            iSrcID = own,
            iTargetID = 8,
            strTargetName = "Lin",
            strContent = "Tea?",
        });
        Assert.True(SYSChat.Instance().GetChatRecords([EChatMsgType.CMT_Friend], 8).Single().beRead);
    }

    [Fact]
    public void ALineToAllServersTakesItsFlyersAndStartsTheNewcomersPauseToo()
    {
        Play("demo");
        Command($"give {(int)ERewardType.RG_NORMAL} {ChatRules.Flyer} 25");
        Settle();
        Tap("m_kBtnClose");
        Tap(nameof(UIMainChatPanel.m_kClickPanel));
        Settle();
        var before = Flyers();
        Chat.SelectChannel((int)EChatMsgType.CMT_Global_World, 0);
        Write("Anybody from the north?");
        Assert.Equal(("", before - ChatRules.FlyersToAllServers), (Chat.m_kWordInput.value, Flyers()));

        Chat.SelectChannel((int)EChatMsgType.CMT_NewPlayer, 0);
        Write("Or new here?");
        Assert.Equal("Or new here?", Chat.m_kWordInput.value);

        static int Flyers() => SYSInfoSystem.Instance().GetResourceNum(ERewardType.RG_NORMAL, ChatRules.Flyer);
    }

    [Fact]
    public void AFaceStandsInItsGap()
    {
        var chat = SYSChat.Instance();
        Open("demo");
        Assert.Equal("", chat.GetFaceNameInMsg("#team #category"));
        Assert.Equal("#cat#", chat.GetFaceNameInMsg("#cats and ok#cat#then"));

        // Characters right behind the face go to the next line with it.
        foreach (var length in Enumerable.Range(1, 60))
        {
            Say(length, $"{string.Join(' ', Enumerable.Repeat("ab", length))} #cat#!!!!!!");
            var (label, face) = (Newest.m_kLabContent, Newest.m_kTexFaceIcon.Transform.LocalPosition);
            var line = label.WrappedText.Split('\u00A0')[0].Count(static letter => letter == '\n');
            var down = label.Transform.LocalPosition.Y - face.Y;
            Assert.Equal((length, line), (length, (int)MathF.Round(down / (label.height / (float)label.WrappedText.Split('\n').Length))));
        }

        // Different lines of the same second are both kept, the same line only once.
        Say(7, "One");
        Say(7, "Two");
        Say(7, "Two");
        Assert.Equal(["One", "Two"], chat.GetChatRecords([EChatMsgType.CMT_World], 0)[0].msgList
            .Select(static line => line.m_extraInfo.strContent).TakeLast(2));

        static void Say(int time, string text)
        {
            Receive(ProtocolType.CHAT_MSG, new ChatMsg
            {
                iChatType = (int)EChatMsgType.CMT_World,
                iSrcID = 7,
                strSrcName = "Ke",
                strContent = text,
                iChatTime = time,
            });
            Settle();
        }
    }

    [Fact]
    public void AThingThatWasNamedInAnotherLanguageIsNamedInTheReaders()
    {
        Open("demo");
        var weapon = SYSMagicWeapon.Instance().GetMagicWeaponList().Values.First(static weapon => weapon.GetEnhanceLev() == 0);
        Chat.OnWeaponSelect([weapon.Guid]);
        Assert.True(Chat.m_kWordInput.Focused);
        var record = SYSMagicWeapon.Instance().FillWeaponProto(weapon)!;
        Assert.Equal($"[c][0000FF]{Chat.GetWeaponFixName(weapon)}[-][/c] [ok]?", Heard("[港债] [ok]?"));

        // The name alone doesn't stand for a weapon that was enhanced.
        record.enhanceLev = 3;
        var name = Chat.GetWeaponFixName(weapon).Trim('[', ']');
        Assert.Equal($"[{name}] or [c][0000FF][{name}+3][-][/c]", Heard($"[{name}] or [{name}+3]"));
        Assert.Equal($"[{name}]", Heard($"[{name}]"));

        string Heard(string text)
        {
            Receive(ProtocolType.CHAT_MSG, new ChatMsg
            {
                iChatType = (int)EChatMsgType.CMT_World,
                iSrcID = 7,
                strSrcName = "Ke",
                strContent = text,
                items = [new ChatItem
                {
                    iType = (int)EChatItemType.ECIT_Weapon,
                    item = NetReciever.Serializer.Serialize(record).ToArray(),
                }],
            });
            Settle();
            return Said;
        }
    }

    private static void Write(string text)
    {
        Chat.m_kWordInput.value = text;
        Tap("m_kBtnSendTextMsg");
        Settle();
    }

    private void Open(string account)
    {
        Play(account);
        Tap(nameof(UIMainChatPanel.m_kClickPanel));
        Settle();
    }
}
