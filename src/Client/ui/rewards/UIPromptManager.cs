using Engine;

namespace Client;

/// <summary>Puts red dots on widgets.</summary>
public static class UIPromptManager
{
    public static void BindPrompt(SceneObject? go, bool bShow, bool bReSet, float posX, float posY, float scale) => Unfinished.Request();
    public static void BindPromptForAsk(SceneObject? go, bool bShow, bool bReSet, float posX, float posY, float scale) => Unfinished.Request();
    public static void BindPromptForButton(SceneObject? go, bool bShow, bool bTranspose) => Unfinished.Request();
}
