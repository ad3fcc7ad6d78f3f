using Shared;
using velmorprotocol;

namespace Server;

/// <summary>A player's generals.</summary>
internal static class Cards
{
    private const int CardAdded = 0;

    public static SCDataCards Of(Player player) => player.Part(() => new SCDataCards { prototype = (int)ProtocolType.SC_MYCARDS, cards = [], arrCollectFlag = [], arrSkinCollectFlag = [] });

    public static OneCard? Find(Player player, int guid) => Of(player).cards!.Find(card => card.guid == guid);

    /// <summary>Gives a general of the first level.</summary>
    public static OneCard Add(Turn turn, int cardId)
    {
        var card = Put(turn.Player, cardId);
        turn.Event(EGameEvent.GE_Card, CardAdded, card.guid, card.cardID, card.caredLevel, card.cardAdvLevel, 0, 0);
        return card;
    }

    /// <summary>Puts a general among a player's without a word.</summary>
    public static OneCard Put(Player player, int cardId, int level = 1)
    {
        var own = Of(player);
        var card = new OneCard
        {
            guid = player.NewGuid(),
            cardID = cardId,
            caredLevel = level,
            arrStoneLevel = [0, 0, 0, 0],
            arrStoneStar = [0, 0, 0, 0],
        };
        own.cards!.Add(card);
        own.arrCollectFlag = Bits.With(own.arrCollectFlag, cardId);
        return card;
    }

    public static void SendAll(Turn turn) => turn.Send(ProtocolType.SC_MYCARDS, Of(turn.Player));

    /// <summary>The generals who lead the troops of the plan in use.</summary>
    public static IEnumerable<OneCard> Commanders(Player player)
    {
        var leaders = Troops.Of(player).InUse.troops!.Select(troop => troop.commandercardguid).ToHashSet();
        return Of(player).cards!.Where(card => leaders.Contains(card.guid));
    }
}
