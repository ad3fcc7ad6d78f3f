using System.Globalization;
using Shared;
using velmorprotocol;
using static Shared.ERankType;

namespace Client;

/// <summary>The rows of each kind, and the place of a player among them.</summary>
public partial class SYSRankingSystem
{
    private const int NotPlaced = -1;

    /// <summary>The arena packs a level and its points into one number.</summary>
    private const int PointsPerArenaLevel = 10_000_000;

    private static string NoPlaceBefore => ConstString.Lan("UI_RankTitle07");

    /// <summary>Null for a kind that was never asked for.</summary>
    public List<TopListItem>? GetRankItems(int nRankType) => (ERankType)nRankType switch
    {
        ERT_Guild => [.. (SYSGuild.Instance().GetGuildList()?.guild_infos ?? []).Select(GuildRow)],
        ERT_Arena => ArenaRows(),
        ERT_TopArena => TopArenaRows(),
        var kind => Cached(kind),
    };

    public int GetMyRank(int nRankType) =>
        GetTopListInfo(nRankType)?.rankItems?.Find(static row => row.playerID == OwnId)?.rank ?? NotPlaced;

    /// <summary>The place by power; without one both numbers stay as they are.</summary>
    public void GetMyRank(ref int nType, ref int nNum)
    {
        if (GetMyRank((int)ERT_Zhanli) is > 0 and var place)
        {
            (nType, nNum) = ((int)ERT_Zhanli, place);
        }
    }

    /// <summary>Below 1 for somebody without a place.</summary>
    public int GetRankByID(int nType, int nPlayerID)
    {
        var entry = GetTopListInfo(nType);
        switch ((ERankType)nType)
        {
            case ERT_Arena:
                return PlayerData.Instance().GetDataObject<ArenaTotalRank>(DataTypeIndex.DTI_ArenaTotalRank)?.iMyRank
                    ?? NotPlaced;
            case ERT_Guild:
                return (int?)SYSGuild.Instance().OnGetGuildBaseInfo()?.guild_info?.ranking ?? NotPlaced;
            case ERT_Bandit or (>= ERT_AnniverBandit and <= ERT_AnniverBandit5):
                return entry?.nMyRank ?? NotPlaced;
        }

        return entry is null ? 0
            : entry.rankItems?.Find(row => row.playerID == nPlayerID) is { rank: > 0 and var place } ? place
            : entry.nMyRank > 0 ? entry.nMyRank
            : NotPlaced;
    }

    /// <summary>A row of the player, of his team or of his guild.</summary>
    public static bool IsOwn(TopListItem row) => row.eType == ERT_Guild
        ? SYSGuild.Instance().OnGetGuildBaseInfo()?.guild_info is { id: not 0 } guild && guild.name == row.playername
        : row.playerID == OwnId || row.kTeamPlayer.Exists(static member => member.iPlayerId == OwnId);

    private static TopListItem GuildRow(GuildDetailInfo guild) => new()
    {
        eType = ERT_Guild,
        rank = (int)guild.ranking,
        playername = guild.name ?? "",
        maxZhanli = (int)guild.total_fighting,
        param1 = guild.level.ToString(CultureInfo.InvariantCulture),
        param2 = string.Create(CultureInfo.InvariantCulture,
            $"{guild.mem_count}/{CSVGuildLevel.Instance().GetItem((int)guild.level)?.nMemCount ?? 0}"),
        param3 = guild.win_count.ToString(CultureInfo.InvariantCulture),
        rewardList = [guild.labels is [var icon, var border, ..]
            ? new() { nType = (int)icon, nCount = (int)border }
            : new() { nType = 1, nCount = 1 }],
    };

    private List<TopListItem> ArenaRows()
    {
        var data = PlayerData.Instance();
        var now = data.GetDataObject<ArenaTotalRank>(DataTypeIndex.DTI_ArenaTotalRank)?.kTotalRank ?? [];
        var before = data.GetDataObject<ArenaTotalRank>(DataTypeIndex.DTI_ArenaLastTotalRank)?.kTotalRank ?? [];
        return [.. now.Select((player, i) => new TopListItem
        {
            eType = ERT_Arena,
            rank = i + 1,
            playername = player.strName ?? "",
            maxZhanli = player.iZhanli,
            head = player.avatarID,
            playerID = player.playerID,
            guildName = player.guildName ?? "",
            avatarInfo = player.avatarInfo,
            param1 = ArenaStanding(player.iTotalValue),
            param2 = before.FindIndex(other => other.playerID == player.playerID) is >= 0 and var place
                ? (place + 1).ToString(CultureInfo.InvariantCulture) : NoPlaceBefore,
            rewardList = GetTopRewardData((int)ERT_Arena, i + 1),
        })];
    }

    /// <summary>The highest level has no next one, so its players are told apart by their points.</summary>
    private static string ArenaStanding(int value) => CSVArenaLevel.Instance().GetItem(value / PointsPerArenaLevel) switch
    {
        null => "",
        { nAdvNeedPoint: < 1 } last => last.strName + ConstString.LanFormat("UI_CupCountry_Notice66", value % PointsPerArenaLevel),
        var level => level.strName,
    };

    /// <summary>With the places of the season before.</summary>
    private List<TopListItem>? TopArenaRows()
    {
        var rows = Cached(ERT_TopArena);
        var arena = SYSTopArenaSystem.Instance();
        if (rows is not null && arena.GetRankingListData()?.topItems is [_, ..] now)
        {
            var before = arena.GetRankingListData_Last()?.topItems ?? [];
            foreach (var (row, player) in rows.Zip(now))
            {
                row.param3 = before.FindIndex(other => other.playerID == player.playerID) is >= 0 and var place
                    ? (place + 1).ToString(CultureInfo.InvariantCulture) : NoPlaceBefore;
            }
        }

        return rows;
    }

    private List<TopListItem>? Cached(ERankType kind)
    {
        if (GetTopListInfo((int)kind) is not { } entry)
        {
            return null;
        }

        entry.rankItems?.ForEach(row => row.eType = kind);
        return [.. entry.rankItems ?? []];
    }
}
