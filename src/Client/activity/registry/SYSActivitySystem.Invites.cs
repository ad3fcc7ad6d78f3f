using System.Globalization;
using System.Text.Json;
using Shared;
using velmorprotocol;
using static Shared.EActivityrRewardState;

namespace Client;

// Friends who came with the player's code, and what web pages are told about him.
public partial class SYSActivitySystem
{
    /// <summary>From this value on the reward has been taken; a smaller one is the number of friends.</summary>
    public const int MAX_INVITE_COUNT = 10000;

    private const int CodesPerAvatar = 100000000;

    private static List<int>? Invited =>
        PlayerData.Instance().GetDataObject<InviteAesst>(DataTypeIndex.DTI_InviteInfo)?.iInviteState;

    public string GetInviteCode()
    {
        var avatar = PlayerData.Instance().GetDataObject<SCDataUser>(DataTypeIndex.DTI_User)?.avatarmodel ?? 0;
        var number = unchecked((int)PlayerData.Instance().GetPlayerID() + (avatar * CodesPerAvatar));
        var digits = number.ToString(CultureInfo.InvariantCulture);
        return $"{digits}{(char)('A' + (number < 1 ? 0 : digits.Sum(static digit => digit - '0') % 26))}";
    }

    public EActivityrRewardState GetInviteFriendStateByIndex(int nIndex) =>
        Invited is not { } invited || nIndex < 0 || nIndex >= invited.Count
            || CSVInviteConfig.Instance().GetItem(nIndex + 1) is not { } row ? EABT_Disable
        : invited[nIndex] >= MAX_INVITE_COUNT ? EABT_Finish
        : invited[nIndex] >= row.nNeedCount ? EABT_Enable
        : EABT_Disable;

    public List<ComRewardData> GetInviteActivityDataList()
    {
        var info = SYSInfoSystem.Instance();
        var rows = new List<ComRewardData>();
        for (var i = 0; i < (Invited?.Count ?? 0) && CSVInviteConfig.Instance().GetItem(i + 1) is { } row; i++)
        {
            var friends = Math.Min(row.nNeedCount, Invited![i]);
            rows.Add(new ComRewardData
            {
                strTitle = ConstString.LanFormat("UI_INVITE_STETE", info.GetZhanliLevelTitle(row.nZhanliLevel), friends,
                    row.nNeedCount),
                kListData = [.. row.Goods().Select(info.FillResData)],
                eState = GetInviteFriendStateByIndex(i),
                m_kEventClickButton = OnGetInviteReward,
                eCanChoose = EGetRewardType.ERT_Single,
                kListIntParams = [i],
                nMyValue = friends,
                nNeedValue = row.nNeedCount,
            });
        }

        return rows;
    }

    public void OnGetInviteReward(int nIndex, int nParam2, List<int> kParam3)
    {
        if (Invited is not null)
        {
            Send(Wire.Numbers(nIndex), ProtocolType.CS_INVITE_GET_REWARD);
        }
    }

    public void OnGetInviteReward(int nIndex, int nParam2, int nParam3) => OnGetInviteReward(nIndex, nParam2, []);

    public Dictionary<string, object> GetFriendInvitePostArgs()
    {
        var arguments = new Dictionary<string, object> { ["invite_code"] = GetInviteCode() };
        if (Invited is { } invited)
        {
            arguments["invite_states"] = Enumerable.Range(0, invited.Count)
                .ToDictionary(Name, index => (int)GetInviteFriendStateByIndex(index));
        }

        return arguments;
    }

    public string GetActivityPostArgs()
    {
        var activities = new Dictionary<string, object>();
        foreach (var entry in Listed ?? [])
        {
            if (entry.iType == (int)EActivityType.EAT_FriendInvite)
            {
                activities[Name(entry.iID)] = GetFriendInvitePostArgs();
            }
            else if (entry.iType != (int)EActivityType.EAT_Accumulation)
            {
                activities[Name(entry.iID)] =
                    new Dictionary<string, string> { ["start_time"] = entry.iStartTime.ToString(CultureInfo.InvariantCulture) };
            }
        }

        foreach (var record in Accumulated ?? [])
        {
            activities[Name(record.iActivityId)] = new Dictionary<string, int>
            {
                ["accu_mount"] = record.iAccumulationAmount,
                ["reward_flag"] = record.iRewardedTimes >= 1 ? record.iRewardedTimes : Math.Max(0, record.byteStepRewardedFlag),
            };
        }

        return JsonSerializer.Serialize(new Dictionary<string, object>(WhoAsks()) { ["activitys"] = activities });
    }

    public string GetNormalPostArgs() => JsonSerializer.Serialize(WhoAsks());

    public string GetCardCommentArgs(int nCardId)
    {
        var server = SYSServerSystem.Instance().GetSelectConnectInfo().m_iGameServerID;
        return JsonSerializer.Serialize(new Dictionary<string, object>(WhoAsks())
        {
            ["server_name"] = SYSInfoSystem.Instance().GetAllRegionServerName(server),
            ["card_id"] = nCardId,
            ["is_special"] = SYSCardSystem.Instance().IsSpecialCard(nCardId) ? 1 : 0,
            ["player_name"] = PlayerData.Instance().GetPlayerName(),
        });
    }

    private static Dictionary<string, object> WhoAsks() => new()
    {
        ["region_id"] = UT_TimeSystem.Instance().m_RegionID,
        ["version"] = Game.Instance()!.Data!.GameVersion.ToString(),
        ["player_id"] = PlayerData.Instance().GetPlayerID(),
    };

    private IEnumerable<EActivityrRewardState> InviteStates() =>
        Enumerable.Range(0, Invited?.Count ?? 0).Select(GetInviteFriendStateByIndex);
}
