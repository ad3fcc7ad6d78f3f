namespace Battle;

/// <summary>The battle for a city or on open ground between many players' troops. One poll is one round.</summary>
public sealed partial class SiegeBattle
{
    public const int StillFighting = 3;

    private const int AttackersWon = 0;
    private const int DefendersWon = 1;
    private const int GateHalf = 2400;
    private const int MostStrength = 1_000_000_000;
    private const int FarthestPlace = 10_000;
    private const int MostTroops = 1000;

    private readonly List<SiegeTroop>[] _sides = [[], []];
    private readonly Queue<SiegeTroop> _reserves = new();
    private readonly List<SiegeTroop> _order = [];
    private readonly Queue<SiegeEvent> _events = new();
    private readonly int[] _energyRates = [100, 100, 100];
    private readonly int[] _engineRates = [900, 160, 850];
    private readonly int[] _enhancements = new int[3];
    private Fingerprint _print = new();
    private BattleRandom _random;
    private bool _started;
    private int _parity;
    private int _round;
    private int _result = StillFighting;
    private int _meritRate = 1000;

    private bool _isCity;
    private int _wallX;
    private int _wallZ;
    private int _wallDepth;
    private int _wallWidth;
    private SiegeTroop? _wall;
    private int _minX = -FarthestPlace * 100;
    private int _maxX = FarthestPlace * 100;
    private int _minZ = -FarthestPlace * 100;
    private int _maxZ = FarthestPlace * 100;

    /// <summary>Makes it a siege: the wall's middle, the depth of its walkway and its whole length.</summary>
    public void SetWall(float x, float z, int depth, int width)
    {
        _isCity = true;
        (_wallX, _wallZ) = (Hundredths(x), Hundredths(z));
        (_wallDepth, _wallWidth) = (Math.Clamp(depth, 0, FarthestPlace) * 100, Math.Clamp(width, 0, FarthestPlace) * 100);
        _print.Add(_wallX, _wallZ, _wallDepth, _wallWidth);
    }

    public void SetBound(float leftX, float leftZ, float rightX, float rightZ)
    {
        var (x1, x2, z1, z2) = (Hundredths(leftX), Hundredths(rightX), Hundredths(leftZ), Hundredths(rightZ));
        if (x1 != x2 && z1 != z2)
        {
            (_minX, _maxX, _minZ, _maxZ) = (Math.Min(x1, x2), Math.Max(x1, x2), Math.Min(z1, z2), Math.Max(z1, z2));
        }

        _print.Add(x1, x2, z1, z2);
    }

    /// <summary>What each blow adds to the gauges of attackers, engines and defenders.</summary>
    public void SetEnergySteps(int attackers, int engines, int defenders) => Set(_energySteps, attackers, engines, defenders);

    public void SetEnergyRates(int spears, int archers, int cavalry) => Set(_energyRates, spears, archers, cavalry);

    public void SetEngineRates(int ladder, int catapult, int ram) => Set(_engineRates, ladder, catapult, ram);

    public void SetEnhancements(int ladder, int catapult, int ram) => Set(_enhancements, ladder, catapult, ram);

    public void SetMeritRate(int rate) => _meritRate = Math.Clamp(rate, 0, 1_000_000);

    public bool IsOnWall(float x, float z) => _isCity && IsOnWall(Hundredths(x), Hundredths(z));

    /// <summary>Side 2 waits in reserve. An engine belongs to the troop added before it.</summary>
    public bool AddTroop(int side, int player, int type, int most, int strength, int x, int z)
    {
        if (_started || side is < 0 or > 2 || type is < 0 or > 12
            || _sides[0].Count + _sides[1].Count + _reserves.Count >= MostTroops)
        {
            return false;
        }

        type = type > SiegeType.Wall ? Arms.Of(type) : type;
        if ((type == SiegeType.Wall && side != 1) || (SiegeType.IsEngine(type) && side != 0))
        {
            return false;
        }

        var list = _sides[side == 0 ? 0 : 1];
        var (born, now) = (Math.Clamp(Math.Max(most, strength), 0, MostStrength), Math.Clamp(strength, 0, MostStrength));
        var troop = new SiegeTroop(side, list.Count, player, type, type == SiegeType.Wall ? born : now, now, Hundredths(x),
            Hundredths(z));
        _print.Add(side, player, type, born);
        _print.Add(now, x, z, 0);
        if (side == 2)
        {
            _reserves.Enqueue(troop);
            return true;
        }

        if (SiegeType.IsEngine(type))
        {
            if (list.Count == 0 || list[^1].Crew != null)
            {
                return false;
            }

            (troop.Crew, list[^1].Engine) = (list[^1], troop);
        }

        list.Add(troop);
        troop.OnWall = side == 1 && type != SiegeType.Wall && _isCity && IsOnWall(troop.X, troop.Z);
        _wall = type == SiegeType.Wall ? troop : _wall;
        return true;
    }

    /// <summary>Where the engine of a troop stands: before its men, the catapult behind its archers.</summary>
    public static (int X, int Z) EngineOf(int x, int z, int type) =>
        (x + (Arms.IsKnown(type) && Arms.Of(type) == Arms.Archer ? 8 : -8), z);

