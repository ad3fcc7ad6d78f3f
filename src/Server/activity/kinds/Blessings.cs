using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// The celebrations in the cities: players write blessings and accept those of others,
/// each for a small reward.
/// </summary>
internal static class Blessings
{
    private const int Offered = 6;
    private const int MostOfPlayers = 3;
    private const int OfBots = 2;
    private const int BlessingsKept = 40;
    private const int QuickestThanks = 60;
    private const int SlowestThanks = 240;
    private const string Thanks = "blessing.accepted";

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_ACTIVITY_EVENT, EActivityType.EAT_Celebrat, Act);
        routes.OnTimer(Thanks, (turn, kind) => Thank(turn, kind[0]));
        Activities.KeepsTimes<BlessingBoard>(routes, static (board, times) =>
        {
            times.Past(ref board.recovers);
            times.Day(ref board.day);
        });
    }

    private static void Act(Turn turn, GameEvent request)
    {
        var activity = Activities.Asked(turn, request);
        if (CSVCelebratInfo.Instance().GetItem(request.Number(2)) is not { } celebration
            || celebration.nActivityId != activity.id)
        {
            throw new Refusal(Refusal.Malformed);
        }

        var board = Activities.Part<BlessingBoard>(turn, activity);
        Recover(turn, celebration, board);
        var operation = (EBlessingOperation)request.Number(1);
        switch (operation)
        {
            case EBlessingOperation.Open:
                var today = ServerClock.Day(turn.World);
                board.offers = board.offers is null || board.day != today ? Gather(turn, celebration) : board.offers;
                board.day = today;
                break;
            case EBlessingOperation.Send:
                Write(turn, celebration, request);
                break;
            case EBlessingOperation.Accept:
                Take(turn, celebration, board, request.Number(3));
                break;
            case EBlessingOperation.Refresh:
                PayForLook(turn, celebration, board);
                board.offers = Gather(turn, celebration);
                break;
            case EBlessingOperation.FreeLooks:
                break;
            default:
                throw new Refusal(Refusal.Malformed);
        }

        Tell(turn, celebration, board, operation);
    }

    private static void Write(Turn turn, CSVCelebratInfo.Item celebration, GameEvent request)
    {
        var kind = CSVCelebratList.Instance().GetItem(request.Number(3));
        Refusal.Unless(kind is not null && CellNumbers.All(celebration.strSubEventId).Contains(kind.id), Refusal.Malformed);
        var hour = (int)(turn.Now - ServerClock.Midnight(turn.World)) / ServerClock.SecondsAnHour;
        Refusal.Unless(OpeningHours.Read(celebration.strActivityTime).Has(hour), Refusal.NotOpen);
        var text = Chat.Clean(request.Text(0)).Trim();
        Refusal.Unless(text.Length > 0, "Chat_EmptyInput");
        Refusal.Unless(text.Length <= BlessingRules.LongestText, "Chat_WordNumLimit");

        Daily.Use(turn, $"blessings sent {celebration.id}", celebration.nTopLimit1, reason: "UI_Send_Blessing_Count_Not_Enough");
        Refusal.Unless(Reward.TryParse(kind.strCost, out var price), Refusal.NotOpen);
        Assets.Pay(turn, price.Kind, price.Count, price.Parameter);
        var written = turn.World.Documents.Get("blessings").Part<BlessingLog>().written;
        var before = written.GetValueOrDefault(celebration.id, []);
        written[celebration.id] =
            [
                .. before.TakeLast(BlessingsKept - 1),
                new Blessing { sender = turn.Player.Id, kind = kind.id, text = text },
            ];
        Rewards.Grant(turn, Rewards.Read(kind.strReward1, kind.strReward2, kind.strReward3, kind.strReward4),
            ERewardSourceType.RST_ACTIVITYTEST);

        // Somebody of the village likes it.
        turn.Later(turn.Random.Next(QuickestThanks, SlowestThanks), Thanks, kind.id);
    }

    private static void Take(Turn turn, CSVCelebratInfo.Item celebration, BlessingBoard board, int place)
    {
        var offer = board.offers?.ElementAtOrDefault(place) ?? throw new Refusal(Refusal.Gone);
        Refusal.Unless(!offer.taken, Refusal.AlreadyDone);
        Daily.Use(turn, $"blessings accepted {celebration.id}", celebration.nTopLimit2,
            reason: "UI_Accept_Blessing_Count_Not_Enough");
        offer.taken = true;
        if (CSVCelebratList.Instance().GetItem(offer.kind) is { } kind)
        {
            Rewards.Grant(turn, Rewards.Read(kind.strGetReward1, kind.strGetReward2, kind.strGetReward3, kind.strGetReward4),
                ERewardSourceType.RST_ACTIVITYTEST);
        }

        if (turn.World.Players.Find(offer.sender) is { } sender)
        {
            Thank(turn.For(sender), offer.kind);
        }
    }

    private static void Thank(Turn turn, int kind)
    {
        if (CSVCelebratList.Instance().GetItem(kind) is { nRewardMail: > 0 } row)
        {
            Mails.Send(turn, row.nRewardMail);
        }
    }

    private static void PayForLook(Turn turn, CSVCelebratInfo.Item celebration, BlessingBoard board)
    {
        if (celebration.nMaxAutoRefreshCount > board.looks)
        {
            board.looks++;
            board.recovers = board.recovers == 0 ? turn.Now : board.recovers;
            return;
        }

        Refusal.Unless(Reward.TryParse(celebration.strRefreshCost, out var price), Refusal.NotOpen);
        Assets.Pay(turn, price.Kind, price.Count, price.Parameter);
        Assets.Send(turn);
    }

    // One free look comes back after the other.
    private static void Recover(Turn turn, CSVCelebratInfo.Item celebration, BlessingBoard board)
    {
        for (; board.looks > 0 && turn.Now >= board.recovers + BlessingRules.SecondsToRecover; board.looks--)
        {
            board.recovers += BlessingRules.SecondsToRecover;
        }

        board.looks = Math.Min(board.looks, celebration.nMaxAutoRefreshCount);
        board.recovers = board.looks == 0 ? 0 : board.recovers;
    }

    /// <summary>
    /// Some that players have written, some of neighbours, and the rest from the book of ready ones. No text comes twice.
    /// </summary>
    private static List<Blessing> Gather(Turn turn, CSVCelebratInfo.Item celebration)
    {
        var written = turn.World.Documents.Get("blessings").Look<BlessingLog>().written.GetValueOrDefault(celebration.id, [])
            .Where(blessing => blessing.sender != turn.Player.Id).DistinctBy(static blessing => blessing.text)
            .Select(static blessing => new Blessing { sender = blessing.sender, kind = blessing.kind, text = blessing.text });
        Blessing[] ofPlayers = [.. Shuffled(turn, written).Take(MostOfPlayers)];
        Blessing[] ready =
        [
            .. Shuffled(turn, Book(celebration)).ExceptBy(ofPlayers.Select(static blessing => blessing.text),
                static blessing => blessing.text).Take(Offered - ofPlayers.Length),
        ];
        foreach (var (blessing, bot) in ready.Zip(Bots.Near(turn.World, Power.Of(turn.Player), OfBots, turn.Random)))
        {
            blessing.sender = bot.Id;
        }

        return [.. Shuffled(turn, ofPlayers.Concat(ready)).OrderBy(static blessing => blessing.sender == 0)];
    }

    private static IEnumerable<Blessing> Book(CSVCelebratInfo.Item celebration) => CellNumbers.All(celebration.strSubEventId)
        .SelectMany(static kind => CSVBlessings.Instance().m_kItems.Values.Where(row => row.nMainCityEventSubType == kind)
            .Select((row, place) => new Blessing { kind = kind, index = place, text = row.strBlessings }));

    private static Blessing[] Shuffled(Turn turn, IEnumerable<Blessing> blessings)
    {
        Blessing[] all = [.. blessings];
        turn.Random.Shuffle(all);
        return all;
    }

    private static void Tell(Turn turn, CSVCelebratInfo.Item celebration, BlessingBoard board, EBlessingOperation operation) =>
        turn.Send(ProtocolType.SC_CELEBRAT, new GameEvents
        {
            int64param =
            [
                celebration.nActivityId, (int)operation, celebration.id, Daily.Count(turn, $"blessings sent {celebration.id}"),
                Daily.Count(turn, $"blessings accepted {celebration.id}"), celebration.nMaxAutoRefreshCount - board.looks,
                board.recovers,
            ],
            items = [.. (board.offers ?? []).Select(offer => Describe(turn, offer))],
        });

    private static GameEvent Describe(Turn turn, Blessing offer)
    {
        var sender = turn.World.Players.Find(offer.sender);
        return new GameEvent
        {
            intparam = [sender?.Id ?? 0, offer.kind, offer.index, offer.taken ? 1 : 0],
            strparam = sender is null ? null : [sender.Face.playername ?? "", offer.text],
        };
    }

    /// <summary>What a player is offered in one celebration.</summary>
    private sealed class BlessingBoard
    {
        public List<Blessing>? offers;

        /// <summary>On which they were gathered.</summary>
        public int day;

        /// <summary>Free looks that were used and haven't come back.</summary>
        public int looks;

        /// <summary>Since when the next one comes back; 0 for none.</summary>
        public long recovers;
    }

    private sealed class BlessingLog
    {
        /// <summary>The newest by celebration, oldest first.</summary>
        public Dictionary<int, List<Blessing>> written = [];
    }

    private sealed class Blessing
    {
        /// <summary>0 for one out of the book.</summary>
        public int sender;
        public int kind;

        /// <summary>The place in the book from which the game looks for a line.</summary>
        public int index;
        public string text = "";
        public bool taken;
    }
}
