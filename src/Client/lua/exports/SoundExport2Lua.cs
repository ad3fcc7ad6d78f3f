using Client;
using Lua;

namespace Script;

/// <summary>Sounds by their channel, for scripts.</summary>
public static class SoundExport2Lua
{
    public static void PlaySound(in LuaArguments a) => AudioPlayer.Play(Channel(a), a.String(2), a.Bool(3, false), 1, "");

    public static int SoundIsPalying(in LuaArguments a) => a.Return(AudioPlayer.IsPlaying(Channel(a)));

    public static void StopSound(in LuaArguments a) => AudioPlayer.Stop(Channel(a));

    public static void PauseSound(in LuaArguments a) => AudioPlayer.Pause(Channel(a));

    public static void ResumeSound(in LuaArguments a) => AudioPlayer.Resume(Channel(a));

    public static void LoadSound(in LuaArguments a) => AudioPlayer.Load(a.String(1));

    public static void ReleaseSound(in LuaArguments a) => AudioPlayer.Release(a.String(1));

    private static AUDIO_TYPE Channel(in LuaArguments a) => (AUDIO_TYPE)a.Int(1);
}
