using Shared;
using velmorprotocol;
using static Shared.EGuanQiaType;

namespace Server;

/// <summary>Battles for the levels of the normal, the hell and the holiday campaign.</summary>
internal static class LevelFights
{
    /// <summary>The first two notes of a battle are the client's.</summary>
    private const int DecomposeNote = 2;

    private const string WinsToday = "campaign wins";

    public static void Register(Routes routes)
    {
        routes.On<CSBattle>(ProtocolType.CS_BATTLE, EBattleType.EBT_PVE, Begin);
        routes.On<CSBattle>(ProtocolType.CS_BATTLE, EBattleType.EBT_TuiTu, Begin);
        routes.Settles(EBattleType.EBT_PVE, Settle);
    }

    /// <summary>Takes the price of a number of battles, or says why the player can't have them.</summary>
    public static CSVLevel.Item Enter(Turn turn, int id, int runs)
    {
        var level = CSVLevel.Instance().GetItem(id);
        Refusal.Unless(level is { nType: (int)GQ_Normal or (int)GQ_Hell or (int)CQ_Holiday }, Refusal.Malformed);
        Refusal.Unless(Campaign.IsOpen(turn.Player, level.nSectionID, (EGuanQiaType)level.nType), "Level_Refused_OutOfTurn");
        if (level.nType == (int)GQ_Hell)
        {
            Limits.Require(turn, ELimitIndex.LI_Hero);
        }
        else if (level.nType == (int)CQ_Holiday)
        {
            HolidayLevels.Use(turn, runs);
            Campaign.Tell(turn, level.nSectionID);
        }

        Pay(turn, level, runs);
        return level;
    }

    public static void Pay(Turn turn, CSVLevel.Item level, int runs)
    {
        Refusal.Unless(level.nDropMaxCount == 0 || Bags.RoomForWeapons(turn.Player) >= runs * level.nDropMaxCount, "WeaponFull");
        Assets.Pay(turn, ERewardType.RT_Junling, level.nNeedMilitaryOrder * runs);
        Assets.Send(turn);
    }

    /// <summary>The player against a level, on its ground: with its war equipment, its weather and its time limit.</summary>
    public static BattleData Set(Turn turn, EBattleType type, CSVLevel.Item level)
    {
        Refusal.Unless(Power.Of(turn.Player) >= level.nNeedZhanli, "UI_EquipmentNotice09");
        var battle = Fights.Set(turn, type, Armies.Of(turn.World, turn.Player, type), Armies.Of(level));
        battle.attack!.weather_pool = battle.defence!.weather_pool = CSVChapter.Instance().GetItem(level.nMap)?.nWeatherPool ?? 0;
        battle.defence.equipments =
        [
            .. CSVLevelEquipmentInfo.Instance().m_kItems.Values.Where(piece => piece.nLevelID == level.id)
                .Select(piece => new EquipDesc { csvid = piece.nEquipmentEffectID, posx = piece.fPosX, posy = piece.fPosY }),
        ];
        battle.limitround = level.nVictoryCondition;
        battle.runmode =
            (int)(level.nVictoryCondition > 0 ? EDllRunMode.RM_MANUAL | EDllRunMode.RM_TIMELIMIT : EDllRunMode.RM_MANUAL);
        return battle;
    }

    private static void Begin(Turn turn, CSBattle request)
    {
        var level = Enter(turn, request.battleValue, 1);
        Fights.Begin(turn, Set(turn, EBattleType.EBT_PVE, level), level.id, 0, request.autoDecomposeMWeapon ? 1 : 0);
    }

    private static void Settle(Turn turn, Fight fight)
    {
        if (CSVLevel.Instance().GetItem(fight.Notes[0]) is not { } level)
        {
            return;
        }

        Draws.Owe(turn, level.nCardLotteryType);
        if (!fight.Won)
        {
            return;
        }

        var spoils = Spoils.Roll(turn, level.nDropBagID, level.nDropMaxCount);
        if (Daily.Count(turn, WinsToday) == 0)
        {
            spoils = spoils.ConvertAll(reward =>
                reward.Kind == ERewardType.RT_CardSoul ? reward with { Count = 2 * reward.Count } : reward);
        }

        if (Campaign.Stars(turn.Player, level) == 0)
        {
            var goods = spoils.ToLookup(static reward => reward.Kind == ERewardType.RT_Weapon);
            spoils = [.. Rewards.Summed(goods[false].Concat(Spoils.Extra(level))), .. goods[true]];
        }

        // The win can open the war weapons, and the first of them lies on that very field.
        Daily.Add(turn, WinsToday);
        Campaign.Win(turn, level, fight.Stars);
        var first = Spoils.FirstWeapon(turn.Player);
        Spoils.OfBattle(turn, [.. spoils, .. first], first.Count == 0 && fight.Notes.ElementAtOrDefault(DecomposeNote) != 0);
    }
}
