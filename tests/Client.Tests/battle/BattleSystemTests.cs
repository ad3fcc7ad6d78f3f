using Client.Tests.ui;
using Shared;
using velmorprotocol;
using Xunit;
using static Client.SYSBattleSystem;

namespace Client.Tests.battle;

public sealed class BattleSystemTests : WindowTest
{
    private const int Caltrops = 1, PitchPot = 3, ArrowTower = 4;

    private static SYSBattleSystem Battle => SYSBattleSystem.Instance();

    [Theory]
    [InlineData(Caltrops, 100, 9f, 0)]
    [InlineData(Caltrops, 101, 750f, 0)]
    [InlineData(Caltrops, 102, 750f, 0)]
    [InlineData(Caltrops, 700, 750f, 0)]
    [InlineData(PitchPot, 100, 100f, 32)]
    [InlineData(PitchPot, 101, 9f, 32)]
    [InlineData(PitchPot, 102, 100f, 9)]
    public void A_growth_reaches_only_the_effect_that_it_names(int row, int growth, float effect, int rounds)
    {
        var piece = new EquipEffect();
        Battle.FillEquipByCSV(piece, row, 0, 0, true);
        (piece.effects[0].effect, piece.effects[0].lifeRound) = row == Caltrops ? (750, 0) : (100, 32);
        Battle.AddEquipGrowth(piece, growth, 9);
        Assert.Equal((effect, rounds), (piece.effects[0].effect, piece.effects[0].lifeRound));
    }

    [Fact]
    public void Digits_become_bits() =>
        Assert.Equal((7, 0, 0, 10),
            (Battle._GetMiliFilter(123), Battle._GetMiliFilter(0), Battle._GetMiliFilter(-3), Battle.DecToBit(13)));

    [Fact]
    public void A_tower_is_a_warrior_and_the_enemys_trap_is_hidden()
    {
        var battle = RandomBattles.Draw(1);
        (battle.attack!.pid, battle.attack.equipments) =
            (PlayerData.Instance().GetPlayerID(), [new() { csvid = ArrowTower }, new() { csvid = Caltrops }]);
        battle.defence!.equipments = [new() { csvid = 999 }, new() { csvid = Caltrops }];
        var (generals, before) = (battle.attack.warriors!.Count, NetReciever.Serializer.Serialize(battle).ToArray());

        Battle.Fight(battle, false, false);
        Assert.Equal(generals + 1, Battle.GetSideGids(ESide.SIDE_Red)!.Count);
        Assert.Equal([true, false], Battle.GetEquips().Values.Select(piece => piece.visible));
        Assert.Equal(before, NetReciever.Serializer.Serialize(battle).ToArray());
        Assert.Equal(before, NetReciever.Serializer.Serialize(Battle.GetCleanBattleData()!).ToArray());
    }

    [Fact]
    public void A_late_warrior_is_in_no_list_until_he_comes()
    {
        var battle = RandomBattles.Draw(1);
        var generals = battle.attack!.warriors!;
        (battle.attack.equipments, generals[1].nJoinRound) = (null, 8);
        Battle.Fight(battle, false, false);
        Assert.Equal(generals.Count - 1, Battle.GetSideGids(ESide.SIDE_Red)!.Count);
        Assert.DoesNotContain(Battle.GetInitBattleWarrior(ESide.SIDE_Red, null)!, warrior => warrior.nJoinRound != 0);
    }

    [Fact]
    public void The_skills_of_two_formations_follow_them_whichever_attacks()
    {
        var row = CSVBattleFormationExtraPassiveSkill.Instance().m_kItems.Values.First(row => row.nBFType1 > row.nBFType2);
        Assert.Equal((row.nExPSkill1, row.nExPSkill2), Battle.GetBattleFormationExPSkill(row.nBFType1, row.nBFType2));
        Assert.Equal((row.nExPSkill2, row.nExPSkill1), Battle.GetBattleFormationExPSkill(row.nBFType2, row.nBFType1));
        Assert.Equal((1, 2),
            (Battle.GetFormationCounter(row.nBFType1, row.nBFType2), Battle.GetFormationCounter(row.nBFType2, row.nBFType1)));
        Assert.Equal(((0, 0), 0), (Battle.GetBattleFormationExPSkill(0, 99), Battle.GetFormationCounter(0, 99)));
    }

    [Fact]
    public void A_damaged_record_is_refused_and_changes_nothing()
    {
        Action<BattleData>[] damages =
        [
            record => record.defence = null, record => record.attack!.warriors = [],
            record => record.attack!.warriors![0].nSkillID = 987654, record => record.defence!.warriors![1].csvid = 987654,
            record => record.defence!.warriors![0].nMiliType = 40, record => record.attack!.warriors![0].fStartPosX = float.NaN,
            record => record.attack!.warriors![0].nTroops = -1,
            record => record.attack!.warriors![0].nJoinRound = 9, record => record.type = 99,
            record => record.npc = new() { warriors = [new() { csvid = 987654, nTroops = 1 }] },
            record => record.defence!.equipments = [new() { csvid = Caltrops, posy = float.PositiveInfinity }],
        ];
        Errors.Expect("battledata error.");
        foreach (var damage in damages)
        {
            var record = RandomBattles.Draw(1);
            damage(record);
            Battle.WatchRecord(record, false, null, false);
        }

        Assert.Null(Battle.GetRecordBattleData());
        Assert.False(Game.IsLoadingScene());
        Assert.Empty(SYSInfoSystem.Instance()._toasts);
    }

