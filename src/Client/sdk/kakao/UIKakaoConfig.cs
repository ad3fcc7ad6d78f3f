/*
 * Ties the account tab's buttons to the platform SDK and shows the player's number and message
 * switch. OnCreated hooks the clicks, and OnFirstFrame takes the user info from SYSFriendSystemKK,
 * on which the number and the switch depend. The handlers do not change that info themselves: they
 * send SDK calls, and OnEveryFrame brings the switch in line once the info says something else.
 */
using Engine;
using Widgets;

namespace Client;

/// <summary>The account tab's part for the Kakao platform: the player's number there, and what he lets it do.</summary>
public class UIKakaoConfig : Component
{
    [Layout] public SceneObject m_kProtocol;
    [Layout] public SceneObject m_kLogout;
    [Layout] public SceneObject m_kUnRegister;
    [Layout] public SceneObject m_kPersonInfo;
    [Layout] public SceneObject m_kConfirm;
    [Layout] public SceneObject m_kCancel;
    [Layout] public SceneObject m_kForum;
    [Layout] public CP_ButtonControl m_kPresent;
    [Layout] public UILabel m_kVipNumber;
    [Layout] public UILabel m_kLinkService;
    [Layout] public SceneObject m_kPanelPrompt;

    private UserInfo_KK? m_kUserInfo;

    private static SdkInterface Sdk => Game.Instance()!.GetSdk()!;

    public void OnBtnProtocol(SceneObject go) => Game.Instance()!.SdkDoSomething(1);

    public void OnBtnPersonInfo(SceneObject go) => Game.Instance()!.SdkDoSomething(2);

    public void OnBtnForum(SceneObject go) => Game.Instance()!.SdkDoSomething(3);

    public void OnBtnPresent(SceneObject go)
    {
        // A blocked player only gets a message, and before the user info is there a tap does
        // nothing.
        if (m_kUserInfo is { message_blocked: true })
        {
            SYSInfoSystem.ToastKey("UI_KAKAOCONFIG_BLOCK");
        }
        else if (m_kUserInfo is { } user)
        {
            // Both arguments carry the reversed flag, so with can_be_sent true the call passes
            // false twice. The info is then asked for again, as the switch follows m_kUserInfo and
            // not the tap.
            Sdk.CallSdkMethod("OvKakaoUpdateUserInfo", !user.can_be_sent, !user.can_be_sent);
            Sdk.CallSdkMethod("OvKakaoGetUserInfo");
        }
    }

    public void OnBtnLogout(SceneObject go) =>
        UIManager.Instance().ShowConfirmAskUI(ConstString.Lan("UI_KAKAOCONFIG_PREQUIT"), OnSelectQuit, null);

    public void OnSelectQuit()
    {
        DebugEx.Log("Logout");
        Sdk.Logout();
        ForgetVersion();
    }

    /// <summary>
    /// This only opens the prompt; OnBtnConfirm does the unregistering and OnBtnCancel closes the
    /// prompt again.
    /// </summary>
    public void OnBtnUnRegister(SceneObject go) => m_kPanelPrompt.SetActive(true);

    public void OnBtnConfirm(SceneObject go)
    {
        DebugEx.Log("UnRegister");
        Sdk.CallSdkMethod("OvKakaoUnRegister");
        ForgetVersion();
    }

    public void OnBtnCancel(SceneObject go) => m_kPanelPrompt.SetActive(false);

    public void OnBtnLinkClick()
    {
        // The label's own text is the address to open, so an empty label opens nothing.
        if (m_kLinkService.text.Length > 0)
        {
            Device.OpenUrl(m_kLinkService.text);
        }
    }

    protected override void OnCreated()
    {
        // On another platform no handler is hooked here, so these buttons do not reach the SDK
        // through this component.
        if (CSVUtility.IsKakao())
        {
            UIEventListener.Get(m_kProtocol).onClick += OnBtnProtocol;
            UIEventListener.Get(m_kPresent.Owner).onClick += OnBtnPresent;
            UIEventListener.Get(m_kLogout).onClick += OnBtnLogout;
            UIEventListener.Get(m_kUnRegister).onClick += OnBtnUnRegister;
            UIEventListener.Get(m_kPersonInfo).onClick += OnBtnPersonInfo;
            UIEventListener.Get(m_kConfirm).onClick += OnBtnConfirm;
            UIEventListener.Get(m_kCancel).onClick += OnBtnCancel;
            UIEventListener.Get(m_kForum).onClick += OnBtnForum;
        }
    }

    protected override void OnFirstFrame()
    {
        m_kUserInfo = SYSFriendSystemKK.Instance().m_friendsAsset_KK.userInfo;
        // Leaving here also skips the Watch below. ShowNumber reads m_kUserInfo without a check,
        // so it may only be hooked up once the info is known.
        if (m_kUserInfo is null)
        {
            DebugEx.LogError("m_kUserInfo is null");
            return;
        }

        m_kPanelPrompt.SetActive(false);
        SetPresent(m_kUserInfo is { can_be_sent: true, message_blocked: false });
        this.Watch(static () => SYSFriendSystemKK.Instance().nUserDirty, ShowNumber);
    }

    protected override void OnEveryFrame()
    {
        // The button differs from the wanted state here, so reversing it gives just that state: if
        // it is on and message_blocked turns true, SetPresent gets false.
        if (m_kUserInfo is { } user && m_kPresent.isEnabled != (user is { can_be_sent: true, message_blocked: false }))
        {
            SetPresent(!m_kPresent.isEnabled);
        }
    }

    private static void ForgetVersion() => ConfigSystem.Instance().SetString(ConfigSystem.ConfigType.Account_Version, "");

    private void ShowNumber() => m_kVipNumber.text = $"{ConstString.Lan("UI_KAKAOCONFIG_NUMBER")}  {m_kUserInfo!.kkuid}";

    /// <summary>The switch can be tapped even while it is off.</summary>
    private void SetPresent(bool isOn)
    {
        // The collider is switched on after isEnabled and whatever its value, so that OnBtnPresent
        // still gets the tap that turns the switch on again or explains the block.
        m_kPresent.isEnabled = isOn;
        m_kPresent.Owner.Get<Collider>()!.Enabled = true;
    }
}
