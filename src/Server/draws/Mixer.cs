using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The mixer takes spare generals for a draw.</summary>
internal static class Mixer
{
    private const int DrawType = 1500;

    public static void Register(Routes routes) => routes.On<CSReqMixerLottery>(ProtocolType.CS_REQ_MIXER_LOTTERY, Mix);

    private static void Mix(Turn turn, CSReqMixerLottery request)
    {
        var activity = Activities.Open(turn, EActivityType.EAT_LotteryMixer).FirstOrDefault(row => row.id == request.activity_id);
        if (activity is null || CSVMixerLottery.Instance().GetItem(activity.nParam1) is not { } mixer)
        {
            turn.Event(EGameEvent.GE_MIXER_LOTTERY_NOT_OPEN);
            return;
        }

        var (offered, terms) = (Cards.Free(turn, request.card_list), MixerTerms.Of(mixer));
        if (offered.Count != mixer.nCardNumCost || !offered.TrueForAll(card => Fits(terms, card)))
        {
            turn.Event(EGameEvent.GE_MIXER_LOTTERY_NOT_MATCH_CARD);
        }
        else if (Assets.Held(turn.Player, (ERewardType)mixer.nResTypeCost) < mixer.nResNumCost)
        {
            turn.Event(EGameEvent.GE_MIXER_LOTTERY_NOT_ENOUGH_RES);
        }
        else
        {
            Assets.Pay(turn, (ERewardType)mixer.nResTypeCost, mixer.nResNumCost);
            offered.ForEach(card => Cards.Remove(turn, card));
            Draws.Deal(turn, mixer.nLotteryType, 1, cards => turn.Send(ProtocolType.SC_ACQ_MIXER_LOTTERY, cards));
            turn.Did(DeedKind.Drew, DrawType);
        }
    }

    private static bool Fits(MixerTerms terms, OneCard card) =>
        CSVCard.Instance().GetItem(card.cardID) is { } row && terms.Admits(row, card.cardAdvLevel, card.caredLevel);
}
