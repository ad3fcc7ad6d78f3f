namespace Battle;

public sealed partial class CardBattle
{
    private const int AnySide = 3;

    private readonly List<EquipmentPiece> _pieces = [];
    private readonly List<RunningEffect> _running = [];
    private readonly List<Warrior> _reached = [];
    private readonly List<long> _reachedAt = [];
    private int _nextPiece = 1;
    private Warrior? _lastCaster;

    public int CreateEquipment(int rounds, float x, float y)
    {
        var piece = new EquipmentPiece(_nextPiece++)
        {
            Rounds = rounds,
            X = Fixed.Amount(Sane(x, -Farthest, Farthest)),
            Y = Fixed.Amount(Sane(y, -Farthest, Farthest)),
        };
        _pieces.Add(piece);
        return piece.Id;
    }

    /// <summary>Sides are absolute here: 0 red, 1 blue, others both. Arms are bits, 0 admits all.</summary>
    public void AddEquipmentEffect(int piece, EquipmentEffect effect) =>
        FindPiece(piece)?.Effects.Add(effect with { Range = SaneRange(effect.Range) });

    public void SetEquipmentTrigger(int piece, EquipmentTrigger trigger)
    {
        if (FindPiece(piece) is { } found)
        {
            found.Trigger = trigger with { Range = SaneRange(trigger.Range) };
        }
    }

    public void RemoveEquipment(int piece) => _pieces.RemoveAll(found => found.Id == piece);

    public void ClearEquipment() => _pieces.Clear();

    /// <summary>Bits of a filter whose decimal digits name arms from 1.</summary>
    public static int ArmBits(int digits) => AbilityBits(digits) >> 1;

    /// <summary>Bits of a machine's abilities, which its table lists as decimal digits.</summary>
    public static int AbilityBits(int digits) => digits <= 0 ? 0 : AbilityBits(digits / 10) | ((1 << (digits % 10)) & ~1);

    /// <summary>Rows name the owner's side (0) or the other one (1), a piece on the field red or blue.</summary>
    public static int SideFor(int relative, int owner) => relative is 0 or 1 ? relative ^ owner : AnySide;

    private long SaneRange(long range) => Fixed.Amount(Sane(Fixed.Read(range), 0, Farthest));

    private EquipmentPiece? FindPiece(int id) => _pieces.Find(piece => piece.Id == id);

    private void PlacePieces()
    {
        foreach (var piece in _pieces)
        {
            (piece.X, piece.Y) = _turned ? (-piece.X, -piece.Y) : (piece.X, piece.Y);
            piece.Until = piece.Rounds > 0 ? piece.Rounds : int.MaxValue;
        }
    }

    private void WorkEquipment()
    {
        for (var at = _running.Count - 1; at >= 0; at--)
        {
            var running = _running[at];
            if (Round >= running.Until)
            {
                _running.RemoveAt(at);
            }
            else if (Round % RoundsPerSecond == 0)
            {
                WorkAtOnce(running.Piece, running.Effect);
            }
        }

        for (var at = 0; at < _pieces.Count; at++)
        {
            var piece = _pieces[at];
            if (piece.Ended || piece.Trigger == null)
            {
                continue;
            }

            if (Round >= piece.Until)
            {
                EndPiece(piece);
            }
            else if (IsReady(piece) && Sprung(piece, piece.Trigger) is { } first)
            {
                Fire(piece, first);
            }
        }

        _lastCaster = null;
        SettleDeaths(null, 0);
        RunFreeCasts();
    }

    private void EndPiece(EquipmentPiece piece)
    {
        piece.Ended = true;
        Actions.Add(piece.Id, ActionType.Equipment, -1, PieceX(piece), PieceY(piece));
    }

    private bool IsReady(EquipmentPiece piece) =>
        piece.FiredAt == 0 || (piece.Trigger!.Param2 >= Fixed.One && Round >= piece.FiredAt + (piece.Trigger.Param2 / Fixed.One));

    /// <summary>Who sets the piece off; null when it stays quiet.</summary>
    private Warrior? Sprung(EquipmentPiece piece, EquipmentTrigger trigger)
    {
        var rounds = trigger.Param1 / Fixed.One;
        switch (trigger.Type)
        {
            case 2 when Round != rounds:
            case 3 when rounds <= 0 || Round % rounds != 0:
            case 5 when _lastCaster == null:
            case < 1 or > 5:
                return null;
        }

        Warrior? nearest = null;
        var best = trigger.Type is 2 or 3 ? long.MaxValue : trigger.Range * trigger.Range;
        foreach (var warrior in _order)
        {
            if (!IsOnField(warrior) || !Admits(trigger.Side, trigger.Arms, warrior)
                || (trigger.Type == 4 && warrior.HpShare >= trigger.Param1) || (trigger.Type == 5 && warrior != _lastCaster))
            {
                continue;
            }

            var (dx, dy) = (warrior.X - piece.X, warrior.Y - piece.Y);
            var square = (dx * dx) + (dy * dy);
            if (square <= best && (nearest == null || square < best))
            {
                (nearest, best) = (warrior, square);
            }
        }

        return nearest;
    }

