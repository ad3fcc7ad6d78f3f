using Engine;
using Shared;

namespace Client;

/// <summary>
/// What only some platforms and editions offer:
/// numbered actions of the SDK and the pages of the customer service.
/// </summary>
public partial class UIConfig
{
    private const int ServiceGameId = 1;

    [Layout] public SceneObject m_kObjSdkGM;
    [Layout] public SceneObject m_kBtnSdkGM;
    [Layout] public SceneObject m_kBtnPhoneNumber;
    [Layout] public SceneObject m_kObjGM;
    [Layout] public SceneObject m_kObjGM_Korean;
    [Layout] public SceneObject m_kObj_Sdk_Jap;
    [Layout] public SceneObject m_kBtnDoSomething1;
    [Layout] public SceneObject m_kBtnDoSomething2;
    [Layout] public SceneObject m_kBtnDoSomething3;
    [Layout] public SceneObject m_kBtnDoSomething4;
    [Layout] public SceneObject m_kBtnDoSomething5;
    [Layout] public SceneObject m_kBtnDoSomething6;

    private static SdkInterface Sdk => Game.Instance()!.GetSdk()!;

    public void OnShopLaw() => UIConfigForSDK.OnShopLaw();

    /// <summary>For the Japanese edition, whose account page has no buttons.</summary>
    protected void OnLogOut() => Sdk.Logout();

    public void RefreshPhoneNumberState()
    {
        var player = PlayerData.Instance();
        if (!player.IsHidePhoneNumber())
        {
            UIPromptManager.BindPromptForButton(m_kBtnPhoneNumber, player.IsFXNewState(), false);
            m_kBgWindow1.OrNull()?.RefreshPrompt([false, player.IsFXNewState() && m_kBtnPhoneNumber.Active]);
        }
    }

    /// <summary>The address of a page of the customer service, signed so that the site can trust who asks.</summary>
    public static string ServiceAddress(string urlKey)
    {
        var (settings, player) = (UT_IniConfigSystem.Instance(), PlayerData.Instance());
        var (region, server) = (settings.GetIntValue("Misc", "MLKFRegionID", 0), SYSServerSystem.Instance().GetRealServerID());
        var (id, name, time) = (player.GetPlayerID(), player.GetPlayerName(), UT_TimeSystem.Instance().GetServerTime());
        var channel = CSVChannelName.Instance().GetItem(Game.Instance()!.GetGameId())?.sName ?? "";
        var sign = Md5Sum.Calc($"{ServiceGameId}|{region}|{server}|{id}|{name}|{time}|{settings.GetText("Misc", "MLKF_KEY")}");
        return $"{settings.GetUrl(urlKey)}game_id={ServiceGameId}&platform_id={region}&server_id={server}&player_id={id}&player_name={Uri.EscapeDataString(name)}"
            + $"&time={time}&sign={sign}&channel_type={Sdk.Data.ChannelType}&channel_name={Uri.EscapeDataString(channel)}";
    }

    private static void OpenServicePage(string urlKey) => Platform.LoadWebView("CustomerService", ServiceAddress(urlKey));

    private void SetUpPlatformButtons()
    {
        var game = Game.Instance()!;
        Offer(m_kBtnDoSomething1, Sdk.CallSdkMethodReturnBool("HasForum"), UIConfigForSDK.ShowForum);
        Offer(m_kBtnDoSomething2, Sdk.CallSdkMethodReturnBool("HasPlayerCenterView"),
            () => Sdk.CallSdkMethod("ShowPlayerCenterView"));
        Offer(m_kBtnDoSomething3, Sdk.HasLogout(), () => Sdk.Logout());
        Offer(m_kBtnDoSomething4, game.SdkHasDoSomething(4), InheritOrAskPlatform);
        Offer(m_kBtnDoSomething5, game.SdkHasDoSomething(5), () => game.SdkDoSomething(5));
        Offer(m_kBtnDoSomething6, game.SdkHasDoSomething(6) && UIConfigForSDK.AreGoodsOpen, () => game.SdkDoSomething(6));
        Offer(m_kBtnSdkGM, !IsHidden("HideMLKF"), () => OpenServicePage("MLKFUrl"));
        Offer(m_kBtnPhoneNumber, !IsHidden("HideFAXING") && !PlayerData.Instance().IsHidePhoneNumber(), OpenPhoneNumberPage);
    }

    private void Offer(SceneObject? button, bool isOffered, Action act)
    {
        button!.SetActive(isOffered);
        OnTap(button, act);
    }

    private void InheritOrAskPlatform()
    {
        UIConfigForSDK.InheritOrAskPlatform(4);
        if (UIConfigForSDK.IsJapanese)
        {
            Game.Instance()!.RunRoutine(CloseBehindInheritance());
        }
    }

    // The window that opened has hidden this one, and a hidden window counts no time.
    private System.Collections.IEnumerator CloseBehindInheritance()
    {
        yield return new WaitSeconds(ExitDelay);
        CloseUI();
    }

    private void OpenPhoneNumberPage()
    {
        OpenServicePage("FAXINGUrl");
        PlayerData.Instance().SetFXNewState(false);
        RefreshPhoneNumberState();
    }
}
