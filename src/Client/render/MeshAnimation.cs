using Engine;
using Shared;
using TVG;

namespace Client;

/// <summary>Lets a soldier play the baked model of his arm.</summary>
public class MeshAnimation : Component
{
    /// <summary>By military type; engines of war have models of their own.</summary>
    public static readonly string[] MILITARY_PREFAB_NAMES =
    [
        "qiangbing_1_Prefab", "gongbing_1_Prefab", "qibing_1_prefab", "", "", "", "",
        "qiangbing_2_Prefab", "qiangbing_3_Prefab", "gongbing_2_Prefab", "gongbing_3_Prefab", "qibing_2_prefab",
        "qibing_3_prefab",
    ];

    private BakedDrawable? Model => Owner.GetBelow<BakedDrawable>(true);

    public void SetPrefab(EMiliType eMilitype)
    {
        if (MILITARY_PREFAB_NAMES.ElementAtOrDefault((int)eMilitype) is not { Length: > 0 } name
            || Model.OrNull() is not { } model || ResourceMgr.SyncLoadResource("Soldier/" + name, true, false) is not { } soldier)
        {
            return;
        }

        if (soldier.GetBelow<BakedDrawable>(true) is { } other)
        {
            var clip = model.Clip;
            (model.Model, model.SharedMaterials) = (other.Model, other.SharedMaterials);
            model.Play(clip);
        }

        Scenes.Destroy(soldier);
    }

    public void SetSpeedScale(float fScale)
    {
        if (Model.OrNull() is { } model)
        {
            model.Speed = fScale;
        }

        foreach (var state in Owner.GetBelow<ClipPlayer>(true)?.States ?? [])
        {
            state.Speed = fScale;
        }
    }
}
