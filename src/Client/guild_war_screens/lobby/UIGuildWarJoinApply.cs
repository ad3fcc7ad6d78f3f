using System.Globalization;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Client.DataTypeIndex;

namespace Client;

/// <summary>The bids of all guilds, and what the player's own adds to its bid.</summary>
public class UIGuildWarJoinApply : Component
{
    private const string FxPath = "Fx/UI/Guild/Fx_Change_001";
    private const float FxLasts = 3;
    private const int MostShown = 9999;
    private const int ManySteps = 10;
    private const int DialogDepth = 9;

    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIGuildWarJoinApplyItem m_kItem;
    [Layout] public UILabel m_kLabLeftTime;
    [Layout] public UILabel m_kLabCurCount;

    /// <summary>The guild's bid, a sprite for each digit.</summary>
    [Layout] public UISprite[] m_kListSpriteNum;

    [Layout] public UILabel m_kLabFeedInfo;
    [Layout] public UILabel m_kLabOperationNum;
    [Layout] public SceneObject m_kBtnConfirm;
    [Layout] public SceneObject m_kBtnAddOne;
    [Layout] public SceneObject m_kBtnAddTen;
    [Layout] public SceneObject m_kBtnReduceOne;
    [Layout] public SceneObject m_kBtnReduceTen;
    [Layout] public SceneObject m_kBtnHelp;
    [Layout] public SceneObject m_kBtnInfo;
    [Layout] public SceneObject m_kFxNumChangeRoot;
    [Layout(Optional = true)] public SceneObject? m_kFxNumChange;
    [Layout] public SceneObject m_kOperationObj;

    public readonly List<UIGuildWarJoinApplyItem> m_kItemList = [];
    public SCGetAllGuildWarBidInfo? m_bidInfoData;
    public uint m_nEndTime;

    /// <summary>-1 until the first answer.</summary>
    public int m_nCurTicketNum = -1;

    /// <summary>What is about to be bid.</summary>
    public int m_nTicketNum = 1;

    public int m_nBidInfoFlag = PlayerData.Changes(DTI_GuildBidInfo);

    private int Most => (int)Math.Min(m_bidInfoData?.guild_money ?? 0, int.MaxValue);

    public void RefreshUI()
    {
        if (WarLobby.War.GetGuildWarBidInfo() is not { } bids)
        {
            return;
        }

        (m_bidInfoData, m_nEndTime, m_nTicketNum) = (bids, bids.bid_left_time, 0);
        var guilds = bids.all_bid_guilds ?? [];
        m_kItem.Owner.SetActive(false);
        UIRows.Fill(m_kItemList, m_kItem, m_kGrid.Owner, guilds.Count, (row, place) => row.SetData(guilds[place], place));
        m_kGrid.Reposition();
        if (bids.guild_title > 0 && guilds.TrueForAll(static guild => guild.bid_count == 0))
        {
            m_kOperationObj.SetActive(true);
        }

        ShowBid((int)Math.Min(bids.guild_bid_count, MostShown));
        m_kLabCurCount.text = ConstString.Before("UI_GuildWar_Notice04", bids.guild_money);
        m_kLabFeedInfo.text = string.Concat((bids.all_bid_feeds ?? []).AsEnumerable().Reverse()
            .Select(static feed => "\n" + ConstString.LanFormat("UI_GuildWar_Notice06", feed.name ?? "", feed.bid_count)));
    }

    public void OnChangeNum(SceneObject? button)
    {
        if (m_bidInfoData is null)
        {
            return;
        }

        var step = button == m_kBtnAddOne ? 1
            : button == m_kBtnAddTen ? ManySteps
            : button == m_kBtnReduceOne ? -1
            : button == m_kBtnReduceTen ? -ManySteps
            : 0;
        m_nTicketNum = Math.Clamp(m_nTicketNum + step, 0, Most);
    }

