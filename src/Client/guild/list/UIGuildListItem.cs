using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>A guild in a list, with the button to apply to it.</summary>
public class UIGuildListItem : UIDragBaseItem
{
    /// <summary>What the button says.</summary>
    public enum EState
    {
        ES_Free = 0,
        ES_Applyed = 1,
        ES_Full = 2,
    }

    [Layout] public UILabel m_LabName;
    [Layout] public UILabel m_LabRank;
    [Layout(Optional = true)] public UILabel? m_LabNotice;
    [Layout] public UILabel m_LabLevel;
    [Layout(Optional = true)] public UILabel? m_LabLeader;
    [Layout] public UILabel m_LabMemberNum;
    [Layout] public SceneObject m_kApply;

    /// <summary>A row of the guilds that take anybody.</summary>
    [Layout(Optional = true)] public bool isAutoItem;

    public EState nFlagApply;
    public UIGuildIcon? m_kGuildIcon;

    private static readonly (Vector3 Place, Vector3 Scale) _large = (new(-422, 0, 0), new(0.74f, 0.74f, 1)),
        _small = (new(-300, 0, 0), new(0.5f));
    private static readonly Color _greyButton = new(0.7f, 0.7f, 0.7f, 0.8f), _greyText = new(0.7f, 0.7f, 0.7f);

    private uint _guild;

    public static EState StateOf(GuildDetailInfo guild) =>
        CSVGuildLevel.Instance().GetItem((int)guild.level) is { } level && guild.mem_count >= level.nMemCount ? EState.ES_Full
        : GuildLook.Guild.GetGuildList()?.applied_guilds?.Contains(guild.id) == true ? EState.ES_Applyed
        : EState.ES_Free;

    public void SetParam(GuildDetailInfo kInfo)
    {
        m_LabName.text = Line("UI_Guild_Name", kInfo.name);
        m_LabRank.text = Line("UI_Guild_Rank", kInfo.ranking);
        m_LabNotice.OrNull()?.text = Line("UI_Guild_Desc",
            string.IsNullOrEmpty(kInfo.desc) ? ConstString.Lan("UI_Guild_DefaultNotice02") : kInfo.desc);
        m_LabLevel.text = Line("UI_Guild_Level", kInfo.level);
        m_LabLeader.OrNull()?.text = Line("UI_Guild_Leader", kInfo.master_name);
        if (CSVGuildLevel.Instance().GetItem((int)kInfo.level) is not { } level)
        {
            return;
        }

        m_LabMemberNum.text = Line("UI_Guild_Member", $"{kInfo.mem_count}/{level.nMemCount}");
        _guild = kInfo.id;
        var (place, scale) = isAutoItem ? _small : _large;
        GuildLook.ShowEmblem(ref m_kGuildIcon, Owner, kInfo.labels, place, scale);
    }

    public void SetBtnState(int nType)
    {
        nFlagApply = (EState)nType;
        var (key, isFull) = nFlagApply switch
        {
            EState.ES_Free => ("UI_Guild_Apply", false),
            EState.ES_Applyed => ("UI_Guild_CancelApply", false),
            EState.ES_Full => ("UI_Guild_MemberFull", true),
            _ => ("", false),
        };
        if (key.Length > 0 && m_kApply.GetBelow<UILabel>(true) is { } label)
        {
            (label.text, label.color) = (ConstString.Lan(key), isFull ? _greyText : Color.White);
            m_kApply.Get<UIWidget>()?.color = isFull ? _greyButton : Color.White;
        }
    }

    public void HideBtn(bool bFlag) => m_kApply.SetActive(bFlag);

    public override void RefreshData()
    {
        if (Data is GuildDetailInfo guild)
        {
            SetParam(guild);
            SetBtnState((int)StateOf(guild));
        }
    }

    protected override void OnFirstFrame() => GuildLook.Listen(m_kApply, () =>
    {
        if (nFlagApply == EState.ES_Applyed)
        {
            GuildLook.Guild.ReqCancelApplyGuildMsg(_guild);
        }
        else if (nFlagApply == EState.ES_Free)
        {
            GuildLook.Guild.ReqApplyGuildMsg(_guild);
        }
    });

    private static string Line(string key, object? value) => ConstString.Pair(key, value, "[FFCC33]");
}
