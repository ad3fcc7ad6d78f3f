using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.activity;

public sealed class QuizTests() : DemoTest(bots: 0)
{
    private const int Activity = 112;
    private const int Ask = 1, Buy = 2, Judge = 3;
    private const int QuizFirst = 91;

    [Fact]
    public void ADayHasItsQuestionsAndThoseThatAreBought()
    {
        var (tiles, right) = (Tiles(), 0);
        for (var number = 1; number <= 10; number++)
        {
            var asked = Say(Ask);
            Assert.Equal((10 - number, number), (asked[1], asked[3]));
            Assert.Equal(number <= 4 ? 1 : number <= 7 ? 2 : 3, Question(asked[6]).nType);
            right += number % 2;
            var judged = Say(Judge, number % 2 == 1 ? Question(asked[6]).nRightAnswer : QuizRules.NoAnswer);
            Assert.Equal((right, 0), (judged[4], judged[6]));
        }

        Assert.Equal(tiles + right, Tiles());
        _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, Activity, Ask);
        Assert.Equal("UI_Answer_Count_Is_Not_Enough", _demo.Refusal());
        Assert.Equal((3, 7), (Say(Buy, 3)[1], Say(Ask)[2]));
        _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, Activity, Buy, 8);
        Assert.Equal(Refusal.NoneLeftToday, _demo.Refusal());

        // The two that were bought and not asked are still there on the next day.
        _demo.Command("time 24");
        Assert.Equal((11, 1, 0), Say(Ask) is var next ? (next[1], next[3], next[4]) : default);
    }

    [Fact]
    public void AWeeksQuestionsAreAllNew()
    {
        var asked = new List<int>();
        for (var day = 0; day < 7; day++)
        {
            asked.AddRange(Enumerable.Range(0, 10).Select(_ => Say(Ask)[6]));
            _demo.Command("time 24");
        }

        Assert.Distinct(asked);
    }

    [Fact]
    public void WhoGrowsStrongEnoughLearnsAtOnceHowManyQuestionsHeHas()
    {
        _demo.CatchUp();
        _host.As(_demo, static turn => Reserved.Of(turn.Player).Int32Data![(int)EReservedData32Type.RDT32_Zhanli_Max] = 700);
        foreach (var expected in new[] { 1, 0 })
        {
            var before = _demo.Received.Count;
            _demo.Send(ProtocolType.CS_ZHANLI_CHANGE);
            _demo.CatchUp();
            Assert.Equal(expected, _demo.Received.Skip(before).Count(static frame => frame.Id == ProtocolType.SC_ANSWER));
        }

        Assert.Equal(10, _demo.Last<GameEvent>(ProtocolType.SC_ANSWER).intparam![1]);
    }

    // What isn't answered in time is wrong, and so is an answer to no question.
    [Fact]
    public void ALateAnswerIsWrong()
    {
        var question = Question(Say(Ask)[6]);
        _demo.Command("time 0 1");
        Assert.Equal(0, Say(Judge, question.nRightAnswer)[4]);
        Assert.Equal(0, Say(Judge, question.nRightAnswer)[4]);
    }

    // An open panel learns of the new day, and the answer it still owes counts for the week but not for that day.
    [Fact]
    public void AQuestionMayBeAnsweredOverMidnight()
    {
        _clock.Now += TimeSpan.FromHours(12) - TimeSpan.FromSeconds(5);
        var question = Question(Say(Ask)[6]);
        _clock.Now += TimeSpan.FromSeconds(10);
        GameEvent told;
        do
        {
            told = _demo.Wait<GameEvent>(ProtocolType.SC_ANSWER);
        }
        while (told.eventtype != Buy);
        Assert.Equal((10, question.id), (told.intparam![1], told.intparam[6]));

        var (tiles, judged) = (Tiles(), Say(Judge, question.nRightAnswer));
        Assert.Equal((10, 0, tiles + 1), (judged[1], judged[4], Tiles()));
        _demo.Send(ProtocolType.CS_TOPLIST_QUERY, QuizRules.FirstRanking);
        Assert.Equal(1, _demo.Wait<SCTopList>(ProtocolType.SC_TOPLIST_REP).selfScore);
    }

    [Fact]
    public void TheWeekEndsWithALetter()
    {
        Say(Judge, Question(Say(Ask)[6]).nRightAnswer);
        _demo.Send(ProtocolType.CS_TOPLIST_QUERY, QuizRules.FirstRanking);
        Assert.Equal(1, _demo.Wait<SCTopList>(ProtocolType.SC_TOPLIST_REP).selfScore);
        _demo.Command("time 168");
        _demo.CatchUp();
        Say(Ask);
        _host.As(_demo, turn => Assert.Single(Mails.Of(turn.Player), letter => letter.iFormIndex == QuizFirst));
    }

    private static CSVChoiceQuestList.Item Question(int id) => TestTables.With(() => CSVChoiceQuestList.Instance().GetItem(id)!);

    private int Tiles()
    {
        var held = 0;
        _host.As(_demo, turn => held = Assets.Held(turn.Player, ERewardType.RG_ACTIVITY_LIMIT, 27));
        return held;
    }

    private List<int> Say(params int[] words)
    {
        _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, [Activity, .. words]);
        GameEvent reply;
        do
        {
            reply = _demo.Wait<GameEvent>(ProtocolType.SC_ANSWER);
        }
        while (reply.eventtype != words[0]);
        return reply.intparam!;
    }
}