    private static bool Admits(int side, int arms, Warrior warrior) =>
        (side is not (0 or 1) || warrior.Army.Side == side) && (arms == 0 || (arms >> warrior.Arm & 1) != 0);

    private void Fire(EquipmentPiece piece, Warrior first)
    {
        piece.FiredAt = Round;
        Actions.Add(piece.Id, ActionType.Equipment, 0, PieceX(piece), PieceY(piece));
        Actions.AddTarget(first.Id);
        foreach (var effect in piece.Effects)
        {
            WorkAtOnce(piece, effect);
            if (effect.Rounds >= RoundsPerSecond && effect.Type is EquipmentEffect.Damage or EquipmentEffect.Cure)
            {
                _running.Add(new RunningEffect(piece, effect, Round + effect.Rounds));
            }
        }

        if (piece.Trigger!.Param2 < Fixed.One)
        {
            EndPiece(piece);
        }
    }

    private void WorkAtOnce(EquipmentPiece piece, EquipmentEffect effect)
    {
        var amount = effect.Effect / (Fixed.One / Fixed.Unit);
        if (effect.Type is EquipmentEffect.Damage or EquipmentEffect.Cure)
        {
            amount = Fixed.Times(amount, _rules.Damage.RealDamage);
        }

        if (effect.Type == EquipmentEffect.Morale)
        {
            if (effect.Side != 1)
            {
                GainMorale(_red, amount);
            }

            if (effect.Side != 0)
            {
                GainMorale(_blue, amount);
            }

            return;
        }

        if (effect.Type == EquipmentEffect.Create)
        {
            SetUpGolem(piece, effect);
            return;
        }

        Reach(piece, effect);
        if (_reached.Count == 0)
        {
            return;
        }

        Actions.Add(piece.Id, ActionType.EquipmentTrigger, effect.Type, PieceX(piece), PieceY(piece));
        foreach (var warrior in _reached)
        {
            Actions.AddTarget(warrior.Id, effect.Type == EquipmentEffect.Buff ? effect.Param : 0, 0,
                effect.Effect / (float)Fixed.One);
        }

        if (effect.Type is EquipmentEffect.Damage or EquipmentEffect.Cure)
        {
            Actions.Add(piece.Id, ActionType.EquipmentEffect, effect.Type, PieceX(piece), PieceY(piece));
        }

        foreach (var warrior in _reached)
        {
            Work(effect, warrior, amount);
        }

        Actions.DropIfEmpty();
    }

    private void Work(EquipmentEffect effect, Warrior warrior, long amount)
    {
        switch (effect.Type)
        {
            case EquipmentEffect.Damage:
                // Nobody dealt this damage, so it counts only as taken.
                var dealt = warrior.Dealt;
                Actions.AddTarget(warrior.Id, 0, 0, Fixed.Read(Hurt(warrior, warrior, amount)));
                warrior.Dealt = dealt;
                break;
            case EquipmentEffect.Cure:
                Heal(warrior, warrior, amount, 0);
                break;
            case EquipmentEffect.Buff:
                warrior.Buffs.Add(BuffOf(effect));
                RefreshValues(warrior);
                break;
            case EquipmentEffect.Ability when effect.Effect > 0:
                Bar(warrior, effect.Param, Round + Math.Max(1, effect.Rounds));
                break;
        }
    }

    // The effect is a factor on what the parameter names.
    private Buff BuffOf(EquipmentEffect effect)
    {
        var more = effect.Effect - Fixed.One;
        var buff = Buff.For(0, 0, Round + Math.Clamp(effect.Rounds, 1, Tuning.LastRound), null) with
        {
            Strengthens = more > 0,
            Weakens = more < 0,
        };
        return effect.Param switch
        {
            EquipmentEffect.OnForce => buff with { ForceFactor = effect.Effect },
            EquipmentEffect.OnIntelligence => buff with { IntelligenceFactor = effect.Effect },
            EquipmentEffect.OnHealing => buff with { Recovery = more },
            EquipmentEffect.OnArmour => buff with { Exposure = -more },
            EquipmentEffect.OnSpeed => buff with { Speed = more },
            EquipmentEffect.OnDamageTaken => buff with { Exposure = more, Strengthens = more < 0, Weakens = more > 0 },
            _ => buff,
        };
    }

    private static void Bar(Warrior warrior, int ability, int until)
    {
        switch (ability)
        {
            case 1: warrior.SilentUntil = Math.Max(warrior.SilentUntil, until); break;
            case 2: warrior.HeldUntil = Math.Max(warrior.HeldUntil, until); break;
            case 3: warrior.UntouchableUntil = Math.Max(warrior.UntouchableUntil, until); break;
            case 4: warrior.SkillProofUntil = Math.Max(warrior.SkillProofUntil, until); break;
        }
    }

