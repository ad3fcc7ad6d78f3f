using Engine;
using Widgets;

namespace Client;

/// <summary>The agreement of the Japanese and of the Korean edition.</summary>
public class UIAgreement : Component
{
    private const int m_nMaxPage = 1;

    [Layout] public SceneObject m_kClose;
    [Layout] public SceneObject m_kKoreaPanel;
    [Layout] public SceneObject m_kJapanPanel;
    [Layout] public UICheckBox m_kLeftTog;
    [Layout] public UICheckBox m_kRightTog;
    [Layout] public SceneObject m_kBtnViewLeft;
    [Layout] public SceneObject m_kBtnViewRight;
    [Layout] public UILabel m_kLabLeftContent;
    [Layout] public UILabel m_kLabNextPage;
    [Layout] public UILabel m_kLabRightContent;
    [Layout] public SceneObject m_kBtnChangePageLeft;
    [Layout] public SceneObject m_kJapanBtnOk;
    [Layout] public SceneObject m_kJapanBtnCancel;
    [Layout] public UILabel m_kJapanLab;
    [Layout(Optional = true)] public SceneObject? m_kBtnLeft;
    [Layout(Optional = true)] public SceneObject? m_kBtnRight;

    private readonly List<string> m_kListLeftPage = [];
    private int m_nLeftPageindex;

    public void OnSelectAgreementType(EAgreementType eType)
    {
        if (eType is EAgreementType.EAT_Japan or EAgreementType.EAT_Korea)
        {
            m_kJapanPanel.SetActive(eType == EAgreementType.EAT_Japan);
            m_kKoreaPanel.SetActive(eType == EAgreementType.EAT_Korea);
        }
    }

    public void OnConfirm(SceneObject go)
    {
        ConfigSystem.Instance().SetString(ConfigSystem.ConfigType.Account_Version,
            Game.Instance()!.Data!.GameVersion.VersionString);
        Scenes.Destroy(Owner);
    }

    public void OnExit(SceneObject go)
    {
        if (UIManager.Instance().AskBeforeLoss(ConstString.Lan("UI_Agreement_Quit"), OnQuitGame, OnCloseAskUI) is { } dialog)
        {
            dialog.Get<UIMessageBoxConfirm>()!.SetDepth(0);
            UIManager.Instance().AddDepth(Owner, dialog);
        }
    }

    public void OnQuitGame() => GameLoop.Quit();

    public void OnCloseAskUI() => UIManager.Instance().OnCloseConfirmAskUI();

    public void RefreshPageLeft() => m_kLabLeftContent.text = m_kListLeftPage[m_nLeftPageindex];

    public void OnShowLeftView(SceneObject go)
    {
        var texts = UI_Game_Permission_Desc.ChannelAgreements;
        Read("TermsOfService", texts?.strUserName, texts?.strUserAgreement);
    }

    public void OnShowRightView(SceneObject go)
    {
        var texts = UI_Game_Permission_Desc.ChannelAgreements;
        Read("PrivacyPolicy", texts?.strPrivacyName, texts?.strPrivacyAgreement);
    }

    public void OnChangePage(SceneObject go)
    {
        m_nLeftPageindex = m_nLeftPageindex == m_nMaxPage ? 0 : m_nLeftPageindex + 1;
        RefreshPageLeft();
    }

    /// <summary>Both consents given: the way is free.</summary>
    public void CheckClose()
    {
        if (m_kLeftTog.value && m_kRightTog.value)
        {
            Scenes.Destroy(Owner);
        }
    }

    protected override void OnCreated()
    {
        UIEventListener.Get(m_kClose).onClick += OnExit;
        UIEventListener.Get(m_kJapanBtnCancel).onClick += OnExit;
        UIEventListener.Get(m_kBtnViewLeft).onClick += OnShowLeftView;
        UIEventListener.Get(m_kBtnViewRight).onClick += OnShowRightView;
        UIEventListener.Get(m_kJapanBtnOk).onClick += OnConfirm;
        UIEventListener.Get(m_kBtnChangePageLeft).onClick = OnChangePage;
        m_kLeftTog.changed.Add(CheckClose);
        m_kRightTog.changed.Add(CheckClose);
    }

    protected override void OnFirstFrame()
    {
        var terms = Lines("AgreementKoreanText09");

        // No page ends in the middle of a line.
        var middle = terms.LastIndexOf('\n', terms.Length / 2) + 1;
        m_kListLeftPage.Add(terms[..middle]);
        m_kListLeftPage.Add(terms[middle..]);
        RefreshPageLeft();
        m_kLabRightContent.text = Lines("AgreementKoreanText04");
        m_kLabNextPage.text = ConstString.Lan("AgreementKoreanText08");
        m_kJapanLab.text = Lines("UI_JapanAgreement_Content");
    }

    // An operator without a page of his own has the text in the table.
    private static void Read(string page, string? title, string? text)
    {
        if (UT_IniConfigSystem.Instance().GetText("Url", page) is { Length: > 0 } address)
        {
            Device.OpenUrl(address);
        }
        else
        {
            UIAgreementInfo.Open(title ?? "", text ?? "", outside: true);
        }
    }

    private static string Lines(string key) => ConstString.Lan(key).Replace("\\n", Environment.NewLine, StringComparison.Ordinal);
}
