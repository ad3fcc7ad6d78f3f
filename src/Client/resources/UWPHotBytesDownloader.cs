namespace TVG.Game;

/// <summary>The hot update on the other store platform.</summary>
public class UWPHotBytesDownloader : HotBytesDownloader;
