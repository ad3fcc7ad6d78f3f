using Engine;

namespace Client;

/// <summary>Loads the picture of an effect that the layout names.</summary>
public class UIParticleLoadResource : Component
{
    [Layout] public string loadRes = "";

    protected override void OnFirstFrame()
    {
        if (Owner.Get<Drawable>()?.Material.OrNull() is { } material)
        {
            material.MainTexture = TVG.ResourceMgr.SyncLoadTexture(loadRes, false);
        }
    }
}
