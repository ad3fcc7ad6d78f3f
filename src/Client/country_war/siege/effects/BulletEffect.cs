/*
 * Drives a stone along the path of its CurveAnimAffector. Init must come first, since it loads the
 * object and fetches the controller that the other methods set up. Until TriggerStart each Update
 * puts the stone back on the arm; after it, Update lets the path run. On arrival the controller
 * calls _Reset, which leaves a mark, hides the stone and raises m_kArriveEvent. Unless m_isLoop is
 * set, the stone then rests until Start or SetSrcDst allows it again.
 */
using System.Numerics;
using Engine;

namespace Client;

/// <summary>A catapult's stone: rides with the arm, flies when it is released, and leaves a mark where it lands.</summary>
public class BulletEffect(string res, float duration, bool fixPos) : EffectBase
{
    private const float CameraWaits = 0.3f;
    private const float CameraFallsBack = 100;
    private const float GroundLimit = 2;

    public delegate void OnBulletArrived(Vector3 pos);

    public string m_res = res;
    public float m_duration = duration;

    /// <summary>Where it is launched.</summary>
    public Transform? m_attachPos;
    public SceneObject? m_obj;
    public CurveAnimAffector? m_controller;
    public bool m_fixPos = fixPos;
    public bool m_isLoop;
    public bool m_isAllowed = true;

    /// <summary>To be seen before it flies.</summary>
    public bool m_showAlways = true;
    public bool m_cameraFollow;
    public SceneObject? m_wallDecal;
    public SceneObject? m_groundDecal;
    public float m_decalX = 0.5f;
    public float m_yScale = 1;

    public event OnBulletArrived? m_kArriveEvent;

    public override bool Init()
    {
        m_isTriggered = false;
        m_obj = EffectStateMachine.Hidden(m_res);
        if (m_obj == null)
        {
            return false;
        }

        m_controller = m_obj.Get<CurveAnimAffector>();
        if (m_controller != null)
        {
            m_controller.m_yCurveScale *= m_yScale;
            m_controller.m_duration = m_duration;
            m_controller.Pause();
            // The end of the flight is known only through this callback.
            m_controller.m_kOnArrived = _Reset;
        }

        return m_inited = true;
    }

    public override void Start()
    {
        base.Start();
        m_isAllowed = true;
        if (m_controller != null)
        {
            Show(m_showAlways);
            if (m_attachPos != null)
            {
                m_controller.m_start = m_attachPos.Position;
            }
        }
    }

    public override void SetSrcDst(Transform? src, Vector3 dst, Bounds bound)
    {
        m_isAllowed = true;
        // A joint set by AttachTo takes precedence over src. Without a controller or a starting
        // point no path is laid.
        if (m_controller != null && (m_attachPos.OrNull() ?? src.OrNull()) is { } from)
        {
            m_controller.m_start = from.Position;
            m_controller.SetDest(dst);
        }
    }

    public override void AttachTo(Transform? trm)
    {
        m_attachPos = trm;
        if (m_controller != null && trm != null)
        {
            m_controller.Transform.Position = m_controller.m_start = trm.Position;
            Show(m_showAlways);
        }
    }

    public override void OnStarted()
    {
        base.OnStarted();
        AttachTo(m_attachPos);
        // AttachTo shows the stone only when it has a joint; this covers a stone without one.
        Show(m_showAlways);
    }

    public override bool Update(float dTime)
    {
        // Calls GoOn and not the base Update, which would refuse to run before the release, when
        // the stone must already follow the arm.
        if (!m_isAllowed || !GoOn(dTime))
        {
            return false;
        }

        if (!m_isTriggered)
        {
            // Stops at the release, or the stone would be pulled back to the arm in each frame.
            AttachTo(m_attachPos);
        }

        // Counted from the start of the effect, not from the release. With a duration of 0.7, no
        // delay and 0.65 s gone, flown is 0.35 and the camera stands 50 units behind the stone.
        var flown = m_tickedTime - m_delayedTime - CameraWaits;
        if (m_cameraFollow && flown > 0 && m_obj != null && Camera.Main.OrNull() is { } camera)
        {
            camera.Transform.Position = m_obj.Transform.Position
                - (camera.Transform.Forward * (CameraFallsBack * flown / m_duration));
        }

        if (m_isTriggered && m_controller != null)
        {
            Show(true);
            m_controller.Resume();
        }

        return true;
    }

    public override void Finish()
    {
        base.Finish();
        m_obj.OrNull()?.SetActive(false);
        m_controller.OrNull()?.Pause();
    }

    public override void Pause()
    {
        base.Pause();
        m_controller.OrNull()?.Pause();
    }

    public override void Fini()
    {
        Scenes.Destroy(m_obj);
        Scenes.Destroy(m_wallDecal);
        Scenes.Destroy(m_groundDecal);
    }

    private static void Mark(SceneObject? mark, Vector3 place)
    {
        if (mark != null)
        {
            mark.Transform.Position = place;
            // Off and on again, so that a mark still active from an earlier landing is enabled
            // anew.
            mark.SetActive(false);
            mark.SetActive(true);
        }
    }

    // The path sets off whenever its object is switched on.
    private void Show(bool isShown)
    {
        // Only ever switches on: a false argument leaves the stone as it is, and hiding is done by
        // Finish and _Reset.
        if (isShown && m_obj.OrNull() is { Active: false } stone && m_controller != null)
        {
            stone.SetActive(true);
            m_controller.Pause();
        }
    }

    private void _Reset()
    {
        (m_started, m_isTriggered, m_isAllowed) = (false, false, m_isLoop);
        if (m_controller == null || m_attachPos == null)
        {
            return;
        }

        var place = m_controller.Transform.Position;
        // A target higher than 2 counts as the wall and is marked at the target itself; a lower
        // one is marked where the stone came down.
        if (m_controller.m_dst.Y > GroundLimit)
        {
            Mark(m_wallDecal, m_controller.m_dst);
        }
        else
        {
            Mark(m_groundDecal, place);
        }

        // A looping stone waits out its delay again from zero.
        m_tickedTime = 0;
        m_obj.OrNull()?.SetActive(false);
        m_controller.Pause();
        // Raised last, so a handler that starts the next shot does not have its changes undone by
        // the reset.
        m_kArriveEvent?.Invoke(place);
    }
}
