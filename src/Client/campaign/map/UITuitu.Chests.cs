using System.Numerics;
using Engine;
using Shared;
using Widgets;
using static Shared.EGuanQiaType;

namespace Client;

/// <summary>The bar of chests for a chapter's stars, and the holiday's counter of battles.</summary>
public partial class UITuitu
{
    public const int ms_nTotalChapterStar = ms_nLevelsPerPage * CampaignLevels.AllStars;
    public const int ms_nTotalMasterChapterStar = ms_nLevelsPerMasterPage * CampaignLevels.AllMasterStars;

    private const int EveryGroup = -1;
    private const float BarLength = 680;
    private const float MasterBarLength = 457;

    private static readonly Vector3 _barPlace = new(-240, -262, 0);

    [Layout] public UILabel m_kLabelPrompt;
    [Layout] public SceneObject m_kObjChallengeCount;
    [Layout] public UILabel m_kLabChallengeCount;
    [Layout] public SceneObject m_kBtnBuyCount;
    [Layout] public UIWidget m_kTexBuyCount;

    private UINormalSliderBox? m_kSliderBox;

    private static SYSHoliday Holiday => SYSHoliday.Instance();

    public void InitProgressBar()
    {
        RefreshChallengeCount();
        RefreshRewardBox();
    }

    public void RefreshRewardBox()
    {
        if (FirstLevel is not { nMap: var map })
        {
            return;
        }

        var (m_kListRegionItem, claimed) = Kind switch
        {
            GQ_Master => (Hub.GetPhaseRewardCsvItem(ERewardBoxType.ERB_MASTERTUITU, map), Levels.GetMasterTuiTuRewardState(map)),
            GQ_Speed => (Hub.GetPhaseRewardCsvItem(ERewardBoxType.ERB_SPEEDTUITU, EveryGroup), Levels.GetSpeedTuituRewardState()),
            _ => (Hub.GetPhaseRewardCsvItem(ERewardBoxType.ERB_TUITU, map), Levels.GetTuituRewardState(map)),
        };
        if (m_kSliderBox == null)
        {
            m_kSliderBox = Screens.GetNormalSliderBoxUI(m_kPanelContent);
            Screens.SetDepth(m_kSliderBox.OrNull()?.Owner, Screens.GetDepth(Owner) + 2);
        }

        m_kSliderBox.OrNull()?.SetSliderType(0, "ProgressBarBg02", "ProgressBarFg11", false);
        m_kSliderBox.OrNull()?.SetData(
            m_kListRegionItem, m_nCurTotalStars, claimed, _barPlace, m_bMaster ? MasterBarLength : BarLength,
            m_bMaster ? OnReqMasterTuituRewardBox : OnReqTuituRewardBox);
        m_kSliderBox.OrNull()?.SetRewardData(map);
        m_kLabelPrompt.text = $"{m_nCurTotalStars}/{(m_bMaster ? ms_nTotalMasterChapterStar : ms_nTotalChapterStar)}";
        MarkChests();
    }

    public void OnReqTuituRewardBox(int nMapId, int nCSVId)
    {
        if (CSVPhaseReward.Instance().GetItem(nCSVId) is { } chest && !Levels.HasGetReward(chest.nIndex))
        {
            Claim(ProtocolType.CS_TUITU_REWARD_REQUEST, nCSVId);
        }
    }

    public void OnReqMasterTuituRewardBox(int nMapId, int nCSVId) => Claim(ProtocolType.CS_MASTER_LEVEL_CHEST, nCSVId);

    public void RefreshChallengeCount()
    {
        var left = Kind == CQ_Holiday ? Holiday.GetHolidayChallengeCount() : -1;
        var settings = Holiday.GetHolidayConfigItem();
        m_kObjChallengeCount.SetActive(left >= 0);
        m_kLabChallengeCount.text = left < 0
            ? ""
            : $"{ConstString.Lan("ChallengeLeftTimes")} {left}/{Math.Max(left, settings?.nChallengeCount ?? 0)}";
        if (settings is not null)
        {
            m_kTexBuyCount.color = Holiday.GetHolidayChallengeBuyCount() < settings.nChallengeBuyCount
                ? Color.White
                : new Color(0.5f, 0.5f, 0.5f, 1);
        }
    }

    public void OnBuyCount()
    {
        if (Holiday.GetHolidayConfigItem() is not { } settings)
        {
            return;
        }

        var bought = Holiday.GetHolidayChallengeBuyCount();
        if (bought >= settings.nChallengeBuyCount)
        {
            SYSInfoSystem.ToastKey("UI_Holiday21");
            return;
        }

        var question = ConstString.LanFormat(
            "UI_Holiday17", settings.nPrice, settings.nGetCount, bought, settings.nChallengeBuyCount, settings.nChallengeCount);
        Screens.ShowConfirmAskUI(question, OnConfirmBuyCount, OnCloseAskUI);
    }

    /// <summary>Dots lead from the tabs and the list of chapters to chests that another chapter holds.</summary>
    private void MarkChests()
    {
        foreach (var (tab, kind) in kLeftTapsGQ.Index())
        {
            m_kAnchorLeftTab.OrNull()?.SetDot(tab, Levels.HasChest((EGuanQiaType)kind));
        }

        UIPromptManager.BindPromptForButton(m_kObjChapterInfo,
            Enumerable.Range(0, m_nMaxOpenedChapters + 1).Any(chapter => chapter != m_nCurChapter && HasChest(chapter)), false);
    }

    private bool HasChest(int chapter) =>
        CSVLevel.Instance().GetItem(FirstLevelId(chapter)) is { } first && Levels.HasChest(Kind, first.nMap);

    private static void OnConfirmBuyCount() => Holiday.OnReqBuyChallengeCount();

    private static void OnCloseAskUI() => Screens.OnCloseConfirmAskUI();

    private static void Claim(ProtocolType request, int chest)
    {
        Wire.Send(Wire.Numbers(chest), request);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForGameEvent((int)EGameEvent.GE_TuituReward, 0, 5, 0, 0);
    }
}
