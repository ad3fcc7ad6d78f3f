using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The guardian stones of a general.</summary>
internal static class Stones
{
    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_CARDSTONE_UPGRADE, Raise);

        // The first worlds saved untouched stones at level 0, from which no step leads up.
        routes.AtLogin(LoginStep.Assets, turn =>
            Cards.Of(turn.Player).cards!.FindAll(card => card.StoneLevel(0) < CardStones.FirstLevel).ForEach(Clear));
    }

    public static void Clear(OneCard card) =>
        (card.arrStoneLevel, card.arrStoneStar) =
            ([.. Enumerable.Repeat(CardStones.FirstLevel, CardStones.Types)], [.. new int[CardStones.Types]]);

    /// <summary>The stones return to the player; the souls that they took are spent.</summary>
    public static void TakeBack(Player player, OneCard card)
    {
        for (var type = 0; type < CardStones.Types; type++)
        {
            Assets.Add(player, CardStones.Kind(type), CardStones.Spent(card, type));
        }

        Clear(card);
    }

    private static void Raise(Turn turn, GameEvent request)
    {
        Limits.Require(turn, ELimitIndex.LI_Stone);
        var (card, type) = (Cards.Own(turn, request.Number(0)), request.Number(1));
        Refusal.Unless(CardStones.AreOpen(card), "Card_Refused_TooGreen");
        var step = CSVStone.Instance().Find(type, card.StoneLevel(type)) ?? throw new Refusal(Refusal.Malformed);
        var (level, star) = CardStones.Next(step.nLevel, card.StoneStar(type)) ?? throw new Refusal(Refusal.AtHighest);

        Assets.Pay(turn, CardStones.Kind(type), step.nUseStone);
        Assets.Pay(turn, ERewardType.RT_CardSoul, step.nNeedCardSoul);
        (card.arrStoneLevel![type], card.arrStoneStar![type]) = (level, star);
        Cards.Tell(turn, ECardOperation.CO_StoneLevel, card, type, level);
        Cards.Tell(turn, ECardOperation.CO_StoneStar, card, type, star);
        Assets.Send(turn);
        turn.Send(ProtocolType.CS_CARDSTONE_UPGRADE);
    }
}
