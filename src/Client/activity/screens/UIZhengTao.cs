using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The calendar: a week as a table, Monday first, and beside it the great events and what runs today.</summary>
public class UIZhengTao : UIScriptBase
{
    private const int DaysOfWeek = 7;
    private const int SecondsPerWeek = DaysOfWeek * UT_TimeSystem.SecondsPerDay;
    private const float AllDay = -1;

    [Layout] public SceneObject m_kBtnCloseCalendar;
    [Layout] public SceneObject m_kBtnNextWeek;
    [Layout] public SceneObject m_kBtnBackWeek;
    [Layout] public UILabel m_kLabMajorAct;
    [Layout] public UILabel m_kLabWeekDate;
    [Layout(Optional = true)] public UT_UIScrollView? m_kWeekDrag;
    [Layout] public SceneObject item;
    [Layout] public SceneObject m_kWeekBg;
    [Layout] public SceneObject m_kPanelCalendar;
    [Layout] public UIActivityMajorList m_kMajorList;

    /// <summary>The page that is shown.</summary>
    public EZhengtaoShowType m_eShowType;

    public readonly float[] ItemPosX = new float[DaysOfWeek];

    private DateTime mShowDate = Now;

    private static DateTime Now => UT_TimeSystem.ServerTimeToDate();

    public enum EZhengtaoShowType
    {
        EZST_Normal = 0,

        /// <summary>The great events.</summary>
        EZST_Importent = 1,
        EZST_Count = 2,
    }

    public static int CompareByTime(CSVCalendar.Item a, CSVCalendar.Item b) => (a.ntime == AllDay, b.ntime == AllDay) switch
    {
        (true, true) => 0,
        (true, false) => 1,
        (false, true) => -1,
        _ => a.ntime.CompareTo(b.ntime),
    };

    public void RefreshUI() => RefreshWeekDate(mShowDate);

    public void RefreshWeekDate(DateTime date)
    {
        List<CSVCalendar.Item> taken = [.. CSVCalendar.Instance().m_kItems.Values.Where(entry => RunsInWeekOf(entry, date))];
        m_kLabMajorAct.text = ConstString.Lan("UI_Activity_ThisMajor")
            + string.Concat(taken.Where(static entry => entry.bisMajorAct == 1).Select(static entry => entry.sname));

        var shown = float.NaN;
        List<UIActivityWeekItem.UIData> rows = [new() { isFirstLine = true }];
        foreach (var entry in taken.Order(Comparer<CSVCalendar.Item>.Create(CompareByTime)))
        {
            var row = new UIActivityWeekItem.UIData
            {
                time = entry.ntime == shown ? ""
                    : entry.ntime == AllDay ? ConstString.Lan("UI_Activity_Allday")
                    : TimeText(entry.ntime),
            };
            shown = entry.ntime;
            SetWeekItemData(row, entry.sshowday.Split('|'), entry);
            rows.Add(row);
        }

        var monday = date.AddDays(-ColumnOf(date));
        m_kLabWeekDate.text = ConstString.LanFormat("UI_Activity_WeekDate", DateText(monday), "-",
            DateText(monday.AddDays(DaysOfWeek - 1)));
        m_kWeekDrag.OrNull()?.SetCloneItemData(item, rows);
        m_kWeekDrag.OrNull()?.ResetItemsData(true);

        var isToday = date.Date == Now.Date;
        m_kWeekBg.SetActive(isToday);
        if (isToday)
        {
            // The columns move while the window opens.
            for (var day = 0; day < DaysOfWeek; day++)
            {
                ItemPosX[day] = item.Transform.FindChild($"Label_Name{day + 1}")!.Position.X;
            }

            m_kWeekBg.Transform.Position = m_kWeekBg.Transform.Position with { X = ItemPosX[ColumnOf(date)] };
        }
    }

    public static void SetWeekItemData(UIActivityWeekItem.UIData kData, string[] kFlags, CSVCalendar.Item kItem)
    {
        for (var day = 0; day < DaysOfWeek && kFlags.Length >= DaysOfWeek; day++)
        {
            kData.strWeek[day] = kFlags[day] == "1" ? kItem.sname : "";
        }
    }

    public void OnBtnNextWeek(SceneObject? go)
    {
        m_kBtnBackWeek.SetActive(true);
        mShowDate = mShowDate.AddDays(DaysOfWeek);
        RefreshWeekDate(mShowDate);
    }

    public void OnBackWeek(SceneObject? go)
    {
        m_kBtnBackWeek.SetActive(false);
        mShowDate = Now;
        RefreshWeekDate(mShowDate);
    }

    public void OnBtnCloseCalendar(SceneObject? go) => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Activity_ZhengTao_Calendar);

    protected override void OnCreated()
    {
        SYSInfoSystem.Instance().AddBtnCount(EBtnClickCount.EBCC_ActivityBtnCount);
        UIEventListener.Get(m_kBtnCloseCalendar).onClick = OnBtnCloseCalendar;
        UIEventListener.Get(m_kBtnNextWeek).onClick = OnBtnNextWeek;
        UIEventListener.Get(m_kBtnBackWeek).onClick = OnBackWeek;
    }

    protected override void OnFirstFrame() => this.Watch(() => SYSActivitySystem.Instance().GetDirtyFlag(), RefreshUI);

    protected override void OnEveryFrame()
    {
        // Midnight has passed while the current week is shown.
        if (mShowDate.Date.AddDays(1) == Now.Date)
        {
            mShowDate = Now;
            RefreshWeekDate(mShowDate);
        }
    }

    protected void OnTable() => ShowPage(EZhengtaoShowType.EZST_Normal);

    protected void OnMajor() => ShowPage(EZhengtaoShowType.EZST_Importent);

    /// <summary>The back key.</summary>
    protected void OnReturn() => OnBtnCloseCalendar(null);

    /// <summary>Every so many weeks, counted from its first.</summary>
    private static bool RunsInWeekOf(CSVCalendar.Item entry, DateTime date)
    {
        if (entry.nloopNum == 1)
        {
            return true;
        }

        var weeks = (long)(date - UT_TimeSystem.Instance().GetTimeFromString(entry.sloopStart)).TotalSeconds / SecondsPerWeek;
        return entry.nloopNum == 0 ? weeks == 0 : weeks % entry.nloopNum == 0;
    }

    private static int ColumnOf(DateTime date) => ((int)date.DayOfWeek + DaysOfWeek - 1) % DaysOfWeek;

    private static string DateText(DateTime date) =>
        ConstString.LanFormat("UI_Activity_DueDate", date.Year, date.Month, date.Day);

    // 20.3 is half past eight. A float holds a little more or less than the table says.
    private static string TimeText(float time)
    {
        var minutes = (int)MathF.Round(time * 100) % 100;
        return string.Create(CultureInfo.InvariantCulture, $"{(int)time}:{minutes:00}");
    }

    private void ShowPage(EZhengtaoShowType page)
    {
        m_eShowType = page;
        m_kPanelCalendar.SetActive(page == EZhengtaoShowType.EZST_Normal);
        m_kMajorList.Owner.SetActive(page == EZhengtaoShowType.EZST_Importent);
    }
}
