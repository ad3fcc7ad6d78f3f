namespace Workshop;

/// <summary>
/// Plays the parts of a piece. A part is an instrument with its bars; the bars go round until the piece is full. The words of a
/// bar share its time evenly: a number is a step of the scale, "0+2+4" a chord, "_" holds on, "." rests, "!" after a note strikes
/// harder, "?" softer, "~" slides in from below. "chord" parts count from the bar's root, "keys" parts name keys of the keyboard.
/// "only=5,8" lets a part play only there. A piece with "form=ABDC" has four such stretches of "bars" each; "in=AD" names those
/// that a part or its roots belong to.
/// </summary>
public sealed class Music(SoundSheet sheet, Track track, Random chance)
{
    private const float Sloppiness = 0.007f;

    private readonly int _bars = (int)sheet.Settings.Number("bars");
    private readonly float key = sheet.Settings.Number("key", 62);
    private readonly float[] scale = sheet.Settings.Numbers("scale", 0, 3, 5, 7, 10);
    private readonly float _barLength = BarLength(sheet.Settings);
    private readonly string _form = FormOf(sheet);

    /// <summary>How long the piece is, with the seconds of end= in which it rings out after the last bar.</summary>
    public static float LengthOf(SoundSheet sheet) =>
        (FormOf(sheet).Length * sheet.Settings.Number("bars") * BarLength(sheet.Settings)) + sheet.Settings.Number("end", 0);

    public void Play(SoundLine part)
    {
        if (part.Words[0] == "roots")
        {
            return;
        }

        var range = part.Numbers("only", 1, _bars);
        var written = part.Bars;
        if (written.Length == 0)
        {
            throw new InvalidDataException($"{part.Place}: the part has no bars");
        }

        for (var stretch = 0; stretch < _form.Length; stretch++)
        {
            for (var bar = (int)range[0] - 1; bar < (int)range[1] && BelongsTo(part, stretch); bar++)
            {
                Play(part, (stretch * _bars) + bar,
                    written[(bar - (int)range[0] + 1) % written.Length].Split(' ', StringSplitOptions.RemoveEmptyEntries));
            }
        }
    }

    private static string FormOf(SoundSheet sheet) => sheet.Settings.Find("form") ?? "A";

    private bool BelongsTo(SoundLine line, int stretch) => line.Find("in")?.Contains(_form[stretch]) != false;

    private float RootOf(int bar) =>
        sheet.Lines.FirstOrDefault(line => line.Words[0] == "roots" && BelongsTo(line, bar / _bars)) is { } roots
            ? roots.Parse(roots.Words[1..][bar % _bars % (roots.Words.Length - 1)])
            : 0;

    private static float BarLength(SoundLine settings) => settings.Number("beats", 4) * 60 / settings.Number("tempo");

    private void Play(SoundLine part, int bar, string[] words)
    {
        var (program, bank) = Instruments.Find(part);
        var share = _barLength / words.Length;
        for (var i = 0; i < words.Length; i++)
        {
            if (words[i] is "." or "_")
            {
                continue;
            }

            var held = words.Skip(i + 1).TakeWhile(word => word == "_").Count() + 1;
            var force = part.Number("force", 80) + (words[i].Contains('!') ? 22 : words[i].Contains('?') ? -18 : 0)
                + chance.Next(-4, 5);
            foreach (var step in words[i].Trim('!', '?', '~').Split('+'))
            {
                new Note(program, KeyOf(part, bar, part.Parse(step)), (int)Math.Clamp(force, 1, 127), StartOf(bar, i * share),
                    held * share * part.Number("hold", 0.95f))
                {
                    Bank = bank,
                    Gain = part.Number("gain", 0.6f),
                    Pan = part.Number("pan", 0),
                    Breath = part.Number("breath", 0),
                    Slide = words[i].Contains('~') ? -1 : 0,
                }.Play(SoundFont.General, track);
            }
        }
    }

    // Nobody plays exactly on the beat.
    private float StartOf(int bar, float within) => (bar * _barLength) + within + (chance.NextSingle() * Sloppiness);

    private float KeyOf(SoundLine part, int bar, float step)
    {
        if (part.Has("keys"))
        {
            return step;
        }

        var root = part.Has("chord") ? RootOf(bar) : 0;
        var degree = (int)(step + root);
        var octave = (int)Math.Floor(degree / (double)scale.Length);
        return key + scale[degree - (octave * scale.Length)] + (12 * (octave + part.Number("octave", 0)));
    }
}
