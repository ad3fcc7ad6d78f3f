using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>What the guild's screens have in common: they ask, refuse and help.</summary>
internal static class GuildLook
{
    private const int HelpDepth = 9;

    public static SYSGuild Guild => SYSGuild.Instance();

    public static void Listen(SceneObject button, Action press) => UIEventListener.Get(button).onClick += _ => press();

    /// <summary>Tells the player a reason against what he wants, if there is one.</summary>
    public static bool Refuse(string reason)
    {
        if (reason.Length > 0)
        {
            SYSInfoSystem.Toast(reason);
        }

        return reason.Length > 0;
    }

    public static void Ask(string question, UIMessageBoxConfirm.OnConfirm confirm) =>
        UIManager.Instance().ShowConfirmAskUI(question, confirm, UIManager.Instance().OnCloseConfirmAskUI);

    /// <summary>Opens the help over a window, where that stands.</summary>
    public static void Help(Component window, UIHelp.HelpItem topic)
    {
        if (UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, (int)topic, 0, null, null) is { } help)
        {
            help.Transform.LocalPosition += window.Transform.LocalPosition;
            UIManager.Instance().SetDepth(help, HelpDepth);
        }
    }

    /// <summary>Shows a guild's emblem, made on first use; a guild that has chosen none has the first of all.</summary>
    public static void ShowEmblem(ref UIGuildIcon? icon, SceneObject parent, List<uint>? labels, Vector3 place, Vector3 scale)
    {
        if (icon == null)
        {
            icon = Guild.GetGuildIcon();
            UIManager.Instance().AddChild(parent, icon?.Owner);
            if (icon != null)
            {
                (icon.Transform.LocalPosition, icon.Transform.LocalScale) = (place, scale);
            }
        }

        icon.OrNull()?.SetData(labels is [var sign, _, ..] ? sign : 1, labels is [_, var border, ..] ? border : 1, true);
    }

    /// <summary>"Level: 3".</summary>
    public static string Fact(string key, object? value) => ConstString.Pair(key, value);
}
