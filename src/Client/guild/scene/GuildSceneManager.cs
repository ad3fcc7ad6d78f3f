using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A building of the guild's yard: a tap opens what it stands for.</summary>
public class GuildSceneManager : Component
{
    /// <summary>By the names of the buildings.</summary>
    private static readonly Dictionary<string, Action> _buildings = new()
    {
        ["GuildInfo"] = static () => Open(FULLSCREENUI.UI_Guild_Info),
        ["UIGuildTech"] = static () => Open(FULLSCREENUI.UI_Guild_Tech),
        ["GuildShop"] = static () => Open(FULLSCREENUI.UI_SMarket, (int)EMarket.Guild),
        ["GuildActivity"] = static () => Open(FULLSCREENUI.UI_Guild_Activity),
        ["GuildMember"] = static () => Open(FULLSCREENUI.UI_Guild_Member),
        ["GuildQuit"] = UIGuildScene.Leave,
    };

    /// <summary>A tap that met no widget. One building hears of it for all of them.</summary>
    public void OnClick()
    {
        var front = UIManager.Instance().GetStackTopUIType();
        if (front is FULLSCREENUI.UI_Guild_Scene or FULLSCREENUI.UI_NONE
            && Camera.Main.OrNull() is { } camera
            && Casts.First(camera.ScreenRay(new Vector3(Pointer.Position, 0)), out var hit)
            && _buildings.TryGetValue(hit.Collider.Owner.Name, out var enter))
        {
            enter();
        }
    }

    protected override void OnCreated() => UITouchCamera.Catcher = Owner;

    private static void Open(FULLSCREENUI window, int parameter = 0) => UIManager.Instance().ShowUI(window, parameter, 0);
}
