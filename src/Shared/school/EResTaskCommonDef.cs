namespace Shared;

/// <summary>How many conditions an errand can have.</summary>
public enum EResTaskCommonDef
{
    RPT_MIN_COND_NUM = 1,
    RPT_MAX_COND_NUM = 20,
}
