using System.Globalization;
using Shared;

namespace Client;

/// <summary>What the extra warrior of a master level must do for the sixth star, in words.</summary>
/// <param name="Share">Of the side's damage, for the goals that count it.</param>
internal sealed record MasterGoal(MasterLevelWinType Type, string Warrior, float Share)
{
    private const string Met = "[8ff06a]";
    private const string Missed = "[ff9a84]";

    private bool CountsDamage => Type is MasterLevelWinType.OUTPUT or MasterLevelWinType.INPUT;

    /// <summary>None outside master levels.</summary>
    public static MasterGoal? OfLevel()
    {
        var formation = SYSBuzhen.Instance();
        if (!formation.IsMasterlevel()
            || CSVMasterLevel.Instance().GetItem(formation.GetBuzhenID()) is not { arrStarType: [var type, ..] } level)
        {
            return null;
        }

        var name = CSVLevelWarriors.Instance().GetItem(level.arrExWarriors.FirstOrDefault())?.strName ?? "";
        return new((MasterLevelWinType)type, name, level.arrStarValue.FirstOrDefault());
    }

    public string Plain() => Fill(Warrior, CountsDamage ? Percent(Share) : "");

    /// <summary>Coloured by how it stands in the running battle; none while the warrior is missing.</summary>
    public string? Progress()
    {
        if (BattleStatistics.ExtraWarrior() is not { } extra)
        {
            return null;
        }

        if (!CountsDamage)
        {
            SYSBattleSystem.Instance().GetWarriorState(extra.GetGlobalIndex(), out var dead, out _, out _, out _, out _);
            return (dead == (Type == MasterLevelWinType.DIE) ? Met : Missed) + Fill(Warrior, "[-]");
        }

        var generals = BattleStatistics.GetStatictisData(0);
        float Damage(GeneralStatistics general) => Type == MasterLevelWinType.OUTPUT ? general.Dealt : general.Taken;
        var own = generals.Where(static general => SYSBuzhen.Instance().IsExWarrior(general.Card)).Sum(Damage);
        var share = own == 0 ? 0 : own / generals.Sum(Damage);
        return Fill(Warrior, string.Create(CultureInfo.InvariantCulture,
            $"{(share > Share ? Met : Missed)}{share * 100:f2}%[-]/{Met}{Percent(Share)}[-]"));
    }

    private static string Percent(float share) => string.Create(CultureInfo.InvariantCulture, $"{share * 100:0.##}%");

    // The text begins with a heading that the level's window shows.
    private string Fill(string name, string value) =>
        StringHelper.SafeStringFormat(ConstString.Lan($"UI_MasterLevelWinType{(int)Type}").Split(ConstString.Lan("Colon"))[^1], name, value);
}
