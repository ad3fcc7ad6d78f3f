using Engine;
using Shared;
using Widgets;
using Xunit;

namespace Client.Tests.city;

/// <summary>A player who taps whatever has a red dot, and only that.</summary>
public sealed class DotTests : MainScreenTest
{
    private const int MostTaps = 200;
    private const int MostWindows = 6;

    /// <summary>They lead out of the town: to a battle, and to the guild's yard.</summary>
    private static readonly string[] _waysOut = ["Replay", nameof(UIMain.m_kBtnGuild), nameof(UIRuneLevel.m_kBtnFight)];

    /// <summary>Where he has to choose something, or to go into a battle, the dots have done their work.</summary>
    private static readonly string[] _choices =
    [
        "DrawOne", "m_kBtnBuy", "m_kGodValueBtnBuyOne", // a card is to be turned
        "Slot6", // a rune for the empty place
        "UI_Kungfu_Lobby", // a run of battles is to begin
        "m_kBtnReset", "m_kEvent", "m_kBtnFinishConfirm", // questions that only he can answer
        "m_kItemBig(Clone)", // the fairs' battles
        "m_kTabItem(Clone)", // the page that is open already
        "m_kTab(Clone)", // the friend who called him back is to be named
    ];

    /// <summary>What such choices, battles and long lists leave marked.</summary>
    private static readonly string[] _stay =
    [
        nameof(UIMain.m_kActivityBtn), nameof(UIMain.m_kBtnArena), nameof(UIMain.m_kBtnDailyPlay), nameof(UIMain.m_kBtnHoliday),
        nameof(UIMain.m_kBtnLottery), nameof(UIMain.m_kBtnMail), nameof(UIMain.m_kBtnRuneSystem), nameof(UIMain.m_kBtnSchool),
        nameof(UIMain.m_kOpenServerRushBtn), nameof(UIMain.m_kBtnGuild), nameof(UIMain.m_kBtnReturn),
        nameof(UIMain.m_kBtnHero), // he opens the list of chapters once, and each has a chest
    ];

    private static string Top => $"{Manager.GetStackTopUIType()}";

    private bool IsTown => Manager.GetStackTopUIType() == FULLSCREENUI.UI_MAIN && UIFinger.WhyNot(Screen.m_kBtnHead) is null;

    [Theory]
    [InlineData("demo")]
    [InlineData("early")]
    public void EveryDotLeadsToWhatItPromisesAndGoesWithIt(string account)
    {
        Play(account, bots: 40);
        HaveSeenAllGuides();
        Tap(nameof(UIMain.m_kBtnToolbarExpand));
        Settle();
        var diamonds = Held(ERewardType.RT_Money);
        HashSet<string> tapped = [];
        List<string> deadEnds = [];
        for (var taps = 0; taps < MostTaps && Next() is { } next; taps++)
        {
            var (path, things, before) = (PathOf(next), Things(), Marked().Select(PathOf).ToHashSet());
            Assert.Null(UIFinger.Tap(next));
            Settle();
            if (!things.SequenceEqual(Things()))
            {
                continue;
            }

            tapped.Add(path);
            var after = Marked().Select(PathOf).ToHashSet();
            var isDone = path.StartsWith($"{Top}/", StringComparison.Ordinal) && !after.Contains(path);
            if (!isDone && after.IsSubsetOf(before))
            {
                deadEnds.Add(next.Name);
            }
        }

        Assert.Empty(deadEnds.Except(_choices));
        Assert.Empty(Marked().Select(static button => button.Name).Except(_stay));
        Assert.True(Held(ERewardType.RT_Money) >= diamonds);

        // Where nothing is marked any more he goes back.
        SceneObject? Next()
        {
            for (var window = 0; window < MostWindows; window++)
            {
                if (Marked().LastOrDefault(mark => !tapped.Contains(PathOf(mark)) && !_waysOut.Contains(mark.Name)) is { } mark)
                {
                    return mark;
                }

                if (IsTown)
                {
                    return null;
                }

                GameLoop.Input.KeyDown(Key.Escape);
                GameLoop.Input.KeyUp(Key.Escape);
                Settle();
                if (IsTown)
                {
                    tapped.RemoveWhere(static path => !path.StartsWith($"{FULLSCREENUI.UI_MAIN}/", StringComparison.Ordinal));
                }
            }

            throw new InvalidOperationException($"No way back from {Top}");
        }
    }

    private static int[] Things() => [.. CSVResources.Instance().m_kItems.Values
        .Select(static row => SYSInfoSystem.Instance().GetResourceNum((ERewardType)row.nType, row.nSubType))];

    private static string PathOf(SceneObject thing)
    {
        List<string> names = [];
        for (var at = thing.Transform; at is not null; at = at.Parent)
        {
            names.Add($"{at.Owner.Name}{at.SiblingIndex}");
        }

        return $"{Top}/{string.Join('/', names.Take(4))}";
    }

    /// <summary>Whatever has a dot and can be tapped; an empty place for a rune has a plus, and a full chest glows.</summary>
    private static List<SceneObject> Marked() =>
    [
        .. from sprite in Scenes.All<UISprite>()
           where sprite.Sprite is "UI_Prompt" or "icon_RedDot_Tex" or "icon_Plus_Tex" && sprite.Owner.ActiveInScene
           let button = sprite.Owner.GetAbove<BoxCollider>()?.Owner
           where button is not null && (sprite.Sprite != "icon_Plus_Tex" || button.Name.StartsWith("Slot", StringComparison.Ordinal))
               && UIFinger.WhyNot(button) is null
           select button,
        .. Scenes.All<UINormalSliderBoxItem>().Where(static chest => chest.CanBeOpened && UIFinger.WhyNot(chest.Owner) is null)
            .Select(static chest => chest.Owner),
    ];
}
