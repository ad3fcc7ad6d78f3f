using System.Numerics;
using Client;
using Engine;
using Lua;

namespace Script;

public static partial class ComponentExport2Lua
{
    public static int GetMainCameraPos(in LuaArguments a) => a.ReturnNumbers(Camera.Main.OrNull()?.Transform.Position);

    /// <summary>Where the main camera's look meets the ground.</summary>
    public static int GetMainCameraFocalPos(in LuaArguments a) =>
        a.ReturnNumbers(Camera.Main.OrNull() is { } camera ? MotorTools.CalFocalPos(camera, 0) : null);

    public static void SetMainCameraEnable(in LuaArguments a) =>
        Scenes.FindTagged("MainCamera")?.Get<Camera>()?.Enabled = a.Bool(1);

    public static void SetParent(in LuaArguments a) => MotorTools.AddChild(a.Get<SceneObject>(2), a.Get<SceneObject>(1));

    public static void SetPosition(in LuaArguments a) => Place(a).LocalPosition = a.Vector(2);

    public static void SetGlobalPosition(in LuaArguments a) => Place(a).Position = a.Vector(2);

    public static int GetLocalPosition(in LuaArguments a) => a.ReturnNumbers(Place(a).LocalPosition);

    public static int GetPosition(in LuaArguments a) => a.ReturnNumbers(a.Find<SceneObject>(1)?.Transform.Position);

    public static void SetTargetPosition(in LuaArguments a) =>
        Place(a).Position = a.Get<SceneObject>(2).Transform.Position * a.Float(3);

    public static void SetLocalPosAndDir(in LuaArguments a)
    {
        if (a.Find<SceneObject>(1) is { } thing)
        {
            thing.Transform.Position = a.Vector(2);
            thing.Transform.Rotation = Geo.Facing(a.Vector(5));
        }
    }

    public static void SetRotation(in LuaArguments a) => Place(a).LocalEuler = a.Vector(2);

    public static void SetLocalEulerAngle(in LuaArguments a) => SetRotation(a);

    public static void SetGlobalRotation(in LuaArguments a) => Place(a).Rotation = Geo.FromEuler(a.Vector(2));

    public static int GetLocalEulerAngles(in LuaArguments a) => a.ReturnNumbers(a.Find<SceneObject>(1)?.Transform.LocalEuler);

    public static void Rotate(in LuaArguments a) => Place(a).Turn(a.Vector(2));

    public static void AdjustSrcOrientationToTargart(in LuaArguments a) =>
        MotorTools.AdjustSrcOrientationToTargart(Place(a), a.Get<SceneObject>(2).Transform);

    public static void SetScale(in LuaArguments a) => Place(a).LocalScale = a.Vector(2);

    public static void SetScaleByRate(in LuaArguments a) => a.Find<SceneObject>(1)?.Transform.LocalScale *= a.Float(2);

    public static void SetSize(in LuaArguments a) => Place(a).LocalScale = new Vector3(a.Float(2), a.Float(3), 0);

    public static void SetSiblingIndex(in LuaArguments a) => Place(a).SiblingIndex = a.Int(2);

    /// <summary>Turns and scales an offset into the world, without the place itself.</summary>
    public static int GetWorldPosFromLocal(in LuaArguments a) =>
        a.Return(Vector3.TransformNormal(a.Vector(2), a.Get<Transform>(1).ToWorld));

    public static int GetPositionOffsetNormalized(in LuaArguments a)
    {
        var offset = a.Get<Transform>(2).Position - a.Get<Transform>(1).Position;
        return a.Return(offset == Vector3.Zero ? offset : Vector3.Normalize(offset));
    }

    public static int GetRandomPositionAroundTarget(in LuaArguments a) =>
        a.ReturnNumbers(MotorTools.GetRandomPositionAroundTarget(Place(a), a.Float(2)));

    private static Transform Place(in LuaArguments a) => a.Get<SceneObject>(1).Transform;
}
