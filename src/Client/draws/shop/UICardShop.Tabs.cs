/*
 * Decides which tabs the shop lists and supplies what is shown for each. InitBtnTypeItems rebuilds
 * m_kDicData from SortBtn, asking IsListed, IsMarked, NameOf and PanelOf about the tabs, then
 * hands it to the bar on the left and opens one tab through OnChangeType. LookOf serves later,
 * when RefreshUI sets the notice, the counters and the wall. The switches end in a default arm, so
 * a tab without arms of its own is listed, uses m_kCardPanel and takes its title from its number.
 */
using Engine;
using Shared;
using static Client.ECardShopType;
using static Shared.ERewardType;

namespace Client;

/// <summary>Which tabs there are, and what the bars around them say.</summary>
public partial class UICardShop
{
    private const int WeaponsOpenAtLevel = 4;

    /// <summary>
    /// Keyed by the number of the tab. OnChangeType looks its tab up here without a test, so only a
    /// listed tab may be passed to it.
    /// </summary>
    public readonly Dictionary<int, TabData> m_kDicData = [];

    private UIAnchorLeft? m_kAnchorLeftTab;

    private static SYSActivitySystem Activities => SYSActivitySystem.Instance();

    /// <summary>
    /// Null takes the tab off the list. It is asked for anew at each use and can turn null while
    /// the tab is shown, so its users test it.
    /// </summary>
    private static CSVActivity.Item? StoneFair => Activities.OpenRow(EActivityType.EAT_LotteryStone);

    public List<ECardShopType> SortBtn() =>
    [
        EST_NormalCard, EST_ValuableCard, EST_CommonBox, EST_Weapon, EST_WorldHero, EST_GodValue, EST_GodTicket, EST_Rune,
        EST_Mixer, EST_Sheet, EST_Treasure, EST_LotteryStone, EST_Border, EST_LuckyBag, EST_Divination, EST_Recruit,
    ];

    /// <summary>
    /// The number is padded to two digits: 3 gives the key UI_CardShop_LotteryTitle03. Changing a
    /// tab's number therefore changes its title.
    /// </summary>
    public string GetTitle(int nIndex) => ConstString.Lan($"UI_CardShop_LotteryTitle{nIndex:00}");

    /// <summary>A tab that isn't there gives way to the first.</summary>
    public void InitBtnTypeItems(ECardShopType eDefualtType)
    {
        m_kDicData.Clear();
        foreach (var tab in SortBtn().Where(IsListed))
        {
            // The weapon tab is listed even while its level isn't reached; it then only carries
            // isOpen as false.
            var isOpen = tab != EST_Weapon || PlayerData.Instance().GetLevelOpened(WeaponsOpenAtLevel, 0);
            m_kDicData[(int)tab] = UIManager.Instance().GetTabData(NameOf(tab), IsMarked(tab), isOpen, (int)tab, PanelOf(tab));
        }

        // EST_NormalCard falls under the default arm of IsListed, so the fallback is sure to be in
        // the dictionary.
        var first = (int)(m_kDicData.ContainsKey((int)eDefualtType) ? eDefualtType : EST_NormalCard);
        // A rebuild of the tabs keeps the bar that is already there and only gives it new data.
        m_kAnchorLeftTab = m_kAnchorLeftTab.OrNull() ?? UIManager.Instance().AddAnchorLeftToPanel(m_kAnchor);
        m_kAnchorLeftTab.OrNull()?.SetLeftTabData(m_kDicData, OnChangeType, first);
        // Has to follow the filling of m_kDicData, from which it takes the panel. It also writes
        // the tab really opened to m_nParam1, so a request for a missing tab is settled and not
        // repeated each frame.
        OnChangeType(first);
    }

    internal static bool IsListed(ECardShopType tab) => tab switch
    {
        EST_WorldHero => HasHeroes(),
        EST_Rune => ELimitIndex.LI_Rune_System.IsOpen(),
        EST_Mixer => Activities.OpenRow(EActivityType.EAT_LotteryMixer) is not null,
        EST_Sheet => Activities.OpenRow(EActivityType.EAT_LotterySheet) is not null,
        EST_Treasure => Activities.OpenRow(EActivityType.EAT_TreasureLottery) is not null,
        EST_LotteryStone => StoneFair is not null,
        EST_Border => ELimitIndex.LI_Border.IsOpen(),
        EST_LuckyBag => SYSLuckyBag.Instance().IsAnyLuckyBagOpen(),
        EST_Divination => ELimitIndex.LI_Divination.IsOpen(),
        EST_Recruit => Activities.GetCurrentRecruitActivityData() is not null,
        _ => true,
    };

    /// <summary>Its times decide, whatever the server's last list said.</summary>
    private static bool HasHeroes()
    {
        var heroes = Activities.GetCurrentWorldHeroActivityData();
        // This changes the activity's own data, and must come before IsOpen is asked. Without an
        // activity the answer is false.
        heroes?.SetOpen(true);
        return heroes?.IsOpen() == true;
    }

    /// <summary>
    /// Three tabs bear the mark whenever they are listed, and the stone tab only while tickets are
    /// left.
    /// </summary>
    private static bool IsMarked(ECardShopType tab) => tab switch
    {
        EST_Sheet or EST_Treasure or EST_Divination => true,
        EST_LotteryStone => SYSInfoSystem.Instance().GetLotteryStoneTicket() > 0,
        _ => Draws.IsShopTypeInActivity(tab),
    };

