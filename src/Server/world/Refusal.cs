namespace Server;

/// <summary>Ends a turn without any change. The player reads the text of the given key.</summary>
internal sealed class Refusal(string text) : Exception(text)
{
    public const string General = "ServerBusyError";
}
