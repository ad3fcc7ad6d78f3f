using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.activity;

public sealed class TaskBoardTests : ActivityTest
{
    [Fact]
    public void EachPageShowsItsTasksAndPaysThem()
    {
        Play("demo");
        Tap(nameof(UIMain.m_kActiveTask));
        Settle();
        Assert.Contains("Station 1: The boat shed", Texts());
        Assert.Contains("400/400", Texts());
        var souls = Held(ERewardType.RT_CardSoul);
        TapAndTake("Claim4");
        Assert.True(Held(ERewardType.RT_CardSoul) > souls);

        Tap("Today");
        Settle();
        Assert.Contains("Points today: 0", Texts());
        TapAndTake("Claim1");
        Assert.Contains("Points today: 20", Texts());

        // The next tap in the same place leads nowhere else. Later what is done makes room for what is still to do.
        Assert.Null(UIFinger.Find("Go1"));
        Tap("Today");
        Settle();
        Assert.Null(UIFinger.WhyNot(UIFinger.Find("Go1")!));
        var orders = Held(ERewardType.RT_Junling);
        TapAndTake("Chest1");
        Assert.Equal(orders + 10, Held(ERewardType.RT_Junling));
    }

    /// <summary>The line of stations ends one day, and its page stays empty.</summary>
    [Fact]
    public void ItOpensWhereSomethingWaitsAndShowsThatFirst()
    {
        Play("demo");
        int[] today = [11, 12, 13, 14, 15];
        Receive(ProtocolType.SC_ACTIVETASK_REWARDSTATE, new GameEvent { intparam = [] });
        Tell(taken: 0);
        Tap(nameof(UIMain.m_kActiveTask));
        Settle();
        Assert.Contains("Points today: 0", Texts());

        Tap("Main");
        Settle();
        Tap("Today");
        Settle();
        Assert.Null(UIFinger.WhyNot(UIFinger.Find("Claim1")!));

        // The next one is claimed by a tap on it, and also by another one in the same place.
        Tell(taken: 14);
        Settle();
        Assert.Null(UIFinger.WhyNot("Claim2"));
        Assert.Null(UIFinger.WhyNot("Next1"));

        void Tell(int taken) => Receive(ProtocolType.SC_ACTIVETASK_TASKSTATE, new GameEvent
        {
            intparam = [.. today.SelectMany(task => new[]
            {
                (int)EActiveTaskList.DailyTask, task, 0,
                (int)(task == taken ? EActivityrRewardState.EABT_Finish
                    : task > 13 ? EActivityrRewardState.EABT_Enable : EActivityrRewardState.EABT_Disable),
            })],
        });
    }

    /// <summary>After a claim the server sends the events again, and one that repeats is back at its beginning.</summary>
    [Fact]
    public void WhereAnEventsGiftWasTakenNothingLeadsAway()
    {
        const int Fire = 137, TenRunes = 138;
        Play("demo");
        Tell(taken: 0);
        Tap(nameof(UIMain.m_kActiveTask));
        Settle();
        Tap("Events");
        Settle();
        Assert.Null(UIFinger.WhyNot(UIFinger.Find("Claim1")!));

        Tell(taken: 1);
        Settle();
        Assert.Null(UIFinger.Find("Claim1"));
        Assert.Null(UIFinger.Find("Go1"));

        // Later it is one of those that are still to do.
        Tap("Events");
        Settle();
        Assert.Null(UIFinger.WhyNot(UIFinger.Find("Go1")!));

        void Tell(int taken) => Receive(ProtocolType.SC_PLAYER_ACCUMULATION_ACTIVITY_ASSET, new AccumulationActivityAsset
        {
            kAccumulationActivityAsset =
            [
                new() { iActivityId = Fire },
                new()
                {
                    iActivityId = TenRunes,
                    iAccumulationAmount = CSVActivity.Instance().GetItem(TenRunes)!.nParam4,
                    iRewardedTimes = taken,
                },
            ],
        });
    }

    [Fact]
    public void ARepeatedGiftIsShownAsOftenAsOneClaimBringsIt()
    {
        const int TenRunes = 138, Due = 6;
        Play("demo");
        Receive(ProtocolType.SC_PLAYER_ACCUMULATION_ACTIVITY_ASSET, new AccumulationActivityAsset
        {
            kAccumulationActivityAsset =
            [
                new()
                {
                    iActivityId = TenRunes,
                    iAccumulationAmount = Due * CSVActivity.Instance().GetItem(TenRunes)!.nParam4,
                },
            ],
        });

        var system = SYSActivitySystem.Instance();
        var shown = system.GetCurActiveTask().Find(static task => task.csvItem!.id == TenRunes)!.listActivityData![0].kListData;
        var one = ((SYSActivityAccumulation)system.GetAcivity(TenRunes)!).GetStepRewardDataList(TenRunes, 1);
        Assert.Equal(one.Select(static goods => goods.nCount * Due), shown.Select(static goods => goods.nCount));
    }
}
