using Client.Tests.city;
using Engine;
using Widgets;
using Xunit;

namespace Client.Tests.activity;

public sealed class CalendarTests : MainScreenTest
{
    private static UIZhengTao Calendar => Window<UIZhengTao>(FULLSCREENUI.UI_Activity_ZhengTao_Calendar);

    [Fact]
    public void AWeekIsATableInTheOrderOfItsHours()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_Activity_ZhengTao_Calendar, 0, 0);
        Settle();
        var lines = Lines();
        Assert.Equal(["Mon", "Tue", "Wed", "Thu", "Fri", "Sat", "Sun"], lines[0].m_kLabWeek.Select(static label => label.text));
        var hours = lines.Skip(1).Select(static line => line.m_kLabTime.text).ToList();
        Assert.Equal(["5:00", "12:00", "12:30"], hours.Take(3));
        Assert.Equal(["Country War", "", "Country War", "", "Country War", "", ""], lines.Single(static line => line.m_kLabTime.text == "20:30").m_kLabWeek.Select(static label => label.text));
        Assert.True(Calendar.m_kWeekBg.Active && !Calendar.m_kBtnBackWeek.Active);

        // Every second week only.
        var hasTopTeams = Calendar.m_kLabMajorAct.text.Contains("Top Teams", StringComparison.Ordinal);
        var week = Calendar.m_kLabWeekDate.text;
        Tap(nameof(UIZhengTao.m_kBtnNextWeek));
        Settle();
        Assert.Equal(!hasTopTeams, Calendar.m_kLabMajorAct.text.Contains("Top Teams", StringComparison.Ordinal));
        Assert.False(Calendar.m_kWeekBg.Active);
        Tap(nameof(UIZhengTao.m_kBtnBackWeek));
        Settle();
        Assert.Equal((week, true), (Calendar.m_kLabWeekDate.text, Calendar.m_kWeekBg.Active));
    }

    [Fact]
    public void TheSecondPageLeadsToWhatRunsToday()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_Activity_ZhengTao_Calendar, 0, 0);
        Settle();
        Tap("Majors");
        Settle();
        Assert.Equal(["World Boss", "Country War", "Guild War", "Top Arena"], Scenes.All<UIActivityMajorItem>().Select(static row => row.m_kLabDesc.text));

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

        window.SetData([]);
        Settle();
        Assert.False(Manager.IsUIOpened(FULLSCREENUI.UI_Activity_Advertisement));
    }

    private static List<UIActivityWeekItem> Lines() =>
        [.. Scenes.All<UIActivityWeekItem>().Where(static line => line.Owner.ActiveInScene).OrderByDescending(static line => line.Transform.Position.Y)];
}
