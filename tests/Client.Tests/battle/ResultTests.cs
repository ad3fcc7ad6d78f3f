using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.battle;

public sealed class ResultTests : FlowTest
{
    [Theory]
    [InlineData(true, 1, 1, "10110")]
    [InlineData(true, 2, 0, "11100")]
    [InlineData(true, 0, 2, "10011")]
    [InlineData(false, 2, 2, "00000")]
    public void The_stars_say_what_was_kept(bool won, int troops, int generals, string stars)
    {
        Begin(Skirmish());
        Running.ShowBattleResultUI(won, 0, troops, generals, 0, 0);
        Running.Enabled = false;
        Tick(15);
        Assert.Equal(stars,
            string.Concat(Result.m_kWinStars.Zip(Result.m_kLoseStars, (on, off) => on.Active ? "1" : off.Active ? "0" : "")));
    }

    [Theory]
    [InlineData(EMiliType.MT_QiangBing, EDefeatLesson.Arm)]
    [InlineData(EMiliType.MT_QiBing, EDefeatLesson.Arm, EDefeatLesson.WeakLink)]
    public void Nobody_is_told_to_raise_whom_the_enemy_beats(EMiliType lowest, params EDefeatLesson[] lessons)
    {
        var army = Army((EMiliType.MT_QiangBing, 8), (EMiliType.MT_QiangBing, 8), (lowest, 4));
        Assert.Equal(lessons,
            DefeatLessons.Of(army, Army((EMiliType.MT_GongBing, 8)), hasRoom: false).Select(static told => told.Lesson));

        // A strong rider at home takes his place against archers, a strong spearman doesn't.
        Assert.Equal((EDefeatLesson.Reserve, lessons[^1]), (
            DefeatLessons.Of(army, Army((EMiliType.MT_GongBing, 8)), false, (int)EMiliType.MT_QiBing)[^1].Lesson,
            DefeatLessons.Of(army, Army((EMiliType.MT_GongBing, 8)), false, (int)EMiliType.MT_QiangBing)[^1].Lesson));

        // A tower is no general.
        army.warriors!.Add(new WarriorDesc { nMiliType = (int)EMiliType.MT_GongBing, nLevel = 1, summonedunit = true });
        Assert.Equal(lessons,
            DefeatLessons.Of(army, Army((EMiliType.MT_GongBing, 8)), hasRoom: false).Select(static told => told.Lesson));

        static BattleTroop Army(params (EMiliType Arm, int Level)[] generals) => new()
        {
            zhanli = 100,
            warriors = [.. generals.Select(static one => new WarriorDesc { nMiliType = (int)one.Arm, nLevel = one.Level })],
        };
    }

    [Theory]
    [InlineData(EMiliType.MT_GongBing, EMiliType.MT_QiangBing, 100, "Cavalry beats them.\nThere is room for one more troop", true)]
    [InlineData(EMiliType.MT_GongBing, EMiliType.MT_QiBing, 100, "Change your formation")]
    [InlineData(EMiliType.MT_GongBing, EMiliType.MT_QiangBing, 400, "100% stronger")]
    [InlineData(EMiliType.MT_GongBing, EMiliType.MT_QiangBing, 400, "room for one more troop", true)]
    [InlineData(EMiliType.MT_GongBing, EMiliType.MT_QiBing, 100, "only level 4", false, 4)]
    public void A_defeat_tells_its_reason(
        EMiliType enemies, EMiliType own, int enemiesTroops, string reason, bool hasRoom = false, int? level = null)
    {
        var army = Army(own, 100);
        if (level is { } lower)
        {
            army.warriors![0].nLevel = 2 * lower;
            army.warriors.Add(new WarriorDesc { nMiliType = (int)own, nLevel = lower });
        }

        var advice = Reason(Army(enemies, enemiesTroops));
        Assert.Contains(reason, advice, StringComparison.Ordinal);

        // Nobody is told to raise a general without hearing where the souls come from.
        var poor = Reason(Army(enemies, enemiesTroops), hasSouls: false);
        Assert.Equal((true, advice.Contains("Raise", StringComparison.Ordinal)),
            (poor.Contains(reason, StringComparison.Ordinal), poor.Contains("for souls", StringComparison.Ordinal)));

        // A player who cast no skill hears that first, unless skills couldn't have helped him.
        Assert.Contains(enemiesTroops > 100 ? reason : "Click your generals",
            Reason(Army(enemies, enemiesTroops), moraleWasFull: true), StringComparison.Ordinal);

        // Nobody can raise the levels of borrowed generals.
        Assert.DoesNotContain("aise", DefeatReason.OfBorrowed(army, Army(enemies, enemiesTroops)), StringComparison.Ordinal);

        // Tired troops need rest before anything else.
        Assert.Contains("fought at 61%",
            DefeatReason.Of(army, Army(enemies, enemiesTroops), moraleWasFull: true, false, hasRoom, true, strength: 61),
            StringComparison.Ordinal);

        // Whoever has read both powers finds the same between them.
        (army, var enemy, hasRoom) = (Army(own, 100), Army(enemies, 100), false);
        (army.zhanli, enemy.zhanli) = (29_397, 39_198);
        Assert.Contains("33% stronger", Reason(enemy), StringComparison.Ordinal);
        Assert.StartsWith("Bai Lu is far stronger than Tan Qiao. Swap them in Troops.\nThe enemy was 33% stronger.",
            DefeatReason.Of(army, enemy, false, false, hasRoom, true, reserve: ("Bai Lu", "Tan Qiao", 0)), StringComparison.Ordinal);

        string Reason(BattleTroop enemy, bool hasSouls = true, bool moraleWasFull = false) =>
            DefeatReason.Of(army, enemy, moraleWasFull, timeWasUp: false, hasRoom, hasSouls);

        static BattleTroop Army(EMiliType arm, int troops)
        {
            var general = Troop(arm, 0);
            general.nTroops = troops;
            return new BattleTroop { warriors = [general] };
        }
    }

