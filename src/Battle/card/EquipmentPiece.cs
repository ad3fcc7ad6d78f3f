namespace Battle;

/// <summary>A piece of war equipment or a trap on the field.</summary>
internal sealed class EquipmentPiece(int id)
{
    public readonly int Id = id;
    public readonly List<EquipmentEffect> Effects = [];

    public EquipmentTrigger? Trigger;
    public long X;
    public long Y;
    public int Rounds;
    public int Until;
    public int FiredAt;
    public bool Ended;
    public Warrior? Owner;
    /// <summary>The id of the machine that it has set up.</summary>
    public int Golem;
}

/// <summary>An effect of a piece that goes on for some rounds.</summary>
internal readonly record struct RunningEffect(EquipmentPiece Piece, EquipmentEffect Effect, int Until);