    /// <summary>Fights a round; gives 0 when the attackers have won, 1 when the defenders have, 3 otherwise.</summary>
    public int Poll(int lastRound)
    {
        _events.Clear();
        if (_result != StillFighting)
        {
            return _result;
        }

        Start();
        _passing = _quiet < QuietRounds ? 1 : RoundsAtOnce;
        _round += _passing;
        LooseFuries();
        _isBusy = false;
        var turned = ((_round + _parity) & 1) == 0;
        for (var at = 0; at < _order.Count; at++)
        {
            var troop = _order[turned ? _order.Count - 1 - at : at];
            if (troop.IsAlive)
            {
                Act(troop);
            }
        }

        _quiet = _isBusy ? 0 : _quiet + 1;
        _result = ResultNow(lastRound);
        if (_result != StillFighting)
        {
            ShareWall();
        }

        return _result;
    }

    public bool TryNext(out SiegeEvent news) => _events.TryDequeue(out news);

    public int WallLeft => _wall?.Strength ?? 0;

    public int StrengthLeft(int side) => (int)Math.Min(int.MaxValue, Troops(side).Sum(static troop => (long)troop.Strength));

    /// <summary>The soldiers that a player has left, also those who wait in reserve.</summary>
    public int StrengthOf(int player) =>
        Whole(Troops(0).Concat(Troops(1)).Where(troop => troop.Player == player).Sum(static troop => (long)troop.Strength));

    public int LivingCount(int side) => Troops(side).Count(static troop => troop.Strength > 0);

    public (int ToTroops, int ToWall, int Merit) ResultOf(int player, int threshold, float excessReduction, float cityBonus)
    {
        var own = _sides[0].Concat(_sides[1]).Where(troop => troop.Player == player || troop.Crew?.Player == player).ToArray();
        var (troops, wall) =
            (own.Sum(static troop => (long)troop.Killed) + KilledBefore(player), own.Sum(static troop => (long)troop.Torn));
        return (Whole(troops), Whole(wall), MeritOf(troops + wall, threshold, excessReduction, _meritRate, cityBonus));
    }

    /// <summary>The merit for troops felled and walls broken; what goes beyond a threshold above 0 counts less.</summary>
    public static int MeritOf(long damage, int threshold, float excessReduction, int meritRate, float cityBonus)
    {
        if (threshold > 0 && damage > threshold)
        {
            damage = threshold
                + Fixed.Times(damage - threshold, Math.Clamp(Fixed.One - Fixed.Rate(excessReduction), 0, Fixed.One));
        }

        return Whole(Fixed.Times(damage * meritRate / Fixed.One, Math.Max(0, Fixed.One + Fixed.Rate(cityBonus))));
    }

    /// <summary>Soldiers felled by attackers and by defenders, and what the wall lost.</summary>
    public (int ByAttackers, int ByDefenders, int Wall) Totals() =>
        (Whole(_felled[0]), Whole(_felled[1]), _wall == null ? 0 : _wallAtStart - _wall.Strength);

    private static int Whole(long amount) => (int)Math.Clamp(amount, 0, int.MaxValue);

    private IEnumerable<SiegeTroop> Troops(int side) =>
        side == 1
            ? _sides[1].Where(static troop => troop.Type != SiegeType.Wall).Concat(_reserves)
            : _sides[0].Where(static troop => troop.Crew == null);

    private static int Hundredths(float value) =>
        float.IsNaN(value) ? 0 : (int)Math.Round(Math.Clamp(value, -FarthestPlace, FarthestPlace) * 100.0);

    private void Set(int[] values, int first, int second, int third)
    {
        (values[0], values[1], values[2]) =
            (Math.Clamp(first, 0, 100_000), Math.Clamp(second, 0, 100_000), Math.Clamp(third, 0, 100_000));
        _print.Add(first, second, third, 0);
    }

    private bool IsOnWall(int x, int z)
    {
        var aside = Math.Abs(z - _wallZ);
        return Math.Abs(x - _wallX) <= _wallDepth / 2 && aside >= GateHalf && aside <= _wallWidth / 2;
    }

    // The same calls give the same siege, so the chances come from them.
    private void Start()
    {
        if (_started)
        {
            return;
        }

        _started = true;
        _random = new BattleRandom((uint)(_print.Value >> 32 ^ _print.Value));
        _parity = _random.Below(2);
        _wallAtStart = _wall?.Strength ?? 0;
        _order.AddRange(_sides[0]);
        _order.AddRange(_sides[1].Where(static troop => troop.Type != SiegeType.Wall));
        _order.ForEach(Draw);
    }

    private void Draw(SiegeTroop troop)
    {
        troop.Phase = _random.Below(7);
        troop.Form = 80 + _random.Below(41);
    }

    /// <summary>
    /// What a wall has lost is everybody's work: half of it counts for all who stormed, by their men. Otherwise whoever fell from
    /// his ladder, or was still climbing when the gate gave way, would have given his men for nothing.
    /// </summary>
    private void ShareWall()
    {
        var shared = 0L;
        foreach (var troop in _sides[0])
        {
            shared += troop.Torn / 2;
            troop.Torn -= troop.Torn / 2;
        }

        var men = Math.Max(1, Troops(0).Sum(static troop => (long)troop.Born));
        foreach (var troop in Troops(0))
        {
            troop.Torn += (int)(shared * troop.Born / men);
        }
    }

    private int ResultNow(int lastRound)
    {
        if (LivingCount(0) == 0)
        {
            return DefendersWon;
        }

        if (_wall is { Strength: <= 0 } || LivingCount(1) == 0)
        {
            return AttackersWon;
        }

        return _round >= lastRound ? DefendersWon : StillFighting;
    }
}
