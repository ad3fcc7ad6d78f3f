using Shared;

namespace Server;

/// <summary>A team's way from its formations into the battle. Nobody pays before it begins.</summary>
internal static class TeamFights
{
    public const int SecondsToArrange = 120;

    private const int SecondsToTalkOn = 60;

    /// <summary>Those with whom the player has just fought, himself among them; none when that is over.</summary>
    public static List<int> CompanionsOf(Turn turn) =>
        turn.Player.Look<LastTeam>() is var last && turn.Now < last.until ? last.players : [];

    public static void SetReady(Turn turn, TeamRoom team)
    {
        Refusal.Unless(team.IsInField, Refusal.Gone);
        Refusal.Unless(Bandits.CanPay(turn, team.Level), "MilitaryOrdersNotEnough");
        Refusal.Unless(Armies.Of(turn.World, turn.Player, EBattleType.EBT_Bandit).warriors is [_, ..], "Refused_NoArmy");
        Rooms.SetReady(turn, team.Room, turn.Player, true);
    }

    /// <summary>
    /// All are ready. After the battle its leader still has his sellswords;
    /// players come again when he asks them.
    /// </summary>
    public static void Begin(Turn turn, TeamRoom team)
    {
        var (world, level) = (turn.World, CSVLevel.Instance().GetItem(team.Level)!);
        var humans = team.Humans(world);
        if (humans.Find(player => !Bandits.CanPay(turn.For(player), level.id)) is { } poor)
        {
            // A sellsword comes in his place, and then it begins.
            GeneralTeams.Drop(turn, team, poor, ETeamEnd.NoOrders);
            return;
        }

        humans.ForEach(player => Bandits.Pay(turn.For(player), level));
        List<Player> members = [.. team.Room.seats.Select(id => world.Players.Find(id)!)];
        var side = Armies.Together(members.ConvertAll(player => Armies.Of(world, player, EBattleType.EBT_Bandit)));
        var data = Fights.Set(turn, EBattleType.EBT_Bandit, side, Bandits.Enemies(level));
        var fight = Fights.Show(turn, data, humans, level.id);
        Bandits.Rank(turn, fight, level, members);
        foreach (var player in humans)
        {
            var last = player.Part<LastTeam>();
            (last.players, last.until) = ([.. members.Select(static one => one.Id)], turn.Now + fight.Seconds + SecondsToTalkOn);
        }

        team.IsInField = false;
        team.Room.ready.ExceptWith(humans.Select(static player => player.Id));
        GeneralTeams.Rest(turn, team, GeneralTeams.SecondsOfRest);
        foreach (var mate in humans.Where(player => player.Id != team.Captain))
        {
            Rooms.Leave(turn, team.Room, mate);
        }
    }

    private sealed class LastTeam
    {
        public List<int> players = [];
        public long until;
    }
}
