namespace Client;

/// <summary>A rune of the player.</summary>
public class RuneInfo;
