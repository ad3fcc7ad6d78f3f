using Engine;
using Widgets;

namespace Client;

/// <summary>Makes a background high enough for the text on it.</summary>
public class UIAutoBgScale : Component
{
    [Layout] public float m_fBorderWidth = 6;
    [Layout(Optional = true)] public UISprite? m_kBackground;
    [Layout(Optional = true)] public UILabel? m_kAnchorText;

    /// <summary>From the upper edge of the background to the lower edge of the text, with a border below.</summary>
    public void Rescale()
    {
        if (m_kBackground.OrNull() is not { } background || m_kAnchorText.OrNull() is not { } text)
        {
            return;
        }

        var between = MathF.Abs(background.Transform.LocalPosition.Y - text.Transform.LocalPosition.Y);
        background.height = (int)MathF.Ceiling(between + text.height * text.Transform.LocalScale.Y + m_fBorderWidth);
    }
}

/// <summary>Keeps a line below a text of any height.</summary>
public class UIAutoLine : Component
{
    [Layout] public float m_fInetrval = 5;
    [Layout] public UILabel m_kText;
    [Layout] public SceneObject m_kLine;

    public void RepositionLine()
    {
        if (m_kText.OrNull() is { } text && m_kLine.OrNull() is { } line)
        {
            var place = text.Transform;
            line.Transform.LocalPosition = new(0, place.LocalPosition.Y - place.LocalScale.Y * text.height - m_fInetrval, 0);
        }
    }

    /// <summary>Where the next block starts.</summary>
    public float GetNextAnchor() => Transform.LocalPosition.Y + (m_kLine.OrNull()?.Transform.LocalPosition.Y ?? 0);
}
