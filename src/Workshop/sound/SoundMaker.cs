namespace Workshop;

/// <summary>Makes the game's sounds and music from their sheets.</summary>
public sealed class SoundMaker : IAssetMaker
{
    private const int MusicBitRate = 48000;
    private const int EffectBitRate = 64000;

    // Music lies under everything else, and no piece is louder than the next.
    private const float MusicLoudness = -19;
    private const float EffectLoudness = -16;

    public IEnumerable<Asset> Assets()
    {
        var sheets = SoundSheet.ReadAll();
        return from sheet in sheets
               where sheet.After is null
               let pieces = sheets.Where(next => next.After == sheet.Path).Prepend(sheet).ToList()
               select new Asset(sheet.Path + ".opus", () => OggOpus.Write(
                   Track.InTurn(pieces.ConvertAll(Render)), sheet.IsMusic ? MusicBitRate : EffectBitRate))
               {
                   Recipe = string.Join('\n', pieces.Select(piece => piece.Text)),
               };
    }

    public static Track Render(SoundSheet sheet)
    {
        var settings = sheet.Settings;
        var track = new Track(sheet.IsMusic ? Music.LengthOf(sheet) : settings.Number("length"), settings.Has("loop"));

        // The same name gives the same chances.
        var chance = new Random(TVG.HashCollection.BkdrHash(sheet.Path));
        Action<SoundLine> play = sheet.IsMusic
            ? new Music(sheet, track, chance).Play
            : new Effects(track, chance, sheet.Shift).Play;
        foreach (var line in sheet.Lines)
        {
            play(line);
        }

        Room.Add(track, settings.Number("room", 0.12f), settings.Number("hall", 0.74f));
        track.Fade();
        track.Level(settings.Number("level", 0.8f));
        track.KeepBelow(sheet.IsMusic ? MusicLoudness : EffectLoudness);
        return track;
    }
}
