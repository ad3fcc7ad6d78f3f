using Shared;

namespace Client;

/// <summary>Finding generals by guid, by table id and by kind.</summary>
public partial class SYSCardSystem
{
    private const int RareMark = 1;
    private const int MostListed = 9999;

    // Worth nothing but what decomposing them gives.
    internal const int RichKind = 4;

    public List<string> kStoneName = [];

    private readonly Dictionary<int, string> kFateSkillToOutLine = [];
    private readonly Dictionary<int, string> kStarShiningFateSkillToOutLine = [];
    private readonly Dictionary<int, string> kFateSkillToSpIcon = [];
    private List<int> kListAdvStarGold = [];
    private List<int> kListAdvStarDiamond = [];
    private List<int> kCanAdvStarSilver = [];
    private List<int> kCanAdvStarGold = [];
    private List<int> kDiamondCard = [];
    private List<int> kRebelFateCard = [];
    private int m_nMaxCSVCardLevel;
    private EFilterType m_eFilterType = EFilterType.CFT_Normal;

    private static Dictionary<int, CSVCard.Item>.ValueCollection Rows => CSVCard.Instance().m_kItems.Values;

    public Card? FindOneCard(int guid) => m_kCardMap.GetValueOrDefault(guid);

    /// <summary>The entry of a list that is being filtered or sorted: a guid, or the table id of a counted card.</summary>
    public Card? FindOneCardForGenerator(int nId) => m_eFilterType switch
    {
        EFilterType.CFT_Normal => FindOneCard(nId),
        EFilterType.CFT_Res => FindeOneResCard(nId),
        _ => null,
    };

    public void SetCurFilterType(EFilterType eType) => m_eFilterType = eType;

    public Card? FindeOneResCard(int csvid) => m_kResourceCard.ContainsKey(csvid) ? ReSourceCard(csvid) : null;

    public static Card? ReSourceCard(int nCsvId)
    {
        if (Row(nCsvId) is null)
        {
            DebugEx.LogError($"no this csvid card ---{nCsvId}");
            return null;
        }

        return new Card(nCsvId, 1, 0, 0, 0, 0);
    }

    /// <summary>A general as the kungfu mode lends him. The mode's tech becomes that of his quality.</summary>
    public Card? KungfuCard(int nCsvId)
    {
        if (KungfuRules.Lend(nCsvId) is not { } lent)
        {
            return null;
        }

        var card = new Card(nCsvId, lent.caredLevel, lent.cardAdvLevel, 0, 0, 0);
        for (var type = 0; type < Card.MAX_STONE; type++)
        {
            card.SetStoneLevel(type, lent.StoneLevel(type));
            card.SetStoneStar(type, lent.StoneStar(type));
        }

        card.SetKungfu(true);
        TechSystem.SetKungfuTech(KungfuRules.Strength(lent.Row()!)?.iTech ?? 0);
        return card;
    }

    /// <summary>The weapon of the troop that the general commands.</summary>
    public MagicWeapon? FindOneWeapon(int guid) =>
        TroopOf(guid) is { } troop ? SYSMagicWeapon.Instance().GetMagicWeapon(troop.magicweaponguid) : null;

    public static bool IsResCard(int csvId) => RowOrComplain(csvId)?.nType == (int)ECardType.CT_Res;

    public static bool IsRareCard(int csvId) => RowOrComplain(csvId)?.nRare == RareMark;

    public static bool IsNormalCard(int nType) => nType == (int)ECardType.CT_Normal;

    public bool IsSpecialCard(int nCSVId) => CSVCardSpecial.Instance().Marks(nCSVId);

    public bool ValidCsvId(int nCsvID) => Row(nCsvID) is not null;

    /// <param name="bFree">Leaves out the generals that are in use.</param>
    public int GetCardCountByCsvID(int csvId, bool bFree) => Row(csvId)?.nType == (int)ECardType.CT_Res
        ? m_kResourceCard.GetValueOrDefault(csvId)
        : GetCardGuidListByCardId(csvId).Count(guid => !bFree || CardUsingState(guid, false) == ECardUsingState.CUS_Free);

    public int GetEquipedSkinNumber(int skinID) => skinID == 0 ? 0 : m_kCardMap.Values.Count(card => card.GetSkinId() == skinID);

    public List<int> GetCardGuidListByCardId(int cardCSVID) => GuidsWhere(card => card.GetCsvId() == cardCSVID);

    /// <summary>A held card of the table id: its guid, or the id itself for a counted one.</summary>
    public int GetCardByCSVID(int nCsvID) => Row(nCsvID) is not { } row ? INVALID_GUID
        : IsNormalCard(row.nType) ? GetCardGuidListByCardId(nCsvID).FirstOrDefault()
        : m_kResourceCard.GetValueOrDefault(nCsvID) > 0 ? nCsvID : INVALID_GUID;

    public int GetCardTypeByGuid(int nCardGuid) => FindOneCard(nCardGuid)?.CsvCard?.nType ?? 0;

    public void SetCardSchoolInfo(int guid, int nSkillId) => FindOneCard(guid)?.SetSchoolInfo(nSkillId);

