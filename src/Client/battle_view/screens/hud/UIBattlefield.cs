using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using TVG;
using Widgets;

namespace Client;

/// <summary>The screen over a battle. The battle's stages and the skill shows tell it which of its parts to show.</summary>
public partial class UIBattlefield : UIScriptBase
{
    private const float ButtonsComeAfter = 0.5f;
    private const int OverlayDepth = 9;

    /// <summary>How much lower the weather stands where both sides' generals are lined up under the head.</summary>
    private const float GeneralsUnderHead = 26;

    /// <summary>
    /// In design pixels: half of the column of generals, half of that of a team's players,
    /// how far the picture may shift beside it, and what a troop reaches to the side of its general.
    /// </summary>
    private const float HalfOfColumn = 52, HalfOfTeam = 100, MostAside = 140, HalfOfTroop = 60;

    /// <summary>The rate per second at which the picture closes in on its place.</summary>
    private const float Shifts = 2;

    private static readonly Vector3 _teamChatPlace = new(-250, 140, 0);

    [Layout] public SceneObject m_kObjClose;
    [Layout] public SceneObject m_kBtnExit;
    [Layout] public SceneObject m_kObjMorale;
    [Layout] public SceneObject m_kObjWarriors;
    [Layout] public SceneObject m_kPanelBase;
    [Layout] public SceneObject m_kObjNormal;
    [Layout] public SceneObject m_kObjReplay;
    [Layout] public SceneObject m_kObjWarrior;
    [Layout] public UIBattleReplay m_kPanelReplay;
    [Layout] public UIBattleFight m_kPanelNormal;
    [Layout] public UIEquipmentTriggerInfo m_kEquipTriggerInfo;
    [Layout] public UIEquipmentTriggerInfo m_kSkillTriggerInfo;
    [Layout] public SceneObject m_kBtnChat;
    [Layout] public SceneObject m_kObjWeather;
    [Layout] public UILabel m_kLabWeather;

    /// <summary>These two make way for a skill's show.</summary>
    [Layout] public SceneObject m_kObjText;
    [Layout] public SceneObject m_kObjSpeedText;

    /// <summary>The generals' buttons come a moment after the fight has begun.</summary>
    public bool bFlagFirstShowBtn;

    private UIBattlefieldEncourage? m_kEncourageRoot;
    private SceneObject? m_kObjGeneralTeamChat;
    private Routine? _showingButtons;

    public enum EncourageType { Normal, Formation }

    private static SYSBattleSystem Battle => SYSBattleSystem.Instance();

    private static bool IsReplay => Battle.GetModeRunning(EDllRunMode.RM_REPLAY);

    private static bool IsWatched => IsReplay || Battle.GetModeRunning(EDllRunMode.RM_AUTO);

    private static bool IsGlobalArena => SYSBuduiSystem.Instance().IsGlobalArena((EBattleType)Battle.GetBattleType());

    /// <summary>
    /// The armies stand in the middle of what the column of generals leaves free, so that the player's own archers,
    /// who stay behind, aren't under it. No enemy leaves the picture for that.
    /// </summary>
    public void ShiftPicture(Camera camera)
    {
        var (unit, aside) = (UIScreenRoot.PixelsPerUnit / View.Width, 0f);
        if (m_kObjWarrior.Active && m_kObjNormal.Active)
        {
            var seen = BattleState.GetBattlefield()?.GetWarriors()?.GetLiveWarriorPositions().ConvertAll(place =>
                camera.WorldToView(place).X - camera.Aside) ?? [];
            var (left, right) = seen.Count > 0 ? (seen.Min(), seen.Max()) : (0, 1);
            aside = Math.Clamp(MathF.Min(.5f + (HalfOfColumn * unit) - ((left + right) / 2), 1 - (HalfOfTroop * unit) - right),
                HalfOfColumn * unit, MostAside * unit);
        }
        else if (m_kObjNormal.Active && !IsReplay && Battle.IsTeamBattleType(-1))
        {
            aside = HalfOfTeam * unit;
        }

        camera.Aside = float.Lerp(camera.Aside, aside, MathF.Min(1, Shifts * FrameTime.Delta));
    }

