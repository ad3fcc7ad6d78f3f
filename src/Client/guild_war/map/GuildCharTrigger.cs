using Engine;
using TVG;

namespace Client;

/// <summary>A figure that fades and goes while somebody is where it stands, and is there again when he has passed.</summary>
public class GuildCharTrigger : Component
{
    public const float MAX_ALPHA = 0.4f;
    public const float FADE_DURATION = 1;

    private const string SeeThrough = "MRVM/Player Custom Alpha";

    private static Shader? m_overrideShader;

    private readonly List<MatShaderPair> m_prevMtls = [];
    private readonly HashSet<Collider> _visitors = [];
    private Drawable[] m_renderers = [];
    private float m_triggerStayTime;

    private readonly record struct MatShaderPair(Material _material, Shader _shader);

    protected override void OnFirstFrame() => m_overrideShader = m_overrideShader.OrNull() ?? ResourceMgr.FindShader(SeeThrough);

    /// <summary>Whoever comes second finds the figure fading already.</summary>
    protected override void OnVisitorEntered(Collider visitor)
    {
        if (!_visitors.Add(visitor) || _visitors.Count > 1 || m_overrideShader.OrNull() is not { } seeThrough)
        {
            return;
        }

        m_renderers = Owner.GetAllBelow<Drawable>();
        foreach (var material in m_renderers.SelectMany(static part => part.Materials).OfType<Material>())
        {
            m_prevMtls.Add(new(material, material.Shader));
            material.Shader = seeThrough;
        }
    }

    protected override void OnVisitorInside(Collider visitor)
    {
        if (m_renderers.Length == 0 || visitor != _visitors.FirstOrDefault())
        {
            return;
        }

        m_triggerStayTime += FrameTime.Delta;
        if (m_triggerStayTime > FADE_DURATION)
        {
            Show(false);
            return;
        }

        foreach (var pair in m_prevMtls)
        {
            pair._material.SetNumber("_Alpha", m_triggerStayTime * MAX_ALPHA / FADE_DURATION);
        }
    }

    protected override void OnVisitorLeft(Collider visitor)
    {
        if (!_visitors.Remove(visitor) || _visitors.Count > 0)
        {
            return;
        }

        foreach (var pair in m_prevMtls)
        {
            pair._material.Shader = pair._shader;
        }

        m_prevMtls.Clear();
        Show(true);
        m_renderers = [];
    }

    private void Show(bool on)
    {
        Array.ForEach(m_renderers, part => part.Enabled = on);
        if (Owner.Get<FakeShadow>() is { } shadow)
        {
            if (on)
            {
                shadow.ShowShadow();
            }
            else
            {
                shadow.HideShadow();
            }
        }

        Owner.Get<ClipPlayer>()?.Enabled = on;
    }
}
