using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>How the battle ended: victory or defeat, its stars or its damage, and what it earned.</summary>
public partial class UIBattleResult : Component
{
    /// <summary>Until the last star has fallen.</summary>
    private const float StarSeconds = 1.5f;

    /// <summary>Seconds in which a finger that is still casting skills can't close the screen.</summary>
    private const float GuardSeconds = 3;
    private const float LoweredStars = -27;
    private const float LoserStarsX = -160;
    private const float AdviceUnderArms = -43, AdviceUnderRewards = -75, InPlaceOfArms = 14;

    private static readonly Color[] _gradeColours =
        [new(0.15f, 0.38f, 0.18f), new(0.1f, 0.3f, 0.52f), new(0.36f, 0.2f, 0.5f), new(0.62f, 0.12f, 0.08f), new(0.5f, 0.3f, 0.04f)];

    /// <summary>The inks of the other stars' lines.</summary>
    private static readonly Color _earned = new(0.96f, 0.91f, 0.8f), _missed = new(0.6f, 0.55f, 0.45f);

    [Layout] public SceneObject m_kObjWinLose;
    [Layout] public SceneObject m_kPanelWin;
    [Layout] public SceneObject m_kPanelLose;

    /// <summary>Victory, two for the troops, two for the generals, and the extra star of master levels.</summary>
    [Layout] public SceneObject[] m_kWinStars = [];
    [Layout] public SceneObject[] m_kLoseStars = [];
    [Layout] public SceneObject m_kObjStar;
    [Layout] public UIBattleResultReward m_kPanelStar;
    [Layout] public UILabel m_kOtherGoalLabel;

    [Layout] public SceneObject m_kObjAdvice;

    /// <summary>Stand where a loser's rewards would, while he has none.</summary>
    [Layout] public SceneObject m_kObjArms;
    [Layout] public UILabel m_kLabAdvice;
    [Layout] public SceneObject m_kObjWin;
    [Layout] public UILabel m_kLabName;
    [Layout] public UIPicture m_kTexRoleBig;
    [Layout] public UIPicture m_kTexRoleSmall;

    /// <summary>The victor of a battle that the player only watched.</summary>
    [Layout] public SceneObject m_kLeader;
    [Layout] public SceneObject m_kObjBattleLevel;
    [Layout] public UILabel m_kBattleKillNum;
    [Layout] public UIPicture m_kBattleLevelBg;
    [Layout] public UILabel m_kBattleLevelTex;
    [Layout] public UILabel m_kLabDamage;
    [Layout] public UIPicture m_kScoreBg;
    [Layout] public SceneObject m_kBtnOKWin;
    [Layout] public SceneObject m_kObjButtons;
    [Layout] public SceneObject m_kBtnSwitch;

    private bool m_bWin;
    private bool _isBoss;
    private bool _isMaster;

    private float m_fTick;

    private static SYSBattleSystem Battle => SYSBattleSystem.Instance();

    /// <summary>A record of others: nobody here has lost, or can learn from it.</summary>
    private static bool IsOthers => Battle is { IsShownAgain: true, m_bWatchMode: true };

    private static SYSBuzhen Formation => SYSBuzhen.Instance();

    private bool TakesTaps => m_fTick > GuardSeconds;

    /// <summary>Against the world boss the stars are a grade of damage.</summary>
    public void ShowResult(bool bWin, int nStars, int nTroopScore, int nMiliScore, int extraStar, long damage)
    {
        var goal = MasterGoal.OfLevel();
        (m_bWin, _isMaster, _isBoss) = (bWin, goal is not null, Formation.IsGlobalBosslevel());
        m_kPanelWin.SetActive(bWin);
        m_kPanelLose.SetActive(!bWin);
        m_kOtherGoalLabel.Owner.SetActive(_isMaster);
        m_kOtherGoalLabel.text = goal?.Plain() ?? "";
        bool[] earned = [true, nTroopScore >= 2, nTroopScore >= 1, nMiliScore >= 1, nMiliScore >= 2, extraStar > 0];
        for (var i = 0; i < earned.Length; i++)
        {
            var counts = _isMaster || i < earned.Length - 1;
            m_kWinStars[i].SetActive(counts && bWin && earned[i]);
            m_kLoseStars[i].SetActive(counts && !m_kWinStars[i].Active);
        }

        m_kOtherGoalLabel.color = m_kWinStars[^1].Active ? _earned : _missed;

        if (_isBoss)
        {
            ShowGrade(nStars, damage);
        }

        m_kLabDamage.Owner.SetActive(Battle.m_iBattleType == (int)EBattleType.EBT_ANNIVER_Bandit);
        m_kScoreBg.Owner.SetActive(m_kLabDamage.Owner.Active);
        m_kLabDamage.text = StringHelper.NumberShorthand(damage);
        if (bWin)
        {
            BattleState.GetBattlefield()?.GetAudioLogic()?.PlayVictory();
        }
        else
        {
            BattleState.GetBattlefield()?.GetAudioLogic()?.PlayDefeat();
            var isOwnArmy = !SYSBuduiSystem.Instance().IsSpecialBattle((EBattleType)Battle.GetBattleType());
            var hasRoom = isOwnArmy && TroopPicker.HasRoomForTroop();
            var battle = Battle.GetRecordBattleData();
            (string, string, int)? reserve =
                isOwnArmy && TroopPicker.FindBetterCommander(DefeatLessons.Hunters(battle?.defence)) is var (better, leader)
                    ? (NameOf(better), NameOf(leader), TroopPicker.ArmOf(better))
                    : null;
            var timeWasUp = battle?.limitround > 0 && LogicDllInterface.GetCurResolvedRound() >= battle.limitround;
            var moraleWasFull = Battle.GetModeRunning(EDllRunMode.RM_MANUAL) && !Battle.GetAuto(true)
                && LogicDllInterface.GetMorale((int)ESide.SIDE_Red) >= MoraleCells.Max_Morale_Count;
            m_kLabAdvice.text = IsOthers ? ConstString.LanFormat("BattleResult_Victor", battle?.defence?.pname ?? "")
                : (EBattleType)Battle.GetBattleType() == EBattleType.EBT_Kungfu
                ? DefeatReason.OfBorrowed(battle?.attack, battle?.defence)
                : DefeatReason.Of(battle?.attack, battle?.defence, moraleWasFull, timeWasUp, hasRoom,
                    SYSDefeatGuideSystem.HasSoulsForALevel, Battle.GetStrength(), reserve,
                    SYSDefeatGuideSystem.SoulsOfNextVictory, SYSDefeatGuideSystem.IsBeyondAnEvening);
        }

        if (Battle.GetBattleType() == (int)EBattleType.EBT_Date)
        {
            SYSDate.Instance().OnReqRoom(EDateOP.ED_BATTLE_OVER, 0, -1);
        }

        m_kPanelStar.WaitForStars(bWin && !_isBoss ? StarSeconds : 0);
        ShowOutcome(true);
        ShowReplayBtn();
    }

