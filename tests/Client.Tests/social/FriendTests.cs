using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.social;

public sealed class FriendTests : MainScreenTest
{
    private const int Bots = 60;

    private static SYSFriendSystem Friends => SYSFriendSystem.Instance();

    private static UIFriend Friend => Window<UIFriend>(FULLSCREENUI.UI_FRIEND);

    private static string Question => Scenes.All<UIMessageBoxConfirm>().Single().m_message.text;

    [Fact]
    public void AFriendGetsAGiftATalkAndAFarewell()
    {
        OpenFriends();
        var (row, friend) = (Rows(Friend.m_kPanelFriendList!)[0], Friends.GetMyFriendList(true)![0]);
        Assert.Equal((friend.strName, $"ID: {friend.iPlayerID}", "0/3"),
            (row.m_kLabName.text, row.m_kLabGuildNameStatic.text, row.m_kLabButton3Content.text));
        Assert.Equal(("0/6", "0/3"), (Friend.m_kLabSendGiftCount.text, Friend.m_kLabGetGiftCount.text));
        Assert.Contains("[fed655]Friends: 15/50[-]", Texts());

        // A second tap gives another, also before the first is answered.
        Tap("Button1");
        Tap("Button1");
        Settle();
        Assert.Equal(("2/3", "2/6"),
            (Rows(Friend.m_kPanelFriendList!)[0].m_kLabButton3Content.text, Friend.m_kLabSendGiftCount.text));
        Assert.Contains("Gift sent!", Texts());

        // The line that goes with it is no talk.
        Assert.Contains(SYSChat.Instance().GetMainChatMsg(), static line => line.m_extraInfo.strContent == "I sent you a gift!");
        Assert.Empty(SYSChat.Instance().GetChatRecords([EChatMsgType.CMT_Friend], friend.iPlayerID));

        // A friend who plays in another language is understood as well.
        Receive(ProtocolType.CHAT_MSG, new ChatMsg
        {
            iChatType = (int)EChatMsgType.CMT_Friend,
            iSrcID = friend.iPlayerID,
            strSrcName = friend.strName,
            strContent = "我给您送了一份礼物！",
            iParams = ChatRules.WithAGift,
        });
        Assert.Equal("I sent you a gift!", SYSChat.Instance().GetMainChatMsg()[^1].m_extraInfo.strContent);

        Tap("Button2");
        Settle();
        var chat = Window<UIChat>(FULLSCREENUI.UI_CHAT);
        Assert.Equal(((int)EChatMsgType.CMT_Friend, friend.iPlayerID), (chat.m_nSelectChannleType, chat.m_nSelectChannelId));
        Tap("Close");
        Settle();

        Tap("Button3");
        Settle();
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Settle();
        Assert.False(Friends.IsFriend(friend.iPlayerID));
        Assert.Contains("[fed655]Friends: 14/50[-]", Texts());
    }

    [Fact]
    public void RequestsAreAnsweredAndOthersAskedByTheirNumbers()
    {
        OpenFriends();
        var asking = Friends.GetReqFriendList()!;
        Tap($"{nameof(UIAnchorLeftItem)}[1].{nameof(UIAnchorLeftItem.m_kName)}");
        Settle();
        var page = Friend.m_kPanelAddFriend;
        Assert.Equal(asking.Select(static player => player.strName),
            Rows(page.m_kPanelFriendReqList!).Select(static row => row.m_kLabName.text));

        // The next request moves up.
        DoubleClick($"{nameof(UIFriendItem)}[{Scenes.All<UIFriendItem>().IndexOf(Rows(page.m_kPanelFriendReqList!)[0])}].m_kTexButtons[1]");
        Assert.Equal(asking.Skip(1).Select(static player => player.iPlayerID),
            Friends.GetReqFriendList()!.Select(static player => player.iPlayerID));
        page.OnConfirmAll();
        Settle();
        Assert.All(asking.Skip(1), static player => Assert.True(Friends.IsFriend(player.iPlayerID)));
        Assert.Contains($"[fed655]Friends: {15 + asking.Count - 1}/50[-]", Texts());
        Assert.True(page.m_kObjReqNotice.Active);
        Assert.False(page.m_kBtnAllConfrim!.Owner.Active);

        // What is typed: nothing, no number, a friend, oneself, and somebody new.
        var own = PlayerData.Instance().GetPlayerID();
        var stranger =
            SYSRemotePlayerSystem.Instance().GetRemotePlayerInfo().Values.First(static figure => !figure.bRobot).playerid;
        foreach (var (typed, answer, left) in ((string, string, string)[])
        [
            ("", "Enter a player number.", ""), ("-3", "Enter a player number.", ""),
            ($"{asking[1].iPlayerID}", "Already your friend.", ""), ($"{own}", "You cannot add yourself.", $"{own}"),
            ($"{stranger}", "Friend request sent.", ""),
        ])
        {
            page.m_kLabAddFriendInput.value = typed;
            page.m_kLabAddFriendInput.Submit();
            Settle();
            Assert.Contains(answer, Texts());
            Assert.Equal(left, page.m_kLabAddFriendInput.value);
        }
    }

    [Fact]
    public void AnotherGeneralIsShownAsSoonAsHeIsChosen()
    {
        OpenFriends();
        var other = PlayerData.Instance().GetDataObject<SCDataTroops>(DataTypeIndex.DTI_Troops)!.troops![1].commandercardguid;
        Assert.NotEqual(other, PlayerData.Instance().GetShowCardID());
        Friend.OnCardSelectUIOK([other]);
        Settle();
        Assert.Equal(other, PlayerData.Instance().GetShowCardID());
        Assert.EndsWith(SYSCardSystem.Instance().FindOneCard(other)!.Name(), Friend.m_kCardName.text, StringComparison.Ordinal);
    }

