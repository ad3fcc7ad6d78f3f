using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Short stories with a reward, which the game asks for when it sees their cause.</summary>
internal static class Adventures
{
    public static void Register(Routes routes)
    {
        routes.On<CSAdventureRequest>(ProtocolType.CS_ADVENTURE_REQUEST, Meet, Send);
        routes.AtLogin(LoginStep.Progress, turn =>
        {
            turn.Player.Part<MetAdventures>().waitingSince = turn.Now;
            Send(turn);
        });

        routes.EachDay(Send);

        // Otherwise all of them would greet the demo account at once.
        routes.ForDemo(DemoStep.Progress, turn => Rows.Where(row => !IsTimed(row)).ToList().ForEach(row => Mark(turn, row)));
        routes.Command("adventure ID", (turn, words) =>
            Play(turn, CSVAdventure.Instance().GetItem(words.Number(0)) ?? throw new Refusal(Refusal.Malformed)));
        routes.KeepsTimes<MetAdventures>(static (met, times) => times.Past(ref met.waitingSince));
    }

    private static IEnumerable<CSVAdventure.Item> Rows => CSVAdventure.Instance().m_kItems.Values;

    public static void Send(Turn turn)
    {
        var archive = Of(turn.Player);
        turn.Send(ProtocolType.SC_ADVENTURE_ARCHIVE, new SCAdventureArchive
        {
            prototype = archive.prototype,
            arrCardAdventureFlag = archive.arrCardAdventureFlag,
            nTopTaskAdventure = archive.nTopTaskAdventure,
            nTopForceAdventure = archive.nTopForceAdventure,
            nTimeAdventureCount = archive.nTimeAdventureCount,
            kSCOneTimeAdventure = NextTimed(turn) is { } row
                ? [new() { nAdventureID = row.id, nInterval = (ulong)SecondsUntil(turn, row) }]
                : [],
        });
    }

    /// <summary>Counts as met what a player would have met on his way here.</summary>
    public static void CatchUp(Turn turn) =>
        Rows.Where(row => !IsTimed(row) && IsDue(turn, row)).ToList().ForEach(row => Mark(turn, row));

    private static SCAdventureArchive Of(Player player) =>
        player.Part(() =>
            new SCAdventureArchive { prototype = (int)ProtocolType.SC_ADVENTURE_ARCHIVE, arrCardAdventureFlag = [] });

    private static bool IsTimed(CSVAdventure.Item row) => row.nTriggerType == (int)AdventureTrigger.Time;

    // One a day, each in its turn, for a player who has been here for the seconds of its trigger value.
    private static CSVAdventure.Item? NextTimed(Turn turn) =>
        Daily.Count(turn, nameof(Adventures)) == 0 && Rows.Where(IsTimed).ToList() is { Count: > 0 } timed
            ? timed[Of(turn.Player).nTimeAdventureCount % timed.Count]
            : null;

    private static long SecondsUntil(Turn turn, CSVAdventure.Item row) =>
        Math.Max(0, turn.Player.Look<MetAdventures>().waitingSince + row.nTriggerValue - turn.Now);

    // The game asks by itself, so a no isn't worth a message to the player.
    private static void Meet(Turn turn, CSAdventureRequest request)
    {
        if (CSVAdventure.Instance().GetItem(request.nAdventureID) is { } row && IsDue(turn, row))
        {
            Mark(turn, row);
            Play(turn, row);
        }
    }

    // The archive's highest values can't say what was met: several are asked for at once, the highest first.
    private static bool IsDue(Turn turn, CSVAdventure.Item row) =>
        !turn.Player.Look<MetAdventures>().ids.Contains(row.id) && (AdventureTrigger)row.nTriggerType switch
        {
            AdventureTrigger.Time => row == NextTimed(turn) && SecondsUntil(turn, row) == 0,
            AdventureTrigger.Power => row.nTriggerValue <= Power.Of(turn.Player),
            AdventureTrigger.Card => Cards.HasCollected(turn.Player, row.nTriggerValue),
            AdventureTrigger.Story => row.nTriggerValue <= Story.Finished(turn.Player)
                && Campaign.IsOpen(turn.Player, CSVStory.Instance().GetItem(row.nTriggerValue)?.nLocation ?? 0),
            _ => false,
        };

    private static void Mark(Turn turn, CSVAdventure.Item row)
    {
        var (archive, cause) = (Of(turn.Player), row.nTriggerValue);
        switch ((AdventureTrigger)row.nTriggerType)
        {
            case AdventureTrigger.Time:
                archive.nTimeAdventureCount++;
                Daily.Add(turn, nameof(Adventures));
                return;
            case AdventureTrigger.Power:
                archive.nTopForceAdventure = Math.Max(archive.nTopForceAdventure, cause);
                break;
            case AdventureTrigger.Card:
                archive.arrCardAdventureFlag = Bits.With(archive.arrCardAdventureFlag, cause);
                break;
            default:
                archive.nTopTaskAdventure = Math.Max(archive.nTopTaskAdventure, cause);
                break;
        }

        turn.Player.Part<MetAdventures>().ids.Add(row.id);
    }

    private static void Play(Turn turn, CSVAdventure.Item row)
    {
        var steps = AdventureStep.Of(row).Where(step => step.Kind != 0).ToList();
        var results = steps.ConvertAll(_ => row.nSize == (int)EAdventureSize.AS_Big ? Roll(turn) : AdventureResult.AR_REWARD);
        turn.Send(ProtocolType.SC_ADVENTURE_RESULT, new SCAdventureResult
        {
            prototype = (int)ProtocolType.SC_ADVENTURE_RESULT,
            nAdventureID = row.id,
            nAdventureResultList = results.ConvertAll(result => (int)result),
        });

        // The adventure's own window shows them.
        Rewards.Give(turn, [.. steps.Where((_, place) => results[place] == AdventureResult.AR_REWARD).Select(RewardOf)]);
    }

    private static AdventureResult Roll(Turn turn)
    {
        var odds = CSVAdventureBigConfig.Instance().GetItem(0)!;
        var roll = turn.Random.NextDouble() * (odds.fNotNom + odds.fNomNotReward + odds.fReward);
        return roll < odds.fNotNom ? AdventureResult.AR_NOT_NOM
            : roll < odds.fNotNom + odds.fNomNotReward ? AdventureResult.AR_NOM_NOT_REWARD
            : AdventureResult.AR_REWARD;
    }

    private static Reward RewardOf(AdventureStep step) =>
        step.Kind == (int)EAdventureRewardType.ART_Card
            ? new Reward(ERewardType.RT_Card, step.Value, 1)
            : new Reward((ERewardType)step.Kind, 0, step.Value);

    private sealed class MetAdventures
    {
        public List<int> ids = [];
        public long waitingSince;
    }
}
