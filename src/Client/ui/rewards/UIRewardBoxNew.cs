using Engine;
using Widgets;

namespace Client;

/// <summary>Small lines about rewards, new ones pushing the older up. They go some seconds after the latest.</summary>
public class UIRewardBoxNew : Component
{
    /// <summary>Seconds of server time.</summary>
    private const int Max_Time = 6;

    [Layout] public UIRewardBoxNewItem m_kItem;
    [Layout] public SceneObject m_kParent;
    [Layout(Optional = true)] public TweenScale? m_kScaleScr;

    private int m_nCurSecond = UT_TimeSystem.Now;

    public void Init(RewardShowData data)
    {
        GetNewMessage(data);
        m_kScaleScr.OrNull()?.Replay();
    }

    public void GetNewMessage(RewardShowData data)
    {
        m_kItem.Owner.SetActive(false);
        if (UITree.Copy(m_kParent, m_kItem.Owner).Get<UIRewardBoxNewItem>() is { } line)
        {
            line.SetData(data);
            m_nCurSecond = UT_TimeSystem.Now;
        }
    }

    public void CloseUI() => Scenes.Destroy(Owner);

    protected override void OnFirstFrame()
    {
        this.Listen<RewardShowData>(MessageName.MN_RewardBoxNew_Update, GetNewMessage);
        this.Listen(MessageName.MN_RewardBoxNew_Hide, CloseUI);
    }

    protected override void OnEveryFrame()
    {
        if (UT_TimeSystem.Now >= m_nCurSecond + Max_Time)
        {
            m_nCurSecond = UT_TimeSystem.Now;
            CloseUI();
        }
    }

    protected override void OnDestroyed() => UIManager.Instance().OnCloseRewardUI();
}
