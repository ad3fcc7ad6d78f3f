using System.Numerics;
using Engine;

namespace Widgets;

public partial class UILabel
{
    public enum Effect
    {
        None,
        Shadow,
        Outline,
        Fixed,
    }

    /// <summary>A shadow of its own, which goes with an outline.</summary>
    public enum Shadow
    {
        None,
        Simple,
        Complex,
    }

    /// <summary>An outline of its own, which goes with a shadow.</summary>
    public enum Outline
    {
        None,
        Simple,
        Complex,
    }

    public enum GradientType
    {
        Two,
        Three,
    }

    [Layout] private Effect _effectStyle;
    [Layout] private Color _effectColor = Color.Black;
    [Layout] private Vector2 _effectOffset = Vector2.One;
    [Layout] private bool _hasGradient;
    [Layout] private Color _topColor = Color.White;
    [Layout] private Color _bottomColor = new(0.7f, 0.7f, 0.7f);
    [Layout] private Color mGradientMiddle = Color.White;
    [Layout] private int mGradientMiddlePos = 50;
    [Layout] private GradientType mGradientType;

    [Layout] public Shadow mShadowStyle;
    [Layout] public Color mShadowColor = Color.Black;
    [Layout] public Vector2 mShadowDistance = new(1, -1);
    [Layout] public float mShadowFactor = 1;
    [Layout] public Outline mOutlineStyle;
    [Layout] public Color mOutlineColor = Color.Black;
    [Layout] public Vector2 mOutlineDistance = Vector2.One;

    /// <summary>The outline is built first, the shadow second.</summary>
    [Layout] public bool mOutlineBeforeShadow = true;

    /// <summary>The second effect also surrounds the copies of the first.</summary>
    [Layout] public bool mComplex;

    [Layout] public bool mAdaptive;

    /// <summary>The box into which an adaptive label shrinks; 0 for no limit on that axis.</summary>
    [Layout] public int mAdaptiveWidth, mAdaptiveHeight;

    public Effect effectStyle
    {
        get => _effectStyle;
        set => SetLook(ref _effectStyle, value);
    }

    public Color effectColor
    {
        get => _effectColor;
        set => SetLook(ref _effectColor, value);
    }

    public Vector2 EffectOffset
    {
        get => _effectOffset;
        set => SetLook(ref _effectOffset, value);
    }

    /// <summary>Blends from <see cref="TopColor"/> to <see cref="BottomColor"/>, both times the label's colour.</summary>
    public bool HasGradient
    {
        get => _hasGradient;
        set => SetLook(ref _hasGradient, value);
    }

    public Color TopColor
    {
        get => _topColor;
        set => SetLook(ref _topColor, value);
    }

    public Color BottomColor
    {
        get => _bottomColor;
        set => SetLook(ref _bottomColor, value);
    }

    public GradientType applyMiddleGradient
    {
        get => mGradientType;
        set => SetLook(ref mGradientType, value);
    }

    public Color gradientMiddle
    {
        get => mGradientMiddle;
        set => SetWithGradient(ref mGradientMiddle, value);
    }

    /// <summary>Where the middle colour sits, in percent of the height of the letters, from below.</summary>
    public int gradientMiddlePos
    {
        get => mGradientMiddlePos;
        set => SetWithGradient(ref mGradientMiddlePos, value);
    }

    public Color OutlineColor
    {
        get => mOutlineColor;
        set => mOutlineColor = value;
    }

    /// <summary>Shrinks the object so that the label fits its adaptive box.</summary>
    public bool adaptiveSize
    {
        get => mAdaptive;
        set
        {
            if (!value)
            {
                Transform.LocalScale = Vector3.One;
            }

            mAdaptive = value;
            Adapt();
        }
    }

    /// <summary>All copies that are drawn, the text itself last.</summary>
    public List<TextCopy> Copies => mShadowStyle == Shadow.None && mOutlineStyle == Outline.None
        ? TextEffects.Of(_effectStyle, _effectOffset, _effectColor)
        : TextEffects.Of([.. TextEffects.Steps(mShadowStyle, mShadowDistance, mShadowFactor)], mShadowColor,
            [.. TextEffects.Steps(mOutlineStyle, mOutlineDistance)], mOutlineColor, mOutlineBeforeShadow, mComplex);

    private void Adapt()
    {
        if (!mAdaptive || _fitting is not (Fit.GrowBoth or Fit.GrowHeight) || Owner is null)
        {
            return;
        }

        var size = localSize;
        var x = mAdaptiveWidth > 0 && size.X > 0 ? mAdaptiveWidth / size.X : 1;
        var y = mAdaptiveHeight > 0 && size.Y > 0 ? mAdaptiveHeight / size.Y : 1;
        Transform.LocalScale = _text.Length == 0 ? Vector3.One : new Vector3(MathF.Min(x, 1), MathF.Min(y, 1), 1);
    }

    /// <summary>What shows only while the gradient is on.</summary>
    private void SetWithGradient<T>(ref T field, T value)
    {
        if (_hasGradient)
        {
            SetLook(ref field, value);
        }
        else
        {
            field = value;
        }
    }
}
