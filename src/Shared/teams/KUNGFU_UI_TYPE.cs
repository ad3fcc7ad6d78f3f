namespace Shared;

/// <summary>What has happened to a window of the kungfu mode.</summary>
public enum KUNGFU_UI_TYPE
{
    EK_UI_CLOSE = 0,
    EK_UI_OPEN = 1,
}
