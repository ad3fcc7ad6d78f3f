namespace Client;

/// <summary>The offset of a screen of one size.</summary>
public class DPIData
{
    public float width;
    public float height;
    public float offset;
}
