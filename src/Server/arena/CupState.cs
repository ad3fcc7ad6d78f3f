namespace Server;

/// <summary>One hour's world cup.</summary>
internal sealed class CupState
{
    /// <summary>How the humans have fought, by their ids.</summary>
    public Dictionary<int, Entry> entries = [];

    /// <summary>Fights of humans, oldest first.</summary>
    public List<Line> lines = [];

    /// <summary>The bots who take part in its teams.</summary>
    public List<int> entrants = [];

    public List<Team> teams = [];

    /// <summary>Those of the last cup until the teams are complete.</summary>
    public CupFinals finals = new();

    internal sealed class Entry
    {
        public int points;
        public int wins;
        public int streak;

        /// <summary>He has founded a team or joined one himself.</summary>
        public bool hasTeam;

        /// <summary>The opponent who was found; 0 for none.</summary>
        public int target;

        /// <summary>Before this time nobody comes: the last fight can't have been watched yet.</summary>
        public long next;
    }

    internal sealed class Line
    {
        public uint id;
        public string winner = "";
        public string loser = "";
        public int streak;
        public int points;
        public int type;
    }

    internal sealed class Team
    {
        public int id;
        public string name = "";

        /// <summary>Player ids, in the order of their seats.</summary>
        public List<int> members = [];
    }
}
