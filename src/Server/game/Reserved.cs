using System.Runtime.InteropServices;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Single values of a player that the game keeps by their places.</summary>
internal static class Reserved
{
    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_CHALLENGE_TOGGLE, ToggleChallenges, Send);
        routes.AtLogin(LoginStep.Assets, Send);
        routes.KeepsTimes<ReservedDataAsset>(static (own, times) =>
        {
            times.Past(ref CollectionsMarshal.AsSpan(own.Int32Data)[(int)EReservedData32Type.RDT32_CreateRole_Time]);
            times.Past(own.Int64Data);
        });
    }

    public static ReservedDataAsset Of(Player player) => player.Part(() => new ReservedDataAsset
    {
        Int32Data = [.. new int[(int)EReservedData32Type.RDT32_MovingServerTime + 1]],
        Int64Data = [0, 0],
    });

    /// <summary>Whether a player is to be listed: a prepared account isn't until somebody has played it.</summary>
    public static bool Competes(Player player) => player is { HasCharacter: true, Face.uiUID: not Account.Nobodys }
        && (player.IsBot || player.Look<ReservedDataAsset>().Int64Data?[(int)EReservedData64Type.RDT64_EnterGame_Time] > 0);

    /// <summary>When the player has left the game; 0 for one who is in it.</summary>
    public static long AwaySince(Player player) =>
        player.Session is null ? player.Look<ReservedDataAsset>().Int64Data?[(int)EReservedData64Type.RDT64_Logout_Time] ?? 0 : 0;

    /// <summary>Whether the player fights friendly battles also with those who aren't his friends. Bots always do.</summary>
    public static bool TakesChallenges(Player player) =>
        player.IsBot || player.Look<ReservedDataAsset>().Int32Data?[(int)EReservedData32Type.RDT32_Challenge_Toggle_Flag] == 1;

    public static void Send(Turn turn) => turn.Send(ProtocolType.SC_RESERVED_ASSET, Of(turn.Player));

    private static void ToggleChallenges(Turn turn, GameEvent request) =>
        Of(turn.Player).Int32Data![(int)EReservedData32Type.RDT32_Challenge_Toggle_Flag] = request.Number(0) == 0 ? 0 : 1;
}
