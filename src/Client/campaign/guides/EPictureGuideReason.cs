namespace Client;

/// <summary>Why an illustrated page of the guide is shown.</summary>
public enum EPictureGuideReason
{
    SystemHasOpened = 1,
    PlayerAsked = 2,
}
