using System.Globalization;
using System.Text.RegularExpressions;
using Shared;

namespace Workshop;

/// <summary>
/// Checks what the game gives, charges and promises against each other: whatever has a price is known and can be had, what is
/// given is of use, prizes fit somebody, and "where to find it" leads to a place that gives it.
/// </summary>
public sealed partial class EconomyCheck : IContentCheck
{
    /// <summary>What each row of CSVCommonResSource gives.</summary>
    private const string SourceList = "content/lists/sources.tsv";

    // Every piece of these kinds is a thing of its own, which players use as it is.
    private static readonly HashSet<ERewardType> _pieces =
    [
        ERewardType.RT_Card, ERewardType.RT_Weapon, ERewardType.RT_TrainingBook, ERewardType.RT_Rune, ERewardType.RT_Avatar,
        ERewardType.RG_Spirit, ERewardType.RG_CARD_SKIN,
    ];

    // Players look for each of these by its name. The others are shown without places.
    private static readonly HashSet<ERewardType> _soughtOneByOne =
    [
        ERewardType.RT_WeaponItem, ERewardType.RT_TrainingBook, ERewardType.RG_Spirit, ERewardType.RG_CARD_SKIN,
        ERewardType.RG_REBEL_FATE_PIECE, ERewardType.RG_TIANMIN_PIECE,
    ];

    private readonly Dictionary<string, TableSource> _tables;
    private readonly List<CSVResources.Item> _resources;
    private readonly ILookup<int, Thing> _bags, _shelves, _attachments;
    private readonly string _code;
    private readonly string[] _sources;

    public EconomyCheck()
        : this(new TableSet(TableSource.AllFiles()))
    {
    }

    /// <param name="tables">All tables. What the server's rules charge is read from their source text.</param>
    public EconomyCheck(TableSet tables)
        : this(tables,
            string.Concat(Checkout.Files("src/Server", "*.cs").Concat(Checkout.Files("src/Shared", "*.cs"))
                .Where(static file => Path.GetFileName(file) is not ("ERewardType.cs" or "Leftovers.cs"))
                .Select(static file => File.ReadAllText(Checkout.File(file)))),
            File.ReadAllLines(Checkout.File(SourceList)))
    {
    }

    private EconomyCheck(TableSet tables, string code, string[] sources)
    {
        (_code, _sources) = (code, sources);
        _tables = tables.Tables.ToDictionary(static table => table.Name);
        _resources = [.. Rows<CSVResources.Item>()];
        var goods = Rows<CSVResourceItem.Item>().ToDictionary(static row => row.id, static row =>
            new Thing(row.nItemClass, First(row.nItemType)));
        var wares = Rows<CSVSMarketItem.Item>().ToDictionary(static row => row.id, static row =>
            new Thing(row.nItemClass, First(row.nItemType)));
        _bags = Rows<CSVMagicWeaponBag.Item>().Where(row => goods.ContainsKey(row.nItemID))
            .ToLookup(static row => row.nEntry, row => goods[row.nItemID]);
        _shelves = Rows<CSVSMarketBag.Item>().Where(row => wares.ContainsKey(row.nItemID))
            .ToLookup(static row => row.nEntry, row => wares[row.nItemID]);
        _attachments = Rows<CSVMailAttachment.Item>().ToLookup(static row => row.nType, static row =>
            new Thing(row.nGoodsType, First(row.sParam)));
    }

    /// <summary>One of each thing that the tables can give or sell. Some cells name only a kind, of which each piece is another.</summary>
    public IEnumerable<Reward> Given() => Handled(false)
        .Select(static found => new Reward((ERewardType)found.Thing.Kind, found.Thing.Parameter, 1))
        .Where(static one => one.Parameter > 0 || !_pieces.Contains(one.Kind));

    public IEnumerable<string> Problems()
    {
        var (given, charged) = (Handled(false).ToList(),
            Handled(true).Concat(ChargedByCode()).DistinctBy(static found => found.Thing).ToList());
        return
        [
            .. charged.Select(found => Fault(found, FaultOfPrice(found.Thing))).OfType<string>(),
            .. given.Select(found => Fault(found, FaultOfGift(found.Thing, charged))).OfType<string>(),
            .. Unobtainable([.. given.Select(static found => found.Thing)]),
            .. Tips([.. given.Select(static found => found.Thing)]),
            .. Traps(),
        ];
    }

    private static string? Fault(Found found, string? fault) => fault is null ? null : $"{found.Where}: {fault}";