    [Fact]
    public void SeveralAreAskedAtOnceAndSeveralLeftAtOnce()
    {
        OpenFriends();
        var before = Friends.GetMyFriendList(true)!;
        Tap(nameof(UIFriend.m_kBtnOnekeyDel));
        Settle();
        Tap("Player1");
        Tap("Player3");
        Tap("confirm");
        Settle();
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Settle();
        Assert.Equal([before[0].iPlayerID, before[2].iPlayerID],
            before.Select(static friend => friend.iPlayerID).Where(static id => !Friends.IsFriend(id)));

        Tap(nameof(UIFriend.m_kBtnOnekeyAdd));
        Settle();
        Tap("all");
        Tap("confirm");
        Settle();
        Assert.True(Within(30, () => Friends.GetMyFriendList(true)!.Count > before.Count));
    }

    [Fact]
    public void AnOfflineFriendIsGreyAndAskedByNobody()
    {
        OpenFriends();
        var now = UT_TimeSystem.Instance().GetServerTime();
        FriendData[] friends =
        [
            new() { iPlayerID = 1, bOnLine = 0, iLastOnlineTime = (int)now - 7200 },
            new() { iPlayerID = 2, bOnLine = 1 }, new() { iPlayerID = 3, bOnLine = 2 },
        ];
        Receive(ProtocolType.SC_FRIEND_ASSET, new FriendAesst { kFriendAesst = [.. friends], iFriendLimit = 3 });
        Settle();

        // Those who are here come first, and an unknown state isn't listed.
        Assert.Equal([2, 1], Friends.GetMyFriendList(true)!.Select(static friend => friend.iPlayerID));
        Assert.Equal([2], Friends.GetMyFriendList(false)!.Select(static friend => friend.iPlayerID));
        var rows = Rows(Friend.m_kPanelFriendList!);
        Assert.Equal((true, false, "2h ago"),
            (rows[0].m_kBtnDetail.Active, rows[1].m_kBtnDetail.Active, rows[1].m_kLabLoginTime.text));
        Assert.NotEqual(rows[0].m_kLabName.color, rows[1].m_kLabName.color);

        // A full list is the first reason to be told, even to a player who names himself.
        Assert.Equal("Your friend list is full.", Friends.CheckFriend(unchecked((int)PlayerData.Instance().GetPlayerID())));
    }

    [Fact]
    public void WhoAsksWhileThePlayerIsAtTheMainScreenIsAnsweredThere()
    {
        Play("demo", Bots);
        var asker = Friends.GetReqFriendList()![0];
        Receive(ProtocolType.SC_GAME_EVENT, new GameEvent
        {
            eventtype = (int)EGameEvent.GE_FriendReq,
            intparam = [asker.iPlayerID],
            strparam = [asker.strName!],
        });
        Settle();
        Assert.Contains($"be friends with {asker.strName}?", Question, StringComparison.Ordinal);
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Settle();
        Assert.True(Friends.IsFriend(asker.iPlayerID));
    }

    [Fact]
    public void TheAllyOfTheLastBattleIsOfferedFriendship()
    {
        Play("demo", Bots);
        var lender = Friends.GetStrangerList()!.First(static lender => !Friends.IsFriend(lender.iPlayerID));
        Friends.SetLastBattleFriendID(lender.iPlayerID);
        Assert.Equal(lender.iCardID, Friends.GettLastBattleFriendCardID());
        Settle();
        Assert.Contains($"be friends with {lender.strName}?", Question, StringComparison.Ordinal);
        Assert.Equal(0, Friends.GetLastBattleFriendID());
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Assert.True(Within(20, () => Friends.IsFriend(lender.iPlayerID)));
    }

    [Fact]
    public void TheLongestNamesOfLentGeneralsCanBeRead()
    {
        UseFonts();
        Play("demo", Bots);
        var general = CSVCard.Instance().m_kItems.Values.MaxBy(static row => row.strName.Length)!.id;
        Friends.GetStrangerList()!.ForEach(lender => lender.iCardID = general);
        var list = Manager.GetCommonFriendList()!;
        list.SetData(EFriendListType.EFLT_AllyPlayer, null, false);
        Settle();
        Assert.Empty(Blemishes.Of(Rows(list).Select(static row => row.m_kLabCardName)));
    }

    [Fact]
    public void InvitedFriendsAreTickedAndNamed()
    {
        Play("demo", Bots);
        var list = Manager.ShowFriendList()!.Get<UIFriendList>()!;
        Assert.Null(Manager.ShowFriendList());
        var friends = Friends.GetMyFriendList(true)!;
        list.SetData(friends);
        Settle();
        Assert.Equal(friends.Select(static friend => friend.strName), list.kFriendList.Select(static row => row.m_kLabName.text));
        list.SelectFriend(friends[1].iPlayerID);
        list.SelectFriend(friends[2].iPlayerID);
        list.SelectFriend(friends[1].iPlayerID);
        Assert.Equal([friends[2].iPlayerID], list.kListSelectFriend);
        Assert.Equal("friend_btm_bg_03", list.kFriendList[2].m_kSprBg.Sprite);
        list.OnConfirm();
        Tick();
        Assert.NotNull(Manager.ShowFriendList());
    }

    private static List<UIFriendItem> Rows(UIFriendListNew list) =>
        [.. list.Owner.GetAllBelow<UIFriendItem>().Where(static row => row.Owner.ActiveInScene)
            .OrderByDescending(static row => row.Transform.Position.Y)];

    private void OpenFriends()
    {
        Play("demo", Bots);
        Tap(nameof(UIMain.m_kBtnFriend));
        Settle();
    }
}
