using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The account tab of the settings screen: who is logged in, and the buttons that the platform offers.</summary>
public class UIConfigForSDK : Component
{
    private const int Max_SDKButton_Count = 6;
    private const int ShopLawPage = 100;

    // These are logged in with Google from the start.
    private static readonly int[] _googleChannels = [850, 851, 950, 951];
    private static readonly Vector3 _gridPlace = new(-215, 100, 0);

    [Layout] public UIPicture m_kTexHead;
    [Layout] public UILabel m_kLabPlayer;
    [Layout] public UILabel m_kLabAccount;
    [Layout] public UIGridBox m_kGridBaseSDK;
    [Layout] public SceneObject m_kPanel;
    [Layout] public SceneObject m_kBtnGoogleLogin;
    [Layout] public SceneObject m_kBtnGoogleAchievement;
    [Layout] public SceneObject m_kBtnAchievementBgEnable;
    [Layout] public SceneObject m_kBtnAchievementBgDisable;
    [Layout] public SceneObject m_kPanelUSA;
    [Layout] public SceneObject m_kBtnUSAFacebook;
    [Layout] public SceneObject m_kBtnUSAGoogle;
    [Layout] public UIPicture m_kTexUSAFacebook;
    [Layout] public UIPicture m_kTexUSAGoogle;

    /// <summary>Hides the Google binding of the US edition.</summary>
    [Layout] public bool m_bIOSChannelType = true;

    private readonly List<UICommonButton> m_kListBtnDoSomething = [];
    private bool m_bFacebookValid;
    private bool m_bGoogleValid;

    internal static bool IsJapanese => Game.Instance()!.Language == ELanguage.ja;

    internal static bool AreGoodsOpen => ELimitIndex.LI_Goods.IsOpen();

    private static SdkInterface Sdk => Game.Instance()!.GetSdk()!;

    private static bool IsGoogleChannel => _googleChannels.Contains(Sdk.Data.ChannelType);

