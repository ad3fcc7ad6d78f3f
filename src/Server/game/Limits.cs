using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The systems of the game that are open to a player.</summary>
internal static class Limits
{
    private const int FirstTroops = 1;
    private const int FirstCardLevel = 20;

    public static void Register(Routes routes) => routes.On<GameEvent>(ProtocolType.CS_OPEN_LIMIT, Open, Send);

    public static LimitAsset Of(Player player) => player.Part(() => new LimitAsset { bitFlag = [], IntFlag = [FirstTroops, FirstCardLevel], rewardFlag = [] });

    public static void Send(Turn turn) => turn.Send(ProtocolType.SC_LIMIT_ASSET, Of(turn.Player));

    public static void OpenAll(Player player)
    {
        var limits = Of(player);
        for (var id = (int)ELimitIndex.LI_Begin; id < (int)ELimitIndex.LI_Count; id++)
        {
            limits.bitFlag = Bits.With(limits.bitFlag, id);
        }
    }

    private static void Open(Turn turn, GameEvent request)
    {
        var limits = Of(turn.Player);
        foreach (var id in request.intparam ?? [])
        {
            if (id < (int)ELimitIndex.LI_Count && !Bits.Has(limits.bitFlag, id) && CSVSystemLimit.Instance().GetItem(id) is { } row && MayOpen(turn.Player, row))
            {
                limits.bitFlag = Bits.With(limits.bitFlag, id);
                turn.Event(EGameEvent.GE_LimitOpen, id);
            }
        }
    }

    private static bool MayOpen(Player player, CSVSystemLimit.Item row) =>
        row.bOpen != 0 && Reserved.Power(player) >= row.zhanliLimit && Story.Finished(player) >= row.taskLimit && Campaign.IsOpen(player, row.guanQiaLimit[1]);
}
