namespace Battle;

public sealed partial class SiegeBattle
{
    private const int BlowEvery = 7;
    private const int EngineEvery = 14;

    // Whoever has come over the wall works at the gate between two blows at the enemy; the gate has room for a limited number.
    private const int GateTurn = 3;
    private const int RoomAtGate = 10_000;
    private const int EngineSpeed = 50;
    private const int ClimbRounds = 25;
    private const int ArcherStop = 4200;
    private const int CatapultStop = 6000;
    private const int SallyRange = 2500;
    private const int FootOfWall = 500;
    private const int RoomForHorses = 1000;
    private const int FartherFromWall = 1000;

    // Percent: what a blow costs the enemy of a troop's strength, how strong arrows are, and how far luck goes.
    private const int Blow = 2;
    private const int Arrows = 80;
    private const int BlowSpread = 10;

    // Percent: a wall shields from blows from below, and lends weight to those from above.
    private const int FromBelow = 60;
    private const int FromAbove = 200;

    private static readonly int[] _speeds = [60, 50, 80];
    private static readonly int[] _ranges = [600, 4500, 600];
    private static readonly int[,] _restraint = { { 100, 85, 125 }, { 125, 100, 85 }, { 85, 125, 100 } };

    // An engine that works at the wall out of everybody's reach would take many minutes: then some rounds pass at once.
    private const int QuietRounds = 40;
    private const int RoundsAtOnce = 7;

    private readonly long[] _felled = new long[2];
    private readonly Dictionary<int, long> _killedBefore = [];
    private int _wallAtStart;

    /// <summary>Somebody moves or fights in this round, besides those who break the wall.</summary>
    private bool _isBusy;
    private int _quiet;
    private int _passing = 1;

    private int FootLine => _wallX + (_wallDepth / 2) + FootOfWall;

    private long KilledBefore(int player) => _killedBefore.GetValueOrDefault(player);

    private void Act(SiegeTroop troop)
    {
        if (SiegeType.IsEngine(troop.Type))
        {
            WorkEngine(troop);
            return;
        }

        if (troop.Climbing > 0)
        {
            Climb(troop);
            return;
        }

        if (troop is { Side: 0, OnWall: true } && IsTurn(troop, GateTurn))
        {
            Tear(troop, troop, 0);
        }

        var enemy = Nearest(troop);
        if (enemy != null && Distance(troop, enemy) <= _ranges[troop.Type]
            + (troop.OnWall && troop.Type == SiegeType.Archer ? FartherFromWall : 0))
        {
            if ((_round + troop.Phase) % BlowEvery == 0)
            {
                Strike(troop, enemy);
            }

            return;
        }

        if (!_isCity)
        {
            Approach(troop, enemy);
        }
        else if (troop.Side == 0)
        {
            Besiege(troop, enemy);
        }
        else
        {
            Defend(troop, enemy);
        }
    }

    private void Besiege(SiegeTroop troop, SiegeTroop? enemy)
    {
        if (troop.OnWall)
        {
            Approach(troop, enemy);
            return;
        }

        switch (troop.Type)
        {
            case SiegeType.Archer:
                Advance(troop, _wallX + ArcherStop);
                break;
            case SiegeType.Cavalry:
                if (enemy != null && Distance(troop, enemy) <= SallyRange)
                {
                    Approach(troop, enemy);
                }
                else
                {
                    Advance(troop, FootLine + RoomForHorses);
                }

                break;
            default:
                if (troop.X > FootLine)
                {
                    Advance(troop, FootLine);
                }
                else if (troop.Engine == null || troop.Engine.X <= FootLine)
                {
                    troop.Climbing = ClimbRounds;
                }

                break;
        }
    }

    private void Defend(SiegeTroop troop, SiegeTroop? enemy)
    {
        // From the ground they sally only once somebody stands before the gate.
        if (enemy != null && (troop.OnWall ? troop.Type != SiegeType.Archer : enemy.X <= _wallX + SallyRange))
        {
            Approach(troop, enemy);
        }
    }

    private void Climb(SiegeTroop troop)
    {
        _isBusy = true;
        troop.Climbing--;
        var aside = troop.Z - _wallZ;
        var z = Math.Abs(aside) < GateHalf ? _wallZ + (aside < 0 ? -GateHalf : GateHalf) : troop.Z;
        if (troop.Climbing > 0)
        {
            Tell(troop, SiegeState.ClimbUp, troop.Climbing, _wallX / 100, z / 100);
            return;
        }

        (troop.OnWall, troop.X, troop.Z) = (true, _wallX, z);
        Tell(troop, SiegeState.Idle);
    }

