using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>What a troop does, and what is done to its units.</summary>
public partial class Warrior
{
    private const int MostChargesShown = 99;

    /// <summary>Controllers that stand for a whole side.</summary>
    private const int RedController = -200, BlueController = -100;

    private static readonly Dictionary<EDamageType, string> _attackWords = new()
    {
        [EDamageType.DT_Tuji] = "Fx/Battle/fx_tuji_zi",
        [EDamageType.DT_Yingji] = "Fx/Battle/fx_yingji_zi",
        [EDamageType.DT_Qiangjian] = "Fx/Battle/fx_qiangji_zi",
        [EDamageType.DT_Guanchuansheji] = "Fx/Battle/fx_guanshe_zi",
        [EDamageType.DT_Zhanpo] = "Fx/Battle/fx_zhanpo_zi",
        [EDamageType.DT_Jianluan] = "Fx/Battle/fx_jianluan_zi",
        [EDamageType.DT_Chongfeng] = "Fx/Battle/fx_chongfeng_zi",
    };

    public EChargeStatus ChargeStatus { get; private set; } = EChargeStatus.ECS_CANCELED;
    public int ChargeSkillId { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float ChargeValue { get; set; }
    public int ChargeCount { get; set; }
    public int WarriorId { get; set; }

    public void SetAction(eGroupAction eAction)
    {
        m_eCurrentAction = eAction;
        var type = m_kData.m_eMiliType;
        switch (eAction)
        {
            case eGroupAction.GA_MOVE:
                Sound(SoldireAudio.AudioType.AT_CAVALRY_MOVE);
                Note(PassiveSkillFxPool.ShowTime.Moving);
                PlayOnAll("run", type is EMiliType.MT_Muniu or EMiliType.MT_Renche);
                if (type is EMiliType.MT_Tower or EMiliType.MT_Turret)
                {
                    Idle();
                }

                break;
            case eGroupAction.GA_HAND2HAND_ATTACK:
                Sound(SoldireAudio.AudioType.AT_SPEAR_FIGHTING);
                Note(PassiveSkillFxPool.ShowTime.PhysicalAttacking);
                PlayOnAll("attack", type == EMiliType.MT_Muniu);
                break;
            case eGroupAction.GA_GONGBING_SHEJI:
                Sound(!m_bCreature ? SoldireAudio.AudioType.AT_BOW
                    : type == EMiliType.MT_Tower ? SoldireAudio.AudioType.AT_Tower
                    : null);
                Note(PassiveSkillFxPool.ShowTime.PhysicalAttacking);
                PlayOnAll("attack", m_bCreature);
                break;
            case eGroupAction.GA_TOWER_SHEJI or eGroupAction.GA_TURRET_SHEJI:
                Sound(eAction == eGroupAction.GA_TOWER_SHEJI ? SoldireAudio.AudioType.AT_Tower : null);
                PlayOnAll("attack", true);
                break;
            case eGroupAction.GA_WIN when m_bCreature:
                Idle();
                break;
        }
    }

    public void PlayAttackEffect(EDamageType eDmg)
    {
        if (_attackWords.TryGetValue(eDmg, out var word))
        {
            Battlefield.Current.OrNull()?.GetUIHPMgr()?.PlayFx(m_nGlobalIndex, word);
        }
    }

    public void PlayTrapEffect() =>
        Battlefield.Current.OrNull()?.GetUIHPMgr()?.PlayFx(m_nGlobalIndex, "Fx/Battle/fx_xianjing_zi");

    public void CommanderGoto(Vector3 pos, float fTime)
    {
        m_kCommander?.SetTargetPos(pos);
        m_kCommander?.SetVel((pos - GetPos()) / fTime);
    }

    public void SetLongDistanceAttackTarget(Vector3 pos) =>
        m_lsUnits.FindAll(unit => !unit.m_bDeath).ForEach(unit => unit.LongDistanceAttack(pos));

    public void SetTargetTower(bool bTower) => m_lsUnits.ForEach(unit => unit.SetTargetTower(bTower));

    public void SetSufferTuji(Vector3 dir)
    {
        foreach (var unit in m_lsUnits)
        {
            unit.SetSufferTuji(true);
            unit.SetSufferTujiDir(dir);
        }
    }

    public void SetSufferTrap(Vector3 dir)
    {
        foreach (var unit in m_lsUnits)
        {
            unit.SetSufferTrap(true);
            unit.SetSufferTrapDir(dir);
        }
    }

    public void SetSufferYingji() => m_lsUnits.ForEach(unit => unit.SetSufferYingji(true));

    /// <summary>Thrown back towards its own camp.</summary>
    public void SetRepelState(bool state)
    {
        var isRed = m_kData.m_nController == RedController
            || (m_kData.m_nController != BlueController && m_eMySide == ESide.SIDE_Red);
        m_lsUnits.ForEach(unit => unit.SetRepelState(state));
        SetSufferTuji(isRed ? -Vector3.UnitX : Vector3.UnitX);
    }

    public void SetChargeStatus(int nStatus, int nCount, int nLimit, int skillid, int warriorID)
    {
        (WarriorId, ChargeStatus, ChargeSkillId) = (warriorID, (EChargeStatus)nStatus, skillid);
        (ChargeValue, ChargeCount) = ChargeStatus switch
        {
            EChargeStatus.ECS_CHARGING => (nLimit > 0 ? (float)nCount / nLimit : 1, Math.Min(nCount, MostChargesShown)),
            EChargeStatus.ECS_ACTED or EChargeStatus.ECS_CANCELED => (0, 0),
            _ => (ChargeValue, ChargeCount),
        };
    }

    public void Pause() => m_lsUnits.ForEach(unit => unit.Pause());

    public void Resume() => m_lsUnits.ForEach(unit => unit.Resume());

    public void Idle() => m_lsUnits.ForEach(unit => unit.Idle());

    public void SetFadeType(FadeBlackCtrl.FadeOP eType) =>
        m_lsUnits.ForEach(unit => unit.m_kFadeBlackCtrl.OrNull()?.SetFadeOp(eType));

    public void SetRecvFadeMSG(bool bRecv) => m_lsUnits.ForEach(unit => unit.m_kFadeBlackCtrl.OrNull()?.SetRecieveMSG(bRecv));

    private void Note(PassiveSkillFxPool.ShowTime moment) => m_kData.m_bSelfState[(int)moment] = true;

    private void Sound(SoldireAudio.AudioType? sound)
    {
        if (sound is not null)
        {
            m_kSoldireAudio.OrNull()?.PlaySound(sound.Value);
        }
    }

    private void PlayOnAll(string clip, bool when)
    {
        if (when)
        {
            m_lsUnits.ForEach(unit => MotorTools.CrossfadeAnimation(unit.m_bDeath ? null : unit.GetSceneObject(), clip, true));
        }
    }
}
