using Engine;
using Shared;

namespace Client;

/// <summary>Holds the battle while the story has something to say.</summary>
public abstract class BattleStateConversation(StateID eID, FSMControl kControl, BATTLE_CONVERSATION talk, StateID next)
    : BattleState(eID, kControl)
{
    public override void Enter()
    {
        Battle.SetCurBattleDialogState(talk);
        MessageHelper.Broadcast(MessageName.MN_BattlePause, true);
        GetBattlefield()?.BattleEffectCtlr?.ActivateBackstage();
    }

    public override StateID CheckTransitions() =>
        SYSTaskSystem.Instance().GetDialogShow() || SYSTaskSystem.Instance().GetExDialogShow() >= 1 ? m_eID : next;

    public override void Exit()
    {
        Battle.SetCurBattleDialogState(BATTLE_CONVERSATION.BC_NONE);
        MessageHelper.Broadcast(MessageName.MN_BattlePause, false);
    }

    public override void Release() => Battle.SetCurBattleDialogState(BATTLE_CONVERSATION.BC_NONE);
}

public class BattleStateStartConversation(FSMControl kControl) : BattleStateConversation(
    StateID.BT_SID_BATTLE_START_CONVERSATION, kControl, BATTLE_CONVERSATION.BC_BATTLE_START_CONVERSATION,
    StateID.BT_SID_FORMATION);

/// <summary>The closing talk; the result screen comes up as it ends.</summary>
public class BattleStateEndConversation(FSMControl kControl) : BattleStateConversation(
    StateID.BT_SID_BATTLE_END_CONVERSATION, kControl, BATTLE_CONVERSATION.BC_BATTLE_END_CONVERSATION, StateID.BT_SID_RESULT)
{
    /// <summary>A lost field turns grey; the next scene brings its own colours.</summary>
    public override void Enter()
    {
        if (!Battle.m_bWin && Battle.m_iBattleType != (int)EBattleType.EBT_ANNIVER_Bandit)
        {
            Scenes.Look.Saturation = 0;
        }

        base.Enter();
    }

    public override void Exit()
    {
        var won = LogicDllInterface.GetRedSideWin() == 1;
        LogicDllInterface.GetBattleStars(out var stars, out var troopScore, out var miliScore);
        var extraStar = LogicDllInterface.GetExtraStar(true);
        long damage = 0;

        // These two are fought for damage, and nobody loses them.
        if (SYSBuzhen.Instance().IsGlobalBosslevel())
        {
            Battle.GetBattleStarAndDamage(out stars, ref damage, true, 0);
            won = true;
        }
        else if (Battle.m_iBattleType == (int)EBattleType.EBT_ANNIVER_Bandit)
        {
            Battle.GetAllDamage(ref damage, SYSBuzhen.Instance().GetGeneralTeamMyPos());
            won = true;
        }

        GetBattlefield()?.ShowBattleResultUI(won, stars, troopScore, miliScore, extraStar, damage);
        base.Exit();
    }
}
