using System.Collections;
using System.Numerics;
using Engine;

namespace Client;

/// <summary>Takes pictures of the screen for sharing and keeps them by key.</summary>
public class UT_CaptureCamera : Component
{
    private const int TestMask = 256;

    /// <summary>Lies under the windows, whose own ground may be on a layer that the picture leaves out.</summary>
    private static readonly Color _lacquer = new(0.2f, 0.11f, 0.12f);

    private static readonly Dictionary<string, Texture> dic = [];

    public Camera? cam;

    /// <summary>Set it on the running object to take a test picture.</summary>
    [Layout(Optional = true)]
    public bool flag;

    /// <summary>Several windows have one, and those that are hidden take no pictures.</summary>
    private bool IsShown => Owner.ActiveInScene;

    public static Texture? GetCaptureTexture(string key) => dic.GetValueOrDefault(key);

    public void OnRecvCaptureCamera(UT_CaptureCameraParam? param)
    {
        if (param != null && IsShown)
        {
            CaptureCamera(param.go, param.size, param.filename, param.mask, param.key);
        }
    }

    public void CaptureCamera(SceneObject go, Vector2 size, string? filename, int mask, string key) =>
        RunRoutine(Capture(null, mask, GetRect(go.Transform, size), key, FilePath(filename)));

    public void OnRecvCaptureFullScreen(string? filename, int mask, string key, Camera? camera)
    {
        if (IsShown)
        {
            CaptureFullScreen(filename, mask, key, camera);
        }
    }

    public void CaptureFullScreen(string? filename, int mask, string key, Camera? camera) =>
        RunRoutine(Capture(camera, mask, new Rect(0, 0, View.Width, View.Height), key, FilePath(filename)));

    /// <summary>The area in pixels from the upper left corner of the screen.</summary>
    public Rect GetRect(Transform trans, Vector2 size)
    {
        Vector3 place = trans.LocalPosition;
        Vector3 half = new(size / 2, 0);
        Vector3 low = OnScreen(trans, place - half);
        Vector3 extent = OnScreen(trans, place + half) - low;
        trans.LocalPosition = place;
        return new Rect(low.X, View.Height - low.Y - extent.Y, extent.X, extent.Y);
    }

    protected override void OnCreated() => cam = Game.Instance()?.UiCamera.OrNull()?.Get<Camera>();

    protected override void OnFirstFrame()
    {
        this.Listen<UT_CaptureCameraParam>(MessageName.MN_CAPTURE_SCREEN, OnRecvCaptureCamera);
        this.Listen<string, int, string, Camera>(MessageName.MN_CAPTURE_FULLSCREEN, OnRecvCaptureFullScreen);
    }

    protected override void OnEveryFrame()
    {
        if (flag)
        {
            flag = false;
            CaptureFullScreen("capture_test.png", TestMask, "test", null);
        }
    }

    protected override void OnDestroyed()
    {
        foreach (Texture picture in dic.Values)
        {
            Scenes.Destroy(picture);
        }

        dic.Clear();
    }

    private static string FilePath(string? filename) =>
        string.IsNullOrEmpty(filename) ? "" : ScriptFiles.Find(filename);

    private Vector3 OnScreen(Transform trans, Vector3 place)
    {
        trans.LocalPosition = place;
        return cam!.WorldToScreen(trans.Position);
    }

    private IEnumerator Capture(Camera? selfCamera, int mask, Rect rect, string key, string filepath)
    {
        yield return new WaitFrameEnd();
        if ((selfCamera.OrNull() ?? cam.OrNull()) is not { } camera)
        {
            yield break;
        }

        Texture picture = Draw(camera, mask, new PixelRect((int)rect.X, (int)rect.Y, (int)rect.Width, (int)rect.Height));
        if (dic.Remove(key, out Texture? old))
        {
            Scenes.Destroy(old);
        }

        dic[key] = picture;
        if (filepath.Length > 0)
        {
            SafeFile.Write(filepath, picture.ToPng());
        }

        MessageHelper.Broadcast(MessageName.MN_CAPTURE_SCREEN_SUCCESS, key, filepath);
        ScriptMgr.Instance().CallScript("capture_camera_success", key, filepath);
    }

    private static Texture Draw(Camera camera, int mask, PixelRect part)
    {
        RenderTarget target = new(View.Width, View.Height, 0);
        var own = (camera.Target, camera.LayerMask, camera.Clear, camera.Back);
        (camera.Target, camera.LayerMask, camera.Clear, camera.Back) = (target, mask, ClearKind.Color, _lacquer);
        camera.DrawNow();
        (camera.Target, camera.LayerMask, camera.Clear, camera.Back) = own;
        Texture picture = target.Read(part);
        Scenes.Destroy(target);
        return picture;
    }
}
