using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>
/// The notice box: stacks short lines, new ones pushing the older up, and closes some seconds after the latest.
/// With a callback it is a message with a button.
/// </summary>
public class UIMessageBox : Component
{
    /// <summary>Seconds of server time.</summary>
    private const int Max_Time = 3;

    /// <summary>A box of rewards has its headline where notices usually stand, and an open card its figures.</summary>
    private const float UsualPlace = 120, BelowRewards = -210, BelowCards = -254;

    [Layout] public SceneObject m_kMsgObj;
    [Layout] public UILabel m_kLabMain;
    [Layout] public SceneObject m_Button;
    [Layout] public SceneObject m_kExternMsgBtn;
    [Layout] public UILabel m_kBtnText;
    [Layout] public UIMessageBoxItem m_kItem;
    [Layout] public SceneObject m_kParent;
    [Layout(Optional = true)] public TweenScale? m_kScaleScr;

    private OnExternMsgBtnClick? m_kMainBtnFunc;
    private OnExternMsgBtnClick? m_kExternMsgFunc;
    private int m_nCurSecond = UT_TimeSystem.Now;

    public delegate void OnExternMsgBtnClick();

    /// <summary>A message with the extra button, or without a callback a first line.</summary>
    public void Init(string strMainMessage, OnExternMsgBtnClick? kExternFunc, string strExternText, MessageBoxType type)
    {
        Begin(strMainMessage, kExternFunc is not null, type);
        if (kExternFunc is not null)
        {
            m_kLabMain.text = strMainMessage;
        }
        else
        {
            m_kScaleScr.OrNull()?.Replay();
        }

        m_kExternMsgFunc = kExternFunc;
        m_kExternMsgBtn.SetActive(kExternFunc is not null);
        m_kBtnText.text = strExternText;
    }

    /// <summary>A message with the main button, or without a callback a first line.</summary>
    public void Init(string strMainMessage, OnExternMsgBtnClick? kBtnFunc, MessageBoxType type)
    {
        Begin(strMainMessage, kBtnFunc is not null, type);
        m_kExternMsgBtn.SetActive(false);
        m_kLabMain.text = strMainMessage;
        m_kMainBtnFunc = kBtnFunc;
    }

    public void Init(string strMainMessage, MessageBoxType type) => Init(strMainMessage, null, "", type);

    /// <summary>Adds a line, and starts the box's time again.</summary>
    public void GetNewMessage(string strMsg, MessageBoxType type)
    {
        m_kItem.Owner.SetActive(false);
        if (UITree.Copy(m_kParent, m_kItem.Owner).Get<UIMessageBoxItem>() is { } line)
        {
            line.SetData(strMsg, type);
            m_nCurSecond = UT_TimeSystem.Now;
        }
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_Button).onClick += Press;
        UIEventListener.Get(m_kExternMsgBtn).onClick += Press;
        this.Listen<string, MessageBoxType>(MessageName.MN_MessageBox_Update, GetNewMessage);
    }

    protected override void OnEveryFrame()
    {
        var isCovered = UIManager.Instance().IsRewardUIOpen() || UIManager.Instance().RewardBoxesOpen > 0;
        m_kParent.Transform.LocalPosition =
            new Vector3(0, isCovered ? BelowRewards : UIReading.IsOpen ? BelowCards : UsualPlace, 0);

        // A logout brings back the device's own clock, which may be behind the server's.
        m_nCurSecond = Math.Min(m_nCurSecond, UT_TimeSystem.Now);
        if (UT_TimeSystem.Now >= m_nCurSecond + Max_Time)
        {
            m_nCurSecond = UT_TimeSystem.Now;
            Press(m_kExternMsgBtn);
        }
    }

    protected override void OnDestroyed()
    {
        UIManager.Instance().OnCloseMessageUI();
        if (m_kExternMsgFunc is not null)
        {
            // It went with its scene, and whoever waits for its end would wait for good.
            UIManager.Instance().OnCloseMessageUIOnlyOne();
        }
    }

    protected void OnReturn() => Scenes.Destroy(Owner);

    private void Begin(string message, bool hasButton, MessageBoxType type)
    {
        if (!hasButton)
        {
            GetNewMessage(message, type);
        }

        m_kMsgObj.SetActive(hasButton);
    }

    private void Press(SceneObject button)
    {
        if (button == m_kExternMsgBtn)
        {
            Call(ref m_kExternMsgFunc);
        }
        else if (button == m_Button)
        {
            Call(ref m_kMainBtnFunc);
        }

        Scenes.Destroy(Owner);
    }

    private static void Call(ref OnExternMsgBtnClick? callback)
    {
        var called = callback;
        callback = null;
        called?.Invoke();
    }
}
