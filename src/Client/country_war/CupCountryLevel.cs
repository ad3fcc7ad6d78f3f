using Engine;

namespace Client;

/// <summary>The map of the country war.</summary>
public class CupCountryLevel : Component
{
    [Layout] public SceneObject m_kMainCamera;
    [Layout] public SceneObject m_kFlagTransform;
    [Layout] public List<SceneObject> m_kCityBuildingList = [];
    [Layout] public SceneObject[] m_kCamels = [];
    [Layout] public SceneObject[] m_kCamelPaths = [];
    [Layout(Optional = true)] public float m_kBaseMoveTime = 1;
    [Layout] public SceneObject m_kTerrain;

    protected override void OnFirstFrame() => Unfinished.Request();
}
