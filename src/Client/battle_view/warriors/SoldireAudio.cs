using Engine;

namespace Client;

/// <summary>The noise of one troop. A later kind cuts an earlier one off; all others are dropped while it sounds.</summary>
public class SoldireAudio : Component
{
    public enum AudioType
    {
        AT_BOW,
        AT_SPEAR_MOVE,
        AT_SPEAR_STRIKE,
        AT_SPEAR_FIGHTING,
        AT_CAVALRY_MOVE,
        AT_CAVALRY_STRIKE,
        AT_SPEAR_QIANGJI,
        AT_Tower,
        AT_COUNT,
    }

    /// <summary>Ten troops sound at once, and none quite like another.</summary>
    private const float Loudness = .4f, Detuning = .08f;

    [Layout] public SoundClip[] m_kAudioArray = [];

    private SoundSource _source = null!;

    public AudioType m_curAudio { get; private set; }

    public void PlaySound(AudioType eType)
    {
        if ((eType > m_curAudio || !_source.IsPlaying) && Sounds.AreOn)
        {
            _source.Stop();
            (_source.Clip, _source.Pitch, m_curAudio) = (m_kAudioArray[(int)eType], 1 + Chance.Range(-Detuning, Detuning), eType);
            _source.Play();
        }
    }

    protected override void OnCreated() => (_source = Owner.GetOrAdd<SoundSource>()).Volume = Loudness;
}
