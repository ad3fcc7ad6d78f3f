namespace Battle;

public sealed partial class CardBattle
{
    private bool _traitsChanged = true;
    private bool _traitsMove;

    // Passives are added up when something changed, not with every blow.
    private void RefreshTraits()
    {
        _traitsChanged = false;
        _traitsMove = false;
        foreach (var warrior in _order)
        {
            warrior.Traits.Clear();
        }

        foreach (var owner in _order)
        {
            if (owner.IsAlive)
            {
                GivePassives(owner);
            }
        }

        foreach (var warrior in _order)
        {
            foreach (var (kind, value) in warrior.Bonuses)
            {
                warrior.Traits.Add(kind, new PassiveValues(value, 0, 0, 0), 0);
            }

            RefreshValues(warrior);
        }

        foreach (var army in (ReadOnlySpan<Army>)[_first, _second])
        {
            army.MoraleGain = army.SumOf(PassiveKind.MoraleGain);
            army.HasGuards = army.SumOf(PassiveKind.Bodyguard) + army.SumOf(PassiveKind.Cover) > 0;
            army.HasSharers = army.SumOf(PassiveKind.SharedPain) > 0;
        }
    }

    private void GivePassives(Warrior owner)
    {
        for (var at = 0; at < owner.Passives.Count; at++)
        {
            var held = owner.Passives[at];
            var row = held.Row;
            _traitsMove |= row.RenewRounds > 0 || row.Range > 0 || row.Kind is PassiveKind.Inspiration or PassiveKind.LateSpeed
                || held.SealedUntil > Round || held.Until > 0;
            if (!IsInForce(owner, held) || IsOutranked(owner, at))
            {
                continue;
            }

            if (row.Target == 0 && !row.Team && row.Kind != PassiveKind.Inspiration)
            {
                if (Admits(row, owner))
                {
                    owner.Traits.Add(row, held.Values);
                }

                continue;
            }

            var army = row.Target == 2 && !row.Team ? owner.Army.Enemy : owner.Army;
            var radius = row.Kind == PassiveKind.Inspiration ? held.Values.Range / 10 : row.Range * Fixed.Unit;
            foreach (var warrior in army.Warriors)
            {
                if (warrior.IsAlive && Admits(row, warrior) && (radius <= 0 || IsNear(owner, warrior, radius)))
                {
                    warrior.Traits.AddFromOther(row, held.Values);
                }
            }
        }
    }

    private static bool Admits(PassiveRow row, Warrior warrior) => row.Arm is < 1 or > 3 || warrior.Arm == row.Arm - 1;

    private bool IsInForce(Warrior owner, in HeldPassive held) =>
        !held.Off && held.SealedUntil <= Round && (held.Until == 0 || held.Until > Round)
        && (!held.FromSoul || owner.Army.SoulReleases > 0)
        && (held.Row.RenewRounds <= 0 || held.Row.KeepRounds <= 0 || Round % held.Row.RenewRounds < held.Row.KeepRounds);

    // Of a warrior's own passives of one kind only the highest counts, and only once. Lent or awakened ones are added to it.
    private bool IsOutranked(Warrior owner, int place)
    {
        var held = owner.Passives[place];
        for (var at = 0; at < owner.Passives.Count && held.IsOwn; at++)
        {
            var other = owner.Passives[at];
            if (other.IsOwn && other.Row.Kind == held.Row.Kind
                && (other.Row.Level > held.Row.Level || (other.Row.Id == held.Row.Id && at < place)) && IsInForce(owner, other))
            {
                return true;
            }
        }

        return false;
    }

