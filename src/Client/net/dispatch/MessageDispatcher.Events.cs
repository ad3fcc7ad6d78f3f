using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Events between scenes, screens and systems, each with parameters of its own.</summary>
public partial class MessageDispatcher
{
    public delegate void OnCameraMove(bool bNear);
    public delegate void OnClearUI();
    public delegate void OnCameraYRot(float fTargetYRot);
    public delegate void PlayerGoto(CSVNPC.Item? kNPC);
    public delegate void ExitBattlefield();
    public delegate void BattlefieldCamTargetChange(Transform? kTrans);
    public delegate void EventCameraFinish();
    public delegate void BattlePause(bool bPaused);
    public delegate void BattleResultUIClose();
    public delegate void BattleLotteryUIClose();
    public delegate void BattleActivityFinish();
    public delegate void BattlefieldShowAroundCamFinished();
    public delegate void ObjectFadeBlack(FadeBlackCtrl.FadeOP eFadeOp);
    public delegate void CreateCharReturned(int nResult);
    public delegate void StoryIDChanged(int nCurID);
    public delegate void StoryFinish(int nFinishID);
    public delegate void StoryFinishMsgSend(int nFinishID);
    public delegate void SoldireDead(int nWarriorGlobalIndex, int nUnit);
    public delegate void UITuituItemSelected(int nLevel);
    public delegate void SetSelectedLevelItem(int nCurSelectedLevel, int nCurTaskLevel);
    public delegate void TuituStatusChanged(int id, int status);
    public delegate void JoystickDrag(Vector2 vPos);
    public delegate void FinishedAdventure(SCAdventureResult? kAdventureResult);
    public delegate void CurrentFullscreenUIChanged(FULLSCREENUI eFullscreenUI);
    public delegate void SceneChanged(ELevel eLevel);
    public delegate void StoryTypeChanged(bool bIsTalking);
    public delegate void LevelLoadedPercent(float fPercent);
    public delegate void ShadowPoolDestroy();
    public delegate void UIShowOpenUnit(int iIndex, int iID);
    public delegate void UIStartPlunderPVP();
    public delegate void EventHarvestRes(int iUnitIndex, int iGetRes, int iUnExpectedRes, int iEventFlag);
    public delegate void BattleFrameChanged(int nCurFrame);
    public delegate void BuduiWarriorTabSelected(int nSelIndex);
    public delegate void BuduiFollowerBtnSelected(ETroopRoles eRole);
    public delegate void HPMoraleChanged(int nGlobalIndex, float fHp, float fMorale);
    public delegate void BuZhenObjClick(int nIndex, EMiliType eType);
    public delegate void ZhanfaSelect(int nIndex);
    public delegate void RequestSkillCast(int nCasterID);
    public delegate void BattlefieldWarriorBtnClick(int nBtnIndex, bool bCanCastSkill);
    public delegate void SelectWarriorHandler(bool selected);
    public delegate void CardSelectChange();
    public delegate void TaskLevelOpen(int level);
    public delegate void LotteryTypeChange(int type);
    public delegate string? SendLotteryRequest();
    public delegate string? SendLotteryStoneRequest(int msgType, int multi);
    public delegate void SendLotRewardRequest(int msgType, int multi);
    public delegate void LotteryStoneRsp(int panelnum, int index, string name, int num);
    public delegate void HideLotStonePanel();
    public delegate void LotteryCardRsp(Card? realCard, Card[] lieCards);
    public delegate void ClearMoneyState(int err);
    public delegate void BattlePKFinish();
    public delegate void BattlePKResultFinish();
    public delegate void ActivityPromptFinish();
    public delegate void CityPlayerContinue();
    public delegate void ScreenChange();

