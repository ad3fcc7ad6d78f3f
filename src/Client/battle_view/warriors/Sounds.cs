using Engine;

namespace Client;

/// <summary>The sounds that things on the field carry themselves.</summary>
public static class Sounds
{
    public static bool AreOn => ConfigSystem.Instance().GetBool(ConfigSystem.ConfigType.Effect_SoundValue, true);

    /// <summary>Lets an object's sound begin, unless it is under way.</summary>
    public static void Start(SceneObject thing, bool mute = false)
    {
        if (thing.Get<SoundSource>() is { } source)
        {
            source.Enabled = !mute && AreOn;
            if (source.Enabled && !source.IsPlaying)
            {
                source.Play();
            }
        }
    }
}
