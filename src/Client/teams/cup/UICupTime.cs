using Engine;
using Widgets;

namespace Client;

/// <summary>A label that says when the next step of the cup begins.</summary>
public class UICupTime : Component
{
    private const int SecondsAMinute = 60;

    protected override void OnFirstFrame() =>
        this.Watch(static () => (SYSCompetitor.Instance().StepEnd, UT_TimeSystem.Instance().GetServerTime()), Draw);

    private void Draw()
    {
        var left = SYSCompetitor.Instance().StepEnd - (long)UT_TimeSystem.Instance().GetServerTime();
        Owner.Get<UILabel>()!.text =
            left > 0 ? ConstString.LanFormat("Cup_NextStep", $"{left / SecondsAMinute}:{left % SecondsAMinute:00}") : "";
    }
}
