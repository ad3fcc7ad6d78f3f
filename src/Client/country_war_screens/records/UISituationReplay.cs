using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>Plays on a small map which cities changed hands this season, and by whom.</summary>
public class UISituationReplay : Component
{
    private const int maxArrow = 10;
    private const float m_kArrowLength = 186;

    /// <summary>The time of which those of the animations are fractions.</summary>
    private const float m_kAreaTranTime = 2;

    private const float Rest = 2;
    private const float TallReport = 300;

    private static readonly int[] _countries = [1, 2, 3, 4, SYSCupCountrySystem.CC_FACTION_SHANZEI];

    [Layout] public Transform m_kMapControlRoot = null!;
    [Layout] public SceneObject m_kArrowItem;
    [Layout] public SceneObject m_kReplay;
    [Layout] public UILabel m_kLabReport;

    /// <summary>In the report's place before the first line.</summary>
    [Layout] public SceneObject m_kLabNoReport;

    [Layout] public UILabel[] m_kLabNationCount = [];
    [Layout] public UILabel m_kFactionServer1;
    [Layout] public UILabel m_kFactionServer2;
    [Layout] public UILabel m_kFactionServer3;
    [Layout] public UILabel m_kFactionServer4;
    [Layout] public UILabel m_kFactionServer5;
    [Layout] public SceneObject m_kBtnFactionDetail;
    [Layout] public SceneObject m_kPanelServer;
    [Layout] public UIPicture m_kMyFaction;
    [Layout] public UIPicture m_kMyCharactor;
    [Layout] public SceneObject m_kMyIcon;

    /// <summary>The owner that each city shows.</summary>
    private readonly Dictionary<int, int> m_kAreas = [];

    private readonly List<SceneObject> m_kArrows = [];
    private Queue<CCPlaybackItem> m_kChanges = [];
    private UICupCountryMapColorControl? m_kMapControl;
    private int m_bLockChangeArea;
    private int m_bLockShowArrow;
    private bool m_bStartReplay;
    private bool m_bStartWatching;
    private int m_nMyCityID;
    private Vector3 m_kLabReportPos;
    private bool m_bInitialized;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    /// <param name="changes">Shows the map as it was before them; null shows it as it is.</param>
    public void SetData(List<CCPlaybackItem>? changes)
    {
        m_kAreas.Clear();
        foreach (var city in War.getAllCitys().Values)
        {
            m_kAreas[city.csvID] = city.faction;
        }

        m_kLabReport.text = "";
        List<CCPlaybackItem> known = [.. (changes ?? []).Where(change => m_kAreas.ContainsKey(change.cityId))];
        foreach (var change in Enumerable.Reverse(known))
        {
            m_kAreas[change.cityId] = change.cityFromFaction;
        }

        m_kChanges = new Queue<CCPlaybackItem>(known);
        m_kMapControl = m_kMapControl.OrNull() ?? War.ShowMap(m_kMapControlRoot, default);
        m_kMapControl.OrNull()?.SetData(TranslateColor(m_kAreas));
        PlaceOwnMark();
    }

    public void RefreshCount()
    {
        foreach (var (label, country) in m_kLabNationCount.Zip(_countries))
        {
            label.text = $"{m_kAreas.Values.Count(owner => owner == country):N0}";
        }
    }

    public Dictionary<int, Color> TranslateColor(Dictionary<int, int> citys) =>
        WarUI.ColoursOf(citys.Select(static city => (city.Key, city.Value)));

    public string AddMessage(int faction, int city) =>
        War.GetFaction(faction) is { } country && CSVCupCountryCitys.Instance().GetItem(city) is { } row
            ? StringHelper.SafeStringFormat(ConstString.Lan("UI_CupCountry_Report"), row.strName,
                $"[{getRgbaStr(country.nTextColor, true)}]{country.strName}[-]") + "\n"
            : "";

    public string getRgbaStr(int[] colorRGBA, bool rgb) => WarUI.HexOf(colorRGBA, rgb);

