using Shared;

namespace Server;

/// <summary>The battles that activities begin. Each is settled by its activity's kind.</summary>
internal static class ActivityFights
{
    private static readonly Dictionary<EActivityType, Action<Turn, CSVActivity.Item, Fight>> _settlers = new()
    {
        [EActivityType.EAT_RichCard] = RichCards.Settle,
        [EActivityType.EAT_GoldCard] = GoldCards.Settle,
        [EActivityType.EAT_YellowBattle] = YellowBattle.Settle,
        [EActivityType.EAT_Equipment] = WarMaterials.Settle,
    };

    public static void Register(Routes routes)
    {
        routes.Settles(EBattleType.EBT_Activity, Settle);

        // A pending battle belongs to an activity, which the game must be told again.
        routes.AtLogin(LoginStep.Prompts, turn =>
        {
            if (Fights.Pending(turn.Player) is { type: (int)EBattleType.EBT_Activity, iparam: [var level, var activity, ..] })
            {
                turn.Event(EGameEvent.GE_BattleExtraInfo, activity, level, 1);
            }
        });
    }

    /// <param name="strength">What the player's army is worth on this day; 1 is all of it.</param>
    /// <param name="notes">For the settler and the client, behind the level and the activity.</param>
    public static void Begin(Turn turn, CSVActivity.Item activity, CSVLevel.Item level, double strength = 1, params int[] notes)
    {
        var battle = LevelFights.Set(turn, EBattleType.EBT_Activity, level);
        battle.attack!.Times(strength);
        Fights.Begin(turn, battle, [level.id, activity.id, .. notes]);
    }

    /// <summary>The army on the road that is made for a power: how hard it is depends on its arms and skills, too.</summary>
    public static CSVLevel.Item Near(double power) =>
        CampaignLevels.OnTheRoad.MinBy(level => Math.Abs(Math.Log(level.nStandardZhanli / Math.Max(1, power))))
        ?? throw new InvalidDataException("No level is of the kind that activities fight.");

    private static void Settle(Turn turn, Fight fight)
    {
        if (CSVActivity.Instance().GetItem(fight.Notes.At(1)) is { } activity
            && _settlers.TryGetValue((EActivityType)activity.nType, out var settle))
        {
            settle(turn, activity, fight);
        }
    }
}
