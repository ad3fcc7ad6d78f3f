namespace Client;

/// <summary>Bit flags in byte arrays and integers, the least significant bit first.</summary>
public static class BitOperator
{
    public static bool GetBitFlag(byte[]? btArray, int iIndex) =>
        Holds(btArray, iIndex) && (btArray![iIndex / 8] & (1 << (iIndex % 8))) != 0;

    public static bool GetBitFlag(int nValue, int iIndex) => iIndex <= 31 && (nValue & (1 << iIndex)) != 0;

    public static bool SetBitFlag(byte[]? btArray, int iIndex, bool bFlag)
    {
        if (!Holds(btArray, iIndex))
        {
            return false;
        }

        byte bit = (byte)(1 << (iIndex % 8));
        btArray![iIndex / 8] = (byte)(bFlag ? btArray[iIndex / 8] | bit : btArray[iIndex / 8] & ~bit);
        return true;
    }

    private static bool Holds(byte[]? bytes, int index) => bytes is not null && index >= 0 && index < bytes.Length * 8;
}