    public void OnReplay(SceneObject go)
    {
        if (War.m_lSituationChanges is null)
        {
            WarUI.Notice("UI_Cupcountry_Zhanbao_NoNews");
        }
        else if (m_bStartWatching)
        {
            WarUI.Notice("UI_Cupcountry_Zhanbao_Watching");
        }
        else
        {
            m_bStartReplay = true;
        }
    }

    public void OnFactionDetail(SceneObject go) => m_kPanelServer.SetActive(true);

    public void OnClose(SceneObject? go) => Owner.SetActive(false);

    /// <summary>The back key.</summary>
    public void OnReturn() => OnClose(null);

    protected override void OnFirstFrame()
    {
        m_kLabReportPos = m_kLabReport.Transform.LocalPosition;
        m_bInitialized = true;
        UIEventListener.Get(m_kReplay).onClick = OnReplay;
        UIEventListener.Get(m_kBtnFactionDetail).onClick = OnFactionDetail;
        RenderUtility.LoadUITextureColored(m_kMyCharactor,
            SYSInfoSystem.Instance().GetHeadSprite(PlayerData.Instance().GetCharAvatarID()), true);
        PlaceOwnMark();
        for (var i = 0; i < maxArrow; i++)
        {
            var arrow = UITree.Copy(m_kArrowItem.Transform.Parent!.Owner, m_kArrowItem);
            arrow.SetActive(false);
            m_kArrows.Add(arrow);
        }

        m_kArrowItem.SetActive(false);
        setFactionServer();
    }

    protected override void OnSwitchedOn()
    {
        var isAlive = War.findMyFactionCitys().Count > 0;
        m_nMyCityID = isAlive ? War.getMyselfCityID() : 0;
        m_kMyIcon.SetActive(isAlive);
        m_kLabReport.Owner.SetActive(true);
        SetData(null);
        RefreshCount();
    }

    protected override void OnSwitchedOff()
    {
        if (m_bInitialized)
        {
            m_kLabReport.Owner.SetActive(false);
            m_kArrows.ForEach(static arrow => arrow.SetActive(false));
            m_kChanges.Clear();
            (m_bStartReplay, m_bStartWatching, m_bLockChangeArea, m_bLockShowArrow) = (false, false, 0, 0);
        }
    }

    protected override void OnEveryFrame()
    {
        m_kLabNoReport.SetActive(m_kLabReport.text.Length == 0);
        if (m_bStartReplay && !m_bStartWatching)
        {
            m_bStartReplay = false;
            SetData(War.m_lSituationChanges);
            RunRoutine(ShowSituation());
        }
    }

    private IEnumerator ShowSituation()
    {
        m_kLabReport.pivot = UIWidget.Pivot.TopLeft;
        m_kLabReport.Transform.LocalPosition = m_kLabReportPos;
        m_kLabReport.text = "";
        m_bStartWatching = true;
        m_kMyIcon.SetActive(false);
        while (m_kChanges.TryDequeue(out var change))
        {
            m_kArrows.ForEach(static arrow => arrow.SetActive(false));
            RefreshCount();
            KeepLastLinesInView();
            RunRoutine(ShowAreaColor(change.cityId, change.cityToFaction));
            foreach (var (place, attacker) in (change.attackedMeCity
                ?? []).Where(attacker => m_kAreas.ContainsKey(attacker.attackerCity)).Take(maxArrow).Index())
            {
                var owner = attacker.attackerCity == change.cityId
                    ? SYSCupCountrySystem.CC_FACTION_SHANZEI
                    : m_kAreas[attacker.attackerCity];
                RunRoutine(ShowArrow(m_kArrows[place], attacker.attackerCity, change.cityId, owner));
            }

            yield return new WaitSeconds(Chance.Range(0f, 1f));
            while (m_bLockChangeArea > 0 || m_bLockShowArrow > 0)
            {
                yield return null;
            }

            m_kLabReport.text += AddMessage(change.cityToFaction, change.cityId);
            yield return new WaitSeconds(Rest);
        }

        m_kArrows.ForEach(static arrow => arrow.SetActive(false));
        m_kMyIcon.SetActive(War.findMyFactionCitys().Count > 0);
        m_bStartWatching = false;
    }

