using Shared;

namespace Client;

/// <summary>The window in which people of the story talk.</summary>
public class UIDialog : UIScriptBase
{
    public void ShowStoryGuide(CSVStoryGuide.Item row) => Unfinished.Request();
}
