using Engine;
using Shared;
using Xunit;

namespace Client.Tests.city;

public sealed class HubTests : MainScreenTest
{
    [Fact]
    public void ATileIsThereWhenItsWindowIsAndSaysWhatItStillTakes()
    {
        Play("early");
        var challenges = Tile(FULLSCREENUI.UI_Play_Daily, FULLSCREENUI.UI_BOSS_CHALLENGE)!;
        Assert.Equal("Challenges", challenges.m_kLabName.text);
        Assert.True(challenges.m_kObjClosed.Active);
        Assert.Contains("4-4 Tigerstep", challenges.m_kLabState.text);
        Tap(challenges.Owner.Name);
        Assert.False(Manager.IsUIOpened(FULLSCREENUI.UI_BOSS_CHALLENGE));
        Assert.All(Scenes.All<UIPlayTile>(), tile => Assert.True(Manager.Stands(Enum.Parse<FULLSCREENUI>(tile.Owner.Name))));

        Manager.CloseUI(FULLSCREENUI.UI_Play_Daily);
        Command("level 41");
        Settle();
        challenges = Tile(FULLSCREENUI.UI_Play_Daily, FULLSCREENUI.UI_BOSS_CHALLENGE)!;
        Assert.False(challenges.m_kObjClosed.Active);
        Tap(challenges.Owner.Name);
        Assert.True(Manager.IsUIOpened(FULLSCREENUI.UI_BOSS_CHALLENGE));
    }

    [Fact]
    public void TheGuideSendsThePlayerToSomebody()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_NAV, 0, 0);
        Settle();
        Assert.Equal("Troops", Person(1002)!.m_kLabOffers.text);
        Assert.Null(Person(1017));

        CSVNPC.Item? goal = null;
        MessageHelper.AddListener<CSVNPC.Item?>(MessageName.MN_PlayerGoto, person => goal = person);
        Tap("Person1002");
        Assert.Equal(1002, goal?.id);
        Assert.False(Manager.IsUIOpened(FULLSCREENUI.UI_NAV));
    }

    [Fact]
    public void TheGiftOfAnOpenedSystemIsTakenOnce()
    {
        Play("early");
        Manager.ShowUI(FULLSCREENUI.UI_System_Limit_Open, 0, 0);
        Settle();
        var gifts = Scenes.All<UISystemGiftItem>();
        var open = gifts.Where(gift => gift.m_kBtnTake.Active).ToList();
        Assert.NotEmpty(open);
        Assert.Equal(open, gifts.Take(open.Count));

        var (name, held) = (open[0].m_kLabName.text, UICost.Held(GiftOf(open[0])));
        Tap("UISystemGiftItem[0].m_kBtnTake");
        Settle();
        Assert.Equal(held + GiftOf(open[0], name).Count, UICost.Held(GiftOf(open[0], name)));
        var taken = Scenes.All<UISystemGiftItem>().Single(gift => gift.m_kLabName.text == name);
        Assert.Equal((false, true), (taken.m_kBtnTake.Active, taken.m_kObjTaken.Active));
    }

    private static Reward GiftOf(UISystemGiftItem gift, string? name = null)
    {
        var row = CSVSystemLimit.Instance().m_kItems.Values.Single(row => row.strDesc == (name ?? gift.m_kLabName.text));
        return new((ERewardType)row.arrExtraReward[0], row.arrExtraReward[1], row.arrExtraReward[2]);
    }

    private static UINavItem? Person(int id) => Scenes.All<UINavItem>().FirstOrDefault(row => row.Owner.Name == $"Person{id}");

    private static UIPlayTile? Tile(FULLSCREENUI hub, FULLSCREENUI way)
    {
        Manager.ShowUI(hub, 0, 0);
        Settle();
        return Scenes.All<UIPlayTile>().FirstOrDefault(tile => tile.Owner.Name == way.ToString());
    }
}
