using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The formation screen, over the formation scene. This file sets it up and has its buttons.</summary>
public partial class UIBuzhenNew : UIScriptBase
{
    private const string Music = "Audio/UIBuzhen/buzhenMusic";
    private const int TacticsOfAnArm = 4;
    private const int TroopsBeforeThatGuide = 2;
    private const int StoryOfFirstGuide = 64;
    private const int ChatDepth = 5;
    private const float ReadingTime = 5;

    private static readonly float[] fBtnPosYArr = [-85, 15, 115];
    private static readonly Vector3 _factoryPlace = new(465, 0, 0);

    /// <summary>Between the troops of whom he speaks and the buttons.</summary>
    private static readonly Vector2 _adviserPlace = new(0, -198);
    private static readonly Vector3 _teamChatPlace = new(-250, 222, 0);

    // The strip alone hangs from the top, over the empty ground before the troops: at the foot it would cover the rear ones.
    private static readonly Vector3 _chatStripPlace = new(84, 469, 0);

    [Layout] public SceneObject m_kAnchor;
    [Layout] public SceneObject m_kPanelAchorButtom;
    [Layout] public SceneObject m_kAutoBtn;
    [Layout] public SceneObject m_kFightBtn;
    [Layout] public SceneObject m_kFormationBtn;
    [Layout] public SceneObject m_kBuduiBtn;
    [Layout] public SceneObject m_kFactoryBtn;
    [Layout] public SceneObject m_kBtnRune;
    [Layout] public SceneObject m_kBtnSkill;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kBtnSave;
    [Layout] public SceneObject m_kSkillNotConfigFxGO;
    [Layout] public UILabel m_kLabAutoType;
    [Layout] public TweenTurn m_kAniRotation1;
    [Layout] public UISkillConfig m_kPanelConfig;

    private UIChangePlan? m_kPanelPlan;
    private UIWarFactory? m_kPanelFactory;
    private UIMainChatPanel? m_kPanelChat;
    private UIGeneralTeamChatMiniPanel? m_kScriptGeneralTeamChatMiniPanel;
    private int m_nLevelId;
    private EBattleType m_eBattleType;
    private bool m_bAutoFight;
    private bool m_bEditorMode;
    private int m_nPlanIndex;
    private AUDIO_TYPE m_eLastAudioType = AUDIO_TYPE.AT_AUDIO_COUNT;
    private bool bHasShowShowGuide2;
    private bool _arrangesDefence;

    private static SYSBuzhen Formation => SYSBuzhen.Instance();

    private static SYSBuduiSystem Army => SYSBuduiSystem.Instance();

    private static UIManager Windows => UIManager.Instance();

    private static bool NeedsManyTroopsGuide =>
        Army.GetWarriorCountInTroop() > TroopsBeforeThatGuide && !PlayerData.Instance().IsGuideFinish(GUIDE_TYPE.GT_BUDUI2);

    private bool IsSpecial => Army.IsSpecialBattle(m_eBattleType);

    private bool IsFactoryShown => m_kPanelFactory != null && m_kPanelFactory.Owner.Active;

    /// <summary>The factory, what a troop can be told, or a description lies over the field.</summary>
    private bool IsPanelShown => IsFactoryShown || m_kObjButtom.Active || m_kObjEquipDesc.Active;

    /// <summary>Redraws everything as the formation system has it.</summary>
    public void RefreshTroopPlan()
    {
        RefreshHead();
        BuildGrid();
        m_kPanelPlan = m_kPanelPlan.OrNull() ?? Adopt(Windows.GetChangePlanUI());
        m_kPanelPlan.OrNull()?.SetData(this);
        m_kPanelPlan.OrNull()?.Owner.SetActive(!IsSpecial);
        m_kPanelFactory = m_kPanelFactory.OrNull() ?? Windows.GetWarFactoryUI().PlaceUnder(m_kPanelAchorButtom, _factoryPlace);
        m_kPanelFactory.OrNull()?.Owner.SetActive(false);
        ClickNone();
        ChangeGridType(EGridType.EGT_Warrior);
        ShowRuneNotice();
    }

    public void ClearUI()
    {
        m_kUIBuzhenGrid.OrNull()?.ClearGrid();
        Scenes.Destroy(Owner);
    }

    /// <summary>Nothing can be changed any more.</summary>
    public void FinishBuZhen()
    {
        Freeze();
        SceneObject?[] controls =
        [
            m_kPanelFactory.OrNull()?.Owner, m_kPanelPlan.OrNull()?.Owner, m_kPanelConfig.Owner, m_kBtnSave,
            m_kFightBtn, m_kBtnSkill, m_kFactoryBtn, m_kBuduiBtn, m_kBtnRune, m_kFormationBtn,
        ];
        Array.ForEach(controls, control => control?.SetActive(false));
    }

