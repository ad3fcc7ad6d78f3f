using System.Runtime.CompilerServices;

namespace Battle;

/// <summary>A battle of two armies: add both, start it with a seed, then take it round by round.</summary>
public sealed partial class CardBattle
{
    /// <summary>
    /// The version of the battle rules, which each record keeps. It rises when a change to the rules or their numbers would make
    /// an old battle go differently.
    /// </summary>
    public const int Rules = 2;

    public const int UsualRoundsPerSecond = 4;

    private const int BlueIds = 10000;
    private const int NeutralIds = 20000;
    private const int LateIds = 5000;
    private const int MostWarriors = 400;

    /// <summary>Lower numbers are kinds of passive skills, higher ones the skills themselves.</summary>
    private const int FirstPassive = 20000;

    // Far beyond any army and any field, and low enough that no square or share leaves the range of numbers.
    private const float Strongest = 1e7f;
    private const float Farthest = 5000;

    private readonly RuleSet _rules;
    private readonly Action<string>? _log;
    private readonly Army _red = new(0);
    private readonly Army _blue = new(1);
    private readonly Dictionary<int, Warrior> _byId = [];
    private readonly int[] _nextId = [1, BlueIds + 1, NeutralIds + 1];
    private readonly int[] _nextLateId = [LateIds + 1, BlueIds + LateIds + 1, NeutralIds + LateIds + 1];
    private readonly List<SkillCast>[] _queued = [[], [], []];
    private readonly List<SkillCast>[] _casts = [[], [], []];
    private readonly List<(int CsvId, int Type, long Value)> _starConditions = [];
    private readonly List<Warrior> _order = [];
    private readonly List<Warrior> _turnedOrder = [];
    private Army _first;
    private Army _second;
    private BattleRandom _random;
    private bool _turned;
    private bool _started;
    private bool _armiesGrew;

    public CardBattle(RuleSet rules, Action<string>? log = null)
    {
        _rules = rules;
        _log = log;
        _red.Enemy = _blue;
        _blue.Enemy = _red;
        _first = _red;
        _second = _blue;
    }

    /// <summary>Whom neutral warriors fight for.</summary>
    public int NeutralSide { get; set; }
    public int RoundsPerSecond { get; set => field = Math.Clamp(value, 1, 60); } = UsualRoundsPerSecond;
    public int RoundLimit { get; set; }
    public int WeatherPool { get; set; }
    public float InitMorale { get; set; }
    public float CostFactor { get; set; }
    public float CostMore { get; set; }
    /// <summary>The player casts the red side's skills.</summary>
    public bool IsManual { get; set; }
    /// <summary>Every side casts what was queued for it, and nothing else.</summary>
    public bool IsReplay { get; set; }
    /// <summary>The red side casts what was queued, as far as a player could have; the blue side casts by itself.</summary>
    public bool IsReported { get; set; }
    /// <summary>Keeps every warrior's state after every round.</summary>
    public bool KeepsVerifyLog { get; set; }

    public ActionLog Actions { get; } = new();
    public VerifyLog Verify { get; } = new();
    public int Round { get; private set; }
    public bool IsFinished { get; private set; }
    public bool RedWon { get; private set; }

    public void SetTechRestraint(int side, float spearOnCavalry, float cavalryOnArcher, float archerOnSpear)
    {
        var restraint = ArmyOf(side).TechRestraint;
        (restraint[Arms.Spear], restraint[Arms.Cavalry], restraint[Arms.Archer]) =
            (Factor(spearOnCavalry), Factor(cavalryOnArcher), Factor(archerOnSpear));
    }

    public void SetPowerLevel(int side, int level) => ArmyOf(side).PowerLevel = Math.Clamp(level, 0, 1000);

