namespace Client;

/// <summary>What the album lists.</summary>
public enum ECardPhotoType
{
    CPT_None = 0,
    CPT_AllCard = 1,
    CPT_LotteryCard = 2,
}
