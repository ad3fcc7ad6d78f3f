using System.Globalization;
using Engine;
using Shared;

namespace Client;

/// <summary>What the pages and windows of the draws have in common.</summary>
internal static class DrawSteps
{
    private const int ShownQualities = 3;

    private static SYSInfoSystem Info => SYSInfoSystem.Instance();

    public static int AssetsChange() => PlayerData.Changes(DataTypeIndex.DTI_Base_Assets);

    public static void RefreshShop() => PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_CardShopRefreshFlag);

    public static void Choose(ECardLotteryType type) => MessageHelper.Broadcast(MessageName.MN_LotteryTypeChange, (int)type);

    public static void ChooseTimes(int times) => MessageHelper.Broadcast(MessageName.MN_LotteryTimesChange, times);

    /// <summary>Opens the window that sends the chosen draw when the player turns a card.</summary>
    public static void DrawOne()
    {
        ChooseTimes(1);
        Open(FULLSCREENUI.UI_LOTTERY_CARD);
    }

    /// <summary>Sends the chosen draw, or tells the player why not.</summary>
    public static bool Send() => Passes(MessageDispatcher.Instance().FireSendLotteryRequest());

    /// <summary>Shows the player where more is found when he can't.</summary>
    public static bool CanPay(int count, ERewardType kind, int subType = 0)
    {
        var can = Holds(count, kind, subType);
        if (!can)
        {
            UICost.TellLack(new Reward(kind, subType, count));
        }

        return can;
    }

    public static bool Holds(int count, ERewardType kind, int subType = 0) =>
        Info.CheckResource(count, kind, subType).Length == 0;

    public static void Open(FULLSCREENUI window, int first = 0, int second = 0) =>
        UIManager.Instance().ShowUI(window, true, first, second, null, null);

    /// <summary>Opens a window that leaves the shop standing behind it.</summary>
    public static T? OpenOver<T>(FULLSCREENUI window, int first = 0) where T : Component =>
        UIManager.Instance().ShowUI(window, false, first, 0, null, null).OrNull()?.Get<T>();

    /// <summary>For a player who leaves before the window has shown what he drew.</summary>
    public static void Tell(List<ResData> drawn) => Info.ShowRewardBoxInfo(
        drawn, Info.GetSourceTypeItem((int)ERewardSourceType.RST_Lottery_Card)?.strName ?? "", true, false);

    public static void ShowPool(ECardLotteryType type) =>
        Open(FULLSCREENUI.UI_CardPhoto, (int)ECardPhotoType.CPT_LotteryCard, (int)type);

    public static void Ask(string question, UIMessageBoxConfirm.OnConfirm confirm) =>
        UIManager.Instance().ShowConfirmAskUI(question, confirm, null);

    public static void AskToBuy(ERewardType kind, int subType, UIMessageBoxConfirm.OnConfirm buy) =>
        Ask(ConstString.LanFormat("UI_CardShop02", NameInRed(kind, subType)), buy);

    /// <summary>Offers what is missing where the store always sells it, else shows where more is found.</summary>
    public static void TellLack(ERewardType kind, int subType, UIMessageBoxConfirm.OnConfirm buy)
    {
        if (Info.IsResCanBuyInShop(kind, subType))
        {
            AskToBuy(kind, subType, buy);
        }
        else
        {
            UICost.TellLack(new Reward(kind, subType, 1));
        }
    }

    /// <summary>The dialog for these goods, or the whole store when it has none.</summary>
    public static void Buy(SceneObject parent, ERewardType kind, int subType, int count)
    {
        if (!UIManager.Instance().ShowBuyGoodsUI(parent, kind, subType, count))
        {
            Open(FULLSCREENUI.UI_SHOP, (int)EStoreType.EST_Resource);
        }
    }

    /// <summary>The chances of a pool's best qualities: "Diamond 1.5%   Gold 16.5%".</summary>
    public static string Odds(ECardLotteryType type) =>
        SYSLotteryCard.Instance().PoolOf(type) is { } pool ? Odds(DrawPools.ByQuality(pool)) : "";

    public static string Odds(IEnumerable<(int Quality, float Percent)> qualities) => string.Join("   ",
        qualities.Take(ShownQualities).Select(static odds => $"{NameOf((ECardQuality)odds.Quality)} {Percent(odds.Percent)}"));

    public static string Percent(float percent) => string.Create(CultureInfo.InvariantCulture, $"{percent:0.#}%");

    /// <summary>"Silver Tally x5", or nothing for what is free.</summary>
    public static string Written(this Reward price) => price.Count == 0 ? ""
        : ConstString.LanFormat("ResourceNumDesc", Info.GetResourceName(price.Kind, price.Parameter, 0, 0), price.Count);

    public static ResData Shown(this Reward reward) => Info.FillResData(reward.Kind, reward.Parameter, reward.Count);

    /// <summary>The icon in a place of a layout, made on first use; a tap explains it.</summary>
    public static UIResIcon ShowIn(this ResData reward, SceneObject place)
    {
        var icon = place.GetBelow<UIResIcon>(true) ?? Info.GetResIcon().PlaceUnder(place)!;
        icon.Owner.SetActive(true);
        icon.SetResData(reward);
        icon.SetTip(1, ETipPosititon.ETC_Zero);
        return icon;
    }

    /// <summary>A large card in a place of a layout, made on first use.</summary>
    public static UIRemoteCard ShowIn(this Card card, SceneObject place, float scale)
    {
        var face = (place.GetBelow<UIRemoteCard>(true) ?? UICardFactory.GetUIRemoteCard()).PlaceUnder(place, default, scale)!;
        face.Owner.SetActive(true);
        face.SetReomoteCard(card, null, null, EBigCardDisplayType.DT_Big);
        face.SetNguid(SYSLotteryCard.Instance().GetLotteryNguidByCsvid(card.GetCsvId()));
        return face;
    }

    /// <summary>The heavenly generals, as many as there are places for.</summary>
    public static void ShowGodCards(SceneObject[] places)
    {
        const int SmallPlaces = 4;
        foreach (var (place, id) in SYSLotteryCard.Instance().GetGodCardList().Take(places.Length).Index())
        {
            var face = new Card(id, 1, 0, 0, 0, 0).ShowIn(places[place], place < SmallPlaces ? 0.4f : 0.45f);
            face.SetNguid(SYSCardSystem.INVALID_GUID);
            face.SetInfoHideFlag(false);
        }
    }

    /// <summary>
    /// Gives a button its words, its price and its work.
    /// It is grey while the player can't pay, with the price in red, and still answers.
    /// </summary>
    public static void Offer(this UICommonButton button, string text, Reward price, UICommonButton.OnClickButton click,
        string? whileGrey = null, bool shines = false, EButtonBgType face = EButtonBgType.EBBT_NormalYellow)
    {
        button.SetStaticData(face, click, text, "", whileGrey ?? ConstString.Lan("UI_CardShop_Notice05"), shines, false);
        button.SetButtonState(price.Count, price.Kind, price.Parameter);
    }

    public static void Restart(this SceneObject effect)
    {
        effect.SetActive(false);
        effect.SetActive(true);
    }

    /// <summary>The short names of the card filter end below the shining star.</summary>
    private static string NameOf(ECardQuality quality) =>
        SYSCardSystem.Instance().GetCardQuailtyName(quality) is { Length: > 0 } name ? name : ConstString.Lan("Draw_ShiningStar");

    private static string NameInRed(ERewardType kind, int subType) =>
        Info.SetColor(Info.GetResourceName(kind, subType, 0, 0), ETextColor.ETC_Red);

    private static bool Passes(string? refusal)
    {
        if (!string.IsNullOrEmpty(refusal))
        {
            SYSInfoSystem.Toast(refusal);
        }

        return string.IsNullOrEmpty(refusal);
    }
}
