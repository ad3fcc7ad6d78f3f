using System.Numerics;
using Engine;
using Shared;
using TVG;
using Widgets;

namespace Client;

/// <summary>The best of the day, with a light on those who have risen since the player last saw them.</summary>
public partial class UIKungfuScene
{
    private const float SecondsBetweenRankings = 60;
    private const int LightDepth = 200;
    private const float LightComesAfter = 1, LightGoesAfter = 1.5f;

    [Layout] public UILabel[] m_kListServerName;
    [Layout] public UILabel[] m_kListPlayerName;
    [Layout] public UILabel[] m_kListScore;

    /// <summary>Carries the lights.</summary>
    [Layout] public Transform m_kObjRank = null!;

    public ERankType m_eType = ERankType.ERT_KungfuDaily;

    /// <summary>When the list was last asked for; 0 keeps it from being asked for again.</summary>
    public float m_fRankRefreshTime;

    public bool m_bShowRankFx;

    /// <summary>The places that will light up.</summary>
    public List<int> m_kFxShowIndex = [];

    public List<SceneObject> m_kRankFx = [];

    /// <param name="nType">Whichever list has come: this one is drawn.</param>
    public void RefreshRank(int nType)
    {
        if (m_kListServerName.Length != m_kListPlayerName.Length || m_kListServerName.Length != m_kListScore.Length)
        {
            return;
        }

        var (rows, known) = (SYSRankingSystem.Instance().GetTopListInfo((int)m_eType)?.rankItems ?? [], Kungfu.GetTopTenData());
        var isFirst = known.Count == 0;
        m_kFxShowIndex.Clear();
        for (var place = 0; place < m_kListServerName.Length; place++)
        {
            var row = rows.ElementAtOrDefault(place);
            m_kListServerName[place].text = row is null ? "" : SYSInfoSystem.Instance().GetAllRegionServerName(row.serverId);
            m_kListPlayerName[place].text = row?.playername ?? "";
            m_kListScore[place].text = row is null ? "" : ConstString.LanFormat("UI_RankTitle12", row.param1);
            if (row is null)
            {
                continue;
            }

            if (!known.TryGetValue(row.playerID, out var before) || row.rank < before)
            {
                m_bShowRankFx = true;
                m_kFxShowIndex.Add(row.rank);
            }

            known[row.playerID] = row.rank;
        }

        if (!isFirst && m_bShowRankFx)
        {
            CallLater(nameof(ShowRankFx), LightComesAfter);
            CallLater(nameof(HideRankFx), LightGoesAfter);
        }

        m_kLabWinCount.text = $"{Kungfu.GetKungfuDailyTopListData()?.selfScore ?? 0:N0}";
    }

    public void CheckRankRefreshTime()
    {
        if (m_fRankRefreshTime != 0 && FrameTime.Now - m_fRankRefreshTime >= SecondsBetweenRankings)
        {
            RequestRank();
        }
    }

    public void InitRankFx()
    {
        if (m_kRankFx.Count > 0 || ResourceMgr.SyncLoadResource("Fx/UI/Kungfu/PHB_FX", true, false) is not { } lights)
        {
            return;
        }

        lights.Transform.SetParent(m_kObjRank, false);
        (lights.Transform.LocalScale, lights.Transform.LocalPosition) = (Vector3.One, Vector3.Zero);
        m_kRankFx = [.. Enumerable.Range(0, lights.Transform.ChildCount).Select(place => lights.Transform.Child(place).Owner)];

        // Each is drawn by itself among the widgets, and begins when it is switched on.
        lights.SetLayerBelow(Owner.Layer);
        foreach (var light in m_kRankFx)
        {
            Windows.SetUICustomWidget(light, LightDepth);
            light.SetActive(false);
        }
    }

    public void ShowRankFx()
    {
        InitRankFx();
        if (!IsFightShown)
        {
            Light(true);
        }
    }

    public void HideRankFx()
    {
        InitRankFx();
        m_bShowRankFx = false;
        Light(false);
    }

    private void Light(bool isOn)
    {
        foreach (var light in m_kRankFx.Take(m_kFxShowIndex.Count))
        {
            light.SetActive(isOn);
        }
    }

    private void RequestRank()
    {
        m_fRankRefreshTime = FrameTime.Now;
        SYSRankingSystem.Instance().RequestUpdate((int)m_eType);
    }
}
