using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// What there is to do every day, and on a second page the expeditions and the activities that are joined from here.
/// </summary>
public class UIPlayDaily : UIPlayHub
{
    /// <summary>Of <see cref="SYSRuneLevel.ShowRuneLevel"/>: back to this window.</summary>
    private const int FromHere = (int)FULLSCREENUI.UI_Play_Daily;

    private static readonly string[] _titles = ["Play_Daily", "Play_Expeditions"];

    [Layout] public SceneObject m_kBtnCalendar;
    [Layout] public SceneObject m_kBtnAdvertisement;

    private List<PlayWay>[] _pages = [];
    private UIAnchorLeft? _tabs;

    public static bool HasWays => Standing([.. Daily, .. Expeditions]).Count > 0;

    protected override FULLSCREENUI Own => FULLSCREENUI.UI_Play_Daily;

    /// <summary>Those that lead somewhere.</summary>
    private static List<int> Advertised => SYSActivitySystem.Instance().GetOpenActivity()
        .FindAll(static id => SYSActivitySystem.Instance().GetActivityTypeByID(id) == EActivityType.EAT_Advertisement
            && SYSActivitySystem.Instance().IsActivtiyOpen(id) && SYSActivitySystem.Instance().GetActivityShowUIType(id) != 0);

    private static PlayWay[] Daily =>
    [
        new(FULLSCREENUI.UI_RES_PRODUCE, ELimitIndex.LI_Manor) { Calls = static () => SysResProduce.Instance().HasWork },
        new(FULLSCREENUI.UI_BOSS_CHALLENGE, ELimitIndex.LI_BossBattle),
        new(FULLSCREENUI.UI_Dispatch, ELimitIndex.LI_Dispatch)
        {
            Calls = static () => SysDispatch.Instance() is { CanSend: true } or { HasNews: true },
        },
        new(FULLSCREENUI.UI_RuneLevel, ELimitIndex.LI_RuneLevel)
        {
            Calls = static () => SYSRuneLevel.Instance().HasFreeWalk,
            Enter = () => SYSRuneLevel.Instance().ShowRuneLevel(FromHere),
        },
    ];

    private static IEnumerable<PlayWay> Expeditions =>
    [
        new(FULLSCREENUI.UI_Kungfu_Lobby, ELimitIndex.LI_Kungfu) { Calls = static () => SYSKungfuSystem.Instance().HasFreeRun },
        new(FULLSCREENUI.UI_Bandit, ELimitIndex.LI_Bandit),
        .. SYSActivitySystem.Instance().GetActivityByShowType(EActivityShowType.EAST_ZhengTao).Select(Joined).OfType<PlayWay>(),
    ];

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        m_kBtnCalendar.SetActive(Screens.Stands(FULLSCREENUI.UI_Activity_ZhengTao_Calendar));
        m_kBtnAdvertisement.SetActive(Screens.Stands(FULLSCREENUI.UI_Activity_Advertisement) && Advertised.Count > 0);
        _pages = [Standing(Daily), Standing(Expeditions)];
        var tabs = Enumerable.Range(0, _pages.Length).Where(page => _pages[page].Count > 0)
            .ToDictionary(page => page, page => Screens.GetTabData(ConstString.Lan(_titles[page]), false, true, -1, null));
        if (tabs.Count == 0)
        {
            Show([]);
            return;
        }

        _tabs = Screens.AddAnchorLeftToPanel(m_kAnchor);
        _tabs.OrNull()?.SetLeftTabData(tabs, page =>
        {
            // A battle that begins here leads back to the same page.
            Screens.SetLastUIParams(page);
            Show(_pages[page]);
        }, tabs.ContainsKey(m_nParam1) ? m_nParam1 : tabs.Keys.First());
        Refresh();
    }

    /// <summary>The town's dot may be about the page that isn't shown.</summary>
    protected override void Refresh()
    {
        base.Refresh();
        foreach (var (page, ways) in _pages.Index())
        {
            _tabs.OrNull()?.SetDot(page, ways.Exists(static way => way.HasCall));
        }
    }

    protected void OnCalendar() => Over(FULLSCREENUI.UI_Activity_ZhengTao_Calendar);

    protected void OnAdvertisement() =>
        Over(FULLSCREENUI.UI_Activity_Advertisement)?.Get<UIActivityAdvertisement>()?.SetData(Advertised);

    private static SceneObject? Over(FULLSCREENUI popup) => Screens.ShowUI(popup, false, 0, 0, null, null);

    // One without a window of its own leads straight into its battle.
    private static PlayWay? Joined(int id) => CSVActivity.Instance().GetItem(id) is { } row
        ? new((FULLSCREENUI)SYSActivitySystem.Instance().GetActivityShowUIType(id), 0)
        {
            Key = $"Activity{id}",
            Name = row.strDefaultTitle,
            About = row.strTip,
            Power = row.nZhanLiLimited,
            State = () => SYSActivitySystem.Instance().GetActivityLastTime(id),
            Enter = () => SYSActivitySystem.Instance().OnJoinActivityCheckZhanli(id),
        }
        : null;
}
