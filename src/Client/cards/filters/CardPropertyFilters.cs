using Shared;

namespace Client;

/// <summary>By the lock.</summary>
public class CardLockedFilter(CardLockedFilter.LOCK_FILTER_TYPE eType)
    : CardFilter(Mode(eType, LOCK_FILTER_TYPE.CFT_KEEP, LOCK_FILTER_TYPE.CFT_REMOVE))
{
    public enum LOCK_FILTER_TYPE { CFT_KEEP = 0, CFT_REMOVE = 1 }

    protected override bool Has(Card card) => card.GetLock();
}

/// <summary>By whether a general is awakened.</summary>
public class CardJuexingFilter(CardJuexingFilter.JUEXING_FILTER_TYPE eType)
    : CardFilter(Mode(eType, JUEXING_FILTER_TYPE.SFT_KEEP, JUEXING_FILTER_TYPE.SFT_REMOVE))
{
    public enum JUEXING_FILTER_TYPE { SFT_KEEP = 0, SFT_REMOVE = 1 }

    protected override bool Has(Card card) => card.GetJueXingActive();
}

/// <summary>Keeps those awakened beyond a level, or removes those who have reached it.</summary>
public class CardJueXingLevelFilter(CardJueXingLevelFilter.JUEXING_LEVEL_FILTER_TYPE eType)
    : CardFilter(Mode(eType, JUEXING_LEVEL_FILTER_TYPE.SFT_KEEP, JUEXING_LEVEL_FILTER_TYPE.SFT_REMOVE))
{
    public enum JUEXING_LEVEL_FILTER_TYPE { SFT_KEEP = 0, SFT_REMOVE = 1 }

    private readonly bool _countsTheLevelItself = eType == JUEXING_LEVEL_FILTER_TYPE.SFT_REMOVE;
    private int _level;

    public void SetJueXingLevel(int nLevel) => _level = nLevel;

    protected override bool Has(Card card) =>
        card.GetJueXingActive()
        && (card.GetJueXingLevel() > _level || (_countsTheLevelItself && card.GetJueXingLevel() == _level));
}

/// <summary>By whether a card is a special variant.</summary>
public class CardSpecailFilter(CardSpecailFilter.SPECAIL_FILTER_TYPE eType)
    : CardFilter(Mode(eType, SPECAIL_FILTER_TYPE.SFT_KEEP, SPECAIL_FILTER_TYPE.SFT_REMOVE))
{
    public enum SPECAIL_FILTER_TYPE { SFT_KEEP = 0, SFT_REMOVE = 1 }

    protected override bool Has(Card card) => SYSCardSystem.Instance().IsSpecialCard(card.GetCsvId());
}

/// <summary>By whether a card is a form of the same person as one of the given.</summary>
public class CardTroopIDFilter(CardTroopIDFilter.TROOP_ID_FILTER_TYPE eType)
    : CardFilter(Mode(eType, TROOP_ID_FILTER_TYPE.TIFT_KEEP, TROOP_ID_FILTER_TYPE.TIFT_REMOVE))
{
    public enum TROOP_ID_FILTER_TYPE { TIFT_KEEP = 0, TIFT_REMOVE = 1 }

    private readonly HashSet<int> _persons = [];

    public void AddTroopID(Card? card) => _persons.UnionWith((card?.CsvCard?.arrTroopID ?? []).Where(static id => id != 0));

    protected override bool Has(Card card) => _persons.Overlaps(card.CsvCard?.arrTroopID ?? []);
}

/// <summary>Removes the cards of one gender.</summary>
public class CardGenderFilter() : CardFilter(false)
{
    private int _gender;

    public void SetGender(int nGender) => _gender = nGender;

    protected override bool Has(Card card) => card.Gender() == _gender;
}

/// <summary>Removes the generals below a level, or those from it on. Diamond ones and better always stay.</summary>
public class SiShengShiFilter() : CardFilter(false)
{
    private bool _below;
    private int _level;

    public void Set(bool bBelow, int nLevel) => (_below, _level) = (bBelow, nLevel);

    protected override bool Has(Card card) => card.Quality() <= (int)ECardQuality.CQ_Gold && (card.GetLevel() < _level) == _below;
}
