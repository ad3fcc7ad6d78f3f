using System.Numerics;
using Engine;

namespace Widgets;

/// <summary>
/// A model or effect that a panel draws among its widgets, at a depth of its own and inside the panel's clip region.
/// </summary>
public class UICustomWidget : Component
{
    private const string CopyMark = "[WKit] ";

    // Seconds after which a window has faded in.
    private const float EntranceTakes = 1;
    private const float HalfSeen = 0.5f;

    /// <summary>The shader property ids, which the materials look up by name.</summary>
    public static int ClipRange0 = -1, ClipArgs0 = -1, PanelMatrix = -1;

    private static readonly string[] _properties = ["_ClipRange0", "_ClipArgs0", "_PanelMatrix"];

    [Layout] private int mDepth;

    /// <summary>Stop at the nearest clipping panel; otherwise the outermost one clips.</summary>
    [Layout] public bool ClippingBreak;

    private bool mStarted;
    private bool mSetRenderQueue;
    private int mRenderQueueCount;
    private int mClipCount;
    private bool mTextureClip;
    private RenderQueueSetter[] mSetRenderQueueComponent = [];

    /// <summary>Kept from the screen while what they belong to fades in: materials don't fade with it.</summary>
    private Drawable[] _waiting = [];
    private float _shownSince;

    private SceneObject? mGo;
    private Transform? mTrans;

    /// <summary>The materials that belong to this widget alone.</summary>
    public List<Material> mMtls { get; } = [];

    public int mRenderQueue { get; private set; }

    public UIDrawPanel? panel { get; private set; }

    public SceneObject ShownObject => mGo ??= Owner;

    public Transform ShownTransform => mTrans ??= Transform;

    public int depth
    {
        get => mDepth;
        set
        {
            if (mDepth == value)
            {
                return;
            }

            panel?.RemoveCustomWidget(this);
            mDepth = value;
            mSetRenderQueue = false;
            panel?.AddCustomWidget(this);
            panel?.RebuildAllDrawCalls();
        }
    }

    /// <summary>By depth, then by age.</summary>
    public static int CompareCustomWidget(UICustomWidget? a, UICustomWidget? b)
    {
        if (ReferenceEquals(a, b) || a == null || b == null)
        {
            return 0;
        }

        return a.mDepth != b.mDepth ? a.mDepth.CompareTo(b.mDepth) : a.Id < b.Id ? -1 : 1;
    }

    /// <summary>
    /// The panel that draws it. One is looked for, or made, only once the widget has started and while it is active.
    /// </summary>
    public UIDrawPanel? CreatePanel()
    {
        if (mStarted && panel is null && Enabled && Owner.ActiveInScene)
        {
            panel = UIDrawPanel.Find(ShownTransform, true);
            if (panel is not null)
            {
                panel.AddCustomWidget(this);
                CheckLayer();
            }
        }

        return panel;
    }

    public void RemoveFromPanel()
    {
        panel?.RemoveCustomWidget(this);
        panel = null;
        mMtls.Clear();
        mSetRenderQueueComponent = [];
        mSetRenderQueue = false;
    }

    /// <summary>Takes the panel's layer; the objects below keep theirs.</summary>
    public void CheckLayer()
    {
        if (panel is not null && panel.Owner.Layer != ShownObject.Layer)
        {
            ShownObject.Layer = panel.Owner.Layer;
        }
    }

    public bool IsRenderQueueSet() => mSetRenderQueue;

    public void ClearSetRenderQueueState() => mSetRenderQueue = false;

    public int GetRenderQueueCount() => mRenderQueueCount;

    public void SetRenderQueue(int renderQueue)
    {
        mRenderQueue = renderQueue;
        mSetRenderQueue = true;
        foreach (var material in mMtls)
        {
            material.Queue = renderQueue;
        }

        mRenderQueueCount = 1;
        foreach (var setter in mSetRenderQueueComponent)
        {
            setter.SetRenderQueueBase(renderQueue);
        }

        mRenderQueueCount += mSetRenderQueueComponent.Length;
    }

    /// <summary>Gives every drawable below its own materials, in the variant that suits the panel's clipping.</summary>
    public virtual void OnInit()
    {
        mMtls.Clear();
        mSetRenderQueue = false;
        // The copies depend on the clipping, so the panel has to be known first.
        CreatePanel();
        mClipCount = panel?.ClipLevels ?? 0;
        mRenderQueueCount = 0;
        var drawables = Owner.GetAllBelow<Drawable>(true).Where(d => d is not UIDrawPanel).ToArray();
        foreach (var drawable in drawables)
        {
            mRenderQueueCount += drawable.SharedMaterials.Length;
            drawable.SharedMaterials = [.. drawable.SharedMaterials.Select(_CreateMaterial).OfType<Material>()];
        }

        mSetRenderQueueComponent = Owner.GetAllBelow<RenderQueueSetter>(true);
        foreach (var setter in mSetRenderQueueComponent)
        {
            setter.ResetData();
        }

        foreach (var drawable in drawables)
        {
            mMtls.AddRange(drawable.Materials.OfType<Material>());
        }

        OnStart();
    }

