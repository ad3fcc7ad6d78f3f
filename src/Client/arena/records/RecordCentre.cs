using System.Collections;
using Engine;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The web address of the battle records: what players have published, and what the server keeps for a while.</summary>
internal static class RecordCentre
{
    private const int Patience = 10;

    /// <summary>The newest first; null when the address doesn't answer.</summary>
    public static void List(Action<List<PublishedRecord>?> hear) =>
        Ask("PUBLISHED", [], reply => hear(PublishedRecord.Read<List<PublishedRecord>>(reply?.Text)));

    /// <summary>One of them; null when it is gone.</summary>
    public static void Find(int id, Action<PublishedRecord?> hear) =>
        Ask("PUBLISHEDABS", [("recordid", $"{id}")], reply => hear(Named(reply)));

    /// <summary>Run by the window that asks, and so ends with it: whoever has left it is elsewhere, maybe in a battle.</summary>
    public static IEnumerator Watch(int id) => Send(Form("PUBLISHEDRECORD", [("recordid", $"{id}")]), static reply =>
        Show(reply, static record => SYSBattleSystem.Instance().WatchRecord(record, true, null, true)));

    /// <summary>One that the server keeps by its own name. This, too, is run by the window.</summary>
    public static IEnumerator Fetch(string battle, Action<BattleData> watch)
    {
        var form = new WebForm()
            .Add(CSVUtility.GetUrlParamName(EUrlParamType.EUPT_Method), CSVUtility.GetPhpMethodName(EUrlMethodType.EUMT_GETBRECORD))
            .Add(CSVUtility.GetUrlParamName(EUrlParamType.EUPT_Battleid), battle);
        return Send(form, reply => Show(reply, watch));
    }

    /// <summary>Passes on the entry, which keeps a title that somebody gave it before; null when the server takes none.</summary>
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

    private static PublishedRecord? Named(WebCall? reply) =>
        PublishedRecord.Read<PublishedRecord>(reply?.Text) is { id: > 0 } record ? record : null;

    private static void Show(WebCall? reply, Action<BattleData> watch)
    {
        if (reply is not null && SYSBattleSystem.ReadRecord(reply.Bytes) is { } record)
        {
            watch(record);
        }
        else
        {
            SYSInfoSystem.ToastKey("Record_Gone");
        }
    }

    private static void Ask(string method, (string Name, string Value)[] fields, Action<WebCall?> hear) =>
        Game.Instance()?.RunRoutine(Send(Form(method, fields), hear));

    private static WebForm Form(string method, (string Name, string Value)[] fields)
    {
        var form = new WebForm().Add(CSVUtility.GetUrlParamName(EUrlParamType.EUPT_Method), method);
        Array.ForEach(fields, field => form.Add(field.Name, field.Value));
        return form;
    }

    /// <summary>Asks once: whoever waits for a battle wants to hear at once that it is gone.</summary>
    private static IEnumerator Send(WebForm form, Action<WebCall?> hear)
    {
        using var call = WebCall.Post(UT_IniConfigSystem.Instance().GetUrl("BattleRecordUrl"), form, Patience);
        yield return call;
        hear(call.Status == 200 ? call : null);
    }
}
