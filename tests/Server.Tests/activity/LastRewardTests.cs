using System.Text;
using System.Text.Json;
using Server.Tests.fights;
using Shared;
using velmorprotocol;
using Xunit;
using static Shared.EActivityType;

namespace Server.Tests.activity;

/// <summary>
/// Plays every activity that can be open up to its last reward. Then it has nothing left to give: neither at once nor after a
/// restart, after midnight or when it closes.
/// </summary>
public sealed class LastRewardTests : IDisposable
{
    private const int Souls = 2, Diamonds = 5;

    private static readonly int[] _forMoney = [140, 141, 142, 143, 144, 145, 149];

    // A purchase for each day of the marathon; the third is the month card.
    private static readonly int[] _purchases = [1, 1, 7, 1, 2, 1, 3];

    /// <summary>These only change something else or lead there, or are bought draw by draw and fight by fight.</summary>
    private static readonly HashSet<EActivityType> _endless =
    [
        EAT_RichCard, EAT_Advertisement, EAT_YellowBattle, EAT_LotteryStone, EAT_LotteryCard, EAT_Challenge, EAT_TeamBattle,
        EAT_ResProduce, EAT_LotteryMixer, EAT_LotterySheet, EAT_TreasureLottery, EAT_Smriti, EAT_MagicWeaponLottery,
        EAT_RuneLottery, EAT_GiftBag,
    ];

    private static readonly Dictionary<CONCERNTYPE, (DeedKind Kind, int What)> _deeds = new()
    {
        [CONCERNTYPE.CONCERN_TYPE_CONSUME] = (DeedKind.Paid, Diamonds),
        [CONCERNTYPE.CONCERN_TYPE_MONEY_LOTTERY] = (DeedKind.Drew, 2),
        [CONCERNTYPE.CONCERN_TYPE_MWEAPON_LOTTERY] = (DeedKind.Drew, 1000),
        [CONCERNTYPE.CONCERN_TYPE_SHOP_BUY_GOODS] = (DeedKind.Bought, Souls),
        [CONCERNTYPE.CONCERN_TYPE_JIFEN] = (DeedKind.Won, (int)EBattleType.EBT_TuiTu),
        [CONCERNTYPE.CONCERN_TYPE_RFRES_LOTTERY] = (DeedKind.Drew, 10000),
        [CONCERNTYPE.CONCERN_TYPE_RUNE_LOTTERY] = (DeedKind.Drew, 1011),
    };

    private static readonly JsonSerializerOptions _fields = new() { IncludeFields = true };

    private readonly TurnedClock _clock = new();
    private readonly Host _host;
    private readonly List<(ProtocolType Id, GameEvent Request)> _once = [], _daily = [];
    private GameClient _demo;

    public LastRewardTests()
    {
        _host = TestHost.Start(options => options with
        {
            Bots = 100,
            Clock = _clock,
            Tables = Tables,
            Limits = new SessionLimits { FrameBurst = int.MaxValue },
        });
        _demo = Enter();
    }

    public void Dispose()
    {
        _demo.Dispose();
        _host.Dispose();
    }

    [Fact]
    public void EachActivityEndsWithItsLastReward()
    {
        Assert.Equal(_forMoney, Closed());
        _demo.Command("bags on");
        Assert.Empty(Closed());
        foreach (var goods in _purchases)
        {
            _demo.Command($"pay {goods}");
            Sleep();
        }

        _demo.Command("give 3 0 2000");
        _demo.Command("give 5 0 20000");
        _demo.Command("give 2 0 1000000");

        // Those that count come last, since the others spend.
        foreach (var row in Rows().OrderBy(static row => row.nType == (int)EAT_Accumulation))
        {
            Play(row);
        }

        RequireNothingOf(_once);
        RequireNothingOf(_daily);
        _demo.Dispose();
        _host.Restart();
        _demo = Enter();
        RequireNothingOf(_once);
        RequireNothingOf(_daily);

        Sleep();
        RequireNothingOf(_once);
        foreach (var request in _daily.DistinctBy(static request => (request.Id, request.Request.intparam![0])))
        {
            var before = Wealth();
            Send(request);
            Assert.NotEqual(before, Wealth());
        }

        // Whatever was left would come by letter now, if there is room for it. The task of coming has its orders.
        _host.As(_demo, static turn => Mails.Of(turn.Player).Clear());
        Sleep();
        Assert.Equal(Rows().Count, Closed().Count);
        Assert.Equal([402], Read(static turn => Mails.Of(turn.Player)
            .Where(mail => mail.ulSendTime == (ulong)turn.Now && mail.iFormIndex is 73 or 82 or (>= 85 and <= 89) or 402)
            .Where(static mail => mail.attachments![0].iType != (int)ERewardType.RT_Junling)
            .Select(static mail => mail.iFormIndex).ToList()));
    }

