namespace Client;

/// <summary>The anniversary page.</summary>
public class SYSAnniversary : Singleton<SYSAnniversary>
{
    public bool IsOpen() => false;
    public string? GetIconTex() => null;
    public bool ShowTip { get; set; }
    public void OpenAnniversaryUrl() => Unfinished.Request();
    public void ReqAnniversaryCheckState() => Unfinished.Request();
}
