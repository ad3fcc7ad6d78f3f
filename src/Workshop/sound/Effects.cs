namespace Workshop;

/// <summary>
/// Plays the layers of a sound effect: "ring" is a fading tone, "hiss" is coloured noise, "say" a voice without words, anything
/// else an instrument. With times= a layer sounds that often, scattered over the seconds of over=, each time a little different.
/// </summary>
public sealed class Effects(Track track, Random chance, float shift)
{
    private readonly float _pitchShift = MathF.Pow(2, shift / 12);

    public void Play(SoundLine line)
    {
        var times = (int)line.Number("times", 1);
        for (var i = 0; i < times; i++)
        {
            var isOne = times == 1;
            var at = line.Number("at", 0) + (isOne ? 0 : chance.NextSingle() * line.Number("over"));
            var vary = isOne ? 1 : 1 + (Either() * line.Number("vary", 0.2f));
            var pan = line.Number("pan", 0) + (isOne ? 0 : Either() * 0.6f);
            switch (line.Words[0])
            {
                case "ring":
                    Ring(line, at, vary, pan);
                    break;
                case "hiss":
                    Hiss(line, at, vary, pan);
                    break;
                case "say":
                    Say(line, at, vary, pan);
                    break;
                default:
                    Note(line, at, vary, pan);
                    break;
            }
        }
    }

    private float Either() => (chance.NextSingle() * 2) - 1;

    /// <summary>A pure tone that may fall or rise to another pitch, as struck metal and drums do.</summary>
    private void Ring(SoundLine line, float at, float vary, float pan)
    {
        var (pitch, fade, gain) = (line.Number("pitch") * _pitchShift * vary, line.Number("fade"), line.Number("gain", 0.5f));
        var end = line.Find("to") is { } to ? line.Parse(to) * _pitchShift * vary : pitch;
        var rise = line.Number("rise", 0.001f);
        var phase = 0.0;
        for (var i = 0; i < fade * 6 * Track.Rate; i++)
        {
            var time = i / (float)Track.Rate;
            phase += (end + ((pitch - end) * MathF.Exp(-time * 28))) / Track.Rate;
            Add(at, i, (float)Math.Sin(phase % 1 * Math.Tau) * MathF.Exp(-time / fade) * Math.Min(1, time / rise) * gain, pan);
        }
    }

    private void Hiss(SoundLine line, float at, float vary, float pan)
    {
        var from = line.Number("from") * _pitchShift * vary;
        var to = line.Find("to") is { } end ? line.Parse(end) * _pitchShift * vary : from;
        Noise(at, line.Number("for") * vary, from, to, line.Number("width", 0.5f), line.Number("gain", 0.5f),
            line.Number("rise", 0.01f), line.Number("curve", 2), pan);
    }

    /// <summary>Noise through a band that glides from one pitch to another: wind, cloth, steps, stone.</summary>
    private void Noise(float at, float length, float from, float to, float width, float gain, float rise, float curve, float pan)
    {
        // What is steady in a loop fades out over its own beginning, so that there is no hole at the join.
        var overlap = curve == 0 && track.IsLoop ? rise * Track.Rate : 0;
        var count = (int)((length * Track.Rate) + overlap);
        var (low, band) = (0f, 0f);
        for (var i = 0; i < count; i++)
        {
            var part = i / (float)count;
            var pitch = 2 * MathF.Sin(MathF.PI * Math.Min(9000, from * MathF.Pow(to / from, part)) / Track.Rate);
            low += pitch * band;
            band += pitch * (Either() - low - (width * band));
            var swell = Math.Min(1, i / (rise * Track.Rate));
            Add(at, i, band * (overlap > 0 ? MathF.Sqrt(Math.Min(swell, (count - i) / overlap)) : swell
                * MathF.Pow(1 - part, curve)) * gain, pan);
        }
    }

    private void Note(SoundLine line, float at, float vary, float pan)
    {
        var (program, bank) = Instruments.Find(line);
        foreach (var key in line.Numbers("key"))
        {
            new Note(program, key + shift + ((vary - 1) * 12), (int)line.Number("force", 100), at, line.Number("for", 1))
            {
                Bank = bank,
                Gain = line.Number("gain", 1),
                Pan = pan,
                Slide = line.Number("slide", 0),
                Breath = line.Number("breath", 0),
            }.Play(SoundFont.General, track);
        }
    }

    /// <summary>Sung syllables, each with a breath of noise in front of it.</summary>
    private void Say(SoundLine line, float at, float vary, float pan)
    {
        const int Choir = 52;
        var (key, gain, force) =
            (line.Number("key") + shift + ((vary - 1) * 12), line.Number("gain", 1), (int)line.Number("force", 100));
        foreach (var (step, length) in line.Numbers("steps").Zip(line.Numbers("lengths")))
        {
            Noise(at, 0.05f, 2600 * vary, 1400 * vary, 0.5f, 0.25f * gain, 0.008f, 2, pan);
            new Note(Choir, key + step, force, at + 0.02f, length * 0.85f)
            {
                Gain = gain,
                Pan = pan,
                Slide = -1.5f,
                IsCrisp = true,
            }.Play(SoundFont.General, track);
            at += length;
        }
    }

    private void Add(float at, int sample, float value, float pan) =>
        track.Add((int)(at * Track.Rate) + sample, value * (1 - pan), value * (1 + pan));
}
