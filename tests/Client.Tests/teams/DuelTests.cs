using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;
using static Client.EDateRoomSide;
using static Shared.EDatePlayerState;

namespace Client.Tests.teams;

public sealed class DuelTests : MainScreenTest
{
    private const int Number = 128;

    private static UIDate Duels => Window<UIDate>(FULLSCREENUI.UI_Date);

    private static UIDateRoom Room => Duels.m_kPanelRoom;

    private static int Me => (int)PlayerData.Instance().GetPlayerID();

    [Fact]
    public void ATypedNumberLeadsIntoARoomAndTheCloseButtonOutOfIt()
    {
        OpenWindow();
        Tap("FightDuel");
        Settle();
        Assert.Contains("Type the number of a room first.", Texts());

        Duels.m_kInputRoom.value = "12345";
        Settle();
        Assert.Contains("There is no such room.", Texts());

        Duels.m_kInputRoom.value = $"{Number}";
        Tick(5, 0.02f);
        Assert.Equal((Number, ES_None), (SYSDate.Instance().GetMyRoomId(), SYSDate.Instance().GetMySide()));
        Tap("FightDuel");
        Settle();
        Assert.Equal((ES_Blue, $"{Number}", "Demo"), (Room.m_eSide, Room.m_kLabRoomId.text, Room.m_kListName[0].text));
        Assert.Equal([true, false], Room.m_kListPlayerObj.ConvertAll(static seat => seat.Active));
        Assert.Equal(EChatMsgType.CMT_Date, Duels.m_kPanelChat!.m_eDefaultType);
        Assert.False(Duels.m_kTitle!.m_kObjCenter.Active);

        Duels.OnTitleReturn();
        Tap("m_confirmBtn");
        Settle();
        Assert.Equal((true, false, "", -1),
            (Duels.m_kPanelBase.Active, Room.Owner.Active, Duels.m_kInputRoom.value, SYSDate.Instance().GetMyRoomId()));
        Duels.OnTitleReturn();
        Assert.True(Manager.IsUIOpen(FULLSCREENUI.UI_Play_Competitive, true));
    }

    // Who sits where, and what the player may do there.
    [Theory]
    [InlineData(ES_Red, ED_STATE_WAIT, true, true)]
    [InlineData(ES_Blue, ED_STATE_READY, true, false)]
    [InlineData(ES_View, ED_STATE_WAIT, false, true)]
    public void ARoomShowsWhoIsThere(EDateRoomSide side, EDatePlayerState state, bool mayFight, bool glows)
    {
        OpenWindow();
        var (own, other) = (Somebody(Me, "Own", state), Somebody(7, "Ke", ED_STATE_READY));
        List<GlobalPlayer> viewers = [.. Enumerable.Range(20, 11).Select(static id => Somebody(id, $"Viewer {id}"))];
        Tell(new DateRoom
        {
            iRoomId = Number,
            kRed = side == ES_Red ? own : null,
            kBlue = side == ES_Blue ? own : other,
            kViewer = side == ES_View ? [own, .. viewers] : viewers,
        });
        Settle();
        Assert.Equal((side, mayFight, mayFight, glows),
            (Room.m_eSide, Room.m_kBtnBuzhen.Active, Room.m_kBtnFight.Active, Room.m_kFxFight.Active));
        Assert.Equal(glows ? Color.White : new Color(0.5f, 0.5f, 0.5f), Room.m_kListTexButtonBg[0].color);
        Assert.Equal((true, "Ready"), (Room.m_kListNoticeObj[0].Active, Room.m_kListPlayerState[0].text));
        Assert.Equal((side != ES_Red, mayFight),
            (Room.m_kListInviteObj[1].Active, side == ES_Red || Room.m_kListInviteInfoObj[1].Active));
        Assert.Equal($"Viewers: {(side == ES_View ? 12 : 11)}", Room.m_kLabViewCount.text);
        Assert.All(Room.m_kListViewObj, static slot => Assert.True(slot.Active));
        Assert.Equal(side == ES_View ? "Own" : "Viewer 20", Room.m_kListViewName[0].text);
    }

    [Fact]
    public void AFightBeginsAtOnceInTheRoomAndIsOfferedOutsideIt()
    {
        OpenWindow();
        var fight = new DateRoom
        {
            iRoomId = Number,
            kRed = Somebody(8, "Lin", ED_STATE_FIGHT),
            kBlue = Somebody(7, "Ke", ED_STATE_FIGHT),
        };

        // It doesn't concern a player who only looked the room up.
        Tell(fight);
        Assert.False(SYSDate.Instance().IsOnTime());
        fight.kViewer = [Somebody(Me, "Own")];
        Tell(fight);
        Settle();
        Assert.Contains(Texts(), static text => text.Contains("The fight begins. Watch it now?", StringComparison.Ordinal));

        Tap("m_cancelBtn");
        Settle();
        Duels.OnTitleReturn();
        Settle();
        Assert.Equal(-1, SYSDate.Instance().GetMyRoomId());
    }

    [Theory]
    [InlineData(ELevel.LVL_Town, true)]
    [InlineData(ELevel.LVL_CupCountry, false)]
    public void TheChatGivesWayToTheRoomWhereItCanBeEntered(ELevel scene, bool givesWay)
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_CHAT, false, 0, 0, null, null);
        Settle();
        Game.m_eCurScene = scene;
        Tell(new DateRoom { iRoomId = Number, kBlue = Somebody(Me, "Own") });
        Settle();
        Assert.Equal((givesWay, !givesWay),
            (Manager.IsUIOpen(FULLSCREENUI.UI_Date, true), Manager.IsUIOpen(FULLSCREENUI.UI_CHAT, true)));
    }

    private static GlobalPlayer Somebody(int id, string name, EDatePlayerState state = ED_STATE_WAIT) => new()
    {
        iPlayerId = id,
        iServerId = SYSServerSystem.Instance().GetRealServerID(),
        strName = name,
        iState = (int)state,
    };

    private static void Tell(DateRoom room) => Receive(ProtocolType.SC_DATE, new SCDateInfo { kRoom = room });

    private void OpenWindow()
    {
        Play("demo", 10);
        Manager.ShowUI(FULLSCREENUI.UI_Date, 0, 0);
        Settle();
    }
}
