using Client.Tests.card_screens;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.school;

/// <summary>The demo has six estates, an errand that is done and one under way.</summary>
public sealed class EstateScreenTests : CardScreenTest
{
    private static SysResProduce Manor => SysResProduce.Instance();

    private UIResProduce OpenEstates(int bots = 0)
    {
        Play("demo", bots);
        for (var guide = (int)GUIDE_TYPE.GT_RES_PROD; guide <= (int)GUIDE_TYPE.GT_PLUNDER; guide++)
        {
            UIGuideManager.Report((GUIDE_TYPE)guide);
        }

        Settle();
        Manager.ShowUI(FULLSCREENUI.UI_RES_PRODUCE, 0, 0);
        Settle();
        return Window<UIResProduce>(FULLSCREENUI.UI_RES_PRODUCE);
    }

    [Fact]
    public void ARipeEstateIsHarvestedAndThenRaised()
    {
        var window = OpenEstates();
        var souls = Owned(ERewardType.RT_CardSoul);
        Assert.Equal(("Reed Fields", "Lv. 5", true), (window.m_kCityItems[0].m_kLabName.text,
            window.m_kCityItems[0].m_kLabLevel.text, window.m_kCityItems[0].m_kObjRes.Active));

        // Five a minute for the eight hours that there is room for; the good year and the guild add 59 %.
        DoubleClick("m_kCityItems[0]");
        Assert.Equal((souls + 2400 + 1416, false), (Owned(ERewardType.RT_CardSoul), window.m_kCityItems[0].m_kObjRes.Active));
        Assert.DoesNotContain(Scenes.All<UIResProduceManager>(), static panel => panel.Owner.ActiveInScene);
        Assert.Equal("Reed Fields harvest: general souls +2400, harvest bonus: general souls +1416", Manor.m_ResMsgList[^1]);
        Assert.Contains("Reed Fields: +3,816 general souls", Texts());

        TapAndSettle("m_kCityItems[0]");
        var panel = Shown<UIResProduceManager>();
        Assert.Equal(("Lv. 5", "318", "2,400", "Lv. 6"),
            (panel.m_kLabCurLevel.text, panel.m_kLabCurRate.text, panel.m_kLabCurLimit.text, panel.m_kLabNextLevel.text));
        TapAndSettle("m_kBtnUpgrade2");
        Agree();
        Assert.Equal(("Lv. 6", "Lv. 6"), (panel.m_kLabCurLevel.text, window.m_kCityItems[0].m_kLabLevel.text));
    }

    [Fact]
    public void AnErrandIsStaffedSentAndAnotherPaid()
    {
        OpenEstates();
        TapAndSettle("m_kBtnTask");
        var panel = Shown<UIResProduceTask>();
        TapAndSettle("UIResProduceTaskItem[1].m_kLabTitle");
        var detail = panel.m_kPanelDetail;
        Assert.StartsWith("Conditions met: 0/", detail.m_kLabTaskConditionNum.text, StringComparison.Ordinal);
        TapAndSettle("m_kBtnStart");
        Assert.Contains("Choose a general first.", Texts());
        Assert.False(UIFinger.CanTap("m_kBtnNpcTalk"), "there is nobody yet to talk to");
        TapAndSettle("m_kBtnAuto");
        Assert.True(UIFinger.CanTap("m_kBtnNpcTalk"));
        Assert.DoesNotContain(": 0/", detail.m_kLabTaskConditionNum.text, StringComparison.Ordinal);
        TapAndSettle("m_kBtnStart");
        Agree();
        Assert.Equal(3, Manor.GetResTaskByType(ETaskShowType.ETST_Process).Count);

        // There is room for another one as soon as the reward of this one is taken.
        var done = Manor.GetResTaskByType(ETaskShowType.ETST_Process)
            .Find(task => Manor.GetTaskResetTime(task.iCsvTaskId, task.iStartTime) == 0)!;
        panel.SetSelectTask(Manor.GetResTaskByType(ETaskShowType.ETST_Free)[0]);
        Settle();
        TapAndSettle("m_kBtnStart");
        Assert.Contains("You have 3 tasks already. Claim the reward of a finished one first.", Texts());
        panel.SetSelectTask(done);
        Settle();
        TapAndSettle("UIResProduceTaskeDetail.m_kBtnReward");
        Assert.DoesNotContain(Manor.GetResTaskByType(ETaskShowType.ETST_Process), task => task.iTaskId == done.iTaskId);
    }

