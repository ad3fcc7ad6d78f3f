using Shared;

namespace Server;

/// <summary>
/// The demo account has come some way in every campaign, with stars here and there and a chest left to open in each chapter.
/// </summary>
internal static class DemoCampaign
{
    private const int NormalLevels = 95;
    private const int HellLevels = 14;
    private const int HolidayLevels = 8;
    private const int RungsCleared = 6;
    private const int FirstChestsStars = 20;

    private static readonly int[] _stars = [5, 5, 4, 5, 3, 5, 5, 4, 5, 2, 3, 4];
    private static readonly int[] _masterStars = [6, 5, 6, 4, 3, 5];

    public static void Register(Routes routes) => routes.ForDemo(DemoStep.Progress, Fill);

    private static void Fill(Turn turn)
    {
        var player = turn.Player;
        Campaign.WinFirst(player, NormalLevels, Stars);
        Campaign.WinFirst(player, HellLevels, Stars, EGuanQiaType.GQ_Hell);
        Campaign.WinFirst(player, HolidayLevels, Stars, EGuanQiaType.CQ_Holiday);
        Chests.Of(player).status =
        [
            .. Chests.All(ERewardBoxType.ERB_TUITU)
                .Where(chest => chest.nLimit == FirstChestsStars && Chests.Stars(player, chest) >= 2 * chest.nLimit)
                .Select(chest => chest.nIndex),
        ];
        (MasterLevels.Of(player).nOpenLevel, MasterLevels.Of(player).nLevelStars) = (_masterStars.Length, [.. _masterStars]);
        Challenges.Of(player).ChallengeMaxLevelRecords!.ForEach(ladder => ladder.iValue = RungsCleared - (ladder.iIndex / 2));

        Story.CatchUp(player);
        Story.GuidesOf(player).nGuideData = -1;
    }

    private static int Stars(int level) => _stars[level % _stars.Length];
}
