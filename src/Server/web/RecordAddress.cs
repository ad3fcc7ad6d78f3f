using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>What the address of the battle records answers: battles, their summaries, and players' troops.</summary>
internal static partial class RecordAddress
{
    private const int MostPlayers = 200;
    private const string Bytes = "application/octet-stream";

    // An unknown battle is "not found": an empty body would read as a record in which nothing happened.
    public static WebReply Answer(World world, Dictionary<string, string> form) =>
        (form.GetValueOrDefault("m"), Find(world, form.GetValueOrDefault("battleid"))) switch
        {
            ("GETBRECORD", { } info) => new WebReply(new velmorSerializer().Serialize(info.battledata!).ToArray(), Bytes),
            ("GETBRECORDABS", { battleabs: { } summary }) => WebReply.Json(Summary(summary).ToJsonString()),
            ("PUBLISH", _) when world.Players.AreSending(form) => WebReply.Json(PublishedRecord.Write(Publications.Find(world,
                Publications.Publish(world, CellNumbers.Read(form["pid"]), form.GetValueOrDefault("title", ""),
                    form.GetValueOrDefault("record", "")))
                ?? new PublishedRecord())),
            ("PUBLISHED", _) => WebReply.Json(PublishedRecord.Write(Publications.All(world).ToList())),
            ("PUBLISHEDABS", _) =>
                WebReply.Json(PublishedRecord.Write(Publications.Find(world, Number(form)) ?? new PublishedRecord())),
            ("PUBLISHEDRECORD", _) =>
                Publications.Battle(world, Number(form)) is { } battle ? new WebReply(battle, Bytes) : WebReply.NotFound,
            ("GETTROOP" or "GETTROOPINFO", _) => WebReply.Json(TroopsOf(world, form.GetValueOrDefault("pid", "")).ToJsonString()),
            _ => WebReply.NotFound,
        };

    /// <summary>
    /// A whole battle for the developers' tools.
    /// They put its id into the JSON as it was typed, without quotes.
    /// </summary>
    public static WebReply Body(World world, string request)
    {
        string id = IdInBody().Match(request).Groups[1].Value;
        return Find(world, id) is { battledata: { } battle }
            ? WebReply.Json(new JsonObject
            {
                ["data"] = new JsonObject { ["battledata"] = Convert.ToBase64String(new velmorSerializer().Serialize(battle)) },
            }.ToJsonString())
            : WebReply.NotFound;
    }

    [GeneratedRegex("""
        "id":\s*"?([^",}\s]+)
        """)]
    private static partial Regex IdInBody();

    private static int Number(Dictionary<string, string> form) => CellNumbers.Read(form.GetValueOrDefault("recordid", ""));

    // A raid on the estates is known by the robber and the time, and developers type no more than a battle's number.
    private static BattleInfo? Find(World world, string? id) =>
        id is null ? null : Records.Find(world, Raids.RecordOf(world, id) ?? id) ?? Records.Numbered(world, id);

    private static JsonObject Summary(BattleAbstract battle)
    {
        var summary = new JsonObject();
        foreach (var (side, troop) in new[] { ("a", battle.attack!), ("d", battle.defence!) })
        {
            summary[side + "pid"] = troop.pid;
            summary[side + "zhanli"] = troop.zhanli;
            summary[side + "csvid"] = string.Join(' ', troop.csvid ?? []);
            summary[side + "cardskinid"] = string.Join(' ', troop.cardskinid ?? []);
        }

        return summary;
    }

    private static JsonArray TroopsOf(World world, string ids) =>
    [
        .. from id in CellNumbers.All(ids, ' ').Take(MostPlayers)
           let player = world.Players.Find(id)
           where player is not null
           let cards = Cards.Commanders(player).ToList()
           select new JsonObject
           {
               ["playerid"] = id,
               ["name"] = player.Face.playername,
               ["zhanli"] = Power.Of(player),
               ["csvids"] = string.Join(' ', cards.Select(card => card.cardID)),
               ["skinids"] = string.Join(' ', cards.Select(card => card.cardSkinId)),
           },
    ];
}
