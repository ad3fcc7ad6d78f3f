using System.Collections;
using Engine;
using Widgets;

namespace Client;

/// <summary>The screen in front of a scene change: a picture, a tip and a bar that follows the loading.</summary>
public class UILoading : Component
{
    private const int Loading_Sprite_Length = 926;
    private const float Whole = 0.999999f;

    /// <summary>Seconds that a loaded scene may take to report that it is set up.</summary>
    private const float LongestSetUp = 30;

    [Layout] public SceneObject m_kFullScreenCollider;
    [Layout] public UILabel m_kPercent;
    [Layout] public UIPicture m_kTexBg;
    [Layout] public SceneObject m_kTexShadow;
    [Layout] public UILabel m_kLabContent;
    [Layout] public UISprite m_kSpriteFront;
    [Layout] public SceneObject m_kObjFx;
    [Layout] public SceneObject m_kObjProgressParent;
    [Layout] public SceneObject m_kMainPanel;

    /// <summary>The bar takes at least this many seconds.</summary>
    [Layout] public float m_fBaseTime = 0.0001f;

    private float m_fStartTime;
    private float m_fRealLoadingPercent;
    private float _loadedAt;
    private bool m_bFinish;

    private float Passed => Math.Abs(FrameTime.Now - m_fStartTime) / m_fBaseTime;

    /// <summary>Sets the screen up for another load.</summary>
    public void SetType(int nType)
    {
        _ = nType;
        InitUI();
        if (SYSInfoSystem.Instance().IsHideAllThingsAboutProgress())
        {
            HideAllThingsAboutProgress();
        }
    }

    public void OnMSGLevelLoadedPercent(float fPercent)
    {
        DebugEx.Log($"OnMSGLevelLoadedPercent {fPercent}");
        m_fRealLoadingPercent = Math.Min(fPercent, 1);
    }

    public void OnDestroyLoading() => Game.Instance()!.ClearLoadingObject();

    /// <summary>A tap after the end closes at once.</summary>
    public void OnClose(SceneObject go) => DoFinish();

    public void DoFinish()
    {
        if (m_bFinish)
        {
            m_bFinish = false;
            Game.Instance()!.ClearLoadingObject();
        }
    }

    public IEnumerator LoadingFinish()
    {
        GameLoop.Post(Rehearsal.PlayOnce);

        // One wait, so that the slow first frame of the scene counts in full.
        yield return new WaitRealSeconds(0.7f);
        DoFinish();
    }

    protected override void OnCreated()
    {
        this.Listen<float>(MessageName.MN_LevelLoadedPercent, OnMSGLevelLoadedPercent);
        this.Listen(MessageName.MN_DestroyLoading, OnDestroyLoading);
    }

    protected override void OnFirstFrame() => UIEventListener.Get(m_kFullScreenCollider).onClick = OnClose;

    protected override void OnEveryFrame()
    {
        if (Passed > 1 && m_fRealLoadingPercent >= Game.LOAD_SCENE_RATIO)
        {
            Game.Instance()!.ActivateSceneInitObject();
        }
    }

    // The scene's set-up may have reported its end in this very frame, whose drawing is the slowest of all.
    protected override void OnAfterFrame()
    {
        // Its first pictures are made behind this screen, but only once all of it is there.
        Camera.SceneHidden = !m_bFinish && m_fRealLoadingPercent is > 0 and < Whole;
        if (m_bFinish)
        {
            return;
        }

        // Should the set-up have failed, then what there is of the scene is better than this screen for ever.
        _loadedAt = m_fRealLoadingPercent < Game.LOAD_SCENE_RATIO ? FrameTime.RealNow : _loadedAt;
        if (m_fRealLoadingPercent < Whole && FrameTime.RealNow - _loadedAt > LongestSetUp)
        {
            DebugEx.LogError($"The scene stays at {m_fRealLoadingPercent:P0} and is shown as it is");
            m_fRealLoadingPercent = 1;
        }

        var shown = Math.Min(Passed, m_fRealLoadingPercent);
        if (m_fRealLoadingPercent >= Whole && Passed > 1)
        {
            m_bFinish = true;
            RunRoutine(nameof(LoadingFinish));
            Game.Instance()!.ActivateSceneInitObject();
            shown = 1;
        }

        m_kPercent.text = $"{ConstString.Lan("UI_Buzhen_Notice05")}{(int)(shown * 100)} % ";
        var bar = m_kSpriteFront.Transform;
        bar.LocalScale = new(shown, 1, 1);
        m_kObjFx.Transform.LocalPosition =
            m_kObjFx.Transform.LocalPosition with { X = (shown * Loading_Sprite_Length) + bar.LocalPosition.X };
    }

    protected override void OnDestroyed()
    {
        Camera.SceneHidden = false;
        Game.Instance()?.ActivateSceneInitObject();
    }

    private void InitUI()
    {
        var hub = SYSInfoSystem.Instance();
        m_kLabContent.text = hub.GetLoadingDesc();
        RenderUtility.LoadUITexture(m_kTexBg, $"UI/Bg/bg_NewLoading0{hub.GetLoadingIndex()}_Tex",
            RenderUtility.MATERIALTYPE.MT_UNLIT_TRANSPARENT_COLORED, "UI/Bg/Transparent", true);
        hub.AdjustBackgroundImage(m_kTexShadow);
        hub.AdjustBackgroundImage(m_kTexBg.Owner);
        m_kSpriteFront.width = Loading_Sprite_Length;
        m_kSpriteFront.Transform.LocalScale = default;
        m_fStartTime = FrameTime.Now;
        _loadedAt = FrameTime.RealNow;
        m_fRealLoadingPercent = 0;
        m_bFinish = false;
    }

    private void HideAllThingsAboutProgress() => m_kObjProgressParent.SetActive(false);
}
