using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Xunit;

namespace Client.Tests.shop;

public sealed class GiftPackageTests : MainScreenTest
{
    private static SYSGiftPackageSystem Packages => SYSGiftPackageSystem.Instance();

    private static List<ComRewardData> Daily => Packages.GetGiftComRewardPanelData().Find(static page => page.strBannerName == "Daily")!.kListReward;

    [Fact]
    public void APackageIsBoughtUpToItsLimit()
    {
        Play("demo");
        Packages.OnReqGiftList();
        Settle();
        Assert.True(Manager.IsUIOpen(FULLSCREENUI.UI_Common_Reward, true));
        Assert.Equal(["Free", "Daily", "Weekly", "Monthly"],
            Packages.GetGiftComRewardPanelData().Select(static page => page.strBannerName));
        Assert.Equal("Fishing Basket (0/3)", Daily[0].strTitle);

        // The morning's bundle costs nothing.
        Assert.Equal(["Claim"], Scenes.All<UICommonRewardItem>().Where(static row => row.Owner.ActiveInScene)
            .Select(static row => row.Owner.GetAllBelow<UICommonButton>().Single().m_kLabContent.text));

        var before = SYSInfoSystem.Instance().GetMoney();
        for (var bought = 1; bought <= 3; bought++)
        {
            Assert.Equal(EActivityrRewardState.EABT_Enable, Daily[0].eState);
            Daily[0].m_kEventClickButton!(Daily[0].kListIntParams[0], 0, []);
            Tick(3, 0.02f);
            Assert.Equal($"Fishing Basket ({bought}/3)", Daily[0].strTitle);
        }

        Assert.Equal((before - 90, EActivityrRewardState.EABT_Finish), (SYSInfoSystem.Instance().GetMoney(), Daily[0].eState));
        Assert.Equal($"Diamonds left: [fed655]{before - 90:N0}[-]", Scenes.All<UICommonReward>().Single().m_kLabContent1.text);
    }

    [Fact]
    public void OffersDecideWhatIsShownAndMarked()
    {
        Play("demo");
        var now = (uint)UT_TimeSystem.Instance().GetServerTime();

        // The eighth hides until its condition holds, the second is bought out, the first has just ended.
        Offer(
            new() { nPackageID = 8 },
            new() { nPackageID = 2, BoughtCount = 3, checkConditionOK = true, endTime = now - 10 },
            new() { nPackageID = 1, BoughtCount = 1, checkConditionOK = true, endTime = now - 10 });
        Assert.Equal([1, 4], Packages.GetGiftBannerTypeList());
        Assert.False(Packages.ShouldShowMainGiftPrompt());
        Assert.Equal("", Packages.GetGiftComRewardPanelData()[0].strBannerContent);

        Offer(new SCGiftPackageItem { nPackageID = 8, checkConditionOK = true });
        Assert.Equal([2], Packages.GetGiftBannerTypeList());
        Assert.True(Packages.AnyGiftPackageDisplay(2) && !Packages.AnyGiftPackageDisplay(1));

        // The page of what is sold calls nobody, that of the presents does.
        Assert.False(Packages.ShouldShowMainGiftPrompt());
        Offer(new SCGiftPackageItem { nPackageID = 1, checkConditionOK = true });
        Assert.True(Packages.ShouldShowMainGiftPrompt());
    }

    /// <summary>Its dot comes back even for a player who has left the game open overnight.</summary>
    [Fact]
    public void TheFreeBundleCallsAnewEachDay()
    {
        Play("demo");
        Packages.QueryGiftPackageInfo();
        Assert.True(Within(5, Calls));
        Packages.OnReqBuyGift(1);
        Assert.True(Within(5, static () => !Calls()));
        Command("time 24");
        Assert.True(Within(5, Calls));

        static bool Calls() => UIPromptManager.PromptOf(Engine.Scenes.All<UIMain>().Single().m_kNormalGiftPackage) is { Active: true };
    }

    [Fact]
    public void APackageThatNeedsPowerSaysSoAndNotThatDiamondsLack()
    {
        Play("early");
        Offer(new SCGiftPackageItem { nPackageID = 4 });
        var sack = Daily.Single();
        Assert.Equal(EActivityrRewardState.EABT_Disable, sack.eState);
        Assert.Matches("Highest power: .*3,840.*/4,500", sack.strWhyNot);
        Assert.Equal("Smith's Sack (0/2)", sack.strTitle);
    }

    private static void Offer(params SCGiftPackageItem[] items)
    {
        using var body =
            new MemoryStream(new velmorSerializer().Serialize(new SCGiftPackgeAsset { giftItems = [.. items] }).ToArray());
        Packages.OnRecGiftList(0, body);
    }
}
