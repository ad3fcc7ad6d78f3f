using Engine;
using TVG;

namespace Client;

/// <summary>Switches the picture of the model beside it.</summary>
public class UT_RenderSwitch : Component
{
    [Layout(Optional = true)] public List<string> m_kTexPaths = [];

    public void Switch(int index)
    {
        if (m_kTexPaths.ElementAtOrDefault(index) is not { } path)
        {
            return;
        }

        if (ResourceMgr.SyncLoadTexture(path, false) is not { } picture)
        {
            DebugEx.LogError($"can't find texture '{path}'");
        }
        else if (Owner.Get<Drawable>()?.Material is { } material)
        {
            material.MainTexture = picture;
        }
    }
}
