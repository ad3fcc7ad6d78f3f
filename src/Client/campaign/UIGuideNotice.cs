using Engine;

namespace Client;

/// <summary>A notice of the guide with a portrait.</summary>
public class UIGuideNotice : Component
{
    public void SetData(GuideNotice data) => Unfinished.Request();

    public void CloseUI() => Unfinished.Request();
}
