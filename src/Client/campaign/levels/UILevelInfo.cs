using System.Numerics;
using Engine;
using Shared;
using Widgets;
using static Shared.EBattleType;

namespace Client;

/// <summary>One level before its fight: who waits there, what it gives, and the buttons to fight or sweep it.</summary>
public partial class UILevelInfo : Component
{
    private const string White = "[FFFFFF]";
    private const float IconScale = 0.8f;

    /// <summary>What the second sweep button passes for its runs; the first passes 1.</summary>
    private const int ManyRuns = 5;

    /// <summary>The screen that carries this as a panel; empty when it stands alone.</summary>
    [Layout(Optional = true)] public SceneObject? m_kParant;

    [Layout(Optional = true)] public UILabel? m_kLabName;
    [Layout] public UILabel m_kLabZhanli;
    [Layout] public UILabel m_kLabNeedZhanli;
    [Layout] public UILabel m_kLabDesc;
    [Layout] public UILabel m_kLabDrop;
    [Layout] public UILabel m_kLabRepeatCount;
    [Layout] public UILabel m_kLabCondition;
    [Layout(Optional = true)] public UILabel? m_kLabFastestTime;
    [Layout] public UIGridBox m_kGridReward;
    [Layout] public SceneObject m_kObjReward;

    /// <summary>What every victory brings, for a level that has nothing of its own.</summary>
    [Layout(Optional = true)] public UILabel? m_kLabUsual;

    /// <summary>In place of the rewards where only the time counts.</summary>
    [Layout(Optional = true)] public SceneObject? m_kObjClock;

    [Layout] public SceneObject m_kObjNormalLevel;
    [Layout] public SceneObject m_kObjBossLevel;
    [Layout] public SceneObject m_kObjStars;
    [Layout] public List<UISprite> m_kStars = [];
    [Layout] public SceneObject m_kBtnBuyRepeatCount;
    [Layout(Optional = true)] public SceneObject? m_kBtnClose;
    [Layout(Optional = true)] public UISprite? m_kBtnChoose;
    [Layout(Optional = true)] public SceneObject? m_kObjFight;

    public UICommonButton? m_kBtnFight;
    public UICommonButton? m_kBtnRepeat;
    public UICommonButton? m_kBtnRepeatMulti;

    private readonly List<UIResIcon> _icons = [];
    private List<LevelInfo> m_kLevelData = [];
    private int m_nIndex;
    private CSVLevel.Item? m_kLevelItem;
    private EBattleType m_eBattleType;
    private int m_nActivityID;
    private int m_nRepeatTimes = 1;
    private int m_nRepeatMultiTimes;
    private int m_nBattleCount;

    private static PlayerData Data => PlayerData.Instance();

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    private static bool Decomposes => Hub.GetDecomposeFlag(ERewardType.RT_Weapon, FULLSCREENUI.UI_TUITU);

    private LevelInfo? Entry => m_kLevelData.ElementAtOrDefault(m_nIndex);

    private RepeatConditionInfo? Condition => Entry?.m_kListConditionInfo.FirstOrDefault();

    /// <param name="flag">Not used.</param>
    public void SetData(List<LevelInfo>? kListData, EBattleType eType, int nActivityID, int flag)
    {
        if (kListData is { Count: > 0 })
        {
            (m_kLevelData, m_eBattleType, m_nActivityID, m_nIndex) = (kListData, eType, nActivityID, 0);
            RefreshUI();
            Owner.SetActive(true);
        }
    }

    public void RefreshUI()
    {
        m_kBtnChoose.OrNull()?.Owner.SetActive(m_eBattleType == EBT_TuiTu);
        if (Entry is not { } entry)
        {
            return;
        }

        (m_nRepeatTimes, m_nRepeatMultiTimes) = (entry.m_nRepeatMility, entry.m_nRepeatMilityMulti);
        m_kLabFastestTime.OrNull()?.Owner.SetActive(entry.m_FastestTime is not null);
        m_kLabFastestTime.OrNull()?.text = entry.m_FastestTime ?? "";
        foreach (var ofSweeps in new[] { m_kObjReward, m_kBtnBuyRepeatCount, m_kLabRepeatCount.Owner })
        {
            ofSweeps.SetActive(m_eBattleType != EBT_MASTER_MIRROR);
        }

        m_kObjClock.OrNull()?.SetActive(m_eBattleType == EBT_MASTER_MIRROR);

        m_kLabName.OrNull()?.text = entry.m_strLevelName;
        m_kLevelItem = CSVLevel.Instance().GetItem(entry.m_nLevelId);
        if (m_kLevelItem is not { } level)
        {
            return;
        }

        ShowLevel(entry, level);
        m_kObjStars.SetActive(false);
        if (Condition is not { } condition)
        {
            return;
        }

        ShowCondition(condition, level);
        m_nBattleCount = Data.m_iRepeatBattleCount;
        m_kLabRepeatCount.text = $"{ConstString.Lan("UI_Tuitu_Count")}{White}{m_nBattleCount}[-]";
        ShowChoice();
        ShowButtons(level);
        if (m_eBattleType == EBT_TuiTu && CSVActivity.Instance().GetItem(m_nActivityID)?.nType == (int)EActivityType.EAT_Holiday)
        {
            m_kBtnChoose.OrNull()?.Owner.SetActive(false);
        }
    }

