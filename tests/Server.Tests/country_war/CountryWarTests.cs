using Shared;
using velmorprotocol;
using Xunit;
using static Shared.ProtocolType;

namespace Server.Tests.country_war;

public sealed class CountryWarTests : IDisposable
{
    private const int Bots = 200;
    private const int Ladder = 0;
    private const int Merit = 90_000;

    // What a raid can meet.
    private const int Duel = 7;
    private const int Won = 8;
    private const int Lost = 9;

    private readonly TurnedClock _clock = new();
    private readonly Host _host;

    public CountryWarTests() => _host = TestHost.Start(options => options with { Bots = Bots, Clock = _clock });

    public void Dispose() => _host.Dispose();

    [Fact]
    public void TheStageComesByTheClockWithTheStartOfTheSeason()
    {
        using var demo = GameClient.Enter(_host, "demo");
        var start = _clock.Now.AddMinutes(-30).ToUnixTimeSeconds();
        Assert.Equal([1, 3, (int)start], Stage(demo)[..3]);

        demo.Command("phase countries end");
        Assert.Equal([1, 4, (int)start + 3600], Stage(demo)[..3]);
        demo.Command("phase countries election");
        Assert.Equal([1, 1, (int)start + 3600], Stage(demo)[..3]);
    }

    [Fact]
    public void WhoReachesItsPowerIsToldTheStageAtOnce()
    {
        using var early = GameClient.Enter(_host, "early");
        Assert.Equal(0, Stage(early)[1]);

        _host.As(early, static turn =>
        {
            Reserved.Of(turn.Player).Int32Data![(int)EReservedData32Type.RDT32_Zhanli_Max] =
                CSVSystemLimit.Instance().GetItem((int)ELimitIndex.LI_CupCountry)!.zhanliLimit;
            Limits.OpenDue(turn);
        });
        Assert.Equal(3, Stage(early)[1]);
    }

    [Fact]
    public void AStormWithNobodyToRideItIsRefused()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.Command("phase countries war");
        Join(demo);
        _host.As(demo, static turn =>
        {
            foreach (var soldier in Theatre.Of(turn).State.soldiers.Values.Where(static soldier => soldier.own is null))
            {
                soldier.team = int.MaxValue;
            }
        });
        demo.Command("storm defend");

