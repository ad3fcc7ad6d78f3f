using Engine;
using Shared;
using Widgets;
using Xunit;
using static Client.LogicDllInterface;

namespace Client.Tests.battle;

public sealed class HudTests : FlowTest
{
    [Theory]
    [InlineData(0, 0)]
    [InlineData(3.9995f, 16)]
    [InlineData(4.3f, 17)]
    [InlineData(5.6f, 22)]
    [InlineData(12.5f, 48)]
    public void Morale_is_shown_in_quarters(float morale, int quarters) => Assert.Equal(quarters, MoraleCells.QuartersOf(morale));

    [Fact]
    public void A_general_is_chosen_and_casts_when_the_morale_is_there()
    {
        Begin(Skirmish());
        Until(() => GetMorale(0) > 3.3f);
        var panel = Hud.m_kPanelNormal;
        Assert.Equal(("Ji An", "Huo Lie", "3/12"),
            (panel.m_kLabMyName.text, panel.m_kLabEnemyName.text, panel.m_kLabMorale.text));
        Assert.Equal(["full", "full", "full", "25%", "empty"],
            panel.m_kGridMorale.Children.Take(5).Select(cell => cell.Owner.Get<UISprite>()!.Sprite));
        var skill = CSVSkill.Instance().GetItem(1006)!;
        Assert.Equal((2, skill.strName), (Hud.m_kUIBtn.Count, Hud.m_kUIBtn[1].m_kSkillName.text));

        Tap("General2");
        Tap(nameof(Hud.m_kSkillCastBtn));
        Assert.Equal((Red + 1, true, false),
            (Hud.m_nSelectedWarrior, Hud.m_kUIBtn[1].m_SkillDescRoot.Active, Hud.m_kSkillCastBtnFx.Active));

        Until(() => Hud.m_kSkillCastBtnFx.Active);
        Assert.Equal(0, GetSkillCastCount(0));
        Tap(nameof(Hud.m_kSkillCastBtn));
        Tick(8);
        var show = Scenes.All<UISkillCast>().Single();
        Assert.Equal((1, -1, skill.strName), (GetSkillCastCount(0), Hud.m_nSelectedWarrior, show.m_kSkillTitle.text));
        Assert.Equal((false, false, "skillcast"), (Hud.m_kObjWarriors.Active, Hud.m_kBtnExit.Active, show.m_kSkillBG.Sprite));

        Until(() => show.m_kDescRoot.Active);
        Assert.Equal(($"{skill.strName} - {At(Red + 1).GetName()}", skill.strBrife),
            (show.m_kSkillName.text, show.m_kSkillDesc.text));
        Tick(20);
        Assert.True(Hud.m_kObjWarriors.Active);
    }

    [Fact]
    public void A_general_who_was_let_go_does_not_cast()
    {
        var battle = Skirmish();
        battle.attack!.init_morale = 12;
        Begin(battle);
        Tick(12);
        Tap("General1");
        Tap("General1");
        Tap(nameof(Hud.m_kSkillCastBtn));
        Tick(5);
        Assert.Equal((-1, 0), (Hud.m_nSelectedWarrior, GetSkillCastCount(0)));
    }

    [Fact]
    public void The_friend_helps_once()
    {
        var (battle, friend) = (Skirmish(), Troop(EMiliType.MT_QiangBing, -20));
        friend.nLevel = 0;
        battle.npc = new() { warriors = [friend] };
        Begin(battle);
        Tick(12);
        Tap(nameof(Hud.m_kSkillFriendCastBtn));
        Tick(70);
        Tap("General1");
        Assert.Equal((1, false), (GetSkillCastCount(2), Hud.m_kSkillFriendCastBtn.Active));
    }

    [Fact]
    public void Speed_and_automatic_casting_are_kept_for_the_next_battle()
    {
        Begin(Skirmish());
        Tick(12);
        Tap(nameof(Hud.m_kSwitchTimeSpeed));
        Tap(nameof(Hud.m_kAutoBtn));
        Tap("Attribute");
        Assert.Equal(("x2", 2, "Auto", "bt_Attr2"),
            (Hud.m_kLabTimeSpeed.text, FrameTime.Scale, Hud.m_kLabAutoType.text, Hud.m_kSprAttrChangeList[0].Sprite));
        UntilResult();
        Assert.True(GetSkillCastCount(0) > 0);
        Assert.Equal(1, FrameTime.Scale);
        Leave();

        Begin(Skirmish());
        Assert.Equal((2, "Auto"), (FrameTime.Scale, Hud.m_kLabAutoType.text));
        Assert.Equal((1, false), (new SYSBattleSystem().BattleSpeedLevel, new SYSBattleSystem().GetAuto(false)));
        Tap(nameof(Hud.m_kSwitchTimeSpeed));
        Tap(nameof(Hud.m_kAutoBtn));
        Assert.Equal(("x1", 1, "Manual"), (Hud.m_kLabTimeSpeed.text, FrameTime.Scale, Hud.m_kLabAutoType.text));
    }

