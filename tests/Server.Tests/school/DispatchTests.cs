using Shared;
using velmorprotocol;
using Xunit;
using static Shared.ProtocolType;

namespace Server.Tests.school;

/// <summary>Ten of the demo's generals are out, and four of them have met something.</summary>
public sealed class DispatchTests() : DemoTest(bots: 0)
{
    [Fact]
    public void AGeneralMeetsSomethingWithinHoursAndComesHomeOnceItIsAnswered()
    {
        var guid = Free()[0];
        Send(guid, 1);
        Assert.Equal("Dispatch_Refused_Out", Refused(guid, 1));
        Assert.Equal(Refusal.Malformed, Refused(Free()[0], 5));
        Do("time 2");
        Assert.NotEqual(0u, Node(guid)!.event_id);

        var souls = Souls();
        var answered = 0;
        for (uint next = 1; next != 0; answered++)
        {
            _demo.Send(CS_REQ_COMPLETE_EVENT, new CSReqCompleteEvent { event_owner = (uint)guid, post_event = 1 });
            next = _demo.Wait<SCNotifyEventShow>(SC_NOTIFY_EVENT_SHOW).event_show;
        }

        Assert.InRange(answered, 2, 3);
        Assert.Null(Node(guid));
        Assert.True(Souls() > souls);
        _demo.Send(CS_REQ_COMPLETE_EVENT, new CSReqCompleteEvent { event_owner = (uint)guid });
        Assert.Equal(Refusal.Gone, _demo.Refusal());
    }

    [Fact]
    public void EachAnswerToAnEventBringsSomethingElse()
    {
        var outcomes = Read(static _ => CSVEvent.Instance().m_kItems.Values.Where(static row => row.strPostEvents != "0")
            .ToDictionary(static row => (uint)row.id, static row => CellNumbers.All(row.strPostEvents)
                .Select(static next => (Next: next, CSVEvent.Instance().GetItem(next)!.strResourceReward)).ToArray()));
        Assert.NotEmpty(outcomes);
        Assert.All(outcomes.Values, static answers =>
            Assert.Equal(3, answers.Select(static answer => answer.strResourceReward).Distinct().Count()));

        var (met, expected) = outcomes.First();
        var guid = Read(turn =>
        {
            var card = turn.Player.Part<SCAccreditCardInfo>().AccreditCards![0];
            card.event_id = met;
            return card.card_guid;
        });
        _demo.Send(CS_REQ_COMPLETE_EVENT, new CSReqCompleteEvent { event_owner = guid, post_event = 2 });
        Assert.Equal(expected[1].Next, (int)_demo.Wait<SCNotifyEventShow>(SC_NOTIFY_EVENT_SHOW).event_show);
    }

    [Fact]
    public void QuickEventsAreAnsweredTogetherAndOpenTheDaysChests()
    {
        Do("meet");
        _demo.CatchUp();
        var quick = Read(static turn => turn.Player.Look<SCAccreditCardInfo>().AccreditCards!
            .Count(static card => CSVEvent.Instance().GetItem((int)card.event_id)?.nQuickFlag == 1));
        _demo.Send(CS_REQ_COMPLETE_EVENT_BATCH, new GameEvent());
        var batch = _demo.Wait<SCAccreditBatchCompleteEvents>(SC_COMPLETE_EVENT_BATCH);
        Assert.Equal(quick, (int)batch.batch_event_count);
        Assert.True(quick >= 5);

        var chest = Read(static _ =>
            CSVPhaseReward.Instance().m_kItems.Values.First(static row => row is { nType: 6, nLimit: 5 }).id);
        _demo.Send(CS_REQ_COMPLETE_EVENT_REWARD, chest);
        _demo.Wait(SC_NORMAL_REWARD_INFO);
        _demo.Send(CS_REQ_COMPLETE_EVENT_REWARD, chest);
        Assert.Equal("Level_Refused_ChestEmpty", _demo.Refusal());

        Do("time 24");
        _demo.Send(CS_REQ_ACCREDIT_CARDS_INFO, new GameEvent());
        _demo.CatchUp();
        Assert.Equal(0u, _demo.Last<SCAccreditCardInfo>(SC_ACCREDIT_CARDS_INFO).event_count);
    }

    [Fact]
    public void NoMoreThanTwentyAreOutAndEachIsStrongEnough()
    {
        var weak = Read(static turn =>
            Cards.Put(turn.Player, CSVCard.Instance().m_kItems.Values.First(static row => row.nQuality == 1).id).guid);
        Assert.Equal("Dispatch_Refused_Weak", Refused(weak, 4));
        var spare = Read(static turn => Enumerable.Range(0, 12).Select(_ => Cards.Put(turn.Player, 214, 50).guid).ToList());
        spare.Take(10).ToList().ForEach(guid => Send(guid, 1));
        Assert.Equal("Dispatch_Refused_Full", Refused(spare[^1], 1));
    }

    [Fact]
    public void WhoIsOnAnErrandOrAtSchoolCanBeSentOutToo()
    {
        var (pupil, errand) = Read(static turn =>
            (School.Of(turn.Player).kFields![0].iCardId, Errands.Running(turn.Player)[0].arrResCard![0].iGuid));
        Send(pupil, 1);
        Send(errand, 1);
        Assert.Equal("Dispatch_Refused_Out", Refused(pupil, 1));
    }

    [Fact]
    public void ADayOfManyEventsIsFollowedByOthersWhileThePlayerIsAway()
    {
        var guid = Free()[0];
        Read(static turn =>
        {
            Daily.Add(turn, "dispatch events", 20);
            return turn.Player.Look<SCAccreditCardInfo>().event_count = 20;
        });
        Send(guid, 1);
        _demo.Dispose();
        using var other = GameClient.Enter(_host, "early");
        other.Command("time 48");
        other.CatchUp();
        Assert.NotEqual(0u, Node(guid)!.event_id);
    }

    private List<int> Free() => Read(static turn => Cards.Of(turn.Player).cards!
        .Where(card => CardsAtWork.Why(turn, card.guid) is null).Select(static card => card.guid).ToList());

    private AccreditCardNode? Node(int guid) =>
        Read(turn => turn.Player.Look<SCAccreditCardInfo>().AccreditCards?.Find(card => card.card_guid == guid));

    private int Souls() => Read(static turn => Assets.Held(turn.Player, ERewardType.RT_CardSoul));

    private void Send(int guid, int map)
    {
        _demo.Send(CS_REQ_ACCREDIT_CARD, Request(guid, map));
        Assert.Equal(0, _demo.Wait(EGameEvent.GE_ACCREDIT_CARDS).intparam![0]);
    }

    private string Refused(int guid, int map)
    {
        _demo.Send(CS_REQ_ACCREDIT_CARD, Request(guid, map));
        return _demo.Refusal();
    }

    private static CSReqAccreditCard Request(int guid, int map) =>
        new() { AccreditRequests = [new AccreditCardRequestNode { map_id = (uint)map, card_guid = (uint)guid }] };
}
