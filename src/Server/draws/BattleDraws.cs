namespace Server;

/// <summary>The card that a player may turn after a battle of the campaign. It costs nothing, and the next battle replaces it.</summary>
internal static class BattleDraws
{
    public static void Grant(Turn turn, int lotteryType) => turn.Player.Part<BattleDraw>().type = lotteryType;

    /// <summary>False when this isn't the draw that he has earned.</summary>
    public static bool Use(Turn turn, int lotteryType, int times)
    {
        if (lotteryType == 0 || times != 1 || turn.Player.Look<BattleDraw>().type != lotteryType)
        {
            return false;
        }

        turn.Player.Part<BattleDraw>().type = 0;
        return true;
    }

    private sealed class BattleDraw
    {
        public int type;
    }
}
