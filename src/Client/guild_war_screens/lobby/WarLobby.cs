using System.Globalization;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>What the windows on the way into the guild war have in common.</summary>
internal static class WarLobby
{
    public const string ChosenTab = "ButtonBgG3";
    public const string PlainTab = "ButtonBgG";

    public static SYSGuildBattleSystem War => SYSGuildBattleSystem.Instance();

    public static long Now => (long)UT_TimeSystem.Instance().GetServerTime();

    public static void AddTitle(SceneObject anchor, FULLSCREENUI window) =>
        UIManager.Instance().AddTitleToPanel(anchor, ERewardType.RT_Money, ERewardType.RT_Junling, ERewardType.RT_CardSoul, false)
            ?.SetTitleText(ConstString.Lan(UIComingWindow.TitleKey(window)));

    /// <summary>None when the effect is missing.</summary>
    public static SceneObject? MakeEffect(string path, SceneObject root, bool isShown)
    {
        var effect = UIEffects.Add(root, path, UIEffects.InFront);
        effect.OrNull()?.SetActive(isShown);
        return effect;
    }

    /// <summary>A name without a picture leaves the widget as it is.</summary>
    public static void Show(UIPicture picture, string path) => RenderUtility.LoadUITextureColored(picture, path, true);

    public static void Play(AUDIO_TYPE channel, string sound) => AudioPlayer.Play(channel, sound, false, 1, null);

    /// <summary>What is said of the war now, or of one of its rounds.</summary>
    public static string TextOf(EGWTextType type, int parameter)
    {
        War.GetTextInfo(type, UT_TimeSystem.ServerTimeToDate(), parameter, out string text);
        return text;
    }

    /// <summary>A badge for the first three, a number for the others.</summary>
    public static void ShowRank(int rank, UIPicture badge, UILabel number)
    {
        RankPlace.Show(rank, rank <= RankPlace.Badges, badge, number);
        number.text = rank.ToString(CultureInfo.InvariantCulture);
    }
}