    /// <summary>A player who can't become strong enough in an evening isn't told to try again.</summary>
    [Theory]
    [InlineData(true, false, 0, "Raise your generals")]
    [InlineData(false, false, 0, "Win earlier levels again")]
    [InlineData(true, true, 0, "return later")]
    [InlineData(false, false, 18_500, "it brings 18,500 souls")]
    [InlineData(true, true, 18_500, "it brings 18,500 souls")]
    public void A_far_stronger_enemy_waits(bool hasSouls, bool isFar, int nextSouls, string advice) =>
        Assert.Contains(advice, DefeatReason.Of(new BattleTroop { zhanli = 100 }, new BattleTroop { zhanli = 134 }, false, false, false,
            hasSouls, 100, null, nextSouls, lead => isFar && lead == 34), StringComparison.Ordinal);

    [Theory]
    [InlineData(EBattleType.EBT_ANNIVER_Bandit)]
    [InlineData(EBattleType.EBT_PVE)]
    public void Only_the_festival_raid_names_its_damage(EBattleType type)
    {
        Begin(Skirmish());
        SYSBattleSystem.Instance().m_iBattleType = (int)type;
        Running.ShowBattleResultUI(true, 0, 2, 2, 0, 4200);
        Running.Enabled = false;
        Tick(15);
        var isRaid = type == EBattleType.EBT_ANNIVER_Bandit;
        Assert.Equal((isRaid, isRaid, "4200"),
            (Result.m_kScoreBg.Owner.Active, Result.m_kLabDamage.Owner.Active, Result.m_kLabDamage.text));
    }

    [Fact]
    public void A_victory_shows_the_victor_his_rewards_and_what_each_general_did()
    {
        Begin(Skirmish());
        Until(() => Stage == StateID.BT_SID_RESULT);
        Receive(ProtocolType.SC_MWEAPON_BATTLE_REWARD, Goods(ERewardType.RT_CardSoul, 120));
        Tick(15);
        Result.OnBtnClick(null);
        Tick(30);
        Assert.Equal((StateID.BT_SID_RESULT, "Ji An"), (Stage, Result.m_kLabName.text));

        Receive(ProtocolType.SC_MWEAPON_BATTLE_REWARD, Goods(ERewardType.RT_Money, 20));
        Tick(2);
        var icons = Scenes.All<UIBattleResultReward>().Single().m_kListIcon;
        Assert.Equal([(ERewardType.RT_CardSoul, 120), (ERewardType.RT_Money, 20)],
            icons.Select(icon => (icon.m_kData!.eType, icon.m_kData.nCount)));

        Tap(nameof(Result.m_kBtnSwitch));
        var columns = Result.m_lUIBattleResultStatisticsItems;
        LogicDllInterface.GetWarriorBattleResultStatistics(Red + 1, out var dealt, out _, out _, out _, out _);
        Assert.Equal((2, false), (columns.Count, Result.m_kObjStar.Active));
        Assert.Contains($"]{StringHelper.NumberShorthand((long)dealt)}", columns[1].m_kLableList[0].text, StringComparison.Ordinal);
        Tap(nameof(Result.m_kBtnSwitch));
        Assert.Equal((false, true), (Result.m_kPanelStatictis.Active, Result.m_kObjWin.Active));
    }

