namespace Battle;

public sealed partial class CardBattle
{
    private const int RagingQuality = 6;

    /// <summary>The quality of a prepared enemy, who rages when his row says so.</summary>
    private const int NoCard = 0;

    private readonly List<(int Place, Warrior Target)> _raged = [];

    private void StartRage(Warrior warrior)
    {
        warrior.Jiangli = warrior.Setup.Jiangli;
        if (warrior.Setup.Quality is not (RagingQuality or NoCard) || !_rules.RageSets.TryGetValue(warrior.Setup.Specialization, out var set))
        {
            return;
        }

        warrior.RageSet = set;
        warrior.Rage = set.Start;
        warrior.Jiangli += set.Jiangli;
        foreach (var id in set.Buffs)
        {
            if (_rules.RageBuffs.TryGetValue(id, out var buff))
            {
                ChangeRageBuff(warrior, buff.Type, RateOf(buff.Rates, 0));
            }
        }
    }

    private static long RateOf(IReadOnlyList<long> rates, int at) => at < rates.Count ? rates[at] : 0;

    private static int IntOf(IReadOnlyList<int> numbers, int at) => at < numbers.Count ? numbers[at] : 0;

    private static void ChangeRageBuff(Warrior warrior, int type, long rate)
    {
        switch (type)
        {
            case 1: warrior.RageDamageUp += rate; break;
            case 2: warrior.RageGuard += rate; break;
            case 3: warrior.RageCritical += rate; break;
            case 4: warrior.RageCriticalPower += rate; break;
            case 5: warrior.RageGain += rate; break;
        }
    }

    private void GainRage(Warrior warrior, long gain)
    {
        if (warrior.RageSet != null && gain != 0)
        {
            warrior.Rage = Math.Clamp(warrior.Rage + Fixed.Times(gain, Fixed.One + warrior.RageGain), 0, _rules.Damage.RageLimit);
            warrior.RageShown = false;
        }
    }

    private void GainRageFromDamage(Warrior warrior, long loss)
    {
        if (warrior.RageSet != null)
        {
            GainRage(warrior, Fixed.Times(Fixed.Times(1000 * Fixed.Unit * loss / warrior.MaxHp, warrior.RageSet.FromDamage),
                _rules.Damage.RageRatio));
        }
    }

    // At most one general per side and round releases his rage.
    private void CastRage(Army army)
    {
        var cast = false;
        foreach (var warrior in army.Warriors)
        {
            if (warrior.RageSet == null || !warrior.IsAlive)
            {
                continue;
            }

            EndRageBuffs(warrior);
            if (!cast && warrior.Rage >= _rules.Damage.RageLimit && warrior.StunnedUntil <= Round)
            {
                cast = true;
                Rage(warrior, warrior.RageSet);
                SettleDeaths(warrior, 0);
            }

            if (!warrior.RageShown)
            {
                warrior.RageShown = true;
                Actions.Add(warrior.Id, ActionType.Rage, (int)(warrior.Rage / Fixed.Unit));
            }
        }

        RunFreeCasts();
    }

    private void EndRageBuffs(Warrior warrior)
    {
        for (var at = warrior.RageBuffs.Count - 1; at >= 0; at--)
        {
            var (until, type, rate) = warrior.RageBuffs[at];
            if (Round >= until)
            {
                warrior.RageBuffs.RemoveAt(at);
                ChangeRageBuff(warrior, type, -rate);
                ShowRageBuff(warrior, warrior, type, -rate);
            }
        }
    }

    private void Rage(Warrior caster, RageSet set)
    {
        _raged.Clear();
        for (var place = 0; place < set.Skills.Count; place++)
        {
            if (!_rules.RageSkills.TryGetValue(set.Skills[place], out var skill))
            {
                continue;
            }

            _picked[0].Clear();
            PickFor(caster, 0, skill.Target, skill.Range, true);
            foreach (var target in _picked[0])
            {
                _raged.Add((place, target));
            }
        }

        if (_raged.Count == 0)
        {
            return;
        }

        Actions.Add(caster.Id, ActionType.RageSkill, set.Id);
        for (var at = _raged.Count - 1; at >= 0; at--)
        {
            var (place, target) = _raged[at];
            Actions.AddTarget(target.Id, place, 0, RoundsOf(_rules.RageSkills[set.Skills[place]]));
        }

        var power = Fixed.Times(caster.Force, RateOf(set.Coefficients, 0))
            + Fixed.Times(caster.Intelligence, RateOf(set.Coefficients, 1))
            + Fixed.Times(caster.Troops, RateOf(set.Coefficients, 2))
            + Fixed.Times(caster.Jiangli * Fixed.Unit, RateOf(set.Coefficients, 3));
        foreach (var (place, target) in _raged)
        {
            if (target.Hp > 0)
            {
                ApplyRage(caster, target, _rules.RageSkills[set.Skills[place]], power);
            }
        }

        for (var place = 0; place < set.Skills.Count; place++)
        {
            if (_rules.RageSkills.TryGetValue(set.Skills[place], out var skill) && skill.Weather != 0)
            {
                BringWeather(skill.Weather, Tuning.LeastWeather);
            }
        }

        // Rage that these blows themselves have brought doesn't count.
        caster.Rage = 0;
        caster.RageShown = false;
    }

    // How long the state that a rage skill leaves lasts: a buff, or the daze of a warrior who was thrown back.
    private static int RoundsOf(RageSkill skill) => skill.Type switch
    {
        3 => Math.Max(1, IntOf(skill.Ints, 1)),
        6 => IntOf(skill.Ints, 0),
        _ => 0,
    };

    private void ApplyRage(Warrior caster, Warrior target, RageSkill skill, long power)
    {
        var rate = RateOf(skill.Rates, 0);
        var number = IntOf(skill.Ints, 0);
        switch (skill.Type)
        {
            case 1:
                var type = Math.Clamp(number, DamageType.FirstRage, DamageType.LastRage);
                Actions.Add(caster.Id, ActionType.Attack, type);
                Hit(caster, target, Temper(caster, target, Fixed.Times(power, rate), type, false), type, 0, 1);
                Aftermath(caster, type);
                break;
            case 2:
                Actions.Add(caster.Id, ActionType.Cure);
                Heal(caster, target, Fixed.Times(power, rate), 1);
                Actions.DropIfEmpty();
                break;
            case 3 when _rules.RageBuffs.TryGetValue(number, out var buff):
                var more = RateOf(buff.Rates, 0);
                target.RageBuffs.Add((Round + RoundsOf(skill), buff.Type, more));
                ChangeRageBuff(target, buff.Type, more);
                ShowRageBuff(caster, target, buff.Type, more);
                break;
            case 4:
                target.Jiangli += rate / Fixed.One;
                Actions.Add(caster.Id, ActionType.Jiangli);
                Actions.AddTarget(target.Id, 0, 0, rate / (float)Fixed.One);
                break;
            case 5:
                GainRage(target, number * Fixed.Unit);
                break;
            case 6:
                Push(target, caster, rate / (Fixed.One / Fixed.Unit));
                Stun(target, RoundsOf(skill));
                break;
        }
    }

    /// <summary>In points: a hundredth of damage, guard or chance is one.</summary>
    private void ShowRageBuff(Warrior caster, Warrior target, int type, long rate)
    {
        if (type is >= 1 and <= 4)
        {
            Actions.Add(caster.Id, type <= 2 ? ActionType.RageDamage : ActionType.RageCritical, type <= 2 ? type : type - 2);
            Actions.AddTarget(target.Id, 0, 0, 100 * rate / (float)Fixed.One);
        }
    }
}
