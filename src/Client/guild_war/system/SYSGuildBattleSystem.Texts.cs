using Shared;
using static Client.EGWTextType;

namespace Client;

/// <summary>What is said of the war while it lasts, and how it stands in a word.</summary>
public partial class SYSGuildBattleSystem
{
    private const int GuildLimit = 22;

    public string strState = "";
    public int m_nGuildWarStateFlag;

    /// <summary>How the war stands for the player's guild.</summary>
    public EGuildWarState OwnState =>
        GuildWarStage?.season_info is { in_guild_war: not 0 } season ? (EGuildWarState)season.stage_idx : EGuildWarState.ES_Peace;

    private static DateTime Now => UT_TimeSystem.ServerTimeToDate();

    public bool GetTextInfo(EGWTextType eType, DateTime tmpTime, int nParam, out List<string> texts)
    {
        texts = [.. m_kTextInfo.Where(text =>
            text.m_iType == (int)eType && text.m_iParam == nParam && text.m_kStartTime < tmpTime && tmpTime < text.m_kEndTime)
            .Select(static text => text.m_strText)];
        return texts.Count > 0;
    }

    /// <summary>Of several the last counts.</summary>
    public bool GetTextInfo(EGWTextType eType, DateTime tmpTime, int nParam, out string text)
    {
        var any = GetTextInfo(eType, tmpTime, nParam, out List<string> texts);
        text = any ? texts[^1] : "";
        return any;
    }

    public string GetOpenTimeDesc()
    {
        GetTextInfo(EGWTT_Title, Now, 0, out string text);
        return text;
    }

    /// <summary>Something is going on that the player should look at.</summary>
    public bool HasNotice() =>
        GetTextInfo(EGWTT_FX, Now, 0, out string _) && IsJionGuildWar(SYSServerSystem.Instance().GetRealServerID());

    public bool IsJionGuildWar(int nServerID) =>
        GuildWarStage?.season_info is { in_guild_war: not 0, stage_idx: not (uint)EGuildWarState.ES_Idle };

    public void SetOpenStateDesc(EGuildWarState eState, int nRound) => strState = StateText(eState);

    public static string StateText(EGuildWarState eState)
    {
        var key = eState switch
        {
            EGuildWarState.ES_Bid => "UI_GuildWar_State04",
            EGuildWarState.ES_Deploy => "UI_GuildWar_State01",
            EGuildWarState.ES_Battle => "UI_GuildWar_State02",
            EGuildWarState.ES_Idle => "UI_GuildWar_State03",
            EGuildWarState.ES_Peace => "UI_GuildWar_Notice01",
            _ => null,
        };
        return key is null ? "" : ConstString.LanFormat("UI_GuildWar_State", ConstString.Lan(key));
    }

    public string GetOpenStateDesc() =>
        SYSGuild.Instance().Own is not null && SYSInfoSystem.Instance().IsOpened(GuildLimit, false)
            ? strState
            : ConstString.Lan("NotOpen");

    /// <summary>The picture of a round's name.</summary>
    public string GetRoundTex(int nType) => nType is >= 1 and <= 5 ? $"UI/GuildWar/title_round{nType}_tex" : "";

    /// <summary>The picture of a pair that prepares, fights or is done.</summary>
    public string GetStateTexName(int nType) => nType switch
    {
        1 => "UI/GuildWar/icon_prepare_tex",
        2 => "UI/GuildWar/icon_fighting_tex",
        3 => "UI/GuildWar/icon_end_tex",
        _ => "",
    };

    private void RefreshOpenState()
    {
        var told = PlayerData.Changes(DataTypeIndex.DTI_GuildWarState);
        if (told != m_nGuildWarStateFlag && UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_Play_Competitive, true))
        {
            SetOpenStateDesc(OwnState, 0);
            m_nGuildWarStateFlag = told;
        }
    }
}
