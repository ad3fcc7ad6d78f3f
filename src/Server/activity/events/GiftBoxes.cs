using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// Gift boxes in the cities while a holiday runs.
/// New ones are put out at certain hours, for each player the same ones.
/// </summary>
internal sealed class GiftBoxes() : Mode<GiftBoxes.Nothing>("giftboxes")
{
    private const int Settings = 1;
    private const int GiftBox = 3;
    private const int HoursADay = 24;

    private static readonly GiftBoxes _boxes = new();

    public static void Register(Routes routes)
    {
        routes.Runs(_boxes);
        routes.On<GameEvent>(ProtocolType.CS_GET_GIFTBOX_REWARD, Take, Send);
        routes.WithActivities(Send);
    }

    public override Calendar CalendarOf(World world)
    {
        int[] hours = [0, .. CellNumbers.All(CSVHoliday.Instance().GetItem(Settings)?.strGiftRefreshPeriod ?? "")
            .Where(hour => hour is > 0 and < HoursADay), HoursADay];
        return new Calendar(hours.Zip(hours.Skip(1), static (from, to) => (0, (to - from) * ServerClock.SecondsAnHour)),
            ServerClock.Days(world).StartOf(0));
    }

    public override void SendStage(Turn turn, Period period) => Send(turn);

    private static void Send(Turn turn) =>
        turn.Send(ProtocolType.SC_GIFTBOX_INFO, new SCHolidayGiftBoxInfo { box_ids = Standing(turn) });

    private static void Take(Turn turn, GameEvent request)
    {
        var box = request.Number(0);
        if (!Standing(turn).Contains(box) || CSVHoliday.Instance().GetItem(Settings) is not { } settings)
        {
            turn.Event(EGameEvent.GE_HOLIDAY_GIFTBOX_INVALID, 0);
            return;
        }

        Daily.Part<GiftsOfADay>(turn).taken.Add(Key(turn.World, box));
        var gifts = Enumerable.Range(0, Math.Max(1, settings.nDropMaxCount))
            .Select(_ => Draws.FromBag(turn.Random, settings.nDropBagID).Reward);
        Rewards.Grant(turn, [.. gifts], ERewardSourceType.RST_HOLIDAY_REWARD);
    }

    private static List<int> Standing(Turn turn)
    {
        var taken = Daily.Part<GiftsOfADay>(turn).taken;
        if (!Holiday.IsOpen(turn.World) || CSVHoliday.Instance().GetItem(Settings) is not { } settings
            || taken.Count >= settings.nGiftDayRewardCount)
        {
            return [];
        }

        var period = _boxes.CalendarOf(turn.World).At(turn.Now);
        int[] places = [.. CSVNPC.Instance().m_kItems.Values.Where(row => row.iType == GiftBox).Select(row => row.id)];
        new Random(ServerClock.SeedOf(turn.World, $"gift boxes {period.Step}", period.Cycle)).Shuffle(places);
        return [.. places.Take(settings.nGiftMaxCount).Where(box => !taken.Contains(Key(turn.World, box)))];
    }

    // The same place can have a box again later in the day.
    private static int Key(World world, int box) => (_boxes.CalendarOf(world).At(world.Now).Step * 1_000_000) + box;

    internal sealed class Nothing;

    private sealed class GiftsOfADay
    {
        public HashSet<int> taken = [];
    }
}
