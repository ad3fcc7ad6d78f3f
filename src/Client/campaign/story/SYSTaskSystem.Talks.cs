using System.Numerics;
using Shared;

namespace Client;

/// <summary>When the talk of a step is due, and to whom the step leads.</summary>
public partial class SYSTaskSystem
{
    public bool m_bCheckDialog = true;
    public bool m_bShowFrontUI;
    public bool storyGuideTalking;

    private const int DialogDepth = 5;

    private static UIManager Windows => UIManager.Instance();

    private static bool IsDialogOpen => Windows.IsUIOpen(FULLSCREENUI.UI_Dialog, true);

    public void Update()
    {
        if (storyGuideTalking)
        {
            return;
        }

        if (GetDialogShow())
        {
            Talk(MainLine, m_nCurrentTaskIndex);
        }
        else if (GetExDialogShow() is not MainLine and var line)
        {
            Talk(line, m_kDicExStoryIndex[line]);
        }
        else
        {
            CloseDialog();
        }
    }

    public void SetCheckDialog(bool bCheck) => m_bCheckDialog = bCheck;

    public void ShowStoryGuide() => storyGuideTalking = true;

    public void OnStoryGuideFinish() => storyGuideTalking = false;

    public bool GetDialogShow() => IsDue(CurrentRow, true);

    /// <summary>The first extra line whose talk is due; 0 for none.</summary>
    public int GetExDialogShow()
    {
        foreach (var (line, id) in m_kDicExStoryIndex)
        {
            if (IsDue(Row(id), false))
            {
                return line;
            }
        }

        return MainLine;
    }

    public int GetNextNPCID() => CurrentRow?.nNextNPCID ?? 0;

    public void GetNextNpcByTask(out CSVNPC.Item? kNPC) => kNPC = CSVNPC.Instance().GetItem(GetNextNPCID());

    public bool isCloseToDestPos(CSVStory.Item? kItem) =>
        IsAt(ELocationType.LT_CityScene)
        && (kItem is null or { nNextNPCID: 0 }
            || (CityHelper.HasInitializedNpc() && CityHelper.GetNpcPosition(kItem.nNextNPCID, out var place)
                && CityHelper.GetHorizontalDistance(GameGlobalData.Instance().GetPlayerPos(), place)
                    < CityHelper.m_fValidNpcInteractDistance));

    public bool GetPathFindingDest(out int nMapID, out Vector3 kPos)
    {
        GetNextNpcByTask(out var npc);
        npc = isCloseToDestPos(CurrentRow) ? null : npc;
        (nMapID, kPos) = npc is null ? (0, Vector3.Zero) : (npc.iMapID, new Vector3(npc.fX, npc.fY, npc.fZ));
        return npc is not null;
    }

    private static bool IsAt(ELocationType place) => GameGlobalData.Instance().GetPlayerLocation()?.m_eType == place;

    // The story is told in battles of the campaigns alone: others name a player, a rung or a place where these name their level.
    private bool BattleWaitsFor(BATTLE_CONVERSATION talk, CSVStory.Item row) =>
        SYSBattleSystem.Instance().GetCurBattleDialogState() == talk && IsAt(ELocationType.LT_BattleScene)
        && SYSBattleSystem.Instance().GetBattleType() == (int)EBattleType.EBT_PVE
        && SYSBattleSystem.Instance().GetCurLevelID() == row.nLocation
        && (_refusedIn is null || _refusedIn != SYSBattleSystem.Instance().GetCleanBattleData());

    private bool BattleEnded(CSVStory.Item row, bool won) =>
        BattleWaitsFor(BATTLE_CONVERSATION.BC_BATTLE_END_CONVERSATION, row)
        && won == (BattleState.GetBattlefield()?.GetBattleResult() == EBattleResult.BR_RedSideWin);

    private bool IsDue(CSVStory.Item? row, bool isMainLine) =>
        row is not null && m_bCheckDialog && Game.Instance() is { } game
        && SYSSceneHelp.Instance().IsInGameScene(game.GetCurScene()) && (StoryTrigger)row.nTrigerType switch
        {
            StoryTrigger.Person => isMainLine && Windows.IsUIOpen(FULLSCREENUI.UI_MAIN, true)
                && !Windows.IsUIOpen(FULLSCREENUI.UI_CONVERSATION, true) && isCloseToDestPos(row),
            StoryTrigger.Formation =>
                Windows.IsUIOpen(FULLSCREENUI.UI_Buzhen_New, true)
                && row.nLocation == GameGlobalData.Instance().GetSelectedLevel(),
            StoryTrigger.BattleStart => BattleWaitsFor(BATTLE_CONVERSATION.BC_BATTLE_START_CONVERSATION, row),
            StoryTrigger.Victory or StoryTrigger.OtherVictory => BattleEnded(row, true),
            StoryTrigger.Defeat => BattleEnded(row, false),
            // The holiday's map belongs to its own line, and the main one speaks of levels that the other pages don't show.
            StoryTrigger.Map => Windows.GetUIObject(FULLSCREENUI.UI_TUITU) is { Active: true } map
                && map.Get<UITuitu>() is { } page && (page.m_nParam1 == (int)EGuanQiaType.CQ_Holiday
                    ? !isMainLine : isMainLine && page.m_nType == (int)EGuanQiaType.GQ_Normal),
            _ => false,
        };

    private void Talk(int line, int id)
    {
        // A player who is called away by a talk comes back to the city, not to the window he left.
        Windows.m_kLastShowUI = FULLSCREENUI.UI_MAIN;
        if (!IsSilent(Row(id)))
        {
            OpenDialog(line);
        }
        else if (line == MainLine)
        {
            TaskFinished(id);
        }
        else
        {
            ExTaskFinished(line, id);
        }
    }

    private void CloseDialog()
    {
        if (IsDialogOpen)
        {
            Windows.CloseUI(FULLSCREENUI.UI_Dialog, m_bShowFrontUI);
            MessageHelper.Broadcast(MessageName.MN_CameraMove, false);
        }
    }

    private void OpenDialog(int line)
    {
        if (IsDialogOpen && Windows.GetUIObject(FULLSCREENUI.UI_Dialog)?.Get<UIDialog>()?.m_nParam1 != line)
        {
            // It would go on with whatever its own line says next.
            CloseDialog();
        }

        if (!IsDialogOpen)
        {
            Windows.SetDepth(Windows.ShowUI(FULLSCREENUI.UI_Dialog, m_bShowFrontUI, line, 0, null, null), DialogDepth);
            MessageHelper.Broadcast(MessageName.MN_CameraMove, true);
        }
    }
}
