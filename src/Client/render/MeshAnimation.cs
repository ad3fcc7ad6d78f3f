using Engine;
using Shared;

namespace Client;

/// <summary>Soldiers as baked models.</summary>
public class MeshAnimation : Component
{
    public void SetPrefab(EMiliType eMilitype) => Unfinished.Request();
    public void SetSpeedScale(float fScale) => Unfinished.Request();
}
