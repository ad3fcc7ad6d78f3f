using Shared;
using velmorprotocol;
using Xunit;
using static Shared.player_act_type;
using static Shared.player_state;
using static Shared.ProtocolType;

namespace Server.Tests.guild_war;

public sealed class GuildWarTests : IDisposable
{
    private const int Own = 1;
    private const int Small = 3;
    private const int Watched = 7;

    private readonly TurnedClock _clock = new();
    private readonly Host _host;

    public GuildWarTests() => _host = TestHost.Start(options => options with { Clock = _clock });

    public void Dispose() => _host.Dispose();

    [Fact]
    public void WhoeverFightsTakesAPostAndMarchesOverRoads()
    {
        using var demo = GameClient.Enter(_host, "demo");
        var info = Enter(demo, "deploy");
        Assert.Equal((uint)Own, info.pair_info!.guild_info_a!.guild_id);
        var (home, gate, foreign) = (WarRoads.RedHome, 6, 7);
        Assert.Equal((12, 40, (uint)home), (info.building_states!.Count, info.player_states!.Count, info.cur_building_id));
        Assert.All(info.building_states, node => Assert.Equal(info.season_info!.stage_end_time, node.occupytime));

        Act(demo, ACT_BUILDING_DEPLOY, foreign);
        Assert.Equal(Refusal.NotAllowed, demo.Refusal());
        Act(demo, ACT_BUILDING_MOVE_TO, gate, gate);
        Assert.Equal("GuildWar_OnlyInBattle", demo.Refusal());
        Act(demo, ACT_BUILDING_DEPLOY, gate);
        Assert.Equal(((uint)gate, (uint)gate), Place(Next(demo)));

        Enter(demo, "battle");
        Act(demo, ACT_BUILDING_MOVE_TO, foreign, 8, foreign);
        Assert.Equal("GuildWar_NoRoad", demo.Refusal());
        Act(demo, ACT_BUILDING_DEPLOY, home);
        Assert.Equal("GuildWar_OnlyBefore", demo.Refusal());
        Act(demo, ACT_BUILDING_MOVE_TO, foreign, foreign);
        Assert.Equal(((uint)gate, (uint)foreign), Place(Next(demo)));
    }

    /// <summary>Whoever holds his post is silent for minutes; a game that shows a town or the guild's yard says so.</summary>
    [Theory]
    [InlineData(CS_TOPLIST_SHOW_REWARD)]
    [InlineData(CS_REQ_GET_GUILD_MSG_FLAG)]
    public void OnlyWhoIsSeenElsewhereHasLeftTheMap(ProtocolType request)
    {
        using var demo = GameClient.Enter(_host, "demo");
        Enter(demo, "battle");

        // Nobody marches, since a fight would keep him on the map.
        _host.As(demo, static turn => Field(turn).Map.fighters.ForEach(static fighter => fighter.thinks = long.MaxValue));

        // The town that he comes from may ask a moment later.
        demo.Send(request, new GameEvent { intparam = [4] });
        _clock.Now += TimeSpan.FromMinutes(4);
        demo.CatchUp();
        Assert.True(Map(demo, map => map.watchers.ContainsKey(demo.PlayerId)));

        demo.Send(request, new GameEvent { intparam = [4] });
        _clock.Now += TimeSpan.FromSeconds(1);
        demo.CatchUp();
        Assert.False(Map(demo, map => map.watchers.ContainsKey(demo.PlayerId)));
    }

    [Fact]
    public void AFightLastsUntilItsPlayerIsBackAlsoOverAStop()
    {
        using var demo = GameClient.Enter(_host, "demo");
        Enter(demo, "battle");
        var meeting = Meet(demo);
        Assert.NotEqual("", meeting.target_name);
        _host.As(demo, turn => Assert.NotNull(Records.Find(turn.World, meeting.battle_id)));
        Look(demo);
        Assert.Equal(STATE_FIGHTING, Map(demo, map => map.Find(demo.PlayerId)!.state));

        _host.Restart(() => _clock.Now += TimeSpan.FromSeconds(Watched));
        using var again = GameClient.Enter(_host, "demo");
        var own = Enter(again).self_state!;
        Assert.Contains((player_state)own.state, new[] { STATE_RESTING, STATE_DEAD });
        Assert.Equal(own.state == (uint)STATE_DEAD ? 1u : 0, own.battle_count);
    }

