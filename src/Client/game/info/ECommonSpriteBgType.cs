namespace Client;

/// <summary>The faces of tab buttons.</summary>
public enum ECommonSpriteBgType
{
    ECSBT_HorizontalBanner = 1,
    ECSBT_VerticalBanner = 2,
}
