namespace Battle;

/// <summary>The design tables that battles are fought by. A later row with the same id replaces the earlier one.</summary>
public sealed class RuleSet
{
    private static readonly Tactic _plainTactic = new(0, 4000);
    private static readonly (long X, long Y)[] _straight = [(0, 0), (12000, 0), (24000, 0), (36000, 0), (48000, 0)];

    private readonly long[,] _restraint = { { 10000, 8700, 12200 }, { 12200, 10000, 8700 }, { 8700, 12200, 10000 } };
    private readonly Dictionary<int, (long X, long Y)[]> _paths = [];
    private readonly Dictionary<int, Tactic> _tactics = [];
    private readonly Dictionary<int, long> _specialAttacks = [];
    private readonly Dictionary<int, SkillTarget> _targets = [];

    internal Dictionary<int, Skill> Skills { get; } = [];
    internal Dictionary<int, PassiveRow> Passives { get; } = [];
    internal Dictionary<int, PassiveValues> PassiveValues { get; } = [];
    internal Dictionary<int, WeatherRow> Weathers { get; } = [];
    internal Dictionary<int, List<WeatherSpell>> WeatherPools { get; } = [];
    internal Dictionary<int, EquipmentTrigger> EquipmentTriggers { get; } = [];
    internal Dictionary<int, List<EquipmentEffect>> EquipmentEffects { get; } = [];

    public DamageParams Damage { get; set; } = new();
    public int SoulLimit { get; set; } = 10000;
    public Dictionary<int, SkillCondition> Conditions { get; } = [];
    public Dictionary<int, SkillJudge> Judges { get; } = [];
    public Dictionary<int, GolemRow> Golems { get; } = [];
    public Dictionary<int, SoulRule> SoulRules { get; } = [];
    public Dictionary<int, Precondition> Preconditions { get; } = [];
    public Dictionary<int, RageSkill> RageSkills { get; } = [];
    public Dictionary<int, RageBuff> RageBuffs { get; } = [];
    public Dictionary<int, RageSet> RageSets { get; } = [];

    /// <summary>Half the length and width of the field.</summary>
    internal long FieldX { get; private set; } = 80000;
    internal long FieldY { get; private set; } = 45000;

    public void AddSkillPart(int id, int index, long need, int judge, SkillPart part)
    {
        if (index is not (0 or 1))
        {
            return;
        }

        if (!Skills.TryGetValue(id, out var skill))
        {
            Skills[id] = skill = new Skill(id);
        }

        skill.Need = need;
        skill.Judge = judge;
        skill.Parts[index] = part;
    }

    public void AddPassive(PassiveRow row) => Passives[row.Id] = row;

    public void AddPassiveValues(int id, PassiveValues values) => PassiveValues[id] = values;

    public void ClearTargets() => _targets.Clear();

    public void AddTargetSort(int id, int index, int sort)
    {
        if (index is 0 or 1)
        {
            TargetOf(id).Sorts[index] = sort;
        }
    }

    public void AddTargetFilter(int id, int index, TargetFilter filter)
    {
        if (index is 0 or 1)
        {
            TargetOf(id).Filters[index].Add(filter);
        }
    }

    private SkillTarget TargetOf(int id)
    {
        if (!_targets.TryGetValue(id, out var target))
        {
            _targets[id] = target = new SkillTarget();
        }

        return target;
    }

    internal SkillTarget? FindTarget(int id) => _targets.GetValueOrDefault(id);

    /// <summary>Five points, measured from where the warrior starts.</summary>
    public void AddPath(int id, (long X, long Y)[] points) => _paths[id] = points;

    public void AddTactic(int id, Tactic tactic) => _tactics[id] = tactic;

    internal Tactic TacticOf(int id) => _tactics.GetValueOrDefault(id, _plainTactic);

    internal (long X, long Y)[] PathOf(int tactic) => _paths.GetValueOrDefault(TacticOf(tactic).Path, _straight);

    public void AddRestraint(int arm, long spears, long archers, long cavalry)
    {
        if (arm is >= 0 and <= 2)
        {
            (_restraint[arm, 0], _restraint[arm, 1], _restraint[arm, 2]) = (spears, archers, cavalry);
        }
    }

    internal long Restraint(int attacker, int defender) =>
        attacker > 2 || defender > 2 ? Fixed.One : _restraint[attacker, defender];

    public void AddSpecialAttack(int type, long strength) => _specialAttacks[type] = strength;

    internal long SpecialAttack(int type) => _specialAttacks.GetValueOrDefault(type, Fixed.One);

    public void AddWeather(int id, WeatherRow row) => Weathers[id] = row;

    public void AddWeatherSpell(int pool, int id, int rounds)
    {
        if (!WeatherPools.TryGetValue(pool, out var spells))
        {
            WeatherPools[pool] = spells = [];
        }

        spells.Add(new WeatherSpell(id, Math.Max(1, rounds)));
    }

    public void ClearWeatherPools() => WeatherPools.Clear();

    public void SetField(long backX, long backY, long frontX, long frontY)
    {
        FieldX = Math.Max(1000, Math.Abs(frontX - backX) / 2);
        FieldY = Math.Max(1000, Math.Abs(frontY - backY) / 2);
    }

    public void ClearEquipment()
    {
        Golems.Clear();
        EquipmentTriggers.Clear();
        EquipmentEffects.Clear();
    }

    /// <summary>The trigger of an equipment row comes before its effects.</summary>
    public void AddEquipment(int id, EquipmentTrigger trigger)
    {
        EquipmentTriggers[id] = trigger;
        EquipmentEffects[id] = [];
    }

    public void AddEquipmentEffect(int id, EquipmentEffect effect)
    {
        if (EquipmentEffects.TryGetValue(id, out var effects))
        {
            effects.Add(effect);
        }
    }

    /// <summary>The numbers that texts name for a part of a skill, for a caster with that ability.</summary>
    public (int Base, int Added) SkillRounds(int skill, int part, long intelligence) =>
        PartOf(skill, part)?.Duration(intelligence) ?? (0, 0);

    public long SkillDamage(int skill, int part, long value) =>
        Fixed.Times(PartOf(skill, part)?.DamageFor(value) ?? 0, Damage.SkillRatio);

    public long SkillCure(int skill, int part, long intelligence) => PartOf(skill, part)?.CureFor(intelligence) ?? 0;

    private SkillPart? PartOf(int skill, int part) =>
        part is 0 or 1 && Skills.TryGetValue(skill, out var row) ? row.Parts[part] : null;
}
