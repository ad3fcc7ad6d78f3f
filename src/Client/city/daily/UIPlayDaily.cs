using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>What a player can do every day: at home, and with others.</summary>
public class UIPlayDaily : UIScriptBase
{
    private const int AtHome = 0;
    private const int WithOthers = 1;

    [Layout] public SceneObject m_kAnchor;
    [Layout] public SceneObject[] m_kTabs;
    [Layout] public UISprite[] m_kTabBgs;
    [Layout] public SceneObject[] m_kPages;
    [Layout] public UIGridBox m_kGridActivity;
    [Layout] public UIPlayDailyActivity m_kItemActivity;
    [Layout] public SceneObject m_kBtnCalendar;
    [Layout] public SceneObject m_kBtnNews;

    private readonly List<UIPlayDailyActivity> _activities = [];

    public void OnTitleReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Play_Daily);

    protected override void OnFirstFrame()
    {
        UIManager.Instance().AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Junling, ERewardType.RT_CardSoul, false)
            ?.SetTitleText(ConstString.Lan("Window_UI_Play_Daily"));
        foreach (var (page, tab) in m_kTabs.Index())
        {
            UIEventListener.Get(tab).onClick = _ => Turn(page);
        }

        UIEventListener.Get(m_kBtnCalendar).onClick = static _ => UIManager.Instance().ShowUI(FULLSCREENUI.UI_Activity_ZhengTao_Calendar, 0, 0);
        UIEventListener.Get(m_kBtnNews).onClick = static _ => UIManager.Instance().ShowUI(FULLSCREENUI.UI_Activity_Advertisement, 0, 0);
        this.Watch(static () => SYSActivitySystem.Instance().GetDirtyFlag(), ListActivities);
        Turn(m_nParam1 == WithOthers ? WithOthers : AtHome);
    }

    private void Turn(int page)
    {
        foreach (var (other, shown) in m_kPages.Index())
        {
            shown.SetActive(other == page);
            m_kTabBgs[other].Sprite = other == page ? "icon_LeftSelect_tex" : "icon_LeftBase_tex";
        }
    }

    private void ListActivities()
    {
        var open = SYSActivitySystem.Instance().GetActivityByShowType(EActivityShowType.EAST_ZhengTao);
        TrainingLook.FitRows(_activities, m_kGridActivity.Owner, m_kItemActivity.Owner, open.Count);
        m_kItemActivity.Owner.SetActive(false);
        foreach (var (entry, activity) in _activities.Zip(open))
        {
            entry.SetData(activity);
        }

        m_kGridActivity.Reposition();
    }
}

/// <summary>The way to one of these systems, or what opens it.</summary>
public class UIPlayDailyTile : Component
{
    [Layout] public SceneObject m_kObjLocked;
    [Layout] public UILabel m_kLabLocked;
    [Layout] public SceneObject m_kRedPoint;
    [Layout] public ELimitIndex m_eSystem;
    [Layout] public FULLSCREENUI m_eWindow;

    private bool IsOpen => SYSInfoSystem.Instance().IsOpened((int)m_eSystem, false);

    public void OnClick()
    {
        if (!IsOpen)
        {
            SYSInfoSystem.Toast(SYSInfoSystem.Instance().GetSystemOpenDesc((int)m_eSystem));
        }
        else if (m_eWindow == FULLSCREENUI.UI_RuneLevel)
        {
            SYSRuneLevel.Instance().ShowRuneLevel((int)FULLSCREENUI.UI_Play_Daily);
        }
        else
        {
            UIManager.Instance().ShowUI(m_eWindow, 0, 0);
        }
    }

    protected override void OnFirstFrame() => this.Watch(() => (IsOpen, HasNotice()), () =>
    {
        m_kObjLocked.SetActive(!IsOpen);
        m_kLabLocked.text = IsOpen ? "" : SYSInfoSystem.Instance().GetSystemOpenDesc((int)m_eSystem);
        m_kRedPoint.SetActive(IsOpen && HasNotice());
    });

    private bool HasNotice() => m_eWindow switch
    {
        FULLSCREENUI.UI_RES_PRODUCE => SysResProduce.Instance().HasNotice(),
        FULLSCREENUI.UI_Dispatch => SysDispatch.Instance().HasAskOrNotice().Contains(true),
        FULLSCREENUI.UI_RuneLevel => SYSRuneLevel.Instance().HasNotice(),
        FULLSCREENUI.UI_Kungfu_Lobby => SYSKungfuSystem.Instance().HasNotice(),
        _ => false,
    };
}

/// <summary>An activity that is joined with others.</summary>
public class UIPlayDailyActivity : Component
{
    [Layout] public UIPicture m_kTexIcon;
    [Layout] public UILabel m_kLabName;

    private int _activity;

    public void SetData(int id)
    {
        _activity = id;
        if (CSVActivity.Instance().GetItem(id) is { } row)
        {
            m_kLabName.text = row.strDefaultTitle;
            RenderUtility.LoadUITextureColored(m_kTexIcon, row.strMiniPic, true);
        }
    }

    public void OnClick() => SYSActivitySystem.Instance().OnJoinActivityCheckZhanli(_activity);
}
