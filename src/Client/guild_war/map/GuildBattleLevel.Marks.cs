using System.Globalization;
using System.Numerics;
using Engine;

namespace Client;

// What the player and his leader mark on the map.
public partial class GuildBattleLevel
{
    private const int BuildingLayer = 16;
    private const float Reach = 2000;
    private const float FocusStays = 15;

    private static readonly Vector3 _aboveTheGround = new(0, 4, 0);

    /// <summary>The way that is shown, from corner to corner.</summary>
    public readonly List<Vector3> m_vLineStrip = [];

    private readonly List<FocusFx> m_kFocusFxList = [];
    private SceneObject? m_kSelectFx1;
    private SceneObject? m_kSelectFx2;
    private GuideLines? m_kGuideLines;

    /// <summary>The light over a building that a leader has marked.</summary>
    public class FocusFx
    {
        /// <summary>0 while it is free.</summary>
        public int city;
        public float timeBegin;
        public SceneObject? m_kFxBody;

        public void Start(int id) => Change(id, FrameTime.Now);

        public void Stop() => Change(0, 0);

        private void Change(int id, float time)
        {
            (city, timeBegin) = (id, time);
            Show(m_kFxBody, id != 0);
        }
    }

    /// <summary>A tap that met no widget.</summary>
    public void OnClick()
    {
        if (!IsFree() || Camera.Main.OrNull() is not { } camera)
        {
            return;
        }

        if (!Casts.First(camera.ScreenRay(new Vector3(Pointer.Position, 0)), out var hit, Reach, 1 << BuildingLayer))
        {
            cpUI.OrNull()?.ShowActionButton(false, 0, []);
            if (War.GetPreviewPath() == EGuideState.Preview)
            {
                m_vLineStrip.Clear();
                War.SetPreviewPath(EGuideState.Over);
            }

            Select(0);
        }
        else if (hit.Collider.Owner.Name.Split('_') is [_, _, var number]
            && int.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out var building))
        {
            List<uint> way = [];
            cpUI.OrNull()?.ShowActionButton(true, building, way);
            if (War.GetPreviewPath() != EGuideState.Guiding)
            {
                Preview([.. way.Select(static place => (int)place + 1)]);
            }

            Select(building);
        }
    }

    /// <summary>The map takes taps and drags: no panel lies over it and no other view is shown or on its way.</summary>
    private bool IsFree() =>
        (War.m_eCurrentView, m_eCurrentView) == (EViewType.EVT_Normal, EViewType.EVT_Normal) && cpUI.OrNull() is var window
        && window?.IsInfoViewShow() != true && window?.IsRankViewShow() != true;

    private void Preview(int[] buildings)
    {
        m_vLineStrip.Clear();
        foreach (var (from, to) in buildings.Zip(buildings.Skip(1)))
        {
            m_vLineStrip.AddRange(War.GetPath(from, to)?.m_kPosList ?? []);
        }
    }

    /// <summary>The ring around the chosen building: one colour for the player's side, one for all others.</summary>
    /// <param name="building">0 for none.</param>
    private void Select(int building)
    {
        m_kSelectFx1 = m_kSelectFx1.OrNull() ?? Load("Fx/Ghz/Fx_xuanzhong_01");
        m_kSelectFx2 = m_kSelectFx2.OrNull() ?? Load("Fx/Ghz/Fx_xuanzhong_02");
        Show(m_kSelectFx1, false);
        Show(m_kSelectFx2, false);
        if (At(m_kSelectPos, building - 1) is { } place)
        {
            var own = War.GetBuildingData(building) is { } chosen && chosen.m_iOwnerID == (uint)War.GetMyTeamID();
            PutOn(own ? m_kSelectFx2 : m_kSelectFx1, place, _aboveTheGround, true);
        }
    }

    private void MakeMarkers()
    {
        for (var i = 0; i < SYSGuildAndGlobleInterface.ms_nFocusCount; i++)
        {
            m_kFocusFxList.Add(new FocusFx { m_kFxBody = Hidden("Fx/Ghz/Fx_jijie_01") });
        }
    }

    /// <summary>Shows new commands, and takes away what has been marked long enough.</summary>
    private void UpdateFocus()
    {
        var commands = War.GetFocusCity();
        if (commands.Count > 0)
        {
            AudioPlayer.Play(AUDIO_TYPE.AT_Use_Once, "Audio/GuildWar/Focus", false, 1, null);
            commands.ForEach(building => Focus((int)building));
            commands.Clear();
        }

        foreach (var marker in m_kFocusFxList)
        {
            if (marker.city != 0 && FrameTime.Now - marker.timeBegin > FocusStays)
            {
                marker.Stop();
            }
        }
    }

    /// <summary>Uses a free marker, the first one last; if none is free, the one that was set longest ago.</summary>
    private void Focus(int building)
    {
        if (At(m_kSelectPos, building - 1) is { } place)
        {
            var marker = m_kFocusFxList.Skip(1).FirstOrDefault(static marker => marker.city == 0)
                ?? m_kFocusFxList.MinBy(static marker => marker.timeBegin)!;
            marker.m_kFxBody.OrNull()?.Transform.SetParent(place.Transform, false);
            marker.m_kFxBody.OrNull()?.Transform.LocalPosition = _aboveTheGround;
            marker.Start(building);
        }
    }
}