    private IEnumerator ShowAreaColor(int CityId, int faction)
    {
        if (!m_kAreas.TryGetValue(CityId, out var before))
        {
            yield break;
        }

        m_bLockChangeArea++;
        m_kAreas[CityId] = faction;
        if (War.GetFaction(faction) is { nColor: { Length: 4 } colour } && War.GetFaction(before) is { nColor.Length: 4 })
        {
            var (area, now) = (m_kMapControl.OrNull()?.GetArea(CityId), WarUI.ColourOf(colour));
            yield return new WaitSeconds(0.6f * m_kAreaTranTime);
            for (var part = 0f; part < 1; part += FrameTime.Delta / (0.2f * m_kAreaTranTime))
            {
                area?.color = area.color with { A = (1 - part) * (1 - part) };
                yield return null;
            }

            for (var part = 0f; part < 1; part += FrameTime.Delta / (0.2f * m_kAreaTranTime))
            {
                area?.color = now with { A = part * part };
                yield return null;
            }

            area?.color = now;
        }

        m_bLockChangeArea--;
    }

    private IEnumerator ShowArrow(SceneObject arrow, int fromCity, int toCity, int fromFaction)
    {
        m_bLockShowArrow++;
        if (War.GetFaction(fromFaction) is not null && m_kMapControl.OrNull()?.GetArea(fromCity)?.Transform.Parent is { } from
            && m_kMapControl!.GetArea(toCity)?.Transform.Parent is { } to)
        {
            var way = to.LocalPosition - from.LocalPosition;
            var length = way.Length() / m_kArrowLength;
            arrow.Transform.LocalPosition = from.LocalPosition;
            arrow.Transform.LocalEuler = new Vector3(0, 0, float.RadiansToDegrees(MathF.Atan2(-way.X, way.Y)));
            arrow.SetActive(true);
            for (var part = 0f; part < 1; part += FrameTime.Delta / (0.5f * m_kAreaTranTime))
            {
                arrow.Transform.LocalScale = new Vector3(1, length * part * part, 1);
                yield return null;
            }

            arrow.Transform.LocalScale = new Vector3(1, length, 1);
        }

        m_bLockShowArrow--;
    }

    // A report that has become too long grows upwards.
    private void KeepLastLinesInView()
    {
        if (m_kLabReport.TextSize.Y > TallReport && m_kLabReport.pivot != UIWidget.Pivot.BottomLeft)
        {
            m_kLabReport.pivot = UIWidget.Pivot.BottomLeft;
            m_kLabReport.Transform.LocalPosition = m_kLabReportPos - new Vector3(0, TallReport, 0);
        }
    }

    private void PlaceOwnMark()
    {
        if (m_nMyCityID != 0 && m_kMapControl.OrNull()?.GetArea(m_nMyCityID)?.Transform.Parent is { } area)
        {
            m_kMyIcon.Transform.LocalPosition = area.LocalPosition;
        }
    }

    private void setFactionServer()
    {
        var isKnown = War.GetCurSeasonServersDict().TryGetValue(SYSServerSystem.Instance().GetRealServerID(), out var server);
        m_kMyFaction.Owner.SetActive(isKnown);
        if (!isKnown)
        {
            return;
        }

        WarUI.Show(m_kMyFaction, WarUI.EmblemPath
            + (War.GetMyFactionState() == ECCMyFactionState.E_CC_MFS_BESZ
                ? SYSCupCountrySystem.CC_FACTION_SHANZEI
                : server!.nFaction));
        foreach (var (label, country) in new[]
        {
            m_kFactionServer1, m_kFactionServer2, m_kFactionServer3, m_kFactionServer4, m_kFactionServer5,
        }.Zip(_countries))
        {
            label.text = War.GetFaction(country)?.strName ?? "";
        }
    }
}
