using System.Globalization;
using Engine;
using Widgets;

namespace Client;

/// <summary>A number field with a minus and a plus button, kept within its range.</summary>
public class UIInputNumber : Component
{
    [Layout] public UITextInput mInput;
    [Layout] public SceneObject subBtn;
    [Layout] public SceneObject addBtn;
    [Layout] public int minNum = 1;
    [Layout] public int maxNum = int.MaxValue;

    /// <summary>Shown when a button meets the end of the range.</summary>
    public string? minNotice;

    public string? maxNotice;
    public Action<int>? onValueChangedFunc;

    private UIWidget? subBtnTex;

    /// <summary>The text in the field is brought within the new range when it next changes.</summary>
    public void SetParam(int max, int min, string? minNote, string? maxNote, Action<int>? func) =>
        (maxNum, minNum, minNotice, maxNotice, onValueChangedFunc) = (max, min, minNote, maxNote, func);

    public int GetValue() =>
        int.TryParse(mInput.value, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : minNum;

    protected override void OnCreated()
    {
        subBtnTex = subBtn.GetBelow<UIWidget>(true);
        Show(minNum);
        mInput.changed.Add(OnChanged);
        UIEventListener.Get(subBtn).onClick = _ => OneLess();
        UIEventListener.Get(addBtn).onClick = _ => OneMore();
    }

    protected override void OnDestroyed() => mInput.OrNull()?.changed.Remove(OnChanged);

    private void OneLess()
    {
        var next = (long)GetValue() - 1;
        if (next >= minNum)
        {
            Show(next);
        }
        else
        {
            Tell(minNotice);
        }
    }

    private void OneMore()
    {
        var next = (long)GetValue() + 1;
        if (next <= maxNum || string.IsNullOrEmpty(maxNotice))
        {
            Show(next);
        }
        else
        {
            Tell(maxNotice);
        }
    }

    private void OnChanged()
    {
        long.TryParse(mInput.value.Replace("-", "", StringComparison.Ordinal), NumberStyles.None, CultureInfo.InvariantCulture,
            out var typed);
        var number = (int)Math.Max(Math.Min(typed, maxNum), minNum);
        subBtnTex!.Greyed = number == minNum;
        Show(number);
        onValueChangedFunc?.Invoke(number);
    }

    private static void Tell(string? notice)
    {
        if (!string.IsNullOrEmpty(notice))
        {
            SYSInfoSystem.Toast(notice);
        }
    }

    private void Show(long number) => mInput.value = number.ToString(CultureInfo.InvariantCulture);
}
