using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Short stories with a reward, which the game asks for when it sees their cause.</summary>
internal static class Adventures
{
    private const int ByPower = 2;
    private const int ByCard = 3;
    private const int ByStory = 4;

    // What came of a step.
    private const int Passed = 2;
    private const int Rewarded = 3;

    public static void Register(Routes routes)
    {
        routes.On<CSAdventureRequest>(ProtocolType.CS_ADVENTURE_REQUEST, Meet, Send);
        routes.AtLogin(LoginStep.Progress, Send);
    }

    public static void Send(Turn turn) => turn.Send(ProtocolType.SC_ADVENTURE_ARCHIVE, Of(turn.Player));

    private static SCAdventureArchive Of(Player player) => player.Part(() => new SCAdventureArchive { prototype = (int)ProtocolType.SC_ADVENTURE_ARCHIVE, arrCardAdventureFlag = [] });

    private static void Meet(Turn turn, CSAdventureRequest request)
    {
        // The game asks by itself, so a no isn't worth a message to the player.
        if (CSVAdventure.Instance().GetItem(request.nAdventureID) is not { } row || !Tick(turn.Player, row))
        {
            return;
        }

        var steps = Steps(row);
        turn.Send(ProtocolType.SC_ADVENTURE_RESULT, new SCAdventureResult
        {
            prototype = (int)ProtocolType.SC_ADVENTURE_RESULT,
            nAdventureID = row.id,
            nAdventureResultList = [.. steps.Select(step => step.Kind == 0 ? Passed : Rewarded)],
        });

        // The adventure's own window shows them.
        Rewards.Give(turn, [.. steps.Where(step => step.Kind != 0).Select(step => step.Kind == (int)ERewardType.RT_Card ? new Reward(ERewardType.RT_Card, step.Value, 1) : new Reward((ERewardType)step.Kind, 0, step.Value))]);
    }

    // Marks an adventure as met; false when it isn't due.
    private static bool Tick(Player player, CSVAdventure.Item row)
    {
        var (archive, cause) = (Of(player), row.nTriggerValue);
        switch (row.nTriggerType)
        {
            case ByPower when cause > archive.nTopForceAdventure && cause <= Power.Of(player):
                archive.nTopForceAdventure = cause;
                return true;
            case ByCard when !Bits.Has(archive.arrCardAdventureFlag, cause) && Cards.HasCollected(player, cause):
                archive.arrCardAdventureFlag = Bits.With(archive.arrCardAdventureFlag, cause);
                return true;
            case ByStory when cause > archive.nTopTaskAdventure && cause <= Story.Finished(player):
                archive.nTopTaskAdventure = cause;
                return true;
            default:
                return false;
        }
    }

    private static (int Kind, int Value)[] Steps(CSVAdventure.Item row) => (EAdventureSize)row.nSize switch
    {
        EAdventureSize.AS_Small when CSVAdventureSmall.Instance().GetItem(row.nSizeID) is { } small => [(small.nRewardType, small.nRewardValue)],
        EAdventureSize.AS_Medium when CSVAdventureMedium.Instance().GetItem(row.nSizeID) is { } medium => [(medium.nRewardType, medium.nRewardValue)],
        EAdventureSize.AS_Big when CSVAdventureBig.Instance().GetItem(row.nSizeID) is { } big =>
            [(big.nRewardType1, big.nCalcValue1), (big.nRewardType2, big.nCalcValue2), (big.nRewardType3, big.nCalcValue3), (big.nRewardType4, big.nCalcValue4), (big.nRewardType5, big.nCalcValue5)],
        _ => throw new InvalidDataException($"Adventure {row.id} has no steps."),
    };
}
