using Engine;

namespace Client;

/// <summary>Tries the hashes on a scene object.</summary>
public class FNV1a : Component
{
    [Layout] public string m_Data = "";
    public int m_signed32;
    public uint m_unsigned32;
    public long m_signed64;
    public ulong m_unsigned64;

    public void Go()
    {
        m_unsigned32 = m_Data.ToFNV1a32();
        m_signed32 = unchecked((int)m_unsigned32);
        m_unsigned64 = m_Data.ToFNV1a64();
        m_signed64 = unchecked((long)m_unsigned64);
    }
}
