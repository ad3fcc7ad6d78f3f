using Engine;

namespace Client;

/// <summary>The way into the guild's own scene, and out of it.</summary>
public partial class SYSGuild
{
    private const string DayMusic = "Audio/UIAudio/Guild/day";
    private const string NightMusic = "Audio/UIAudio/Guild/night";

    private static bool IsInGuildScene => Game.Instance()?.GetCurScene() is ELevel.LVL_Guild_Day or ELevel.LVL_Guild_Night;

    /// <summary>The guild button: the scene of the player's guild, or the list of guilds to join.</summary>
    /// <param name="FullSceenUI">Stays where the player is while a window is open.</param>
    public void ShowGuildUI(bool FullSceenUI)
    {
        SYSInfoSystem.Instance().AddBtnCount(EBtnClickCount.EBCC_GuildBtnCount);
        if (Own is null)
        {
            UIManager.Instance().ShowUI(FULLSCREENUI.UI_Guild_List, 0, 0)?.Get<UIGuildList>()?.SetType(true);
        }
        else if (!FullSceenUI || !UIManager.Instance().AnyFullSceenUIOpen())
        {
            EnterGuildScene(false);
        }
    }

    /// <summary>The player's own clock decides whether it is day there.</summary>
    /// <param name="dontsave">Keeps the scene to which the player returns as it was.</param>
    public void EnterGuildScene(bool dontsave)
    {
        if (IsInGuildScene)
        {
            // Whatever led here from the yard itself was opened over it.
            UIManager.Instance().ReturnTo(FULLSCREENUI.UI_Guild_Scene)?.Get<UIGuildScene>()?.ShowGuildUI();
            return;
        }

        var yard = Device.Clock.GetLocalNow().Hour is >= 6 and <= 18 ? ELevel.LVL_Guild_Day : ELevel.LVL_Guild_Night;
        var game = Game.Instance()!;
        if (!dontsave)
        {
            SYSInfoSystem.Instance().SetLastScene(game.GetCurScene());
        }

        AudioPlayer.Stop(AUDIO_TYPE.AT_SCENE_BGM);
        game.LoadScene(yard, true, false, 0);
        PlayMusic(yard);
    }

    /// <summary>Begins the yard's tune again after another sound has had its channel.</summary>
    internal static void BringMusicBack()
    {
        if (IsInGuildScene)
        {
            PlayMusic(Game.Instance()!.GetCurScene());
        }
    }

    private static void PlayMusic(ELevel yard) =>
        AudioPlayer.Play(AUDIO_TYPE.AT_Guild, yard == ELevel.LVL_Guild_Day ? DayMusic : NightMusic, true, 1, null);

    private static void LeaveGuildScene()
    {
        if (!IsInGuildScene)
        {
            return;
        }

        AudioPlayer.Stop(AUDIO_TYPE.AT_Guild);
        Game.Instance()!.LoadScene(SYSInfoSystem.Instance().GetLastScene(), false, false, 0);
    }
}