    private static int First(string text) => TableSet.Numbers(text).FirstOrDefault();

    [GeneratedRegex("Cost|Price|Donation|BetValue|PerBet|ShowClass|^nResType$")]
    private static partial Regex Prices();

    [GeneratedRegex(@"Assets\.Pay\(\w+(?:\.Turn)?,\s*ERewardType\.(?<kind>RT_\w+|RG_NORMAL(?=[^;]*\w\.(?<name>\w+)\);))")]
    private static partial Regex Payments();

    private IEnumerable<T> Rows<T>()
        where T : ITableRow =>
        _tables.GetValueOrDefault(typeof(T).DeclaringType!.Name)?.Rows.Select(static row => row.Item).OfType<T>() ?? [];

    private string At(ITableRow item)
    {
        var table = _tables[item.GetType().DeclaringType!.Name];
        return $"{table.File}:{table.Rows.First(row => row.Item == item).Line}";
    }

    /// <summary>What is charged or given, each thing once. What a window lists isn't given by that.</summary>
    private IEnumerable<Found> Handled(bool asPrice) => _tables.Values
        .Where(static table => table.Name != nameof(CSVArenaSeasonRewardClient))
        .SelectMany(Things).Where(found => found.IsPrice == asPrice).DistinctBy(static found => found.Thing);

    private IEnumerable<Found> Things(TableSource table) =>
        from column in table.Columns
        where column is { Language: null, Rule.Length: > 0 }
        let isPrice = column.Rule == "costs"
            || (Prices().IsMatch(column.Name) && table.Name != nameof(CSVRebelfateLotteryList))
        from row in table.Rows
        where row.Item is not null
        from thing in Things(table, column, row)
        where thing.Kind > 0
        select new Found(thing, $"{table.File}:{row.Line}", isPrice);

    private IEnumerable<Thing> Things(TableSource table, TableColumn column, TableRow row)
    {
        var value = table.ValueOf(row, column.Name);
        return column.Rule.Split(' ') switch
        {
            ["kind", var parameter] => TableSet.Numbers(value).Take(1)
                .Select(kind => new Thing(kind, TableSet.Numbers(table.ValueOf(row, parameter)).FirstOrDefault())),
            ["kind"] => TableSet.Numbers(value).Where(kind => _resources.Count(row => row.nType == kind) == 1)
                .Select(static kind => new Thing(kind, 0)),
            ["triple"] when value is int[] and [var kind, var parameter, ..] => [new Thing(kind, parameter)],
            ["reward"] => Rewards([(string)value]),
            ["rewards"] => Rewards(((string)value).Split(' ')),
            ["costs"] => ((string)value).Split('|').Select(static price => TableSet.Numbers(price).ToList())
                .Where(static price => price.Count == 3).Select(static price => new Thing(price[0], price[2])),
            ["CSVMagicWeaponBag.nEntry"] => TableSet.Numbers(value).SelectMany(bag => _bags[bag]),
            ["CSVSMarketBag.nEntry"] => TableSet.Numbers(value).SelectMany(shelf => _shelves[shelf]),
            ["CSVMailAttachment.nType"] => TableSet.Numbers(value).SelectMany(letter => _attachments[letter]),
            _ => [],
        };
    }

    private static IEnumerable<Thing> Rewards(string[] texts) => texts.Select(static text => text.Split('|'))
        .Where(static parts => parts.Length == 3).Select(static parts => new Thing(First(parts[0]), First(parts[1])));

    /// <summary>What the rules take themselves. Where the number of a thing has a name, its value stands somewhere as well.</summary>
    private IEnumerable<Found> ChargedByCode() =>
        from Match payment in Payments().Matches(_code)
        let kind = Enum.Parse<ERewardType>(payment.Groups["kind"].Value)
        let name = payment.Groups["name"].Value
        let number = name.Length == 0 ? "0" : Regex.Match(_code, $@"\b{name} = (\d+)[,;]").Groups[1].Value
        where number.Length > 0
        select new Found(new Thing((int)kind, int.Parse(number, CultureInfo.InvariantCulture)), "the server's rules", true);

    private CSVResources.Item? Resource(Thing thing)
    {
        var rows = _resources.FindAll(row => row.nType == thing.Kind);
        return rows is [var only] ? only : rows.Find(row => row.nSubType == thing.Parameter);
    }

    private string? FaultOfPrice(Thing price) => Resource(price) switch
    {
        null => $"{price} is charged, but {nameof(CSVResources)} has no name and picture for it",
        { strIconSmall.Length: 0 } => $"{price} is charged, but has no picture",
        _ => null,
    };

