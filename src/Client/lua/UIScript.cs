namespace Client;

/// <summary>A window, widget or list row that a script drives.</summary>
public class UIScript : UIScriptBase
{
    public string? m_kUiScriptFile;
    public object? param1;
    public object? param2;
    public object? param3;

    public void Init() => Unfinished.Request();
    public void UpdateParams() => Unfinished.Request();
    public object?[]? CallMethod(string methodName, params object?[] args) => null;
    public void OnTitleReturn() => Unfinished.Request();
    public void OnTitleReturnR() => Unfinished.Request();
}
