using velmorprotocol;

namespace Client;

/// <summary>Asks for the update that the server announced, once the player has a quiet moment.</summary>
public partial class SYSInfoSystem
{
    public HotUpdataType m_iHotUpdateNecessary;

    private bool bWaitHotUpdate;

    public void AskHotUpdate()
    {
        bWaitHotUpdate = Game.Instance() is not { } game
            || !SYSSceneHelp.Instance().IsInCityScene(game.GetCurScene()) || game.IsLoadingScene()
            || UIManager.Instance().IsConfirmAskUIOpen();
        if (bWaitHotUpdate)
        {
            return;
        }

        var (question, now) = (ConstString.Lan("UI_Hot_Update_Tips"), ConstString.Lan("UI_Hot_Update_Now"));
        switch (m_iHotUpdateNecessary)
        {
            case HotUpdataType.HUT_NECESSARY:
                UIManager.Instance().ShowConfirmAskUI(question, now, DoHotUpdate);
                break;
            case HotUpdataType.HUT_OPTIONAL:
                UIManager.Instance().ShowConfirmAskUI(question, now, DoHotUpdate, null,
                    ConstString.Lan("UI_Hot_Update_Late"), null);
                break;
        }
    }

    public void DelayAskHotUpdate()
    {
        if (bWaitHotUpdate)
        {
            AskHotUpdate();
        }
    }

    public void DoHotUpdate()
    {
        DebugEx.Log("DoInitializeAgain");
        Game.Instance()?.PostLogout();
    }

    private void OnHotUpdated(int iMsgType, Stream kStream)
    {
        if (Read<GameEvent>(kStream) is { } announced)
        {
            m_iHotUpdateNecessary = (HotUpdataType)announced.eventtype;
            AskHotUpdate();
        }
    }
}
