namespace Desktop;

/// <summary>The machine can't show the game; the message tells the player why.</summary>
public sealed class DisplayException(string message) : Exception(message);
