using Shared;
using velmorprotocol;
using static Shared.EActivityrRewardState;

namespace Server.Tests.months;

// What waits for him: letters, rewards, estates, errands, the guild.
internal sealed partial class SteadyPlayer
{
    private const int FriendsWanted = 10;
    private const int GeneralsOnTheRoad = 10;
    private const int Plenty = 50;

    // An estate that earns its price back within this many minutes is worth building.
    private const long LongestPayback = 12 * 24 * 60;

    // By the shop's index: how many diamonds he must have before he thinks of it.
    private static readonly Dictionary<int, int> _wanted = new() { [3] = 600, [1] = 300, [12] = 2500, [19] = 900, [28] = 1200 };

    /// <summary>When he was last at each market.</summary>
    private readonly Dictionary<int, long> _seen = [];

    private void Morning(bool isEvening)
    {
        Do(Letters);
        Do(GiftsOfSystems, 1);
        Do(Tasks);
        Do(FirstWeek, 3);
        if (_joinsEvents)
        {
            JoinEvents();
        }

        Do(Events, 3);
        Do(Chests);
        Do(Estates);
        Do(EstateErrands);
        Do(Dispatched);
        Do(GuildLife, 2);
        Do(Company, 2);
        Do(Draws);
        if (_purse != Purse.Usual || !isEvening)
        {
            Ask(new Wish("packages", ProtocolType.CS_GIFT_PACKAGE_QUERY, null, 1));
            Do(Packages);
        }

        if (_purse <= Purse.Bargains)
        {
            BuyStars();
            Do(Shelves, 3);
        }

        BuyInMarkets();
        if (_purse != Purse.Usual)
        {
            Bargain();
        }
    }

    // One tap takes all that is in a letter.
    private static IEnumerable<Wish> Letters(Turn turn) =>
        from mail in Mails.Of(turn.Player)
        let waiting = Enumerable.Range(0, mail.attachments?.Count ?? 0).Where(place => (mail.iGainFlag & (1 << place)) == 0).ToList()
        from place in waiting
        select Wish.Of($"letter {mail.iFormIndex}", ProtocolType.CS_MAIL_GET_AFFIX, (int)mail.iMailID, place) with
        {
            Seconds = place == waiting[0] ? 1 : 0,
        };

    private static IEnumerable<Wish> GiftsOfSystems(Turn turn)
    {
        var taken = Limits.Of(turn.Player).rewardFlag;
        int[] ready = [.. from row in CSVSystemLimit.Instance().m_kItems.Values
                          where row.arrExtraReward[0] != 0 && row.nOrder is >= 0 and < 64 && !Bits.Has(taken, row.nOrder)
                              && Has(turn, (ELimitIndex)row.id)
                          select row.id];
        return ready.Length == 0 ? [] : [Wish.Of("new systems", ProtocolType.CS_OPEN_LIMIT, ready)];
    }

    private IEnumerable<Wish> Tasks(Turn _) =>
        from list in new[]
        {
            ProtocolType.SC_ACTIVETASK_TASKSTATE, ProtocolType.SC_ACTIVETASK_REWARDSTATE,
            ProtocolType.SC_ACTIVETASK_DAILYBOXREWARD,
        }
        from line in Numbers(list).Chunk(4)
        where line is [_, _, _, (int)EABT_Enable]
        let claim = new GameEvent { eventtype = line[0], intparam = [line[1]] }
        select new Wish(line[0] <= 2 ? "main tasks" : "daily tasks", ProtocolType.CS_ACTIVETASK_REWARD, claim);

    private IEnumerable<Wish> FirstWeek(Turn _) =>
        from week in Newest<NewPlayerActiMsg>(ProtocolType.SC_NEW_PLAYER_ACTI_INFO)
        from item in week.progressItems ?? []
        let quest = CSVPlayerReturnQuest.Instance().GetItem(item.csvID)
        where !item.rewarded && item.count >= quest?.nNeedCount && quest.nBeginDay <= week.curDay
        select Wish.Of("first week", ProtocolType.CS_NEW_PLAYER_ACTI_REWARD, item.csvID);

