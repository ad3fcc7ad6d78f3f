using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The map's war as guilds fight it.</summary>
internal sealed class GuildVoice : WarVoice
{
    private const double Whole = 10000;

    public static GuildVoice Instance { get; } = new();

    public override EBattleType Battle => EBattleType.EBT_Guild;

    public override ProtocolType Fighters => ProtocolType.SC_NOTIFY_GUILD_WAR_PLAYER_STATE;

    public override ProtocolType Places => ProtocolType.SC_NOTIFY_BUILDING_STATE;

    public override ProtocolType Line => ProtocolType.SC_NOTIFY_GUILD_WAR_FEED;

    public override ProtocolType Command => ProtocolType.SC_GUILD_WAR_MASTER_CMD;

    public override WarBuilding RowOf(int building) => WarBuilding.OfGuilds(building)!;

    public override int ExtraFor(int fatigue) => CSVGuildWarReward.Instance().ExtraFor(fatigue);

    public override double FactorOf(WarMap map) =>
        CSVGuildWarRewardCoef.Instance().CoefficientOf(map.stake) / Whole;

    public override int? PriceOfRest(int fatigue) => CSVGuildBuy.Instance().PriceOfRest(fatigue);

    public override int PostOf(Turn turn, WarMap map, Player player) =>
        (int)(Guilds.Of(turn.World, player)?.Member(player.Id)?.title ?? 0);

    public override void SendScore(WarField field) =>
        field.Turn.Send(ProtocolType.SC_NOTIFY_GUILD_WAR_SCORE, new SCGuildWarBasicScore
        {
            guildscore_a = (uint)field.Red.score,
            guildscore_b = (uint)field.Blue.score,
            pointtime = (uint)field.Now,
        });

    public override void SendView(WarField field, int building) => GuildWarViews.SendBuilding(field, building);

    public override void SendMeeting(Turn turn, WarFighter own, WarFighter foe, string record) =>
        turn.Send(ProtocolType.SC_NOTIFY_PLAYER_BATTLE, new SCNotifyPlayerBattle
        {
            player_id = (uint)own.id,
            target_name = WarField.NameOf(turn.World, foe.id),
            tired_layer = (uint)foe.fatigue,
            battle_id = record,
        });
}
