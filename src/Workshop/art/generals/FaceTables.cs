namespace Workshop;

/// <summary>
/// Eye: all lengths in face units (the face is about 82 wide).
/// Tilt is raised or lowered by the general's anger.
/// </summary>
public record EyeShape(float Width, float InnerY, float OuterY, float Open, float Bottom, float Peak, float Iris, float Lid,
    float Lash, bool Closed = false);

/// <summary>Brow: centre line as x, y, half thickness triples, from the nose outwards.</summary>
public record BrowShape(float[] Line, bool Tufted = false);

public record NoseShape(float[] Shadow, float[] Bridge, float[] Nostrils);

/// <summary>Mouth: lips, the dark line between them, and what shows when it is open.</summary>
public record MouthShape(float[] Lips, float[]? Line, float[]? Teeth = null, bool Painted = false);

/// <summary>The features faces are mixed from. A new eye or mouth is one more row here and one more name in General.cs.</summary>
public static class FaceTables
{
    /// <summary>right half of each face outline, from the crown to the chin</summary>
    public static readonly float[][] Outlines =
    {
        new[] { 0, -54, 26, -50, 40, -28, 41, 0, 38, 26, 25, 47, 11, 57, 0, 58f }, // even
        new[] { 0, -54, 25, -50, 38, -28, 38.5f, 2, 32, 28, 18, 49, 7, 57, 0, 58 }, // lean
        new[] { 0, -52, 28, -48, 43, -24, 45.5f, 6, 42, 32, 27, 50, 10, 57, 0, 58 }, // broad
        new[] { 0, -54, 25, -50, 37, -28, 37, 2, 29, 26, 14, 46, 5, 54, 0, 55f }, // oval
        new[] { 0, -52, 27, -48, 41, -26, 43, 4, 41, 26, 30, 43, 13, 51, 0, 52f }, // round
        new[] { 0, -55, 24, -51, 37, -30, 37, -4, 31, 18, 28, 36, 13, 58, 0, 61f }, // gaunt
        new[] { 0, -54, 27, -50, 41, -28, 42, 0, 41, 30, 33, 48, 14, 55, 0, 56f }, // square
        new[] { 0, -54, 27, -50, 41, -30, 40, -2, 31, 22, 18, 42, 8, 52, 0, 53.5f }, // heart
        new[] { 0, -57, 23, -53, 36, -30, 37, 2, 34, 30, 23, 52, 9, 63, 0, 64f }, // long
        new[] { 0, -50, 24, -47, 38, -28, 43, 4, 47, 30, 36, 50, 14, 58, 0, 59f }, // heavy
    };

    public static readonly Dictionary<Eyes, EyeShape> Eyes = new()
    {
        [Workshop.Eyes.Hawk] = new(19.5f, 2.2f, -2.4f, 5.4f, 4.2f, 1f, 5.1f, 1.5f, 2.5f),
        [Workshop.Eyes.Almond] = new(21f, 1.8f, -3.2f, 7f, 4.8f, 1.05f, 6f, 1.7f, 5.5f),
        [Workshop.Eyes.Narrow] = new(21.5f, 1.6f, -2f, 3f, 2.5f, 1.1f, 4.6f, 2f, 3f),
        [Workshop.Eyes.Round] = new(19f, .8f, 0f, 8f, 5.8f, .95f, 6.6f, 1.4f, 2f),
        [Workshop.Eyes.Droop] = new(20f, -1f, 3.4f, 4.6f, 3.6f, .8f, 5f, 2.6f, 1f),
        [Workshop.Eyes.Phoenix] = new(24f, 3.2f, -6f, 4.8f, 3.2f, 1.25f, 5f, 1.8f, 5f),
        [Workshop.Eyes.Keen] = new(15.5f, 1.2f, -1f, 4.6f, 3.4f, 1f, 4.4f, 1.8f, 1f),
        [Workshop.Eyes.Sleepy] = new(20f, .4f, 1.2f, 2.6f, 3.4f, 1f, 4.8f, 3.4f, 1.5f),
        [Workshop.Eyes.Wide] = new(22f, 1.2f, -2.2f, 9f, 5.4f, 1f, 6.4f, 1.5f, 3.6f),
        [Workshop.Eyes.Smiling] = new(20f, 1f, 0f, 5f, 0f, 1f, 0f, 2.2f, 2f, true),
    };

