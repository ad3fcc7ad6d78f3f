using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// The second page of the calendar: the great events, and the expeditions of today,
/// which are joined from here.
/// </summary>
public class UIActivityMajorList : Component
{
    private const int None = -1;

    [Layout] public UIGridBox m_kGridMajor;
    [Layout] public UIActivityMajorItem m_kItemMajor;
    [Layout] public UIGridBox m_kGridToday;
    [Layout] public UIActivityItem m_kItemToday;
    [Layout] public SceneObject m_kObjNone;

    private readonly List<UIActivityMajorItem> _events = [];
    private readonly List<UIActivityItem> _today = [];
    private List<int> _ids = [];

    private static SYSActivitySystem Activities => SYSActivitySystem.Instance();

    protected override void OnFirstFrame() => this.Watch(static () => Activities.GetDirtyFlag(), Draw);

    // A tapped row only reports its place in the list.
    protected override void OnEveryFrame()
    {
        if (Activities.GetCurrentShowIndex() is >= 0 and var chosen && chosen < _ids.Count)
        {
            Activities.SetCurrentShowIndex(None);
            Activities.OnJoinActivityCheckZhanli(_ids[chosen]);
        }
    }

    private static UIActivityMajorItem.UIData Describe(CSVActivityMajor.Item row)
    {
        var info = SYSInfoSystem.Instance();
        var window = CSVUiSwitch.Instance().GetItem(row.njumpId)?.nUiType ?? UIActivityMajorItem.ToGuild;
        return new UIActivityMajorItem.UIData
        {
            iHasOpen = info.IsOpened(row.nSysLimit, false)
                && (window == UIActivityMajorItem.ToGuild || UIManager.Instance().Stands((FULLSCREENUI)window)),
            mActivityOpenTime = info.GetSystemOpenDesc(row.nSysLimit),
            mActivityTex = row.sactTexure,
            mNameTex = row.snametexure,
            mActivityname = row.sname,
            mActivityDesc = row.sname,
            mActivityProduce = row.sactDesc,
            mActivityOpenRule = row.sactRule,
            mBgColor = row.sbgSprite,
            mRewardList = [.. new[] { row.strRewardType1, row.strRewardType2, row.strRewardType3 }.Where(static reward =>
                reward.Contains('|'))],
            mActivityJumpID = window,
        };
    }

    private void Draw()
    {
        Activities.SetCurrentShowIndex(None);
        var majors = CSVActivityMajor.Instance().m_kItems.Values.ToList();
        UIRows.Fill(_events, m_kItemMajor, m_kGridMajor.Owner, Activities.GetActMajorCount(), (row, i) =>
        {
            row.Owner.SetActive(true);
            row.Data = Describe(majors[i]);
        });
        m_kGridMajor.Reposition();

        _ids = Activities.GetActivityByShowType(EActivityShowType.EAST_ZhengTao)
            .FindAll(static id => Activities.GetActivityShowUIType(id) is var window
                && UIManager.Instance().Stands((FULLSCREENUI)window) && CSVActivity.Instance().GetItem(id)!.strMiniPic != "NULL");
        m_kObjNone.SetActive(_ids.Count == 0);
        UIRows.Fill(_today, m_kItemToday, m_kGridToday.Owner, _ids.Count, (row, i) =>
        {
            var activity = Activities.GetAcivity(_ids[i])!;
            row.Owner.SetActive(true);
            row.Data = new UIActivityItem.UIData
            {
                mActivityID = _ids[i],
                mIndex = i,
                mOpenTime = activity.m_nNextOpenTime,
                mCloseTime = activity.m_nNextCloseTime,
            };
        });
        m_kGridToday.Reposition();
    }
}
