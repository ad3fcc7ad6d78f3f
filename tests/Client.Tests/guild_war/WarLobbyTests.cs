using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;
using static Client.EGuildWarState;

namespace Client.Tests.guild_war;

/// <summary>The windows on the way to the map, told of a war by messages alone.</summary>
public sealed class WarLobbyTests : WarTest
{
    private const uint Other = 33;

    public WarLobbyTests() => Game.ClearLoadingObject();

    [Theory]
    [InlineData(ES_Bid, 0, true, "Guild war: bidding", "Bids", true, false)]
    [InlineData(ES_Deploy, 1, true, "Guild war: deployment", "Guilds", true, true)]
    [InlineData(ES_Battle, 2, true, "Guild war: battle", "Guilds", true, true)]
    [InlineData(ES_Idle, 0, true, "Guild war: waiting", "Bids", false, false)]
    [InlineData(ES_Idle, 2, true, "Guild war: waiting", "Bids", true, true)]
    [InlineData(ES_Battle, 2, false, "Guild war: next one on the hour", null, false, false)]
    public void TheCardOffersWhatTheStageAllows(
        EGuildWarState stage, int round, bool isIn, string state, string? join, bool canJoin, bool canEnter)
    {
        Belong(level: 4, members: 20);
        var card = Open<UIGuildWarEntrance>(FULLSCREENUI.UI_Guild_War).Owner.GetBelow<UIGuildWarItem>()!;
        Assert.Equal("Guild War: War of the Three Bridges", card.m_kLabTitle.text);
        Tell(stage, round, isIn);
        Assert.Equal((state, canJoin, canEnter), (card.m_kLabState.text, card.m_kBtnJoin.Active, card.m_kBtnEnterBattle.Active));
        Assert.Equal(join ?? card.m_kLabJoin.text, card.m_kLabJoin.text);
    }

    [Fact]
    public void AGuildThatIsTooSmallCannotBid()
    {
        Belong(level: 4, members: 2);
        var card = Open<UIGuildWarEntrance>(FULLSCREENUI.UI_Guild_War).Owner.GetBelow<UIGuildWarItem>()!;
        Tell(ES_Bid, 0, true);
        Assert.False(card.m_kBtnJoin.Active);
    }

    [Fact]
    public void TicketsAreCountedOutAndBid()
    {
        var page = Open<UIGuildWarJoinBase>(FULLSCREENUI.UI_Guild_War_Join).m_kPanelJoin;
        Bids(money: 17, own: 0, feeds: ["A", "B", "C"], 0, 0);
        Assert.True(page.m_kOperationObj.Active);
        Assert.Equal(("???", "\nC bid 5 tickets\nB bid 5 tickets\nA bid 5 tickets"),
            (page.m_kItemList[0].m_kLabNum.text, page.m_kLabFeedInfo.text));
        Assert.StartsWith("Bidding ends in 00:01:", page.m_kLabLeftTime.text, StringComparison.Ordinal);
        Assert.False(page.m_kFxNumChange.OrNull()?.Active ?? false);

        Assert.Equal("10", After("m_kBtnAddTen"));
        Assert.Equal("17", After("m_kBtnAddTen"));
        Assert.Equal("17", After("m_kBtnAddOne"));
        Assert.Equal("16", After("m_kBtnReduceOne"));
        Assert.Equal("6", After("m_kBtnReduceTen"));
        Tap("m_kBtnConfirm");
        Tap("m_confirmBtn");

        Bids(money: 11, own: 12345, feeds: [], 0, 40, 30, 20, 10);
        Assert.Equal(("0", "Owned: 11"), (page.m_kLabOperationNum.text, page.m_kLabCurCount.text));
        Assert.Equal("A9 A9 A9 A9", string.Join(' ',
            page.m_kListSpriteNum.Where(static digit => digit.Owner.Active).Select(static digit => digit.Sprite)));
        Assert.Equal(["???", "[FFCC33]40", "[FFCC33]30", "[FFCC33]20", "10"],
            page.m_kItemList.Where(static row => row.Owner.Active).Select(static row => row.m_kLabNum.text));

        string After(string button)
        {
            Tap(button);
            return page.m_kLabOperationNum.text;
        }
    }

    [Fact]
    public void AllGuildsAreListedByTheirPower()
    {
        var window = Open<UIGuildWarJoinBase>(FULLSCREENUI.UI_Guild_War_Join);
        Tap("m_kBtnDetail");
        Receive(ProtocolType.SC_GROUP_SERVER_GUILDS, new SCGroupServerGuilds
        {
            server_guilds = [new() { server_id = 1, guilds = [Guild(Red, "Oars", 100), Guild(Blue, "Sails", 900)] }],
        });
        Tick(5);
        Assert.Equal(["Sails", "Oars"], window.m_kPanelDetail.m_kComRank!.mDataList.Select(static row => row.guildName));
        Assert.Equal((false, false, "ButtonBgG3"),
            (window.m_kPanelJoin.Owner.Active, window.m_kPanelDetail.m_kLabNotice.Owner.Active, window.m_kSprDetailBg.Sprite));
    }

