using Shared;
using velmorprotocol;

namespace Client;

/// <summary>A general: one of the player's, or one made to be shown or to calculate with.</summary>
public partial class Card
{
    public const int MAX_STONE = CardStones.Types;

    public int m_nWuli;
    public int m_nZhili;
    public int m_nBingli;

    private CSVCard.Item? m_kCsv;
    private int m_nMiliType;
    private bool m_bKungfu;
    private Destiny _destiny;
    private bool m_bIsFinishRebelFate;
    private int m_nRebelFateSkill;
    private List<int> m_kListRebelFatePassiveSkill = [];
    private int[] m_arrRebelFateWuZhiBing = new int[Abilities.Count];

    public Card() => m_nMiliType = -1;

    /// <summary>A general of the table, with the abilities of his level and advance.</summary>
    public Card(int nCsvId, int nLevel, int nAdvancedLevel, int skinID, int mingmenLvl, int mingweiExp)
        : this(nCsvId, nLevel, nAdvancedLevel, null, null, false, skinID, mingmenLvl, mingweiExp)
    {
        if (m_kCsv is not null && CardAbilities.Level(Record) is { } levels)
        {
            var table = CardAbilities.FromTable(Record);
            (m_nWuli, m_nZhili, m_nBingli) = table + table.Times(AdvBonus()) + levels;
        }
    }

    /// <summary>A general as the server describes him. He carries no abilities: the card system works them out.</summary>
    public Card(int nCsvId, int nLevel, int nAdvancedLevel, IReadOnlyList<int>? arrStoneLevel, IReadOnlyList<int>? arrStoneStar,
        bool bLock, int cardSkinID, int mingmenLvl, int mingweiExp)
    {
        (Record.cardID, Record.caredLevel, Record.cardAdvLevel) = (nCsvId, nLevel, nAdvancedLevel);
        (Record.locked, Record.cardSkinId) = (bLock, cardSkinID);
        for (var type = 0; type < MAX_STONE; type++)
        {
            SetStoneLevel(type, type < arrStoneLevel?.Count ? arrStoneLevel[type] : CardStones.FirstLevel);
            SetStoneStar(type, arrStoneStar.At(type));
        }

        m_kCsv = Record.Row();
        SetTianMinInfo(mingmenLvl, mingweiExp);
    }

    /// <summary>The card in the form that the rules of both ends read. Its guid isn't kept.</summary>
    public OneCard Record { get; } =
        new() { caredLevel = 1, arrStoneLevel = [1, 1, 1, 1], arrStoneStar = [0, 0, 0, 0], juexingTalent = [] };

    public CSVCard.Item? CsvCard
    {
        get => m_kCsv ??= Record.Row();
        set => m_kCsv = value;
    }

    public int MingMenLvl => Record.mingmenLvl;
    public int MingWeiExp => Record.mingweiExp;
    public int TianMingJiangli => _destiny.Points;
    public int TianMingZhanli => _destiny.Power;
    public int BingJiaSkillID => _destiny.Skill;

    /// <summary>What another player's general is worth, with seat, fate and destiny; 0 if only his abilities are known.</summary>
    public int KnownPower { get; set; }

