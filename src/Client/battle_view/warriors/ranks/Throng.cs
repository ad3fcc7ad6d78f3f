using System.Numerics;
using System.Runtime.InteropServices;
using Engine;

namespace Client;

/// <summary>All men who stand on the field, sorted by squares of it, so that each finds those around him at once.</summary>
internal static class Throng
{
    /// <summary>Metres of a square, more than two men ever keep between them; and squares from edge to edge of a field.</summary>
    private const float Square = 4;
    private const int Across = 128;

    /// <summary>The last man of each square, counted from 1.</summary>
    private static readonly int[] _last = new int[Across * Across];
    private static readonly List<Man> _men = [];
    private static int _frame = -1;

    /// <summary>Sorts them once a frame.</summary>
    public static void Gather(List<Ranks> troops)
    {
        if (_frame == FrameTime.FrameCount)
        {
            return;
        }

        Forget();
        _frame = FrameTime.FrameCount;
        foreach (var troop in troops)
        {
            foreach (var place in troop.Standing)
            {
                ref var last = ref _last[SquareOf(place.X) + (SquareOf(place.Z) * Across)];
                _men.Add(new Man(troop, place, last));
                last = _men.Count;
            }
        }
    }

    /// <summary>When the field is left.</summary>
    public static void Forget()
    {
        _frame = -1;
        _men.Clear();
        Array.Clear(_last);
    }

    /// <summary>How the men of other troops push one who needs that much room.</summary>
    public static Vector3 PushOn(Vector3 place, Ranks own, float room)
    {
        Vector3 push = default;
        var men = CollectionsMarshal.AsSpan(_men);
        var (x, z) = (SquareOf(place.X), SquareOf(place.Z));
        for (var row = Math.Max(z - 1, 0); row <= Math.Min(z + 1, Across - 1); row++)
        {
            for (var column = Math.Max(x - 1, 0); column <= Math.Min(x + 1, Across - 1); column++)
            {
                for (var at = _last[column + (row * Across)]; at > 0; at = men[at - 1].Before)
                {
                    ref readonly var other = ref men[at - 1];
                    push += other.Troop == own ? default : Ranks.Away(place, other.Place, room + other.Troop.Room);
                }
            }
        }

        return push;
    }

    private static int SquareOf(float metres) => Math.Clamp((int)(metres / Square) + (Across / 2), 0, Across - 1);

    /// <param name="Troop">His.</param>
    /// <param name="Place">Where he stands.</param>
    /// <param name="Before">The next man of his square.</param>
    private readonly record struct Man(Ranks Troop, Vector3 Place, int Before);
}