    // All of them close two nights after the last reward.
    private static byte[]? Tables(string file) => file == "CSVActivity.csv"
        ? Encoding.UTF8.GetBytes(Encoding.UTF8.GetString(ServerTables.Read(file)!)
            .Replace("2099|1|1|", "2030|1|10|", StringComparison.Ordinal))
        : ServerTables.Read(file);

    private void Play(CSVActivity.Item row)
    {
        switch ((EActivityType)row.nType)
        {
            case EAT_Accumulation:
                Accumulate(row);
                break;
            case EAT_FriendInvite:
                foreach (var step in Read(static _ => CSVInviteConfig.Instance().m_kItems.Keys))
                {
                    Claim(_once, ProtocolType.CS_INVITE_GET_REWARD, step - 1);
                }

                break;
            case EAT_RechargeMarathon:
                for (var day = 0; day < _purchases.Length; day++)
                {
                    Claim(_once, 0, row.id, day);
                }

                Claim(_once, 2, row.id, 0);
                Claim(_daily, 1, row.id, 0);
                break;
            case EAT_FirstRechargeBack or EAT_NormalRechargeBack or EAT_FirstRecharge or EAT_LunaCard:
                Buy();
                break;
            case EAT_Jigsaw:
                _demo.Command("give 211 27 1000");
                for (var tile = 1; tile <= JigsawCells.Count; tile++)
                {
                    Claim(_once, 0, row.id);
                }

                break;
            case EAT_GoldCard:
                Win(row);
                break;
            case EAT_FALottery or EAT_FALotteryPlus:
                Climb(row);
                break;
            case EAT_ExtraReward:
                DrawTen(row);
                break;
            case EAT_Equipment:
                for (var fight = 0; fight < row.nParam1; fight++)
                {
                    Claim(_daily, ProtocolType.SC_Equipment_Repeat, 0, row.id);
                }

                break;
            case EAT_Answer:
                Answer(row);
                break;
            case EAT_Jiuyan:
                Feast(row);
                break;
            case EAT_Celebrat:
                Bless(row);
                break;
            case EAT_Holiday:
                Celebrate();
                break;
            case EAT_Advertisement when row.strUIIndex.StartsWith("198|", StringComparison.Ordinal):
                Claim(_daily, 0, row.id);
                break;
            default:
                Assert.Contains((EActivityType)row.nType, _endless);
                break;
        }
    }

    /// <summary>Step by step, each of which is refused until it is earned.</summary>
    private void Accumulate(CSVActivity.Item row)
    {
        for (var step = 0; step < Read(_ => Accumulation.StepCount(row.id)); step++)
        {
            var needed = Accumulation.Threshold(row, step);
            if (Amount(row) is var amount && amount < needed)
            {
                var before = Wealth();
                Send((ProtocolType.CS_ACTIVITY_EVENT, new GameEvent { intparam = [row.id, 1, step, 0] }));
                Assert.Equal(before, Wealth());
                _host.As(_demo, turn => Earn(turn, row, needed - amount, needed));
            }

            int[] picks = Read(_ => Accumulation.IsChoice(row.id, step)) ? [0] : [];
            Claim(_once, ProtocolType.CS_ACTIVITY_EVENT,
                new GameEvent { intparam = [row.id, 1, step, .. picks], uintparam = [int.MaxValue] });
        }
    }

    private static void Earn(Turn turn, CSVActivity.Item row, int missing, int needed)
    {
        if ((CONCERNTYPE)row.nParam2 is CONCERNTYPE.CONCERN_TYPE_LVLNORMAL or CONCERNTYPE.CONCERN_TYPE_LVLHELL)
        {
            var kind = row.nParam2 == (int)CONCERNTYPE.CONCERN_TYPE_LVLNORMAL ? EGuanQiaType.GQ_Normal : EGuanQiaType.GQ_Hell;
            Campaign.WinFirst(turn.Player, needed + 1, static _ => 1, kind);
            return;
        }

        var (deed, what) = _deeds[(CONCERNTYPE)row.nParam2];
        turn.Did(deed, what, missing);
    }

