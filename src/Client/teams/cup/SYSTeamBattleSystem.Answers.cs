using System.Globalization;
using System.Net;
using System.Text.Json.Nodes;
using TVG;
using velmorprotocol;

namespace Client;

// How the answers are read. One of another shape leaves what is known as it is.
public partial class SYSTeamBattleSystem
{
    private const int TeamsWithNames = 4;
    private const int NumbersOfABet = 6;
    private const int NumbersOfAChallenge = 5;
    private const int EntriesOfAMember = 4;

    private void TakeTeams(string text)
    {
        if (JsonText.ParseNode(text) is not JsonObject reply)
        {
            m_nSeasonid = -1;
            return;
        }

        (m_nSeasonid, m_nCurRound, m_eStage) =
            (Number(reply["seasonID"]), Number(reply["roundID"]), (Stage)Number(reply["stageID"]));
        if (reply["winners"] is JsonArray winners)
        {
            m_kSeasons.rounds = SeasonData.NewRounds();
            foreach (var (round, mask) in winners.Take(MaxRound).Index())
            {
                SetWinners(round, Number(mask));
            }
        }

        if (reply["teams"] is JsonArray teams)
        {
            m_kSeasons.team.members.Clear();
            var countOfServer = new Dictionary<int, int>();
            foreach (var (place, entry) in teams.Take(MaxTeamID).Index())
            {
                m_kSeasons.team.teams[place].member.Clear();
                if (entry is JsonArray { Count: > 0 } values)
                {
                    FillTeam(place, values, countOfServer);
                }
            }
        }

        Raise(DataVersion.Team);
    }

    private void FillTeam(int place, JsonArray entry, Dictionary<int, int> countOfServer)
    {
        var team = m_kSeasons.team.teams[place];
        (team.teamid, team.serverid, team.servername, team.teamname, team.zhanli) = (-1, Number(entry[0]), "", "", 0);
        if (team.serverid != 0)
        {
            var count = countOfServer[team.serverid] = countOfServer.GetValueOrDefault(team.serverid) + 1;
            var suffix = Unescaped(entry.ElementAtOrDefault(1)) is { Length: > 0 } own
                ? own
                : string.Create(CultureInfo.InvariantCulture, $"T{count}");
            (team.teamid, team.servername) = (place, SYSInfoSystem.Instance().GetAllRegionServerName(team.serverid));
            team.teamname = count <= TeamsWithNames ? $"{team.servername}-{suffix}" : team.servername;
        }

        foreach (var values in entry.Skip(2).Chunk(EntriesOfAMember).Where(static values => values.Length == EntriesOfAMember))
        {
            var member = new Member
            {
                teamid = place,
                playerid = Number(values[0]),
                zhanli = Number(values[1]),
                avatarInfo = Face(values[2]),
                name = Unescaped(values[3]),
            };
            if (team.member.TryAdd(member.playerid, member))
            {
                team.zhanli += member.zhanli;
                foreach (var round in m_kSeasons.rounds)
                {
                    round.challenge.member.TryAdd(member.playerid, new Challenge { playerid = member.playerid });
                }
            }

            m_kSeasons.team.members.TryAdd(member.playerid, member);
        }
    }

    private void TakeWinners(string text)
    {
        if (JsonText.ParseNode(text) is not JsonObject reply)
        {
            return;
        }

        foreach (var (round, mask) in (reply["mask"] as JsonArray ?? []).Take(MaxRound).Index())
        {
            if (Number(mask) != 0 || round == 0)
            {
                SetWinners(round, Number(mask));
            }
            else
            {
                // Not decided yet: all who are left from the round before are still in it.
                m_kSeasons.rounds[round].win.round = round;
                m_kSeasons.rounds[round - 1].win.winteam.CopyTo(m_kSeasons.rounds[round].win.winteam, 0);
            }
        }

        foreach (var (round, list) in (reply["list"] as JsonArray ?? []).Take(MaxRound).Index())
        {
            if (list is JsonArray teams)
            {
                var pairs = m_kSeasons.rounds[round].pair.teamids;
                pairs.Clear();
                foreach (var pair in teams.Select(Number).Chunk(2).Where(static pair => pair.Length == 2))
                {
                    pairs.TryAdd(pair[0], pair[1]);
                }
            }
        }

        Raise(DataVersion.Winner);
    }

