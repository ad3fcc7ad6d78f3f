using System.Reflection;
using SkiaSharp;

namespace Workshop;

/// <summary>
/// Glyphs the icon package lacks or has only in a Western form.
/// Same 512 x 512 box; every closed contour is one part, so materials apply.
/// </summary>
public static class OwnGlyphs
{
    sealed record Glyph(float Turn, string Data);

    static readonly Dictionary<string, Glyph> Table = new()
    {
        ["plus"] = new(0,
            "M206 66 L306 66 L306 206 L446 206 L446 306 L306 306 L306 446 L206 446 L206 306 L66 306 L66 206 L206 206 Z"),
        ["cross"] = new(45,
            "M206 66 L306 66 L306 206 L446 206 L446 306 L306 306 L306 446 L206 446 L206 306 L66 306 L66 206 L206 206 Z"),
        // straight double-edged sword with a tasselled pommel
        ["jian"] = new(
            45,
            "M256 -60 L286 -6 L282 318 L230 318 L226 -6 Z M172 322 Q256 300 340 322 L350 352 Q256 336 162 352 Z M234 356 L278 356 L278 470 L234 470 Z M256 472 A30 30 0 1 0 256.1 472 Z M246 536 L266 536 L284 620 L256 604 L228 620 Z"
        ),
        // broad single-edged sabre
        ["dao"] = new(45,
            "M226 330 L222 60 Q226 -20 296 -60 Q318 60 286 330 Z M176 334 L340 334 L340 362 L176 362 Z M236 366 L276 366 L280 480 L240 480 Z M260 484 A34 34 0 1 0 260.1 484 Z"),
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
        // strung-bead court crown
        ["court-crown"] = new(
            0,
            "M60 120 L452 120 L480 168 L32 168 Z M150 176 L362 176 L380 330 L132 330 Z M112 336 L400 336 L408 384 L104 384 Z M64 176 L84 176 L84 320 L64 320 Z M100 176 L118 176 L118 290 L100 290 Z M428 176 L448 176 L448 320 L428 320 Z M394 176 L412 176 L412 290 L394 290 Z"
        ),
        // halberd with a crescent at its side
        ["ji"] = new(45,
            "M256 -70 L292 50 L272 120 L240 120 L220 50 Z M390 70 Q330 170 390 280 Q310 240 306 200 L274 200 L274 150 L306 150 Q310 110 390 70 Z M216 226 L296 226 L312 310 L256 290 L200 310 Z M242 124 L270 124 L270 600 L242 600 Z"),
        // pole with a point and a hook
        ["boat-hook"] = new(45,
            "M242 130 L270 130 L270 600 L242 600 Z M256 -60 L276 60 Q350 40 366 130 Q324 88 278 104 L278 126 L234 126 Z"),
        // recurved horn bow with its arrow
        ["horn-bow"] = new(-45,
            "M176 -20 Q176 40 250 70 Q360 130 318 256 Q360 382 250 442 Q176 472 176 532 L152 524 Q150 450 232 412 Q316 368 280 256 Q316 144 232 100 Q150 62 152 -12 Z M30 244 L450 246 L440 222 L520 256 L440 290 L450 266 L30 268 Z M160 30 L170 30 L170 482 L160 482 Z"),
        // book sewn at its spine, with a slip for the title
        ["bound-book"] = new(
            -8,
            "M96 50 L396 50 L396 440 L96 440 Z M130 90 L210 90 L210 290 L130 290 Z M104 446 L402 446 L402 58 L426 80 L426 474 L128 474 Z M340 50 L352 50 L352 110 L396 110 L396 122 L352 122 L352 238 L396 238 L396 250 L352 250 L352 368 L396 368 L396 380 L352 380 L352 440 L340 440 Z"
        ),
        // writing on slips of bamboo, tied with two cords
        ["bamboo-slips"] = new(
            -6,
            "M56 70 L128 70 L128 452 L56 452 Z M138 56 L210 56 L210 440 L138 440 Z M220 66 L292 66 L292 456 L220 456 Z M302 52 L374 52 L374 438 L302 438 Z M384 68 L456 68 L456 450 L384 450 Z M40 140 L472 140 L472 164 L40 164 Z M40 350 L472 350 L472 374 L40 374 Z"
        ),
        // a pass: a pointed tablet with a tassel
        ["token"] = new(18,
            "M256 10 L370 96 L370 390 L142 390 L142 96 Z M186 124 L326 124 L326 350 L186 350 Z M238 396 L274 396 L300 508 L256 488 L212 508 Z M256 176 L296 236 L256 296 L216 236 Z"),
        // coins with a square hole
        ["cash"] = new(0,
            "M316 50 A150 150 0 1 1 315.9 50 Z M276 160 L276 240 L356 240 L356 160 Z M190 176 A146 146 0 1 1 189.9 176 Z M150 282 L150 362 L230 362 L230 282 Z"),
        // boat-shaped ingot
        ["ingot"] = new(0,
            "M20 170 Q130 270 256 270 Q382 270 492 170 Q470 400 370 410 L142 410 Q42 400 20 170 Z M150 240 Q160 110 256 110 Q352 110 362 240 Q256 286 150 240 Z"),
        // jade ring on a knotted cord
        ["pendant"] = new(0,
            "M256 100 A140 140 0 1 1 255.9 100 Z M256 196 A44 44 0 1 0 256.1 196 Z M232 386 L280 386 L310 506 L256 484 L202 506 Z M256 6 L302 52 L256 98 L210 52 Z"),
        // ship with battened sails
        ["junk"] = new(
            0,
            "M20 330 Q250 390 496 300 L440 440 Q260 480 90 440 Z M236 250 L420 230 L424 310 L236 340 Z M236 150 L396 116 L418 218 L236 238 Z M236 60 L340 24 L392 104 L236 138 Z M70 240 L196 250 L196 336 L66 310 Z M100 130 L196 160 L196 238 L72 228 Z M208 30 L226 30 L226 356 L208 354 Z"
        ),
        // market stall under a curved roof
        ["stall"] = new(
            0,
            "M150 60 L362 60 Q390 150 500 150 L470 206 L42 206 L12 150 Q122 150 150 60 Z M66 350 L446 350 L446 470 L66 470 Z M200 216 L312 216 L312 300 L256 276 L200 300 Z M86 212 L116 212 L116 344 L86 344 Z M396 212 L426 212 L426 344 L396 344 Z M160 284 A30 30 0 1 1 159.9 284 Z M352 284 A30 30 0 1 1 351.9 284 Z"
        ),
        // a round shield in two
        ["split-shield"] = new(0,
            "M240 40 L204 170 L262 240 L196 330 L226 474 A218 218 0 0 1 240 40 Z M282 44 A218 218 0 0 1 272 478 L244 338 L312 242 L250 166 Z"),
        // ink stone with its stick
        ["inkstone"] = new(0,
            "M90 250 L422 250 L472 440 L40 440 Z M130 290 L382 290 L406 390 L106 390 Z M330 40 L396 70 L300 320 L236 292 Z"),
        // somebody not known yet
        ["stranger"] = new(0,
            "M40 540 Q50 380 200 350 Q150 300 156 220 Q162 130 226 112 Q206 44 256 40 Q306 44 286 112 Q350 130 356 220 Q362 300 312 350 Q462 380 472 540 Z"),
        // round cavalry shield with boss and studs
        ["round-shield"] = new(0,
            "M256 36 A220 220 0 1 0 256.1 36 Z M256 96 A160 160 0 1 1 255.9 96 Z M256 120 A136 136 0 1 0 256.1 120 Z M256 196 A60 60 0 1 0 256.1 196 Z"),
    };

    /// <summary>What a picture may leave out of its digest when it has <see cref="TextOf"/> of its glyphs there.</summary>
    public static FieldInfo[] Tables =>
        [CodeDigest.Field(typeof(OwnGlyphs), nameof(Table)), CodeDigest.Field(typeof(OwnGlyphs), nameof(Instead))];

    public static string TextOf(string name)
    {
        name = Instead.GetValueOrDefault(name, name);
        return $"{name} {Table.GetValueOrDefault(name == "crossed-jian" ? "jian" : name)}";
    }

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
        ["crossed-swords"] = "crossed-jian",
        ["broadsword"] = "jian",
        ["crown"] = "court-crown",
        ["shield"] = "round-shield",
        ["book-cover"] = "bound-book",
        ["ticket"] = "token",
        ["two-coins"] = "cash",
        ["medal"] = "pendant",
        ["ribbon-medal"] = "pendant",
        ["sailboat"] = "junk",
        ["shop"] = "stall",
        ["broken-shield"] = "split-shield",
        ["dragon-head"] = "sea-dragon",
        ["arch-bridge"] = "japanese-bridge",
        ["biceps"] = "fist",
    };
}