    private int Amount(CSVActivity.Item row)
    {
        _demo.CatchUp();
        return _demo.Last<AccumulationActivityAsset>(ProtocolType.SC_PLAYER_ACCUMULATION_ACTIVITY_ASSET)
            .kAccumulationActivityAsset!.Find(record => record.iActivityId == row.id)!.iAccumulationAmount;
    }

    /// <summary>Each tier of the store has had its bonus once, and then brings just what it says.</summary>
    private void Buy()
    {
        int[] tiers = [1, 2, 3, 4, 5, 6];
        Array.ForEach(tiers, goods => _demo.Command($"pay {goods}"));
        foreach (var goods in tiers)
        {
            var before = Held(ERewardType.RT_Money);
            _demo.Command($"pay {goods}");
            Assert.Equal(before + Read(_ => CSVShopMoney.Instance().GetItem(goods)!.nMoneyValue), Held(ERewardType.RT_Money));
        }
    }

    /// <summary>Fights for one of the four generals until he comes; the others leave.</summary>
    private void Win(CSVActivity.Item row)
    {
        int Percent() =>
            Read(turn => turn.Player.Look<ActivityAsset>().kActivityAsset?.Find(entry => entry.iID == row.id)?.iParam![0] ?? 0);
        while (Percent() < GoldCardSets.Whole)
        {
            Send((ProtocolType.CS_ACTIVITY_EVENT, new GameEvent { intparam = [row.id, 1, 0, 0] }));
            _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, row.id, 3);
            _demo.Fight(_host);
            _demo.CatchUp();
        }

