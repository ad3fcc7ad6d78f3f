using System.Net;
using System.Text.Json.Nodes;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// What the address of the cup's teams answers. Whatever season is asked for, these are the finals of this hour, and the last
/// ones until they are formed.
/// </summary>
internal static class CupTeamAddress
{
    private const int Won = 0, Lost = 1, OnGoing = 2;

    public static WebReply Answer(Turn turn, Dictionary<string, string> form)
    {
        var finals = Cup.Instance.Advance(turn).state.finals;
        var round = Number("rid");
        return form.GetValueOrDefault("m") switch
        {
            "GETTEAMINFO" => Json(Teams(turn, finals)),
            "GETWINNERINFO" => Json(Winners(finals)),
            "GETBETHISTORY" => Json(Bets(finals, Number("pid"))),
            "GETCHALLTIMES" => Json(Challenges(finals, round)),
            "GETDECLARATION" => WebReply.Text(finals.teams.ElementAtOrDefault(Number("tid"))?.note ?? ""),
            "GETBRECORDS" => Json(Records(turn, finals, round, Number("ftid"), Number("ttid"))),
            "GETTEAMPRICE" => Json(Prices(turn, finals, round, Number("ftid"), Number("ttid"))),
            _ => WebReply.NotFound,
        };

        int Number(string field) => int.TryParse(form.GetValueOrDefault(field), out var number) ? number : -1;
    }

    private static WebReply Json(JsonNode reply) => WebReply.Json(reply.ToJsonString());

    private static string Escaped(string? text) => WebUtility.UrlEncode(text ?? "");

    private static string Face(Player player) =>
        player.Face.avatarInfo is { } face ? Escaped($"{face.iAvatarIcon}|{face.iAvatarIconType}|{face.iAvatarFrame}") : "0";

    // The winners have an answer of their own: named here, they would wipe what the game has fetched beside it.
    private static JsonObject Teams(Turn turn, CupFinals finals)
    {
        var (round, stage) = Cup.FinalsNow(turn);
        var teams = new JsonArray();
        foreach (var team in finals.teams)
        {
            var entry = new JsonArray(team.server, Escaped(team.name));
            foreach (var player in team.members.Select(turn.World.Players.Find).OfType<Player>())
            {
                entry.Add(player.Id);
                entry.Add(Power.Of(player));
                entry.Add(Face(player));
                entry.Add(Escaped(player.Face.playername));
            }

            teams.Add(entry);
        }

        return new JsonObject { ["seasonID"] = Cup.Season, ["roundID"] = round, ["stageID"] = (int)stage, ["teams"] = teams };
    }

    // Rounds to come have no pairs, which must be said too, and a mask of 0: it stands for the round before.
    private static JsonObject Winners(CupFinals finals)
    {
        var rounds = Enumerable.Range(0, CupRules.Rounds).ToArray();
        return new JsonObject
        {
            ["mask"] = new JsonArray([.. rounds.Select(round => JsonValue.Create(finals.Standing(round)))]),
            ["list"] = new JsonArray([.. rounds.Select(round =>
                new JsonArray([.. finals.PairsOf(round)
                    .SelectMany(static pair => new[] { JsonValue.Create(pair.first), JsonValue.Create(pair.second) })]))]),
        };
    }

    private static JsonArray Bets(CupFinals finals, int player) =>
    [
        .. from stake in finals.stakes
           where stake.player == player
           let hasWon = CupBets.HasWon(finals, stake)
           select new JsonArray(stake.round, stake.team, Amount(CupBets.RowOf(stake.round).strBetValue),
               hasWon switch { true => Won, false => Lost, null => OnGoing },
               hasWon == true ? Amount(CupBets.RowOf(stake.round).strBetReward1) : 0, stake.isTaken ? 1 : 0),
    ];

    private static int Amount(string reward) => RewardText.Read(reward).Count;

    private static JsonArray Challenges(CupFinals finals, int round)
    {
        var seconds = FinalsPlay.Settings.nProtectTime;
        return
        [
            .. from pair in finals.PairsOf(round)
               from team in new[] { pair.first, pair.second }
               from player in finals.teams[team].members
               let made = finals.MadeBy(round, player)
               select new JsonArray(
               [
                   player, made.Count, finals.MadeOn(round, player).Count,
                   finals.FlagsLost(round, player), finals.ProtectedUntil(round, player, seconds),
                   .. made.Select(static challenge => JsonValue.Create(challenge.target)),
               ]),
        ];
    }

    private static JsonArray Records(Turn turn, CupFinals finals, int round, int team, int other) =>
    [
        .. from made in finals.challenges.AsEnumerable().Reverse()
           where !made.isOpen && made.round == round
           let teams = (finals.TeamOf(made.attacker), finals.TeamOf(made.target))
           where teams == (team, other) || teams == (other, team)
           let attacker = turn.World.Players.Find(made.attacker)
           let target = turn.World.Players.Find(made.target)
           let record = FinalsPlay.RecordOf(turn, made)
           where attacker is not null && target is not null && record.Length > 0
           select new JsonObject
           {
               ["id"] = record,
               ["aname"] = Escaped(attacker.Face.playername),
               ["ahead"] = Face(attacker),
               ["dname"] = Escaped(target.Face.playername),
               ["dhead"] = Face(target),
               ["win"] = made.won ? 1 : 0,
           },
    ];

    private static JsonObject Prices(Turn turn, CupFinals finals, int round, int team, int other) => new()
    {
        [$"{team}"] = CupBets.Backers(turn, finals, round, team),
        [$"{other}"] = CupBets.Backers(turn, finals, round, other),
    };
}
