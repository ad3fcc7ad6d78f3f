using Engine;

namespace Client;

/// <summary>Sets a city scene up; when it is done, the loading screen goes.</summary>
public class City : Component
{
    [Layout] public float m_fShadowAngle;

    protected override void OnFirstFrame() => MessageHelper.Broadcast(MessageName.MN_LevelLoadedPercent, 1f);
}
