using System.Numerics;
using Engine;
using Shared;
using TVG;
using Widgets;

namespace Client;

/// <summary>The buttons that only some regions and platforms have.</summary>
public partial class UILoginReciever
{
    private const float RegionButtonsY = -272;
    private const string ButtonPicture = "ForceBuildIn/Button03_Tex";
    private const string AgreementPicture = "ForceBuildIn/Agreement_Tex";

    [Layout] public SceneObject m_kBtnSDK01;
    [Layout] public SceneObject m_kBtnSDK02;
    [Layout] public SceneObject m_kBtnSDK03;
    [Layout] public UIPicture m_kTexBtn01;
    [Layout] public UIPicture m_kTexBtn02;
    [Layout] public UIPicture m_kTexBtn03;
    [Layout] public UILabel m_kLabBtn01;
    [Layout] public UILabel m_kLabBtn02;
    [Layout] public UILabel m_kLabBtn03;
    [Layout] public SceneObject m_kSDKBtnKKLogin;
    [Layout] public SceneObject m_kLineLogin;

    private int m_nPipeline;
    public bool m_bShowFxFlag;
    private bool m_bKakaoTryRecovery;
    private SceneObject? m_kBtnRunningLogin;

    public void InitSDKUI()
    {
        foreach (var button in new[] { m_kBtnSDK01, m_kBtnSDK02, m_kBtnSDK03 })
        {
            button!.SetActive(false);
        }

        UIEventListener.Get(m_kBtnSDK01).onClick += OnBtnSDK01;
        UIEventListener.Get(m_kBtnSDK02).onClick += OnBtnSDK02;
        m_bShowFxFlag = Language is ELanguage.zh_CN or ELanguage.en or ELanguage.th or ELanguage.ja or ELanguage.ko;
        switch (Language)
        {
            case ELanguage.zh_CN:
                SetButton(m_kTexBtn01, m_kLabBtn01, ButtonPicture);
                m_kBtnSDK01.SetActive(m_bSDKHasPlayerCenterView && !m_kServerpanel.ActiveInScene);
                break;
            case ELanguage.th or ELanguage.ja:
                SetButton(m_kTexBtn01, m_kLabBtn01, AgreementPicture);
                m_kTexBtn01.TakeOwnSize();
                m_kBtnSDK01.SetActive(true);
                if (Language == ELanguage.ja)
                {
                    // Without it nobody could bring an account here.
                    SetButton(m_kTexBtn02, m_kLabBtn02, ButtonPicture);
                    m_kBtnSDK02.SetActive(true);
                    m_kLabBtn02.text = ConstString.Lan("UI_Start_Transfer");
                }

                break;
            case ELanguage.ko:
                SetButton(m_kTexBtn01, m_kLabBtn01, ButtonPicture);
                SetButton(m_kTexBtn02, m_kLabBtn02, ButtonPicture);
                m_kBtnSDK01.SetActive(true);
                m_kBtnSDK02.SetActive(true);
                break;
        }

        UsePlatformLogin(m_kSDKBtnKKLogin, CSVUtility.IsKakao());
        UsePlatformLogin(m_kLineLogin, Sdk.Data.ChannelType == LineChannel);
        if (m_kBtnRunningLogin != null)
        {
            UIEventListener.Get(m_kBtnRunningLogin).onClick += OnBtnLogin;
        }

        InitSDKBtnPos();
    }

    public void InitSDKBtnPos()
    {
        switch (new[] { m_kBtnSDK01, m_kBtnSDK02, m_kBtnSDK03 }.Count(button => button.Active))
        {
            case 1:
                m_kBtnSDK01.Transform.LocalPosition = new Vector3(0, RegionButtonsY, 0);
                break;
            case 2:
                m_kBtnSDK01.Transform.LocalPosition = new Vector3(-110, RegionButtonsY, 0);
                m_kBtnSDK02.Transform.LocalPosition = new Vector3(140, RegionButtonsY, 0);
                break;
        }
    }

    public void OnBtnSDK01(SceneObject go)
    {
        switch (Language)
        {
            case ELanguage.zh_CN when m_bSDKHasPlayerCenterView:
                Sdk.CallSdkMethodReturnBool("ShowPlayerCenterView");
                break;
            case ELanguage.zh_TW:
                Game.Instance()!.SdkDoSomething(3);
                break;
            case ELanguage.th:
                Game.Instance()!.SdkDoSomething(5);
                break;
            case ELanguage.ja:
                ShowAgreement(EAgreementType.EAT_Japan);
                break;
            case ELanguage.ko:
                ShowAgreement(EAgreementType.EAT_Korea);
                break;
        }
    }

    public void OnBtnSDK02(SceneObject go)
    {
        switch (Language)
        {
            case ELanguage.zh_TW:
                Device.OpenUrl(UT_IniConfigSystem.Instance().GetText("Url", "SocialPage"));
                break;
            case ELanguage.ja:
                ResourceMgr.SyncLoadResource("Prefab/UI_Inherit_Input_Prefab", true, false);
                break;
            case ELanguage.ko:
                Game.Instance()!.SdkDoSomething(3);
                break;
        }
    }

    private static void ShowAgreement(EAgreementType type) =>
        ResourceMgr.SyncLoadResource("Prefab/UI_AGREEMENT_Prefab", true, false)?.Get<UIAgreement>()?.OnSelectAgreementType(type);

    private static void SetButton(UIPicture picture, UILabel label, string path)
    {
        RenderUtility.LoadUITextureColored(picture, path, true);
        label.Owner.SetActive(path == ButtonPicture);
    }

    private void UsePlatformLogin(SceneObject button, bool isOurs)
    {
        button.SetActive(isOurs);
        if (isOurs)
        {
            m_kBtnRunningLogin = button;
        }
    }

    // The Kakao and Line platforms want the player to log in with them before he sees the way into the game.
    private void UpdateKakao()
    {
        HasOtherAccount();
        AskForCharacters();
        var isClosed = CSVUtility.IsKakao() && Game.Instance()!.Data!.StatusCode == (int)EPlatformResult.AccountClosed;

        // Once for each login.
        m_bKakaoTryRecovery &= isClosed;
        if (isClosed && !m_bKakaoTryRecovery)
        {
            m_bKakaoTryRecovery = true;
            UIManager.Instance().ShowConfirmAskUI(
                ConstString.Lan("UI_KAKAO_RECOVERY"),
                () => Sdk.CallSdkMethod("OvKakaoRecoveryUserInfo"),
                () => Sdk.CallSdkMethod("OvKakaoUnRegister"));
        }

        m_kBtnRunningLogin!.SetActive(!Sdk.IsLogined());
        m_kBtnLogin.SetActive(m_bInitialed && Sdk.IsLogined());
        if (!m_bInitialed && Game.Instance()!.IsInitialized)
        {
            Initialized();
        }
    }
}
