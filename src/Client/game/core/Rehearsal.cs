using Engine;
using Shared;

namespace Client;

/// <summary>
/// What the first windows of a city show is made once behind the loading picture: the first time, its code has to be loaded
/// and compiled, which would hold up the frame of a tap.
/// </summary>
internal static class Rehearsal
{
    private static bool _isOver;

    public static void PlayOnce() => _isOver = _isOver || Play();

    /// <summary>Answers false for a player who has no general yet.</summary>
    public static bool Play()
    {
        var (army, windows) = (SYSBuduiSystem.Instance(), UIManager.Instance());
        var general = army.GetBuduiCommanderGuids(army.GetUsingPlan()).Find(static guid => guid != 0);
        if (general == 0 || windows.ShowCardDetail() is not { } detail)
        {
            return false;
        }

        detail.SetCardData(null, general, null, true);
        UICardFactory.PlayerCardIn(detail.Owner).SetCardGuid(general, null, EBigCardDisplayType.DT_Big);
        windows.AddTitleToPanel(detail.Owner, ERewardType.RT_Money, ERewardType.RT_Junling, ERewardType.RT_CardSoul, false);
        windows.GetCommonRewardPanel(detail.Owner)?.SetData(new ComRewardPanelData
        {
            kListReward =
            [
                new()
                {
                    kListData = [SYSInfoSystem.Instance().FillResData(ERewardType.RT_Money, 0, 1)],
                    ePriceType = ERewardType.RT_Money,
                    nPriceNum = 1,
                    eState = EActivityrRewardState.EABT_Enable,
                },
            ],
        }, ECommonRewardItemType.ECRIT_Small_2, false);
        _ = DrawSteps.Odds(ECardLotteryType.CLT_GOD);
        Scenes.Destroy(detail.Owner);
        return true;
    }
}
