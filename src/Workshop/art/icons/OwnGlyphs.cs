using SkiaSharp;

namespace Workshop;

/// <summary>Glyphs the icon package lacks or has only in a Western form. Same 512 x 512 box; every closed contour is one part, so materials apply.</summary>
public static class OwnGlyphs
{
    sealed record Glyph(float Turn, string Data);

    static readonly Dictionary<string, Glyph> Table = new()
    {
        ["plus"] = new(0, "M206 66 L306 66 L306 206 L446 206 L446 306 L306 306 L306 446 L206 446 L206 306 L66 306 L66 206 L206 206 Z"),
        ["minus"] = new(0, "M66 206 L446 206 L446 306 L66 306 Z"),
        ["cross"] = new(45, "M206 66 L306 66 L306 206 L446 206 L446 306 L306 306 L306 446 L206 446 L206 306 L66 306 L66 206 L206 206 Z"),
        // straight double-edged sword with a tasselled pommel
        ["jian"] = new(
            45,
            "M256 -60 L286 -6 L282 318 L230 318 L226 -6 Z M172 322 Q256 300 340 322 L350 352 Q256 336 162 352 Z M234 356 L278 356 L278 470 L234 470 Z M256 472 A30 30 0 1 0 256.1 472 Z M246 536 L266 536 L284 620 L256 604 L228 620 Z"
        ),
        // broad single-edged sabre
        ["dao"] = new(45, "M226 330 L222 60 Q226 -20 296 -60 Q318 60 286 330 Z M176 334 L340 334 L340 362 L176 362 Z M236 366 L276 366 L280 480 L240 480 Z M260 484 A34 34 0 1 0 260.1 484 Z"),
        // tall steel cone, brow band, mail curtain and horse-hair fall
        ["general-helm"] = new(
            0,
            "M256 92 L280 150 Q372 200 384 300 L128 300 Q140 200 232 150 Z M112 306 Q256 270 400 306 L408 344 Q256 306 104 344 Z M104 352 L176 336 L184 470 L120 440 Z M408 352 L336 336 L328 470 L392 440 Z M256 8 Q330 20 356 110 Q310 70 264 84 L248 84 Q202 70 156 110 Q182 20 256 8 Z M256 226 L280 262 L256 296 L232 262 Z"
        ),
        // wine gourd with a red cord
        ["gourd"] = new(14, "M256 262 A118 112 0 1 0 256.1 262 Z M256 110 A72 72 0 1 0 256.1 110 Z M236 56 L276 56 L272 112 L240 112 Z M178 238 L334 238 L334 268 L178 268 Z M330 256 L388 330 L366 346 L316 270 Z"),
        // square seal with a beast knob
        ["seal"] = new(
            0,
            "M96 330 L416 330 L416 460 L96 460 Z M128 268 L384 268 L408 324 L104 324 Z M176 262 Q160 150 256 120 Q352 150 336 262 L290 262 Q296 200 256 190 Q216 200 222 262 Z M96 468 L416 468 L416 492 L96 492 Z"
        ),
        // half of a bronze tally: the teeth fit the other half
        ["half-tally"] = new(
            -12,
            "M150 40 L300 40 L300 116 L352 146 L352 186 L300 216 L300 290 L352 320 L352 360 L300 390 L300 476 L150 476 Q96 258 150 40 Z M176 96 L262 96 L262 132 L176 132 Z M164 176 L262 176 L262 212 L164 212 Z M164 256 L262 256 L262 292 L164 292 Z M170 336 L262 336 L262 372 L170 372 Z"
        ),
        // long spear head with a tassel
        ["pike"] = new(
            45,
            "M256 -70 L300 60 L276 150 L236 150 L212 60 Z M222 156 L290 156 L286 186 L226 186 Z M210 190 Q256 214 302 190 L322 300 L286 280 L256 320 L226 280 L190 300 Z M242 320 L270 320 L270 600 L242 600 Z"
        ),
        // victory cup with two ears
        ["ding"] = new(
            0,
            "M96 190 L416 190 Q420 350 330 380 L182 380 Q92 350 96 190 Z M76 150 L436 150 L436 184 L76 184 Z M120 60 L176 60 L176 146 L152 146 L152 84 L144 84 L144 146 L120 146 Z M336 60 L392 60 L392 146 L368 146 L368 84 L360 84 L360 146 L336 146 Z M176 384 L214 384 L200 476 L172 476 Z M298 384 L336 384 L340 476 L312 476 Z"
        ),
        // strung-bead court crown
        ["court-crown"] = new(
            0,
            "M60 120 L452 120 L480 168 L32 168 Z M150 176 L362 176 L380 330 L132 330 Z M112 336 L400 336 L408 384 L104 384 Z M64 176 L84 176 L84 320 L64 320 Z M100 176 L118 176 L118 290 L100 290 Z M428 176 L448 176 L448 320 L428 320 Z M394 176 L412 176 L412 290 L394 290 Z"
        ),
        // round cavalry shield with boss and studs
        ["round-shield"] = new(0, "M256 36 A220 220 0 1 0 256.1 36 Z M256 96 A160 160 0 1 1 255.9 96 Z M256 120 A136 136 0 1 0 256.1 120 Z M256 196 A60 60 0 1 0 256.1 196 Z"),
    };

    public static SKPath? Find(string name)
    {
        if (name == "crossed-jian")
        {
            var pair = Find("jian")!;
            using var mirrored = Find("jian")!;
            mirrored.Transform(SKMatrix.CreateScale(-1, 1, 256, 256));
            pair.AddPath(mirrored);
            return pair;
        }
        if (!Table.TryGetValue(name, out var glyph))
        {
            return null;
        }

        var path = SKPath.ParseSvgPathData(glyph.Data);
        if (glyph.Turn != 0)
        {
            path.Transform(SKMatrix.CreateRotationDegrees(glyph.Turn, 256, 256));
        }

        return path;
    }

    /// <summary>what to use instead of the package's Western or modern pictures</summary>
    public static readonly Dictionary<string, string> Instead = new()
    {
        ["castle"] = "pagoda",
        ["crossed-swords"] = "crossed-jian",
        ["broadsword"] = "jian",
        ["warlord-helmet"] = "general-helm",
        ["breastplate"] = "lamellar",
        ["sharp-halberd"] = "glaive",
        ["health-potion"] = "gourd",
        ["laurels-trophy"] = "ding",
        ["crown"] = "court-crown",
        ["shield"] = "round-shield",
        ["swords-emblem"] = "crossed-jian",
        ["war-pick"] = "dao",
        ["rune-stone"] = "seal",
        ["healing"] = "gourd",
        ["shield-bash"] = "round-shield",
    };
}
