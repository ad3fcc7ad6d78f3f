using velmorprotocol;

namespace Server;

/// <summary>One hour's grand arena: its divisions, and behind them the play-offs between their finalists.</summary>
internal sealed class GlobalArenaState
{
    public List<Division> divisions = [];

    /// <summary>What humans have put on players, oldest first.</summary>
    public List<Stake> stakes = [];

    public Division DivisionAt(int place) => divisions.ElementAtOrDefault(place) ?? throw new Refusal(Refusal.Gone);

    public Match Find(MatchPlace at) =>
        DivisionAt(at.Division).StageAt(at.Stage).ElementAtOrDefault(at.Match) ?? throw new Refusal(Refusal.Gone);

    internal sealed class Division
    {
        /// <summary>Their ids.</summary>
        public List<int> players = [];

        /// <summary>Of all stages, in their order.</summary>
        public List<Match> matches = [];

        public List<Match> StageAt(int stage) => matches.FindAll(match => match.stage == stage);
    }

    internal sealed class Match
    {
        public int stage;

        /// <summary>Two places among the division's players.</summary>
        public List<int> sides = [];

        /// <summary>The order in which each side's troops fight.</summary>
        public List<int> homeOrder = [1, 2, 3];
        public List<int> awayOrder = [1, 2, 3];
        public List<MatchResultInfo> rounds = [];

        /// <summary>The side that has won two rounds.</summary>
        public int? Winner() => rounds.GroupBy(static round => round.nWinnerSide)
            .FirstOrDefault(static won => won.Count() * 2 > GlobalTroops.Count)?.Key;
    }

    internal sealed class Stake
    {
        public int player;
        public int division;
        public int stage;
        public int match;
        public int side;
        public int amount;
        public bool isCheer;
        public bool isTaken;

        public MatchPlace At() => new(division, stage, match);
    }
}

/// <summary>Where a match stands; everything counts from 0.</summary>
internal readonly record struct MatchPlace(int Division, int Stage, int Match);

/// <summary>What is kept of a player beyond the hour.</summary>
internal sealed class GlobalStanding
{
    /// <summary>When he looked last.</summary>
    public long seen;

    /// <summary>The match whose watchers he talks to; 0 for none.</summary>
    public int hall;

    /// <summary>The frame around his portrait, which the last arena gave him; 0 for none.</summary>
    public int frame;

    /// <summary>The players whom he follows.</summary>
    public List<int> follows = [];
}