    public List<int> GetAllCardGuid() => [.. m_kCardMap.Keys];

    /// <summary>
    /// The table id of each counted card, as often as it is held, but no more often than anybody would look through.
    /// </summary>
    public List<int> GetAllResCardGuid() =>
        [.. m_kResourceCard.SelectMany(static pile => Enumerable.Repeat(pile.Key, Math.Clamp(pile.Value, 0, MostListed)))];

    public List<int> GetAllNormalCardGuid() => GuidsWhere(static card => IsNormalCard(card.Type()));

    public List<int> GetAllRichCardGuid() => GuidsWhere(static card => card.GetUncommon() == RichKind);

    public CSVStone.Item? GetStoneCSV(int iType, int iLevel) => CSVStone.Instance().Find(iType, iLevel);

    /// <summary>The forms of this quality that a star-up leads to, the newest first.</summary>
    public List<int> GetAdvStarCardListByQuality(ECardQuality eType) => eType switch
    {
        ECardQuality.CQ_Diamond => kListAdvStarDiamond,
        ECardQuality.CQ_Gold => kListAdvStarGold,
        _ => [],
    };

    public List<int> GetAdvStarDiamondCardListBySubType(EDiamondSubQuality eType) =>
        eType == EDiamondSubQuality.DSQ_None ? [] : kListAdvStarDiamond.FindAll(id => Row(id)?.nSubQuality == (int)eType);

    /// <summary>The generals of this quality that can star up.</summary>
    public List<int> GetCanAdvStarCardListByQuality(ECardQuality eType) => eType switch
    {
        ECardQuality.CQ_Gold => kCanAdvStarGold,
        ECardQuality.CQ_Silver => kCanAdvStarSilver,
        _ => [],
    };

    public List<int> GetDiamondCard() => kDiamondCard;

    public int GetCSVMaxCardLevel() => m_nMaxCSVCardLevel;

    public List<int> GetAdvanceCardByParentId(int nParent) => IdsWhere(row => row.nParentID == nParent);

    public List<int> GetCardCSVIDByChild(int nParentID, int nOwnID) =>
        IdsWhere(row => row.nParentID == nParentID && row.id != nOwnID);

    /// <summary>The form that a material is for.</summary>
    public int GetFinalCardByMaterial(int nId) => Rows.FirstOrDefault(row => row.nMaterialID == nId)?.id ?? INVALID_GUID;

    public static List<int> GetCsvIDListByTroopID(int nTroopID) => IdsWhere(row => row.arrTroopID[0] == nTroopID);

    /// <summary>Both rows are forms of the same person.</summary>
    public bool IsSameTroop(CSVCard.Item? cardl, CSVCard.Item? cardr) =>
        cardl is not null && cardr is not null && cardl.arrTroopID.Intersect(cardr.arrTroopID).Sum() > 0;

    private static List<int> IdsWhere(Func<CSVCard.Item, bool> fits) => [.. Rows.Where(fits).Select(static row => row.id)];

    private List<int> GuidsWhere(Func<Card, bool> fits) =>
        [.. m_kCardMap.Where(entry => fits(entry.Value)).Select(static entry => entry.Key)];

    private static CSVCard.Item? RowOrComplain(int id)
    {
        if (Row(id) is null)
        {
            DebugEx.LogError($"csvcard is error, id = {id}");
        }

        return Row(id);
    }

    private void InitLists()
    {
        var forms = Rows.Where(static row => row.nParentID != 0).ToLookup(static row => (ECardQuality)row.nQuality);
        var (gold, diamond) = (forms[ECardQuality.CQ_Gold], forms[ECardQuality.CQ_Diamond]);
        kListAdvStarGold = [.. gold.Select(static row => row.id).OrderDescending()];
        kListAdvStarDiamond = [.. diamond.Concat(forms[ECardQuality.CQ_ShiningStar]).Select(static row => row.id)
            .OrderDescending()];
        kCanAdvStarSilver = [.. gold.Select(static row => row.nParentID)];
        kCanAdvStarGold = [.. diamond.Select(static row => row.nParentID)];
        kDiamondCard = IdsWhere(static row => row.nQuality == (int)ECardQuality.CQ_Diamond);
        kStoneName = [.. CSVStone.Instance().m_kItems.Values.Select(static row => row.strName).Distinct()];
        m_nMaxCSVCardLevel = CSVCardLevel.Instance().m_kItems.Keys.DefaultIfEmpty().Max();
        kRebelFateCard = [.. CSVRebelFate.Instance().m_kItems.Values.Select(static row => row.nCardID).Distinct()];
        foreach (var row in CSVRebelFate.Instance().m_kItems.Values)
        {
            Remember(kFateSkillToOutLine, row, row.strOutLine);
            Remember(kStarShiningFateSkillToOutLine, row, row.strOutLineStarShining);
            Remember(kFateSkillToSpIcon, row, row.strSpIcon);
        }

        static void Remember(Dictionary<int, string> pictures, CSVRebelFate.Item row, string path)
        {
            if (CellNumbers.Last(row.strSkill) is not 0 and var skill && path is not ("" or "null" or "NULL"))
            {
                pictures.TryAdd(skill, path);
            }
        }
    }
}