    /// <summary>A panel of another screen stays.</summary>
    public void OnClose()
    {
        if (m_kParant == null)
        {
            UIManager.Instance().CloseLevelInfo();
            Scenes.Destroy(Owner);
        }
    }

    public void OnBuyRepeatCount() => SYSShopSystem.Instance().OnResetRaidCount(Owner);

    public void OnChoose()
    {
        Hub.SetDecomposeFlag(!Decomposes, ERewardType.RT_Weapon, FULLSCREENUI.UI_TUITU);
        ShowChoice();
    }

    protected override void OnCreated() =>
        this.WhenChanged(
            () => (Data.m_iRepeatBattleCount, Data.GetDataDirtyFlag(DataTypeIndex.DTI_Base_Assets),
                Data.GetDataDirtyFlag(DataTypeIndex.DIT_MasterLevel)),
            CountBattles);

    protected override void OnFirstFrame()
    {
        OnTap(m_kBtnClose, OnClose);
        OnTap(m_kBtnBuyRepeatCount, OnBuyRepeatCount);
        OnTap(m_kBtnChoose.OrNull()?.Owner, OnChoose);
        this.Listen<List<RepeatResultData>>(MessageName.MN_RECREPEAT, rows =>
        {
            var window = UIManager.Instance().ShowRepeatResult();
            UIManager.Instance().AddDepth(Owner, window);
            window?.Get<UIRepeatResult>()?.SetData(rows, "", "");
        });
    }

    private static void OnTap(SceneObject? button, Action act)
    {
        if (button != null)
        {
            UIEventListener.Get(button).onClick = _ => act();
        }
    }

    private void CountBattles()
    {
        if (m_eBattleType == EBT_GongFang && Data.m_iRepeatBattleCount < m_nBattleCount
            && Entry is { m_kListConsumeInfo: [var battles, ..] } entry)
        {
            entry.m_strLevelDesc = ConstString.LanFormat("UI_LevelInfo_Notice06", --battles.m_nConsumeTypeParam2);
        }

        RefreshUI();
    }

    private void ShowLevel(LevelInfo entry, CSVLevel.Item level)
    {
        var isBoss = m_eBattleType == EBT_TuiTu && level.isCity == 1;
        m_kObjBossLevel.SetActive(isBoss);
        m_kObjNormalLevel.SetActive(!isBoss);
        var power = m_eBattleType == EBT_RichCard ? "? ? ?"
            : $"{SYSLevelSystem.Instance().GetLevelNPCZhanli(level.id):N0}"
                + (level.ReservePower() is > 0 and var reserve ? $" + {reserve:N0}" : "");
        m_kLabZhanli.text = ConstString.Lan("UI_Tuitu_Zhanli") + White + power;
        m_kLabNeedZhanli.text = level.nNeedZhanli == 0
            ? ""
            : $"{ConstString.Lan("UI_Tuitu_NeedZhanli")}{White}{level.nNeedZhanli:N0}";
        m_kLabDesc.text = entry.m_strLevelDesc;
        m_kLabDrop.text = entry.m_strDropDesc;
        UIRows.Fill(_icons, NewIcon, entry.m_kListRewardItem.Count, (icon, i) =>
        {
            icon.SetResData(entry.m_kListRewardItem[i]);
            icon.SetTip(1, ETipPosititon.ETC_Zero);
        });
        m_kGridReward.Reposition();
        m_kLabUsual.OrNull()?.Owner.SetActive(entry.m_kListRewardItem.Count == 0);
    }

    private UIResIcon? NewIcon()
    {
        var icon = UIIcons.Make(m_kGridReward.Owner, IconScale);
        icon?.Owner.GetOrAdd<DragScroll>();
        return icon;
    }

