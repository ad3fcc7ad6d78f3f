using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>Clips move these four numbers, and with them the clip region of the panel on the object.</summary>
public class PanelClippingControl : Component
{
    [Layout] public float m_nCenterX, m_nCenterY, m_nSizeX, m_nSizeY;

    private UIDrawPanel? m_kPanel;

    protected override void OnCreated()
    {
        m_kPanel = Owner.Get<UIDrawPanel>();
        if (m_kPanel != null)
        {
            var region = m_kPanel.ClipArea;
            (m_nCenterX, m_nCenterY, m_nSizeX, m_nSizeY) = (region.X, region.Y, region.Z, region.W);
        }
    }

    protected override void OnEveryFrame()
    {
        if (m_kPanel.OrNull() is { } panel)
        {
            panel.ClipArea = new Vector4(m_nCenterX, m_nCenterY, m_nSizeX, m_nSizeY);
        }
    }
}

/// <summary>Fades the picture on its object in or out; faded out, the object is hidden.</summary>
public class PanelFade : Component
{
    private const float Speed = 4;

    private bool _opening;
    private bool _closing;

    public void SetTextureAlpha(bool flag)
    {
        if (Owner.Get<UIPicture>() is { } picture)
        {
            picture.Alpha = flag ? 0 : 1;
            (_opening, _closing) = (flag, !flag);
        }
    }

    protected override void OnEveryFrame()
    {
        if (!(_opening || _closing) || Owner.Get<UIPicture>() is not { } picture)
        {
            return;
        }

        picture.Alpha = Math.Clamp(picture.Alpha + (_opening ? Speed : -Speed) * FrameTime.Delta, 0, 1);
        if (_opening)
        {
            _opening = picture.Alpha < 1;
        }
        else if (picture.Alpha <= 0)
        {
            _closing = false;
            Owner.SetActive(false);
        }
    }
}

/// <summary>
/// Switches all tap areas of its branch. A request that comes before the object has an area of its own waits for it.
/// </summary>
public class UIPanelSwitch : Component
{
    private readonly List<BoxCollider> colliders = [];
    private bool? _wanted;

    public void SetCollider(bool bEnable)
    {
        _wanted = bEnable;
        TrySwitch();
    }

    public void GetColliders(Transform t) => colliders.AddRange(t.Owner.GetAllBelow<BoxCollider>(true));

    protected override void OnFirstFrame() => GetColliders(Transform);

    protected override void OnEveryFrame() => TrySwitch();

    private void TrySwitch()
    {
        if (_wanted is not { } on || Owner.Get<BoxCollider>() is null)
        {
            return;
        }

        _wanted = null;
        foreach (var area in colliders)
        {
            if (area != null)
            {
                area.Enabled = on;
            }
        }
    }
}

/// <summary>Centres a picture and the text beside it on the object's place.</summary>
public class UICenterItem : Component
{
    private const float TextDrop = -4;
    private const float SmallestText = 10;

    [Layout] public UIPicture m_kIcon;
    [Layout] public UILabel m_kLab;
    [Layout] public float offset;

    protected override void OnFirstFrame()
    {
        if (m_kIcon.OrNull() is not { } icon || m_kLab.OrNull() is not { } label)
        {
            return;
        }

        label.Transform.LocalPosition = new Vector3(offset + icon.width, TextDrop, 0);
        var whole = offset + MathF.Max(SmallestText, label.TextSize.X) + icon.width;
        Transform.LocalPosition = Transform.LocalPosition with { X = -whole / 2 };
    }
}

/// <summary>Lights a hole over a control: the source darkens everything but the place of the target.</summary>
public class UICavern : Component
{
    private const string ShaderName = "MRVM/UICavern";

    [Layout] public UIPicture source;
    [Layout] public UIPicture target;
    [Layout] public float threshold = 0.5f;

    public Material? mat { get; private set; }

    public void DoCavern()
    {
        if (source.OrNull() is not { } dark || target.OrNull() is not { } lit)
        {
            return;
        }

        var (s, t) = (dark.CornersInWorld, lit.CornersInWorld);
        var (width, height) = (s[3].X - s[0].X, s[2].Y - s[3].Y);
        Show(new Vector4((t[0].X - s[0].X) / width, (t[2].X - s[0].X) / width, (t[0].Y - s[0].Y) / height,
            (t[2].Y - s[0].Y) / height));
    }

    /// <summary>Without a hole.</summary>
    public void ResetBg() => Show(default);

    private void Show(Vector4 range)
    {
        mat = mat.OrNull() ?? (TVG.ResourceMgr.FindShader(ShaderName) is { } shader ? new Material(shader) : null);
        if (mat == null || source.OrNull() is not { } dark || target.OrNull() is not { } lit)
        {
            return;
        }

        var (mainTex, sampTex) = (dark.Texture, lit.Texture);
        mat.SetVector("_CavernRange", range);
        mat.MainTexture = mainTex;
        mat.SetTexture("_CavernTex", sampTex);
        mat.SetNumber("_Threshold", threshold);
        dark.material = mat;
        dark.MarkChanged();
    }
}
