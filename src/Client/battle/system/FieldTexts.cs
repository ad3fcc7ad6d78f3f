using System.Globalization;
using Shared;

namespace Client;

/// <summary>What weather and tactics do, with the numbers that their tables have.</summary>
public static class FieldTexts
{
    private static readonly Dictionary<EPassiveSkill, EDamageType> _specialAttacks = new()
    {
        [EPassiveSkill.ES_Qiangji] = EDamageType.DT_Qiangjian,
        [EPassiveSkill.ES_Zhanpo] = EDamageType.DT_Zhanpo,
        [EPassiveSkill.ES_Yingji] = EDamageType.DT_Yingji,
        [EPassiveSkill.ES_Guanshe] = EDamageType.DT_Guanchuansheji,
        [EPassiveSkill.ES_Jianluan] = EDamageType.DT_Jianluan,
        [EPassiveSkill.ES_Tuji] = EDamageType.DT_Tuji,
        [EPassiveSkill.ES_Chongfeng] = EDamageType.DT_Chongfeng,
    };

    /// <summary>Its name and what it changes; empty while it is calm.</summary>
    public static string Weather(int id)
    {
        if (CSVBattleWeather.Instance().GetItem(id) is not { } row)
        {
            return "";
        }

        var changes = new (string Key, float Share)[]
        {
            ("Weather_Charges", row.fTuji), ("Weather_Shots", row.fSheji), ("Weather_PiercingShots", row.fGuanshe),
            ("Weather_Fire", row.fFire), ("Weather_Lightning", row.fLighting), ("Weather_Frost", row.fIce),
            ("Weather_Healing", row.fCure), ("Weather_Duels", row.fDantiao), ("Weather_Speed", row.fSpeed),
        };
        return ConstString.Lan($"Weather_{id}") + ConstString.Lan("Colon")
            + string.Join(ConstString.Lan("Activity_Between"), changes.Where(static change => change.Share != 0)
                .Select(static change => $"{ConstString.Lan(change.Key)} {change.Share * 100:+0;-0}%"));
    }

    /// <summary>A line for each weather that a battlefield's pool can bring.</summary>
    public static string Forecast(int pool) => string.Join('\n',
        CSVBattleWeatherPool.Instance().m_kItems.Values.Where(spell => spell.nPool == pool && spell.nWeatherId > 0)
            .Select(static spell => spell.nWeatherId).Distinct().Select(Weather));

    /// <summary>The attacks that it gives, its way, and how fast it marches.</summary>
    public static string Tactic(int id)
    {
        if (CSVZhanfa.Instance().GetItem(id) is not { } row)
        {
            return "";
        }

        var attacks = row.strPassives.Split('|', StringSplitOptions.RemoveEmptyEntries)
            .Select(static passive => CSVPassiveSkill.Instance().GetItem(int.Parse(passive, CultureInfo.InvariantCulture)))
            .OfType<CSVPassiveSkill.Item>().Select(Attack);
        return string.Join('\n',
            [.. attacks, ConstString.LanFormat($"Tactic_Way{row.nPath}", $"{row.fMoveSpeed:0.#}")]);
    }

    private static string Attack(CSVPassiveSkill.Item passive)
    {
        var attack = _specialAttacks.GetValueOrDefault((EPassiveSkill)passive.nType);
        var power = CSVSpecialAttack.Instance().GetItem((int)attack)?.fForce ?? 1;
        var chance = passive.strParams.Split('|') is [_, var thousandths, ..]
            ? int.Parse(thousandths, CultureInfo.InvariantCulture) / 10
            : 0;
        return passive.strDesc.Replace("[power]", $"{power * 100:0}").Replace("[chance]", $"{chance}");
    }
}
