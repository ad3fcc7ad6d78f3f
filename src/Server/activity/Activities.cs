using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The activities that are open, and a player's progress in them.</summary>
internal static class Activities
{
    private static readonly TimeSpan _newcomersTime = TimeSpan.FromDays(7);

    public static void Register(Routes routes)
    {
        routes.On(ProtocolType.CS_REQUEST_ACTIVITY_INFO, SendOpen);
        routes.On(ProtocolType.CS_NEW_PLAYER_ACTI_INFO, turn => turn.Send(ProtocolType.SC_NEW_PLAYER_ACTI_INFO, Newcomers(turn)));
        routes.On(ProtocolType.CS_NEW_SERVER_ACTI_INFO, turn => turn.Send(ProtocolType.SC_NEW_SERVER_ACTI_INFO, new NewPlayerActiMsg { progressItems = [], curDay = ServerClock.Day(turn.World) + 1 }));
        routes.AtLogin(LoginStep.Progress, SendAll);
        routes.EachDay(SendAll);
        routes.Split<GameEvent>(ProtocolType.CS_ACTIVITY_EVENT, request => CSVActivity.Instance().GetItem(request.Number(0))?.nType ?? 0);
    }

    public static void SendAll(Turn turn)
    {
        SendOpen(turn);
        turn.Send(ProtocolType.SC_PLAYER_ACTIVITY_ASSET, turn.Player.Part<ActivityAsset>());
        turn.Send(ProtocolType.SC_PLAYER_ACCUMULATION_ACTIVITY_ASSET, turn.Player.Part<AccumulationActivityAsset>());
        turn.Send(ProtocolType.SC_RECHARGE_BACK_ASSET, new SCRechargeBackAsset());
        turn.Send(ProtocolType.SC_LUNACARD_ASSET, turn.Player.Part<SCLunaCardAsset>());
    }

    /// <summary>The activities of a type that run now, and that the player is strong enough for.</summary>
    public static IEnumerable<CSVActivity.Item> Open(Turn turn, int type) => CSVActivity.Instance().m_kItems.Values
        .Where(row => row.nType == type && Describe(turn.World, row) is not null && Power.Of(turn.Player) >= row.nZhanLiLimited);

    private static void SendOpen(Turn turn) => turn.Send(ProtocolType.SC_ACTIVITY_INFO, new ActivityInfo { kActivityInfo = [.. CSVActivity.Instance().m_kItems.Values.Select(row => Describe(turn.World, row)).OfType<ActivityInfoData>()] });

    private static ActivityInfoData? Describe(World world, CSVActivity.Item row)
    {
        var (opens, closes) = (ServerClock.Read(world, row.strOpenTime), ServerClock.Read(world, row.strCloseTime));
        return opens > world.Now || closes <= world.Now ? null : new ActivityInfoData
        {
            iID = row.id,
            iType = row.nType,
            iStartTime = opens,
            iCloseTime = closes,
            inextopentime = opens,
            inextclosetime = closes,
        };
    }

    private static NewPlayerActiMsg Newcomers(Turn turn)
    {
        var made = Reserved.Of(turn.Player).Int32Data![(int)EReservedData32Type.RDT32_CreateRole_Time];
        var day = (int)((turn.Now - made) / ServerClock.SecondsADay);
        return new NewPlayerActiMsg { progressItems = [], curDay = day + 1, isOpen = day < _newcomersTime.Days ? 1 : 0 };
    }
}
