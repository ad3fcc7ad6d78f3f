namespace Battle;

public sealed partial class CardBattle
{
    private readonly List<(int Place, int Piece, int Part)> _setPieces = [];
    private readonly int[] _shownRounds = new int[2];

    private void ApplySkill(FreeCast cast, Skill skill)
    {
        var caster = cast.Caster;
        _setPieces.Clear();
        for (var part = 0; part < 2; part++)
        {
            if (skill.Parts[part].Type != 0 && Reaches(part))
            {
                ApplyLasting(cast, part, skill.Parts[part]);
            }
        }

        Actions.Add(caster.Id, ActionType.SkillCast, skill.Id);
        foreach (var (place, piece, part) in _setPieces)
        {
            Actions.AddTarget(0, part, place, piece);
        }

        // The view follows the last target, so the main part comes last.
        for (var part = 1; part >= 0; part--)
        {
            foreach (var target in _picked[part])
            {
                Actions.AddTarget(target.Id, part, 0, _shownRounds[part]);
            }
        }

        for (var part = 0; part < 2; part++)
        {
            if (skill.Parts[part].Type != 0)
            {
                ApplyAtOnce(cast, part, skill.Parts[part]);
            }
        }

        // The weather helps whoever comes after the skill, not the skill itself.
        for (var part = 0; part < 2; part++)
        {
            if (skill.Parts[part].Weather != 0 && _picked[part].Count > 0)
            {
                BringWeather(skill.Parts[part].Weather, Math.Max(_shownRounds[part], Tuning.LeastWeather));
            }
        }
    }

    private static long CasterValue(Warrior caster, int kind) => kind switch
    {
        1 or 11 => caster.Intelligence,
        2 or 12 => caster.Force,
        3 or 13 => caster.Troops,
        _ => 0,
    };

    private static int RoundsOf(Warrior caster, SkillPart part)
    {
        var (rounds, added) = part.Duration(caster.Intelligence);
        return Lengthened(caster, rounds + added + (caster.Army.SoulReleases > 0 ? part.RoundsWithSoul : 0));
    }

    private static int Lengthened(Warrior caster, int rounds) =>
        (int)Math.Clamp(Fixed.Times(rounds, Fixed.One + caster.Traits.Value(PassiveKind.LongSkills)), 0, Tuning.LastRound);

    private long ConditionOf(
        SkillPart part, Warrior caster, Warrior target, int skill, int targets, out SkillCondition? condition)
    {
        if (!_rules.Conditions.TryGetValue(part.Condition, out condition))
        {
            return 0;
        }

        var effect = ConditionFor(condition, caster, target, targets);
        _lastConditions[(target.Id, skill, part.Condition)] = effect;
        return effect;
    }

    private void ApplyLasting(FreeCast cast, int index, SkillPart part)
    {
        var caster = cast.Caster;
        var rounds = RoundsOf(caster, part);
        _shownRounds[index] = rounds;
        if (part.TiredRounds > 0)
        {
            caster.Army.TiredRounds = Math.Max(caster.Army.TiredRounds, part.TiredRounds);
        }

        GainMorale(part.Morale > 0 ? caster.Army : caster.Army.Enemy, part.Morale);
        SetEquipment(caster, index, part);
        foreach (var unit in part.Summons)
        {
            Summon(caster, unit);
        }

        foreach (var target in _picked[index])
        {
            ApplyLasting(cast, index, part, target, rounds);
        }
    }