    private void WorkEngine(SiegeTroop engine)
    {
        var stop = engine.Type == SiegeType.Catapult ? _wallX + CatapultStop : FootLine;
        if (engine.X > stop)
        {
            _isBusy = true;
            engine.X = Math.Max(stop, engine.X - EngineSpeed);
            Tell(engine, SiegeState.Move, engine.X, engine.Z);
        }
        else if (engine.Type != SiegeType.Ladder && IsTurn(engine, 0))
        {
            Tear(engine, engine.Crew!, engine.Type - SiegeType.Ladder);
            AddEnergy(1, _energySteps[1]);
        }
    }

    private void Tear(SiegeTroop troop, SiegeTroop crew, int engine)
    {
        if (_wall == null || _wall.Strength <= 0)
        {
            return;
        }

        var men = troop == crew ? Math.Min(crew.Mean, RoomAtGate) : crew.Mean;
        var damage = (int)Math.Min(_wall.Strength,
            (long)men * _engineRates[engine] / 10000 * (100 + _enhancements[engine]) / 100);
        _wall.Strength -= damage;
        troop.Torn += damage;
        Tell(troop, SiegeState.Attack, _wall.Index, damage, 0, EngineEvery);
    }

    /// <summary>A blow at the wall is due in the rounds that pass now.</summary>
    private bool IsTurn(SiegeTroop troop, int turn) =>
        (_round + troop.Phase - turn + EngineEvery) % EngineEvery < _passing;

    private void Advance(SiegeTroop troop, int stop)
    {
        if (troop.X > stop)
        {
            _isBusy = true;
            troop.X = Math.Max(stop, troop.X - _speeds[troop.Type]);
            Tell(troop, SiegeState.Move, troop.X, troop.Z);
        }
    }

    private void Approach(SiegeTroop troop, SiegeTroop? enemy)
    {
        if (enemy == null)
        {
            return;
        }

        var distance = Distance(troop, enemy);
        var step = Math.Min(_speeds[troop.Type], distance - _ranges[troop.Type] + 50);
        if (step <= 0)
        {
            return;
        }

        _isBusy = true;
        troop.X = Math.Clamp(troop.X + (int)((enemy.X - troop.X) * step / distance), _minX, _maxX);
        troop.Z = Math.Clamp(troop.Z + (int)((enemy.Z - troop.Z) * step / distance), _minZ, _maxZ);
        Tell(troop, SiegeState.Move, troop.X, troop.Z);
    }

    private SiegeTroop? Nearest(SiegeTroop troop)
    {
        SiegeTroop? nearest = null;
        var best = long.MaxValue;
        foreach (var enemy in _sides[1 - troop.Side])
        {
            if (enemy.Strength <= 0 || enemy.Crew != null || enemy.Type == SiegeType.Wall
                || (_isCity && troop.Type != SiegeType.Archer && troop.OnWall != enemy.OnWall))
            {
                continue;
            }

            var distance = Distance(troop, enemy);
            if (distance < best)
            {
                (nearest, best) = (enemy, distance);
            }
        }

        return nearest;
    }

    private void Strike(SiegeTroop troop, SiegeTroop enemy)
    {
        _isBusy = true;
        var damage = (long)troop.Mean * Blow / 100 * troop.Form / 100 * _restraint[troop.Type, enemy.Type] / 100
            * (100 - BlowSpread + _random.Below((2 * BlowSpread) + 1)) / 100;
        damage = troop.Type == SiegeType.Archer ? damage * Arrows / 100 : damage;
        damage = enemy.OnWall && !troop.OnWall ? damage * FromBelow / 100
            : troop.OnWall && !enemy.OnWall ? damage * FromAbove / 100
            : damage;
        var loss = Hurt(enemy, Math.Max(1, damage));
        troop.Killed += loss;
        _felled[troop.Side] += loss;
        Tell(troop, SiegeState.Attack, enemy.Index, loss, 0, BlowEvery);
        TellIfDead(enemy);
        AddEnergy(troop.Side == 0 ? 0 : 2, _energySteps[troop.Side == 0 ? 0 : 2] * _energyRates[troop.Type] / 100);
    }

    private static int Hurt(SiegeTroop troop, long damage)
    {
        var loss = (int)Math.Min(troop.Strength, damage);
        troop.Strength -= loss;
        return loss;
    }

    private void TellIfDead(SiegeTroop troop)
    {
        if (troop.Strength > 0 || troop.DeadSince > 0)
        {
            return;
        }

        troop.DeadSince = _round;
        Tell(troop, SiegeState.Dead);
        if (troop.Engine != null)
        {
            Tell(troop.Engine, SiegeState.Dead);
        }
    }

    private void Tell(SiegeTroop troop, int state, int p1 = 0, int p2 = 0, int p3 = 0, int p4 = 0) =>
        _events.Enqueue(new SiegeEvent(state, troop.Side, troop.Index, p1, p2, p3, p4));

    private static long Distance(SiegeTroop one, SiegeTroop other) => Fixed.Distance(other.X - one.X, other.Z - one.Z);
}
