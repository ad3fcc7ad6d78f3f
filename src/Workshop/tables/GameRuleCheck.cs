using Shared;

namespace Workshop;

/// <summary>Rules that hold between rows, where one wrong number would spoil a draw or a fight.</summary>
public sealed class GameRuleCheck(TableSet tables) : IContentCheck
{
    private const int CertainDraw = 10000;

    // The demonstration battle places these generals by their arm.
    private static readonly (int General, int Arm)[] DemonstratorArms =
        [(214, 0), (215, 0), (216, 2), (217, 2), (218, 1), (219, 2), (220, 1), (221, 1), (222, 2), (223, 2)];

    public GameRuleCheck()
        : this(new TableSet(TableSource.AllFiles()))
    {
    }

    public IEnumerable<string> Problems() => [.. Draws(), .. Fights(), .. Demonstrators(), .. Letters(), .. Calendar(), .. Openings(), .. Promotions(), .. Honours(), .. Errands(), .. WantedGenerals(), .. Stars()];

    private IEnumerable<string> Draws()
    {
        var pools = Table(nameof(CSVLotteryRateNew));
        return from row in RowsOf(pools)
               let rates = Enumerable.Range(1, 10).Sum(slot => (int)pools.ValueOf(row, $"nGroupRate_{slot}"))
               where rates != CertainDraw
               select $"{pools.File}:{row.Line}: the rates add up to {rates}, not to {CertainDraw}";
    }

    private IEnumerable<string> Fights()
    {
        var (levels, strategies) = (Table(nameof(CSVLevel)), Table(nameof(CSVStrategy)));
        var places = RowsOf(strategies).ToDictionary(row => row.Item!.Id,
            row => Enumerable.Range(0, 5).Count(place => HasPlace(strategies, row, place)));
        return from row in RowsOf(levels)
               let warriors = Enumerable.Range(0, 5).Count(slot => (int)levels.ValueOf(row, $"nWarrior{slot}") != 0)
               let room = places.GetValueOrDefault((int)levels.ValueOf(row, nameof(CSVLevel.Item.nStrategy)))
               where room != warriors
               select $"{levels.File}:{row.Line}: {warriors} warriors, but places for {room}";
    }

    // Whoever pays for a star of war equipment gets no less than he had.
    private IEnumerable<string> Stars()
    {
        var table = Table(nameof(CSVEquipment));
        var rows = RowsOf(table).ToDictionary(static row => row.Item!.Id);
        return from row in rows.Values
               let next = rows.GetValueOrDefault(((CSVEquipment.Item)row.Item!).nNextId)
               where next is not null
               from place in Enumerable.Range(1, 3)
               let steps = Values(row, place)
               let coming = Values(next, place)
               where steps.Length > 0 && coming.Length > 0
                   && Math.Sign(coming[0] - steps[^1]) * Math.Sign(steps[^1] - steps[0]) < 0
               select $"{table.File}:{next.Line}: attribute {place} begins at {coming[0]}, worse than the {steps[^1]} before the star";

        int[] Values(TableRow row, int place) => CellNumbers.All((string)table.ValueOf(row, $"strAttrParam{place}"));
    }

    private IEnumerable<string> Demonstrators()
    {
        var table = Table(nameof(CSVCard));
        var arms = RowsOf(table).ToDictionary(row => row.Item!.Id,
            row => (int)table.ValueOf(row, nameof(CSVCard.Item.nMiliType)));
        return from needed in DemonstratorArms
               where !arms.TryGetValue(needed.General, out var arm) || arm != needed.Arm
               select $"{table.File}: the demonstration battle needs general {needed.General} with arm {needed.Arm}";
    }

    // What a parameter of an activity names depends on its type.
    private IEnumerable<string> Letters()
    {
        var (activities, letters) = (Table(nameof(CSVActivity)), tables.ValuesOf(nameof(CSVMail), "id"));
        return from row in RowsOf(activities)
               let activity = (CSVActivity.Item)row.Item!
               from letter in (EActivityType)activity.nType switch
               {
                   EActivityType.EAT_FirstRecharge => [activity.nParam1],
                   EActivityType.EAT_LunaCard => [activity.nParam2],
                   EActivityType.EAT_RechargeMarathon =>
                       [activity.nParam1, activity.nParam2, .. CellNumbers.All(activity.strParam2)],
                   _ => (int[])[],
               }
               where letter != 0 && !letters.Contains(letter)
               select $"{activities.File}:{row.Line}: there is no letter {letter}";
    }

    private IEnumerable<string> Calendar()
    {
        const string NewGoods = "Market Goods";
        var (calendar, markets) = (Table(nameof(CSVCalendar)), RowsOf(Table(nameof(CSVSMarket))).ToList());
        return from row in RowsOf(calendar)
               let entry = (CSVCalendar.Item)row.Item!
               let changing = markets.Count(market =>
                   CellNumbers.All(((CSVSMarket.Item)market.Item!).strRefreshTime).Contains((int)entry.ntime))
               where entry.sname == NewGoods && changing <= markets.Count / 2
               select $"{calendar.File}:{row.Line}: only {changing} of {markets.Count} markets have new goods then";
    }

