using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>One difficulty of the equipment activity in depth.</summary>
public class UIActivityEquipment : UIScriptBase
{
    private static readonly Color _grey = new(0.5f, 0.5f, 0.5f);
    private static readonly string[] _names = ["UI_WarEquipment_Easy", "UI_WarEquipment_Normal", "UI_WarEquipment_Hard"];
    private static readonly string[] _words = ["UI/_Word/ButtonEasy_Tex", "UI/_Word/ButtonNormal_Tex", "UI/_Word/ButtonHero_Tex"];

    [Layout] public UILabel m_kLabName;
    [Layout] public SceneObject m_kBtnEasy;
    [Layout] public SceneObject m_kBtnNormal;
    [Layout] public SceneObject m_kBtnHard;
    [Layout] public UIPicture m_kTexEasy;
    [Layout] public UIPicture m_kTexNormal;
    [Layout] public UIPicture m_kTexHard;
    [Layout] public SceneObject m_kPanelRoot;
    [Layout] public UILevelInfo m_kLevelInfo;

    public Vector3 m_fOldResPos;

    public enum ModeType
    {
        MT_EASY = 0,
        MT_NORMAL = 1,
        MT_HARD = 2,
    }

    public ModeType m_CurModeType { get; private set; }

    public int m_iLevel { get; private set; }

    public SYSActivityEquipment? m_kActivity { get; private set; }

    private static UIManager Screens => UIManager.Instance();

    private static SYSActivitySystem Activities => SYSActivitySystem.Instance();

    public void ShowLevelInfo(ModeType eMode)
    {
        m_kActivity = Activities.GetAcivity(Activities.GetCurrentActivityID()) as SYSActivityEquipment;
        if (m_kActivity is not { } activity
            || CSVActivity.Instance().GetItem(activity.m_nActivityId) is not { nType: (int)EActivityType.EAT_Equipment } row
            || activity.m_kResList.GetList() is not { Count: >= 3 } rewards || activity.m_kTicketList.GetList().Count < 3)
        {
            return;
        }

        var mode = (int)eMode;
        (m_CurModeType, SYSEquipmentSystem.Instance().m_CurModeType) = (eMode, mode);
        m_kLabName.text = row.strParam3;
        foreach (var (place, word) in new[] { m_kTexEasy, m_kTexNormal, m_kTexHard }.Index())
        {
            word.color = place == mode ? Color.White : _grey;
        }

        m_iLevel = new[] { activity.m_iLevelID1, activity.m_iLevelID2, activity.m_iLevelID3 }[mode];
        if (CSVLevel.Instance().GetItem(m_iLevel) is null)
        {
            return;
        }

        var (kind, count) = ((ERewardType)rewards[mode].m_iParam1, rewards[mode].m_iParam2);
        var level = SYSActivitySystem.DescribeBattle(
            m_iLevel, $"{row.strParam3}-{ConstString.Lan(_names[mode])}", activity.BattlesLeft, activity.m_kZhanliList[mode],
            SYSInfoSystem.Instance().FillResData(kind, 0, count));
        m_kLevelInfo.SetData([level], EBattleType.EBT_GongFang, activity.m_nActivityId, 0);
    }

    public void OnClickEasy() => ShowLevelInfo(ModeType.MT_EASY);

    public void OnClickNormal() => ShowLevelInfo(ModeType.MT_NORMAL);

    public void OnClickHard() => ShowLevelInfo(ModeType.MT_HARD);

    public void OnTitleReturn()
    {
        Screens.CloseUI(FULLSCREENUI.UI_Activity_Equipment);
        if (!Screens.IsUIOpened(FULLSCREENUI.UI_Play_Daily))
        {
            Screens.ShowUI(FULLSCREENUI.UI_Play_Daily, 1, 0);
        }
    }

    protected override void OnFirstFrame()
    {
        foreach (var (place, word) in new[] { m_kTexEasy, m_kTexNormal, m_kTexHard }.Index())
        {
            RenderUtility.LoadUITextureColored(word, _words[place], true);
        }

        Screens.AddTitleToPanel(m_kPanelRoot, ERewardType.RT_Money, ERewardType.RT_Junling, ERewardType.RT_CardSoul, false)
            ?.SetTitleText(CSVActivity.Instance().GetItem(Activities.GetCurrentActivityID())?.strDefaultTitle ?? "");
        UIEventListener.Get(m_kBtnEasy).onClick = _ => OnClickEasy();
        UIEventListener.Get(m_kBtnNormal).onClick = _ => OnClickNormal();
        UIEventListener.Get(m_kBtnHard).onClick = _ => OnClickHard();
        ShowLevelInfo((ModeType)SYSEquipmentSystem.Instance().m_CurModeType);
    }
}
