using Client.Tests.card_screens;
using Client.Tests.net;
using Shared;
using Xunit;
using static Shared.KUNGFU_EVENT_TTYPE;

namespace Client.Tests.ui;

/// <summary>Space and Enter lead on. What pays takes a click; a question that it opens can be answered by a key.</summary>
public sealed class GoKeyTests : CardScreenTest
{
    private const int Bookshop = 1000;
    private const int NightMarket = 1;
    private const int Toll = 104;
    private const int Bots = 60;
    private const int Presses = 12;

    // What is paid, how the player comes there, and the golden button that takes it.
    private static readonly Dictionary<string, (Action<GoKeyTests> Open, string Button)> _all = new()
    {
        ["the third run in the kungfu rooms"] = (static test => test.EndTwoRuns(), "EnterRun"),
        ["a general's awakening"] =
            (static _ => OpenCard(Cards.GetCardByCSVID(Rebel), UICardOperation.EBtnType.EBT_JueXing), "Awaken"),
        ["a weapon's other form"] = (static _ => OpenWeapon(), "Recast"),
        ["all books"] = (static _ => Manager.ShowUI(FULLSCREENUI.UI_TrainingBookStore, Bookshop, 0), "m_kBtnBuy"),
        ["orders for the guild"] =
            (static _ => OpenBowl(), $"{nameof(UIGuildActivityCornucopia)}.{nameof(UICornucopia.m_kBtnUse)}"),
        ["a blessing"] = (static _ => OpenBlessing(), nameof(UIMainCityEvent.m_kBtnSend)),
        ["goods of a market"] = (static _ => Manager.ShowUI(FULLSCREENUI.UI_SMarket, NightMarket, 0), "UISMarketItemSmall[0].m_kLabName"),
        ["questions to the oracle"] = (static _ => Manager.ShowCardShopUI(ECardShopType.EST_Divination), "m_kBtnAsk"),
    };

    public static TheoryData<string> Everything => [.. _all.Keys];

    [Theory]
    [MemberData(nameof(Everything))]
    public void AKeyPressPaysNothingThatNoClickHasAskedFor(string what)
    {
        Play("demo", Bots);
        HaveSeenAllGuides();
        _all[what].Open(this);
        Settle();
        LocalLogin.Paid.Clear();
        Press(Presses);
        Assert.Empty(LocalLogin.Paid);
        if (Manager.IsConfirmAskUIOpen())
        {
            TapAndSettle(nameof(UIMessageBoxConfirm.m_cancelBtn));
        }

        TapAndSettle(_all[what].Button);
        if (LocalLogin.Paid.IsEmpty)
        {
            Press(1);
        }

        Assert.Single(LocalLogin.Paid.Distinct());
    }

    /// <summary>So slowly that each press counts.</summary>
    private static void Press(int times)
    {
        for (; times > 0; times--)
        {
            UIGoKey.TapFront();
            Settle();
        }
    }

    private static void OpenWeapon()
    {
        Manager.ShowUI(FULLSCREENUI.UI_Show_Weapon_Operation,
            SYSMagicWeapon.Instance().GetMagicWeaponList().Values.Single(static weapon => weapon.CsvID == Toll).Guid, 0);
        Settle();
        TapAndSettle("WeaponTab1");
    }

    private static void OpenBowl()
    {
        Manager.ShowUI(FULLSCREENUI.UI_Guild_Activity, 0, 0);
        Settle();
        TapAndSettle($"{nameof(UIGuildActivity)}.{nameof(UIGuildActivity.m_kBtnJoin)}");
    }

    private static void OpenBlessing()
    {
        Manager.ShowUI(FULLSCREENUI.UI_Main_City_Event, 1, 0);
        Settle();
        TapAndSettle("UIMainCityEventEntranceItem[2].m_kLabTitle");
        Window<UIMainCityEvent>(FULLSCREENUI.UI_Main_City_Event).m_kInput.value = "Come home.";
    }

    /// <summary>The second one still has its chest, which the keys open.</summary>
    private void EndTwoRuns()
    {
        Manager.ShowUI(FULLSCREENUI.UI_Kungfu_Lobby, 0, 0);
        Settle();
        TapAndSettle("CloseTheme");
        foreach (var step in new[] { EK_ENTER, EK_REWARD, EK_ENTER })
        {
            SYSKungfuSystem.Instance().SendRunRequest((int)step, 0);
            Command("kungfu 5 3");
        }

        TapAndSettle("m_kBtnFight");
    }
}
