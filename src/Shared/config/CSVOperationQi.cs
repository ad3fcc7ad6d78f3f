/*
 * Differs from CSVOperation, the orders of troops without their own kind, by the added columns
 * strOpName and fMoveSpeed.
 */
namespace Shared;

/// <summary>March orders of cavalry.</summary>
[Table]
public sealed partial class CSVOperationQi
{
    public sealed partial class Item
    {
        public int id;
        public string strOpName;
        public int nPath;
        public int nMethod;
        public int nFormatioin;
        public float fMoveSpeed;
    }
}
