using System.Runtime.CompilerServices;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>How the finals go on by themselves: who meets whom, what the bots do, and who wins.</summary>
internal static class FinalsPlay
{
    /// <summary>
    /// The number of turns in a challenge stage; in each, one member of every team that is still in may attack.
    /// </summary>
    public const int Turns = 2 * CupRules.TeamSize;

    // The game can tell only this many teams of one server apart by their names.
    private const int NamedOfAServer = 4;

    // Nobody looks at the fights of a cup that ended longer ago.
    private const int SecondsRemembered = 3600;

    private static readonly ConditionalWeakTable<Player, BattleTroop> _armies = [];

    public static CSVCupTeam.Item Settings => CSVCupTeam.Instance().GetItem(0)!;

    public static CupFinals Form(World world, IEnumerable<CupState.Team> formed, int seed)
    {
        var finals = new CupFinals { seed = seed };
        CupState.Team[] places = [.. formed.Take(CupRules.Teams)];
        finals.Chance().Shuffle(places);
        foreach (var team in places)
        {
            finals.teams.Add(
                new CupFinals.Team { name = team.name, server = ServerOf(world, finals, team), members = [.. team.members] });
        }

        while (finals.teams.Count < CupRules.Teams)
        {
            finals.teams.Add(new CupFinals.Team());
        }

        PairUp(world, finals, 0);
        return finals;
    }

    /// <summary>
    /// The winners of a round meet their neighbours.
    /// A team with players stands first, so that they find themselves on the left.
    /// </summary>
    public static void PairUp(World world, CupFinals finals, int round)
    {
        if (finals.teams.Count == CupRules.Teams && finals.Round == round - 1)
        {
            var left = round == 0
                ? Enumerable.Range(0, CupRules.Teams)
                : finals.PairsOf(round - 1).Select(static pair => pair.Winner);
            finals.pairs.AddRange(left.Chunk(2).Select(pair => pair.OrderByDescending(HasPlayers).ToArray())
                .Select(pair => new CupFinals.Pair { round = round, first = pair[0], second = pair[1] }));
        }

        bool HasPlayers(int team) => finals.teams[team].members.Exists(member => world.Players.Find(member) is { IsBot: false });
    }

    /// <summary>
    /// In every pair one bot challenges somebody.
    /// Each does so once in a round; players see to theirs themselves.
    /// </summary>
    public static void Attack(Turn turn, CupFinals finals, int round, int step)
    {
        foreach (var pair in finals.PairsOf(round).Where(static pair => pair.winner == 0))
        {
            var own = finals.teams[step % 2 == 0 ? pair.first : pair.second];
            var other = finals.teams[step % 2 == 0 ? pair.second : pair.first];
            if (turn.World.Players.Find(own.members.ElementAtOrDefault(step / 2)) is { IsBot: true } bot
                && finals.MadeBy(round, bot.Id).Count == 0 && TargetIn(turn, finals, round, other) is { } target)
            {
                Fight(turn, finals, round, bot, target);
                TellOfAttack(turn, own, bot, other);
            }
        }
    }

    /// <summary>Ends the pairs of a round. One in which a player still fights is left open for him, if there is time.</summary>
    public static void Decide(Turn turn, CupFinals finals, int round, bool isLastCall)
    {
        foreach (var pair in finals.PairsOf(round).Where(static pair => pair.winner == 0))
        {
            var fought = finals.challenges.FindAll(made =>
                made.isOpen && finals.PairOf(round, finals.TeamOf(made.attacker)) == pair);
            if (fought.Count > 0 && !isLastCall)
            {
                continue;
            }

            fought.ForEach(static made => made.isOpen = false);
            var ahead = finals.FlagsLeft(round, pair.first).CompareTo(finals.FlagsLeft(round, pair.second));
            pair.winner = (ahead != 0 ? ahead : PowerOf(turn.World, finals.teams[pair.first])
                - PowerOf(turn.World, finals.teams[pair.second])) >= 0 ? 1 : 2;
        }
    }

    /// <summary>Brings the finals to their end at once.</summary>
    public static void PlayOut(Turn turn, CupFinals finals)
    {
        for (var round = Math.Max(0, finals.Round); round < CupRules.Rounds && finals.Champion is null; round++)
        {
            PairUp(turn.World, finals, round);
            for (var step = 0; step < Turns; step++)
            {
                Attack(turn, finals, round, step);
            }

            Decide(turn, finals, round, isLastCall: true);
        }
    }