    public static void OnShopLaw() => UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, ShopLawPage, 0, null, null);

    internal static void ShowForum()
    {
        if (IsJapanese)
        {
            OnShopLaw();
        }
        else
        {
            Sdk.CallSdkMethod("ShowForum");
        }
    }

    internal static void InheritOrAskPlatform(int nSdkMethodIndex)
    {
        if (IsJapanese)
        {
            UIManager.Instance().ShowUI(FULLSCREENUI.UI_Inherit_Set, 0, 0);
        }
        else
        {
            Game.Instance()!.SdkDoSomething(nSdkMethodIndex);
        }
    }

    protected override void OnFirstFrame()
    {
        m_bFacebookValid = Asks("SNSIsFacebookLogined");
        m_bGoogleValid = Asks("SNSIsGooglePlusLogined");
        ShowAccount();
        MakeButtons();

        m_kBtnGoogleLogin.SetActive(Asks("HasGoogleService") && !IsGoogleChannel);
        m_kBtnGoogleAchievement.SetActive(Asks("HasGoogleService"));
        CallOnTap(m_kBtnGoogleLogin, "GooglePlusLogin", () => true);
        CallOnTap(m_kBtnGoogleAchievement, "DisplayAchievement", () => Asks("IsGoogleServiceAvailable"));

        m_kGridBaseSDK.Owner.SetActive(!CSVUtility.IsKakao());
        if (CSVUtility.IsKakao())
        {
            UIManager.Instance().AddChild(m_kPanel,
                TVG.ResourceMgr.SyncLoadResource("Prefab/UI_KAKAOCONFIG_Prefab", true, false));
        }

        m_kPanelUSA.SetActive(Game.Instance()!.IsDLXsdktype());
        m_kBtnUSAGoogle.SetActive(!m_bIOSChannelType);
        CallOnTap(m_kBtnUSAFacebook, "SNSBindFacebook", () => !m_bFacebookValid);
        CallOnTap(m_kBtnUSAGoogle, "SNSBindGooleplus", () => !m_bGoogleValid);
        ShowBinding(m_bFacebookValid, m_kTexUSAFacebook, "facebook");
        ShowBinding(m_bGoogleValid, m_kTexUSAGoogle, "googleplay");
    }

    protected override void OnEveryFrame()
    {
        if (Asks("HasGoogleService"))
        {
            var isReady = IsGoogleChannel || Asks("IsGoogleServiceAvailable");
            m_kBtnAchievementBgEnable.SetActive(isReady);
            m_kBtnAchievementBgDisable.SetActive(!isReady);
        }

        if (m_kPanelUSA.Active)
        {
            WatchBinding("SNSIsFacebookLogined", ref m_bFacebookValid, m_kTexUSAFacebook, "facebook");
            if (!m_bIOSChannelType)
            {
                WatchBinding("SNSIsGooglePlusLogined", ref m_bGoogleValid, m_kTexUSAGoogle, "googleplay");
            }
        }
    }

    private static bool Asks(string method) => Sdk.CallSdkMethodReturnBool(method);

    private static void CallOnTap(SceneObject button, string method, Func<bool> applies) =>
        UIEventListener.Get(button).onClick += _ =>
        {
            if (applies())
            {
                Sdk.CallSdkMethod(method);
            }
        };

    private static void WatchBinding(string question, ref bool isBound, UIPicture? sign, string picture)
    {
        if (Asks(question) != isBound)
        {
            isBound = !isBound;
            ShowBinding(isBound, sign, picture);
        }
    }

    private static void ShowBinding(bool isBound, UIPicture? sign, string picture) =>
        RenderUtility.LoadUITextureColored(sign, $"UI/Config/{picture}{(isBound ? "" : "_off")}_tex", true);

    private void ShowAccount()
    {
        var (player, servers) = (PlayerData.Instance(), SYSServerSystem.Instance());
        RenderUtility.LoadUITextureColored(m_kTexHead,
            SYSInfoSystem.Instance().GetCharBigHeadTexName(player.GetCharAvatarID()), true);
        m_kLabPlayer.text = player.GetPlayerName();
        m_kLabAccount.text = ConstString.LanFormat("UI_Config_Account", Sdk.Data.SdkUId,
            servers.GetServerNameByID(servers.GetEntryServerID()), player.GetPlayerID());
    }

    private void MakeButtons()
    {
        var game = Game.Instance()!;
        (bool IsOffered, UICommonButton.OnClickButton Act)[] buttons =
        [
            (Asks("HasForum"), ShowForum),
            (Asks("HasPlayerCenterView"), () => Sdk.CallSdkMethod("ShowPlayerCenterView")),
            (Sdk.HasLogout(), () => Sdk.Logout()),
            (game.SdkHasDoSomething(3), () => InheritOrAskPlatform(3)),
            (game.SdkHasDoSomething(4), () => game.SdkDoSomething(4)),
            (game.SdkHasDoSomething(5) && AreGoodsOpen && !UIConfig.IsHidden("HideFlag"), () => game.SdkDoSomething(6)),
        ];
        for (var i = 0; i < Max_SDKButton_Count; i++)
        {
            if (UIManager.Instance().GetCommonButton(m_kGridBaseSDK.Owner) is not { } button)
            {
                continue;
            }

            m_kListBtnDoSomething.Add(button);
            button.Transform.LocalPosition = Vector3.Zero;
            button.Owner.Name = $"UI_Config_Btn0{i + 1}";
            button.Owner.SetActive(buttons[i].IsOffered);
            if (buttons[i].IsOffered)
            {
                button.SetStaticData(EButtonBgType.EBBT_NormalGreen, buttons[i].Act, ConstString.Lan(button.Owner.Name), "", "",
                    false, false);
            }
        }

        m_kGridBaseSDK.Transform.LocalPosition = _gridPlace;
        m_kGridBaseSDK.Reposition();
    }
}
