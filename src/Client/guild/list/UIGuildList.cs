using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>All guilds, ten to a page. A player without one joins one here, or founds his own.</summary>
public partial class UIGuildList : UIScriptBase
{
    public const int Default_ItemNum = 10;

    [Layout] public SceneObject m_kClose1;
    [Layout] public SceneObject m_kHelp;
    [Layout] public SceneObject m_kLeftPage;
    [Layout] public SceneObject m_kRightPage;
    [Layout] public UILabel m_kPageNum;
    [Layout] public UILabel m_kLabLoading;
    [Layout] public UILabel m_kLabNotice;
    [Layout] public UIScrollArea m_kScroll;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIGuildListItem m_kItem;

    /// <summary>The rows have buttons to apply.</summary>
    public bool bCallType;

    public int m_nCurPageNum = 1;
    public int m_nMaxPageNum = 1;
    public int m_nSGuildListFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildList);

    private readonly List<UIGuildListItem> _rows = [];
    private int _seenFounded = PlayerData.Changes(DataTypeIndex.DTI_GuildCreate);

    private static List<GuildDetailInfo> Guilds => GuildLook.Guild.GetGuildList()?.guild_infos ?? [];

    /// <param name="bType">The player looks for a guild; otherwise he only looks around.</param>
    public void SetType(bool bType) => bCallType = bType;

    protected override void OnCreated()
    {
        Transform.LocalPosition = default;
        m_kPanelAutoJoin.SetActive(false);
        m_kCreatePanel.SetActive(false);
        m_kItem.Owner.SetActive(false);
        while (_rows.Count < Default_ItemNum)
        {
            _rows.Add(UITree.Copy(m_kGrid.Owner, m_kItem.Owner).Get<UIGuildListItem>()!);
        }

        ShowPage();
        m_kBtnShowAllJoin.SetActive(GuildLook.Guild.Own is null);
    }

    protected override void OnFirstFrame()
    {
        (m_kNeedSoul.text, m_kNeedDiamond.text) =
            ($"{GuildLook.Guild.GetCreateGuildCardSoul():N0}", $"{GuildLook.Guild.GetCreateGuildDiamond():N0}");
        GuildLook.Listen(m_kClose1, OnReturn);
        GuildLook.Listen(m_kHelp, () => GuildLook.Help(this, UIHelp.HelpItem.HI_GuildList));
        GuildLook.Listen(m_kLeftPage, () => TurnTo(m_nCurPageNum - 1));
        GuildLook.Listen(m_kRightPage, () => TurnTo(m_nCurPageNum + 1));
        ListenToFounding();
        ListenToJoiningAll();
        m_kLabLoading.Owner.SetActive(true);
        GuildLook.Guild.ReqAllGuildList();
        var isFree = GuildLook.Guild.Own is null;
        m_kGoCreateGuild.SetActive(isFree);
        m_kLabNotice.Owner.SetActive(isFree);
    }

    protected override void OnEveryFrame()
    {
        m_kPageNum.text = $"{m_nCurPageNum}/{m_nMaxPageNum}";
        if (PlayerData.Moved(ref m_nSGuildListFlag, DataTypeIndex.DTI_GuildList))
        {
            ShowPage();
            ShowOpenGuilds();
        }

        if (PlayerData.Moved(ref _seenFounded, DataTypeIndex.DTI_GuildCreate))
        {
            AskToEnter();
        }
    }

    /// <summary>Also the back key.</summary>
    protected void OnReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Guild_List);

    private void TurnTo(int page)
    {
        if (page >= 1 && page <= m_nMaxPageNum)
        {
            m_nCurPageNum = page;
            ShowPage();
            m_kScroll.ResetPosition();
        }
    }

    // News of the list, as after an application, leave the player where he is in it.
    private void ShowPage()
    {
        var isFirst = !_rows.Exists(static row => row.Owner.Active);
        _rows.ForEach(static row => row.Owner.SetActive(false));
        var guilds = Guilds;
        m_kLabLoading.Owner.SetActive(guilds.Count == 0);
        if (guilds.Count == 0)
        {
            m_kLabLoading.text = ConstString.Lan("UI_Guild_NoGuild");
            return;
        }

        m_nMaxPageNum = (guilds.Count + Default_ItemNum - 1) / Default_ItemNum;
        foreach (var (guild, row) in guilds.Skip((m_nCurPageNum - 1) * Default_ItemNum).Zip(_rows))
        {
            row.SetParam(guild);
            if (CSVGuildLevel.Instance().GetItem((int)guild.level) is null)
            {
                return;
            }

            row.SetBtnState((int)UIGuildListItem.StateOf(guild));
            row.HideBtn(bCallType);
            row.Owner.SetActive(true);
        }

        m_kGrid.Reposition();
        if (isFirst)
        {
            m_kScroll.ResetPosition();
        }
    }
}
