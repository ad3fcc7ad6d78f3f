using Shared;

namespace Server;

/// <summary>
/// The finals of one cup. A team's place in the list is its id; in each round the teams left meet in pairs, and their members
/// challenge each other.
/// </summary>
internal sealed class CupFinals
{
    public int seed;
    public List<Team> teams = [];

    /// <summary>Of all rounds, in their order.</summary>
    public List<Pair> pairs = [];

    /// <summary>Oldest first.</summary>
    public List<Challenge> challenges = [];

    /// <summary>What humans have put on teams.</summary>
    public List<Stake> stakes = [];

    /// <summary>The last round that has been paired; -1 before the first.</summary>
    public int Round => pairs.Count > 0 ? pairs[^1].round : -1;

    /// <summary>Null before the final is decided.</summary>
    public Team? Champion => pairs is [.., { round: CupRules.Rounds - 1, winner: not 0 } final] ? teams[final.Winner] : null;

    public Random Chance()
    {
        var random = new Random(seed);
        seed = random.Next();
        return random;
    }

    /// <summary>-1 for somebody who isn't in the finals.</summary>
    public int TeamOf(int player) => teams.FindIndex(team => team.members.Contains(player));

    public List<Pair> PairsOf(int round) => pairs.FindAll(pair => pair.round == round);

    public Pair? PairOf(int round, int team) =>
        team < 0 ? null : pairs.Find(pair => pair.round == round && (pair.first == team || pair.second == team));

    /// <summary>The teams that a round has not thrown out yet, one bit for each.</summary>
    public int Standing(int round) => PairsOf(round)
        .Sum(static pair => (pair.winner != 2 ? 1 << pair.first : 0) + (pair.winner != 1 ? 1 << pair.second : 0));

    public List<Challenge> MadeBy(int round, int player) =>
        challenges.FindAll(made => made.round == round && made.attacker == player);

    public List<Challenge> MadeOn(int round, int player) =>
        challenges.FindAll(made => made.round == round && made.target == player);

    public int FlagsLost(int round, int player) => Math.Min(CupRules.Flags, MadeOn(round, player).Count(static made => made.won));

    public int FlagsLeft(int round, int team) =>
        CupRules.FlagsLeft(teams[team].members.Select(player => FlagsLost(round, player)));

    /// <summary>Until when nobody may challenge a player again; 0 for one who hasn't been challenged.</summary>
    public long ProtectedUntil(int round, int player, int seconds) =>
        MadeOn(round, player) is [.., var last] ? last.time + seconds : 0;

    internal sealed class Team
    {
        public string name = "";

        /// <summary>The home server under whose name it fights.</summary>
        public int server;

        /// <summary>Player ids, in the order of their seats.</summary>
        public List<int> members = [];

        /// <summary>What it says of itself.</summary>
        public string note = "";
    }

    internal sealed class Pair
    {
        public int round;
        public int first;
        public int second;

        /// <summary>1 for the first team, 2 for the second, 0 while nobody has won.</summary>
        public int winner;

        public int Winner => winner == 1 ? first : second;

        public int Other(int team) => team == first ? second : first;
    }

    internal sealed class Challenge
    {
        public int round;
        public int attacker;
        public int target;
        public long time;

        /// <summary>A player is still fighting it.</summary>
        public bool isOpen;
        public bool won;

        /// <summary>What a battle of bots is fought with; 0 for any other, and for one that was decided by odds.</summary>
        public int seed;

        /// <summary>Empty while nobody has asked for a battle of bots.</summary>
        public string record = "";
    }

    internal sealed class Stake
    {
        public int player;
        public int round;
        public int team;
        public bool isTaken;
    }
}