    public static readonly Dictionary<Brows, BrowShape> Brows = new()
    {
        [Workshop.Brows.Sword] = new(new[] { 5.5f, -11, 2.2f, 14, -15, 2.8f, 25, -18.6f, 2f, 35.5f, -14.5f, .2f }),
        [Workshop.Brows.Arched] = new(new[] { 8, -12.5f, .7f, 16, -18.6f, 1.3f, 26, -19.6f, 1.1f, 35, -13, .1f }),
        [Workshop.Brows.Straight] = new(new[] { 5, -11.5f, 2.6f, 16, -13.5f, 3.4f, 27, -14.4f, 3f, 36, -13, .8f }),
        [Workshop.Brows.Bushy] = new(new[] { 3.5f, -10, 3f, 14, -15, 4.6f, 26, -18, 4.4f, 38, -14, 1.4f }, true),
        [Workshop.Brows.Sage] = new(new[] { 6, -12, 2f, 18, -18, 3f, 32, -15, 3f, 42, 0, 1.8f, 46, 16, .2f }),
        [Workshop.Brows.Flame] = new(new[] { 4.5f, -9, 2f, 14, -15, 3.4f, 25, -21.5f, 3f, 37, -27, .2f }),
        [Workshop.Brows.Gentle] = new(new[] { 7, -16, 1.1f, 16, -17.5f, 1.9f, 26, -15.5f, 1.6f, 34.5f, -11, .2f }),
        [Workshop.Brows.None] = new(new[] { 12, -14, .1f, 20, -15, .1f, 28, -14, .1f }),
        [Workshop.Brows.Worried] = new(new[] { 7, -19.5f, 1.6f, 16, -18, 2.4f, 26, -14, 2f, 34, -8.5f, .3f }),
        [Workshop.Brows.Thin] = new(new[] { 7, -13, .8f, 17, -17, 1f, 27, -18.4f, .9f, 36, -15, .1f }),
        [Workshop.Brows.Dots] = new(new[] { 10, -15.5f, 1.6f, 16.5f, -18, 3.2f, 23, -17.5f, 1.6f }),
    };

    public static readonly Dictionary<Nose, NoseShape> Noses = new()
    {
        [Nose.Straight] = new(new[] { 1.5f, -7, 4.5f, 3, 9, 14, 7.5f, 18.5f, 1, 20, 3, 13 },
            new[] { -1.5f, -4, -2, 6, -2.2f, 13 }, new[] { -7.5f, 16, -6, 19, -2, 18, 1, 20.5f, 5, 18, 8, 15.5f }),
        [Nose.Fine] = new(new[] { 1, -3, 3.2f, 5, 6, 14, 4.6f, 17.5f, .5f, 18.8f, 2, 13 },
            new[] { -1.2f, 2, -1.6f, 8, -1.8f, 13 }, new[] { -4.8f, 16.6f, -2.4f, 18, .4f, 19.2f, 3, 18, 5.4f, 16.4f }),
        [Nose.Broad] = new(
            new[] { 1.5f, -4, 5, 5, 13, 14, 11.5f, 19.5f, 1, 21, 3.5f, 13 },
            new[] { -2f, -2, -3, 6, -3.6f, 13 },
            new[] { -12, 14.5f, -10, 19.6f, -4, 18.4f, .5f, 21.6f, 5, 18.4f, 10.5f, 19.6f, 12.6f, 14.5f }
        ),
        [Nose.Hooked] = new(new[] { 1.5f, -12, 7.5f, -2, 9.5f, 11, 6.5f, 20, .5f, 24.5f, 2.5f, 9 },
            new[] { -.5f, -10, -3.4f, -1, -2.2f, 14 }, new[] { -7, 15.5f, -5.6f, 19.5f, -2, 19.5f, .6f, 24.8f, 4, 19, 7.6f, 15 }),
        [Nose.Broken] = new(
            new[] { 2.5f, -8, 8, 0, 6, 6, 10.5f, 14, 9, 19, 1, 20.6f, 4, 12 },
            new[] { -.5f, -6, 2.4f, 1, -2.6f, 7, -1.6f, 14 },
            new[] { -8.6f, 15.6f, -7, 19, -2, 18.4f, 1, 20.8f, 5.6f, 18.4f, 9.6f, 15 }
        ),
        [Nose.Long] = new(new[] { 1.2f, -8, 4.6f, 4, 8.4f, 16, 6.4f, 21.5f, .6f, 24, 2.4f, 14 },
            new[] { -1.2f, -6, -1.8f, 6, -2, 17 }, new[] { -6, 18.6f, -4.6f, 21.5f, -1.4f, 21, .8f, 24.2f, 4.2f, 21, 6.8f, 18 }),
        [Nose.Button] = new(new[] { 1, 4, 4, 9, 7.4f, 13.5f, 6, 17.4f, .5f, 18.4f, 2, 13 }, new[] { -1.4f, 8, -2.2f, 12.4f },
            new[] { -5, 15.8f, -3.4f, 18, .4f, 18, 4, 18, 5.6f, 15.6f }),
    };

