using Engine;

namespace Desktop;

/// <summary>
/// Finds battles whose field isn't drawn. The bars over the armies are drawn without the field too, so that a picture
/// isn't blank where nothing else is seen.
/// </summary>
internal sealed class BattleWatch
{
    /// <summary>Frames without a field that a change of scene or a window may take.</summary>
    private const int Blinks = 60;

    public const string Pictured = "Pictured in its midst: ";

    private int _dark;

    private static bool IsFought => Client.Battlefield.Current is { IsInitialized: true } battle && battle.m_kUIBattlefield != null
        && battle.GetBattleResult() == Client.EBattleResult.BR_None;

    private static Shared.EBattleType Kind => (Shared.EBattleType)Client.SYSBattleSystem.Instance().GetBattleType();

    /// <summary>To be asked once a frame; complains once in each battle.</summary>
    public string? Complaint()
    {
        _dark = IsFought && Camera.Main is not { Enabled: true } ? _dark + 1 : 0;
        return _dark == Blinks ? $"a battle ({Kind}) is fought, but no field is drawn" : null;
    }

    /// <summary>For the test that names the kinds of battles of which no route leaves a picture.</summary>
    public static void TellPicture()
    {
        if (IsFought)
        {
            Console.WriteLine($"{Pictured}{Kind}");
        }
    }
}
