using Client.Tests.city;
using Engine;
using Shared;
using Xunit;

namespace Client.Tests.net;

/// <summary>On a slow connection the server's answer comes long after the next taps.</summary>
public sealed class PaymentTests : MainScreenTest
{
    private const int NightMarket = 1, Bookshop = 1000, Materials = 302;

    // What is bought, where, and what is done there while the server is silent.
    private static readonly Dictionary<string, (Action Open, Action Pay)> _all = new()
    {
        ["a sweep"] = (
            static () =>
            {
                Manager.ShowUI(FULLSCREENUI.UI_TUITU, (int)EGuanQiaType.GQ_Normal, 0);
                Settle();
                Tap("UITuituItem[0].m_kLevelName");
            },
            Thrice("m_kBtnRepeat")),
        ["attempts against the masters"] = (
            static () => Manager.ShowUI(FULLSCREENUI.UI_TUITU, (int)EGuanQiaType.GQ_Master, 0),
            Asked(static () => Scenes.All<UITuituMaster>().Single().OnReqAddMasterLevelCountOk()).Pay),
        ["a sweep for materials"] =
            (static () => SYSActivitySystem.Instance().OnJoinActivityCheckZhanli(Materials), Thrice("m_kBtnRepeat")),
        ["goods that lie beside others"] = (
            static () =>
            {
                Manager.ShowUI(FULLSCREENUI.UI_SMarket, NightMarket, 0);
                Settle();
                Tap("UISMarketItemSmall[0].m_kLabName");
            },
            static () => Array.ForEach(["BuyOffered", "UISMarketItemSmall[1].m_kLabName", "BuyOffered"], Tap)),
        ["all books"] = (static () => Manager.ShowUI(FULLSCREENUI.UI_TrainingBookStore, Bookshop, 0),
            Asked(static () => SYSSMarket.Instance().BuyAllItems(Bookshop)).Pay),
        ["a general's level"] = Asked(static () =>
            SYSCardSystem.Instance().UpgradeCard(SYSCardSystem.Instance().m_kCardMap.Keys.First(), 1)),
        ["fights in the arena"] = Asked(static () => SYSEventSystem.Instance().SendGameEvent((int)ProtocolType.CS_ARENA_ADD_BATTLE_COUNT, 0)),
    };

    public static TheoryData<string> Everything => [.. _all.Keys];

    [Theory]
    [MemberData(nameof(Everything))]
    public void QuickTapsPayOnce(string what)
    {
        Play("demo");
        HaveSeenAllGuides();
        SYSLevelSystem.Instance().Update();
        _all[what].Open();
        Settle();
        LocalLogin.Paid.Clear();
        OnFarLine(_all[what].Pay);
        Assert.True(LocalLogin.Paid.Count == 1, $"{LocalLogin.Paid.Count} payments; {string.Join('|', Texts())}");
    }

    /// <summary>One tap claims a letter's gifts one by one, so the next taps would send the same requests again.</summary>
    [Fact]
    public void QuickTapsClaimOnce()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_MAIL, 0, 0);
        Command("mail 132");
        Settle();
        Tap("UIMailItem[0].m_kSpriteBg");
        Settle();
        OnFarLine(Thrice(nameof(UIMail.m_kBtnClearReward)));
        Assert.DoesNotContain(ConstString.Lan("Refused_AlreadyDone"), Texts());
        Assert.False(Window<UIMail>(FULLSCREENUI.UI_MAIL).m_kBtnClearReward.Owner.Active);
    }

    /// <summary>Whatever became of a payment, the next one goes out.</summary>
    [Fact]
    public void NothingStaysShut()
    {
        Play("demo");
        LocalLogin.Paid.Clear();
        var orders = new[] { 0, 1, 1, int.MaxValue, 1 };
        foreach (var count in orders)
        {
            SYSEventSystem.Instance().SendGameEvent((int)ProtocolType.CS_REQ_ADD_REPEAT_BATTLE_COUNT, count);
            Tick(2);
        }

        Assert.Equal(3, LocalLogin.Paid.Count);
    }

    /// <summary>On a quick connection the answer comes between the taps, and what was bought is shown after them.</summary>
    [Fact]
    public void TheMarketWaitsUntilOneHasSeenWhatOneGot()
    {
        Play("demo");
        SYSSMarket.Instance().QuerySMarket(NightMarket);
        Settle();
        LocalLogin.Paid.Clear();
        foreach (var place in new[] { 0, 1, 1 })
        {
            SYSSMarket.Instance().BuyItem(NightMarket, place);
            Tick(5);
        }

        Assert.Equal(2, LocalLogin.Paid.Count);
    }

    private static (Action Open, Action Pay) Asked(Action pay)
    {
        return (static () => { }, PayThrice);

        void PayThrice()
        {
            pay();
            pay();
            Tick(2);
            pay();
        }
    }

    private static Action Thrice(string button) => () => Array.ForEach([button, button, button], Tap);

    // What has come meanwhile is heard afterwards.
    private void OnFarLine(Action act)
    {
        var receiver = Game.m_kReciever;
        Game.m_kReciever = new NetReciever();
        act();
        Game.m_kReciever = receiver;
        Settle();
    }
}
