using Engine;

namespace Client;

/// <summary>Resource icons that a widget makes when it first needs one, and keeps.</summary>
public static class UIIcons
{
    /// <summary>Shows the reward on the widget's icon; null when there is no layout for icons.</summary>
    public static UIResIcon? Show(ref UIResIcon? icon, SceneObject? parent, ResData reward)
    {
        if (icon == null)
        {
            icon = Make(parent);
        }

        icon.OrNull()?.SetResData(reward);
        icon.OrNull()?.Owner.SetActive(true);
        return icon.OrNull();
    }

    public static UIResIcon? Make(SceneObject? parent, float scale = 1)
    {
        var icon = SYSInfoSystem.Instance().GetResIcon();
        UIManager.Instance().AddChild(parent, icon?.Owner);
        icon?.SetSceneObjectScale(scale);
        return icon;
    }
}