    [Fact]
    public void Leaving_the_arena_warns_and_is_a_defeat()
    {
        Begin(Skirmish(EBattleType.EBT_Arena_PVP));
        Tick(12);
        Tap(nameof(Hud.m_kBtnExit));
        Tick(5);
        Assert.Contains("counts as a defeat. What it cost is gone.", Sight.Describe(), StringComparison.Ordinal);
        Tap("m_confirmBtn");
        UntilResult();
        Assert.Equal((true, false), (Result.m_kPanelLose.Active, Result.m_kObjWin.Active));
        Assert.Equal(5, Result.m_kLoseStars.Count(star => star.Active));
    }

    [Fact]
    public void A_battle_alone_waits_for_the_answer()
    {
        Begin(Skirmish());
        Tick(12);
        Tap(nameof(Hud.m_kBtnExit));
        Tick(5);
        var round = GetCurResolvedRound();
        Tick(50);
        Assert.Equal(round, GetCurResolvedRound());
        Tap("m_cancelBtn");
        Tick(20);
        Assert.InRange(GetCurResolvedRound(), round + 1, int.MaxValue);
    }

    [Fact]
    public void The_question_of_leaving_goes_with_a_battle_that_cannot_wait()
    {
        Begin(Skirmish(EBattleType.EBT_Guild));
        Tick(12);
        Tap(nameof(Hud.m_kBtnExit));
        UntilResult();
        Assert.False(Manager.IsConfirmAskUIOpen());
        Assert.True(UIFinger.CanTap(nameof(Result.m_kBtnOKWin)));
    }

    [Fact]
    public void A_record_that_no_archive_gave_runs_to_its_end()
    {
        Begin(Skirmish(EBattleType.EBT_Kungfu, EDllRunMode.RM_REPLAY));
        Tick(45);
        Assert.False(UIFinger.CanTap(nameof(Hud.m_kBtnExit)));
    }

    [Fact]
    public void When_the_chosen_general_falls_the_friend_waits_for_another_choice()
    {
        var (battle, friend) = (Skirmish(), Troop(EMiliType.MT_QiangBing, -20));
        friend.nLevel = 0;
        battle.npc = new() { warriors = [friend] };
        Begin(battle);
        Tick(12);
        Tap("General1");
        Tick(2);
        Assert.True(Hud.m_kSkillFriendCastBtn.Active);
        At(Red).SetAllDeath();
        Tick(3);
        Assert.Equal((false, false), (Hud.m_kSkillFriendCastBtn.Active, Hud.m_kUIBtn[0].m_SkillDescRoot.Active));
        Tap("General2");
        Tick(2);
        Assert.True(Hud.m_kSkillFriendCastBtn.Active);
    }

    [Fact]
    public void A_replay_shows_both_sides_and_lets_comments_drift()
    {
        Battle.SetBattleRecordComment(["First", "", "[ff0000]Third"]);
        Begin(Skirmish(EBattleType.EBT_GLOBAL_ARENA, EDllRunMode.RM_REPLAY));
        Tick(45);
        var panel = Hud.m_kPanelReplay;
        Assert.Equal(("Ji An", "Huo Lie", 2, 1), (panel.m_kLabRedName.text, panel.m_kLabBlueName.text,
            panel.m_kGridRed.Children.Count, panel.m_kGridBlue.Children.Count));
        Assert.Equal("full02", panel.m_kGridBlueMorale.Children[0].Owner.Get<UISprite>()!.Sprite);
        Assert.Equal(["First", "[ff0000]Third"],
            Scenes.All<UICommentItem>().Select(line => line.m_kLabContent.text).Order(StringComparer.Ordinal));
        Assert.DoesNotContain(["General1", nameof(Hud.m_kAutoBtn)], UIFinger.CanTap);
        Assert.True(UIFinger.CanTap(nameof(Hud.m_kBtnExit)));

        Hud.m_kObjWeather.SetActive(true);
        Assert.True(ContentBounds.Of(Hud.Transform, Hud.m_kObjWeather.Transform).Max.Y
            < ContentBounds.Of(Hud.Transform, panel.m_kGridRed.Transform).Min.Y);

        foreach (var length in Enumerable.Range(1, 20))
        {
            MessageHelper.Broadcast(MessageName.MN_GetNewDateMsg, string.Concat(Enumerable.Repeat("Word ", 1 + (length * 7 % 10))));
        }

        List<Bounds> lines = [];
        for (var second = 0; second < 12; second++)
        {
            Tick(10);
            lines = [.. Scenes.All<UICommentItem>().Select(static line => Place(line.m_kSprBg.Owner)).OrderBy(static line => line.Min.X)];
            Assert.All(lines, static line => Assert.True(line.Max.Y < Place(Hud.m_kObjWeather).Min.Y, "A comment flies over the weather."));
            Assert.All(lines.GroupBy(static line => MathF.Round(line.Min.Y)), static lane => Assert.All(lane.Zip(lane.Skip(1)),
                static pair => Assert.True(pair.First.Max.X < pair.Second.Min.X, "Two comments lie on each other.")));
        }

        Assert.True(lines.Count > 5);

        // What is still waiting was said about this battle.
        Assert.Empty(Battle.GetBattleRecordComment());

        Until(() => At(Blue).GetHPPercent() < 0.5f);
        Tick(1, 0);
        Assert.Equal(At(Blue).GetHPPercent(), panel.m_kGridBlue.Children[0].Owner.GetBelow<UISlider>()!.value, 0.001f);

        static Bounds Place(SceneObject part) => ContentBounds.Of(Hud.Transform, part.Transform);
    }
}
