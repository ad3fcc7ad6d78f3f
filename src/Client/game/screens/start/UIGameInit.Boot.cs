/*
 * Turns the state of the game's initializer into what the player sees during the boot. Each call
 * of _UpdateProccess reads that state anew: a changed state sets label and bar, a pending download
 * or an error opens a dialog, and otherwise the progress is drawn. The dialogs' buttons act on the
 * initializer, by clearing its error or its question, and the next call picks up the result. Once
 * the last state is reached, FinishBoot fills the bar and hands over to the movie step.
 */
using System.Globalization;
using Engine;
using TVG.Game;

namespace Client;

/// <summary>What the boot does, how far it is, and what stopped it.</summary>
public partial class UIGameInit
{
    private const long Kilobyte = 1024;
    private const float Megabyte = 1048576;
    /// <summary>
    /// The largest size shown in KB, 1049599 bytes: 1048576 still reads as 1024 KB, and MB begin at
    /// 1049600.
    /// </summary>
    private const long LargestInKilobytes = (Kilobyte * (Kilobyte + 1)) - 1;
    /// <summary>
    /// Caps the guessed progress: from 0 it goes 30, 60, 90, and since 90 + 30 isn't below 91 it
    /// then stays at 99.
    /// </summary>
    private const int LastGuess = 91;

    /// <summary>
    /// A state without an entry keeps the label of the one before.
    /// </summary>
    private static readonly Dictionary<CLIENT_INIT_STATE, string> _stateTexts = new()
    {
        [CLIENT_INIT_STATE.CIS_Init_Finish] = "InitSystem",
        [CLIENT_INIT_STATE.InitSystem] = "InitSystem",
        [CLIENT_INIT_STATE.ExtractAssets] = "ExtractAssets",
        [CLIENT_INIT_STATE.GetServerInfo] = "ExtractAssets",
        [CLIENT_INIT_STATE.LoginSdkAccount] = "LoginSdkAccount",
        [CLIENT_INIT_STATE.DownloadUabList] = "DownloadingUab",
        [CLIENT_INIT_STATE.DownloadUab] = "DownloadingUab",
        [CLIENT_INIT_STATE.DecompressUab] = "DecompressingUab",
        [CLIENT_INIT_STATE.GetAnnouncement] = "GetAnnouncement",
    };

    /// <summary>
    /// The first of these states to come up shows the bar; ShowState doesn't hide it again for
    /// states outside the set.
    /// </summary>
    private static readonly HashSet<CLIENT_INIT_STATE> _statesWithBar =
    [
        CLIENT_INIT_STATE.CIS_Init_Finish, CLIENT_INIT_STATE.ExtractAssets, CLIENT_INIT_STATE.GetServerInfo,
        CLIENT_INIT_STATE.DownloadUab, CLIENT_INIT_STATE.DecompressUab, CLIENT_INIT_STATE.InitSystem,
    ];

    /// <summary>A dialog with one button for some of the boot's errors.</summary>
    private sealed record ErrorDialog(string Text, string Button, Action<UIGameInit> Then, bool TellsDetail = false);

    private static readonly ErrorDialog _tryAgain = new("GetServerInfoFail", "Retry",
        screen => screen.OnClickConfirmToInitAgain());
    private static readonly ErrorDialog _broken = new("InitSystemFail", "OK", screen => screen.OnClickQuit());
    /// <summary>
    /// The detail flag puts the initializer's AnalyzeError into the text where the other dialogs
    /// show the error's number.
    /// </summary>
    private static readonly ErrorDialog _cannotWrite = new("WriteDownloadFileFailed", "OK", screen => screen.OnClickQuit(), true);

    /// <summary>
    /// The first entry that holds the code wins, so a code belongs in one row only. A code in no
    /// row opens no dialog, yet still holds back the progress display.
    /// </summary>
    private static readonly (int[] Codes, ErrorDialog Dialog)[] _errors =
    [
        ([1001, 1002, 1003, 1004, 1006, 1007, 1008, 1009, 1010, 1011, 1012, 1033, 1034, 1035, 1036], _tryAgain),
        ([1005, 1013, 1040, 1041, 1042, 1043], _broken),
        ([1030, 1031, 1032, 9001], _cannotWrite),
        ([3001], _broken with { TellsDetail = true }),
        ([2002], new("VersionNew", "OK", screen => screen.OnRequestUpdateGame())),
        ([9002], new("LackOfSpace", "OK", screen => screen.OnClickConfirm(), true)),
    ];

