using Engine;

namespace Client;

/// <summary>An icon over a place of the city that the settings can switch off.</summary>
public class NPCIcon : Component
{
    [Layout(Optional = true)] public string m_strNPCIndex = "";

    protected override void OnFirstFrame() =>
        Owner.SetActive(!UT_IniConfigSystem.Instance().Get("NPCIcon", m_strNPCIndex, out string shown)
            || (int.TryParse(shown, out int value) && value == 1));
}
