namespace Server;

/// <summary>Letters, by their rows of CSVMail, that tell somebody what a guild has decided about him.</summary>
internal static class GuildLetters
{
    public const int HandedOver = 34, TakenIn = 37, SentAway = 38, Dissolved = 39, Refused = 40, Relieved = 42;
}
