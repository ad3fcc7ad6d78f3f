namespace Battle;

/// <summary>A cast that costs nothing and follows from something else.</summary>
/// <param name="Passive">The row of the talent that casts it; 0 when none does.</param>
internal readonly record struct FreeCast(Warrior Caster, int Skill, int Depth, long Power, int Passive = 0);

public sealed partial class CardBattle
{
    private const int Slots = 15;

    private readonly List<FreeCast> _freeCasts = [];

    // Who casts: the player, the record, or the side by itself. At most one skill per side and round.
    private void CastSkills(Army army, int requested)
    {
        if (IsReplay)
        {
            CastQueued(army);
        }
        else if (army == _red && IsReported)
        {
            CastReported();
        }
        else
        {
            // The player's request comes before the army's own choice.
            var isManual = army == _red && IsManual;
            if (!CastRequested(army, requested, ofFriend: false) && !isManual)
            {
                CastByItself(army);
            }

            CastRequested(army, requested, ofFriend: true);
            CastNeutrals(army, !isManual);
        }

        RunFreeCasts();
    }

    private void CastQueued(Army army)
    {
        foreach (var queue in _queued)
        {
            foreach (var cast in queue)
            {
                if (cast.Round == Round && _byId.TryGetValue(cast.Caster, out var caster) && caster.Army == army
                    && CanCast(caster))
                {
                    CastOwn(caster);
                }
            }
        }
    }

    // A report is not trusted: one general a round, the friend once, and neutral troops only in their turn.
    private void CastReported()
    {
        if (ReportedCaster(0, false) is { } general)
        {
            CastOwn(general);
        }

        if (ReportedCaster(2, true) is { OwnCasts: 0 } friend)
        {
            CastOwn(friend);
        }

        if (IsNeutralsTurn && ReportedCaster(2, false) is { } neutral)
        {
            CastOwn(neutral);
        }
    }

    private Warrior? ReportedCaster(int side, bool isFriend)
    {
        foreach (var cast in _queued[side])
        {
            if (cast.Round == Round && _byId.TryGetValue(cast.Caster, out var caster) && caster.Setup.Side == side
                && IsFriend(caster) == isFriend)
            {
                return CanCast(caster) ? caster : null;
            }
        }

        return null;
    }

    private bool IsNeutralsTurn =>
        Round >= Tuning.NeutralFirstCast && (Round - Tuning.NeutralFirstCast) % Tuning.NeutralCastEvery == 0;

    private bool CastRequested(Army army, int requested, bool ofFriend) =>
        _byId.TryGetValue(requested, out var caster) && caster.Army == army && CanCast(caster) && IsFriend(caster) == ofFriend
        && (ofFriend ? caster.OwnCasts == 0 : caster.Setup.Side != 2) && CastOwn(caster);

    private void CastNeutrals(Army army, bool withFriend)
    {
        foreach (var warrior in army.Warriors)
        {
            if (warrior.Setup.Side != 2 || !CanCast(warrior))
            {
                continue;
            }

            if (IsFriend(warrior) ? withFriend && Round >= Tuning.FriendCastRound && warrior.OwnCasts == 0 : IsNeutralsTurn)
            {
                CastOwn(warrior);
                return;
            }
        }
    }

    private static bool IsFriend(Warrior warrior) => warrior.State == WarriorState.OffField;

    private bool CanCast(Warrior warrior) =>
        (IsFriend(warrior) || (warrior.IsAlive && warrior.StunnedUntil <= Round
            && warrior.SilentUntil <= Round && warrior.ChargingSkill == 0))
        && _rules.Skills.ContainsKey(warrior.Setup.Skill);

    /// <summary>A side that casts by itself saves its morale for the one whose turn it is.</summary>
    private void CastByItself(Army army)
    {
        if (Round < Tuning.FirstCastRound
            || (army.Planned is { } planned && CanCast(planned) && army.Morale < NeedOf(planned)))
        {
            return;
        }

        army.Planned = NextCaster(army);
        if (army.Planned is { } next && army.Morale >= NeedOf(next))
        {
            if (CastOwn(next))
            {
                EndTurn(next);
            }

            army.Planned = null;
        }
    }

    /// <summary>
    /// How many slots the caster's own is behind the army's next one. Casters without a slot come last, by their troops' places.
    /// </summary>
    private static int TurnsUntil(Warrior caster)
    {
        var (slots, next) = caster.Setup.SkillOrder != 0
            ? (caster.Setup.SkillOrder, caster.Army.NextSlot)
            : (1 << (caster.Slot % Slots), caster.Army.NextPlace);
        var ahead = 0;
        while (ahead < Slots && (slots >> ((next + ahead) % Slots) & 1) == 0)
        {
            ahead++;
        }

        return caster.Setup.SkillOrder != 0 ? ahead : Slots + ahead;
    }

    private static void EndTurn(Warrior caster)
    {
        var (army, next) = (caster.Army, TurnsUntil(caster) + 1);
        if (caster.Setup.SkillOrder != 0)
        {
            army.NextSlot = (army.NextSlot + next) % Slots;
        }
        else
        {
            army.NextPlace = (army.NextPlace + next) % Slots;
        }
    }

    private long NeedOf(Warrior caster) => _rules.Skills[caster.Setup.Skill].Need;

    private long PriceOf(Warrior caster)
    {
        var factor = CostFactor > 0 ? Fixed.Rate(CostFactor) : Fixed.One;
        var price = Fixed.Times(NeedOf(caster), factor) + Fixed.Amount(CostMore);
        return Math.Max(0, Fixed.Times(price, Fixed.One - Math.Clamp(caster.Traits.Value(PassiveKind.CheapSkill), 0, Fixed.One)));
    }

