using System.Reflection;

namespace Workshop;

/// <summary>
/// Makes the assets of one kind. The build finds every class of this kind by itself, and makes its assets again when any of the
/// compiled code changes that the class can reach.
/// </summary>
public interface IAssetMaker
{
    /// <summary>Files and folders below the checkout that all its assets are made from.</summary>
    IEnumerable<string> Sources => [];

    /// <summary>Programs in which it looks things up by reflection: any change in them counts.</summary>
    IEnumerable<Assembly> Reflects => [];

    /// <summary>
    /// Members that are left out of that: what an asset takes from them is summed up in its <see cref="Asset.Recipe"/>.
    /// </summary>
    IEnumerable<MemberInfo> PicksFrom => [];

    /// <summary>
    /// What the maker offers. Listing must be quick, since every build does it;
    /// the work belongs in <see cref="Asset.Make"/>.
    /// </summary>
    IEnumerable<Asset> Assets();
}
