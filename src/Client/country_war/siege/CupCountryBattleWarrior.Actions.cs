using System.Numerics;
using Engine;
using Shared;
using static Client.CCMiliType;
using static Client.CCTroopStateType;
using static Client.CupCountryConfig;
using static Client.EffectStateID;

namespace Client;

// What the troop's actions look and sound like.
public partial class CupCountryBattleWarrior
{
    private const string Arm = "root/bone00/ds_weapon_l";
    private const string Foot = "root/bone05";
    private const float WallFace = 0.5f;
    private const float GateFace = 5;
    private const float HitHeight = 12.9f;

    // Shares of the wall that are gone, at which more of it crumbles.
    private static readonly float[] _crumbles = [0.4f, 0.3f, 0.2f];

    private bool _isRaised;

    private bool IsEngineOrWall => GetWarriorMiliType() > CC_DllMT_QiBing;

    private bool IsAtGate => m_root!.Transform.Position.Z is > S_WALL_Z_CENTER_MIN and < S_WALL_Z_CENTER_MAX;

    public void BeginFight()
    {
        if (m_currentAction != CC_ACT_ATTACK)
        {
            return;
        }

        var other = m_warriorData.m_eSide == ESide.SIDE_Red ? ESide.SIDE_Blue : ESide.SIDE_Red;
        m_enemy = CupCountryInstance.Instance().BattleField.OrNull()?.GetWarriorByIndex(other, m_actionParam1);
        if (m_enemy is null)
        {
            DebugEx.LogError("Enemy Index error" + m_actionParam1);
            return;
        }

        if (IsEngineOrWall)
        {
            StopAudio();
        }
        else
        {
            SiegeSound.Play(m_audio, GetWarriorMiliType() == CC_DllMT_GongBing ? "Archery" : "GQFighting", true);
        }

        if (m_imposterUnits is { } crowd)
        {
            var target = m_enemy.GetWorldBound().Centre;
            (crowd.m_target, crowd.m_enemy) = (target, m_enemy.m_imposterUnits);
            var way = (target - crowd.m_location) with { Y = 0 };
            if (way.Length() > 0.01f)
            {
                crowd.m_rot = Geo.Facing(way);
            }
        }
        else if (GetWarriorMiliType() == CC_DLLMT_Toushi)
        {
            m_effectMachine?.AttachTo(Joint(m_root, Arm));
        }
    }

    /// <summary>Also called when a fury strikes.</summary>
    public void SetDamage(int damage)
    {
        MessageHelper.Broadcast(MessageName.MN_CC_TroopDamage, (int)m_warriorData.m_eSide, m_index, damage);
        m_warriorData.m_nBingli = Math.Max(0, m_warriorData.m_nBingli - damage);
        var ratio = (float)damage / Math.Max(1, m_warriorData.m_nBornBingli);
        m_deathRatio += ratio;
        if (GetWarriorMiliType() == CC_DllMT_Wall)
        {
            ShowHarm(m_deathRatio);
        }

        m_imposterUnits?.SetDamage(ratio);
    }

    public void OnEnterState(CCTroopStateType state)
    {
        var isCrowd = m_imposterUnits is not null;
        switch (state)
        {
            case CC_ACT_MOVE:
                SiegeSound.Play(m_audio, IsEngineOrWall ? "MachineMove" : "TroopsMove", true, Chance.Range(0f, 2f));
                break;
            case CC_ACT_DEAD when IsEngineOrWall:
                StopAudio();
                break;
            case CC_ACT_DEAD:
                SiegeSound.Play(m_audio, "Kill");
                break;
        }

        EffectStateID? effect = state switch
        {
            CC_ACT_IDLE => ES_Idle,
            CC_ACT_MOVE => ES_Move,
            CC_ACT_ATTACK => ES_Long_Dist_Attack,
            CC_ACT_CLIMB_UP => ES_ClimbUp,
            CC_ACT_CLIMB_DOWN => ES_ClimbDown,
            CC_ACT_DEAD => ES_Die,
            _ => null,
        };
        if (!isCrowd && effect is { } shown)
        {
            m_effectMachine?.OnTriggerState(shown);
            if (shown == ES_Die)
            {
                m_effectMachine?.Fini();
                m_effectMachine = null;
            }
        }

        if (m_imposterUnits is { } crowd)
        {
            crowd.m_state = state switch
            {
                CC_ACT_MOVE => ImposterGroupStateID.ISG_State_Move,
                CC_ACT_ATTACK => ImposterGroupStateID.ISG_State_Attack,
                CC_ACT_CLIMB_UP when GetWarriorMiliType() == CC_DllMT_QiangBing => ImposterGroupStateID.ISG_State_ClimbUp,
                CC_ACT_DEAD => ImposterGroupStateID.ISG_State_Die,
                _ => ImposterGroupStateID.ISG_State_Idle,
            };
            crowd.CalBounds();
        }

        _SetEffectSrcDst();
    }

