using System.Collections;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using Engine;
using TVG;

namespace Client;

/// <summary>The servers on which the account has characters.</summary>
public partial class SYSServerSystem
{
    private const string SampleCharacters = """[["10001","1","Sample",1200],["10001","2","Another",0]]""";

    public class ServerCharDetail
    {
        public string ServerId = "";
        public string CharName = "";

        /// <summary>The character's power in battle.</summary>
        public int ZhanLi;
    }

    public Dictionary<string, ServerCharDetail> m_dServerCharDetail = [];

    /// <summary>Grows with every new list.</summary>
    public int m_nSerCharDetListFlag;

    private string? _charactersOf;

    public void GenServerCharDetailInfo() => Game.Instance()?.RunRoutine(DownLoadCharDetailInfo());

    public Dictionary<string, ServerCharDetail> GetServerCharDetail() => m_dServerCharDetail;

    public int GetServerCharDetailDirtyFlag() => m_nSerCharDetListFlag;

    public ServerCharDetail? GetServerCharDetailById(string serverId) => m_dServerCharDetail.GetValueOrDefault(serverId);

    /// <summary>Fills the list with samples, for screens under construction.</summary>
    public void InitServerCharDetailInfo() => TakeCharacters(SampleCharacters);

    private IEnumerator DownLoadCharDetailInfo()
    {
        if (Game.Instance()?.GetSdkBase()?.Data is not { } account || Data?.GetCharList is not { Length: > 0 } address)
        {
            yield break;
        }

        // The next player to log in mustn't see them as his own while his are on the way, or if they never come.
        if (_charactersOf != account.SdkUId)
        {
            _charactersOf = account.SdkUId;
            m_dServerCharDetail = [];
        }

        string channel = Id(account.ChannelType);
        string salt = UT_IniConfigSystem.Instance().GetText("Characters", "Salt");
        Dictionary<string, string> question = new()
        {
            ["userid"] = account.SdkUId,
            ["channelid"] = channel,
            ["sign"] = Md5Sum.Calc(account.SdkUId + channel + salt),
        };

        // Whoever has the signature can ask for the list too, so it stays out of the log.
        DebugEx.Log($"pull the detail data:\nplatfromID:{account.SdkUId}, channelid:{channel}");
        using WebCall call = WebCall.Post(address, JsonSerializer.SerializeToUtf8Bytes(question, _readable));
        yield return call;

        // Somebody else may have logged in meanwhile.
        if (account.SdkUId == question["userid"])
        {
            TakeCharacters(call.Text);
        }
    }

    private void TakeCharacters(string text)
    {
        DebugEx.Log("get the detail data:\n" + text);
        if (text.Length == 0)
        {
            return;
        }

        m_dServerCharDetail = [];
        using JsonDocument? reply = JsonText.Parse(text);
        if (reply is not { RootElement.ValueKind: JsonValueKind.Array })
        {
            DebugEx.LogWarning("The answer is no list of characters");
            return;
        }

        Dictionary<string, ServerCharDetail> found = [];
        foreach (JsonElement record in reply.RootElement.EnumerateArray())
        {
            DebugEx.Log(record.ToString());
            ServerCharDetail character = new()
            {
                ServerId = record[1].ToString(),
                CharName = record[2].ToString(),
                ZhanLi = WholeOrZero(record[3].ToString()),
            };
            if (character.ZhanLi < 1)
            {
                continue;
            }

            if (found.TryGetValue(character.ServerId, out ServerCharDetail? old) && old.CharName != character.CharName)
            {
                DebugEx.LogError(
                    $"the same serverid with not equals char, please check. server id:{character.ServerId} oldCharName:{old.CharName} newCharName:{character.CharName}");
            }

            found[character.ServerId] = character;
        }

        m_dServerCharDetail = found;
        m_nSerCharDetListFlag++;
    }
}
