namespace Battle;

/// <summary>All that the passive skills in force give one warrior, added up.</summary>
internal sealed class Traits
{
    private readonly PassiveValues[] _values = new PassiveValues[PassiveKind.Places];
    private readonly int[] _rows = new int[PassiveKind.Places];
    private readonly List<int> _given = [];
    private readonly List<int> _fromOthers = [];
    private readonly long[] _armResists = new long[3];

    public ulong Low { get; private set; }
    public ulong High { get; private set; }

    public long MagicUp { get; private set; }
    public long MagicResist { get; private set; }
    public long PhysicalUp { get; private set; }
    public long PhysicalResist { get; private set; }
    public long PhysicalDefence { get; private set; }
    public long DamageToOtherGender { get; private set; }
    public long ResistWeakening { get; private set; }
    public long Speed { get; private set; }
    public long Range { get; private set; }
    public long DuelChance { get; private set; }
    public int DuelLoss { get; private set; }
    public long Hujia { get; private set; }
    public long Pojia { get; private set; }
    public long Kangxing { get; private set; }
    public long Pofa { get; private set; }
    public long Tiebi { get; private set; }
    public long Chuantou { get; private set; }

    public void Clear()
    {
        foreach (var place in _given)
        {
            _values[place] = default;
            _rows[place] = 0;
        }

        _given.Clear();
        _fromOthers.Clear();
        Array.Clear(_armResists);
        Low = High = 0;
        MagicUp = MagicResist = PhysicalUp = PhysicalResist = PhysicalDefence = DamageToOtherGender = ResistWeakening = 0;
        Speed = Range = DuelChance = DuelLoss = 0;
        Hujia = Pojia = Kangxing = Pofa = Tiebi = Chuantou = 0;
    }

    /// <summary>The same passive of several friends counts once.</summary>
    public void AddFromOther(PassiveRow row, PassiveValues values)
    {
        if (!_fromOthers.Contains(row.Id))
        {
            _fromOthers.Add(row.Id);
            Add(row, values);
        }
    }

    public void Add(PassiveRow row, PassiveValues values)
    {
        Add(row.Kind, values, row.Id);
        MagicUp += row.MagicUp;
        MagicResist += row.MagicResist;
        PhysicalUp += row.PhysicalUp;
        PhysicalResist += row.PhysicalResist;
        PhysicalDefence += row.PhysicalDefence;
        DamageToOtherGender += row.DamageToOtherGender;
        ResistWeakening += row.ResistWeakening;
        Speed += row.Speed;
        Range += row.AttackRange;
        DuelChance += row.DuelChance;
        DuelLoss += row.DuelLoss;
        Hujia += row.Hujia;
        Pojia += row.Pojia;
        Kangxing += row.Kangxing;
        Pofa += row.Pofa;
        Tiebi += row.Tiebi;
        Chuantou += row.Chuantou;
        _armResists[Arms.Spear] += row.SpearResist;
        _armResists[Arms.Archer] += row.ArcherResist;
        _armResists[Arms.Cavalry] += row.CavalryResist;
    }

    public void Add(int kind, PassiveValues more, int row)
    {
        var place = PassiveKind.PlaceOf(kind);
        if (place < 0)
        {
            return;
        }

        if (!Has(kind))
        {
            _given.Add(place);
            _rows[place] = row;
            Low |= place < 64 ? 1UL << place : 0;
            High |= place is >= 64 and < 128 ? 1UL << (place - 64) : 0;
        }

        var old = _values[place];
        if (PassiveKind.NamesSkill(kind))
        {
            _values[place] = more;
            return;
        }

        _values[place] = new PassiveValues(old.Value + more.Value, old.Chance + more.Chance, Math.Max(old.Range, more.Range),
            Math.Max(old.Param, more.Param));
        switch (kind)
        {
            case PassiveKind.Hujia: Hujia += more.Value; break;
            case PassiveKind.Pojia: Pojia += more.Value; break;
            case PassiveKind.Kangxing: Kangxing += more.Value; break;
            case PassiveKind.Pofa: Pofa += more.Value; break;
            case PassiveKind.Tiebi: Tiebi += more.Value; break;
            case PassiveKind.Chuantou: Chuantou += more.Value; break;
        }
    }

    public bool Has(int kind)
    {
        var place = PassiveKind.PlaceOf(kind);
        return place < 64 ? (Low >> place & 1) != 0 : place < 128 ? (High >> (place - 64) & 1) != 0 : _given.Contains(place);
    }

    public long Value(int kind) => _values[PassiveKind.PlaceOf(kind)].Value;

    public PassiveValues Of(int kind) => _values[PassiveKind.PlaceOf(kind)];

    public int Row(int kind) => _rows[PassiveKind.PlaceOf(kind)];

    public long ResistAgainst(int arm) => arm < _armResists.Length ? _armResists[arm] : 0;
}
