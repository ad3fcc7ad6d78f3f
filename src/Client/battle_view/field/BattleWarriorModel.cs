using Engine;
using Shared;

namespace Client;

/// <summary>On the model of a creature that war equipment raises.</summary>
public class BattleWarriorModel : Component
{
    [Layout(Optional = true)] public MeshAnimation? m_kMeshAnimation;

    public MeshAnimation? GetMeshAnimation() => m_kMeshAnimation;

    public void SetMilitype(EMiliType eMilitype)
    {
        m_kMeshAnimation.OrNull()?.SetPrefab(eMilitype);
        TroopOutfit.Arm(Owner, eMilitype, shootsByClip: false);
    }
}
