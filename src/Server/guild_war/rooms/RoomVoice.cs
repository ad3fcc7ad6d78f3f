using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The map's war as rooms of players from several servers fight it.</summary>
internal sealed class RoomVoice : WarVoice
{
    public const int Captain = 1;

    public static RoomVoice Instance { get; } = new();

    public override EBattleType Battle => EBattleType.EBT_Global;

    public override ProtocolType Fighters => ProtocolType.SC_NOTIFY_GLOBAL_WAR_PLAYER_STATE;

    public override ProtocolType Places => ProtocolType.SC_NOTIFY_GLOBAL_WAR_BUILDING_STATE;

    public override ProtocolType Line => ProtocolType.SC_NOTIFY_GLOBAL_WAR_FEED;

    public override ProtocolType Command => ProtocolType.SC_GLOBAL_WAR_MASTER_CMD;

    public override WarBuilding RowOf(int building) => WarBuilding.OfRooms(building)!;

    public override int ExtraFor(int fatigue) => CSVGlobalWarReward.Instance().ExtraFor(fatigue);

    public override double FactorOf(WarMap map) => 1;

    public override int? PriceOfRest(int fatigue) => CSVGlobalBuy.Instance().PriceOfRest(fatigue);

    public override int PostOf(Turn turn, WarMap map, Player player) =>
        map.sides.Exists(side => side.master == player.Id) ? Captain : 0;

    public override void SendScore(WarField field) =>
        field.Turn.Send(ProtocolType.SC_NOTIFY_GLOBAL_WAR_SCORE, field.Red.score, field.Blue.score);

    public override void SendView(WarField field, int building) => RoomWarOrders.SendBuilding(field, building);

    public override void SendMeeting(Turn turn, WarFighter own, WarFighter foe, string record) =>
        turn.Send(ProtocolType.SC_NOTIFY_GLOBAL_WAR_PLAYER_BATTLE, new SCGlobalWarNotifyPlayerBattle
        {
            player_id = (uint)own.id,
            target_name = WarField.NameOf(turn.World, foe.id),
            tired_layer = (uint)foe.fatigue,
            battle_id = record,
            buff_id = (uint)WarField.BuffOf(foe),
        });
}
