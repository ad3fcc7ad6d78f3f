namespace Client;

/// <summary>A rune of the player.</summary>
public class RuneInfo
{
    public Shared.WornRune? Worn() => null;
}
