using Client.Tests.city;
using Engine;
using Shared;
using Widgets;
using Xunit;

namespace Client.Tests.activity;

public sealed class CalendarTests : MainScreenTest
{
    private const int Fair = 99;

    private static UIZhengTao Calendar => Window<UIZhengTao>(FULLSCREENUI.UI_Activity_ZhengTao_Calendar);

    [Fact]
    public void AWeekIsATableInTheOrderOfItsHours()
    {
        Play("demo");
        AddFair();
        TapAndSettle("m_kBtnDailyPlay", "m_kBtnCalendar");
        var lines = Lines();
        Assert.Equal(["Mon", "Tue", "Wed", "Thu", "Fri", "Sat", "Sun"], lines[0].m_kLabWeek.Select(static label => label.text));
        Assert.Equal(["0:00", "", "", "", "9:00", "12:00", "18:00", "20:30", "21:00", "All day"],
            lines.Skip(1).Take(10).Select(static line => line.m_kLabTime.text));
        Assert.Equal(["Fair", "", "Fair", "", "", "", ""],
            lines.Single(static line => line.m_kLabTime.text == "20:30").m_kLabWeek.Select(static label => label.text));
        Assert.Equal("Great events this week: [Guild War, hourly][World Boss, hourly][Country War, hourly]Fair",
            Calendar.m_kLabMajorAct.text);
        Assert.True(Calendar.m_kWeekBg.Active && !Calendar.m_kBtnBackWeek.Active);

        var week = Calendar.m_kLabWeekDate.text;
        Tap(nameof(UIZhengTao.m_kBtnNextWeek));
        Settle();
        Assert.DoesNotContain("Fair", Calendar.m_kLabMajorAct.text, StringComparison.Ordinal);
        Assert.False(Calendar.m_kWeekBg.Active);
        Tap(nameof(UIZhengTao.m_kBtnBackWeek));
        Settle();
        Assert.Equal((week, true), (Calendar.m_kLabWeekDate.text, Calendar.m_kWeekBg.Active));

        // Today's mark stands in its column again.
        var column = lines[0].m_kLabWeek[((int)UT_TimeSystem.ServerTimeToDate().DayOfWeek + 6) % 7];
        Assert.Equal(column.Transform.Position.X, Calendar.m_kWeekBg.Transform.Position.X, 0.001f);
    }

    [Fact]
    public void TheSecondPageLeadsToWhatRunsToday()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_Activity_ZhengTao_Calendar, 0, 0);
        Settle();
        Tap("Majors");
        Settle();
        Assert.Equal(["World Boss", "Country War", "Guild War", "Top Arena"],
            Scenes.All<UIActivityMajorItem>().Select(static row => row.m_kLabDesc.text));

        // Events that are already open name no hour.
        Assert.All(Scenes.All<UIActivityItem>().Where(static row => row.Owner.ActiveInScene),
            static row => Assert.Equal(("All season", ""), (row.m_kLabActivityCost.text, row.m_kLabOpenTime.text)));
        var trial = Scenes.All<UIActivityItem>().Single(static row => row.m_kLabActivity.text == "Trial of the Four");
        trial.OnBtnBG(null);
        Settle();
        Assert.True(Manager.IsUIOpened(FULLSCREENUI.UI_BOSS_CHALLENGE));
    }

    [Fact]
    public void AdvertisementsAreTurnedRoundAndRound()
    {
        Play("demo");
        var window = Manager.ShowUI(FULLSCREENUI.UI_Activity_Advertisement, 0, 0)!.Get<UIActivityAdvertisement>()!;
        window.SetData([109, 101, 130]);
        Settle();
        Assert.Equal([101, 130, 109], window.m_kListActivityItem.Select(static page => page.m_nActivityId));
        foreach (var (button, page) in new[] { ("m_kBtnLeft", 2), ("m_kBtnRight", 0), ("m_kBtnRight", 1) })
        {
            Tap(button);
            Settle();
            Assert.Equal(page, window.m_kListPoint.FindIndex(static dot => dot.Sprite == "friend_btm_01"));
        }

        // One is about a general.
        window.SetData([152]);
        Settle();
        Tap("m_kBtnJoin");
        Settle();
        Assert.Single(Scenes.All<UICardTip>());
        UIBackKey.TapFront();
        Settle();

        window.SetData([]);
        Settle();
        Assert.False(Manager.IsUIOpened(FULLSCREENUI.UI_Activity_Advertisement));
    }

    public override void Dispose()
    {
        CSVCalendar.Instance().m_kItems.Remove(Fair);
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    // Every second week, from this one on.
    private static void AddFair()
    {
        var today = UT_TimeSystem.Instance().GetServerDateTime();
        var monday = today.AddDays(-(((int)today.DayOfWeek + 6) % 7));
        CSVCalendar.Instance().m_kItems.Add(Fair, new CSVCalendar.Item
        {
            id = Fair,
            sname = "Fair",
            bisMajorAct = 1,
            ntime = 20.3f,
            sshowday = "1|0|1|0|0|0|0",
            sloopStart = $"{monday:yyyy|M|d}|0|0|0",
            nloopNum = 2,
        });
    }

    private static List<UIActivityWeekItem> Lines() =>
        [.. Scenes.All<UIActivityWeekItem>().Where(static line => line.Owner.ActiveInScene)
            .OrderByDescending(static line => line.Transform.Position.Y)];
}
