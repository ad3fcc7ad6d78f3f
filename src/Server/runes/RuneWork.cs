using Shared;
using velmorprotocol;
using static Shared.ITEM_ATTR_GROUP;
using static Shared.ITEM_OP_TTYPE;

namespace Server;

/// <summary>
/// All that is done to single runes: they grow, gain attributes, are locked, taken apart,
/// or given up for one another.
/// </summary>
internal static class RuneWork
{
    private const ERewardType Goods = ERewardType.RG_NORMAL;
    private const int FirstLevelOfNews = 10;

    // A refinement fills up to this part of the way from nothing to the cap.
    private const double LargestRefinement = 0.1;

    public static void Register(Routes routes)
    {
        On(EITEM_UPGRADE, Upgrade, EndWait);
        On(EITEM_REFINE, Refine, EndWait);
        On(EITEM_ENCHANT, Enchant, EndWait);
        On(EITEM_LOCK, Lock, EndWait);
        On(EITEM_DELETE, Decompose, turn => turn.Send(ProtocolType.SC_ITEM_DELETE, new SCItemAssets()));
        On(EITEM_SMRITI, Transfer, null);

        void On(ITEM_OP_TTYPE operation, Action<Turn, GameEvent> run, Action<Turn>? state) =>
            routes.On<GameEvent>(ProtocolType.CS_RUNE_OP_REQ, operation, (turn, request) =>
            {
                Limits.Require(turn, ELimitIndex.LI_Rune_System);
                run(turn, request);
                Assets.Send(turn);
            }, state);
    }

    /// <summary>What a rune is worth when it is taken apart.</summary>
    public static List<Reward> Remains(CSVRune.Item row, int level)
    {
        var (souls, stones) = RunePrices.UpTo(level, row.nQuality);
        return [.. new Reward[] { new(ERewardType.RT_CardSoul, 0, souls), new(Goods, RuneGoods.Dust, stones) }.Where(part =>
            part.Count > 0)];
    }

    // Also after a refusal the game waits for an answer; this one changes nothing.
    private static void EndWait(Turn turn) => turn.Send(ProtocolType.SC_ITEM_ADD, new SCItemAssets());

    private static void Upgrade(Turn turn, GameEvent request)
    {
        var rune = Runes.Own(turn, request.Number(0));
        var (quality, level) = (Runes.Row(rune).nQuality, Runes.Level(rune));
        Refusal.Unless(level.value < RunePrices.LastLevel, Refusal.AtHighest);
        var (before, after) = (RunePrices.UpTo(level.value, quality), RunePrices.UpTo(level.value + 1, quality));
        Assets.Pay(turn, Goods, after.Stones - before.Stones, RuneGoods.Dust);
        Assets.Pay(turn, ERewardType.RT_CardSoul, after.Souls - before.Souls);
        level.value++;
        Runes.Values(rune, EITEM_MAIN_ATTR).ForEach(main => main.value += RuneRules.Growth(main.key, quality));
        turn.Did(DeedKind.Raised, (int)ERewardType.RT_Rune);
        Runes.Tell(turn, EITEM_UPGRADE, rune);
        if (level.value >= FirstLevelOfNews)
        {
            News.Tell(turn, EBroadcastType.EB_RUNE_UPGRADE, rune.iCsvId, level.value);
        }
    }

    // One of the attributes below their cap grows. Now and then, and always after a number of tries, it grows twice as far.
    private static void Refine(Turn turn, GameEvent request)
    {
        var rune = Runes.Own(turn, request.Number(0));
        var quality = Runes.Row(rune).nQuality;
        var open = Runes.Values(rune, EITEM_SECOND_ATTR)
            .FindAll(pair => Math.Abs(pair.value) < Math.Abs(RuneRules.Cap(pair.key, quality)));
        Refusal.Unless(open.Count > 0, Refusal.AtHighest);
        Assets.Pay(turn, Goods,
            RunePrices.OfQuality(RuneRules.Settings.strRefineCost, quality) ?? throw new Refusal(Refusal.NotAllowed),
            RuneGoods.Wax);

        var luck = turn.Player.Part<RuneLuck>();
        var isSpecial = IsLucky(turn, RuneRules.Settings.nCriticalRate, RuneRules.Settings.nRefineEnsure, ref luck.refined);
        var chosen = open[turn.Random.Next(open.Count)];
        var cap = RuneRules.Cap(chosen.key, quality);
        var step = turn.Random.Next(1, Math.Max(1, (int)(Math.Abs(cap) * LargestRefinement)) + 1) * (isSpecial ? 2 : 1);
        chosen.value = Math.Sign(cap) * Math.Min(Math.Abs(cap), Math.Abs(chosen.value) + step);
        Runes.Tell(turn, EITEM_REFINE, rune, isSpecial);
    }

