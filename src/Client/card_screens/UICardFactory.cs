namespace Client;

/// <summary>Makes the widgets that show cards.</summary>
public static class UICardFactory
{
    public static UIPortraitById? GetUIPortraitById() => null;
    public static UIPortraitByGuid? GetUIPortraitByGuid() => null;
    public static UIRemoteCard? GetUIRemoteCard() => null;
    public static UIPlayerCard? GetUIPlayerCard() => null;

    public static UILotteryShow? GetUILotteryCardItem(bool bFlag) => null;
}
