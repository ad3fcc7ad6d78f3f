using Shared;
using velmorprotocol;

namespace Server;

/// <summary>A player's currencies.</summary>
internal static class Assets
{
    private const int Stones = 4;

    public static SCDataMyAssets Of(Player player) => player.Part(() => new SCDataMyAssets
    {
        prototype = (int)ProtocolType.SC_DATA_MYASSETS,
        nStone = [.. new int[Stones]],
        nMilitaryOrder = 60,
        cardsoul = 500,
        money = 100,
        lotcardcount = 1,
    });

    public static void Send(Turn turn) => turn.Send(ProtocolType.SC_DATA_MYASSETS, Of(turn.Player));
}
