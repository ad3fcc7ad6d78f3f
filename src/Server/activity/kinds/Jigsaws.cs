using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// Pictures whose 35 cells are lit in their order, each for a price. The last one brings the rewards, and the next day the next
/// picture. Each is an activity of its own, of which a player is offered one at a time.
/// </summary>
internal static class Jigsaws
{
    private static List<CSVActivity.Item> Pictures =>
        [.. CSVActivity.Instance().m_kItems.Values.Where(static row => row.nType == (int)EActivityType.EAT_Jigsaw)];

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_ACTIVITY_EVENT, EActivityType.EAT_Jigsaw, Light, Send);
        routes.WithActivities(Send);
        routes.TellsEachDay(Send);
    }

    /// <summary>Whether an activity is offered to the player; only pictures take turns.</summary>
    public static bool IsOffered(Turn turn, CSVActivity.Item activity) =>
        activity.nType != (int)EActivityType.EAT_Jigsaw || activity == Present(turn).Picture;

    // A player who is still looking at yesterday's picture at midnight keeps it.
    private static void Send(Turn turn)
    {
        List<(int Picture, int Last)> shown = [];
        foreach (var picture in Activities.Open(turn, EActivityType.EAT_Jigsaw))
        {
            var before = Cells(turn).last;
            shown.Add((picture.nParam1, Present(turn).Last));
            if (PictureOf(before) is { } yesterdays && yesterdays != picture.nParam1)
            {
                shown.Add((yesterdays, before));
            }
        }

        turn.Send(ProtocolType.SC_JIGSAW_INFO, new JigsawInfo
        {
            items = shown.ConvertAll(static own => new JigsawItem { iJigsawId = (uint)own.Picture, iCurCell = (uint)own.Last }),
        });
    }

    /// <summary>The picture that hangs today, and its cell that was lit last. A finished one hangs until midnight.</summary>
    private static (CSVActivity.Item Picture, int Last) Present(Turn turn)
    {
        var (own, pictures) = (Cells(turn), Pictures);
        var place = Math.Max(0, pictures.FindIndex(row => row.nParam1 == PictureOf(own.last)));
        return JigsawCells.Lit(own.last) == JigsawCells.Count && own.finished < ServerClock.Day(turn.World)
            ? (pictures[(place + 1) % pictures.Count], 0)
            : (pictures[place], own.last);
    }

    /// <summary>Those of all pictures are kept with the first.</summary>
    private static LitCells Cells(Turn turn) => Activities.Look<LitCells>(turn, Pictures[0]);

    private static int? PictureOf(int cell) => CSVActivityJigsawList.Instance().GetItem(cell)?.nJigsawId;

    private static void Light(Turn turn, GameEvent request)
    {
        var picture = Activities.Asked(turn, request).nParam1;
        var next = JigsawCells.Next(picture, Present(turn).Last);
        Refusal.Unless(next is not null, Refusal.AlreadyDone);
        foreach (var price in Rewards.Read(next.strCost1, next.strCost2))
        {
            Assets.Pay(turn, price.Kind, price.Count, price.Parameter);
        }

        Assets.Send(turn);
        var own = Activities.Part<LitCells>(turn, Pictures[0]);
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
