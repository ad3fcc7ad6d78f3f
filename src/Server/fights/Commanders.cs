using Shared;
using velmorprotocol;

namespace Server;

/// <summary>A player's commanders with everything that they take into battle.</summary>
internal static class Commanders
{
    public static List<WarriorDesc> Of(Player player, SCDataTroops plan)
    {
        var power = Power.Army(player, plan);
        var warriors = new List<WarriorDesc>();
        foreach (var troop in plan.troops ?? [])
        {
            if (Cards.Find(player, troop.commandercardguid) is not { } card || CSVCard.Instance().GetItem(card.cardID) is not { } row)
            {
                continue;
            }

            var (values, place) = (power.Commander(troop), FormationField.ToBattle(new(troop.fx, troop.fy)));
            warriors.Add(new WarriorDesc
            {
                csvid = row.id,
                nForce = values.Force,
                nIntelligence = values.Intelligence,
                nTroops = values.Troops,
                ability = power.Of(troop),
                nLevel = card.caredLevel,
                nAdvLevel = card.cardAdvLevel,
                nCardSkin = card.cardSkinId,
                nSkillID = card.cardAdvLevel switch { 1 => row.nRealSkill, 2 => row.nGhostSkill, 3 => row.nGodSkill, _ => row.nNormalSkill },
                nSkillPriority = troop.SkillPriority,
                nMiliType = row.nMiliType,
                nSoldierLevel = Runes.Tech(player).soldires![row.nMiliType].level,
                nNation = row.nCountry,
                gender = row.nGender,
                nSpecializationID = row.nSpecializationID,
                nZhanfa = troop.zhanfa != 0 && CSVZhanfa.Instance().GetItem(troop.zhanfa) is not null ? troop.zhanfa : UsualTactic(row.nMiliType),
                fStartPosX = place.X,
                fStartPosY = place.Y,
                passiveskills = [.. new[] { row.nPassiveSkill1, row.nPassiveSkill2, row.nPassiveSkill3 }.Where(id => id > 0)],
            });
        }

        return warriors;
    }

    public static TechRestraint Restraint(Player player)
    {
        var arms = Runes.Tech(player).soldires!;
        return new TechRestraint
        {
            fQiangToQi = 1,
            fQiToGong = 1,
            fGongToQiang = 1,
            QiangLevel = arms[(int)EMiliType.MT_QiangBing].level,
            QiLevel = arms[(int)EMiliType.MT_QiBing].level,
            GongLevel = arms[(int)EMiliType.MT_GongBing].level,
        };
    }

    // Each arm has two tactics, and knows the first from the start.
    private static int UsualTactic(int arm) => 1 + (2 * arm);
}