    private void SetWinners(int round, int mask)
    {
        var winner = m_kSeasons.rounds[round].win;
        (winner.round, winner.winteam) = (round, [.. Enumerable.Range(0, MaxTeamID).Select(team => (mask & (1 << team)) != 0)]);
    }

    private void TakeBets(string text)
    {
        if (JsonText.ParseNode(text) is JsonArray rows)
        {
            Array.ForEach(m_kSeasons.rounds, static round => round.ownbet.join = false);
            foreach (var row in rows.OfType<JsonArray>().Where(static row =>
                row.Count >= NumbersOfABet && IsRound(Number(row[0]))))
            {
                var bet = m_kSeasons.rounds[Number(row[0])].ownbet;
                (bet.join, bet.round, bet.teamid) = (true, Number(row[0]), Number(row[1]));
                (bet.price, bet.stage, bet.reward, bet.got) =
                    (Number(row[2]), Number(row[3]), Number(row[4]), Number(row[5]) != 0);
            }
        }

        Raise(DataVersion.MyBet);
    }

    private void TakeChallenges(int round, string text)
    {
        if (JsonText.ParseNode(text) is JsonArray rows)
        {
            var members = m_kSeasons.rounds[round].challenge.member;
            members.Clear();
            foreach (var row in rows.OfType<JsonArray>().Where(static row => row.Count >= NumbersOfAChallenge))
            {
                members[Number(row[0])] = new Challenge
                {
                    playerid = Number(row[0]),
                    attack = Number(row[1]),
                    defence = Number(row[2]),
                    lose = Number(row[3]),
                    nextCanAttackTime = unchecked((uint)Whole(row[4])),
                    attackhis = [.. row.Skip(NumbersOfAChallenge).Select(Number)],
                };
            }
        }

        Raise(DataVersion.Challenge);
    }

    private void TakeMembers(string text)
    {
        DebugEx.Log(text);
        foreach (var entry in (JsonText.ParseNode(text) as JsonArray ?? []).OfType<JsonObject>())
        {
            if (GetMemberInfo(Number(entry["playerid"])) is { } member)
            {
                member.csvid = Numbers(entry["csvids"]);
                member.skinIdList = Numbers(entry["skinids"]);
                member.skinIdList.AddRange(Enumerable.Repeat(0, Math.Max(0, member.csvid.Count - member.skinIdList.Count)));
            }
        }

        Raise(DataVersion.Member);
    }

    private void TakeRecords(int round, int team, string text)
    {
        if (JsonText.ParseNode(text) is JsonArray rows)
        {
            var record = m_kSeasons.record;
            (record.round, record.teamid) = (round, team);
            record.records.Clear();
            record.records.AddRange(rows.OfType<JsonObject>().Select(static entry => new RecordAbstract
            {
                battleid = entry["id"]?.ToString() ?? "",
                attackname = Unescaped(entry["aname"]),
                attackavatarInfo = Face(entry["ahead"]),
                defencename = Unescaped(entry["dname"]),
                defenceavatarInfo = Face(entry["dhead"]),
                win = Number(entry["win"]) != 0,
            }));
        }

        Raise(DataVersion.Records);
    }

    private void TakePrices(int round, int team, int other, string text)
    {
        if (JsonText.ParseNode(text) is JsonObject reply)
        {
            foreach (var id in new[] { team, other }.Where(IsTeam))
            {
                m_kSeasons.rounds[round].teambet.teamPrice[id] = Number(reply[id.ToString(CultureInfo.InvariantCulture)]);
            }
        }

        Raise(DataVersion.TeamBet);
    }

    private static long Whole(JsonNode? node)
    {
        var isNumber = decimal.TryParse((node as JsonValue)?.ToString(), NumberStyles.Float, CultureInfo.InvariantCulture,
            out var number);
        return isNumber && Math.Abs(number) < long.MaxValue ? (long)number : 0;
    }

    private static int Number(JsonNode? node) => unchecked((int)Whole(node));

    private static List<int> Numbers(JsonNode? node) =>
    [
        .. (node?.ToString() ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(static piece => int.TryParse(piece, CultureInfo.InvariantCulture, out var number) ? number : 0),
    ];

    private static string Unescaped(JsonNode? node) => WebUtility.UrlDecode(node?.ToString() ?? "");

    private static SelfAvatar? Face(JsonNode? node) =>
        SYSPlayerAvatarIconSystem.Instance().FillSelfAvatarForPhp(Unescaped(node), 1);
}
