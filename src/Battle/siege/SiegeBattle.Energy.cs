namespace Battle;

public sealed partial class SiegeBattle
{
    private const int FullGauge = 10000;
    private const int ArrowRain = 1;
    private const int Volley = 2;
    private const int Reinforcement = 6;
    private const int DamageList = 100;
    private const int RestBeforeReplaced = 40;

    // Percent of every enemy's first strength, and of the wall's.
    private const int RainLoss = 6;
    private const int VolleyLoss = 3;
    private const int VolleyOnWall = 5;

    private readonly int[] _energySteps = [60, 120, 60];
    private readonly int[] _energy = new int[3];

    /// <summary>The gauges of attackers, engines and defenders; each is full at 10000.</summary>
    public (int Full, int Attackers, int Engines, int Defenders) Energy => (FullGauge, _energy[0], _energy[1], _energy[2]);

    private void AddEnergy(int gauge, int amount) => _energy[gauge] = Math.Min(FullGauge, _energy[gauge] + amount);

    // At most one per side and round: the view couldn't tell two apart.
    private void LooseFuries()
    {
        if (Spend(0))
        {
            Rain(0, ArrowRain, RainLoss);
        }
        else if (_isCity && Spend(1))
        {
            Rain(0, Volley, VolleyLoss);
            if (_wall != null)
            {
                var loss = Hurt(_wall, (long)_wall.Born * VolleyOnWall / 100);
                _events.Enqueue(new SiegeEvent(SiegeState.Attack, 0, DamageList, _wall.Index, loss));
            }
        }

        if (_energy[2] >= FullGauge && Spend(2) && !Reinforce())
        {
            Rain(1, ArrowRain, RainLoss);
        }
    }

    private bool Spend(int gauge)
    {
        if (_energy[gauge] < FullGauge)
        {
            return false;
        }

        _energy[gauge] = 0;
        return true;
    }

    private void Rain(int side, int kind, int percent)
    {
        TellFury(side, kind);
        foreach (var enemy in _sides[1 - side])
        {
            if (enemy.Strength <= 0 || enemy.Type == SiegeType.Wall || enemy.Crew != null)
            {
                continue;
            }

            var loss = Hurt(enemy, Math.Max(1, (long)enemy.Born * percent / 100));
            _felled[side] += loss;
            _events.Enqueue(new SiegeEvent(SiegeState.Attack, side, DamageList, enemy.Index, loss));
            TellIfDead(enemy);
        }
    }

    private void TellFury(int side, int kind)
    {
        var first = _sides[side].Find(static troop => troop.Strength > 0 && troop.Crew == null && troop.Type != SiegeType.Wall);
        _events.Enqueue(new SiegeEvent(SiegeState.Fury, side, first?.Index ?? 0, 0, kind));
    }

    // A reserve takes the place of whoever has been dead for longest.
    private bool Reinforce()
    {
        SiegeTroop? place = null;
        foreach (var troop in _sides[1])
        {
            if (troop.DeadSince > 0 && _round - troop.DeadSince >= RestBeforeReplaced
                && (place == null || troop.DeadSince < place.DeadSince))
            {
                place = troop;
            }
        }

        if (place == null || !_reserves.TryDequeue(out var reserve))
        {
            return false;
        }

        // What the fallen did stays to his player's credit.
        _killedBefore[place.Player] = _killedBefore.GetValueOrDefault(place.Player) + place.Killed;
        (place.Killed, place.DeadSince) = (0, 0);
        (place.Player, place.Type, place.Born, place.Strength) = (reserve.Player, reserve.Type, reserve.Born, reserve.Strength);
        var rides = place.Type == SiegeType.Cavalry;
        place.OnWall = _isCity && !rides;
        (place.X, place.Z) = rides ? (_wallX - GateHalf, _wallZ) : (_wallX, place.Z);
        Draw(place);
        _events.Enqueue(new SiegeEvent(SiegeState.Born, 1, place.Index, place.Strength, place.Born, place.X / 100, place.Z / 100,
            place.Player, place.Type, 1));
        TellFury(1, Reinforcement);
        return true;
    }
}