    [Fact]
    public void AMemberComesToHisOwnPairAndFromThereToTheList()
    {
        var window = Open<UIGuildWarList>(FULLSCREENUI.UI_Guild_War_Compition);
        Pairs(ProtocolType.SC_GUILD_WAR_GROUP_ALL_PAIRS_INFO, ES_Battle, 3, Pair(Blue, Other), Pair(Red, 44));
        Assert.Equal((44u, 2), (window.m_kItemList[1].m_node!.guild_info_b!.guild_id, window.m_kItemList.Count));
        Assert.Equal([false, true], window.m_kItemList.Select(static row => row.m_kBtnWatch.Active));
        Rounds(ES_Battle);

        var pair = window.m_kPanelStart;
        Assert.Equal((true, false, true, true, false), (pair.Owner.Active, window.m_kPanelMainList.Active,
            pair.m_kBtnEnterBattle.Active, pair.m_kBtnLeft.Active, pair.m_kBtnRight.Active));
        Assert.Equal("00:01:05", pair.m_kFightTime.text);
        Tick(50);
        Assert.True(pair.m_kFxFire.OrNull()?.Active ?? true);

        Tap("UIGuildWarStart.m_kBtnLeft");
        Tick(60);
        Assert.Equal((2, false, true, "", "Victory\n0 : 0"), (pair.m_nRoundNum, pair.m_kBtnEnterBattle.Active,
            pair.m_kBtnRight.Active, pair.m_kFightTime.text, pair.m_kLabOutcome.text));

        Tap("UIGuildWarStart.m_kBtnBack");
        Tick(30);
        Assert.Equal((false, true, true), (pair.Owner.Active, window.m_kPanelMainList.Active, window.m_kBtnBattle.Active));
        var below = window.m_kItemList[1].Transform.LocalPosition.Y;
        window.m_kItemList[0].OnClick();
        Assert.Equal((true, below - UIGuildWarList.m_fItemOffset),
            (window.m_kItemList[0].GetHideInfo(), window.m_kItemList[1].Transform.LocalPosition.Y));
        window.ShowMainList();
        Assert.Equal((false, below), (window.m_kItemList[0].GetHideInfo(), window.m_kItemList[1].Transform.LocalPosition.Y));
    }

    [Fact]
    public void TheLastPairOpensInSight()
    {
        var window = Open<UIGuildWarList>(FULLSCREENUI.UI_Guild_War_Compition);
        Pairs(ProtocolType.SC_GUILD_WAR_GROUP_ALL_PAIRS_INFO, ES_Battle, 1, Pair(Blue, Other), Pair(Red, 44), Pair(45, 46), Pair(47, 48));
        window.ShowMainList();
        Tick(30);
        var list = window.m_kItem.Owner.GetAbove<UIScrollArea>()!;
        window.m_kItemList[^1].OnClick();
        Tick(30);
        var (view, drawer) = (list.panel.ShiftedClipArea, ContentBounds.Of(list.Transform, window.m_kItemList[^1].m_kInfo.Transform));
        Assert.True(drawer.Min.Y >= view.Y - (view.W / 2), $"{drawer} lies below {view}");
    }

    [Fact]
    public void BeforeTheFirstRoundNobodyIsPaired()
    {
        var window = Open<UIGuildWarList>(FULLSCREENUI.UI_Guild_War_Compition);
        Receive(ProtocolType.SC_GUILD_WAR_GROUP_ALL_PAIRS_INFO,
            new SCGuildWarPairInfo { season_info = new(), pairs = [new()], guild_id = Red });
        Tick(3);
        Assert.Equal(("The war has not started yet.", false), (window.m_kLabTime.text, window.m_kBtnBattle.Active));
    }

    [Fact]
    public void RankingsNameThePlayersOwnPlace()
    {
        Belong(level: 4, members: 20);
        var window = Open<UIGuildWarList>(FULLSCREENUI.UI_Guild_War_Compition);
        Tap("m_kBtnScore");
        Receive(ProtocolType.SC_GUILD_WAR_GLOBAL_GUILD_RANKING, new SCGuildWarGlobalGuildRanking
        {
            GuildScores = [.. Enumerable.Range(1, 4).Select(static place => new GuildWarGuildScore
            {
                rank = (uint)place,
                guild_id = place == 4 ? Red : 50,
                guild_name = "G" + place,
                self_score = 7,
            })],
        });
        Tick(3);
        Assert.Empty(window.m_kPanelRank.m_kItemList);
        Receive(ProtocolType.SC_GUILD_WAR_GLOBAL_PLAYER_RANKING, new SCGuildWarGlobalPlayerRanking
        {
            PlayerScores = [new() { rank = 1, player_id = Foe, player_name = "Foe", total_win = 3 }],
        });
        Tick(3);
        Assert.Equal(("[ffa17c]Current rank:[-] 4", 4),
            (window.m_kPanelRank.m_kLabMyRank.text, window.m_kPanelRank.m_kItemList.Count));
        Assert.Equal([true, true, true, false],
            window.m_kPanelRank.m_kItemList.Select(static row => row.m_kTexRank.Owner.Active));

        window.m_kPanelRank.ShowTab(1);
        var row = window.m_kPanelRank.m_kItemList.Single(static row => row.Owner.Active);
        Assert.Equal(("Foe", "3", "Not on this list"),
            (row.m_kLabPlayerName.text, row.m_kLabPlayerWin.text, window.m_kPanelRank.m_kLabMyRank.text));
    }

