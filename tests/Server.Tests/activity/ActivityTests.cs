using System.Text;
using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.activity;

public sealed class ActivityTests : IDisposable
{
    private const int Nights = 101, BigPurse = 130, OneWord = 131, BusyDays = 133, Marathon = 145;
    private const int TheRest = 73;
    private const int Claim = 1;

    private readonly TurnedClock _clock = new();
    private readonly Host _host;

    public ActivityTests() => _host = TestHost.Start(options => options with { Bots = 40, Clock = _clock, Tables = Tables });

    public void Dispose() => _host.Dispose();

    [Fact]
    public void WhatWasEarnedIsPaidOnceOverMidnightARestartAndTheClose()
    {
        // The task of coming fills the first chest of each day, which holds orders.
        const int ChestOfTheDay = (int)ERewardType.RT_Junling;
        using (var demo = GameClient.Enter(_host, "demo"))
        {
            demo.CatchUp();
            Assert.Equal((1, 0), State(demo, Nights));
            Take(demo, Nights, 0);
            Assert.Equal((1, 1), State(demo, Nights));
            Take(demo, Nights, 0);
            Assert.Equal(Refusal.AlreadyDone, demo.Refusal());
            Take(demo, Nights, 1);
            Assert.Equal(Refusal.NotEarned, demo.Refusal());

            Sleep(demo);
            Assert.Equal((2, 1), State(demo, Nights));
        }

        _host.Restart();
        using (var demo = GameClient.Enter(_host, "demo"))
        {
            demo.CatchUp();
            Assert.Equal((2, 1), State(demo, Nights));
            Assert.Contains(Nights, Open(demo));

            // It ends while he plays. The first step was taken;
            // the second comes by letter, and so does all of the road that he never opened.
            Sleep(demo);
            Assert.DoesNotContain(Nights, Open(demo));
            Take(demo, Nights, 1);
            Assert.Equal(Refusal.NotOpen, demo.Refusal());
            Assert.Equal([60, 1800], Letters(demo));
        }

        _host.Restart();
        using var again = GameClient.Enter(_host, "demo");
        again.CatchUp();
        Assert.Equal([60, 1800], Letters(again));

        IEnumerable<int> Letters(GameClient client)
        {
            var letters = new List<int>();
            _host.As(client, turn => letters.AddRange(Mails.Of(turn.Player).Where(static mail => mail.iFormIndex == TheRest)
                .Select(static mail => mail.attachments![0]).Where(static gift => gift.iType != ChestOfTheDay)
                .Select(static gift => gift.iCount)));
            return letters;
        }
    }

    [Fact]
    public void TheHarvestBeginsWithTheFirstEstate()
    {
        const int Harvest = 105;
        using var novice = GameClient.Enter(_host, "new");
        novice.Command("level 5");
        novice.CatchUp();
        Assert.DoesNotContain(Harvest, Open(novice));
        novice.Command("level 6");
        novice.CatchUp();
        Assert.Contains(Harvest, Open(novice));
    }

