using System.Globalization;
using Shared;

namespace Client;

/// <summary>A new server's rankings and activities.</summary>
public partial class SYSNewPlayer
{
    private const string ShopIcon = "UI/Icon/Function/ShangCheng01_Tex";

    /// <summary>Also called when the counts of an accumulation activity have changed.</summary>
    public void OnNewServerActivityUpdate() =>
        MessageHelper.Broadcast(MessageName.MN_NewServer_RefreshData, GetNewServerComRewardPanelData());

    public List<ComRewardPanelData> GetNewServerComRewardPanelData()
    {
        m_bNewServerHasReward = false;
        return [.. Rankings(), .. NewServerActivities().Select(PanelOf).OfType<ComRewardPanelData>()];
    }

    /// <summary>The letters for the places of the ranking that is settled next.</summary>
    public List<ComRewardData> GetNewServerRankReward() =>
        CSVNewSerTopListReward.Instance().m_kItems.Values.FirstOrDefault(row => row.nDay > GetNewServerCurDay()) is { } next
            ? [.. next.arrRewardMails.Where(static mail => mail != 0)
                .Select(static mail => new ComRewardData { kListData = SYSInfoSystem.Instance().FillMailAttachment(mail) })]
            : [];

    public string GetNewServerRankRewardTime(int nTime) =>
        nTime == 0 ? "" : ConstString.LanFormat("UI_NewServer07", UT_TimeSystem.FormatTime((ulong)nTime, UT_TimeSystem.Day));

    public string GetNewServerComEndTime()
    {
        var last = Rows.FirstOrDefault(static row => row.nNewActivityType == 1)?.nEndDay ?? 0;
        var left = (long)(last - GetNewServerCurDay() + 1) * UT_TimeSystem.SecondsPerDay;
        return UT_TimeSystem.Written(
            UT_TimeSystem.ServerTimeToDate((ulong)((long)UT_TimeSystem.Instance().GetServerTime() + left)), UT_TimeSystem.Day);
    }

    private static IEnumerable<int> NewServerActivities()
    {
        var activities = SYSActivitySystem.Instance();
        return activities.GetActivityInfoData().Select(static entry => entry.iID).Distinct()
            .Where(id => activities.IsActivtiyOpen(id)
                && activities.GetActivityTypeByID(id) == EActivityType.EAT_Accumulation && activities.IsNewServerActivity(id));
    }

    private IEnumerable<ComRewardPanelData> Rankings() =>
        from item in m_kNewServerInfo?.progressItems ?? []
        let row = Row(item)
        where row is not null
        select new ComRewardPanelData
        {
            strBannerName = ConstString.Lan($"UI_NewServer0{row.nNewActivityType}"),
            ePanelType = ComRewardPanelType.ECRPT_Rank,
            kListReward = GetNewServerRankReward(),
            strTitle = GetNewServerRankRewardTime(item.count),
            kListStringParams = [ConstString.Lan("UI_NewPlayer_05")],
            kListIntParams = [MAX_Rank_Count],
        };

    /// <summary>Null for a store without its three numbers.</summary>
    private ComRewardPanelData? PanelOf(int activity)
    {
        var activities = SYSActivitySystem.Instance();
        if (activities.GetActivityComRewardPanelData(activity) is not { } panel)
        {
            return null;
        }

        m_bNewServerHasReward |= panel.kListReward.Exists(static row => row.eState == EActivityrRewardState.EABT_Enable);
        if (activities.IsJiFenStoreActivity(activity))
        {
            if (CSVActivity.Instance().GetItem(activity)!.strUIIndex.Split('|') is not [var window, var first, var second, ..])
            {
                SYSInfoSystem.Instance().ShowDebugInfo($"ActivityID {activity} uiIndex error,need 3 params");
                return null;
            }

            panel.kListReward.Add(new ComRewardData
            {
                kListstrParams = [ShopIcon],
                kListIntParams =
                    [.. new[] { window, first, second }.Select(static text => int.Parse(text, CultureInfo.InvariantCulture))],
                m_kEventClickButton = UIManager.Instance().OnShowStoreUI,
            });
        }

        panel.kListStringParams.Add(ConstString.LanFormat("UI_NewServer10", GetNewServerComEndTime()));
        return panel;
    }
}
