namespace Shared;

/// <summary>What a message about liked players holds.</summary>
public enum ELikes
{
    All = 0,
    Added = 1,
}
