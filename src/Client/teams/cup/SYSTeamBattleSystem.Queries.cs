using Shared;

namespace Client;

// What the screens ask. Nothing here changes or fetches anything.
public partial class SYSTeamBattleSystem
{
    internal const int OwnTeam = 1;
    internal const int OpposingTeam = 2;

    public int GetGroupID() => m_nGroupID;

    public int GetSeasonid() => m_nSeasonid;

    public Stage GetStage() => m_eStage;

    public int GetRound() => Math.Min(m_nCurRound, MaxRound - 1);

    public bool CanFight() => m_eStage == Stage.Fight;

    public bool CanGuess() => m_eStage == Stage.Guess;

    /// <summary>The formation may still change.</summary>
    public bool CanBuzhen() => m_eStage < Stage.Finish;

    public Team? GetTeamInfo(int teamid) => IsTeam(teamid) ? m_kSeasons.team.teams[teamid] : null;

    public bool HasTeam() => m_kSeasons.team.teams.Any(static team => team.teamid >= 0);

    public List<int>? GetTeamMembers(int teamid) => GetTeamInfo(teamid) is { } team ? [.. team.member.Keys] : null;

    public bool GetTeamAlive(int round, int teamid) =>
        IsRound(round) && GetTeamInfo(teamid) is { teamid: not -1 } && m_kSeasons.rounds[round].win.winteam[teamid];

    public Member? GetMemberInfo(int playerid) => m_kSeasons.team.members.GetValueOrDefault(playerid);

    /// <summary>-1 for a player in no team.</summary>
    public int GetTeamByPID(int playerid) => Array.FindIndex(m_kSeasons.team.teams, team => team.member.ContainsKey(playerid));

    public bool TeamValid(int teamid) => GetTeamInfo(teamid) is { } team && IsTeam(team.teamid);

    public int GetTeamPrice(int round, int teamid) =>
        IsRound(round) && IsTeam(teamid) ? m_kSeasons.rounds[round].teambet.teamPrice[teamid] : 0;

    public string GetTeamName(int teamid) => GetTeamInfo(teamid)?.teamname ?? "";

    public string GetServerName(int teamid) => GetTeamInfo(teamid)?.servername ?? "";

    public int GetTeamZhanli(int teamid) => GetTeamInfo(teamid)?.member.Values.Sum(static member => member.zhanli) ?? 0;

    /// <summary>The flags that a team still has in a round.</summary>
    public int GetTeamGoal(int teamid, int round) => IsRound(round) && GetTeamInfo(teamid) is { } team
        ? CupRules.FlagsLeft(team.member.Keys.Select(player => GetChallenge(round, player)!.lose))
        : 0;

    /// <summary>For somebody without one a new record that isn't kept.</summary>
    public Challenge? GetChallenge(int round, int playerid) =>
        IsRound(round)
            ? m_kSeasons.rounds[round].challenge.member.GetValueOrDefault(playerid) ?? new Challenge { playerid = playerid }
            : null;

    /// <summary>The player's team has an opponent in the current round.</summary>
    public bool HaveJoin() => IsRound(m_nCurRound) && GetRoundTeamPairs(m_nCurRound)!
        .Exists(pair => IsTeam(pair.First) && IsTeam(pair.Second) && (IsIn(pair.First, Own) || IsIn(pair.Second, Own)));

    /// <summary>The player has challenged somebody in a round.</summary>
    public bool HaveFight(int round, int target) =>
        HaveJoin() && GetChallenge(round, m_nPlayerID)?.attackhis.Contains(target) == true;

    public string? GetLeaveMessage() => m_kSeasons.chat;

    public List<RecordAbstract>? GetRecord(int round, int teamid1, int teamid2)
    {
        var record = m_kSeasons.record;
        return IsTeam(teamid1) && IsTeam(teamid2) && record.round == round
            && (record.teamid == teamid1 || record.teamid == teamid2)
            ? record.records
            : null;
    }

    public List<(int First, int Second)>? GetRoundTeamPairs(int round) =>
        IsRound(round) ? [.. m_kSeasons.rounds[round].pair.teamids.Select(static pair => (pair.Key, pair.Value))] : null;

    public (int First, int Second) GetRoundTeamPair(int round, int teamid)
    {
        foreach (var pair in GetRoundTeamPairs(round) ?? [])
        {
            if (pair.First == teamid || pair.Second == teamid)
            {
                return pair;
            }
        }

        return (-1, -1);
    }

    public List<OwnBet> GetOwnHistoryBets() =>
        [.. m_kSeasons.rounds.Select(static round => round.ownbet).Where(static bet => bet.join)];

    public OwnBet? GetOwnBet() =>
        IsRound(m_nCurRound) && m_kSeasons.rounds[m_nCurRound].ownbet is var bet && bet.round == m_nCurRound ? bet : null;

    public List<int>? GetMemberWarriors(int playerid) => GetMemberInfo(playerid)?.csvid;

    public List<int>? GetMemberWarriorsSkin(int playerid) => GetMemberInfo(playerid)?.skinIdList;

    /// <summary>
    /// 1 when the player belongs to the team, 2 when he belongs to the one that it meets in this round, else 0.
    /// </summary>
    public int GetTeamAndMemberRelation(int teamid, int playerid)
    {
        var (first, second) = IsTeam(teamid) ? GetRoundTeamPair(m_nCurRound, teamid) : (-1, -1);
        return !IsTeam(first) || !IsTeam(second) ? 0
            : IsIn(teamid, playerid) ? OwnTeam
            : IsIn(first == teamid ? second : first, playerid) ? OpposingTeam
            : 0;
    }

    private static bool IsTeam(int teamid) => teamid is >= 0 and < MaxTeamID;

    private static bool IsRound(int round) => round is >= 0 and < MaxRound;

    private bool IsIn(int teamid, int playerid) => m_kSeasons.team.teams[teamid].member.ContainsKey(playerid);
}