    /// <summary>Leaving never asks to save.</summary>
    public bool IsChanged() => false;

    /// <summary>Only whom to fight is kept here; the request takes the rest from the formation system.</summary>
    public void SetChampionData(int nTargetPlayerID, int nChampionRegionId, int nChampionTroopIndex, int nChampionTroopZhanli)
    {
        m_nLevelId = nTargetPlayerID;
        Formation.SetChampionData(nTargetPlayerID, nChampionRegionId, nChampionTroopIndex, nChampionTroopZhanli);
    }

    public void ShowCardBrowse() => Windows.ShowUI(FULLSCREENUI.UI_CARD_BROWSE, 1, 0);

    public void OnFactoryClick()
    {
        var show = !IsFactoryShown;
        ClickNone();
        m_kPanelFactory.OrNull()?.SetData(m_eBattleType, m_nPlanIndex, Owner);
        m_kPanelFactory.OrNull()?.Owner.SetActive(show);
        OfferLook();
        SYSBattleSystem.Instance().m_bIsShowChat = false;
    }

    public void updateChat()
    {
        if (m_kPanelChat != null)
        {
            SYSBattleSystem.Instance().m_bIsShowChat &= !IsFactoryShown;
            m_kPanelChat.Owner.SetActive(SYSBattleSystem.Instance().m_bIsShowChat);

            // It says the same as the strip, and stands in for it.
            m_kScriptGeneralTeamChatMiniPanel.OrNull()?.Owner.SetActive(!m_kPanelChat.Owner.Active);
        }
    }

    protected void OnTroopsClick() => ChangeArmyIn(FULLSCREENUI.UI_BUDUI);

    protected void OnFormationClick() => ChangeArmyIn(FULLSCREENUI.UI_Battle_Formation);

    protected void OnRuneClick() => ChangeArmyIn(FULLSCREENUI.UI_Rune_System);

    protected void OnSkillClick()
    {
        m_kPanelConfig.Init(m_eBattleType, m_nPlanIndex);
        m_kPanelConfig.Owner.SetActive(true);
        m_kSkillNotConfigFxGO.SetActive(false);
    }

    protected void OnAutoClick()
    {
        SYSBattleSystem.Instance().SwitchAuto(false);
        ShowAuto();
        if (!m_eBattleType.TakesCommands())
        {
            SYSInfoSystem.ToastKey("Formation_NoCommands");
        }
    }

    protected override void OnCreated()
    {
        (m_nLevelId, m_eBattleType, m_nPlanIndex) =
            (Formation.GetBuzhenID(), Formation.GetBuzhenBattleType(), Formation.GetPlanIndex());
        (m_bAutoFight, m_bEditorMode) = (Formation.GetBuzhenAutoMode(), Formation.GetBuzhenEditorMode());
        SetUpField();
        if (NeedsManyTroopsGuide)
        {
            SYSTaskSystem.Instance().SetCheckDialog(false);
        }

        LayOutButtons();
        SetUpDrill();
        SetUpFriends();
        this.Watch(() => IsTooEarly, () => Windows.SetGray(m_kFightBtn, IsTooEarly));
        ShowMasterGoal();
        m_kBtnClose.Get<UIBackKey>()!.ClosesFirst = CloseOpenPanel;
        this.Listen<int>(MessageName.MN_StoryIDChanged, OnStoryChanged);
        this.Listen(MessageName.MN_NewBuzhen_SetEquipment, RefreshAllLayers);
        this.Listen(MessageName.MN_BuZhen_Close, close);
        this.Listen(MessageName.MN_BuZhen_Fight, Fight);
        this.Listen(MessageName.MN_BuZhen_Finish, FinishBuZhen);
        RefreshTroopPlan();
        _arrangesDefence = Formation.IsArrangingTopArenaDefence;
        if (_arrangesDefence)
        {
            var defence = SYSTopArenaSystem.Instance().GetUsingDefendPlanIndex();
            SYSTopArenaSystem.Instance().ReqArrangeDefence();
            SYSTopArenaSystem.Instance().SetLastBuduiPlan(Army.GetUsingPlan());
            Army.OnReqChangePlan(defence);

            // Until the defence's plan has come, the field shows the own one, whose equipment would be saved in its place.
            this.Watch(() => Army.GetUsingPlan() == defence, () => m_kBtnSave.SetActive(Army.GetUsingPlan() == defence));
        }

        if (Formation.IsTeamBattleType())
        {
            SetUpTeam();
        }
    }