    public virtual void OnStart() => CreatePanel();

    /// <summary>Hands the region of a clipping panel to the materials.</summary>
    public void SetClipping(UIDrawPanel by, Vector4 clipRange, Vector2 softness, float angle)
    {
        var sharpness = new Vector2(softness.X > 0 ? clipRange.Z / softness.X : 1000,
            softness.Y > 0 ? clipRange.W / softness.Y : 1000);
        var (sin, cos) = MathF.SinCos(-angle * MathF.PI / 180);
        var range = new Vector4(-clipRange.X / clipRange.Z, -clipRange.Y / clipRange.W, 1 / clipRange.Z, 1 / clipRange.W);
        foreach (var material in mMtls)
        {
            material.SetMatrix(_properties[2], by.Transform.ToLocal);
            material.SetVector(_properties[0], range);
            material.SetVector(_properties[1], new Vector4(sharpness, sin, cos));
        }
    }

    protected override void OnCreated()
    {
        mStarted = false;
        (mGo, mTrans) = (Owner, Transform);
        if (ClipRange0 < 0)
        {
            (ClipRange0, ClipArgs0, PanelMatrix) = (0, 1, 2);
        }
    }

    protected override void OnSwitchedOn()
    {
        _shownSince = FrameTime.Now;
        if (mStarted)
        {
            OnInit();
        }
    }

    protected override void OnFirstFrame()
    {
        mSetRenderQueue = false;
        mStarted = true;
        OnInit();
    }

    protected override void OnSwitchedOff()
    {
        RemoveFromPanel();
        mRenderQueueCount = 0;
    }

    protected override void OnDestroyed() => RemoveFromPanel();

    protected override void OnAfterFrame()
    {
        if (panel is null)
        {
            return;
        }

        WaitForFade();
        if (panel.ClipLevels != mClipCount || mTextureClip != (panel.ClipKind == UIDrawPanel.Clip.TextureMask))
        {
            OnInit();
        }

        for (var p = panel; p is not null; p = p.PanelAbove)
        {
            if (!p.IsClipping)
            {
                continue;
            }

            var region = p.ShiftedClipArea;
            SetClipping(p, region with { Z = region.Z / 2, W = region.W / 2 }, p.SoftEdge, 0);
            if (ClippingBreak)
            {
                return;
            }
        }
    }

    private void WaitForFade()
    {
        var waits = FrameTime.Now - _shownSince < EntranceTakes && UIDrawPanel.AlphaAbove(ShownTransform) < HalfSeen && IsFadingIn();
        if (waits && _waiting.Length == 0)
        {
            _waiting = [.. Owner.GetAllBelow<Drawable>().Where(static drawable => drawable.Enabled)];
            Array.ForEach(_waiting, static drawable => drawable.Enabled = false);
        }
        else if (!waits && _waiting.Length > 0)
        {
            foreach (var drawable in _waiting.Where(static drawable => drawable != null))
            {
                drawable.Enabled = true;
            }

            _waiting = [];
        }
    }

    private bool IsFadingIn()
    {
        for (var above = ShownTransform.Parent; above is not null; above = above.Parent)
        {
            if (above.Owner.Get<TweenFade>() is { Enabled: true })
            {
                return true;
            }
        }

        return false;
    }

    private Material? _CreateMaterial(Material? prevMtl)
    {
        if (prevMtl == null || prevMtl.Shader == null)
        {
            EngineLog.Error("Material is NULL in UICustomWidget _CreateMaterial");
            return null;
        }

        mTextureClip = false;
        var shader = prevMtl.Shader;
        var name = shader.Name.StartsWith("Hidden/", StringComparison.Ordinal) ? shader.Name["Hidden/".Length..] : shader.Name;
        if (panel is { ClipKind: UIDrawPanel.Clip.TextureMask })
        {
            EngineLog.Error("UICustomWidget _CreateMaterial using TextureMask clipping UnImplemented");
            mTextureClip = true;
        }
        else if (mClipCount != 0)
        {
            if (mClipCount > 1)
            {
                EngineLog.Warning("UICustomWidget ClipCount > 1, only the first clip will take effect");
            }

            // A material that was copied for clipping before carries the mark of the variant already.
            var plain = name.EndsWith(" 1", StringComparison.Ordinal) ? name[..^2] : name;
            shader = PanelShaders.Find($"Hidden/{plain} 1") ?? PanelShaders.Find(plain + " 1") ?? shader;
        }

        return new Material(prevMtl)
        {
            Name = prevMtl.Name.StartsWith(CopyMark, StringComparison.Ordinal) ? prevMtl.Name : CopyMark + prevMtl.Name,
            Shader = shader,
        };
    }
}
