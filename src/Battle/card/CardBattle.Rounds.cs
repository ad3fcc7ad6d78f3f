namespace Battle;

public sealed partial class CardBattle
{
    private readonly List<Warrior> _dying = [];

    /// <summary>Fights the next round. The caster is the warrior whose skill the player asked for; -1 for none.</summary>
    public void Step(int caster = -1)
    {
        if (!_started)
        {
            return;
        }

        Actions.Clear();
        GiveUpAsRecorded();
        if (IsFinished)
        {
            ShowWinners();
            return;
        }

        Round++;
        if (_armiesGrew)
        {
            _armiesGrew = false;
            _traitsChanged = true;
            FillOrder();
        }

        (_first.LastShare, _second.LastShare) = (HpShare(_first), HpShare(_second));
        Arrive();
        ChangeWeather();
        Upkeep();
        if (Round == 1)
        {
            BeginPassives();
        }

        GainMorale(_first, Gain(_first));
        GainMorale(_second, Gain(_second));
        var even = Round % 2 == 0;
        CastSkills(even ? _second : _first, caster);
        CastSkills(even ? _first : _second, caster);
        ReleaseSoul(even ? _second : _first);
        ReleaseSoul(even ? _first : _second);
        CastRage(even ? _second : _first);
        CastRage(even ? _first : _second);
        WorkEquipment();
        MoveAndStrike(even ? _turnedOrder : _order);
        TestEnd();
        LogVerifyFrame();
    }

    /// <summary>Fights to the end.</summary>
    public void Finish()
    {
        while (_started && !IsFinished)
        {
            Step();
        }
    }

    private void MoveAndStrike(List<Warrior> order)
    {
        // Units that are called while the round runs act from the next one on.
        var count = order.Count;
        for (var at = 0; at < count; at++)
        {
            var warrior = order[at];
            if (IsOnField(warrior) && !warrior.IsRepelled)
            {
                Act(warrior);
            }
        }
    }

    private void Arrive()
    {
        foreach (var warrior in _order)
        {
            if (warrior.State == WarriorState.Expected && warrior.Setup.JoinRound <= Round)
            {
                // The side's list grows by this one, and ids count places in it.
                _nextId[warrior.Setup.Side]++;
                warrior.State = WarriorState.Marching;
                warrior.ArrivalRound = Round;
                ShowSummon(warrior);
                _traitsChanged = true;
                CastByPassive(warrior, PassiveKind.CastOnArrival);
            }
        }
    }

    /// <param name="caller">Null for units that come by themselves.</param>
    private void ShowSummon(Warrior warrior, Warrior? caller = null)
    {
        Actions.Add(warrior.Setup.CsvId, ActionType.Summon, 0, ShownX(warrior), ShownY(warrior));
        Actions.AddTarget(warrior.Id, caller?.Id ?? 0, warrior.Setup.Tactic);
    }

    private void Upkeep()
    {
        if (_traitsChanged || (_traitsMove && Round % RoundsPerSecond == 0))
        {
            RefreshTraits();
        }

        for (var at = 0; at < _order.Count; at++)
        {
            var warrior = _order[at];
            if (!warrior.IsAlive)
            {
                continue;
            }

            if (warrior.EndRound > 0 && Round >= warrior.EndRound)
            {
                Kill(warrior, null);
                continue;
            }

            // A round later, so that the figures are seen going backwards.
            if (warrior.IsRepelled)
            {
                warrior.IsRepelled = false;
                Actions.Add(warrior.Id, ActionType.Repel, 0);
            }

            if (warrior.Buffs.Count > 0)
            {
                WorkBuffs(warrior);
            }

            if (warrior.ChargingSkill != 0)
            {
                WorkCharging(warrior);
            }
            else if (warrior.Traits.Has(PassiveKind.Gathering) && warrior.Hp > 0)
            {
                ShowGathering(warrior, 0);
            }

            if (warrior.WantsHalfShield && warrior.Hp > 0)
            {
                warrior.WantsHalfShield = false;
                GiveShield(warrior, PassiveKind.HalfShield);
            }
        }

        if (Round % RoundsPerSecond == 0)
        {
            WorkSlowPassives();
        }

        SettleDeaths(null, 0);
    }

    private static void GainMorale(Army army, long gain) => army.Morale = Math.Clamp(army.Morale + gain, 0, Tuning.HighestMorale);

    private long Gain(Army army)
    {
        if (army.TiredRounds > 0)
        {
            army.TiredRounds--;
            return 0;
        }

        return Fixed.Times(_rules.Damage.MoraleGain, Fixed.One + army.MoraleGain);
    }

    private void Kill(Warrior warrior, Warrior? killer)
    {
        warrior.Hp = 0;
        _dying.Add(warrior);
        SettleDeaths(killer, 0);
    }

    // Whoever a blow felled is settled at once after it.
    private void SettleDeaths(Warrior? killer, int skill)
    {
        for (var at = 0; at < _dying.Count; at++)
        {
            var fallen = _dying[at];
            if (fallen.State == WarriorState.Dead)
            {
                continue;
            }

            fallen.State = WarriorState.Dead;
            fallen.Target = null;
            fallen.ChargingSkill = 0;
            Actions.Add(fallen.Id, ActionType.Dead, skill);
            _traitsChanged = true;
            if (fallen.IsGeneral)
            {
                fallen.Army.Fallen++;
                GainMorale(fallen.Army, Tuning.Grief);
                CountForSoul(fallen.Army.Enemy, SoulEvent.EnemyFell, 1);
                CountForSoul(fallen.Army, SoulEvent.FriendFell, 1);
            }

            ForgetFallen(fallen);
            PassivesOnDeath(fallen, killer);
        }

        _dying.Clear();
    }

    private void ForgetFallen(Warrior fallen)
    {
        foreach (var warrior in _order)
        {
            if (warrior.Target == fallen)
            {
                warrior.Target = null;
            }

            if (warrior.Taunter == fallen)
            {
                warrior.Taunter = null;
            }
        }

        fallen.Buffs.Clear();
    }

    private long HpShare(Army army)
    {
        long hp = 0;
        foreach (var warrior in army.Warriors)
        {
            hp += warrior.IsGeneral && warrior.State != WarriorState.OffField ? warrior.Hp : 0;
        }

        return Fixed.Share(hp, army.StartHp);
    }

    private void LogVerifyFrame()
    {
        if (!KeepsVerifyLog)
        {
            return;
        }

        foreach (var warrior in _order)
        {
            if (warrior.State != WarriorState.Expected)
            {
                Verify.Add(new VerifyRecord(
                    warrior.Id, (int)warrior.State, Fixed.Read(warrior.Hp), Fixed.Read(warrior.Force),
                    Fixed.Read(warrior.Intelligence), ShownX(warrior), ShownY(warrior), Fixed.Read(warrior.Army.Morale)));
            }
        }

        Verify.EndFrame();
    }

    private float ShownX(Warrior warrior) => Fixed.Read(_turned ? -warrior.X : warrior.X);

    private float ShownY(Warrior warrior) => Fixed.Read(_turned ? -warrior.Y : warrior.Y);
}
