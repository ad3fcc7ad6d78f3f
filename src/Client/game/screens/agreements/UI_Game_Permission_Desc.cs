using System.Collections;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Names the agreements and permissions of the player's channel and takes his consent.</summary>
public class UI_Game_Permission_Desc : UIScriptBase
{
    private const int xiaoMiChannelID = 206;
    private const int DefaultRow = 9999;
    private const int DepthOverLogin = 7;

    [Layout] public SceneObject btnOK;
    [Layout] public SceneObject btnCancel;
    [Layout] public SceneObject btnAgree1;
    [Layout] public SceneObject btnAgree2;
    [Layout] public SceneObject btnAgree3;
    [Layout] public SceneObject btnClickAgree;
    [Layout] public UITableBox table;
    [Layout] public UILabel labUserAg;
    [Layout] public UILabel labPrivacyAg;
    [Layout] public UILabel labChildPrivacyAg;
    [Layout] public UISprite m_kCheck;
    [Layout] public SceneObject checkGo;

    private CSVAgreementConfig.Item? config;
    private UIPrivacyCheck? privacyUI;
    private bool clickAgree;
    private bool checkChannel;
    private bool xiaoMI;

    public static CSVAgreementConfig.Item? ChannelAgreements =>
        CSVAgreementConfig.Instance().GetItem(Game.Instance()!.GetSdk()!.Data.ChannelType)
        ?? CSVAgreementConfig.Instance().GetItem(DefaultRow);

    /// <summary>Opens the window over the login screen.</summary>
    public static void Open(UIPrivacyCheck? checkBox)
    {
        var window = UIManager.Instance().ShowUI(FULLSCREENUI.UI_Game_Permission_Desc_Panel, false, 0, 0, null, null);
        UIManager.Instance().SetDepth(window, DepthOverLogin);
        window?.Get<UI_Game_Permission_Desc>()?.SetUI(checkBox);
    }

    /// <summary>The check box of the login screen, which follows the answer.</summary>
    public void SetUI(UIPrivacyCheck? ui) => privacyUI = ui;

    /// <summary>Whether the boot waits for the answer; the window then stands outside the window manager.</summary>
    public void SetCheck(bool check) => checkChannel = check;

    public void ClickOkBtn(SceneObject go)
    {
        if (!clickAgree)
        {
            UIManager.Instance().ShowMessageUI(ConstString.Lan("UI_Agreement_Notice"), MessageBoxType.Normal);
            return;
        }

        Game.Instance()!.GetSdk()!.CallSdkMethod("requestPermissions");
        Prefs.Set(UIPrivacyCheck.strPrivacyKey, 1);
        privacyUI.OrNull()?.RefreshCheckState(1);
        if (checkChannel)
        {
            Scenes.Destroy(Owner);
        }
        else
        {
            Close();
        }
    }

    public void ClickCancel(SceneObject go)
    {
        if (privacyUI.OrNull() is { } box)
        {
            if (xiaoMI)
            {
                Withdraw();
            }

            box.RefreshCheckState(0);
        }

        if (checkChannel)
        {
            UIManager.Instance().AskBeforeLoss(ConstString.Lan("UI_Agreement_Quit"), () =>
            {
                Withdraw();
                GameLoop.Quit();
            }, null);
        }
        else
        {
            Close();
        }
    }

    public void ClickAgree1(SceneObject go) => Read(config?.strUserUrlPath, config?.strUserName, config?.strUserAgreement);

    public void ClickAgree2(SceneObject go) =>
        Read(config?.strPrivacyUrlPath, config?.strPrivacyName, config?.strPrivacyAgreement);

    /// <summary>The third agreement has no page to open.</summary>
    public void ClickAgree3(SceneObject go)
    {
    }

    public void OnCheckClick(SceneObject go)
    {
        clickAgree = !clickAgree;
        RefreshCheckState(clickAgree ? 1 : 0);
    }

    public void RefreshCheckState(int nState) => m_kCheck.Sprite = UIPrivacyCheck.SpriteOf(nState != 0);

    public void ClickAgreeFunc(string title, string desc) => UIAgreementInfo.Open(title, desc, checkChannel);

    /// <summary>The back key.</summary>
    public void OnReturn() => ClickCancel(Owner);

    protected override void OnCreated()
    {
        xiaoMI = Game.Instance()!.GetSdk()!.Data.ChannelType == xiaoMiChannelID;
        config = ChannelAgreements;
        labUserAg.text = config?.strUserName ?? "";
        labPrivacyAg.text = config?.strPrivacyName ?? "";
        labChildPrivacyAg.text = config?.strChildPrivacyName ?? "";
        UIEventListener.Get(btnOK).onClick = ClickOkBtn;
        UIEventListener.Get(btnCancel).onClick = ClickCancel;
        UIEventListener.Get(btnAgree1).onClick = ClickAgree1;
        UIEventListener.Get(btnAgree2).onClick = ClickAgree2;
        UIEventListener.Get(btnAgree3).onClick = ClickAgree3;
        UIEventListener.Get(btnClickAgree).onClick += OnCheckClick;
        RunRoutine(ResetTable());

        // This channel's players agree on the login screen.
        var stored = Prefs.Int(UIPrivacyCheck.strPrivacyKey);
        clickAgree = stored != 0 || xiaoMI;
        checkGo.SetActive(!xiaoMI);
        RefreshCheckState(stored);
    }

    private static void Withdraw()
    {
        Prefs.Set(UIPrivacyCheck.strPrivacyKey, 0);
        Prefs.Set(UIPrivacyCheck.xiaomiSpecialCheck, 0);
    }

    private static void Close() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Game_Permission_Desc_Panel, true);

    // A channel without a page of its own has the text in the table.
    private void Read(string? page, string? title, string? text)
    {
        if (string.IsNullOrEmpty(page))
        {
            ClickAgreeFunc(title ?? "", text ?? "");
        }
        else
        {
            Device.OpenUrl(page);
        }
    }

    private IEnumerator ResetTable()
    {
        yield return null;
        table.Reposition();
    }
}