    [Fact]
    public void WhoStillWatchesHisVictoryChoosesAfterIt()
    {
        using var demo = GameClient.Enter(_host, "demo");
        Enter(demo, "battle");
        Meet(demo);
        Look(demo);
        _host.As(demo, turn =>
        {
            var field = Field(turn);
            var me = field.Map.Find(demo.PlayerId)!;
            var (duel, other) = (field.DuelOf(me)!, field.Map.Find(me.target)!);
            (duel.winner, field.Map.At(duel.place).owner, duel.seen[other.id]) = (me.id, other.side, turn.Now - Watched);
            field.Return(turn.World.Players.Find(other.id)!);
            Assert.Equal(STATE_RESTING, me.state);
            Assert.True(me.until > duel.until);
        });
    }

    [Fact]
    public void AnEmptyPlanInUseLosesNoFight()
    {
        using var demo = GameClient.Enter(_host, "demo");
        Enter(demo, "battle");
        _host.As(demo, static turn => Troops.Of(turn.Player).InUse.troops!.ForEach(static troop => troop.commandercardguid = 0));
        var meeting = Meet(demo);
        _host.As(demo, turn => Assert.NotNull(Records.Find(turn.World, meeting.battle_id)));
    }

    [Fact]
    public void AFightThatBeganWhileAnotherResultWasReadIsShown()
    {
        using var demo = GameClient.Enter(_host, "demo");
        Enter(demo, "battle");
        Meet(demo);
        Look(demo);
        _host.As(demo, turn => Field(turn).Map.duels.Clear());
        var unseen = Meet(demo);
        _clock.Now += TimeSpan.FromSeconds(Watched);
        Assert.Equal(STATE_FIGHTING, (player_state)Enter(demo).self_state!.state);
        Assert.NotEqual(unseen.battle_id, demo.Last<SCNotifyPlayerBattle>(SC_NOTIFY_PLAYER_BATTLE).battle_id);

        // Now it has been.
        _clock.Now += TimeSpan.FromSeconds(Watched);
        Assert.NotEqual(STATE_FIGHTING, (player_state)Enter(demo).self_state!.state);
    }

    [Fact]
    public void AFullYoungGuildMeetsItsMatch()
    {
        const int Members = 22;
        using var early = GameClient.Enter(_host, "early");
        _host.As(early, turn => BotGuilds.Found(turn, Small, [turn.Player, .. Bots.Near(turn.World, Power.Of(turn.Player),
            Members - 1, null, bot => Guilds.Of(turn.World, bot) is null)]));
        early.Command("phase guilds bid");
        early.Command("phase guilds deploy");
        Enter(early, guild: Small);
        _host.As(early, static turn =>
        {
            var map = GuildWarOrders.MapOf(GuildWar.Mode.Advance(turn).state, Small)!;
            var sides = map.fighters.ToLookup(fighter => map.sides[fighter.side].id == Small, static fighter => fighter.power);
            Assert.InRange(sides[true].Average(own => sides[false].Average(foe => Fights.ChanceOf(own, foe))), 0.2, 0.8);
        });
    }

    [Fact]
    public void ACallBringsMenAlsoToWhereNobodyAttacks()
    {
        const int Seconds = 60, Called = 2;
        using var demo = GameClient.Enter(_host, "demo");
        Enter(demo, "battle");
        int[] came = [Come(0), Come(Called)];
        Assert.True(came[1] > came[0] + 2, $"{came[0]} came uncalled, {came[1]} called");

        int Come(int focus)
        {
            HashSet<int> men = [];
            for (var second = 0; second < Seconds; second++)
            {
                _clock.Now += TimeSpan.FromSeconds(1);
                _host.As(demo, turn =>
                {
                    var map = Field(turn).Map;
                    var own = map.Find(turn.Player.Id)!.side;
                    var place = own == 0 ? Called : WarRoads.Buildings + 1 - Called;
                    (map.sides[own].focus, map.sides[own].focusSince) = (focus == 0 ? 0 : place, turn.Now);
                    men.UnionWith(map.fighters.Where(fighter => fighter.side == own && fighter.from != place
                        && (fighter.path?[^1] ?? fighter.to) == place).Select(static fighter => fighter.id));
                });
            }

            return men.Count;
        }
    }

