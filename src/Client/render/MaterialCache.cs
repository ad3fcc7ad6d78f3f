using Engine;
using Shared;
using TVG;

namespace Client;

/// <summary>The soldiers' materials in the colours of each side, one for all crowds that look alike.</summary>
public static class MaterialCache
{
    private static readonly Dictionary<(Material Plain, ESide Side), Material> _dyed = [];

    public static Material Of(Material plain, ESide side)
    {
        if (!_dyed.TryGetValue((plain, side), out var dyed))
        {
            var dyes = ResourceMgr.SyncLoadTexture(
                side == ESide.SIDE_Red ? "Soldier/soldiers_red_2" : "Soldier/soldiers_blue_2", false);
            _dyed[(plain, side)] = dyed = new Material(plain) { MainTexture = dyes ?? plain.MainTexture };
        }

        return dyed;
    }

    public static void ReleaseInstance() => _dyed.Clear();
}
