using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// Opens the boxes that a player holds. A request has the box, how many,
/// and the line chosen where the box offers a choice. Those whose contents find no room stay closed.
/// </summary>
internal static class Boxes
{
    public static void Register(Routes routes) =>
        routes.On<GameEvent>(ProtocolType.CS_OPEN_TREASURE_BOX, Open,
            turn => turn.Send(ProtocolType.SC_OPEN_TREASURE_BOX, new GameEvent()));

    private static void Open(Turn turn, GameEvent request)
    {
        var (box, count) = (CSVTreasureBoxConf.Instance().GetItem(request.Number(0)), request.Number(1));
        Refusal.Unless(box is not null && count >= 1 && count <= box.nMax, Refusal.Malformed);
        var bag = CellNumbers.All(box.strLootBag).At(0);
        var chosen = box.nSelfSelect > 0
            ? DrawPools.Bag(bag).ElementAtOrDefault(request.Number(2)) ?? throw new Refusal(Refusal.Malformed)
            : null;
        var sure = Rewards.Read(box.strReward1, box.strReward2, box.strReward3);
        var loot = Enumerable.Range(0, count * box.nLootCount).Select(_ => (chosen ?? Draws.FromBag(turn.Random, bag)).Reward)
            .ToList();
        var (opened, found) = (count, In(count));
        while (opened > 1 && !Rewards.HasRoom(turn, found))
        {
            found = In(--opened);
        }

        Rewards.RequireRoom(turn, found);
        Assets.Pay(turn, ERewardType.RG_COMMON_BOX, opened, box.id);
        Rewards.Grant(turn, found, ERewardSourceType.RST_Normal);
        if (opened < count)
        {
            turn.Event(EGameEvent.GE_PopMessageBox, [], ["Boxes_Left"]);
        }

        List<Reward> In(int boxes) =>
            [.. loot.Take(boxes * box.nLootCount).Concat(sure.Select(reward => reward with { Count = reward.Count * boxes }))
                .GroupBy(static reward => reward with { Count = 0 },
                    static (kind, same) => kind with { Count = same.Sum(reward => reward.Count) })];
    }
}
