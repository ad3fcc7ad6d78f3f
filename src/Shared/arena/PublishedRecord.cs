using System.Text.Json;
using velmorprotocol;

namespace Shared;

/// <summary>A battle that a player has shown to everybody, as the lists have it.</summary>
public sealed class PublishedRecord
{
    public const int LongestTitle = 30;

    private static readonly JsonSerializerOptions _fields = new() { IncludeFields = true };

    /// <summary>0 for none.</summary>
    public int id;

    public string title = "";
    public int type;
    public BattleAbstract? battle;

    public static string Write<T>(T records) => JsonSerializer.Serialize(records, _fields);

    /// <summary>Null for anything else.</summary>
    public static T? Read<T>(string? text)
        where T : class
    {
        try
        {
            return text is null ? null : JsonSerializer.Deserialize<T>(text, _fields);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>A battle in short.</summary>
    public static BattleAbstract Summary(string? id, int time, BattleData battle) => new()
    {
        id = id,
        bwin = battle.fromwin,
        time = time,
        attack = InShort(battle.attack!),
        defence = InShort(battle.defence!),
    };

    /// <summary>An army as lists show it.</summary>
    public static TroopAbstract InShort(BattleTroop army) => new()
    {
        pid = army.pid,
        pname = army.pname,
        zhanli = army.zhanli,
        serverid = army.serverid,
        csvid = [.. army.warriors?.Select(static warrior => warrior.csvid) ?? []],
        cardskinid = [.. army.warriors?.Select(static warrior => warrior.nCardSkin) ?? []],
    };
}
