using Shared;
using velmorprotocol;
using static Shared.KUNGFU_EVENT_TTYPE;

namespace Server;

/// <summary>Runs of the kungfu mode: a ticket, a draft, troops of what was drafted, fights, and a chest for the wins.</summary>
internal static class KungfuRuns
{
    private const int Season = 1;

    public static CSVKungfuConf.Item Settings => KungfuRules.Settings!;

    public static void Register(Routes routes)
    {
        On(EK_KUNGFU_INFO, static (_, _) => { });
        On(EK_BUZHEN_UI, static (_, _) => { });
        On(EK_ENTER, static (turn, _) => Enter(turn));
        On(EK_PICK_CARD, static (turn, card) => Pick(turn, KungfuStage.PicksCards, card, static run => run.cards));
        On(EK_PICK_WEAPON, static (turn, weapon) => Pick(turn, KungfuStage.PicksWeapons, weapon, static run => run.weapons));
        On(EK_REWARD, static (turn, _) => OpenChest(turn));
        routes.AtLogin(LoginStep.Progress, Send);
        routes.TellsEachDay(Send);
        routes.Command("kungfu WINS LOSSES", static (turn, words) =>
        {
            turn.Player.Part<KungfuRun>().results =
                [.. Enumerable.Repeat(0, words.Number(0, Settings.iMaxWin + 1)), .. Enumerable.Repeat(1,
                    words.Number(1, KungfuRules.LossesAllowed + 1))];
            Send(turn);
        });

        void On(KUNGFU_EVENT_TTYPE operation, Action<Turn, int> run) =>
            routes.On<GameEvent>(ProtocolType.CS_KUNGFU_EVENT, operation,
                (turn, request) => run(turn, request.Number(0)), Send);
    }

    /// <summary>Tells the player the whole state of the mode.</summary>
    public static void Send(Turn turn) => Send(turn, KungfuRooms.Describe(turn, KungfuRooms.Of(turn)));

    public static void Send(Turn turn, KungfuRoom? room) => turn.Send(ProtocolType.SC_KUNGFU_INFO, new SCKungfuInfo
    {
        kMySelf = Own(turn),
        kRoom = room,
        kOnlineNumber = KungfuNews.Present(turn),
        iTheme = ThemeOf(turn).id,
    });

    /// <summary>That of the player's run, or of the day.</summary>
    public static CSVKungfuTheme.Item ThemeOf(Turn turn)
    {
        var (run, themes) = (turn.Player.Look<KungfuRun>(), CSVKungfuTheme.Instance());
        return (run.isOpen ? themes.GetItem(run.theme) : null)
            ?? themes.m_kItems.Values.ElementAt(ServerClock.Day(turn.World) % themes.m_kItems.Count);
    }

    /// <summary>Changes the troops that the player has made of what he drafted, tells him, and draws up their army.</summary>
    public static void SavePlan(Turn turn, List<SimpleTroop> troops)
    {
        var run = turn.Player.Part<KungfuRun>();
        Refusal.Unless(run.StageIn(null) == KungfuStage.Ready, "UI_Kungfu_Buzhen_Error");

        // Otherwise whoever changes his troops last would have seen the other one's.
        Refusal.Unless(!KungfuRooms.IsReady(turn), Refusal.NotAllowed);
        KungfuPlans.Check(run, troops, KungfuRules.TroopLimit(ThemeOf(turn).iBonusType) ?? KungfuRules.Troops);
        KungfuPlans.Keep(turn, run, troops);
        Send(turn);
    }

    /// <summary>What others may see of somebody in the mode.</summary>
    public static KungfuPlayer Face(World world, Player player)
    {
        var run = player.Look<KungfuRun>();
        return new()
        {
            strName = player.Face.playername,
            iPlayerId = player.Id,
            iAvatarID = player.Face.avatarmodel,
            iServerId = Bots.HomeServer(world, player),
            iCliServerid = world.Options.ServerId,
            iTotalWin = run.totalWins,
            iTotalFail = run.totalLosses,
            iContinueWin = run.streak,
            iContinueWinCount = run.longestStreak,
            kCurrentFail = run.results,
            iHead = player.Face.avatarmodel,
            avatarInfo = player.Face.avatarInfo,
        };
    }

    private static KungfuPlayer Own(Turn turn)
    {
        var (run, match) = (turn.Player.Look<KungfuRun>(), KungfuRooms.Of(turn));
        var (own, stage) = (Face(turn.World, turn.Player), run.StageIn(match));
        (own.iSeasonId, own.iState) = (Season, (int)stage);
        (own.iChallCount, own.bRewarded) = (Daily.Part<KungfuDay>(turn).runs, !run.isOpen);
        (own.kPickedCards, own.kPickedWeapons, own.kTroopPlan) = (run.cards, run.weapons, run.plan);
        own.kWarriorCardToChoose = stage == KungfuStage.PicksCards ? run.offered : null;
        own.kWeaponCardToChoose = stage == KungfuStage.PicksWeapons ? run.offered : null;
        own.kWarriorCardToLook = KungfuRooms.SeenOf(turn, match);
        own.iPlayerStateEndTime = (uint)(match?.until ?? 0);
        own.iZhanli = KungfuPlans.ArmyOf(turn.Player, run)?.zhanli ?? 0;
        return own;
    }

    private static void Enter(Turn turn)
    {
        Limits.Require(turn, ELimitIndex.LI_Kungfu);
        var (run, day) = (turn.Player.Part<KungfuRun>(), Daily.Part<KungfuDay>(turn));
        Refusal.Unless(!run.isOpen, Refusal.AlreadyDone);
        var ticket = CSVKungfuTicket.Instance().m_kItems.Values.ElementAtOrDefault(day.runs)
            ?? throw new Refusal("UI_Kungfu_EnterCountOut_Tip");
        Assets.Pay(turn, ERewardType.RT_Money, ticket.iNormalEntrance);
        Assets.Send(turn);
        run.theme = ThemeOf(turn).id;
        (run.isOpen, day.runs) = (true, day.runs + 1);
        (run.cards, run.weapons, run.plan, run.results) = ([], [], [], []);
        run.offered = KungfuDraft.Cards(turn, run);
    }

    private static void Pick(Turn turn, KungfuStage stage, int picked, Func<KungfuRun, List<int>> into)
    {
        var run = turn.Player.Part<KungfuRun>();
        Refusal.Unless(run.StageIn(null) == stage && run.offered.Contains(picked), "Kungfu_NotOffered");
        into(run).Add(picked);
        run.offered = run.StageIn(null) switch
        {
            KungfuStage.PicksCards => KungfuDraft.Cards(turn, run),
            KungfuStage.PicksWeapons => KungfuDraft.Weapons(turn, run),
            _ => [],
        };
        if (run.StageIn(null) == KungfuStage.Ready)
        {
            KungfuPlans.Keep(turn, run,
                KungfuPlans.First(run, KungfuRules.TroopLimit(ThemeOf(turn).iBonusType) ?? KungfuRules.Troops));
        }
    }

    private static void OpenChest(Turn turn)
    {
        var run = turn.Player.Part<KungfuRun>();
        Refusal.Unless(run.StageIn(null) == KungfuStage.Over, Refusal.NotEarned);
        var chest = CSVKungfuChest.Instance().GetItem(run.Wins);
        run.isOpen = false;
        (run.cards, run.weapons, run.plan, run.results) = ([], [], [], []);
        Rewards.Grant(turn, Mails.Attachments(chest?.iRewardMail ?? 0), ERewardSourceType.RST_KUNGFU);
    }
}
