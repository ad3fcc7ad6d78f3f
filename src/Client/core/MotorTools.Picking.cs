using System.Numerics;
using Engine;
using Widgets;

namespace Client;

public static partial class MotorTools
{
    private const float PickReach = 100;
    private const float NearestStand = 0.7f;

    /// <summary>The point of the given layer under the finger.</summary>
    public static bool GetPickByNavMesh(out Vector3 kPick, EnumDefines.ELayer pickLayer)
    {
        kPick = Vector3.Zero;
        if (PointerRay() is not { } ray || !Casts.First(ray, out Hit hit, PickReach, 1 << (int)pickLayer))
        {
            return false;
        }

        kPick = hit.Point;
        return true;
    }

    /// <summary>The point at the given height under the finger.</summary>
    public static bool GetPickByPlane(out Vector3 kPick, float planeHeight)
    {
        kPick = Vector3.Zero;
        if (PointerRay() is not { } ray || !ray.MeetsPlane(new Vector3(0, planeHeight, 0), Vector3.UnitY, out float distance))
        {
            return false;
        }

        kPick = ray.At(distance);
        return true;
    }

    /// <summary>Where the camera looks at the given height.</summary>
    public static Vector3 CalFocalPos(Camera camera, float yPlaneHeight) =>
        FocalPos(camera.Transform.Position, camera.Transform.Forward, yPlaneHeight);

    public static Vector3 CalFocalPos(Vector3 pos, Vector3 eulerRot, float yPlaneHeight) =>
        FocalPos(pos, Vector3.Transform(Vector3.UnitZ, Geo.FromEuler(eulerRot)), yPlaneHeight);

    /// <summary>The place on the line of sight through the focal point that lies higher by the offset.</summary>
    public static Vector3 CalPosByFocalPos(Transform trans, Vector3 focalPos, float planeOffset) =>
        focalPos + trans.Forward * (planeOffset / trans.Forward.Y);

    /// <summary>A place in front of the target from which the player can talk to it.</summary>
    public static Vector3 GetRandomPositionAroundTarget(Transform target, float fValidNpcInteractDistance)
    {
        float ahead = Chance.Range(0.5f, 1f);
        float left = Chance.Range(0f, 1f);
        float right = Chance.Range(0f, 1f);
        Vector3 way = target.DirectionToWorld(new Vector3(right - left, 0, ahead));
        return target.Position + way * Chance.Range(NearestStand, fValidNpcInteractDistance - 0.1f);
    }

    /// <summary>The same around a point on the ground, up to half the angle to either side of the heading.</summary>
    public static Vector3 GetRandomPositionFromPoint(
        Vector3 pointPos, Vector3 orientation, float angle, float radius, float fValidNpcInteractDistance)
    {
        float heading = MathF.Atan2(orientation.X, orientation.Z) + Chance.Range(-angle / 2, angle / 2) * MathF.PI / 180;
        float distance = Chance.Range(NearestStand, fValidNpcInteractDistance - 0.1f);
        return new Vector3(pointPos.X + MathF.Sin(heading) * distance, 0, pointPos.Z + MathF.Cos(heading) * distance);
    }

    public static float GetHorizontalDistance(Vector3 from, Vector3 to) => new Vector2(from.X - to.X, from.Z - to.Z).Length();

    /// <summary>Turns the source about its height axis toward the target.</summary>
    public static void AdjustSrcOrientationToTargart(Transform srcTran, Transform targetTrans)
    {
        Vector3 way = targetTrans.Position - srcTran.Position;
        float angle = way is { X: 0, Z: 0 } ? 0 : MathF.Acos(way.Z / new Vector2(way.X, way.Z).Length()) * 180 / MathF.PI;
        srcTran.LocalEuler = srcTran.LocalEuler with { Y = way.X > 0 ? angle : 360 - angle };
    }

    /// <summary>Where a place in the world stands under the root of the screens.</summary>
    public static Vector3 TransformToUIPos(UIScreenRoot? mRoot, Camera? cam, Vector3 pos)
    {
        if (mRoot == null || cam is not { IsDestroyed: false, Enabled: true })
        {
            return pos;
        }

        Vector3 middle = new(View.Width / 2, View.Height / 2, 0);
        return (cam.WorldToScreen(pos) - middle) * mRoot.UnitsPerPixel;
    }

    private static Vector3 FocalPos(Vector3 from, Vector3 forward, float height) =>
        from + forward * ((from.Y - height) / -forward.Y);

    private static Ray? PointerRay() => Camera.Main.OrNull()?.ScreenRay(new Vector3(Pointer.Position, 0));
}
