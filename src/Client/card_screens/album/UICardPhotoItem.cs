using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A general of the album, grey until the player has had him.</summary>
public class UICardPhotoItem : UIDragBaseItem
{
    [Layout] public SceneObject m_kPortraitRoot;
    [Layout] public UILabel m_kLabName;

    private UIPortraitById? _portrait;

    public override void RefreshData()
    {
        var photo = (Photo)Data!;
        var row = CSVCard.Instance().GetItem(photo.Id)!;
        Owner.Name = $"Photo{photo.Id}";
        _portrait = _portrait.OrNull() ?? UICardFactory.PortraitIn(m_kPortraitRoot);
        _portrait.SetId(photo.Id, 0, null, 0);
        _portrait.SetGray(!photo.IsCollected);
        m_kLabName.text =
            (photo.IsCollected ? CardLook.InQuality(row.strName, row.nQuality) : CardLook.Faded(row.strName)) + photo.Rate;
    }

    /// <param name="Rate">A second line with the chance to draw him; mostly empty.</param>
    internal sealed record Photo(int Id, bool IsCollected, string Rate);
}
