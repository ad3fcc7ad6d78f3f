using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// The challenge window: the generals of a country who can be made from tokens,
/// and the ladders of the chosen one.
/// </summary>
public class UIChallenge : UIScriptBase
{
    [Layout] public SceneObject m_kAnchor;
    [Layout] public SceneObject m_kBasePanel;
    [Layout] public UIChallengeLevel m_kLevelPanel;
    [Layout] public UIChallengeBaseItem m_kItem;
    [Layout] public UIGridBox m_kJueXingGrid;
    [Layout] public UIGridBox m_kDuoTianGrid;
    [Layout] public UIScrollArea m_kJueXingDraggablePanel;
    [Layout] public UIScrollArea m_kDuoTianDraggablePanel;
    [Layout] public UIPicture m_kTexJueXing;
    [Layout] public UIPicture m_kTexDuoTian;

    /// <summary>Of the two rows: their grounds, the pictures on these, and what is written above the generals.</summary>
    [Layout] public UISprite[] m_kFrames;
    [Layout] public UIPicture[] m_kScenes;
    [Layout] public SceneObject[] m_kTitles;

    public readonly List<UIChallengeBaseItem> m_kJueXingList = [];
    public readonly List<UIChallengeBaseItem> m_kDuoTianList = [];
    public int m_nCountryType;

    private readonly Dictionary<int, TabData> m_kListTitleData = [];
    private bool m_bCloseUIImmediate;
    private int _wider;
    private UITitle? m_kAnchorPanelTitle;
    private UIAnchorLeft? m_kAnchorPanelLeft;
    private UIAnchorButtom? m_kAnchorPanelButtom;

    public enum ECountryType
    {
        ECT_None,
        ECT_Wei,
        ECT_Shu,
        ECT_WU,
        ECT_QUN,
    }

    private static UIManager Screens => UIManager.Instance();

    public void ShowLevelPanel(int nId)
    {
        // After a battle the window opens on him again.
        SYSChallengeSystem.Instance().SetCurCardId(nId);
        AddBars();
        ShowPanel(isLadders: true);
        m_kLevelPanel.ShowCard(nId);
    }

    /// <summary>For callers that open the window on one general: the way back then skips the choice of generals.</summary>
    public void SetUICloseStyle(bool bCloseUIImmediate) => m_bCloseUIImmediate = bCloseUIImmediate;

    public void OnTitleReturn()
    {
        if (m_bCloseUIImmediate || !m_kLevelPanel.Owner.Active)
        {
            CloseUI();
            return;
        }

        ShowPanel(isLadders: false);
        m_kLevelPanel.DeleteRemoteCard();
    }

    public void CloseUI()
    {
        Screens.CloseUI(FULLSCREENUI.UI_BOSS_CHALLENGE);
        if (!Screens.IsUIOpened(FULLSCREENUI.UI_Play_Daily))
        {
            Screens.ShowUI(FULLSCREENUI.UI_Play_Daily, 0, 0);
        }
    }

    protected override void OnFirstFrame()
    {
        RenderUtility.LoadUITextureColored(m_kTexJueXing, "UI/_Word/icon_Challenge01_Tex", true);
        RenderUtility.LoadUITextureColored(m_kTexDuoTian, "UI/_Word/icon_Challenge02_Tex", true);
        Widen();
        View.Resized += Widen;
        WhenDestroyed(() => View.Resized -= Widen);
        this.Listen(MessageName.MN_CompoundSucess, OnTitleReturn);
        AddBars();

        var challenges = SYSChallengeSystem.Instance();
        if (challenges.m_bShowChallengeUI && challenges.m_nCardId != 0 && !m_kLevelPanel.Owner.Active)
        {
            ShowLevelPanel(challenges.m_nCardId);
        }

        challenges.m_bShowChallengeUI = false;
    }

