using System.Diagnostics.CodeAnalysis;

namespace Server;

/// <summary>
/// Ends a turn without any change, and tells the player why: he reads the texts of the given keys, joined. The
/// constants are the reasons that many features have; a feature's own text is better wherever it says more.
/// </summary>
internal sealed class Refusal(params string[] texts) : Exception(string.Concat(texts))
{
    /// <summary>The game itself never sends such a request.</summary>
    public const string Malformed = "Refused_Malformed";

    public const string NotOwned = "Refused_NotOwned";
    public const string NotOpen = "Refused_NotOpen";
    public const string NotEarned = "Refused_NotEarned";
    public const string NotAllowed = "Refused_NotAllowed";
    public const string AlreadyDone = "Refused_AlreadyDone";
    public const string AtHighest = "Refused_AtHighest";
    public const string NoneLeftToday = "Refused_NoneLeftToday";
    public const string SoldOut = "Refused_SoldOut";
    public const string Gone = "Refused_Gone";

    /// <summary>Whom the player was about to fight is no longer the one to fight, as after midnight.</summary>
    public const string OpponentChanged = "Refused_OpponentChanged";

    public const string NoSuchPlayer = "Refused_NoSuchPlayer";
    public const string Locked = "Refused_Locked";
    public const string AtWork = "Refused_AtWork";
    public const string NoRoom = "Refused_NoRoom";
    public const string TooDear = "Refused_TooDear";

    public string[] Texts => texts;

    public static void Unless([DoesNotReturnIf(false)] bool holds, string reason)
    {
        if (!holds)
        {
            throw new Refusal(reason);
        }
    }
}
