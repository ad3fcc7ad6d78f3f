using Engine;

namespace Client;

public static partial class MotorTools
{
    /// <summary>Long enough to bring a restarted state machine to its end pose.</summary>
    private const float SettleSeconds = 2;

    public static void CrossfadeAnimation(SceneObject? kGo, string strAnim, bool inactive)
    {
        foreach (ClipPlayer player in Players(kGo, inactive))
        {
            player.CrossFade(strAnim);
        }
    }

    /// <summary>A paused clip holds its pose.</summary>
    public static void PauseAnimation(SceneObject? go, string name, bool isPause)
    {
        foreach (ClipPlayer player in Players(go, false))
        {
            if (player[name] is { } state)
            {
                player.Play(name);
                state.Enabled = !isPause;
            }
        }
    }

    public static void ReplayAnimation(SceneObject? kGo)
    {
        foreach (ClipPlayer player in Players(kGo, false))
        {
            player.Stop();
            player.Play();
        }
    }

    public static void ReplayAnimatioinForwards(SceneObject? kGo, float fSpeedScale) => Replay(kGo, fSpeedScale, false, false);

    public static void ReplayAnimatioinBackwards(SceneObject? kGo, float fSpeedScale, bool inactive) =>
        Replay(kGo, -fSpeedScale, true, inactive);

    /// <summary>Lets equal objects that stand side by side move out of step.</summary>
    public static void SetAnimSpeedRange(SceneObject? kGo, float fMin, float fMax)
    {
        foreach (ClipState state in kGo.OrNull()?.Get<ClipPlayer>()?.States ?? [])
        {
            state.Speed = Chance.Range(fMin, fMax);
        }
    }

    /// <summary>Always plays on the first layer.</summary>
    public static void RePlayAnimator(StatePlayer? ani, string name, int layer)
    {
        if (ani != null)
        {
            ani.Play(name);
            ani.Advance(SettleSeconds);
        }
    }

    /// <summary>Particles that are out already live on.</summary>
    public static void StopParticleEmitters(SceneObject? kGo) => SetEmission(kGo, false);

    public static void StartParticleEmitters(SceneObject? kGo) => SetEmission(kGo, true);

    private static void Replay(SceneObject? go, float speed, bool fromEnd, bool inactiveToo)
    {
        foreach (ClipPlayer player in Players(go, inactiveToo))
        {
            // Of several players on one object the first says which clip counts.
            PoseClip? clip = player.Owner.Get<ClipPlayer>()?.Default;
            if (clip != null && player.States.FirstOrDefault(s => s.Clip == clip) is { } state)
            {
                player.Stop();
                state.Speed = speed;
                state.Time = fromEnd ? state.Length : 0;
                player.Play(state.Name);
            }
        }
    }

    private static void SetEmission(SceneObject? go, bool on)
    {
        foreach (Emitter emitter in go.OrNull()?.GetAllBelow<Emitter>() ?? [])
        {
            emitter.Emitting = on;
        }
    }

    private static ClipPlayer[] Players(SceneObject? go, bool inactiveToo) =>
        go.OrNull()?.GetAllBelow<ClipPlayer>(inactiveToo) ?? [];
}
