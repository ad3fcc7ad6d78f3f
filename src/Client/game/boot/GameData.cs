namespace Client;

/// <summary>The game's part of the launch data.</summary>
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

    /// <summary>The distribution channel that the platform of this machine reports.</summary>
    public int Channel { get; set; }

    /// <summary>The platform of this machine offers the invitations and shares of Facebook.</summary>
    public bool HasFacebook { get; set; }

    /// <summary>What the SDK's check of the user's state answered.</summary>
    public int StatusCode { get; set; } = -1;

    protected override void ReadOwn(LaunchValues values)
    {
        GetCharList = values.Text("GetCharList");
        DispatchUrl = values.Text("DispatchUrl");
        LanGameServerDefaultId = values.Number("LanGameServerDefaultId");
        LanGameServerDefaultIp = values.Text("LanGameServerDefaultIp");
        LanGameServerDefaultPort = values.Number("LanGameServerDefaultPort");
        WanGameServerDefaultId = values.Number("WanGameServerDefaultId");
        WanGameServerDefaultIp = values.Text("WanGameServerDefaultIp");
        WanGameServerDefaultPort = values.Number("WanGameServerDefaultPort");
        Channel = values.Number("Channel");
        HasFacebook = values.Flag("HasFacebook");
    }
}
