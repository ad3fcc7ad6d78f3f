using Shared;
using velmorprotocol;

namespace Server;

/// <summary>A player's generals: how they come, and how they go.</summary>
internal static class Cards
{
    // All of them travel in one frame, which holds about twice as many.
    private const int Most = 500;

    public static void Register(Routes routes)
    {
        routes.On<CSCardDecompose>(ProtocolType.CS_CARD_DECOMPOSE, Decompose);
        routes.On<GameEvent>(ProtocolType.CS_CARD_LOCK, Lock);
        routes.AtLogin(LoginStep.Things, SendAll);
        routes.Gives(ERewardType.RT_Card, Rewards.OneByOne((turn, id) => Add(turn, id)), Room);
        routes.KeepsCards((player, guid) => player.Face.showCardID == guid, "Card_Refused_Shown");
    }

    public static SCDataCards Of(Player player) =>
        player.Part(() => new SCDataCards
        {
            prototype = (int)ProtocolType.SC_MYCARDS,
            cards = [],
            arrCollectFlag = [],
            arrSkinCollectFlag = [],
        });

    public static OneCard? Find(Player player, int guid) => Of(player).cards!.Find(card => card.guid == guid);

    public static OneCard Own(Turn turn, int guid) => Find(turn.Player, guid) ?? throw new Refusal(Refusal.NotOwned);

    /// <summary>Generals that may be given away: each named once, not locked, and not at work.</summary>
    public static List<OneCard> Free(Turn turn, List<int>? guids, bool isDecomposed = false)
    {
        Refusal.Unless(guids is null || guids.Distinct().Count() == guids.Count, "Card_Refused_Twice");
        return (guids ?? []).ConvertAll(guid =>
        {
            var card = Own(turn, guid);
            CardsAtWork.Refuse(turn, guid, isDecomposed);
            return card.locked ? throw new Refusal(Refusal.Locked) : card;
        });
    }

    /// <summary>Gives a general, or one more of a card that is only counted; that one has no guid.</summary>
    public static OneCard Add(Turn turn, int cardId, int level = 1, int advanceLevel = 0)
    {
        Refusal.Unless(Room(turn.Player, cardId) > 0, "CardCopiesFull");
        var isNew = !HasCollected(turn.Player, cardId);
        var card = Put(turn.Player, cardId, level, advanceLevel);
        Welcome(turn, card);
        if (isNew)
        {
            Collect(turn, cardId);
        }

        return card;
    }

    /// <summary>Tells the player of a new general, and everybody when it is a gold one, a better or a special one.</summary>
    public static void Welcome(Turn turn, OneCard card)
    {
        Tell(turn, ECardOperation.CO_Add, card);
        if (card.guid != 0 && (card.Quality() >= ECardQuality.CQ_Gold || CSVCardSpecial.Instance().Marks(card.cardID)))
        {
            News.Tell(turn, EBroadcastType.EB_GetGoldCard, card.cardID);
        }
    }

    /// <summary>Gives a player a general without telling him.</summary>
    public static OneCard Put(Player player, int cardId, int level = 1, int advanceLevel = 0)
    {
        var row = CSVCard.Instance().GetItem(cardId) ?? throw new InvalidDataException($"There is no card {cardId}.");
        var own = Of(player);
        own.arrCollectFlag = row.nIndex == 0 ? own.arrCollectFlag : Bits.With(own.arrCollectFlag, row.nIndex);
        if (IsCounted(cardId))
        {
            if (Pile(player, cardId) is not { } pile)
            {
                (own.res ??= []).Add(pile = new ValuePair { key = cardId });
            }

            pile.value++;
            return new OneCard { cardID = cardId, caredLevel = level };
        }

        var card = new OneCard { guid = player.NewGuid(), cardID = cardId, caredLevel = level, cardAdvLevel = advanceLevel };
        Stones.Clear(card);
        own.cards!.Add(card);
        return card;
    }

    /// <summary>The player has or had the card.</summary>
    public static bool HasCollected(Player player, int cardId) =>
        CSVCard.Instance().GetItem(cardId) is { } row && Bits.Has(Of(player).arrCollectFlag, row.nIndex);

    /// <summary>Enters a card in the album, if it has a place there.</summary>
    public static void Collect(Turn turn, int cardId)
    {
        if (CSVCard.Instance().GetItem(cardId) is { nIndex: not 0 } row)
        {
            Of(turn.Player).arrCollectFlag = Bits.With(Of(turn.Player).arrCollectFlag, row.nIndex);
            turn.Event(EGameEvent.GE_Card, (int)ECardOperation.CO_Collect, cardId);
        }
    }

    /// <summary>The general goes; his skin, his stones and the books that he read stay with the player.</summary>
    public static void Remove(Turn turn, OneCard card)
    {
        Skins.TakeOff(turn.Player, card);
        Stones.TakeBack(turn.Player, card);
        School.TakeBooksBack(turn, card.guid);
        Of(turn.Player).cards!.Remove(card);
        Tell(turn, ECardOperation.CO_Delete, card);
    }

