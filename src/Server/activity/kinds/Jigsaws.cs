using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Pictures whose 35 cells are lit in their order, each for a price. The last one brings the rewards.</summary>
internal static class Jigsaws
{
    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_ACTIVITY_EVENT, EActivityType.EAT_Jigsaw, Light, Send);
        routes.WithActivities(Send);
    }

    private static void Send(Turn turn) => turn.Send(ProtocolType.SC_JIGSAW_INFO, new JigsawInfo
    {
        items =
        [
            .. Activities.Open(turn, EActivityType.EAT_Jigsaw)
                .Select(activity => new JigsawItem
                {
                    iJigsawId = (uint)activity.nParam1,
                    iCurCell = (uint)Activities.Look<LitCells>(turn, activity).last,
                }),
        ],
    });

    private static void Light(Turn turn, GameEvent request)
    {
        var activity = Activities.Asked(turn, request);
        var own = Activities.Part<LitCells>(turn, activity);
        var next = JigsawCells.Next(activity.nParam1, own.last);
        Refusal.Unless(next is not null, Refusal.AlreadyDone);
        foreach (var price in Rewards.Read(next.strCost1, next.strCost2))
        {
            Assets.Pay(turn, price.Kind, price.Count, price.Parameter);
        }

        Assets.Send(turn);
        own.last = next.id;
        if (next.nCellId == JigsawCells.Count && CSVActivityJigsawConfig.Instance().GetItem(activity.nParam1) is { } picture)
        {
            Rewards.Grant(turn, Rewards.Read(picture.strReward1, picture.strReward2, picture.strReward3, picture.strReward4),
                ERewardSourceType.RST_ACTIVITYTEST);
        }
    }

    private sealed class LitCells
    {
        /// <summary>The row of the cell that was lit last; 0 for none.</summary>
        public int last;
    }
}
