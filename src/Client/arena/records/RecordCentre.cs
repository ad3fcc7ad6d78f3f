using System.Collections;
using Engine;
using Shared;
using TVG;
using velmorprotocol;

namespace Client;

/// <summary>The web address of the battle records: what players have published, and what the server keeps for a while.</summary>
internal static class RecordCentre
{
    private const int Patience = 10;

    /// <summary>Whoever has waited longer is elsewhere by now.</summary>
    private const int PatienceToWatch = 1;

    /// <summary>The newest first; null when the address doesn't answer.</summary>
    public static void List(Action<List<PublishedRecord>?> hear) =>
        Ask("PUBLISHED", [], reply => hear(PublishedRecord.Read<List<PublishedRecord>>(reply?.Text)));

    /// <summary>One of them; null when it is gone.</summary>
    public static void Find(int id, Action<PublishedRecord?> hear) =>
        Ask("PUBLISHEDABS", [("recordid", $"{id}")], reply => hear(Named(reply)));

    public static void Watch(int id) => Ask("PUBLISHEDRECORD", [("recordid", $"{id}")], static reply =>
    {
        if (reply?.Data is { } bytes && SYSBattleSystem.ReadRecord(bytes) is { } record)
        {
            SYSBattleSystem.Instance().WatchRecord(record, true, null, true);
        }
        else
        {
            SYSInfoSystem.ToastKey("Record_Gone");
        }
    });

    /// <summary>One that the server keeps by its own name.</summary>
    public static IEnumerator Fetch(string battle, Action<BattleData> watch)
    {
        var form = new WebForm()
            .Add(CSVUtility.GetUrlParamName(EUrlParamType.EUPT_Method), CSVUtility.GetPhpMethodName(EUrlMethodType.EUMT_GETBRECORD))
            .Add(CSVUtility.GetUrlParamName(EUrlParamType.EUPT_Battleid), battle);
        using var request = new HttpRequest(UT_IniConfigSystem.Instance().GetUrl("BattleRecordUrl"),
            HttpRequest.RequestMethod.POST, form, PatienceToWatch);
        yield return request.Send();
        if (request.Success && request.Data is { } bytes && SYSBattleSystem.ReadRecord(bytes) is { } record)
        {
            watch(record);
        }
        else
        {
            SYSInfoSystem.ToastKey("Record_Gone");
        }
    }

    /// <summary>The function hears the entry, which keeps the title that somebody else gave it before; null when the server takes none.</summary>
    public static void Publish(string title, BattleData battle, Action<PublishedRecord?> hear)
    {
        var bytes = new MemoryStream();
        NetReciever.Serializer.Serialize(bytes, battle);
        Ask("PUBLISH",
            [
                ("title", title), ("record", Convert.ToBase64String(bytes.ToArray())),
                ("pid", $"{PlayerData.Instance().GetPlayerID()}"),
                ("mac", ConfigSystem.Instance().GetString(ConfigSystem.ConfigType.Account_MacID)),
            ],
            reply => hear(Named(reply)));
    }

    private static PublishedRecord? Named(HttpRequest? reply) =>
        PublishedRecord.Read<PublishedRecord>(reply?.Text) is { id: > 0 } record ? record : null;

    private static void Ask(string method, (string Name, string Value)[] fields, Action<HttpRequest?> hear)
    {
        var form = new WebForm().Add(CSVUtility.GetUrlParamName(EUrlParamType.EUPT_Method), method);
        Array.ForEach(fields, field => form.Add(field.Name, field.Value));
        Game.Instance()?.RunRoutine(Send(form, hear));
    }

    private static IEnumerator Send(WebForm form, Action<HttpRequest?> hear)
    {
        using var request = new HttpRequest(UT_IniConfigSystem.Instance().GetUrl("BattleRecordUrl"),
            HttpRequest.RequestMethod.POST, form, Patience);
        yield return request.Send();
        hear(request.Success ? request : null);
    }
}