    public void BeginClimb()
    {
        if (GetWarriorMiliType() == CC_DLLMT_Yunti)
        {
            SiegeSound.Play(m_audio, "AerialLadderInField");
            Raise(true);
            return;
        }

        if (m_military.GetWarriorByIndex(m_index + 1) is not { } ladder)
        {
            DebugEx.LogError("Can't find Yunti for Qiangbing");
            return;
        }

        if (Joint(ladder.m_root, Foot) is not { } foot)
        {
            DebugEx.LogError("Can't find Help point in Yunti gameobject");
            return;
        }

        if (m_imposterUnits is { } crowd)
        {
            crowd.m_target = new Vector3(foot.Position.X, 0, foot.Position.Z - 1.5f);
            (crowd.m_param1, crowd.m_vecParam1) = (m_actionParam1, new Vector3(m_actionParam2, S_WALL_HEIGHT, m_actionParam3));
        }
    }

    // A ladder's place is above once its men go there. What is seen of it stays at the foot.
    private void Raise(bool up)
    {
        if (up == _isRaised || m_root.OrNull()?.Transform is not { } root)
        {
            return;
        }

        var way = Vector3.UnitY * (up ? S_WALL_HEIGHT : -S_WALL_HEIGHT);
        _isRaised = up;
        root.Position += way;
        foreach (var model in root)
        {
            model.LocalPosition -= way;
        }
    }

    public void ClimbDown()
    {
        var place = new Vector3(m_actionParam2, 0, m_actionParam3);
        if (IsGate(place.Z))
        {
            CupCountryInstance.Instance().BattleField.OrNull()?.OpenDoor(place, true);
        }

        if (m_imposterUnits is { } crowd)
        {
            crowd.ClimbDowm(place);
        }
        else
        {
            Stand(place);
        }
    }

    public void Born()
    {
        var place = new Vector3(m_actionParam3, S_WALL_HEIGHT, m_actionParam4);
        if (IsGate(place.Z))
        {
            place.Y = 0;
            CupCountryInstance.Instance().BattleField.OrNull()?.OpenDoor(place, true);
        }

        m_warriorData.m_nBingli = m_warriorData.m_nBornBingli = m_actionParam1;
        (m_warriorData.m_nMaxBingli, m_warriorData.m_kSpawnPoint) = (m_actionParam2, place);
        (m_deathRatio, m_lastDamageAnim) = (0, "");
        Hide(false, false);
        if (m_imposterUnits is { } crowd)
        {
            crowd.Reborn(place);
        }
        else
        {
            Stand(place);
        }
    }

    /// <summary>The catapult's stone has landed.</summary>
    public void OnBulletHit(Vector3 pos)
    {
        if (m_lastDamage < 1)
        {
            return;
        }

        MessageHelper.Broadcast(MessageName.MN_CC_BulletHit, WallSide(pos), m_lastDamage, pos);
        if (GetWarriorMiliType() == CC_DLLMT_Toushi)
        {
            SiegeSound.Play(m_audio, "CatapultInField");
        }

        m_lastDamage = 0;
    }

    /// <summary>A crowd's animation follows what the crowd does.</summary>
    public void PlayAnimation(string animName)
    {
        (m_toushiAttackState, m_chongcheAttackState) = (null, null);
        if (m_imposterUnits is not null || m_root == null)
        {
            return;
        }

        foreach (var child in m_root.Transform)
        {
            if (child.Owner.GetBelow<ClipPlayer>() is { } player && player.Play(animName) && animName == "attack1")
            {
                var state = player[animName];
                m_toushiAttackState = GetWarriorMiliType() == CC_DLLMT_Toushi ? state : null;
                m_chongcheAttackState = GetWarriorMiliType() == CC_DLLMT_Chongche ? state : null;
            }
        }
    }

    internal static int WallSide(Vector3 place) => place.Z < 0 ? 1 : 2;

    internal static Transform? Joint(SceneObject? root, string path) =>
        root.OrNull()?.Transform is { ChildCount: > 0 } holder ? holder.Child(0).FindChild(path) : null;

    private void _OnActionUpdated()
    {
        switch (m_currentAction)
        {
            case > CC_ACT_FINISH:
                DebugEx.LogError("Invalid Action Type " + m_currentAction);
                break;
            case CC_ACT_MOVE:
                Head(new Vector3(m_actionParam1 / Hundredths, IsOnWall ? S_WALL_HEIGHT : Ground, m_actionParam2 / Hundredths));
                break;
            case CC_ACT_ATTACK:
                m_vel = Vector3.Zero;
                Strike();
                break;
            case CC_ACT_IDLE or CC_ACT_DEAD or CC_ACT_BORN or CC_ACT_FINISH:
                m_vel = Vector3.Zero;
                break;
        }
    }

