using System.Globalization;
using Engine;

namespace Client;

/// <summary>What the player is asked about the game itself.</summary>
public partial class Game
{
    public void ShowAskQuit() =>
        UIManager.Instance().AskBeforeLoss(ConstString.Lan("ConfirmExit"), OnRequestQuitGame, null,
            ConstString.Lan("ConfirmExitYes"), ConstString.Lan("ConfirmExitNo"));

    public void ShowNetWorkFailure(string strTitle) =>
        UIManager.Instance().ShowMessageUI("Network Failure" + strTitle, OnRequestQuitGame);

    public void ShowAskUpdateFiles(float deferredUabTotalSize)
    {
        var size = (deferredUabTotalSize / 1024 / 1024).ToString("F1", CultureInfo.CurrentCulture);
        UIManager.Instance().ShowConfirmAskUI(
            string.Format(CultureInfo.CurrentCulture, ConstString.Lan("InitializationUpdateDeferredResRequest"), size),
            ConstString.Lan("InitializationUpdateDeferredResOk"),
            null);
    }

    public void RequestUpdateGame(int result)
    {
        if (result == 0)
        {
            GetSdk()?.InstallNewGame();
        }
    }

    public void OnRequestUpdateGame() => RequestUpdateGame(0);

    public void OnRequestQuitGame() => GameLoop.Quit();
}
