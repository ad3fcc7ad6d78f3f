using Client.Tests.card_screens;
using Engine;
using Shared;
using Xunit;

namespace Client.Tests.school;

public sealed class BookshopTests : CardScreenTest
{
    private const int Shop = 1000;

    private static UITrainingBookStore Store => Window<UITrainingBookStore>(FULLSCREENUI.UI_TrainingBookStore);

    private static List<int> Goods => SYSSMarket.Instance().GetSMarket()!.market!.items!.ConvertAll(static item => item.iCsvId);

    [Fact]
    public void ALockedBoxStaysThroughARefreshAndAllAreBoughtTogether()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_TrainingBookStore, Shop, 0);
        Settle();
        var (window, before) = (Store, Goods);
        Assert.Equal("Book Crate", window.m_kLabTitle.text);
        DoubleClick("UITrainingBookStoreItem[1].m_kBtnLock");
        Assert.Equal(["Lock", "Unlock", "Lock", "Lock", "Lock"],
            window.m_kBookStoreItem.Select(static box => box.m_kLabBtnLock.text));

        TapAndSettle("UITrainingBookStore.m_kBtnRefresh");
        AgreeIfAsked();
        Assert.Contains(window.m_kBookStoreItem, static box => !box.m_bAnimFinish);
        Rest();
        Assert.Equal(before[1], Goods[1]);
        Assert.NotEqual(before, Goods);

        var (books, tickets) = (Books(), Owned(ERewardType.RT_Yupai));
        var offered = Goods.Sum(static id => CSVSMarketItem.Instance().GetItem(id)!.nItemCount);
        TapAndSettle("m_kBtnBuy");
        AgreeIfAsked();
        Rest();
        Assert.Equal(books + offered, Books());
        Assert.Equal(Math.Max(0, tickets - 1), Owned(ERewardType.RT_Yupai));
    }

    [Fact]
    public void TheShopGoesOnAfterHelpWasReadDuringARefresh()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_TrainingBookStore, Shop, 0);
        Settle();
        TapAndSettle("UITrainingBookStore.m_kBtnRefresh");
        AgreeIfAsked();
        TapAndSettle("UITrainingBookStore.m_kBtnHelp");
        Manager.CloseUI(FULLSCREENUI.UI_HELP);
        Rest();
    }

    /// <summary>Tips lead from there to the shop, whose second box sounds on the channel of the yard's music.</summary>
    [Fact]
    public void TheGuildsYardHasItsMusicAgainAfterAVisit()
    {
        CheckoutContent.Extend(static (_, kind) => kind == typeof(SoundClip) ? new SoundClip(default, 1000) : null);
        Play("demo");
        Game.m_eCurScene = ELevel.LVL_Guild_Day;
        var music = AudioPlayer.Play(AUDIO_TYPE.AT_Guild, "Audio/UIAudio/Guild/day", true, 1, null)!;
        Manager.ShowUI(FULLSCREENUI.UI_TrainingBookStore, Shop, 0);
        Settle();
        DoubleClick("UITrainingBookStoreItem[1].m_kBtnLock");
        Assert.False(music.Loop);
        TapAndSettle("UITrainingBookStore.m_kBtnClose");
        Assert.Equal((true, true), (music.IsPlaying, music.Loop));
    }

    private static int Books() => SysTrainingWarrior.Instance().GetTrainingBookCount();

    private static void AgreeIfAsked()
    {
        if (Widgets.UIFinger.Find(nameof(UIMessageBoxConfirm.m_confirmBtn)) is { ActiveInScene: true })
        {
            Agree();
        }
    }

    /// <summary>Lets the boxes come to rest, the last of which starts late.</summary>
    private static void Rest()
    {
        Tick(250, 0.02f);
        Assert.All(Store.m_kBookStoreItem, static box => Assert.True(box.m_bAnimFinish));
    }
}
