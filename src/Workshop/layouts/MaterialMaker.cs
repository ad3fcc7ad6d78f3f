using Engine;

namespace Workshop;

/// <summary>The materials that the interface loads by name.</summary>
public sealed class MaterialMaker : IAssetMaker
{
    /// <summary>Portraits come with round corners already.</summary>
    public IEnumerable<Asset> Assets() =>
        [Asset.Of("Misc/Clipping_Material_Round.mat", static () => new Material("Unlit/Transparent Colored"))];
}
