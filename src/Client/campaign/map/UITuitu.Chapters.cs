using System.Numerics;
using Engine;
using Shared;
using Widgets;
using static Shared.EGuanQiaType;

namespace Client;

/// <summary>Turning pages, and the list of chapters.</summary>
public partial class UITuitu
{
    private const int FirstHellMap = 150;
    private const int FirstHolidayMap = 250;

    [Layout] public SceneObject m_btnPrePage;
    [Layout] public SceneObject m_btnNextPage;
    [Layout] public SceneObject m_kObjChapterInfo;
    [Layout] public UILabel m_kChapterID;
    [Layout] public UILabel m_kChapterName;

    /// <summary>Says that there is a list.</summary>
    [Layout] public SceneObject m_kChapterArrow;
    [Layout] public SceneObject m_kPanelChapterList;
    [Layout] public UIScrollArea m_kScrollChapter;
    [Layout] public UIGridBox m_kGridChapter;
    [Layout] public SceneObject m_kBtnCloseChapterList;

    public readonly List<UICommonButton> m_kChapterItemList = [];

    public int GetMaxOpenedChapters(int nType)
    {
        var highest = Data.GetMaxOpenedIndex(nType);
        return (EGuanQiaType)nType switch
        {
            GQ_Speed => highest,
            GQ_Master => Math.Min(highest, GetMaxMasterLevelIndex() - 1) / ms_nLevelsPerMasterPage,
            CQ_Holiday => Math.Clamp(SYSHoliday.Instance().GetHolidayMaxLevel() - FirstHolidayMap, 0,
                highest / ms_nLevelsPerPage),
            _ => highest / ms_nLevelsPerPage,
        };
    }

    public int GetMaxMasterLevelIndex() => CSVMasterLevel.Instance().m_kItems.Count - 1;

    public string GetChatperName(int nChapterID) =>
        CSVLevel.Instance().GetItem(FirstLevelId(nChapterID)) is { } first ? $"{first.strChapterID} {first.strChaperName}" : "";

    public void OnBtnPrePage() => TurnTo(m_nCurChapter - 1);

    public void OnBtnNextPage() => TurnTo(m_nCurChapter + 1);

    public void OnShowChapterList()
    {
        if (Kind == GQ_Speed)
        {
            return;
        }

        m_kPanelChapterList.SetActive(true);
        UIRows.Fill(m_kChapterItemList, NewChapterButton, m_nMaxOpenedChapters + 1, (button, k) =>
        {
            button.SetStaticData(EButtonBgType.EBBT_GuanKa, () => OnSelectChapter(k), GetChatperName(k), "", "", false, false);
            UIPromptManager.BindPromptForButton(button.Owner, HasChest(k), false);
        });
        m_kGridChapter.Reposition();
        m_kScrollChapter.ResetPosition();
    }

    public void OnCloseChapterList() => m_kPanelChapterList.SetActive(false);

    public void OnSelectChapter(int chapter)
    {
        OnCloseChapterList();
        TurnTo(chapter);
    }

    private UICommonButton? NewChapterButton()
    {
        var button = Screens.GetCommonButton(m_kGridChapter.Owner, Vector3.Zero);
        button?.Owner.GetOrAdd<DragScroll>();
        return button;
    }

    private void TurnTo(int chapter)
    {
        if (Kind != GQ_Speed && chapter >= 0 && chapter <= m_nMaxOpenedChapters)
        {
            var back = chapter < m_nCurChapter;
            m_nCurChapter = chapter;
            Levels.SetCurLevelIndexByType(m_nType, chapter);
            ShowChapter();
            UIMotion.TurnMap(m_bMaster && m_kUIMaster != null ? m_kUIMaster.Owner : m_kObjLevelMap, back);
        }
    }
}
