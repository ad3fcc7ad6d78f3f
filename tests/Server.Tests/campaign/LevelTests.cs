using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.campaign;

public sealed class LevelTests : IDisposable
{
    private readonly Host _host = TestHost.Start(options => options with { Bots = 0 });

    public void Dispose() => _host.Dispose();

    [Fact]
    public void AWonLevelCostsOrdersAndOpensTheNext()
    {
        const int Place = 12;
        using var demo = GameClient.Enter(_host, "demo");
        _host.As(demo, turn =>
        {
            var levels = Campaign.Of(turn.Player);
            (levels.normalopen, levels.normalstars) = ([1], []);
            Campaign.WinFirst(turn.Player, Place, _ => 1);
        });
        var orders = demo.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).nMilitaryOrder;

        Begin(demo, Place + 1);
        Assert.Equal("Level_Refused_OutOfTurn", demo.Refusal());
        Begin(demo, Place);
        var report = demo.Fight(_host);

        Assert.True(report.bWin);
        Assert.Equal([Place, 1, report.iGetStar], demo.Wait(EGameEvent.GE_Level).intparam![..3]);
        Assert.Equal([Place + 1, 1, 0], demo.Wait(EGameEvent.GE_Level).intparam![..3]);
        Assert.Equal(orders - 5, demo.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).nMilitaryOrder);
    }

    [Fact]
    public void TheFirstWinOfALevelAndOfADayPayMore()
    {
        using var early = _host.EnterAsBeginner();
        _host.As(early, turn => Cards.Of(turn.Player).cards![0].caredLevel = 60);
        var ofTheLevel = TestTables.With(static () => CSVLevel.Instance().GetItem(2)!.nCardLotteryType);

        Assert.Equal([(ERewardType.RT_CardSoul, (2 * 180) + 200), (ERewardType.RT_TechPower, 2)], Win());
        Assert.Equal([(ERewardType.RT_CardSoul, 180), (ERewardType.RT_TechPower, 2)], Win());

        // One draw is owed, however many battles there were.
        Draw();
        early.Wait(ProtocolType.SC_LOTTERY_CARD);
        Draw();
        Assert.Equal(Refusal.NotOpen, early.Refusal());

        // A player who leaves between a victory and its cards finds a new general when he comes back.
        Win();
        var before = Generals();
        using (var again = GameClient.Enter(_host, TestHost.Beginner))
        {
            Assert.Equal(before + 1, Generals());
            var told = again.Wait<SCNormalRewardInfo>(ProtocolType.SC_NORMAL_REWARD_INFO).goods!;
            Assert.Equal((int)ERewardType.RT_Card, Assert.Single(told).goodType);
        }

        int Generals()
        {
            var count = 0;
            _host.As(early, turn => count = Cards.Of(turn.Player).cards!.Count);
            return count;
        }

        List<(ERewardType, int)> Win()
        {
            Begin(early, 2);
            Assert.True(early.Fight(_host).bWin);
            return early.Wait<RepeatBattleResult>(ProtocolType.SC_MWEAPON_BATTLE_REWARD).resources!.ConvertAll(won =>
                ((ERewardType)won.goodType, won.count));
        }

        void Draw() => early.Send(ProtocolType.CS_LOTTERY_CARD, new CSLotteryCard { lotteryType = ofTheLevel, times = 1 });
    }

    /// <summary>
    /// Until he has been shown how a weapon is borne, a player has one that his first commander can carry,
    /// whatever he takes apart.
    /// </summary>
    [Fact]
    public void TheFirstWeaponDoesntComeByLuck()
    {
        const int LastOfTheChapter = 11, StormLamp = 602;
        using var early = _host.EnterAsBeginner();
        _host.As(early, turn =>
        {
            Campaign.WinFirst(turn.Player, LastOfTheChapter, _ => 1);
            Weapons.Of(turn.Player).weapons!.Clear();
            Cards.Of(turn.Player).cards!.ForEach(static card => card.caredLevel = 400);
        });

        Assert.Equal([StormLamp], Win());
        Assert.Empty(Win());

        // A player who got past that fight without one gets it later.
        _host.As(early, turn => Weapons.Of(turn.Player).weapons!.Clear());
        Assert.Equal([StormLamp], Win());
        _host.As(early, turn => Weapons.Of(turn.Player).weapons!.Clear());
        early.Send(ProtocolType.CS_FINISH_GUIDE, new CSFinishGuide { eGuideType = (int)GUIDE_TYPE.GT_WEAPON });
        Assert.Empty(Win());

        List<int> Win()
        {
            early.Send(ProtocolType.CS_BATTLE, new CSBattle
            {
                battleType = (int)EBattleType.EBT_PVE,
                battleValue = LastOfTheChapter,
                autoDecomposeMWeapon = true,
            });
            Assert.True(early.Fight(_host).bWin);
            return [.. (early.Wait<RepeatBattleResult>(ProtocolType.SC_MWEAPON_BATTLE_REWARD).Weapon ?? []).Select(
                static weapon => weapon.csvID)];
        }
    }

    [Fact]
    public void ALevelBringsItsGroundIntoTheBattle()
    {
        using var demo = GameClient.Enter(_host, "demo");

        Begin(demo, 38);
        var towers = demo.Fight(_host).battledata!;
        Begin(demo, 40);
        var hurried = demo.Fight(_host).battledata!;

        Assert.Equal((4, 2, 0), (towers.defence!.equipments!.Single().csvid, towers.attack!.weather_pool, towers.limitround));
        Assert.Equal(280, hurried.limitround);
    }

    [Theory]
    [InlineData(ProtocolType.CS_REQ_REPEAT_BATTLE, 2, "Level_Refused_Stars")]
    [InlineData(ProtocolType.CS_REQ_REPEAT_BATTLE, 120, "Level_Refused_OutOfTurn")]
    [InlineData(ProtocolType.CS_REQ_REPEAT_BATTLE, 1020, "Level_Refused_OutOfTurn")]
    [InlineData(ProtocolType.CS_REQ_REPEAT_BATTLE, 7000, Refusal.Malformed)]
    [InlineData(ProtocolType.CS_REQ_ADD_REPEAT_BATTLE_COUNT, -1, Refusal.Malformed)]
    [InlineData(ProtocolType.CS_TUITU_REWARD_REQUEST, 1, "Level_Refused_ChestEmpty")]
    [InlineData(ProtocolType.CS_TUITU_REWARD_REQUEST, 3, "Level_Refused_ChestStars")]
    [InlineData(ProtocolType.CS_TUITU_REWARD_REQUEST, 901, Refusal.Malformed)]
    [InlineData(ProtocolType.CS_MASTER_LEVEL_CHEST, 903, "Level_Refused_ChestStars")]
    [InlineData(ProtocolType.CS_MASTER_LEVEL_CHEST, 951, "Level_Refused_ChestStars")]
    [InlineData(ProtocolType.CS_MASTER_LEVEL_REPEAT_BATTLE, 9001, "Level_Refused_Stars")]
    [InlineData(ProtocolType.CS_MASTER_LEVEL_REPEAT_BATTLE, 9008, "Level_Refused_OutOfTurn")]
    [InlineData(ProtocolType.CS_Challenge_RepeatLevel, 10, Refusal.Malformed)]
    public void ARefusalSaysWhyAndCostsNothing(ProtocolType request, int number, string reason)
    {
        using var demo = GameClient.Enter(_host, "demo");
        var orders = demo.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).nMilitaryOrder;

        demo.Send(request, number);

        Assert.Equal(reason, demo.Refusal());
        _host.As(demo, turn => Assert.Equal(orders, Assets.Held(turn.Player, ERewardType.RT_Junling)));
    }

    [Fact]
    public void SweepsRunOutAndOrdersBringMore()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.CatchUp();
        _host.As(demo, turn => Sweeps.Use(turn, CampaignLevels.SweepsADay - 4));

        demo.Send(ProtocolType.CS_REQ_REPEAT_BATTLE, 0, 0);
        Assert.Equal("Level_Refused_NoSweeps", demo.Refusal());
        demo.Send(ProtocolType.CS_REQ_ADD_REPEAT_BATTLE_COUNT, 2);
        Assert.Equal([14, 2], demo.Wait(EGameEvent.GE_RepeatBattle).intparam!);
        demo.Send(ProtocolType.CS_REQ_REPEAT_BATTLE, 0, 0);
        Assert.Equal([9, 2], demo.Wait(EGameEvent.GE_RepeatBattle).intparam!);
    }

    [Fact]
    public void AHolidayHasSoManyAttemptsADay()
    {
        using var demo = GameClient.Enter(_host, "demo");

        demo.Send(ProtocolType.CS_REQ_REPEAT_BATTLE, 20000, 0);
        demo.Wait(ProtocolType.SC_RLT_REPEAT_BATTLE);
        Begin(demo, 20001);

        Assert.Equal("UI_Kungfu_EnterCountOut_Tip", demo.Refusal());
    }

    [Fact]
    public void ALadderIsSweptAsFarAsItWasClearedAndBeginsAnewEachDay()
    {
        const int Ladder = 3;
        using var demo = GameClient.Enter(_host, "demo");
        for (var rung = 1; rung <= 6; rung++)
        {
            demo.Send(ProtocolType.CS_Challenge_RepeatLevel, Ladder);
        }

        Assert.Equal("UI_Challenge_CannotRepeat", demo.Refusal());
        demo.Send(ProtocolType.CS_Challenge_Index, Ladder);
        Begin(demo, 7000 + (15 * Ladder) + 14, EBattleType.EBT_Challenge);
        Assert.Equal(Refusal.OpponentChanged, demo.Refusal());
        Begin(demo, 7000 + (15 * Ladder) + 5, EBattleType.EBT_Challenge);
        Assert.True(demo.Fight(_host).bWin);
        demo.Wait(EGameEvent.GE_Challenge);
        Assert.Equal((9, 7, 6), State());

        demo.Command("time 24");
        demo.Wait(EGameEvent.GE_ServerTime);
        demo.Wait(ProtocolType.SC_CHALLENGE_ASSET);
        Assert.Equal((15, 1, 6), State());

        (int Left, int Next, int Best) State()
        {
            var told = demo.Last<ChallengeDataAsset>(ProtocolType.SC_CHALLENGE_ASSET);
            return (told.iChallengeCount, told.ChallengeLevels![Ladder].iValue, told.ChallengeMaxLevelRecords![Ladder].iValue);
        }
    }

    [Fact]
    public void AMastersGoalBringsTheSixthStarAndTheFirstWinALetter()
    {
        using var demo = GameClient.Enter(_host, "demo");
        _host.As(demo, turn => (MasterLevels.Of(turn.Player).nLevelStars, MasterLevels.Of(turn.Player).nOpenLevel) = (null, 0));

        Begin(demo, 9000, EBattleType.EBT_MASTER_LEVEL);
        var report = demo.Fight(_host);
        demo.CatchUp();

        var masters = demo.Last<MasterLevelInfo>(ProtocolType.SC_MASTER_LEVEL_INFO);
        Assert.Equal(6, report.battledata!.attack!.warriors!.Count);
        Assert.Equal((6, 1, 9), (masters.nLevelStars![0], masters.nOpenLevel, masters.nChance));
        _host.As(demo, turn => Assert.Single(Mails.Of(turn.Player), mail => mail.iFormIndex == 901));
    }

    /// <summary>Otherwise his share of the damage would get out of reach as the player's army grows.</summary>
    [Theory]
    [InlineData(9001, true)]
    [InlineData(9003, false)]
    public void AGuestWhoseBlowsAreTheGoalGrowsWithTheArmyThatHeJoins(int level, bool grows)
    {
        using var demo = GameClient.Enter(_host, "demo");
        _host.As(demo, static turn => MasterLevels.Of(turn.Player).nOpenLevel = 9);
        Begin(demo, level, EBattleType.EBT_MASTER_LEVEL);
        var battle = demo.Wait<BattleInfo>(ProtocolType.SC_PRO_BATTLE_INFO).battledata!;
        _host.As(demo, _ =>
        {
            var guest = battle.attack!.warriors!.Concat(battle.npc?.warriors ?? [])
                .First(warrior => CSVMasterLevel.Instance().GetItem(level)!.arrExWarriors.Contains(warrior.csvid));
            Assert.Equal(grows, guest.nForce > (int)CSVLevelWarriors.Instance().GetItem(guest.csvid)!.fForce);
        });
    }

    [Fact]
    public void FiveTimesEnterTheSpeedRankingWhichPaysWhenTheSeasonTurns()
    {
        using var demo = GameClient.Enter(_host, "demo");
        var chapter = demo.Last<MasterLevelInfo>(ProtocolType.SC_MASTER_LEVEL_INFO).nMirror;
        var seconds = 0;
        for (var place = 0; place < CampaignLevels.PerMasterChapter; place++)
        {
            Begin(demo, 9000 + (5 * chapter) + place, EBattleType.EBT_MASTER_MIRROR);
            seconds += demo.Fight(_host).iround / 4;
        }

        demo.Send(ProtocolType.CS_TOPLIST_QUERY, (int)ERankType.ERT_SpeedLevel);
        Assert.Equal(seconds, demo.Wait<SCTopList>(ProtocolType.SC_TOPLIST_REP).topItems!.Single().score);

        demo.Command("time 168");
        var masters = demo.Wait<MasterLevelInfo>(ProtocolType.SC_MASTER_LEVEL_INFO);
        Assert.Equal((1 - chapter, 0), (masters.nMirror, masters.nMirrorStars!.Sum()));
        _host.As(demo, turn =>
            Assert.Contains(Mails.Of(turn.Player), static mail => mail.iFormIndex == MasterLevels.Settings.nChampionMail));
    }

    [Fact]
    public void WhoHasNotComeToTheSeasonsChapterRacesThroughTheFirstOutsideTheRanking()
    {
        using var demo = GameClient.Enter(_host, "demo");
        _host.As(demo, static turn => MasterLevels.Of(turn.Player).nOpenLevel = 5);
        var ranked = 0;
        for (var season = 0; season < 2; season++)
        {
            demo.Command("time 168");
            demo.CatchUp();
            _host.As(demo, static turn => MasterLevels.Of(turn.Player).nMirrorTime = [0, 9, 9, 9, 9]);
            Begin(demo, 9000, EBattleType.EBT_MASTER_MIRROR);
            Assert.True(demo.Fight(_host).bWin);
            demo.Send(ProtocolType.CS_TOPLIST_QUERY, (int)ERankType.ERT_SpeedLevel);
            ranked += demo.Wait<SCTopList>(ProtocolType.SC_TOPLIST_REP).topItems?.Count ?? 0;
        }

        Assert.Equal(1, ranked);
    }

    [Fact]
    public void ASpeedLevelThatIsWonOverTheSeasonsEndStillOpensItsChest()
    {
        using var demo = GameClient.Enter(_host, "demo");
        var masters = demo.Last<MasterLevelInfo>(ProtocolType.SC_MASTER_LEVEL_INFO);
        _host.As(demo, static turn => MasterLevels.Of(turn.Player).nMirrorStars = [0, 3, 3, 3, 0]);
        Begin(demo, 9000 + (5 * masters.nMirror), EBattleType.EBT_MASTER_MIRROR);
        var report = demo.Fight(_host, report: false);
        demo.Command("time 168");
        demo.CatchUp();
        _host.As(demo, static turn => Mails.Of(turn.Player).Clear());

        demo.Send(ProtocolType.CS_REAL_BATTLE_INFO, report);
        Assert.Equal("Speed_SeasonOver", demo.Refusal());
        _host.As(demo, static turn =>
        {
            Assert.Equal(0, MasterLevels.Of(turn.Player).nMirrorStars!.Sum());
            Assert.Single(Mails.Of(turn.Player), static mail => mail.iFormIndex == 77);
        });
    }

    private static void Begin(GameClient client, int level, EBattleType type = EBattleType.EBT_PVE) =>
        client.Send(ProtocolType.CS_BATTLE, new CSBattle { battleType = (int)type, battleValue = level });
}
