using Shared;
using velmorprotocol;

namespace Server;

/// <summary>A general's next form, and the materials that are made for it from trial tokens.</summary>
internal static class StarUps
{
    public static void Register(Routes routes)
    {
        routes.On<CSCardAdvStarRequest>(ProtocolType.CS_CARD_ADVSTAR_REQUEST, Raise);
        routes.On<GameEvent>(ProtocolType.CS_CARD_COMPOUND_REQUEST, MakeMaterial);
    }

    // The general keeps his guid, and with it his place, stones and awakening.
    private static void Raise(Turn turn, CSCardAdvStarRequest request)
    {
        Limits.Require(turn, ELimitIndex.LI_AdvStar);
        var card = Cards.Own(turn, request.nparentCardGuid);
        var form = CSVCard.Instance().GetItem(request.targetCardCsvId);
        Refusal.Unless(form?.nParentID == card.cardID, Refusal.Malformed);
        var step = StarUp.IsReady(card, form) ? StarUp.Step(card) : null;
        Refusal.Unless(step is not null, "Card_Refused_NotReady");

        Cards.UseUp(turn, StarUp.Material(form));
        Assets.Pay(turn, ERewardType.RT_CardSoul, step.nCardSoul);
        Assets.Pay(turn, ERewardType.RT_Jade, step.nJade);
        Skins.TakeOff(turn.Player, card);
        (card.caredLevel, card.cardAdvLevel, card.cardID) = (StarUp.LevelAfter(card, step), step.nFinalAdvLevel, form.id);
        Awakenings.FitTalents(card);
        Cards.Tell(turn, ECardOperation.CO_AdvStar, card);
        Cards.Collect(turn, form.id);
        Cards.Send(turn, card);
        Assets.Send(turn);
        turn.Send(ProtocolType.CS_CARD_ADVSTAR_REQUEST);
        if (card.Quality() == ECardQuality.CQ_ShiningStar)
        {
            News.Tell(turn, EBroadcastType.EB_CardAdvStar, form.id);
        }
    }

    private static void MakeMaterial(Turn turn, GameEvent request)
    {
        Limits.Require(turn, ELimitIndex.LI_BossBattle);
        var material = CSVCard.Instance().GetItem(request.Number(0));
        var cost = CSVChallengeCost.Instance().GetItem(request.Number(0));
        Refusal.Unless(material is not null && cost is not null, Refusal.Malformed);

        // Each series has five kinds of token of its own.
        int[] needed =
            [cost.nNeedItemNumYong, cost.nNeedItemNumZhi, cost.nNeedItemNumLi, cost.nNeedItemNumTi, cost.nNeedItemNumXin];
        var firstKind = material.nSubQuality == (int)EDiamondSubQuality.DSQ_DuoTian ? needed.Length : 0;
        foreach (var (place, count) in needed.Index())
        {
            var held = ChallengeTokens.Of(turn.Player, firstKind + place);
            Refusal.Unless(held.iValue >= count, "UI_Challenge_ItemNotEnough");
            held.iValue -= count;
        }

        Cards.Tell(turn, ECardOperation.CO_Compound, Cards.Add(turn, material.id));
        ChallengeTokens.Send(turn);
        Rewards.Show(turn, [new Reward(ERewardType.RT_Card, material.id, 1)], ERewardSourceType.RST_Normal);
    }
}
