namespace Desktop;

/// <summary>Something that can be played, 48,000 frames a second. Each player has its own.</summary>
internal interface ISamples : IDisposable
{
    int Channels { get; }

    void Seek(long frame);

    /// <summary>Fills as much as there is and answers the number of frames; 0 at the end.</summary>
    int Read(Span<float> into);
}
