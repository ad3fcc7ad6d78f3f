using Shared;
using velmorprotocol;

namespace Client;

/// <summary>What can be done for the commanders of the current troops.</summary>
public partial class SYSRedPoint
{
    /// <summary>The form that was last found to be within reach.</summary>
    public int CardAdvId;

    private const int Diamond = (int)ECardQuality.CQ_Diamond;
    private const int LevelsAtOnce = 5;
    private const int BookSlots = 5;
    private const int UsualBookLevel = 150;

    private static SYSCardSystem Cards => SYSCardSystem.Instance();

    public int GetCardAdvId() => CardAdvId;

    public static bool CanLevelUp(int guid, Card card) =>
        card.GetLevel() < Data.GetIndexLimitValue((int)ELimitIntIndex.LII_CardUpgrade)
        && Hub.GetCardSoul() >= Cards.UpgradeNeedSoul(guid, LevelsAtOnce)
        && (card.Quality() != Diamond || Hub.GetBlood() >= Cards.UpgradeNeedBlood(guid, LevelsAtOnce));

    public bool CheckCardCanLevelUp(out int uid) => First(out uid, CanLevelUp);

    /// <summary>The lowest commander who can be levelled up: he gains most for the souls. 0 for none.</summary>
    public int LowestToLevelUp() =>
        Commanders(CanLevelUp).OrderBy(static guid => Cards.FindOneCard(guid)!.GetLevel()).FirstOrDefault();

    public bool CheckCardStoneCanLevelUp(out int uid) => Last(out uid, CanRaiseStone);

    public static bool CanRaiseStone(int guid, Card card) =>
        ELimitIndex.LI_Stone.IsOpen() && (card.GetLevel() >= SYSCardSystem.STONE_LEVEL_LIMIT || card.Quality() >= Diamond)
        && Enumerable.Range(0, Card.MAX_STONE).Any(type => Cards.GetStoneCSV(type, card.GetStoneLevel(type) + 1) is { } next
            && Cards.GetStoneCount(type) >= next.nUseStone && Hub.GetCardSoul() >= next.nNeedCardSoul);

    public bool CheckCardCanAdv(out int uid) => First(out uid, (_, card) =>
    {
        var form = Cards.GetAdvanceCardByParentId(card.GetCsvId()).Select(CSVCard.Instance().GetItem)
            .FirstOrDefault(form => form is not null && CanStarUp(card, form));
        CardAdvId = form?.id ?? CardAdvId;
        return form is not null;
    });

    public bool CheckCardCanJueXing(out int uid) => Last(out uid, static (_, card) =>
        CanAwaken(card) && Awakening.Material(card.CsvCard!) is { } material
        && (material.Kind != ERewardType.RT_Card || CSVCard.Instance().GetItem(material.Parameter) is not null));

    /// <summary>Also one who needs no material for it; 0 for none.</summary>
    public int CommanderToAwaken() => Commanders(static (_, card) => CanAwaken(card)).LastOrDefault();

    public bool CheckRebelfateCanLevelUp(out int uid) => First(out uid, static (_, card) =>
        CSVRebelFate.Instance().m_kItems.Values.Any(talent => talent.nCardID == card.GetCsvId()
            && IsWithinReach(talent, card.GetRebelFateTalent()?.values ?? [])
            && Triples(talent.strUpgradeRes)
                .TrueForAll(static price => CanPay(price.m_iParam3, (ERewardType)price.m_iParam1, price.m_iParam2))));

    public bool CheckWarriosCanEquipment(out int uid) => First(out uid, CanTakeBook);

    /// <summary>An open and empty place for a book, and a book that fits it.</summary>
    public static bool CanTakeBook(int guid, Card card) => Enumerable.Range(0, BookSlots).Any(slot =>
        card.GetLevel() >= UT_IniConfigSystem.Instance().GetIntValue("TrainingBook", GetConfigIndex(slot), UsualBookLevel)
        && SysTrainingWarrior.Instance().GetTrainingCardData(guid)?.iBookID?.ElementAtOrDefault(slot) is null or 0
        && CheckHaveBook(slot, card.GetCsvId()));

    public static string GetConfigIndex(int nIndex) => nIndex is >= 0 and < BookSlots ? $"LimitLevel{nIndex + 1}" : "";

    public static bool CheckHaveBook(int index, int card_csvId)
    {
        if (CSVTrainingWarriorInfo.Instance().GetItem(card_csvId) is not { } row)
        {
            return false;
        }

        int[] grids = [row.nBookType1, row.nBookType2, row.nBookType3, row.nBookType4, row.nBookType5];
        return CSVTrainingBookGridType.Instance().GetItem(grids.ElementAtOrDefault(index)) is { } grid
            && SysTrainingWarrior.Instance().GetAllCSVIDBySubType([.. grid.strLimitType.Split('|').Select(Number)])
                is [not 0, ..];
    }

    /// <summary>Counts those who lead a troop and could go to the academy now. Its skills serve nobody else.</summary>
    public int CountPupils() => Commanders(static (guid, card) =>
        !SYSSchool.Instance().IsCardInSchool(guid) && SchoolPrices.CanLearn(card.Record)).Count();

    private static bool CanAwaken(Card card) =>
        !card.GetJueXingActive() && card.CsvCard is { } row && Awakening.IsPossible(card.Record)
        && Holds(Awakening.Material(row)) && Awakening.Price is { } price && Holds(price);

    private static bool Holds(Reward? price) => price is not { } thing || UICost.Held(thing) >= thing.Count;

    /// <summary>By the rules of the window that does it, and of the server.</summary>
    private static bool CanStarUp(Card card, CSVCard.Item form) =>
        StarUp.IsReady(card.Record, form) && StarUp.Step(card.Record) is { } step
        && Holds(StarUp.Material(form)) && Hub.GetCardSoul() >= step.nCardSoul && Hub.GetJade() >= step.nJade;

    private static bool IsWithinReach(CSVRebelFate.Item talent, List<ValuePair> learned) =>
        learned.Find(known => known.key == talent.nTalentID) is { } own
            ? own.value < talent.nMaxSkillLv
            : talent.strTalentLimit == ""
                || talent.strTalentLimit.Split('|').Select(static need => need.Split(' ').Select(Number).ToArray())
                    .Any(need => need[0] == 0 || learned.Exists(known => known.key == need[0] && known.value >= need[1]));

    private static bool First(out int uid, Func<int, Card, bool> passes) => (uid = Commanders(passes).FirstOrDefault()) != 0;

    private static bool Last(out int uid, Func<int, Card, bool> passes) => (uid = Commanders(passes).LastOrDefault()) != 0;

    private static IEnumerable<int> Commanders(Func<int, Card, bool> passes)
    {
        var troops = Data.GetDataObject<SCDataTroops>(DataTypeIndex.DTI_Troops)?.troops ?? [];
        foreach (var guid in troops.Select(static troop => troop.commandercardguid)
            .Where(static guid => guid != SYSCardSystem.INVALID_GUID))
        {
            if (Cards.FindOneCard(guid) is not { } card)
            {
                DebugEx.LogError("Error card guid");
            }
            else if (passes(guid, card))
            {
                yield return guid;
            }
        }
    }
}
