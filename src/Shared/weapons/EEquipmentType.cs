namespace Shared;

/// <summary>The kinds of war equipment; those of the first kind are traps.</summary>
public enum EEquipmentType
{
    EET_None = 0,
    EET_XJ = 1,
    EET_JG = 2,
    EET_JM = 3,
}
