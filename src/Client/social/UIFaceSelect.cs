using Engine;

namespace Client;

/// <summary>The face picker of the chat.</summary>
public class UIFaceSelect : Component
{
    /// <summary>Told the chosen face when the player confirms.</summary>
#pragma warning disable CS0067 // raised once the picker stands
    public event Action<List<int>>? m_eventOnFaceSelect;
#pragma warning restore CS0067
}