    [Fact]
    public void ARestIsEndedOnlyByWhoeverRests()
    {
        const int Rest = 20;
        using var demo = GameClient.Enter(_host, "demo");
        Enter(demo, "battle");
        var (own, other) = (0, 0);
        _host.As(demo, turn =>
        {
            var field = Field(turn);
            var me = field.Map.Find(demo.PlayerId)!;
            var bot = field.Map.fighters.Find(fighter => fighter.side == me.side && fighter != me)!;
            var foreign = me.side == 0 ? 7 : 6;
            var gate = WarRoads.From(foreign)[^1];
            field.Map.places.ForEach(place => place.owner = me.side);
            field.Map.At(foreign).owner = 1 - me.side;
            foreach (var fighter in new[] { me, bot })
            {
                (fighter.state, fighter.from, fighter.to, fighter.back, fighter.until) =
                    (STATE_RESTING, gate, foreign, gate, turn.Now + Rest);
            }

            (own, other) = (gate, bot.id);
        });
        demo.Send(CS_REQ_GUILD_WAR_ACT, new CSReqGuildWarAct { act_type = (uint)ACT_CONTINUE_MOVE, player_id = (uint)other });
        demo.Send(CS_REQ_GUILD_WAR_ACT, new CSReqGuildWarAct { act_type = (uint)ACT_GO_BACK, player_id = (uint)other });
        demo.Refusal();
        Assert.Equal(STATE_RESTING, Map(demo, map => map.Find(other)!.state));
        Assert.Equal(STATE_RESTING, Map(demo, map => map.Find(demo.PlayerId)!.state));

        // At its end his game sends him back, which may come late.
        _clock.Now += TimeSpan.FromSeconds(Rest + 1);
        Assert.NotEqual(STATE_RESTING, Map(demo, map => map.Find(other)!.state));
        Assert.Equal(STATE_RESTING, Map(demo, map => map.Find(demo.PlayerId)!.state));

        demo.Send(CS_REQ_GUILD_WAR_ACT, new CSReqGuildWarAct { act_type = (uint)ACT_GO_BACK, player_id = (uint)demo.PlayerId });
        demo.Send(CS_REQ_GUILD_WAR_ACT,
            new CSReqGuildWarAct { act_type = (uint)ACT_CONTINUE_MOVE, player_id = (uint)demo.PlayerId });
        demo.CatchUp();
        Assert.Equal((STATE_IDLE, own), Map(demo, map => (map.Find(demo.PlayerId)!.state, map.Find(demo.PlayerId)!.to)));

        // It also tells of a rest when he is in town, and that doesn't bring him back.
        demo.Send(CS_REQ_GET_GUILD_MSG_FLAG);
        demo.Send(CS_REQ_GUILD_WAR_ACT,
            new CSReqGuildWarAct { act_type = (uint)ACT_CONTINUE_MOVE, player_id = (uint)demo.PlayerId });
        demo.CatchUp();
        Assert.Equal(0, Map(demo, map => map.watchers.GetValueOrDefault(demo.PlayerId)));
    }

    [Fact]
    public void ABattleIsTakenToItsEndAndPaidOnce()
    {
        using var demo = GameClient.Enter(_host, "demo");
        Enter(demo, "battle");
        Meet(demo);

        // Whoever has only lost is paid too.
        _host.As(demo, turn => Field(turn).Map.Find(demo.PlayerId)!.used = 1);
        var (before, heard) = (Letters(demo), demo.Received.Count);

        // The machine sleeps over its end; whoever is in the game sees the letter all the same.
        _host.As(demo, turn => _clock.Now += TimeSpan.FromSeconds(
            60 + GuildWar.Mode.CalendarOf(turn.World).Next((int)guild_war_stage.STAGE_IDLE, turn.Now)!.Value - turn.Now));
        demo.Wait<SCNotifyGuildWarStage>(SC_NOTIFY_GUILD_WAR_STAGE);
        demo.CatchUp();
        Assert.Contains(demo.Received.Skip(heard), static message => message.Id == SC_MAIL_BASE_INFO);
        var letters = Letters(demo);
        Assert.Equal(before + 1, letters);

        demo.Send(CS_REQ_GUILD_WAR_PAIR_INFO, new CSReqGuildWarPairInfo { guild_id = Own, server_id = 1 });
        var rounds = demo.Wait<SCGuildWarPairInfo>(SC_GUILD_WAR_SELF_PAIR_INFO);
        Assert.Equal((int)rounds.season_info!.round_idx, rounds.pairs!.Count);
        var pair = rounds.pairs[^1].pairs![0];
        Assert.Contains((uint)Own, new[] { pair.guild_info_a!.guild_id, pair.guild_info_b!.guild_id });
        Assert.Equal(1u, pair.battle_rlt_a + pair.battle_rlt_b);

        // A draw is for the guild that came as the weaker one.
        Assert.True(pair.battle_score_a == pair.battle_score_b
            || pair.battle_rlt_a == 1 == pair.battle_score_a > pair.battle_score_b);

        _host.Restart(() => _clock.Now += TimeSpan.FromDays(365));
        using var again = GameClient.Enter(_host, "demo");
        Enter(again, "deploy");
        Assert.True(Letters(again) <= letters);
    }

