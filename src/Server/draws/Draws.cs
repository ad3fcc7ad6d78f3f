using System.Globalization;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The draws of new generals.</summary>
internal static class Draws
{
    /// <summary>Cards on the other backs, for show.</summary>
    private const int Backs = 3;

    /// <summary>Draws above this one give other things, and have their own requests.</summary>
    private const int LastDrawOfGenerals = 200;

    public static void Register(Routes routes)
    {
        routes.On<CSLotteryCard>(ProtocolType.CS_LOTTERY_CARD, Draw);
        routes.On(ProtocolType.CS_LOTTERY_COMPLETE, turn => turn.Player.Part<Unseen>().cards = null);
        routes.AtLogin(LoginStep.Prompts, turn =>
        {
            TakeOwed(turn);
            SendUnseen(turn);
        });
        routes.EachDay(RefillFreeDraws);
    }

    /// <summary>Tells once which generals came from a draw that the player didn't look at.</summary>
    private static void SendUnseen(Turn turn)
    {
        if (turn.Player.Look<Unseen>().cards is { } cards)
        {
            turn.Event(EGameEvent.GE_LOTTERY_PROMPT, [.. cards]);
            turn.Player.Part<Unseen>().cards = null;
        }
    }

    /// <summary>Notes the free draw that a battle leaves; 0 for none.</summary>
    public static void Owe(Turn turn, int type) => turn.Player.Part<OwedDraw>().type = type;

    /// <summary>The draw after a battle that was swept. Gives the id of the general, or 0 for a level without a draw.</summary>
    public static int Unwatched(Turn turn, int type) =>
        CSVLotteryRateNew.Instance().GetItem(type) is { } pool && Pick(turn.Random, pool) is var card
            ? Cards.Add(turn, card.nCardID, card.nLevel, card.nAdvLevel).cardID
            : 0;

    /// <summary>
    /// If a player leaves the cards of his last battle without choosing, somebody comes all the same: when he walks in a town,
    /// fights again or comes back.
    /// </summary>
    public static void TakeOwed(Turn turn)
    {
        if (turn.Player.Look<OwedDraw>().type is not 0 and var type)
        {
            Owe(turn, 0);
            if (CSVLotteryRateNew.Instance().GetItem(type) is { } pool && Pick(turn.Random, pool) is var card)
            {
                List<Reward> come = [new Reward(ERewardType.RT_Card, card.nCardID, 1)];
                if (Cards.Room(turn.Player, card.nCardID) > 0)
                {
                    Cards.Add(turn, card.nCardID, card.nLevel, card.nAdvLevel);
                    Rewards.Show(turn, come, ERewardSourceType.RST_Lottery_Card);
                }
                else
                {
                    // By letter.
                    Rewards.Grant(turn, come, ERewardSourceType.RST_Lottery_Card);
                }
            }
        }
    }

    public static CSVLotteryGroupNew.Item Pick(Random random, CSVLotteryRateNew.Item pool) =>
        random.Pick(DrawPools.Shares(pool), share => share.Rate)?.Card
        ?? throw new InvalidDataException($"The pool {pool.id} is empty.");

    public static DrawPools.Prize FromBag(Random random, int bag) =>
        random.Pick(DrawPools.Bag(bag), prize => prize.Chance) ?? throw new InvalidDataException($"The bag {bag} is empty.");

    /// <summary>Until a newcomer has two people for each of his troops, he draws nobody twice.</summary>
    public static CSVLotteryGroupNew.Item PickFor(Turn turn, CSVLotteryRateNew.Item pool)
    {
        var known = Cards.Of(turn.Player).cards!.Select(card => Person(card.cardID)).ToHashSet();
        return known.Count >= 2 * Troops.Count
            ? Pick(turn.Random, pool)
            : turn.Random.Pick(DrawPools.Shares(pool)
                .Where(share => !known.Contains(Person(share.Card.nCardID))), share => share.Rate)?.Card
                ?? Pick(turn.Random, pool);

        // His cards at whatever stars share a troop id.
        static int Person(int card) => CSVCard.Instance().GetItem(card)?.arrTroopID[0] is { } shared and > 0 ? shared : -card;
    }

