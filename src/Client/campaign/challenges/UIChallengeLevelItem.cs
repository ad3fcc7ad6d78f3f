using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>One ladder of the challenges, with the level that is next on it.</summary>
public class UIChallengeLevelItem : Component
{
    private const string FxPath = "Fx/UI/Common/FxCard_root_touxiangtexiao";
    private const int None = -1;

    [Layout] public UILabel m_labLevelName;
    [Layout] public UILabel m_labLevelCount;
    [Layout] public UILabel m_labNeedOrder;
    [Layout] public SceneObject m_kFXBossRoot;

    public SceneObject? m_kFXBoss;
    public int m_nCurLevelID = None;

    private int m_nNeedOrder;
    private int m_nChallengeIndex;
    private int m_nLevelTypeIndex;

    /// <summary>The level of the ladder when it was last looked at.</summary>
    private int nIndex = None;
    private UILevelInfo? kUILevelInfo;

    private static SYSChallengeSystem Challenges => SYSChallengeSystem.Instance();

    private int Rung => Challenges.GetChallengeLevel(m_nChallengeIndex);

    public void SetLevelItem(int nChallengeIndex, string strName, int nLevelTypeIndex)
    {
        LoadFx();
        var isAnother = nIndex == None || nChallengeIndex != m_nChallengeIndex;
        (m_nChallengeIndex, m_nLevelTypeIndex) = (nChallengeIndex, nLevelTypeIndex);
        nIndex = isAnother ? Rung : nIndex;
        m_labLevelName.text = strName;
        ShowRung();
    }

    public void LoadFx()
    {
        if (m_kFXBoss == null)
        {
            m_kFXBoss = UIEffects.Add(m_kFXBossRoot, FxPath, UIEffects.InFront);
            m_kFXBoss.OrNull()?.SetActive(false);
        }
    }

    public void ShowRepeatUI()
    {
        if (CSVLevel.Instance().GetItem(m_nCurLevelID) is not { } level)
        {
            return;
        }

        if (kUILevelInfo == null)
        {
            kUILevelInfo = UIManager.Instance().ShowLevelInfoUI()?.Get<UILevelInfo>();
            kUILevelInfo.OrNull()?.Transform.LocalPosition = Vector3.Zero;
            UIManager.Instance().AddDepth(Owner, kUILevelInfo.OrNull()?.Owner);
        }

        kUILevelInfo.OrNull()?.SetData([Describe(level)], EBattleType.EBT_Challenge, 0, 0);
    }

    /// <summary>After a sweep the level information moves on with the ladder.</summary>
    protected override void OnEveryFrame()
    {
        if (nIndex == None || nIndex == Rung)
        {
            return;
        }

        var hasClimbed = Rung > nIndex;
        nIndex = Rung;
        ShowRung();
        if (hasClimbed && ChallengeLadder.IsRung(nIndex))
        {
            ShowRepeatUI();
        }
        else
        {
            kUILevelInfo.OrNull()?.OnClose();
        }
    }

    protected void Choose()
    {
        var refusal = m_nCurLevelID < 0 ? "UI_Challenge_YouFinished"
            : SYSInfoSystem.Instance().GetMilitaryOrder() < m_nNeedOrder ? "MilitaryOrdersNotEnough"
            : Challenges.GetChallengeCount() <= 0 ? "ChallengeCountOut"
            : null;
        if (refusal is null)
        {
            ShowRepeatUI();
        }
        else
        {
            SYSInfoSystem.ToastKey(refusal);
        }
    }

    private void ShowRung()
    {
        var m_kListLevelID = CSVChallenge.Instance().GetItem(m_nChallengeIndex)?.Levels();
        var level = ChallengeLadder.IsRung(Rung) && m_kListLevelID is not null
            ? CSVLevel.Instance().GetItem(m_kListLevelID[Rung - 1])
            : null;
        (m_nCurLevelID, m_nNeedOrder) = (level?.id ?? None, level?.nNeedMilitaryOrder ?? 0);
        var isBoss = level is not null && ChallengeLadder.HasBoss(Rung);
        m_kFXBoss.OrNull()?.SetActive(isBoss);
        m_labLevelCount.text = level is null ? ConstString.Lan("UI_Challenge_Finish")
            : isBoss ? ConstString.Lan("UI_Challenge_Boss")
            : StringHelper.Level(Rung);
        m_labNeedOrder.text = $"x {m_nNeedOrder}";
    }

    private LevelInfo Describe(CSVLevel.Item level) => new()
    {
        m_nLevelId = level.id,
        m_strLevelName = ConstString.LanFormat("UI_Challenge_LevelCount", Rung)
            + (ChallengeLadder.HasBoss(Rung) ? $"[EE5F00]({ConstString.Lan("UI_Challenge_Boss")})[-]" : ""),
        m_strDropDesc = ConstString.Lan("UI_Challenge_LevelDropItem"),
        m_strLevelDesc = Challenges.GetLevelNotice(m_nLevelTypeIndex),
        m_kListConsumeInfo = [new() { m_nConsumeTypeParam1 = (int)ERewardType.RT_ChallengeCount, m_nConsumeNum = 1 }],
        m_kListConditionInfo =
        [
            new()
            {
                m_nRepeatTypeParam1 = (int)ELevelRepeatCondition.ERC_FinishIndex,
                m_nRepeatTypeParam2 = m_nChallengeIndex,
                m_nRepeatTypeParam3 = m_nLevelTypeIndex,
            },
        ],
        m_kListRewardItem =
        [
            SYSInfoSystem.Instance().FillResData(level.nExtraType, 0, level.nExtraNum),
            new()
            {
                eType = ERewardType.RT_ChallengeItems,
                kParam = [m_nChallengeIndex],
                resIconData = new(),
                nCount = level.nItemNum,
            },
        ],
    };
}
