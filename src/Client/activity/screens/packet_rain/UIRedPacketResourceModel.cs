namespace Client;

/// <summary>What a red packet holds.</summary>
public class UIRedPacketResourceModel(string text, UIRedPacketResourceModel.RESTYPE type)
{
    /// <summary>A reward as tables write it, or the code.</summary>
    public string resStr = text;
    public RESTYPE nType = type;

    public enum RESTYPE
    {
        Normal = 0,
        Code = 1,
    }
}