    [Fact]
    public void AWarThatEndedInMissedTimeIsToldToThoseWhoWatch()
    {
        using var demo = GameClient.Enter(_host, "demo");
        Enter(demo, "battle");
        _host.As(demo, turn => Field(turn).Map.isOver = true);
        demo.Command("phase guilds idle");
        var result = demo.Wait<SCNotifyGuildWarBattleRlt>(SC_NOTIFY_GUILD_WAR_BATTLE_RLT);
        Assert.Contains((uint)Own, new[] { result.guild_id_winner, result.guild_id_loser });
    }

    [Fact]
    public void BidsAreSealedAndPaidFromTheGuildsTickets()
    {
        const int Bid = 1000, MostGivenMeanwhile = 300;
        using var demo = GameClient.Enter(_host, "demo");
        demo.Command("phase guilds bid");
        var before = Bids(demo);
        demo.Send(CS_REQ_BID_FOR_GUILD_WAR, new CSReqBidForGuildWar { bid_count = 100 * before.guild_money });
        Assert.Equal("GuildWar_Tickets", demo.Refusal());
        demo.Send(CS_REQ_BID_FOR_GUILD_WAR, new CSReqBidForGuildWar { bid_count = Bid });
        demo.Wait(SC_BID_FOR_GUILD_WAR);
        var after = Bids(demo);
        Assert.Equal((uint)Bid, after.guild_bid_count);
        Assert.InRange(after.guild_money, before.guild_money - Bid, before.guild_money - Bid + MostGivenMeanwhile);
        Assert.All(after.all_bid_guilds!, static bid => Assert.Equal(0u, bid.bid_count));

        demo.Command("phase guilds deploy");
        demo.Send(CS_REQ_GUILD_NEWS);
        var outcome = demo.Wait<SCReqGuildNews>(SC_GUILD_NEWS).news!
            .Find(static entry => entry.op_type == (uint)GuildNewsMsgType.GUILD_NEWS_GUILD_WAR_ENTRY_RETURN);
        Assert.Equal((Bid, 1), ((int)outcome!.news_data, (int)outcome.news_data1));
        Assert.Equal((Own, Bid), ((int)Bids(demo).all_bid_guilds![0].guild_id, (int)Bids(demo).all_bid_guilds![0].bid_count));
        demo.Send(CS_REQ_BID_FOR_GUILD_WAR, new CSReqBidForGuildWar { bid_count = 1 });
        Assert.Equal("UI_GuildWar_EndBid", demo.Refusal());
    }

