using System.Collections;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>What the buttons around the maps do.</summary>
public partial class UIDispatch
{
    private const int ShownFor = 3;
    private const int HiddenFor = 2;
    private const int DepthOfQuestions = 2;

    public void OnAutoDispatchConfirm() => Roads.OnReqAutoDispatch();

    public void OnCloseAskUI() => UIManager.Instance().OnCloseConfirmAskUI();

    /// <summary>Lights the event button up again and again.</summary>
    public IEnumerator ShowFx()
    {
        while (true)
        {
            yield return new WaitSeconds(ShownFor);
            CardLook.Replay(m_kEventListFx);
            yield return new WaitSeconds(HiddenFor);
        }
    }

    private void HookButtons()
    {
        UIEventListener.Get(m_kBtnLeft).onClick = _ => ChangeMap(m_nCurMapId - 1);
        UIEventListener.Get(m_kBtnRight).onClick = _ => ChangeMap(m_nCurMapId + 1);
        UIEventListener.Get(m_kBtnAuto).onClick = _ => OnAutoSelect();
        UIEventListener.Get(m_kBtnSelect).onClick = _ => OnSelectCard();
        UIEventListener.Get(m_kEvent).onClick = _ => OnShowEvent();
        UIEventListener.Get(m_kBtnRecord).onClick = _ => OnRecord();
        UIEventListener.Get(m_kSMarket).onClick = _ => OnOpenSmarket();
        UIEventListener.Get(m_kHelp).onClick = _ => OnHelp();
        UIEventListener.Get(m_kClose).onClick = static _ => OnClose();
    }

    private static void OnClose() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Dispatch);

    private void ChangeMap(int map) => MoveToMapById(map);

    private void ShowEventButton(bool hasEvent)
    {
        if (hasEvent != m_kEvent.Active)
        {
            m_kEvent.SetActive(hasEvent);
            StopRoutines(nameof(ShowFx));
            if (hasEvent)
            {
                RunRoutine(nameof(ShowFx));
            }
        }
    }

    private void OnSelectCard()
    {
        if (CheckMapOpenState())
        {
            m_kSelectCardPanel.Owner.SetActive(true);
            m_kSelectCardPanel.SetData(m_nCurMapId);
        }
        else
        {
            SYSInfoSystem.Toast(ConstString.LanFormat("UI_Dispatch_NotOpen", Roads.GetMapZhanLiLimit(m_nCurMapId)));
        }
    }

    private void OnAutoSelect()
    {
        var question = ConstString.LanFormat("UI_Dispatch_Auto", Roads.GetMaxCardCount() - Roads.GetAccreditCardNum());
        RaiseOver(UIManager.Instance().ShowConfirmAskUI(question, OnAutoDispatchConfirm, OnCloseAskUI));
    }

    private void OnShowEvent()
    {
        m_kEventPanel.Owner.SetActive(true);
        m_kEventPanel.RefreshUI();
    }

    private void OnRecord() => m_kRecordPanel.Owner.SetActive(true);

    private void OnOpenSmarket() =>
        RaiseOver(UIManager.Instance().ShowUI(FULLSCREENUI.UI_SMarket, false, (int)EMarket.Dispatch, 0, null, null));

    private void OnHelp()
    {
        if (UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, (int)UIHelp.HelpItem.HI_Dispatch, 0, null, null) != null)
        {
            m_kWarriorsLog.Owner.SetActive(!m_kWarriorsLog.Owner.Active);
        }
    }

    private void RaiseOver(SceneObject? window) =>
        UIManager.Instance().SetDepth(window, UIManager.Instance().GetDepth(Owner) + DepthOfQuestions);
}
