using System.Text.RegularExpressions;
using Shared;

namespace Workshop;

/// <summary>
/// Checks what texts say of markets and prices against the tables: a market that a sentence names sells or takes the goods in
/// it, and how many there are of something is read from a rule or table instead of being written down a second time.
/// </summary>
public sealed partial class PromiseCheck : IContentCheck
{
    private const string Numerals = "an?|one|two|three|four|five|six|eight|ten|twenty|fifty|hundred";

    // It is filled with the name of any weapon material.
    private const string MissingMaterial = "UI_Weapon_GoDispatch";

    private readonly List<CSVResources.Item> _goods;
    private readonly Dictionary<string, HashSet<(int Kind, int Thing)>> _markets;
    private readonly List<CSVMagicWeaponMaterial.Item> _materials;
    private readonly List<CSVAvatar.Item> _portraits;
    private readonly Regex _counted;

    public PromiseCheck()
        : this(new TableSet(TableSource.AllFiles()))
    {
    }

    public PromiseCheck(TableSet tables)
    {
        _goods = [.. Rows<CSVResources.Item>(tables).Where(static row => !row.strTitle.Contains('{'))];
        _materials = [.. Rows<CSVMagicWeaponMaterial.Item>(tables)];
        _portraits = [.. Rows<CSVAvatar.Item>(tables)];
        var (bags, goods) = (Rows<CSVSMarketBag.Item>(tables).ToLookup(static row => row.nEntry),
            Rows<CSVSMarketItem.Item>(tables).ToDictionary(static row => row.id));
        _markets = Rows<CSVSMarket.Item>(tables).ToDictionary(static row => row.strName, row => row.nDropBag
            .SelectMany(bag => bags[bag]).Select(entry => goods[entry.nItemID])
            .SelectMany(static one => new[] { (one.nItemClass, one.Thing), (one.nPriceClass, one.nPriceType) }).ToHashSet());
        var names = string.Join('|', _goods.Select(static row => Regex.Escape(row.strTitle)).Distinct()
            .Append("Souls").OrderByDescending(static name => name.Length));
        _counted = new Regex($@"(?:(?<![\w\].}}{{|])\d{{1,3}}(?:,\d{{3}})*|\b(?:costs?|spend) (?:{Numerals})) (?:{names})s?\b", RegexOptions.IgnoreCase);
    }

    public IEnumerable<string> Problems() =>
    [
        .. from file in Checkout.Files(TextSources.Folder, "*.tsv").Concat(TableSource.AllFiles())
           from line in File.ReadLines(Checkout.File(file)).Index().Skip(1)
           from fault in Faults(line.Item)
           select $"{file}:{line.Index + 1}: {fault}",
        .. _portraits.SelectMany(Faults),
    ];

    /// <summary>A player who lacks a portrait or a frame reads which market sells it.</summary>
    public IEnumerable<string> Faults(CSVAvatar.Item portrait) =>
        from market in _markets
        where portrait.strOpenDesc.Contains($"the {market.Key}", StringComparison.Ordinal)
            != market.Value.Contains(((int)ERewardType.RT_Avatar, portrait.id))
        select $"CSVAvatar {portrait.id}: {portrait.strName} contradicts the goods of the {market.Key}";

    /// <summary>What is wrong with a line as it stands in its file.</summary>
    public IEnumerable<string> Faults(string line)
    {
        foreach (Match number in _counted.Matches(line))
        {
            yield return $"\"{number.Value}\" is written out: read the number from its rule or table";
        }

        foreach (var sentence in Sentences().Split(line))
        {
            var named = _markets.Where(market => sentence.Contains($"the {market.Key}", StringComparison.OrdinalIgnoreCase)).ToList();
            var rest = named.Aggregate(sentence, static (text, market) => text.Replace(market.Key, "", StringComparison.Ordinal));
            foreach (var (market, has) in named)
            {
                foreach (var good in _goods.Where(good =>
                    Regex.IsMatch(rest, $@"\b{Regex.Escape(good.strTitle)}s?\b", RegexOptions.IgnoreCase)
                    && !has.Any(one => one.Kind == good.nType && (good.nSubType == 0 || one.Thing == good.nSubType))))
                {
                    yield return $"the {market} has no {good.strTitle}";
                }

                foreach (var missing in _materials.Where(one =>
                    line.StartsWith(MissingMaterial, StringComparison.Ordinal) && !has.Contains(((int)ERewardType.RT_WeaponItem, one.id))))
                {
                    yield return $"the {market} has no {missing.strName}";
                }
            }
        }
    }

    private static IEnumerable<T> Rows<T>(TableSet tables)
        where T : ITableRow => tables.Tables.First(static table => table.Name == typeof(T).DeclaringType!.Name)
            .Rows.Select(static row => row.Item).OfType<T>();

    [GeneratedRegex(@"[.!?;:$|\t]\s*")]
    private static partial Regex Sentences();
}
