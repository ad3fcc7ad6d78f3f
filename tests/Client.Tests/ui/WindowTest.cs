using Engine;
using Widgets;
using Workshop;

namespace Client.Tests.ui;

/// <summary>
/// The game as the boot leaves it, with every system running on the tables, English texts, settings and scripts of this checkout.
/// Windows open from its layouts on a screen with a finger; without pictures.
/// </summary>
public abstract class WindowTest : ClientTest
{
    protected WindowTest()
    {
        View.SetSize(1136, 640);
        Prefs.Set("CURRENT_LOCALE", (int)ELanguage.en);
        CheckoutContent.Install();
        WidgetSource.Install();
        Game.UiCamera = UITouchCamera.Make("UI_CAMERA_Prefab").Owner;

        // The game's first frame drops all tables.
        Tick(1, 0);
        ConstString.Missed += OnMissedText;
        Game.StartSystems();
    }

    protected static UIManager Manager => UIManager.Instance();

    /// <summary>Otherwise a guide might cover what the test wants to tap.</summary>
    protected static void HaveSeenAllGuides() =>
        Receive(Shared.ProtocolType.SC_DATA_GUIDE, new velmorprotocol.SCDataGuide { nGuideData = -1 });

    public override void Dispose()
    {
        ConstString.Missed -= OnMissedText;
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Taps as a player would, and lets the tap be handled.</summary>
    protected static void Tap(string field)
    {
        Tick(2, 0.02f);
        if (UIFinger.Tap(field) is { } why)
        {
            throw new InvalidOperationException($"{field} can't be tapped: {why}");
        }

        Tick(3, 0.02f);
    }

    /// <summary>Lets everything that slides arrive.</summary>
    protected static void Settle() => Tick(60, 0.02f);

    protected static void TapAndSettle(params string[] names)
    {
        foreach (var name in names)
        {
            Tap(name);
            Settle();
        }
    }

    /// <summary>Before windows open, where a test asks whether texts have room: without a font they have no width.</summary>
    protected static void UseFonts() => WidgetAssets.Source = new Lettered(WidgetAssets.Source);

    /// <summary>The second click comes when the first one has been answered, and hits whatever stands there by then.</summary>
    protected static void DoubleClick(string field)
    {
        Tap(field);
        var place = UITouchCamera.current!.position;
        GameLoop.Input.Press(place);
        GameLoop.Input.Release(place);
        Settle();
    }

    private void OnMissedText(string key) => Errors.Add($"There is no text {key}");

    private sealed class Lettered(IWidgetAssets others) : IWidgetAssets
    {
        private static readonly PreviewAssets _letters = new();

        public IReadOnlyList<Font> SpareFonts => _letters.SpareFonts;

        public Font? FindFont(string name) => _letters.FindFont(name);

        public Shader? FindShader(string name) => others.FindShader(name);

        public SpriteSheet? FindSheet(string name) => others.FindSheet(name);

        public Texture? FindPicture(string path) => others.FindPicture(path);

        public void PlaySound(string path) => others.PlaySound(path);
    }
}
