namespace Battle;

public sealed partial class CardBattle
{
    private readonly List<(Warrior Victim, long Loss)> _hits = [];
    private readonly List<(Warrior Friend, long Loss)> _shared = [];

    // Both sides hit ever harder in a fight that drags on, or armies of shields and surgeons would take
    // three times as long as others.
    private long Desperation =>
        Math.Clamp((Round - Tuning.DesperateRound) * Tuning.DesperationPerRound, 0, Tuning.MostDesperation);

    // Force does the damage. Intelligence helps the attacker to land the blow, and the target to lose fewer men.
    private long Base(Warrior attacker, Warrior target)
    {
        var attack = (attacker.Force + WitsOf(attacker)) / 2;
        var defence = Fixed.Times(Fixed.Times(WitsOf(target), _rules.Damage.Defence), Fixed.One + target.Traits.PhysicalDefence);
        return Fixed.Times(attacker.Force, 2 * Fixed.Share(attack, attack + Math.Max(0, defence)));
    }

    // A machine has no intelligence; its force counts instead.
    private static long WitsOf(Warrior warrior) => warrior.IsMachine ? warrior.Force : warrior.Intelligence;

    /// <summary>A blow's damage before the strength of special attacks.</summary>
    private long Swing(Warrior attacker, Warrior target, int type, out bool critical)
    {
        var damage = Base(attacker, target);
        if (attacker.Arm is Arms.Archer or Arms.Tower)
        {
            damage = Fixed.Times(damage, Tuning.Shots);
        }

        damage = Fixed.Times(damage, _rules.Restraint(attacker.Arm, target.Arm));
        if (_rules.Restraint(attacker.Arm, target.Arm) > Fixed.One)
        {
            damage = Fixed.Times(damage, attacker.Army.TechRestraint[attacker.Arm]);
        }

        damage = Fixed.Times(damage, Tuning.Weakest + ((Fixed.One - Tuning.Weakest) * attacker.HpShare / Fixed.One));
        damage = Fixed.Times(damage, attacker.Form);
        damage = Temper(attacker, target, damage, type, false);
        damage = Fixed.Times(damage, Fixed.One - Tuning.BlowSpread + _random.Below((2 * Tuning.BlowSpread) + 1));
        var deadly = attacker.Traits.Of(PassiveKind.DeadlyBlow);
        critical = DamageType.IsNormal(type) && _random.Chance(Tuning.CriticalChance + deadly.Chance + attacker.RageCritical);
        return critical ? Fixed.Times(damage, CriticalPower(attacker, deadly.Value)) : damage;
    }

    private static long CriticalPower(Warrior attacker, long deadly) =>
        Fixed.Times(Tuning.CriticalPower, Fixed.One + deadly) + attacker.RageCriticalPower;

    /// <summary>The damage after both sides' passives, armour, the length of the fight and the weather.</summary>
    private long Temper(Warrior attacker, Warrior target, long damage, int type, bool tick)
    {
        damage = Fixed.Times(damage,
            Math.Clamp(Fixed.One + Offence(attacker, target, type, tick), Tuning.LeastOffence, Tuning.MostOffence));
        damage = Fixed.Times(damage,
            Math.Clamp(Fixed.One - Defence(attacker, target, type), Tuning.LeastLetThrough, Tuning.MostLetThrough));
        damage = Fixed.Times(damage, Fixed.One - Armour(attacker, target, type));
        damage = Fixed.Times(damage, Fixed.One + Desperation);
        return Fixed.Times(damage, Math.Max(0, Fixed.One + _weather.For(type) + (tick ? _weather.Tick : 0) - _weather.Troops));
    }