    protected override void OnSwitchedOn()
    {
        Silence(AUDIO_TYPE.AT_SCENE_BGM, AudioPlayer.Stop);
        Silence(AUDIO_TYPE.AT_Kungfu_Fight, AudioPlayer.Pause);
        Silence(AUDIO_TYPE.AT_Guild, AudioPlayer.Stop);
        AudioPlayer.Play(AUDIO_TYPE.AT_UI_BGM, Music, true, 1, null);
        ShowAuto();
        ShowRuneNotice();
        Formation.ReturnToActivity();

        // Generals may have been trained meanwhile.
        Formation.RefreshPower();
        RefreshHead();
    }

    protected override void OnSwitchedOff()
    {
        if (m_eLastAudioType != AUDIO_TYPE.AT_AUDIO_COUNT)
        {
            AudioPlayer.Resume(m_eLastAudioType);
        }

        AudioPlayer.Release(Music);
    }

    protected override void OnEveryFrame()
    {
        OfferGuide();
        UpdateDrill();
        OnDragTarget();
        UIPromptManager.BindPromptForButton(m_kBtnSkill, LacksSoulGeneral(), false);
        updateChat();
    }

    protected override void OnDestroyed()
    {
        if (_arrangesDefence)
        {
            // Another battle may have begun out of this formation, with a type of its own.
            Army.OnReqChangePlan(SYSTopArenaSystem.Instance().GetLastBuduiPlan());
            if (Formation.IsArrangingTopArenaDefence)
            {
                Formation.SetBuzhenBattleType(EBattleType.EBT_None);
            }

            SYSTopArenaSystem.Instance().SetBuzhenMode(ETopArenaBuzhenMode.EM_Battle);
        }

        m_kUIBuzhenGrid.OrNull()?.ClearGrid();
        Scenes.Destroy(m_kUIBuzhenGrid.OrNull()?.Owner);
        SYSTaskSystem.Instance().SetCheckDialog(true);
    }

    // The field stops following the troops when a battle is asked for, but the server may have refused it.
    private static void FollowTroopsAgain() => MessageHelper.Broadcast(MessageName.MN_BuzhenFinished, false);

    private static void ChangeArmyIn(FULLSCREENUI window)
    {
        FollowTroopsAgain();
        Windows.ShowUI(window, 0, 0);
    }

    private static void OnGuideFinished()
    {
        SYSTaskSystem.Instance().SetCheckDialog(true);
        Game.Instance()!.GetGuide().m_kFinishGuide -= OnGuideFinished;
    }

    private T? Adopt<T>(T? panel) where T : Component => panel.PlaceUnder(m_kAnchor);

    private void LayOutButtons()
    {
        m_kFightBtn.SetActive(!m_bEditorMode && !Formation.IsTeamBattleType());
        m_kBtnClose.SetActive(!Formation.IsTeamBattleType());
        m_kBtnSave.SetActive(m_bEditorMode);
        m_kAutoBtn.SetActive(!m_bAutoFight);
        m_kBtnSkill.SetActive(ELimitIndex.LI_Troop.IsOpen());
        m_kBuduiBtn.SetActive(ELimitIndex.LI_Troop.IsOpen() && !IsSpecial);
        m_kBtnRune.SetActive(ELimitIndex.LI_Rune_System.IsOpen() && !IsSpecial);
        m_kFormationBtn.SetActive(ELimitIndex.LI_BattleFormation.IsOpen() && !IsSpecial);
        m_kFactoryBtn.SetActive(ELimitIndex.LI_Equipment.IsOpen() && (!IsSpecial || Army.IsGlobalArena(m_eBattleType)));
        foreach (var (button, height) in new[] { m_kBuduiBtn, m_kFactoryBtn, m_kBtnSkill }
            .Where(button => button.Active).Zip(fBtnPosYArr))
        {
            button.Transform.LocalPosition = new Vector3(button.Transform.LocalPosition.X, height, 0);
        }

        m_kSkillNotConfigFxGO.SetActive(m_kBtnSkill.Active && !Formation.IsAnySkillConfiged());
    }

    private bool CloseOpenPanel()
    {
        var isOpen = IsPanelShown;
        if (IsFactoryShown)
        {
            OnFactoryClick();
        }
        else
        {
            ClickNone();
        }

        return isOpen;
    }

    private void SetUpTeam()
    {
        var team = Windows.AddChild(m_kAnchor,
            TVG.ResourceMgr.SyncLoadResource("Prefab/UI_GeneralTeam_BuZhen_Prefab", true, false));
        team?.GetBelow<UIBackKey>()?.ClosesFirst = CloseOpenPanel;
        m_kPanelChat = Windows.GetChatMiniPanel(m_kAnchor)?.Get<UIMainChatPanel>();
        m_kPanelChat.OrNull()?.SetDefaultChannel(EChatMsgType.CMT_TeamFight);
        Windows.SetDepth(m_kPanelChat.OrNull()?.Owner, ChatDepth);
        if (m_kPanelChat.OrNull()?.Owner.GetBelow<UIVerticalEdge>() is { } strip)
        {
            strip.top = true;
            strip.Transform.LocalPosition += _chatStripPlace;
        }

        this.Listen<int>(MessageName.MN_GetNewChatMsg, OnChatMessage);
    }