    public event OnCameraMove? m_kOnCameraMoveEvent;
    public event OnClearUI? m_kOnClearUI;
    public event OnCameraYRot? m_kOnCameraYRot;
    public event PlayerGoto? m_kPlayerGotoEvent;
    public event ExitBattlefield? m_kExitBattlefield;
    public event BattlefieldCamTargetChange? m_kBattlefieldCamTargetChange;
    public event EventCameraFinish? m_kEvnetCameraFihish;
    public event BattlePause? m_kBattlePause;
    public event BattleResultUIClose? m_kBattleResultUIClose;
    public event BattleLotteryUIClose? m_kBattleLotteryUIClose;
    public event BattleActivityFinish? m_kBattleActivityFinish;
    public event BattlefieldShowAroundCamFinished? m_kBattlefieldShowAroundCamFinished;
    public event ObjectFadeBlack? m_kObjectFadeBlack;
    public event CreateCharReturned? m_kCreateCharReturned;
    public event StoryIDChanged? m_kStoryIDChanged;
    public event StoryFinish? m_kStoryFinish;
    public event StoryFinishMsgSend? m_kStoryFinishMsgSend;
    public event SoldireDead? m_kSoldireDead;
    public event UITuituItemSelected? m_kUITuituItemSelected;
    public event SetSelectedLevelItem? m_kSetSelectedLevelItem;
    public event TuituStatusChanged? m_kTuituStatusChanged;
    public event JoystickDrag? m_kJoystickDrag;
    public event FinishedAdventure? m_kFinishedAdventure;
    public event CurrentFullscreenUIChanged? m_kCurrentFullscreenUIChanged;
    public event SceneChanged? m_kSceneChanged;
    public event StoryTypeChanged? m_kStoryTypeChanged;
    public event LevelLoadedPercent? m_kLevelLoadedPercent;
    public event ShadowPoolDestroy? m_kShadowPoolDestroy;
    public event UIShowOpenUnit? m_kShowOpenUnitUI;
    public event UIStartPlunderPVP? m_kStartPlunderPVP;
    public event EventHarvestRes? m_kEventHarvestRes;
    public event BattleFrameChanged? m_kBattleFrameChanged;
    public event BuduiWarriorTabSelected? m_kBuduiWarriorTabSelected;
    public event BuduiFollowerBtnSelected? m_kBuduiFollowerBtnSelected;
    public event HPMoraleChanged? m_kHPMoraleChanged;
    public event BuZhenObjClick? m_kBuZhenObjClick;
    public event ZhanfaSelect? m_kZhanfaSelect;
    public event RequestSkillCast? m_kRequestSkillCast;
    public event BattlefieldWarriorBtnClick? m_kBattlefieldWarriorBtnClick;
    public event SelectWarriorHandler? SelectWarriorEvent;
    public event CardSelectChange? m_CardSelectChange;
    public event TaskLevelOpen? m_TaskLevelOpen;
    public event LotteryTypeChange? m_LotteryTypeChange;
    public event SendLotteryRequest? m_SendLotteryRequest;
    public event SendLotteryStoneRequest? m_SendLotteryStoneRequest;
    public event SendLotRewardRequest? m_SendLotRewardRequest;
    public event LotteryStoneRsp? m_LotteryStoneRsp;
    public event HideLotStonePanel? m_HideLotStonePanel;
    public event LotteryCardRsp? m_LotteryCardRsp;
    public event ClearMoneyState? m_ClearMoneyState;
    public event BattlePKFinish? m_BattlePKFinish;
    public event BattlePKFinish? m_BattlePKResultFinish;
    public event ActivityPromptFinish? m_ActivityPromptFinish;
    public event CityPlayerContinue? m_kCityPlayerContinue;
    public event ScreenChange? m_kScreenChange;

