using Shared;

namespace Client;

/// <summary>Casts and deaths that are told beside the fight, without stopping it.</summary>
public static class UISkillCastQuietly
{
    private static Battlefield? Field => BattleState.GetBattlefield();

    public static void Show(int warriorId, int skillId)
    {
        var quiet = MakeSkillCastQuietly.Instance();
        AddLine(Field?.GetEquipmentTriggerInfo(), warriorId, quiet.GetSkillRightIcon(skillId), false);
        if (!SYSBattleSystem.Instance().IsTeamBattleType(-1) && quiet.GetSkillTopIcon(skillId) is { Length: > 0 } icon)
        {
            Field?.GetUIHPMgr()?.PlayFx(warriorId, icon);
        }
    }

    public static void ShowTeamSkillCast(int warriorId, int skillId) =>
        AddLine(Field?.GetSkillTriggerInfo(), warriorId, CSVSkill.Instance().GetItem(skillId)?.strName ?? "", true);

    public static void ShowTeamDead(int warriorId) => Field?.GetUIHPMgr()?.PlayFx(warriorId, "Fx/Battle/fx_jikui_zi");

    private static void AddLine(UIEquipmentTriggerInfo? list, int warriorId, string iconOrName, bool team)
    {
        if (Field?.GetWarriors()?.GetWarriorByGlobalID(warriorId) is { } caster)
        {
            var isEnemy = LogicDllInterface.GetSide(warriorId) == ESide.SIDE_Blue;
            list?.AddSkillInfo(caster.GetCSVID(), iconOrName, isEnemy, caster.IsCreature(), caster.GetSkillID(), caster.wSkinID, team);
        }
    }
}