    private void OnChatMessage(int channel)
    {
        if (channel != (int)EChatMsgType.CMT_TeamFight)
        {
            return;
        }

        if (m_kScriptGeneralTeamChatMiniPanel != null)
        {
            m_kScriptGeneralTeamChatMiniPanel.SetTime(SYSBuzhen.MaxMiniChatPanelTime);
            return;
        }

        m_kScriptGeneralTeamChatMiniPanel =
            (Windows.GetGeneralTeamChatMiniPanel(m_kAnchor)?.Get<UIGeneralTeamChatMiniPanel>()).PlaceUnder(m_kAnchor,
                _teamChatPlace);
    }

    private void ShowAuto()
    {
        var auto = SYSBattleSystem.Instance().GetAuto(false);
        m_kLabAutoType.text = ConstString.Lan(auto ? "UI_BattleInfo03" : "UI_BattleInfo02");
        m_kAniRotation1.Enabled = auto;
    }

    private void ShowRuneNotice()
    {
        if (m_kBtnRune.Active)
        {
            UIPromptManager.BindPromptForButton(m_kBtnRune, SYSRuneSystem.Instance().HasNotice(), false);
        }
    }

    private bool LacksSoulGeneral() =>
        m_eBattleType != EBattleType.EBT_Kungfu && ELimitIndex.LI_JueXing.IsOpen()
        && (IsSpecial
            ? Army.GetTroopWarriorList(m_eBattleType, m_nPlanIndex).Exists(static warrior => warrior.is_jianghun_active)
            : Army.IsTroopCardJiangHun())
        && ChosenSoul(m_eBattleType, m_nPlanIndex) == SYSCardSystem.INVALID_GUID;

    // The skill panel has no choice of its own until it has been opened.
    private int ChosenSoul(EBattleType type, int plan) =>
        m_kPanelConfig.GetJianghunCard() is not UISkillConfig.NotRead and var chosen ? chosen : Army.GetJianghunCard(type, plan);

    private void Silence(AUDIO_TYPE channel, Action<AUDIO_TYPE> how)
    {
        if (AudioPlayer.IsPlaying(channel))
        {
            m_eLastAudioType = channel;
            how(channel);
        }
    }

    private void OfferGuide()
    {
        if (bHasShowShowGuide2 || Game.Instance() is not { } game || game.IsLoadingScene())
        {
            return;
        }

        bHasShowShowGuide2 = true;
        if (!m_bEditorMode && NeedsManyTroopsGuide)
        {
            game.GetGuide().m_kFinishGuide += OnGuideFinished;
            game.GetGuide().Show(GUIDE_TYPE.GT_BUDUI2, Owner);
        }
        else if (!Prefs.Has(TacticsTold) && HasTacticsToChoose())
        {
            SYSInfoSystem.Instance().AddGuideNotice(new GuideNotice
            {
                m_strTexName = "Character/Npc/head1",
                m_strTitleName = ConstString.Lan("UI_CupCountry_Adviser"),
                m_strContent = ConstString.Lan("Adviser_Tactics"),
                m_kPlace = _adviserPlace,
                m_fStay = ReadingTime,
                m_kWhile = () => this.OrNull()?.Owner.ActiveInScene == true && !m_kPanelConfig.Owner.ActiveInScene
                    && !IsPanelShown
                    && m_kPanelFriend.OrNull()?.Owner.ActiveInScene != true && m_kPanelUnitSkill.OrNull()?.ShowDetail != true,
                m_kSaid = static () => Prefs.Set(TacticsTold, 1),
            });
        }
    }

    private static string TacticsTold => $"TacticsTold{PlayerData.Instance().GetPlayerID()}";

    private static bool HasTacticsToChoose() => Army.Troops.Select(static troop => troop.commandercardguid)
        .Where(static guid => guid != SYSCardSystem.INVALID_GUID).Select(SysTrainingWarrior.Instance().GetCurTrainingAdvTechId)
        .Any(static soldiers => Enumerable.Range(0, TacticsOfAnArm).Count(place =>
            TechSystem.IsOperationOpen(soldiers, TechSystem.GetZhanfaID(soldiers, place), -1)) > 1);

    private void OnStoryChanged(int story)
    {
        if (story == UT_IniConfigSystem.Instance().GetIntValue("Task", "story_buzhen", StoryOfFirstGuide)
            && !PlayerData.Instance().IsGuideFinish(GUIDE_TYPE.GT_BUZHEN))
        {
            Game.Instance()?.GetGuide().Show(GUIDE_TYPE.GT_BUZHEN, Owner);
        }
    }
}
