using Shared;
using velmorprotocol;
using Xunit;

namespace Client.Tests.game;

public sealed class HubNoticeTests : HubTest
{
    private const int PlainSource = 1;
    private readonly int _merging;

    public HubNoticeTests()
    {
        var sources = CSVRewardSourceType.Instance().m_kItems;
        sources.Clear();
        _merging = 2;
        foreach (var (source, type, merge) in new[]
        {
            (0, 0, 0), (PlainSource, 0, 0), (_merging, 0, 1), (3, 1, 0), (60, 0, 0), (63, 0, 0), (64, 0, 0),
        })
        {
            sources[source + 1] = new() { id = source + 1, nRewardSourceType = source, nNoticeType = type, nMerge = merge };
        }
    }

    [Fact]
    public void RewardsOfOneThingAreAddedUp()
    {
        Errors.Expect("ERewardType:5");
        Happen(EGameEvent.GE_AssetAddInfo, 5, 100, PlainSource);
        Happen(EGameEvent.GE_AssetAddInfo, 5, 0, 20, PlainSource);
        Happen(EGameEvent.GE_AssetAddInfo, 5, 3, 7, PlainSource);
        Happen(EGameEvent.GE_AssetAddInfo, 5);

        Assert.Equal([(120, 0), (7, 3)],
            Hub.m_kImmediateNoticeList.Select(notice => (notice.m_iRewardValue, notice.m_iRewardValue2)));
        Assert.Contains("OnEventAssetAddInfo intparam error ! ERewardType:5", Logs);

        Hub.Update();
        Assert.Single(Hub.m_kImmediateNoticeList);
    }

    [Fact]
    public void WhatOneVictoryOpensIsAllTold()
    {
        Happen(EGameEvent.GE_LimitValue, (int)ERewardType.RT_LimitTroopCount, 0, 3);
        Hub.AddNoticeText(0, "Order limit raised to 65.");
        Hub.AddNoticeText(0, "Order limit raised to 65.");

        Assert.Equal(["You can now lead 3 troops", "Order limit raised to 65."],
            Hub.m_kImmediateNoticeList.Select(static notice => notice.m_strContent));
    }

    [Theory]
    [InlineData(5, 63, 0)] // a source that never tells
    [InlineData(5, 3, 0)] // told by a screen of its own
    [InlineData(5, 999, 0)] // unknown
    [InlineData((int)ERewardType.RT_GodValue, PlainSource, 0)]
    [InlineData((int)ERewardType.RT_LuckPoint, PlainSource, 0)]
    [InlineData((int)ERewardType.RG_NORMAL, PlainSource, 65)]
    public void SomeRewardsAreNotTold(int type, int source, int parameter)
    {
        Hub.AddNotice(type, 1, source, parameter);

        Assert.Empty(Hub.m_kImmediateNoticeList);
    }

    [Fact]
    public void RewardsOfABattleWaitForItsResult()
    {
        Hub.AddNotice(5, 1, 64, 0);

        Assert.Empty(Hub.m_kImmediateNoticeList);
        Assert.Single(Hub.GetBattleResultNoticeList());
    }

    [Fact]
    public void ASourceThatMergesIsGatheredForASecond()
    {
        Hub.AddNotice(5, 1, _merging, 0);
        Hub.AddNotice(27, 1, _merging, 0);
        Hub.AddNotice(5, 1, PlainSource, 0);
        Tick(2);

        Hub.Update();
        Tick(5);
        Hub.Update();
        Assert.Equal(3, Hub.m_kImmediateNoticeList.Count);

        Tick(6);
        Hub.Update();
        Assert.Empty(Hub.m_kImmediateNoticeList);
    }

    [Fact]
    public void AServersRewardBoxWaitsInItsQueue()
    {
        Receive(ProtocolType.SC_NORMAL_REWARD_INFO,
            new SCNormalRewardInfo { nRewardSource = 60, goods = [new() { goodType = 5, count = 3 }] });
        Receive(ProtocolType.SC_NORMAL_REWARD_INFO, new SCNormalRewardInfo
        {
            nRewardSource = PlainSource,
            goods = [new() { goodType = 1, count = 1, param = [1001, 5] }],
        });
        Receive(ProtocolType.SC_NORMAL_REWARD_INFO, new SCNormalRewardInfo { nRewardSource = 999 });

        Assert.Equal((1, 1), (Hub.m_kListDelaryNormalRewardInfo.Count, Hub.m_kListNormalRewardInfo.Count));
        Assert.Equal([1001, 5], Hub.FormatRewardBoxToResData(Hub.m_kListNormalRewardInfo.Peek())[0].kParam);

        Hub.Update();
        Assert.Equal((1, 0), (Hub.m_kListDelaryNormalRewardInfo.Count, Hub.m_kListNormalRewardInfo.Count));
        MessageHelper.Broadcast(MessageName.MN_Public_ShowDelaryRewardMsg);
        Assert.Empty(Hub.m_kListDelaryNormalRewardInfo);
    }

    [Fact]
    public void TheSameToastWaitsOnce()
    {
        Hub.AddUIMessageNotice("a", MessageBoxType.Normal);
        Hub.AddUIMessageNotice("a", MessageBoxType.Normal);
        Assert.Single(Hub._toasts);

        Hub.AddUIMessageNotice("a", true, MessageBoxType.Normal);
        Hub.AddUIMessageNotice("b", false, MessageBoxType.Normal);
        Assert.Equal(2, Hub._toasts.Count);

        Hub.Update();
        Assert.Single(Hub._toasts);
    }

    [Theory]
    [InlineData(EGameEvent.GE_CHANGENAME_STATE, new[] { 2 }, new[] { "Ann" }, "Name changed.")]
    [InlineData(EGameEvent.GE_CHANGENAME_STATE, new[] { 0 }, new[] { "Ann" }, "This name is already taken.")]
    [InlineData(EGameEvent.GE_LimitValue, new[] { 12, 0, 30 }, new string[0], "Generals can now reach level 30")]
    [InlineData(EGameEvent.GE_LimitOpen, new[] { 1031 }, new string[0], "Top Arena is open now")]
    [InlineData(EGameEvent.GE_RESOURCE_NEARLY_FULL, new[] { 2 }, new string[0], "Nearly full: General Souls.")]
    [InlineData(EGameEvent.GE_Server_Time, new int[0], new[] { "12:00" }, "12:00")]
    [InlineData(EGameEvent.GE_CHANGENAME_STATE, new[] { 2 }, new string[0], null)]
    public void ServerEventsAreTold(EGameEvent happened, int[] numbers, string[] texts, string? notice)
    {
        Happen(happened, numbers, texts);

        Assert.Equal(notice, Hub._toasts.Select(toast => toast.Text).FirstOrDefault());
    }

    [Fact]
    public void ANewHubHearsEachEventOnce()
    {
        // The marquee is still the old one, and keeps the first words for its news.
        Errors.Expect("Broadcast Id 5001 parse function is exsit");
        Hub.Exit();
        SYSInfoSystem.Instance().Init();

        Happen(EGameEvent.GE_Server_Time, [], ["12:00"]);

        Assert.Empty(Hub._toasts);
        Assert.Single(SYSInfoSystem.Instance()._toasts);
        Assert.NotSame(Hub, SYSInfoSystem.Instance());
    }
}
