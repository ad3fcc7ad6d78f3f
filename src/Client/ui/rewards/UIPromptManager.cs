using System.Numerics;
using Engine;

namespace Client;

/// <summary>Puts markers on widgets: one on each, made when it is first asked for.</summary>
public static class UIPromptManager
{
    private static readonly Dictionary<SceneObject, SceneObject> m_dictPrompt = [];

    /// <summary>An exclamation mark, at a third of the widget's touch area or, with bReSet, at a place of its own.</summary>
    public static void BindPrompt(SceneObject? go, bool bShow, bool bReSet, float posX, float posY, float scale) =>
        Bind(go, false, marker => Place(marker, bReSet ? new Vector2(posX, posY) : SizeOf(go!) / 3, scale))?.SetData(bShow);

    /// <summary>A number on the upper corner.</summary>
    public static void BindPrompt(SceneObject? go, int nCount, bool bTranspose) =>
        Bind(go, false, marker => Place(marker, Corner(go!, bTranspose), 1))?.SetData(nCount);

    /// <summary>A small dot on the upper corner, which follows a button that changes its size.</summary>
    public static void BindPromptForButton(SceneObject? go, bool bShow, bool bTranspose) =>
        Bind(go, true, marker => Place(marker, Corner(go!, bTranspose), 1))?.SetDataSmall(bShow);

    /// <summary>A question mark.</summary>
    public static void BindPromptForAsk(SceneObject? go, bool bShow, bool bReSet, float posX, float posY, float scale) =>
        Bind(go, false, marker => Place(marker, bReSet ? new Vector2(posX, posY) : SizeOf(go!) / 3, bReSet ? scale : 1))
            ?.SetDataAsk(bShow);

    /// <summary>The marker on a widget, if it has one.</summary>
    public static SceneObject? PromptOf(SceneObject go) => m_dictPrompt.GetValueOrDefault(go).OrNull();

    private static UIPrompt? Bind(SceneObject? go, bool placeAgain, Action<SceneObject> place)
    {
        if (go == null)
        {
            return null;
        }

        var isKnown = m_dictPrompt.TryGetValue(go, out var marker) && marker != null;
        if (!isKnown)
        {
            // Widgets that are gone would pile up here.
            foreach (var gone in m_dictPrompt.Keys.Where(static widget => widget.IsDestroyed).ToList())
            {
                m_dictPrompt.Remove(gone);
            }

            marker = UIManager.Instance().AddChild(go, TVG.ResourceMgr.SyncLoadResource("Prefab/UI_Prompt_Prefab", true, false));
            if (marker == null)
            {
                return null;
            }

            m_dictPrompt[go] = marker;
        }

        if (!isKnown || placeAgain)
        {
            place(marker!);
        }

        return marker!.Get<UIPrompt>();
    }

    private static Vector2 SizeOf(SceneObject go) =>
        go.Get<BoxCollider>() is { } area ? new Vector2(area.Size.X, area.Size.Y) : default;

    private static Vector2 Corner(SceneObject go, bool isLeft) => SizeOf(go) * new Vector2(isLeft ? -0.5f : 0.5f, 0.5f);

    private static void Place(SceneObject marker, Vector2 place, float scale)
    {
        marker.Transform.LocalPosition = new Vector3(place, 0);
        marker.Transform.LocalScale = new Vector3(scale, scale, 1);
    }
}
