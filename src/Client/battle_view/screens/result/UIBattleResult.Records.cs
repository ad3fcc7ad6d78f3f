using Engine;
using Shared;
using Widgets;

namespace Client;

// Saving and publishing the battle's record.
public partial class UIBattleResult
{
    [Layout] public SceneObject m_kBtnPublish;
    [Layout] public SceneObject m_kBtnSave;

    /// <summary>Tells developers that they play on one of their own servers.</summary>
    [Layout] public UILabel m_kLabDebug;

    private bool m_bSaved;

    /// <summary>A win over a real player can be saved and published; the replay of one's own battle can be published.</summary>
    public void ShowReplayBtn()
    {
        HideReplayBtn(true);
        m_kLabDebug.Owner.SetActive(!Battle.m_bDemon && SYSServerSystem.Instance().BeConnectLan);
        if (!ELimitIndex.LI_BattleRecordCenter.IsOpen() || Battle.m_bDemon
            || Battle.GetRecordBattleData() is not { } battle)
        {
            return;
        }

        if (Battle.GetModeRunning(EDllRunMode.RM_REPLAY))
        {
            m_kBtnPublish.SetActive(!Battle.GetRecordCenterFlag() && !Battle.m_bWatchMode);
        }
        else
        {
            HideReplayBtn(!m_bWin || battle.defence is not { pid: not 0 });
        }
    }

    public void HideReplayBtn(bool isHide)
    {
        m_kBtnPublish.SetActive(!isHide);
        m_kBtnSave.SetActive(!isHide);
    }

    public void OnPublish(SceneObject? go) => UIManager.Instance().ShowUI(FULLSCREENUI.UI_PublishBattleRecord, 1, 0);

    public void OnSave(SceneObject? go)
    {
        var windows = UIManager.Instance();
        if (m_bSaved)
        {
            SYSInfoSystem.Toast(ConstString.Lan("UI_SystemNotice06"));
        }
        else if (Battle.GetSavedBattleData().Count < SYSBattleSystem.Max_TmpBattleRecord_Count)
        {
            OnConfirmSaveRecord();
        }
        else
        {
            var question = ConstString.LanFormat("UI_BattleInfo06", SYSBattleSystem.Max_TmpBattleRecord_Count);
            windows.ShowConfirmAskUI(question, OnConfirmSaveRecord, windows.OnCloseConfirmAskUI);
        }
    }

    public void OnConfirmSaveRecord()
    {
        Battle.AddRecentlyBattle(Battle.GetBattleData());
        m_bSaved = true;
        m_kBtnSave.Get<UISprite>()!.Sprite = "Button_Grey_Tex";
    }
}
