using Shared;
using velmorprotocol;

namespace Client;

/// <summary>What the panels over a battle call the enemy.</summary>
internal static class BattleNames
{
    /// <summary>A player by his name, the computer by its level.</summary>
    public static string Enemy(BattleData battle)
    {
        var runeRoad = (EBattleType)battle.type switch
        {
            EBattleType.EBT_RuneLevel => "UI_Rune_Level23",
            EBattleType.EBT_Kyushue_Level => "UI_Rune_Level35",
            EBattleType.EBT_FierceBattle_Level => "UI_Rune_Level36",
            _ => null,
        };
        if (runeRoad is not null)
        {
            // After a restart only the battle itself knows.
            var number = SYSRuneLevel.Instance().GetCurLevelId();
            return ConstString.LanFormat(runeRoad, number > 0 ? number : SYSBattleSystem.Instance().GetCurLevelID() + 1);
        }

        if (battle.defence is { pid: not 0, pname: { Length: > 0 } player })
        {
            return player;
        }

        return CSVLevel.Instance().GetItem(SYSBattleSystem.Instance().GetCurLevelID()) is { } level
            ? $"{level.strChaperName} - {level.strSectionName}"
            : ConstString.Lan("UI_BattleInfo08");
    }
}
