namespace Server;

/// <summary>Attacks of bots on a player who is away, where a plan of his defends.</summary>
internal static class AwayAttacks
{
    public const int HoursAnAttack = 4;

    private const int MostAttacks = 3;

    /// <summary>Makes those that have come since a time, each in an hour of its own.</summary>
    public static void Make(Turn turn, long since, Action<Turn> attack)
    {
        var hours = (turn.Now - since) / ServerClock.SecondsAnHour;
        for (var left = (int)Math.Clamp(hours / HoursAnAttack, 0, MostAttacks); left > 0; left--)
        {
            turn.World.Clock.At(
                turn.Now - ((left - 1) * HoursAnAttack * ServerClock.SecondsAnHour) - (turn.Random.Next(1, 60) * 60),
                () => attack(turn));
        }
    }
}
