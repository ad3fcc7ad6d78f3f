namespace Workshop;

/// <summary>One note of an instrument.</summary>
public sealed record Note(int Program, float Key, int Force, float Start, float Length)
{
    private const int Step = 32;

    public int Bank { get; init; }

    public float Gain { get; init; } = 1;

    /// <summary>-1 left to 1 right.</summary>
    public float Pan { get; init; }

    /// <summary>Semitones away from the key at which the note begins, before it slides there.</summary>
    public float Slide { get; init; }

    /// <summary>Seconds of a softer beginning; such notes also waver a little when they are held.</summary>
    public float Breath { get; init; }

    /// <summary>Starts and ends at once, whatever the instrument does: for syllables.</summary>
    public bool IsCrisp { get; init; }

    public void Play(SoundFont font, Track track)
    {
        foreach (var region in font.Find(Program, (int)MathF.Round(Key), Force, Bank))
        {
            Play(IsCrisp ? region with { Attack = Math.Min(region.Attack, 0.025f), Release = 0.09f } : region, track);
        }
    }

    private void Play(Region region, Track track)
    {
        var data = region.Sample.Data.Value;
        var loudness = Gain * region.Gain * Force * Force / (127f * 127f);
        var place = (Math.Clamp(Pan + region.Pan, -1, 1) + 1) * MathF.PI / 4;
        var (left, right) = (loudness * MathF.Cos(place), loudness * MathF.Sin(place));

        // A softer touch is a duller one.
        var cutoff = region.Cutoff * (0.45f + (0.55f * Force / 127f));
        var open = cutoff > 18000 ? 1 : 1 - MathF.Exp(-MathF.Tau * cutoff / Track.Rate);
        var (once, twice) = (0f, 0f);
        var count = (int)((Length + region.Release) * Track.Rate);
        var start = (int)(Start * Track.Rate);
        var envelope = new Envelope(region, Length, Breath);
        var position = 0.0;
        var volume = 0f;
        for (var i = 0; i < count; i += Step)
        {
            var pace = Pace(region, i / (float)Track.Rate);
            var target = envelope.At((i + Step) / (float)Track.Rate);
            var change = (target - volume) / Step;
            for (var k = i; k < i + Step; k++)
            {
                var at = (int)position;
                if (at >= data.Length - 1)
                {
                    return;
                }

                var next = region.IsLooped && at + 1 >= region.LoopEnd ? region.LoopStart + (at + 1 - region.LoopEnd) : at + 1;
                var value = data[at] + ((data[next] - data[at]) * (float)(position - at));
                once += open * (value - once);
                twice += open * (once - twice);
                volume += change;
                track.Add(start + k, twice * volume * left, twice * volume * right);
                position += pace;
                if (region.IsLooped && position >= region.LoopEnd)
                {
                    position -= region.LoopEnd - region.LoopStart;
                }
            }
        }
    }

    /// <summary>How many samples of the recording go into one of the track.</summary>
    private double Pace(Region region, float time)
    {
        var cents = ((Key - region.Root) * region.CentsPerKey) + region.Tuning + (Slide * 100 * MathF.Exp(-time * 14));
        if (Breath > 0 && time > 0.35f)
        {
            cents += 9 * MathF.Sin(time * 33);
        }

        return Math.Pow(2, cents / 1200) * region.Sample.Rate / Track.Rate;
    }

    /// <summary>How a note grows, settles and fades.</summary>
    private sealed class Envelope(Region region, float length, float breath)
    {
        private readonly float attack = region.Attack + breath;

        public float At(float time) =>
            time < length ? Held(time) : Math.Max(Held(length), 1e-4f) * MathF.Pow(10, -3 * (time - length) / region.Release);

        private float Held(float time) => time < attack ? time / attack
            : time < attack + region.Hold ? 1
            : Math.Max(region.Sustain, MathF.Pow(10, -5 * (time - attack - region.Hold) / region.Decay));
    }
}