    public void ShowRoleUI()
    {
        m_kObjStar.Transform.LocalPosition = new Vector3(m_bWin ? 0 : LoserStarsX, _isMaster ? 0 : LoweredStars, 0);
        m_kPanelStar.Transform.LocalPosition =
            m_kPanelStar.Transform.LocalPosition with { X = m_kObjStar.Transform.LocalPosition.X };
        m_kObjWin.SetActive(m_bWin);
        if (!m_bWin)
        {
            return;
        }

        var (player, battle) = (PlayerData.Instance(), Battle.GetRecordBattleData());
        var attacker = battle?.attack;
        if (Battle.m_bDemon && CSVCard.Instance().GetItem(attacker?.warriors?.FirstOrDefault()?.csvid ?? 0) is { } leader)
        {
            // Others fought this one, long ago.
            m_kLabName.text = leader.strName;
            m_kTexRoleSmall.Owner.SetActive(false);
            new Card(leader.id, 1, 0, 0, 0, 0).ShowIn(m_kLeader, 1);
            BattlePictures.LoadHead(m_kTexRoleBig, leader.id);
            return;
        }

        var (name, avatar) = Battle.GetBattleType() == (int)EBattleType.EBT_Bandit
            ? (player.GetPlayerName(), player.GetCharAvatarID())
            : (attacker?.pname, attacker?.head ?? -1);
        m_kLabName.text = string.IsNullOrEmpty(name) ? ConstString.Lan("UI_SystemNotice05") : name;
        BattlePictures.Load(m_kTexRoleBig, SYSInfoSystem.Instance().GetCharBigHeadTexName(avatar));
        BattlePictures.Load(m_kTexRoleSmall, SYSInfoSystem.Instance().GetCharBigTexName(avatar));
    }

    public void OnBtnClick(SceneObject? go)
    {
        if (TakesTaps && !AsksToInviteAgain())
        {
            Close();
        }
    }

    protected override void OnFirstFrame() => m_kBtnSwitch.SetActive(!Battle.m_bDemon);

    protected override void OnEveryFrame()
    {
        m_fTick += FrameTime.Delta;
        m_kObjButtons.SetActive(TakesTaps);
        m_kObjAdvice.SetActive(!m_bWin && (!Battle.IsShownAgain || Battle.IsOwnDuel || IsOthers));
        m_kObjArms.SetActive(m_kPanelStar.m_kListIcon is [] && !IsOthers);
        m_kLabAdvice.Transform.LocalPosition =
            new Vector3(0, IsOthers ? InPlaceOfArms : m_kObjArms.Active ? AdviceUnderArms : AdviceUnderRewards, 0);
    }

    private static string NameOf(int general) => SYSCardSystem.Instance().FindOneCard(general)?.Name() ?? "";

    private static void Close()
    {
        MessageHelper.Broadcast(MessageName.MN_BattleResultUIClose);
        Formation.m_nLevelId = -1;
    }

    private void ShowOutcome(bool shown)
    {
        ShowRoleUI();
        m_kObjWin.SetActive(shown && m_bWin);
        m_kObjStar.SetActive(shown && !_isBoss);
        m_kObjBattleLevel.SetActive(shown && _isBoss);
        m_kPanelStar.Owner.SetActive(shown);
    }

    private void ShowGrade(int grade, long damage)
    {
        m_kBattleKillNum.text = StringHelper.NumberShorthand(damage);
        m_kBattleLevelTex.text = $"{ConstString.Lan("UI_GlobalBoss_Level")}{Battle.GetDamageLevelIndex(damage)}";
        m_kBattleLevelBg.Enabled = grade >= 1 && grade <= _gradeColours.Length;
        if (m_kBattleLevelBg.Enabled)
        {
            BattlePictures.Load(m_kBattleLevelBg, $"UI/Bg/battleresult{grade}");
            m_kBattleLevelTex.color = _gradeColours[grade - 1];
        }
    }
}