    [Fact]
    public void OnlyTheGoodsThatWerePickedAreGivenAsOftenAsTheyAreDue()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.CatchUp();
        _host.As(demo, turn => Assets.Pay(turn, ERewardType.RT_Money, 950));
        demo.CatchUp();
        Assert.Equal((950, 0), State(demo, BigPurse));
        var tallies = demo.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS);

        foreach (var picks in new int[][] { [], [0, 1], [9] })
        {
            Take(demo, BigPurse, 0, picks);
            Assert.NotEqual("", demo.Refusal());
        }

        // Three are due; asking for a hundred doesn't bring more.
        demo.Send(ProtocolType.CS_ACTIVITY_EVENT, new GameEvent { intparam = [BigPurse, Claim, 0, 1], uintparam = [100] });
        demo.Wait(EGameEvent.GE_Activity);
        demo.CatchUp();
        Assert.Equal(tallies.cardsoul + (3 * 8000), demo.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).cardsoul);
        Take(demo, BigPurse, 0, 1);
        Assert.Equal(Refusal.NotEarned, demo.Refusal());

        _host.As(demo, turn => turn.Did(DeedKind.Drew, 10000, 10));
        Take(demo, OneWord, 0, 2);
        var general = demo.Wait<SCNormalRewardInfo>(ProtocolType.SC_NORMAL_REWARD_INFO).goods!.Single();
        Assert.Equal(((int)ERewardType.RT_Card, 215), (general.goodType, general.param![0]));
    }

    [Fact]
    public void DeedsEarnPointsThatTheStallTakes()
    {
        const int Stall = 3001;
        using var demo = GameClient.Enter(_host, "demo");
        _host.As(demo, turn =>
        {
            turn.Did(DeedKind.Won, (int)EBattleType.EBT_TuiTu, 3);
            turn.Did(DeedKind.Paid, (int)ERewardType.RT_Money, 50);
        });
        demo.CatchUp();

        // Ten for coming, two for each victory, one for each whole twenty diamonds.
        Assert.Equal((18, 0), State(demo, BusyDays));
        var before = State(demo, 134).Amount;
        demo.Send(ProtocolType.CS_SMARKET_INFO, Stall);
        var offered = demo.Wait<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO).market!.items![0].iCsvId;
        var price = TestTables.With(() => CSVSMarketItem.Instance().GetItem(offered)!.nPriceCount);
        demo.Send(ProtocolType.CS_SMARKET_BUY, Stall, 0);
        demo.Wait(ProtocolType.SC_SMARKET_BUY);
        Assert.Equal((before - price, 0), State(demo, 134));
        Assert.Equal((18, 0), State(demo, BusyDays));
    }

    [Fact]
    public void WhatCostsMoneyOpensWithTheSaleAndBringsItsBonuses()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.CatchUp();
        Assert.DoesNotContain(Marathon, Open(demo));
        Sell(demo);
        Assert.Empty(new[] { 140, 141, 142, 143, 144, Marathon }.Except(Open(demo)));
        Assert.Equal((141, false, 142, 0b111111), Bonus());

        // 60 diamonds: the first time all of them come back, the second time a third, and then nothing.
        foreach (var (more, flags) in new[] { (120, 0b111111), (78, 0b111110), (60, 0b111110) })
        {
            var before = Money();
            demo.Command("pay 1");
            demo.CatchUp();
            Assert.Equal((before + more, (141, true, 142, flags)), (Money(), Bonus()));
        }

        Assert.Equal([Marathon, 0, 0, 180], MarathonState());
        Run(0, 1);
        Assert.Equal(Refusal.NotEarned, demo.Refusal());
        Run(0, 0);
        Assert.Equal([Marathon, 1, 0, 180], MarathonState());
        Run(0, 0);
        Assert.Equal(Refusal.AlreadyDone, demo.Refusal());
        Run(1, 0);
        demo.CatchUp();
        Run(1, 0);
        Assert.Equal(Refusal.AlreadyDone, demo.Refusal());

        Sleep(demo);
        Assert.Equal([Marathon, 1, 1, 0], MarathonState());

        int Money() => demo.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).money;

        List<int> MarathonState()
        {
            demo.CatchUp();
            return demo.Last<GameEvent>(ProtocolType.SC_RECHARGE_MARATHON).intparam!;
        }

        void Run(int kind, int day) =>
            demo.Send(ProtocolType.CS_ACTIVITY_EVENT, new GameEvent { eventtype = kind, intparam = [Marathon, day] });

        (int, bool, int, int) Bonus() => demo.Last<SCRechargeBackAsset>(ProtocolType.SC_RECHARGE_BACK_ASSET) is var bonus
            ? (bonus.iFirstActivityID, bonus.bRecharged, bonus.iAcitivityID, bonus.bitFlag![0]) : default;
    }

    [Fact]
    public void AMonthCardBringsALetterOnEachOfThirtyDays()
    {
        using var demo = GameClient.Enter(_host, "demo");
        Sell(demo);
        demo.Command("pay 7");
        demo.CatchUp();
        Assert.True(demo.Last<SCLunaCardAsset>(ProtocolType.SC_LUNACARD_ASSET).kLunaCardDatas!.Single().bPaid);
        for (var day = 0; day < 31; day++)
        {
            Sleep(demo);

            // A mailbox full of gifts would make the next ones wait.
            _host.As(demo, static turn =>
                Mails.Of(turn.Player).ForEach(static mail => mail.iGainFlag = (1 << (mail.attachments?.Count ?? 0)) - 1));
        }

        var letters = demo.Received.Where(static message => message.Id == ProtocolType.SC_MAIL_BASE_INFO)
            .SelectMany(message => demo.Read<MailDataList>(message.Body).mail ?? []).Where(static mail => mail.iFormIndex == 84)
            .Select(static mail => mail.iMailID).Distinct();
        Assert.Equal(30, letters.Count());
        Assert.False(demo.Last<SCLunaCardAsset>(ProtocolType.SC_LUNACARD_ASSET).kLunaCardDatas!.Single().bPaid);
    }

    [Fact]
    public void WhoWasAwayFindsWhatHisMonthCardHasBroughtMeanwhile()
    {
        const int DailyLetter = 84;
        using (var demo = GameClient.Enter(_host, "demo"))
        {
            Sell(demo);
            demo.Command("pay 7");
            demo.CatchUp();
        }

        foreach (var (days, all) in new[] { (6, 7), (60, 30), (1, 30) })
        {
            _host.Restart(() => _clock.Now += TimeSpan.FromDays(days));
            using var back = GameClient.Enter(_host, "demo");
            _host.As(back, turn => Assert.Equal(all * Mails.Attachments(DailyLetter)[0].Count,
                Mails.Of(turn.Player).Where(static mail => mail.iFormIndex == DailyLetter)
                    .Sum(static mail => mail.attachments![0].iCount)));
        }
    }

    [Fact]
    public void SomebodyComesEveryDayBecauseThePlayerAskedHim()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.CatchUp();
        var before = demo.Last<InviteAesst>(ProtocolType.SC_INVITE_ASSET_INFO).iInviteState!;
        demo.Send(ProtocolType.CS_INVITE_GET_REWARD, 0);
        Assert.Equal(10000, demo.Wait<InviteAesst>(ProtocolType.SC_INVITE_ASSET_INFO).iInviteState![0]);
        demo.Send(ProtocolType.CS_INVITE_GET_REWARD, 0);
        Assert.Equal(Refusal.AlreadyDone, demo.Refusal());
        demo.Send(ProtocolType.CS_INVITE_GET_REWARD, 3);
        Assert.Equal(Refusal.NotEarned, demo.Refusal());

        Sleep(demo);
        Assert.Equal(before[1] + 1, demo.Last<InviteAesst>(ProtocolType.SC_INVITE_ASSET_INFO).iInviteState![1]);

        // Only as many guests bring something as the last reward asks for, whether or not he claims it.
        const int Guest = 72, AlreadyHere = 4, Asked = 8;
        for (var day = 0; day < Asked; day++)
        {
            Sleep(demo);
        }

        _host.As(demo, static turn =>
        {
            Assert.InRange(Invitations.GuestsOf(turn.Player).Count, Asked + 1, int.MaxValue);
            Assert.Equal(Asked - AlreadyHere, Mails.Of(turn.Player).Count(static mail => mail.iFormIndex == Guest));
        });
    }

    [Fact]
    public void ANewcomerNamesWhoBroughtHimOnce()
    {
        const int FacesApart = 100_000_000;
        using var demo = GameClient.Enter(_host, "demo");
        demo.CatchUp();
        var guests = demo.Last<InviteAesst>(ProtocolType.SC_INVITE_ASSET_INFO).iInviteState![1];
        var code = demo.PlayerId;
        _host.As(demo, turn => code += FacesApart * turn.Player.Face.avatarmodel);

        // The list of guests is full of invented ones.
        _host.As(demo, static turn => ((List<int>)Invitations.GuestsOf(turn.Player)).AddRange(Enumerable.Range(1_000_000, 200)));
        using var newcomer = GameClient.Enter(_host, "newcomer");
        newcomer.Send(ProtocolType.CS_CREATE_CHAR, new CSCreateChar { avatar = 2, name = "Ferryman" });
        newcomer.Send(ProtocolType.CS_REQ_SET_INVITE_INFO, code + FacesApart);
        Assert.Equal("UI_Invite_ID_ERROOR", newcomer.Refusal());
        newcomer.Send(ProtocolType.CS_REQ_SET_INVITE_INFO, code);
        newcomer.Send(ProtocolType.CS_REQ_SET_INVITE_INFO, code);
        Assert.Equal(Refusal.AlreadyDone, newcomer.Refusal());
        Assert.Equal(demo.PlayerId, newcomer.Last<InviteAesst>(ProtocolType.SC_INVITE_ASSET_INFO).iInvitePlayerID);

        // He counts as soon as he is strong enough.
        _host.As(demo, turn => Assert.Contains(newcomer.PlayerId, Invitations.GuestsOf(turn.Player)));
        demo.CatchUp();
        Assert.Equal(guests, demo.Last<InviteAesst>(ProtocolType.SC_INVITE_ASSET_INFO).iInviteState![1]);
    }

    [Fact]
    public void NewcomersPushNobodyOut()
    {
        using var demo = GameClient.Enter(_host, "demo");
        List<int> before = [];
        var letters = 0;
        _host.As(demo, turn => (before, letters) = ([.. Invitations.GuestsOf(turn.Player)], Letters(turn)));
        var code = 0;
        _host.As(demo, turn => code = demo.PlayerId + (100_000_000 * turn.Player.Face.avatarmodel));
        for (var number = 0; number < 22; number++)
        {
            using var newcomer = GameClient.Enter(_host, $"made{number}");
            newcomer.Send(ProtocolType.CS_CREATE_CHAR, new CSCreateChar { avatar = 2, name = $"Made{number}" });
            newcomer.Send(ProtocolType.CS_REQ_SET_INVITE_INFO, code);
            newcomer.CatchUp();
        }

        Sleep(demo);
        _host.As(demo, turn =>
        {
            var guests = Invitations.GuestsOf(turn.Player);
            Assert.Subset(guests.ToHashSet(), before.ToHashSet());
            Assert.Equal(before.Count + 22 + 1, guests.Count);
            Assert.Equal(letters + 1, Letters(turn));
        });

        static int Letters(Turn turn) => Mails.Of(turn.Player).Count(static mail => mail.iFormIndex == 72);
    }

    [Fact]
    public void TheTaskBoardPaysEachTaskAndStationOnce()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.CatchUp();
        Ask(2, 1);
        Assert.Equal(Refusal.NotEarned, demo.Refusal());
        _host.As(demo, turn =>
        {
            turn.Did(DeedKind.Raised, (int)ERewardType.RT_Card, 5);
            turn.Did(DeedKind.Drew, 1);
        });
        foreach (var task in new[] { 101, 102, 103 })
        {
            Ask(1, task);
            demo.WaitForReward();
        }

        Ask(1, 101);
        Assert.Equal(Refusal.AlreadyDone, demo.Refusal());
        Ask(2, 1);
        demo.WaitForReward();
        demo.CatchUp();
        Assert.Equal(2, demo.Last<GameEvent>(ProtocolType.SC_ACTIVETASK_REWARDSTATE).intparam![1]);
        Ask(2, 1);
        Assert.Equal(Refusal.Gone, demo.Refusal());

        // Today's first task is to come; its points open the first chest.
        var today = Lines(ProtocolType.SC_ACTIVETASK_TASKSTATE).First(static line => line[0] == 3);
        Ask(4, 1);
        Assert.Equal(Refusal.NotEarned, demo.Refusal());
        Ask(3, today[1]);
        Ask(4, 1);
        demo.WaitForReward();
        demo.CatchUp();
        Assert.Equal([4, 1, 20, 1], Lines(ProtocolType.SC_ACTIVETASK_DAILYBOXREWARD).First());

        void Ask(int list, int id) =>
            demo.Send(ProtocolType.CS_ACTIVETASK_REWARD, new GameEvent { eventtype = list, intparam = [id] });

        IEnumerable<int[]> Lines(ProtocolType id) => demo.Last<GameEvent>(id).intparam!.Chunk(4);
    }

    /// <summary>A station that waits for a system holds up all that follow, also what a newcomer has long done.</summary>
    [Fact]
    public void TheStationsComeInTheOrderInWhichTheirTasksOpen()
    {
        using var demo = GameClient.Enter(_host, "demo");
        _host.As(demo, static _ =>
        {
            var opening = CSVActiveTaskMainNode.Instance().m_kItems.Values
                .Select(static station => TaskBoard.TasksOf(station).Max(static task => Opening(task.nType))).ToList();
            Assert.Equal(opening.Order(), opening);

            // Players stand there with some of them claimed. If one moves, a gift that is ready must be earned again.
            Assert.All(CSVActiveTaskMainNode.Instance().m_kItems.Values, static station =>
                Assert.All(TaskBoard.TasksOf(station), task => Assert.Equal(station.id, task.id / 100)));
        });

        static int Opening(int kind) => TaskBoard.SystemOf(kind) is { } system
            ? CSVSystemLimit.Instance().GetItem((int)system)!.guanQiaLimit[1] : 0;
    }

    [Fact]
    public void TheTaskBoardCanBeDoneToItsLastStationAndChest()
    {
        const int Task = 1, Station = 2, TaskOfToday = 3, Chest = 4, Claimable = 3;
        using var demo = GameClient.Enter(_host, "demo");
        _host.As(demo, static turn =>
        {
            foreach (var (kind, what) in new[]
            {
                (DeedKind.Raised, (int)ERewardType.RT_Card), (DeedKind.Raised, (int)ERewardType.RT_Weapon), (DeedKind.Drew, 1),
                (DeedKind.Bought, 0), (DeedKind.Paid, (int)ERewardType.RT_Junling), (DeedKind.Paid, (int)ERewardType.RT_Money),
                (DeedKind.Fought, (int)EBattleType.EBT_Challenge), (DeedKind.Came, 0),
            })
            {
                turn.Did(kind, what, 1000);
            }
        });

        var stations = 0;
        for (; Lines(ProtocolType.SC_ACTIVETASK_REWARDSTATE) is [[_, var station, ..]]; stations++)
        {
            ClaimAll(Task, ProtocolType.SC_ACTIVETASK_TASKSTATE);
            Ask(Station, station);
        }

        ClaimAll(TaskOfToday, ProtocolType.SC_ACTIVETASK_TASKSTATE);
        ClaimAll(Chest, ProtocolType.SC_ACTIVETASK_DAILYBOXREWARD);
        Assert.Equal((6, 5), (stations, Lines(ProtocolType.SC_ACTIVETASK_DAILYBOXREWARD).Count(static chest => chest[3] == 1)));

        void ClaimAll(int list, ProtocolType from) =>
            Lines(from).FindAll(line => line[0] == list && line[3] == Claimable).ForEach(line => Ask(list, line[1]));

        void Ask(int list, int id) =>
            demo.Send(ProtocolType.CS_ACTIVETASK_REWARD, new GameEvent { eventtype = list, intparam = [id] });

        List<int[]> Lines(ProtocolType id)
        {
            demo.CatchUp();
            return [.. (demo.Last<GameEvent>(id).intparam ?? []).Chunk(4)];
        }
    }

    [Theory]
    [InlineData("early", false)]
    [InlineData("demo", true)]
    public void ADayAsksOnlyForWhatThePlayerCanDo(string user, bool hasTrialsAndWeapons)
    {
        const int TaskOfToday = 3, TasksADay = 5;
        using var client = GameClient.Enter(_host, user);
        client.CatchUp();
        var kinds = new List<int>();
        for (var day = 0; day < 3; day++)
        {
            Sleep(client);
            int[] today = [.. client.Last<GameEvent>(ProtocolType.SC_ACTIVETASK_TASKSTATE).intparam!.Chunk(4)
                .Where(static line => line[0] == TaskOfToday).Select(static line => line[1])];
            Assert.Equal(TasksADay, today.Length);
            kinds.AddRange(TestTables.With(() =>
                today.Select(static id => CSVActiveTaskDailyLevel.Instance().GetItem(id)!.nType).ToList()));
        }

        Assert.Equal(
            (hasTrialsAndWeapons, hasTrialsAndWeapons),
            (kinds.Contains((int)ActiveTaskType.TYP_CHALLENGE), kinds.Contains((int)ActiveTaskType.TYP_UPGRADE_WEAPON)));
    }

    // The first two activities run on the first two days of the world.
    private static byte[]? Tables(string file) => file == "CSVActivity.csv"
        ? Encoding.UTF8.GetBytes(Encoding.UTF8.GetString(ServerTables.Read(file)!)
            .Replace("101,9,90,2_28,0,", "101,9,90,1_0,2,", StringComparison.Ordinal)
            .Replace("102,9,80,2026|1|1|0|0|0,0,", "102,9,80,1_0,2,", StringComparison.Ordinal))
        : ServerTables.Read(file);

    private static void Sleep(GameClient client) => Change(client, "time 24");

    private static void Sell(GameClient client) => Change(client, "bags on");

    // What follows comes in turns of its own, each of which ends with the states of the activities.
    private static void Change(GameClient client, string command)
    {
        client.Command(command);
        client.Wait(ProtocolType.SC_ACTIVITY_INFO);
        client.CatchUp();
    }

    private static void Take(GameClient client, int activity, int step, params int[] picks) =>
        client.Send(ProtocolType.CS_ACTIVITY_EVENT, [activity, Claim, step, .. picks]);

    private static List<int> Open(GameClient client) =>
        [.. client.Last<ActivityInfo>(ProtocolType.SC_ACTIVITY_INFO).kActivityInfo!.Select(static entry => entry.iID)];

    /// <summary>The amount, and how much has been taken.</summary>
    private static (int Amount, int Taken) State(GameClient client, int activity)
    {
        client.CatchUp();
        var record = client.Last<AccumulationActivityAsset>(ProtocolType.SC_PLAYER_ACCUMULATION_ACTIVITY_ASSET)
            .kAccumulationActivityAsset!.Single(record => record.iActivityId == activity);
        return (record.iAccumulationAmount, record.iRewardedTimes + record.byteStepRewardedFlag);
    }
}
