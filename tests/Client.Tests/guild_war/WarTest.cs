using Client.Tests.ui;
using Engine;
using Shared;
using velmorprotocol;
using static Shared.player_state;

namespace Client.Tests.guild_war;

/// <summary>Two guilds, 11 in red and 22 in blue, and the player as a member of the first.</summary>
public abstract class WarTest : WindowTest
{
    protected const uint Red = 11;
    protected const uint Blue = 22;
    protected const uint Foe = 9;

    protected static SYSGuildBattleSystem Guilds => SYSGuildBattleSystem.Instance();

    protected static SYSGuildAndGlobleInterface Map => SYSGuildAndGlobleInterface.Instance();

    protected static uint Me => PlayerData.Instance().GetPlayerID();

    protected static uint Now => (uint)UT_TimeSystem.Instance().GetServerTime();

    protected WarTest()
    {
        CheckoutContent.Extend(static (path, _) =>
            path.Contains("Path_Points", StringComparison.OrdinalIgnoreCase) ? RoadOfTheMiddle()
            : path.Contains("qibing_1", StringComparison.OrdinalIgnoreCase) ? new Template(new TemplateNode("Rider")) : null);
        Guilds.m_bInBattle = SYSGlobalBattleSystem.Instance().m_bInBattle = true;
        Receive(ProtocolType.SC_USER, new SCDataUser { uiPlayerID = 7 });
        Receive(ProtocolType.SC_GUILD_BASE_INFO,
            new SCGuildBaseInfo { guild_info = new GuildDetailInfo { id = Red, name = "Oars" } });
    }

    /// <summary>From building 7 at z 130 to building 6 at z 250, with three spots before its gate.</summary>
    private static Template RoadOfTheMiddle()
    {
        var root = new TemplateNode("Path_Points_Prefab");
        void Add(string name, float z, float scale = 1) =>
            root.Add(new TemplateNode(name) { Position = new(1, 0, z), Scale = new(1, 0, scale) });
        Add("City6", 250);
        Add("City7", 130);
        Add("7-6-0", 130);
        Add("7-6-1", 190);
        Add("7-6-2", 250);
        Add("Battle_6_7", 235, 231);
        Add("Battle_6_7", 234, 230);
        Add("Battle_6_7_12", 233, 229);
        return new Template(root);
    }

    protected static BuildingStateNode Held(uint building, uint guild, uint since) =>
        new() { building_id = building, owner_guild_id = guild, occupytime = since, guild_id_a = Red, guild_id_b = Blue };

    protected static GuildWarPlayerState State(
        uint player, uint guild, player_state state, uint from, uint to, uint target = 0) => new()
        {
            player_id = player,
            player_name = player == Foe ? "Foe" : "Ru",
            guild_id = guild,
            state = (uint)state,
            state_left_time = Now + 20,
            from_building_id = from,
            to_building_id = to,
            target_id = target,
        };

    protected static void Open(List<BuildingStateNode>? buildings = null, List<GuildWarPlayerState>? states = null) =>
        Receive(ProtocolType.SC_GUILD_WAR_INFO, new SCGuildWarInfo
        {
            season_info = new() { stage_idx = (uint)guild_war_stage.STAGE_ROUND_BATTLE, round_idx = 1 },
            player_info = new() { player_id = Me, guild_id = Red, round_contribution = 5 },
            pair_info = new()
            {
                guild_info_a = new() { guild_id = Red, guild_name = "Oars" },
                guild_info_b = new() { guild_id = Blue, guild_name = "Sails" },
            },
            building_states = buildings,
            player_states = states,
        });

    protected static void Feed(
        global_war_feed_type kind, string first, uint firstGuild, string second, uint secondGuild, uint value, uint earns = 0) =>
            Receive(ProtocolType.SC_NOTIFY_GUILD_WAR_FEED, new SCGuildWarBattleFeed
            {
                feeds = [new()
                {
                    op_type = (uint)kind,
                    name_1 = first,
                    guild_id_1 = firstGuild,
                    name_2 = second,
                    guild_id_2 = secondGuild,
                    extra_data = value,
                    extra_data_1 = earns,
                    extra_data_2 = Me,
                }],
            });
}