    /// <summary>Also beside a consolation, and after a fight in the top arena, which ends like a record.</summary>
    [Theory]
    [InlineData(EDllRunMode.RM_AUTO, true)]
    [InlineData(EDllRunMode.RM_REPLAY, false)]
    [InlineData(EDllRunMode.RM_REPLAY, true, EBattleType.EBT_Kungfu)]
    public void A_defeat_says_why_unless_it_is_only_watched(
        EDllRunMode mode, bool says, EBattleType type = EBattleType.EBT_TopArena)
    {
        var battle = Skirmish(type, mode);
        battle.attack!.warriors!.ForEach(static general => general.nTroops = 1);
        Begin(battle);
        UntilResult();
        Assert.Equal((says, true), (Result.m_kObjAdvice.Active, Result.m_kObjArms.Active));
        Receive(ProtocolType.SC_MWEAPON_BATTLE_REWARD, Goods(ERewardType.RT_CardSoul, 120));
        Tick(2);
        Assert.Equal((says, false), (Result.m_kObjAdvice.Active, Result.m_kObjArms.Active));
    }

    [Fact]
    public void A_record_of_others_in_which_the_attacker_lost_names_the_victor()
    {
        var battle = Skirmish(EBattleType.EBT_CupTeam, EDllRunMode.RM_REPLAY);
        battle.attack!.pid = 76;
        battle.attack.warriors!.ForEach(static general => general.nTroops = 1);
        Begin(battle);
        UntilResult();
        Assert.Equal((true, false, 5), (Result.m_kPanelLose.Active, Result.m_kObjWin.Active, Result.m_kLoseStars.Count(star => star.Active)));
        Assert.Equal((true, "Huo Lie has won."), (Result.m_kObjAdvice.Active, Result.m_kLabAdvice.text));
    }

    [Fact]
    public void The_best_figure_is_gold_and_the_first_three_have_shares()
    {
        List<GeneralStatistics> side =
            [new(1, 0, 0, [300, 5, 0, 80, 9]), new(2, 0, 0, [100, 5, 0, 90.9f, 9]), new(3, 0, 0, [0, 0, 0, 0, 9])];
        string[] Row(int column) => [.. side.Select(general => UIBattleResultStatisticsItem.Figure(general, side, column))];
        Assert.Equal(["[fedc6f]300 (75%)[-]", "[adf9d4]100[-] (25%)", "[adf9d4]0[-] (0%)"], Row(0));
        Assert.Equal(["[fedc6f]5 (50%)[-]", "[adf9d4]5[-] (50%)", "[adf9d4]0[-] (0%)"], Row(1));
        Assert.Equal(["[adf9d4]0[-]", "[adf9d4]0[-]", "[adf9d4]0[-]"], Row(2));
        Assert.Equal(["[adf9d4]80[-]", "[fedc6f]90[-]", "[adf9d4]0[-]"], Row(3));
    }

    [Fact]
    public void After_a_team_battle_each_head_shows_its_players_generals()
    {
        var battle = Skirmish(EBattleType.EBT_Bandit, EDllRunMode.RM_AUTO);
        battle.attack!.warriors![1].nController = 1;
        TeamMember Member(int seat, int player) =>
            new() { iPos = seat, kPlayerBase = new() { iPlayerId = player, strName = "Bai Lu", avatarInfo = new() } };
        SYSBuzhen.Instance().SetBuzhenBattleType(EBattleType.EBT_Bandit);
        SYSBuzhen.Instance().SetGeneralTeamInfo(0,
            new OneTeam { kMembers = [Member(1, (int)PlayerData.Instance().GetPlayerID()), Member(0, 9)] });
        Begin(battle);
        Tick(30);
        Assert.Equal((false, true), (Hud.m_kObjWarrior.Active, Hud.m_kBtnChat.Active));
        Assert.NotEmpty(Hud.m_kPanelNormal.m_kLabRoundTime.text);
        UntilResult();

        Tap(nameof(Result.m_kBtnSwitch));
        var heads = Result.m_kTeamMemberGrid.Owner.GetAllBelow<UIBattleResultPlayerHeadItem>();
        Assert.Equal([("Left wing", true, 1), ("Centre", false, 1.2f)],
            heads.Select(head => (head.m_kLable.text, head.m_kTexAdd.Active, head.Transform.LocalScale.X)));
        var own = Result.m_lUIBattleResultStatisticsItems.Single().m_kLableList[0].text;
        Assert.Null(UIFinger.Tap(heads[0].Owner));
        Tick(2);
        Assert.NotEqual(own, Result.m_lUIBattleResultStatisticsItems.Single().m_kLableList[0].text);
    }

