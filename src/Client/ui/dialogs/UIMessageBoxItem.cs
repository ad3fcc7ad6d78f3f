/*
 * Shows one message in either a normal or an advanced look. SetData stores the type, fills the
 * matching label and replays the scale tween; the first frame then shows that look's label and
 * background, fits the background to the text and starts listening for MN_MessageBox_Update. Each
 * such message moves the line up by Step.
 */
using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>A line of the notice box. It pops in and slides up whenever another line arrives.</summary>
public class UIMessageBoxItem : Component
{
    [Layout] public UILabel m_kNomalLabContent;
    [Layout] public UIWidget m_kNomalBg;
    [Layout] public UILabel m_kAdvLabContent;
    [Layout] public UIWidget m_kAdvBg;
    [Layout] public TweenScale m_kTwScale;
    [Layout] public TweenMove m_kTwPos;
    public MessageBoxType m_mType;

    /// <summary>
    /// A normal text 30 high gives a background of 50, so the line moves by 65.
    /// </summary>
    private float Step => m_mType == MessageBoxType.Advanced ? m_kAdvBg.height - 93 : m_kNomalBg.height + 15;

    public void SetData(string strContent, MessageBoxType type)
    {
        m_mType = type;
        (type == MessageBoxType.Advanced ? m_kAdvLabContent : m_kNomalLabContent).text = strContent;
        Owner.SetActive(true);
        m_kTwScale.Replay();
    }

    /// <summary>
    /// The distance comes from this line's own background, not from the text that arrives.
    /// </summary>
    public void UpdatePosition(string strContent, MessageBoxType type)
    {
        m_kTwPos.from = Transform.LocalPosition;
        m_kTwPos.to = Transform.LocalPosition + new Vector3(0, Step, 0);
        m_kTwPos.Replay();
    }

    protected override void OnFirstFrame()
    {
        var isAdvanced = m_mType == MessageBoxType.Advanced;
        m_kNomalLabContent.Owner.SetActive(!isAdvanced);
        m_kNomalBg.Owner.SetActive(!isAdvanced);
        m_kAdvLabContent.Owner.SetActive(isAdvanced);
        m_kAdvBg.Owner.SetActive(isAdvanced);
        if (isAdvanced)
        {
            m_kAdvBg.width = m_kAdvLabContent.width + 100;
        }
        else
        {
            m_kNomalBg.SetSize(m_kNomalLabContent.width + 100, m_kNomalLabContent.height + 20);
        }

        this.Listen<string, MessageBoxType>(MessageName.MN_MessageBox_Update, UpdatePosition);
    }
}
