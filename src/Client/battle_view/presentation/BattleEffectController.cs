using System.Numerics;
using Engine;

namespace Client;

public enum BattleEffectStateId : byte { OPENING_SHOW, BACKSTAGE, NORMAL, SKILL_CAST, SKILL_DESCRIPTION, DEATH }

/// <summary>
/// Directs a battle: plain fighting, or a skill shown over the whole screen,
/// or a general's fall. They take turns.
/// </summary>
public class BattleEffectController
{
    public const string SKILL_CAST_UI_RES = "Prefab/UI_SKILL_CAST_Prefab";
    public const string DEATH_UI = "Prefab/UI_DEATH_New_Prefab";

    private readonly BattleEffectStateMachine _stateMachine = new();
    private readonly Queue<BattleEffectStateId> _pendingStateIDs = [];

    public BattleEffectController()
    {
        BattleEffectStateBase[] states =
        [
            new BattleEffectState_OpeningShow(this), new BattleEffectState_Normal(this), new BattleEffectState_SkillCast(this),
            new BattleEffectState_SkillDescription(this), new BattleEffectState_Death(this),
        ];
        Array.ForEach(states, state => _stateMachine.AddState(state, false));
        SkillCastUI = Battlefield.Load(SKILL_CAST_UI_RES).Get<UISkillCast>();
        SkillCastUI.OrNull()?.Owner.SetActive(false);
        DeathUI = Battlefield.Load(DEATH_UI).Get<UIDeathNew>();
    }

    public BfCameraController CameraCtlr { get; } = new();

    /// <summary>The first is the one being shown.</summary>
    public List<SkillCastData> CachedSkillCastData { get; } = [];
    public List<SkillCastData> CachedDeathData { get; } = [];
    public UISkillCast? SkillCastUI { get; private set; }
    public UIDeathNew? DeathUI { get; private set; }

    /// <summary>None before the first activation.</summary>
    public BattleEffectStateId? State => _stateMachine.GetCurrentState()?.ID;

    public bool IsIdleState() => State == BattleEffectStateId.NORMAL;

    public void ActivateOpeningShow()
    {
        if (State is not null)
        {
            throw new InvalidOperationException("It's not the right time to activate battle's opening-show effect!");
        }

        _stateMachine.GoToState(BattleEffectStateId.OPENING_SHOW);
    }

    public void ActivateNormal() => _stateMachine.GoToState(BattleEffectStateId.NORMAL);

    /// <summary>No state has this id: dialogs before and after a fight leave the field as it is.</summary>
    public void ActivateBackstage() => _stateMachine.GoToState(BattleEffectStateId.BACKSTAGE);

    public void ActivateSkillCast(
        int skillId, int casterGid, string casterName, Vector3 casterPos, string cardTextureName,
        List<velmorprotocol.SCBattleResult.Action.TargetDetail>? targets, SkillType type)
    {
        // A show can wait while the next rounds refill the same records.
        CachedSkillCastData.Add(new(skillId, casterGid, casterName, casterPos, cardTextureName,
            [.. (targets ?? []).Select(static target => new velmorprotocol.SCBattleResult.Action.TargetDetail
            {
                targetID = target.targetID,
                nSkillIndex = target.nSkillIndex,
                detailValue = target.detailValue,
                nParam1 = target.nParam1,
            })], type));
        Request(BattleEffectStateId.SKILL_CAST);
    }

    public void ActivateDeath(int skillId, int casterGid, string casterName, Vector3 casterPos, string cardTextureName)
    {
        CachedDeathData.Add(new(skillId, casterGid, casterName, casterPos, cardTextureName, [], SkillType.NormalSkill));
        Request(BattleEffectStateId.DEATH);
    }

    public void Update()
    {
        if (State is null)
        {
            return;
        }

        if (IsIdleState() && _pendingStateIDs.TryDequeue(out var next))
        {
            _stateMachine.GoToState(next);
        }

        _stateMachine.Update();
        CameraCtlr.Update();
    }

    public void RelaseResource()
    {
        // A fight that is given up during a cast would stay dark behind the result.
        if (State is BattleEffectStateId.SKILL_CAST or BattleEffectStateId.SKILL_DESCRIPTION)
        {
            MessageHelper.Broadcast(MessageName.MN_ObjectFadeBlack, FadeBlackCtrl.FadeOP.FS_DARK_TO_NORMAL);
        }

        Scenes.Destroy(SkillCastUI.OrNull()?.Owner);
        Scenes.Destroy(DeathUI.OrNull()?.Owner);
        (SkillCastUI, DeathUI) = (null, null);
    }

    private void Request(BattleEffectStateId state)
    {
        if (IsIdleState() && _pendingStateIDs.Count == 0)
        {
            _stateMachine.GoToState(state);
        }
        else
        {
            _pendingStateIDs.Enqueue(state);
        }
    }

    /// <summary>A cast or a fall that waits to be shown.</summary>
    public sealed record SkillCastData(
        int SkillId, int CasterGid, string CasterName, Vector3 CasterPos, string CardTextureName,
        List<velmorprotocol.SCBattleResult.Action.TargetDetail> Targets, SkillType type)
    {
        /// <summary>It ends with the skill's main part; only then do camera and screen dwell on it.</summary>
        public bool Show_Flag => Targets.Count > 0 && Targets[^1] is { nSkillIndex: 0 };
    }

    private sealed class BattleEffectStateMachine : StateMachineBase<BattleEffectStateId>;
}