    // What a player reads about how a system opens is what really opens it.
    private IEnumerable<string> Openings()
    {
        var (systems, levels) = (Table(nameof(CSVSystemLimit)), Table(nameof(CSVLevel)));
        var campaign = RowsOf(levels).Where(static row => ((CSVLevel.Item)row.Item!).nType == (int)EGuanQiaType.GQ_Normal)
            .ToDictionary(static row => ((CSVLevel.Item)row.Item!).nSectionID);
        return from row in RowsOf(systems)
               let place = ((CSVSystemLimit.Item)row.Item!).guanQiaLimit[1] - 1
               where place >= 0
               from text in TextsOf(systems, row, nameof(CSVSystemLimit.Item.strOpenDesc))
                   .Zip(TextsOf(levels, campaign[place], nameof(CSVLevel.Item.strSectionName)))
               let level = $"{(place / CampaignLevels.PerChapter) + 1}-{(place % CampaignLevels.PerChapter) + 1} {text.Second}"
               where !text.First.EndsWith(level, StringComparison.Ordinal)
               select $"{systems.File}:{row.Line}: it opens with {level}, but says \"{text.First}\"";
    }

    // A promotion is offered with what it adds, not with all that the arm has by then.
    private IEnumerable<string> Promotions()
    {
        var table = Table(nameof(CSVSoldier));
        return from row in RowsOf(table)
               let gain = $"{Math.Round(((CSVSoldier.Item)row.Item!).fWuliBonus * 100)}%"
               from text in TextsOf(table, row, nameof(CSVSoldier.Item.strDesc))
               where !text.Contains(gain, StringComparison.Ordinal)
               select $"{table.File}:{row.Line}: it adds {gain}, but says \"{text}\"";
    }

    // What a place in the ranking gives replaces what the last level gives, and nobody is to lose by it.
    private IEnumerable<string> Honours()
    {
        var (places, top) = (Table(nameof(CSVBattleArrayTopList)), (CSVBattleArrayLevel.Item)RowsOf(Table(nameof(CSVBattleArrayLevel))).Last().Item!);
        return from row in RowsOf(places)
               let place = (CSVBattleArrayTopList.Item)row.Item!
               where place.nAttr <= top.nAttr || place.nBingli <= top.nBingli
               select $"{places.File}:{row.Line}: the place gives less than the highest level";
    }

    // A refresh, which may cost diamonds, brings others than those that are on offer or under way.
    private IEnumerable<string> Errands()
    {
        const int Needed = TaskTeams.AtOnce + (2 * TaskTeams.Offered);
        var table = Table(nameof(CSVResProductTask));
        var errands = RowsOf(table).Select(static row => (CSVResProductTask.Item)row.Item!).ToList();
        return from power in errands.SelectMany(static row => new[] { row.nLowPower, row.nHighPower }).Distinct().Order()
               let fitting = errands.Count(row => row.nLowPower <= power && power <= row.nHighPower)
               where fitting < Needed
               select $"{table.File}: only {fitting} errands for {power} power, not {Needed}";
    }

    // A general is still himself in a higher form.
    private IEnumerable<string> WantedGenerals()
    {
        var table = Table(nameof(CSVResProductTaskCondition));
        var cards = RowsOf(Table(nameof(CSVCard))).Select(static row => (CSVCard.Item)row.Item!).ToList();
        return from row in RowsOf(table)
               let condition = (CSVResProductTaskCondition.Item)row.Item!
               where condition.nType == (int)EResTaskConditionType.ERTCT_Id
               let wanted = CellNumbers.All(condition.strValue)
               from form in cards
               where wanted.Contains(form.nParentID) && !wanted.Contains(form.id)
               select $"{table.File}:{row.Line}: {form.strName} is missing";
    }

    // In all languages.
    private static IEnumerable<string> TextsOf(TableSource table, TableRow row, string column) =>
        table.Columns.Index().Where(place => place.Item.Name == column).Select(place => row.Cells[place.Index]);

    private static bool HasPlace(TableSource table, TableRow row, int place) =>
        (float)table.ValueOf(row, $"fx{place}") != 0 || (float)table.ValueOf(row, $"fz{place}") != 0
        || (int)table.ValueOf(row, $"nOperation{place}") != 0;

    private static IEnumerable<TableRow> RowsOf(TableSource table) =>
        table.Rows.Where(row => row.Item is not null).DistinctBy(row => row.Item!.Id);

    private TableSource Table(string name) => tables.Tables.First(source => source.Name == name);
}
