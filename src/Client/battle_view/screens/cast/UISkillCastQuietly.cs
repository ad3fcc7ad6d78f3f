using Shared;

namespace Client;

/// <summary>Casts and deaths that are told beside the fight, without stopping it.</summary>
public static class UISkillCastQuietly
{
    public static void Show(int warriorId, int skillId)
    {
        var quiet = MakeSkillCastQuietly.Instance();
        AddLine(BattleState.GetBattlefield()?.GetEquipmentTriggerInfo(), warriorId, quiet.GetSkillRightIcon(skillId), false);
        if (!SYSBattleSystem.Instance().IsTeamBattleType(-1) && quiet.GetSkillTopIcon(skillId) is { Length: > 0 } icon)
        {
            BattleState.GetBattlefield()?.GetUIHPMgr()?.PlayFx(warriorId, icon);
        }
    }

    public static void ShowTeamSkillCast(int warriorId, int skillId) =>
        AddLine(BattleState.GetBattlefield()?.GetSkillTriggerInfo(), warriorId,
            CSVSkill.Instance().GetItem(skillId)?.strName ?? "", true);

    public static void ShowTeamDead(int warriorId) =>
        BattleState.GetBattlefield()?.GetUIHPMgr()?.PlayFx(warriorId, "Fx/Battle/fx_jikui_zi");

    private static void AddLine(UIEquipmentTriggerInfo? list, int warriorId, string iconOrName, bool team)
    {
        if (BattleState.GetBattlefield()?.GetWarriors()?.GetWarriorByGlobalID(warriorId) is { } caster)
        {
            var isEnemy = LogicDllInterface.GetSide(warriorId) == ESide.SIDE_Blue;
            list?.AddSkillInfo(caster.GetCSVID(), iconOrName, isEnemy, caster.IsCreature(), caster.GetSkillID(),
                caster.wSkinID, team);
        }
    }
}
