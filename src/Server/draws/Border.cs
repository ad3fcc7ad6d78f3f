using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The draw at the border, and the wish that grows with it.</summary>
internal static class Border
{
    private const int DrawType = 10000;
    private const int LargeDraw = 10;

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_CARD_REBEL_FATE_LOTTERY_RESOURCE, Draw);
        routes.On<GameEvent>(ProtocolType.CS_CARD_REBEL_FATE_INDICATED_SET, ChooseWish, SendWish);
        routes.On<GameEvent>(ProtocolType.CS_CARD_REBEL_FATE_INDICATED_LOTTERY, (turn, _) => Redeem(turn));
        routes.AtLogin(LoginStep.Progress, SendWish);
    }

    public static List<OneAttachment> Attachments(IEnumerable<Reward> rewards) =>
        [.. rewards.Select(reward =>
            new OneAttachment { iType = (int)reward.Kind, iCount = reward.Count, iParam = [reward.Parameter] })];

    private static void SendWish(Turn turn) =>
        turn.Send(ProtocolType.SC_CARD_REBEL_FATE_INDICATED_SET, turn.Player.Look<BorderWish>().general);

    private static void Draw(Turn turn, GameEvent request)
    {
        Limits.Require(turn, ELimitIndex.LI_Border);
        var times = request.Number(0);
        Refusal.Unless(times is 1 or LargeDraw, Refusal.Malformed);
        Assets.Pay(turn, ERewardType.RG_REBEL_FATE_RESOUCE, times * CSVDisanxiConfig.Instance().GetItem(1)!.nRFLotCost,
            DrawGoods.BorderPass);
        Assets.Add(turn.Player, ERewardType.RG_NORMAL, times * BorderPrizes.WishRules()!.nDeltaWish, DrawGoods.WishPoints);
        var won = Enumerable.Range(0, times).Select(_ => Pick(turn.Random)).ToList();
        Rewards.Give(turn, won);
        turn.Send(ProtocolType.SC_CARD_REBEL_FATE_LOTTERY_RESOURCE, new SCDataMagicWeapons { lotReslist = Attachments(won) });
        turn.Did(DeedKind.Drew, DrawType, times);
    }

    private static Reward Pick(Random random)
    {
        var prize = random.Pick(BorderPrizes.All(), line => line.Chance)!;
        var amounts = BorderPrizes.Amounts(CSVRebelfateLotteryList.Instance().GetItem(prize.Item)!);
        return prize.Reward with { Count = random.Pick(amounts, amount => amount.Weight)!.Count };
    }

    private static void ChooseWish(Turn turn, GameEvent request)
    {
        Limits.Require(turn, ELimitIndex.LI_DirectedLottery);
        Refusal.Unless(CSVRebelFateIndicatedLotteryList.Instance().GetItem(request.Number(0)) is not null, Refusal.Malformed);
        turn.Player.Part<BorderWish>().general = request.Number(0);
    }

    private static void Redeem(Turn turn)
    {
        var wish = CSVRebelFateIndicatedLotteryList.Instance().GetItem(turn.Player.Look<BorderWish>().general)
            ?? throw new Refusal("Draw_WishFirst");
        Assets.Pay(turn, ERewardType.RG_NORMAL, BorderPrizes.WishRules()!.nWishLimit, DrawGoods.WishPoints);
        Rewards.Give(turn, [BorderPrizes.Wished(wish)]);
        turn.Send(ProtocolType.SC_CARD_REBEL_FATE_INDICATED_LOTTERY, wish.id);
    }

    private sealed class BorderWish
    {
        public int general;
    }
}