    [Fact]
    public void A_record_goes_on_without_a_warrior_whose_tactic_is_unknown()
    {
        Game.m_bLoadingScene = true;
        Errors.Expect("[scene is loading]");
        Errors.Expect("Unexist zhanfa:-5");
        var record = RandomBattles.Draw(10);
        var (attack, count) = (record.attack!, record.attack!.warriors!.Count);
        attack.skillQueue = new() { items = [new() { casterGID = 1, castFrame = 40 }, new() { casterGID = 3, castFrame = 50 }] };
        attack.warriors![0].nZhanfa = -5;

        // Whichever side wins without him.
        foreach (var won in new[] { false, true })
        {
            record.fromwin = won;
            Battle.WatchRecord(record, true, null, true);
        }

        var shown = Battle.GetRecordBattleData()!.attack!;
        Assert.Equal((count - 1, count - 1), (shown.warriors!.Count, Battle.GetSideGids(ESide.SIDE_Red)!.Count));
        Assert.Equal(2, shown.skillQueue!.items!.Single().casterGID);
    }

    [Fact]
    public void The_defender_watches_from_his_own_side_as_often_as_he_likes()
    {
        Game.m_bLoadingScene = true;
        Errors.Expect("[scene is loading]");
        var record = RandomBattles.Draw(10);
        (record.attack!.pid, record.defence!.pid) = (5, PlayerData.Instance().GetPlayerID());
        record.defence.skillQueue = new() { items = [new() { casterGID = 10002, castFrame = 50 }] };
        record.Recorded();
        for (var time = 0; time < 2; time++)
        {
            Battle.WatchRecord(record, true, ["Well fought"], true);
            var shown = Battle.GetRecordBattleData()!;
            Assert.Equal(("Huo Lie", !record.fromwin, 9, 2),
                (shown.attack!.pname, shown.fromwin, shown.runmode, shown.attack.skillQueue!.items![0].casterGID));
            Assert.Equal(-record.defence.warriors![0].fStartPosX, shown.attack.warriors![0].fStartPosX);
            Assert.Equal((-1, "Ji An"), (Battle.GetCurLevelID(), record.attack.pname));
        }
    }

    [Fact]
    public void A_record_with_allies_is_not_turned_for_they_would_change_sides()
    {
        Game.m_bLoadingScene = true;
        Errors.Expect("[scene is loading]");
        var record = RandomBattles.Draw(3);
        (record.attack!.pid, record.defence!.pid) = (5, PlayerData.Instance().GetPlayerID());
        Battle.WatchRecord(record.Recorded(), true, null, false);
        Assert.Equal("Ji An", Battle.GetRecordBattleData()!.attack!.pname);
    }

    [Fact]
    public void A_record_that_would_end_otherwise_by_todays_rules_says_so()
    {
        var record = RandomBattles.Draw(1).Recorded();
        record.fromwin = !record.fromwin;
        Battle.WatchRecord(record, false, null, false);
        Assert.False(Game.IsLoadingScene());
        Assert.StartsWith("This battle was fought under older rules", SYSInfoSystem.Instance()._toasts.Single().Text,
            StringComparison.Ordinal);
    }

    [Fact]
    public void Half_a_record_is_none() =>
        Assert.Null(ReadRecord(NetReciever.Serializer.Serialize(RandomBattles.Draw(1)).ToArray()[..100]));

    [Fact]
    public void The_eleventh_saved_battle_drops_the_first()
    {
        for (var seed = 0; seed <= Max_TmpBattleRecord_Count; seed++)
        {
            Battle.Fight(RandomBattles.Draw(seed), false, false);
            Battle.AddRecentlyBattle(new BattleInfo());
        }

        Assert.Equal(Enumerable.Range(1, 10).Reverse().Select(seed => $"battle{seed}"),
            Battle.GetSavedBattleData().Select(info => info.battledata!.id));
    }

    [Fact]
    public void The_demonstration_needs_no_server_and_the_player_wins_it()
    {
        Game.m_bLoadingScene = true;
        Errors.Expect("[scene is loading]");
        Battle.ShowLocalBattleInfo(0);
        LogicDllInterface.DoServerVerify();
        Assert.Equal((5, 5, true),
            (Battle.GetSideGids(ESide.SIDE_Red)!.Count, Battle.GetSideGids(ESide.SIDE_Blue)!.Count, Battle.m_bDemon));
        Assert.Equal(1, LogicDllInterface.GetRedSideWin());
    }

    [Fact]
    public void A_quiet_cast_waits_for_the_deaths_that_follow_it()
    {
        var quiet = CSVSkillCastQuietly.Instance().m_kItems.Values.First().nSkillID;
        SCBattleResult.Action Do(ActionType type, int value = 0) => new() { actionType = (int)type, actionValue = value };
        List<SCBattleResult.Action> round =
            [
                Do(ActionType.AT_SKILLCAST, quiet), Do(ActionType.AT_DEAD),
                Do(ActionType.AT_DEAD), Do(ActionType.AT_SKILLCAST, 1001), Do(ActionType.AT_DEAD),
            ];
        MakeSkillCastQuietly.Instance().RearrangeActions(round);
        Assert.Equal([0, 0, quiet, 1001, 0], round.Select(action => action.actionValue));
    }
}
