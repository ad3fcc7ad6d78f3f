namespace Client;

/// <summary>Methods of the platform SDK that are called by name.</summary>
public enum SdkExtensionMethod
{
    LoginAlternative = 0,
    GetLaunchTicket = 1,
    RefreshLaunchTicket = 2,
    GetDeviceInfo = 3,
    GetSubChannelId = 4,
    GetUniqueDeviceId = 6,
    Facebook = 7,
    SetEnv = 9,
    trackEvent = 10,
    OpenUrl = 11,
    LotteryShare = 12,
    requestPermissions = 13,
    SubmitPlayerInfoEx = 15,
}
