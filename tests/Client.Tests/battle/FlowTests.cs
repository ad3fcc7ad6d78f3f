using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;
using static Client.LogicDllInterface;

namespace Client.Tests.battle;

public sealed class FlowTests : FlowTest
{
    // With every kind of action on its way, a fault in any handler shows as a wrong bar or a logged error.
    [Theory]
    [InlineData(0)]
    [InlineData(12)]
    [InlineData(24)]
    public void The_field_shows_the_lives_that_the_rules_have(int from)
    {
        for (var seed = from; seed < from + 12; seed++)
        {
            var battle = RandomBattles.Draw(seed);
            battle.runmode = (int)EDllRunMode.RM_AUTO;
            Begin(battle);
            Until(() => Stage != StateID.BT_SID_FIGHTING, 0.3f);
            foreach (var id in Enum.GetValues<ESide>().SelectMany(side => Battle.GetSideGids(side) ?? []))
            {
                Assert.True(MathF.Abs(GetHP(id) - Math.Max(0, At(id).GetHP())) < 2,
                    $"{id} of battle {seed} has {GetHP(id)} and shows {At(id).GetHP()}.");
                Assert.Equal(GetHP(id) <= 0, At(id).m_bWarriorDead);
            }

            Tick(15);
            Leave();
        }
    }

    [Fact]
    public void Frame_rate_speed_and_pauses_change_nothing()
    {
        var battle = RandomBattles.Draw(5);
        battle.runmode = (int)EDllRunMode.RM_AUTO;
        Battle.Fight(battle, false, false);
        DoServerVerify();
        var expected = (GetCurResolvedRound(), GetHP(Red), GetHP(Blue), GetSkillCastCount(0));
        foreach (var (step, speed) in new[] { (0.05f, 2), (0.3f, 1) })
        {
            Battle.BattleSpeedLevel = speed;
            Begin(battle);
            Tick(20);
            MessageHelper.Broadcast(MessageName.MN_BattlePause, true);
            var round = GetCurResolvedRound();
            Tick(20);
            Assert.Equal((round, speed), (GetCurResolvedRound(), (int)FrameTime.Scale));
            MessageHelper.Broadcast(MessageName.MN_BattlePause, false);
            UntilStageEnds(step);
            Assert.Equal(expected, (GetCurResolvedRound(), GetHP(Red), GetHP(Blue), GetSkillCastCount(0)));
            Assert.Equal(1, FrameTime.Scale);
            Leave();
        }
    }

    [Fact]
    public void For_makers_a_battle_begins_with_a_look_at_both_armies()
    {
        var shows = 0;
        EventCenter.Battlefield.OpeningShowCompletedEvent += Count;
        BattleStateManager.ShowsAround = true;
        try
        {
            Begin(Skirmish());
            Assert.Equal((1, true), (shows, Running.IsEffectFinished()));
            BattleStateManager.ShowsAround = false;
            Leave();
            Begin(Skirmish());
            Assert.Equal(1, shows);
        }
        finally
        {
            BattleStateManager.ShowsAround = false;
            EventCenter.Battlefield.OpeningShowCompletedEvent -= Count;
        }

        void Count() => shows++;
    }

    [Fact]
    public void Only_the_first_request_of_a_round_is_heard()
    {
        var battle = Skirmish();
        battle.attack!.init_morale = 12;
        Begin(battle);
        MessageHelper.Broadcast(MessageName.MN_RequestSkillCast, Red + 1);
        MessageHelper.Broadcast(MessageName.MN_RequestSkillCast, Red);
        Until(() => GetCurResolvedRound() >= 4);
        GetSkillCastItem(0, 0, out var round, out var caster);
        Assert.Equal((1, 1, Red + 1), (GetSkillCastCount(0), round, caster));
    }

