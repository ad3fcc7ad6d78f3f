namespace Client;

/// <summary>Reads frame bodies with the receiver's type model.</summary>
public static class DeserializeStream
{
    public static T? DeserializeResetPosition<T>(Stream kStream, bool resetPosition) where T : class =>
        NetReciever.DeserializeResetPosition<T>(kStream, resetPosition);
}
