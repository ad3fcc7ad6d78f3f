using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// The troops that a player makes of the generals he has drafted.
/// Their formation is kept by <see cref="BattleTroops"/>.
/// </summary>
internal static class DrillTroops
{
    public static void Register(Routes routes)
    {
        // Without an answer to a refusal: any state of the mode would tell the player that his troops are saved.
        routes.On<CSSetSimpleTroop>(ProtocolType.CS_SIMPLE_TROOPS,
            static (turn, request) => KungfuRuns.SavePlan(turn, request.kSimpleTroops ?? []));
        routes.Command("draft THEME",
            static (turn, words) => Draft(turn, words.Number(0, CSVKungfuTheme.Instance().m_kItems.Count)));
    }

    /// <summary>Begins a run whose draft is over.</summary>
    private static void Draft(Turn turn, int theme)
    {
        var run = turn.Player.Part<KungfuRun>();
        (run.isOpen, run.theme) = (true, theme);
        (run.cards, run.weapons, run.plan, run.results) = ([], [], [], []);
        Fill(run.cards, KungfuRuns.Settings.iWarriorNum, () => KungfuDraft.Cards(turn, run));
        Fill(run.weapons, KungfuRuns.Settings.iWeaponNum, () => KungfuDraft.Weapons(turn, run));
        KungfuPlans.Keep(turn, run,
            KungfuPlans.First(run, KungfuRules.TroopLimit(KungfuRuns.ThemeOf(turn).iBonusType) ?? KungfuRules.Troops));
        KungfuRuns.Send(turn);

        static void Fill(List<int> picked, int count, Func<List<int>> offer)
        {
            while (picked.Count < count)
            {
                picked.Add(offer()[0]);
            }
        }
    }
}
