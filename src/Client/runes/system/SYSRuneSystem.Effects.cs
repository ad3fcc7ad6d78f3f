using System.Globalization;
using System.Numerics;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>What runes do to commanders and to the room of the formation, and how their values are written.</summary>
public partial class SYSRuneSystem
{
    // The summary's columns: the three abilities, all three, the four countries, and then these.
    private const int DealtColumn = 8;
    private const int TakenColumn = 9;
    private const int SpeedColumn = 10;
    private const int SlownessColumn = 11;
    private const int Columns = 12;

    private const int DamageDealt = 64;
    private const int DamageTaken = 65;
    private const int Speed = 69;

    private static readonly int[] _wideningTypes = [1024, 1026];

    // By range, starting with the one that means everybody.
    private static readonly int[] _columnOfRange = [3, 12, 13, 14, 15, 16, 17, 18, 19, 20, 21, 4, 5, 6, 7, -1, -1, 22, 23];

    /// <summary>What the runes of the plan in use add, if the general is one of its commanders.</summary>
    public bool GetCardRuneBonus(int guid, Card? kTempCard, ECardAbility eCardAbility, out int nRealBonus)
    {
        nRealBonus = 0;
        var cards = SYSCardSystem.Instance();
        if (!eCardAbility.IsAbilityOrPower() || (kTempCard ?? cards.FindOneCard(guid)) is not { } card
            || Army.GetTroopData(Army.GetUsingPlan()) is null)
        {
            return false;
        }

        var passives = RuneAbilities.Passives(SYSCardSystem.Army.Runes());
        nRealBonus =
            RuneAbilities.Rounded(RuneAbilities.Sum(card.Record, eCardAbility.Index(),
                cards.GetCardBase(guid, eCardAbility), passives));
        return true;
    }

    /// <param name="svg">Values by passive skill.</param>
    public static double GetRuneAttrBonusByPassive(Card card, ECardAbility eCardAbility, int nBaseAbility, stValueGroup svg) =>
        RuneAbilities.Sum(card.Record, eCardAbility.Index(), nBaseAbility,
            svg.m_arr_value_list.Select(static pair => KeyValuePair.Create(pair.m_key, pair.m_value)));

    public static bool IsSkillRanged(Card card, int nSkillRange) =>
        RuneAbilities.Reaches(card.Record, (EAttrSkillRange)nSkillRange);

    /// <summary>The summary's column; -1 for none, and those beyond it aren't shown.</summary>
    public static int EAttrSkillRange2RuneAttr(EAttrSkillRange eRange) =>
        eRange is >= EAttrSkillRange.EASR_ALL and <= EAttrSkillRange.EASR_FEMALE
            ? _columnOfRange[eRange - EAttrSkillRange.EASR_ALL]
            : -1;

    /// <summary>A share is rounded down to a tenth of a percent.</summary>
    public string FormatAttrValue(int nType, int nValue) => PassiveTypes.IsShare(nType)
        ? (Math.Floor(nValue / 10d) / 10).ToString("#0.0", CultureInfo.InvariantCulture) + "%"
        : nValue.ToString(CultureInfo.InvariantCulture);

    /// <param name="nValue">-1 for the name alone.</param>
    public string GetRuneAttrDesc(int csvID, int nValue) =>
        SkillOfAttribute(csvID) is not { } skill ? ""
        : nValue == -1 ? skill.strDesc
        : $"{skill.strDesc}  {GetRuneAttrValue(csvID, nValue)}";

    public string GetRuneAttrValue(int csvID, int nValue) =>
        SkillOfAttribute(csvID) is { } skill ? FormatAttrValue(skill.nType, Math.Abs(nValue)) : "";

    /// <summary>The summary of values by passive skill: plain ones in the first row, shares in the second.</summary>
    public int[,] GetSuitAttrsDesc(stValueGroup attrs)
    {
        var sums = new int[2, Columns];
        foreach (var pair in attrs.m_arr_value_list)
        {
            if (CSVPassiveSkill.Instance().GetItem(pair.m_key) is { } skill
                && ColumnOf(skill) is >= 0 and < Columns and var column)
            {
                var row = PassiveTypes.IsShare(skill.nType) ? 1 : 0;
                if (column == SpeedColumn && pair.m_value <= 0)
                {
                    sums[row, SlownessColumn] -= pair.m_value;
                }
                else
                {
                    sums[row, column] += pair.m_value;
                }
            }
        }

        for (var row = 0; row < 2; row++)
        {
            (sums[row, DealtColumn], sums[row, TakenColumn]) =
                (Math.Abs(sums[row, DealtColumn]), Math.Abs(sums[row, TakenColumn]));
        }

        return sums;
    }

