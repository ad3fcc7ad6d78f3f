namespace Battle;

/// <summary>A warrior's deeds in one battle.</summary>
public readonly record struct WarriorStatistics(
    float Dealt, float Taken, float Cured, float HighestForce, float HighestIntelligence);

/// <summary>Whom a skill part would work on now.</summary>
public readonly record struct TargetPreview(int Side, int Mask, int Centre, bool Helps, float Radius);

public sealed partial class CardBattle
{
    private const int BitsOfMask = 31;

    /// <summary>Nothing but morale may keep him from his skill: neither a stun nor silence nor the lack of a target.</summary>
    public bool CouldCast(int warrior) =>
        _byId.TryGetValue(warrior, out var caster) && CanCast(caster) && !(IsFriend(caster) && caster.OwnCasts > 0)
        && PickTargets(caster, _rules.Skills[caster.Setup.Skill], false);

    public float Hp(int warrior) => Read(warrior, static found => found.Hp);

    public float Force(int warrior) => Read(warrior, static found => found.Force);

    public float Intelligence(int warrior) => Read(warrior, static found => found.Intelligence);

    public float X(int warrior) => _byId.TryGetValue(warrior, out var found) ? ShownX(found) : 0;

    public float Y(int warrior) => _byId.TryGetValue(warrior, out var found) ? ShownY(found) : 0;

    public float Morale(int side) => Fixed.Read(ArmyOf(side).Morale);

    /// <summary>For how many more rounds a side gains no morale.</summary>
    public int TiredRounds(int side) => ArmyOf(side).TiredRounds;

    public int WarriorCount(int side) => _byId.Values.Count(warrior => warrior.Setup.Side == side);

    /// <summary>0 red, 1 blue, 2 neutral.</summary>
    public int SideOf(int warrior) =>
        _byId.TryGetValue(warrior, out var found) ? found.Setup.Side : warrior < BlueIds ? 0 : warrior < NeutralIds ? 1 : 2;

    public int MiliTypeOf(int warrior) => _byId.TryGetValue(warrior, out var found) ? found.Setup.MiliType : 0;

    public bool IsDead(int warrior) => !_byId.TryGetValue(warrior, out var found) || found.State == WarriorState.Dead;

    /// <summary>The kinds of passive skills in force, kind k in bit k.</summary>
    public (ulong Low, ulong High) PassiveKinds(int warrior) =>
        _byId.TryGetValue(warrior, out var found) ? (found.Traits.Low, found.Traits.High) : default;

    public float ConditionEffect(int target, int skill, int condition) =>
        _lastConditions.GetValueOrDefault((target, skill, condition)) / (float)Fixed.One;

    public IReadOnlyList<SkillCast> Casts(int side) => side is >= 0 and <= 2 ? _casts[side] : [];

    public WarriorStatistics Statistics(int warrior) => _byId.TryGetValue(warrior, out var found)
        ? new WarriorStatistics(Fixed.Read(found.Dealt), Fixed.Read(found.Taken), Fixed.Read(found.Cured),
            Fixed.Read(found.HighestForce), Fixed.Read(found.HighestIntelligence))
        : default;

    /// <summary>Draws no random numbers, so that a preview changes nothing in the battle.</summary>
    public TargetPreview Preview(int warrior, int part)
    {
        if (part is not (0 or 1) || !_byId.TryGetValue(warrior, out var caster)
            || !_rules.Skills.TryGetValue(caster.Setup.Skill, out var skill) || skill.Parts[part].Type == 0)
        {
            return new TargetPreview(0, 0, -1, true, 0);
        }

        PickTargets(caster, skill, false);
        var row = skill.Parts[part];
        var mask = 0;
        var side = caster.Army.Side;
        foreach (var target in _picked[part])
        {
            side = target.Setup.Side;
            var place = target.Id % BlueIds;
            mask |= place is >= 0 and < BitsOfMask ? 1 << place : 0;
        }

        var radius = row.Range >= WholeField ? 0 : SkillRadius(caster, row.Range);
        return new TargetPreview(side, mask, _centres[part]?.Id ?? -1, (row.Type & (SkillPart.Weaken | SkillPart.Damage)) == 0,
            Fixed.Read(radius));
    }

    private float Read(int warrior, Func<Warrior, long> value) =>
        _byId.TryGetValue(warrior, out var found) ? Fixed.Read(value(found)) : 0;
}
