using Shared;
using Frame = velmorprotocol.SCBattleResult.Frame;

namespace Client;

/// <summary>The fight itself: plays a round's actions on the field, then has the rules fight the next one.</summary>
public partial class BattleStateFighting(FSMControl kControl) : BattleState(StateID.BT_SID_FIGHTING, kControl)
{
    public const float FIXED_FRAME_TIME = 0.2f;

    /// <summary>How long the winners cheer before the battle is declared over.</summary>
    private const float CheeringSeconds = 1.5f;
    private const int Nobody = -1;

    private bool _listens;
    private bool m_bPaused;
    private int m_nCurFrameIndex;
    private int m_nCurActionIndex;
    private float m_fFrameTimeAccumulate;
    private bool m_bBattleFinished;
    private bool m_bDeferredFinishing;
    private bool m_bOneWinned;
    private float m_fDefferredTick;
    private int m_nRedSkillCaster = Nobody;

    private enum FRAME_PROCESS_STATE
    {
        FPS_FINISHED,

        /// <summary>An action has a presentation of its own; the rest of the round follows it.</summary>
        FPS_EVENT_BREAK,
    }

    private static Battlefield Field => GetBattlefield()!;

    public override void Enter()
    {
        _listens = true;
        MessageHelper.AddListener<bool>(MessageName.MN_BattlePause, OnPause);
        MessageHelper.AddListener<int>(MessageName.MN_RequestSkillCast, OnCastRequested);
        Field.ShowUIEffectKaizhan();
        Field.BattleEffectCtlr?.ActivateNormal();
    }

    public override StateID CheckTransitions() => m_bBattleFinished ? StateID.BT_SID_BATTLE_END_CONVERSATION : m_eID;

    public override void Update(float fDelta)
    {
        if (!m_bPaused)
        {
            updateBattleRound(fDelta);
            checkFinished(fDelta);
        }
    }

    public override void Exit() => Battle.SendRealBattleInfo(false);

    /// <summary>Not on leaving the stage: the closing talk still pauses the troops through it.</summary>
    public override void Release()
    {
        if (_listens)
        {
            _listens = false;
            MessageHelper.RemoveListener<bool>(MessageName.MN_BattlePause, OnPause);
            MessageHelper.RemoveListener<int>(MessageName.MN_RequestSkillCast, OnCastRequested);
        }
    }

    public void Pause()
    {
        m_bPaused = Field.m_bFightingIsPausing = true;
        Field.m_kSkillTargetsUpdater?.Pause();
        Field.GetWarriors()?.Pause();
    }

    public void Resume()
    {
        m_bPaused = Field.m_bFightingIsPausing = false;
        Field.m_kSkillTargetsUpdater?.Resume();
        Field.GetWarriors()?.Resume();
    }

    private static Warrior? WarriorOf(int id) => Field.GetWarriors()?.GetWarriorByGlobalID(id);

    private void OnPause(bool paused)
    {
        if (paused)
        {
            Pause();
        }
        else
        {
            Resume();
        }
    }

    private void OnCastRequested(int caster) => m_nRedSkillCaster = m_nRedSkillCaster == Nobody ? caster : m_nRedSkillCaster;

    private void updateBattleRound(float fDelta)
    {
        m_fFrameTimeAccumulate += fDelta;
        if (m_fFrameTimeAccumulate <= FIXED_FRAME_TIME || setFrameData() != FRAME_PROCESS_STATE.FPS_FINISHED)
        {
            return;
        }

        m_fFrameTimeAccumulate = 0;
        LogicDllInterface.GoNextRound(m_nRedSkillCaster);
        m_nRedSkillCaster = Nobody;
        Battle.RecieveBattleResult();
        m_nCurFrameIndex = LogicDllInterface.GetCurResolvedRound();
        MessageHelper.Broadcast(MessageName.MN_BattleFrameChanged, m_nCurFrameIndex);
        Field.m_kSkillTargetsUpdater?.Update();
    }

    private FRAME_PROCESS_STATE setFrameData()
    {
        if (Battle.m_kBattleResult is not { } result)
        {
            return FRAME_PROCESS_STATE.FPS_FINISHED;
        }

        if (result.frames is not [var frame, ..])
        {
            DebugEx.LogError(result.frames is null ? "frames = null" : " frame count = 0");
            return FRAME_PROCESS_STATE.FPS_FINISHED;
        }

        setWarriorsAttributes(frame);
        var actions = frame.actions ?? [];
        if (m_nCurActionIndex == 0)
        {
            MakeSkillCastQuietly.Instance().RearrangeActions(actions);
            Field.GetWarriors()?.ClearSelfState(ESide.SIDE_Red);
            Field.GetWarriors()?.ClearSelfState(ESide.SIDE_Blue);
        }

        while (m_nCurActionIndex < actions.Count)
        {
            if (Play(actions[m_nCurActionIndex++]))
            {
                return FRAME_PROCESS_STATE.FPS_EVENT_BREAK;
            }
        }

        m_nCurActionIndex = 0;
        return FRAME_PROCESS_STATE.FPS_FINISHED;
    }

    // Not the hit points: they reach the warriors blow by blow.
    private static void setWarriorsAttributes(Frame frame)
    {
        if (frame.redhp is null || frame.bluehp is null)
        {
            return;
        }

        Field.GetWarriors()?.SetMorale(ESide.SIDE_Red, frame.redSideMorale);
        Field.GetWarriors()?.SetMorale(ESide.SIDE_Blue, frame.blueSideMorale);
        SetValues(ESide.SIDE_Red, frame.redForce, frame.redIntel);
        SetValues(ESide.SIDE_Blue, frame.blueForce, frame.blueIntel);
        if (Battle.m_kNeutralFrame is { } neutral)
        {
            SetValues(ESide.SIDE_Neutral, neutral.blueForce, neutral.blueIntel);
            if (Battle.GetSideGids(ESide.SIDE_Neutral)!.Count != neutral.blueForce?.Count)
            {
                DebugEx.Log("额外单位数据长度与gid长度不一致");
            }
        }
    }

    private static void SetValues(ESide side, List<float>? force, List<float>? intelligence)
    {
        var ids = Battle.GetSideGids(side)!;
        for (var at = 0; at < ids.Count && at < force?.Count && at < intelligence?.Count; at++)
        {
            if (WarriorOf(ids[at]) is { } warrior)
            {
                warrior.SetForce(force[at]);
                warrior.SetIntel(intelligence[at]);
            }
        }
    }

    private void checkFinished(float fDelta)
    {
        if (!m_bDeferredFinishing)
        {
            m_bDeferredFinishing = LogicDllInterface.GetBattleFinished() == 1;
        }
        else if (!m_bBattleFinished && m_bOneWinned && (m_fDefferredTick += fDelta) >= CheeringSeconds)
        {
            m_bBattleFinished = true;
            Battle.UpdateBattleState();
            Field.SetBattleResult(LogicDllInterface.GetRedSideWin() == 1
                ? EBattleResult.BR_RedSideWin
                : EBattleResult.BR_BlueSideWin);
            VerifyDump.Write();
        }
    }
}