    private void RefreshValues(Warrior warrior)
    {
        var (force, intelligence) = (warrior.BaseForce, warrior.BaseIntelligence);
        intelligence += warrior.Growths * warrior.Traits.Value(PassiveKind.GrowingWit) / 10;
        long speed = 0;
        warrior.Exposure = warrior.Recovery = 0;
        foreach (var buff in warrior.Buffs)
        {
            force = Fixed.Times(force, buff.ForceFactor) + buff.ForceMore;
            intelligence = Fixed.Times(intelligence, buff.IntelligenceFactor) + buff.IntelligenceMore;
            speed += buff.Speed;
            warrior.Exposure += buff.Exposure;
            warrior.Recovery += buff.Recovery;
        }

        force += Fixed.Times(intelligence, warrior.Traits.Value(PassiveKind.WitIntoForce));
        warrior.Force = Math.Max(0, Fixed.Times(force, Fixed.One + _weather.Force));
        warrior.Intelligence = Math.Max(0, Fixed.Times(intelligence, Fixed.One + _weather.Intelligence));
        warrior.NotePeaks();

        var late = warrior.Traits.Of(PassiveKind.LateSpeed);
        speed += warrior.Traits.Speed + _weather.Speed + warrior.Traits.Value(PassiveKind.Swift)
            + warrior.Traits.Value(PassiveKind.StartSpeed);
        speed += Round >= late.Param / Fixed.One ? late.Value : 0;
        speed = warrior.Traits.Has(PassiveKind.Unslowed) ? Math.Max(0, speed) : speed;
        warrior.Step = Fixed.Times(warrior.BaseSpeed, Math.Max(0, Fixed.One + speed)) / RoundsPerSecond;
        warrior.Range = Math.Max(Fixed.Unit,
            warrior.BaseRange + ((warrior.Traits.Range + warrior.Traits.Value(PassiveKind.LongReach)) / 10));
    }

    private void CheckPreconditions(Warrior warrior)
    {
        for (var at = 0; at < warrior.Passives.Count; at++)
        {
            var held = warrior.Passives[at];
            if (held.Row.Precondition != 0 && _rules.Preconditions.TryGetValue(held.Row.Precondition, out var condition))
            {
                held.Off = !IsMet(condition, condition.Enemy ? warrior.Army.Enemy : warrior.Army);
                warrior.Passives[at] = held;
            }
        }
    }

    private static bool IsMet(Precondition condition, Army army)
    {
        int Count(Func<Warrior, bool> test) => army.Warriors.Count(warrior => warrior.IsGeneral && test(warrior));
        var (wanted, least) = (condition.Param1, Math.Max(1, condition.Param2));
        return condition.Type switch
        {
            1 => Count(warrior => warrior.Arm == wanted) >= least,
            2 => Count(warrior => warrior.Setup.Nation == wanted) >= least,
            3 => Count(warrior => warrior.Setup.TroopId == wanted) >= least,
            4 => Count(warrior => warrior.Setup.Genre == wanted) >= least,
            5 => Count(warrior => warrior.Setup.Quality >= wanted) >= least,
            6 => Count(warrior => warrior.Setup.Gender == wanted) >= least,
            7 => new[] { condition.Param1, condition.Param2, condition.Param3, condition.Param4, condition.Param5 }
                .All(id => id == 0 || army.Warriors.Exists(warrior => warrior.Setup.TroopId == id)),
            8 => Count(_ => true) < army.Enemy.Warriors.Count(warrior => warrior.IsGeneral),
            _ => true,
        };
    }

    private void ShowPassive(Warrior owner, Warrior target, int kind)
    {
        Actions.Add(owner.Id, ActionType.PassiveSkill, owner.Traits.Row(kind));
        Actions.AddTarget(target.Id);
    }

    private void BeginPassives()
    {
        foreach (var warrior in _order)
        {
            if (warrior.IsAlive)
            {
                GiveShield(warrior, PassiveKind.StartShield);
                CastByPassive(warrior, PassiveKind.CastAtStart);
            }
        }
    }

    private void PassivesBelowHalf(Warrior warrior)
    {
        // Shown with the next round's upkeep: the blow that caused it isn't over yet.
        warrior.WantsHalfShield = warrior.Traits.Has(PassiveKind.HalfShield);
        CastByPassive(warrior, PassiveKind.CastBelowHalf);
    }

