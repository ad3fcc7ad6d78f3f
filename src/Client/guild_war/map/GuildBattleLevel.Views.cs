using System.Collections;
using System.Numerics;
using Engine;
using TVG;

namespace Client;

// The camera: near over the player's half, far over the whole map, and close before one building.
public partial class GuildBattleLevel
{
    private const string Flights = "Battlefield/CameraAnimation/";
    private const float DETAIL_VIEW_FOV = 60;
    private const float DragShare = .25f;

    [Layout(Optional = true)] public int m_iBounceCount = 2;

    /// <summary>Seconds of each half of a bounce.</summary>
    [Layout(Optional = true)] public float m_fBounceDuration = .2f;

    /// <summary>The length of the first bounce; the second has half of it.</summary>
    [Layout(Optional = true)] public float m_fBounceDist = 5;

    [Layout(Optional = true)] public float m_fCamStartDuration = .1f;
    [Layout(Optional = true)] public float m_fCamStartDist = 5;

    /// <summary>A push goes where the camera looks, not where it is to arrive.</summary>
    [Layout(Optional = true)] public bool m_bMoveForward = true;

    [Layout(Optional = true)] public bool m_bSmoothDampDetail = true;

    /// <summary>On while the camera is pushed.</summary>
    [Layout(Optional = true)] public MotionBlur? m_motionBlur;

    /// <summary>The camera is on its way to the whole map, or to one of the other views.</summary>
    private bool bStartGlobal, bStartNormal;

    private SceneObject? m_kStartFx;
    private SceneObject? m_kGlobalViewFx;
    private ClipPlayer? _flights;

    /// <summary>The near view, as the player has left it.</summary>
    private Vector3 m_vPrevPos;
    private Quaternion m_vPrevRot;
    private float m_fPrevFov;

    private bool m_bInBlueSide;

    private string Opening => m_bBlueSide ? "Cam_guild_battle_start_blue" : "Cam_guild_battle_start_red";

    /// <summary>To the whole map, from the half over which the camera is.</summary>
    private string Rise => $"Cam_to_global_view{(m_bBlueSide ? "2" : "")}_{(m_bInBlueSide ? "blue" : "red")}";

    /// <summary>A drag that no widget takes slides the map.</summary>
    public void OnDrag(Vector2 delta)
    {
        if (!IsFree() || Camera.Main.OrNull()?.Transform is not { } camera)
        {
            return;
        }

        var (way, from, to) = m_bBlueSide ? (-1, m_tBlueViewBegin, m_tBlueViewEnd) : (1, m_tRedViewEnd, m_tRedViewBegin);
        camera.Position = camera.Position with
        {
            Z = Math.Clamp(camera.Position.Z + (delta.Y * way * DragShare), from.Position.Z, to.Position.Z),
        };
        ShowClouds(EViewType.EVT_Normal);
        ShowNames(true, true);
        LetGo();
    }

    /// <summary>For a map that comes without the blur of quick moves. Where it can't be drawn there is none.</summary>
    public void _AddMotionBlur()
    {
        m_motionBlur = Camera.Main.OrNull()?.Owner.Add<MotionBlur>();
        if (m_motionBlur == null)
        {
            DebugEx.LogError("Add Motion Blur Component Failed, during GuildBattleLevel Init!");
            return;
        }

        m_motionBlur.Enabled = false;
        m_motionBlur.Shader = ResourceMgr.FindShader("Hidden/MotionBlur");
        if (!m_motionBlur.Supported)
        {
            Scenes.Destroy(m_motionBlur);
            m_motionBlur = null;
            DebugEx.LogError("Load Motion Blur Shader Error Or Motion blur shader unsupported, during GuildBattleLevel Init");
        }
    }

    private void LetGo()
    {
        cpUI.OrNull()?.ShowActionButton(false, 0, []);
        Select(0);
    }

    private void LoadCameraClips()
    {
        if (Camera.Main.OrNull() is not { } camera)
        {
            return;
        }

        Scenes.DestroyNow(camera.Owner.Get<ClipPlayer>());
        _flights = camera.Owner.Add<ClipPlayer>();
        string[] half = ["blue", "red"];
        foreach (var name in half.Select(half => $"Cam_to_global_view{(m_bBlueSide ? "2" : "")}_{half}").Append(Opening))
        {
            if (ResourceMgr.SyncLoadAnimationClip(Flights + name, false) is { } clip)
            {
                _flights.AddClip(clip, name);
            }
        }
    }

    private float PlayOpening()
    {
        ShowClouds(EViewType.EVT_Normal);
        return Fly(Opening, 1);
    }

    /// <returns>The seconds it takes.</returns>
    private float Fly(string name, float speed)
    {
        if (_flights.OrNull()?[name] is not { } flight)
        {
            return 0;
        }

        flight.Speed = speed;
        flight.Time = speed < 0 ? flight.Length : 0;
        _flights!.Play(name);
        return flight.Length;
    }

    private void ShowClouds(EViewType view)
    {
        Show(m_kStartFx, view is EViewType.EVT_Normal or EViewType.EVT_None);
        Show(m_kGlobalViewFx, view == EViewType.EVT_Global);
    }