    /// <summary>Takes the price that a draw's board shows for this number of draws.</summary>
    public static void Pay(Turn turn, CSVLotteryType.Item type, int times)
    {
        var choice = Array.IndexOf(type.strBuyCount.Split('|'), times.ToString(CultureInfo.InvariantCulture));
        Refusal.Unless(Reward.TryParse(type.strCost.Split(' ').ElementAtOrDefault(choice) ?? "", out var price), Refusal.NotOpen);
        Assets.Pay(turn, price.Kind, price.Count, price.Parameter);
    }

    /// <summary>Gives generals from a pool. The answer goes out before they do, so that the game still sees who is new.</summary>
    public static void Deal(Turn turn, int poolId, int times, Action<SCLotteryCard> answer)
    {
        var pool = CSVLotteryRateNew.Instance().GetItem(poolId) ?? throw new Refusal(Refusal.NotOpen);
        var picked = Enumerable.Range(0, times).Select(_ => times > 1 ? Pick(turn.Random, pool) : PickFor(turn, pool)).ToList();
        Rewards.RequireRoom(turn, picked.ConvertAll(card => new Reward(ERewardType.RT_Card, card.nCardID, 1)));
        var strangers = picked.Select(card => card.nCardID).Distinct().Where(id => !Cards.HasCollected(turn.Player, id)).ToList();
        var won = picked.ConvertAll(card => Cards.Put(turn.Player, card.nCardID, card.nLevel, card.nAdvLevel));
        if (times > 1)
        {
            turn.Player.Part<Unseen>().cards = won.ConvertAll(card => card.cardID);
        }

        // A first card without a guid says that the rest were won; with one, that the rest are for show.
        List<OneCard> shown = times > 1
            ? [ForShow(picked[0]), .. won]
            : [won[0], .. Others(turn.Random, pool, won[0].cardID).Select(ForShow)];
        Assets.Send(turn);
        answer(new SCLotteryCard { prototype = (int)ProtocolType.SC_LOTTERY_CARD, realcardguid = won[0].guid, lieCard = shown });
        won.ForEach(card => Cards.Welcome(turn, card));
        strangers.ForEach(id => Cards.Collect(turn, id));
    }

    /// <summary>Who else has come: nobody twice, if there are enough people.</summary>
    private static List<CSVLotteryGroupNew.Item> Others(Random random, CSVLotteryRateNew.Item pool, int won)
    {
        List<CSVLotteryGroupNew.Item> others = [];
        while (others.Count < Backs)
        {
            var fresh = DrawPools.Shares(pool).Where(share => share.Card.nCardID != won
                && !others.Exists(card => card.nCardID == share.Card.nCardID));
            others.Add(random.Pick(fresh, share => share.Rate)?.Card ?? Pick(random, pool));
        }

        return others;
    }

    private static OneCard ForShow(CSVLotteryGroupNew.Item card) =>
        new() { cardID = card.nCardID, caredLevel = card.nLevel, cardAdvLevel = card.nAdvLevel };

    private static void Draw(Turn turn, CSLotteryCard request)
    {
        var type = CSVLotteryType.Instance().GetItem(request.lotteryType);
        Refusal.Unless(type is { id: <= LastDrawOfGenerals }, Refusal.NotOpen);
        if (request.times == 1 && turn.Player.Look<OwedDraw>().type == type.id)
        {
            Owe(turn, 0);
        }
        else
        {
            Pay(turn, type, request.times);
        }

        Assets.Add(turn.Player, ERewardType.RT_GodValue, (long)type.nGodValue * request.times);
        var pool = Activities.Open(turn, EActivityType.EAT_LotteryCard).SelectMany(activity => DrawPools.NamedBy(activity, type.id))
            .FirstOrDefault(type.id);
        Deal(turn, pool, request.times, cards => turn.Send(ProtocolType.SC_LOTTERY_CARD, cards));
        turn.Did(DeedKind.Drew, type.id, request.times);
    }

    /// <summary>The first day has only the one draw that a newcomer is led to.</summary>
    private static void RefillFreeDraws(Turn turn)
    {
        if (Daily.DaysHere(turn.Player) > 1)
        {
            Assets.Add(turn.Player, ERewardType.RT_LotCardCount,
                Math.Max(0, DrawGoods.FreeDrawsADay - Assets.Held(turn.Player, ERewardType.RT_LotCardCount)));
            Assets.Send(turn);
        }
    }

    private sealed class OwedDraw
    {
        public int type;
    }

    private sealed class Unseen
    {
        public List<int>? cards;
    }
}
