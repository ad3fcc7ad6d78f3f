using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>
/// A fight that the server fights alone: the choice, the wait and the outcome.
/// Whoever opens it says what the buttons do.
/// </summary>
public class UIAutoFightResult : UIScriptBase
{
    private const float Patience = 10;
    private const float ButtonStep = 150;

    [Layout] public SceneObject m_kSelectPanel;
    [Layout] public SceneObject m_kFightPanel;
    [Layout] public SceneObject m_kResultPanel;
    [Layout] public UILabel m_kLabResultTitle;
    [Layout] public UILabel m_kLabResultTip;
    [Layout] public SceneObject[] m_kActions = [];
    [Layout] public UILabel[] m_kLabActions = [];

    public delegate void OnConfirm();

    public delegate void OnAuto();

    public event OnConfirm? m_eventOnConfirm;
    public event OnAuto? m_eventOnAuto;

    public void SetData(string? title) => m_kLabResultTitle.text = title ?? "";

    public void ShowSelectView() => Show(m_kSelectPanel);

    public void StartAutoFight()
    {
        Show(m_kFightPanel);
        CallLater(nameof(ReturnSelectView), Patience);
    }

    /// <summary>No outcome has come.</summary>
    public void ReturnSelectView() => ShowSelectView();

    public void ShowResult(bool bWin)
    {
        Show(m_kResultPanel);
        m_kLabResultTip.text = ConstString.Lan(bWin ? "UI_Auto_Fight_Tip006" : "UI_Auto_Fight_Tip008");
        m_kActions[0].SetActive(!bWin);
        m_kActions[1].Transform.LocalPosition = new Vector3(bWin ? ButtonStep / 2 : ButtonStep, 0, 0);
        m_kLabActions[0].text = ConstString.Lan("UI_Auto_Fight_Tip002");
        m_kLabActions[1].text = ConstString.Lan(bWin ? "UI_Auto_Fight_Tip007" : "UI_Auto_Fight_Tip009");
    }

    public void onConfirm()
    {
        m_eventOnConfirm?.Invoke();
        OnCloseUI();
    }

    public void onAuto() => m_eventOnAuto?.Invoke();

    public void OnCloseUI()
    {
        // The window may be used again, by another opener.
        (m_eventOnConfirm, m_eventOnAuto) = (null, null);
        SYSInfoSystem.Instance().SetAutoFightAnimationPlaying(false);
        UIManager.Instance().CloseUI(FULLSCREENUI.UI_Auto_Fight_Result);
    }

    protected void OnReturn() => OnCloseUI();

    protected override void OnSwitchedOn() => ShowSelectView();

    protected override void OnFirstFrame()
    {
        this.Watch(() => m_strParam1, () => SetData(m_strParam1));
        this.Listen<bool>(MessageName.MN_AutoFightShowResult, ShowResult);
        this.Listen(MessageName.MN_AutoFightStart, StartAutoFight);
    }

    private void Show(SceneObject panel)
    {
        CancelCalls(nameof(ReturnSelectView));
        m_kSelectPanel.SetActive(panel == m_kSelectPanel);
        m_kFightPanel.SetActive(panel == m_kFightPanel);
        m_kResultPanel.SetActive(panel == m_kResultPanel);
        SYSInfoSystem.Instance().SetAutoFightAnimationPlaying(panel == m_kFightPanel);
    }
}

/// <summary>The din of a fight, for as long as its object is shown.</summary>
public class UIAutoFightAudio : Component
{
    protected override void OnSwitchedOn() => AudioPlayer.Play(AUDIO_TYPE.AT_AutoFight, "Audio/UIAudio/AutoFight", true, 1, null);

    protected override void OnSwitchedOff() => AudioPlayer.Stop(AUDIO_TYPE.AT_AutoFight);
}
