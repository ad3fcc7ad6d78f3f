using Shared;
using velmorprotocol;
using static Shared.ECSBanquetSubType;

namespace Server.Tests.months;

// What somebody does who leaves out no event: he answers, catches, tiles, dines and blesses whatever costs no diamonds.
internal sealed partial class SteadyPlayer
{
    private const int TileOfAPicture = 27;
    private const int TableForSouls = 1;

    private void JoinEvents()
    {
        Quiz();
        Do(static turn => Activities.Open(turn, EActivityType.EAT_Jigsaw)
            .Where(_ => Held(turn, ERewardType.RG_ACTIVITY_LIMIT, TileOfAPicture) > 0)
            .Select(static picture => Wish.Of("jigsaw", ProtocolType.CS_ACTIVITY_EVENT, picture.id)));
        Do(static turn => Activities.Open(turn, EActivityType.EAT_Advertisement)
            .Where(rain => rain.nParam1 > Daily.Count(turn, $"red packets {rain.id}") && rain.strParam5.Length > 0)
            .Select(static rain => Wish.Of("red packets", ProtocolType.CS_ACTIVITY_EVENT, rain.id) with { Seconds = 60 }));
        Do(turn => from table in Activities.Open(turn, EActivityType.EAT_Jiuyan)
                   where Numbers(ProtocolType.SC_BANQUET) is [_, > 0, _, var next, ..] && next <= turn.Now
                       && CanPay(turn, Rewards.Read(CSVBanquet.Instance().GetItem(table.nParam1)!.nCost1))
                   select Wish.Of("banquets", ProtocolType.CS_ACTIVITY_EVENT, table.id, (int)ECSBT_BANQUET, TableForSouls), 1);
        var celebrations = See(static turn => (from activity in Activities.Open(turn, EActivityType.EAT_Celebrat)
                                               from row in CSVCelebratInfo.Instance().m_kItems.Values
                                               where row.nActivityId == activity.id
                                               select (activity.id, row)).ToList());
        foreach (var (activity, celebration) in celebrations)
        {
            Bless(activity, celebration);
        }
    }

    /// <summary>He writes for souls, and accepts what others have written as often as he may.</summary>
    private void Bless(int activity, CSVCelebratInfo.Item celebration)
    {
        Do(turn => Daily.Count(turn, $"blessings sent {celebration.id}") < celebration.nTopLimit1
            && CSVCelebratList.Instance().GetItem(CellNumbers.First(celebration.strSubEventId)) is { } kind
            && CanPay(turn, Rewards.Read(kind.strCost))
                ? [Act(EBlessingOperation.Send, kind.id) with { Seconds = 15 }]
                : []);
        for (var look = 0; look <= celebration.nMaxAutoRefreshCount && See(Left) > 0; look++)
        {
            if (!Ask(Act(look == 0 ? EBlessingOperation.Open : EBlessingOperation.Refresh)))
            {
                return;
            }

            var offers = Newest<GameEvents>(ProtocolType.SC_CELEBRAT).Single().items!.Count;
            _ = Enumerable.Range(0, Math.Min(offers, See(Left))).All(place => Ask(Act(EBlessingOperation.Accept, place)));
        }

        int Left(Turn turn) => celebration.nTopLimit2 - Daily.Count(turn, $"blessings accepted {celebration.id}");

        Wish Act(EBlessingOperation operation, int number = 0) =>
            new("blessings", ProtocolType.CS_ACTIVITY_EVENT, new GameEvent
            {
                intparam = [activity, (int)operation, celebration.id, number],
                strparam = ["Good roads"],
            });
    }
}
