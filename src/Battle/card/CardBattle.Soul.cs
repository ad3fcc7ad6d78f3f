namespace Battle;

/// <summary>What fills a side's soul gauge, as the rules number it.</summary>
internal enum SoulEvent
{
    EnemyHurt = 1,
    OwnHurt = 2,
    EnemyFell = 3,
    FriendFell = 4,
    Cast = 5,
    Round = 6,
}

public sealed partial class CardBattle
{
    private SoulRule[] _soulRules = [];

    /// <summary>How full a side's gauge is, 0 to 1.</summary>
    public float SoulShare(int side) => _rules.SoulLimit <= 0 ? 0 : Math.Min(1f, ArmyOf(side).Soul / (float)_rules.SoulLimit);

    private void ReadySoul(Army army)
    {
        _soulRules = [.. _rules.SoulRules.Values.Where(static rule => rule.Amount > 0)];
        army.SoulRests = new long[_soulRules.Length];
        army.SoulBearers.AddRange(from warrior in army.Warriors
                                  from held in warrior.Passives
                                  where held.Row.Kind == PassiveKind.Soul && !held.Off
                                  select (warrior, held.Values));
    }

    private void CountForSoul(Army army, SoulEvent what, long amount)
    {
        if (!army.HasSoul || amount <= 0)
        {
            return;
        }

        for (var at = 0; at < _soulRules.Length; at++)
        {
            var rule = _soulRules[at];
            if (rule.Type != (int)what)
            {
                continue;
            }

            // Damage counts in thousandths of the hit points with which the hurt side began.
            var full = what switch
            {
                SoulEvent.EnemyHurt => Math.Max(1, army.Enemy.StartHp / 1000 * rule.Amount),
                SoulEvent.OwnHurt => Math.Max(1, army.StartHp / 1000 * rule.Amount),
                _ => rule.Amount,
            };
            var all = army.SoulRests[at] + amount;
            army.SoulRests[at] = all % full;
            army.SoulGained += (int)Math.Min(int.MaxValue / 4, all / full * rule.Points);
        }
    }

    private void ReleaseSoul(Army army)
    {
        if (!army.HasSoul)
        {
            return;
        }

        CountForSoul(army, SoulEvent.Round, 1);
        if (army.SoulGained == 0 || Bearer(army, out var values) is not { } bearer)
        {
            return;
        }

        Actions.Add(bearer.Id, ActionType.SoulGain, army.SoulGained);
        army.Soul = (int)Math.Min((long)army.Soul + army.SoulGained, _rules.SoulLimit);
        army.SoulGained = 0;
        if (army.Soul < _rules.SoulLimit)
        {
            return;
        }

        army.Soul = 0;
        army.SoulReleases++;
        _traitsChanged = true;
        if (army.SoulReleases == 1)
        {
            BringReserves(army);
        }

        var second = army.SoulReleases % 2 == 0 && values.Param != 0;
        _freeCasts.Add(new FreeCast(bearer, (int)((second ? values.Param : values.Range) / Fixed.One), 1, Fixed.One));
        RunFreeCasts();
    }

    // A large host that awakens during the battle can't raise the first strength: the men that it adds become a shield.
    private void BringReserves(Army army)
    {
        foreach (var warrior in army.Warriors)
        {
            long share = 0;
            foreach (var held in warrior.Passives)
            {
                share += held is { FromSoul: true, Off: false, Row.Kind: PassiveKind.LargeHost } ? held.Row.Troops : 0;
            }

            if (share > 0 && warrior.IsAlive)
            {
                AddBuff(warrior, Buff.For(0, 0, int.MaxValue, warrior),
                    Fixed.Times(Fixed.Times(warrior.Troops, share), _rules.Damage.HitPoints));
            }
        }
    }

    // The living bearers take turns; without one the first living warrior steps in.
    private static Warrior? Bearer(Army army, out PassiveValues values)
    {
        for (var turn = 0; turn < army.SoulBearers.Count; turn++)
        {
            (var bearer, values) = army.SoulBearers[(army.SoulReleases + turn) % army.SoulBearers.Count];
            if (bearer.IsAlive)
            {
                return bearer;
            }
        }

        values = army.SoulBearers[0].Values;
        return army.FirstLiving();
    }
}