    private long Offence(Warrior attacker, Warrior target, int type, bool tick)
    {
        var traits = attacker.Traits;
        var up = traits.Value(PassiveKind.AllPower) + traits.Value(PassiveKind.Inspiration)
            + Arms.PowerOf(attacker.Setup.MiliType) + attacker.Army.Anvil + attacker.RageDamageUp
            + Math.Min(Tuning.MostForJiangli, attacker.Jiangli)
            + (traits.Value(PassiveKind.GrowingPower) * Grown(traits.Of(PassiveKind.GrowingPower).Param, 5))
            + (traits.Value(PassiveKind.Momentum) * attacker.Kills);
        up += target.Arm <= Arms.Cavalry ? traits.Value(target.Arm) : 0;
        up += attacker.HpShare < Tuning.LastStandShare ? traits.Value(PassiveKind.LastStand) : 0;
        up += attacker.Setup.Gender != target.Setup.Gender ? traits.DamageToOtherGender : 0;
        up += tick ? traits.Value(PassiveKind.TickAttack) : 0;
        if (DamageType.IsPhysical(type))
        {
            up += traits.PhysicalUp + traits.Value(PassiveKind.ForcePower);
        }
        else
        {
            up += traits.MagicUp;
        }

        if (DamageType.IsNormal(type))
        {
            up += traits.Value(PassiveKind.NormalPower) + traits.Value(PassiveKind.NormalAttack)
                + traits.Value(PassiveKind.EagerBlow);
        }
        else if (DamageType.IsSpecial(type))
        {
            up += traits.Value(PassiveKind.SpecialAttack);
        }
        else
        {
            up += traits.Value(PassiveKind.SkillPower) + traits.Value(PassiveKind.SkillAttack);
        }

        return up;
    }

    private long Defence(Warrior attacker, Warrior target, int type)
    {
        var traits = target.Traits;
        var down = traits.Value(PassiveKind.AllGuard) + traits.Value(PassiveKind.AllGuardToo) + traits.ResistAgainst(attacker.Arm)
            + Arms.GuardOf(target.Setup.MiliType) + target.RageGuard - target.Exposure;
        down += target.HpShare < Tuning.LastStandShare ? traits.Value(PassiveKind.LastGuard) : 0;
        down += DamageType.IsPhysical(type)
            ? traits.PhysicalResist + traits.Value(PassiveKind.PhysicalGuard)
            : traits.MagicResist + traits.Value(PassiveKind.MagicGuard);
        down += DamageType.IsNormal(type) ? traits.Value(PassiveKind.NormalGuard) : 0;
        if (traits.Has(PassiveKind.Guarded) && target.GuardedBlows < traits.Of(PassiveKind.Guarded).Param / Fixed.One)
        {
            down += traits.Value(PassiveKind.Guarded);
        }

        if (traits.Has(PassiveKind.GuardedAgain) && target.GuardedBlows < traits.Of(PassiveKind.GuardedAgain).Param / Fixed.One)
        {
            down += traits.Value(PassiveKind.GuardedAgain);
        }

        return down;
    }

    private static long Armour(Warrior attacker, Warrior target, int type)
    {
        var (own, other) = (attacker.Traits, target.Traits);
        var armour = DamageType.IsPhysical(type) ? other.Hujia - own.Pojia : other.Kangxing - own.Pofa;
        if (DamageType.IsSpecial(type) || type == DamageType.Shot)
        {
            armour += other.Tiebi - own.Chuantou;
        }

        armour -= DamageType.IsShot(type) ? own.Value(PassiveKind.TrueShot) : 0;
        return Math.Clamp(armour, 0, Tuning.ArmourLimit);
    }

    // How many times a passive that grows at intervals has grown.
    private long Grown(long every, int most) => every < Fixed.One ? 0 : Math.Min(most, Round / (every / Fixed.One));

    /// <summary>Hurts a target of the latest action and notes it there.</summary>
    private long Hit(Warrior attacker, Warrior target, long damage, int type, int param, int part = 0)
    {
        if (target.Hp <= 0)
        {
            return 0;
        }

        var limit = _rules.Damage.DamageLimit;
        damage = limit > 0 ? Math.Min(damage, Fixed.Times(target.MaxHp, limit)) : damage;
        damage -= ShareOut(attacker, target, damage, type);
        var loss = Hurt(attacker, target, damage);
        target.GuardedBlows++;
        Actions.AddTarget(target.Id, part, param, Fixed.Read(loss));
        _hits.Add((target, loss));
        return loss;
    }

    private long Hurt(Warrior attacker, Warrior target, long damage)
    {
        var loss = Math.Clamp(damage, Math.Min(Fixed.Unit, target.Shield + target.Hp), target.Shield + target.Hp);
        var fromShield = Math.Min(loss, target.Shield);
        target.Shield -= fromShield;
        target.Hp -= loss - fromShield;
        attacker.Dealt += loss;
        target.Taken += loss;
        CountForSoul(target.Army.Enemy, SoulEvent.EnemyHurt, loss - fromShield);
        CountForSoul(target.Army, SoulEvent.OwnHurt, loss - fromShield);
        GainRageFromDamage(target, loss);
        if (target.Hp <= 0)
        {
            _dying.Add(target);
        }
        else if (!target.WasBelowHalf && target.Hp * 2 < target.MaxHp)
        {
            target.WasBelowHalf = true;
            PassivesBelowHalf(target);
        }

        return loss;
    }