    private void PassivesOnDeath(Warrior fallen, Warrior? killer)
    {
        CastByPassive(fallen, PassiveKind.CastAtDeath);
        if (fallen.Traits.Has(PassiveKind.DyingSkill))
        {
            _freeCasts.Add(new FreeCast(fallen, fallen.Setup.Skill, 1, Fixed.One));
        }

        if (killer != null && killer.Army != fallen.Army)
        {
            killer.Kills++;
            GainRage(killer, _rules.Damage.RagePerKill);
            CastByPassive(killer, PassiveKind.CastAtFirstKill);
        }

        foreach (var friend in fallen.Army.Warriors)
        {
            if (friend.IsAlive && fallen.IsGeneral)
            {
                CastByPassive(friend, PassiveKind.CastWhenFriendFalls);
            }
        }
    }

    /// <summary>Casts the skill that a passive names, once for each occasion.</summary>
    private void CastByPassive(Warrior warrior, int kind)
    {
        if (!warrior.Traits.Has(kind))
        {
            return;
        }

        var values = warrior.Traits.Of(kind);
        var bit = kind is >= PassiveKind.CastAtStart and <= PassiveKind.LastOfThem ? 1u << (kind - PassiveKind.CastAtStart) : 0;
        if ((warrior.SpentCasts & bit) == 0 && (bit != 0 || _random.Chance(values.Chance)))
        {
            warrior.SpentCasts |= bit;
            _freeCasts.Add(new FreeCast(warrior, (int)(values.Value / Fixed.One), 1, Fixed.One, warrior.Traits.Row(kind)));
        }
    }

    private void WorkSlowPassives()
    {
        for (var at = 0; at < _order.Count; at++)
        {
            var warrior = _order[at];
            if (!IsOnField(warrior))
            {
                continue;
            }

            var traits = warrior.Traits;
            if (traits.Has(PassiveKind.GrowingWit) && warrior.Growths < 20)
            {
                warrior.Growths++;
                RefreshValues(warrior);
            }

            if (traits.Has(PassiveKind.Area))
            {
                BurnArea(warrior);
            }

            var every = traits.Has(PassiveKind.FreeSkill) ? traits.Of(PassiveKind.FreeSkill).Param / Fixed.One : 0;
            if (every > 0 && Round % Math.Max(RoundsPerSecond, every / RoundsPerSecond * RoundsPerSecond) == 0)
            {
                _freeCasts.Add(new FreeCast(warrior, warrior.Setup.Skill, 1, Fixed.One));
            }
        }

        RunFreeCasts();
    }

    private void BurnArea(Warrior warrior)
    {
        Actions.Add(warrior.Id, ActionType.Attack, DamageType.Skill);
        foreach (var enemy in warrior.Army.Enemy.Warriors)
        {
            if (CanBeAttacked(enemy) && IsNear(warrior, enemy, warrior.Range))
            {
                var damage = Fixed.Times(warrior.Intelligence, warrior.Traits.Value(PassiveKind.Area));
                Hit(warrior, enemy, Temper(warrior, enemy, damage, DamageType.Skill, true), DamageType.Skill,
                    warrior.Traits.Row(PassiveKind.Area));
            }
        }

        Actions.DropIfEmpty();
        Aftermath(warrior, DamageType.Skill);
        SettleDeaths(warrior, 0);
    }

    private void ShowGathering(Warrior warrior, int status) =>
        ShowCharge(warrior, status, warrior.Traits.Row(PassiveKind.Gathering), Round - warrior.GatheredFrom,
            (int)(warrior.Traits.Of(PassiveKind.Gathering).Param / Fixed.One));

    // What a warrior gathered goes into one blow.
    private long ReleaseGathered(Warrior warrior)
    {
        if (!warrior.Traits.Has(PassiveKind.Gathering)
            || Round - warrior.GatheredFrom < warrior.Traits.Of(PassiveKind.Gathering).Param / Fixed.One)
        {
            return 0;
        }

        ShowGathering(warrior, 1);
        warrior.GatheredFrom = Round;
        return warrior.Traits.Value(PassiveKind.Gathering);
    }