    /// <summary>The letter for how far a player's team has come; 0 for a player who wasn't in the finals.</summary>
    public static int LetterOf(CupFinals finals, int player)
    {
        var team = finals.TeamOf(player);
        return team >= 0 && finals.Champion == finals.teams[team] ? Settings.nChampionReward
            : finals.pairs.FindLast(pair => pair.first == team || pair.second == team) is { } last
                ? Settings.arrTopRewards[last.round]
            : 0;
    }

    public static int PowerOf(World world, CupFinals.Team team) =>
        team.members.Select(world.Players.Find).OfType<Player>().Sum(Power.Of);

    /// <summary>Tells the players of a team that somebody has fought one of them.</summary>
    public static void TellOfAttack(Turn turn, CupFinals.Team own, Player attacker, CupFinals.Team other)
    {
        foreach (var player in other.members.Select(turn.World.Players.Find).OfType<Player>()
            .Where(static player => player.Session is not null))
        {
            turn.For(player).Send(ProtocolType.CS_CUP_TEAM_BE_ATTACKED, new GameEvent
            {
                eventtype = (int)ProtocolType.CS_CUP_TEAM_BE_ATTACKED,
                strparam = [own.name, attacker.Face.playername ?? ""],
            });
        }
    }

    public static BattleData Battle(Turn turn, Player attacker, Player target, int? seed = null) =>
        Fights.Set(turn, EBattleType.EBT_CupTeam, Armies.Of(turn.World, attacker, EBattleType.EBT_CupTeam),
            Armies.Of(turn.World, target, EBattleType.EBT_CupTeam, Troops.Of(target).Ready), seed);

    /// <summary>The record of a challenge. Battles of bots have none until somebody looks, since most are never seen.</summary>
    public static string RecordOf(Turn turn, CupFinals.Challenge made)
    {
        if (made.seed != 0 && turn.World.Players.Find(made.attacker) is { } attacker
            && turn.World.Players.Find(made.target) is { } target)
        {
            // It goes as it did before, unless the bots have been given new armies since.
            var fight = Fights.Run(turn, BattleOfBots(turn, attacker, target, made.seed));
            (made.seed, made.record) = (0, fight.Won == made.won ? fight.Info.bid ?? "" : "");
        }

        return made.record;
    }

    private static void Fight(Turn turn, CupFinals finals, int round, Player attacker, Player target)
    {
        var (chance, made) = (finals.Chance(),
            new CupFinals.Challenge { round = round, attacker = attacker.Id, target = target.Id, time = turn.Now });
        if (turn.World.Clock.Present - turn.Now > SecondsRemembered)
        {
            made.won = Fights.Odds(chance, Power.Of(attacker), Power.Of(target));
        }
        else if (target.IsBot)
        {
            made.seed = chance.Next(1, int.MaxValue);
            made.won = Fights.Foresee(turn, BattleOfBots(turn, attacker, target, made.seed));
        }
        else
        {
            var fight = Fights.Run(turn, Battle(turn, attacker, target, chance.Next()));
            (made.won, made.record) = (fight.Won, fight.Info.bid ?? "");
        }

        finals.challenges.Add(made);
    }

    // The army of a bot stays as it is, and costs about as much to draw up as a battle.
    private static BattleData BattleOfBots(Turn turn, Player attacker, Player target, int seed)
    {
        return Fights.Set(turn, EBattleType.EBT_CupTeam, ArmyOf(attacker), ArmyOf(target), seed);

        BattleTroop ArmyOf(Player bot) => _armies.GetValue(bot, _ => Armies.Of(turn.World, bot, EBattleType.EBT_CupTeam));
    }

    // Players first, who want to see something happen; then whoever has been left alone.
    private static Player? TargetIn(Turn turn, CupFinals finals, int round, CupFinals.Team team) =>
        team.members.Select(turn.World.Players.Find).OfType<Player>()
            .Where(player => finals.MadeOn(round, player.Id).Count < CupRules.Flags
                && finals.ProtectedUntil(round, player.Id, Settings.nProtectTime) <= turn.Now)
            .OrderBy(static player => player.IsBot).ThenBy(player => finals.MadeOn(round, player.Id).Count).FirstOrDefault();

    // Where a player comes from, as long as its teams can be told apart; else the member's home that has the fewest.
    private static int ServerOf(World world, CupFinals finals, CupState.Team team) => team.members.Select(world.Players.Find)
        .OfType<Player>().Select(player => (player.IsBot, Home: Bots.HomeServer(world, player)))
        .Select(member => (member.IsBot, member.Home, Count: finals.teams.Count(other => other.server == member.Home)))
        .OrderBy(static member => member.Count >= NamedOfAServer).ThenBy(static member => member.IsBot)
        .ThenBy(static member => member.Count).Select(static member => member.Home).FirstOrDefault();
}
