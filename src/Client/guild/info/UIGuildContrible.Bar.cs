using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The guild's experience, which runs up to where a donation has brought it, over level after level.</summary>
public partial class UIGuildContrible
{
    private const int FramesOfARun = 90;

    // "Max" is a longer word than most numbers.
    private static readonly Vector3 _placeOfMax = new(-97, 30.23f, 0), _placeOfNumber = new(-89, 30.23f, 0);

    [Layout] public UILabel m_kLabCurLevel;
    [Layout] public UILabel m_kLabNextLevel;
    [Layout] public UILabel m_kCurMember;
    [Layout] public UILabel m_kCurTechlv;
    [Layout] public UILabel m_kNextMember;
    [Layout] public UILabel m_kNextTechlv;
    [Layout] public UILabel m_kCurExpNum;
    [Layout] public UILabel m_kMaxExpNum;
    [Layout] public UISlider m_kExpSlider;

    public int m_nCurLevel;
    public float m_nCurExp;
    public int m_nMaxExp;
    public int m_nTargetLv;
    public float m_nTargetExp;

    /// <summary>The experience within the level that a run ends in.</summary>
    public float ftmpExp;

    /// <summary>For each frame.</summary>
    public float fSpeed;

    private bool IsRunning => m_nCurExp != m_nTargetExp || m_nCurLevel != m_nTargetLv;

    private static string Limit(string key, int value) => ConstString.Pair(key, value, "[fedc6f]");

    private bool RunsTo(GuildDetailInfo? guild) =>
        guild is not null && IsRunning && m_nCurLevel <= m_nTargetLv && guild.level == m_nTargetLv && guild.exp == m_nTargetExp;

    private void ShowGuild()
    {
        if (GuildLook.Guild.Own is not { } guild)
        {
            UIManager.Instance().CloseUI(FULLSCREENUI.UI_Guild_Info);
            return;
        }

        (m_nCurLevel, m_nTargetLv) = ((int)guild.level, (int)guild.level);
        (m_nCurExp, m_nTargetExp) = (guild.exp, guild.exp);
        ShowLevel(m_nCurLevel);
        SetBar(m_nCurExp);
    }

    private void AimAt(SCDonateToGuild? donation)
    {
        if (donation is null)
        {
            return;
        }

        (m_nTargetLv, m_nTargetExp) = ((int)donation.guild_level, donation.guild_exp);
        if (m_nTargetLv == m_nCurLevel)
        {
            fSpeed = (donation.guild_exp - m_nCurExp) / FramesOfARun;
        }
        else
        {
            ftmpExp = donation.guild_exp;
            fSpeed = (m_nMaxExp - m_nCurExp + donation.guild_exp) / FramesOfARun;
        }
    }

    private void Step()
    {
        if (!IsRunning)
        {
            return;
        }

        m_nCurExp += fSpeed;
        SetBar(m_nCurExp);
        if (m_nCurLevel == m_nTargetLv && m_nCurExp >= m_nTargetExp)
        {
            m_nCurExp = m_nTargetExp;
            SetBar(m_nCurExp);
        }
    }

    private void SetBar(float exp)
    {
        m_kCurExpNum.text = GuildLook.Fact("UI_Guild_CurExp", (int)exp);
        if (exp > m_nMaxExp && m_nCurLevel < m_nTargetLv)
        {
            (m_nTargetExp, m_nCurExp) = (ftmpExp, 0);
            ShowLevel(++m_nCurLevel);
            SetBar(0);
        }
        else
        {
            m_kExpSlider.value = m_nMaxExp == 0 ? 1 : exp / m_nMaxExp;
        }
    }

    private void ShowLevel(int level)
    {
        if (CSVGuildLevel.Instance().GetItem(level) is not { } row)
        {
            return;
        }

        var isTop = row.nExp < 1;
        m_nMaxExp = row.nExp;
        m_kLabCurLevel.text = ConstString.Pair("UI_Guild_Title03", ConstString.LanFormat("Card_Level", level));
        m_kCurMember.text = Limit("UI_Guild_LimitMember", row.nMemCount);
        m_kCurTechlv.text = Limit("UI_Guild_LimitTech", row.nTechLevel);
        m_kMaxExpNum.text = isTop ? "Max" : $"/{row.nExp:N0}";
        m_kMaxExpNum.Transform.LocalPosition = isTop ? _placeOfMax : _placeOfNumber;
        m_kCurExpNum.Owner.SetActive(!isTop);
        if (CSVGuildLevel.Instance().GetItem(level + 1) is { } next)
        {
            m_kLabNextLevel.text = ConstString.Pair("UI_Guild_Title04", ConstString.LanFormat("Card_Level", level + 1));
            m_kNextMember.text = Limit("UI_Guild_LimitMember", next.nMemCount);
            m_kNextTechlv.text = Limit("UI_Guild_LimitTech", next.nTechLevel);
        }
        else
        {
            m_kLabNextLevel.text = ConstString.Lan("UI_Guild_LevelTop");
            m_kNextMember.text = m_kNextTechlv.text = $"[fedc6f]{ConstString.Lan("UI_Guild_LevelTop")}";
        }
    }
}