    /// <summary>On a wide screen both rows are longer, and begin further left.</summary>
    private void Widen()
    {
        var more = (int)MathF.Abs(SYSInfoSystem.Instance().GetComOffsetX(true)) - _wider;
        _wider += more;
        var left = new Vector3(more / -2f, 0, 0);
        foreach (var scroll in (ReadOnlySpan<UIScrollArea>)[m_kJueXingDraggablePanel, m_kDuoTianDraggablePanel])
        {
            scroll.panel.ClipArea += new Vector4(0, 0, more, 0);
        }

        foreach (var part in (ReadOnlySpan<SceneObject>)
            [m_kJueXingGrid.Owner, m_kDuoTianGrid.Owner, m_kTexJueXing.Owner, m_kTexDuoTian.Owner, .. m_kTitles])
        {
            part.Transform.LocalPosition += left;
        }

        Array.ForEach(m_kFrames, frame => frame.SetSize(frame.width + more, frame.height));
        foreach (var scene in m_kScenes)
        {
            // As much of the picture as fits, instead of a broader one.
            var shown = (float)(scene.width - _wider + more) / (scene.width + more);
            scene.SetSize(scene.width + more, scene.height);
            scene.Cutout = new Rect(0, (1 - shown) / 2, 1, shown);
        }

        m_kJueXingDraggablePanel.ResetPosition();
        m_kDuoTianDraggablePanel.ResetPosition();
    }

    /// <summary>Each time it begins with the first country.</summary>
    private void AddBars()
    {
        if (m_kAnchorPanelTitle == null)
        {
            MakeBars();
        }

        m_kAnchorPanelLeft.OrNull()?.SetLeftTabData(m_kListTitleData, OnChangeType, 0);
    }

    private void MakeBars()
    {
        m_kAnchorPanelTitle = Screens.AddTitleToPanel(m_kAnchor, ERewardType.RT_ChallengeCount, ERewardType.RT_Junling,
            ERewardType.RT_Jade, false);
        m_kAnchorPanelTitle.OrNull()?.SetTitleName("UI/_Word/icon_Title_Challenge_Tex");
        m_kAnchorPanelLeft = Screens.AddAnchorLeftToPanel(m_kAnchor);
        for (var country = ECountryType.ECT_Wei; country <= ECountryType.ECT_QUN; country++)
        {
            m_kListTitleData[(int)country - 1] = Screens.GetTabIconData($"icon_country0{(int)country}_tex",
                "icon_select01_tex", true);
        }

        m_kAnchorPanelButtom = Screens.AddAnchorButtomToPanel(m_kAnchor, UIHelp.HelpItem.HI_None);
        ShowPanel(isLadders: false);
    }

    private void ShowPanel(bool isLadders)
    {
        m_kBasePanel.SetActive(!isLadders);
        m_kLevelPanel.Owner.SetActive(isLadders);
        m_kAnchorPanelLeft.OrNull()?.Owner.SetActive(!isLadders);
        m_kAnchorPanelTitle.OrNull()?.SetTitleType(
            ERewardType.RT_ChallengeCount, ERewardType.RT_Junling, ERewardType.RT_Jade, 0, !isLadders, true, 0, 0, 0, false);
        m_kAnchorPanelButtom.OrNull()?.SetData(isLadders ? UIHelp.HelpItem.HI_Challenge : UIHelp.HelpItem.HI_None);
        m_kAnchorPanelButtom.OrNull()?.SetContent(isLadders ? ConstString.Lan("UI_Title_Challenge02") : "");
    }

    private void OnChangeType(int tab)
    {
        m_nCountryType = tab + 1;
        ShowRow(EDiamondSubQuality.DSQ_JueXing, m_kJueXingList, m_kJueXingGrid, m_kJueXingDraggablePanel);
        ShowRow(EDiamondSubQuality.DSQ_DuoTian, m_kDuoTianList, m_kDuoTianGrid, m_kDuoTianDraggablePanel);
    }

    private void ShowRow(EDiamondSubQuality line, List<UIChallengeBaseItem> entries, UIGridBox grid, UIScrollArea scroll)
    {
        var cards = SYSChallengeSystem.Instance().GetChallengeCardListByCountry(line, m_nCountryType);
        UIRows.Fill(entries, m_kItem, grid.Owner, cards.Count, (entry, i) => entry.SetCardID(cards[i]));
        grid.Reposition();
        scroll.ResetPosition();
    }
}
