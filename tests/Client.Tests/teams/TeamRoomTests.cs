using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;
using static Client.UITeamBattleWaitTime.ENoticeType;

namespace Client.Tests.teams;

public sealed class TeamRoomTests : MainScreenTest
{
    private const int Bots = 60;

    private static SYSGuildTeamBattleSystem Teams => SYSGuildTeamBattleSystem.Instance();

    private static UITeamBattle Room => Scenes.All<UITeamBattle>().Single();

    private static UITeamBattleWaitTime Clock => Scenes.All<UITeamBattleWaitTime>().Single();

    private static uint Now => (uint)UT_TimeSystem.Instance().GetServerTime();

    [Fact]
    public void AMasterFillsHisRoomAndGoesToWarWithIt()
    {
        Play("demo", Bots);
        Manager.ShowTeamBattleUI();
        Settle();
        Assert.Contains("Ten against ten, on the map of the guild war.", Texts());
        Assert.True(Room.m_kBtnList.Active);

        // An invitation waits behind the question.
        Tap(nameof(UITeamBattle.m_kBtnCreate));
        Receive(ProtocolType.SC_GAME_EVENT,
            new GameEvent { eventtype = (int)EGameEvent.GE_GLOBAL_WAR_INVITE, intparam = [7], strparam = ["Ru"] });
        Tap("m_confirmBtn");
        Settle();
        Assert.Contains(Texts(), static text => text.Contains("Ru invites you", StringComparison.Ordinal));
        Tap(nameof(UIMessageBoxConfirm.m_cancelBtn));
        Settle();
        var page = Room.m_kPanelInfo;
        Assert.Equal(("Members: 1/10", true, true),
            (page.m_kLabTeamCount.text, page.m_kBtnJoin.Active, page.m_kBtnInvite.Active));

        Tap(nameof(UITeamBattleTeamInfo.m_kBtnInvite));
        Settle();
        UIFinger.Tap(Scenes.All<UITeamBattleFriendItem>().First(static row => row.Owner.ActiveInScene).Owner);
        Tap("InviteConfirm");
        Tick(300, 0.02f);
        Assert.Equal("Members: 2/10", page.m_kLabTeamCount.text);
        var guest = page.m_kItemList.Single(static row => row.Owner.Active && row.m_kBtnPick.Active);
        Assert.NotEqual(PlayerData.Instance().GetPlayerID(), guest.m_kData!.player_id);

        UIFinger.Tap(guest.m_kBtnPick);
        Tick(3, 0.02f);
        Tap("m_confirmBtn");
        Settle();
        Assert.Equal("Members: 1/10", page.m_kLabTeamCount.text);

        Tap(nameof(UITeamBattleTeamInfo.m_kBtnJoin));
        Tap("m_confirmBtn");
        Settle();
        Assert.Empty(Scenes.All<UITeamBattle>());
        Assert.Equal("Looking for opponents...", Clock.m_kLabTitle.text);
        Assert.True(Clock.m_kBtnLeft.Active);
        Tick(450, 0.02f);
        Assert.Equal("Opponents found!", Clock.m_kLabTitle.text);
        Assert.Equal(ERoomState.ERS_TeamFight, Teams.GetTeamInfoState());
    }

    [Fact]
    public void RoomsStandFiveToAPage()
    {
        Play("demo", Bots);
        Manager.ShowTeamBattleUI();
        Settle();
        Receive(ProtocolType.SC_GLOBAL_GET_ALL_PREPARING_ROOMS, new SCGlobalGetAllPreparingRooms
        {
            room_list = new()
            {
                room_list = [.. Enumerable.Range(1, 12).Select(static id => new GlobalWarRoomInfo
                {
                    room_id = (uint)id,
                    master_name = "Ru",
                    avg_fighting = 900,
                    mem_count = id == 12 ? 10u : 3,
                })],
            },
        });
        Settle();
        Tap(nameof(UITeamBattleList.m_kBtnRArrow));
        Tap(nameof(UITeamBattleList.m_kBtnRArrow));
        Tap(nameof(UITeamBattleList.m_kBtnRArrow));
        var rows = Room.m_kPanelList.m_kItemList.FindAll(static row => row.Owner.Active);
        Assert.Equal("3/3", Room.m_kPanelList.m_kLabPage.text);
        Assert.Equal([("11", "3/10", true), ("12", "10/10", false)],
            rows.ConvertAll(static row => (row.m_kLabId.text, row.m_kLabMemberCount.text, row.m_kBtnJoin.Active)));
    }