    private IEnumerable<Wish> Events(Turn turn) =>
        from events in Newest<AccumulationActivityAsset>(ProtocolType.SC_PLAYER_ACCUMULATION_ACTIVITY_ASSET)
        from own in events.kAccumulationActivityAsset ?? []
        let row = CSVActivity.Instance().GetItem(own.iActivityId)!
        from step in Enumerable.Range(0, Accumulation.StepCount(row.id))
        where (!row.strOpenTime.StartsWith("1_", StringComparison.Ordinal) || Has(turn, ELimitIndex.LI_NewSerActi))
            && Power.Of(turn.Player) >= row.nZhanLiLimited
            && Accumulation.State(row, step, own.iAccumulationAmount, own.iRewardedTimes, own.byteStepRewardedFlag) == EABT_Enable
        let picks = Accumulation.IsChoice(row.id, step) ? Math.Max(1, Accumulation.ToChoose(row.id, step)) : 0
        let all = Accumulation.RewardsDue(row, own.iAccumulationAmount, own.iRewardedTimes)
        select new Wish($"activity {row.strDefaultTitle}", ProtocolType.CS_ACTIVITY_EVENT, new GameEvent
        {
            intparam = [row.id, 1, step, .. Enumerable.Range(0, picks)],
            uintparam = [(uint)Math.Max(1, all)],
        });

    private static IEnumerable<Wish> Chests(Turn turn) =>
        from chest in Server.Chests.All(ERewardBoxType.ERB_TUITU)
        where !Server.Chests.Of(turn.Player).status!.Contains(chest.nIndex)
            && Server.Chests.Stars(turn.Player, chest) >= chest.nLimit
        select Wish.Of("chapter chests", ProtocolType.CS_TUITU_REWARD_REQUEST, chest.id);

    private static IEnumerable<Wish> Estates(Turn turn)
    {
        const int BySouls = 1;
        if (!Has(turn, ELimitIndex.LI_Manor))
        {
            return [];
        }

        var units = School.Estates(turn.Player).arrUnit!;

        // He comes when the game says that they can hold no more.
        var full = units.Index().Where(unit => Rate(unit.Index, unit.Item.iLevel) is > 0 and var rate
            && Shared.Estates.Held(unit.Item, rate, turn.Now) >= rate * Shared.Estates.Storage)
            .Select(static unit =>
                new Wish("estates", ProtocolType.CS_RES_PRODUCE_GET_RES, new CSHarvestResUnit { unitindex = unit.Index }));
        var next = units.Index().Select(static unit => CSVResProductUnit.Instance().Find(unit.Index, unit.Item.iLevel + 1))
            .OfType<CSVResProductUnit.Item>().Where(row => row.nCardSoul <= (row.nLevel == 1 ? Souls(turn) : Souls(turn) / 2)
                && row.nCardSoul / Math.Max(1, row.nRate - Rate(row.nIndex, row.nLevel - 1)) < LongestPayback)
            .OrderBy(static row => row.nCardSoul).Take(1)
            .Select(static row => new Wish("building estates", ProtocolType.CS_RES_PRODUCE_OPEN_UNIT,
                new CSOpenResUnit { unitindex = row.nIndex, ipaytype = BySouls }));
        return [.. full, .. next];

        static int Rate(int unit, int level) => Shared.Estates.Rate(unit, level);
    }

    /// <summary>Those who have nothing to do, the strongest first.</summary>
    private static List<(OneCard Card, int Power)> Idle(Turn turn)
    {
        var army = Power.Army(turn.Player, Plan(turn));
        return [.. Cards.Of(turn.Player).cards!.Where(card => CardsAtWork.Why(turn, card.guid) is null)
            .Select(card => (card, Power: army.Power(card.guid, card, ArmyPower.Alone)))
            .OrderByDescending(static card => card.Power)];
    }

    private static IEnumerable<Wish> EstateErrands(Turn turn)
    {
        var estates = School.Estates(turn.Player);
        if (!Has(turn, ELimitIndex.LI_Manor) || !estates.arrUnit!.TrueForAll(static unit => unit.iLevel > 0))
        {
            return [];
        }

        var home = estates.arrTask!.Find(task => task.iStartTime != 0
            && turn.Now >= task.iStartTime + (60L * CSVResProductTask.Instance().GetItem(task.iCsvTaskId)?.nLastTime ?? 0));
        if (home is not null)
        {
            return [new Wish("estate errands", ProtocolType.CS_RES_PRODUCE_FINISH_TASK,
                new CSFinishResTask { iTaskId = home.iTaskId })];
        }

        return Errands.Running(turn.Player).Count < TaskTeams.AtOnce
            && estates.arrTask!.Find(static task => task.iStartTime == 0) is { } offered
            && TeamFor(turn, offered) is { Count: > 0 } team
            ? [new Wish("estate errands", ProtocolType.CS_RES_PRODUCE_START_TASK,
                new CSStartResTask { iTaskId = offered.iTaskId, arrCardGuid = team }, 10)]
            : [];
    }