    public int GetCsvId() => Record.cardID;
    public int GetLevel() => Record.caredLevel;
    public void SetLevel(int nLevel) => Record.caredLevel = nLevel;
    public int GetAdvancedLevel() => Record.cardAdvLevel;
    public void SetAdvancedLevel(int nLevel) => Record.cardAdvLevel = nLevel;
    public int GetStoneLevel(int nType) => Record.arrStoneLevel.At(nType);
    public void SetStoneLevel(int nType, int nStoneLevel) => SetStone(Record.arrStoneLevel!, nType, nStoneLevel);
    public int GetStoneStar(int nType) => Record.arrStoneStar.At(nType);
    public void SetStoneStar(int nType, int nStoneStar) => SetStone(Record.arrStoneStar!, nType, nStoneStar);
    public int GetWuli() => m_nWuli;
    public void SetWuli(int value) => m_nWuli = value;
    public int GetZhili() => m_nZhili;
    public void SetZhili(int value) => m_nZhili = value;
    public int GetBingli() => m_nBingli;
    public void SetBingli(int value) => m_nBingli = value;
    public int GetMiliType() => m_nMiliType;
    public void SetMiliType(int value) => m_nMiliType = value;
    public bool GetLock() => Record.locked;
    public void SetLock(bool value) => Record.locked = value;
    public bool GetKungfu() => m_bKungfu;
    public void SetKungfu(bool value) => m_bKungfu = value;
    public int GetSkinId() => Record.cardSkinId;
    public void SetSkinId(int value) => Record.cardSkinId = value;
    public int GetSchoolSkill() => Record.schoolSkillId;
    public void SetSchoolInfo(int nSkillId) => Record.schoolSkillId = nSkillId;
    public bool GetJueXingActive() => Record.juexingActive;
    public void SetJueXingActive(bool value) => Record.juexingActive = value;
    public int GetJueXingExp() => Record.juexingExp;
    public void SetJueXingExp(int value) => Record.juexingExp = value;
    public int GetJueXingLevel() => Awakening.Level(Record.juexingExp);
    public List<int> GetJueXingMask() => Record.juexingTalent!;
    public void SetJueXingMask(List<int> value) => Record.juexingTalent = value;
    public ValueGroup? GetRebelFateTalent() => Record.rebelFateTalent;
    public bool GetIsFinishRebelFate() => m_bIsFinishRebelFate;
    public void SetIsFinishRebelFate(bool value) => m_bIsFinishRebelFate = value;
    public int GetRebelFateSkill() => m_nRebelFateSkill;
    public void SetRebelFateSkill(int nSkillId) => m_nRebelFateSkill = nSkillId;
    public List<int> GetRebelFatePassiveSkill() => m_kListRebelFatePassiveSkill;
    public void SetRebelFatePassiveSkill(List<int> value) => m_kListRebelFatePassiveSkill = value;
    public int[] GetRebelFateWuZhiBing() => m_arrRebelFateWuZhiBing;
    public void SetRebelFateWuZhiBing(int[] value) => m_arrRebelFateWuZhiBing = value;

    /// <summary>An id that the table doesn't know leaves the old row.</summary>
    public void SetCsvId(int nCsvId)
    {
        Record.cardID = nCsvId;
        m_kCsv = Record.Row() ?? m_kCsv;
    }

    public void SetJuexingInfo(bool bActive, int nExp, IEnumerable<int>? talentList) =>
        (Record.juexingActive, Record.juexingExp, Record.juexingTalent) = (bActive, nExp, [.. talentList ?? []]);

    /// <returns>The power that the destiny adds now.</returns>
    public int SetTianMinInfo(int mingmenLvl, int mingweiExp)
    {
        (Record.mingmenLvl, Record.mingweiExp) = (mingmenLvl, mingweiExp);
        _destiny = Destiny.Of(Record);
        return TianMingZhanli;
    }

    public void SetRebelFateTalent(ValueGroup? kRebelFateTalent)
    {
        (Record.rebelFateTalent, m_bIsFinishRebelFate) = (kRebelFateTalent, false);
        if (RebelFate.Of(Record) is { } fate)
        {
            (m_nRebelFateSkill, m_kListRebelFatePassiveSkill, m_bIsFinishRebelFate) =
                (fate.Skill, fate.PassiveSkills, fate.IsFinished);
            m_arrRebelFateWuZhiBing = [fate.Bonus.Force, fate.Bonus.Intelligence, fate.Bonus.Troops];
        }
    }

    /// <summary>Without the lock, the chosen talents, the shown arm and the mark of the kungfu mode.</summary>
    public Card Clone()
    {
        var copy = new Card(GetCsvId(), GetLevel(), GetAdvancedLevel(), GetSkinId(), MingMenLvl, MingWeiExp);
        (copy.Record.arrStoneLevel, copy.Record.arrStoneStar) = ([.. Record.arrStoneLevel!], [.. Record.arrStoneStar!]);
        copy.SetJuexingInfo(GetJueXingActive(), GetJueXingExp(), null);
        copy.SetSchoolInfo(GetSchoolSkill());
        copy.SetRebelFateTalent(GetRebelFateTalent());
        return copy;
    }

    private static void SetStone(List<int> stones, int type, int value)
    {
        if (type is >= 0 and < MAX_STONE)
        {
            stones[type] = value;
        }
    }
}
