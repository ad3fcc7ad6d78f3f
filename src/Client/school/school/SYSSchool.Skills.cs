using System.Globalization;
using Shared;
using velmorprotocol;
using static Shared.ESchoolSkillType;

namespace Client;

/// <summary>The skills that the school teaches. A general is named by his guid, or given as a card.</summary>
public partial class SYSSchool
{
    private const float Percent = 100;

    public int GetSchoolSkillQuailty(int nSkillId, ESchoolSkillType eType) =>
        SkillRow(nSkillId) is { } row ? eType == ESST_Team ? row.nQuality : row.nQualitySelf : 0;

    public string GetSchoolSkillName(int guid, int nSkillId, ESchoolSkillType eType, Card? kCard) => SkillRow(nSkillId) is { } row
        ? Passive(eType == ESST_Team ? GetSchoolRealTeamSkillId(guid, row, eType, kCard) : GetPersonalSchoolSkill(row))?.strName
            ?? ""
        : "";

    public string GetSchoolSkillDesc(
        int guid, int nSkillId, ESchoolSkillType eType, Card? kCard) => (SkillRow(nSkillId), eType) switch
        {
            ({ } row, ESST_Self) => Passive(GetPersonalSchoolSkill(row))?.strDesc ?? "",
            ({ } row, ESST_Team) when TeamPassive(guid, row, kCard) is { } skill =>
                ConstString.LanFormat("UI_School_Notice24", ConstString.LanFormat(
                    "UI_School_Notice28",
                    ConstString.Lan(SchoolSkills.Range(row) == ESchoolTeamSkillType.ESST_Country
                        ? "UI_School_Notice36"
                        : "UI_School_Notice37", true),
                    skill.strDesc,
                    FormatAttrValue(skill.nType, GetSchoolSkillValue(row)))),
            _ => ConstString.Lan("UI_School_Notice14", true),
        };

    /// <summary>The passive skill that one half of a row gives this general; 0 for none.</summary>
    public int GetSchoolRealTeamSkillId(int guid, CSVSchoolSkillItem.Item? kItem, ESchoolSkillType eType, Card? kCard) =>
        (kCard ?? SYSCardSystem.Instance().FindOneCard(guid)) is not { } card ? 0 : eType switch
        {
            ESST_Self => Passive(GetPersonalSchoolSkill(kItem))?.id ?? 0,
            ESST_Team when GetSchoolItemRealType(kItem) != (int)ESchoolTeamSkillType.ESST_None =>
                SchoolSkills.TeamSkillOf(card.Record, kItem!),
            _ => 0,
        };

    public int GetPersonalSchoolSkill(CSVSchoolSkillItem.Item? kItem) =>
        kItem is null ? 0 : SchoolSkills.PersonalSkill(kItem, GetSchoolLevel());

    /// <summary>An ESchoolTeamSkillType.</summary>
    public int GetSchoolItemRealType(CSVSchoolSkillItem.Item? kItem)
    {
        var range = kItem is null ? ESchoolTeamSkillType.ESST_None : SchoolSkills.Range(kItem);
        if (range == ESchoolTeamSkillType.ESST_None)
        {
            SYSInfoSystem.Instance().ShowDebugInfo(
                kItem is null ? "CSVSchoolSkillItem item null" : $"CSVSchoolSkillItem item params error , id = {kItem.id}");
        }

        return (int)range;
    }

    public int GetSkillIdInArr(int[]? arr, int nIndex) => arr.At(nIndex);

    /// <summary>The passive skill that a general gives his team.</summary>
    public int GetSchoolSkillId(int guid, int nSkillId) =>
        SkillRow(nSkillId) is { } row ? TeamPassive(guid, row, null)?.id ?? 0 : 0;

    /// <summary>Of the team skill, at the school's level.</summary>
    public int GetSchoolSkillValue(CSVSchoolSkillItem.Item? kItem) =>
        kItem is null ? 0 : SchoolSkills.TeamValue(kItem, GetSchoolLevel());

    public string FormatAttrValue(int nType, int nValue) => PassiveTypes.IsShare(nType)
        ? string.Create(CultureInfo.InvariantCulture, $"{nValue * Percent / PassiveTypes.Whole:#0.0}%")
        : nValue.ToString(CultureInfo.InvariantCulture);

    public string GetSchoolAttrValue(int nPassiveId, int nValue) =>
        Passive(nPassiveId) is { } skill ? FormatAttrValue(skill.nType, Math.Abs(nValue)) : "";

    /// <summary>What the team skills of the commanders in use add to a general.</summary>
    public bool GetCardSchoolBonus(int guid, Card? kTempCard, ECardAbility eCardAbility, out int nRealBonus) =>
        SYSCardSystem.Instance().BonusOf(ECardBonusType.CBT_School, guid, kTempCard, eCardAbility, out nRealBonus)
        && eCardAbility.IsAbilityOrPower();

    /// <param name="kTeamSkills">By commander: his passive skill, its value and its range.</param>
    public int[,] GetSuitAttrs(int nTargetGuid, Dictionary<int, int[]> kTeamSkills) => SchoolSkills.Sums(General(nTargetGuid),
        kTeamSkills.Select(static entry =>
            new TeamSkill(General(entry.Key), entry.Value[0], entry.Value[1], (ESchoolTeamSkillType)entry.Value[2])));

    public bool IsInSkillRange(int nTargetGuid, int nCommanderGuid, int nRange) =>
        SchoolSkills.Reaches(General(nTargetGuid), General(nCommanderGuid), (ESchoolTeamSkillType)nRange);

    private static OneCard? General(int guid) => SYSCardSystem.Instance().FindOneCard(guid)?.Record;

    private static CSVSchoolSkillItem.Item? SkillRow(int id) => CSVSchoolSkillItem.Instance().GetItem(id);

    private static CSVPassiveSkill.Item? Passive(int id) => CSVPassiveSkill.Instance().GetItem(id);

    private CSVPassiveSkill.Item? TeamPassive(int guid, CSVSchoolSkillItem.Item row, Card? card)
    {
        var id = GetSchoolRealTeamSkillId(guid, row, ESST_Team, card);
        if (Passive(id) is null)
        {
            SYSInfoSystem.Instance().ShowDebugInfo($"passive skill id error : {id}");
        }

        return Passive(id);
    }
}
