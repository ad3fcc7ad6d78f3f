namespace Battle;

// What lasts on a warrior: how it comes, works in each round and ends.
public sealed partial class CardBattle
{
    private static int Shortened(Warrior target, int rounds, int lost = 0)
    {
        var length = (long)rounds;
        if (target.Traits.Has(PassiveKind.ClearHead))
        {
            // Halves round to the even neighbour, as on the icons.
            var product = length * Math.Max(0, Fixed.One - target.Traits.ResistWeakening);
            length = product / Fixed.One;
            var rest = product % Fixed.One;
            length += rest > Fixed.One / 2 || (rest == Fixed.One / 2 && length % 2 == 1) ? 1 : 0;
            length -= lost;
        }

        return (int)Math.Max(0, Fixed.Times(length, Math.Max(0, Fixed.One - target.Traits.Value(PassiveKind.ShortWeakening))));
    }

    // Decides what happens to an effect of the same skill that the target already has.
    private bool MakeRoom(Warrior target, ref Buff buff, int onRepeat)
    {
        const int stack = 1;
        const int keepLonger = 2;
        const int refuse = 3;
        if (onRepeat == stack)
        {
            return true;
        }

        for (var at = target.Buffs.Count - 1; at >= 0; at--)
        {
            var old = target.Buffs[at];
            if (old.Skill != buff.Skill || old.Part != buff.Part)
            {
                continue;
            }

            if (onRepeat == refuse || (onRepeat == keepLonger && old.Until >= buff.Until))
            {
                return false;
            }

            EndBuff(target, at);
        }

        return true;
    }

    /// <param name="strength">Of a talent that the buff lends.</param>
    private void AddBuff(Warrior target, Buff buff, long shield, long strength = Fixed.One)
    {
        if (buff.Passive != 0 && _rules.Passives.ContainsKey(buff.Passive))
        {
            Hold(target, buff.Passive, false, buff.Until, strength);
        }

        if (shield > 0)
        {
            buff.Shield = shield;
            ShowShield(target, shield);
        }

        target.Buffs.Add(buff);
        RefreshValues(target);
    }

    // A passive's shield lasts until it is used up.
    private void GiveShield(Warrior target, int kind)
    {
        if (Fixed.Times(target.MaxHp, target.Traits.Value(kind)) is > 0 and var amount)
        {
            ShowPassive(target, target.Traits.Row(kind));
            AddBuff(target, Buff.For(0, 0, int.MaxValue, target), amount);
        }
    }

    /// <summary>A talent that acts only once lights up at that moment, so that the player sees what caused the effect.</summary>
    private void ShowPassive(Warrior owner, int row)
    {
        if (row != 0)
        {
            Actions.Add(owner.Id, ActionType.EffectOnly);
            Actions.AddTarget(owner.Id, 0, row);
        }
    }

    private void ShowShield(Warrior target, long change)
    {
        target.ShieldTotal = Math.Max(0, target.ShieldTotal + change);
        target.Shield = Math.Min(target.Shield + Math.Max(0, change), target.ShieldTotal);
        Actions.Add(target.Id, ActionType.Shield);
        Actions.AddTarget(target.Id, 0, 0, Fixed.Read(change));
    }

    private void EndBuff(Warrior target, int at)
    {
        var buff = target.Buffs[at];
        target.Buffs.RemoveAt(at);
        if (buff.Shield > 0)
        {
            ShowShield(target, -buff.Shield);
        }

        if (buff.Passive != 0)
        {
            Release(target, buff.Passive, buff.Until);
        }

        RefreshValues(target);
    }

    // A passive skill that a buff lent ends with the buff.
    private void Release(Warrior target, int passive, int until)
    {
        for (var at = target.Passives.Count - 1; at >= 0; at--)
        {
            if (target.Passives[at].Until == until && target.Passives[at].Row.Id == passive)
            {
                target.Passives.RemoveAt(at);
            }
        }

        _traitsChanged = true;
    }

    private void WorkBuffs(Warrior warrior)
    {
        for (var at = warrior.Buffs.Count - 1; at >= 0 && warrior.Hp > 0; at--)
        {
            var buff = warrior.Buffs[at];
            if (buff.NextTick == Round)
            {
                buff.NextTick = Round + RoundsPerSecond;
                warrior.Buffs[at] = buff;
                Tick(warrior, buff);
            }

            if (Round >= buff.Until && warrior.Hp > 0)
            {
                EndBuff(warrior, at);
            }
        }
    }

    private void Tick(Warrior warrior, in Buff buff)
    {
        var caster = buff.Caster!;
        if (buff.DamagePerTick > 0)
        {
            Actions.Add(caster.Id, ActionType.Attack, buff.DamageType);
            Hit(caster, warrior, buff.DamagePerTick, buff.DamageType, 0);
            Aftermath(caster, buff.DamageType);
        }

        if (buff.CurePerTick > 0 && warrior.Hp > 0)
        {
            Actions.Add(caster.Id, ActionType.Cure);
            Heal(caster, warrior, buff.CurePerTick, 0);
            Actions.DropIfEmpty();
        }
    }

    private void EndBuffs(Warrior target, Predicate<Buff> which)
    {
        for (var at = target.Buffs.Count - 1; at >= 0; at--)
        {
            if (which(target.Buffs[at]))
            {
                EndBuff(target, at);
            }
        }
    }
}
