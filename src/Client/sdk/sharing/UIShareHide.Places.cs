using System.Numerics;
using Engine;

namespace Client;

/// <summary>Where the parts of the picture stand, by what is shared.</summary>
public partial class UIShareHide
{
    // Logo, player and code: with a card, and with the troops.
    private static readonly Vector3[][] objPos =
    [
        [new(-370, 215, 0), new(259, 160, 0), new(460, -155, 0)],
        [new(-265, 145, 0), new(147.5f, 95, 0), new(358, -62, 0)],
    ];

    // Name, title, server, ground and code.
    private static readonly Vector3[] norPos =
        [new(-522, -372, 0), new(-396, -372, 0), new(-344, -372, 0), new(0, -150, 0), new(365, -100, 0)];
    private static readonly Vector3[] onCardPos =
        [new(-620, -452, 0), new(-488, -452, 0), new(-416, -452, 0), new(0, -229, 0), new(460, -225, 0)];
    private static readonly Vector3[] _widePos =
        [new(-790, -485, 0), new(-640, -485, 0), new(-500, -485, 0), new(0, -262, 0), new(548, -155, 0)];
    private static readonly Vector3[] _fullScreenPos =
        [new(-368, 300, 0), new(-209, 300, 0), new(-95, 300, 0), new(0, -229, 0), new(579, -200, 0)];

    private static readonly Vector3 _pastTheTitle = new(42, 0, 0);
    private static readonly Vector3 _playerOnFullScreen = new(31, -600, 0);
    private static readonly Vector3 _logoOnWide = new(-466, 262, 0);
    private static readonly Vector3 _logoOnFullScreen = new(-486, 268, 0);

    public void SetOnCardPos() => PlaceParts(onCardPos);

    /// <summary>For a picture as wide as the screen, on which nothing lies over the card.</summary>
    public void SetWidePos()
    {
        PlaceParts(_widePos);
        m_kLogo.Transform.LocalPosition = _logoOnWide;
        m_kLabelZhanLi.SetSize(130, 26);
    }

    public void SetNormalPos()
    {
        PlaceParts(norPos);
        m_kLabelZhanLi.SetSize(90, 26);
        m_kLabelServerName.Transform.LocalPosition += _pastTheTitle;
    }

    public void SetFullScreenPos()
    {
        PlaceParts(_fullScreenPos);
        m_kPlayerInfo.Transform.LocalPosition = _playerOnFullScreen;
        m_kLogo.Transform.LocalPosition = _logoOnFullScreen;
    }

    private void PlaceGroups(int type) => Place(objPos[type - OnCard], m_kLogo, m_kPlayerInfo, m_kCode);

    private void PlaceParts(Vector3[] places)
    {
        goShadow.SetActive(false);
        Place(places, m_kLabelPlayerName.Owner, m_kLabelZhanLi.Owner, m_kLabelServerName.Owner, bgNormal, m_kCode);
    }

    private static void Place(Vector3[] places, params ReadOnlySpan<SceneObject> parts)
    {
        for (var i = 0; i < parts.Length; i++)
        {
            parts[i].Transform.LocalPosition = places[i];
        }
    }
}