    /// <summary>Gives the new warrior's id, or -1 when it can't fight.</summary>
    public int AddWarrior(WarriorSetup setup)
    {
        if (setup.Side is < 0 or > 2 || !Arms.IsKnown(setup.MiliType) || _byId.Count >= MostWarriors)
        {
            _log?.Invoke($"no warrior {setup.CsvId} of type {setup.MiliType} on side {setup.Side}");
            return -1;
        }

        setup = Sane(setup);
        var late = setup.JoinRound > 0;
        var id = late ? _nextLateId[setup.Side]++ : _nextId[setup.Side]++;
        var warrior = NewWarrior(setup, id);
        warrior.X = Fixed.Amount(setup.X);
        warrior.Y = Fixed.Amount(setup.Y);
        warrior.State = late ? WarriorState.Expected
            : setup.Side == 2 && setup.Level == 0 ? WarriorState.OffField
            : WarriorState.Marching;

        // A machine's skill is a passive one.
        if (setup.Created && _rules.Passives.ContainsKey(setup.Skill))
        {
            Hold(warrior, setup.Skill, false, 0);
        }
        else if (setup.Skill != 0 && !_rules.Skills.ContainsKey(setup.Skill))
        {
            _log?.Invoke($"no skill {setup.Skill} for warrior {id}");
        }

        return id;
    }

    public void AddPassive(int warrior, int passive, bool fromSoul)
    {
        if (!_byId.TryGetValue(warrior, out var owner) || !_rules.Passives.ContainsKey(passive))
        {
            _log?.Invoke($"no passive {passive} for warrior {warrior}");
            return;
        }

        Hold(owner, passive, fromSoul, 0);
    }

    /// <summary>
    /// A key from 20000 on is a passive skill and the value its parameter;
    /// others are kinds, the value in ten-thousandths.
    /// </summary>
    public void AddPassiveValue(int warrior, int key, int value)
    {
        // A machine without a skill comes with the key 0, which is not meant as that kind.
        if (!_byId.TryGetValue(warrior, out var owner) || (key == 0 && owner.Setup.Created))
        {
            return;
        }

        if (key < FirstPassive)
        {
            if (!PassiveKind.IsCountedBefore(key) && PassiveKind.PlaceOf(key) >= 0)
            {
                owner.Bonuses.Add((key, value));
            }

            return;
        }

        if (!_rules.Passives.ContainsKey(key))
        {
            _log?.Invoke($"no passive {key} for warrior {warrior}");
            return;
        }

        var at = owner.Passives.FindIndex(held => held.Row.Id == key);
        if (at < 0)
        {
            Hold(owner, key, false, 0);
            at = owner.Passives.Count - 1;
        }

        var passive = owner.Passives[at];
        passive.Values = passive.Values with { Param = value * Fixed.One };
        owner.Passives[at] = passive;
    }

    public void QueueCast(int side, int round, int caster)
    {
        if (side is >= 0 and <= 2)
        {
            _queued[side].Add(new SkillCast(round, caster));
        }
    }

    public void ClearQueuedCasts()
    {
        foreach (var queue in _queued)
        {
            queue.Clear();
        }
    }

    public void AddStarCondition(int csvId, int type, float value) => _starConditions.Add((csvId, type, Fixed.Amount(value)));

    public void Start(int seed)
    {
        if (_started)
        {
            return;
        }

        _started = true;
        ChooseFrame((uint)seed);
        _random = new BattleRandom((uint)seed);
        Place(_first);
        Place(_second);
        PlacePieces();
        Prepare(_first);
        Prepare(_second);
        FillOrder();
        StartWeather();
        RefreshTraits();
        ReadyArmies();
        if (!HasGenerals(_red) || !HasGenerals(_blue))
        {
            _log?.Invoke("a side without warriors");
        }
    }

    private WarriorSetup Sane(WarriorSetup setup) => setup with
    {
        Force = Sane(setup.Force, 0, Strongest),
        Intelligence = Sane(setup.Intelligence, 0, Strongest),
        Troops = Sane(setup.Troops, 0, Strongest),
        Morale = Sane(setup.Morale, -Strongest, Strongest),
        X = Sane(setup.X, -Farthest, Farthest),
        Y = Sane(setup.Y, -Farthest, Farthest),
        Range = Sane(setup.Range, 0, Farthest),
        Speed = Sane(setup.Speed, 0, Farthest),
    };

