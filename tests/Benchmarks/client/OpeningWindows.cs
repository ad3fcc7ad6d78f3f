using System.Collections;
using System.Reflection;
using Client;
using Engine;
using Widgets;
using Workshop;

namespace Benchmarks;

/// <summary>What the window manager's windows cost to open and to close, and what they leave behind.</summary>
internal static class OpeningWindows
{
    private const int Times = 1000;

    private static readonly (string Name, FULLSCREENUI Id, Action<SceneObject>? Fill)[] _windows =
    [
        ("help", FULLSCREENUI.UI_HELP, null),
        ("page with a title bar", FULLSCREENUI.UI_Robot, null),
        ("tabs and six reward rows", FULLSCREENUI.UI_Common_Reward,
            static window => window.Get<UICommonReward>()!.SetData(Panels(), "Gifts", 0, MessageName.MN_Gift_Refresh, true,
                ECommonWindowSize.EWS_Big_Three)),
    ];

    /// <summary>Every texture that a window has shown.</summary>
    private static readonly List<WeakReference> _textures = [];

    public static void Run()
    {
        var assets = new PreviewAssets();
        using var stage = new LayoutStage(assets);
        PreviewGame.Use(assets, "en");

        // The stage paints without a graphics card, which no player's device does.
        GameLoop.Use();
        UIManager.Release();
        UIManager.Instance().Init();
        foreach (var (name, id, fill) in _windows)
        {
            Measure.Time($"{name} opens", 10, () => Open(id, fill), between: () => Close(id, Settle));
            Open(id, fill);
            Measure.Time($"{name} closes", 10, () => Close(id, Frame), between: () =>
            {
                Open(id, fill);
                Settle();
            });
            Close(id, Settle);
        }

        Leftovers();
    }

    private static void Open(FULLSCREENUI id, Action<SceneObject>? fill)
    {
        var window = UIManager.Instance().ShowUI(id, false, 1, 0, null, null)!;
        fill?.Invoke(window);
        Frame();
    }

    private static void Close(FULLSCREENUI id, Action then)
    {
        UIManager.Instance().CloseUI(id);
        then();
    }

    private static List<ComRewardPanelData> Panels() => [.. Enumerable.Range(0, 3).Select(static tab => new ComRewardPanelData
    {
        strBannerName = $"Tab {tab}", ePanelType = ComRewardPanelType.ECRPT_StageReward,
        kListReward = [.. Enumerable.Range(0, 6).Select(static row => new ComRewardData
        {
            strTitle = $"Win {row} battles", kListData = [.. Enumerable.Range(1, 3)
                .Select(static count => new ResData { eType = Shared.ERewardType.RT_CardSoul, nCount = count })],
        })],
    })];

    private static void Leftovers()
    {
        OpenAndClose(10);
        var before = Left();
        OpenAndClose(Times);
        var after = Left();
        Measure.Print($"objects left by {Times} openings of each", after.Objects - before.Objects, 0, "");
        Measure.Print("textures left", after.Textures - before.Textures, 0, "");
        Measure.Print("listeners left", after.Listeners - before.Listeners, 0, "");
        Measure.Print("memory left", (after.Bytes - before.Bytes) / 1024.0, 256, "KB");
    }

    private static void OpenAndClose(int times)
    {
        for (; times > 0; times--)
        {
            foreach (var (_, id, fill) in _windows)
            {
                Open(id, fill);
                _textures.AddRange(Scenes.All<UIPicture>().Select(static picture => picture.Texture).OfType<Texture>().Distinct()
                    .Where(static texture => !_textures.Exists(known => ReferenceEquals(known.Target, texture)))
                    .Select(static texture => new WeakReference(texture)).ToList());
                Close(id, Settle);
            }
        }
    }

    private static (int Objects, int Textures, int Listeners, long Bytes) Left()
    {
        var bytes = GC.GetTotalMemory(true);
        var listeners = Hidden<IDictionary>(typeof(MessageHelper), "_messageTable")!.Values.Cast<Delegate[]>()
            .Sum(static handlers => handlers.Length)
            + (Hidden<Action>(typeof(View), nameof(View.Resized))?.GetInvocationList().Length ?? 0);
        return (Scenes.All<Component>().Length, _textures.Count(static texture => texture.IsAlive), listeners, bytes);
    }

    private static T? Hidden<T>(Type owner, string field) =>
        (T?)owner.GetField(field, BindingFlags.NonPublic | BindingFlags.Static)!.GetValue(null);

    private static void Frame() => GameLoop.Tick(1 / 60f);

    /// <summary>Until all motions are over.</summary>
    private static void Settle()
    {
        for (var i = 0; i < 3; i++)
        {
            GameLoop.Tick(0.2f);
        }
    }
}
