using Engine;

namespace Desktop;

/// <summary>
/// A battle is fought before the player's eyes. The bars over the armies are drawn without the field too, so that a picture
/// isn't blank where nothing else is seen.
/// </summary>
internal sealed class BattleWatch
{
    /// <summary>Frames without a field that a change of scene or a window may take.</summary>
    private const int Blinks = 60;

    private int _dark;

    /// <summary>To be asked once a frame; tells it once in each battle.</summary>
    public string? Complaint()
    {
        var isDark = Client.Battlefield.Current is { IsInitialized: true } field && field.m_kUIBattlefield != null
            && field.GetBattleResult() == Client.EBattleResult.BR_None && Camera.Main is not { Enabled: true };
        _dark = isDark ? _dark + 1 : 0;
        return _dark == Blinks
            ? $"a battle ({(Shared.EBattleType)Client.SYSBattleSystem.Instance().GetBattleType()}) is fought, and no field is drawn"
            : null;
    }
}
