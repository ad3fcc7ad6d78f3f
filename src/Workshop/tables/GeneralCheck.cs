using Shared;

namespace Workshop;

/// <summary>
/// Finds what a new general lacks, or still has from the one whose row was copied. <see cref="HigherFormCheck"/> looks after
/// higher forms.
/// </summary>
public sealed class GeneralCheck(TableSet tables) : IContentCheck
{
    // If most generals of a quality are there, all have to be.
    private static readonly (string Table, string Column)[] _byGeneral =
    [
        (nameof(CSVCardRecommend), nameof(CSVCardRecommend.Item.nCardId)),
        (nameof(CSVTrainingWarriorInfo), nameof(CSVTrainingWarriorInfo.Item.id)),
        (nameof(CSVKungfuWarriorCard), nameof(CSVKungfuWarriorCard.Item.strCards)),
    ];

    public GeneralCheck()
        : this(new TableSet(TableSource.AllFiles()))
    {
    }

    public IEnumerable<string> Problems()
    {
        var table = tables.Tables.First(static source => source.Name == nameof(CSVCard));
        var cards = table.Rows.Where(static row => row.Item is not null)
            .ToDictionary(static row => (CSVCard.Item)row.Item!, row => $"{table.File}:{row.Line}");
        var generals = cards.Keys.Where(static card => card is { nOnlyAvatar: 0, nUncommon: 0 }).ToList();
        return
        [
            .. from place in cards.Keys.GroupBy(static card => card.nIndex)
               where place.Key != 0
               from card in place.Skip(1)
               let free = cards.Keys.Max(static other => other.nIndex) + 1
               select $"{cards[card]}: {place.First().strName} already has nIndex {place.Key}; {free} is free",
            .. from card in generals
               let person = card.nParentID == 0 ? card.id : card.nParentID
               where card.arrTroopID[0] != person
               select $"{cards[card]}: arrTroopID must begin with {person}, or {card.strName} counts as another general",
            .. from quality in generals.Where(static card => card.nParentID == 0).GroupBy(static card => card.nQuality)
               from place in _byGeneral
               let missing = quality.ExceptBy(tables.ValuesOf(place.Table, place.Column), static card => card.id).ToList()
               where missing.Count < quality.Count() - missing.Count
               from card in missing
               select $"{cards[card]}: {card.strName} is missing in {TableSource.Folder}/{place.Table}.csv ({place.Column}), "
                   + $"which has the other generals of quality {quality.Key}",
        ];
    }
}
