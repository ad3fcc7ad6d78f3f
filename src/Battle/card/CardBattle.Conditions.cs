namespace Battle;

public sealed partial class CardBattle
{
    private readonly Dictionary<(int Target, int Skill, int Condition), long> _lastConditions = [];

    /// <summary>What a condition adds for this caster and target, as a rate.</summary>
    private long ConditionFor(SkillCondition condition, Warrior caster, Warrior target, int targets)
    {
        var measured = Measure(condition, caster, target, targets);
        if (measured < condition.Begin || (condition.VanishRound > 0 && Round > condition.VanishRound))
        {
            return 0;
        }

        var steps = condition.Step <= 0
            ? 0
            : (Math.Min(measured, Math.Max(condition.Begin, condition.End)) - condition.Begin) / condition.Step;
        var effect = condition.Base + (condition.PerStep * steps);
        effect = condition.Repeat switch
        {
            1 => caster.OwnCasts == 0 ? effect : 0,
            2 => effect * Math.Min(SkillCondition.MostCasts, caster.OwnCasts),
            _ => effect,
        };
        var combo = caster.Army.LastCastRound >= 0 && Round - caster.Army.LastCastRound <= condition.ComboRounds;
        return condition.ComboWay switch
        {
            1 => combo ? 2 * effect : effect,
            2 => combo ? effect : 0,
            _ => effect,
        };
    }

    private long Measure(SkillCondition condition, Warrior caster, Warrior target, int targets) => condition.Type switch
    {
        1 => Percent(caster),
        2 => Percent(target),
        3 => (100 * Fixed.Unit) - Percent(caster),
        4 => (100 * Fixed.Unit) - Percent(target),
        5 => Round * Fixed.Unit / RoundsPerSecond,
        6 => caster.Army.Morale,
        7 => Distance(caster, target),
        8 => targets * Fixed.Unit,
        9 => caster.Army.Fallen * Fixed.Unit,
        10 => caster.Army.Enemy.Fallen * Fixed.Unit,
        11 => WeatherId * Fixed.Unit,
        12 => FriendsNear(caster, condition.Range) * Fixed.Unit,
        _ => 0,
    };

    private static long Percent(Warrior warrior) => warrior.HpShare * Fixed.Unit / 100;

    private static long FriendsNear(Warrior caster, int range)
    {
        long count = 0;
        foreach (var friend in caster.Army.Warriors)
        {
            count += friend != caster && friend.IsAlive && (range <= 0 || IsNear(caster, friend, range * Fixed.Unit)) ? 1 : 0;
        }

        return count;
    }

    /// <summary>Tests what a skill asks after its cast.</summary>
    private bool Judge(SkillJudge judge, Warrior caster, List<Warrior> targets)
    {
        var against = judge.Reference == 0 ? judge.Value * Fixed.Unit : Project(judge.Reference, caster) * judge.Value / 100;
        var (tested, passed) = (0, 0);
        foreach (var warrior in judge.Group switch
        {
            0 or 2 => caster.Army.Warriors,
            1 => targets,
            _ => caster.Army.Enemy.Warriors,
        })
        {
            if ((judge.Group != 0 || warrior == caster) && warrior.IsAlive && warrior.Hp > 0
                && (judge.Range <= 0 || IsNear(caster, warrior, judge.Range * Fixed.Unit)))
            {
                tested++;
                passed += Compares(Project(judge.Project, warrior), judge.Operator, against) ? 1 : 0;
            }
        }

        return judge.Way == 1 ? tested > 0 && passed == tested : passed > 0;
    }

    private static long Project(int project, Warrior warrior) => project switch
    {
        1 => Percent(warrior),
        2 => warrior.Force,
        3 => warrior.Intelligence,
        4 => warrior.Army.Morale,
        5 => (FriendsNear(warrior, 0) + 1) * Fixed.Unit,
        _ => 0,
    };

    private static bool Compares(long value, int way, long against) => way switch
    {
        1 => value > against,
        2 => value >= against,
        3 => value < against,
        4 => value <= against,
        5 => value == against,
        _ => false,
    };
}