    public void FireCameraMove(bool bNear) => m_kOnCameraMoveEvent?.Invoke(bNear);
    public void FireOnClearUI() => m_kOnClearUI?.Invoke();
    public void SetCameraYRot(float fTargetYRot) => m_kOnCameraYRot?.Invoke(fTargetYRot);
    public void FirePlayerGoto(CSVNPC.Item? kNPC) => m_kPlayerGotoEvent?.Invoke(kNPC);
    public void FireExitBattlefield() => m_kExitBattlefield?.Invoke();
    public void FireBattlefieldCamTargetChange(Transform? kTrans) => m_kBattlefieldCamTargetChange?.Invoke(kTrans);
    public void FireEventCameraFinish() => m_kEvnetCameraFihish?.Invoke();
    public void FireBattleResultUIClose() => m_kBattleResultUIClose?.Invoke();
    public void FireBattleLotteryUIClose() => m_kBattleLotteryUIClose?.Invoke();
    public void FireBattleActivityFinish() => m_kBattleActivityFinish?.Invoke();
    public void FireBattlefieldShowAroundCamFinished() => m_kBattlefieldShowAroundCamFinished?.Invoke();
    public void FireObjectFadeBlack(FadeBlackCtrl.FadeOP eFadeOp) => m_kObjectFadeBlack?.Invoke(eFadeOp);
    public void FireCreateCharReturned(int nResult) => m_kCreateCharReturned?.Invoke(nResult);
    public void FireStoryIDChanged(int nCurID) => m_kStoryIDChanged?.Invoke(nCurID);
    public void FireStoryFinish(int nFinishID) => m_kStoryFinish?.Invoke(nFinishID);
    public void FireStoryFinishMsgSend(int nFinishID) => m_kStoryFinishMsgSend?.Invoke(nFinishID);
    public void FireSoldireDead(int nWarriorGlobalIndex, int nUnit) => m_kSoldireDead?.Invoke(nWarriorGlobalIndex, nUnit);
    public void FireUITuituItemSelected(int nLevel) => m_kUITuituItemSelected?.Invoke(nLevel);
    public void FireSetSelectedLevelItem(int nCurSelectedLevel, int nCurTaskLevel) =>
        m_kSetSelectedLevelItem?.Invoke(nCurSelectedLevel, nCurTaskLevel);
    public void FireTuituStatusChanged(int id, int status) => m_kTuituStatusChanged?.Invoke(id, status);
    public void FireJoystickDrag(Vector2 vPos) => m_kJoystickDrag?.Invoke(vPos);
    public void FireFinishedAdventure(SCAdventureResult? kAdventureResult) => m_kFinishedAdventure?.Invoke(kAdventureResult);
    public void FireCurrentFullscreenUIChanged(FULLSCREENUI eFullscreenUI) =>
        m_kCurrentFullscreenUIChanged?.Invoke(eFullscreenUI);
    public void FireSceneChanged(ELevel eLevel) => m_kSceneChanged?.Invoke(eLevel);
    public void FireStoryTypeChanged(bool bIsTalking) => m_kStoryTypeChanged?.Invoke(bIsTalking);
    public void FireLevelLoadedPercent(float fPercent) => m_kLevelLoadedPercent?.Invoke(fPercent);
    public void FireShadowPoolDestroy() => m_kShadowPoolDestroy?.Invoke();
    public void FireShowOpenUnitUI(int iIndex, int iID) => m_kShowOpenUnitUI?.Invoke(iIndex, iID);
    public void StartPlunderPVP() => m_kStartPlunderPVP?.Invoke();
    public void HandlerEventHarvestRes(int iUnitIndex, int iGetRes, int iUnExpectedRes, int iEventFlag) =>
        m_kEventHarvestRes?.Invoke(iUnitIndex, iGetRes, iUnExpectedRes, iEventFlag);
    public void FireBattleFrameChanged(int nCurFrame) => m_kBattleFrameChanged?.Invoke(nCurFrame);
    public void FireBuduiWarriorTabSelected(int nSelIndex) => m_kBuduiWarriorTabSelected?.Invoke(nSelIndex);
    public void FireBuduiFollowerBtnSelected(ETroopRoles eRole) => m_kBuduiFollowerBtnSelected?.Invoke(eRole);
    public void FireHPMoraleChanged(int nGlobalIndex, float fHp, float fMorale) =>
        m_kHPMoraleChanged?.Invoke(nGlobalIndex, fHp, fMorale);
    public void FireBuZhenObjClick(int nIndex, EMiliType eType) => m_kBuZhenObjClick?.Invoke(nIndex, eType);
    public void FireZhanfaSelect(int nIndex) => m_kZhanfaSelect?.Invoke(nIndex);
    public void FireRequestSkillCast(int nCasterID) => m_kRequestSkillCast?.Invoke(nCasterID);
    public void FireBattlefieldWarriorBtnClick(int nBtnIndex, bool bCanCastSkill) =>
        m_kBattlefieldWarriorBtnClick?.Invoke(nBtnIndex, bCanCastSkill);
    public void OnSelectWarrior(bool selected) => SelectWarriorEvent?.Invoke(selected);
    public void FireCardSelectChange() => m_CardSelectChange?.Invoke();
    public void FireTaskLevelOpen(int level) => m_TaskLevelOpen?.Invoke(level);
    public void FireLotteryTypeChange(int type) => m_LotteryTypeChange?.Invoke(type);
    public void FireSendLotRewardRequest(int msgType, int multi) => m_SendLotRewardRequest?.Invoke(msgType, multi);
    public void FireLotStoneResult(int panelnum, int index, string name, int num) =>
        m_LotteryStoneRsp?.Invoke(panelnum, index, name, num);
    public void FireLotStoneHidePanel() => m_HideLotStonePanel?.Invoke();
    public void FireLotteryCardRsp(Card? realCard, Card[] lieCards) => m_LotteryCardRsp?.Invoke(realCard, lieCards);
    public void FireClearMoneyState(int err) => m_ClearMoneyState?.Invoke(err);
    public void FireBattlePKFinish() => m_BattlePKFinish?.Invoke();
    public void FireBattlePKResultFinish() => m_BattlePKResultFinish?.Invoke();
    public void FireActivityPromptFinish() => m_ActivityPromptFinish?.Invoke();
    public void FireCityPlayerContinue() => m_kCityPlayerContinue?.Invoke();
    public void FireScreenChange() => m_kScreenChange?.Invoke();

    /// <summary>Does nothing; kept for scripts and platforms that know it by name.</summary>
    public void OnMyMove(bool bNear)
    {
    }

    public void FireBattlePause(bool bPaused)
    {
        if (m_kBattlePause is null)
        {
            DebugEx.LogError("can't fire BattlePause right now");
            return;
        }

        m_kBattlePause(bPaused);
    }

    /// <summary>Null when the request went out, else the text to show.</summary>
    public string? FireSendLotteryRequest() => m_SendLotteryRequest is null ? "Null Dispatcher" : m_SendLotteryRequest();

    /// <summary>Null when the request went out, else the text to show.</summary>
    public string? FireSendLotteryStoneRequest(int msgType, int multi) =>
        m_SendLotteryStoneRequest is null ? "Lottery Stone Error" : m_SendLotteryStoneRequest(msgType, multi);
}
