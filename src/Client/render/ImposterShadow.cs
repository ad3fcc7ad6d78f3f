using Engine;

namespace Client;

/// <summary>The flat shadow of one figure of a crowd, which shows the figure's own motion.</summary>
public class ImposterShadow : Component
{
    public static void AllocShadowMaterials() => Unfinished.Request();
    public static void ReleaseShadowMaterials() => Unfinished.Request();

    public void SetPrefabName(string strName) => Unfinished.Request();
    public void SetShadowAngle(float fAngle) => Unfinished.Request();
    public void GenerateShadowMesh(Bounds kBounds, float fXScale, float fZScale) => Unfinished.Request();
    public void InsertAnimation(string strName) => Unfinished.Request();
    public void PlayAnimation(string strName, float fLength) => Unfinished.Request();
}
