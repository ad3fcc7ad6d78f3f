using Shared;
using velmorprotocol;

namespace Server;

/// <summary>What the players of the finals do for their teams: fight the others, and say something about themselves.</summary>
internal static class CupChallenges
{
    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_CUP_TEAM_CHALL, Challenge);
        routes.On<GameEvent>(ProtocolType.CS_CUP_TEAM_ADD_NOTE, AddNote);
        routes.Settles(EBattleType.EBT_CupTeam, Settle);
    }

    private static void Challenge(Turn turn, GameEvent request)
    {
        var (finals, now) = (Cup.Instance.Advance(turn).state.finals, Cup.FinalsNow(turn));
        Refusal.Unless(now.Stage == FinalsStage.Challenges, "Cup_NoChallenges");
        var team = finals.TeamOf(turn.Player.Id);
        var pair = finals.PairOf(now.Round, team) ?? throw new Refusal("Cup_NotInRound");
        var other = finals.teams[pair.Other(team)];
        if (!other.members.Contains(request.Number(0)) || turn.World.Players.Find(request.Number(0)) is not { } target)
        {
            turn.Event(EGameEvent.GE_Cupteam_Chall_Miss);
            return;
        }

        var made = finals.MadeBy(now.Round, turn.Player.Id);
        Refusal.Unless(!made.Exists(challenge => challenge.target == target.Id), "Cup_FoughtAlready");
        Refusal.Unless(made.Count < CupRules.Flags, "Cup_NoneLeft");
        Refusal.Unless(finals.ProtectedUntil(now.Round, target.Id, FinalsPlay.Settings.nProtectTime) <= turn.Now,
            "UI_WorldCup_ProtectTime01");

        // The last fight is settled first, if it was left.
        var battle = FinalsPlay.Battle(turn, turn.Player, target);
        Fights.Begin(turn, battle);
        Cup.Instance.Act(turn).state.finals.challenges.Add(new CupFinals.Challenge
        {
            round = now.Round,
            attacker = turn.Player.Id,
            target = target.Id,
            time = turn.Now,
            isOpen = true,
            record = battle.id ?? "",
        });
    }

    // Fought too late it still pays, but no longer counts.
    private static void Settle(Turn turn, Fight fight)
    {
        var (finals, now) = (Cup.Instance.Advance(turn).state.finals, Cup.FinalsNow(turn));
        if (finals.challenges.Find(made => made.isOpen && made.record == fight.Info.bid) is { } challenge)
        {
            (challenge.isOpen, challenge.won) = (false, fight.Won);
            var own = finals.TeamOf(challenge.attacker);
            FinalsPlay.TellOfAttack(turn, finals.teams[own], turn.Player,
                finals.teams[finals.PairOf(challenge.round, own)!.Other(own)]);
            if (now.Stage != FinalsStage.Challenges || now.Round != challenge.round)
            {
                FinalsPlay.Decide(turn, finals, challenge.round, isLastCall: false);
            }
        }

        Rewards.Grant(turn, Rewards.Read(fight.Won ? FinalsPlay.Settings.strWinnerReward : FinalsPlay.Settings.strLoserReward),
            ERewardSourceType.RST_TeamCup);
    }

    // The words are the team's own, so they are its owner's: the player who has been in it longest.
    private static void AddNote(Turn turn, GameEvent request)
    {
        var (finals, text) = (Cup.Instance.Advance(turn).state.finals, request.Text(0).Trim());
        var team = finals.teams.ElementAtOrDefault(finals.TeamOf(turn.Player.Id)) ?? throw new Refusal("Cup_NotInRound");
        Refusal.Unless(team.members.Find(member => turn.World.Players.Find(member) is { IsBot: false }) == turn.Player.Id,
            "Cup_NotOwner");
        Refusal.Unless(text.Length is > 0 and <= CupRules.LongestNote && PlayerName.IsDecent(text), Refusal.Malformed);
        team.note = text;
    }
}
