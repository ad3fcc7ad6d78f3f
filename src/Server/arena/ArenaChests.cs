using Shared;

namespace Server;

/// <summary>The chests of the arenas. What a player does there in a day opens one after the other.</summary>
internal static class ArenaChests
{
    private const int Unopened = 14;

    /// <param name="opened">The chests that are open, as bits by their places.</param>
    public static void Open(Turn turn, EArenaChests arena, int place, int progress, ref int opened)
    {
        var chest = Of(arena).FirstOrDefault(chest => chest.nIndex == place) ?? throw new Refusal(Refusal.Malformed);
        Refusal.Unless(progress >= chest.nLimit, "Arena_ChestClosed");
        Refusal.Unless(!IsOpen(chest, opened), "Level_Refused_ChestEmpty");
        Rewards.Grant(turn, Chests.Contents(chest), ERewardSourceType.RST_Arena);
        opened |= 1 << place;
    }

    /// <summary>At the end of a day, mails the player what he earned and didn't take.</summary>
    public static void SendLeft(Turn turn, EArenaChests arena, int progress, int opened) =>
        Chests.SendLeft(turn, Of(arena).Where(chest => progress >= chest.nLimit && !IsOpen(chest, opened)), Unopened);

    private static IEnumerable<CSVPhaseReward.Item> Of(EArenaChests arena) =>
        Chests.All(ERewardBoxType.ERB_ARENA).Where(chest => chest.nRelatingValue == (int)arena);

    private static bool IsOpen(CSVPhaseReward.Item chest, int opened) => (opened & (1 << chest.nIndex)) != 0;
}
