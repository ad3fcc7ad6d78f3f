using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Levels and advances of a general.</summary>
internal static class CardLevels
{
    public static void Register(Routes routes)
    {
        routes.On<CSCardUpgrade>(ProtocolType.CS_CARD_UPGRADE, Raise);
        routes.On<CSCardAdvanced>(ProtocolType.CS_CARD_ADVANCED, Advance);
    }

    private static void Raise(Turn turn, CSCardUpgrade request)
    {
        Limits.Require(turn, ELimitIndex.LI_CardUpgrade);
        var (card, more) = (Cards.Own(turn, request.cardguid), request.levelnum);
        var highest = Limits.Of(turn.Player).IntFlag![(int)ELimitIntIndex.LII_CardUpgrade];
        Refusal.Unless(more >= 1, Refusal.Malformed);
        Refusal.Unless(more <= highest - card.caredLevel, "Card_Refused_LevelLimit");
        Refusal.Unless(CSVCardLevel.Instance().GetItem(card.caredLevel + more) is not null, Refusal.AtHighest);

        Assets.Pay(turn, ERewardType.RT_CardSoul, CardPrices.Levels(card.caredLevel, more, Cards.Quality(card)));
        Assets.Pay(turn, ERewardType.RT_Blood,
            card.Quality() >= ECardQuality.CQ_Diamond ? CardPrices.LevelsInBlood(card.caredLevel, more) : 0);
        card.caredLevel += more;
        Cards.Tell(turn, ECardOperation.CO_Upgrade, card);
        Assets.Send(turn);
        turn.Send(ProtocolType.CS_CARD_UPGRADE);
        turn.Did(DeedKind.Raised, (int)ERewardType.RT_Card, more);
    }

    private static void Advance(Turn turn, CSCardAdvanced request)
    {
        Limits.Require(turn, ELimitIndex.LI_Advance);
        var card = Cards.Own(turn, request.advcardguid);
        Refusal.Unless(
            card.Quality() <= ECardQuality.CQ_Gold && CSVCardAdvanced.Instance().GetItem(card.cardAdvLevel + 1) is not null,
            Refusal.AtHighest);
        Refusal.Unless(card.caredLevel >= card.cardAdvLevel * CardPrices.LevelsPerAdvance, "Card_Refused_TooGreen");

        var given = Cards.Free(turn, request.sacrificeCardList);
        var spare = given.Sum(static other => CardPrices.Weight(other.cardAdvLevel))
            - (CardPrices.EqualsNeeded * CardPrices.Weight(card.cardAdvLevel));
        Refusal.Unless(given.TrueForAll(MayServe), "Card_Refused_Unfit");
        Refusal.Unless(spare >= 0, "OfferingCardIsInSufficient");
        Refusal.Unless(spare == 0, "Card_Refused_TooMany");

        Assets.Pay(turn, ERewardType.RT_CardSoul, CardPrices.Advance(card, given));
        given.ForEach(other => Cards.Remove(turn, other));
        card.cardAdvLevel++;
        Cards.Tell(turn, ECardOperation.CO_Advanced, card);
        Assets.Send(turn);
        turn.Send(ProtocolType.SC_CARD_ADV_RESULT,
            new SCCardAdvSuccessResult { prototype = (int)ProtocolType.SC_CARD_ADV_RESULT, advcardguid = card.guid });
        turn.Send(ProtocolType.CS_CARD_ADVANCED);
        if (card.Quality() == ECardQuality.CQ_Gold)
        {
            News.Tell(turn, EBroadcastType.EB_CardAdvanced, card.cardID, card.cardAdvLevel);
        }

        bool MayServe(OneCard other) =>
            other != card && other.Row() is { nUncommon: 0 } && other.Quality() == card.Quality()
            && other.cardAdvLevel <= card.cardAdvLevel;
    }
}
