using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>An event, whose story and rewards a tap opens.</summary>
public class UICupCountryFocusEventItem : Component
{
    private const int Rewards = 4;
    private const float RewardHeight = 70;
    private const float RewardAbove = 34;
    private const float Gap = 36;

    [Layout] public UILabel m_kLBTime;
    [Layout] public UILabel m_kLbTitle;
    [Layout] public UILabel m_kMessage;
    [Layout] public UIWidget m_kBgMessage;
    [Layout] public SceneObject m_kOpenEventFlag;
    [Layout] public UICupCountryFocusEvent m_kCCEvent;
    [Layout] public SceneObject m_kRewardsPanel;
    [Layout] public SceneObject[] m_kGiftObj = [];
    [Layout] public UILabel[] m_GiftNum = [];
    [Layout] public SceneObject m_kBtnReceive;
    [Layout] public UILabel m_kLbReceive;
    [Layout] public SceneObject m_kReceivedTex;

    private Vector3[] m_giftItemPos = [];
    private int m_nIndex;
    private int m_eventID;
    private float m_ItemExpandLength = 49;
    private bool m_canReceive;
    private bool m_nowEvent;
    private int dontNeedShowCount;

    public bool IsOpen => m_kOpenEventFlag.Active;

    public bool HasGift => m_canReceive;

    public void SetData(
        string time, string title, string message, int nIndex, int eventID, bool canReceive, bool nowEvent, int[] gift)
    {
        (m_nIndex, m_eventID, m_canReceive, m_nowEvent) = (nIndex, eventID, canReceive, nowEvent);
        if (gift.Length != Rewards)
        {
            DebugEx.LogError($"事件{nIndex}奖励信息错误");
            return;
        }

        (m_kLBTime.text, m_kLbTitle.text, m_kMessage.text) = (time, title, message);
        m_kMessage.Owner.SetActive(false);
        dontNeedShowCount = gift.Count(static count => count == 0);
        var height = (m_kMessage.TextSize.Y * m_kMessage.Transform.LocalScale.Y) + Gap;
        m_kRewardsPanel.SetActive(false);
        if (dontNeedShowCount < Rewards && (canReceive || nowEvent))
        {
            setRewardPanel(gift);
            height += RewardHeight * ((canReceive ? 1 : 0) + (nowEvent ? 1 : 0));
            m_kRewardsPanel.Transform.LocalPosition = m_kRewardsPanel.Transform.LocalPosition with { Y = RewardAbove - height };
            m_kBtnReceive.SetActive(canReceive && !nowEvent);
        }

        m_ItemExpandLength = Math.Max(height, RewardHeight);
        m_kBgMessage.height = (int)m_ItemExpandLength;
        m_kBgMessage.Owner.SetActive(false);
        m_kOpenEventFlag.SetActive(false);
        m_kReceivedTex.SetActive(false);
        m_kLbReceive.text = ConstString.Lan("UI_CupCountry_Reward");
    }

    /// <summary>Closes the gaps between the rewards that there are.</summary>
    public void setRewardPanel(int[] gift)
    {
        var place = 0;
        foreach (var (kind, reward) in m_kGiftObj.Index())
        {
            reward.SetActive(gift[kind] > 0);
            if (gift[kind] > 0)
            {
                m_GiftNum[kind].text = $"{gift[kind]:N0}";
                reward.Transform.LocalPosition = m_giftItemPos[place++];
            }
        }
    }

    public void OnClick()
    {
        var opens = !IsOpen;
        m_kOpenEventFlag.SetActive(opens);
        m_kMessage.Owner.SetActive(opens);
        m_kBgMessage.Owner.SetActive(opens);
        m_kRewardsPanel.SetActive(opens && (m_canReceive || m_nowEvent) && dontNeedShowCount < Rewards);
        m_kCCEvent.ShowDetail(m_nIndex, opens ? m_ItemExpandLength : -m_ItemExpandLength);
    }

    public void OnClickReceive(SceneObject go) => SYSCupCountrySystem.Instance().ReqReceiveEventReward(m_eventID);

    public void Received()
    {
        if (m_kRewardsPanel.Active)
        {
            m_kLbReceive.text = ConstString.Lan("Received");
            m_kReceivedTex.SetActive(true);
        }
    }

    protected override void OnCreated()
    {
        m_giftItemPos = Array.ConvertAll(m_kGiftObj, static reward => reward.Transform.LocalPosition);
        UIEventListener.Get(m_kBtnReceive).onClick = OnClickReceive;
    }
}