    private float Sane(float value, float least, float most, [CallerArgumentExpression(nameof(value))] string? name = null)
    {
        var sane = float.IsNaN(value) ? 0 : Math.Clamp(value, least, most);
        if (sane != value)
        {
            _log?.Invoke($"{name} of {value} is taken as {sane}");
        }

        return sane;
    }

    // A record may be watched from either side and must stay the same battle:
    // which side goes first follows from what the sides are, not from their colours.
    private void ChooseFrame(uint seed)
    {
        var red = BattleRandom.Mix(FingerprintOf(_red, 1) + seed);
        var blue = BattleRandom.Mix(FingerprintOf(_blue, -1) + seed);
        _turned = blue < red;
        (_first, _second) = _turned ? (_blue, _red) : (_red, _blue);
        (_first.Facing, _second.Facing) = (1, -1);
    }

    private ulong FingerprintOf(Army army, int facing)
    {
        var print = new Fingerprint();
        foreach (var warrior in army.Warriors)
        {
            var setup = warrior.Setup;
            print.Add(warrior.BaseForce, warrior.BaseIntelligence, warrior.Troops, Fixed.Amount(setup.Morale), setup.Skill,
                setup.MiliType, setup.Tactic, warrior.X * facing, warrior.Y * facing);
            print.Add(setup.Nation, setup.CsvId, setup.Level, setup.SkillOrder, setup.Gender, setup.Ability,
                Fixed.Amount(setup.Range), Fixed.Amount(setup.Speed), setup.Created ? 1 : 0);
            print.Add(setup.JoinRound, setup.Quality, setup.Jiangli, setup.Specialization, setup.TroopId, setup.Genre,
                setup.Controller);
            foreach (var held in warrior.Passives)
            {
                print.Add(held.Row.Id, held.Values.Param);
            }

            foreach (var (kind, value) in warrior.Bonuses)
            {
                print.Add(kind, value);
            }
        }

        // Twin armies may differ in nothing but these.
        print.Add(army.TechRestraint);
        print.Add(army.PowerLevel);
        foreach (var piece in _pieces)
        {
            print.Add(piece.X * facing, piece.Y * facing);
        }

        return print.Value;
    }

    private void Place(Army army)
    {
        foreach (var warrior in army.Warriors)
        {
            if (_turned)
            {
                (warrior.X, warrior.Y) = (-warrior.X, -warrior.Y);
            }

            (warrior.StartX, warrior.StartY) = (warrior.X, warrior.Y);
            _fieldX = Math.Max(_fieldX, Math.Max(_rules.FieldX, Math.Abs(warrior.X) + Tuning.RoomBehindArmies));
            _fieldY = Math.Max(_fieldY, Math.Max(_rules.FieldY, Math.Abs(warrior.Y) + Tuning.RoomBehindArmies));
            warrior.Form = warrior.Setup.Created ? Fixed.One : Fixed.One - Tuning.Form + _random.Below((2 * Tuning.Form) + 1);
        }
    }

    private void Prepare(Army army)
    {
        foreach (var warrior in army.Warriors)
        {
            CheckPreconditions(warrior);
            Equip(warrior);
            army.StartHp += warrior.IsGeneral && warrior.State != WarriorState.OffField ? warrior.MaxHp : 0;
        }
    }

    private void ReadyArmies()
    {
        var start = Fixed.Amount(InitMorale);
        foreach (var army in (ReadOnlySpan<Army>)[_first, _second])
        {
            army.Morale = (start > 0 ? start : Tuning.StartMorale) + Fixed.Times(Fixed.Unit, army.SumOf(PassiveKind.StartMorale));
            army.Anvil = HasRidersAndFoot(army) ? Tuning.HammerAndAnvil : 0;
            army.Morale += Math.Clamp((army.PowerLevel - army.Enemy.PowerLevel) * Tuning.MoralePerPowerLevel, 0,
                Tuning.MostMoraleForPower);
            foreach (var warrior in army.Warriors)
            {
                army.Morale += Fixed.Amount(warrior.Setup.Morale);
            }

            GainMorale(army, 0);
            ReadySoul(army);
        }
    }