    private void ShowCondition(RepeatConditionInfo condition, CSVLevel.Item level)
    {
        var (challenges, value) = (SYSChallengeSystem.Instance(), condition.m_nRepeatTypeParam2);
        switch ((ELevelRepeatCondition)condition.m_nRepeatTypeParam1)
        {
            case ELevelRepeatCondition.ERC_FinishIndex:
                m_kLabCondition.text = ConstString.Lan("UI_Challenge_MaxLevelIndex") + White
                    + challenges.GetMaxLevelIndexName(challenges.GetChallengeMaxLevelIndex(value));
                break;
            case ELevelRepeatCondition.ERC_Star:
                m_kLabCondition.text = m_eBattleType == EBT_MASTER_MIRROR
                    ? ConstString.Lan("Level_Stars")
                    : ConstString.LanFormat("UI_LevelInfo_Notice01", "");
                ShowStars(value, level);
                break;
            case ELevelRepeatCondition.ERC_Zhanli:
                m_kLabCondition.text = ConstString.LanFormat("UI_LevelInfo_Notice02", value);
                break;
        }
    }

    private void ShowStars(int type, CSVLevel.Item level)
    {
        var label = m_kLabCondition.Transform;
        m_kObjStars.Transform.LocalPosition = label.LocalPosition
            + new Vector3((m_kLabCondition.width * label.LocalScale.X) + 15, 3, 0);
        m_kObjStars.SetActive(true);
        var index = type == (int)EGuanQiaType.GQ_Speed ? level.id % CampaignLevels.PerMasterChapter : level.nSectionID;
        var (won, all) = (Data.GetLevelStar(index, type),
            CampaignLevels.IsMaster(type) ? CampaignLevels.AllMasterStars : CampaignLevels.AllStars);
        foreach (var (i, star) in m_kStars.Index())
        {
            star.Owner.SetActive(i < all);
            star.Sprite = i < won ? "star" : "star0";
        }
    }

    private void ShowChoice() => m_kBtnChoose.OrNull()?.Sprite = Decomposes ? "ButtonChoose_Tex" : "ButtonNot_Tex";

    private void ShowButtons(CSVLevel.Item level)
    {
        if (m_kObjFight == null)
        {
            return;
        }

        Show(ref m_kBtnFight, 0, EFightType.EFT_Fight, 1, EnterBattfield);
        if (m_eBattleType != EBT_MASTER_MIRROR)
        {
            Show(ref m_kBtnRepeat, 1, EFightType.EFT_Repeat, m_nRepeatTimes, () => OnRepeat(1));
            if (m_nRepeatMultiTimes > 0)
            {
                Show(ref m_kBtnRepeatMulti, 2, EFightType.EFT_Repeat, m_nRepeatMultiTimes, () => OnRepeat(ManyRuns));
            }
        }

        void Show(ref UICommonButton? kept, int place, EFightType action, int runs, UICommonButton.OnClickButton tap)
        {
            kept ??= UIManager.Instance().GetCommonButton(m_kObjFight, GetButtonPos(place));
            if (kept is not { } button)
            {
                return;
            }

            var (name, face, text) = action == EFightType.EFT_Fight
                ? (nameof(m_kBtnFight), EButtonBgType.EBBT_NormalGreen, ConstString.Lan("UI_Tuitu_Fight"))
                : (place == 1 ? nameof(m_kBtnRepeat) : nameof(m_kBtnRepeatMulti), EButtonBgType.EBBT_RedAndGrey,
                    ConstString.LanFormat("UI_RepeatBtn_Times", runs));
            button.Owner.Name = name;
            if (action == EFightType.EFT_Fight)
            {
                button.Owner.GetOrAdd<UIGoKey>();
            }

            button.SetStaticData(face, tap, text, "", text, false, false);
            button.SetButtonState(
                level.nNeedMilitaryOrder * runs, ERewardType.RT_Junling, 0);
            var isRefused = CheckCondition(action, 1).Length > 0;
            button.SetActivityRewardType(isRefused ? EActivityrRewardState.EABT_Disable : EActivityrRewardState.EABT_Enable);
        }
    }

    /// <param name="n">0 for the fight, 1 and 2 for the sweeps.</param>
    private Vector3 GetButtonPos(int n) => m_eBattleType switch
    {
        EBT_Challenge or EBT_TuiTu or EBT_MASTER_LEVEL or EBT_MASTER_MIRROR => new(265, n == 0 ? -60 : -120, 0),
        EBT_GongFang => new(n == 0 ? -205 : 20, -230, 0),
        EBT_RichCard => new((159 * n) - 142, -170, 0),
        _ => Vector3.Zero,
    };
}
