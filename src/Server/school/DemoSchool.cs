using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The demo account has a grown school, books, and estates of every level.</summary>
internal static class DemoSchool
{
    public static void Register(Routes routes)
    {
        routes.ForDemo(DemoStep.Things, Fill);
        routes.ForDemo(DemoStep.Progress, Teach);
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

        var (commander, forward) = (Cards.Find(player, troops[0].commandercardguid)!, Cards.Find(player, troops[0].xianfengcardguid)!);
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
            .Select(colour => CSVTrainingBookInfo.Instance().m_kItems.Values.First(book => book.nColor == colour && book.nLevel == 2).id)];
    }

    private static void Fill(Turn turn)
    {
        var player = turn.Player;
        School.Of(player).iLevel = 3;
        School.Books(player).kTrainingBookInfo =
            [.. CSVTrainingBookInfo.Instance().m_kItems.Values.Select(row => new TrainingBookData { iBookID = row.id, iCount = 1 + (row.id % 3) })];
        foreach (var (index, unit) in School.Estates(player).arrUnit!.Index())
        {
            unit.iLevel = Math.Max(0, 5 - index);
            (unit.bValid, unit.harvesttime) = unit.iLevel == 0 ? (0, 0) : (1, turn.Now - (unit.iLevel * 3600));
        }
    }
}
