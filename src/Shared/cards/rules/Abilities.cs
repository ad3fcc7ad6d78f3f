namespace Shared;

/// <summary>Force, intelligence and troops of a general, or what something adds to them.</summary>
public readonly record struct Abilities(int Force, int Intelligence, int Troops)
{
    public const int Count = 3;

    public int Power => (Force + Intelligence + Troops) * 2;

    /// <summary>In the order of tables and records; 0 beyond the three.</summary>
    public int this[int index] => index switch
    {
        0 => Force,
        1 => Intelligence,
        2 => Troops,
        _ => 0,
    };

    public static Abilities operator +(Abilities one, Abilities other) =>
        new(one.Force + other.Force, one.Intelligence + other.Intelligence, one.Troops + other.Troops);

    /// <summary>As tables and records list them; what a short list lacks is 0.</summary>
    public static Abilities Of(IReadOnlyList<int>? list) => new(list.At(0), list.At(1), list.At(2));

    public static Abilities Each(int value) => new(value, value, value);

    public static Abilities By(Func<int, int> ofIndex) => new(ofIndex(0), ofIndex(1), ofIndex(2));

    /// <summary>Each by a factor, cut toward zero.</summary>
    public Abilities Times(double factor) => Times(factor, factor, factor);

    public Abilities Times(double force, double intelligence, double troops) =>
        new((int)(Force * force), (int)(Intelligence * intelligence), (int)(Troops * troops));
}
