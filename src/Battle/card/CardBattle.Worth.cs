namespace Battle;

// What a side that casts by itself expects of its skills: hit points that friends keep and enemies lose.
public sealed partial class CardBattle
{
    /// <summary>
    /// The next warrior in the army's order whose skill is worth anything now, whether or not the side can pay for it yet.
    /// </summary>
    private Warrior? NextCaster(Army army)
    {
        Warrior? next = null;
        var least = int.MaxValue;
        foreach (var warrior in army.Warriors)
        {
            if (warrior.Setup.Side != 2 && !warrior.Summoned && CanCast(warrior)
                && TurnsUntil(warrior) is var turns && turns < least && IsWorthCasting(warrior) && Worth(warrior) > 0)
            {
                (next, least) = (warrior, turns);
            }
        }

        return next;
    }

    private long Worth(Warrior caster)
    {
        var skill = _rules.Skills[caster.Setup.Skill];
        if (!PickTargets(caster, skill, false))
        {
            return 0;
        }

        long worth = 0;
        for (var at = 0; at < skill.Parts.Length; at++)
        {
            var part = skill.Parts[at];
            if (part.Type == 0)
            {
                continue;
            }

            foreach (var target in _picked[at])
            {
                worth += Fixed.Times(WorthOn(target, caster, part, _picked[at].Count), NewShare(target, caster, skill, at));
            }

            for (var place = 0; place < part.Summons.Count; place++)
            {
                var unit = part.Summons[place];
                worth += Blows(caster.BaseForce * unit.Force / 100, unit.Rounds > 0 ? unit.Rounds : Tuning.ExpectedRounds)
                    + (Fixed.Times(caster.Troops * unit.Troops / 100, _rules.Damage.HitPoints) / 2);
            }

            worth += Blows(caster.Force, RoundsPerSecond) * Math.Abs(part.Morale) * Tuning.SecondsPerMorale / Fixed.Unit;
        }

        return worth;
    }

    // Renewing an effect is worth only the part of it that has already passed, and nothing while more than half is left.
    private long NewShare(Warrior target, Warrior caster, Skill skill, int part)
    {
        var rounds = RoundsOf(caster, skill.Parts[part]);
        var left = 0;
        foreach (var buff in target.Buffs)
        {
            left = buff.Skill == skill.Id && buff.Part == part ? Math.Max(left, buff.Until - Round) : left;
        }

        return rounds <= 0 ? Fixed.One : left * 2 > rounds ? 0 : Fixed.Share(rounds - left, rounds);
    }

    private long WorthOn(Warrior target, Warrior caster, SkillPart part, int targets)
    {
        var isFriend = target.Army == caster.Army;
        var effect = _rules.Conditions.TryGetValue(part.Condition, out var condition)
            ? ConditionFor(condition, caster, target, targets)
            : 0;
        long worth = 0;
        if ((part.Type & SkillPart.Damage) != 0)
        {
            var slow = RoundsOf(caster, part) >= Tuning.LongEffect;
            worth += Math.Min(DamageOf(part, caster, target, Fixed.One, effect, condition, slow), target.Hp + target.Shield)
                * (slow ? 8 : 10) / 10;
        }

        if ((part.Type & SkillPart.Cure) != 0)
        {
            worth += Math.Min(CureOf(part, caster, Fixed.One, effect, condition), target.MaxHp - target.Hp);
        }

        var rounds = Math.Min(RoundsOf(caster, part), Tuning.ExpectedRounds);
        var value = CasterValue(caster, part.CasterValue);
        var better = Gain(part, part.ForceEffect, target.Force, value)
            + (Gain(part, part.IntelligenceEffect, target.Intelligence, value) / 2) + (Fixed.Times(target.Force, part.Speed) / 4);
        better += _rules.PassiveValues.TryGetValue(part.Passive, out var lent) ? Fixed.Times(target.Force, lent.Value) : 0;
        worth += Blows(isFriend ? better : -better, rounds);
        return worth + (part.HasSpecial ? WorthOfSpecial(target, part, value) : 0);
    }

    private long WorthOfSpecial(Warrior target, SkillPart part, long value) => part.Special switch
    {
        Special.Shield => part.SpecialA * value * 8 / 10,
        Special.Stun => Blows(target.Force, part.SpecialA),
        Special.Silence or Special.Taunt or Special.Untouchable or Special.SkillProof or Special.Seal =>
            Blows(target.Force, part.SpecialA) / 10,
        Special.Cleanse when target.Buffs.Exists(static buff => buff.Weakens) => Blows(target.Force, Tuning.ExpectedRounds) / 4,
        Special.Strip when target.Buffs.Exists(static buff => buff.Strengthens) => Blows(target.Force, Tuning.ExpectedRounds) / 4,
        _ => 0,
    };

    private static long Gain(SkillPart part, long effect, long own, long value) =>
        effect == 0 ? 0 : part.Factors ? Fixed.Times(own, effect - Fixed.One) : Fixed.Times(value, effect);

    /// <summary>Roughly the damage that blows of that force do in a number of rounds.</summary>
    private long Blows(long force, int rounds) => force * 3 / 2 * rounds / RoundsPerSecond;
}
