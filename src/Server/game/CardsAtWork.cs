namespace Server;

/// <summary>A card that a feature keeps, in a troop, at school or on an errand, may not be given away.</summary>
internal static class CardsAtWork
{
    /// <summary>The text key that says where the card is at work; null for a free one.</summary>
    public static string? Why(Turn turn, int guid, bool isDecomposed = false) => turn.World.Routes.CardKeepers.Find(keeper =>
        !(isDecomposed && keeper.LetsGo) && keeper.Has(turn.Player, guid)).Reason;

    /// <summary>Refuses the request if the card is at work.</summary>
    public static void Refuse(Turn turn, int guid, bool isDecomposed = false)
    {
        if (Why(turn, guid, isDecomposed) is { } reason)
        {
            throw new Refusal(reason);
        }
    }
}
