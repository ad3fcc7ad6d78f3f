using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// The US edition's strip on the settings screen:
/// the accounts that can be bound to the player's, and the SDK's own buttons.
/// </summary>
public class UISDKPanelUSA : Component
{
    private const RenderUtility.MATERIALTYPE Look = RenderUtility.MATERIALTYPE.MT_UNLIT_TRANSPARENT_COLORED;

    [Layout] public SceneObject m_kBtnUSAFacebook;
    [Layout] public SceneObject m_kBtnUSAGoogle;
    [Layout] public UIPicture m_kTexUSAFacebook;
    [Layout] public UIPicture m_kTexUSAGoogle;
    [Layout] public SceneObject m_kBtnSDK01;
    [Layout] public SceneObject m_kBtnSDK02;
    [Layout] public SceneObject m_kBtnSDK03;
    [Layout] public SceneObject m_kBtnSDK04;
    [Layout] public SceneObject m_kBtnSDK05;
    [Layout] public SceneObject m_kBtnSDK06;

    private bool m_bFacebookValid = Asks("SNSIsFacebookLogined");
    private bool m_bGoogleValid = Asks("SNSIsGooglePlusLogined");
    private bool m_bIOSChannelType = true;

    private static SdkInterface? Sdk => Game.Instance()?.GetSdk();

    public void OnUSAFacebook(SceneObject go)
    {
        if (!m_bFacebookValid)
        {
            Sdk?.CallSdkMethod("SNSBindFacebook");
        }
    }

    public void OnUSAGoogle(SceneObject go)
    {
        if (!m_bGoogleValid)
        {
            Sdk?.CallSdkMethod("SNSBindGooleplus");
        }
    }

    public void OnSDK01(SceneObject go) => Game.Instance()!.SdkDoSomething(1);

    public void OnSDK02(SceneObject go) => Game.Instance()!.SdkDoSomething(2);

    public void OnSDK03(SceneObject go) => Game.Instance()!.SdkDoSomething(3);

    public void OnSDK04(SceneObject go) => Game.Instance()!.SdkDoSomething(4);

    public void OnSDK05(SceneObject go) => Game.Instance()!.SdkDoSomething(5);

    public void OnSDK06(SceneObject go) => Game.Instance()!.SdkDoSomething(6);

    protected override void OnCreated()
    {
        // One layout serves all editions.
        Owner.SetActive(Channels.IsUs(Sdk?.Data.ChannelType ?? 0));
        ShowFacebook();
        ShowGoogle();
    }

    protected override void OnFirstFrame()
    {
        var game = Game.Instance()!;
        m_bIOSChannelType = Sdk?.Data.ChannelType != Channels.UsGoogle;
        UIEventListener.Get(m_kBtnUSAFacebook).onClick += OnUSAFacebook;
        UIEventListener.Get(m_kBtnUSAGoogle).onClick += OnUSAGoogle;
        Offer(m_kBtnSDK01, OnSDK01, Asks("HasForum"));
        Offer(m_kBtnSDK02, OnSDK02, Asks("HasPlayerCenterView"));
        Offer(m_kBtnSDK03, OnSDK03, Sdk?.HasLogout() == true);
        Offer(m_kBtnSDK04, OnSDK04, game.SdkHasDoSomething(4));
        Offer(m_kBtnSDK05, OnSDK05, game.SdkHasDoSomething(5));
        Offer(m_kBtnSDK06, OnSDK06, game.SdkHasDoSomething(6));
        m_kBtnUSAGoogle.SetActive(!m_bIOSChannelType);
    }

    protected override void OnEveryFrame()
    {
        if (Asks("SNSIsFacebookLogined") != m_bFacebookValid)
        {
            m_bFacebookValid = !m_bFacebookValid;
            ShowFacebook();
        }

        if (!m_bIOSChannelType && Asks("SNSIsGooglePlusLogined") != m_bGoogleValid)
        {
            m_bGoogleValid = !m_bGoogleValid;
            ShowGoogle();
        }
    }

    private static bool Asks(string method) => Sdk?.CallSdkMethodReturnBool(method) == true;

    private static void Offer(SceneObject button, UIEventListener.VoidDelegate act, bool isOffered)
    {
        button.SetActive(isOffered);
        UIEventListener.Get(button).onClick += act;
    }

    private void ShowFacebook() =>
        Show(m_kTexUSAFacebook, m_bFacebookValid ? "UI/Config/facebook_tex" : "UI/Config/facebook_off_tex");

    private void ShowGoogle() =>
        Show(m_kTexUSAGoogle, m_bGoogleValid ? "UI/Config/googleplay_tex" : "UI/Config/googleplay_off_tex");

    private static void Show(UIPicture sign, string path) =>
        RenderUtility.LoadUITexture(sign, path, Look, "UI/Bg/Transparent", true);
}
