using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// Draws of weapons and of runes. A request has the size of the draw,
/// and whether common things are taken apart at once.
/// </summary>
internal static class Smithy
{
    private const int WeaponDraw = 1000, RuneDraw = 1011;
    private const int BestTakenApart = 3;

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_MWEAPON_LOTTERY, DrawWeapons);
        routes.On<GameEvent>(ProtocolType.CS_LOTTERY_RUNE, DrawRunes);
    }

    /// <summary>The first of a large draw is gold or better. One that was taken apart is still shown, without a guid.</summary>
    private static void DrawWeapons(Turn turn, GameEvent request)
    {
        var (type, count) = Size(WeaponDraw, request);
        var rows = Enumerable.Range(0, count).Select(i => CSVMagicWeapon.Instance().GetItem(Draws.FromBag(turn.Random,
            count > 1 && i == 0 ? DrawGoods.GoldWeapons : DrawGoods.CommonWeapons).Reward.Parameter)!).ToList();
        Pay(turn, type, count, rows.Count(row => IsKept(request, row.nQuality)), Bags.RoomForWeapons(turn.Player));
        var (weapons, apart) = (new List<OneMagicWeapon>(), new List<OneMagicWeapon>());
        foreach (var row in rows)
        {
            var isKept = IsKept(request, row.nQuality);
            weapons.Add(isKept ? Weapons.Add(turn, row.id) : Weapons.Roll(row.id, turn.Random));
            if (!isKept)
            {
                apart.Add(weapons[^1]);
            }
        }

        var remains = WeaponReturns.Of(apart);
        Rewards.Give(turn, remains);
        turn.Send(ProtocolType.SC_MWEAPON_LOTTERY,
            new SCDataMagicWeapons { weapons = weapons, lotReslist = Border.Attachments(remains) });
    }

    /// <summary>One of every few runes, drawn singly or together, comes from the better bag.</summary>
    private static void DrawRunes(Turn turn, GameEvent request)
    {
        Limits.Require(turn, ELimitIndex.LI_Rune_System);
        var (type, count) = Size(RuneDraw, request);
        var rules = CSVLotteryRuneConf.Instance().m_kItems.Values.First(row => row.nLotteryType == RuneDraw);
        var (drawn, runes, dust) = (turn.Player.Part<RunesDrawn>(), new List<stGoods>(), 0);
        var rows = Enumerable.Range(drawn.count + 1, count).Select(number => CSVRune.Instance().GetItem(Draws.FromBag(turn.Random,
            number % rules.nGuaranteeUnit == 0 ? rules.nGuaranteeDropID : rules.nLotteryDropID).Reward.Parameter)!).ToList();
        Pay(turn, type, count, rows.Count(row => IsKept(request, row.nQuality)), Bags.RoomForRunes(turn.Player));
        drawn.count += count;
        foreach (var row in rows)
        {
            var isKept = IsKept(request, row.nQuality);
            runes.Add(new stGoods
            {
                goodType = (int)ERewardType.RT_Rune,
                count = 1,
                param = [row.id, isKept ? Runes.Add(turn, row.id).iGuid : 0],
            });

            dust += isKept ? 0 : RunePrices.UpTo(0, row.nQuality).Stones;
        }

        Rewards.Give(turn, [new Reward(ERewardType.RG_NORMAL, RuneGoods.Dust, dust)]);
        turn.Send(ProtocolType.SC_LOTTERY_RUNE,
            new SCNormalRewardInfo { goods = runes, nRewardSource = (int)ERewardSourceType.RST_RUNE_LOTTERY });
    }

    private static bool IsKept(GameEvent request, int quality) => request.Number(1) == 0 || quality > BestTakenApart;

    private static (CSVLotteryType.Item Type, int Count) Size(int draw, GameEvent request)
    {
        var type = CSVLotteryType.Instance().GetItem(draw)!;
        var size = (ECardLotteryCountType)request.Number(0);
        Refusal.Unless(size is ECardLotteryCountType.CLCT_Once or ECardLotteryCountType.CLCT_Multiple, Refusal.Malformed);
        return (type, CellNumbers.All(type.strBuyCount).At((int)size - 1));
    }

    /// <param name="kept">Things that stay, and so need a place.</param>
    private static void Pay(Turn turn, CSVLotteryType.Item type, int count, int kept, int room)
    {
        Refusal.Unless(kept <= room, Refusal.NoRoom);
        Draws.Pay(turn, type, count);
        turn.Did(DeedKind.Drew, type.id, count);
    }

    private sealed class RunesDrawn
    {
        public int count;
    }
}
