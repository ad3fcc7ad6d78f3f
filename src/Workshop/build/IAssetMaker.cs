namespace Workshop;

/// <summary>Makes the assets of one kind. The build finds every class of this kind by itself.</summary>
public interface IAssetMaker
{
    /// <summary>
    /// The maker's own code and tables: files and folders below the checkout. When one of them changes, all its assets are made anew.
    /// </summary>
    IEnumerable<string> Sources { get; }

    /// <summary>What the maker offers. Listing must be quick, since every build does it; the work belongs into <see cref="Asset.Make"/>.</summary>
    IEnumerable<Asset> Assets();
}