    /// <summary>
    /// The guarded arm for EST_LotteryStone must stand before the plain one, which serves when the
    /// fair is gone. For EST_Divination the pattern "is var cost" matches whatever comes and only
    /// names the cost: cost[0] is the reward type, cost[1] the subtype, with RT_CardSoul and 0 if
    /// there is none. A cost in money becomes RT_None, since RefreshUI already puts RT_Money first
    /// among the counters.
    /// </summary>
    private static Look LookOf(ECardShopType tab) => tab switch
    {
        EST_Weapon => new(WithOdds("UI_LotWeaponDesc01", DrawGoods.CommonWeapons), RT_GoldKey, Third: RT_SilverKey),
        EST_GodValue => new(Text("UI_CardShop_Notice01"), RT_GodValue, Wall: 3),
        EST_GodTicket => new(Text("UI_CardShop_Notice04"), RT_GodTicket, Wall: 3),
        EST_Mixer => new(WithTimeLeft("UI_CardShop_Notice02", EActivityType.EAT_LotteryMixer), RT_CardSoul,
            Third: RT_Junling, Wall: 4),
        EST_Sheet => new(WithTimeLeft("UI_CardShop_Notice03", EActivityType.EAT_LotterySheet), RT_CardSoul,
            Third: RT_Junling, Wall: 5),
        EST_Treasure => new(Text("UI_CardShop_Notice07"), RG_NORMAL, DrawGoods.TreasureCoin),
        EST_LotteryStone when StoneFair is { } fair => new(fair.strTip, RT_LotTicket, Wall: 6,
            Help: UIHelp.HelpItem.HI_LotteryStone),
        EST_LotteryStone => new("", RT_CardSoul),
        EST_Border => new(Text("UI_CardShop_Notice14"), RG_REBEL_FATE_RESOUCE, DrawGoods.BorderPass, Wall: 3),
        EST_Rune => new(WithOdds("UI_CardShop_Notice15", RuneBag), RT_GodTicket),
        EST_LuckyBag => new(Text("UI_CardShop_Notice16"), RG_NORMAL, DrawGoods.LuckyCoin),
        EST_Divination when (SYSShopSystem.Instance().GetCurDivinationCost() ?? [(int)RT_CardSoul, 0]) is var cost =>
            new(Text("UI_CardShop_Notice17"), cost[0] == (int)RT_Money ? RT_None : (ERewardType)cost[0], cost[1], Wall: 3,
                Help: UIHelp.HelpItem.HT_Divination),
        EST_CommonBox => new(Text("UI_CardShop_Notice18"), RT_CardSoul, Help: UIHelp.HelpItem.HI_CommonBox),
        EST_Recruit => new(Text("UI_CardShop_Notice19"), RG_ACTIVITY_LIMIT, DrawGoods.RecruitTicket,
            Help: UIHelp.HelpItem.HI_Recruit),
        EST_WorldHero => new(Text("UI_CardShop_Notice06"), RG_ACTIVITY_LIMIT, DrawGoods.HeroTicket, Wall: 3),
        _ => new(Text("UI_LOTTERYMODE_PROMPT"), RT_SilverCoin, Third: RT_GoldCoin),
    };

    /// <summary>
    /// The bag of the table's first row stands for the runes; the table must have at least one row.
    /// </summary>
    private static int RuneBag => CSVLotteryRuneConf.Instance().m_kItems.Values.First().nLotteryDropID;

    private static string Text(string key) => ConstString.Lan(key);

    private static string WithOdds(string key, int bag) => ConstString.LanFormat(key, DrawSteps.Odds(DrawPools.ByQuality(bag)));

    private static string WithTimeLeft(string key, EActivityType activity) =>
        ConstString.LanFormat(key, Activities.GetActivityLastTime(Activities.GetActivityIDByType(activity)));

    private string NameOf(ECardShopType tab) => tab switch
    {
        EST_CommonBox => Text("PRT_COMMON_BOX"),
        EST_LotteryStone => StoneFair?.strDefaultTitle ?? "",
        EST_Recruit => Text("UI_Card_Shop_Recruit"),
        _ => GetTitle((int)tab),
    };

    /// <summary>
    /// Tabs may share a panel, as EST_Border and EST_Recruit do. OnChangeType compares panels and
    /// not tabs for this reason.
    /// </summary>
    private SceneObject PanelOf(ECardShopType tab) => tab switch
    {
        EST_CommonBox => m_kCommonBox,
        EST_WorldHero => m_kWorldHeroPanel,
        EST_GodValue => m_kGodValuePanel,
        EST_GodTicket => m_kCelestialPanel,
        EST_Mixer => m_kMixerPanel,
        EST_Sheet => m_kSheetPanel,
        EST_Treasure => m_kLuckPreciousPanel,
        EST_LotteryStone => m_kPanelLotteryStone,
        EST_Border or EST_Recruit => m_kBorderPanel,
        EST_Divination => m_kDivinationPanel,
        _ => m_kCardPanel,
    };

    /// <summary>The line at the bottom, the counters beside the diamonds, and the wall behind a tab.</summary>
    private sealed record Look(
        string Notice, ERewardType Second, int SubType = 0, ERewardType Third = RT_None, int Wall = 0,
        UIHelp.HelpItem Help = UIHelp.HelpItem.HI_Chouka);
}
