using System.Diagnostics.CodeAnalysis;
using velmorprotocol;

namespace Shared;

/// <summary>What books and techniques make of a general.</summary>
public static class Training
{
    public const int Slots = 5;

    /// <summary>How many generals can hold books.</summary>
    public const int MostGenerals = 200;

    private const float Percent = 100;
    private const int LevelWithoutSetting = 150;

    /// <summary>The general's level that opens a slot.</summary>
    /// <param name="setting">Reads the operators' number of a section and a key, or gives the usual one.</param>
    public static int SlotLevel(int slot, Func<string, string, int, int> setting) =>
        setting("TrainingBook", $"LimitLevel{slot + 1}", LevelWithoutSetting);

    /// <summary>The rows of CSVTrainingBookGridType for a general's slots; none for one who can't train.</summary>
    public static int[] SlotTypes(int cardId) => CSVTrainingWarriorInfo.Instance().GetItem(cardId) is { } row
        ? [row.nBookType1, row.nBookType2, row.nBookType3, row.nBookType4, row.nBookType5]
        : [];

    /// <summary>The book that this one is bound from.</summary>
    public static CSVTrainingBookInfo.Item? Material(CSVTrainingBookInfo.Item book) =>
        CSVTrainingBookInfo.Instance().m_kItems.Values.LastOrDefault(row =>
            row.nType == book.nType && row.nLevel == book.nLevel - 1);

    /// <summary>The two techniques that a general can take up; none for one who can't train.</summary>
    public static List<int> Techniques(int cardId) =>
        CSVTrainingWarriorInfo.Instance().GetItem(cardId) is { } row ? [row.nTechType1, row.nTechType2] : [];

    /// <summary>The technique in use, else the general's own arm.</summary>
    public static int MiliType(OneCard card, TrainingCardData? training) =>
        IsInUse(card, training) ? training.iIndex : card.Row()?.nMiliType ?? 1;

    /// <summary>The highest level whose demands the books meet, slot by slot; 0 until all slots are filled.</summary>
    public static int Level(int technique, TrainingCardData? training)
    {
        var books = Books(training).Select(static book => book.nLevel).ToList();
        if (books.Count < Slots)
        {
            return 0;
        }

        var reached = 0;
        foreach (var row in CSVSoldireTech.Instance().OfType(technique))
        {
            var demands = CSVSoldireTech.Instance().DemandsOf(row);
            if (demands.Length < Slots)
            {
                return 0;
            }

            reached = row.nLevel > reached && demands.Zip(books).All(static slot => slot.Second >= slot.First)
                ? row.nLevel
                : reached;
        }

        return reached;
    }

    /// <summary>The row of the soldiers that the general leads as he is trained.</summary>
    public static CSVSoldireTech.Item? Soldiers(OneCard card, TrainingCardData? training)
    {
        var table = CSVSoldireTech.Instance();
        if (training is null)
        {
            return card.Row() is { } row ? table.Find(row.nMiliType, 1) : null;
        }

        return IsInUse(card, training)
            ? table.Find(training.iIndex, Level(training.iIndex, training))
            : table.OfType(card.Row()?.nMiliType ?? 1).LastOrDefault();
    }

    public static Abilities OfBooks(TrainingCardData? training) =>
        Books(training).Aggregate(default(Abilities),
            static (sum, book) => sum + new Abilities(book.nWuli, book.nZhili, book.nBing));

    public static Abilities Bonus(OneCard card, TrainingCardData training)
    {
        if (training.iBookID is not { Count: > 0 })
        {
            return default;
        }

        var basis = CardAbilities.Base(card);
        return OfBooks(training) + (Soldiers(card, training) is { } row
            ? new Abilities(Share(row.nWuli, basis.Force), Share(row.nZhili, basis.Intelligence), Share(row.nBing, basis.Troops))
            : default);
    }

    private static bool IsInUse(OneCard card, [NotNullWhen(true)] TrainingCardData? training) =>
        training is not null && Techniques(card.cardID).Contains(training.iIndex);

    private static int Share(int percent, int value) => (int)(percent / Percent * value);

    private static IEnumerable<CSVTrainingBookInfo.Item> Books(TrainingCardData? training) =>
        (training?.iBookID ?? []).Select(CSVTrainingBookInfo.Instance().GetItem).OfType<CSVTrainingBookInfo.Item>();
}

public sealed partial class CSVSoldireTech
{
    private ILookup<int, Item>? _byType;
    private Dictionary<int, int[]>? _demands;

    public IEnumerable<Item> OfType(int type) => (_byType ??= m_kItems.Values.ToLookup(static row => row.nType))[type];

    public Item? Find(int type, int level) => OfType(type).LastOrDefault(row => row.nLevel == level);

    /// <summary>The least level of the book in each slot.</summary>
    public int[] DemandsOf(Item row) =>
        (_demands ??= m_kItems.Values.ToDictionary(static each => each.id,
            static each => CellNumbers.All(each.strLimit)))[row.id];
}
