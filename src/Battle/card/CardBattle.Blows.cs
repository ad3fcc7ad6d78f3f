namespace Battle;

public sealed partial class CardBattle
{
    private void Fight(Warrior warrior, Warrior target)
    {
        warrior.State = WarriorState.Fighting;
        if (warrior.Lacks(Ability.NeverAttacks))
        {
            Rest(warrior);
            return;
        }

        if (warrior.Lacks(Ability.BlowsItselfUp))
        {
            BlowUp(warrior);
            return;
        }

        var charges = warrior.Run >= Tuning.ChargeRun && warrior.Arm == Arms.Cavalry;
        warrior.Run = 0;
        if (charges && (warrior.Traits.Has(PassiveKind.Charge) || warrior.Traits.Has(PassiveKind.Onslaught)))
        {
            warrior.NextBlow = Round + RoundsPerSecond;
            warrior.Motion = Motion.Strikes;
            ChargeInto(warrior, target);
            AfterBlow(warrior);
            return;
        }

        if (Round < warrior.NextBlow)
        {
            Rest(warrior);
            return;
        }

        warrior.NextBlow = Round + RoundsPerSecond;
        warrior.Motion = Motion.Strikes;
        warrior.Blows++;
        if (!Duel(warrior, target))
        {
            Strike(warrior, target);
        }

        AfterBlow(warrior);
    }

    private void AfterBlow(Warrior warrior)
    {
        SettleDeaths(warrior, 0);
        RunFreeCasts();
    }

    private void Strike(Warrior warrior, Warrior target)
    {
        var traits = warrior.Traits;
        var shoots = warrior.Arm is Arms.Archer or Arms.Tower or Arms.Turret;
        var type = shoots ? DamageType.Shot : DamageType.Melee;
        if (warrior.Blows % 4 == 0 && !warrior.IsMachine)
        {
            type = SpecialOf(warrior, shoots, type);
        }

        var plain = Fixed.Times(Swing(warrior, target, type, out var critical), Fixed.One + ReleaseGathered(warrior));
        if (critical && traits.Has(PassiveKind.DeadlyBlow))
        {
            ShowPassive(warrior, target, PassiveKind.DeadlyBlow);
        }

        if (DamageType.IsNormal(type))
        {
            BlowPassives(warrior, target);
        }

        Actions.Add(warrior.Id, ActionType.Attack, type);
        Hit(warrior, target,
            Resisted(target, type, Fixed.Times(plain, DamageType.IsNormal(type) ? Fixed.One : _rules.SpecialAttack(type))), type,
            critical ? 1 : 0);
        switch (type)
        {
            case DamageType.Thrust:
                HitAround(warrior, target, _rules.Damage.ThrustRadius, Fixed.Times(plain, Tuning.SideHit), type);
                break;
            case DamageType.ArrowStorm:
                HitAround(warrior, target, _rules.Damage.SplashRadius, plain / 2, type);
                break;
            case DamageType.PiercingShot when Behind(warrior, target) is { } behind:
                Hit(warrior, behind, Resisted(behind, type, Fixed.Times(plain, Tuning.SideHit)), type, 0);
                break;
        }

        Aftermath(warrior, type);
        if (DamageType.IsNormal(type))
        {
            MoreThanABlow(warrior, target, plain, type);
        }
    }

    private static int SpecialOf(Warrior warrior, bool shoots, int type)
    {
        var traits = warrior.Traits;
        return shoots
            ? traits.Has(PassiveKind.PiercingShot) ? DamageType.PiercingShot
                : traits.Has(PassiveKind.ArrowStorm) ? DamageType.ArrowStorm
                : type
            : traits.Has(PassiveKind.Thrust) ? DamageType.Thrust : traits.Has(PassiveKind.Cleave) ? DamageType.Cleave : type;
    }

    // The resisting kinds follow the attacking ones.
    private static long Resisted(Warrior target, int type, long damage)
    {
        var kind = type switch
        {
            DamageType.Thrust => PassiveKind.Thrust,
            DamageType.Cleave => PassiveKind.Cleave,
            DamageType.CounterCharge => PassiveKind.CounterCharge,
            DamageType.PiercingShot => PassiveKind.PiercingShot,
            DamageType.ArrowStorm => PassiveKind.ArrowStorm,
            DamageType.Charge => PassiveKind.Charge,
            DamageType.Onslaught => PassiveKind.Onslaught,
            _ => -1,
        };
        return kind < 0 ? damage : Fixed.Times(damage, Math.Max(0, Fixed.One - target.Traits.Value(kind + 1)));
    }

