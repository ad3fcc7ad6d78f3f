using velmorprotocol;

namespace Client;

// What is known of a season. The answers replace or clear these in place.
public partial class SYSTeamBattleSystem
{
    public class SeasonData
    {
        public TeamInfo team = new();
        public Round[] rounds = NewRounds();

        /// <summary>What the team that was asked about last says of itself.</summary>
        public string? chat;
        public TeamRecord record = new();

        internal static Round[] NewRounds() => [.. Enumerable.Range(0, MaxRound).Select(static _ => new Round())];
    }

    public class TeamInfo
    {
        /// <summary>By their ids.</summary>
        public Team[] teams = [.. Enumerable.Range(0, MaxTeamID).Select(static _ => new Team())];

        /// <summary>Every member of every team.</summary>
        public Dictionary<int, Member> members = [];
    }

    public class Team
    {
        /// <summary>-1 for an empty place.</summary>
        public int teamid = -1;
        public int serverid;
        public string servername = "";
        public string teamname = "";
        public int zhanli;

        /// <summary>In the order in which the answer lists them.</summary>
        public OrderedDictionary<int, Member> member = [];
    }

    public class Member
    {
        public int playerid;
        public int teamid = -1;
        public int zhanli;
        public int avatar = -1;
        public string name = "";

        /// <summary>The cards of his troop, and for each its skin; 0 for none.</summary>
        public List<int> csvid = [];
        public List<int> skinIdList = [];
        public SelfAvatar? avatarInfo;
    }

    public class Round
    {
        public Winner win = new();
        public PairInfo pair = new();
        public TeamBetInfo teambet = new();
        public OwnBet ownbet = new();
        public ChallengeInfo challenge = new();
    }

    public class Winner
    {
        public int round = -1;

        /// <summary>By team: still in the finals in this round.</summary>
        public bool[] winteam = new bool[MaxTeamID];
    }

    public class PairInfo
    {
        /// <summary>The second team of each pair by its first, in the order of the answer.</summary>
        public OrderedDictionary<int, int> teamids = [];
    }

    public class TeamBetInfo
    {
        public int[] teamPrice = new int[MaxTeamID];
    }

    public class OwnBet
    {
        /// <summary>The player has bet in this round.</summary>
        public bool join;
        public int teamid;
        public int round;

        /// <summary>0 won, 1 lost, 2 still open.</summary>
        public int stage;
        public int price;

        /// <summary>0 for none.</summary>
        public int reward;
        public bool got;
    }

    public class ChallengeInfo
    {
        public Dictionary<int, Challenge> member = [];
    }

    /// <summary>How a member has fared in a round.</summary>
    public class Challenge
    {
        public int playerid;
        public int attack;
        public int defence;

        /// <summary>Flags.</summary>
        public int lose;

        /// <summary>Until then nobody may challenge him; 0 when anybody may.</summary>
        public uint nextCanAttackTime;

        /// <summary>Whom he has challenged.</summary>
        public List<int> attackhis = [];
    }

    /// <summary>The battles of a team in a round, as they were asked for last.</summary>
    public class TeamRecord
    {
        public int teamid;
        public int round;
        public List<RecordAbstract> records = [];
    }

    public class RecordAbstract
    {
        public string battleid = "";
        public int attackavatar;
        public int defenceavatar;
        public string attackname = "";
        public string defencename = "";

        /// <summary>The attacker has won.</summary>
        public bool win;
        public SelfAvatar? attackavatarInfo;
        public SelfAvatar? defenceavatarInfo;
    }
}
