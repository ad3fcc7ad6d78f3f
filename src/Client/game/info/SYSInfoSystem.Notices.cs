using Engine;
using Shared;

namespace Client;

/// <summary>Waiting toasts, questions, guide notices and reward popups of scripts, shown one at a time.</summary>
public partial class SYSInfoSystem
{
    public bool m_bShowUIMessage;
    public float m_fShowUIMessageTime;

    private readonly List<ConfirmAskInfo> m_kImmediateConfirmList = [];
    internal readonly List<(string Text, MessageBoxType Type)> _toasts = [];
    private readonly Queue<RewardShowData> m_kRewardBoxList = [];
    private readonly Queue<GuideNotice> m_kGuideNoticeList = [];
    private bool canShowReward = true;
    private bool m_bGuideNoticeOpen;

    internal static void Toast(string text) => Instance().AddUIMessageNotice(text, MessageBoxType.Normal);

    internal static void ToastKey(string key) => Toast(ConstString.Lan(key));

    /// <summary>Says that a system is closed, and when it opens.</summary>
    internal static void ToastClosed(string key, ELimitIndex system) =>
        Toast($"{ConstString.Lan(key)}\n{Instance().GetSystemOpenDesc((int)system)}");

    /// <summary>Queues a toast, unless the same text waits already.</summary>
    public void AddUIMessageNotice(string str, MessageBoxType type) =>
        AddUIMessageNotice(str, !_toasts.Exists(toast => toast.Text == str), type);

    public void AddUIMessageNotice(string str, bool bFlag, MessageBoxType type)
    {
        if (bFlag)
        {
            _toasts.Add((str, type));
        }
    }

    /// <summary>A toast for developers.</summary>
    public void ShowDebugInfo(string strContent)
    {
        if (SYSServerSystem.Instance().BeConnectLan)
        {
            Toast("DebugEx : " + strContent);
        }
    }

    public void SetShowUIManage(bool bSetShow) => m_bShowUIMessage = bSetShow;

    public void AddConfirmObj(ConfirmAskInfo? objInfo)
    {
        if (objInfo is not null && !m_kImmediateConfirmList.Exists(waiting => waiting.m_strNotice == objInfo.m_strNotice))
        {
            m_kImmediateConfirmList.Add(objInfo);
        }
    }

    public void ClearConfirmList() => m_kImmediateConfirmList.Clear();

    public void AddUIRewardNotice(string content, string res, int count) =>
        m_kRewardBoxList.Enqueue(new RewardShowData { strContent = content, strRes = res, count = count });

    public void SetCanShowRewardNotice(bool show)
    {
        canShowReward = show;
        if (!show)
        {
            DebugEx.LogError("关闭了奖励弹框显示");
            MessageHelper.Broadcast(MessageName.MN_RewardBoxNew_Hide);
        }
    }

    public bool HasGuideNotice => m_bGuideNoticeOpen || m_kGuideNoticeList.Count > 0;

    public void AddGuideNotice(GuideNotice notice) => m_kGuideNoticeList.Enqueue(notice);

    public void AddGuideNotice(string strTexPath, string strName, string strContent, string strVoicePath) =>
        AddGuideNotice(new GuideNotice
        {
            m_strTexName = strTexPath,
            m_strTitleName = strName,
            m_strContent = strContent,
            m_strVoice = strVoicePath,
        });

    public void SetGuideNoticeFlag(bool flag) => m_bGuideNoticeOpen = flag;

    public bool GetGuideNoticeFlag() => m_bGuideNoticeOpen;

    public void UpdataConfirmInfo()
    {
        if (m_kImmediateConfirmList is not [var question, ..] || IsHeld(m_kObjNoticeUI)
            || UIManager.Instance().IsConfirmAskUIOpen())
        {
            return;
        }

        SYSGuildTeamBattleSystem.Instance().m_nInviteTeamId = question.m_nParam1;
        UIManager.Instance().ShowConfirmAskUI(question.m_strNotice ?? "", question.m_fConfirm, question.m_fRefuse)
            ?.Get<UIMessageBoxConfirm>()?.ComeUnasked();
        m_kImmediateConfirmList.RemoveAt(0);
    }

    private void UpdataUIMessageNoticeInfo()
    {
        // What is shown while a scene loads goes unread.
        if (_toasts is not [var (text, type), ..] || UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_Dialog, true)
            || Game.Instance()?.IsLoadingScene() == true)
        {
            return;
        }

        if (UIManager.Instance().IsMessageUIOpen())
        {
            MessageHelper.Broadcast(MessageName.MN_MessageBox_Update, text, type);
        }
        else
        {
            UIManager.Instance().ShowMessageUI(text, type);
            m_bShowUIMessage = true;
            m_fShowUIMessageTime = FrameTime.Now;
        }

        _toasts.RemoveAt(0);
    }

    private void _updateGuideNotice()
    {
        if (m_bGuideNoticeOpen || m_kGuideNoticeList.Count == 0
            || Make<UIGuideNotice>("Prefab/UI_GuideNotice_Prefab") is not { } window)
        {
            return;
        }

        m_bGuideNoticeOpen = true;
        window.SetData(m_kGuideNoticeList.Dequeue());
    }

    private void UpdataUIRewardInfo()
    {
        if (!canShowReward || !m_kRewardBoxList.TryDequeue(out var reward))
        {
            return;
        }

        if (UIManager.Instance().IsRewardUIOpen())
        {
            MessageHelper.Broadcast(MessageName.MN_RewardBoxNew_Update, reward);
        }
        else
        {
            UIManager.Instance().ShowRewardUI(reward);
        }
    }

    /// <summary>
    /// Popups wait while theirs is still up, a scene loads, or the guide or a dialogue has the player's attention.
    /// </summary>
    private static bool IsHeld(Component? popup) =>
        popup.OrNull()?.Owner.Active == true
        || Game.Instance()?.IsLoadingScene() == true
        || UIMain.IsOnGuideUI()
        || UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_Dialog, true);
}
