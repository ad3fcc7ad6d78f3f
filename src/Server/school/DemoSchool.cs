using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The demo account has a grown school, books, and estates of many levels.</summary>
internal static class DemoSchool
{
    public static void Register(Routes routes)
    {
        routes.ForDemo(DemoStep.Things, Fill);
        routes.ForDemo(DemoStep.Progress, Teach);
        routes.ForDemo(DemoStep.Progress, Learn);
        routes.ForDemo(DemoStep.Progress, SendOnErrands);
    }

    // One is done, and one under way.
    private static void SendOnErrands(Turn turn)
    {
        Errands.Offer(turn);
        var free = new Queue<OneCard>(Cards.Of(turn.Player).cards!
            .Where(card => CardsAtWork.Why(turn, card.guid) is null).Take(4));
        foreach (var (place, task) in School.Estates(turn.Player).arrTask!.Take(2).Index())
        {
            task.iStartTime = turn.Now - (place == 0 ? ServerClock.SecondsADay : 60);
            task.arrResCard = [.. Enumerable.Range(0, Math.Min(2, free.Count)).Select(_ => free.Dequeue())
                .Select(static card => new ResTaskCard { iGuid = card.guid, iCsvId = card.cardID })];
        }
    }

    // A lesson is over, and waits for a decision. The second field is still closed.
    private static void Learn(Turn turn)
    {
        var player = turn.Player;
        if (Cards.Of(player).cards!.Find(card => SchoolPrices.CanLearn(card) && CardsAtWork.Why(turn, card.guid) is null)
            is { } pupil)
        {
            var field = School.Of(player).kFields![0];
            pupil.schoolSkillId = CSVSchoolSkillItem.Instance().m_kItems.Keys.First();
            (field.iCardId, field.iSkillId, field.iTrainEndTime) =
                (pupil.guid, (uint)CSVSchoolSkillItem.Instance().m_kItems.Keys.ElementAt(9), (uint)turn.Now);
        }
    }

    // Three commanders have been to school. The first has begun with books, and his forward has a technique from his.
    private static void Teach(Turn turn)
    {
        var player = turn.Player;
        var troops = Troops.Of(player).InUse.troops!;
        foreach (var (troop, skill) in troops.Zip(CSVSchoolSkillItem.Instance().m_kItems.Keys.Where(id => id % 3 == 2)))
        {
            Cards.Find(player, troop.commandercardguid)!.schoolSkillId = skill;
        }

        var (commander, forward) =
            (Cards.Find(player, troops[0].commandercardguid)!, Cards.Find(player, troops[0].xianfengcardguid)!);
        player.Part<TrainingCardInfo>().kTrainingCardData =
        [
            new() { iGUID = commander.guid, iBookID = [.. BooksFor(commander)[..3], 0, 0] },
            new() { iGUID = forward.guid, iBookID = BooksFor(forward), iIndex = Training.Techniques(forward.cardID)[0] },
        ];
    }

    // One of the second level for each slot, in a colour that the slot takes.
    private static List<int> BooksFor(OneCard card)
    {
        return [.. Training.SlotTypes(card.cardID)
            .Select(slot => CellNumbers.First(CSVTrainingBookGridType.Instance().GetItem(slot)!.strLimitType))
            .Select(colour =>
                CSVTrainingBookInfo.Instance().m_kItems.Values.First(book => book.nColor == colour && book.nLevel == 2).id)];
    }

    private static void Fill(Turn turn)
    {
        var player = turn.Player;
        School.Of(player).iLevel = 3;
        foreach (var (thing, count) in new[]
        {
            (ENormalRewardType.RNT_SCHOOL_TRAIN, 30), (ENormalRewardType.RNT_SCHOOL_UPGRADE, 1000),
            (ENormalRewardType.RNT_SCHOOL_SPEED, 3000),
        })
        {
            Assets.Add(player, ERewardType.RG_NORMAL, count, (int)thing);
        }

        School.Books(player).kTrainingBookInfo =
            [.. CSVTrainingBookInfo.Instance().m_kItems.Values.Select(row =>
                new TrainingBookData { iBookID = row.id, iCount = 1 + (row.id % 3) })];
        foreach (var (index, unit) in School.Estates(player).arrUnit!.Index())
        {
            unit.iLevel = Math.Max(1, 5 - index);
            (unit.bValid, unit.harvesttime) = (1, turn.Now - (unit.iLevel * 2 * 3600));
        }
    }
}
