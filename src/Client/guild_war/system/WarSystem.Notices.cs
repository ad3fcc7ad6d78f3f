using Shared;
using velmorprotocol;
using static Shared.global_war_feed_type;

namespace Client;

/// <summary>What the map tells the player over the fight, one text at a time.</summary>
public abstract partial class WarSystem
{
    private const string Red = "[ff0000]";
    private const string Blue = "[7a96ff]";

    public readonly List<string> m_kNoticeTitle = [];
    public readonly List<string> m_kNoticeKillInfo = [];

    public bool AddTitleNotice(string text) => Add(m_kNoticeTitle, text);

    public bool AddNoticeKillInfo(string text) => Add(m_kNoticeKillInfo, text);

    /// <summary>The oldest text, which is taken away; empty for none.</summary>
    public string GetTitleNotice() => Take(m_kNoticeTitle);

    /// <inheritdoc cref="GetTitleNotice"/>
    public string GetNoticeKillInfo() => Take(m_kNoticeKillInfo);

    public void ClearNotice()
    {
        m_kNoticeTitle.Clear();
        m_kNoticeKillInfo.Clear();
    }

    /// <summary>What a guild is called in a notice. A player who only looks on has no guild of his own here.</summary>
    public string _GetNoticPixText(uint IGuildID) =>
        ConstString.Lan(!GetJoin() ? "UI_GuildWar_BlueGuild"
            : IGuildID == m_iMyGuildID ? "UI_GuildWar_MyGuild"
            : "UI_GuildWar_TargetGuild");

    /// <summary>Tells the newest event of the map, and pays the player for his own.</summary>
    protected void Tell(T_SCBattleFeed feed)
    {
        if (feed.feeds is not [var entry, ..])
        {
            return;
        }

        var kind = (global_war_feed_type)entry.op_type;
        if (kind == GLOBAL_FEED_START_CONQUERE && GetJoin() && entry.guild_id_2 != m_iMyGuildID)
        {
            return;
        }

        var (first, second) = entry.guild_id_1 == m_iGuildIDRed ? (Red, Blue) : (Blue, Red);
        var (winner, loser) = ($"{first}{entry.name_1}[-]", $"{second}{entry.name_2}[-]");
        var text = kind switch
        {
            GLOBAL_FEED_CONTINUOUS_WIN => ConstString.LanFormat("UI_GuildWar_Info_1", winner, loser, entry.extra_data),
            GLOBAL_FEED_KILL_CONTINUOUS_WIN => ConstString.LanFormat("UI_GuildWar_Info_2", winner, loser, loser),
            GLOBAL_FEED_START_CONQUERE => ConstString.LanFormat("UI_GuildWar_Occupy",
                $"{second}{GetCityName(entry.extra_data)}[-]"),
            GLOBAL_FEED_OWNER_CHANGE => ConstString.LanFormat(
                entry.guild_id_1 == m_iMyGuildID ? "UI_GuildWar_Occupy_Lost" : "UI_GuildWar_Occupy_Success",
                $"{first}{GetCityName(entry.extra_data)}[-]"),
            _ => "",
        };
        Reward(entry, kind is GLOBAL_FEED_CONTINUOUS_WIN or GLOBAL_FEED_BASE_WIN);
        Add(kind is GLOBAL_FEED_START_CONQUERE or GLOBAL_FEED_OWNER_CHANGE ? m_kNoticeTitle : m_kNoticeKillInfo, text);
    }

    /// <summary>A leader's command has come. His own is told in the chat too.</summary>
    protected void HearCommand(uint building, uint sendTime)
    {
        if (IsFresh(sendTime))
        {
            m_lFocusCity.Add(building);
        }

        m_fLastCmdTime = m_fCmdTime;
        var attack = GetBuildingData((int)building) is not { } there || SideOf(there.m_iOwnerID) != GetMySide();
        var text = ConstString.LanFormat("UI_GuildWar_Focus",
            ConstString.Lan(attack ? "UI_GuildWar_ActFight" : "UI_GuildWar_Defence"), GetCityName(building));
        AddTitleNotice(text);
        if (building == m_iCmdBuilding)
        {
            m_iCmdBuilding = 0;
            SYSChat.Instance().SendMsg((int)Channel, "", (int)Channel, text, SYSServerSystem.Instance().GetRealServerID(), null,
                "", null, 0, null);
        }
    }

    private void Reward(T_BattleFeed entry, bool won)
    {
        if (entry.extra_data_1 == 0 || entry.extra_data_2 != OwnId)
        {
            return;
        }

        m_kRewardFeedDataList.Add(new T_RewardFeedData
        {
            round_contribute = m_iShowRoundContribution,
            reward_value = entry.extra_data_1,
            feedType = entry.op_type,
            kill_num = won ? 1u : 0,
            kill_streak_num = won ? entry.extra_data : 0,
        });
        m_iShowRoundContribution += entry.extra_data_1;
    }

    private static bool Add(List<string> queue, string text)
    {
        if (text.Length > 0)
        {
            queue.Add(text);
        }

        return text.Length > 0;
    }

    private static string Take(List<string> queue)
    {
        if (queue is not [var text, ..])
        {
            return "";
        }

        queue.RemoveAt(0);
        return text;
    }
}
