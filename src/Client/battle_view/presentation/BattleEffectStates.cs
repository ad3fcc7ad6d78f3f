using Engine;

namespace Client;

public abstract class BattleEffectStateBase(BattleEffectStateId id, BattleEffectController controller)
    : StateMachineStateBase<BattleEffectStateId>(id)
{
    private float _startTime;

    protected static UIHPBarMgr? Bars => Battlefield.Current.OrNull()?.GetUIHPMgr();
    protected static BattleWarriors? Warriors => Battlefield.Current.OrNull()?.GetWarriors();
    protected static UIBattlefield? Screen => Battlefield.Current.OrNull()?.m_kUIBattlefield.OrNull();

    protected BattleEffectController Controller { get; } = controller;

    /// <summary>Seconds of game time in this state.</summary>
    protected float Age => FrameTime.Now - _startTime;

    public override void Enter() => _startTime = FrameTime.Now;

    public override void Exit()
    {
    }

    public override BattleEffectStateId Update() => ID;

    protected static void ShowButtons(bool show)
    {
        Screen.OrNull()?.ShowSkillCastBtnRoot(show);
        Screen.OrNull()?.ShowWarriorsBtnRoot(show);
    }
}

/// <summary>The camera flies over the armies, and then waits above the field.</summary>
public class BattleEffectState_OpeningShow(BattleEffectController controller)
    : BattleEffectStateBase(BattleEffectStateId.OPENING_SHOW, controller)
{
    private float _duration;
    private bool _birdsEyeViewPlayed;

    public override void Enter()
    {
        base.Enter();
        (_duration, _birdsEyeViewPlayed) = (Controller.CameraCtlr.ActivateOpeningShow(), false);
        ShowButtons(false);
        Bars.OrNull()?.HideAll();
    }

    public override BattleEffectStateId Update()
    {
        if (Age > _duration && !_birdsEyeViewPlayed)
        {
            _birdsEyeViewPlayed = true;
            EventCenter.Battlefield.RaiseOpeningShowCompletedEvent();
            Controller.CameraCtlr.ActivateBirdsEyeView();
        }

        return ID;
    }

    public override void Exit()
    {
        ShowButtons(true);
        Bars.OrNull()?.ShowAll();
    }
}

public class BattleEffectState_Normal(BattleEffectController controller)
    : BattleEffectStateBase(BattleEffectStateId.NORMAL, controller)
{
    public override void Enter()
    {
        Controller.CameraCtlr.ActivateNormal();
        Bars.OrNull()?.ShowAll();
        MessageHelper.Broadcast(MessageName.MN_BattlePause, false);
    }
}

/// <summary>Puts up the notice, which goes on by itself.</summary>
public class BattleEffectState_Death(BattleEffectController controller)
    : BattleEffectStateBase(BattleEffectStateId.DEATH, controller)
{
    public override void Enter()
    {
        base.Enter();
        var fall = Controller.CachedDeathData[0];
        var fallen = Battlefield.Find(fall.CasterGid);
        Controller.DeathUI.OrNull()?.Show(fallen?.GetCSVID() ?? 0, fall.CardTextureName, fall.SkillId, fall.CasterGid,
            fall.CasterName, fallen?.wSkinID ?? 0);
    }

    public override BattleEffectStateId Update() => Age > 0 ? BattleEffectStateId.NORMAL : ID;

    public override void Exit() => Controller.CachedDeathData.RemoveAt(0);
}
