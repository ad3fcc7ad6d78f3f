using velmorprotocol;

namespace Shared;

/// <summary>The skill that a suit of spirits gives a commander with whom their weapon resonates.</summary>
public static class UnitSkills
{
    /// <summary>Whether the commander of a guid meets a row of CSVUnitSkillCondition.</summary>
    public delegate bool Test(int condition, int guid);

    private enum Condition
    {
        Arm = 1,
        Troop = 2,
        Style = 3,
        Gender = 4,
        Country = 5,
    }

    /// <summary>Of two spirits: by stars, then by index.</summary>
    public static CSVMagicWeaponSpirit.Item? Lower(CSVMagicWeaponSpirit.Item? one, CSVMagicWeaponSpirit.Item? other) =>
        one is null || (other is not null && (other.nStar, other.nIndex).CompareTo((one.nStar, one.nIndex)) <= 0) ? other : one;

    /// <param name="trainedArm">Counts beside the general's own.</param>
    public static bool Meets(int condition, CSVCard.Item? general, int trainedArm) =>
        general is not null && CSVUnitSkillCondition.Instance().GetItem(condition) is { nParam: var wanted } row
        && (Condition)row.nType switch
        {
            Condition.Arm => general.nMiliType == wanted || trainedArm == wanted,
            Condition.Troop => general.arrTroopID.Contains(wanted),
            Condition.Style => general.nStyle == wanted,
            Condition.Gender => general.nGender == wanted,
            Condition.Country => general.nCountry == wanted,
            _ => false,
        };

    /// <summary>What a commander has before his fellows are counted; none without resonance or a whole suit.</summary>
    /// <param name="spirits">One for each place of the weapon; none for an empty one.</param>
    public static UnitSkillData? Of(
        int guid, int cardId, OneMagicWeapon weapon, List<CSVMagicWeaponSpirit.Item?> spirits, Test meets) =>
            CSVCardMask.Instance().Resonates(weapon.nResonanceSubtype, cardId)
            && CSVMagicWeaponResonance.Instance().GetItem(weapon.nResonanceLevel) is { } resonance
            && spirits is [{ } first, ..] && spirits.TrueForAll(spirit => spirit?.nSuitType == first.nSuitType)
            && spirits.Aggregate(Lower) is { } lowest
                ? new UnitSkillData
                {
                    cardGuid = guid,
                    unitSpirit = lowest,
                    enableSpirit = meets(lowest.nEnableCondition, guid),
                    unitSkill = CSVUnitSkill.Instance().GetItem(lowest.nSuitID),
                    advanceIndex = Math.Min(resonance.nSpiritSkillLevel, CSVMagicWeaponSpirit.Max_arrSkillAdvanceIndex),
                }
                : null;

    /// <summary>Switches a commander's skill on if enough of the army have the same one and meet its conditions.</summary>
    public static void CountFellows(UnitSkillData own, IEnumerable<UnitSkillData> army, Test meets)
    {
        if (own is not { enableSpirit: true, unitSkill: { } skill })
        {
            return;
        }

        var fellows = army.Where(fellow => fellow.unitSkill?.id == skill.id).ToList();
        foreach (var row in skill.arrCondition.Select(CSVUnitSkillCondition.Instance().GetItem)
            .OfType<CSVUnitSkillCondition.Item>())
        {
            var meeting = fellows.FindAll(fellow => meets(row.id, fellow.cardGuid));
            own.skillConditions[row.id] = new ConditionItem
            {
                conditionItem = row,
                cardGuids = meeting.ConvertAll(static fellow => fellow.cardGuid),
                allCount = meeting.Count(static fellow => fellow.enableSpirit),
            };
        }

        own.enableSkill = own.skillConditions.Values.All(static condition => condition.IsEnabelCondition);
    }
}