    /// <summary>
    /// The state last shown; comparing with it limits ShowState to real changes.
    /// </summary>
    private CLIENT_INIT_STATE m_nInitState;
    private int m_fInitProcess;
    private bool m_bProgressBarShowed;
    private bool m_bIsUpgradeViewShowed;

    private static GameInitializer Boot => Game.Instance()!.GetInitializer()!;

    public void _UpdateProccess()
    {
        // Errors and questions stay set until a button clears them, so without this wait each call
        // would open the same dialog again.
        if (UIManager.Instance().IsConfirmAskUIOpen())
        {
            return;
        }

        m_kInitView.SetActive(true);
        if (Boot.State != m_nInitState)
        {
            ShowState(Boot.State);
        }

        if (Boot.IsAskingToConfirmDownload)
        {
            AskForDownload();
        }

        // Returning here leaves the bar where it stood and keeps the boot from finishing while an
        // error is set.
        if (Boot.ErrorState != CLIENT_INIT_ERROR_STATE.None)
        {
            DebugEx.Log("有错误状态");
            ShowError();
            return;
        }

        ShowProgress();
        // ShowState has already shown the bar for this state if needed; once m_bEndFlag is set,
        // the finish doesn't run again.
        if (m_bProgressBarShowed && Boot.State == CLIENT_INIT_STATE.CIS_Init_Finish && !m_bEndFlag)
        {
            FinishBoot();
        }
    }

    /// <summary>Asks once to install the new package.</summary>
    public void ShowUpgradeView()
    {
        // The version error isn't cleared by the button, so without the flag the question would
        // return as soon as its dialog closed.
        if (!m_bIsUpgradeViewShowed)
        {
            m_bIsUpgradeViewShowed = true;
            UIManager.Instance().ShowConfirmAskUI(ConstString.Lan("GameUpdateRequested"), ConstString.Lan("GameUpdateGo"),
                OnRequestUpdateGame);
        }
    }

    public void OnClickConfirmToDownload()
    {
        // Left set, this would make the next _UpdateProccess ask again after the player has
        // agreed.
        Boot.IsAskingToConfirmDownload = false;
        WrappedDataSDK.ConfirmToDownload();
    }

    /// <summary>
    /// With the error gone, the next _UpdateProccess draws progress again.
    /// </summary>
    public void OnClickConfirm() => Boot.ErrorState = CLIENT_INIT_ERROR_STATE.None;

    public void OnClickQuit() => Game.Instance()!.OnRequestQuitGame();

    public void OnClickConfirmToInitAgain()
    {
        // The address is reset before the server info is requested again, and the error is cleared
        // in between so that the old one doesn't reopen its dialog.
        Game.Instance()!.ResetResourceUrl();
        Boot.ErrorState = CLIENT_INIT_ERROR_STATE.None;
        Game.Instance()!.UpdateServerInfoAgain();
    }

    public void OnRequestUpdateGame() => Game.Instance()!.RequestUpdateGame(0);

    private void ShowState(CLIENT_INIT_STATE state)
    {
        m_nInitState = state;
        UpdateVersion();
        if (_stateTexts.TryGetValue(state, out var key))
        {
            m_kProgressLabel.text = ConstString.Lan(key);
        }

        if (!m_bProgressBarShowed && _statesWithBar.Contains(state))
        {
            m_kProgressObj.SetActive(true);
            m_bProgressBarShowed = true;
        }
    }

    private void AskForDownload()
    {
        var progress = Boot.GetDownloadProgress();
        // Only what is still missing is named: with 30 MB of 100 MB already there, the player is
        // asked about 70.
        var left = progress.TotalDownloadableSize - progress.CurrentDownloadSize;
        var size = left > LargestInKilobytes ? $"{left / Megabyte:N1}MB" : $"{left / (float)Kilobyte:N1}KB";
        UIManager.Instance().ShowConfirmAskUI(ConstString.LanFormat("NeedUpdateUab", size),
            OnClickConfirmToDownload, OnClickQuit);
    }

