using Shared;
using static Shared.ERankType;

namespace Client;

/// <summary>
/// What is said about the rankings: names and titles, the news of a champion,
/// and the strongest players every half hour.
/// </summary>
public partial class SYSRankingSystem
{
    public const int Max_Show_Count = 10;

    private const int SecondsBetweenNotices = 1800;
    private const string NoColumn = "null";

    private static readonly string _afterHeading = new(' ', 5), _afterPlace = new(' ', 8);

    /// <summary>0 before the main screen has been seen.</summary>
    public ulong m_nLoginStartTime;

    /// <summary>The next reply is the one that the half hour asked for.</summary>
    public bool bWaitForMsg;

    public void Update() => CheckLoginTime();

    public ulong GetStartTime() => m_nLoginStartTime;

    public void SetLoginStartTime(ulong nTime) => m_nLoginStartTime = nTime;

    public string GetRankName(int nRankType) => Row(nRankType)?.strName ?? "";

    public string GetRankDesc(int nRankType) => Row(nRankType)?.strDesc ?? ConstString.Lan("UnReset");

    /// <summary>The titles of the columns.</summary>
    public List<string> GetRankTitle(int nRankType) => Row(nRankType) is { } kind
        ? [ConstString.Lan("UI_CupTeam_MyRank"),
            .. ((string[])[kind.strCol1, kind.strCol2, kind.strCol3, kind.strCol4]).Where(static title => title != NoColumn)]
        : [];

    public int GetRankIdByActivity(int activityID) =>
        CSVTopList.Instance().m_kItems.Values.FirstOrDefault(kind => kind.nActiveID == activityID)?.id ?? 0;

    public int GetRankIdByActivity(int activityID, int directRankID) =>
        directRankID > 0 && Row(directRankID) is not null ? directRankID : 0;

    public int GetRankTypeFromID(int rankID) => rankID;

    public bool OnBroadcastToplistInfo(int nBroadcastID, List<string> strParam, List<int> intParam, out string strOutput)
    {
        var kind = strParam.Count > 0 && intParam is [var id, ..] ? Row(id) : null;
        strOutput = kind is null ? "" : StringHelper.SafeStringFormat(kind.strChampionTitle, strParam[0]);
        return kind is not null;
    }

    public void CheckLoginTime()
    {
        var now = UT_TimeSystem.Instance().GetServerTime();
        if (m_nLoginStartTime != 0 && unchecked(now - m_nLoginStartTime) >= SecondsBetweenNotices)
        {
            (bWaitForMsg, m_nLoginStartTime) = (true, now);
            RequestUpdate(m_nRankType);
        }
    }

    public void ShowRankNotice()
    {
        if (!bWaitForMsg)
        {
            return;
        }

        bWaitForMsg = false;
        if (m_nRankType == (int)ERT_Zhanli)
        {
            var best = (GetRankItems(m_nRankType) ?? []).Take(Max_Show_Count)
                .Select(static row =>
                    ConstString.LanFormat("UI_RankNotice01", row.rank, row.playername, row.maxZhanli) + _afterPlace);
            UIManager.Instance().ShowNoticeUI(ConstString.Lan("UI_RankNotice02") + _afterHeading + string.Concat(best), 0);
        }
    }

    private static CSVTopList.Item? Row(int kind) => CSVTopList.Instance().GetItem(kind);
}
