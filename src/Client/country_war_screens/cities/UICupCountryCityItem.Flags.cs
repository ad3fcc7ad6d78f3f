using Engine;
using Widgets;

namespace Client;

// The flags that guilds of the player's country have planted here.
public partial class UICupCountryCityItem
{
    /// <summary>On the label: who gathers next.</summary>
    [Layout] public SceneObject m_kFlagTag;
    [Layout] public UILabel m_kLabFlagTag;

    /// <summary>Above the details: all of them, and where an officer plants one.</summary>
    [Layout] public SceneObject m_kBtnFlags;
    [Layout] public UILabel m_kLabFlags;

    public void ShowFlags()
    {
        var flags = War.FlagsOn(m_cityID).guildFlag!;
        m_kFlagTag.SetActive(flags.Count > 0);
        m_kLabFlagTag.text = flags is [var next, ..] ? $"{next.guildName} {next.readyTime}" : "";
        m_kLabFlags.text = ConstString.LanFormat("War_FlagsHere", flags.Count);
        UIEventListener.Get(m_kBtnFlags).onClick = _ =>
        {
            Deselect();
            m_kPanelCountry.OnShowCityFlagDetail(m_cityID);
        };
    }
}
