using Engine;
using TVG;

namespace Client;

/// <summary>The sounds of a siege's troops and furies, each from a source of its own.</summary>
internal static class SiegeSound
{
    private const string Folder = "Audio/CupCountry/effect/";

    public static void Play(SoundSource? source, string name, bool loop = false, float after = 0)
    {
        if (source != null && ConfigSystem.Instance().GetBool(ConfigSystem.ConfigType.Effect_SoundValue, true))
        {
            source.Stop();
            (source.Clip, source.Loop) = (ResourceMgr.SyncLoadAudioClip(Folder + name, true), loop);
            source.PlayAfter(after);
        }
    }
}
