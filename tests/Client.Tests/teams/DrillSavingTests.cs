using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Xunit;
using static Client.ECardAbility;

namespace Client.Tests.teams;

/// <summary>The drill's troops and their formation with the server that keeps them.</summary>
public sealed class DrillSavingTests : MainScreenTest
{
    private static SYSKungfuSystem Kungfu => SYSKungfuSystem.Instance();

    private static SYSYanwuBuzhen Drill => SYSYanwuBuzhen.Instance();

    private static List<SimpleTroop> Kept => Kungfu.GetTroopPlanData()!.kTroopPlan;

    private static List<WarriorDesc> Army =>
        SYSBuduiSystem.Instance().GetTroopWarriorList(EBattleType.EBT_Kungfu, Kungfu.GeCurTheme());

    [Fact]
    public void TroopsAreKeptOnceTheQuestionIsAnswered()
    {
        Play("demo");
        Command("draft 1");
        Kungfu.ShowBuduiUI((int)FULLSCREENUI.UI_Kungfu_Lobby);
        Settle();
        var slot = Kept.FindIndex(static troop => troop.iCounsellor != 0);
        var follower = Kept[slot].iCounsellor;
        TapAndSettle($"DrillCommander{slot + 1}", "DrillFollower2", "Choice0", "UISimpleCardSelect.m_kBtnOk", "m_kSaveBtn");
        Assert.Contains("generals are not placed", Question(), StringComparison.Ordinal);
        TapAndSettle("m_cancelBtn");
        Assert.Equal(follower, Kept[slot].iCounsellor);

        // What was changed isn't lost by mistake.
        TapAndSettle("m_kBtnClose");
        Assert.Contains("without saving", Question(), StringComparison.Ordinal);
        TapAndSettle("m_cancelBtn");

        // A refused save leaves him with his troops, whatever else is told meanwhile.
        Command("kungfu 0 3");
        TapAndSettle("m_kSaveBtn", "m_confirmBtn");
        Kungfu.SendGetKungfuInfoRequest();
        Settle();
        Assert.NotNull(UIYanwuBudui.Instance());
        Command("kungfu 0 0");
        TapAndSettle("m_kSaveBtn", "m_confirmBtn");
        Assert.Equal((0, null), (Kept[slot].iCounsellor, UIYanwuBudui.Instance()));
        Assert.True(Manager.IsUIOpened(FULLSCREENUI.UI_Kungfu_Lobby));
    }

    [Fact]
    public void WhoeverLeavesIsNotCalledToTheFormation()
    {
        Play("demo");
        Command("draft 1");
        Kungfu.ShowBuduiUI((int)FULLSCREENUI.UI_Kungfu_Lobby);
        Settle();

        // The run is over, so the troops that he has aren't taken again.
        Command("kungfu 0 3");
        TapAndSettle("m_kBuzhenBtn", "m_kBtnClose");
        Kungfu.SendGetKungfuInfoRequest();
        Settle();
        Assert.False(SYSBuzhen.Instance().HasBuzhenData());
    }

    [Fact]
    public void FromTheDraftTheWayLeadsOnToTheFormationAndBack()
    {
        Play("demo");
        Command("draft 1");
        Manager.ShowUI(FULLSCREENUI.UI_Kungfu_Budui, (int)FULLSCREENUI.UI_Kungfu_Fight, 0);
        Settle();
        Assert.True(Drill.m_bFirstEnterBuzhen);
        TapAndSettle("m_kSaveBtn", "m_confirmBtn");
        Assert.Equal((EBattleType.EBT_Kungfu, true, YanwuBuzhenMode.AwayFighting),
            (SYSBuzhen.Instance().GetBuzhenBattleType(), SYSBuzhen.Instance().HasBuzhenData(), Drill.GetMode()));
        Assert.Equal((false, true, (int)FULLSCREENUI.UI_Kungfu_Fight),
            (Drill.m_bFirstEnterBuzhen, Kungfu.m_bShowUIKungfuFight, SYSYanwuBudui.Instance().m_nEnterBuduiUIParam));
    }

    [Fact]
    public void BothEndsReckonTheSameStrengthAndKeepTheFormation()
    {
        Play("demo");
        Command("draft 3");
        bool? configured = null;
        Drill.RequestCheckSkillConfig(answer => configured = answer);
        Tick(3, 0.02f);
        Assert.False(configured);
        var cards = SYSCardSystem.Instance();
        SYSYanwuBudui.Instance().GetBuduiInfo();
        Assert.Equal(3, Army.Count);
        Assert.All(Army, warrior => Assert.Equal(
            (Of(warrior, CA_Wuli), Of(warrior, CA_Zhili), Of(warrior, CA_Bingli), Of(warrior, CA_Zhanli)),
            (warrior.nForce, warrior.nIntelligence, warrior.nTroops, warrior.ability)));

        List<TroopBuzhenInfo> troops =
            [.. Army.Select(static warrior => new TroopBuzhenInfo(warrior.csvid) { Zhanfa = warrior.nZhanfa })];
        foreach (var (column, troop) in troops.Index())
        {
            var place = FormationField.ToRelative(FormationField.Troops().CentreOf(2, column));
            (troop.PosX, troop.PosY, troop.SkillPriority) = (place.X, place.Y, column == 1 ? 1 : 0);
        }

        Drill.RequestSaveBuzhenInfo(troops);
        Drill.RequestCheckSkillConfig(answer => configured = answer);
        Tick(3, 0.02f);
        Assert.True(configured);
        Assert.Equal(troops.Select(static troop => MathF.Round(troop.PosX, 3)), Enumerable.Range(0, 3)
            .Select(static index =>
                MathF.Round(SYSBuduiSystem.Instance().GetTroopPos(index, EBattleType.EBT_Kungfu, Kungfu.GeCurTheme()).X, 3)));

        int Of(WarriorDesc warrior, ECardAbility ability) =>
            cards.GetKungfuCardAbility(cards.KungfuCard(warrior.csvid),
                ability, out var value, SYSCardSystem.FullAbilityBonusType)
                ? value
                : -1;
    }

    private static string Question() =>
        Scenes.All<UIMessageBoxConfirm>().Single(static box => box.Owner.ActiveInScene).m_message.text;
}
