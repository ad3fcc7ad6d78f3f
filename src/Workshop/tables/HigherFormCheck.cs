using Shared;

namespace Workshop;

/// <summary>A general who stars up keeps what the tables give him by name: where he has a row, his higher form has one too.</summary>
public sealed class HigherFormCheck(TableSet tables) : IContentCheck
{
    // Where a cell lists several generals, the higher form stands in the same cell.
    private static readonly (string Table, string Column)[] _byGeneral =
    [
        (nameof(CSVTrainingWarriorInfo), nameof(CSVTrainingWarriorInfo.Item.id)),
        (nameof(CSVCardRecommend), nameof(CSVCardRecommend.Item.nCardId)),
        (nameof(CSVCardSkin), nameof(CSVCardSkin.Item.arrCardID)),
        (nameof(CSVMagicWeaponFormula), nameof(CSVMagicWeaponFormula.Item.arrTargets)),
    ];

    public HigherFormCheck()
        : this(new TableSet(TableSource.AllFiles()))
    {
    }

    public IEnumerable<string> Problems()
    {
        var forms = Rows(nameof(CSVCard)).Select(static row => (CSVCard.Item)row.Row.Item!).Where(static card => card.nParentID != 0)
            .ToList();
        return [.. _byGeneral.SelectMany(place => Missing(place.Table, place.Column, forms)), .. Unmasked(forms)];
    }

    private IEnumerable<string> Missing(string table, string column, List<CSVCard.Item> forms)
    {
        var rows = Rows(table).Select(row => (row.Source, row.Row, Generals: TableSet.Numbers(row.Source.ValueOf(row.Row, column)).ToList()))
            .ToList();
        var isList = rows.Exists(static row => row.Generals.Count > 1);
        var all = rows.SelectMany(static row => row.Generals).ToHashSet();
        return from row in rows
               from form in forms
               where row.Generals.Contains(form.nParentID) && !(isList ? row.Generals.Contains(form.id) : all.Contains(form.id))
               select $"{row.Source.File}:{row.Row.Line}: {column} has {form.nParentID}, but not his higher form {form.id}";
    }

    // A weapon that resonates with a general also does so with his higher form, which has to count as him for that.
    private IEnumerable<string> Unmasked(List<CSVCard.Item> forms)
    {
        var counted = Rows(nameof(CSVCardMask)).Select(static row => (CSVCardMask.Item)row.Row.Item!)
            .ToDictionary(static row => row.id, static row => row.nTrueID);
        return from form in forms
               where counted.GetValueOrDefault(form.id) != form.nParentID
               select $"{TableSource.Folder}/{nameof(CSVCardMask)}.csv: {form.id} doesn't count as {form.nParentID}, whose higher form he is";
    }

    private IEnumerable<(TableSource Source, TableRow Row)> Rows(string name) =>
        from source in tables.Tables
        where source.Name == name
        from row in source.Rows
        where row.Item is not null
        select (source, row);
}