    /// <summary>Takes what a star-up or an awakening needs besides its price: pieces, or a card that is only counted.</summary>
    public static void UseUp(Turn turn, Reward? material)
    {
        const string Missing = "Card_Refused_NoMaterial";
        if (material is not var (kind, id, count))
        {
            return;
        }

        if (kind != ERewardType.RT_Card)
        {
            Refusal.Unless(Assets.Held(turn.Player, kind, id) >= count, Missing);
            Assets.Pay(turn, kind, count, id);
        }
        else if (IsCounted(id))
        {
            TakeCounted(turn, id, count, Missing);
        }
        else
        {
            var spare =
                Of(turn.Player).cards!.Where(card =>
                    card.cardID == id && !card.locked && CardsAtWork.Why(turn, card.guid) is null);
            Remove(turn, spare.MinBy(static card => card.caredLevel) ?? throw new Refusal(Missing));
        }
    }

    public static void SendAll(Turn turn) => turn.Send(ProtocolType.SC_MYCARDS, Of(turn.Player));

    public static void Send(Turn turn, OneCard card) => turn.Send(ProtocolType.SC_CARD_UPDATE, card);

    public static void Tell(Turn turn, ECardOperation change, OneCard card, int index = 0, int value = 0) =>
        turn.Event(EGameEvent.GE_Card, (int)change, card.guid, card.cardID, card.caredLevel, card.cardAdvLevel, index, value);

    /// <summary>The general whom a player shows and lends to others: the one he has chosen, else his first commander.</summary>
    public static OneCard? Shown(Player player) =>
        player.Look<SCDataCards>().cards?.Find(card => card.guid == player.Face.showCardID)
        ?? Commanders(player).FirstOrDefault();

    /// <summary>The generals who lead the troops of the plan in use, in their order and for reading only.</summary>
    public static IEnumerable<OneCard> Commanders(Player player) => player.Look<Troops>() is { plans: not null } own
        ? Commanders(player, own.InUse)
        : [];

    public static IEnumerable<OneCard> Commanders(Player player, SCDataTroops plan) =>
        plan.troops!.Select(troop => player.Look<SCDataCards>().cards?.Find(card => card.guid == troop.commandercardguid))
            .OfType<OneCard>();

    public static int Quality(OneCard card) => card.Row()?.nQuality ?? 0;

    private static bool IsCounted(int cardId) => CSVCard.Instance().GetItem(cardId)?.nType == (int)ECardType.CT_Res;

    public static int Room(Player player, int cardId) => IsCounted(cardId) ? int.MaxValue : Most - Of(player).cards!.Count;

    private static ValuePair? Pile(Player player, int cardId) => Of(player).res?.Find(pile => pile.key == cardId);

    private static void TakeCounted(Turn turn, int cardId, int count, string reason)
    {
        var pile = Pile(turn.Player, cardId);
        Refusal.Unless(count >= 1, Refusal.Malformed);
        Refusal.Unless(pile?.value >= count, reason);
        pile.value -= count;
        Tell(turn, ECardOperation.CO_Delete, new OneCard { cardID = cardId }, value: count);
    }

    // Pays what the browser has shown: the guild's share is taken of the sum.
    private static void Decompose(Turn turn, CSCardDecompose request)
    {
        Limits.Require(turn, ELimitIndex.LI_CardDecompose);
        var generals = Free(turn, request.cardguid, isDecomposed: true);
        var piles = request.rescard ?? [];
        Refusal.Unless(generals.Count + piles.Count > 0, Refusal.Malformed);
        Appointments.Dismiss(turn, generals.ConvertAll(static card => card.guid));
        generals.ForEach(card => Remove(turn, card));
        piles.ForEach(pile => TakeCounted(turn, pile.key, pile.value, Refusal.NotOwned));

        var gone = generals.Select(static card => (Card: card, Count: 1L))
            .Concat(piles.Select(static pile =>
                (Card: new OneCard { cardID = pile.key, caredLevel = 1 }, Count: (long)pile.value))).ToList();
        var souls = gone.Sum(static each => each.Count * CardPrices.Decompose(each.Card));
        Assets.Add(turn.Player, ERewardType.RT_CardSoul,
            Guilds.Of(turn.World, turn.Player) is { } guild ? CardPrices.WithGuild(souls, guild.level) : souls);
        Assets.Add(turn.Player, ERewardType.RT_Blood, gone.Sum(static each => each.Count * CardPrices.DecomposeBlood(each.Card)));
        Assets.Send(turn);
    }

    private static void Lock(Turn turn, GameEvent request)
    {
        var card = Own(turn, request.Number(0));
        card.locked = !card.locked;
        turn.Send(ProtocolType.SC_CARD_LOCK, card.guid, card.locked ? 1 : 0);
    }
}