    private static List<int> TeamFor(Turn turn, ResTask task)
    {
        var (idle, team, met) = (Idle(turn), new List<int>(), 0);
        while (team.Count < TaskTeams.Most)
        {
            var best = idle.Select(static card => card.Card.guid).Except(team)
                .Select(guid => (guid, Met: Errands.Met(turn, task.iCsvTaskId, [.. team, guid]))).DefaultIfEmpty()
                .MaxBy(static card => card.Met);
            if (best.Met <= met)
            {
                break;
            }

            met = best.Met;
            team.Add(best.guid);
        }

        return met >= (CSVResProductTaskReward.Instance().GetItem(task.iCsvTaskId)?.nRewardCond1 ?? 0) ? team : [];
    }

    private static IEnumerable<Wish> Dispatched(Turn turn)
    {
        var away = turn.Player.Look<SCAccreditCardInfo>();
        var travellers = away.AccreditCards ?? [];
        if (!Has(turn, ELimitIndex.LI_Dispatch))
        {
            return [];
        }

        // All simple events at once, and those with a choice one by one.
        var waiting = travellers.FindAll(static card => card.event_id != 0).ToLookup(static card =>
            CSVEvent.Instance().GetItem((int)card.event_id)?.nQuickFlag == 1);
        var answers = waiting[false].Select(static card => new Wish("dispatch", ProtocolType.CS_REQ_COMPLETE_EVENT,
            new CSReqCompleteEvent { event_owner = card.card_guid, post_event = 1 }, 5));
        answers = waiting[true].Any()
            ? answers.Append(new Wish("dispatch", ProtocolType.CS_REQ_COMPLETE_EVENT_BATCH))
            : answers;
        var chests = Server.Chests.All(ERewardBoxType.ERB_DISPATCH)
            .Where(chest => away.event_count >= chest.nLimit && away.reward_counts?.Contains((uint)chest.nLimit) != true)
            .Select(static chest => Wish.Of("dispatch chests", ProtocolType.CS_REQ_COMPLETE_EVENT_REWARD, chest.id));
        List<AccreditCardRequestNode> sent =
        [
            .. (from card in Idle(turn)
                let map = CSVAccreditMap.Instance().m_kItems.Values.Where(map => map.nFightingMin <= card.Power)
                    .MaxBy(static map => map.nFightingMin)
                where map is not null
                select new AccreditCardRequestNode { card_guid = (uint)card.Card.guid, map_id = (uint)map.id }).Take(
                    GeneralsOnTheRoad - travellers.Count),
        ];
        return
        [
            .. answers, .. chests,
            .. sent.Count == 0 ? [] : new[] { new Wish("dispatch", ProtocolType.CS_REQ_ACCREDIT_CARD, new CSReqAccreditCard { AccreditRequests = sent }, 10) },
        ];
    }

    private static IEnumerable<Wish> GuildLife(Turn turn)
    {
        if (!Has(turn, ELimitIndex.LI_Guild))
        {
            return [];
        }

        if (Guilds.Of(turn.World, turn.Player) is not { } guild)
        {
            return Guilds.All(turn.World).Where(other => !other.IsFull && other.applicants?.Contains(turn.Player.Id) != true)
                .Take(3).Select(static other =>
                    new Wish("joining a guild", ProtocolType.CS_REQ_APPLY_GUILD,
                        new CSReqApplyGuild { guild_id = (uint)other.id }, 20));
        }

        // The gift that he hardly feels.
        var gift = CSVGuildDonation.Instance().m_kItems.Values.Take(2)
            .LastOrDefault(row => Held(turn, (ERewardType)row.nDonationType) >= 6 * row.nDonationCount);
        return gift is not null && Donations.IsDue(turn, guild.Member(turn.Player.Id)!)
            ? [new Wish("guild donation", ProtocolType.CS_REQ_DONATE_TO_GUILD,
                new CSReqDonateToGuild { donate_id = (uint)gift.id })]
            : [];
    }

