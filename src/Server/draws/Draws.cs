using System.Globalization;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The draws of new generals.</summary>
internal static class Draws
{
    // Cards on the other backs, for show.
    private const int Backs = 3;

    public static void Register(Routes routes)
    {
        routes.On<CSLotteryCard>(ProtocolType.CS_LOTTERY_CARD, Draw);
        routes.On(ProtocolType.CS_LOTTERY_COMPLETE, turn => turn.Player.Part<Unseen>().cards = null);
        routes.AtLogin(LoginStep.Prompts, SendUnseen);
    }

    /// <summary>Shows again what was drawn but not looked at.</summary>
    public static void SendUnseen(Turn turn)
    {
        if (turn.Player.Part<Unseen>().cards is { } cards)
        {
            turn.Event(EGameEvent.GE_LOTTERY_PROMPT, [.. cards]);
        }
    }

    /// <summary>A battle leaves one free draw, which the next battle replaces; 0 leaves none.</summary>
    public static void Owe(Turn turn, int type) => turn.Player.Part<OwedDraw>().type = type;

    /// <summary>The draw after a battle that was swept. Gives the id of the general, or 0 for a level without a draw.</summary>
    public static int Unwatched(Turn turn, int type) =>
        CSVLotteryRateNew.Instance().GetItem(type) is { } pool && Pick(turn, pool) is var card ? Cards.Add(turn, card.nCardID, card.nLevel, card.nAdvLevel).cardID : 0;

    private static void Draw(Turn turn, CSLotteryCard request)
    {
        var type = CSVLotteryType.Instance().GetItem(request.lotteryType);
        var pool = CSVLotteryRateNew.Instance().GetItem(request.lotteryType);
        Refusal.Unless(type is not null && pool is not null, Refusal.NotOpen);
        Pay(turn, type, request.times);
        Assets.Add(turn.Player, ERewardType.RT_GodValue, (long)type.nGodValue * request.times);
        var won = Enumerable.Range(0, request.times).Select(_ => Pick(turn, pool)).Select(card => Cards.Add(turn, card.nCardID, card.nLevel, card.nAdvLevel)).ToList();
        turn.Did(DeedKind.Drew, request.lotteryType, request.times);
        if (won.Count > 1)
        {
            turn.Player.Part<Unseen>().cards = [.. won.Select(card => card.cardID)];
        }

        // A first card without a guid says that the rest were won; with one, that the rest are for show.
        List<OneCard> shown = won.Count > 1
            ? [new OneCard { cardID = won[0].cardID, caredLevel = won[0].caredLevel }, .. won]
            : [won[0], .. Enumerable.Range(0, Backs).Select(_ => Pick(turn, pool)).Select(card => new OneCard { cardID = card.nCardID, caredLevel = card.nLevel, cardAdvLevel = card.nAdvLevel })];
        Assets.Send(turn);
        turn.Send(ProtocolType.SC_LOTTERY_CARD, new SCLotteryCard { prototype = (int)ProtocolType.SC_LOTTERY_CARD, realcardguid = won[0].guid, lieCard = shown });
    }

    private static void Pay(Turn turn, CSVLotteryType.Item type, int times)
    {
        if (times == 1 && turn.Player.Look<OwedDraw>().type == type.id)
        {
            Owe(turn, 0);
            return;
        }

        var choice = Array.IndexOf(type.strBuyCount.Split('|'), times.ToString(CultureInfo.InvariantCulture));
        if (!Reward.TryParse(type.strCost.Split(' ').ElementAtOrDefault(choice) ?? "", out var price))
        {
            throw new Refusal(Refusal.NotOpen);
        }

        Assets.Pay(turn, price.Kind, price.Count, price.Parameter);
    }

    private static CSVLotteryGroupNew.Item Pick(Turn turn, CSVLotteryRateNew.Item pool)
    {
        var group = turn.Random.Pick(Groups(pool), group => group.Rate) ?? throw new InvalidDataException($"The draw {pool.id} has no group.");
        var cards = CSVLotteryGroupNew.Instance().m_kItems.Values.Where(card => card.nGroupType == group.Id).ToList();
        return cards.Count > 0 ? cards[turn.Random.Next(cards.Count)] : throw new InvalidDataException($"The group {group.Id} of draws is empty.");
    }

    private static IEnumerable<Group> Groups(CSVLotteryRateNew.Item pool) =>
    [
        new(pool.nGroupID_1, pool.nGroupRate_1), new(pool.nGroupID_2, pool.nGroupRate_2), new(pool.nGroupID_3, pool.nGroupRate_3), new(pool.nGroupID_4, pool.nGroupRate_4),
        new(pool.nGroupID_5, pool.nGroupRate_5), new(pool.nGroupID_6, pool.nGroupRate_6), new(pool.nGroupID_7, pool.nGroupRate_7), new(pool.nGroupID_8, pool.nGroupRate_8),
        new(pool.nGroupID_9, pool.nGroupRate_9), new(pool.nGroupID_10, pool.nGroupRate_10),
    ];

    private sealed record Group(int Id, int Rate);

    private sealed class OwedDraw
    {
        public int type;
    }

    private sealed class Unseen
    {
        public List<int>? cards;
    }
}
