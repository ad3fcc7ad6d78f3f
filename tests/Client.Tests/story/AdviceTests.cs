using Client.Tests.city;
using Shared;
using Xunit;
using static Client.EBattleGuideType;

namespace Client.Tests.story;

/// <summary>The advice after a defeat, and the red dots.</summary>
public sealed class AdviceTests : MainScreenTest
{
    private const int LevelDot = 20;

    private static SYSDefeatGuideSystem Advice => SYSDefeatGuideSystem.Instance();

    private static SYSRedPoint Dots => SYSRedPoint.Instance();

    [Fact]
    public void TheAdviceListsWhatIsOpenAndItsArrowsStopAtTheEnds()
    {
        Play("early");
        Advice.m_bHasSomeDefeat = true;
        Settle();
        var window = Window<UIDefeatGuide>(FULLSCREENUI.UI_DEFEAT_GUIDE);
        Assert.Equal([BGT_CardSoul, BGT_Warrior, BGT_Strategy], window.Cards.Select(static card => card.m_eGuideType));
        Assert.StartsWith($"Warden, you have {SYSInfoSystem.Instance().GetCardSoul()} general souls",
            window.Cards[0].m_kDesc.text);
        foreach (var arrows in new[] { (false, true), (true, true) })
        {
            Assert.Equal(arrows, (window.m_kArrowLeft.Active, window.m_kArrowRight.Active));
            Tap(nameof(window.m_kArrowRight));
            Settle();
        }

        Assert.Equal((false, false), (window.m_kArrowRight.Active, window.Cards[2].m_kBtn[1].Active));
        window.Owner.SendDown("OnReturn");
        Settle();
        Assert.True(Screen.Owner.Active);
    }

    [Fact]
    public void APlayerShortOfSoulsIsShownTheirSources()
    {
        Play("demo");
        Advice.OnCardSoulNotEnough();
        Settle();
        Tap(nameof(UIDefeatRes.m_kBtnCardCoul));
        var sources = Window<UIDefeatGuide>(FULLSCREENUI.UI_DEFEAT_GUIDE).m_kRes.m_kResItem;
        Assert.Equal(["Campaign sweeps", "Decompose generals", "Estates"], sources.Select(static source => source.m_kDesc.text));
    }

    [Fact]
    public void TheLevelDotComesWithTheSoulsAndGoesWithThem()
    {
        Play("early");
        var commander = SYSBuduiSystem.Instance().GetTroopGuid(0);
        var lacking = SYSCardSystem.Instance().UpgradeNeedSoul(commander, 5) - SYSInfoSystem.Instance().GetCardSoul();
        if (lacking > 0)
        {
            Assert.False(IsLit());
            Command($"give 2 0 {lacking}");
        }

        Assert.True(IsLit());
        Assert.Equal((true, commander), (Dots.CheckCardCanLevelUp(out var found), found));
        SYSCardSystem.Instance().UpgradeCard(commander, 5);
        Settle();
        Assert.False(IsLit());
    }

    [Fact]
    public void SomeChecksNameTheFirstCommanderAndSomeTheLast()
    {
        Play("demo");
        var commanders = SYSBuduiSystem.Instance().Troops.Select(static troop => troop.commandercardguid)
            .Where(static guid => guid != 0).ToList();
        Assert.Equal((true, commanders[0]), (Dots.CheckCardCanLevelUp(out var first), first));
        Assert.Equal((true, commanders[^1]), (Dots.CheckCardStoneCanLevelUp(out var last), last));
        Assert.True(Dots.CheckRuneSuitesCanLevelUp(out var rune));
        Assert.NotNull(SYSRuneSystem.Instance().GetOneRune(rune));
    }

    [Fact]
    public void NothingIsLitBeforeTheServerHasSpoken() => Assert.DoesNotContain(true, new[]
    {
        Dots.CheckZhanyiCanTrain(), Dots.CheckZhanyiLevelUp(), Dots.CheckTechCanLevelUp(), Dots.CheckEquipmentLevelCanUp(out _),
        Dots.CheckCardCanAdv(out _), Dots.CheckRuneSuitesCanRefine(out _), Dots.CheckSystemLimitCanReward(out _),
    });

    private static bool IsLit() => ScriptMgr.Instance().CallScript("GetRedPointData", LevelDot) is [true];
}
