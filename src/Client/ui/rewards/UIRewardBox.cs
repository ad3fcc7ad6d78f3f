using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>Shows what the player has won, twenty things at a time.</summary>
public class UIRewardBox : Component
{
    private const int maxResCount = 20;
    private const float NextPageAfter = 3;
    private const float IconScale = 0.7f;

    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public UILabel m_kTitle;

    public event Action? onClosed;

    private readonly List<UIResIcon> m_kListResIcon = [];
    private readonly List<ResData> m_kListLeftResData = [];
    private readonly float autoCloseTimer = 1.1f;
    private BoxCollider? box;
    private ulong m_lOpenedTime = UT_TimeSystem.Instance().GetServerTime();
    private bool auto;
    private float timer;

    /// <summary>What doesn't fit is taken out of the list and follows by itself.</summary>
    public void SetData(List<ResData> kList, string? title, bool showRareFx, bool autoClose)
    {
        (auto, timer) = (autoClose, 0);
        if (box == null)
        {
            box = m_kBtnClose.Get<BoxCollider>();
        }

        box!.Enabled = !autoClose;
        if (!string.IsNullOrEmpty(title))
        {
            m_kTitle.text = title;
        }

        CloseData();
        Owner.SetActive(true);
        if (kList.Count > maxResCount)
        {
            m_kListLeftResData.AddRange(kList[maxResCount..]);
            kList.RemoveRange(maxResCount, kList.Count - maxResCount);
            CallLater(nameof(SetLeftData), NextPageAfter);
        }

        UIRows.Fill(m_kListResIcon, () => UIIcons.Make(m_kGrid.Owner), kList.Count, (icon, i) =>
        {
            icon.SetResData(kList[i]);
            icon.ShowRareFx(showRareFx);
            icon.SetTip(1, ETipPosititon.ETC_Zero);
            UIMotion.DropSlot(icon.Owner, IconScale, i, kList.Count);
        });
        var hasLines = kList.Count > m_kGrid.PerLine;
        m_kGrid.pivot = hasLines ? UIWidget.Pivot.TopLeft : UIWidget.Pivot.Center;
        m_kGrid.Transform.LocalPosition = hasLines ? new Vector3(-360, 38, 0) : Vector3.Zero;
        m_kGrid.Reposition();
    }

    public void SetClosedHandle(Action act) => onClosed += act;

    /// <summary>The next page.</summary>
    public void SetLeftData()
    {
        List<ResData> page = [.. m_kListLeftResData];
        m_kListLeftResData.Clear();
        SetData(page, null, false, false);
    }

    public void CloseData() => m_kListResIcon.ForEach(static icon => icon.Owner.SetActive(false));

    public void OnClose(SceneObject? go)
    {
        // A box stays for its first second, so that a tap meant for something else doesn't close it.
        if (UT_TimeSystem.Instance().GetServerTime() != m_lOpenedTime)
        {
            if (m_kListLeftResData.Count > 0)
            {
                CancelCalls(nameof(SetLeftData));
                SetLeftData();
                return;
            }

            Owner.SetActive(false);
            ScriptMgr.Instance().CallScript("on_reward_box_closed");
        }

        var closed = onClosed;
        onClosed = null;
        closed?.Invoke();
    }

    protected override void OnSwitchedOn()
    {
        m_lOpenedTime = UT_TimeSystem.Instance().GetServerTime();
        UIManager.Instance().RewardBoxesOpen++;
    }

    protected override void OnSwitchedOff() => UIManager.Instance().RewardBoxesOpen--;

    protected override void OnFirstFrame() => UIEventListener.Get(m_kBtnClose).onClick = OnClose;

    protected override void OnEveryFrame()
    {
        if (auto && (timer += FrameTime.Delta) >= autoCloseTimer)
        {
            OnClose(null);
        }
    }
}