    private void ChargeInto(Warrior rider, Warrior target)
    {
        var onslaught = rider.Traits.Has(PassiveKind.Onslaught);
        var type = onslaught ? DamageType.Onslaught : DamageType.Charge;
        var damage = Resisted(target, type, Fixed.Times(Swing(rider, target, type, out _), _rules.SpecialAttack(type)));
        damage = target.State == WarriorState.Fighting && target.Target != rider ? Fixed.Times(damage, Tuning.SideCharge) : damage;
        var answer = target.Traits.Has(PassiveKind.CounterCharge) && target.StunnedUntil <= Round
            && _random.Chance(target.Traits.Of(PassiveKind.CounterCharge).Chance);
        Actions.Add(rider.Id, ActionType.Attack, type);
        Hit(rider, target, answer ? damage / 2 : damage, type, 0);
        if (onslaught)
        {
            HitAround(rider, target, Tuning.OnslaughtRadius, damage / 2, type);
        }

        Aftermath(rider, type);
        if (answer && target.Hp > 0)
        {
            var counter = Fixed.Times(Swing(target, rider, DamageType.CounterCharge, out _),
                _rules.SpecialAttack(DamageType.CounterCharge));
            Actions.Add(target.Id, ActionType.Attack, DamageType.CounterCharge);
            Hit(target, rider, Resisted(rider, DamageType.CounterCharge, counter), DamageType.CounterCharge, 0);
            Aftermath(target, DamageType.CounterCharge);
        }
        else if (!onslaught)
        {
            Stun(target, Tuning.StaggerRounds);
        }
    }

    private void Stun(Warrior warrior, int rounds)
    {
        if (warrior.IsMachine || warrior.Traits.Has(PassiveKind.Unmovable))
        {
            return;
        }

        warrior.StunnedUntil = Math.Max(warrior.StunnedUntil, Round + rounds);
        if (warrior.Traits.Has(PassiveKind.Gathering))
        {
            ShowGathering(warrior, 2);
            warrior.GatheredFrom = Round;
        }
    }

    private void BlowUp(Warrior machine)
    {
        Actions.Add(machine.Id, ActionType.Attack, DamageType.Real);
        foreach (var enemy in machine.Army.Enemy.Warriors)
        {
            if (IsOnField(enemy) && IsNear(machine, enemy, _rules.Damage.BombRadius))
            {
                Hit(machine, enemy, 2 * Base(machine, enemy), DamageType.Real, 0);
            }
        }

        Actions.DropIfEmpty();
        Aftermath(machine, DamageType.Real);
        Kill(machine, null);
        RunFreeCasts();
    }

    private void HitAround(Warrior warrior, Warrior centre, long radius, long damage, int type)
    {
        foreach (var enemy in centre.Army.Warriors)
        {
            if (enemy != centre && CanBeAttacked(enemy) && IsNear(centre, enemy, radius))
            {
                Hit(warrior, enemy, Resisted(enemy, type, damage), type, 0);
            }
        }
    }

    // The nearest enemy on the arrow's line beyond the target.
    private Warrior? Behind(Warrior archer, Warrior target)
    {
        var (dx, dy) = (target.X - archer.X, target.Y - archer.Y);
        var distance = Fixed.Distance(dx, dy);
        if (distance == 0)
        {
            return null;
        }

        Warrior? best = null;
        var nearest = _rules.Damage.LongShotRange;
        foreach (var enemy in target.Army.Warriors)
        {
            if (enemy == target || !CanBeAttacked(enemy))
            {
                continue;
            }

            var (ex, ey) = (enemy.X - archer.X, enemy.Y - archer.Y);
            var along = ((ex * dx) + (ey * dy)) / distance;
            var aside = Math.Abs((ex * dy) - (ey * dx)) / distance;
            if (along > distance && along <= nearest && aside <= Tuning.ArrowWidth)
            {
                (best, nearest) = (enemy, along);
            }
        }

        return best;
    }

    private static bool IsNear(Warrior one, Warrior other, long radius)
    {
        var (dx, dy) = (other.X - one.X, other.Y - one.Y);
        return (dx * dx) + (dy * dy) <= radius * radius;
    }

    // Two generals who attack each other may fight a duel.
    private bool Duel(Warrior warrior, Warrior target)
    {
        if (!warrior.IsGeneral || !target.IsGeneral || target.Target != warrior || target.State != WarriorState.Fighting)
        {
            return false;
        }

        var chance = Fixed.Times(warrior.Traits.DuelChance + target.Traits.DuelChance, Fixed.One + _weather.Duel);
        if (chance <= 0 || warrior.Duels.Contains(target.Id) || !_random.Chance(chance))
        {
            return false;
        }

        warrior.Duels.Add(target.Id);
        target.Duels.Add(warrior.Id);
        var wins = _random.Chance(Fixed.Share(warrior.Force, warrior.Force + target.Force));
        var (winner, loser) = wins ? (warrior, target) : (target, warrior);
        if (winner.Traits.DuelLoss > 0)
        {
            ExtraHit(winner, loser, loser.MaxHp * Math.Min(winner.Traits.DuelLoss, 100) / 100, DamageType.Real, 0);
        }

        return true;
    }
}
