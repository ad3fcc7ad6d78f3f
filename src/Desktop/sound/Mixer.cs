using System.Collections.Concurrent;
using SDL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>
/// Feeds all voices to the sound device from a thread of its own.
/// Without a device they stay silent, and music waits for one.
/// </summary>
internal sealed unsafe class Mixer : IDisposable
{
    /// <summary>The device adds all voices up and cuts off what is beyond its range, so a battle needs room above.</summary>
    public const float Headroom = .4f;

    private const int RoundMilliseconds = 10;
    private const int LongestRetryMilliseconds = 120_000;

    private readonly ConcurrentQueue<Voice> _started = new();
    private readonly List<Voice> _voices = [];
    private readonly List<Voice> _waiting = [];
    private readonly AutoResetEvent _wake = new(false);
    private readonly Action<string> _report;
    private readonly Thread _thread;
    private volatile bool _closing;
    private volatile float _volume = 1;
    private SDL_AudioDeviceID _device;
    private long _tried;

    /// <summary>Doubles with each failure: the system's sound library complains on the console every time.</summary>
    private int _retryMilliseconds = 1500;

    /// <param name="report">Gets a line for the log, from the mixer's thread.</param>
    /// <param name="isHeard">If not, nothing plays, and the voices that were started can be taken and read instead.</param>
    public Mixer(Action<string> report, bool isHeard = true)
    {
        _report = report;
        _thread = new Thread(Run) { Name = "Sound", IsBackground = true, Priority = ThreadPriority.AboveNormal };
        if (isHeard)
        {
            _thread.Start();
        }
    }

    /// <summary>Of everything, 0 to 1.</summary>
    public float Volume
    {
        get => _volume;
        set => _volume = value;
    }

    public void Start(Voice voice)
    {
        _started.Enqueue(voice);
        _wake.Set();
    }

    public IEnumerable<Voice> TakeStarted()
    {
        while (_started.TryDequeue(out var voice))
        {
            yield return voice;
        }
    }

    private void Run()
    {
        Open();
        SoundDecoder.Do(OpusTrack.WarmUp);

        // The first voice has to wait for the compiler, so it is one that nobody hears.
        Start(new Voice(this, SoundData.Silence(), 0, false, 0, 1));
        while (!_closing)
        {
            bool idle = _voices.Count == 0;
            _wake.WaitOne(idle ? (_device == 0 ? _retryMilliseconds : Timeout.Infinite) : RoundMilliseconds);
            if (_device == 0 && Environment.TickCount64 - _tried >= _retryMilliseconds)
            {
                Open();
                _waiting.FindAll(v => !v.Stopped).ForEach(_started.Enqueue);
                _waiting.Clear();
            }

            foreach (var voice in TakeStarted())
            {
                Begin(voice);
            }

            for (int i = _voices.Count - 1; i >= 0; i--)
            {
                _voices[i].Feed();
                if (_voices[i].Ended)
                {
                    _voices[i].Free();
                    _voices.RemoveAt(i);
                }
            }
        }

        _voices.ForEach(v => v.Free());
        if (_device != 0)
        {
            SDL_CloseAudioDevice(_device);
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        }
    }

    /// <summary>The default device; SDL itself moves on to the next when it is unplugged.</summary>
    private void Open()
    {
        _tried = Environment.TickCount64;
        _retryMilliseconds = Math.Min(_retryMilliseconds * 2, LongestRetryMilliseconds);
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            return;
        }

        _device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
        if (_device == 0)
        {
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            return;
        }

        SDL_SetAudioDeviceGain(_device, Headroom);
    }

    private void Begin(Voice voice)
    {
        if (_device == 0)
        {
            if (voice.Loops)
            {
                _waiting.Add(voice);
            }

            return;
        }

        try
        {
            voice.Begin(_device);
            _voices.Add(voice);
        }
        catch (InvalidDataException broken)
        {
            voice.Free();
            _report(broken.Message);
        }
    }

    public void Dispose()
    {
        _closing = true;
        _wake.Set();
        if (_thread.IsAlive)
        {
            _thread.Join();
        }

        _wake.Dispose();
    }
}
