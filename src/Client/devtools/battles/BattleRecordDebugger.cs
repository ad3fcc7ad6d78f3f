/*
 * Downloads a stored battle by its id and either plays it or writes it to a folder as a test case.
 * The single-battle buttons go through Start, which settles the id and runs a request routine;
 * OnGenerateBTGo runs one routine for each line of its list. The battle centre answers with base64
 * inside JSON and the PVP page with the bare bytes, and Read turns both into a BattleData. For a
 * case, MakeCase saves the bytes, fights the battle again and writes down what the battle library
 * reports.
 */
using System.Collections;
using System.Globalization;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Path = System.IO.Path;

namespace Client;

/// <summary>
/// Fetches stored battles, to watch them or to make a test case of each:
/// the record, what the battle library makes of it, and its tables.
/// </summary>
[ClosedToScripts]
public sealed class BattleRecordDebugger : Component
{
    /// <summary>Which service keeps the records.</summary>
    public enum BattleRecordURLRegion
    {
        /// <summary>
        /// These names are also data: they end the configuration key, as in RecordCentre_LAN_URL,
        /// and begin the folder name of a case. Renaming one changes both.
        /// </summary>
        LAN_URL = 0,
        A8_URL = 1,
        JP_URL = 2,
    }

    /// <summary>
    /// Takes the place of the attacker's player id when the local player is shown as the defender.
    /// </summary>
    private const int SomebodyElse = 1234;
    /// <summary>
    /// DecimalTrim cuts to this many places, but its format prints six in any case, so change the
    /// two together.
    /// </summary>
    private const int Decimals = 6;
    private const string Failed = "Network Request Failed!";

    private static readonly string[] _tables =
    [
        "CSVDamageFormula", "CSVSkillCondition", "CSVSkill", "CSVSkillTarget", "CSVPassiveSkill", "CSVPathDef", "CSVRestraint",
        "CSVSpecialAttack", "CSVZhanfa", "CSVBattleWeather", "CSVBattlefield", "CSVEquipmentGolem", "CSVJianghunAccumulate",
        "CSVServerConfig", "CSVPreCond",
    ];

    [Layout(Optional = true)] public BattleRecordURLRegion m_UrlRegion;
    [Layout(Optional = true)] public string m_RecordId = "";

    /// <summary>Shows the battle to its defender.</summary>
    [Layout(Optional = true)] public bool m_FromDefenceView;

    /// <summary>Where there is one, it says which battle.</summary>
    [Layout(Optional = true)] public UITextInput? m_kId;

    /// <summary>
    /// Read from the configuration once, when the component is made. PvpPage is read anew at each
    /// use.
    /// </summary>
    public Dictionary<BattleRecordURLRegion, string> m_URLDict { get; } = Enum.GetValues<BattleRecordURLRegion>().ToDictionary(
        static region => region, static region =>
            UT_IniConfigSystem.Instance().GetText("Developer", $"RecordCentre_{region}") + "/brecordcenter/get_brecord_body");

    /// <summary>The folder that the makers' programs share.</summary>
    public static string Root { get; set; } = Path.GetFullPath("..");

    private static string PvpPage => UT_IniConfigSystem.Instance().GetText("Developer", "RecordPage") + "/battlerecord.php";

    public void OnClickBattleCenterGo() =>
        Start(id => RequestDisplayBattleFromBattleCenter(m_URLDict[m_UrlRegion], id, m_FromDefenceView, ""));

    public void OnClickPVPGo() => Start(id => RequestDisplayBattleFromPvp(PvpPage, id, m_FromDefenceView));

    /// <summary>
    /// The same request as for watching; the folder given at the end is what turns it into a test
    /// case.
    /// </summary>
    public void OnGenerateSTGo() =>
        Start(id => RequestDisplayBattleFromBattleCenter(m_URLDict[m_UrlRegion], id, m_FromDefenceView,
            Path.Combine(Root, "Bin", "ST")));

    /// <summary>A case for each line of a file.</summary>
    public void OnGenerateBTGo()
    {
        string folder = Path.Combine(Root, "Bin", "BT");
        // The list lies in the folder that also receives the cases. Its lines go straight to the
        // request and do not pass through Start.
        foreach (string id in File.ReadLines(Path.Combine(folder, "BackTest.txt")))
        {
            RunRoutine(RequestDisplayBattleFromBattleCenter(m_URLDict[m_UrlRegion], id, m_FromDefenceView, folder));
        }
    }

