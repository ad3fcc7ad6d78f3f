using Engine;

namespace Client;

/// <summary>A guild's emblem: a sign on a border of some colour, both by number.</summary>
public partial class SYSGuild
{
    /// <summary>The border's colours from number 1 on.</summary>
    private static readonly (byte Red, byte Green, byte Blue)[] _colors =
        [(106, 144, 226), (0, 0, 0), (101, 48, 144), (236, 0, 130), (0, 80, 180), (0, 100, 0), (200, 70, 0), (237, 25, 41)];

    /// <summary>A new emblem, still without a guild.</summary>
    public UIGuildIcon? GetGuildIcon() =>
        TVG.ResourceMgr.SyncLoadResource("Prefab/UI_Guild_Icon", true, false)?.Get<UIGuildIcon>();

    /// <summary>The numbers of the emblem of the player's guild; none while it has none.</summary>
    public List<uint> GetGuildIconLabels() => GuildBaseInfo?.guild_info?.labels is [_, _, ..] labels ? [.. labels] : [];

    public string GetGuildIconTexture(uint nType) => $"UI/Icon/icon_Guild{nType:00}_Tex";

    public Color GetGuildIconBgColor(uint nType)
    {
        const float Full = 255;
        var (red, green, blue) = nType >= 1 && nType <= _colors.Length
            ? _colors[nType - 1]
            : (byte.MaxValue, byte.MaxValue, byte.MaxValue);
        return new Color(red / Full, green / Full, blue / Full);
    }
}
