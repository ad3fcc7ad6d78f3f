using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>The light behind a drawn card: the better the general, the wider and the brighter.</summary>
public class UIQualityLight : Component
{
    private const int FirstWithRays = 3;
    private const int FirstWithSparks = 4;
    private const float SmallestScale = 0.7f;
    private const float ScaleByQuality = 0.13f;

    /// <summary>White, black, silver, gold, diamond, shining star.</summary>
    private static readonly Color[] _tints =
    [
        new(0.85f, 0.82f, 0.75f), new(0.62f, 0.56f, 0.78f), new(0.8f, 0.88f, 1), new(1, 0.78f, 0.3f), new(0.5f, 0.88f, 1),
        new(1, 0.42f, 0.25f),
    ];

    [Layout] public UISprite m_kGlow;
    [Layout] public UISprite m_kRays;
    [Layout] public UISprite m_kSparks;

    public void Show(int quality)
    {
        var step = Math.Clamp(quality, 1, _tints.Length) - 1;
        m_kGlow.color = m_kRays.color = _tints[step];
        m_kRays.Owner.SetActive(quality >= FirstWithRays);
        m_kSparks.Owner.SetActive(quality >= FirstWithSparks);
        Transform.LocalScale = Vector3.One * (SmallestScale + step * ScaleByQuality);
        Owner.Restart();
    }
}