    public static readonly Dictionary<Mouth, MouthShape> Mouths = new()
    {
        [Mouth.Firm] = new(new[] { -10, 33.5f, 0, 31, 10, 33.5f, 5, 38.5f, -5, 38.5f }, new[] { -12.5f, 34.5f, -5, 34, 0, 34.8f, 5, 34, 12.5f, 34.5f }),
        [Mouth.Smirk] = new(new[] { -9, 34, 0, 31.5f, 11, 31.5f, 6, 37.6f, -4, 38 }, new[] { -11, 35.2f, -4, 35, 3, 34.4f, 9, 32.4f, 14, 28.8f }),
        [Mouth.Frown] = new(new float[] { -10, 34.5f, 0, 32, 10, 34.5f, 5, 37.5f, -5, 37.5f }, new float[] { -14, 38, -8, 35, 0, 34, 8, 35, 14, 38 }),
        [Mouth.Full] = new(new[] { -12, 33.5f, -4, 29.5f, 0, 30.6f, 4, 29.5f, 12, 33.5f, 6, 40.4f, -6, 40.4f },
            new[] { -13, 33.6f, -4, 34.6f, 0, 34, 4, 34.6f, 13, 33.6f }),
        [Mouth.Shout] = new(new[] { -13, 30, 0, 28, 13, 30, 9, 42, -9, 42f }, null, new[] { -11, 30.5f, 0, 29.4f, 11, 30.5f, 9, 33.6f, -9, 33.6f }),
        [Mouth.Grin] = new(new[] { -14, 29.5f, 0, 32, 14, 29.5f, 9, 39, 0, 41, -9, 39 }, null,
            new[] { -12.5f, 30.6f, 0, 33, 12.5f, 30.6f, 9.5f, 35.8f, 0, 37, -9.5f, 35.8f }),
        [Mouth.Rose] = new(new[] { -9, 33, -3, 30.6f, 0, 31.6f, 3, 30.6f, 9, 33, 4, 37.8f, -4, 37.8f }, new[] { -9.5f, 33, 0, 34, 9.5f, 33 }, null, true),
        [Mouth.Bow] = new(new[] { -6, 33, -2.4f, 30, 0, 31.4f, 2.4f, 30, 6, 33, 2.6f, 37.6f, -2.6f, 37.6f }, new[] { -6.4f, 33, 0, 34.2f, 6.4f, 33 }, null, true),
        [Mouth.Calm] = new(new[] { -9, 33.4f, -3, 31.2f, 0, 32, 3, 31.2f, 9, 33.4f, 4.6f, 38, -4.6f, 38 }, new[] { -11, 32.8f, -5, 34, 0, 34.4f, 5, 34, 11, 32.8f }),
        [Mouth.Whistle] = new(new[] { -5, 33, 0, 30, 5, 33, 4.6f, 38.6f, 0, 40.6f, -4.6f, 38.6f }, null, new[] { -1.8f, 34, 0, 33.4f, 1.8f, 34, 0, 34.6f }),
        [Mouth.Gap] = new(new[] { -14, 29.5f, 0, 32, 14, 29.5f, 9, 39, 0, 41, -9, 39 }, null, new[] { 1.4f, 33, 12.5f, 30.6f, 9.5f, 35.8f, 1.4f, 37 }),
        [Mouth.Sad] = new(new[] { -8, 35, 0, 33, 8, 35, 4, 38.4f, -4, 38.4f }, new[] { -10.5f, 37.4f, -4, 35.4f, 4, 35.4f, 10.5f, 37.4f }),
        [Mouth.Smile] = new(new[] { -12, 30.6f, -3, 31, 0, 31.8f, 3, 31, 12, 30.6f, 6, 38.4f, 0, 39.8f, -6, 38.4f }, null,
            new[] { -9.4f, 32.4f, 0, 33.4f, 9.4f, 32.4f, 5, 36, -5, 36 }, true),
    };
}
