using System.Globalization;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Making war equipment, raising its attributes and stars, and taking it all apart again.</summary>
internal static class WarEquipment
{
    private const int TopLevel = 3;
    private const int LevelPlaces = 4;
    private const int AttributesForAStar = 2;
    private const int Done = 1;

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_Equipment_Level_Up, MakeOrAdvance, Send);
        routes.On<GameEvent>(ProtocolType.CS_Equipment_Attribute_Level_Up, Raise, Send);
        routes.On(ProtocolType.CS_Equipment_Reset, Reset, Send);
    }

    private static List<EquipmentAssetData> Owned(Player player) => player.Part<EquipmentAsset>().AssetData ??= [];

    private static CSVEquipment.Item? Row(int id) => CSVEquipment.Instance().GetItem(id);

    private static EquipmentAssetData? OfFamily(Player player, int family) =>
        Owned(player).Find(piece => Row(piece.EquipmentTypeID)?.nBaseTypeID == family);

    private static void Send(Turn turn)
    {
        Weapons.SendMaterials(turn);
        turn.Send(ProtocolType.SC_Equipment_Asset, turn.Player.Look<EquipmentAsset>());
    }

    private static void MakeOrAdvance(Turn turn, GameEvent request)
    {
        Limits.Require(turn, ELimitIndex.LI_Equipment);
        var target = Row(request.Number(0));
        Refusal.Unless(target?.Family is not null, Refusal.Malformed);
        var piece = OfFamily(turn.Player, target.nBaseTypeID);
        if (target.nStar == 0)
        {
            Refusal.Unless(piece is null, Refusal.AlreadyDone);
            Refusal.Unless(MayMake(turn.Player, target.Family), Refusal.NotEarned);
            Owned(turn.Player).Add(piece = new EquipmentAssetData());
        }
        else
        {
            Refusal.Unless(piece is not null && Row(piece.EquipmentTypeID)!.nNextId == target.id, Refusal.NotOwned);
            Refusal.Unless(IsReadyForAStar(piece), Refusal.NotEarned);
            foreach (var placed in Troops.Of(turn.Player).placements?.SelectMany(plan => plan.DeployData ?? []) ?? [])
            {
                placed.EquipmentTypeID = placed.EquipmentTypeID == piece.EquipmentTypeID ? target.id : placed.EquipmentTypeID;
            }

            Placing.SendEquipment(turn);
        }

        Pay(turn, target.strOpenCondition);

        // A star begins with the values that the one before it ended with.
        (piece.EquipmentTypeID, piece.AttributeLevel) = (target.id, [.. new int[LevelPlaces]]);
        turn.Send(ProtocolType.SC_Equipment_Level_Up, target.id, Done);
    }

    private static bool MayMake(Player player, CSVEquipmentLevelInfo.Item family) => Power.Of(player) >= family.nLimitZhanli
        && (!int.TryParse(family.nLimitID, CultureInfo.InvariantCulture, out var id) || Row(id) is not { } first
            || OfFamily(player, first.nBaseTypeID)?.EquipmentTypeID >= id);

    private static bool IsReadyForAStar(EquipmentAssetData piece) =>
        Row(piece.EquipmentTypeID)!.Attributes.Take(AttributesForAStar).Index()
            .All(attribute => attribute.Item.Type == 0 || piece.AttributeLevel?.ElementAtOrDefault(attribute.Index) >= TopLevel);

    private static void Raise(Turn turn, GameEvent request)
    {
        var (id, attribute) = (request.Number(0), request.Number(1));
        var levels = Owned(turn.Player).Find(piece => piece.EquipmentTypeID == id)?.AttributeLevel
            ?? throw new Refusal(Refusal.NotOwned);
        Refusal.Unless(Row(id)?.Attributes.ElementAtOrDefault(attribute).Type > 0, Refusal.Malformed);
        Refusal.Unless(levels[attribute] < TopLevel, Refusal.AtHighest);
        Pay(turn, Row(id)!.PricesOf(attribute)[levels[attribute]++]);
        turn.Send(ProtocolType.SC_Equipment_Attribute_Level_Up, id, Done);
    }

    // For one ticket, all that was paid comes back.
    private static void Reset(Turn turn)
    {
        var (owned, troops) = (Owned(turn.Player), Troops.Of(turn.Player));
        Refusal.Unless(owned.Count > 0, Refusal.NotOwned);
        Assets.Pay(turn, ERewardType.RG_NORMAL, 1, (int)ENormalRewardType.RNT_EQUIP_RESET_TICKET);
        Rewards.Grant(turn, [.. owned.SelectMany(PaidFor).SelectMany(EquipmentPrices.Read)
            .GroupBy(cost => cost.Kind, (kind, costs) => new Reward(kind, 0, costs.Sum(cost => cost.Count)))],
            ERewardSourceType.RST_CardDec);
        owned.Clear();
        troops.placements = null;
        Placing.SendEquipment(turn);
    }

    // Of an earlier star, only the attributes that the next one asked for are sure to have been raised.
    private static IEnumerable<string> PaidFor(EquipmentAssetData piece) =>
        from row in CSVEquipment.Instance().m_kItems.Values
        where row.nBaseTypeID == Row(piece.EquipmentTypeID)?.nBaseTypeID && row.id <= piece.EquipmentTypeID
        let levels = row.id == piece.EquipmentTypeID
            ? piece.AttributeLevel ?? []
            : Enumerable.Repeat(TopLevel, AttributesForAStar)
        from price in levels.SelectMany((level, attribute) => row.PricesOf(attribute).Take(level)).Append(row.strOpenCondition)
        select price;

    private static void Pay(Turn turn, string price)
    {
        Weapons.Pay(turn, EquipmentPrices.Read(price));
        Assets.Send(turn);
    }
}
