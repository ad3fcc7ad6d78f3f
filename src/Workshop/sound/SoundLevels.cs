namespace Workshop;

/// <summary>
/// Figures by which a sound can be judged: loudness, peak, silence, what lies above 8 kHz,
/// and for a loop the step and the change of loudness where end meets start.
/// </summary>
public sealed record SoundLevels(float Seconds, float Loudness, float Peak, float SilentPart, float Air, float Join, float Jump)
{
    private const float Airy = 8000;

    private const float Silence = 0.001f;
    private const int Moment = Track.Rate / 4;

    public static SoundLevels Of(Track track)
    {
        var mono = track.Left.Zip(track.Right, (left, right) => (left + right) / 2).ToArray();
        var steps = mono.Zip(mono.Skip(1), (one, next) => Math.Abs(next - one)).ToList();

        // The join is measured in usual steps from one sample to the next: far above 10 it clicks.
        var usual = (float)Math.Sqrt(steps.Average(step => step * (double)step)) + 1e-9f;
        return new SoundLevels(
            mono.Length / (float)Track.Rate,
            track.Loudness(0, track.Length),
            Decibels(Math.Max(track.Left.Max(Math.Abs), track.Right.Max(Math.Abs))),
            mono.Count(value => Math.Abs(value) < Silence) / (float)mono.Length,
            Spectrogram.PowerAbove(Airy, track),
            track.IsLoop ? Math.Abs(mono[0] - mono[^1]) / usual : 0,
            track.IsLoop ? track.Loudness(0, Moment) - track.Loudness(track.Length - Moment, Moment) : 0);
    }

    public override string ToString() =>
        $"{Seconds,6:0.0} s  loudness {Loudness,6:0.0} dB  peak {Peak,5:0.0} dB  silent {SilentPart,4:0 %}  air {Air,5:0.0} dB  join {Join,4:0.0}  jump {Jump,5:0.0} dB";

    private static float Decibels(float value) => 20 * MathF.Log10(value + 1e-9f);
}