    [Theory]
    [InlineData(ERoomState.ERS_TeamReady, "The match was cancelled; back to the room.", true)]
    [InlineData(ERoomState.ERS_NoTeam, null, false)]
    public void ASearchThatEndsLeadsBackToWhereItBegan(ERoomState after, string? notice, bool showsRoom)
    {
        Play("demo");
        Teams.m_nTeamState = (int)ERoomState.ERS_TeamJoin;
        UITeamBattleWaitTime.Open(Now, ENT_Waiting);
        Receive(ProtocolType.SC_NOTIFY_GLOBAL_ROOM_INFO, new SCNotifyGlobalRoomInfo { room_state = (uint)after, room_id = 3 });
        Tick(2, 0.02f);
        Assert.Equal(showsRoom, Manager.GetTeamBattleFlag());
        Assert.False(Manager.GetTeamBattleWaitingFlag());
        Settle();
        Assert.Equal(notice is not null, Texts().Contains(notice ?? ""));
    }

    [Fact]
    public void WhatWasSaidInARoomIsNotReadInTheNext()
    {
        Play("demo");
        Tell(3);
        Receive(ProtocolType.CHAT_MSG,
            new ChatMsg { iChatType = (int)EChatMsgType.CMT_Team, iSrcID = 7, strSrcName = "Ru", strContent = "I go left." });
        Tell(3);
        Tell(0);
        Tell(3);
        Assert.Equal(1, Lines());

        // An invitation leads into another room at once.
        Receive(ProtocolType.SC_GAME_EVENT, new GameEvent { eventtype = (int)EGameEvent.GE_GLOBAL_WAR_QUIT });
        Tell(4);
        Assert.Equal(0, Lines());

        static void Tell(uint room) =>
            Receive(ProtocolType.SC_NOTIFY_GLOBAL_ROOM_INFO, new SCNotifyGlobalRoomInfo { room_id = room });

        static int Lines() => SYSChat.Instance().GetMainChatMsg().Count(static line =>
            line.m_extraInfo.iChatType == (int)EChatMsgType.CMT_Team);
    }

    [Fact]
    public void TheBackKeyHidesTheSearchAndNotThePageBelow()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_Play_Daily, 0, 0);
        UITeamBattleWaitTime.Open(Now, ENT_Waiting);
        Settle();
        GameLoop.Input.KeyDown(Key.Escape);
        GameLoop.Input.KeyUp(Key.Escape);
        Settle();
        Assert.Empty(Scenes.All<UITeamBattleWaitTime>());
        Assert.Equal(FULLSCREENUI.UI_Play_Daily, Manager.GetStackTopUIType());
    }

    [Fact]
    public void ABanEndsByItself()
    {
        Play("demo");
        Receive(ProtocolType.SC_NOTIFY_GLOBAL_ROOM_INFO,
            new SCNotifyGlobalRoomInfo { room_state = (uint)ERoomState.ERS_TeamPunish, start_match_time = Now + 3 });
        UITeamBattleWaitTime.Open(Now + 3, ENT_Punish);
        Tick(2, 0.02f);
        Assert.Equal((ERoomState.ERS_TeamPunish, "00:00:03"), (Teams.GetTeamInfoState(), Clock.m_kLabTime.text));
        Tick(200, 0.02f);
        Assert.Equal(ERoomState.ERS_NoTeam, Teams.GetTeamInfoState());
        Assert.Empty(Scenes.All<UITeamBattleWaitTime>());
    }
}
