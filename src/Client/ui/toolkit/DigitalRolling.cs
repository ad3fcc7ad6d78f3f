using System.Collections;
using System.Globalization;
using Engine;
using Widgets;

namespace Client;

/// <summary>Counts the number of the label on its object from one value to another.</summary>
public class DigitalRolling : Component
{
    public enum ShowDiagitalRollingType
    {
        AccordingToTime = 0,
        AccordingToNumber = 1,
    }

    private const float LastWait = 0.2f;

    [Layout] public ShowDiagitalRollingType showType = ShowDiagitalRollingType.AccordingToNumber;
    [Layout] public bool playOnAwake;
    [Layout] public float from, to;
    [Layout] public float delay;
    [Layout] public float duration;

    /// <summary>Steps in a second, when counting by time.</summary>
    [Layout] public int durationSpeed = 10;

    /// <summary>Steps in all, when counting by number.</summary>
    [Layout] public int frequency = 50;

    [Layout] public float frequencySpeed = 0.01f;
    [Layout] public int decimalNum;

    private UILabel? mLabel;
    private Action? CallBack;
    private bool actionLock;
    private float timer;
    private float valueDifference;
    private float currentValue;
    private float showTimer;

    public bool DetectionResult => from < to ? currentValue >= to : currentValue <= to;

    public void PlayAction(Action? call)
    {
        mLabel = Owner.Get<UILabel>();
        CallBack = call;
        if (mLabel == null)
        {
            DebugEx.LogError($"{Owner.Name} has no label to count on");
            return;
        }

        if (from == to)
        {
            Write(from);
            return;
        }

        actionLock = false;
        RunRoutine(nameof(_DelayAction));
    }

    public void StopAction()
    {
        actionLock = false;
        StopRoutines(nameof(_DelayAction));
        StopRoutines(nameof(_showResultFromNumber));
        CallBack?.Invoke();
    }

    public void ShowActionFromNumber() => RunRoutine(nameof(_showResultFromNumber));

    public void ShowActionFromTime()
    {
        var steps = (int)(duration * durationSpeed);
        steps = steps < 1 ? 5 : steps;
        timer = duration / steps;
        valueDifference = (to - from) / steps;
        currentValue = from;
        showTimer = 0;
        actionLock = true;
    }

    protected override void OnFirstFrame()
    {
        if (playOnAwake)
        {
            PlayAction(null);
        }
    }

    protected override void OnEveryFrame()
    {
        if (!actionLock)
        {
            return;
        }

        showTimer += FrameTime.Delta;
        if (showTimer < timer)
        {
            return;
        }

        currentValue += valueDifference;
        if (DetectionResult)
        {
            Write(to);
            StopAction();
            return;
        }

        WriteRounded(currentValue);
        showTimer = 0;
    }

    protected override void OnDestroyed() => StopAction();

    private IEnumerator _DelayAction()
    {
        Write(from);
        yield return new WaitSeconds(delay);
        if (showType == ShowDiagitalRollingType.AccordingToNumber)
        {
            ShowActionFromNumber();
        }
        else
        {
            ShowActionFromTime();
        }
    }

    private IEnumerator _showResultFromNumber()
    {
        var total = to - from;
        var step = total < frequency ? 1 : total / frequency;
        for (var k = 1; frequency != 0; k++)
        {
            var shown = MathF.Min(k * step, total);
            WriteRounded(from + shown);
            yield return new WaitSeconds(frequencySpeed);
            if (shown >= total)
            {
                break;
            }
        }

        yield return new WaitSeconds(LastWait);
    }

    private void Write(float value) => mLabel!.text = value.ToString("#,##0.##", CultureInfo.InvariantCulture);

    private void WriteRounded(float value) => mLabel!.text = value.ToString("N" + decimalNum, CultureInfo.InvariantCulture);
}
