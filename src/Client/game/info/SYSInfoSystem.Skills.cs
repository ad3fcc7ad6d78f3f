using System.Globalization;
using Shared;

namespace Client;

/// <summary>What tips say of a general's active and passive skills, with the numbers worked out.</summary>
public partial class SYSInfoSystem
{
    private const int DiamondQuality = 5;

    // Their levels don't build on each other, so each is shown alone.
    private static readonly HashSet<EPassiveSkill> NonsequenceLevelPassiveSkillSet =
        [
            EPassiveSkill.ES_Yiji, EPassiveSkill.ES_TianZi, EPassiveSkill.ES_DengChangShiFang,
            EPassiveSkill.ES_PuGongShiFang, EPassiveSkill.ES_TriggerSkill,
        ];

    // They cast an active skill, whose numbers they show.
    private static readonly HashSet<EPassiveSkill> ActiveSkillAssociatedPassiveSkillSet =
        [EPassiveSkill.ES_Yiji, EPassiveSkill.ES_DengChangShiFang, EPassiveSkill.ES_PuGongShiFang];

    public string ResolveParameterOfPassiveSkillDesc(CSVPassiveSkill.Item passiveSkill, Card? kCard)
    {
        if (kCard is null || !IsIn(ActiveSkillAssociatedPassiveSkillSet, passiveSkill))
        {
            return Fill(passiveSkill.strDesc, _ => "0", _ => "0", _ => "0");
        }

        var parameter = passiveSkill.strParams.Length == 0
            ? 0
            : int.Parse(passiveSkill.strParams.Split('|')[0], CultureInfo.InvariantCulture);
        return parameter / 1000 is not 0 and var skill ? ResolveActive(passiveSkill.strDesc, skill, kCard) : passiveSkill.strDesc;
    }

    /// <summary>A passive skill with all its levels.</summary>
    public TipTextData GetPassiveSkillDesc(int nId, Card? kCard)
    {
        var tip = new TipTextData { eType = ETipType.ETT_Skill };
        if (CSVPassiveSkill.Instance().GetItem(nId) is { } skill)
        {
            tip.strTitle = $"{skill.strName}  Lv.{skill.nLevel}";
            tip.strContent = string.Join("\n\n", Family(skill).Select(level =>
                ConstString.LanFormat(DescFormat,
                    $"{level.strName} Lv.{level.nLevel}        {ConstString.Lan("FightingCapacity")}{level.nAddZhanli}")
                + "\n" + ResolveParameterOfPassiveSkillDesc(level, kCard)).Prepend(ConstString.Lan("UI_Tip_HighestCounts")));
        }

        return tip;
    }

    public string? GetPassiveSkillDesc(int guid, int skillid) =>
        CSVPassiveSkill.Instance().GetItem(skillid) is { } skill
            ? ResolveParameterOfPassiveSkillDesc(skill, SYSCardSystem.Instance().FindOneCard(guid))
            : null;

    /// <summary>The same with the general's full abilities, bonuses included.</summary>
    public string GetPassiveSkillStrDesc(int nSkillId, int nGuid)
    {
        var general = new Card();
        general.SetWuli(Ability(ECardAbility.CA_Wuli));
        general.SetZhili(Ability(ECardAbility.CA_Zhili));
        general.SetBingli(Ability(ECardAbility.CA_Bingli));
        return CSVPassiveSkill.Instance().GetItem(nSkillId) is { } skill ? ResolveParameterOfPassiveSkillDesc(skill, general) : "";

        int Ability(ECardAbility kind)
        {
            SYSCardSystem.Instance().GetCardAbility(nGuid, null, kind, out var ability, null, 0);
            return ability;
        }
    }

    /// <summary>The highest level of each passive skill.</summary>
    public List<int> FilterSameTypePassiveSkill(List<int> kList) =>
    [
        .. kList.Select(CSVPassiveSkill.Instance().GetItem).OfType<CSVPassiveSkill.Item>()
            .GroupBy(skill => skill.nType).Select(levels => levels.MaxBy(level => level.nLevel)!.id),
    ];