    private IEnumerable<Wish> Company(Turn turn)
    {
        if (!Has(turn, ELimitIndex.LI_Friend))
        {
            return [];
        }

        var friends = Friends.All(turn).Select(static friend => friend.iPlayerID).ToList();
        var sent = Newest<FriendAesst>(ProtocolType.SC_FRIEND_ASSET).Single().iSendGiftCount;
        var found = Bots.Near(turn.World, Power.Of(turn.Player), FriendsWanted, _chance).Select(static bot => bot.Id)
            .Except(friends);
        return
        [
            .. found.Take(Math.Clamp(FriendsWanted - friends.Count, 0, 3))
                .Select(static bot => Wish.Of("finding friends", ProtocolType.CS_FRIEND_REQ_PLAYERID, bot)),
            .. friends.Skip(sent).Take(FriendRules.GiftsSent - sent)
                .Select(static friend => Wish.Of("gifts to friends", ProtocolType.CS_FRIEND_ADD_JUNLIN, friend)),
        ];
    }

    /// <summary>Whatever he holds that only a draw takes.</summary>
    private IEnumerable<Wish> Draws(Turn turn)
    {
        const int HeavenlyDraw = 100, TicketsOfARune = 25, Once = 1, Many = 2, AtOnce = 5, PowerOfABeginner = 20_000;
        if (!Has(turn, ELimitIndex.LI_CardLottery))
        {
            yield break;
        }

        (int Type, ERewardType Price, int Count)[] draws =
            [
                (1, ERewardType.RT_LotCardCount, 1), (2, ERewardType.RT_SilverCoin, 1),
                (_chance.Next(4, 8), ERewardType.RT_GoldCoin, 1), (3, ERewardType.RT_GodValue, HeavenlyDraw),
            ];

        // Once he knows the draws, he comes when he can have five.
        var least = Power.Of(turn.Player) < PowerOfABeginner ? 1 : AtOnce;
        foreach (var (type, price, count) in draws.Where(draw =>
            Held(turn, draw.Price) >= (draw.Type == 1 ? 1 : least) * draw.Count))
        {
            var times = Held(turn, price) >= AtOnce * count && type != 1 ? AtOnce : 1;
            yield return new Wish($"draw {type}", ProtocolType.CS_LOTTERY_CARD,
                new CSLotteryCard { lotteryType = type, times = times }, 5);
        }

        foreach (var (key, size) in new[] { (ERewardType.RT_SilverKey, Once), (ERewardType.RT_GoldKey, Many) })
        {
            if (Held(turn, key) > 0 && Has(turn, ELimitIndex.LI_Weapon))
            {
                yield return Wish.Of("smithy", ProtocolType.CS_MWEAPON_LOTTERY, size, 1);
            }
        }

        foreach (var box in CSVTreasureBoxConf.Instance().m_kItems.Values.Where(box =>
            Held(turn, ERewardType.RG_COMMON_BOX, box.id) > 0))
        {
            yield return Wish.Of("boxes", ProtocolType.CS_OPEN_TREASURE_BOX, box.id, 1, 0);
        }

        if (Held(turn, ERewardType.RT_GodTicket) >= TicketsOfARune && Has(turn, ELimitIndex.LI_Rune_System))
        {
            yield return Wish.Of("tally cutter", ProtocolType.CS_LOTTERY_RUNE, Once, 0);
        }

        if (Held(turn, ERewardType.RT_LotTicket) > 0 && Activities.Open(turn, EActivityType.EAT_LotteryStone).FirstOrDefault() is { } fair)
        {
            yield return Wish.Of("stone fair", ProtocolType.CS_ACTIVITY_EVENT, fair.id, StoneDial.TicketSpin, 1);
        }
    }

    // A saver: orders and a chance of a good general, once what he keeps is safe, and nothing of which he has plenty.
    private IEnumerable<Wish> Shelves(Turn turn)
    {
        var used = Numbers(ProtocolType.SC_RSP_SHOP_BUY);
        var goods = from wanted in _wanted
                    where Held(turn, ERewardType.RT_Money) >= wanted.Value
                    let row = CSVShop.Instance().m_kItems.Values.FirstOrDefault(row =>
                        row.nIndex == wanted.Key && !used.Contains(row.id))
                    where row is not null && row.nPrice <= wanted.Value / 2 && Power.Of(turn.Player) >= row.nLimitPower
                        && Lacks(turn, row)
                    select Wish.Of("shop", ProtocolType.CS_REQ_SHOP_BUY, row.id, 0, 1);
        return [.. goods.Take(1)];
    }