    private void Head(Vector3 target)
    {
        var from = m_targetPos;
        m_vel = (target - from) / S_FIXED_FRAME_TIME;
        m_targetPos = target;
        if ((m_vel with { Y = 0 }).Length() > 0.01f)
        {
            m_rot = Geo.Facing(m_vel with { Y = 0 });
        }

        if (m_imposterUnits is { } crowd)
        {
            (crowd.m_vel, crowd.m_rot, crowd.m_target) = (m_vel, m_rot, target);
            crowd.ResetVel();
        }
        else if (m_root != null)
        {
            m_root.Transform.Position = from;
        }

        m_effectMachine?.AttachTo(m_root.OrNull()?.Transform);
    }

    private void Strike()
    {
        if (m_enemy is null || m_root == null)
        {
            return;
        }

        m_lastDamage = m_actionParam2;
        m_enemy.SetDamage(m_actionParam2);
        var place = m_root.Transform.Position;
        if (GetWarriorMiliType() == CC_DLLMT_Chongche)
        {
            MessageHelper.Broadcast(MessageName.MN_CC_BulletHit, WallSide(place), m_actionParam2, place);
        }
        else if (GetWarriorMiliType() == CC_DLLMT_Toushi)
        {
            PlayAnimation("attack1");
        }

        _SetEffectSrcDst();
    }

    private void _SetEffectSrcDst()
    {
        if (m_effectMachine is null || m_enemy is null || m_root == null)
        {
            return;
        }

        var (target, area) = (m_enemy.GetWarriorPosition(), m_enemy.GetWorldBound());
        if (m_enemy.GetCurrentAction() == CC_ACT_CLIMB_UP)
        {
            target.Y = 0;
            area = Bounds.Between(area.Min with { Y = 0 }, area.Max with { Y = 2 });
        }

        if (GetWarriorMiliType() == CC_DLLMT_Toushi)
        {
            var face = IsAtGate ? GateFace : WallFace;
            var x = target.X + Chance.Range(-20f, 10f);
            target = new Vector3(x > face + (IsAtGate ? 0.5f : 0) ? x : face, x > face + (IsAtGate ? 0.5f : 0) ? 0 : HitHeight,
                m_root.Transform.Position.Z);
        }

        m_effectMachine.SetSrcDst(m_root.Transform, target, area);
    }

    private void Throw(EffectStateMachine effects, float time)
    {
        if (time < 0.1f && !m_toushiAudioPlayed)
        {
            SiegeSound.Play(m_audio, "CatapultInField01");
            m_toushiAudioPlayed = true;
        }
        else if (time is > 0.12f and < 0.3f)
        {
            effects.TriggerStart();
            m_toushiAudioPlayed = false;
        }
    }

    private void Stand(Vector3 place)
    {
        Raise(false);
        if (m_root != null)
        {
            m_root.Transform.Position = place;
            m_root.Transform.Rotation = Facing(m_warriorData.m_eSide);
        }
    }

    // Each degree of harm shakes the wall once and then stays.
    private void ShowHarm(float gone)
    {
        switch (gone)
        {
            case > 0.98f:
                if (m_lastDamageAnim != "die")
                {
                    Scenes.Find("doors/center_door")?.Get<ClipPlayer>()?.Play("fall");
                }

                Degrade("die", "die", "Broken03");
                break;
            case > 0.75f:
                Degrade("hit3", "idle4", "Broken02");
                break;
            case > 0.5f:
                Degrade("hit2", "idle3", "Broken02");
                break;
            case > 0.2f:
                var step = Array.Find(_crumbles, share => gone > share);
                if (m_lastRatio < step - 0.09f)
                {
                    m_lastRatio = step;
                    m_effectMachine?.OnTriggerState(ES_Broken_Lv1);
                }

                break;
            case > 0.1f:
                m_lastRatio = 0.1f;
                Degrade("hit1", "idle2", "Broken01");
                break;
        }
    }

    private void Degrade(string hit, string after, string sound)
    {
        if (m_lastDamageAnim == after)
        {
            return;
        }

        var isFirst = m_lastDamageAnim != hit;
        m_lastDamageAnim = isFirst ? hit : after;
        m_root.OrNull()?.Get<ClipPlayer>()?.Play(m_lastDamageAnim);
        if (isFirst)
        {
            SiegeSound.Play(m_audio, sound);
            m_effectMachine?.OnTriggerState(ES_Broken_Lv1);
        }
    }
}
