namespace Workshop;

/// <summary>A stereo recording in the making.</summary>
public sealed class Track(float seconds, bool isLoop)
{
    /// <summary>Samples a second, as the game's sound files have them.</summary>
    public const int Rate = 48000;

    private const float FadePart = 0.2f;

    public float[] Left { get; private init; } = new float[(int)(seconds * Rate)];

    public float[] Right { get; private init; } = new float[(int)(seconds * Rate)];

    /// <summary>What rings on past the end comes in again at the start, so the track can go round without a join.</summary>
    public bool IsLoop => isLoop;

    public int Length => Left.Length;

    public static Track InTurn(IReadOnlyList<Track> pieces) => pieces is [var only]
        ? only
        : new Track(0, pieces[0].IsLoop)
        {
            Left = [.. pieces.SelectMany(static piece => piece.Left)],
            Right = [.. pieces.SelectMany(static piece => piece.Right)],
        };

    public void Add(int at, float left, float right)
    {
        if (at >= Left.Length)
        {
            if (!isLoop)
            {
                return;
            }

            at %= Left.Length;
        }

        Left[at] += left;
        Right[at] += right;
    }

    /// <summary>Lets the end of what isn't a loop fade, in place of a cut through what still rings.</summary>
    public void Fade()
    {
        var length = isLoop ? 0 : (int)(Math.Min(Length, 5 * Rate) * FadePart);
        for (var i = 0; i < length; i++)
        {
            var rest = MathF.Pow(i / (float)length, 1.5f);
            Left[^(i + 1)] *= rest;
            Right[^(i + 1)] *= rest;
        }
    }

    /// <summary>The loudness of a stretch, in decibels below the most that a file can hold.</summary>
    public float Loudness(int from, int count) =>
        10 * MathF.Log10((float)Enumerable.Range(from, count).Average(i => Math.Pow((Left[i] + Right[i]) / 2, 2)) + 1e-12f);

    /// <summary>Turns down what is louder: dense sounds and sparse ones of one peak are far apart to the ear.</summary>
    public void KeepBelow(float decibels)
    {
        var gain = MathF.Pow(10, Math.Min(0, decibels - Loudness(0, Length)) / 20);
        for (var i = 0; i < Length; i++)
        {
            Left[i] *= gain;
            Right[i] *= gain;
        }
    }

    /// <summary>Brings the loudest sample to the peak, with a soft knee in place of clipping.</summary>
    public void Level(float peak)
    {
        const float Drive = 1.35f;
        var loudest = Math.Max(1e-6f, Math.Max(Left.Max(Math.Abs), Right.Max(Math.Abs)));
        foreach (var side in new[] { Left, Right })
        {
            for (var i = 0; i < side.Length; i++)
            {
                side[i] = peak * MathF.Tanh(side[i] * Drive / loudest) / MathF.Tanh(Drive);
            }
        }
    }
}
