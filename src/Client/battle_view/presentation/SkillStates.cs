using Engine;
using Shared;

namespace Client;

/// <summary>The fight pauses: all is dark but the caster, whose card fills the screen.</summary>
public class BattleEffectState_SkillCast(BattleEffectController controller)
    : BattleEffectStateBase(BattleEffectStateId.SKILL_CAST, controller)
{
    public const float UI_ANIM_DURATION = 3, UI_SHININGSTAR_ANIM_DURATION = 1.3f, UI_RAGE_ANIM_DURATION = .8f;

    private const int ShiningQuality = 6;

    private float anim_duration;

    private BattleEffectController.SkillCastData Cast => Controller.CachedSkillCastData[0];

    public override void Enter()
    {
        base.Enter();
        MessageHelper.Broadcast(MessageName.MN_BattlePause, true);
        Bars.OrNull()?.HideAll();
        Highlight(Cast.CasterGid);
        Bars.OrNull()?.Show(Cast.CasterGid, true);
        Screen.OrNull()?.bFlagFirstShowBtn = false;
        ShowButtons(false);

        var caster = Battlefield.Find(Cast.CasterGid);
        if (caster?.IsNeutral() == true)
        {
            anim_duration = UIExtraSkillEffect.m_fAutoDestroy;
            Battlefield.Load("Prefab/UI_ally_Prefab").Get<UIExtraSkillEffect>()?.Init(caster.GetCSVID());
            return;
        }

        anim_duration = UI_RAGE_ANIM_DURATION;
        if (SYSBattleSystem.Instance().GetCSVSkill(Cast.SkillId, Cast.type) is not null)
        {
            ShowCard(caster);
        }

        if (Cast.Show_Flag)
        {
            Controller.CameraCtlr.ActivateFocusOnTarget(Cast.CasterPos);
        }
    }

    public override BattleEffectStateId Update() => Age > anim_duration ? BattleEffectStateId.SKILL_DESCRIPTION : ID;

    public override void Exit()
    {
        Bars.OrNull()?.Show(Cast.CasterGid, false);
        Warriors?.SetRecvFadeMSG(Cast.CasterGid, true);
        Warriors?.SetFadeType(Cast.CasterGid, FadeBlackCtrl.FadeOP.FS_NORMAL_TO_DARK);
    }

    private static void Highlight(int caster)
    {
        Warriors?.SetAllRecvFadeMSG(ESide.SIDE_Red, true);
        Warriors?.SetAllRecvFadeMSG(ESide.SIDE_Blue, true);
        Warriors?.SetRecvFadeMSG(caster, false);
        Warriors?.SetFadeType(caster, FadeBlackCtrl.FadeOP.FS_BRIGHT);
        MessageHelper.Broadcast(MessageName.MN_ObjectFadeBlack, FadeBlackCtrl.FadeOP.FS_NORMAL_TO_DARK);
    }

    private void ShowCard(Warrior? caster)
    {
        var card = caster?.GetCSVID() ?? 0;
        anim_duration = CSVCard.Instance().GetItem(card)?.nQuality != ShiningQuality ? UI_ANIM_DURATION
            : Cast.type == SkillType.RageSkill ? UI_RAGE_ANIM_DURATION : UI_SHININGSTAR_ANIM_DURATION;
        Controller.SkillCastUI.OrNull()?.Owner.SetActive(true);
        Controller.SkillCastUI.OrNull()?.Show(
            card, Cast.CardTextureName, Cast.SkillId, Cast.CasterGid, Cast.CasterName, anim_duration, caster?.wSkinID ?? 0,
            caster?.GetSkillID() ?? 0, Cast.type, Cast.Show_Flag);
    }
}

/// <summary>The camera draws back, the targets light up, and the skill strikes them.</summary>
public class BattleEffectState_SkillDescription(BattleEffectController controller)
    : BattleEffectStateBase(BattleEffectStateId.SKILL_DESCRIPTION, controller)
{
    public const float SKILL_DESC_DURATION = 1.5f, CAMERA_ANIM_DURATION = .5f;

    private bool _fxPlayed;

    public override void Enter()
    {
        base.Enter();
        var cast = Controller.CachedSkillCastData[0];
        Bars.OrNull()?.HideAll();
        Controller.CameraCtlr.ActivateNormal();
        var glow = FadeBlackCtrl.GetFadeTypeBySkillID(cast.SkillId, 0, cast.type);
        foreach (var target in cast.Targets)
        {
            Warriors?.SetFadeType(target.targetID, glow);
            Bars.OrNull()?.Show(target.targetID, true);
        }

        Controller.SkillCastUI.OrNull()?.ShowSkillDesc(cast.Show_Flag, cast.SkillId, cast.type);
        _fxPlayed = false;
    }

    public override BattleEffectStateId Update()
    {
        if (Age > CAMERA_ANIM_DURATION && !_fxPlayed)
        {
            _fxPlayed = true;
            Battlefield.Current.OrNull()?.GetSkillFxPoll()?.ShowFx();
        }

        return Age > SKILL_DESC_DURATION ? BattleEffectStateId.NORMAL : ID;
    }

    public override void Exit()
    {
        Controller.CachedSkillCastData.RemoveAt(0);
        ShowButtons(true);
        Controller.SkillCastUI.OrNull()?.ShowSkillDesc(false, 0, SkillType.NormalSkill);
        Controller.SkillCastUI.OrNull()?.Owner.SetActive(false);
        MessageHelper.Broadcast(MessageName.MN_ObjectFadeBlack, FadeBlackCtrl.FadeOP.FS_DARK_TO_NORMAL);
    }
}
