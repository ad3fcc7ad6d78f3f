using Shared;
using velmorprotocol;

namespace Server;

/// <summary>How much a player's bags hold.</summary>
internal sealed class Bags
{
    private const int FirstSize = 400;

    /// <summary>Sizes by the bag's type in the table: weapons, runes.</summary>
    public List<int>? sizes;

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_BAG_EXPAND, Expand);
        routes.AtLogin(LoginStep.Assets, Send);
    }

    public static void Send(Turn turn) => turn.Send(ProtocolType.SC_BAG_LIMIT, [.. Of(turn.Player).sizes!]);

    public static int RoomForWeapons(Player player) => Of(player).sizes![0] - Weapons.Of(player).weapons!.Count;

    public static int RoomForRunes(Player player) => Of(player).sizes![1] - Runes.Bag(player).kBags![0].kItems!.Count;

    private static Bags Of(Player player) => player.Part(() => new Bags { sizes = [FirstSize, FirstSize] });

    private static void Expand(Turn turn, GameEvent request)
    {
        var sizes = Of(turn.Player).sizes!;
        if (CSVBagExpansionConfig.Instance().GetItem(request.eventtype) is not { } row || row.nBagType < 0
            || row.nBagType >= sizes.Count || sizes[row.nBagType] != row.nOldCapacity)
        {
            throw new Refusal(Refusal.AtHighest);
        }

        Assets.Pay(turn, (ERewardType)row.arrCost[0], row.arrCost[2], row.arrCost[1]);
        sizes[row.nBagType] = row.nNewCapacity;
        Assets.Send(turn);
        Send(turn);
        turn.Send(ProtocolType.SC_BAG_EXPAND, new GameEvent { eventtype = row.id });
    }
}