    /// <summary>A general's active skill at each advance level that he can reach.</summary>
    public TipTextData GetCardSkillDesc(Card? kCard)
    {
        var tip = new TipTextData { eType = ETipType.ETT_Skill };
        if (kCard is null || ActiveSkill(kCard) is not { } skill)
        {
            return tip;
        }

        tip.strTitle = skill.strName;
        var stages = kCard.Quality() is DiamondQuality or DiamondQuality + 1 ? [kCard] : Enumerable.Range(0, 4).Select(level =>
        {
            var copy = kCard.Clone();
            copy.SetAdvancedLevel(level);
            return copy;
        });
        tip.strContent = string.Join("\n\n", stages.Select(stage => (Stage: stage, Skill: ActiveSkill(stage)))
            .TakeWhile(entry => entry.Skill is not null).Select(entry =>
                ConstString.LanFormat(DescFormat,
                    $"{entry.Skill!.strName}      [FFFFFF]{ConstString.Lan("CostMorale")} [-][ffe07a]{Short(entry.Skill.fNeedMorale)}[-]\n")
                + SYSCardSystem.Instance().GetCardSkillDesc(entry.Stage, false)));
        return tip;
    }

    // Seven digits at most, without trailing zeros.
    private static string Short(float number) => ((decimal)number).ToString("0.#######", CultureInfo.InvariantCulture);

    private static SYSBattleSystem.CSVSkillItem? ActiveSkill(Card card) =>
        SYSBattleSystem.Instance().GetCSVSkill(card.SkillId(), SkillType.NormalSkill);

    private static bool IsIn(HashSet<EPassiveSkill> set, CSVPassiveSkill.Item skill) =>
        set.Contains((EPassiveSkill)skill.nType)
        || (EPassiveSkill)skill.nType is >= EPassiveSkill.ES_DisanxiStart and <= EPassiveSkill.ES_DisanxiEnd;

    // The levels of a skill, or only itself where they don't build on each other.
    private static IEnumerable<CSVPassiveSkill.Item> Family(CSVPassiveSkill.Item skill) =>
        CSVPassiveSkill.Instance().LevelsOf(skill.nType).Where(row =>
            row.NameOfAllLevels == skill.NameOfAllLevels
            && (row.id == skill.id || !IsIn(NonsequenceLevelPassiveSkillSet, row)));

    internal static string ResolveActive(string text, int skill, Card card)
    {
        var filled = Fill(text, Rounds, Damage, Cure);
        return LogicDllInterface.GetSkillNumbers(skill, card.GetWuli(), card.GetZhili(), card.GetBingli()).Aggregate(filled,
            static (filled, number) =>
                filled.Replace($"[{number.Key}]", number.Value.ToString("#,0.##", CultureInfo.InvariantCulture)));

        string Rounds(int part)
        {
            LogicDllInterface.GetSkillTime(skill, part, card.GetZhili(), out var rounds, out var more);
            return more == 0 ? Text(rounds) : $"{rounds}+{more}";
        }

        string Damage(int part)
        {
            var ability = SYSBattleSystem.Instance().GetSkill(skill, part, SkillType.NormalSkill)?.nExType switch
            {
                1 or 11 => card.GetZhili(),
                2 or 12 => card.GetWuli(),
                3 or 13 => card.GetBingli(),
                _ => 0,
            };
            LogicDllInterface.GetSkillDamage(skill, part, ability, out var damage);
            return $"{(int)damage:N0}";
        }

        string Cure(int part)
        {
            LogicDllInterface.GetSkillCure(skill, part, card.GetZhili(), out var cure);
            return $"{(int)cure:N0}";
        }
    }

    private static string Fill(string text, Func<int, string> rounds, Func<int, string> damage, Func<int, string> cure)
    {
        foreach (var (placeholder, number, part) in new[]
        {
            (SYSCardSystem.strDuration, rounds, 0), (SYSCardSystem.strDmgParam, damage, 0), (SYSCardSystem.strCureParam, cure, 0),
            (SYSCardSystem.strDuration1, rounds, 1), (SYSCardSystem.strDmgParam1, damage, 1),
            (SYSCardSystem.strCureParam1, cure, 1),
        })
        {
            text = text.Contains(placeholder) ? text.Replace(placeholder, number(part)) : text;
        }

        return text;
    }
}
