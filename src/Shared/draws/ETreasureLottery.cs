namespace Shared;

/// <summary>What is asked of the treasure ring, and answered.</summary>
public enum ETreasureLottery
{
    ETL_INFO = 0,
    ETL_LOTTERY = 1,
    ETL_REFRESH = 2,
}
