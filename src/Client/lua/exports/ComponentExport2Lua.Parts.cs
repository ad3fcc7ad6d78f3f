using System.Numerics;
using Client;
using Engine;
using Lua;
using Widgets;

namespace Script;

public static partial class ComponentExport2Lua
{
    private const float FarthestPick = 100000;

    public static void AddBoxCollider(in LuaArguments a)
    {
        if (a.Find<SceneObject>(1) is not { } owner)
        {
            return;
        }

        var size = a.Vector(2);
        var collider = owner.Add<BoxCollider>();
        collider.Size = size.Y > 0 ? size : new Vector3(0.5f, 1, 0.5f) / owner.Transform.LocalScale.X;
        collider.Centre = a.Vector(5);
    }

    public static void SetBoxColliderSize(in LuaArguments a) => a.Find<BoxCollider>(1)?.Size = a.Vector(2);

    public static void SetBoxColliderCenter(in LuaArguments a) => a.Find<BoxCollider>(1)?.Centre = a.Vector(2);

    public static int AddCapsuleCollider(in LuaArguments a)
    {
        if (a.Find<SceneObject>(1) is not { } owner)
        {
            return 0;
        }

        var unit = 1 / owner.Transform.LocalScale.X;
        var collider = owner.Add<CapsuleCollider>();
        collider.Radius = a.Float(2) * unit;
        collider.Height = a.Float(3) * unit;
        collider.Centre = a.Vector(4) * unit;
        return a.Return(collider);
    }

    public static void AddColliderAndRigidbody(in LuaArguments a)
    {
        var owner = a.Get<SceneObject>(1);
        owner.Add<BoxCollider>().IsTrigger = true;
        var body = owner.Add<Body>();
        body.Gravity = false;
        body.Kinematic = true;
    }

    public static void SetNavMeshAgentEnabled(in LuaArguments a) => Agent(a)?.Enabled = a.Bool(2);

    public static void NavAgentStop(in LuaArguments a) => Agent(a)?.Stopped = true;

    public static void NavAgentResume(in LuaArguments a) => Agent(a)?.Stopped = false;

    public static void SetNavMeshAgentDest(in LuaArguments a) => Agent(a)?.Destination = a.Vector(2);

    public static int GetNavMeshAgentDest(in LuaArguments a) => a.ReturnNumbers(Agent(a)?.Destination);

    public static int IsCloseToNavDst(in LuaArguments a)
    {
        if (Agent(a) is not { } agent)
        {
            return 0;
        }

        var (place, distance) = (agent.Transform.Position, a.Float(2));
        return a.ReturnAll(Vector3.DistanceSquared(agent.Destination, place) < distance * distance, place.X, place.Y, place.Z);
    }

    /// <summary>Layer 0 stands for all that can usually be hit.</summary>
    public static int GetScreenRayHit(in LuaArguments a)
    {
        if (Camera.Main.OrNull() is not { } camera)
        {
            return 0;
        }

        var ray = camera.ScreenRay(new Vector3(Pointer.Position, 0));
        var layer = a.Int(1);
        var met = layer == 0 ? Casts.First(ray, out var hit) : Casts.First(ray, out hit, FarthestPick, 1 << layer);
        return met ? a.ReturnAll(hit.Collider.Owner, hit.Point) : 0;
    }

    public static int GetWorldPosByMouse(in LuaArguments a) =>
        a.Find<Camera>(1) is { } camera
            && Casts.First(camera.ScreenRay(new Vector3(Pointer.Position, 0)), out var hit, FarthestPick, 1 << a.Int(2))
            ? a.Return(hit.Point)
            : 0;

    public static void SetUIWidgetAlpha(in LuaArguments a) =>
        a.Get<SceneObject>(1).Get<UIWidgetAlphaCtrl>()?.m_fAlpha = a.Float(2);

    public static void RefreshWidgetAlpha(in LuaArguments a) => a.Get<SceneObject>(1).Get<UIWidgetAlphaCtrl>()?.Refresh();

    public static void ResumeAllParticle(in LuaArguments a)
    {
        foreach (var emitter in a.Find<SceneObject>(1)?.GetAllBelow<Emitter>(true) ?? [])
        {
            emitter.Play();
        }
    }

    public static void PlayTweener(in LuaArguments a)
    {
        if (a.Find<UITween>(1) is not { } tween)
        {
            return;
        }

        if (a.Bool(2))
        {
            tween.PlayForward();
        }
        else
        {
            tween.PlayBackward();
        }
    }

    public static void MotionByBezierCurve(in LuaArguments a) => a.Get<BezierCurve>(1).Run(a.Bool(2), false, false);

    private static WalkAgent? Agent(in LuaArguments a) => a.Get<SceneObject>(1).Get<WalkAgent>();
}
