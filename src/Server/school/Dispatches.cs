using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Generals who are sent out on four maps. Each meets an event there, and comes home when it is answered.</summary>
internal static class Dispatches
{
    private const string Timer = "dispatch event";
    private const string Answered = "dispatch events";
    private const int Most = 20;
    private const int UnopenedChests = 76;
    private const int EventsADay = 20;
    private const int Recorded = 40;

    // Minutes until a general meets something.
    private const int Soonest = 20;
    private const int Latest = 90;

    private const int Success = (int)AccreditError.ACCREDIT_SUCCESS;

    /// <summary>How many events together bring as much as one win of the campaign.</summary>
    private const int EventsForOneWin = 3;

    public static void Register(Routes routes)
    {
        routes.On(ProtocolType.CS_REQ_ACCREDIT_CARDS_INFO, Send);
        routes.On<CSReqAccreditCard>(ProtocolType.CS_REQ_ACCREDIT_CARD, Leave, Send);
        routes.On<CSReqCompleteEvent>(ProtocolType.CS_REQ_COMPLETE_EVENT, Answer);
        routes.On(ProtocolType.CS_REQ_COMPLETE_EVENT_BATCH, AnswerAll, Send);
        routes.On<GameEvent>(ProtocolType.CS_REQ_COMPLETE_EVENT_REWARD, OpenChest, Send);
        routes.On(ProtocolType.CS_REQ_ACCREDIT_EVENT_LIST,
            turn => turn.Send(ProtocolType.SC_ACCREDIT_EVENT_LIST, turn.Player.Part<SCAccreditEventList>()));
        routes.On(ProtocolType.CS_REQ_ACTION_POINT,
            turn => turn.Event(EGameEvent.GE_GET_ACTION_POINT, EventsADay - (int)Of(turn.Player).event_count));
        routes.OnTimer(Timer, static (turn, numbers) => Meet(turn, numbers[0]));
        routes.AtLogin(LoginStep.Progress, Send);
        routes.EachDay(BeginDay);
        routes.KeepsCards(IsOut, "Dispatch_Refused_Out");
        routes.ForDemo(DemoStep.Progress, Fill);
        routes.Command("meet", static (turn, _) =>
        {
            Out(turn.Player).ForEach(card => Meet(turn, (int)card.card_guid));
            Send(turn);
        });
    }

    private static SCAccreditCardInfo Of(Player player) => player.Part<SCAccreditCardInfo>();

    private static List<AccreditCardNode> Out(Player player) => Of(player).AccreditCards ??= [];

    private static void Send(Turn turn) => turn.Send(ProtocolType.SC_ACCREDIT_CARDS_INFO, Of(turn.Player));

    private static bool IsOut(Player player, int guid) =>
        player.Look<SCAccreditCardInfo>().AccreditCards?.Exists(card => card.card_guid == guid) == true;

    // The day's count and its chests start over.
    private static void BeginDay(Turn turn)
    {
        var state = Of(turn.Player);
        Chests.SendLeft(turn, Chests.All(ERewardBoxType.ERB_DISPATCH).Where(chest =>
            state.event_count >= chest.nLimit && state.reward_counts?.Contains((uint)chest.nLimit) != true), UnopenedChests);
        (state.event_count, state.reward_counts) = (0, []);
        Send(turn);
    }

    private static void Leave(Turn turn, CSReqAccreditCard request)
    {
        Limits.Require(turn, ELimitIndex.LI_Dispatch);
        var (sent, army) = (request.AccreditRequests ?? [], Power.Army(turn.Player, Troops.Of(turn.Player).InUse));
        Refusal.Unless(sent.Count > 0, "Dispatch_Refused_Nobody");
        foreach (var wish in sent)
        {
            var card = Cards.Own(turn, (int)wish.card_guid);
            var map = CSVAccreditMap.Instance().GetItem((int)wish.map_id) ?? throw new Refusal(Refusal.Malformed);
            Refusal.Unless(Out(turn.Player).Count < Most, "Dispatch_Refused_Full");
            Refusal.Unless(!IsOut(turn.Player, card.guid), "Dispatch_Refused_Out");
            Refusal.Unless(army.Power(card.guid, card, ArmyPower.Alone) >= map.nFightingMin, "Dispatch_Refused_Weak");
            var node = new AccreditCardNode { map_id = wish.map_id, card_guid = wish.card_guid, card_id = (uint)card.cardID };
            Out(turn.Player).Add(node);
            WaitForEvent(turn, node);
        }

        turn.Event(EGameEvent.GE_ACCREDIT_CARDS, Success);
    }

    private static void WaitForEvent(Turn turn, AccreditCardNode card, long from = 0) =>
        turn.Later(from + (turn.Random.Next(Soonest, Latest) * 60), Timer, (int)card.card_guid);

    // The player may be away, and his day not begun: so what he has answered is counted by the date.
    private static void Meet(Turn turn, int guid)
    {
        if (Out(turn.Player).Find(card => card.card_guid == guid) is not { event_id: 0 } card)
        {
            return;
        }

        if (Daily.Count(turn, Answered) + Out(turn.Player).Count(static other => other.event_id != 0) >= EventsADay)
        {
            WaitForEvent(turn, card, ServerClock.Midnight(turn.World) + ServerClock.SecondsADay - turn.Now);
        }
        else
        {
            card.event_id =
                (uint)(turn.Random.Pick(CSVEvent.Instance().m_kItems.Values, static row => row.nProbability)?.id ?? 0);
            Send(turn);
        }
    }

