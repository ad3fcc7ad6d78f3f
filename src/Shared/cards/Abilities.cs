namespace Shared;

/// <summary>Force, intelligence and troops of a general, or what something adds to them.</summary>
public readonly record struct Abilities(int Force, int Intelligence, int Troops)
{
    public int Power => (Force + Intelligence + Troops) * 2;

    public static Abilities operator +(Abilities one, Abilities other) =>
        new(one.Force + other.Force, one.Intelligence + other.Intelligence, one.Troops + other.Troops);

    /// <summary>As tables and records list them; what a short list lacks is 0.</summary>
    public static Abilities Of(IEnumerable<int>? list) =>
        list is null ? default : new(list.ElementAtOrDefault(0), list.ElementAtOrDefault(1), list.ElementAtOrDefault(2));

    public static Abilities Each(int value) => new(value, value, value);

    public static Abilities Sum(IEnumerable<Abilities> parts) => parts.Aggregate(default(Abilities), (sum, part) => sum + part);

    /// <summary>Each by a factor, cut toward zero.</summary>
    public Abilities Times(double factor) => Times(factor, factor, factor);

    public Abilities Times(double force, double intelligence, double troops) => new((int)(Force * force), (int)(Intelligence * intelligence), (int)(Troops * troops));
}
