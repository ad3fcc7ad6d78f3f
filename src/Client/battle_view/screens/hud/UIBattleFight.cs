using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// The panel over a battle that the player fights:
/// both names, his morale and soul gauge, and the level's goal.
/// </summary>
public partial class UIBattleFight : Component
{
    private const int Red = (int)ESide.SIDE_Red;

    /// <summary>The guide waits for a little more than the cheapest skill needs.</summary>
    private const float GuideMargin = 0.25f;

    [Layout] public SceneObject m_kObjTitle;
    [Layout] public SceneObject m_kObjVS;
    [Layout] public UILabel m_kLabMyName;
    [Layout] public UILabel m_kLabEnemyName;
    [Layout] public UIPicture m_kRedFormation;
    [Layout] public UIPicture m_kBlueFormation;
    [Layout] public SceneObject m_kRedFormationFx;
    [Layout] public SceneObject m_kBlueFormationFx;
    [Layout] public UILabel m_kLabMorale;
    [Layout] public UISprite m_kItemMorale;
    [Layout] public UIGridBox m_kGridMorale;
    [Layout] public SceneObject m_kObjFxShow;

    /// <summary>Covers the morale that a tired side misses until it has rested.</summary>
    [Layout] public UIWidget m_kFxTired;
    [Layout] public SceneObject m_kFxTiredFlag;
    [Layout] public UIPicture m_kMatJianghuFx;
    [Layout] public SceneObject m_kObjLock;
    [Layout] public UIPicture m_kTexJianghunHead;
    [Layout] public UILabel m_kLabJianghunProcess;

    private MoraleCells? _cells;
    private float m_fMorale;
    private float m_fMoralIncreaseSpeed;
    private int m_nCurWarrirMinMorale = 100;
    private bool m_bIsGuide;
    private bool m_bShowJianghun;

    private static SYSBattleSystem Battle => SYSBattleSystem.Instance();

    private static int SoulCard => SYSBuduiSystem.Instance().GetJianghunCard(EBattleType.EBT_None, 0);

    public void SetData()
    {
        if (Battle.GetRecordBattleData() is not { } battle)
        {
            return;
        }

        BattlePictures.ShowFormations(m_kRedFormation, m_kBlueFormation, m_kRedFormationFx, m_kBlueFormationFx);
        m_kLabMyName.text = battle.attack?.pname ?? "";
        m_kLabEnemyName.text = BattleNames.Enemy(battle);
        Owner.SetActive(true);
    }

    public void InitUI()
    {
        _cells = new MoraleCells(m_kItemMorale, m_kGridMorale, m_kLabMorale, "");
        m_fMoralIncreaseSpeed = CSVDamageFormula.Instance().GetItem(0)?.fMoralIncrease ?? 0;
        foreach (var general in Battle.GetInitBattleWarrior(ESide.SIDE_Red, null) ?? [])
        {
            if (CSVSkill.Instance().GetItem(general.nSkillID) is { } skill)
            {
                m_nCurWarrirMinMorale = Math.Min(m_nCurWarrirMinMorale, (int)skill.fNeedMoral);
                m_bShowJianghun |= general.jianghun_passiveskills is { Count: > 0 };
            }
        }

        var soul = SYSCardSystem.Instance().FindOneCard(SoulCard);
        m_kObjLock.SetActive(SoulCard == VelmorDef.INVALID_CARD_GUID && !Battle.GetModeRunning(EDllRunMode.RM_REPLAY));
        m_kTexJianghunHead.Owner.SetActive(soul is not null);
        if (soul is not null)
        {
            BattlePictures.LoadHead(m_kTexJianghunHead, soul.GetCsvId());
        }

        m_bIsGuide = Battle.IsTeamBattleType(-1);
        this.Watch(() => m_bShowJianghun ? LogicDllInterface.GetJianghunPercent(Red) : 0, UpdateJianghun);
        InitLevel();
    }

    protected override void OnFirstFrame() => InitUI();

    protected override void OnEveryFrame()
    {
        UpdateMorale();
        ShowTiredness(LogicDllInterface.GetMoraleSpeedTime(Red));
        m_kObjFxShow.SetActive(BattleState.GetBattlefield()?.m_bFightingIsPausing != true);
    }

    protected void OnShowJiangHun()
    {
        var info = SYSInfoSystem.Instance();
        var why = SoulCard == VelmorDef.INVALID_CARD_GUID ? ConstString.Lan("UT_GeneralSoul31")
            : !info.IsOpened((int)ELimitIndex.LI_JueXing, false) ? info.GetSystemOpenDesc((int)ELimitIndex.LI_JueXing)
            : "";
        if (why.Length > 0)
        {
            SYSInfoSystem.Toast(why);
        }
    }

    /// <summary>The guide casts the first general's skill, which may cost more than another one's.</summary>
    private static float PriceOfLesson => CSVSkill.Instance().GetItem(
        BattleState.GetBattlefield()?.GetWarriors()?.GetMilitary(ESide.SIDE_Red)?.GetWarriorAt(0)?.GetSkillID() ?? 0)?.fNeedMoral ?? 0;

    private void UpdateMorale()
    {
        m_fMorale = LogicDllInterface.GetMorale(Red);
        _cells?.Show(m_fMorale);

        // The guide points at the generals' buttons, and only a running fight can wait for it.
        if (!m_bIsGuide && m_fMorale >= Math.Max(m_nCurWarrirMinMorale, PriceOfLesson) + GuideMargin
            && BattleState.GetBattlefield() is { m_bFightingIsPausing: false, m_kUIBattlefield.m_kObjWarriors.Active: true }
            && LogicDllInterface.GetCurResolvedRound() > 0 && !PlayerData.Instance().IsGuideFinish(GUIDE_TYPE.GT_SKILL))
        {
            Guide();
        }
    }

    private void Guide()
    {
        m_bIsGuide = true;
        var guide = Game.Instance()!.GetGuide();
        void OnGuideFinished()
        {
            guide.m_kFinishGuide -= OnGuideFinished;
            MessageHelper.Broadcast(MessageName.MN_BattlePause, false);
        }

        MessageHelper.Broadcast(MessageName.MN_BattlePause, true);
        guide.m_kFinishGuide += OnGuideFinished;
        WhenDestroyed(() => guide.m_kFinishGuide -= OnGuideFinished);
        guide.Show(GUIDE_TYPE.GT_SKILL, Owner);
    }

    private void UpdateJianghun()
    {
        var share = m_bShowJianghun ? LogicDllInterface.GetJianghunPercent(Red) : 0;
        m_kMatJianghuFx.Filled = share;
        m_kLabJianghunProcess.text = m_bShowJianghun ? $"{share * 100:0.00}%" : "";
    }

    private void ShowTiredness(int rounds)
    {
        m_kFxTiredFlag.SetActive(rounds > 0);
        if (rounds > 0)
        {
            var (cell, place) = (m_kGridMorale.CellWidth, m_kGridMorale.Transform.LocalPosition);
            m_kFxTiredFlag.Transform.LocalPosition =
                place with { X = place.X + (((MoraleCells.QuartersOf(m_fMorale) / 4f) - 0.5f) * cell) };
            m_kFxTired.width = (int)(cell * Math.Min(m_fMoralIncreaseSpeed * rounds, MoraleCells.Max_Morale_Count - m_fMorale));
        }
    }
}