    // Friends take a part of the damage upon themselves; they lose it after the blow.
    private long ShareOut(Warrior attacker, Warrior target, long damage, int type)
    {
        var army = target.Army;
        if (army == attacker.Army || type is DamageType.Shared or DamageType.Reflected || !(army.HasGuards || army.HasSharers))
        {
            return 0;
        }

        long shared = 0;
        var cover = !(DamageType.IsShot(type) && attacker.Traits.Has(PassiveKind.TrueShot));
        foreach (var friend in army.Warriors)
        {
            if (friend != target && friend.Hp > 0 && IsOnField(friend) && cover && shared * 2 < damage)
            {
                shared += GuardPart(friend, target, damage, PassiveKind.Bodyguard)
                    + GuardPart(friend, target, damage, PassiveKind.Cover);
            }
        }

        if (target.Traits.Has(PassiveKind.SharedPain))
        {
            var friends = -1;
            foreach (var friend in army.Warriors)
            {
                friends += friend.Hp > 0 && IsOnField(friend) ? 1 : 0;
            }

            var part = friends <= 0
                ? 0
                : Fixed.Times(damage, Math.Min(Tuning.MostShared, target.Traits.Value(PassiveKind.SharedPain))) / friends;
            foreach (var friend in army.Warriors)
            {
                if (part > 0 && friend != target && friend.Hp > 0 && IsOnField(friend))
                {
                    _shared.Add((friend, part));
                    shared += part;
                }
            }
        }

        return Math.Min(shared, damage);
    }

    private long GuardPart(Warrior guard, Warrior target, long damage, int kind)
    {
        var values = guard.Traits.Of(kind);
        if (values.Value <= 0 || (values.Range > 0 && !IsNear(guard, target, values.Range / 10)))
        {
            return 0;
        }

        var part = Fixed.Times(damage, Math.Min(Tuning.MostShared, values.Value));
        _shared.Add((guard, part));
        return part;
    }

    /// <summary>What follows from the hits of one action: shares, thorns, plunder, rage.</summary>
    private void Aftermath(Warrior attacker, int type)
    {
        if (_shared.Count > 0)
        {
            Actions.Add(attacker.Id, ActionType.Attack, DamageType.Shared);
            foreach (var (friend, part) in _shared)
            {
                if (friend.Hp > 0)
                {
                    Actions.AddTarget(friend.Id, 0, 0, Fixed.Read(Hurt(attacker, friend, part)));
                }
            }

            Actions.DropIfEmpty();
            _shared.Clear();
        }

        long dealt = 0;
        foreach (var (victim, loss) in _hits)
        {
            dealt += loss;
            var thorns = victim.Traits.Value(PassiveKind.Thorns);
            if (thorns > 0 && victim != attacker && attacker.Hp > 0 && IsOnField(attacker)
                && type is not (DamageType.Reflected or DamageType.Real))
            {
                Actions.Add(victim.Id, ActionType.Attack, DamageType.Reflected);
                Actions.AddTarget(attacker.Id, 1, victim.Traits.Row(PassiveKind.Thorns),
                    Fixed.Read(Hurt(victim, attacker, Fixed.Times(loss, thorns))));
            }
        }

        _hits.Clear();
        if (dealt > 0 && attacker.Hp > 0)
        {
            var back = attacker.Traits.Value(PassiveKind.Plunder)
                + (DamageType.IsNormal(type) ? attacker.Traits.Value(PassiveKind.FeedingBlow) : 0);
            if (back > 0)
            {
                Actions.Add(attacker.Id, ActionType.Cure);
                Heal(attacker, attacker, Fixed.Times(dealt, back), 1);
                Actions.DropIfEmpty();
            }

            GainRage(attacker, _rules.Damage.RagePerAttack);
        }
    }

    /// <summary>Heals a target of the latest action and notes it there.</summary>
    private void Heal(Warrior healer, Warrior target, long amount, int part)
    {
        var gain = Math.Clamp(Fixed.Times(amount, Fixed.One + target.Recovery), 0, target.MaxHp - target.Hp);
        if (gain > 0 && target.Hp > 0)
        {
            target.Hp += gain;
            healer.Cured += gain;
            Actions.AddTarget(target.Id, part, 0, Fixed.Read(gain));
        }
    }
}