    public void OnClose() => Scenes.Destroy(Owner);

    public void WriteMemStream2File(Stream kStream, string strFileName)
    {
        using FileStream file = File.Create(strFileName);
        // Copying begins at the current position, so the stream is rewound first and has to be
        // seekable.
        kStream.Position = 0;
        kStream.CopyTo(file);
    }

    private void Start(Func<string, IEnumerator> request)
    {
        // A value in the input field wins over m_RecordId, even an empty one, which then ends in
        // the error below. Without a field the stored id is used.
        m_RecordId = m_kId.OrNull()?.value ?? m_RecordId;
        if (m_RecordId.Length == 0)
        {
            DebugEx.LogError("Record id should not be 0");
            return;
        }

        RunRoutine(request(m_RecordId));
    }

    /// <param name="strSTPath">Where the case goes; empty to watch the battle.</param>
    private IEnumerator RequestDisplayBattleFromBattleCenter(string url, string battleId, bool fromDefenceView, string strSTPath)
    {
        // The id stands without quotes and is sent as a number: for 42 the body is
        // {"id":42,"is_test":0}.
        using var call = WebCall.Post(url, Encoding.UTF8.GetBytes($"{{\"id\":{battleId},\"is_test\":0}}"));
        yield return call;
        if (call.Error.Length > 0)
        {
            DebugEx.LogError(Failed);
            yield break;
        }

        // A reply that cannot be decoded and bytes that are no battle both end here. The raw bytes
        // are kept beside the record because MakeCase stores them as they came.
        if (BytesIn(call.Text) is not { } bytes || Read(bytes) is not { } record)
        {
            DebugEx.LogError("Battle Data Is Broken");
            yield break;
        }

        // Changes the record for watching and for the case alike, but not the bytes that are
        // saved.
        ShowTo(record, fromDefenceView);
        yield return null;
        if (strSTPath.Length == 0)
        {
            SYSBattleSystem.Instance().WatchRecord(record, false, null, true);
        }
        else
        {
            MakeCase(strSTPath, battleId, bytes, record);
        }
    }

    private static IEnumerator RequestDisplayBattleFromPvp(string url, string battleId, bool fromDefenceView)
    {
        using var call = WebCall.Post(url, new WebForm().Add("m", "GETBRECORD").Add("battleid", battleId));
        yield return call;
        if (call.Error.Length > 0)
        {
            DebugEx.LogError(Failed);
            yield break;
        }

        // This page sends the record itself, so there is no JSON to unwrap.
        BattleData? record = Read(call.Bytes);
        ShowTo(record, fromDefenceView);
        yield return null;
        SYSBattleSystem.Instance().WatchRecord(record, false, null, true);
    }

    /// <summary>The service escapes slashes, which are part of the bytes' text.</summary>
    private static byte[]? BytesIn(string reply)
    {
        try
        {
            // A reply without the data gives an empty array, not null; Read then returns null for
            // zero bytes, and the caller reports a broken battle. Null from here means bad JSON,
            // bad base64 or a value of the wrong kind.
            return Convert.FromBase64String(((string?)JsonNode.Parse(reply)?["data"]?["battledata"] ?? "").Replace("\\", "",
                StringComparison.Ordinal));
        }
        catch (Exception failure) when (failure is JsonException or FormatException or InvalidOperationException)
        {
            return null;
        }
    }

    private static BattleData? Read(byte[] bytes)
    {
        try
        {
            return bytes.Length > 0
                ? NetReciever.Serializer.Deserialize(new MemoryStream(bytes), null, typeof(BattleData)) as BattleData
                : null;
        }
        catch (Exception failure) when (failure is InvalidDataException or IOException or ArgumentException or OverflowException)
        {
            return null;
        }
    }

    private static void ShowTo(BattleData? record, bool isDefender)
    {
        // Both sides have to be present, or neither id is changed. The defender gets the local
        // player's id, and the attacker another, so that the two cannot both pass for the local
        // player.
        if (isDefender && record is { attack: { } attack, defence: { } defence })
        {
            (attack.pid, defence.pid) = (SomebodyElse, PlayerData.Instance().GetPlayerID());
        }
    }