    [Fact]
    public void A_drum_stands_on_after_its_beat_and_a_trap_is_gone_when_it_has_sprung()
    {
        const int Caltrops = 1, DrumCart = 6, FirstBeat = 40;
        var battle = Skirmish();
        battle.attack!.warriors!.Concat(battle.defence!.warriors!).ToList().ForEach(static troop => troop.nTroops = 9000);
        battle.attack.equipments = [new EquipDesc { csvid = DrumCart, posx = -15 }, new EquipDesc { csvid = Caltrops }];
        Begin(battle);
        var pieces = Running.GetEquipmentManager()!.GetEquipDataList();
        Assert.Equal([true, true], pieces.Select(static piece => piece.mModelGo?.Active));
        Until(() => GetCurResolvedRound() > FirstBeat + 1);
        Assert.Equal([true, null], pieces.Select(static piece => piece.mModelGo?.Active));
    }

    [Theory]
    [InlineData(EBattleType.EBT_PVE, EDllRunMode.RM_AUTO, StateID.BT_SID_LOTTERY)]
    [InlineData(EBattleType.EBT_PVE, EDllRunMode.RM_REPLAY, StateID.BT_SID_EXIT)]
    [InlineData(EBattleType.EBT_Activity, EDllRunMode.RM_AUTO, StateID.BT_SID_EXIT)]
    [InlineData(EBattleType.EBT_Arena_PVP, EDllRunMode.RM_AUTO, StateID.BT_SID_EXIT)]
    public void What_follows_the_result_depends_on_the_battle(EBattleType type, EDllRunMode mode, StateID next)
    {
        Game.m_bLoadingScene = true;
        if (next == StateID.BT_SID_EXIT)
        {
            Errors.Expect("[scene is loading]");
        }

        Begin(Skirmish(type, mode));
        UntilResult();
        Tap(nameof(UIBattleResult.m_kBtnOKWin));
        Tick(3);
        Assert.Equal(next, Stage);
    }

    [Fact]
    public void Formations_and_encouragement_come_before_the_first_round()
    {
        var battle = Skirmish(mode: EDllRunMode.RM_AUTO);
        (battle.attack!.pid, battle.attack.battle_formation, battle.defence!.battle_formation, battle.attack.extramorale) =
            (5, 1, 2, 2);
        Battle.Fight(battle, false, false);
        new SceneObject("Battlefield").Add<Battlefield>();
        Until(() => Battlefield.Current is { IsInitialized: true });
        Tick(20);
        var versus = Scenes.All<UIBattleFormationTip>().Single();
        Assert.Equal((StateID.BT_SID_FORMATION, "Two Banks", "The Heron"),
            (Stage, versus.m_kRedName.text, versus.m_kBlueName.text));
        Tick(30);
        Assert.Equal((StateID.BT_SID_ENCOURAGE, "2", 0),
            (Stage, Scenes.All<UIBattlefieldEncourage>().Single().m_kAddMoraleNum.text, GetCurResolvedRound()));
        Tick(20);
        Assert.Equal(StateID.BT_SID_FIGHTING, Stage);
        Assert.Empty(Scenes.All<UIBattlefieldEncourage>());
    }

