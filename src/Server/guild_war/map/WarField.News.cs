using Shared;
using velmorprotocol;
using static Shared.global_war_feed_type;

namespace Server;

// What is told, and to whom.
internal sealed partial class WarField
{
    private const int LinesKept = 60;
    private const int Focusing = 1;

    private readonly HashSet<WarFighter> _moved = [];
    private readonly SortedSet<int> _changed = [];
    private readonly List<GuildWarBattleFeed> _news = [];
    private readonly List<(WarFighter Fighter, WarFighter Foe, string Record)> _meetings = [];
    private readonly List<int> _commands = [];
    private bool _scored;

    public IEnumerable<Player> Watchers =>
        map.watchers.Where(static watcher => watcher.Value != 0).Select(watcher => turn.World.Players.Find(watcher.Key))
            .OfType<Player>().Where(static player => player.Session is not null);

    public static string NameOf(World world, int player) => world.Players.Find(player)?.Face.playername ?? "";

    /// <summary>The player is on the map.</summary>
    public void Hear(Player player)
    {
        map.watchers[player.Id] = map.watchers.GetValueOrDefault(player.Id) is not 0 and var came ? came : Now;
        map.Find(player.Id)?.bought = Daily.Count(turn.For(player), Bought);
    }

    /// <summary>
    /// The player's game shows a town. One that is just being left may still ask for something when he is on the map already.
    /// </summary>
    public static void Miss(WarMap map, Turn turn)
    {
        if (map.watchers.TryGetValue(turn.Player.Id, out var came) && turn.Now - came >= SecondsOfEntering)
        {
            map.watchers[turn.Player.Id] = 0;
        }
    }

    /// <summary>Those who have gone stay at home, once their fight is over.</summary>
    public void SendTheGoneHome()
    {
        foreach (var (id, came) in map.watchers.ToList())
        {
            var fighter = map.Find(id);
            if ((came == 0 || turn.World.Players.Find(id)?.Session is null) && fighter?.state != player_state.STATE_FIGHTING)
            {
                map.watchers.Remove(id);
                if (fighter is not null)
                {
                    Leave(fighter);
                }
            }
        }
    }

    /// <summary>Somebody is no longer on the map.</summary>
    public void Leave(WarFighter fighter)
    {
        map.watchers.Remove(fighter.id);
        SendHome(fighter);
    }

    /// <summary>Tells those on the map what has changed.</summary>
    public void Tell()
    {
        if (IsLate)
        {
            map.isUntold = true;
        }
        else if (map.isUntold)
        {
            (map.isUntold, _scored) = (false, true);
            _moved.UnionWith(map.fighters);
            _changed.UnionWith(Enumerable.Range(1, WarRoads.Buildings));
        }

        foreach (var player in Watchers)
        {
            TellTo(player, new WarField(turn.For(player), map, voice));
        }

        _moved.Clear();
        _changed.Clear();
        _news.Clear();
        _meetings.Clear();
        _commands.Clear();
        _scored = false;
    }

    private void TellTo(Player player, WarField seen)
    {
        var (own, red, blue) = (seen.Turn, (uint)seen.Red.id, (uint)seen.Blue.id);
        if (_moved.Count > 0)
        {
            own.Send(voice.Fighters,
                new SCNotifyGuildWarPlayerState { player_state = [.. _moved.Select(seen.Show)], guild_id_a = red, guild_id_b = blue });
        }

        if (_changed.Count > 0)
        {
            own.Send(voice.Places,
                new SCNotifyBuildingState { state_info = [.. _changed.Select(seen.Show)], guild_id_a = red, guild_id_b = blue });
        }

        if (map.views.TryGetValue(player.Id, out var viewed) && _changed.Contains(viewed))
        {
            voice.SendView(seen, viewed);
        }

        if (_scored)
        {
            voice.SendScore(seen);
        }

        // The game reads only the first line of a message.
        _news.ForEach(line =>
            own.Send(voice.Line, new SCGuildWarBattleFeed { guild_id_a = red, guild_id_b = blue, feeds = [seen.Show(line)] }));
        foreach (var (fighter, foe, record) in _meetings.Where(meeting => meeting.Fighter.id == player.Id))
        {
            voice.SendMeeting(own, fighter, foe, record);
        }

        foreach (var side in _commands.Where(side => map.Find(player.Id)?.side == side))
        {
            own.Send(voice.Command, new SCGuildWarMasterCmd { cmd = seen.CommandOf(side) });
        }
    }

    /// <summary>The whole map for the player of this turn, without what each war says of its people and sides in its own way.</summary>
    public SCGuildWarInfo ShowMap()
    {
        var own = map.Find(Turn.Player.Id);
        return new SCGuildWarInfo
        {
            building_states = [.. Enumerable.Range(1, WarRoads.Buildings).Select(number => Show(Seen(number)))],
            cur_building_id = own is { } fighter && fighter.from == fighter.to ? (uint)Seen(fighter.from) : 0,
            player_states = [.. map.fighters.Select(Show)],
            guild_title = (uint)(own is null ? 0 : Voice.PostOf(Turn, map, Turn.Player)),
            self_state = own is null ? null : Show(own),
            cmd = own is null ? null : CommandOf(own.side),
        };
    }

    /// <summary>One building and its fights, as <see cref="ShowMap"/>.</summary>
    public SCViewBuilding ShowBuilding(int building) =>
        new() { building_state = Show(building), battle_pairs = DuelsAt(building) };

