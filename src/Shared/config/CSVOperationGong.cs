/*
 * Has the same columns as the cavalry and spearmen tables, so a column meant for all three must be
 * added in each.
 */
namespace Shared;

/// <summary>March orders of archers.</summary>
[Table]
public sealed partial class CSVOperationGong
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