    /// <summary>The screens ask for a view; the camera goes there.</summary>
    private void FollowView()
    {
        if (bStartGlobal || bStartNormal || War.m_eCurrentView == m_eCurrentView || War.m_eCurrentView == EViewType.EVT_None
            || Camera.Main == null)
        {
            return;
        }

        (bStartGlobal, bStartNormal) = (War.m_eCurrentView == EViewType.EVT_Global, War.m_eCurrentView != EViewType.EVT_Global);
        RunRoutine(War.m_eCurrentView switch
        {
            EViewType.EVT_Global => SeeAll(Camera.Main.Transform),
            EViewType.EVT_Detail => SeeBuilding(Camera.Main),
            _ => ComeBack(Camera.Main),
        });
    }

    private void Arrive(EViewType view) => (m_eCurrentView, bStartGlobal, bStartNormal) = (view, false, false);

    private IEnumerator SeeAll(Transform camera)
    {
        Leave(Camera.Main!);
        m_bInBlueSide = camera.Position.Z < m_tSeparator.Position.Z;
        var seconds = Fly(Rise, 1);
        ShowClouds(EViewType.EVT_Global);
        yield return new WaitSeconds(seconds);
        Scenes.Look.FogEnd *= 2;
        cpUI.OrNull()?.ShowGlobalView(true);
        Arrive(EViewType.EVT_Global);
        ShowNames(true, false);
    }

    private IEnumerator ComeBack(Camera camera)
    {
        War.SetMoveFlag(true);
        Leave(camera);
        LetGo();
        ShowClouds(EViewType.EVT_Normal);
        if (m_eCurrentView == EViewType.EVT_Global)
        {
            yield return new WaitSeconds(Fly(Rise, -1));
            Scenes.Look.FogEnd /= 2;
        }
        else
        {
            var way = WayTo(camera.Transform, m_vPrevPos);
            yield return Push(camera.Transform, way, m_vPrevPos);
            (camera.Transform.Position, camera.Transform.Rotation, camera.FieldOfView) = (m_vPrevPos, m_vPrevRot, m_fPrevFov);
            yield return Bounce(camera.Transform, m_bMoveForward ? m_tNormalView.Forward : way);
        }

        cpUI.OrNull()?.ShowNormalView(true);
        ShowNames(true, true);
        Arrive(EViewType.EVT_Normal);
        War.SetMoveFlag(false);
    }

    private IEnumerator SeeBuilding(Camera camera)
    {
        Show(m_kSelectFx1, false);
        Leave(camera);
        if (At(m_kPos, War.m_iCityID - 1) is { } view)
        {
            var way = WayTo(camera.Transform, view.Position);
            yield return Push(camera.Transform, way, view.Position);
            (camera.Transform.Position, camera.Transform.Rotation, camera.FieldOfView) =
                (view.Position, view.Rotation, DETAIL_VIEW_FOV);
            yield return Bounce(camera.Transform, m_bMoveForward ? view.Forward : way);
            ShowClouds(EViewType.EVT_Detail);
        }

        cpUI.OrNull()?.ShowDetailView(true);
        Arrive(EViewType.EVT_Detail);
    }

    /// <summary>Closes what belongs to the present view, and keeps the near one to come back to.</summary>
    private void Leave(Camera camera)
    {
        ShowNames(false, true);
        switch (m_eCurrentView)
        {
            case EViewType.EVT_Normal:
                (m_vPrevPos, m_vPrevRot, m_fPrevFov) = (camera.Transform.Position, camera.Transform.Rotation, camera.FieldOfView);
                cpUI.OrNull()?.ShowNormalView(false);
                break;
            case EViewType.EVT_Global:
                cpUI.OrNull()?.ShowGlobalView(false);
                break;
            case EViewType.EVT_Detail:
                cpUI.OrNull()?.ShowDetailView(false);
                break;
        }
    }

    private Vector3 WayTo(Transform camera, Vector3 goal) =>
        m_bMoveForward || goal == camera.Position ? camera.Forward : Vector3.Normalize(goal - camera.Position);

    private IEnumerator Push(Transform camera, Vector3 way, Vector3 goal)
    {
        m_motionBlur.OrNull()?.Enabled = true;
        yield return Glide(camera, m_bMoveForward ? camera.Position + (way * m_fCamStartDist) : goal, m_fCamStartDuration);
        m_motionBlur.OrNull()?.Enabled = false;
    }

    /// <summary>Swings back from a place and forth again, less each time.</summary>
    private IEnumerator Bounce(Transform camera, Vector3 way)
    {
        var rest = camera.Position;
        for (var bounce = 1; bounce <= m_iBounceCount; bounce++)
        {
            yield return Glide(camera, rest - (way * m_fBounceDist / bounce), m_fBounceDuration);
            yield return Glide(camera, rest, m_fBounceDuration);
        }

        camera.Position = rest;
    }

    private IEnumerator Glide(Transform camera, Vector3 goal, float seconds)
    {
        var (from, speed) = (camera.Position, Vector3.Zero);
        for (var time = 0f; time < seconds;)
        {
            time += FrameTime.Delta;
            camera.Position = m_bSmoothDampDetail
                ? Ways.Settle(camera.Position, goal, ref speed, seconds, FrameTime.Delta)
                : Vector3.Lerp(from, goal, Math.Clamp(time / seconds, 0, 1));
            yield return null;
        }
    }
}