    public GuildWarMasterCmdNode? CommandOf(int number) =>
        map.sides[number] is not { focus: > 0 } side ? null : new GuildWarMasterCmdNode
        {
            cmd_id = (uint)side.commands,
            cmd_type = Focusing,
            building_id = (uint)Seen(side.focus),
            send_time = (uint)side.focusSince,
        };

    /// <summary>What has happened, the newest first since a report opens at its top, as the turn's player sees it.</summary>
    public List<GuildWarBattleFeed> ShowFeed() => [.. map.feed.AsEnumerable().Reverse().Select(Show)];

    public GuildWarPlayerState Show(WarFighter fighter) => new()
    {
        player_id = (uint)fighter.id,
        from_building_id = (uint)Seen(fighter.from),
        to_building_id = (uint)Seen(fighter.to),
        state = (uint)fighter.state,
        state_left_time = (uint)fighter.until,
        guild_id = (uint)map.sides[fighter.side].id,
        target_id = (uint)fighter.target,
        tired_layer = (uint)fighter.fatigue,
        path_nodes = fighter.path?.ConvertAll(building => (uint)Seen(building)),
        player_name = NameOf(fighter),
        battle_count = (uint)fighter.used,
        buy_battle_count = (uint)fighter.bought,
        fighting = (uint)fighter.power,
        round_contribution = (uint)fighter.earned,
        buff_id = (uint)BuffOf(fighter),
        title_id = (uint)fighter.title,
    };

    public BuildingStateNode Show(int building)
    {
        var (place, conquerors) = (map.At(building), Conquerors(building).Count());
        var state = conquerors > 0 ? building_state.BUILDING_CONQUERING
            : map.duels.Exists(duel => duel.place == building) ? building_state.BUILDING_BATTLING : building_state.BUILDING_IDLE;
        return new BuildingStateNode
        {
            building_id = (uint)Seen(building),
            building_state = (uint)state,
            building_state_left_time = (uint)(place.speed == 0 ? 0 : Now + (LeftOf(place) / place.speed)),
            guild_id_a = (uint)Red.id,
            player_count_a = (uint)PresentAt(building, Red),
            guild_id_b = (uint)Blue.id,
            player_count_b = (uint)PresentAt(building, Blue),
            owner_guild_id = (uint)map.sides[place.owner].id,
            conquere_info = conquerors == 0 ? null : new BuildingConquereState
            {
                building_id = (uint)Seen(building),
                conquere_player_count = (uint)conquerors,
                left_length = (uint)Math.Max(0, LeftOf(place)),
                speed = (uint)place.speed,
                total_length = (uint)(voice.RowOf(building).Conquest * OneMan),
            },
            occupytime = (uint)place.since,
        };
    }

    /// <summary>Those at a building, and before its gate.</summary>
    public List<WarFighter> PeopleAt(int building) =>
        map.fighters.FindAll(fighter =>
            fighter.to == building && (fighter.from == building || fighter.state == player_state.STATE_RESTING));

    /// <summary>The fights at a building, which can be watched.</summary>
    public List<BuildingBattlePairNode> DuelsAt(int building) =>
        map.duels.FindAll(duel => duel.place == building).ConvertAll(duel =>
        {
            if (duel.record is null)
            {
                FightOut(duel);
            }

            // The window has red on the left.
            var (red, blue) = map.sides[map.Find(duel.attacker)!.side] == Red
                ? (duel.attacker, duel.defender)
                : (duel.defender, duel.attacker);
            return new BuildingBattlePairNode
            {
                player_id_A = (uint)red,
                player_id_B = (uint)blue,
                left_time = (uint)duel.until,
                battle_id = duel.record,
            };
        });

    private GuildWarBattleFeed Show(GuildWarBattleFeed line) => new()
    {
        name_1 = line.name_1,
        guild_id_1 = line.guild_id_1,
        op_type = line.op_type,
        name_2 = line.name_2,
        guild_id_2 = line.guild_id_2,
        extra_data = (global_war_feed_type)line.op_type is >= GLOBAL_FEED_START_ATTACK and <= GLOBAL_FEED_OWNER_CHANGE
            ? (uint)Seen((int)line.extra_data)
            : line.extra_data,
        time = line.time,
        extra_data_1 = line.extra_data_1,
        extra_data_2 = line.extra_data_2,
    };

    private string NameOf(WarFighter fighter) => NameOf(turn.World, fighter.id);

    private int PresentAt(int building, WarSide side) =>
        map.fighters.Count(fighter => map.sides[fighter.side] == side && fighter.IsAt(building));

    private void News(global_war_feed_type kind, int side, string? name, int otherSide, string? other, int value, int reward = 0,
        int player = 0)
    {
        var line = new GuildWarBattleFeed
        {
            op_type = (uint)kind,
            name_1 = name,
            guild_id_1 = (uint)map.sides[side].id,
            name_2 = other,
            guild_id_2 = (uint)map.sides[otherSide].id,
            extra_data = (uint)value,
            time = (uint)Now,
            extra_data_1 = (uint)reward,
            extra_data_2 = (uint)player,
        };
        _news.Add(line);
        map.feed.Add(line);
        if (map.feed.Count > LinesKept)
        {
            map.feed.RemoveAt(0);
        }
    }
}