    private static void Answer(Turn turn, CSReqCompleteEvent request)
    {
        // The summary of events that were answered together belongs to nobody.
        if (request.event_owner == 0)
        {
            turn.Send(ProtocolType.SC_NOTIFY_EVENT_SHOW, new SCNotifyEventShow());
            return;
        }

        var card = Out(turn.Player).Find(card => card.card_guid == request.event_owner && card.event_id != 0)
            ?? throw new Refusal(Refusal.Gone);
        var row = CSVEvent.Instance().GetItem((int)card.event_id) ?? throw new Refusal(Refusal.Gone);
        Refusal.Unless(request.post_event <= 3, Refusal.Malformed);
        var next = CellNumbers.All(row.strPostEvents).At((int)request.post_event - 1) is > 0 and var chosen
            ? chosen
            : row.nPostEvent;
        if (Finish(turn, card, row, next) is { Count: > 0 } rewards)
        {
            Rewards.Grant(turn, rewards, ERewardSourceType.RST_Accredit);
        }

        turn.Send(ProtocolType.SC_NOTIFY_EVENT_SHOW, new SCNotifyEventShow { event_show = (uint)next });
        Send(turn);
    }

    private static void AnswerAll(Turn turn)
    {
        var quick = Out(turn.Player).Select(static card => (Card: card, Row: CSVEvent.Instance().GetItem((int)card.event_id)))
            .Where(static pair => pair.Row?.nQuickFlag == 1).ToList();
        Refusal.Unless(quick.Count > 0, Refusal.Gone);
        var rewards = Rewards.Summed(quick.SelectMany(pair => Finish(turn, pair.Card, pair.Row!, 0)));
        Rewards.Give(turn, rewards);
        turn.Send(ProtocolType.SC_COMPLETE_EVENT_BATCH, new SCAccreditBatchCompleteEvents
        {
            batch_event_count = (uint)quick.Count,
            event_rewards = rewards.ConvertAll(static reward =>
                new AccreditBatchRewardUnit { res_type = (uint)reward.Kind, count = (uint)reward.Count }),
        });
    }

    /// <summary>Ends an event, and says what it brings. The general comes home unless another follows.</summary>
    private static List<Reward> Finish(Turn turn, AccreditCardNode card, CSVEvent.Item row, int next)
    {
        var (state, records) = (Of(turn.Player), turn.Player.Part<SCAccreditEventList>());
        records.events = [(uint)row.id, .. (records.events ?? []).Take(Recorded - 1)];
        card.event_id = (uint)next;
        if (next != 0)
        {
            // What an answer leads to pays instead.
            return next == row.nPostEvent ? Rewards.Read(row.strResourceReward) : [];
        }

        state.event_count++;
        Daily.Add(turn, Answered);
        var map = (state.AccreditMaps ??= []).Find(map => map.map_id == card.map_id);
        if (map is null)
        {
            state.AccreditMaps.Add(map = new AccreditMapNode { map_id = card.map_id });
        }

        map.event_count++;
        state.AccreditCards!.Remove(card);
        return [.. Rewards.Read(row.strResourceReward), new Reward(ERewardType.RT_CardSoul, 0,
            Plunder.OneWin(turn.Player) / EventsForOneWin)];
    }

    private static void OpenChest(Turn turn, GameEvent request)
    {
        var (state, chest) = (Of(turn.Player), CSVPhaseReward.Instance().GetItem(request.Number(0)));
        Refusal.Unless(chest?.nType == (int)ERewardBoxType.ERB_DISPATCH, Refusal.Malformed);
        var opened = state.reward_counts ??= [];
        Chests.Open(turn, chest, opened.Contains((uint)chest.nLimit), (int)state.event_count);
        opened.Add((uint)chest.nLimit);
    }

    // Ten are out, and four of them wait.
    private static void Fill(Turn turn)
    {
        var army = Power.Army(turn.Player, Troops.Of(turn.Player).InUse);
        var maps = CSVAccreditMap.Instance().m_kItems.Values.ToArray();
        var spare = Cards.Of(turn.Player).cards!.Where(card => CardsAtWork.Why(turn, card.guid) is null)
            .OrderByDescending(card => army.Power(card.guid, card, ArmyPower.Alone)).Skip(8).Take(10);
        foreach (var (place, card) in spare.Index())
        {
            var map = maps.Where(map => map.nFightingMin <= army.Power(card.guid, card, ArmyPower.Alone))
                .Take(1 + (place % maps.Length)).LastOrDefault() ?? maps[0];
            var node = new AccreditCardNode { map_id = (uint)map.id, card_guid = (uint)card.guid, card_id = (uint)card.cardID };
            Out(turn.Player).Add(node);
            if (place % 3 == 0)
            {
                Meet(turn, card.guid);
            }
            else
            {
                WaitForEvent(turn, node);
            }
        }
    }
}