    // A skill that only heals isn't worth casting for light losses.
    private bool IsWorthCasting(Warrior caster)
    {
        var parts = _rules.Skills[caster.Setup.Skill].Parts;
        if (parts[0].Type != SkillPart.Cure || (parts[1].Type & ~SkillPart.Cure) != 0)
        {
            return true;
        }

        foreach (var friend in caster.Army.Warriors)
        {
            if (friend.IsAlive && friend.HpShare < Tuning.HurtEnoughForCure)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>A warrior's own skill, for its price and on the record.</summary>
    private bool CastOwn(Warrior caster)
    {
        var free = caster.Setup.Side == 2;
        if ((!free && caster.Army.Morale < NeedOf(caster))
            || !Cast(new FreeCast(caster, caster.Setup.Skill, 0, Fixed.One), free ? 0 : PriceOf(caster)))
        {
            return false;
        }

        _casts[caster.Setup.Side].Add(new SkillCast(Round, caster.Id));
        CountForSoul(caster.Army, SoulEvent.Cast, 1);
        return true;
    }

    private void RunFreeCasts()
    {
        for (var at = 0; at < _freeCasts.Count; at++)
        {
            var cast = _freeCasts[at];
            if (cast.Depth <= Tuning.Nesting && _rules.Skills.ContainsKey(cast.Skill))
            {
                ShowPassive(cast.Caster, cast.Passive);
                Cast(cast);
            }
        }

        _freeCasts.Clear();
    }

    private bool Cast(FreeCast cast, long price = 0)
    {
        var (caster, skill) = (cast.Caster, _rules.Skills[cast.Skill]);
        if (!PickTargets(caster, skill, true))
        {
            return false;
        }

        GainMorale(caster.Army, -price);
        if (cast.Power == Fixed.One && ChargesUp(skill, out var part))
        {
            // A friend who isn't on the field has charged his skill before he comes.
            if (IsFriend(caster))
            {
                return Cast(cast with { Power = Charged(part.SpecialB, Math.Max(1, part.SpecialA)) });
            }

            caster.ChargingSkill = skill.Id;
            (caster.ChargingSince, caster.ChargingUntil, caster.ChargingPower) =
                (Round, Round + Math.Max(1, part.SpecialA), part.SpecialB);
            caster.OwnCasts++;
            return true;
        }

        ApplySkill(cast, skill);
        caster.Army.LastCastRound = Round;
        caster.OwnCasts += cast.Skill == caster.Setup.Skill ? 1 : 0;
        _lastCaster = caster;
        GainRage(caster, _rules.Damage.RagePerCast);
        FollowUp(cast, skill);
        SettleDeaths(caster, skill.Id);
        return true;
    }

    private static bool ChargesUp(Skill skill, out SkillPart charging)
    {
        charging = Array.Find(skill.Parts, static part => part.Type != 0 && part.HasSpecial && part.Special == Special.ChargeUp)!;
        return charging != null;
    }

    // Always above Fixed.One, which tells the shot from the aiming.
    private static long Charged(int power, int rounds) => Fixed.One + 1 + (power * 100L * rounds);

    private void WorkCharging(Warrior caster)
    {
        var (count, limit) = (Round - caster.ChargingSince, caster.ChargingUntil - caster.ChargingSince);
        var skill = caster.ChargingSkill;
        if (caster.StunnedUntil > Round)
        {
            caster.ChargingSkill = 0;
            ShowCharge(caster, 2, skill, count, limit);
        }
        else if (Round >= caster.ChargingUntil)
        {
            caster.ChargingSkill = 0;
            ShowCharge(caster, 1, skill, count, limit);
            _freeCasts.Add(new FreeCast(caster, skill, 1, Charged(caster.ChargingPower, limit)));
        }
        else
        {
            ShowCharge(caster, 0, skill, count, limit);
        }
    }

    private void FollowUp(FreeCast cast, Skill skill)
    {
        var caster = cast.Caster;
        void Next(int id) => _freeCasts.Add(new FreeCast(caster, id, cast.Depth + 1, Fixed.One));
        foreach (var part in skill.Parts)
        {
            if (part.NextSkill != 0)
            {
                Next(part.NextSkill);
            }
        }

        if (skill.Judge != 0 && _rules.Judges.TryGetValue(skill.Judge, out var judge) && Judge(judge, caster, _picked[0]))
        {
            Next(judge.Skill);
        }

        var traits = caster.Traits;
        if (cast.Depth == 0 && traits.Has(PassiveKind.SecondCast) && !caster.HasCastTwice
            && traits.Value(PassiveKind.SecondCast) / Fixed.One == skill.Id && SecondCastHolds(caster))
        {
            caster.HasCastTwice = true;
            Next(skill.Id);
        }

        if (cast.Depth == 0 && traits.Has(PassiveKind.CastAfterCast)
            && _random.Chance(traits.Of(PassiveKind.CastAfterCast).Chance))
        {
            Next((int)(traits.Value(PassiveKind.CastAfterCast) / Fixed.One));
        }
    }

    private bool SecondCastHolds(Warrior caster)
    {
        var row = _rules.Passives.GetValueOrDefault(caster.Traits.Row(PassiveKind.SecondCast));
        return row == null || !_rules.Conditions.TryGetValue(row.Condition, out var condition)
            || ConditionFor(condition, caster, caster, _picked[0].Count) > 0;
    }
}
