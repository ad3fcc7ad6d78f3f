namespace TVG;

/// <summary>What the platform SDK told about the account.</summary>
public class SdkDataBase(int channelType)
{
    public int ChannelType { get; set; } = channelType;
    public bool IsSdkInited { get; set; }
    public bool IsSdkLogined { get; set; }
    public string SdkSessionId { get; set; } = "";
    public string SdkUId { get; set; } = "";
    public string SdkUname { get; set; } = "";
    public string SdkIpv4 { get; set; } = "";
    public string SdkIsNewUser { get; set; } = "";
    public int ZoneId { get; set; }
}