    private static void Enchant(Turn turn, GameEvent request)
    {
        var rune = Runes.Own(turn, request.Number(0));
        var (row, held) = (Runes.Row(rune), Runes.Values(rune, EITEM_SECOND_ATTR));
        Refusal.Unless(held.Count < RuneRules.SecondAttributes, Refusal.AtHighest);
        Assets.Pay(turn, Goods,
            RunePrices.OfQuality(RuneRules.Settings.strEnchantCost, row.nQuality) ?? throw new Refusal(Refusal.NotAllowed),
            RuneGoods.Ink);
        List<ValuePair> taken = [.. held, .. Runes.Values(rune, EITEM_MAIN_ATTR)];
        var gained = Runes.Attributes(row.nEnchantBag, 1, row.nQuality, taken, turn.Random);
        Refusal.Unless(gained.Count > 0, Refusal.AtHighest);
        held.AddRange(gained);
        Runes.Tell(turn, EITEM_ENCHANT, rune);
    }

    private static void Lock(Turn turn, GameEvent request)
    {
        var rune = Runes.Own(turn, request.Number(0));
        rune.bLocked = !rune.bLocked;
        Runes.Tell(turn, EITEM_LOCK, rune);
    }

    private static void Decompose(Turn turn, GameEvent request)
    {
        var runes = (request.intparam ?? []).Distinct().Select(guid => Runes.Own(turn, guid)).ToList();
        Refusal.Unless(runes.Count > 0, Refusal.Malformed);
        runes.ForEach(rune => RequireFree(turn, rune));
        var remains = runes.SelectMany(rune => Remains(Runes.Row(rune), Runes.Level(rune).value))
            .GroupBy(part => (part.Kind, part.Parameter))
            .Select(same => same.First() with { Count = (int)Math.Min(int.MaxValue, same.Sum(part => (long)part.Count)) });
        Runes.Remove(turn, EITEM_DELETE, runes);

        // They come back, and so don't count as won.
        foreach (var part in remains)
        {
            Assets.Add(turn.Player, part.Kind, part.Count, part.Parameter);
        }
    }

    // The eaten rune, its attribute, the rune that is to have it, and the attribute that gives way.
    private static void Transfer(Turn turn, GameEvent request)
    {
        var (eaten, target) = (Runes.Own(turn, request.Number(0)), Runes.Own(turn, request.Number(2)));
        var quality = Runes.Row(eaten).nQuality;
        Refusal.Unless(eaten != target && quality == Runes.Row(target).nQuality, Refusal.Malformed);
        RequireFree(turn, eaten);
        var (given, kept) = (Runes.Values(eaten, EITEM_SECOND_ATTR), Runes.Values(target, EITEM_SECOND_ATTR));
        var gift = given.Find(pair => pair.key == request.Number(1)) ?? throw new Refusal(Refusal.Malformed);
        var place = kept.Find(pair => pair.key == request.Number(3)) ?? throw new Refusal(Refusal.Malformed);
        Refusal.Unless(gift.key == place.key || !kept.Exists(pair => pair.key == gift.key), "UI_Rune_Operation_Tip25");
        Refusal.Unless(gift.key == place.key || !given.Exists(pair => pair.key == place.key), "UI_Rune_Operation_Tip29");
        Refusal.Unless(RuneRules.IsGain(gift.key, gift.value, place.key, place.value), "UI_Rune_NoGain");

        var prices = RuneRules.Settings;
        Assets.Pay(turn, Goods, RunePrices.OfQuality(prices.strSmritiStoneCost, quality) ?? 0, RuneGoods.TransferStone);
        Assets.Pay(turn, ERewardType.RT_SmritiReel, RunePrices.OfQuality(prices.strSmritiQuanCost, quality) ?? 0);
        var areAlike = RuneRules.AreAlike(gift.key, place.key);
        if (!areAlike
            && !IsLucky(turn, prices.nDiffSuccRate, prices.nDiffSmritiEnsure, ref turn.Player.Part<RuneLuck>().transferred))
        {
            Runes.Remove(turn, EITEM_SMRITI, [eaten]);
            return;
        }

        (place.key, place.value) = (gift.key, gift.value);
        Runes.Remove(turn, EITEM_DELETE, [eaten]);
        Runes.Tell(turn, EITEM_SMRITI, target);
    }

    private static void RequireFree(Turn turn, Item rune)
    {
        Refusal.Unless(!rune.bLocked, "UI_Rune_Operation_Tip31");
        Refusal.Unless(!Runes.IsWorn(turn.Player, rune.iGuid), "UI_Rune_Operation_Tip32");
    }

    /// <summary>Draws with a chance in percent, but hits at the latest after a number of misses in a row.</summary>
    private static bool IsLucky(Turn turn, int chance, int ensured, ref int missed)
    {
        var isHit = turn.Random.Next(100) < chance || (ensured > 0 && missed + 1 >= ensured);
        missed = isHit ? 0 : missed + 1;
        return isHit;
    }

    private sealed class RuneLuck
    {
        public int refined;
        public int transferred;
    }
}