    private string? FaultOfGift(Thing gift, List<Found> charged)
    {
        var kind = (ERewardType)gift.Kind;
        if (kind is ERewardType.RG_REBEL_FATE_PIECE or ERewardType.RG_TIANMIN_PIECE)
        {
            return Rows<CSVCard.Item>().FirstOrDefault(card => card.id == gift.Parameter) is { } form
                && StarUp.Material(form) is var (needed, whose, _) && needed == kind && whose == form.id
                    ? null
                    : $"{gift} is given, but no general's next form uses it";
        }

        var isNamed = kind == ERewardType.RG_NORMAL
            ? Enum.IsDefined((ENormalRewardType)gift.Parameter) || Regex.IsMatch(_code, $@"const int \w+ = {gift.Parameter};")
            : Regex.IsMatch(_code, $@"\b{kind}\b");
        return !isNamed && !_pieces.Contains(kind) && !charged.Exists(price => price.Thing.Kind == gift.Kind)
            ? $"{gift} is given, but nothing uses it"
            : Resource(gift) is null ? $"{gift} is given, but {nameof(CSVResources)} has no name and picture for it"
            : null;
    }

    /// <summary>Portraits that can be won, weapons and generals must be found somewhere.</summary>
    private IEnumerable<string> Unobtainable(HashSet<Thing> given) =>
    [
        .. Rows<CSVAvatar.Item>().Where(row => row.strDecomposeReward != "null"
            && !given.Contains(new Thing((int)ERewardType.RT_Avatar, row.id)))
            .Select(row => $"{At(row)}: nothing gives {row.strName}"),
        .. Rows<CSVMagicWeapon.Item>().Where(row => !given.Contains(new Thing((int)ERewardType.RT_Weapon, row.id)))
            .Select(row => $"{At(row)}: nothing gives {row.strName}"),
        .. Strangers(given).Select(row =>
            $"{At(row)}: nobody can get {row.strName}: no draw deals the card, and nothing gives or makes it"),
    ];

    /// <summary>The cards that no draw, reward, trial or star-up leads to.</summary>
    private IEnumerable<CSVCard.Item> Strangers(HashSet<Thing> given)
    {
        var groups = Rows<CSVLotteryRateNew.Item>().SelectMany(DrawPools.Places).Where(static place => place.Rate > 0)
            .Select(static place => place.Group).ToHashSet();
        var known = Rows<CSVLotteryGroupNew.Item>().Where(row => groups.Contains(row.nGroupType))
            .Select(static row => row.nCardID)
            .Concat(Rows<CSVFirstCard.Item>().Select(static row => row.nCardID))
            .Concat(Rows<CSVChallengeCost.Item>().Select(static row => row.id))
            .Concat(given.Where(static thing => thing.Kind == (int)ERewardType.RT_Card).Select(static thing => thing.Parameter))
            .ToHashSet();
        return Rows<CSVCard.Item>().Where(row =>
            !known.Contains(row.id) && (row.nParentID == 0 || !known.Contains(row.nParentID)));
    }

    /// <summary>
    /// Nobody pays more for a thing in one market than in another or in the shop, and no package costs more than what is in it.
    /// The shop itself asks more for each further purchase of a day, which everybody sees.
    /// </summary>
    private IEnumerable<string> Traps()
    {
        var diamonds = new Thing((int)ERewardType.RT_Money, 0);
        var offers = Rows<CSVShop.Item>().Select(row =>
                new Offer(row, new Thing(row.nType, row.nSubType), diamonds, (decimal)row.nPrice / row.nCount))
            .Concat(Rows<CSVSMarketItem.Item>().Select(static row => new Offer(row, new Thing(row.nItemClass, First(row.nItemType)),
                new Thing(row.nPriceClass, row.nPriceType), (decimal)row.nPriceCount / row.nItemCount))).ToList();
        var best = offers.GroupBy(static offer => (offer.Thing, offer.Currency))
            .ToDictionary(static same => same.Key, static same => same.MinBy(static offer => offer.Price)!);
        var dear = from offer in offers
                   let cheaper = best[(offer.Thing, offer.Currency)]
                   where offer.Row is CSVSMarketItem.Item && offer.Price > cheaper.Price
                   select $"{At(offer.Row)}: {Resource(offer.Thing)?.strTitle} costs less at {At(cheaper.Row)}";
        var packages = from package in Rows<CSVGiftPackage.Item>()
                       let parts = new[]
                       {
                           package.strRewardType1, package.strRewardType2, package.strRewardType3, package.strRewardType4,
                           package.strRewardType5, package.strRewardType6,
                       }.Select(static text => Reward.TryParse(text, out var part) ? part : default).Where(static part => part.Count > 0)
                           .Select(part =>
                               part.Count * best.GetValueOrDefault((new Thing((int)part.Kind, part.Parameter), diamonds))?.Price)
                           .ToList()
                       where parts.Sum() < package.nPrice && !parts.Contains(null)
                       select $"{At(package)}: its contents cost only {parts.Sum():0} elsewhere";
        return dear.Concat(packages);
    }

