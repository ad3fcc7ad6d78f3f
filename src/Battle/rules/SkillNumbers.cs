namespace Battle;

/// <summary>The numbers that a skill's text can name in brackets, as the rules have them.</summary>
public static class SkillNumbers
{
    /// <summary>By name; those of the second part end in 1. Only numbers that the skill has are listed.</summary>
    public static Dictionary<string, decimal> Of(RuleSet rules, int skill, long force, long intelligence, long troops)
    {
        var numbers = new Dictionary<string, decimal>();
        if (!rules.Skills.TryGetValue(skill, out var row))
        {
            return numbers;
        }

        foreach (var (at, part) in row.Parts.Index())
        {
            if (part.Type != 0)
            {
                var value = part.CasterValue switch
                {
                    1 or 11 => intelligence,
                    2 or 12 => force,
                    3 or 13 => troops,
                    _ => 0,
                };
                foreach (var (name, number) in OfPart(rules, part, value, intelligence)
                    .Append(("dmg_param", rules.SkillDamage(skill, at, value) / Fixed.Unit))
                    .Append(("cure_param", rules.SkillCure(skill, at, intelligence) / Fixed.Unit)))
                {
                    if (number != 0)
                    {
                        numbers[at == 0 ? name : $"{name}{at}"] = Math.Abs(number);
                    }
                }
            }
        }

        if (rules.Judges.TryGetValue(row.Judge, out var judge))
        {
            numbers["below"] = judge.Value;
        }

        return numbers;
    }

    private static IEnumerable<(string Name, decimal Number)> OfPart(RuleSet rules, SkillPart part, long value, long intelligence)
    {
        yield return ("seconds", Seconds(part, intelligence));
        yield return ("force", Change(part, part.ForceEffect, value));
        yield return ("intelligence", Change(part, part.IntelligenceEffect, value));
        yield return ("speed", Percent(part.Speed));
        yield return ("tired", InSeconds(part.TiredRounds));
        yield return ("morale", part.Morale / (decimal)Fixed.Unit);
        if (part.HasSpecial && part.Special is Special.Shield or Special.Push)
        {
            yield return part.Special == Special.Shield
                ? ("shield", part.SpecialA * value / Fixed.Unit)
                : ("paces", part.SpecialA);
        }

        if (rules.PassiveValues.TryGetValue(part.Passive, out var talent))
        {
            yield return ("talent", Percent(talent.Value));
            yield return ("chance", talent.Chance < Fixed.One ? Percent(talent.Chance) : 0);
        }

        if (part.Summons is [var unit, ..])
        {
            yield return ("strength", unit.Force);
            yield return ("soldiers", unit.Troops == unit.Force ? 0 : unit.Troops);
            yield return ("stay", InSeconds(unit.Rounds));
        }

        if (rules.Conditions.TryGetValue(part.Condition, out var condition))
        {
            var more = Percent(condition.Step > 0 ? condition.PerStep : condition.Base);
            yield return ("more", more);
            yield return ("each", condition.Step > Fixed.Unit ? condition.Step / (decimal)Fixed.Unit : 0);
            yield return ("within", condition.ComboWay != 0 ? InSeconds(condition.ComboRounds) : 0);
            yield return ("most", condition.Repeat == 2 ? SkillCondition.MostCasts * more : 0);
        }
    }

    private static decimal Seconds(SkillPart part, long intelligence)
    {
        var (rounds, added) = part.Duration(intelligence);
        rounds = part.HasSpecial && part.Special is Special.Stun or Special.Silence or Special.Untouchable or Special.SkillProof
            or Special.Taunt or Special.ChargeUp or Special.Seal
            ? part.SpecialA
            : rounds + added;
        return InSeconds(part.Weather != 0 ? Math.Max(rounds, Tuning.LeastWeather) : rounds);
    }

    private static decimal InSeconds(int rounds) => rounds / (decimal)CardBattle.UsualRoundsPerSecond;

    private static decimal Change(SkillPart part, long effect, long value) =>
        effect == 0 ? 0
        : part.Factors ? Percent(effect - Fixed.One)
        : Fixed.Times(value, effect) / (decimal)Fixed.Unit;

    private static decimal Percent(long rate) => rate * 100 / (decimal)Fixed.One;
}
