using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>A line about a reward.</summary>
public class UIRewardBoxNewItem : Component
{
    private const int Max_Count = 3;

    [Layout] public UIWidget m_kNomalBg;
    [Layout] public UILabel m_kLabContent;
    [Layout] public UIPicture m_kResIcon;
    [Layout] public UILabel m_kLabCount;
    [Layout] public TweenScale m_kTwScale;
    [Layout] public TweenMove m_kTwPos;

    private int m_nCurCounIndex;

    public void SetData(RewardShowData data)
    {
        m_kLabContent.text = data.strContent;
        m_kLabCount.text = StringHelper.Times(data.count);
        RenderUtility.LoadUITextureColored(m_kResIcon, data.strRes, true);
        Owner.SetActive(true);
        m_kTwScale.Replay();
    }

    /// <summary>One step up; out of the third place the line goes.</summary>
    public void UpdatePosition(RewardShowData data)
    {
        if (++m_nCurCounIndex >= Max_Count)
        {
            Scenes.Destroy(Owner);
        }

        m_kTwPos.from = Transform.LocalPosition;
        m_kTwPos.to = Transform.LocalPosition + new Vector3(0, m_kNomalBg.height + 5, 0);
        m_kTwPos.Replay();
    }

    protected override void OnFirstFrame() => this.Listen<RewardShowData>(MessageName.MN_RewardBoxNew_Update, UpdatePosition);
}
