namespace TVG.Game;

/// <summary>A running file download.</summary>
public interface IHttpDownloader
{
    void Stop();
}
