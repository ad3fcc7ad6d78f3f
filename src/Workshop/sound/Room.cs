namespace Workshop;

/// <summary>The echo of a small hall: parallel combs, then all-passes that blur them.</summary>
public static class Room
{
    private const float Damping = 0.55f;
    private const float Feed = 0.16f;
    private const int Spread = 25;

    // Delays in samples, chosen without common factors so that no pitch stands out.
    private static readonly int[] Combs = [1695, 1760, 1623, 1548, 1390, 1476];
    private static readonly int[] AllPasses = [245, 605, 480];

    public static void Add(Track track, float wet, float length)
    {
        if (wet > 0)
        {
            Add(track.Left, 0, track.IsLoop, wet, length);
            Add(track.Right, Spread, track.IsLoop, wet, length);
        }
    }

    private static void Add(float[] side, int spread, bool isLoop, float wet, float length)
    {
        var combs = Array.ConvertAll(Combs, delay => new float[delay + spread]);
        var allPasses = Array.ConvertAll(AllPasses, delay => new float[delay + spread]);
        var low = new float[combs.Length];
        var echo = new float[side.Length];

        // A loop goes round twice, so that its echo is already there when it starts.
        for (var round = isLoop ? 0 : 1; round < 2; round++)
        {
            for (var i = 0; i < side.Length; i++)
            {
                var at = i + (round * side.Length);
                var sum = 0f;
                for (var k = 0; k < combs.Length; k++)
                {
                    ref var cell = ref combs[k][at % combs[k].Length];
                    low[k] += Damping * (cell - low[k]);
                    sum += cell;
                    cell = (side[i] * Feed) + (low[k] * length);
                }

                foreach (var line in allPasses)
                {
                    ref var cell = ref line[at % line.Length];
                    var late = cell - (sum * 0.5f);
                    cell = sum + (cell * 0.5f);
                    sum = late;
                }

                echo[i] = sum;
            }
        }

        for (var i = 0; i < side.Length; i++)
        {
            side[i] += echo[i] * wet * 3;
        }
    }
}
