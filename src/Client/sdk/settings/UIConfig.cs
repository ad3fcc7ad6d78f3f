using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The settings screen: sound, graphics and language, the account, and the agreement.</summary>
public partial class UIConfig : UIScriptBase
{
    private const string SPOT_ENABLE = "ButtonChoose_Tex";
    private const string SPOT_DISABLE = "ButtonNot_Tex";
    private const int MAX_PANEL = 3;
    private const int ChallengeFlag = 4;
    private const int PrivacyPage = 999;
    private const int VolumeStep = 10;
    private const float ExitDelay = 0.3f;

    private static readonly string[] _tabKeys = ["UI_ConfigBanner01", "UI_ConfigBanner02", "UI_Game_Agreement"];
    private static readonly int[] _koreanChannels = [600, 650, 651, 652, 653];

    [Layout] public SceneObject m_kBtnEffectLow;
    [Layout] public SceneObject m_kBtnEffectMiddle;
    [Layout] public SceneObject m_kBtnEffectHigh;
    [Layout] public UISprite m_kSpriteEffectLow;
    [Layout] public UISprite m_kSpriteEffectMiddle;
    [Layout] public UISprite m_kSpriteEffectHigh;
    [Layout] public SceneObject m_kBtnMusicSwitch;
    [Layout] public UISprite m_kSpriteMusic;
    [Layout] public SceneObject m_kBtnSoundSwitch;
    [Layout] public UISprite m_kSpriteSound;
    [Layout] public SceneObject m_kBtnQuieter;
    [Layout] public SceneObject m_kBtnLouder;
    [Layout] public UILabel m_kLabVolume;
    [Layout] public SceneObject m_kBtnFullScreen;
    [Layout] public UISprite m_kSpriteFullScreen;
    [Layout] public SceneObject m_kBtnRemoteChallenge;
    [Layout] public UISprite m_kSpriteRemoteChallenge;
    [Layout] public UISprite m_kSpriteFriendChallenge;
    [Layout] public UIGridBox m_kGridLanguage;
    [Layout] public UILanguageItem m_kItemLanguage;
    [Layout] public SceneObject m_kPanelSetting;
    [Layout] public UIConfigForSDK m_kPanelSDK;
    [Layout] public SceneObject m_kAgreementPanel;
    [Layout] public UILabel m_kPrivacy;
    [Layout] public SceneObject m_kPrivacyCollider;

    private EConfigUIType m_eShowType;
    private UICommoneWindow1? m_kBgWindow1;

    // What the player chose last, shown before the server has agreed.
    private bool _takesChallenges;

    private static bool IsSoundOn
    {
        get => ConfigSystem.Instance().GetBool(ConfigSystem.ConfigType.Effect_SoundValue, true);
        set => ConfigSystem.Instance().SetBool(ConfigSystem.ConfigType.Effect_SoundValue, value);
    }

    public void OnChangePanel(int n)
    {
        m_eShowType = (EConfigUIType)n;
        RefreshUI();
    }

