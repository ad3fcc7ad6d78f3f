using Shared;
using velmorprotocol;
using static Shared.ProtocolType;
using Book = Shared.CSVTrainingBookInfo.Item;

namespace Client;

/// <summary>The player's books, and what each general makes of those in his five slots.</summary>
public class SysTrainingWarrior : Singleton<SysTrainingWarrior>
{
    public const int GridCount_EachCard = Training.Slots;
    public const int maxTrainingBookEquipCount = Training.MostGenerals;

    private TrainingBookInfo? m_kTrainingBookInfo;
    private TrainingCardInfo? m_kTrainingCardInfo;
    private int Max_Book_Level;

    private static Dictionary<int, Book>.ValueCollection Books => CSVTrainingBookInfo.Instance().m_kItems.Values;

    private List<TrainingBookData> Bag => m_kTrainingBookInfo?.kTrainingBookInfo ?? [];

    public void Init()
    {
        Listen<TrainingBookInfo>(SC_TRANING_BOOK_INFO, OnRecTrainingBookInfo);
        Listen<TrainingCardInfo>(SC_TRANING_CARD_INFO, OnRecTrainingCardInfo);
        InitMaxBookLevel();
    }

    public void InitMaxBookLevel() => Max_Book_Level = Books.Select(static book => book.nLevel).DefaultIfEmpty().Max();

    public TrainingBookInfo? GetTrainingBookInfo() => m_kTrainingBookInfo;

    public int GetMaxBookLevel() => Max_Book_Level;

    public int GetTrainingBookCount() => Bag.Sum(static pile => pile.iCount);

    public int GetBookCount(int nBookId) => Bag.FindLast(pile => pile.iBookID == nBookId)?.iCount ?? 0;

    /// <summary>The books of these colours that the player has.</summary>
    public List<int> GetAllCSVIDBySubType(List<int> kColors) =>
        [.. Books.Where(book => kColors.Contains(book.nColor) && GetBookCount(book.id) > 0).Select(static book => book.id)];

    /// <summary>How many could be made from the copies of the level below.</summary>
    public int GetCanGetBookCount(int nBookId) =>
        CSVTrainingBookInfo.Instance().GetItem(nBookId) is { nLevel: not 1, nNeedCount: not 0 } book
            ? GetBookCount(GetBookCSVIndex(book.nType, book.nLevel - 1)) / book.nNeedCount
            : 0;

    public int GetCanGetBookCountByLevel(int nLevel) =>
        Books.Where(book => book.nLevel == nLevel).Sum(book => GetCanGetBookCount(book.id));

    public int GetBookCSVIndex(int nType, int nLevel) =>
        Books.FirstOrDefault(book => book.nType == nType && book.nLevel == nLevel)?.id ?? -1;

    /// <summary>The book that this one is made from.</summary>
    public Book? GetMeterialBookCSVItem(Book? kBook) => kBook is null ? null : Training.Material(kBook);

    public TrainingCardInfo? GetTrainingCardInfo() => m_kTrainingCardInfo;

    public TrainingCardData? GetTrainingCardData(int guid) =>
        m_kTrainingCardInfo?.kTrainingCardData?.FindLast(entry => entry.iGUID == guid);

    public bool CheckTrainingBookEquipCountMax() => m_kTrainingCardInfo?.kTrainingCardData?.Count >= maxTrainingBookEquipCount;

    /// <summary>The two techniques of a general of the table.</summary>
    public List<int> GetWarriorTypeList(int nCsvId) => Training.Techniques(nCsvId);

    /// <summary>The technique in use, else the general's own arm; -1 for one whom the player doesn't have.</summary>
    public int GetCardTrainingAdvTechType(int nGuid) =>
        General(nGuid) is { } card ? Training.MiliType(card, GetTrainingCardData(nGuid)) : -1;

    public int GetCardTotalBookAttrInfo(TrainingCardData? kData, ECardAbility eAbility) => Training.OfBooks(kData).Of(eAbility);

