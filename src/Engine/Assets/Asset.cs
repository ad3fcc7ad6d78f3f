namespace Engine;

/// <summary>Loaded content that many users share.</summary>
public abstract class Asset : EngineObject
{
    private IDisposable? _deviceCopy;

    public string Name { get; set; } = "";

    /// <summary>
    /// The copy that the graphics or sound device made of it. The device sets it; it is freed with the asset,
    /// or by <see cref="Memory.DropUnused"/> when nothing refers to the asset any more.
    /// </summary>
    public IDisposable? DeviceCopy
    {
        get => _deviceCopy;
        set
        {
            if (_deviceCopy is not null)
            {
                Memory.Forget(_deviceCopy);
            }
            _deviceCopy = value;
            if (value is not null)
            {
                Memory.Watch(this, value);
            }
        }
    }

    private protected override string ObjectName => Name;

    internal void End()
    {
        _deviceCopy?.Dispose();
        DeviceCopy = null;
        IsDestroyed = true;
    }
}
