using Shared;

namespace Client;

/// <summary>What the tables say of a general.</summary>
public partial class Card
{
    public string PrefixName() =>
        CSVCardAdvanced.Instance().GetItem(GetAdvancedLevel()) is { } row
            ? row.strPrefix + ConstString.Lan("CardNameDot", true)
            : "";
    public string CsvName() => CsvCard?.strName ?? "";
    public string Name() => PrefixName() + CsvName();
    public string Desc() => CsvCard?.strDesc ?? "";
    public int Militype() => CsvCard?.nMiliType ?? 1;
    public int Country() => CsvCard?.nCountry ?? 1;
    public int Type() => CsvCard?.nType ?? 1;
    public int Quality() => CsvCard?.nQuality ?? 1;
    public int Style() => CsvCard?.nStyle ?? 1;
    public int Rare() => CsvCard?.nRare ?? 0;
    public int SubQuality() => CsvCard?.nSubQuality ?? 0;
    public int Gender() => CsvCard?.nGender ?? 0;
    public int GetUncommon() => CsvCard?.nUncommon ?? 0;
    public int TroopID() => CsvCard?.arrTroopID[0] ?? 0;
    public int GetWeightByAdvLevel() => CardPrices.Weight(GetAdvancedLevel());

    public int SkillId() => CsvCard is { } row ? ByAdvance(row.nNormalSkill, row.nRealSkill, row.nGhostSkill, row.nGodSkill) : 0;

    /// <summary>The skill that he lends to a friend.</summary>
    public int FriendSkillId() =>
        CsvCard is { } row
            ? ByAdvance(row.nFriendNormalSkill, row.nFriendRealSkill, row.nFriendGhostSkill, row.nFriendGodSkill)
            : 0;

    public float SkillMorale() => SYSBattleSystem.Instance().GetCSVSkill(SkillId(), SkillType.NormalSkill)?.fNeedMorale ?? 0;

    public double BattleMoraleBonus() => Followers.Morale(CsvCard, GetAdvancedLevel());

    public int PassiveSkillId(int nIndex) => nIndex switch
    {
        0 => CsvCard?.nPassiveSkill1,
        1 => CsvCard?.nPassiveSkill2,
        2 => CsvCard?.nPassiveSkill3,
        _ => null,
    } ?? -1;

    public string PassiveSkillDesc(int nIndex) => CSVPassiveSkill.Instance().GetItem(PassiveSkillId(nIndex))?.strDesc ?? "";

    /// <summary>Appends his own passive skills, and that of his destiny.</summary>
    public void PassiveSkillIDS(List<int> passives)
    {
        if (CsvCard is { } row)
        {
            passives.AddRange(new[] { row.nPassiveSkill1, row.nPassiveSkill2, row.nPassiveSkill3, BingJiaSkillID }.Where(
                static id => id > 0));
        }
    }

    public List<CoopInfo>? GetCoopInfo()
    {
        if (CsvCard is not { } row)
        {
            DebugEx.LogError($"Can not find card csv id: {GetCsvId()}");
            return null;
        }

        return [.. Followers.Cooperations(row).Where(static entry => entry.Id != Followers.NoPartner)
            .Select(static entry => new CoopInfo { nCoopID = entry.Id, strCoopName = entry.Name, fCoopBonus = entry.Share })];
    }

    public int AbilityBase(ECardAbility eCardAbilityType) => CardAbilities.FromTable(Record).Of(eCardAbilityType);

    /// <summary>What each level adds.</summary>
    public int UpgradeBonus(ECardAbility eCardAbilityType)
    {
        if (CardAbilities.PerLevel(Style()) is not { } growth)
        {
            DebugEx.LogError($"Can not find card style: {Style()}");
            return 0;
        }

        return growth.OrPower(eCardAbilityType);
    }

    public int AbilityLevel(ECardAbility eCardAbilityType) => (GetLevel() - 1) * UpgradeBonus(eCardAbilityType);

    public double AdvBonus() => (ECardQuality)Quality() is var quality and not ECardQuality.CQ_ShiningStar
        ? CardAbilities.AdvanceFactor(quality, GetAdvancedLevel()) ?? 0
        : 0;

    private int ByAdvance(params ReadOnlySpan<int> skills) =>
        skills[GetAdvancedLevel() is >= 1 and <= CardPrices.LastAdvance and var advance ? advance : 0];
}