    public void ShowEncourageRoot(bool bShow, int iAddMoraleValue, bool bDestroy, EncourageType showType)
    {
        if (m_kEncourageRoot.OrNull() is not { } panel)
        {
            return;
        }

        panel.SetMorale(iAddMoraleValue);
        panel.SetType(showType);
        panel.Owner.SetActive(bShow && !Battle.m_bDemon);
        if (bDestroy)
        {
            Scenes.Destroy(panel.Owner);
            m_kEncourageRoot = null;
        }
    }

    public void ShowMoraleBar(bool bShow) => m_kObjMorale.SetActive(bShow && !Battle.m_bDemon);

    public void ShowWarriorsBtnRoot(bool bShow)
    {
        StopRoutine(_showingButtons);
        bShow &= !Battle.m_bDemon;
        if (bShow && bFlagFirstShowBtn)
        {
            _showingButtons = RunRoutine(ShowWarriorsBtn());
        }
        else
        {
            m_kObjWarriors.SetActive(bShow);
        }
    }

    protected override void OnCreated()
    {
        this.Listen<int>(MessageName.MN_BattleFrameChanged, OnRound);
        m_kEncourageRoot = AddPiece(Owner, "Prefab/UI_BattlefieldEncourage_Prefab")?.Get<UIBattlefieldEncourage>();
        m_kEncourageRoot.OrNull()?.Owner.SetActive(false);
        m_kLogBtn.SetActive(SYSServerSystem.Instance().BeConnectLan);
        m_kBtnChat.SetActive(SYSBuzhen.Instance().IsTeamBattleType());
        if (m_kBtnChat.Active)
        {
            this.Listen<int>(MessageName.MN_GetNewChatMsg, OnChatMessage);
        }
    }

    protected override void OnFirstFrame()
    {
        Battle.m_kBattleResult = null;
        _cloneAndInitItems();
        InitFriendSkillButton();
        InitSwitches();
        ChoosePanel();
        this.Watch(LogicDllInterface.GetWeatherID, () =>
        {
            m_kLabWeather.text = FieldTexts.Weather(LogicDllInterface.GetWeatherID());
            m_kObjWeather.SetActive(m_kLabWeather.text.Length > 0);
        });

        // Of the records, only those of the archive and of the grand arenas can be left.
        m_kObjClose.SetActive(IsReplay && !IsGlobalArena
            ? Battle.GetRecordCenterFlag()
            : !Battle.GetModeRunning(EDllRunMode.RM_AUTO));
    }

    protected override void OnEveryFrame()
    {
        var runs = BattleState.GetBattlefield()?.m_bFightingIsPausing != true;
        m_kAutoBtn.SetActive(Battle.GetModeRunning(EDllRunMode.RM_MANUAL) && m_kObjMorale.Active);
        m_kBtnExit.SetActive(m_kObjWarriors.Active);
        m_kObjText.SetActive(runs);
        m_kObjSpeedText.SetActive(runs);
        if (m_kObjGeneralTeamChat.OrNull()?.Transform is { } chat)
        {
            chat.LocalPosition = chat.LocalPosition with { X = _teamChatPlace.X };
        }
    }

    /// <summary>It goes over the small panel with the last lines.</summary>
    protected void OnChat()
    {
        var (windows, chat) = (UIManager.Instance(), UIManager.Instance().ShowTeamFightChat().OrNull()?.Owner);
        windows.SetDepth(chat, Math.Max(windows.GetDepth(chat), OverlayDepth + 1));
    }

