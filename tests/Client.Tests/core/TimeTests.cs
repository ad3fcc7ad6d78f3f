/*
 * Checks the server clock, its day and countdown arithmetic, the conversion of dates, and the
 * timers. _clock is new for each test, takes its time from the event in PlayerData and runs on
 * with the ticks. TimerManager is static and does not run by itself here: the local Step moves the
 * frame time with Tick and then calls TimerManager.Update.
 */
using Engine;
using Shared;
using velmorprotocol;
using Xunit;

namespace Client.Tests.core;

public sealed class TimeTests : ClientTest
{
    private readonly UT_TimeSystem _clock = new();

    [Fact]
    public void TakesTheServersTime()
    {
        const ulong now = 1_900_000_000;
        // The time is the first of the two long values; with only one of them the event is
        // ignored.
        GameEvent told = new() { intparam = [8], int64param = [(long)now, 86400] };
        PlayerData.Instance().m_kGameEvent = told;
        int announced = 0;
        MessageHelper.AddListener(MessageName.MN_SETSERVERTIME, () => announced++);

        _clock.OnServerTime();
        Assert.True(_clock.IsUpdatedServerTime());
        Assert.Equal((now, 60), (_clock.GetServerTime(), _clock.GetServerTimeSpan(now - 60)));
        // Three ticks of one second carry the clock on without another event.
        Tick(3, 1);
        Assert.Equal(now + 3, _clock.GetServerTime());

        // A half-filled event leaves the clock alone.
        told.int64param = [1];
        _clock.OnServerTime();
        Assert.Equal((now + 3, 1), (_clock.GetServerTime(), announced));
    }

    [Fact]
    public void CountsDaysFromTheWorldsBirth()
    {
        // Days are counted from this second and not from midnight: the first runs from 1000 to
        // 87399. Times before it belong to no day, so 999 is not even on the same day as itself.
        _clock.m_uiWorldBornDate = 1000;
        Assert.True(_clock.IsSameDay(1000, 1000 + 86399));
        Assert.False(_clock.IsSameDay(1000 + 86399, 1000 + 86400));
        Assert.False(_clock.IsSameDay(999, 999));
        // An offset of an hour moves the border between days, so these neighbouring seconds now
        // fall together.
        Assert.True(_clock.IsSameDayByOffset(1000 + 86399, 1000 + 86400, 3600));
        // A period of seven days has 604800 seconds, more than the 600000 between the two.
        Assert.True(_clock.IsSamePeriodByOffset(1000, 1000 + 600000, 0, 7 * 86400));
    }

    [Fact]
    public void WritesCountdowns()
    {
        ConstString.Initialise(
            "h\nh\nh\n,UT_TIME_END,over\n" + string.Concat(((string[])["Day", "Hour", "Minute", "Second"]).Select(static unit =>
                $",UT_TIME_LEFT_{unit.ToUpperInvariant()},{{0}} {unit}\n")),
            true);
        // One day, three hours, no minutes and 59 seconds, 97259 in all.
        int left = 86400 + 3 * 3600 + 59;
        // Only the largest unit that isn't zero is written. Without seconds, 59 of them count as a
        // full minute, and a negative rest is over.
        Assert.Equal(("1 Day", "3 Hour", "59 Second", "1 Minute", "over"), (
            _clock.FormatCountdown(left, true), _clock.FormatCountdown(left - 86400, true), _clock.FormatCountdown(59, true),
            _clock.FormatCountdown(59, false), _clock.FormatCountdown(-5, true)));
        // This form leaves out units of zero, while the next one keeps "0 Minute" and stops before
        // the seconds.
        Assert.Equal("1 Day3 Hour59 Second", _clock.FormatCountdownMutil(left, true));
        Assert.Equal("1 Day3 Hour0 Minute", _clock.FormatCountdownPlus(left, false, false));
        // Hours run past 24, as 86400 + 10800 seconds make 27.
        Assert.Equal(("", "27:00:59", "00:59", "59:59"), (
            UT_TimeSystem.GetFormatTime(0), UT_TimeSystem.GetFormatTime((ulong)left), UT_TimeSystem.GetFormatTimeByMinPlus(59),
            UT_TimeSystem.GetFormatTimeByMinPlus(3599)));
    }

    [Fact]
    public void DatesAndSecondsMatch()
    {
        ulong seconds = DateTimeEx.ToTimestamp("2019|5|1|10|0|7");
        Assert.Equal(new DateTime(2019, 5, 1, 10, 0, 7), UT_TimeSystem.CTimeToDate(seconds));
        Assert.Equal("2019/05/01 10:00", UT_TimeSystem.FormatTime(seconds, UT_TimeSystem.DayAndTime));
        // The number is that moment in UTC, so the machine's time zone must not matter.
        Assert.Equal(1556704800, CSVUtility.GetTimeStamp("2019-05-01 10:00:00"));
        Assert.Equal(1556704800, CSVUtility.GetTimeStamp("1556704800"));
    }

    [Fact]
    public void TimersRunWhileTheirOwnersLive()
    {
        Errors.Expect("已在运行中");
        SceneObject owner = new("owner");
        List<string> calls = [];
        TimerManager.AddTimer(owner, "each", 0.25f, () => calls.Add("each"), false);
        TimerManager.AddTimer(owner, "once", 0.25f, () => calls.Add("once"), true);
        // The key is still running, so this timer is refused with the expected error.
        TimerManager.AddTimer(owner, "once", 0.1f, () => calls.Add("never"), true);
        Step(6);
        Assert.Equal(["each", "once", "each"], calls);

        // A stopped timer's key is free again.
        TimerManager.AddTimer(owner, "once", 0.05f, () => TimerManager.RemoveTimer("each"), true);
        // The new timer removes "each" before its next round, so the count stays at 3.
        Step(4);
        Assert.Equal(3, calls.Count);

        // A timer that replaces itself by another leaves the other one running.
        TimerManager.AddTimer(owner, "first", 0.05f, () =>
        {
            TimerManager.RemoveTimer("first");
            TimerManager.AddTimer(owner, "next", 0.05f, () => calls.Add("next"), true);
        }, true);
        Step(3);
        Assert.Equal("next", calls[^1]);

        TimerManager.AddTimer(owner, "orphan", 0.05f, () => calls.Add("orphan"), false);
        // Destroying the owner silences its timers without a call to RemoveTimer.
        Scenes.DestroyNow(owner);
        Step(2);
        Assert.DoesNotContain("orphan", calls);
        // The manager is static, so timers left here would run on into other tests.
        TimerManager.RemoveAllTimer();

        static void Step(int frames)
        {
            for (; frames > 0; frames--)
            {
                Tick();
                TimerManager.Update();
            }
        }
    }
}
