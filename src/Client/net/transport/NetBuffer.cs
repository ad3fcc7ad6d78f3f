namespace Client;

/// <summary>A byte buffer and how much of it is filled.</summary>
public class NetBuffer
{
    public readonly byte[] m_bytes = new byte[NetworkDef.ms_nBufferSize];
    public int m_nBytes;
}
