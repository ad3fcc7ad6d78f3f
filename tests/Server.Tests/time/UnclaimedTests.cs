using Shared;
using velmorprotocol;
using Xunit;
using static Shared.ProtocolType;

namespace Server.Tests.time;

/// <summary>
/// What somebody has earned and not fetched comes by letter when its time ends: to a player who is in the game at that moment,
/// and to those who come back three days or a month later.
/// </summary>
public sealed class UnclaimedTests : IDisposable
{
    private const string Stays = "demo";
    private const int Levels = 144, Strong = 60_000;

    // The letter that doesn't say what is over.
    private const int Nameless = 82;

    // By how many days each comes after the end.
    private static readonly Dictionary<string, int> _players = new() { [Stays] = 0, ["rival"] = 3, ["early"] = 31 };

    // The letter that brings it, after how many days, how it is earned, and how the game asks for it.
    private static readonly Dictionary<string, Earned> _all = new()
    {
        ["chests of the daily tasks"] = new(75, 1, Deeds, static _ =>
        [
            .. CSVActiveTaskDailyLevel.Instance().m_kItems.Keys.Select(static id =>
                (CS_ACTIVETASK_REWARD, Ask((int)EActiveTaskList.DailyTask, id))),
            .. CSVActiveTaskDailyReward.Instance().m_kItems.Keys.Select(static id =>
                (CS_ACTIVETASK_REWARD, Ask((int)EActiveTaskList.DailyChest, id))),
        ]),
        ["arena chests"] = new(14, 1,
            static turn => turn.Player.Part<ArenaAsset>().iPersonPoint = 1000,
            static _ => Chests(ERewardBoxType.ERB_ARENA).Select(static chest => (CS_ARENA_GET_REWARD, Ask(0, chest.nIndex)))),
        ["top arena chests"] = new(14, 1,
            static turn => turn.Player.Part<TopArenaStanding>().foughtToday = 1000,
            static _ => Chests(ERewardBoxType.ERB_ARENA).Select(static chest =>
                (CS_TOPARENA, Ask((int)ETopArenaOp.ETA_GET_REWARD, (int)ETopArenaReward.Active, chest.nIndex)))),
        ["dispatch chests"] = new(76, 1,
            static turn => turn.Player.Part<SCAccreditCardInfo>().event_count = 1000,
            static _ => Chests(ERewardBoxType.ERB_DISPATCH).Select(static chest =>
                (CS_REQ_COMPLETE_EVENT_REWARD, Ask(0, chest.id)))),
        ["titles of the top arena"] = new(79, 14,
            static turn => turn.Player.Part<TopArenaStanding>().highest = 1700,
            static _ => CSVTopArenaReward.Instance().m_kItems.Values.Select(static row =>
                (CS_TOPARENA, Ask((int)ETopArenaOp.ETA_GET_REWARD, (int)ETopArenaReward.Title, row.nLevel)))),
        ["a share of the guild's bowl"] = new(33, 1,
            static turn =>
            {
                if (Guilds.Of(turn.World, turn.Player) is null)
                {
                    Joining.Admit(turn, Guilds.Find(turn.World, Guilds.All(turn.World).First(static guild => !guild.IsFull).id)!);
                }

                var guild = Guilds.Own(turn);
                Cornucopia.Today(turn, guild);
                (guild.fullBowl ??= new Bowl { members = [], paid = [] }).members!.Add(turn.Player.Id);
            },
            static _ => [(CS_REQ_GAIN_REWARD_JUBAOPEN, Ask(0))]),
        ["boxes of the Fierce Road"] = new(81, 7,
            static turn => turn.Player.Part<Dungeon>().modes![(int)RuneType.FierceBattle].iScore = 1000,
            static _ => Enumerable.Range(0, 10).Select(static box => (CS_RUNE_EVENT, new GameEvent
            {
                eventtype = (int)ERuneEventType.RR_RUNE_LEVEL_REWARD_BOX,
                intparam = [box],
                uintparam = [(uint)RuneType.FierceBattle],
            }))),
        ["chests of the speed trial"] = new(77, 7,
            static turn => MasterLevels.Of(turn.Player).nMirrorStars =
                [.. MasterLevels.Of(turn.Player).nMirrorStars!.Select(static _ => CampaignLevels.AllStars)],
            static _ => Chests(ERewardBoxType.ERB_SPEEDTUITU).Select(static chest =>
                (CS_MASTER_LEVEL_CHEST, Ask(0, chest.id)))),
        ["goals of the lantern week"] = new(411, 7, static turn => Holiday.Fought(turn, 6000), static _ =>
        [
            .. Chests(ERewardBoxType.ERB_HOLIDAY_GUILD).Select(static goal => (CS_HOLIDAY_GET_GUILD_REWARD, Ask(0, goal.id))),
            .. Chests(ERewardBoxType.ERB_HOLIDAY_SERVER).Select(static goal => (CS_HOLIDAY_GET_SERVER_REWARD, Ask(0, goal.id))),
        ]),
        ["tasks of the first week"] = new(421, 7, Deeds, static _ =>
            Quests.Of(EWelcomeTask.Newcomer).Select(static task => (CS_NEW_PLAYER_ACTI_REWARD, Ask(0, task.id)))),
        ["tasks of who came back"] = new(431, 15,
            static turn =>
            {
                turn.World.Routes.Commands["away"].Run(turn, new Words(["34"], "", static _ => { }));
                Deeds(turn);
            },
            static _ => Quests.Of(EWelcomeTask.Return).Select(static task => (CS_PLAYER_RETURN_GET_REWARD, Ask(0, task.id)))),
        ["goals of a new server"] = new(78, 30, static _ => { }, static _ =>
            CSVTopListFistReward.Instance().m_kItems.Values.Select(static goal =>
                (CS_TOPLIST_REWARD, Ask(0, goal.nToptype, goal.id)))),
        ["steps of an activity"] = new(73, 28, Deeds, static turn =>
            from row in Activities.Open(turn, EActivityType.EAT_Accumulation)
            where Activities.PeriodOf(turn.World, row).Closes <= turn.Now + (28 * ServerClock.SecondsADay)
            from step in Enumerable.Range(0, Accumulation.StepCount(row.id))
            where !Accumulation.IsChoice(row.id, step)
            select (CS_ACTIVITY_EVENT, Ask(0, row.id, 1, step, 0))),
    };

