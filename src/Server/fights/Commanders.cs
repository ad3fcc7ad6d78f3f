using Battle;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// A player's commanders with everything that they take into battle.
/// A feature that gives them skills adds its source here.
/// </summary>
internal sealed class Commanders
{
    private readonly SCDataTroops _plan;
    private readonly PlayerHoldings _own;
    private readonly ArmyPower _power;
    private readonly List<UnitSkillData> _unitSkills;

    private Commanders(Player player, SCDataTroops plan)
    {
        (_plan, _own) = (plan, new PlayerHoldings(player, plan));
        _power = new ArmyPower(_own);
        _unitSkills = [.. (plan.troops ?? []).Select(UnitSkillOf).OfType<UnitSkillData>()];
        _unitSkills.ForEach(own => UnitSkills.CountFellows(own, _unitSkills, Meets));
    }

    public static List<WarriorDesc> Of(Player player, SCDataTroops plan) =>
        [.. (plan.troops ?? []).Select(new Commanders(player, plan).Describe).OfType<WarriorDesc>()];

    /// <summary>What the soldiers have learned against the arm that they beat.</summary>
    public static TechRestraint Restraint(Player player) => Restraint(Runes.Tech(player).soldires!);

    /// <param name="arms">What the soldiers of each arm have learned.</param>
    public static TechRestraint Restraint(IReadOnlyList<SCDataSoldiresTech.OneSoldireTech> arms)
    {
        return new TechRestraint
        {
            fQiangToQi = Factor(EMiliType.MT_QiangBing, EMiliType.MT_QiBing),
            fQiToGong = Factor(EMiliType.MT_QiBing, EMiliType.MT_GongBing),
            fGongToQiang = Factor(EMiliType.MT_GongBing, EMiliType.MT_QiangBing),
            QiangLevel = arms[(int)EMiliType.MT_QiangBing].level,
            QiLevel = arms[(int)EMiliType.MT_QiBing].level,
            GongLevel = arms[(int)EMiliType.MT_GongBing].level,
        };

        float Factor(EMiliType arm, EMiliType beaten) =>
            1 + (float)SoldierTechs.Steps((int)arm, arms[(int)arm])
                .Where(step => step.nResMiliType == (int)beaten).Sum(step => step.fResBonus);
    }

    private WarriorDesc? Describe(SCDataTroops.OneTroop troop)
    {
        if (_own.Card(troop.commandercardguid) is not { } card || card.Row() is not { } row)
        {
            return null;
        }

        var (values, place) = (_power.Commander(troop), FormationField.ToBattle(new(troop.fx, troop.fy)));
        var (weapon, training) = (_own.Weapon(troop.magicweaponguid)?.Record, _own.Training(card.guid));
        var (soldiers, unit) = (Training.Soldiers(card, training), _unitSkills.Find(own => own.cardGuid == card.guid));
        return new WarriorDesc
        {
            csvid = row.id,
            nForce = values.Force,
            nIntelligence = values.Intelligence,
            nTroops = values.Troops,
            ability = _power.Of(troop),
            fMorale = (float)Followers.MoraleUnder(card, _own.Card(troop.shinvcardguid)),
            nLevel = card.caredLevel,
            nAdvLevel = card.cardAdvLevel,
            nCardSkin = card.cardSkinId,
            nNation = row.nCountry,
            gender = row.nGender,
            nSkillID = SkillOf(card, row),
            nSkillPriority = troop.SkillPriority,
            nMiliType = Training.MiliType(card, training),
            nSoldierLevel = _own.Tech(row.nMiliType)?.level ?? 1,
            nTrainingLevel = training is null ? 0 : Training.Level(training.iIndex, training),
            nSpecializationID = row.nSpecializationID,
            nJiangli = Destiny.Of(card).Points,

            // Tactic 0 is the machines'.
            nZhanfa = troop.zhanfa != 0 ? troop.zhanfa : soldiers?.nDefaultZhanfa ?? 0,
            fStartPosX = place.X,
            fStartPosY = place.Y,
            hasMatchWeapon = weapon is not null && WeaponAbilities.Exclusive(weapon.formulaID, row.id) is not null,
            passiveskills = Passives(card, row, weapon, soldiers, unit),
            nUnitTacticID = unit is { enableSkill: true } ? unit.unitSkill!.id : 0,
            is_jianghun_active = card.juexingActive,
            jianghun_passiveskills = card.juexingActive && _plan.jianghunCard == card.guid
                ? Awakening.Soul(Awakening.Skill(card))
                : null,
            smeltAttrs = new()
            {
                values = [.. (weapon?.smeltAttrs?.values ?? [])
                    .Select(static line => ByKind(WeaponAbilities.SmeltingType(line.key) ?? 0, line.value)).OfType<ValuePair>()],
            },
            kNewPassiveSkill = Values(RuneAbilities.Passives(_power.Runes()).Concat(TeamSkills(card)),
                SpecialAttack(row.nMiliType, _own.Tech(row.nMiliType))),
        };
    }

