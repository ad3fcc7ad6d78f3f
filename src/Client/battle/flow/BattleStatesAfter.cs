using Shared;

namespace Client;

/// <summary>A stage that lasts until its screen says that it has closed.</summary>
public abstract class BattleStateScreen(StateID eID, FSMControl kControl, MessageName closed) : BattleState(eID, kControl)
{
    private bool _listens;
    private bool _finished;

    protected virtual StateID Next => StateID.BT_SID_EXIT;

    public override void Enter()
    {
        _listens = true;
        MessageHelper.AddListener(closed, Finish);
    }

    public override StateID CheckTransitions() => _finished ? Next : m_eID;

    public override void Exit() => Release();

    public override void Release()
    {
        if (_listens)
        {
            _listens = false;
            MessageHelper.RemoveListener(closed, Finish);
        }
    }

    protected void Finish() => _finished = true;
}

public class BattleStateResult(FSMControl kControl)
    : BattleStateScreen(StateID.BT_SID_RESULT, kControl, MessageName.MN_BattleResultUIClose)
{
    protected override StateID Next => (EBattleType)Battle.m_iBattleType switch
    {
        _ when Battle.GetModeRunning(EDllRunMode.RM_REPLAY) => StateID.BT_SID_EXIT,
        EBattleType.EBT_Activity when Battle.m_bWin => StateID.BT_SID_ACTIVITY,
        EBattleType.EBT_PVE or EBattleType.EBT_Challenge => StateID.BT_SID_LOTTERY,
        _ => StateID.BT_SID_EXIT,
    };

    public override void Exit()
    {
        base.Exit();
        GetBattlefield()?.CloseBattleResultUI();
    }
}

public class BattleStateLottery(FSMControl kControl)
    : BattleStateScreen(StateID.BT_SID_LOTTERY, kControl, MessageName.MN_BattleLotteryUIClose)
{
    public override void Enter()
    {
        base.Enter();
        GetBattlefield()?.ShowBattleLotteryUI();
    }

    public override void Exit()
    {
        base.Exit();
        GetBattlefield()?.CloseBattleLotteryUI();
    }
}

/// <summary>The activity whose battle was won shows what came of it.</summary>
public class BattleStateActivity(FSMControl kControl)
    : BattleStateScreen(StateID.BT_SID_ACTIVITY, kControl, MessageName.MN_BattleActivityFinish)
{
    private const int GoldCardActivity = 2;
    private const int EquipmentActivity = 17;

    private static CSVActivity.Item? Activity => CSVActivity.Instance().GetItem(Battle.GetActivityID());

    public override void Enter()
    {
        base.Enter();
        var windows = UIManager.Instance();
        switch (Activity?.nType)
        {
            case SYSBattleSystem.RichCardActivity:
                windows.ShowUI(FULLSCREENUI.UI_RichCard, 0, 0);
                break;
            case GoldCardActivity:
                var cards = windows.ShowUI(FULLSCREENUI.UI_ACTIVITY_GOLD_CARD, 0, 0)?.Get<UIActivityGoldCard>();
                cards?.SetActivityID(Battle.GetActivityID());
                cards?.SetResult();
                break;
            case EquipmentActivity:
                windows.ShowUI(FULLSCREENUI.UI_Activity_Equipment_Finish, 0, 0);
                break;
            default:
                // No window would ever end the stage, and the player would be left on an empty field.
                Finish();
                break;
        }
    }

    public override void Exit()
    {
        if (Activity is { nType: SYSBattleSystem.RichCardActivity } activity)
        {
            (SYSActivitySystem.Instance().GetAcivity(activity.id) as SYSAcivityRichCard)?.Clear();
        }

        base.Exit();
    }
}

public class BattleStateExit(FSMControl kControl) : BattleState(StateID.BT_SID_EXIT, kControl)
{
    public override void Enter()
    {
        var war = SYSGuildAndGlobleInterface.Instance();
        if (war.m_bFighting && Battle.m_bWin)
        {
            war.m_sDefeatEnemy = "";
        }

        MessageHelper.Broadcast(MessageName.MN_ExitBattlefield);
    }
}