    [Fact]
    public void ABotThatLeadsAPlayersGuildBidsForItUnlessSomebodyHas()
    {
        const int MostGivenMeanwhile = 300, Bid = 7;
        using var early = GameClient.Enter(_host, "early");
        _host.As(early, static turn => Joining.Admit(turn,
            Guilds.Find(turn.World, Guilds.All(turn.World).First(static guild => guild.id != Own).id)!));
        early.Command("phase guilds bid");
        var before = Bids(early);
        early.Command("phase guilds deploy");
        var after = Bids(early);
        Assert.InRange(after.guild_bid_count, 1u, before.guild_money);
        Assert.Equal(after.guild_bid_count, Assert.Single(after.all_bid_feeds!).bid_count);
        Assert.InRange(after.guild_money, before.guild_money - after.guild_bid_count,
            before.guild_money - after.guild_bid_count + MostGivenMeanwhile);

        _host.As(early, static turn =>
            Guilds.Own(turn).Member(turn.Player.Id)!.title = (uint)EGuildTitleType.GUILD_TITLE_VICE_MASTER);
        early.Command("phase guilds bid");
        early.Send(CS_REQ_BID_FOR_GUILD_WAR, new CSReqBidForGuildWar { bid_count = Bid });
        early.Wait(SC_BID_FOR_GUILD_WAR);
        early.Command("phase guilds deploy");
        Assert.Equal((uint)Bid, Bids(early).guild_bid_count);
    }

    [Fact]
    public void AnotherGuildFightsInThePlaceOfOneThatWasDissolved()
    {
        const int Pairs = 4;
        using var demo = GameClient.Enter(_host, "demo");
        using var early = GameClient.Enter(_host, "early");
        var ninth = 0;
        _host.As(early, turn =>
        {
            var guild = Guilds.Open(turn.World, ninth = Guilds.NextId(turn.World));
            (guild.name, guild.level) = ("Oars", 1);
            guild.members = [.. Bots.Near(turn.World, Power.Of(turn.Player), 5, null, bot => Guilds.Of(turn.World, bot) is null)
                .Prepend(turn.Player).Select(static player => new GuildMemberInfo { uid = (uint)player.Id })];
            guild.members[0].Post = EGuildTitleType.GUILD_TITLE_MASTER;
        });
        demo.Command("phase guilds bid");

        // The highest bidder would have met them.
        demo.Send(CS_REQ_BID_FOR_GUILD_WAR, new CSReqBidForGuildWar { bid_count = 1000 });
        demo.Wait(SC_BID_FOR_GUILD_WAR);
        Assert.Contains(Bids(demo).all_bid_guilds!, guild => guild.guild_id == ninth);
        early.Send(CS_REQ_DISMISS_GUILD);
        early.Wait(SC_DISMISS_GUILD);
        foreach (var phase in new[] { "deploy", "idle", "deploy" })
        {
            demo.Command($"phase guilds {phase}");
            demo.CatchUp();
            _host.As(demo, turn =>
            {
                var round = GuildWar.Mode.Advance(turn).state.rounds[^1];
                Assert.Equal(Pairs, round.Count);
                Assert.DoesNotContain(round, pair => pair.Has(ninth));
            });
        }
    }

    [Fact]
    public void ASmallGuildMeetsAsManyAndItsMembersSeeEachOther()
    {
        using var demo = GameClient.Enter(_host, "demo");
        using var early = GameClient.Enter(_host, "early");
        _host.As(early, turn => BotGuilds.Found(turn, Small,
            [turn.Player, turn.World.Players.Find(demo.PlayerId)!, .. Bots.Near(turn.World, Power.Of(turn.Player), 4)]));
        demo.Command("phase guilds bid");
        demo.Command("phase guilds deploy");
        var info = Enter(demo, guild: Small);
        Assert.Equal([6, 6], info.player_states!.CountBy(static state => state.guild_id).Select(static side => side.Value));
        Assert.Equal((uint)EGuildTitleType.GUILD_TITLE_VICE_MASTER, info.guild_title);

        Enter(early, guild: Small);
        early.CatchUp();
        early.Received.Clear();
        var gate = info.cur_building_id == WarRoads.RedHome ? 6 : 7;
        Act(demo, ACT_BUILDING_DEPLOY, gate);
        Assert.Contains(early.Wait<SCNotifyGuildWarPlayerState>(SC_NOTIFY_GUILD_WAR_PLAYER_STATE).player_state!,
            state => state.player_id == demo.PlayerId && state.to_building_id == gate);

        // The master sends his second home.
        Assert.Equal((uint)gate, Next(demo).to_building_id);
        early.Send(CS_REQ_GUILD_WAR_ACT,
            new CSReqGuildWarAct { act_type = (uint)ACT_KICKOFF, player_id = (uint)demo.PlayerId, building_id = (uint)gate });
        Assert.Equal((uint)STATE_KICK_TO_HOME, Next(demo).state);
    }

