namespace Client;

/// <summary>Factors of the first four card qualities.</summary>
public static class QualityBonus
{
    public static float[] fQualityBonus = [1.2f, 1.3f, 1.4f, 1.5f];
}
