using Engine;
using Shared;

namespace Client;

/// <summary>Gives its object a sound by the sound's number. It is loaded when the object is first switched on.</summary>
public class AudioLoader : Component
{
    [Layout] public int m_nAudioID;
    [Layout(Optional = true)] public bool m_bAutoPlay;

    protected override void OnFirstFrame()
    {
        if (CSVAudioLoader.Instance().GetItem(m_nAudioID)?.strPath is { Length: > 0 } path
            && TVG.ResourceMgr.SyncLoadAudioClip(path, false) is { } clip)
        {
            SoundSource source = Owner.Add<SoundSource>();
            (source.Clip, source.AutoPlay) = (clip, m_bAutoPlay);
            if (m_bAutoPlay)
            {
                source.Play();
            }
        }
    }
}