    [Fact]
    public void PlayersOfBothGuildsSeeTheirOwnAsRed()
    {
        const int OwnGate = 6, ForeignGate = 7;
        using var demo = GameClient.Enter(_host, "demo");
        using var early = GameClient.Enter(_host, "early");
        _host.As(early, turn =>
            BotGuilds.Found(turn, Small, [turn.Player, .. Bots.Near(turn.World, Power.Of(turn.Player), 5)]));
        demo.Command("phase guilds bid");

        // The highest bidder meets the weakest.
        demo.Send(CS_REQ_BID_FOR_GUILD_WAR, new CSReqBidForGuildWar { bid_count = 1000 });
        demo.Command("phase guilds deploy");
        foreach (var (player, own, other) in new[] { (demo, Own, Small), (early, Small, Own) })
        {
            var map = Enter(player, guild: own);
            Assert.Equal((own, other, WarRoads.RedHome),
                ((int)map.pair_info!.guild_info_a!.guild_id, (int)map.pair_info.guild_info_b!.guild_id, (int)map.cur_building_id));
            Assert.All(map.building_states!, building => Assert.Equal(
                (own, building.building_id <= WarRoads.LastOfRed ? own : other),
                ((int)building.guild_id_a, (int)building.owner_guild_id)));
            Assert.Equal(((uint)map.player_states!.Count(state => state.guild_id == own), (uint)0),
                (map.building_states![0].player_count_a, map.building_states[0].player_count_b));
            player.Send(CS_REQ_GUILD_WAR_PAIR_INFO, new CSReqGuildWarPairInfo { guild_id = (uint)own, server_id = 1 });
            Assert.Equal((uint)own,
                player.Wait<SCGuildWarPairInfo>(SC_GUILD_WAR_SELF_PAIR_INFO).pairs![^1].pairs![0].guild_info_a!.guild_id);
        }

        // What one orders on his half happens on the other's far half.
        demo.CatchUp();
        demo.Received.Clear();
        Act(early, ACT_BUILDING_DEPLOY, OwnGate);
        Assert.Equal(((uint)OwnGate, (uint)OwnGate), Place(Next(early)));
        Assert.Equal(((uint)ForeignGate, (uint)ForeignGate), Place(Next(demo, early.PlayerId)));
        demo.Command("phase guilds battle");

        // The beginning of the battle tells both of the map as it was before he marches.
        foreach (var player in new[] { early, demo })
        {
            player.CatchUp();
            player.Received.Clear();
        }

        Act(early, ACT_BUILDING_MOVE_TO, ForeignGate, ForeignGate);
        Assert.Equal([((uint)OwnGate, (uint)ForeignGate), ((uint)ForeignGate, (uint)OwnGate)], new[] { early, demo }.Select(player =>
            Place(Enter(player).player_states!.Find(state => state.player_id == early.PlayerId)!)));

        // So does the news. A streak of as many wins as the building's number isn't taken for the building.
        const global_war_feed_type Attack = global_war_feed_type.GLOBAL_FEED_START_ATTACK;
        var streak = 0u;
        _host.As(early, turn =>
        {
            streak = (uint)Field(turn).Seen(OwnGate);
            Field(turn).Map.feed.AddRange(new[] { Attack, global_war_feed_type.GLOBAL_FEED_BASE_WIN }
                .Select(kind => new GuildWarBattleFeed { op_type = (uint)kind, extra_data = streak }));
        });
        Assert.Equal([((uint)OwnGate, streak), ((uint)ForeignGate, streak)], new[] { early, demo }.Select(static player =>
        {
            player.Send(CS_REQ_GUILD_WAR_ROUND_BATTLE_FEED, new CSReqGuildWarBattleFeed { guild_id_a = Own, guild_id_b = Small });
            var lines = player.Wait<SCGuildWarBattleFeed>(SC_GUILD_WAR_ROUND_BATTLE_FEED).feeds!;
            return (lines[1].extra_data, lines[0].extra_data);
        }));
    }

