namespace Client;

/// <summary>The game's own launch data.</summary>
public class GameData : TVG.Game.IGameData
{
    public string? GetCharList { get; set; }
    public string? DispatchUrl { get; set; }
    public int LanGameServerDefaultId { get; set; }
    public string? LanGameServerDefaultIp { get; set; }
    public int LanGameServerDefaultPort { get; set; }
    public int WanGameServerDefaultId { get; set; }
    public string? WanGameServerDefaultIp { get; set; }
    public int WanGameServerDefaultPort { get; set; }
    public string? ChannelAnnouncementUrl { get; set; }
    public string? ChannelAnnouncementContent { get; set; }
    public string AnnouncementFilename { get; set; } = "ann.txt";
    public int StatusCode { get; set; } = -1;
}
