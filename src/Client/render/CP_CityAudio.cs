using Engine;
using TVG;

namespace Client;

/// <summary>A sound that belongs to a place in the city. It holds its clip only while it is switched on.</summary>
public class CP_CityAudio : Component
{
    [Layout(Optional = true)] public string m_strAudio = "";

    private SoundSource? _source;

    // The source beside it may be switched on after this.
    protected override void OnFirstFrame()
    {
        _source = Owner.GetOrAdd<SoundSource>();
        OnSwitchedOn();
    }

    protected override void OnSwitchedOn()
    {
        if (_source != null && m_strAudio.Length > 0)
        {
            _source.Clip = ResourceMgr.SyncLoadAudioClip(m_strAudio, false);
            _source.Loop = true;
            _source.AutoPlay = Sounds.AreOn;
            if (_source.AutoPlay)
            {
                _source.Play();
            }
        }
    }

    // The player can turn the sounds off or on while he stands here.
    protected override void OnEveryFrame()
    {
        if (_source.OrNull() is { Clip: not null } source && source.IsPlaying != Sounds.AreOn)
        {
            if (source.IsPlaying)
            {
                source.Stop();
            }
            else
            {
                source.Play();
            }
        }
    }

    protected override void OnSwitchedOff()
    {
        if (_source.OrNull()?.Clip.OrNull() is { } clip)
        {
            _source!.Stop();
            _source.Clip = null;
            clip.Unload();
        }
    }
}
