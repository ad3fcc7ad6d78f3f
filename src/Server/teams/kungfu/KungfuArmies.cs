using System.Numerics;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Armies of drafted generals. Like all armies they stand on the red side until a fight is set.</summary>
internal static class KungfuArmies
{
    private const double Whole = 100;

    /// <summary>The army of a player's troops under a theme.</summary>
    public static BattleTroop Of(World world, Player player, IEnumerable<SimpleTroop> troops, CSVKungfuTheme.Item theme)
    {
        List<WarriorDesc> warriors = [.. troops.Index().Where(static troop => troop.Item.iChief != 0)
            .Select(troop => Describe(troop.Item, troop.Index, theme))];
        return new BattleTroop
        {
            pid = (uint)player.Id,
            pname = player.Face.playername,
            head = player.Face.avatarmodel,
            avatarInfo = player.Face.avatarInfo,
            serverid = Bots.HomeServer(world, player),
            zhanli = warriors.Sum(static warrior => warrior.ability),
            tech = Commanders.Restraint([.. Enumerable.Repeat(SoldierTechs.Complete(Rank(warriors)), SoldierTechs.Arms)]),
            warriors = warriors,
            extramorale = (int)MathF.Round(warriors.Sum(static warrior => warrior.fMorale)),
            equipments = [],
            battle_formation_pos = [],
            weather_pool = theme.iWeatherPool,
            init_morale = theme.fInitMorale,
            cost_morale_coef = theme.fCostMoraleCoef,
            cost_morale_const = theme.fCostMoraleConst,
        };
    }

    /// <summary>The army of a row of the robots, under the name of one of the server's players.</summary>
    public static BattleTroop Of(World world, Player bot, CSVKungfuRobot.Item row, CSVKungfuTheme.Item theme)
    {
        var limit = KungfuRules.TroopLimit(theme.iBonusType) ?? KungfuRules.Troops;
        int[] generals = [row.iRobot1, row.iRobot2, row.iRobot3, row.iRobot4, row.iRobot5];
        var army = Of(world, bot, generals.Take(limit).Select(static id => new SimpleTroop { iChief = id }), theme)
            .Times(row.iStrength / Whole);
        army.warriors!.ForEach(static warrior =>
            warrior.ability = new Abilities(warrior.nForce, warrior.nIntelligence, warrior.nTroops).Power);
        army.zhanli = army.warriors.Sum(static warrior => warrior.ability);
        return army;
    }

    /// <summary>Where a troop stands at first.</summary>
    public static Vector2 PlaceOf(int troop)
    {
        var stand = Placing.NewTroop(troop);
        return FormationField.ToBattle(new(stand.fx, stand.fy));
    }

    private static int Rank(List<WarriorDesc> warriors) =>
        warriors.Select(static warrior => warrior.nSoldierLevel).DefaultIfEmpty(1).Max();

    private static WarriorDesc Describe(SimpleTroop troop, int index, CSVKungfuTheme.Item theme)
    {
        var card = KungfuRules.Lend(troop.iChief)!;
        var (row, values, place) = (card.Row()!, KungfuRules.Commander(troop), PlaceOf(index));
        var (soldiers, rank) = (CSVSoldireTech.Instance().Untrained(row.nMiliType), KungfuRules.Strength(row)?.iTech ?? 1);
        var weapon = CSVPassiveSkill.Instance().GetItem(CSVKungfuWeaponCard.Instance().GetItem(troop.iWeapon)?.iPassive ?? 0);
        List<int> passives =
        [
            row.nPassiveSkill1, row.nPassiveSkill2, row.nPassiveSkill3,
            soldiers?.nPassivitySkill ?? 0, weapon?.id ?? 0, .. theme.iBonusType,
        ];
        return new WarriorDesc
        {
            csvid = row.id,
            nForce = values.Force,
            nIntelligence = values.Intelligence,
            nTroops = values.Troops,
            ability = values.Power + (weapon?.nAddZhanli ?? 0),
            fMorale = (float)Followers.MoraleUnder(card, KungfuRules.Lend(troop.iMaid)),
            nLevel = card.caredLevel,
            nAdvLevel = card.cardAdvLevel,
            nNation = row.nCountry,
            gender = row.nGender,
            nSkillID = Commanders.SkillOf(card, row),
            nMiliType = row.nMiliType,
            nSoldierLevel = rank,
            nTrainingLevel = 1,
            nSpecializationID = row.nSpecializationID,
            nZhanfa = soldiers?.nDefaultZhanfa ?? 0,
            fStartPosX = place.X,
            fStartPosY = place.Y,
            passiveskills = [.. passives.Where(static id => id != 0 && KungfuRules.TroopLimit([id]) is null).Distinct()],
            kNewPassiveSkill =
                new ValueGroup { values = [.. Commanders.SpecialAttack(row.nMiliType, SoldierTechs.Complete(rank))] },
        };
    }
}
