using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>What the screens of the country war have in common.</summary>
public static class WarUI
{
    public const string Empty = "UI/Bg/Transparent";
    public const string EmblemPath = "UI/WorldWar/faction/faction";

    /// <summary>The engines as they are drawn: ladder, catapult, ram.</summary>
    public static readonly string[] CUP_COUNTRY_QIXIEICON =
        ["UI/WorldWar/icon_car01_tex", "UI/WorldWar/icon_car02_tex", "UI/WorldWar/icon_car03_tex"];
    public static readonly string[] CUP_COUNTRY_QIXIELIGHTICON =
        ["UI/WorldWar/icon_car01light_tex", "UI/WorldWar/icon_car02light_tex", "UI/WorldWar/icon_car03light_tex"];

    // The part of the screen that neither a panel covers nor the strip about a stormed city.
    private static readonly (Vector2 Centre, Vector2 Size) _mapView = (new(-60, 16), new(760, 348));

    private static SceneObject? _asked;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    /// <summary>A message with a button, for what stops an action.</summary>
    public static void Box(string key, params object[] words) =>
        UIManager.Instance().ShowMessageUI(StringHelper.SafeStringFormat(ConstString.Lan(key), words), MessageBoxType.Normal);

    /// <summary>A short notice in passing.</summary>
    public static void Notice(string key, params object[] words) =>
        SYSInfoSystem.Toast(StringHelper.SafeStringFormat(ConstString.Lan(key), words));

    /// <returns>The dialog, for <see cref="Unask(SceneObject?)"/>.</returns>
    public static SceneObject? Ask(string question, Action confirm) => _asked =
        UIManager.Instance().ShowConfirmAskUI(question, () => confirm(), UIManager.Instance().OnCloseConfirmAskUI);

    /// <summary>Takes back a question that nothing can follow from any more.</summary>
    public static void Unask()
    {
        if (_asked.OrNull() is { } dialog)
        {
            Scenes.Destroy(dialog);
            UIManager.Instance().OnCloseConfirmAskUI();
        }

        _asked = null;
    }

    /// <summary>The same for this question alone.</summary>
    public static void Unask(SceneObject? question)
    {
        if (question is not null && question == _asked)
        {
            Unask();
        }
    }

    /// <summary>How many points of a war's merit make one to spend, and where the rest of the pay is.</summary>
    public static string HowMeritPays() =>
        ConstString.LanFormat("War_PaidHere", (int)Math.Round(1 / (War.GetCupCountryConf()?.dZGRewardRetio ?? 1)));

    /// <summary>Tells whoever fights his second war of a day what part of his merit counts; otherwise nothing.</summary>
    public static string LessMerit(double share) =>
        share is > 0 and < 1 ? ConstString.LanFormat("War_LaterWar", (int)Math.Round(share * 100)) : "";

    /// <summary>While refills of the troops are ordered, nothing else is possible; offers to stop them.</summary>
    public static bool StopsRefillsFirst()
    {
        if (War.GetAutoBingliCount() < 1)
        {
            return false;
        }

        Ask(ConstString.Lan("UI_GuildFlag_Text07"), War.OnReqAutoZhuJunCancel);
        return true;
    }

    /// <summary>The player's team is on its way.</summary>
    public static bool HasSetOut() => War.findSelfTeam() is { } team && team.goTime < War.GetCCServerTime();

    public static void Show(UIPicture picture, string path) =>
        RenderUtility.LoadUITextureColoredORDefult(picture, path, Empty, true);

    public static Color ColourOf(int[] parts) => new(parts[0] / 255f, parts[1] / 255f, parts[2] / 255f, parts[3] / 255f);

    /// <summary>
    /// The same as digits for a text's markup, without or with the opacity;
    /// empty for a row without a colour.
    /// </summary>
    public static string HexOf(int[] parts, bool rgb) =>
        parts.Length == 4
            ? string.Concat(parts.Take(rgb ? 3 : 4).Select(static part => part.ToString("X2", CultureInfo.InvariantCulture)))
            : "";

    /// <summary>A country's name in its own colour.</summary>
    public static string CountryName(int country) =>
        War.GetFaction(country) is { } row ? StringHelper.GetRgbaTextStr(row.strName, row.nTextColor, true) : "";

    /// <summary>The colours of cities by their owners.</summary>
    public static Dictionary<int, Color> ColoursOf(IEnumerable<(int City, int Owner)> cities) =>
        cities.Select(static city => (city.City, Country: War.GetFaction(city.Owner)))
            .Where(static city => city.Country is { nColor.Length: 4 })
            .ToDictionary(static city => city.City, static city => ColourOf(city.Country!.nColor));