    // The nearest few that the effect admits, around the piece or its machine.
    private void Reach(EquipmentPiece piece, EquipmentEffect effect)
    {
        var (x, y) = (piece.X, piece.Y);
        _reached.Clear();
        _reachedAt.Clear();
        if (effect.OnCreature && Math.Max(effect.Creature, piece.Golem) is > 0 and var id)
        {
            if (!_byId.TryGetValue(id, out var creature) || !creature.IsAlive)
            {
                return;
            }

            (x, y) = (creature.X, creature.Y);
        }

        foreach (var warrior in _order)
        {
            var (dx, dy) = (warrior.X - x, warrior.Y - y);
            var square = (dx * dx) + (dy * dy);
            if (!IsOnField(warrior) || warrior.Hp <= 0 || !Admits(effect.Side, effect.Arms, warrior)
                || square > effect.Range * effect.Range)
            {
                continue;
            }

            var at = _reached.Count;
            while (at > 0 && _reachedAt[at - 1] > square)
            {
                at--;
            }

            _reached.Insert(at, warrior);
            _reachedAt.Insert(at, square);
        }

        if (effect.MaxTargets > 0 && _reached.Count > effect.MaxTargets)
        {
            _reached.RemoveRange(effect.MaxTargets, _reached.Count - effect.MaxTargets);
        }
    }

    private void SetEquipment(Warrior caster, int part, SkillPart row)
    {
        SetEquipment(caster, part, 1, row.Equipment1);
        SetEquipment(caster, part, 2, row.Equipment2);
        SetEquipment(caster, part, 3, row.Equipment3);
    }

    private void SetEquipment(Warrior caster, int part, int place, int id)
    {
        if (id == 0 || !_rules.EquipmentTriggers.TryGetValue(id, out var trigger))
        {
            return;
        }

        var centre = _centres[part] ?? caster;
        var piece = new EquipmentPiece(_nextPiece++) { X = centre.X, Y = centre.Y, Until = int.MaxValue, Owner = caster };
        piece.Trigger = trigger with { Side = SideFor(trigger.Side, caster.Army.Side), Arms = ArmBits(trigger.Arms) };
        foreach (var effect in _rules.EquipmentEffects[id])
        {
            piece.Effects.Add(effect with { Side = SideFor(effect.Side, caster.Army.Side), Arms = ArmBits(effect.Arms) });
        }

        _pieces.Add(piece);
        _setPieces.Add((place, piece.Id, part));
    }

    private void SetUpGolem(EquipmentPiece piece, EquipmentEffect effect)
    {
        if (!_rules.Golems.TryGetValue(effect.Golem, out var row) || !Arms.IsKnown(row.MiliType) || _byId.Count >= MostWarriors
            || piece.Owner is not { } owner)
        {
            return;
        }

        var side = SideFor(row.Side, owner.Army.Side);
        if (side == AnySide)
        {
            return;
        }

        var golem = NewWarrior(new WarriorSetup
        {
            Side = side,
            CsvId = effect.Golem,
            MiliType = row.MiliType,
            Level = 1,
            Created = true,
            Ability = AbilityBits(row.Ability),
        }, _nextId[side]++);
        golem.BaseForce = row.Force + (owner.Force * row.InheritForce / 100);
        golem.BaseIntelligence = row.Intelligence + (owner.Intelligence * row.InheritIntelligence / 100);
        golem.Troops = row.Troops + (owner.Troops * row.InheritTroops / 100);
        golem.BaseRange = row.Range > 0 ? row.Range : golem.BaseRange;
        golem.BaseSpeed = row.Speed;
        golem.EndRound = row.Rounds > 0 ? Round + row.Rounds : 0;
        foreach (var passive in row.Passives.Append(row.Passive))
        {
            if (_rules.Passives.ContainsKey(passive))
            {
                Hold(golem, passive, false, 0);
            }
        }

        if (row.InheritBuffs)
        {
            golem.Buffs.AddRange(owner.Buffs.Select(static buff =>
                buff with { Shield = 0, Passive = 0, DamagePerTick = 0, CurePerTick = 0 }));
        }

        piece.Golem = golem.Id;
        Enter(golem, piece.X, piece.Y);
        Actions.Add(piece.Id, ActionType.EquipmentEffect, EquipmentEffect.Create, PieceX(piece), PieceY(piece));
        Actions.AddTarget(golem.Id);
    }

    private float PieceX(EquipmentPiece piece) => Fixed.Read(_turned ? -piece.X : piece.X);

    private float PieceY(EquipmentPiece piece) => Fixed.Read(_turned ? -piece.Y : piece.Y);
}