    /// <summary>One text for each column of the summary.</summary>
    public List<string> FormatSuitAttrsDes(stValueGroup attrs)
    {
        var sums = GetSuitAttrsDesc(attrs);
        return [.. Enumerable.Range(0, Columns).Select(column =>
        {
            var (label, plain) = (Label("UI_Rune_Troop_Attrs", column), sums[0, column]);
            var share = FormatAttrValue(PassiveTypes.Whole + 1, sums[1, column]);
            return (sums[1, column] >= 1, plain >= 1) switch
            {
                (true, true) => Lit(label, $"{share}+{plain}"),
                (true, false) => Lit(label, share),
                (false, true) => Lit(label, $"{plain}"),
                _ => $"[999999]{label}  0[-]",
            };
        })];

        static string Lit(string label, string value) => $"[FEDC6F]{label}  [73ff72]{value}[-][-]";
    }

    /// <summary>The row of CSVExBuzhenPos by which a passive skill widens the formation; 0 for none.</summary>
    public int GetExBuZhenAreaIDByPSkill(int nPSkill) =>
        CSVPassiveSkill.Instance().GetItem(nPSkill) is { } skill && _wideningTypes.Contains(skill.nType)
            ? CellNumbers.First(skill.strParams)
            : 0;

    /// <param name="kTroop">None for the runes of the plan in use.</param>
    public int GetExBuZhenAreaID(RuneTroopInfo? kTroop) =>
        ((kTroop ?? GetRuneTroopInfo(Army.GetUsingPlan()))?.Suits ?? []).Select(GetExBuZhenAreaIDByPSkill)
            .LastOrDefault(static area => area != 0);

    /// <summary>Taking this rune off would narrow the formation on a side where a troop stands outside.</summary>
    public bool GetErrorBuZhenAreaTip(int guid, out string strError)
    {
        var plan = PlayerData.Instance().GetDataObject<SCDataTroops>(DataTypeIndex.DTI_Troops);
        var before = Extents(GetExBuZhenAreaID(null));
        var after = Extents(GetExBuZhenAreaID(new RuneTroopInfo(Army.GetUsingPlan(), plan?.rune?.FindAll(worn => worn != guid))));
        var places = (plan?.troops ?? []).Select(PlaceOf).OfType<Vector2>().ToList();
        var (start, end) = (FormationField.Troops().Start, FormationField.Troops().End);
        bool[] outside = [places.Exists(at => at.Y > end.Y), places.Exists(at => at.Y < start.Y),
            places.Exists(at => at.X > end.X), places.Exists(at => at.X < start.X)];
        strError = string.Concat(Enumerable.Range(0, outside.Length).Where(side => after[side] < before[side] && outside[side])
            .Select(static side =>
                ConstString.LanFormat("UI_Rune_BuzhenArea_Error_Tip02", Label("UI_Rune_BuzhenArea_Error_Tip01", side)) + "\n"));
        return strError.Length > 0;
    }

    private static string Label(string key, int index) => ConstString.Lan(key, true).Split('|').ElementAtOrDefault(index) ?? key;

    private static int[] Extents(int area) =>
        CSVExBuzhenPos.Instance().GetItem(area) is { } row
            ? [row.nGridLeft, row.nGridRight, row.nGridForward, row.nGridBack]
            : [0, 0, 0, 0];

    private static int ColumnOf(CSVPassiveSkill.Item skill) => PassiveTypes.Plain(skill.nType) switch
    {
        DamageDealt => DealtColumn,
        DamageTaken => TakenColumn,
        Speed => SpeedColumn,
        >= PassiveTypes.Force and < PassiveTypes.Force
            + Abilities.Count and var type when skill.nRange == (int)EAttrSkillRange.EASR_ALL =>
            type - PassiveTypes.Force,
        (>= PassiveTypes.Force and < PassiveTypes.Force + Abilities.Count) or PassiveTypes.AllThree =>
            EAttrSkillRange2RuneAttr((EAttrSkillRange)skill.nRange),
        _ => -1,
    };

    // On the ground. While the formation is open, troops may have been moved and not yet saved.
    private static Vector2? PlaceOf(SCDataTroops.OneTroop troop)
    {
        if (!UIManager.Instance().IsUIOpened(FULLSCREENUI.UI_Buzhen_New))
        {
            return FormationField.ToBattle(new(troop.fx, troop.fy));
        }

        if (SYSCardSystem.Instance().FindOneCard(troop.commandercardguid) is not { } commander)
        {
            return null;
        }

        return SYSBuzhen.Instance().GetBuzhenWarriors(ESide.SIDE_Red)
            .FindLast(warrior => warrior.csvid == commander.GetCsvId()) is { } placed
                ? new(placed.fStartPosX, placed.fStartPosY)
                : null;
    }
}