    [Theory]
    [InlineData("m_kBtnWarriors")]
    [InlineData("m_kBtnFace")]
    public void Whoever_chooses_something_for_his_teams_chat_sees_the_battle_and_its_result(string button)
    {
        void Choose()
        {
            Tick(5);
            Tap(button);
            Tick(5);
            Assert.False(UIFinger.CanTap(button));
        }

        Manager.ShowTeamFightChat();
        Choose();
        SYSBuzhen.Instance().SetBuzhenBattleType(EBattleType.EBT_Bandit);
        Begin(Skirmish());
        Tap(nameof(Hud.m_kBtnChat));
        Choose();
        UntilResult();
        Tap(nameof(Result.m_kBtnSwitch));
    }

    [Fact]
    public void Figures_stand_beside_each_other_however_many_have_come()
    {
        var battle = Skirmish();
        for (var card = Card + 2; battle.attack!.warriors!.Count < 8; card++)
        {
            var called = Troop(EMiliType.MT_QiangBing, -10, card - Card);
            (called.csvid, called.nTroops) = (card, 100);
            battle.attack.warriors.Add(called);
        }

        Begin(battle);
        UntilResult();
        Tap(nameof(Result.m_kBtnSwitch));
        var columns = Result.m_lUIBattleResultStatisticsItems;
        Assert.Equal(8, columns.Count);
        Assert.True(columns[1].Transform.LocalPosition.X - columns[0].Transform.LocalPosition.X > columns[0].m_kLableList[0].width);
    }

    [Theory]
    [InlineData(EDllRunMode.RM_AUTO, true)]
    [InlineData(EDllRunMode.RM_REPLAY, false)]
    public void The_leader_of_a_team_is_asked_whether_his_friends_shall_come_again_unless_he_watches_a_record(
        EDllRunMode mode, bool isAsked)
    {
        TeamMember[] members =
        [
            new() { bIsCaptain = true, kPlayerBase = new() { iPlayerId = (int)PlayerData.Instance().GetPlayerID() } },
            new() { iPos = 1, kPlayerBase = new() { iPlayerId = 9 } },
        ];
        SYSBuzhen.Instance().SetBuzhenBattleType(EBattleType.EBT_Bandit);
        SYSBuzhen.Instance().SetGeneralTeamInfo(1, new OneTeam { iLevel = -1, kMembers = [.. members] });
        Begin(Skirmish(EBattleType.EBT_Bandit, mode));
        UntilResult();
        Result.OnBtnClick(null);
        Tick(3);
        Assert.Equal(isAsked,
            Sight.Labels().Any(static label => label.text.Contains("Invite the same team again?", StringComparison.Ordinal)));
        if (isAsked)
        {
            Assert.Equal(StateID.BT_SID_RESULT, Stage);
            Tap("m_confirmBtn");
        }

        Tick(10);
        Assert.NotEqual(StateID.BT_SID_RESULT, Stage);
    }

    [Fact]
    public void A_quick_fight_waits_ten_seconds_for_its_outcome()
    {
        var (led, quick) = (0, 0);
        var window = Manager.ShowAutoFightResultUI("Arena", () => led++, () => quick++)!.Get<UIAutoFightResult>()!;
        Tick(5);
        Tap("m_kBtnAuto");
        MessageHelper.Broadcast(MessageName.MN_AutoFightStart);
        Assert.Equal(("Arena", 1, true),
            (window.m_kLabResultTitle.text, quick, SYSInfoSystem.Instance().GetAutoFightAnimationPlaying()));
        Tick(105);
        Assert.True(window.m_kSelectPanel.Active);

        MessageHelper.Broadcast(MessageName.MN_AutoFightStart);
        Receive(ProtocolType.SC_GAME_EVENT,
            new GameEvent { eventtype = (int)EGameEvent.GE_ARENA_AUTO_BATTLE_RESULT, intparam = [0] });
        Tick(120);
        Assert.Equal((true, "Defeat."), (window.m_kResultPanel.Active, window.m_kLabResultTip.text));
        Assert.Null(UIFinger.Tap(window.m_kActions[0]));
        Tick(5);
        Assert.Equal((1, false), (led, Manager.IsUIOpen(FULLSCREENUI.UI_Auto_Fight_Result, true)));
    }

    private static RepeatBattleResult Goods(ERewardType type, int count) =>
        new() { resources = [new() { goodType = (int)type, count = count, param = [0] }] };
}
