using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Somebody in a town and what he or she offers.</summary>
public class UINavItem : Component
{
    [Layout] public UIPicture m_kTexFace;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabOffers;
    [Layout] public SceneObject m_kObjClosed;
    [Layout] public SceneObject m_kObjNew;

    /// <summary>What the person can do for a player, as far as the game has it.</summary>
    public static IEnumerable<CSVConversationLogic.Item> OffersOf(CSVNPC.Item person) =>
        CSVConversationLogic.Instance().m_kItems.Values
            .Where(row => row.nGroupID == person.id && int.TryParse(row.nContent, out var window)
                && SystemWindows.Offers((FULLSCREENUI)window));

    public void SetData(CSVNPC.Item person, bool isNew)
    {
        var isOpen = person.nFunction == 0 || SYSInfoSystem.Instance().IsOpened(person.nFunction, false);
        Owner.Name = $"Person{person.id}";
        RenderUtility.LoadUITextureColored(m_kTexFace, person.strTexture, true);
        m_kLabName.text = person.strName;
        m_kLabOffers.text = isOpen ? string.Join(ConstString.Lan("UI_Tip_And"), OffersOf(person).Select(row => row.strTitle))
            : SYSInfoSystem.Instance().GetSystemOpenDesc(person.nFunction).ReplaceLineEndings(" ");
        m_kObjClosed.SetActive(!isOpen);
        m_kObjNew.SetActive(isNew);
    }
}
