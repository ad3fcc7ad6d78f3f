namespace Engine;

/// <summary>A film's name and length. No films come with the game.</summary>
public sealed class MovieClip(float length = 0) : Asset
{
    public float Length { get; } = length;
}

/// <summary>Ends a film as soon as it starts, so that whoever waits for it goes on.</summary>
public sealed class MoviePlayer : Component
{
    public event Action? Ended;

    [Layout(Optional = true)]
    public MovieClip? Clip { get; set; }

    public bool IsPlaying { get; private set; }

    public void Play()
    {
        IsPlaying = true;
        CallLater(nameof(Finish), 0);
    }

    public void Pause() => Stop();

    public void Stop()
    {
        IsPlaying = false;
        CancelCalls(nameof(Finish));
    }

    private void Finish()
    {
        IsPlaying = false;
        Ended?.Invoke();
    }
}
