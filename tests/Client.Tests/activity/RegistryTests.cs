using Client.Tests.ui;
using Engine;
using Shared;
using velmorprotocol;
using Xunit;
using static Shared.EActivityrRewardState;

namespace Client.Tests.activity;

public sealed class RegistryTests : WindowTest
{
    private const int Marathon = 145, Nights = 101, StoneFair = 108, Handover = 107, OpenDoors = 124;

    private static SYSActivitySystem Registry => SYSActivitySystem.Instance();

    private static long Now => (long)UT_TimeSystem.Instance().GetServerTime();

    [Fact]
    public void TheListOpensOrdersAndClosesActivities()
    {
        PlayerData.Instance().SetDataObject(DataTypeIndex.DTI_Reserved, new ReservedDataAsset { Int32Data = [40_000] });
        List((Nights, 10), (Handover, 0), (StoneFair, 10));
        Assert.Equal([Nights, StoneFair, Handover], Registry.GetOpenActivity());
        Assert.Equal([true, false, true], new[] { Nights, Handover, StoneFair }.Select(Registry.IsActivtiyOpen));
        Assert.Equal((1, 1), (Registry.GetActivityCount(EActivityShowType.EAST_HuoDong),
            Registry.GetActivityCount(EActivityShowType.EAST_ZhengTao)));
        Assert.Equal([StoneFair], Registry.GetActivityByShowType(EActivityShowType.EAST_ZhengTao));

        var flag = Registry.GetDirtyFlag();
        List((Handover, 10));
        Assert.Equal((flag + 1, false, true),
            (Registry.GetDirtyFlag(), Registry.IsActivtiyOpen(Nights), Registry.IsActivitySmritiOpen()));
        Registry.GetSmiritiDiscountFromActivity();
        Assert.Equal(0.5f, Registry.GetSmiritiDiscount());

        // A player who is too weak for it finds it closed.
        PlayerData.Instance().SetDataObject(DataTypeIndex.DTI_Reserved, new ReservedDataAsset { Int32Data = [1000] });
        Assert.Equal((false, 1), (Registry.IsActivtiyOpen(Handover), Registry.GetSmiritiDiscount()));
    }

    [Theory]
    [InlineData(0, 0, 10, false)]
    [InlineData(30, 30, 60, false)]
    [InlineData(99, 60, 100, false)]
    [InlineData(100, 0, 100, true)]
    public void DrawsClimbALadderToItsLastReward(int draws, int low, int high, bool isEnd)
    {
        PlayerData.Instance().SetDataObject(DataTypeIndex.DTI_Reserved, new ReservedDataAsset { Int32Data = [40_000] });
        List((OpenDoors, 10));
        var ladder = (SYSFALottery)Registry.GetAcivity(OpenDoors)!;
        ladder.SetScore(draws);
        Assert.Equal(((low, high), isEnd), (ladder.GetCurrentScoreProcess(), ladder.StageEnd));
    }

    [Fact]
    public void TextsOfAnActivityStayAsLongAsItRunsAndDamagedOnesAreDropped()
    {
        List((Nights, 10), (StoneFair, 10));
        Registry.WriteActivityCache(Nights, 5, new GameEvent { strparam = ["a", "b"] });
        Registry.WriteActivityCache(StoneFair, 5, "word");
        Assert.Equal(["a", "b"], Registry.ReadActitityCache<GameEvent>(Nights, 5)!.strparam!);
        Assert.Equal("word", Registry.ReadActitityCache<string>(StoneFair, 5));
        Assert.Null(Registry.ReadActitityCache<GameEvent>(Nights, 6));
        Assert.Throws<ArgumentException>(() => Registry.WriteActivityCache(Nights, 6, new GameEvent()));
        Assert.Null(Registry.ReadActitityCache<GameEvent>(Nights, 6)!.strparam);

        File.WriteAllBytes(Registry.GetActivityCacheFilePath(Nights, 5), [0x1a, 0xff, 0x01]);
        Assert.Null(Registry.ReadActitityCache<GameEvent>(Nights, 5));
        Assert.False(File.Exists(Registry.GetActivityCacheFilePath(Nights, 5)));

        List((Nights, 10), (StoneFair, 0));
        Assert.Null(Registry.ReadActitityCache<string>(StoneFair, 5));
    }

    // Bits, days done, diamonds, days since the last change;
    // then the states of days 1 to 5, what day 4 and 5 show, and the last row.
    [Theory]
    [InlineData(0b11, 3, 50, 0, "1 1 3 2 2", 50, -1, "3/7")]
    [InlineData(0b11, 3, 50, 1, "1 1 3 2 2", 0, -1, "3/7")]
    [InlineData(0b11, 3, 120, 1, "1 1 3 3 2", 120, 0, "4/7")]
    public void TheMarathonShowsWhatEachDayStillTakes(
        int taken, int done, int recharged, int daysAgo, string states, int fourth, int fifth, string all)
    {
        List((Marathon, 10));
        var changed = (uint)(Now - (daysAgo * UT_TimeSystem.SecondsPerDay));
        Receive(ProtocolType.SC_RECHARGE_MARATHON,
            new GameEvent { intparam = [Marathon, taken, done, recharged], uintparam = [(uint)Now, changed, 0] });

        var rows = Registry.GetActivityComRewardPanelData(Marathon).kListReward;
        Assert.Equal(states, string.Join(' ', rows[1..6].Select(static row => (int)row.eState)));
        Assert.Equal((fourth, fifth), (rows[4].nMyValue, rows[5].nMyValue));
        Assert.Equal((EABT_Finish, EABT_Disable), (rows[0].eState, rows[^1].eState));
        Assert.Contains(all, rows[^1].strTitle);
    }

    [Theory]
    [InlineData(123, 0, "123G")]
    [InlineData(5, 0, "5F")]
    [InlineData(1, 22, "-2094967295A")]
    public void TheInviteCodeEndsInALetterOfItsDigits(int player, int avatar, string code)
    {
        PlayerData.Instance().SetDataObject(DataTypeIndex.DTI_User, new SCDataUser { uiPlayerID = player, avatarmodel = avatar });

        Assert.Equal(code, Registry.GetInviteCode());
    }

    private static void List(params (int Id, int Days)[] activities) => Receive(ProtocolType.SC_ACTIVITY_INFO, new ActivityInfo
    {
        kActivityInfo =
        [
            .. activities.Select(static one => new ActivityInfoData
            {
                iID = one.Id,
                iType = CSVActivity.Instance().GetItem(one.Id)!.nType,
                inextclosetime = one.Days == 0 ? 0 : Now + (one.Days * UT_TimeSystem.SecondsPerDay),
            }),
        ],
    });
}
