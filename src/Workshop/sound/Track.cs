namespace Workshop;

/// <summary>A stereo recording in the making.</summary>
public sealed class Track(float seconds, bool isLoop)
{
    /// <summary>Samples a second, as the game's sound files have them.</summary>
    public const int Rate = 48000;

    private const float FadeSeconds = 0.12f;

    public float[] Left { get; } = new float[(int)(seconds * Rate)];

    public float[] Right { get; } = new float[(int)(seconds * Rate)];

    /// <summary>What rings on past the end comes in again at the start, so the track can go round without a join.</summary>
    public bool IsLoop => isLoop;

    public int Length => Left.Length;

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
        var length = isLoop ? 0 : Math.Min(Length, (int)(FadeSeconds * Rate));
        for (var i = 0; i < length; i++)
        {
            Left[^(i + 1)] *= i / (float)length;
            Right[^(i + 1)] *= i / (float)length;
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
