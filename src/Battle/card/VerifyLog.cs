namespace Battle;

/// <summary>A warrior after a round.</summary>
public readonly record struct VerifyRecord(
    int Id, int State, float Hp, float Force, float Intelligence, float X, float Y, float Morale);

/// <summary>How every warrior stood after every round, to compare two machines.</summary>
public sealed class VerifyLog
{
    private readonly List<VerifyRecord> _records = [];
    private readonly List<int> _ends = [];

    public int Count => _ends.Count;

    public int CountOf(int frame) => (uint)frame < (uint)Count ? _ends[frame] - StartOf(frame) : 0;

    public VerifyRecord this[int frame, int index] =>
        (uint)index < (uint)CountOf(frame) ? _records[StartOf(frame) + index] : default;

    internal void Add(VerifyRecord record) => _records.Add(record);

    internal void EndFrame() => _ends.Add(_records.Count);

    private int StartOf(int frame) => frame == 0 ? 0 : _ends[frame - 1];
}
