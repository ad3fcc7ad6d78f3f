using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Awakening a general, feeding others to him, and his talents.</summary>
internal static class Awakenings
{
    private const int Percent = 100;

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_CARD_JUEXING_ACTIVE, Awaken);
        routes.On<GameEvent>(ProtocolType.CS_CARD_JUEXING_EATE_CARD, Feed);
        routes.On<GameEvent>(ProtocolType.CS_CARD_JUEXING_CHOICE_TALENT, Choose);
        routes.On<GameEvent>(ProtocolType.CS_CARD_JUEXING_CLEAR_TALENT, ClearTalents);
    }

    /// <summary>
    /// Leaves one number for each choice point, and no choice at a point that isn't reached. Other players see
    /// an awakening only where that list isn't empty.
    /// </summary>
    public static void FitTalents(OneCard card)
    {
        var reached = Awakening.PointsReached(card);
        card.juexingTalent = card.juexingActive
            ? [.. Awakening.ChoicePoints(card.Style()).Select((_, point) => point < reached ? card.juexingTalent.At(point) : 0)]
            : null;
    }

    private static void Awaken(Turn turn, GameEvent request)
    {
        Limits.Require(turn, ELimitIndex.LI_JueXing);
        var card = Cards.Own(turn, request.Number(0));
        Refusal.Unless(Awakening.IsPossible(card), "Card_Refused_Unfit");
        Refusal.Unless(!card.juexingActive, Refusal.AlreadyDone);

        var price = Awakening.Price ?? throw new Refusal(Refusal.NotOpen);
        Cards.UseUp(turn, Awakening.Material(card.Row()!));
        Assets.Pay(turn, price.Kind, price.Count);
        card.juexingActive = true;
        FitTalents(card);
        Cards.Send(turn, card);
        Assets.Send(turn);
        turn.Send(ProtocolType.SC_CARD_JUEXING_ACTIVE);
    }

    private static void Feed(Turn turn, GameEvent request)
    {
        var card = Awakened(turn, request);
        var fed = Cards.Free(turn, [.. request.intparam!.Skip(1)]);
        Refusal.Unless(fed.Count is >= 1 and <= Awakening.MostFedAtOnce, Refusal.Malformed);
        Refusal.Unless(fed.TrueForAll(other => other != card && other.Row() is { nUncommon: 0 }), "Card_Refused_Unfit");

        var top = CSVCardJuexingLevel.Instance().GetItem(Awakening.TopLevel(card))?.nNeedExp ?? 0;
        var isLast = Awakening.Level(card.juexingExp) >= Awakening.LevelByQuality(card.Quality());
        Refusal.Unless(card.juexingExp < top, isLast ? Refusal.AtHighest : "Card_Refused_TooDim");

        // For each card what it gave, and whether that was doubled by luck. Those who are not needed stay.
        var gains = new List<int>();
        foreach (var other in fed.TakeWhile(_ => card.juexingExp < top))
        {
            var isLucky =
                turn.Random.NextDouble() * Percent < CSVCardJuexingQuality.Instance().GetItem(Cards.Quality(other))?.nDoubleRate;
            var gain = Math.Min(Awakening.Experience(other) * (isLucky ? 2 : 1), top - card.juexingExp);
            card.juexingExp += gain;
            gains.AddRange(gain, isLucky ? 1 : 0);
            Cards.Remove(turn, other);
        }

        Assets.Send(turn);
        turn.Send(ProtocolType.SC_CARD_JUEXING_EATE_CARD, [.. gains]);
        Cards.Send(turn, card);
    }

    private static void Choose(Turn turn, GameEvent request)
    {
        var (card, choice) = (Awakened(turn, request), request.Number(2));
        var points = Awakening.ChoicePoints(card.Style());
        var point = points.FindIndex(row => row.nJuexingLevel == request.Number(1));
        Refusal.Unless(point >= 0 && Awakening.Talent(points[point], choice) != 0, Refusal.Malformed);
        Refusal.Unless(point < Awakening.PointsReached(card), Refusal.NotEarned);
        Refusal.Unless(card.juexingTalent![point] == 0, Refusal.AlreadyDone);

        card.juexingTalent[point] = choice;
        turn.Send(ProtocolType.SC_CARD_JUEXING_CHOICE_TALENT);
        Cards.Send(turn, card);
    }

    private static void ClearTalents(Turn turn, GameEvent request)
    {
        var card = Awakened(turn, request);
        Refusal.Unless(card.juexingTalent!.Exists(static choice => choice != 0), "Card_Refused_NothingChanges");
        card.juexingTalent = null;
        FitTalents(card);
        Cards.Send(turn, card);
        turn.Send(ProtocolType.SC_CARD_JUEXING_CLEAR_TALENT);
    }

    private static OneCard Awakened(Turn turn, GameEvent request)
    {
        Limits.Require(turn, ELimitIndex.LI_JueXing);
        var card = Cards.Own(turn, request.Number(0));
        Refusal.Unless(card.juexingActive, "Card_Refused_Asleep");
        FitTalents(card);
        return card;
    }
}
