using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// Questions against the clock, a limited number a day. Those who know most in a week are listed, and get a letter.
/// </summary>
internal static class Quiz
{
    /// <summary>Allows for the time that an answer given in the last second takes to arrive.</summary>
    private const int SecondsOfGrace = 3;

    /// <summary>How many questions are asked before one comes again.</summary>
    private const int Remembered = 90;

    private static readonly QuizWeek _week = new();

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_ACTIVITY_EVENT, EActivityType.EAT_Answer, Act);
        routes.WithActivities(SendAll);
        routes.EachDay(SendAll);
        routes.Runs(_week);
        routes.Ranks(
            (ERankType)QuizRules.FirstRanking,
            turn => _week.Standings(turn).Select(place =>
            {
                var row = Ranking.Row(turn, place.Player, place.Score);
                row.param1 = place.Answered;
                return row;
            }),
            turn => turn.Player.Id,
            _week.CalendarOf);
        Activities.KeepsTimes<QuizDay>(routes, static (own, times) => times.Day(ref own.day));
    }

    /// <summary>
    /// Sends the counts in the form that follows a purchase: an open panel takes that at any time, also when the day changes.
    /// </summary>
    private static void SendAll(Turn turn)
    {
        foreach (var activity in Activities.Open(turn, EActivityType.EAT_Answer))
        {
            Send(turn, activity, EQuizOperation.Buy);
        }
    }

    private static void Act(Turn turn, GameEvent request)
    {
        var activity = Activities.Asked(turn, request);
        var (own, settings) = (Today(turn, activity), Settings(activity));
        var operation = (EQuizOperation)request.Number(1);
        switch (operation)
        {
            case EQuizOperation.Ask:
                NextQuestion(turn, own, settings);
                break;
            case EQuizOperation.Buy:
                BuyAttempts(turn, own, settings, request.Number(2));
                break;
            case EQuizOperation.Judge when own.question != 0:
                Answer(turn, own, request.Number(2));
                break;
            case EQuizOperation.Judge:
                // The time ran out just as the answer was sent.
                break;
            default:
                throw new Refusal(Refusal.Malformed);
        }

        Send(turn, activity, operation);
    }

    private static CSVChoiceQuest.Item Settings(CSVActivity.Item activity) =>
        CSVChoiceQuest.Instance().GetItem(activity.nParam1) ?? throw new Refusal(Refusal.NotOpen);

    private static QuizDay Today(Turn turn, CSVActivity.Item activity)
    {
        var (own, day) = (Activities.Part<QuizDay>(turn, activity), ServerClock.Day(turn.World));
        if (own.day < day)
        {
            // A question that was asked just before midnight still waits for its answer.
            own.kept = Math.Clamp(Left(own, Settings(activity)), 0, own.kept + own.bought);
            (own.day, own.asked, own.bought, own.right) = (day, 0, 0, 0);
        }

        return own;
    }

    private static int Left(QuizDay own, CSVChoiceQuest.Item settings) => settings.iGetCounts + own.kept + own.bought - own.asked;

    /// <summary>A question is used up as soon as it has been seen, so that nobody looks for one that he knows.</summary>
    private static void NextQuestion(Turn turn, QuizDay own, CSVChoiceQuest.Item settings)
    {
        RequireOpen(turn, settings);
        Refusal.Unless(Left(own, settings) > 0, "UI_Answer_Count_Is_Not_Enough");
        var kind = KindOf(settings, own.asked);
        var known = CSVChoiceQuestList.Instance().m_kItems.Values.Where(question => kind == 0 || question.nType == kind).ToList();
        var fresh = known.Where(question => !own.seen.Contains(question.id)).ToArray();
        var next = turn.Random.One(fresh.Length > 0 ? fresh : [.. known]);
        own.seen = [.. own.seen.TakeLast(Remembered - 1), next.id];
        own.asked++;
        (own.question, own.until) = (next.id, turn.Now + next.nCountDown + SecondsOfGrace);
    }

    /// <summary>
    /// The kinds of the day's questions, in turn: "1|2" with the counts "4|3".
    /// Those that were bought are of any.
    /// </summary>
    private static int KindOf(CSVChoiceQuest.Item settings, int place)
    {
        var counts = CellNumbers.All(settings.iQuestCount);
        return CellNumbers.All(settings.iQuestType).SelectMany((kind, index) => Enumerable.Repeat(kind, counts.At(index)))
            .ElementAtOrDefault(place);
    }

    private static void BuyAttempts(Turn turn, QuizDay own, CSVChoiceQuest.Item settings, int count)
    {
        RequireOpen(turn, settings);
        Refusal.Unless(count > 0, Refusal.Malformed);
        Refusal.Unless(count <= settings.iBuyTop - own.bought, Refusal.NoneLeftToday);
        var price = QuizRules.Price(settings);
        Refusal.Unless(price.Count > 0, Refusal.NotOpen);
        Assets.Pay(turn, price.Kind, (long)price.Count * count, price.Parameter);
        Assets.Send(turn);
        own.bought += count;
    }

    private static void RequireOpen(Turn turn, CSVChoiceQuest.Item settings)
    {
        var ((start, end), hour) =
            (QuizRules.Hours(settings), (turn.Now - ServerClock.Midnight(turn.World)) / ServerClock.SecondsAnHour);
        Refusal.Unless(start <= hour && hour < end, "UI_Answer_Is_Not_Open");
    }

    private static void Answer(Turn turn, QuizDay own, int answer)
    {
        var question = CSVChoiceQuestList.Instance().GetItem(own.question)!;
        var isRight = answer == question.nRightAnswer && turn.Now <= own.until;
        own.question = 0;
        if (isRight)
        {
            // An answer to yesterday's question is none of today's.
            own.right = Math.Min(own.right + 1, own.asked);
        }

        _week.Count(turn, isRight);

        List<Reward> rewards = isRight
            ? Rewards.Read(question.nReward1, question.nReward2, question.nReward3, question.nReward4, question.nReward5,
                question.nReward6)
            : Rewards.Read(question.nRewardError1, question.nRewardError2, question.nRewardError3, question.nRewardError4,
                question.nRewardError5, question.nRewardError6);
        rewards.ForEach(reward => Rewards.GrantOneOfMany(turn, reward, ERewardSourceType.RST_ACTIVITYTEST));
    }

    private static void Send(Turn turn, CSVActivity.Item activity, EQuizOperation operation)
    {
        var (own, settings) = (Today(turn, activity), Settings(activity));
        turn.Send(ProtocolType.SC_ANSWER, new GameEvent
        {
            eventtype = (int)operation,
            intparam = [activity.id, Left(own, settings), settings.iBuyTop - own.bought, own.asked, own.right, 0, own.question],
        });
    }

    private sealed class QuizDay
    {
        public int day;
        public int asked;
        public int bought;

        /// <summary>What is left of those that were bought on earlier days.</summary>
        public int kept;
        public int right;

        /// <summary>The one that waits for its answer; 0 for none.</summary>
        public int question;

        public long until;
        public List<int> seen = [];
    }
}