    private IEnumerable<string> Tips(HashSet<Thing> given)
    {
        var lines = _sources.Skip(1).Select(static line => line.Split('\t')).ToList();
        var known = lines.SelectMany(line => Given(line[1]).Select(thing =>
                (Source: First(line[0]), Thing: thing, Row: Resource(thing), thing.Kind)))
            .Distinct().ToLookup(static found => found.Source);

        // A tip leaves out the markets that don't have the very thing.
        var markets = lines.Where(static line => line[1].StartsWith(nameof(CSVSMarket), StringComparison.Ordinal))
            .Select(static line => First(line[0])).ToHashSet();
        return
        [
            .. from row in Rows<CSVActivityMajor.Item>()
               from source in Rows<CSVCommonResSource.Item>()
               where source.nGainSys == row.nSysLimit && !markets.Contains(source.id)
               from prize in Rewards([row.strRewardType1, row.strRewardType2, row.strRewardType3])
               where known[source.id].All(found => found.Thing != prize)
               select $"{At(row)}: {row.sname} brings no {Resource(prize)?.strTitle} ({SourceList}, source {source.id})",
            .. _resources.Where(static row => row.sourceIds[0] == 0)
                .Select(row => $"{At(row)}: names no place that gives {row.strTitle}"),
            .. from row in _resources
               from source in row.sourceIds.TakeWhile(static id => id != 0)
               where !known[source].Any(found => found.Row == row || (row.nSubType == 0 && found.Kind == row.nType))
               select $"{At(row)}: source {source} doesn't give {row.strTitle} ({SourceList})",
            .. from thing in given
               where thing.Parameter != 0 && _soughtOneByOne.Contains((ERewardType)thing.Kind)
               let row = Resource(thing)
               let places = row?.sourceIds.TakeWhile(static id => id != 0)
                   .Select(id => (Id: id, HasIt: known[id].Any(found => found.Thing == thing)))
                   .Where(place => place.HasIt || !markets.Contains(place.Id)).ToList()
               where places is not null && !(places.Count > 0 && places.TrueForAll(static place => place.HasIt))
               select places.Count == 0
                   ? $"{At(row)}: none of the markets that its tip names has {thing}"
                   : $"{At(row)}: source {places.Find(static place => !place.HasIt).Id} doesn't give {thing} ({SourceList})",
        ];
    }

    /// <summary>"CSVLevel nType=0" is all that these rows give, "2|0 3|0" are things that the rules give.</summary>
    private IEnumerable<Thing> Given(string text)
    {
        if (_tables.GetValueOrDefault(text.Split(' ')[0]) is not { } table)
        {
            return text.Split(' ').Select(static thing => thing.Split('|')).Select(static thing =>
                new Thing(First(thing[0]), First(thing[1])));
        }

        var condition = text.Split(' ', '=') is [_, var column, var wanted] ? (column, First(wanted)) : default;
        return from row in table.Rows
               where row.Item is not null && (condition.column is null || (int)table.ValueOf(row, condition.column) == condition.Item2)
               from cell in table.Columns
               where cell is { Language: null, Rule.Length: > 0 } && !(Prices().IsMatch(cell.Name) && cell.Name != "nResType")
               from thing in Things(table, cell, row)
               select thing;
    }

    private readonly record struct Thing(int Kind, int Parameter)
    {
        public override string ToString() => $"{Kind}|{Parameter}";
    }

    /// <param name="Row">Where it is sold.</param>
    /// <param name="Thing">What.</param>
    /// <param name="Currency">What it is paid with.</param>
    /// <param name="Price">For one.</param>
    private sealed record Offer(ITableRow Row, Thing Thing, Thing Currency, decimal Price);

    private sealed record Found(Thing Thing, string Where, bool IsPrice);
}
