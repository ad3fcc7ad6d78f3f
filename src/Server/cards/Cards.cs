using Shared;
using velmorprotocol;

namespace Server;

/// <summary>A player's generals.</summary>
internal static class Cards
{
    private const int HighestToAdvance = 4;
    private const int LevelsPerAdvance = 30;

    // All of them travel in one frame, which holds about twice as many.
    private const int Most = 500;

    public static void Register(Routes routes)
    {
        routes.On<CSCardUpgrade>(ProtocolType.CS_CARD_UPGRADE, RaiseLevel);
        routes.On<CSCardAdvanced>(ProtocolType.CS_CARD_ADVANCED, Advance);
        routes.On<CSCardDecompose>(ProtocolType.CS_CARD_DECOMPOSE, Decompose);
        routes.On<GameEvent>(ProtocolType.CS_CARD_LOCK, Lock);
        routes.AtLogin(LoginStep.Things, SendAll);
        routes.Gives(ERewardType.RT_Card, Rewards.OneByOne((turn, id) => Add(turn, id)), (player, _) => Most - Of(player).cards!.Count);
    }

    public static SCDataCards Of(Player player) => player.Part(() => new SCDataCards { prototype = (int)ProtocolType.SC_MYCARDS, cards = [], arrCollectFlag = [], arrSkinCollectFlag = [] });

    public static OneCard? Find(Player player, int guid) => Of(player).cards!.Find(card => card.guid == guid);

    /// <summary>Gives a general, or one more of a card that is only counted; that one has no guid.</summary>
    public static OneCard Add(Turn turn, int cardId, int level = 1, int advanceLevel = 0)
    {
        if (Of(turn.Player).cards!.Count >= Most)
        {
            throw new Refusal("CardCopiesFull");
        }

        var isNew = !HasCollected(turn.Player, cardId);
        var card = Put(turn.Player, cardId, level, advanceLevel);
        Tell(turn, ECardOperation.CO_Add, card);
        if (isNew)
        {
            turn.Event(EGameEvent.GE_Card, (int)ECardOperation.CO_Collect, cardId);
        }

        return card;
    }

    /// <summary>Puts a general among a player's without a word.</summary>
    public static OneCard Put(Player player, int cardId, int level = 1, int advanceLevel = 0)
    {
        var row = CSVCard.Instance().GetItem(cardId) ?? throw new InvalidDataException($"There is no card {cardId}.");
        var own = Of(player);
        own.arrCollectFlag = Bits.With(own.arrCollectFlag, row.nIndex);
        if (row.nType == (int)ECardType.CT_Res)
        {
            own.res ??= [];
            var pile = own.res.Find(pile => pile.key == cardId);
            if (pile is null)
            {
                own.res.Add(pile = new ValuePair { key = cardId });
            }

            pile.value++;
            return new OneCard { cardID = cardId, caredLevel = level };
        }

        var card = new OneCard { guid = player.NewGuid(), cardID = cardId, caredLevel = level, cardAdvLevel = advanceLevel, arrStoneLevel = [1, 1, 1, 1], arrStoneStar = [0, 0, 0, 0] };
        own.cards!.Add(card);
        return card;
    }

    /// <summary>The player has or had the card.</summary>
    public static bool HasCollected(Player player, int cardId) => CSVCard.Instance().GetItem(cardId) is { } row && Bits.Has(Of(player).arrCollectFlag, row.nIndex);

    public static void SendAll(Turn turn) => turn.Send(ProtocolType.SC_MYCARDS, Of(turn.Player));

    /// <summary>The generals who lead the troops of the plan in use, in their order and for reading only.</summary>
    public static IEnumerable<OneCard> Commanders(Player player) => player.Look<Troops>() is { plans: not null } own
        ? own.InUse.troops!.Select(troop => player.Look<SCDataCards>().cards?.Find(card => card.guid == troop.commandercardguid)).OfType<OneCard>()
        : [];