    protected void OnExit()
    {
        if (Battle.m_bDemon)
        {
            return;
        }

        // Team-mates, rivals and wars don't wait for one player's answer.
        var type = (EBattleType)Battle.GetBattleType();
        var goesOn = type is EBattleType.EBT_Bandit or EBattleType.EBT_ANNIVER_Bandit
            or EBattleType.EBT_Date or EBattleType.EBT_Guild or EBattleType.EBT_Global or EBattleType.EBT_Cupcountry_PVP;
        var hasPrice = !IsReplay && type is EBattleType.EBT_Activity or EBattleType.EBT_Arena_PVP or EBattleType.EBT_Arena_PVE
            or EBattleType.EBT_Cupcountry_PVP;
        var question = ConstString.Lan("UI_BattleInfo04") + (hasPrice ? ConstString.Lan("UI_BattleInfo05") : "")
            + (goesOn ? ConstString.Lan("Battle_GoesOn") : "");
        var dialog = UIManager.Instance().AskBeforeLoss(question, OnConfirmExitBattle);
        if (!goesOn && BattleState.GetBattlefield()?.m_bFightingIsPausing == false)
        {
            MessageHelper.Broadcast(MessageName.MN_BattlePause, true);
            dialog?.Get<UIMessageBoxConfirm>()?.WhenDestroyed(
                static () => MessageHelper.Broadcast(MessageName.MN_BattlePause, false));
        }

        // A battle that goes on may end before the question is answered.
        WhenDestroyed(() => dialog.OrNull()?.SendHere("OnReturn"));
    }

    private static void OnConfirmExitBattle()
    {
        if (IsReplay)
        {
            MessageHelper.Broadcast(MessageName.MN_ExitBattlefield);
        }
        else if (Battle.GetRecordBattleData() is { } battle)
        {
            Battle.OnReqEndBattle((EBattleType)battle.type);
        }
    }

    private static SceneObject? AddPiece(SceneObject parent, string path) =>
        MotorTools.AddChild(parent, ResourceMgr.SyncLoadResource(path, true, false));

    private IEnumerator ShowWarriorsBtn()
    {
        yield return new WaitSeconds(ButtonsComeAfter);
        m_kObjWarriors.SetActive(true);
    }

    private void ChoosePanel()
    {
        var isTeam = Battle.IsTeamBattleType(-1);
        var showsBothSides = IsWatched && !isTeam && !Battle.m_bDemon;
        m_kObjNormal.SetActive(!showsBothSides);
        m_kObjReplay.SetActive(showsBothSides);
        m_kObjWarrior.SetActive(!isTeam);
        if (showsBothSides)
        {
            InitComment();
            m_kPanelReplay.SetData();
            m_kObjWeather.Transform.LocalPosition -= new Vector3(0, GeneralsUnderHead, 0);
        }
        else if (!Battle.m_bDemon)
        {
            m_kPanelNormal.SetData();
        }

        if (isTeam)
        {
            AddPiece(m_kPanelNormal.Owner, "Prefab/UI_GeneralTeam_BATTLEFIELD_Prefab");
        }
    }

    private void InitComment()
    {
        if (IsReplay || IsGlobalArena)
        {
            Battle.InitBattleComment();
            UIManager.Instance().SetDepth(AddPiece(m_kPanelBase, "Prefab/UI_Comment_Prefab"), OverlayDepth);
        }
    }

    private void OnChatMessage(int channel)
    {
        if (channel == (int)EChatMsgType.CMT_TeamFight && m_kObjGeneralTeamChat == null)
        {
            m_kObjGeneralTeamChat = UIManager.Instance().GetGeneralTeamChatMiniPanel(m_kPanelNormal.Owner);
            m_kObjGeneralTeamChat.OrNull()?.Transform.LocalPosition = _teamChatPlace;
            UIManager.Instance().SetDepth(m_kObjGeneralTeamChat, OverlayDepth);
        }
    }

    private void OnRound(int round)
    {
        m_bCasted = false;
        if (isShowDebug)
        {
            DrawDebug();
        }
    }
}