    [Fact]
    public void ARoundsFightersWearTheColoursOfTheirSides()
    {
        var window = Open<UIGuildWarList>(FULLSCREENUI.UI_Guild_War_Compition);
        Pairs(ProtocolType.SC_GUILD_WAR_GROUP_ALL_PAIRS_INFO, ES_Battle, 3, Pair(Red, Blue));
        Rounds(ES_Battle);
        Tick(50);
        Tap("UIGuildWarStart.m_kBtnRank");
        Receive(ProtocolType.SC_GUILD_WAR_ROUND_GLOBAL_PLAYER_RANKING, new SCGuildWarRoundGlobalPlayerRanking
        {
            player_id = Me,
            PlayerScores =
            [
                new() { rank = 1, player_id = Foe, player_name = "Foe", guild_id = Blue, round_win = 4 },
                new() { rank = 2, player_id = Me, player_name = "Ru", guild_id = Red, round_win = 2 },
            ],
        });
        Tick(3);
        var ranking = window.m_kPanelStart.m_kPanelRank;
        Assert.Equal(["[66c5fc]Foe", "[f68357]Ru"], ranking.m_kItemList.Select(static row => row.m_kLabName.text));
        Assert.Equal("My rank:  2", ranking.m_kLabMyRank.text);
    }

    private static T Open<T>(FULLSCREENUI window) where T : Component
    {
        var opened = Manager.ShowUI(window, 0, 0)!.Get<T>()!;
        Tick(30);
        return opened;
    }

    private static void Belong(uint level, uint members) =>
        Receive(ProtocolType.SC_GUILD_BASE_INFO, new SCGuildBaseInfo
        {
            guild_info = new GuildDetailInfo { id = Red, name = "Oars", level = level, mem_count = members },
        });

    private static void Tell(EGuildWarState stage, int round, bool isIn)
    {
        Receive(ProtocolType.SC_NOTIFY_GUILD_WAR_STAGE, new SCNotifyGuildWarStage
        {
            season_info = new() { stage_idx = (uint)stage, round_idx = (uint)round, in_guild_war = isIn ? 1u : 0 },
        });
        Tick(2);
    }

    private static void Bids(uint money, uint own, string[] feeds, params uint[] bids)
    {
        Receive(ProtocolType.SC_GET_ALL_GUILD_WAR_BID_INFO, new SCGetAllGuildWarBidInfo
        {
            bid_left_time = Now + 100,
            all_bid_guilds = [.. bids.Select(static (bid, place) =>
                new GuildWarBidSimpleNode { guild_id = (uint)place + 1, name = "G" + place, bid_count = bid })],
            all_bid_feeds = [.. feeds.Select(static name => new GuildWarBidFeedNode { name = name, bid_count = 5 })],
            guild_title = 1,
            guild_money = money,
            guild_bid_count = own,
        });
        Tick(3);
    }

    private static GuildWarGuildSimpleInfo Guild(uint id, string name, uint power = 100) =>
        new() { guild_id = id, guild_name = name, server_id = 1, rank = 3, level = 4, mem_count = 20, total_fighting = power };

    private static GuildWarPairNode Pair(uint red, uint blue, uint won = 0) =>
        new() { guild_info_a = Guild(red, "G" + red), guild_info_b = Guild(blue, "G" + blue), battle_rlt_a = won };

    private static void Pairs(ProtocolType id, EGuildWarState stage, uint round, params GuildWarPairNode[] pairs)
    {
        Receive(id, new SCGuildWarPairInfo
        {
            season_info = new() { stage_idx = (uint)stage, round_idx = round },
            pairs = [new() { pairs = [.. pairs] }],
            guild_id = Red,
        });
        Tick(2);
    }

    /// <summary>Three rounds of the player's guild, of which it has won the first two.</summary>
    private static void Rounds(EGuildWarState stage)
    {
        Receive(ProtocolType.SC_GUILD_WAR_SELF_PAIR_INFO, new SCGuildWarPairInfo
        {
            season_info = new() { stage_idx = (uint)stage, round_idx = 3, stage_end_time = Now + 65 },
            pairs =
            [
                new() { pairs = [Pair(Red, Other, 1)] }, new() { pairs = [Pair(Red, 44, 1)] },
                new() { pairs = [Pair(Red, Blue)] },
            ],
            guild_id = Red,
        });
        Tick(2, 0.01f);
    }
}