    private void ApplyLasting(FreeCast cast, int index, SkillPart part, Warrior target, int rounds)
    {
        var caster = cast.Caster;
        var effect = ConditionOf(part, caster, target, cast.Skill, _picked[index].Count, out var condition);
        long With(bool impact, long value) => impact ? Fixed.Times(value, Fixed.One + effect) : value;
        var weakens = (part.Type & SkillPart.Weaken) != 0;
        var length = (int)With(condition is { Time: true }, rounds);
        length = weakens ? Shortened(target, length, part.RoundsLostToClearHead) : length;
        var value = CasterValue(caster, part.CasterValue);
        var strength = Fixed.One + caster.Traits.Value(PassiveKind.SkillPower);

        var buff = Buff.For(cast.Skill, index, Round + length, caster) with
        {
            Weakens = weakens,
            Strengthens = (part.Type & SkillPart.Strengthen) != 0,
            Speed = Fixed.Times(With(condition is { Speed: true }, part.Speed), strength),
            Passive = part.Passive,
        };
        (buff.ForceFactor, buff.ForceMore) = Change(part, part.ForceEffect, condition is { Force: true } ? effect : 0, value, strength);
        (buff.IntelligenceFactor, buff.IntelligenceMore) = Change(part, part.IntelligenceEffect,
            condition is { Intelligence: true } ? effect : 0, value, strength);
        if (rounds >= Tuning.LongEffect && (part.Type & (SkillPart.Damage | SkillPart.Cure)) != 0)
        {
            buff.Until = Round + Math.Max(length, RoundsPerSecond);
            // A target on which the effect lasts longer than usual feels it more often, not more weakly.
            var (usual, added) = part.Duration(caster.Intelligence);
            var ticks = Math.Max(1, (usual + added) / RoundsPerSecond);
            buff.NextTick = Round + RoundsPerSecond;
            buff.DamageType = DamageType.OfSkill(part.DamageType);
            buff.DamagePerTick = (part.Type & SkillPart.Damage) != 0
                ? DamageOf(part, caster, target, cast.Power, effect, condition, true) / ticks
                : 0;
            buff.CurePerTick = (part.Type & SkillPart.Cure) != 0
                ? CureOf(part, caster, cast.Power, effect, condition) / ticks
                : 0;
        }

        var shield = part.HasSpecial && part.Special == Special.Shield
            ? Fixed.Times(With(condition is { Troops: true }, part.SpecialA * value), strength)
            : 0;
        var lasts = buff.Speed != 0 || buff.Passive != 0
            || buff.ForceFactor != Fixed.One || buff.ForceMore != 0
            || buff.IntelligenceFactor != Fixed.One || buff.IntelligenceMore != 0
            || buff.DamagePerTick != 0 || buff.CurePerTick != 0 || shield > 0;
        if (buff.Until > Round && lasts && MakeRoom(target, ref buff, part.OnRepeat))
        {
            AddBuff(target, buff, shield, strength);
        }

        if (part.HasSpecial)
        {
            ApplySpecial(caster, target, part);
        }
    }

    private static (long Factor, long More) Change(SkillPart part, long effect, long condition, long value, long strength) =>
        effect == 0 ? (Fixed.One, 0)
        : part.Factors ? (Math.Max(0, Fixed.One + Fixed.Times(effect + condition - Fixed.One, strength)), 0)
        : (Fixed.One, Fixed.Times(Fixed.Times(value, effect + condition), strength));

    private void ApplySpecial(Warrior caster, Warrior target, SkillPart part)
    {
        var rounds = Lengthened(caster, part.SpecialA);
        rounds = part.Special is Special.Stun or Special.Silence or Special.Taunt or Special.Seal
            ? Shortened(target, rounds)
            : rounds;
        switch (part.Special)
        {
            case Special.Stun:
                Stun(target, rounds);
                break;
            case Special.Silence:
                target.SilentUntil = Math.Max(target.SilentUntil, Round + rounds);
                break;
            case Special.Untouchable:
                target.UntouchableUntil = Math.Max(target.UntouchableUntil, Round + rounds);
                break;
            case Special.SkillProof:
                target.SkillProofUntil = Math.Max(target.SkillProofUntil, Round + rounds);
                break;
            case Special.Cleanse:
                EndBuffs(target, static buff => buff.Weakens);
                target.StunnedUntil = target.SilentUntil = target.HeldUntil = 0;
                break;
            case Special.Strip:
                EndBuffs(target, static buff => buff.Strengthens);
                break;
            case Special.Push:
                Push(target, caster, part.SpecialA * Fixed.Unit);
                break;
            case Special.Taunt:
                (target.Taunter, target.TauntedUntil) = (caster, Round + rounds);
                break;
            case Special.Seal:
                Seal(target, rounds, false);
                break;
        }
    }

