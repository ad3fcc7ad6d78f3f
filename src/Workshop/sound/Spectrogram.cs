using System.Numerics;
using SkiaSharp;

namespace Workshop;

/// <summary>Draws a sound: time to the right, pitch upwards in octaves, brightness for loudness, its wave below.</summary>
public static class Spectrogram
{
    private const int Width = 1200;
    private const int Height = 480;
    private const int WaveHeight = 120;
    private const int Window = 4096;
    private const float Lowest = 40;
    private const float Highest = 16000;

    public static SKImage Draw(Track track)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height + WaveHeight));
        var canvas = surface.Canvas;
        canvas.Clear(SKColors.Black);
        using var paint = new SKPaint();
        for (var x = 0; x < Width; x++)
        {
            var start = (int)((long)x * track.Length / Width);
            var loudness = Spectrum(track, start);
            for (var y = 0; y < Height; y++)
            {
                var pitch = Lowest * MathF.Pow(Highest / Lowest, 1 - (y / (float)Height));
                var level = Math.Clamp((loudness[(int)(pitch * Window / Track.Rate)] + 90) / 80, 0, 1);
                paint.Color = SKColor.FromHsv(260 - (level * 220), 80, level * 100);
                canvas.DrawPoint(x, y, paint);
            }

            var end = Math.Min(track.Length, start + (track.Length / Width) + 1);
            var wave = track.Left[start..end];
            paint.Color = SKColors.Orange;
            var middle = Height + (WaveHeight / 2);
            canvas.DrawLine(x, middle - (wave.Max() * WaveHeight / 2), x, middle - (wave.Min() * WaveHeight / 2) + 1, paint);
        }

        return surface.Snapshot();
    }

    /// <summary>How much of the sound's power lies above a pitch, in decibels below all of it.</summary>
    public static float PowerAbove(float pitch, Track track)
    {
        const int Samples = 60;
        var powers = Enumerable.Range(0, Samples).Select(i => Spectrum(track, (int)((long)i * track.Length / Samples)))
            .Select(loudness => Array.ConvertAll(loudness[..(Window / 2)], static level => Math.Pow(10, level / 10))).ToList();
        var first = (int)(pitch * Window / Track.Rate);
        return 10 * (float)Math.Log10(powers.Sum(power => power.Skip(first).Sum()) / powers.Sum(static power => power.Sum()));
    }

    private static float[] Spectrum(Track track, int start)
    {
        var values = new Complex[Window];
        for (var i = 0; i < Window && start + i < track.Length; i++)
        {
            values[i] = (track.Left[start + i] + track.Right[start + i]) / 2 * (0.5 - (0.5 * Math.Cos(Math.Tau * i / Window)));
        }

        Transform(values);
        return Array.ConvertAll(values, value => (float)(20 * Math.Log10((value.Magnitude / Window * 4) + 1e-9)));
    }

    /// <summary>The fast Fourier transform.</summary>
    private static void Transform(Span<Complex> values)
    {
        if (values.Length == 1)
        {
            return;
        }

        var half = values.Length / 2;
        var even = new Complex[half];
        var odd = new Complex[half];
        for (var i = 0; i < half; i++)
        {
            (even[i], odd[i]) = (values[i * 2], values[(i * 2) + 1]);
        }

        Transform(even);
        Transform(odd);
        for (var i = 0; i < half; i++)
        {
            var turned = Complex.FromPolarCoordinates(1, -Math.Tau * i / values.Length) * odd[i];
            (values[i], values[i + half]) = (even[i] + turned, even[i] - turned);
        }
    }
}