        _once.Add((ProtocolType.CS_ACTIVITY_EVENT, new GameEvent { intparam = [row.id, 1, 1, 0] }));
    }

    /// <summary>A hundred draws reach the end of the ladder, and a hundred more climb it again.</summary>
    private void Climb(CSVActivity.Item row)
    {
        var (atOnce, ticket) = row.nType == (int)EAT_FALottery ? (10, 3) : (5, 25);
        _demo.Command($"give 211 {ticket} 1000");
        var steps = Read(_ => CSVActivityStageReward.Instance().OfGroup(row.nParam4).Count);
        Assert.Equal((steps, steps), (Draw(), Draw()));

        int Draw()
        {
            _demo.CatchUp();
            _demo.Received.Clear();
            for (var drawn = 0; drawn < 100; drawn += atOnce)
            {
                _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, row.id, atOnce);
            }

            _demo.CatchUp();
            return _demo.Received.Where(static message => message.Id == ProtocolType.SC_NORMAL_REWARD_INFO)
                .Select(message => _demo.Read<SCNormalRewardInfo>(message.Body))
                .Where(static shown => shown.nRewardSource == (int)ERewardSourceType.RST_FALOTTERY)
                .Sum(static shown => shown.goods!.Count);
        }
    }

    private void DrawTen(CSVActivity.Item row)
    {
        var before = Held((ERewardType)row.nParam9);
        _host.As(_demo, turn => turn.Did(DeedKind.Drew, ExtraReward.Draws(row).First(), row.nParam1));
        Assert.Equal(before + row.nParam10, Held((ERewardType)row.nParam9));
    }

    private void Answer(CSVActivity.Item row)
    {
        const int Ask = 1, Judge = 3;
        for (var question = 0; question < 10; question++)
        {
            _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, row.id, Ask);
            _demo.CatchUp();
            var asked = _demo.Last<GameEvent>(ProtocolType.SC_ANSWER).intparam![6];
            Claim([], 0, row.id, Judge, Read(_ => CSVChoiceQuestList.Instance().GetItem(asked)!.nRightAnswer));
        }

        var right = _demo.Last<GameEvent>(ProtocolType.SC_ANSWER).intparam!;
        Assert.Equal((0, 10), (right[1], right[4]));
        _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, row.id, Ask);
        Assert.Equal("UI_Answer_Count_Is_Not_Enough", _demo.Refusal());
    }

    /// <summary>All tables of a day, and one red packet in each of its windows.</summary>
    private void Feast(CSVActivity.Item row)
    {
        var table = Read(_ => CSVBanquet.Instance().GetItem(row.nParam1)!);
        for (var packet = 0; packet < table.nCount * table.nRedPacketNums; packet++)
        {
            if (packet < table.nCount)
            {
                Claim(_daily, 0, row.id, 1, 1);
            }

            Claim([], 0, row.id, 2);
            _clock.Now += TimeSpan.FromMinutes(10);
        }

        _daily.Add((ProtocolType.CS_ACTIVITY_EVENT, new GameEvent { intparam = [row.id, 2] }));
    }

    private void Bless(CSVActivity.Item row)
    {
        const int Open = 0, Write = 1, Accept = 2, Refresh = 3;
        var celebration = Read(_ => CSVCelebratInfo.Instance().m_kItems.Values.First(one => one.nActivityId == row.id));
        var kind = CellNumbers.First(celebration.strSubEventId);
        for (var sent = 0; sent < celebration.nTopLimit1; sent++)
        {
            Claim(_daily, ProtocolType.CS_ACTIVITY_EVENT,
                new GameEvent { intparam = [row.id, Write, celebration.id, kind], strparam = ["May the road be short"] });
        }

        _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, row.id, Open, celebration.id);
        for (var taken = 0; taken < celebration.nTopLimit2; taken++)
        {
            if (taken == 4)
            {
                _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, row.id, Refresh, celebration.id);
            }

            Claim([], 0, row.id, Accept, celebration.id, taken % 4);
        }

        RequireNothingOf([(ProtocolType.CS_ACTIVITY_EVENT, new GameEvent { intparam = [row.id, Accept, celebration.id, 5] })]);
    }

    private void Celebrate()
    {
        _host.As(_demo, static turn => Holiday.Fought(turn, 6000));
        foreach (var goal in Read(static _ =>
            CSVPhaseReward.Instance().m_kItems.Values.Where(static goal => goal.nType is 2 or 3).ToList()))
        {
            Claim(_once,
                goal.nType == 2 ? ProtocolType.CS_HOLIDAY_GET_GUILD_REWARD : ProtocolType.CS_HOLIDAY_GET_SERVER_REWARD, goal.id);
        }
    }

    private void Claim(List<(ProtocolType Id, GameEvent Request)> list, int what, params int[] numbers) =>
        Claim(list, ProtocolType.CS_ACTIVITY_EVENT, new GameEvent { eventtype = what, intparam = [.. numbers] });

    private void Claim(List<(ProtocolType Id, GameEvent Request)> list, ProtocolType id, params int[] numbers) =>
        Claim(list, id, new GameEvent { intparam = [.. numbers] });

    /// <summary>Asks for something that is due, and notes how.</summary>
    private void Claim(List<(ProtocolType Id, GameEvent Request)> list, ProtocolType id, GameEvent request)
    {
        var before = Wealth();
        Send((id, request));
        Assert.True(before != Wealth(), $"{id} {string.Join(' ', request.intparam!)} brought nothing");
        list.Add((id, request));
    }

    private void RequireNothingOf(List<(ProtocolType Id, GameEvent Request)> claims)
    {
        foreach (var claim in claims)
        {
            var before = Wealth();
            Send(claim);
            Assert.True(before == Wealth(), $"{claim.Id} {string.Join(' ', claim.Request.intparam!)} was paid again");
        }
    }

    private void Send((ProtocolType Id, GameEvent Request) claim)
    {
        _demo.Send(claim.Id, claim.Request);
        _demo.CatchUp();
    }

    private void Sleep()
    {
        _demo.Command("time 24");
        _demo.Wait(ProtocolType.SC_ACTIVITY_INFO);
        _demo.CatchUp();
    }

    private GameClient Enter()
    {
        var client = GameClient.Enter(_host, "demo");
        client.CatchUp();
        return client;
    }

    private List<int> Closed() => Read(static turn => Activity()
        .Where(row => !Activities.Open(turn, (EActivityType)row.nType).Contains(row)).Select(static row => row.id).Order().ToList());

    private List<CSVActivity.Item> Rows() => Read(static _ => Activity().ToList());

    /// <summary>Without the pictures that come after the first.</summary>
    private static IEnumerable<CSVActivity.Item> Activity() =>
        CSVActivity.Instance().m_kItems.Values.Where(static row => row.nType != (int)EAT_Jigsaw || row.nParam1 == 1);

    private int Held(ERewardType kind) => Read(turn => Assets.Held(turn.Player, kind));

    /// <summary>All that the player has, in one line.</summary>
    private string Wealth() => Read(static turn =>
        $"{JsonSerializer.Serialize(Assets.Of(turn.Player), _fields)} {Cards.Of(turn.Player).cards!.Count} cards {Mails.Of(turn.Player).Count} letters");

    private T Read<T>(Func<Turn, T> read)
    {
        var result = default(T);
        _demo.CatchUp();
        _host.As(_demo, turn => result = read(turn));
        return result!;
    }
}
