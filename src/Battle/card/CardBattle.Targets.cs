namespace Battle;

public sealed partial class CardBattle
{
    private const int WholeField = 9;
    private const int Himself = 4;
    private const int AtMost = 90;

    private readonly List<Warrior>[] _picked = [[], []];
    private readonly Warrior?[] _centres = new Warrior?[2];
    private readonly List<long> _scores = [];

    /// <summary>Finds the targets of both parts; false when the skill has nobody to work on.</summary>
    private bool PickTargets(Warrior caster, Skill skill, bool draws)
    {
        for (var part = 0; part < 2; part++)
        {
            _picked[part].Clear();
            _centres[part] = null;
            if (skill.Parts[part].Type != 0 && skill.Parts[part].OtherTargets == 0)
            {
                PickFor(caster, part, skill.Parts[part].Target, skill.Parts[part].Range, draws);
            }
        }

        for (var part = 0; part < 2; part++)
        {
            var other = 1 - part;
            if (skill.Parts[part].Type == 0 || skill.Parts[part].OtherTargets == 0)
            {
                continue;
            }

            _centres[part] = _centres[other];
            if (skill.Parts[part].OtherTargets == 1)
            {
                _picked[part].AddRange(_picked[other]);
            }
            else if (_centres[other] is { } centre && !IsFriend(centre))
            {
                _picked[part].Add(centre);
            }
        }

        // Without targets of the main part a skill would look like a mistake.
        return _picked[skill.Parts[0].Type != 0 ? 0 : 1].Count > 0;
    }

    private void PickFor(Warrior caster, int part, int targetId, int range, bool draws)
    {
        var target = _rules.FindTarget(targetId);
        if (target == null)
        {
            return;
        }

        // A friend who only lends his skill isn't on the field: he can reach all of it, but neither himself nor those around him.
        var isLent = IsFriend(caster) && target.Filters[0] is [{ Type: Himself }];
        var centre = isLent ? caster : BestOf(caster, target.Filters[0], target.Sorts[0], draws);
        _centres[part] = centre;
        if (centre == null || (isLent && range < WholeField))
        {
            return;
        }

        var picked = _picked[part];
        if (range <= 0)
        {
            picked.Add(centre);
            return;
        }

        var filters = target.Filters[1].Count > 0 ? target.Filters[1] : target.Filters[0];
        var radius = SkillRadius(caster, range);
        _scores.Clear();
        foreach (var army in (ReadOnlySpan<Army>)[caster.Army, caster.Army.Enemy])
        {
            foreach (var warrior in army.Warriors)
            {
                if (Passes(caster, warrior, filters) && (range >= WholeField || IsNear(centre, warrior, radius)))
                {
                    Insert(picked, warrior,
                        target.Sorts[1] == 0 ? Distance(centre, warrior) : Score(caster, warrior, target.Sorts[1], draws));
                }
            }
        }

        foreach (var filter in filters)
        {
            if (filter.Type == AtMost && filter.Condition > 0 && picked.Count > filter.Condition)
            {
                picked.RemoveRange(filter.Condition, picked.Count - filter.Condition);
            }
        }
    }

    /// <summary>The part has targets, or its centre is a friend off the field, so that it only concerns his army.</summary>
    private bool Reaches(int part) => _picked[part].Count > 0 || _centres[part] is { State: WarriorState.OffField };

    private long SkillRadius(Warrior caster, int range) =>
        Fixed.Times(range * _rules.Damage.SkillRadius, Fixed.One + caster.Traits.Value(PassiveKind.SkillRadius));

    // Keeps the list in order; of equals the earlier stays in front.
    private void Insert(List<Warrior> picked, Warrior warrior, long score)
    {
        var at = picked.Count;
        while (at > 0 && _scores[at - 1] > score)
        {
            at--;
        }

        picked.Insert(at, warrior);
        _scores.Insert(at, score);
    }

    private Warrior? BestOf(Warrior caster, List<TargetFilter> filters, int sort, bool draws)
    {
        Warrior? best = null;
        var bestScore = long.MaxValue;
        foreach (var army in (ReadOnlySpan<Army>)[caster.Army, caster.Army.Enemy])
        {
            foreach (var warrior in army.Warriors)
            {
                if (Passes(caster, warrior, filters) && Score(caster, warrior, sort, draws) is var score
                    && (score < bestScore || best == null))
                {
                    (best, bestScore) = (warrior, score);
                }
            }
        }

        return best;
    }

    private bool Passes(Warrior caster, Warrior warrior, List<TargetFilter> filters)
    {
        if (!warrior.IsAlive || warrior.Hp <= 0)
        {
            return false;
        }

        if (warrior.Army != caster.Army
            && (warrior.ArrivalRound == Round || warrior.SkillProofUntil > Round || warrior.Lacks(Ability.SkillProof)))
        {
            return false;
        }

        foreach (var filter in filters)
        {
            if (!Passes(caster, warrior, filter))
            {
                return false;
            }
        }

        return true;
    }

    private static bool Passes(Warrior caster, Warrior warrior, TargetFilter filter)
    {
        var other = filter.Self || warrior != caster;
        var value = filter.Condition;
        switch (filter.Type)
        {
            case 1: return warrior.Army == caster.Army && other;
            case 2: return warrior.Army != caster.Army;
            case 3: return other;
            case Himself: return warrior == caster;
        }

        var passes = filter.Type switch
        {
            11 or 12 or 13 => warrior.Arm == filter.Type - 11,
            14 => warrior.IsMachine,
            21 or 22 => warrior.Setup.Gender == filter.Type - 21,
            31 => warrior.Setup.Nation == value,
            41 => warrior.HpShare < value * 100,
            42 => warrior.HpShare > value * 100,
            51 => IsNear(caster, warrior, value * Fixed.Unit),
            61 => warrior.Buffs.Exists(static buff => buff.Weakens),
            62 => warrior.Buffs.Exists(static buff => buff.Strengthens),
            _ => true,
        };
        return filter.Type == AtMost || passes == (filter.In || value == 0);
    }

    /// <summary>How well a candidate fits; the lowest is best.</summary>
    private long Score(Warrior caster, Warrior warrior, int sort, bool draws) => sort switch
    {
        2 => -Distance(caster, warrior),
        3 => warrior.HpShare,
        4 => -warrior.HpShare,
        5 => -warrior.Force,
        6 => warrior.Force,
        7 => -warrior.Intelligence,
        8 => warrior.Intelligence,
        9 => -EnemiesAround(caster, warrior),
        10 when draws => _random.Below(1 << 20),
        11 => -warrior.Dealt,
        12 => Distance(caster, warrior) - (_rules.Restraint(caster.Arm, warrior.Arm) > Fixed.One ? 1_000_000_000 : 0),
        _ => Distance(caster, warrior),
    };

    private long EnemiesAround(Warrior caster, Warrior centre)
    {
        long count = 0;
        foreach (var enemy in caster.Army.Enemy.Warriors)
        {
            count += enemy.IsAlive && IsNear(centre, enemy, _rules.Damage.SkillRadius) ? 1 : 0;
        }

        return count;
    }

    private static long Distance(Warrior one, Warrior other) => Fixed.Distance(other.X - one.X, other.Y - one.Y);
}
