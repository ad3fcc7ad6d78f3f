using Shared;

namespace Server;

/// <summary>All that activities and tasks count, done at once, to see them at their ends.</summary>
internal static class DeedCommands
{
    private const int AllLevels = 1000;

    private static readonly (DeedKind Kind, int What)[] _deeds =
    [
        (DeedKind.Paid, (int)ERewardType.RT_Money), (DeedKind.Paid, (int)ERewardType.RT_Junling),
        (DeedKind.Bought, (int)ERewardType.RT_CardSoul), (DeedKind.Drew, 1), (DeedKind.Drew, 2), (DeedKind.Drew, 1000),
        (DeedKind.Drew, 1011), (DeedKind.Drew, 10000), (DeedKind.Fought, (int)EBattleType.EBT_Challenge),
        (DeedKind.Won, (int)EBattleType.EBT_TuiTu), (DeedKind.Raised, (int)ERewardType.RT_Card),
        (DeedKind.Raised, (int)ERewardType.RT_Weapon), (DeedKind.Came, 0),
    ];

    public static void Register(Routes routes) => routes.Command("deeds TIMES", static (turn, words) =>
    {
        Campaign.WinFirst(turn.Player, AllLevels, static _ => CampaignLevels.AllStars, EGuanQiaType.GQ_Hell);
        Array.ForEach(_deeds, deed => turn.Did(deed.Kind, deed.What, words.Number(0)));
    });
}
