using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

// Somebody is looked for, shown, and fought after a short count-down.
public partial class UICompetitor
{
    private const int ms_nMaxWJCount = 5;
    private const int ms_nCDTime = 5;

    /// <summary>Seconds from one request to the next, for an opponent as for the fight.</summary>
    private const ulong Pause = 6;

    private const float NoticePause = 5;
    private const float LettersPerSecond = 10;
    private const int CharacterKinds = 5;

    [Layout] public UILabel m_kLabTargetZhanliLevel;
    [Layout] public UILabel m_kLabArenaLevel;
    [Layout] public UILabel m_kLabFindName;
    [Layout] public UILabel m_kLabTimeCount;
    [Layout] public SceneObject m_kPanelFindTarget;
    [Layout] public SceneObject m_kPanelFindIcom;
    [Layout] public SceneObject m_kPanelFindObj;
    [Layout] public UILabel[] m_kLabWuJiang = new UILabel[ms_nMaxWJCount];
    [Layout] public SceneObject[] m_kWujiangItems = new SceneObject[ms_nMaxWJCount];
    [Layout] public SceneObject m_kBtnFindTarget;
    [Layout] public SceneObject m_kBtnMatchClose;
    [Layout] public UILabel m_kLabText;

    public UIPortraitById[] m_kHeadItems = [];

    /// <summary>The notice may be typed again.</summary>
    private bool bFlag;

    /// <summary>An opponent is shown, and the count-down runs.</summary>
    private bool m_bFind;
    private ulong m_iRefreshTime;
    private ulong m_iFindTime;

    private bool IsSearching => m_kPanelFindTarget.Active && !m_kPanelFindObj.Active && !m_bFind;

    public void ChangeFlag(bool flag) => bFlag = flag;

    public void ChangeFlagAuto() => ChangeFlag(true);

    /// <summary>During the count-down nobody leaves.</summary>
    public void OnTitleReturn()
    {
        if (IsSearching)
        {
            Qualifier.ReqCancelFindTarget();
        }
        else if (!m_bFind || !m_kPanelFindTarget.Active)
        {
            UIManager.Instance().CloseUI(FULLSCREENUI.UI_Competitor);
        }
    }

    public void OnBtnFindTarget(SceneObject? go)
    {
        if (Qualifier.GetWorldCupStage() != ECompetitorStage.ECOMP_STAGE_OPENED)
        {
            if (CSVCompetitorInfo.Instance().GetItem(Qualifier.m_iSeasonID) is { } season)
            {
                SYSInfoSystem.Toast(season.strPrimaryTime);
            }

            return;
        }

        ShowPanel(isFound: false);
        (bFlag, m_iFindTime, m_bFind) = (true, Now, false);
    }

    /// <summary>The panel closes when the server has confirmed that.</summary>
    public void OnMatchClose(SceneObject? go)
    {
        if (IsSearching)
        {
            Qualifier.ReqCancelFindTarget();
        }
    }

    public void UpdateTargetPanel()
    {
        if (Qualifier.m_bCancelFind)
        {
            m_kPanelFindTarget.SetActive(false);
            Qualifier.m_bCancelFind = m_bFind = false;
        }

        if (!m_kPanelFindTarget.Active)
        {
            return;
        }

        if (m_bFind)
        {
            m_kLabTimeCount.text = ConstString.LanFormat("ArenaCountDown", ms_nCDTime - (int)(Now - m_iRefreshTime));
            if (Now - m_iRefreshTime >= Pause)
            {
                Qualifier.ReqDoBattle();
                m_iRefreshTime = Now;
                m_kLabTimeCount.Owner.SetActive(false);
            }
        }
        else if (Now - m_iFindTime >= Pause)
        {
            Qualifier.ReqFindTarget();
            m_iFindTime = m_iRefreshTime = Now;
            m_kLabTimeCount.text = ConstString.LanFormat("ArenaCountDown", ms_nCDTime);
            m_kLabTimeCount.Owner.SetActive(true);
        }
    }

    public void RefreshTargetPanel()
    {
        ShowPanel(isFound: true);
        bFlag = false;
        for (var place = 0; place < ms_nMaxWJCount; place++)
        {
            m_kWujiangItems[place].SetActive(false);
            m_kLabWuJiang[place].Owner.SetActive(false);
        }

        if (PlayerData.Instance().GetDataObject<ArenaBattleInfo>(DataTypeIndex.DTI_CompetitorTarget)
            is not { iCardID: { } cards } opponent)
        {
            return;
        }

        foreach (var (place, card) in cards.Take(ms_nMaxWJCount).Index().Where(static card => card.Item > 0))
        {
            ShowGeneral(place, card, opponent);
        }

        m_kLabTargetZhanliLevel.text = ConstString.Lan("UI_Arena_Adv_BattalLevel_Title")
            + SYSInfoSystem.Instance().GetZhanliTitle(opponent.iZhanli);
        if (CSVArenaLevel.Instance().GetItem(opponent.iArenaLevel) is { } level)
        {
            m_kLabArenaLevel.text = ConstString.Lan("UI_Arena_Adv_Level") + level.strName;
            m_iRefreshTime = Now;
            m_kLabFindName.text = opponent.strName is null or "" or " "
                ? SYSNameSystem.Instance().GetRandomName(Chance.Range(1, CharacterKinds + 1))
                : opponent.strName;
            m_bFind = true;
        }
    }

    public void UpdateText()
    {
        if (bFlag)
        {
            bFlag = false;
            m_kLabText.text = ConstString.Lan("UI_Arena_FindEnemy_Notice");
            TextTyper.Begin(m_kLabText.Owner, LettersPerSecond);
            CallLater(nameof(ChangeFlagAuto), NoticePause);
        }
    }

    private void MakePortraits() =>
        m_kHeadItems = Array.ConvertAll(m_kWujiangItems, static holder => UICardFactory.PortraitIn(holder));

    private void ShowPanel(bool isFound)
    {
        m_kPanelFindTarget.SetActive(true);
        m_kPanelFindObj.SetActive(isFound);
        m_kPanelFindIcom.SetActive(!isFound);
        m_kBtnMatchClose.SetActive(!isFound);
    }

    private void ShowGeneral(int place, int card, ArenaBattleInfo opponent)
    {
        m_kWujiangItems[place].SetActive(true);
        if (opponent.kTroopInfo?.ElementAtOrDefault(place) is { } known)
        {
            m_kHeadItems[place].SetCard(SYSCardSystem.ParseOneCardFromProto(known));
        }
        else
        {
            m_kHeadItems[place].SetId(card, 0, null, 0);
        }

        m_kHeadItems[place].Owner.SetActive(true);
        var advance = card < WarriorDef.ms_nMaxCardID ? opponent.iCardAdvLevel?.ElementAtOrDefault(place) ?? 0 : 0;
        var prefix = advance is >= 1 and <= 3 ? UTF8String.ms_strAdvLevel[advance - 1] + ConstString.Lan("CardNameDot") : "";
        m_kLabWuJiang[place].text = prefix + CSVUtility.GetWarriorName(card);
        m_kLabWuJiang[place].Owner.SetActive(true);
    }
}
