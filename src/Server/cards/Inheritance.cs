using Shared;
using velmorprotocol;
using static Shared.ECardSmritiType;

namespace Server;

/// <summary>Passing one general's growth on to another, and taking a general's stones back.</summary>
internal static class Inheritance
{
    private const string NothingChanges = "Card_Refused_NothingChanges";
    private const float FullPrice = 1;

    public static void Register(Routes routes) => routes.On<CSCardSmritiRequest>(ProtocolType.CS_CARD_SMRITI_REQUEST, Answer);

    private static void Answer(Turn turn, CSCardSmritiRequest request)
    {
        Limits.Require(turn, ELimitIndex.LI_Smriti);
        var (receiver, type) = (Cards.Own(turn, request.nInCardGuid), (ECardSmritiType)request.nSmritiType);
        Refusal.Unless(Enum.IsDefined(type), Refusal.Malformed);
        if (type == CST_STONE_RETURN)
        {
            ReturnStones(turn, receiver);
        }
        else
        {
            Pass(turn, receiver, Cards.Own(turn, request.nOutCardGuid), type);
        }

        Cards.Send(turn, receiver);
        Assets.Send(turn);
        turn.Send(ProtocolType.CS_CARD_SMRITI_REQUEST);
    }

    private static void Pass(Turn turn, OneCard receiver, OneCard giver, ECardSmritiType type)
    {
        Refusal.Unless(receiver != giver, "Card_Refused_Twice");
        Refusal.Unless(receiver.Quality() == giver.Quality(), "Card_Refused_OtherQuality");

        // The price is that of the giver before the exchange, whatever is passed on.
        var price = Smriti.Price(giver, Smriti.Level, type == CST_JUEXING_CHANGE ? type : CST_NORMAL);
        var hasChanged = type == CST_JUEXING_CHANGE
            ? PassAwakening(receiver, giver)
            : (type != CST_STONES && Smriti.PassGrowth(receiver, giver))
                | (type != CST_NORMAL && Smriti.PassStones(receiver, giver));
        Refusal.Unless(hasChanged, NothingChanges);
        Pay(turn, price);
        Awakenings.FitTalents(receiver);
        Awakenings.FitTalents(giver);
        Cards.Send(turn, giver);
        Appointments.Refit(turn, giver.guid);
    }

    private static bool PassAwakening(OneCard receiver, OneCard giver)
    {
        if (!giver.juexingActive || receiver.juexingActive)
        {
            return false;
        }

        (receiver.juexingActive, receiver.juexingExp) = (true, giver.juexingExp);
        (giver.juexingActive, giver.juexingExp) = (false, 0);
        return true;
    }

    private static void ReturnStones(Turn turn, OneCard card)
    {
        Refusal.Unless(CardStones.Light(card) > 0, NothingChanges);
        Pay(turn, Smriti.Price(card, Smriti.Level, CST_STONE_RETURN));
        Assets.Add(turn.Player, ERewardType.RT_CardSoul, CardStones.SoulsSpent(card));
        Stones.TakeBack(turn.Player, card);
    }

    /// <summary>Scrolls pay what they can of a price in gems; without a price the smriti is refused.</summary>
    public static void Pay(Turn turn, int? price)
    {
        var (reels, gems) =
            Smriti.Split(price ?? throw new Refusal(Refusal.NotAllowed), Discount(turn),
                Assets.Held(turn.Player, ERewardType.RT_SmritiReel));
        Assets.Pay(turn, ERewardType.RT_SmritiReel, reels);
        Assets.Pay(turn, ERewardType.RT_Money, gems);
    }

    /// <summary>The factor on the price, which is lower while an activity makes it cheaper.</summary>
    private static float Discount(Turn turn) =>
        Activities.Open(turn, EActivityType.EAT_Smriti).FirstOrDefault() is { nParam1: > 0 and var divisor }
            ? 1f / divisor
            : FullPrice;
}
