using System.Globalization;
using System.Numerics;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The markets, whose goods change at their hours.</summary>
internal static class Markets
{
    private const int FullPrice = 10000;
    private const int NeedsCard = 1;
    private const int Lockable = 32;
    private const int SoldOutForDemo = 2;

    // The guild's officers pay less in its market.
    private const int OfficersPart = 8000;

    // A market that has a window of its own isn't among the tabs of the others.
    private const int StandsAlone = 1;

    // This one takes what friends on the platform give as thanks.
    private const int OnKakao = 2;

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_SMARKET_INFO, (turn, request) => Send(turn, request.Number(0)));
        routes.On<GameEvent>(ProtocolType.CS_SMARKET_REFRESH, Refresh);
        routes.On<GameEvent>(ProtocolType.CS_SMARKET_BUY, Buy);
        routes.On<GameEvent>(ProtocolType.CS_SMARKET_LOCK_ITEM, Lock);
        routes.On<GameEvent>(ProtocolType.CS_SMARKET_BUY_ALL, BuyAll);
        routes.AtLogin(LoginStep.Assets, Renumber);
        routes.ForDemo(DemoStep.Company, turn => SellOut(turn, SoldOutForDemo));
        routes.KeepsTimes<Stalls>(static (stalls, times) =>
        {
            times.Day(ref stalls.day);
            times.Past(stalls.filled);
        });
    }

    /// <summary>Marks a position of every market as bought, without telling the player.</summary>
    public static void SellOut(Turn turn, int place)
    {
        foreach (var row in CSVSMarket.Instance().m_kItems.Values)
        {
            Open(turn, row.id)?.items!.ElementAtOrDefault(place)?.iBuyCount = row.nCanBuyCount[place];
        }
    }

    /// <summary>The last of hours such as "9|12|18|21" that has passed, in the server's zone.</summary>
    public static long LastChange(World world, string hours)
    {
        var zone = TimeSpan.FromHours(ServerClock.Zone(world));
        var now = DateTimeOffset.FromUnixTimeSeconds(world.Now).ToOffset(zone);
        var today = new DateTimeOffset(now.Date, zone);
        var times = hours.Split('|', StringSplitOptions.RemoveEmptyEntries)
            .Select(hour => today.AddHours(int.Parse(hour, CultureInfo.InvariantCulture))).DefaultIfEmpty(today).ToList();
        return (times.Exists(time => time <= now) ? times.Last(time => time <= now) : times[^1].AddDays(-1)).ToUnixTimeSeconds();
    }

    // The client waits for an answer for every market, closed ones too; 0 asks for the list alone.
    private static void Send(Turn turn, int id, EMarketPurchase purchase = EMarketPurchase.None)
    {
        var market = id == 0 ? null : Open(turn, id) ?? new SCSMarket { iMarketCsvId = id, iDiscount = FullPrice };
        if (market is not null)
        {
            market.iTriggerType = (int)purchase;
        }

        var open = CSVSMarket.Instance().m_kItems.Values.Where(row => row.nSpecialFlag != StandsAlone && IsOpen(turn, row))
            .Select(row => row.id);
        turn.Send(ProtocolType.SC_SMARKET_INFO, new SCSMarketInfo { iOpenSmarketIds = [.. open], market = market });
    }

    private static bool IsOpen(Turn turn, CSVSMarket.Item row) =>
        (row.nSystemLimitId == 0 || Limits.Has(turn.Player, (ELimitIndex)row.nSystemLimitId))
        && (row.nSpecialFlag != OnKakao || (turn.Player.Session is { } session && Channels.IsKakao(session.Channel)))
        && (row.activityID == 0
            || Activities.Open(turn, (EActivityType)(CSVActivity.Instance().GetItem(row.activityID)?.nType ?? 0))
                .Any(open => open.id == row.activityID));

    /// <summary>The shops of the arena and of the dispatch had each other's number in older worlds.</summary>
    private static void Renumber(Turn turn)
    {
        if (turn.Player.Look<Stalls>() is { markets: not null, isRenumbered: false })
        {
            var stalls = turn.Player.Part<Stalls>();
            stalls.isRenumbered = true;
            stalls.markets!.ForEach(static market => market.iMarketCsvId = Other(market.iMarketCsvId));
            stalls.filled = stalls.filled!.ToDictionary(static filled => Other(filled.Key), static filled => filled.Value);
        }

        static int Other(int id) => id switch
        {
            (int)EMarket.Dispatch => (int)EMarket.Arena,
            (int)EMarket.Arena => (int)EMarket.Dispatch,
            _ => id,
        };
    }

    /// <summary>A player's stall in a market, with new goods if their hour has come; null for a closed one.</summary>
    private static SCSMarket? Open(Turn turn, int id)
    {
        if (CSVSMarket.Instance().GetItem(id) is not { } row || !IsOpen(turn, row))
        {
            return null;
        }

        var stalls = turn.Player.Part(() => new Stalls { markets = [], filled = [], isRenumbered = true });
        if (stalls.day < ServerClock.Day(turn.World))
        {
            stalls.day = ServerClock.Day(turn.World);
            stalls.markets!.ForEach(market => (market.iDayRefreshCount, market.iDayBuyCount) = (0, 0));
        }

        var market = stalls.markets!.Find(market => market.iMarketCsvId == id);
        if (market is null)
        {
            stalls.markets.Add(market = new SCSMarket { iMarketCsvId = id, iOpen = 1, items = [] });
        }

        var own = id == (int)EMarket.Guild
            ? Guilds.Of(turn.World, turn.Player)?.members!.Find(member => member.uid == turn.Player.Id)
            : null;
        var isOfficer = own is not null && own.title != (uint)EGuildTitleType.GUILD_TITLE_COMMON;
        market.iDiscount = (int)MathF.Round(row.fDiscount * (isOfficer ? OfficersPart : FullPrice));
        var due = LastChange(turn.World, row.strRefreshTime);
        if (!stalls.filled!.TryGetValue(id, out var filled) || filled < due)
        {
            stalls.filled[id] = turn.Now;
            Fill(turn, market, row);
        }

        return market;
    }

    /// <summary>
    /// The goods changed since the player saw them, and he is shown the new ones:
    /// a place alone doesn't say what he wanted.
    /// </summary>
    private static bool IsNewSince(Turn turn, int id, EMarketPurchase purchase = EMarketPurchase.Failed)
    {
        if (!HaveGoodsChanged(turn, id))
        {
            return false;
        }

        Send(turn, id, purchase);
        turn.Event(EGameEvent.GE_PopMessageBox, [], [Refusal.Gone]);
        return true;
    }

    private static bool HaveGoodsChanged(Turn turn, int id)
    {
        var seen = turn.Player.Look<Stalls>().filled?.GetValueOrDefault(id) ?? 0;
        return seen != 0 && Open(turn, id) is not null && turn.Player.Look<Stalls>().filled![id] != seen;
    }

    private static void Fill(Turn turn, SCSMarket market, CSVSMarket.Item row)
    {
        var old = market.items ?? [];
        var tuned = Weapons.Of(turn.Player).weapons!.FindAll(WeaponStages.CanResonate)
            .SelectMany(WeaponStages.Partners).ToHashSet();
        market.items =
        [
            .. Choices(turn, row).Select((goods, place) => place < old.Count && IsLocked(market, place)
                ? old[place]
                : new MarketItem { iCsvId = Pick(turn.Random, goods, tuned)?.nItemID ?? 0 }),
        ];
        market.iItemCount = market.items.Count;
    }

    /// <summary>What each place of a market can hold for this player.</summary>
    private static List<List<CSVSMarketBag.Item>> Choices(Turn turn, CSVSMarket.Item row)
    {
        var power = Power.Of(turn.Player);
        return
        [
            .. row.nDropBag.Where(bag => bag != 0).Select(bag => CSVSMarketBag.Instance().m_kItems.Values
                .Where(entry => entry.nEntry == bag && CSVSMarketItem.Instance().GetItem(entry.nItemID)?.nNeedZhanli <= power)
                .ToList()),
        ];
    }

    private static bool IsLocked(SCSMarket market, int place) =>
        place < Lockable && (market.iLockPositionMask & (1 << place)) != 0;

    /// <summary>Some markets always have the same goods, so that there is nothing to refresh until one was bought.</summary>
    private static bool CanBringOthers(Turn turn, SCSMarket market, CSVSMarket.Item row) =>
        Choices(turn, row).Where((goods, place) => !IsLocked(market, place)
            && (market.items!.ElementAtOrDefault(place) is not { iBuyCount: 0 } item
                || goods.Exists(entry => entry.nItemID != item.iCsvId))).Any();

    // Each chip belongs to one general, and a weapon takes no other's. A player whose weapons don't resonate with that general
    // finds something else.
    private static CSVSMarketBag.Item? Pick(Random random, List<CSVSMarketBag.Item> goods, HashSet<int> tuned)
    {
        var picked = random.Pick(goods, static entry => entry.fChance);
        return ChipsOf(picked) is not { } general || tuned.Contains(general) ? picked
            : random.Pick(goods.Where(entry => ChipsOf(entry) is { } other && tuned.Contains(other)), static entry => entry.fChance)
                ?? random.Pick(goods.Where(static entry => ChipsOf(entry) is null), static entry => entry.fChance)
                ?? picked;
    }

    private static int? ChipsOf(CSVSMarketBag.Item? entry) =>
        CSVSMarketItem.Instance().GetItem(entry?.nItemID ?? 0) is { nItemClass: (int)ERewardType.RG_RESONANCE_CHIP } goods
            ? CellNumbers.First(goods.nItemType)
            : null;

    private static void Refresh(Turn turn, GameEvent request)
    {
        var (id, way) = (request.Number(0), request.Number(1));
        if (HaveGoodsChanged(turn, id))
        {
            // The hour has brought him what he wants to pay for.
            Send(turn, id);
            return;
        }

        if (Open(turn, id) is not { } market || CSVSMarket.Instance().GetItem(id) is not { } row || way is < 0 or > 1)
        {
            throw new Refusal(Refusal.NotOpen);
        }

        if (!CanBringOthers(turn, market, row))
        {
            Refuse("Market_NothingNew");
            return;
        }

        if (market.iDayRefreshCount >= row.nFreeRefreshCount)
        {
            if (row.attRefreshClass[way] == 0)
            {
                throw new Refusal(Refusal.NoneLeftToday);
            }

            var (money, locks) = ((ERewardType)row.attRefreshClass[way], BitOperations.PopCount((uint)market.iLockPositionMask));
            var price = row.attPriceCount[way] + (locks * row.nLockCost);
            if (Assets.Held(turn.Player, money) < price)
            {
                Refuse(Refusal.TooDear);
                return;
            }

            Assets.Pay(turn, money, price);
        }

        market.iDayRefreshCount++;
        Fill(turn, market, row);
        Assets.Send(turn);
        Send(turn, id);

        // The game waits for the market, whatever becomes of the request.
        void Refuse(string why)
        {
            Send(turn, id);
            turn.Event(EGameEvent.GE_PopMessageBox, [], [why]);
        }
    }

    private static void Buy(Turn turn, GameEvent request)
    {
        var (id, place) = (request.Number(0), request.Number(1));
        if (IsNewSince(turn, id))
        {
            return;
        }

        if (Open(turn, id) is not { } market || place < 0 || place >= market.items!.Count
            || CSVSMarketItem.Instance().GetItem(market.items[place].iCsvId) is not { } goods)
        {
            throw new Refusal(Refusal.Gone);
        }

        var item = market.items[place];
        var limit = CSVSMarket.Instance().GetItem(id)!.nCanBuyCount[place];
        if ((limit > 0 && item.iBuyCount >= limit)
            || (goods.nLimitType == NeedsCard && !Cards.HasCollected(turn.Player, goods.nLimitParam)))
        {
            Send(turn, id, EMarketPurchase.Failed);
            return;
        }

        Refusal.Unless(goods.nItemClass != (int)ERewardType.RG_CARD_SKIN
            || !Skins.Has(turn.Player, CellNumbers.All(goods.nItemType, ' ').At(0)), "Store_OwnedAlready");
        Assets.Pay(turn, (ERewardType)goods.nPriceClass, (long)goods.nPriceCount * market.iDiscount / FullPrice,
            goods.nPriceType);
        item.iBuyCount++;
        Hand(turn, [goods]);
        turn.Send(ProtocolType.SC_SMARKET_BUY, place, item.iBuyCount, 0, 0, 0);
    }

    /// <summary>A ticket pays for everything; without one, each time of the day costs more.</summary>
    private static void BuyAll(Turn turn, GameEvent request)
    {
        var id = request.Number(0);
        if (IsNewSince(turn, id))
        {
            return;
        }

        if (Open(turn, id) is not { } market || CSVSMarket.Instance().GetItem(id) is not { nBuyAllCost: > 0 } row)
        {
            throw new Refusal(Refusal.NotOpen);
        }

        var hasTicket = Assets.Held(turn.Player, ERewardType.RT_Yupai) > 0;
        var price = hasTicket ? 1 : CSVTrainingBookRefreshCost.Instance().PriceAfter(market.iDayBuyCount);
        var money = hasTicket ? ERewardType.RT_Yupai : ERewardType.RT_Money;
        if (Assets.Held(turn.Player, money) < price)
        {
            Send(turn, id, EMarketPurchase.Failed);
            return;
        }

        Assets.Pay(turn, money, price);
        Hand(turn, [.. market.items!.Select(item => CSVSMarketItem.Instance().GetItem(item.iCsvId))
            .OfType<CSVSMarketItem.Item>()]);
        market.iDayBuyCount++;

        // A lock keeps goods from a refresh. What was bought is gone, or the best of them could be had again and again.
        market.iLockPositionMask = 0;
        Fill(turn, market, row);
        turn.Send(ProtocolType.SC_SMARKET_BUY_ALL);
        Send(turn, id, EMarketPurchase.Done);
    }

    private static void Hand(Turn turn, List<CSVSMarketItem.Item> goods)
    {
        List<Reward> rewards = [.. goods.Select(static one =>
            new Reward((ERewardType)one.nItemClass, CellNumbers.All(one.nItemType, ' ').At(0), one.nItemCount))];
        Rewards.RequireRoom(turn, rewards);
        goods.ForEach(one => turn.Did(DeedKind.Bought, one.nItemClass));
        Rewards.Grant(turn, rewards, ERewardSourceType.RST_SMarket);
    }

    /// <summary>Only where a lock has its price, and one place always stays open.</summary>
    private static void Lock(Turn turn, GameEvent request)
    {
        var (id, place) = (request.Number(0), request.Number(1));
        if (IsNewSince(turn, id, EMarketPurchase.None))
        {
            return;
        }

        if (Open(turn, id) is not { } market || place < 0 || place >= Math.Min(Lockable, market.items!.Count)
            || CSVSMarket.Instance().GetItem(id) is not { nLockCost: > 0 })
        {
            throw new Refusal(Refusal.Gone);
        }

        var locks = request.Number(2) != 0 ? market.iLockPositionMask | (1 << place) : market.iLockPositionMask & ~(1 << place);
        Refusal.Unless(BitOperations.PopCount((uint)locks) < market.items!.Count, "UI_TrainingBookCannotLock");
        market.iLockPositionMask = locks;

        // The game takes the locks from the market alone. The answer shows it what it knows, which mustn't be the last purchase.
        Send(turn, id);
        turn.Send(ProtocolType.SC_SMARKET_LOCK_ITEM, place, market.items[place].iBuyCount, 0, 0, 0);
    }

    private sealed class Stalls
    {
        public List<SCSMarket>? markets;

        /// <summary>When each market last got new goods.</summary>
        public Dictionary<int, long>? filled;

        /// <summary>False in the first worlds, see <see cref="Renumber"/>.</summary>
        public bool isRenumbered;

        /// <summary>Of the counts that each market has by the day.</summary>
        public int day;
    }
}
