/*
 * Shows the tips one after another in a bubble that opens, types its text and waits for a click.
 * Init loads the texts and must run first; StartTalk and OnBtnClick then fold the bubble and raise
 * m_nCurFlag. OpenBubble sees the raised flag, grows the bubble and calls ShowText, and
 * WatchTyping notices the end of the typing and moves on to the next tip.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>The speech bubble whose tips type themselves while the boot runs.</summary>
public partial class UIGameInit
{
    private const int Max_Content_Num = 50;
    private const int GrowthSteps = 10;
    private const int StepsPerSecond = 60;

    private static readonly Vector3 _folded = new(0.01f, 0.01f, 1);

    private readonly int m_nSpeed = 30;
    private readonly int fDefaultX = 462;
    private readonly int fDefaultY = 130;
    private readonly List<string> kDialogList = [];
    private bool m_bInit;
    private float m_fInitTime;
    private int m_nIndex;
    /// <summary>
    /// Anything but m_nDialogFlag means a bubble is waiting to open; OpenBubble sets it back,
    /// however often it was raised.
    /// </summary>
    private int m_nCurFlag;
    private const int m_nDialogFlag = 0;
    private bool bIsTalking;

    public void Init()
    {
        m_bInit = true;
        for (var i = 1; i <= Max_Content_Num; i++)
        {
            // The keys run from 01 to 50 with two digits.
            kDialogList.Add(ConstString.Lan("UI_LoginTalk_Content" + i.ToString("D2", CultureInfo.InvariantCulture)));
        }

        m_kPanelTalk.SetActive(kDialogList[0].Length > 0);
        StartTalk();
    }

    public void StartTalk()
    {
        if (!m_bEndFlag)
        {
            ShowUIGAMEINIT(true);
            m_kTalkBgL.Transform.LocalScale = _folded;
            m_nCurFlag++;
        }
    }

    public void ShowText()
    {
        m_kLabContent.Owner.SetActive(false);
        m_kLabContent.text = kDialogList[m_nIndex];
        TextTyper.Begin(m_kLabContent.Owner, m_nSpeed);
        m_kLabContent.Owner.SetActive(true);
        bIsTalking = true;
    }

    /// <summary>
    /// After the last tip, index 49, comes 0 again; an empty list would make the remainder throw.
    /// </summary>
    public void AddIndex() => m_nIndex = (m_nIndex + 1) % kDialogList.Count;

    public void OnBtnClick(SceneObject go)
    {
        // Clicks during typing are ignored, so a tip can't be cut short.
        if (!bIsTalking)
        {
            m_kLabContent.text = "";
            m_kTalkBgL.Transform.LocalScale = _folded;
            m_nCurFlag++;
        }
    }

    private void OpenBubble()
    {
        if (m_nCurFlag == m_nDialogFlag)
        {
            return;
        }

        var bubble = m_kTalkBgL.Get<UIWidget>()!;
        bubble.Transform.LocalScale = Vector3.One;

        // It opens as quickly where frames are slow: nobody should look at an empty bubble.
        var steps = Math.Max(1, (int)MathF.Round(FrameTime.RealDelta * StepsPerSecond));
        // A step adds 462 / 10 = 46 to the width and 13 to the height; a frame of 1/30 second
        // counts as two steps, so 92 and 26.
        bubble.SetSize(bubble.width + (fDefaultX / GrowthSteps * steps), bubble.height + (fDefaultY / GrowthSteps * steps));
        // The width alone decides when the bubble is open, and the exact size then removes any
        // overshoot.
        if (bubble.width >= fDefaultX)
        {
            // Later tips open the bubble at its full size.
            bubble.SetSize(fDefaultX, fDefaultY);
            m_nCurFlag = m_nDialogFlag;
            ShowText();
        }
    }

    private void WatchTyping()
    {
        // The missing TextTyper component is the sign that typing has ended; clearing bIsTalking
        // makes clicks count again.
        if (bIsTalking && m_kLabContent.Owner.Get<TextTyper>() is null)
        {
            bIsTalking = false;
            AddIndex();
        }
    }
}
