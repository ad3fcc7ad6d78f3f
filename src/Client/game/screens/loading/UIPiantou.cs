using System.Collections;
using Engine;
using Widgets;

namespace Client;

/// <summary>A splash that stays until the expansion files are checked and the platform SDK is ready.</summary>
public class UIPiantou : Component
{
    private const float LeastSeconds = 2;

    [Layout] public SceneObject m_kSplashRoot;
    [Layout] public UIPicture m_kSplashTexture;

    public void _LoadLoginScene()
    {
        m_kSplashRoot.SetActive(false);
        Scenes.Destroy(m_kSplashRoot);
    }

    protected override void OnFirstFrame() => RunRoutine(Show());

    private IEnumerator Show()
    {
        if (TVG.ResourceMgr.SyncLoadTexture("Splash2_1280x720", false) is { } splash)
        {
            m_kSplashTexture.Texture = splash;
            var width = View.Width * 640f / View.Height;
            m_kSplashTexture.Transform.LocalScale = new(width, width * 720 / 1280, 1);
            yield return new WaitSeconds(LeastSeconds);
        }

        while (!Game._bOBBCheck || !Game.Instance()!.GetSdk()!.Data.IsSdkInited)
        {
            yield return null;
        }

        m_kSplashRoot.SetActive(false);
        _LoadLoginScene();
    }
}