    public static int SkillOf(OneCard card, CSVCard.Item row) =>
        RebelFate.Of(card) is { Skill: not 0 } fate ? fate.Skill : row.SkillAt(card.cardAdvLevel);

    private List<int> Passives(
        OneCard card, CSVCard.Item row, OneMagicWeapon? weapon, CSVSoldireTech.Item? soldiers, UnitSkillData? unit)
    {
        List<int> skills = [row.nPassiveSkill1, row.nPassiveSkill2, row.nPassiveSkill3];
        skills.RemoveAll(id => !WorksInBattle(id));
        if (weapon is not null)
        {
            WeaponPassives.Join(skills, row.id, weapon, WeaponPassives.Levels(weapon));
            skills.AddRange(SpiritSkills(weapon, unit));
        }

        // Of a kind that fate has given more than once, the highest level counts.
        var fate = (RebelFate.Of(card)?.PassiveSkills ?? []).Select(CSVPassiveSkill.Instance().GetItem)
            .OfType<CSVPassiveSkill.Item>().GroupBy(skill => skill.nType, (_, levels) => levels.MaxBy(skill => skill.nLevel)!.id);
        var school = CSVSchoolSkillItem.Instance().GetItem(card.schoolSkillId) is { } taught
            ? SchoolSkills.PersonalSkill(taught, _own.SchoolLevel)
            : 0;
        skills.AddRange([.. fate, .. Awakening.ChosenTalents(card), Destiny.Of(card).Skill]);
        skills.AddRange([school, soldiers?.nPassivitySkill ?? 0, _power.SeatSkill(card.guid)]);
        return [.. skills.Where(WorksInBattle).Distinct()];
    }

    // A whole suit has a skill even without resonance, which only makes it stronger.
    private IEnumerable<int> SpiritSkills(OneMagicWeapon weapon, UnitSkillData? unit)
    {
        var spirits = weapon.bJueXing ? _own.SpiritsOf(weapon) : [];
        var suit = SpiritBonus.Suit([.. spirits.Select(spirit => spirit?.csvID ?? 0)]);
        return SpiritBonus.Skills(spirits).Append(unit?.passSkill?.id ?? suit?.nSkillBase ?? 0);
    }

    private UnitSkillData? UnitSkillOf(SCDataTroops.OneTroop troop) =>
        _own.Card(troop.commandercardguid) is { } card && _own.Weapon(troop.magicweaponguid) is var (weapon, _)
            ? UnitSkills.Of(card.guid, card.cardID, weapon,
                _own.SpiritsOf(weapon).ConvertAll(spirit => CSVMagicWeaponSpirit.Instance().GetItem(spirit?.csvID ?? 0)), Meets)
            : null;

    private bool Meets(int condition, int guid) =>
        _own.Card(guid) is { } card && UnitSkills.Meets(condition, card.Row(), Training.MiliType(card, _own.Training(guid)));

    // Named by its kind, as no row of a passive skill stands behind it.
    internal static ValuePair[] SpecialAttack(int arm, SCDataSoldiresTech.OneSoldireTech? tech) =>
        tech is { } learned && SoldierTechs.SpecialAttackShare(arm, learned) is > 0 and var share
            ? [new() { key = PassiveKind.SpecialAttack, value = (int)Math.Round(share * PassiveTypes.Whole) }]
            : [];

    private IEnumerable<KeyValuePair<int, int>> TeamSkills(OneCard card) =>
        from troop in _plan.troops!
        let commander = _own.Card(troop.commandercardguid)
        let skill = commander is null ? null : SchoolSkills.Of(commander, _own.SchoolLevel)
        where skill is { } given && SchoolSkills.Reaches(card, commander, given.Range)
        select KeyValuePair.Create(skill!.Value.Skill, skill.Value.Value);

    private static ValueGroup Values(IEnumerable<KeyValuePair<int, int>> skills, params ValuePair[] others) => new()
    {
        values =
        [
            .. skills.Where(skill => WorksInBattle(skill.Key))
                .GroupBy(skill => skill.Key, (id, same) => Named(id, same.Sum(skill => skill.Value))),
            .. others,
        ],
    };

    // The row of an attribute only says its kind, while a talent has a strength of its own.
    private static ValuePair Named(int passive, int value) =>
        CSVPassiveSkill.Instance().GetItem(passive) is { nPassive: 0 } attribute && PassiveTypes.IsShare(attribute.nType)
            ? ByKind(attribute.nType, value)!
            : new() { key = passive, value = value };

    // What a thing adds to a kind of passive skill, in ten-thousandths.
    private static ValuePair? ByKind(int type, int value) =>
        type == 0 || RaisesAbilities(type) ? null : new() { key = PassiveTypes.Plain(type), value = value };

    private static bool WorksInBattle(int passive) =>
        CSVPassiveSkill.Instance().GetItem(passive) is { } row && !RaisesAbilities(row.nType);

    // These are in the abilities already.
    private static bool RaisesAbilities(int type) => PassiveTypes.Plain(type)
        is (>= PassiveTypes.Force and < PassiveTypes.Force + Abilities.Count) or PassiveTypes.AllThree;
}