    private readonly TurnedClock _clock = new();
    private readonly List<Deed> _got = [];
    private readonly Host _host;

    public UnclaimedTests() => _host = TestHost.Start(options => options with
    {
        Bots = 60,
        Clock = _clock,
        Feature = routes => routes.OnDeed((_, deed) =>
        {
            if (deed.Kind == DeedKind.Got)
            {
                _got.Add(deed);
            }
        }),
    });

    public static TheoryData<string> Everything => [.. _all.Keys];

    public void Dispose() => _host.Dispose();

    [Theory]
    [MemberData(nameof(Everything))]
    public void ComesByLetterWhenItsTimeEnds(string what)
    {
        var (letter, days, earn, claims) = _all[what];
        var owed = _players.Keys.ToDictionary(static user => user, user =>
        {
            using var client = GameClient.Enter(_host, user);
            _host.As(client, turn =>
            {
                // As far and as strong as everything asks.
                Campaign.WinFirst(turn.Player, Levels, static _ => CampaignLevels.AllStars);
                Reserved.Of(turn.Player).Int32Data![(int)EReservedData32Type.RDT32_Zhanli_Max] = Strong;
                Limits.OpenAll(turn.Player);
                earn(turn);
            });
            var due = WouldBring(client, claims);
            Assert.True(due.Count > 0, $"{user} could claim nothing");
            _host.As(client, static turn => Mails.Of(turn.Player).Clear());
            client.Vanish(_host);
            return due;
        });

        using (var stays = GameClient.Enter(_host, Stays))
        {
            stays.CatchUp();
            _clock.Now += TimeSpan.FromDays(days);
            stays.CatchUp();
            Require(stays, Stays);
        }

        foreach (var (user, daysLate) in _players.Where(static player => player.Value > 0))
        {
            _host.Restart(() => _clock.Now += TimeSpan.FromDays(daysLate));
            using var back = GameClient.Enter(_host, user);
            back.CatchUp();
            Require(back, user);
        }

        void Require(GameClient client, string user) => _host.As(client, turn =>
        {
            Assert.DoesNotContain(Mails.Of(turn.Player), static mail => mail.iFormIndex == Nameless);

            // Others that come in these days bring the same goods, and would hide what is missing.
            var came = Mails.Of(turn.Player).Where(mail => mail.iFormIndex == letter)
                .SelectMany(static mail => mail.attachments ?? []).ToLookup(static gift => gift.iType);
            foreach (var (kind, count) in owed[user])
            {
                Assert.True(came[kind].Sum(static gift => gift.iCount) >= count,
                    $"{what}: of {count} {(ERewardType)kind}, {came[kind].Sum(static gift => gift.iCount)} came to {user}");
            }
        });
    }

    /// <summary>Makes all claims, notes what comes of them, and takes them back. Made once more they bring nothing.</summary>
    private Dictionary<int, long> WouldBring(GameClient client, Func<Turn, IEnumerable<(ProtocolType Id, GameEvent Body)>> claims)
    {
        _got.Clear();
        Assert.Throws<TimeoutException>(() => _host.As(client, turn =>
        {
            var all = claims(turn).ToList();
            all.ForEach(Make);
            var once = _got.Count;
            all.ForEach(Make);
            Assert.Equal(once, _got.Count);
            throw new TimeoutException();

            void Make((ProtocolType Id, GameEvent Body) claim)
            {
                var (id, body) = claim;
                var route = turn.World.Routes.Find((int)id)!;
                try
                {
                    route.Find(route.Operation(body))!.Run(turn, body);
                }
                catch (Refusal)
                {
                    // It isn't earned yet, or was claimed.
                }
            }
        }));
        return _got.GroupBy(static deed => deed.What).ToDictionary(static kind => kind.Key, static kind => kind.Sum(static deed => deed.Count));
    }

    private static void Deeds(Turn turn) =>
        turn.World.Routes.Commands["deeds"].Run(turn, new Words(["50"], "", static _ => { }));

    private static List<CSVPhaseReward.Item> Chests(ERewardBoxType kind) => Server.Chests.All(kind);

    private static GameEvent Ask(int operation, params int[] numbers) =>
        new() { eventtype = operation, intparam = [.. numbers] };

    private sealed record Earned(
        int Letter, int Days, Action<Turn> Earn, Func<Turn, IEnumerable<(ProtocolType, GameEvent)>> Claims);
}
