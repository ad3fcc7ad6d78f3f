namespace Desktop;

/// <summary>
/// What the graphics card holds of an asset. It ends with the card's context,
/// even when the asset lives on and is drawn in a new window.
/// </summary>
internal abstract class CardCopy(Textures textures) : IDisposable
{
    public bool IsOf(Textures present) => textures == present;

    public void Dispose()
    {
        if (!textures.Closed)
        {
            Free();
        }
    }

    protected abstract void Free();
}