    [Fact]
    public void WhoJoinsDuringARoundIsToldWhenHeFights()
    {
        using var demo = GameClient.Enter(_host, "demo");
        using var early = GameClient.Enter(_host, "early");
        demo.Command("phase guilds bid");
        demo.Command("phase guilds deploy");
        demo.CatchUp();

        // Bots fight each other without a map.
        var bots = 0;
        _host.As(early, turn =>
        {
            var season = GuildWar.Mode.Advance(turn).state;
            bots = Guilds.All(turn.World).First(guild => GuildWarOrders.MapOf(season, guild.id) is null).id;
            Joining.Admit(turn, Guilds.Find(turn.World, bots)!);
        });
        Assert.Equal("GuildWar_NoMap", Refused(bots));

        // In the next round he fights for them, and still does after he has gone to the others.
        demo.Command("phase guilds idle");
        Enter(early, "deploy", bots);
        _host.As(early, turn =>
        {
            Guilds.Remove(turn, Guilds.Own(turn), early.PlayerId);
            Joining.Admit(turn, Guilds.Find(turn.World, Own)!);
        });
        Assert.Equal("GuildWar_ForFormerGuild", Refused(Own));

        string Refused(int guild)
        {
            early.Send(CS_REQ_GUILD_WAR_INFO, new CSReqGuildWarInfo { guild_id = (uint)guild, server_id = 1 });
            return early.Refusal();
        }
    }

    private static WarField Field(Turn turn) =>
        new(turn, GuildWarOrders.MapOf(GuildWar.Mode.Advance(turn).state, Own)!, GuildVoice.Instance);

    private static SCGetAllGuildWarBidInfo Bids(GameClient client)
    {
        client.Send(CS_REQ_GET_ALL_GUILD_WAR_BID_INFO);
        return client.Wait<SCGetAllGuildWarBidInfo>(SC_GET_ALL_GUILD_WAR_BID_INFO);
    }

    private static SCGuildWarInfo Enter(GameClient client, string? phase = null, int guild = Own)
    {
        if (phase is not null)
        {
            client.Command($"phase guilds {phase}");
        }

        client.Send(CS_REQ_GUILD_WAR_INFO, new CSReqGuildWarInfo { guild_id = (uint)guild, server_id = 1 });
        return client.Wait<SCGuildWarInfo>(SC_GUILD_WAR_INFO);
    }

    private static (uint From, uint To) Place(GuildWarPlayerState state) => (state.from_building_id, state.to_building_id);

    private static void Act(GameClient client, player_act_type act, int building, params int[] way) =>
        client.Send(CS_REQ_GUILD_WAR_ACT, new CSReqGuildWarAct
        {
            act_type = (uint)act,
            building_id = (uint)building,
            path_nodes = [.. way.Select(static node => (uint)node)],
        });

    private int Letters(GameClient client)
    {
        var letters = 0;
        _host.As(client, turn => letters = Mails.Of(turn.Player).Count(static mail => mail.iFormIndex is 31 or 32));
        return letters;
    }

    // What the game does as soon as it shows a fight.
    private static void Look(GameClient client)
    {
        Act(client, ACT_BUILDING_VIEW, WarRoads.RedHome);
        client.Wait(SC_VIEW_BUILDING);
    }

    private T Map<T>(GameClient client, Func<WarMap, T> read)
    {
        T value = default!;
        _host.As(client, turn => value = read(Field(turn).Map));
        return value;
    }

    // Puts the player before a gate that is held by somebody.
    private SCNotifyPlayerBattle Meet(GameClient client)
    {
        _host.As(client, turn =>
        {
            var field = Field(turn);
            var (me, gate) = (field.Map.Find(turn.Player.Id)!, field.Map.Find(turn.Player.Id)!.side == 0 ? 7 : 6);
            var guard = field.Map.fighters.Find(fighter => fighter.side != me.side && fighter.Stands)!;
            field.Post(guard, gate);
            field.Engage(me, gate);
            field.Tell();
        });
        return client.Wait<SCNotifyPlayerBattle>(SC_NOTIFY_PLAYER_BATTLE);
    }

    private static GuildWarPlayerState Next(GameClient client, int player = 0)
    {
        while (true)
        {
            var states = client.Wait<SCNotifyGuildWarPlayerState>(SC_NOTIFY_GUILD_WAR_PLAYER_STATE).player_state!;
            if (states.Find(state => state.player_id == (player == 0 ? client.PlayerId : player)) is { } own)
            {
                return own;
            }
        }
    }
}