    private void ApplyAtOnce(FreeCast cast, int index, SkillPart part)
    {
        var caster = cast.Caster;
        if (_shownRounds[index] >= Tuning.LongEffect && _picked[index].Count > 0)
        {
            return;
        }

        var type = DamageType.OfSkill(part.DamageType);
        if ((part.Type & SkillPart.Damage) != 0)
        {
            Actions.Add(caster.Id, ActionType.Attack, type);
            foreach (var target in _picked[index])
            {
                var effect = ConditionOf(part, caster, target, cast.Skill, _picked[index].Count, out var condition);
                Hit(caster, target, DamageOf(part, caster, target, cast.Power, effect, condition, false), type, 0, 1);
            }

            Actions.DropIfEmpty();
            Aftermath(caster, type);
        }

        if ((part.Type & SkillPart.Cure) != 0)
        {
            Actions.Add(caster.Id, ActionType.Cure);
            foreach (var target in _picked[index])
            {
                var effect = ConditionOf(part, caster, target, cast.Skill, _picked[index].Count, out var condition);
                Heal(caster, target, CureOf(part, caster, cast.Power, effect, condition), 1);
            }

            Actions.DropIfEmpty();
        }
    }

    private long DamageOf(
        SkillPart part, Warrior caster, Warrior target, long power, long effect, SkillCondition? condition, bool tick)
    {
        var type = DamageType.OfSkill(part.DamageType);
        var (own, other) = type == DamageType.ForceSkill
            ? (caster.Force, target.Force)
            : (caster.Intelligence, target.Intelligence);
        var rules = _rules.Damage;
        var wit = Math.Min(rules.WitBase + Fixed.Times(rules.WitShare, Fixed.Share(own, own + other)), rules.WitLimit);
        var damage = Fixed.Times(Fixed.Times(part.DamageFor(CasterValue(caster, part.CasterValue)), wit), rules.SkillRatio);
        damage = condition is { Damage: true } ? Fixed.Times(damage, Fixed.One + effect) : damage;
        return Temper(caster, target, Fixed.Times(damage, power), type, tick);
    }

    private long CureOf(SkillPart part, Warrior caster, long power, long effect, SkillCondition? condition)
    {
        var cure = Fixed.Times(part.CureFor(caster.Intelligence),
            Fixed.One + _weather.Cure + caster.Traits.Value(PassiveKind.SkillPower));
        cure = condition is { Cure: true } ? Fixed.Times(cure, Fixed.One + effect) : cure;
        return Fixed.Times(cure, power);
    }

    private void Summon(Warrior caster, SummonedUnit unit)
    {
        if (_byId.Count >= MostWarriors || !Arms.IsKnown(unit.MiliType))
        {
            return;
        }

        var tactic = _rules.TacticOf(unit.Tactic);
        var side = caster.Setup.Side;
        var summoned = NewWarrior(
            new WarriorSetup
            {
                Side = side,
                CsvId = unit.CsvId,
                MiliType = unit.MiliType,
                Tactic = unit.Tactic,
                Level = Math.Max(1, caster.Setup.Level),
                Gender = caster.Setup.Gender,
                Nation = caster.Setup.Nation,
            },
            _nextId[side]++);
        summoned.Summoned = true;
        summoned.BaseSpeed = tactic.Speed;
        var strength = Fixed.One + caster.Traits.Value(PassiveKind.SkillPower);
        summoned.BaseForce = Fixed.Times(caster.BaseForce * unit.Force / 100, strength);
        summoned.BaseIntelligence = Fixed.Times(caster.BaseIntelligence * unit.Intelligence / 100, strength);
        summoned.Troops = Fixed.Times(caster.Troops * unit.Troops / 100, strength);
        summoned.EndRound = unit.Rounds > 0 ? Round + unit.Rounds : 0;
        // Left and right of the caster in turn.
        Enter(summoned, caster.X, caster.Y + ((summoned.Slot % 2 == 0 ? 1 : -1) * Tuning.RoomBetween));
        ShowSummon(summoned, caster);
        CastByPassive(summoned, PassiveKind.CastOnArrival);
    }

    private void Enter(Warrior warrior, long x, long y)
    {
        (warrior.X, warrior.Y) = (Math.Clamp(x, -_fieldX, _fieldX), Math.Clamp(y, -_fieldY, _fieldY));
        (warrior.StartX, warrior.StartY) = (warrior.X, warrior.Y);
        warrior.State = WarriorState.Seeking;
        warrior.ArrivalRound = Round;
        warrior.Leg = LastLeg;
        Equip(warrior);
        RefreshValues(warrior);
        _armiesGrew = true;
    }
}