    public void OnConfirm(SceneObject? button)
    {
        if (m_nTicketNum > 0)
        {
            var windows = UIManager.Instance();
            var question = ConstString.LanFormat("UI_GuildWar_DoBid_Confirm", m_nTicketNum);
            windows.SetDepth(windows.ShowConfirmAskUI(question, DoBid, OnCloseAskUI), DialogDepth);
        }
    }

    public void DoBid() => WarLobby.War.OnReqGuildWarDoBid(m_nTicketNum);

    public void OnCloseAskUI() => UIManager.Instance().OnCloseConfirmAskUI();

    public void OnUpdateFightTime()
    {
        var left = m_nEndTime - WarLobby.Now;
        m_kLabLeftTime.text = m_nEndTime == 0 ? ""
            : left < 1 ? ConstString.Lan("UI_GuildWar_EndBid")
            : ConstString.Lan("UI_GuildWar_Notice03") + UT_TimeSystem.GetFormatTime((ulong)left);
    }

    public void OnUpdateTicketOperationNum()
    {
        if (m_bidInfoData is not null)
        {
            m_nTicketNum = Math.Clamp(m_nTicketNum, 0, Most);
            m_kLabOperationNum.text = $"{m_nTicketNum:N0}";
        }
    }

    public void LoadFx()
    {
        if (m_kFxNumChange == null)
        {
            m_kFxNumChange = WarLobby.MakeEffect(FxPath, m_kFxNumChangeRoot, false);
        }
    }

    public void HideFx() => m_kFxNumChange.OrNull()?.SetActive(false);

    public void OnHelp(SceneObject? button) => GuildLook.Help(this, UIHelp.HelpItem.HI_GuildWarJoin);

    /// <summary>What a ticket is, beside the button. The guild pays, so its tickets are counted and not the player's.</summary>
    public void OnInfo(SceneObject? button)
    {
        if (UIManager.Instance().ShowTip(false, true)?.Get<UITip>() is { } about)
        {
            about.SetItem((int)ERewardType.RT_GuildWar_Ticket, -1);
            about.m_kPanleItem.m_kLabCount.text = StringHelper.Times(Most);
        }
    }

    protected override void OnFirstFrame()
    {
        WarLobby.War.OnReqGuildWarBidInfo();

        // Once they are closed, bids can be read.
        this.WhenChanged(static () => PlayerData.Changes(DTI_GuildWarState), WarLobby.War.OnReqGuildWarBidInfo);
        UIEventListener.Get(m_kBtnConfirm).onClick += OnConfirm;
        foreach (var button in new[] { m_kBtnAddOne, m_kBtnAddTen, m_kBtnReduceOne, m_kBtnReduceTen })
        {
            UIEventListener.Get(button).onClick += OnChangeNum;
        }

        UIEventListener.Get(m_kBtnHelp).onClick += OnHelp;
        UIEventListener.Get(m_kBtnInfo).onClick += OnInfo;
        LoadFx();
    }

    protected override void OnEveryFrame()
    {
        if (PlayerData.Moved(ref m_nBidInfoFlag, DTI_GuildBidInfo))
        {
            RefreshUI();
        }

        OnUpdateFightTime();
        OnUpdateTicketOperationNum();
    }

    /// <summary>The first answer is no change.</summary>
    private void ShowBid(int bid)
    {
        var isChange = m_nCurTicketNum >= 0;
        m_nCurTicketNum = bid;
        var digits = bid.ToString(CultureInfo.InvariantCulture);
        foreach (var (place, sprite) in m_kListSpriteNum.Index())
        {
            sprite.Owner.SetActive(place < digits.Length);
            if (place < digits.Length)
            {
                sprite.Sprite = SYSInfoSystem.Instance().GetNumSet02Atlas(digits[place] - '0');
            }
        }

        HideFx();
        CancelCalls(nameof(HideFx));
        if (isChange)
        {
            m_kFxNumChange.OrNull()?.SetActive(true);
            WarLobby.Play(AUDIO_TYPE.AT_GuildWar, "Audio/UIAudio/GuildWar01");
            CallLater(nameof(HideFx), FxLasts);
        }
    }
}