    /// <summary>
    /// Runs without a yield, so the overlapping requests of OnGenerateBTGo cannot mix their fights
    /// in the battle library that they share.
    /// </summary>
    private void MakeCase(string folder, string battleId, byte[] bytes, BattleData record)
    {
        string name = $"{m_UrlRegion}_{battleId}";
        string data = Path.Combine(folder, name, "data");
        // Creates the case's own folder along with data, which the next write relies on. An
        // existing folder is accepted, and its files are overwritten.
        Directory.CreateDirectory(data);
        WriteMemStream2File(new MemoryStream(bytes), Path.Combine(folder, name, "BattleData"));

        // The mode has to be set before Fight reads the record. The check text comes last, because
        // it reads the frames that the verification leaves behind.
        record.runmode = (int)(EDllRunMode.RM_REPLAY | EDllRunMode.RM_TIMELIMIT);
        SYSBattleSystem.Instance().Fight(record, false, false);
        LogicDllInterface.DoServerVerify();
        File.WriteAllText(Path.Combine(folder, name, "CheckData"), CheckText());
        CopyTables(data);
        DebugEx.LogError($"ST Case {name} generate success!\n");
    }

    /// <summary>From the makers' sources; a machine without them has those that the game itself reads.</summary>
    private static void CopyTables(string folder)
    {
        string sources = Path.Combine(Root, "Client", "Assets", "AssetResources", "ExternalResource", "_Dev", "CSV");
        bool hasSources = Directory.Exists(sources);
        foreach (string table in _tables)
        {
            string file = table + ".csv";
            // With the sources at hand, a missing table file throws. Otherwise a table that has no
            // rows in TableList or no text in the bundle is left out.
            if (hasSources)
            {
                File.Copy(Path.Combine(sources, file), Path.Combine(folder, file), true);
            }
            else if (TableList.Rows(table) is not null
                && TVG.ResourceMgr.SyncLoadAssetFromTextBundle(CSVSkill.UAB_NAME, file) is { } bytes)
            {
                File.WriteAllBytes(Path.Combine(folder, file), bytes);
            }
        }
    }

    /// <summary>The morale of both sides and every warrior, round by round.</summary>
    private static string CheckText()
    {
        // The morale line stands above the warriors but is known only after all of them were read,
        // so their lines wait in a second builder.
        var (text, warriors) = (new StringBuilder(), new StringBuilder());
        for (int frame = 0; frame < LogicDllInterface.GetVerifyFrameCount(); frame++)
        {
            var (red, blue) = (0f, 0f);
            warriors.Clear();
            foreach (var (id, state, hp, force, wit, x, y, morale) in VerifyDump.Round(frame))
            {
                // The casts cut off the fraction, so 99.9 is written as 99. The invariant culture
                // keeps the text the same on machines with other number formats.
                warriors.Append(CultureInfo.InvariantCulture,
                    $"{id} {state} {(int)hp} {(int)force} {(int)wit}\n{DecimalTrim(x, Decimals)} {DecimalTrim(y, Decimals)}\n");
                int side = LogicDllInterface.GetSideAPI(id);
                // Each side takes the first morale that is not 0, with 0 meaning none found yet:
                // red warriors with 0, 35 and 40 give 35. A side with nothing else stays at 0.
                if (red == 0 && side == (int)ESide.SIDE_Red)
                {
                    red = morale;
                }
                else if (blue == 0 && side == (int)ESide.SIDE_Blue)
                {
                    blue = morale;
                }
            }

            text.Append(CultureInfo.InvariantCulture, $"{frame} {DecimalTrim(red, Decimals)} {DecimalTrim(blue, Decimals)}\n")
                .Append(warriors).Append('\n');
        }

        return text.ToString();
    }

    private static string DecimalTrim(float fInput, int nNum)
    {
        // Rounds down, not toward zero: with one place, 1.25 becomes 1.2 and -1.25 becomes -1.3.
        // The format then fills up to six places and groups thousands with commas, as in
        // 1,234.500000.
        float power = MathF.Pow(10, nNum);
        return (MathF.Floor(fInput * power) / power).ToString("N6", CultureInfo.InvariantCulture);
    }
}