    private static void RaiseLevel(Turn turn, CSCardUpgrade request)
    {
        var card = Own(turn, request.cardguid);
        var highest = Limits.Of(turn.Player).IntFlag![(int)ELimitIntIndex.LII_CardUpgrade];
        if (request.levelnum < 1 || request.levelnum > highest - card.caredLevel || CSVCardLevel.Instance().GetItem(card.caredLevel + request.levelnum) is null)
        {
            throw new Refusal(Refusal.General);
        }

        Assets.Pay(turn, ERewardType.RT_CardSoul, CardPrices.Levels(card.caredLevel, request.levelnum, Quality(card)));
        Assets.Pay(turn, ERewardType.RT_Blood, CardPrices.LevelsInBlood(card.caredLevel, request.levelnum));
        card.caredLevel += request.levelnum;
        Tell(turn, ECardOperation.CO_Upgrade, card);
        Assets.Send(turn);
        turn.Send(ProtocolType.CS_CARD_UPGRADE);
    }

    private static void Advance(Turn turn, CSCardAdvanced request)
    {
        var card = Own(turn, request.advcardguid);
        var quality = Quality(card);
        var given = (request.sacrificeCardList ?? []).Distinct().Select(guid => Free(turn, guid)).ToList();
        if (quality > HighestToAdvance || CSVCardAdvanced.Instance().GetItem(card.cardAdvLevel + 1) is null || card.caredLevel < card.cardAdvLevel * LevelsPerAdvance
            || given.Contains(card) || !given.TrueForAll(MayServe) || given.Sum(other => CardPrices.Weight(other.cardAdvLevel)) < 3 * CardPrices.Weight(card.cardAdvLevel))
        {
            throw new Refusal(Refusal.General);
        }

        Assets.Pay(turn, ERewardType.RT_CardSoul, CardPrices.Advance(card, given));
        given.ForEach(other => Remove(turn, other));
        card.cardAdvLevel++;
        Tell(turn, ECardOperation.CO_Advanced, card);
        Assets.Send(turn);
        turn.Send(ProtocolType.SC_CARD_ADV_RESULT, new SCCardAdvSuccessResult { prototype = (int)ProtocolType.SC_CARD_ADV_RESULT, advcardguid = card.guid });
        turn.Send(ProtocolType.CS_CARD_ADVANCED);

        bool MayServe(OneCard other) => CSVCard.Instance().GetItem(other.cardID) is { nUncommon: 0 } row && row.nQuality == quality && other.cardAdvLevel <= card.cardAdvLevel;
    }

    private static void Decompose(Turn turn, CSCardDecompose request)
    {
        foreach (var card in (request.cardguid ?? []).Distinct().Select(guid => Free(turn, guid)).ToList())
        {
            Assets.Add(turn.Player, ERewardType.RT_CardSoul, CardPrices.Decompose(card));
            Assets.Add(turn.Player, ERewardType.RT_Blood, CardPrices.DecomposeBlood(card));
            Remove(turn, card);
        }

        foreach (var pile in request.rescard ?? [])
        {
            var held = Of(turn.Player).res?.Find(held => held.key == pile.key);
            if (held is null || pile.value < 1 || pile.value > held.value)
            {
                throw new Refusal(Refusal.General);
            }

            held.value -= pile.value;
            Assets.Add(turn.Player, ERewardType.RT_CardSoul, (long)pile.value * CardPrices.Decompose(new OneCard { cardID = pile.key, caredLevel = 1 }));
            turn.Event(EGameEvent.GE_Card, (int)ECardOperation.CO_Delete, 0, pile.key, 0, 0, 0, pile.value);
        }

        Assets.Send(turn);
    }

    private static void Lock(Turn turn, GameEvent request)
    {
        var card = Own(turn, request.Number(0));
        card.locked = !card.locked;
        turn.Send(ProtocolType.SC_CARD_LOCK, card.guid, card.locked ? 1 : 0);
    }

    private static OneCard Own(Turn turn, int guid) => Find(turn.Player, guid) ?? throw new Refusal(Refusal.General);

    // One that may be given away: not locked, and not at work.
    private static OneCard Free(Turn turn, int guid)
    {
        var card = Own(turn, guid);
        CardsAtWork.Refuse(turn, guid);
        return card.locked ? throw new Refusal(Refusal.Locked) : card;
    }

    private static void Remove(Turn turn, OneCard card)
    {
        Of(turn.Player).cards!.Remove(card);
        Tell(turn, ECardOperation.CO_Delete, card);
    }

    public static int Quality(OneCard card) => CSVCard.Instance().GetItem(card.cardID)?.nQuality ?? 0;

    private static void Tell(Turn turn, ECardOperation change, OneCard card) => turn.Event(EGameEvent.GE_Card, (int)change, card.guid, card.cardID, card.caredLevel, card.cardAdvLevel, 0, 0);
}