    private void ShowError()
    {
        var code = (int)Boot.ErrorState;
        if (Boot.ErrorState is CLIENT_INIT_ERROR_STATE.VersionOld or CLIENT_INIT_ERROR_STATE.MinorVersionOld)
        {
            ShowUpgradeView();
        }
        else if (_errors.FirstOrDefault(error => error.Codes.Contains(code)).Dialog is { } dialog)
        {
            var text = ConstString.LanFormat(dialog.Text, dialog.TellsDetail ? Boot.AnalyzeError : code);
            // The table is static and knows no screen, so the button's action gets this one passed
            // in.
            UIManager.Instance().ShowConfirmAskUI(text, ConstString.Lan(dialog.Button), () => dialog.Then(this));
            if (DownloadedFile.TakeOtherKey())
            {
                // Trying again doesn't help here; this lies in front.
                UIManager.Instance().ShowConfirmAskUI(ConstString.Lan("Update_OtherKey"), ConstString.Lan("OK"), null);
            }
        }
    }

    private void ShowProgress()
    {
        // States without a case, such as GetAnnouncement, leave the bar and its text alone.
        switch (Boot.State)
        {
            case CLIENT_INIT_STATE.DownloadUabList:
                m_kProgress.Filled = 0;
                // The guess starts from zero as well, so a later server request doesn't continue
                // from an old value.
                m_fInitProcess = 0;
                break;
            case CLIENT_INIT_STATE.DownloadUab:
                ShowDownload(Boot.GetDownloadProgress());
                break;
            case CLIENT_INIT_STATE.DecompressUab:
                ShowPercent("DecompressingUab", Boot.ExtractPercent);
                break;
            case CLIENT_INIT_STATE.InitSystem:
                ShowPercent("InitSystem", Game.Instance()!.InitSystemProcess);
                break;
            case CLIENT_INIT_STATE.ExtractAssets:
                DebugEx.Log("提取资源中..");
                // Kept in the field so that a following GetServerInfo guesses onward from here: 40
                // becomes 70, then 99.
                m_fInitProcess = Boot.ExtractPercent;
                ShowPercent("ExtractAssets", m_fInitProcess);
                break;
            case CLIENT_INIT_STATE.CIS_NONE or CLIENT_INIT_STATE.CIS_Start or CLIENT_INIT_STATE.GetServerInfo:
                // Nobody knows how long these take.
                m_fInitProcess = m_fInitProcess + 30 < LastGuess ? m_fInitProcess + 30 : 99;
                ShowPercent("ExtractAssets", m_fInitProcess);
                break;
        }
    }

    private void ShowDownload(DownloadProgress progress)
    {
        var (done, total) = (progress.CurrentDownloadSize, progress.TotalDownloadableSize);
        // With nothing to download the bar counts as full, and the divisions by total below aren't
        // reached.
        if (total < 1)
        {
            m_kProgress.Filled = 1;
            return;
        }

        m_kProgressLabel.text = ConstString.Lan("DownloadingUab")
            + string.Format(CultureInfo.CurrentCulture, "{2}%  {0:N2}MB/{1:N2}MB", done / Megabyte, total / Megabyte,
                done * 100 / total);
        m_kProgress.Filled = (float)done / total;
    }

    private void ShowPercent(string key, int percent)
    {
        m_kProgressLabel.text = $"{ConstString.Lan(key)}{percent}%";
        m_kProgress.Filled = percent / 100f;
    }

    private void FinishBoot()
    {
        m_kProgress.Filled = 1;
        m_kProgressLabel.text = Game.Instance()!.InitializationDesc;
        // Only a configured movie hides this screen, and it does so before the movie step starts.
        // That step is called either way and receives SetEndFlag as its callback.
        if (UT_IniConfigSystem.Instance().Get("Misc", "InitMovie", out var movie))
        {
            Game.Instance()!.MovieIsPlaying = true;
            ShowUIGAMEINIT(false);
        }

        SYSGlobalBossSystem.Instance().TryShowMovie(SetEndFlag, movie);
    }
}