    /// <param name="nPosition">The first technique or the second.</param>
    public int GetCardWarriorAdvLevel(int guid, int nPosition) =>
        General(guid) is { } card && Training.Techniques(card.cardID) is [var first, var second]
            ? Training.Level(nPosition == 1 ? first : second, GetTrainingCardData(guid))
            : 0;

    /// <summary>The row of CSVSoldireTech for the soldiers that the general leads; 0 for none.</summary>
    public int GetCurTrainingAdvTechId(int guid) =>
        General(guid) is { } card ? Training.Soldiers(card, GetTrainingCardData(guid))?.id ?? 0 : 0;

    public CardAttr GetTrainingAttr(int guid)
    {
        var bonus = General(guid) is { } card && GetTrainingCardData(guid) is { } training
            ? Training.Bonus(card, training)
            : default;
        return new CardAttr { iWuli = bonus.Force, iZhili = bonus.Intelligence, iBingli = bonus.Troops };
    }

    public List<CSVSoldireTech.Item> GetSoldierTechItemlist(int nType) => [.. CSVSoldireTech.Instance().OfType(nType)];

    public List<CSVSoldireTech.Item> GetAllCSVItemByType(int nType) => GetSoldierTechItemlist(nType);

    public CSVSoldireTech.Item? GetTrainingTechCSVItem(int nType, int nLevel) => CSVSoldireTech.Instance().Find(nType, nLevel);

    /// <summary>The row that a technique begins with.</summary>
    public CSVSoldireTech.Item? GetDefaultWarriorItem(int nType) =>
        CSVSoldireTech.Instance().OfType(nType).Where(static row => row.nLevel <= 1).Reverse().MinBy(static row => row.nLevel);

    public List<int> GetSoldierZhanfa(int nId) => [.. CSVSoldireTech.Instance().GetItem(nId)?.Tactics ?? []];

    /// <param name="kBook">The book to be made.</param>
    public void OnReqUpgradeBook(Book? kBook) => AskWith(kBook, CS_TRANING_BOOK_LEVEL_UP, SC_TRANING_BOOK_INFO, id => [id]);

    public void OnReqDescomposeBook(Book? kBook, int nCount) =>
        AskWith(kBook, CS_TRANING_BOOK_DECOMPOSE, SC_TRANING_BOOK_INFO, id => [id, nCount]);

    /// <param name="nPosition">The slot, from 0 on.</param>
    public void OnReqUseTrainingBook(int guid, int nPosition, Book? kBook) =>
        AskWith(kBook, CS_TRANING_BOOK_USE, SC_TRANING_CARD_INFO, id => [guid, nPosition, id]);

    public void OnReqUnUseTrainingBook(int guid, int nPosition) =>
        Ask(Wire.Numbers(guid, nPosition), CS_TRANING_BOOK_UNUSE, SC_TRANING_CARD_INFO);

    public void OnReqUseTrainingWarriors(int guid, int nTechType)
    {
        if (guid != SYSCardSystem.INVALID_GUID)
        {
            Ask(Wire.Numbers(guid, nTechType), CS_TRANING_TECH_USE, SC_TRANING_CARD_INFO);
        }
    }

    public void SortList(List<int> list) => list.Sort(CompareZhanliFunc);

    public int CompareZhanliFunc(int a, int b) => b.CompareTo(a);

    private static OneCard? General(int guid) => SYSCardSystem.Instance().FindOneCard(guid)?.Record;

    private static void AskWith(Book? book, ProtocolType request, ProtocolType answer, Func<int, int[]> numbers)
    {
        if (book is not null)
        {
            Ask(Wire.Numbers(numbers(book.id)), request, answer);
        }
    }

    private void OnRecTrainingBookInfo(TrainingBookInfo bag)
    {
        m_kTrainingBookInfo = bag;
        PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_TrainingBookUpdate);
    }

    private void OnRecTrainingCardInfo(TrainingCardInfo training)
    {
        m_kTrainingCardInfo = training;
        PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_TrainingCardUpdate);
    }
}
