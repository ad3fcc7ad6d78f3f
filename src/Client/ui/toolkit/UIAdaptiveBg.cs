using Engine;
using Widgets;

namespace Client;

/// <summary>Widens a background to the screen and keeps the decorations at its sides.</summary>
public class UIAdaptiveBg : Component
{
    private const float DesignAspect = 1.775f;

    [Layout] public SceneObject m_kBg;
    [Layout(Optional = true)] public UISprite? m_kSpriteLeft;
    [Layout(Optional = true)] public UISprite? m_kSpriteRight;

    protected override void OnSwitchedOn()
    {
        var width = (int)((float)View.Width / View.Height / DesignAspect * UIScreenRoot.DesignWidth);
        if (m_kBg.OrNull()?.Get<UIWidget>() is { } background)
        {
            background.width = width;
        }

        Move(m_kSpriteLeft, -width / 2f);
        Move(m_kSpriteRight, width / 2f);
    }

    private static void Move(UISprite? decoration, float x)
    {
        if (decoration.OrNull() is { } sprite)
        {
            sprite.Transform.LocalPosition = sprite.Transform.LocalPosition with { X = x };
        }
    }
}
