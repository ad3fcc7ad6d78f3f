using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// Pictures whose 35 cells are lit in their order, each for a price. The last one brings the rewards, and the next day the next
/// picture.
/// </summary>
internal static class Jigsaws
{
    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_ACTIVITY_EVENT, EActivityType.EAT_Jigsaw, Light, Send);
        routes.WithActivities(Send);
        routes.TellsEachDay(Send);
    }

    private static void Send(Turn turn) => turn.Send(ProtocolType.SC_JIGSAW_INFO, new JigsawInfo
    {
        items =
        [
            .. Activities.Open(turn, EActivityType.EAT_Jigsaw)
                .Select(activity => Present(turn, activity))
                .Select(static own => new JigsawItem { iJigsawId = (uint)own.Picture, iCurCell = (uint)own.Last }),
        ],
    });

    /// <summary>The picture that hangs today, and its cell that was lit last. A finished one hangs until midnight.</summary>
    private static (int Picture, int Last) Present(Turn turn, CSVActivity.Item activity)
    {
        var own = Activities.Look<LitCells>(turn, activity);
        var picture = CSVActivityJigsawList.Instance().GetItem(own.last)?.nJigsawId ?? activity.nParam1;
        return JigsawCells.Lit(own.last) == JigsawCells.Count && own.finished < ServerClock.Day(turn.World)
            ? (JigsawCells.After(picture, activity.nParam1), 0)
            : (picture, own.last);
    }

    private static void Light(Turn turn, GameEvent request)
    {
        var activity = Activities.Asked(turn, request);
        var (picture, last) = Present(turn, activity);
        var next = JigsawCells.Next(picture, last);
        Refusal.Unless(next is not null, Refusal.AlreadyDone);
        foreach (var price in Rewards.Read(next.strCost1, next.strCost2))
        {
            Assets.Pay(turn, price.Kind, price.Count, price.Parameter);
        }

        Assets.Send(turn);
        var own = Activities.Part<LitCells>(turn, activity);
        (own.last, own.finished) = (next.id, ServerClock.Day(turn.World));
        if (next.nCellId == JigsawCells.Count && CSVActivityJigsawConfig.Instance().GetItem(picture) is { } row)
        {
            Rewards.Grant(turn, Rewards.Read(row.strReward1, row.strReward2, row.strReward3, row.strReward4),
                ERewardSourceType.RST_ACTIVITYTEST);
        }
    }

    private sealed class LitCells
    {
        /// <summary>The row of the cell that was lit last; 0 for none.</summary>
        public int last;

        /// <summary>The day of the last cell.</summary>
        public int finished;
    }
}
