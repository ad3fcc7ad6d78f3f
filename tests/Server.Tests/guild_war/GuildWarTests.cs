using Shared;
using velmorprotocol;
using Xunit;
using static Shared.player_act_type;
using static Shared.ProtocolType;

namespace Server.Tests.guild_war;

public sealed class GuildWarTests : IDisposable
{
    private const int Own = 1;

    private readonly TurnedClock _clock = new();
    private readonly Host _host;

    public GuildWarTests() => _host = TestHost.Start(options => options with { Clock = _clock });

    public void Dispose() => _host.Dispose();

    [Fact]
    public void WhoeverFightsTakesAPostMarchesOverRoadsAndMeetsSomebody()
    {
        using var demo = GameClient.Enter(_host, "demo");
        var info = Enter(demo, "deploy");
        var (side, home) = info.pair_info!.guild_info_a!.guild_id == Own ? (0, WarRoads.RedHome) : (1, WarRoads.BlueHome);
        var (gate, foreign) = side == 0 ? (6, 7) : (7, 6);
        Assert.Equal((12, 40, (uint)home), (info.building_states!.Count, info.player_states!.Count, info.cur_building_id));
        Assert.All(info.building_states, node => Assert.Equal(info.season_info!.stage_end_time, node.occupytime));

        Act(demo, ACT_BUILDING_DEPLOY, foreign);
        Assert.Equal(Refusal.NotAllowed, demo.Refusal());
        Act(demo, ACT_BUILDING_MOVE_TO, gate, gate);
        Assert.Equal("GuildWar_OnlyInBattle", demo.Refusal());
        Act(demo, ACT_BUILDING_DEPLOY, gate);
        Assert.Equal(((uint)gate, (uint)gate), Place(State(demo)));

        Enter(demo, "battle");
        Act(demo, ACT_BUILDING_MOVE_TO, foreign, side == 0 ? 8 : 5, foreign);
        Assert.Equal("GuildWar_NoRoad", demo.Refusal());
        Act(demo, ACT_BUILDING_MOVE_TO, foreign, foreign);
        Assert.Equal(((uint)gate, (uint)foreign), Place(State(demo)));
        while (State(demo) is { state: (uint)player_state.STATE_IDLE })
        {
        }

        _host.As(demo, turn =>
        {
            var fighter = GuildWarOrders.MapOf(GuildWar.Mode.Advance(turn).state, Own)!.Find(demo.PlayerId)!;
            Assert.Equal(foreign, fighter.to);
        });
    }

    private SCGuildWarInfo Enter(GameClient client, string phase)
    {
        client.Command($"phase guilds {phase}");
        client.Send(CS_REQ_GUILD_WAR_INFO, new CSReqGuildWarInfo { guild_id = Own, server_id = 1 });
        return client.Wait<SCGuildWarInfo>(SC_GUILD_WAR_INFO);
    }

    private static (uint From, uint To) Place(GuildWarPlayerState state) => (state.from_building_id, state.to_building_id);

    private static void Act(GameClient client, player_act_type act, int building, params int[] way) =>
        client.Send(CS_REQ_GUILD_WAR_ACT, new CSReqGuildWarAct { act_type = (uint)act, building_id = (uint)building, path_nodes = [.. way.Select(static node => (uint)node)] });

    // The next news of the player's own fighter; the clock runs until there is some.
    private GuildWarPlayerState State(GameClient client)
    {
        while (true)
        {
            client.CatchUp();
            var found = client.Received.FindIndex(message => message.Id == SC_NOTIFY_GUILD_WAR_PLAYER_STATE
                && client.Read<SCNotifyGuildWarPlayerState>(message.Body).player_state!.Exists(state => state.player_id == client.PlayerId));
            if (found >= 0)
            {
                var state = client.Read<SCNotifyGuildWarPlayerState>(client.Received[found].Body).player_state!.Find(state => state.player_id == client.PlayerId)!;
                client.Received.RemoveRange(0, found + 1);
                return state;
            }

            _clock.Now += TimeSpan.FromSeconds(1);
            _host.As(client, static turn => GuildWar.Mode.Advance(turn));
        }
    }
}