    [Fact]
    public void A_formation_with_art_has_the_screen_to_itself_until_the_fight()
    {
        var row = CSVBattleFormation.Instance().GetItem(1)!;
        (row.bFullScreenFx, row.strArtName, row.strArtDesc, row.fStateTime) = (true, "Two Banks", row.strBattleIcon, 2);
        var battle = Skirmish(mode: EDllRunMode.RM_AUTO);
        (battle.attack!.pid, battle.attack.battle_formation) = (5, row.id);
        var layers = Eye.LayerMask;
        Battle.Fight(battle, false, false);
        new SceneObject("Battlefield").Add<Battlefield>();
        Until(() => Battlefield.Current is { IsInitialized: true } && Stage == StateID.BT_SID_ENCOURAGE);
        Tick(15);
        Assert.Equal((StateID.BT_SID_ENCOURAGE, 0), (Stage, Eye.LayerMask));
        Assert.Equal("Two Banks", Scenes.All<UILabel>().Single(label => label.Owner.Name == "Label_Title").text);
        Tick(10);
        Assert.Equal((StateID.BT_SID_FIGHTING, layers), (Stage, Eye.LayerMask));
        Assert.False(Manager.IsUIOpen(FULLSCREENUI.UI_Battle_Formation_Art_Panel, false));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_a_lost_field_turns_grey(bool givesUp)
    {
        Begin(Skirmish());
        if (givesUp)
        {
            Battle.OnReqEndBattle(EBattleType.EBT_Casual_Fight);
        }

        UntilResult();
        Assert.Equal((!givesUp, givesUp), (Battle.m_bWin, Scenes.Look.Saturation == 0));
    }

    [Fact]
    public void The_demonstration_plays_to_its_victory()
    {
        Game.m_bLoadingScene = true;
        Errors.Expect("[scene is loading]");
        Battle.ShowLocalBattleInfo(0);
        new SceneObject("Battlefield").Add<Battlefield>();
        Until(() => Battlefield.Current is { IsInitialized: true } && Stage == StateID.BT_SID_RESULT, 0.3f);
        Tick(45);
        Tap(nameof(UIBattleResult.m_kBtnOKWin));
        Tick(3);
        Assert.Equal((true, StateID.BT_SID_EXIT), (Battle.m_bWin, Stage));
    }

    [Fact]
    public void A_strange_record_that_is_not_refused_plays_to_its_end()
    {
        Action<BattleData>[] oddities =
        [
            record => record.attack!.warriors!.AddRange(Enumerable.Repeat(record.attack.warriors[0], 20)),
            record => record.defence!.warriors!.AddRange(Enumerable.Repeat(record.defence.warriors[0], 20)),
            record => (record.attack!.pid, record.attack.battle_formation, record.attack.weather_pool, record.attack.head) = (5, 99, 99, 99),
            record => (record.attack!.pname, record.attack.init_morale, record.limitround) = (null, float.NaN, -3),
            record => record.attack!.warriors!.ForEach(w =>
                (w.nAdvLevel, w.nSoldierLevel, w.nCardSkin, w.nController) = (99, -1, 99, 99)),
            record => record.attack!.warriors!.ForEach(w => (w.fStartPosX, w.nForce, w.passiveskills) = (-1e9f, -5, [987654])),
            record => record.attack!.skillQueue = new() { items = [new() { casterGID = 777, castFrame = -4 }] },
            record => record.type = (int)EBattleType.EBT_Bandit,
            record => record.type = (int)EBattleType.EBT_MASTER_LEVEL,
        ];
        Game.m_bLoadingScene = true;
        Errors.Expect("[scene is loading]");
        foreach (var oddity in oddities)
        {
            var record = Skirmish();
            record.limitround = 20;
            oddity(record);
            Battle.WatchRecord(record.Recorded(), true, null, false);
            Assert.Equal(0, GetCurResolvedRound());
            new SceneObject("Battlefield").Add<Battlefield>();
            Until(() => Battlefield.Current is { IsInitialized: true } && Stage == StateID.BT_SID_RESULT, 0.3f);
            Tick(15);
            Leave();
        }
    }

    [Fact]
    public void The_end_leaves_every_fifth_round_in_a_file()
    {
        var battle = Skirmish();
        battle.id = "b7";
        Begin(battle);
        UntilResult();
        var (id, win, data) = VerifyDump.Read()!.Value;
        Assert.Equal(("b7", "1"), (id, win));
        Assert.Equal((GetCurResolvedRound() + 4) / 5, data.Split("\n\n", StringSplitOptions.RemoveEmptyEntries).Length);
    }

    private static void UntilStageEnds(float step)
    {
        Until(() => Stage != StateID.BT_SID_FIGHTING, step);
        Tick(15);
    }
}