    public void CloseUI() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_CONFIG);

    public void OnExit(SceneObject go) => CallLater(nameof(CloseUI), ExitDelay);

    /// <summary>The back key.</summary>
    public void OnReturn() => CloseUI();

    public void RefreshUI()
    {
        var isJapanese = UIConfigForSDK.IsJapanese;
        var isAccount = m_eShowType == EConfigUIType.ECUT_SDK;
        m_kObjGM.SetActive(false);
        m_kObjGM_Korean.SetActive(_koreanChannels.Contains(Sdk.Data.ChannelType));
        m_kObj_Sdk_Jap.SetActive(isJapanese && !isAccount);
        m_kPanelSetting.SetActive(m_eShowType == EConfigUIType.ECUT_Setting);
        m_kPanelSDK.Owner.SetActive(isAccount && !isJapanese);
        m_kObjSdkGM.SetActive(isAccount && ELimitIndex.LI_SdkGM.IsOpen());
        m_kAgreementPanel.SetActive(m_eShowType == EConfigUIType.ECUT_Agreement);

        var quality = QualityManager.CurrentQualityLevel;
        Tick(m_kSpriteMusic, Game.IsMusicOn);
        Tick(m_kSpriteSound, IsSoundOn);
        m_kLabVolume.text = $"{Game.Volume}%";
        Tick(m_kSpriteEffectLow, quality == QualityLevel.Low);
        Tick(m_kSpriteEffectMiddle, quality == QualityLevel.Medium);
        Tick(m_kSpriteEffectHigh, quality == QualityLevel.High);
        Tick(m_kSpriteFullScreen, GameLoop.Window.FullScreen);
        Tick(m_kSpriteRemoteChallenge, _takesChallenges);
        Tick(m_kSpriteFriendChallenge, _takesChallenges);
    }

    internal static void Tick(UISprite? spot, bool isChosen) => spot!.Sprite = isChosen ? SPOT_ENABLE : SPOT_DISABLE;

    /// <summary>Whether something is hidden from a store's review.</summary>
    internal static bool IsHidden(string key) => UT_IniConfigSystem.Instance().GetIntValue("Audit", key, 0) == 1;

    protected override void OnFirstFrame()
    {
        var game = Game.Instance()!;
        var tabs = game.Language == ELanguage.zh_CN && !IsHidden("HideFlag") ? MAX_PANEL : MAX_PANEL - 1;
        m_kBgWindow1 = UIManager.Instance().AddCommonWindow1ToPanel(Owner, ConstString.Lan("UI_TitleName01"), OnChangePanel,
            CloseUI, ECommonWindowSize.EWS_Small_Three);
        m_kBgWindow1.OrNull()?.SetCommonData([.. _tabKeys.Take(tabs)
            .Select((key, i) => new CommonWindowData { nId = i, strName = ConstString.Lan(key) })]);

        _takesChallenges = PlayerData.Instance().GetReservedInt32Value(ChallengeFlag) == 1;
        OnTap(m_kBtnMusicSwitch, () => Game.IsMusicOn = !Game.IsMusicOn);
        OnTap(m_kBtnSoundSwitch, () => IsSoundOn = !IsSoundOn);
        OnTap(m_kBtnQuieter, static () => Game.Volume -= VolumeStep);
        OnTap(m_kBtnLouder, static () => Game.Volume += VolumeStep);
        OnTap(m_kBtnFullScreen, () => GameLoop.Window.FullScreen = !GameLoop.Window.FullScreen);
        this.WhenChanged(() => GameLoop.Window.FullScreen, RefreshUI);
        OnTap(m_kBtnRemoteChallenge, ToggleChallenges);
        OnTap(m_kBtnEffectLow, () => QualityManager.Instance().SetQualityLevel(QualityLevel.Low));
        OnTap(m_kBtnEffectMiddle, () => QualityManager.Instance().SetQualityLevel(QualityLevel.Medium));
        OnTap(m_kBtnEffectHigh, () => QualityManager.Instance().SetQualityLevel(QualityLevel.High));
        OnTap(m_kPrivacyCollider, () => UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, PrivacyPage, 0, null, null));

        var languages = game.Data!.SupportedLanguages;
        UIRows.Fill([], m_kItemLanguage, m_kGridLanguage.Owner, languages.Count, (row, i) => row.SetData(languages[i]));
        m_kGridLanguage.Reposition();
        m_kPrivacy.text = UI_Game_Permission_Desc.ChannelAgreements?.strUserAgreement ?? "";

        SetUpPlatformButtons();
        RefreshUI();
        RefreshPhoneNumberState();
    }

    private void OnTap(SceneObject? button, Action act) => UIEventListener.Get(button!).onClick += _ =>
    {
        act();
        RefreshUI();
    };

    private void ToggleChallenges()
    {
        _takesChallenges = !_takesChallenges;
        SYSEventSystem.Instance().SendGameEvent((int)ProtocolType.CS_CHALLENGE_TOGGLE, _takesChallenges ? 1 : 0);
    }
}