    private static bool Lacks(Turn turn, CSVShop.Item goods) => (ERewardType)goods.nType == ERewardType.RT_CardSoul
        || Held(turn, (ERewardType)goods.nType, goods.nSubType) < Plenty;

    /// <summary>The stars that a leader of his lacks, when the Night Market has some.</summary>
    private void BuyStars()
    {
        const int NightMarket = 1, APriceToThinkAbout = 500;
        var lacking = See(static turn => (from card in Leaders(turn)
                                          from form in CSVCard.Instance().m_kItems.Values
                                          where form.nParentID == card.cardID && form.nQuality == (int)ECardQuality.CQ_ShiningStar
                                              && Held(turn, ERewardType.RG_TIANMIN_PIECE, form.id) < form.nAdvResAmt
                                          select form.id).ToList());
        if (lacking.Count == 0 || See(Money) < APriceToThinkAbout || !See(turn => HasNews(turn, NightMarket)))
        {
            return;
        }

        _seen[NightMarket] = See(static turn => turn.Now);

        BuyAt(NightMarket, (turn, goods) => (ERewardType)goods.nItemClass == ERewardType.RG_TIANMIN_PIECE
            && lacking.Contains(CellNumbers.First(goods.nItemType)) && Money(turn) >= goods.nPriceCount);
    }

    private void BuyAt(int market, Func<Turn, CSVSMarketItem.Item, bool> wants)
    {
        foreach (var (place, item) in (Market(market)?.items ?? []).Index())
        {
            if (item.iBuyCount == 0
                && See(turn => CSVSMarketItem.Instance().GetItem(item.iCsvId) is { } goods && wants(turn, goods)))
            {
                Ask(Wish.Of($"market {market}", ProtocolType.CS_SMARKET_BUY, market, place));
            }
        }
    }

    private bool HasNews(Turn turn, int market) => _seen.GetValueOrDefault(market)
        < Markets.LastChange(turn.World, CSVSMarket.Instance().GetItem(market)!.strRefreshTime);

    // With what is good for nothing else, and only where he has enough of it and new goods have come since he was there.
    private void BuyInMarkets()
    {
        const int WorthALook = 200, MuchOfIt = 10;
        var jadeOfAStarUp = See(static _ => CSVCardAdvanceLevel.Instance().m_kItems.Values.Max(static row => row.nJade));
        foreach (var id in See(turn => CSVSMarket.Instance().m_kItems.Values.Where(row => HasNews(turn, row.id)
                && Goods(row).Any(goods => Left(turn, goods) >= WorthALook && Wants(turn, goods)))
            .Select(static row => row.id).ToList()))
        {
            _seen[id] = See(static turn => turn.Now);
            BuyAt(id, Wants);
        }

        static IEnumerable<CSVSMarketItem.Item> Goods(CSVSMarket.Item market) =>
            CSVSMarketBag.Instance().m_kItems.Values.Where(entry => market.nDropBag.Contains(entry.nEntry))
                .Select(static entry => CSVSMarketItem.Instance().GetItem(entry.nItemID)!);

        // The jade of the next star-up isn't for sale.
        int Left(Turn turn, CSVSMarketItem.Item goods) => Held(turn, (ERewardType)goods.nPriceClass, goods.nPriceType)
            - ((ERewardType)goods.nPriceClass == ERewardType.RT_Jade ? jadeOfAStarUp : 0);

        bool Wants(Turn turn, CSVSMarketItem.Item goods) =>
            (ERewardType)goods.nPriceClass is not (ERewardType.RT_Money or ERewardType.RT_CardSoul)
            && Power.Of(turn.Player) >= goods.nNeedZhanli && Left(turn, goods) >= goods.nPriceCount
            && ((ERewardType)goods.nItemClass == ERewardType.RT_CardSoul
                || Held(turn, (ERewardType)goods.nItemClass, CellNumbers.First(goods.nItemType)) < MuchOfIt * goods.nItemCount)
            && ((ERewardType)goods.nPriceClass != ERewardType.RT_TechPower || !TechPrices(turn).Any());
    }
}
