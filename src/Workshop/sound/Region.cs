namespace Workshop;

/// <summary>The settings of an instrument that we read, by their numbers in the file.</summary>
public enum Generator
{
    StartLoopOffset = 2,
    EndLoopOffset = 3,
    Cutoff = 8,
    CutoffByEnvelope = 11,
    Pan = 17,
    EnvelopeSustain = 29,
    Attack = 34,
    Hold = 35,
    Decay = 36,
    Sustain = 37,
    Release = 38,
    Instrument = 41,
    KeyRange = 43,
    ForceRange = 44,
    Attenuation = 48,
    Semitones = 51,
    Cents = 52,
    Sample = 53,
    SampleModes = 54,
    KeyScale = 56,
    RootKey = 58,
}

/// <summary>Keys or forces, both ends included.</summary>
public readonly record struct Span127(int Low, int High)
{
    public bool Holds(int value) => value >= Low && value <= High;

    public static Span127 Of(Dictionary<Generator, int> zone, Generator generator) =>
        zone.TryGetValue(generator, out var packed) ? new(packed & 0xFF, packed >> 8) : new(0, 127);

    public Span127 Within(Span127 other) => new(Math.Max(Low, other.Low), Math.Min(High, other.High));
}

/// <summary>A sample with all that shapes it for a range of keys: times in seconds, pitch in hundredths of a semitone.</summary>
public sealed record Region(Sample Sample, Span127 Keys, Span127 Forces)
{
    private static readonly Dictionary<Generator, int> Usual = new()
    {
        [Generator.Attack] = -12000,
        [Generator.Hold] = -12000,
        [Generator.Decay] = -12000,
        [Generator.Release] = -12000,
        [Generator.Cutoff] = 13500,
        [Generator.KeyScale] = 100,
    };

    public required int Root { get; init; }
    public required float CentsPerKey { get; init; }
    public required float Tuning { get; init; }
    public required bool IsLooped { get; init; }
    public required int LoopStart { get; init; }
    public required int LoopEnd { get; init; }
    public required float Attack { get; init; }
    public required float Hold { get; init; }
    public required float Decay { get; init; }
    public required float Sustain { get; init; }
    public required float Release { get; init; }
    public required float Gain { get; init; }
    public required float Pan { get; init; }
    public required float Cutoff { get; init; }

    public static Region From(Dictionary<Generator, int> inner, Dictionary<Generator, int> outer, Sample sample)
    {
        // The preset's values add to the instrument's.
        int Of(Generator generator) =>
            inner.GetValueOrDefault(generator, Usual.GetValueOrDefault(generator)) + outer.GetValueOrDefault(generator);
        float Seconds(Generator generator) => MathF.Pow(2, Of(generator) / 1200f);
        static float FromDecibels(float tenths) => MathF.Pow(10, -tenths / 200f);

        const float LoudestHertz = 8.176f;
        const float AttenuationScale = 0.4f;
        return new Region(
            sample, Span127.Of(inner, Generator.KeyRange).Within(Span127.Of(outer, Generator.KeyRange)),
            Span127.Of(inner, Generator.ForceRange).Within(Span127.Of(outer, Generator.ForceRange)))
        {
            Root = inner.GetValueOrDefault(Generator.RootKey, -1) is >= 0 and var root ? root : sample.Key,
            CentsPerKey = Of(Generator.KeyScale),
            Tuning = (Of(Generator.Semitones) * 100) + Of(Generator.Cents) + sample.Cents,
            IsLooped = (Of(Generator.SampleModes) & 1) == 1 && sample.LoopEnd > sample.LoopStart + 8,
            LoopStart = sample.LoopStart + Of(Generator.StartLoopOffset),
            LoopEnd = sample.LoopEnd + Of(Generator.EndLoopOffset),
            Attack = Math.Max(Seconds(Generator.Attack), 0.002f),
            Hold = Seconds(Generator.Hold),
            Decay = Seconds(Generator.Decay),
            Sustain = FromDecibels(Math.Clamp(Of(Generator.Sustain), 0, 1440)),
            Release = Math.Min(Seconds(Generator.Release), 3) + 0.03f,
            Gain = FromDecibels(Of(Generator.Attenuation) * AttenuationScale),
            Pan = Of(Generator.Pan) / 500f,
            Cutoff = LoudestHertz * MathF.Pow(2, (Of(Generator.Cutoff)
                + (Of(Generator.CutoffByEnvelope) * (1 - (Math.Clamp(Of(Generator.EnvelopeSustain), 0, 1000) / 1000f)))) / 1200f),
        };
    }
}