    private void ShowCharge(Warrior warrior, int status, int skill, int count, int limit)
    {
        Actions.Add(warrior.Id, ActionType.Charge, status);
        Actions.AddTarget(skill, Math.Min(count, limit), limit);
    }

    // What a normal blow does besides hurting.
    private void BlowPassives(Warrior warrior, Warrior target)
    {
        var traits = warrior.Traits;
        if (traits.Has(PassiveKind.Hamstring) && _random.Chance(traits.Of(PassiveKind.Hamstring).Chance))
        {
            ShowPassive(warrior, target, PassiveKind.Hamstring);
            var slow = Buff.For(0, 0, Round + Tuning.SlowRounds, warrior) with
            {
                Speed = -traits.Value(PassiveKind.Hamstring),
                Weakens = true,
            };
            target.Buffs.Add(slow);
            RefreshValues(target);
        }

        if (traits.Has(PassiveKind.SealBlow) && _random.Chance(traits.Of(PassiveKind.SealBlow).Chance))
        {
            Seal(target, Tuning.SealRounds, true);
        }

        CastByPassive(warrior, PassiveKind.CastOnBlow);
    }

    private void Seal(Warrior target, int rounds, bool onlyOne)
    {
        for (var at = 0; at < target.Passives.Count; at++)
        {
            var held = target.Passives[at];
            if (held.Row.CanSeal && held.SealedUntil <= Round)
            {
                held.SealedUntil = Round + rounds;
                target.Passives[at] = held;
                _traitsChanged = true;
                if (onlyOne)
                {
                    return;
                }
            }
        }
    }

    private void MoreThanABlow(Warrior warrior, Warrior target, long plain, int type)
    {
        var traits = warrior.Traits;
        var magic = type == DamageType.Shot ? PassiveKind.MagicShot : PassiveKind.MagicBlow;
        if (traits.Has(magic) && target.Hp > 0)
        {
            ExtraHit(warrior, target,
                Temper(warrior, target, Fixed.Times(warrior.Intelligence, traits.Value(magic)), DamageType.Skill, false),
                DamageType.Skill, traits.Row(magic));
        }

        if (traits.Has(PassiveKind.RealBlow) && target.Hp > 0)
        {
            ExtraHit(warrior, target, Fixed.Times(warrior.Force, traits.Value(PassiveKind.RealBlow)), DamageType.Real, 0);
        }

        var splash = type == DamageType.Shot ? PassiveKind.SplashShot : PassiveKind.SplashBlow;
        if (traits.Has(splash))
        {
            var values = traits.Of(splash);
            Actions.Add(warrior.Id, ActionType.Attack, DamageType.Real);
            HitAround(warrior, target, values.Range > 0 ? values.Range / 10 : _rules.Damage.SplashRadius,
                Fixed.Times(plain, values.Value), DamageType.Real);
            Actions.DropIfEmpty();
            Aftermath(warrior, DamageType.Real);
        }

        if (traits.Has(PassiveKind.FurtherTarget) && RandomEnemy(warrior, target) is { } further)
        {
            ExtraHit(warrior, further, Fixed.Times(plain, traits.Value(PassiveKind.FurtherTarget)), DamageType.Real, 0);
        }
    }

    private void ExtraHit(Warrior warrior, Warrior target, long damage, int type, int row)
    {
        Actions.Add(warrior.Id, ActionType.Attack, type);
        Hit(warrior, target, damage, type, row, 1);
        Aftermath(warrior, type);
    }

    private Warrior? RandomEnemy(Warrior warrior, Warrior but)
    {
        var count = 0;
        Warrior? chosen = null;
        foreach (var enemy in warrior.Army.Enemy.Warriors)
        {
            if (enemy != but && CanBeAttacked(enemy) && _random.Below(++count) == 0)
            {
                chosen = enemy;
            }
        }

        return chosen;
    }
}