    private static bool HasRidersAndFoot(Army army)
    {
        var arms = 0;
        foreach (var warrior in army.Warriors)
        {
            arms |= warrior.IsGeneral && warrior.State == WarriorState.Marching && warrior.Arm <= Arms.Cavalry ? 1 << warrior.Arm : 0;
        }

        return arms > 0b100;
    }

    private Warrior NewWarrior(WarriorSetup setup, int id)
    {
        var army = setup.Side == 2 ? ArmyOf(NeutralSide) : ArmyOf(setup.Side);
        var warrior = new Warrior(setup, id, army)
        {
            Slot = army.Warriors.Count,
            NextBlow = army.Warriors.Count % RoundsPerSecond,
            BaseSpeed = Fixed.Amount(setup.Speed),
        };
        warrior.BaseRange = setup.Range > 0 ? Fixed.Amount(setup.Range)
            : warrior.Arm == Arms.Archer ? _rules.Damage.ShotRange
            : _rules.Damage.MeleeRange;
        warrior.Path = _rules.PathOf(setup.Tactic);
        army.Warriors.Add(warrior);
        _byId[id] = warrior;
        return warrior;
    }

    private void Hold(Warrior owner, int passive, bool fromSoul, int until, long strength = Fixed.One)
    {
        var row = _rules.Passives[passive];
        var values = _rules.PassiveValues.GetValueOrDefault(passive);
        values = values with { Chance = Fixed.Times(values.Chance != 0 ? values.Chance : row.Chance, strength) };
        values = PassiveKind.NamesSkill(row.Kind) ? values : values with { Value = Fixed.Times(values.Value, strength) };
        owner.Passives.Add(new HeldPassive { Row = row, Values = values, FromSoul = fromSoul, Until = until });
        _traitsChanged = true;
    }

    private void Equip(Warrior warrior)
    {
        var troops = warrior.Troops;
        long flat = 0;
        var share = Fixed.One;
        var counted = 0;
        foreach (var held in warrior.Passives)
        {
            if (held.FromSoul || held.Row.Kind is not (PassiveKind.LargeHost or PassiveKind.TroopArmour))
            {
                continue;
            }

            if (held.Row.Kind == PassiveKind.TroopArmour)
            {
                flat = held.Row.Troops / (Fixed.One / Fixed.Unit);
            }
            else
            {
                share += held.Row.Troops;
            }

            // The battlefield's bars count only two of these, so more would look wrong.
            if (++counted == 2)
            {
                break;
            }
        }

        warrior.MaxHp = Math.Max(1, Fixed.Times(flat + Fixed.Times(troops, share), _rules.Damage.HitPoints));
        warrior.Hp = warrior.MaxHp;
        (warrior.Force, warrior.Intelligence) = (warrior.BaseForce, warrior.BaseIntelligence);
        warrior.NotePeaks();
        StartRage(warrior);
    }

    private void FillOrder()
    {
        _order.Clear();
        _order.AddRange(_first.Warriors);
        _order.AddRange(_second.Warriors);
        _turnedOrder.Clear();
        _turnedOrder.AddRange(_second.Warriors);
        _turnedOrder.AddRange(_first.Warriors);
    }

    private Army ArmyOf(int side) => side == 1 ? _blue : _red;

    private static long Factor(float value) => value > 0 ? Fixed.Rate(value) : Fixed.One;

    private static bool HasGenerals(Army army) =>
        army.Warriors.Exists(warrior => warrior.IsGeneral && warrior.State != WarriorState.OffField);
}
