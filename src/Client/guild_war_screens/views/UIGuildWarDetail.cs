using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>One building seen closely: who holds it, what it is worth, and who stands and fights there.</summary>
public class UIGuildWarDetail : UIGuildWarView
{
    private const string Plate = "Tex_Name";
    private const string Free = "[01ff0f]";
    private const string Full = "[FF0000]";

    [Layout] public SceneObject m_kBtnQuit;
    [Layout] public UISprite m_kSlideBar;
    [Layout] public UILabel m_kGuildNameR;
    [Layout] public UILabel m_kGuildNameB;
    [Layout] public UILabel m_kLeftTime;
    [Layout] public UILabel m_kDefenceTroopCount;
    [Layout] public UILabel m_kBelong;
    [Layout] public UILabel m_kPoint;
    [Layout(Optional = true)] public UILabel? m_kTitleLab;
    [Layout(Optional = true)] public UILabel? m_kAllBuffDesc;

    /// <summary>A plate for each picture of a name.</summary>
    [Layout] public SceneObject[] m_kNames = [];

    [Layout] public UT_UIScrollView m_kDragPanel;
    [Layout] public SceneObject m_kScrollItem;

    /// <summary>In place of warriors.</summary>
    [Layout] public SceneObject m_kEmpty;

    public readonly List<UIGuildWarriorPair.UIData> mDataList = [];

    /// <summary>The plate of each building.</summary>
    public int[] m_nName = [];

    public void InitNameMap() => m_nName = [0, 1, 2, 4, 3, 3, 5, 5, 3, 3, 4, 2, 1];

    public override void OnOpen()
    {
        _refreshUI();
        base.OnOpen();
    }

    public void OnQuit(SceneObject go) => War.m_eCurrentView = EViewType.EVT_Normal;

    protected override void OnCreated()
    {
        InitNameMap();
        base.OnCreated();
    }

    protected override void OnFirstFrame()
    {
        ShowSides();
        UIEventListener.Get(m_kBtnQuit).onClick = OnQuit;
        this.Watch(() => War.GetBattleDirty(), _refreshUI);
    }

    protected override void OnSwitchedOn()
    {
        base.OnSwitchedOn();
        var shown = m_nName.ElementAtOrDefault(War.m_iCityID);
        for (var plate = 1; plate <= m_kNames.Length; plate++)
        {
            RenderUtility.LoadUITextureColored(MotorTools.FindChild(m_kNames[plate - 1], Plate)?.Get<UIPicture>(),
                $"UI/_Word/icon_buildname0{plate}_tex", true);
            m_kNames[plate - 1].SetActive(plate == shown);
        }
    }

    protected override void OnEveryFrame()
    {
        if (War.GetBuildingData(-1) is not { } building)
        {
            return;
        }

        var isRed = building.m_iOwnerID == building.m_iIDRed;
        var isTaken = building.m_iState == (int)building_state.BUILDING_CONQUERING;
        var left = isTaken ? MathF.Max(0, building.ConquestLeft) : 1;
        m_kSlideBar.Filled = isRed ? left : 1 - left;
        m_kLeftTime.Owner.SetActive(isTaken && building.m_fConquerePercentSpeed != 0);
        if (m_kLeftTime.Owner.Active)
        {
            m_kLeftTime.text = ConstString.LanFormat("UI_ConquereTime", (int)(left / building.m_fConquerePercentSpeed));
        }
    }

    private void ShowSides() => (m_kGuildNameR.text, m_kGuildNameB.text) = (War.GetNameRed(), War.GetNameBlue());

    private void _refreshUI()
    {
        if (War.GetBuildingData(-1) is not { } building)
        {
            return;
        }

        ShowSides();
        var (row, defenders) = (War.RowOf((int)building.m_iID), building.Defenders);
        m_kDefenceTroopCount.text = ConstString.LanFormat("UI_GuildWar_DefenceCount",
            row is not null && defenders < row.Defenders ? Free : Full, defenders, row?.Defenders ?? 0);
        if (row is { Title: not 0 })
        {
            UIGuildWar.ShowTitle(row.Title, m_kTitleLab, m_kAllBuffDesc);
        }

        m_kPoint.text = ConstString.LanFormat("UI_GuildWar_BuildingPoint", row?.Score ?? 0, row?.Period ?? 0);
        m_kBelong.text = ConstString.Lan("UI_GuildWar_BelongTo")
            + (building.m_iOwnerID == building.m_iIDRed ? m_kGuildNameR : m_kGuildNameB).text;
        ListWarriors(building);
    }

    /// <summary>Those who fight each other stand in one row, the others alone on their side.</summary>
    private void ListWarriors(T_SYSBuildingData building)
    {
        mDataList.Clear();
        Dictionary<uint, T_BuildingPlayerNode> players = [];
        foreach (var player in building.all_players ?? [])
        {
            if (!players.TryAdd(player.player_id, player))
            {
                DebugEx.LogError($"The Same Key BuildingPlayerNode {player.player_id}");
            }
        }

        if (players.Count > 0)
        {
            foreach (var fight in building.battle_pairs ?? [])
            {
                players.Remove(fight.player_id_A, out var red);
                players.Remove(fight.player_id_B, out var blue);
                mDataList.Add(new UIGuildWarriorPair.UIData
                {
                    red = red,
                    blue = blue,
                    winner_id = fight.winner_id,
                    battle = fight.battle_id ?? "",
                });
            }
        }

        mDataList.AddRange(players.Values.Select(player => player.guild_id == building.m_iIDRed
            ? new UIGuildWarriorPair.UIData { red = player } : new UIGuildWarriorPair.UIData { blue = player }));
        m_kDragPanel.SetCloneItemData(m_kScrollItem, mDataList);
        m_kDragPanel.ResetItemsData(true);
        m_kEmpty.SetActive(mDataList.Count == 0 && building.all_players is not null);
    }
}