    [Fact]
    public void AnErrandUnderWayPromisesOnlyWhatItsGeneralsBring()
    {
        OpenEstates();
        var row = CSVResProductTask.Instance().m_kItems.Values
            .MaxBy(static row => CSVResProductTask.Instance().ConditionsOf(row.id).Count)!;
        var task = new ResTask { iCsvTaskId = row.id };
        Assert.True(Manor.Brings(task, 0));
        task.iStartTime = 1;
        Assert.False(Manor.Brings(task, 0));

        // All that it asks stands in one line, above the picture.
        TapAndSettle("m_kBtnTask");
        Shown<UIResProduceTask>().SetSelectTask(new ResTask { iCsvTaskId = row.id });
        Settle();
        var conditions = Shown<UIResProduceTask>().m_kPanelDetail.Owner.GetAllBelow<UIResProduceTaskeDetailItem>()
            .Where(static condition => condition.Owner.ActiveInScene).ToList();
        Assert.Equal(5, conditions.Count);
        Assert.Single(conditions.Select(static condition => condition.Transform.LocalPosition.Y).Distinct());
    }

    [Fact]
    public void SomebodyIsFoundToPlunderAndTheFormationKnowsHim()
    {
        var window = OpenEstates(bots: 20);
        Assert.Equal($"{Manor.GetFightPayRes()}", window.m_kLabNeedCardSoul.text);
        TapAndSettle("m_kBtnAttack");
        Assert.Contains("A target found earlier will be given up.", Question());
        Agree();
        var (panel, target) =
            (Shown<UIResProduceFight>(), PlayerData.Instance().GetDataObject<SCPvPInfo>(DataTypeIndex.DTI_PVP)!);
        Assert.Contains(target.strName!, Plain(panel.m_kLabName.text));
        Assert.Equal(target.battleType == (int)EBattleType.EBT_PlunderPVEBattle, panel.m_kObjTitle2.Active);

        // A target that was paid for is offered again, until he is fought or another is looked for.
        TapAndSettle("UIResProduceFight.m_kBtnClose", "m_kBtnAttack", "m_cancelBtn");
        Assert.Contains($"Spend {Manor.GetFightPayRes()} ", Question());
        TapAndSettle("m_cancelBtn", "m_kBtnAttack");
        Assert.Contains("is still there", Question());
        Agree();
        Assert.True(panel.Owner.ActiveInScene);
        TapAndSettle("UIResProduceFight.m_kBtnClose");
        Manor.Fight(-1);
        Assert.Null(SysResProduce.Found);
        Settle();
        Assert.Same(target, SysResProduce.Found);

        // Revenge on somebody else costs nothing, but gives up the target, too: the player is asked first.
        var found = target.nid;
        UIResProduceDefend.Log!.arrEnemyItem =
        [
            .. Enumerable.Range(1, 2).Select(static id =>
                new EnemyItem { iEnemyPID = int.MaxValue - id, RecordID = id, iType = (int)ERaidResult.Lost }),
        ];
        TapAndSettle("m_kBtnDefend", "UIResProduceDefend.m_kBtnRevenge", "UIResProduceDefendItem[0].m_kBtnRevenge");
        Assert.Equal("A target found earlier will be given up.", Question());
        TapAndSettle("m_cancelBtn");
        Assert.Equal(found, SysResProduce.Found!.nid);
    }

    /// <summary>The newest attacks come first in the list, even while a question is open.</summary>
    [Fact]
    public void RevengeIsOnWhomTheQuestionWasAbout()
    {
        OpenEstates(bots: 20);
        TapAndSettle("m_kBtnAttack");
        Agree();
        TapAndSettle("UIResProduceFight.m_kBtnClose");
        var robber = Lose();
        TapAndSettle("m_kBtnDefend", "UIResProduceDefend.m_kBtnRevenge", "UIResProduceDefendItem[0].m_kBtnRevenge");
        Assert.Equal("A target found earlier will be given up.", Question());
        while (Lose() == robber)
        {
        }

        Agree();
        Assert.Equal(robber, SysResProduce.Found!.ntargetplayerid);

        int Lose()
        {
            do
            {
                Command("raid");
            }
            while (UIResProduceDefend.Log!.arrEnemyItem![0].iType != (int)ERaidResult.Lost);
            return UIResProduceDefend.Log.arrEnemyItem[0].iEnemyPID;
        }
    }

    [Fact]
    public void TheLogShowsWhoCameByOutcome()
    {
        OpenEstates(bots: 20);
        Command("raid");
        Command("raid");
        TapAndSettle("m_kBtnDefend");
        var panel = Shown<UIResProduceDefend>();
        var log = UIResProduceDefend.Log!.arrEnemyItem!;
        foreach (var (tab, kind) in new[]
        {
            ("UIResProduceDefend.m_kBtnRevenge", (int)ERaidResult.Lost),
            ("UIResProduceDefend.m_kBtnDefend", (int)ERaidResult.Held),
        })
        {
            TapAndSettle(tab);
            Assert.Equal(log.Where(entry => entry.iType == kind)
                .Select(static entry => entry.LostRes.ToString(System.Globalization.CultureInfo.InvariantCulture)),
                panel.Owner.GetAllBelow<UIResProduceDefendItem>().Where(static row => row.Owner.ActiveInScene)
                    .Select(row => kind == (int)ERaidResult.Lost ? row.m_kLabFReward.text : row.m_kLabSReward.text));
        }
    }
}
