/*
 * Keeps the spearmen's orders in a class of their own, so its Item cannot stand in for the
 * archers' or cavalry's.
 */
namespace Shared;

/// <summary>March orders of spearmen.</summary>
[Table]
public sealed partial class CSVOperationQiang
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