        Assert.Equal(Refusal.Gone, demo.Refusal());
    }

    /// <summary>Otherwise a player who stands again and again, and loses, would earn what is given for spending.</summary>
    [Theory]
    [InlineData(100, 0)]
    [InlineData(700, 700)]
    public void AStakeCountsAsSpentOnceItIsGone(int stake, int spent)
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.Command("phase countries election");
        Stage(demo);
        Join(demo);
        var (counted, purse) = (Spending(), Money(demo));

        demo.Send(CC_OFFICER_ELECT_KING, new GameEvent { intparam = [stake], strparam = ["Who's with me?"] });
        demo.CatchUp();
        _host.As(demo, turn => Assert.Equal((purse - stake, 0L), (Assets.Of(turn.Player).money, counted())));
        if (spent == 0)
        {
            _host.As(demo, static turn => Theatre.Of(turn).State.countries.Values
                .Single(country => country.candidates.Exists(one => one.id == turn.Player.Id))
                .candidates.Find(one => one.id == turn.Player.Id)!.prestige = 0);
        }

        demo.Command("phase countries war");
        demo.CatchUp();
        Assert.Equal(spent, counted());
    }

    [Fact]
    public void AHumanStandsForKingAndRules()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.Command("phase countries election");
        Stage(demo);
        var me = Join(demo).selfInfo!;

        demo.Send(CC_OFFICER_ELECT_KING, new GameEvent { intparam = [700], strparam = ["one|two"] });
        Assert.Equal("UI_Guild_Content_Err01", demo.Refusal());
        demo.Send(CC_OFFICER_ELECT_KING, new GameEvent { intparam = [700], strparam = ["Who's with me?"] });
        Assert.True(Own(demo).prestige > 700);
        demo.Send(CC_TOP_INFO, 1004);
        var candidates = demo.Wait<SCTopList>(Answer(CC_TOP_INFO)).topItems!;
        Assert.Equal((4, me.playerID, 700, "Who's with me?"),
            (candidates.Count, candidates[0].playerID, candidates[0].param2, candidates[0].desc));
        Assert.Distinct(candidates.Select(static candidate => candidate.desc));
        demo.Send(CC_OFFICER_VOTE_CANDIDATE, me.playerID);
        Assert.Equal("UI_CupCountry_Notice101", demo.Refusal());
        demo.Send(CC_OFFICER_VOTE_CANDIDATE, candidates[1].playerID);
        Assert.Equal(candidates[1].playerID, Own(demo).voteTarget);

        demo.Command("phase countries war");
        demo.Send(CC_SYNC_FACTION_INFO);
        var country = demo.Wait<CCFactionInfo>(Answer(CC_SYNC_FACTION_INFO));
        Assert.Equal((me.playerID, "Who's with me?"), (country.king!.playerID, country.declare));

        demo.Send(CC_OFFICER_APPOINT, 2, candidates[1].playerID);
        Assert.Equal(candidates[1].playerID, demo.Wait<CCFactionInfo>(Answer(CC_SYNC_FACTION_INFO)).minister!.playerID);
        demo.Send(CC_OFFICER_TAG_CITY, 0, 0, me.city);
        Assert.Equal(Refusal.NotAllowed, demo.Refusal());
        demo.Send(CC_OFFICER_TAG_CITY, 0, 1, me.city);
        Assert.Equal([me.city], demo.Wait<CCFactionInfo>(Answer(CC_SYNC_FACTION_INFO)).tagDefenceCitys!);
    }

    [Fact]
    public void WhoWantsAnotherKingCanThinkBetterOfItBeforeTheCountryFollowsHim()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.Command("phase countries war");
        Join(demo);
        var (opens, again) = (0, 0);
        _host.As(demo, turn =>
        {
            Theatre.Of(turn).Me.merit = 100_000;
            (opens, again) = (CountryWar.Rules.nImpeachTime, CountryWar.Rules.nImpeachCD);
        });
        var king = King();
        _clock.Now += TimeSpan.FromMinutes(opens);

        Impeach(king);
        _clock.Now += TimeSpan.FromMinutes(again);
        Impeach(0);
        _clock.Now += TimeSpan.FromMinutes(5);
        Assert.Equal(king, King());

        Impeach(king);
        _clock.Now += TimeSpan.FromMinutes(5);
        Assert.NotEqual(king, King());

        void Impeach(int target)
        {
            demo.Send(CC_OFFICER_IMPEACH_KING);
            Assert.Equal(target, Own(demo).impeachTarget);
        }

        int King()
        {
            var king = 0;
            _host.As(demo, turn => king = Theatre.Of(turn).Country(Theatre.Of(turn).Me.country).king);
            return king;
        }
    }

    [Fact]
    public void WhoeverIsElectedElsewhereHearsOfItWhileHeReigns()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.Command("phase countries election");
        Join(demo);
        demo.Send(CC_OFFICER_ELECT_KING, new GameEvent { intparam = [700], strparam = ["Who's with me?"] });
        demo.Send(CC_CLOSE_UI);
        demo.CatchUp();
        _clock.Now += TimeSpan.FromMinutes(6);
        demo.CatchUp();
        _host.As(demo, static turn => Assert.Contains(Mails.Of(turn.Player), static mail => mail.iFormIndex == 49));
    }

    [Fact]
    public void ATeamGathersMarchesAndFightsAlsoOverAStop()
    {
        using var demo = GameClient.Enter(_host, "demo");
        var snapshot = Join(demo);
        var (me, target) = (snapshot.selfInfo!, Neighbour(demo));

        demo.Send(CC_JOIN_TEAM, Ladder, 0, target, 0);
        Assert.Equal("UI_CupCountry_FightHasNotQixie", demo.Refusal());
        demo.Send(CC_CREATE_QIXIE, Ladder);
        Assert.Equal([1, 0, 0], demo.Wait<CCPlayer>(Answer(CC_CREATE_QIXIE)).qixies!);
        demo.Send(CC_JOIN_TEAM, Ladder, 0, target, 0);
        var team = demo.Wait<CCMoveTeam>(Answer(CC_JOIN_TEAM));
        Assert.Equal((me.city, target, me.playerID), (team.fromCity, team.tarCity, team.creatorID));
        Assert.Equal((_clock.Now.ToUnixTimeSeconds() + 30, true), (team.goTime, team.reachTime - team.goTime is >= 20 and <= 40));

        // Bots come one by one.
        _clock.Now += TimeSpan.FromSeconds(20);
        _host.Restart();
        using var back = GameClient.Enter(_host, "demo");
        var gathered = Join(back).teams!.Find(other => other.teamId == team.teamId)!;
        Assert.Equal(10, gathered.players!.Count);
        back.Send(CC_GO_SELF_CITY, me.city);
        Assert.Equal("UI_CupCountryNotice07", back.Refusal());

        _clock.Now += TimeSpan.FromSeconds(60);
        back.CatchUp();
        back.Send(CC_QUERY_SELF_BATTLE_RECORDS);

        // His city may have been attacked meanwhile.
        var battles = back.Wait<CCSelfBRecordList>(Answer(CC_QUERY_SELF_BATTLE_RECORDS)).battleList!;
        Assert.Single(battles, static battle => battle.side == 0);
        var after = Join(back);
        Assert.Equal(battles.Sum(static battle => battle.zhangong), after.selfInfo!.zhangong);
        Assert.InRange(after.selfInfo.bingli, 1, me.bingli - 1);
        Assert.Equal(after.citys!.Find(city => city.csvID == target)!.faction == me.faction, after.selfInfo.city == target);
    }

    [Fact]
    public void BothSidesSeeTheSameSiege()
    {
        using var demo = GameClient.Enter(_host, "demo");
        using var rival = GameClient.Enter(_host, "rival");
        var (me, target) = (Join(demo).selfInfo!, Neighbour(demo));
        Join(rival);
        demo.Send(CC_CREATE_QIXIE, Ladder);
        demo.Send(CC_JOIN_TEAM, Ladder, 0, target, 0);
        demo.CatchUp();
        _clock.Now += TimeSpan.FromSeconds(10);
        demo.CatchUp();

        // A countryman who looks for a team sees who has joined it meanwhile.
        rival.Send(CC_QUERY_CITY_TEAMS, me.city, target);
        var seen = Assert.Single(rival.Wait<CCGroupInfo>(Answer(CC_QUERY_CITY_TEAMS)).teams!);
        Assert.InRange(seen.players!.Count, 4, 9);

        _host.As(rival, turn =>
        {
            var war = Theatre.Of(turn);
            (war.Me.country, war.Me.city) = (war.City(target).faction, target);

            // He has been on the map for long.
            war.Me.own!.defended = 0;
        });
        foreach (var before in new[] { 1, 0 })
        {
            _clock.Now = DateTimeOffset.FromUnixTimeSeconds(seen.reachTime - before);
            demo.Send(CC_QUERY_CITY_TEAMS, me.city, target);
            demo.CatchUp();
        }

        rival.CatchUp();
        var (attack, defence) = (demo.Last<CCBattleData>(Answer(CC_NEW_BATTLE)), rival.Last<CCBattleData>(Answer(CC_NEW_BATTLE)));
        Assert.Equal(Told(attack), Told(defence));
        Assert.Contains(defence.tarCreatures!, static man => man.playerName == "Rival");

        // Their cities may have been attacked before: that counts, too.
        Assert.All(new[] { demo, rival }, static player =>
        {
            player.Send(CC_QUERY_SELF_BATTLE_RECORDS);
            var battles = player.Wait<CCSelfBRecordList>(Answer(CC_QUERY_SELF_BATTLE_RECORDS)).battleList!;
            Assert.NotEmpty(battles);
            Assert.Equal(battles.Sum(static battle => battle.zhangong), player.Last<CCPlayer>(Answer(CC_SYNC_PLAYER)).zhangong);
        });

        static string Told(CCBattleData siege) => $"{siege.chengfang} " + string.Join(' ',
            siege.fromCreatures!.Concat(siege.tarCreatures!).Select(static man => (man.playerId, man.bingli, man.posX, man.posY)));
    }

    /// <summary>His game would open the map, or a siege, wherever he is.</summary>
    [Fact]
    public void WhoIsSeenInATownIsNotCalledToTheWar()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.Command("phase countries war");
        Join(demo);
        demo.Send(CS_TOPLIST_SHOW_REWARD, 4);
        demo.CatchUp();
        demo.Received.Clear();
        demo.Command("storm defend");
        demo.Command("phase countries end");
        demo.Command("phase countries election");
        _clock.Now += TimeSpan.FromMinutes(12);
        demo.CatchUp();
        demo.CatchUp();
        Assert.DoesNotContain(demo.Received,
            static message => message.Id == Answer(CC_QUERY_INFO) || message.Id == Answer(CC_NEW_BATTLE));
    }

    [Fact]
    public void WhoWatchesTheMapGetsItAnewAfterMissedTime()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.Command("phase countries war");
        var iron = Join(demo).selfInfo!.resource![0];
        demo.CatchUp();
        demo.Received.Clear();
        demo.CatchUp();
        Assert.DoesNotContain(demo.Received, static message => message.Id == Answer(CC_QUERY_INFO));
        _clock.Now += TimeSpan.FromMinutes(12);
        demo.CatchUp();
        demo.CatchUp();

        // The income of the minutes that were missed is in it.
        Assert.True(demo.Last<CCGroupInfo>(Answer(CC_QUERY_INFO)).selfInfo!.resource![0] > iron + 1000);
    }

    [Fact]
    public void AGuildsFlagIsSeenUntilItsHourAlsoInTheNextSeason()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.Command("phase countries war");
        var me = Join(demo).selfInfo!;
        demo.Send(CC_PLANT_FLAG, me.city, 24 * 60);
        Assert.Equal(Refusal.Malformed, demo.Refusal());
        var minute = 0;
        _host.As(demo, turn => minute = (int)((turn.Now + 7200 - ServerClock.Midnight(turn.World)) / 60 % (24 * 60)));
        var hour = $"{minute / 60:00}:{minute % 60:00}";
        demo.Send(CC_PLANT_FLAG, me.city, 5);
        demo.Send(CC_PLANT_FLAG, me.city, minute);
        Assert.Equal((me.city, hour), Flag());

        _clock.Now += TimeSpan.FromHours(1);
        Join(demo);
        Assert.Equal((me.city, hour), Flag());
        _clock.Now += TimeSpan.FromHours(1.1);
        demo.Send(CC_GUILD_FLAGS);
        demo.CatchUp();
        Assert.Empty(demo.Last<CCGuildFlags>(Answer(CC_GUILD_FLAGS)).guildFlag ?? []);

        (int, string?) Flag()
        {
            demo.CatchUp();
            return demo.Last<CCGuildFlags>(Answer(CC_GUILD_FLAGS)).guildFlag!
                .Select(static flag => (flag.cityId, flag.readyTime)).Single();
        }
    }

    [Fact]
    public void AFlagComesDownBeforeThoseWhoLookOn()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.Command("phase countries war");
        var me = Join(demo).selfInfo!;
        var minute = 0;
        _host.As(demo, turn => minute = (int)((turn.Now + 120 - ServerClock.Midnight(turn.World)) / 60 % (24 * 60)));
        demo.Send(CC_PLANT_FLAG, me.city, minute);
        demo.CatchUp();
        Assert.Single(demo.Last<CCGuildFlags>(Answer(CC_GUILD_FLAGS)).guildFlag!);
        for (var step = 0; step < 12; step++)
        {
            _clock.Now += TimeSpan.FromSeconds(20);
            demo.CatchUp();
        }

        Assert.Empty(demo.Last<CCGuildFlags>(Answer(CC_GUILD_FLAGS)).guildFlag ?? []);
    }

    [Fact]
    public void ASeasonEndsAndPaysOnce()
    {
        var clock = _clock.Now;
        using (var demo = GameClient.Enter(_host, "demo"))
        {
            Join(demo);
            Deserve(demo);
            demo.Command("phase countries end");
            demo.Send(CC_QUERY_FINAL_REWARD);
            var basis = demo.Wait<CCFinalRewardInfo>(Answer(CC_QUERY_FINAL_REWARD));
            Assert.InRange(basis.selfZhangong, Merit, Merit * 2);
            Assert.Equal(0, basis.selfTopRank);

            var before = Coins(demo);
            demo.Send(CC_REWARD_ZHANGONG);
            var paid = demo.Wait<GameEvent>(Answer(CC_REWARD_ZHANGONG));
            Assert.Equal(basis.selfZhangong, paid.intparam![2]);

            // The screen calculates with the cities that come with the answer.
            var worth = 0.0;
            _host.As(demo, _ => worth = CountryWar.Rules.dZGRewardRetio
                * CountryWarRules.EndMerit(basis, paid.uintparam?.Select(static city => (int)city) ?? []));
            Assert.InRange(worth, Merit / 200, Merit);
            Assert.Equal((int)worth, Coins(demo) - before);

            // It is added up on the screen; a box would tell the sum at once.
            Assert.DoesNotContain(demo.Received, static message => message.Id == SC_NORMAL_REWARD_INFO);
            demo.Send(CC_REWARD_ZHANGONG);
            Assert.Equal(Refusal.AlreadyDone, demo.Refusal());
            Assert.Equal(-basis.selfZhangong, Join(demo).rewardInfo!.selfZhangong);
        }

        // A year later nothing more comes; a player who doesn't fetch a season's reward gets it by mail.
        _host.Restart(() => _clock.Now = clock.AddDays(365));
        using var late = GameClient.Enter(_host, "demo");
        var letters = Letters(late);
        late.Command("phase countries war");
        Join(late);
        Deserve(late);
        _host.Restart(() => _clock.Now += TimeSpan.FromHours(3));
        using var later = GameClient.Enter(_host, "demo");
        later.CatchUp();
        Assert.Equal(letters + 1, Letters(later));
    }

    [Fact]
    public void AnEventsGiftIsReadyWhenItEndsAndComesByLetterIfNobodyFetchesIt()
    {
        const int LastHour = 3;
        using (var demo = GameClient.Enter(_host, "demo"))
        {
            demo.Command("phase countries war");
            Join(demo);
            _clock.Now += TimeSpan.FromMinutes(36);
            _host.As(demo, static turn => FocusEvents.Note(Theatre.Of(turn), Theatre.Of(turn).Me));
            demo.Send(CC_EVENT_REWARD, LastHour);
            Assert.Equal(Refusal.NotEarned, demo.Refusal());
            demo.Received.Clear();
            _clock.Now += TimeSpan.FromMinutes(7);
            for (var step = 0; step < 30; step++)
            {
                // A player who looks on hears of it.
                _clock.Now += TimeSpan.FromSeconds(4);
                demo.CatchUp();
            }

            Assert.Equal([LastHour, (int)ECCEventState.Over, (int)ECCEventReward.Claimable],
                demo.Last<GameEvent>(Answer(CC_QUERY_EVENT)).intparam![^3..]);
        }

        // He has done nothing else: there is no merit to pay.
        _host.Restart(() => _clock.Now += TimeSpan.FromHours(1));
        using var later = GameClient.Enter(_host, "demo");
        later.CatchUp();
        _host.As(later, turn => Assert.Contains(Mails.Of(turn.Player), mail => mail.iFormIndex == 41
            && mail.attachments?.Exists(static gift => gift.iType == (int)ERewardType.RT_Money
                && gift.iCount == CSVCupCountryEvent.Instance().GetItem(LastHour)!.arrRewards[^1]) == true));
    }

    [Fact]
    public void AMarshalsMarksStayUnderAKingOfBots()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.Command("phase countries war");
        var own = 0;
        Join(demo);
        _host.As(demo, turn =>
        {
            var war = Theatre.Of(turn);
            war.Country(war.Me.country).commander = war.Me.id;

            // Far from any border, where no bot would mark.
            own = war.CitiesOf(war.Me.country)
                .First(city => war.Neighbours(city).All(next => next.faction == war.Me.country)).csvID;
        });
        demo.Send(CC_OFFICER_TAG_CITY, (int)ECCTagAction.Set, (int)ECCTagAim.Defence, own);
        demo.CatchUp();
        for (var minute = 0; minute < 6; minute++)
        {
            _clock.Now += TimeSpan.FromMinutes(1);
            _host.As(demo, turn => Assert.Equal([own], Theatre.Of(turn).Country(Theatre.Of(turn).Me.country).defenceTags));
        }
    }

    [Fact]
    public void AlliedRobbersGoWhenTheirCityIsTakenAndLentMenComeHome()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.Command("phase countries war");
        var troops = Join(demo).selfInfo!.bingli;
        var camp = Neighbour(demo);
        demo.Command("crown");
        demo.Command($"robbers {camp}");
        demo.Send(CC_SHANZEI_ALLY, camp);
        demo.Send(CC_SHANZEI_ASSIST, camp, troops / 2);
        demo.CatchUp();
        demo.Send(CC_SHANZEI_ASSIST, camp, 1);
        Assert.Equal("War_LentAlready", demo.Refusal());

        _host.As(demo, turn =>
        {
            var war = Theatre.Of(turn);
            var man = war.State.soldiers.Values.First(man => man.own is null && man.country == war.Me.country);
            (man.city, man.troops, war.City(camp).chengfang) = (war.Me.city, 1_000_000, 1);
            var team = WarTeams.Open(war, man, camp, least: 0);
            WarTeams.Add(team, man);
            (team.leaves, team.arrives) = (war.Now, war.Now);
            WarTeams.Arrive(war, team.id);
            Assert.Equal((war.Me.country, 0, 0, troops), (war.City(camp).faction, war.City(camp).shanzei,
                war.Country(war.Me.country).allies.Count, war.Me.troops));
        });
    }

    [Fact]
    public void NobodyOfAFallenCountryMarchesOn()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.Command("phase countries war");
        Join(demo);
        _host.As(demo, static turn =>
        {
            var war = Theatre.Of(turn);
            var man = war.State.soldiers.Values.First(man => man.own is null && man.country == war.Me.country);
            var team = WarTeams.Open(war, man, war.State.cities.Values.First(city => city.faction != man.country).csvID, least: 0);
            WarTeams.Add(team, man);
            team.leaves = war.Now;
        });
        demo.Command("fall");
        demo.CatchUp();
        _host.As(demo, static turn => Assert.DoesNotContain(Theatre.Of(turn).State.teams.Values,
            team => team.country == Theatre.Of(turn).Me.country));
    }

    [Fact]
    public void WhatWasPaidForAnAttackThatDoesNotComeComesBack()
    {
        using var demo = GameClient.Enter(_host, "demo");
        var (before, counted) = PayForAnAttack(demo);
        Assert.True(Money(demo) < before);
        demo.Command("fall");
        demo.CatchUp();
        Assert.Equal((before, (int)ECCTeamEnd.CityLost), (Money(demo), demo.Last<CCDisbandTeam>(Answer(CC_DISBAND_TEAM)).reason));
        Assert.Equal(0, counted());
    }

    [Fact]
    public void WhatWasPaidForAnAttackCountsAsSpentOnceItHasCome()
    {
        using var demo = GameClient.Enter(_host, "demo");
        var (before, counted) = PayForAnAttack(demo);
        Assert.Equal(0, counted());
        _clock.Now += TimeSpan.FromSeconds(80);
        demo.CatchUp();
        Assert.Equal(before - Money(demo), counted());
        Assert.NotEqual(0, counted());
    }

    [Fact]
    public void WhoeverPaidForRobbersWhoDoNotStormGetsItBack()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.Command("phase countries war");
        Join(demo);
        demo.Command("fall");
        demo.CatchUp();
        var (before, counted, camp) = (Money(demo), Spending(), 0);
        _host.As(demo, turn => camp = Theatre.Of(turn).State.cities.Keys.First());
        Enlist();
        _host.As(demo, turn => Camps.BreakUp(Theatre.Of(turn), Theatre.Of(turn).City(camp)));
        Assert.Equal(before, Money(demo));

        // He had booked robbers elsewhere, and then joined those who were there already.
        var elsewhere = 0;
        _host.As(demo, turn => elsewhere = Theatre.Of(turn).State.cities.Values.Select(static city => city.faction)
            .First(country => country <= CountryWarRules.LastCountry && country != Theatre.Of(turn).City(camp).faction));
        demo.Send(CC_SHANZEI_JOIN_BOOK, elsewhere);
        demo.CatchUp();
        Enlist();
        _host.As(demo, turn => Camps.BreakUp(Theatre.Of(turn), Theatre.Of(turn).City(camp)));
        Assert.Equal(before, Money(demo));

        Enlist();
        _host.As(demo, turn => Merits.Close(Theatre.Of(turn)));
        Assert.Equal((before, 0), (Money(demo), counted()));

        // A player who is away gets a letter about it.
        const int Letter = 50;
        var paid = 0;
        demo.Vanish(_host);
        _host.World.Ask(turn =>
        {
            var war = Theatre.Of(turn.For(turn.World.Players.Find(demo.PlayerId)!));
            paid = CountryWar.Rules.nJoinShanzeiCost;
            war.PayBack(war.State.soldiers[demo.PlayerId], paid);
        });
        using var back = GameClient.Enter(_host, "demo");
        _host.As(back, turn => Assert.Equal(paid,
            Mails.Of(turn.Player).Single(static mail => mail.iFormIndex == Letter).attachments!.Single().iCount));

        void Enlist()
        {
            demo.Command($"robbers {camp}");
            demo.Send(CC_SHANZEI_JOIN, camp);
            demo.CatchUp();
            Assert.True(Money(demo) < before);
        }
    }

    [Fact]
    public void AWallThatStillMendsCanBeBuiltUp()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.Command("phase countries war");
        var snapshot = Join(demo);
        var (me, city) = (snapshot.selfInfo!, snapshot.citys!.Find(city => city.csvID == snapshot.selfInfo!.city)!);
        demo.Send(CC_ZHU_CHENG, 2, 1);
        var after = demo.Wait<CCCity>(Answer(CC_SYNC_CITY));
        Assert.Equal((city.chengfang, city.chengfangPend + 1000), (after.chengfang, after.chengfangPend));
        Assert.Equal(me.resource![1] - 200, Own(demo).resource![1]);
    }

    [Fact]
    public void ARaidWaitsForItsAnswerAndItsDuelIsFoughtOut()
    {
        using (var demo = GameClient.Enter(_host, "demo"))
        {
            var home = Join(demo).selfInfo!.city;
            Assert.Equal(0, Quest(demo));
            demo.Send(CC_RAO_XI_QUERY);
            demo.Send(CC_RAO_XI_GO, Neighbour(demo), 0);
            Assert.Equal(demo.PlayerId, demo.Wait<CCRaoxiInfo>(Answer(CC_RAO_XI_GO)).creatorID);
            demo.Send(CC_GO_SELF_CITY, home);
            Assert.Equal("UI_CupCountry_FightInMarching", demo.Refusal());
        }

        _clock.Now += TimeSpan.FromSeconds(21);
        _host.Restart();
        using var back = GameClient.Enter(_host, "demo");
        Join(back);
        Assert.InRange(Quest(back), 1, 3);

        back.Command("duel");
        Assert.Equal(Duel, Quest(back));
        _clock.Now += TimeSpan.FromSeconds(3);
        back.Send(CC_QUERY_EVENT);
        var rival = back.Wait<SCPvPInfo>(SC_PVP_A_BUZHEN);
        Assert.Equal(((int)EBattleType.EBT_Cupcountry_PVP, true), (rival.battleType, rival.kWarriorInfo is { Count: > 0 }));
        back.Send(CS_PVP_A_BUZHEN, 1);
        Assert.Equal(back.Fight(_host).bWin ? Won : Lost, Quest(back));
        back.Send(CC_RAO_XI_TALK, 0);
        Assert.Equal(0, Quest(back));

        // A player who leaves after it has begun has lost it. The game asks for this as soon as the map stands again.
        back.Send(CC_SYNC_FACTION_INFO);
        back.Command("duel");
        Assert.Equal(Duel, Quest(back));
        _clock.Now += TimeSpan.FromSeconds(3);
        back.Send(CC_QUERY_EVENT);
        back.Wait<SCPvPInfo>(SC_PVP_A_BUZHEN);
        Join(back);
        Assert.Equal(Lost, Quest(back));
        back.Send(CS_PVP_A_BUZHEN, 1);
        Assert.Equal(Refusal.Gone, back.Refusal());
    }

    [Fact]
    public void ARaidGoesOnInMissedTimeAndEndsWithItsWar()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.Command("phase countries war");
        Join(demo);
        demo.Send(CC_RAO_XI_QUERY);
        demo.Send(CC_RAO_XI_GO, Neighbour(demo), 0);
        Assert.InRange(QuestAfter(TimeSpan.FromMinutes(5)), 1, 3);
        Assert.Equal(0, QuestAfter(TimeSpan.FromHours(1)));

        int QuestAfter(TimeSpan missed)
        {
            demo.CatchUp();
            _clock.Now += missed;
            demo.CatchUp();
            demo.CatchUp();
            return demo.Last<GameEvent>(Answer(CC_RAO_XI_TALK)).intparam![0];
        }
    }

    [Fact]
    public void WhoeverJoinsARobbersCampSharesItsLot()
    {
        using var demo = GameClient.Enter(_host, "demo");
        using var early = GameClient.Enter(_host, "early");
        demo.Command("phase countries war");
        Join(demo);
        demo.Command("fall");
        demo.CatchUp();
        var camp = 0;
        _host.As(demo,
            turn => camp = Theatre.Of(turn).State.cities.Values.First(city => city.faction != Theatre.Of(turn).Me.country).csvID);
        var counted = Spending();
        Enlist();

        // The city's people beat the robbers: their friend is free to look for others.
        _host.As(early, turn =>
        {
            var war = Theatre.Of(turn);
            var defender = Muster.Enlist(war, turn.Player);
            (defender.country, defender.city, defender.troops) = (war.City(camp).faction, camp, 100_000);
            war.City(camp).shanzei = 1;
        });
        early.Send(CC_ATTACK_SZ, 50_000);
        early.Wait(Answer(CC_ATTACK_SZ));
        demo.CatchUp();
        Assert.Equal((0, 0), (demo.Last<CCPlayer>(Answer(CC_SYNC_PLAYER)).joinShanzeiCity, counted()));

        // He takes the city before the robbers come: he is one of them now, and nobody comes any more.
        Enlist();
        _host.As(demo, turn =>
        {
            var (war, me) = (Theatre.Of(turn), Theatre.Of(turn).Me);
            war.State.soldiers.Values.Where(man => man.city == camp).ToList().ForEach(man => man.city = 0);
            (war.City(camp).chengfang, me.troops) = (1, 1_000_000);
            Storm(war, me);
        });
        demo.CatchUp();
        var robber = demo.Last<CCPlayer>(Answer(CC_SYNC_PLAYER));
        Assert.Equal((CountryWarRules.Robbers, true, camp), (robber.faction, robber.isJoinedShanzei, robber.city));
        _host.As(demo, _ => Assert.Equal(CountryWar.Rules.nJoinShanzeiCost, counted()));
        var held = Join(demo).citys!.Find(city => city.csvID == camp)!;
        Assert.Equal(0, held.shanzei);

        // Men of his beaten country hold it with him.
        Assert.InRange(held.playerCnt, 5, 11);

        // The robbers' only city is taken back: he is free again, and joins the next camp.
        _host.As(early, turn =>
        {
            var (war, me) = (Theatre.Of(turn), Theatre.Of(turn).Me);
            (me.city, me.troops, war.City(camp).chengfang) = (war.Neighbours(war.City(camp)).First().csvID, 1_000_000, 1);
            Storm(war, me);
        });
        demo.CatchUp();
        var free = demo.Last<CCPlayer>(Answer(CC_SYNC_PLAYER));
        Assert.Equal((false, 0, 0), (free.isJoinedShanzei, free.joinShanzeiCity, free.city));
        Enlist();

        void Storm(Theatre war, Soldier man)
        {
            var team = WarTeams.Open(war, man, camp, least: 0);
            WarTeams.Add(team, man);
            (team.leaves, team.arrives) = (war.Now, war.Now);
            WarTeams.Arrive(war, team.id);
        }

        void Enlist()
        {
            demo.Command($"robbers {camp}");
            demo.Send(CC_SHANZEI_JOIN, camp);
            demo.CatchUp();
            Assert.Equal(camp, demo.Last<CCPlayer>(Answer(CC_SYNC_PLAYER)).joinShanzeiCity);

            // He brought men along.
            _host.As(demo, turn => Assert.True(
                Theatre.Of(turn).City(camp).shanzei > CSVCupCountryCitys.Instance().GetItem(camp)!.nShanzeiGatheredCount));
        }
    }

    [Fact]
    public void RobbersAttackInTheirOwnTimeWhereOthersWereBeatenBefore()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.Command("phase countries war");
        var camp = Join(demo).citys![0].csvID;
        demo.Command($"robbers {camp}");
        demo.CatchUp();
        _clock.Now += TimeSpan.FromSeconds(10);
        _host.As(demo, turn => Camps.BreakUp(Theatre.Of(turn), Theatre.Of(turn).City(camp)));
        demo.Command($"robbers {camp}");
        demo.CatchUp();

        var (attack, now) = (0, 0L);
        for (var robbers = 1; robbers > 0;)
        {
            _clock.Now += TimeSpan.FromSeconds(5);
            _host.As(demo, turn =>
            {
                var city = Theatre.Of(turn).City(camp);
                (robbers, attack, now) = (city.shanzei, Math.Max(attack, city.nextAttckTime), turn.Now);
            });
        }

        Assert.Equal(attack, now);
    }

    [Fact]
    public void ACampOfAnOlderSaveGoesOnGrowing()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.Command("phase countries war");
        var (camp, robbers) = (Join(demo).citys![0].csvID, 0);
        demo.Command($"robbers {camp}");
        demo.CatchUp();
        _host.As(demo, turn =>
        {
            robbers = Theatre.Of(turn).City(camp).shanzei;

            // Its timer doesn't say which camp it is for.
            Theatre.Of(turn).Later(1, "grow", camp);
        });
        _clock.Now += TimeSpan.FromSeconds(2);
        _host.As(demo, turn => Assert.True(Theatre.Of(turn).City(camp).shanzei > robbers));
    }

    [Fact]
    public void AHumansCityIsRaidedOnceInAWar()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.Command("phase countries war");
        Join(demo);

        // Nobody marches: his country might lose all its cities, and a siege would spend the raiders' strength.
        _host.World.Ask(static turn => CountryWar.Mode.Advance(turn).state.soldiers.Values.Where(static man => man.own is null)
            .ToList().ForEach(static man => man.team = int.MaxValue));
        List<int> raids = [];
        var before = 0;
        for (var end = _clock.Now.AddMinutes(41); _clock.Now < end;)
        {
            _clock.Now += TimeSpan.FromSeconds(10);
            _host.World.Ask(turn =>
            {
                var now = CountryWar.Mode.Advance(turn).state.countries.Values.Sum(static country =>
                    country.attackBoosts.Values.Sum());
                raids.AddRange(now > before ? [now - before] : []);
                before = now;
            });
        }

        Assert.Equal([200], raids);
    }

    /// <summary>A player who comes at the same hour every evening finds his own country weak on one evening in four.</summary>
    [Fact]
    public void AtEachHourAnotherCountryIsWeakThanTheDayBefore() => Assert.All(Enumerable.Range(0, 24), static hour =>
        Assert.Equal([1, 2, 3, 4], Enumerable.Range(0, 4).Select(day => Muster.WeakIn((24 * day) + hour)).Order()));

    /// <summary>Many seasons without a human: borders move, nobody always wins, and it costs little time.</summary>
    [Fact]
    public void SeasonsOfBotsDiffer()
    {
        List<(int Winner, int Changes, int Fallen)> seasons = [];
        for (var season = 0; season < 12; season++)
        {
            _host.World.Ask(turn =>
            {
                var war = CountryWar.Mode.Advance(turn).state;
                seasons.Add((war.winner, war.changes.Count,
                    Enumerable.Range(1, 4).Count(country => war.cities.Values.All(city => city.faction != country))));
            });
            _clock.Now += TimeSpan.FromHours(1);
            if (season == 0)
            {
                // Now at the end of each.
                _clock.Now -= TimeSpan.FromMinutes(33);
            }
        }

        seasons.RemoveAt(0);
        var told = string.Join("; ", seasons);
        Assert.True(seasons.DistinctBy(season => season.Winner).Count() >= 3, told);
        Assert.True(seasons.TrueForAll(season => season is { Winner: > 0, Changes: > 15 and < 140 }), told);

        // The weak one of a season seldom lasts.
        Assert.InRange(seasons.Count(static season => season.Fallen > 0), 7, 11);
    }

    [Fact]
    public void ACountryHearsItsOwnPeopleAndItsBotsAnswer()
    {
        using var demo = GameClient.Enter(_host, "demo");
        using var early = GameClient.Enter(_host, "early");
        Say(early, EChatMsgType.CMT_Country, "Hello?");
        Assert.Equal([2], early.Wait(EGameEvent.GE_WorldChatBanned).intparam!);

        // He hasn't seen the map yet.
        demo.CatchUp();
        Say(demo, EChatMsgType.CMT_Country, "Hello?");
        var country = demo.Wait<ChatMsg>(CHAT_MSG).iFaction;
        Assert.Equal(country, Join(demo).selfInfo!.faction);
        _clock.Now += TimeSpan.FromSeconds(20);
        _host.As(early, turn =>
        {
            var war = Theatre.Of(turn);
            Muster.Enlist(war, turn.Player).country = (country % 4) + 1;
            war.Country(country).king = demo.PlayerId;
        });
        demo.CatchUp();
        Say(demo, EChatMsgType.CMT_Country, "To the gates!");
        var own = demo.Wait<ChatMsg>(CHAT_MSG);
        Assert.Equal((demo.PlayerId, "To the gates!", country, 1), (own.iSrcID, own.strContent, own.iFaction, own.iOfficer));
        _host.As(demo, turn => WarTalk.Answer(turn, "At once."));
        Assert.Equal(("At once.", country),
            (demo.Wait<ChatMsg>(CHAT_MSG) is var reply ? reply.strContent : null, reply.iFaction));

        early.CatchUp();
        Assert.DoesNotContain(early.Received,
            message => message.Id == CHAT_MSG && early.Read<ChatMsg>(message.Body).iChatType == (int)EChatMsgType.CMT_Country);
    }

    private static void Say(GameClient speaker, EChatMsgType channel, string text) =>
        speaker.Send(CHAT_MSG, new ChatMsg { iChatType = (int)channel, strContent = text });

    private static ProtocolType Answer(ProtocolType id) => id + 3;

    private static List<int> Stage(GameClient client) => client.Wait<GameEvent>(Answer(CC_UPDATE_SEASON_STATE)).intparam!;

    private static CCGroupInfo Join(GameClient client)
    {
        client.Send(CC_QUERY_INFO);
        var snapshot = client.Wait<CCGroupInfo>(Answer(CC_QUERY_INFO));

        // The game asks for it as soon as the map stands.
        client.Send(CC_SYNC_FACTION_INFO);
        return snapshot;
    }

    private static int Quest(GameClient client) => client.Wait<GameEvent>(Answer(CC_RAO_XI_TALK)).intparam![0];

    private static CCPlayer Own(GameClient client) => client.Wait<CCPlayer>(Answer(CC_SYNC_PLAYER));

    /// <summary>A foreign city next to the player's own.</summary>
    private int Neighbour(GameClient client)
    {
        var found = 0;
        _host.As(client, turn =>
        {
            var war = Theatre.Of(turn);
            found = war.Neighbours(war.City(war.Me.city)).First(city => city.faction != war.Me.country).csvID;
        });
        return found;
    }

    private void Deserve(GameClient client) => _host.As(client, turn =>
    {
        var war = Theatre.Of(turn);
        Conquests.Reward(war, war.Me, Merit);
    });

    /// <summary>Strengthens a ladder's attack on a neighbour.</summary>
    private (int Before, Func<long> Counted) PayForAnAttack(GameClient demo)
    {
        Join(demo);
        demo.Send(CC_CREATE_QIXIE, Ladder);
        demo.Send(CC_JOIN_TEAM, Ladder, 0, Neighbour(demo), 0);
        demo.CatchUp();
        var (before, counted) = (Money(demo), Spending());
        demo.Send(CC_BUY_BUFF, 2);
        demo.CatchUp();
        return (before, counted);
    }

    /// <summary>How many diamonds count as spent from now on.</summary>
    private Func<long> Spending()
    {
        var spent = 0L;
        _host.World.Routes.OnDeed((_, deed) =>
            spent += deed is { Kind: DeedKind.Paid, What: (int)ERewardType.RT_Money } ? deed.Count : 0);
        return () => spent;
    }

    private int Money(GameClient client)
    {
        var money = 0;
        _host.As(client, turn => money = Assets.Of(turn.Player).money);
        return money;
    }

    private int Coins(GameClient client)
    {
        var coins = 0;
        _host.As(client, turn => coins = Assets.Of(turn.Player).nZhangong);
        return coins;
    }

    private int Letters(GameClient client)
    {
        var letters = 0;
        _host.As(client, turn => letters = Mails.Of(turn.Player).Count(mail => mail.iFormIndex == 41));
        return letters;
    }
}