    public static Color Colour(int red, int green, int blue) => new(red / 255f, green / 255f, blue / 255f);

    /// <summary>A voice or a sound that is heard once.</summary>
    public static void Say(string path) => AudioPlayer.Play(AUDIO_TYPE.AT_Use_Once, path, false, 1, null);

    /// <summary>One of several voices, whose paths end in a number from 1.</summary>
    public static void SayOne(string path, int count) => Say(path + Chance.Range(1, count + 1));

    /// <summary>Shows a player's portrait, which is made when it is first needed.</summary>
    public static void Portrait(
        ref UIPlayerAvatarIcon? icon, SceneObject parent, SelfAvatar? avatar, int character, float scale, Vector3 at = default)
    {
        icon = icon.OrNull() ?? UIManager.Instance().GetPlayerAvatarIcon(parent);
        if (icon is null)
        {
            return;
        }

        (icon.Transform.LocalPosition, icon.Transform.LocalScale) = (at, new Vector3(scale, scale, 1));
        icon.Owner.SetActive(true);
        var portraits = SYSPlayerAvatarIconSystem.Instance();
        icon.SetData(portraits.ValidSelfAvatar(avatar) ? avatar : portraits.GetDefultAvatar(character, 1));
    }

    /// <summary>Moves what hangs on a mark of the map so that all of it can be seen between the other panels.</summary>
    public static void KeepInView(SceneObject panel)
    {
        if (panel.GetAbove<UIScreenRoot>() is not { } screen || panel.Get<UIWidget>() is not { } shape
            || panel.Transform.Parent is not { } mark)
        {
            return;
        }

        var (least, most) = (_mapView.Centre - (_mapView.Size / 2), _mapView.Centre + (_mapView.Size / 2));
        if (panel.GetAbove<UICupCountry>()?.m_kMyInfoPanel.Get<UICupCountryMyInfo>() is { isShrink: false } engines)
        {
            least.X = MathF.Max(least.X, screen.Transform.PointToLocal(engines.Transform.Position).X + UICupCountryMyInfo.Unfolded);
        }

        var (room, at) = (shape.localSize / 2, screen.Transform.PointToLocal(mark.Position));
        var inView = new Vector3(Math.Clamp(at.X, least.X + room.X, most.X - room.X),
            Math.Clamp(at.Y, least.Y + room.Y, most.Y - room.Y), at.Z);
        panel.Transform.Position = screen.Transform.PointToWorld(inView);
    }

    /// <summary>What is open on the map stands in front of the marks beside it.</summary>
    public static void Raise(Component mark, bool isOpen)
    {
        if (mark.Owner.Get<UIDrawPanel>() is { } panel && mark.Transform.Parent?.Owner.Get<UIDrawPanel>() is { } ground)
        {
            panel.depth = ground.depth + (isOpen ? 2 : 1);
        }
    }

    /// <summary>What scrolls the list that a part of it stands in.</summary>
    public static SpringPanel SpringOf(Component inside) => inside.Owner.GetAbove<UIScrollArea>()!.Owner.GetOrAdd<SpringPanel>();

    public static void ToStart(Component inside) => SpringOf(inside).Scroll(0);

    public static void Scroll(this SpringPanel list, float height) =>
        (list.target, list.Enabled) = (new Vector3(0, height, 0), true);

    /// <summary>The time on the map's clock, which uses the server's zone as the night's protection does.</summary>
    public static string Clock(ulong time, string format) =>
        UT_TimeSystem.Written(UT_TimeSystem.ServerTimeToDate(time), format);

    /// <summary>The seconds until a time of the server; 0 when it has passed.</summary>
    public static ulong Until(long time) => (ulong)Math.Max(0, time - (long)War.GetCCServerTime());

    /// <summary>How a city's troops and walls are written.</summary>
    public static string Short(int number) => StringHelper.NumberShorthand(number);
}

/// <summary>A button that does a step when it is released, and one in every frame once it has been held for a second.</summary>
public sealed class HeldButton
{
    private const float Patience = 1;

    private readonly Action _step;
    private float? _since;

    public HeldButton(SceneObject button, Action step)
    {
        _step = step;
        UIEventListener.Get(button).onPress = (_, pressed) => _since = pressed ? FrameTime.RealNow : null;
        UIEventListener.Get(button).onClick = _ => step();
    }

    public void Update()
    {
        if (_since is { } since && FrameTime.RealNow - since > Patience)
        {
            _step();
        }
    }
}
